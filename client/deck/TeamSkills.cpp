/*
 * Works out what team skills add to the parameters of a side's cards. OfCards and OfMastery find
 * the skills and hand them to record, which notes the rates for each card that a skill suits; For
 * then turns the rates of one card into points. getPosSkillParamData adds up both sources. Cards
 * are looked up with CardOf, so the side must be the one that getLocalCardData has loaded last.
 */
#include "client/deck/TeamSkills.h"

#include "client/common/cards/CardFilter.h"
#include "client/deck/DeckRules.h"
#include "client/master/ExMasterCardTeamSkill.h"
#include "client/master/MasterData.h"
#include "client/master/tables/CardSkill.h"
#include "client/master/tables/Formation.h"

namespace LocalCardData {

using Qm::MasterData;

std::uint32_t ShareOf(std::uint32_t value, std::int64_t rate) {
    // A value of 1234 at a rate of 50 gives 61.7, which becomes 62.
    return std::uint32_t(std::int64_t(std::ceil(double(value) * double(rate) / 1000)));
}

bool checkTeamSkillTarget(const Qm::MasterCardTeamSkill& skill, std::uint64_t userCardId, ROLE position) {
    // Empty places must drop out before CardOf, for which an unknown id is an error. The bench
    // drops out by its role NONE.
    if (!userCardId || position == ROLE::NONE || !skill.GetRoles()[position]) return false;
    const auto group = skill.CardFilterGroupId();
    // Group 0 sets no condition on the card.
    return !group || Qm::CardUtil::IsCorrespondingFilterTarget(CardOf(userCardId).CardId(), group);
}

void TeamSkillBonus::record(const Qm::MasterCardTeamSkill& skill, const UserCardIds& targetCards, std::uint32_t formationId) {
    ParamData rates{};
    // Kinds count from 1 and the array from 0, so a kind must lie within 1 to 6.
    for (auto [kind, rate] : skill.GetParams()) rates[std::size_t(kind) - 1] = rate;
    if (rates == ParamData{}) return;
    const auto before = _rates.size();
    for (std::size_t place = 0; place < targetCards.size(); ++place)
        if (checkTeamSkillTarget(skill, targetCards[place], RoleAt(formationId, place))) _rates.emplace(targetCards[place], rates);
    // A skill counts once however many cards it reaches, and not at all if it reaches none.
    _skillNum += _rates.size() > before;
}

TeamSkillBonus TeamSkillBonus::OfCards(const UserCardIds& targetCards, std::uint32_t formationId) {
    TeamSkillBonus bonus;
    for (const auto id : targetCards)
        if (id)
            if (const auto skill = ExCardWork::GetTeamSkill(CardOf(id).UserCardData())) bonus.record(*skill, targetCards, formationId);
    return bonus;
}

TeamSkillBonus TeamSkillBonus::OfMastery(const UserCardIds& targetCards, std::uint32_t formationId, const MasteryLevels& levels) {
    TeamSkillBonus bonus;
    const auto formation = MasterData::Formation[formationId];
    if (!levels || !formation.IsTFormation()) return bonus;
    const auto& masteries = formation.GetTFormationMasterys();
    // Masteries and levels are matched by index, as far as the shorter list goes. A mastery id or
    // a level of 0 brings nothing.
    for (std::size_t i = 0; i < std::min(masteries.size(), levels->size()); ++i) {
        if (!masteries[i] || !levels->at(i)) continue;
        const auto skill = ExMasterTFormationMastery::GetTeamSkill(MasterData::TFormationMastery[masteries[i]], int(levels->at(i)));
        if (skill) bonus.record(*skill, targetCards, formationId);
    }
    return bonus;
}

ParamData TeamSkillBonus::For(std::uint64_t userCardId, const ParamData& base) const {
    ParamData bonus{};
    // Shares are rounded up skill by skill: two rates of 15 on 1010 give 16 + 16 = 32, while a
    // joint rate of 30 would give 31.
    for (auto [rates, end] = _rates.equal_range(userCardId); rates != end; ++rates)
        for (std::size_t kind = 0; kind < base.size(); ++kind) bonus[kind] += ShareOf(base[kind], rates->second[kind]);
    return bonus;
}

ParamData getPosSkillParamData(std::uint64_t userCardId, ROLE role, const UserCardIds& targetCards, std::uint32_t formationId,
                               std::uint32_t deckId, const MasteryLevels& masteryLvs) {
    const auto& card = CardOf(userCardId);
    const auto base = card.PosParamData(role, FormationDataManager::getValueDeckId(card.UserCardData(), deckId));
    auto bonus = TeamSkillBonus::OfCards(targetCards, formationId).For(userCardId, base);
    // Masteries work on the same base as the cards' skills, not on the raised values.
    const auto mastery = TeamSkillBonus::OfMastery(targetCards, formationId, masteryLvs).For(userCardId, base);
    for (std::size_t kind = 0; kind < bonus.size(); ++kind) bonus[kind] += mastery[kind];
    return bonus;
}

}    // namespace LocalCardData
