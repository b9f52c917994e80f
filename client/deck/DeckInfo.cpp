/*
 * Adds up what a deck's cards are worth, by kind of parameter and by source. getDeckInfo settles
 * formation and club once, then takes each card's base values and has every bonus reckoned from
 * that base, so no bonus raises another. sensesOf gives the part of the senses, split into their
 * own and the club's share, and cheerOf that of the cheers.
 */
#include "client/deck/DeckInfo.h"

#include "client/deck/DeckRules.h"
#include "client/deck/FormationDataManager.h"
#include "client/master/ExMasterCardKnack.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/CardSkill.h"

namespace FormationDataManager {

using LocalCardData::LocalCard;
using LocalCardData::ParamData;
using LocalCardData::ShareOf;
using Qm::MasterData;

namespace {

struct Senses {
    ParamData own{}, club{};                       // the second is what the club adds to the first
    std::uint32_t count = 0;
};

// Goes through each sense's parameters and keeps those that raise a card parameter by a rate or a
// fixed amount. A rate is taken from the base, not from what earlier senses have added.
Senses sensesOf(const LocalCard& card, const ParamData& base, std::uint32_t clubId) {
    using enum CSDEF::KNACK::TARGET_PARAM_VALUE_CAT;
    Senses senses;
    const auto row = card.MasterCardData();
    for (const auto id : ExCardWork::getKnackIds(card.UserCardData())) {
        bool counts = false;
        for (auto& each : ExMasterCardKnack::getKnackParamList(MasterData::CardKnack[id], row, clubId)) {
            // The category counts from 1. A 0 wraps round to a huge index and is dropped by the
            // range test below.
            const std::size_t kind = each.cat2 - 1;
            if (each.cat1 != CSDEF::KNACK::TARGET_PARAM_CAT_1::CARD_PARAM || kind >= base.size()) continue;
            if (each.valuecat != RATE && each.valuecat != FIXED_VALUE) continue;
            const auto worth = [&](std::int32_t value) {
                return each.valuecat == RATE ? ShareOf(base[kind], value) : std::uint32_t(value);
            };
            senses.own[kind] += worth(each.baseValue);
            // Only the difference goes to the club, so that both parts together give the full
            // value. A fixed 45 with a base value of 30 puts 30 into own and 15 into club.
            senses.club[kind] += worth(each.value) - worth(each.baseValue);
            counts = true;
        }
        // A sense counts once however many parameters it raises, and not at all if it raised none.
        senses.count += counts;
    }
    return senses;
}

// As exact as the game always had it.
std::uint32_t cheerOf(std::uint32_t value, std::uint32_t rate) { return std::uint32_t(std::ceil(float(value * rate) / 1000)); }

}    // namespace

menu::formation::DeckInfo getDeckInfo(const DeckInfoQuery& query) {
    using LocalCardData::TeamSkillBonus;
    const auto formationId = getFormationId(query.deckId, query.bUserWork, query.formationId);
    const auto clubId = getDeckEmblemId(query.deckId, query.bUserWork, query.emblemId);
    TeamSkillBonus teamSkills, mastery;
    // Both are built from the whole list before the loop, which then asks them for each card's
    // part.
    if (query.bTeamSkill) {
        teamSkills = TeamSkillBonus::OfCards(query.targetCards, formationId);
        mastery = TeamSkillBonus::OfMastery(query.targetCards, formationId, query.masteryLvs);
    }

    menu::formation::DeckInfo info{.TeamSkillNum = teamSkills.SkillNum()};
    for (std::size_t place = 0; place < query.targetCards.size(); ++place) {
        const auto id = query.targetCards[place];
        // An empty place is skipped but still uses up its index, because RoleAt needs it. The list
        // must hold a 0 there and not be closed up.
        if (!id) continue;
        const LocalCard& card = LocalCardData::CardOf(id);
        // Deck 0 stands for the card's own values. GetDeckParam switches bChange off to get the
        // figures from before the deck's corrections.
        const auto valueDeckId = query.bChange ? getValueDeckId(card.UserCardData(), query.deckId) : 0;
        const ParamData base = query.bUserWork ? card.PosParamDataInDeck(query.deckId, valueDeckId)
                                               : card.PosParamData(LocalCardData::RoleAt(formationId, place), valueDeckId);
        const Senses senses = query.bCardKnack ? sensesOf(card, base, clubId) : Senses();
        const ParamData team = teamSkills.For(id, base), practised = mastery.For(id, base);
        info.KnackNum += senses.count;
        for (std::size_t kind = 0; kind < base.size(); ++kind) {
            const auto level = cheerOf(base[kind], query.yellLevelBuff), gauge = cheerOf(base[kind], query.yellGaugeBuff);
            // Whatever is added here must also go to one of the totals below, or they no longer
            // add up to TotalTeamValue. A base of 1000 with 50 from team skills, 30 and 15 from
            // senses and 20 from cheers gives 1115.
            info.Params[kind] += base[kind] + team[kind] + practised[kind] + senses.own[kind] + senses.club[kind] + level + gauge;
            info.BaseTeamValue += base[kind];
            info.TeamSkillValueInTotal += team[kind];
            info.tFormationValueInTotal += practised[kind];
            info.KnackValueInTotal += senses.own[kind];
            info.ClubKnackValueInTotal += senses.club[kind];
            info.YellLevelValueInTotal += level;
            info.YellBonusValueInTotal += gauge;
        }
    }
    info.TotalTeamValue = LocalCardData::TotalOf(info.Params);
    return info;
}

}    // namespace FormationDataManager
