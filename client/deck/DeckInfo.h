// What a deck is worth: its cards at their places, and what team skills, senses, clubs and cheers add to them.
#pragma once

#include "client/deck/TeamSkills.h"

namespace menu::formation {

using LocalCardData::ParamData;

struct DeckInfo {
    ParamData Params{};
    std::uint32_t BaseTeamValue = 0, TotalTeamValue = 0;    // the second is the sum of Params, and of the first with all parts:
    std::uint32_t TeamSkillValueInTotal = 0, tFormationValueInTotal = 0, KnackValueInTotal = 0, ClubKnackValueInTotal = 0,
                  YellLevelValueInTotal = 0, YellBonusValueInTotal = 0;
    std::uint32_t TeamSkillNum = 0, KnackNum = 0;           // that count
};

}    // namespace menu::formation

namespace FormationDataManager {

using LocalCardData::MasteryLevels;
using LocalCardData::UserCardIds;

// The cards are looked up among LocalCardData::Cards. With bUserWork they stand where the server has them in the deck, and its
// formation and club count; otherwise they stand as listed, and a formation or club of 0 is that of the edited copy.
struct DeckInfoQuery {
    UserCardIds targetCards;
    std::uint32_t deckId = 0;                      // whose corrected values count; 0 for a team of a match
    bool bUserWork = false;
    std::uint32_t formationId = 0;
    MasteryLevels masteryLvs;
    std::uint32_t emblemId = 0;
    std::uint32_t yellLevelBuff = 0, yellGaugeBuff = 0;    // what the cheers add, in thousandths
    bool bTeamSkill = true, bChange = true, bCardKnack = true;
};
menu::formation::DeckInfo getDeckInfo(const DeckInfoQuery& query);

}    // namespace FormationDataManager
