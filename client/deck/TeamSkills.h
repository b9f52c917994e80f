// What team skills add to the parameters of a side. Cards bring them, those on the bench too, and tactical formations once
// they are practised; only the eleven on the pitch become stronger.
#pragma once

#include "client/deck/LocalCardData.h"

namespace LocalCardData {

using UserCardIds = std::vector<std::uint64_t>;                            // by place; 0 where nobody stands
using MasteryLevels = std::optional<std::vector<std::uint32_t>>;           // of a tactical formation, by its masteries

// Rates in thousandths, from OFFENSE to SPEED. Each share is rounded up by itself.
std::uint32_t ShareOf(std::uint32_t value, std::int64_t rate);

class TeamSkillBonus {
public:
    static TeamSkillBonus OfCards(const UserCardIds& targetCards, std::uint32_t formationId);
    static TeamSkillBonus OfMastery(const UserCardIds& targetCards, std::uint32_t formationId, const MasteryLevels& levels);

    ParamData For(std::uint64_t userCardId, const ParamData& base) const;
    std::uint32_t SkillNum() const { return _skillNum; }                   // that make somebody stronger

private:
    std::multimap<std::uint64_t, ParamData> _rates;                        // by user card id
    std::uint32_t _skillNum = 0;

    void record(const Qm::MasterCardTeamSkill& skill, const UserCardIds& targetCards, std::uint32_t formationId);
};

bool checkTeamSkillTarget(const Qm::MasterCardTeamSkill& skill, std::uint64_t userCardId, ROLE position);

// What all team skills of a side add to one of its cards, without the card's own values.
ParamData getPosSkillParamData(std::uint64_t userCardId, ROLE role, const UserCardIds& targetCards, std::uint32_t formationId,
                               std::uint32_t deckId, const MasteryLevels& masteryLvs);

}    // namespace LocalCardData
