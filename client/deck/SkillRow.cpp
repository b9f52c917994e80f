/*
 * Gathers what a card can do into SkillInfo records and draws one such record as a row. The
 * functions behind Show read the card's work and the master tables; Show itself looks at nothing
 * but the record. An empty name means that there is no skill, and both halves rely on it: the
 * gatherers leave the record at its defaults, and Show hides the icon for it.
 */
#include "client/deck/SkillRow.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/assets/pictures/PackAgents.h"
#include "client/common/cards/CardSkill.h"
#include "client/deck/DeckRules.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/master/ExMasterCard.h"
#include "client/master/ExMasterCardGrowth.h"
#include "client/master/ExMasterCardKnack.h"
#include "client/master/ExMasterCardSpSkill.h"
#include "client/master/ExMasterCardTeamSkill.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/CardGrowth.h"
#include "client/master/tables/CardSkill.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

using FormationDataManager::getValueDeckId;
using LocalCardData::LocalCard;
using Qm::MasterData;
using namespace Qm::TextureLoader;

STORED(SkillRow, _imgIcon, _imgSense, _txtName, _txtDescription, _txtUnlocked, _lock, _none, _club, _count)
STORED(FormationMainSenseDescription, _objDispTarget)

void SkillRow::Show(const SkillInfo& skill) {
    const bool isThere = _isThere = !skill.name.empty();
    const Color ink = ToColor(skill.isLocked ? "#808080" : "#ffffff");
    _txtName->SetText(skill.name);
    _txtName->SetColor(skill.isSuper ? ToColor("#ffd736") : ink);
    if (_txtDescription) _txtDescription->SetText(skill.desc), _txtDescription->SetColor(ToColor(skill.isLocked ? "#808080" : "#c5d2f2"));
    if (_txtUnlocked) _txtUnlocked->SetText(skill.unlocked);
    if (_lock) _lock->SetActive(isThere && skill.isLocked);
    // An empty place that is still open isn't marked as impossible: the mark needs both a missing
    // name and isOpen false.
    if (_none) _none->SetActive(!isThere && !skill.isOpen);
    if (_club) _club->SetActive(skill.likesClubs && !skill.isLocked);
    // Among the gatherers here OwnSenseOf alone fills this text, so for their other records the
    // backing of the count stays hidden.
    if (_count) _count->SetActive(!skill.unlocked.empty());
    _imgIcon->Owner()->SetActive(isThere);
    _imgIcon->SetColor(ink);
    if (isThere) Qm::ShowPicture(_imgIcon, SkillRankIconAgent::Load(skill.rank));
    // Rows without a sense picture end here, so whatever concerns all rows has to stand above.
    if (!_imgSense) return;
    // An open place keeps its sense picture even without a sense; it is then loaded with id 0.
    const bool hasRoom = isThere || skill.isOpen;
    _imgSense->Owner()->SetActive(hasRoom);
    if (hasRoom) Qm::ShowPicture(_imgSense, SenseIconAgent::Load(skill.senseId, CSDEF::KNACK::SIZE::SMALL, true));
}

std::array<SkillInfo, 3> SpSkillsOf(const LocalCard& card, std::uint32_t deckId) {
    std::array<SkillInfo, 3> skills;
    // The deck that is asked for may not be the one whose values count, so it is translated before
    // the levels are read.
    const auto levels = Qm::CardUtil::GetSPSkillLvs(card.UserCardData(), getValueDeckId(card.UserCardData(), deckId));
    // A slot without a special skill keeps its empty record, so the skills behind it don't move
    // up.
    for (std::size_t slot = 0; slot < skills.size(); ++slot)
        if (const auto row = ExMasterCard::GetSpSkill(card.MasterCardData(), int(slot)))
            skills[slot] = {row->SpSkillRank(), ExMasterCardSpSkill::GetSpSkillName(*row, levels[slot]), std::string(row->SpSkillDesc()),
                            levels[slot] == CSDEF::SPSKILL::LV::LOCKED,
                            levels[slot] == CSDEF::SPSKILL::LV::UNLOCKED_SUPER_ENHANCED};
    return skills;
}

SkillInfo TeamSkillOf(const LocalCard& card) {
    const auto skill = ExCardWork::GetTeamSkill(card.UserCardData());
    if (!skill) return {};
    return {CSDEF::SPSKILL::RANK(skill->Rank()), ExMasterCardTeamSkill::GetTeamSkillName(*skill), ExMasterCardTeamSkill::GetTeamSkillDesc(*skill)};
}

SkillInfo SenseOf(std::uint32_t knackId) {
    // Id 0 means no sense and must not reach the master table.
    if (!knackId) return {};
    const auto row = MasterData::CardKnack[knackId];
    return {.rank = CSDEF::SPSKILL::RANK(row.CardKnackRank()), .name = std::string(row.CardKnackName()),
            .desc = ExMasterCardKnack::GetKnackDesc(row), .senseId = knackId, .likesClubs = ExMasterCardKnack::isClubNack(row)};
}

std::array<SkillInfo, 3> SensesOf(const LocalCard& card, std::uint32_t deckId) {
    const auto ids = FormationDataManager::InForce(card.UserCardData(), deckId, [](auto values) { return values.GetKnackIds(); });
    const auto row = card.MasterCardData();
    const auto places = ExMasterCardRarity::Get(row.CardRarityId(), row.CardSeriesId()).MaxKnackNum();
    std::array<SkillInfo, 3> senses;
    for (std::size_t place = 0; place < senses.size(); ++place) {
        senses[place] = SenseOf(ids[place]);
        // This has to follow SenseOf, whose fresh record replaces the whole entry. If MaxKnackNum
        // is 2, places 0 and 1 are open and place 2 is not, whether or not they hold a sense.
        senses[place].isOpen = place < places;
    }
    return senses;
}

SkillInfo OwnSenseOf(const LocalCard& card, std::uint32_t deckId) {
    SkillInfo sense = SenseOf(card.MasterCardData().KnackId());
    // A card without a sense of its own gets no progress text either.
    if (sense.name.empty()) return sense;
    const auto count = FormationDataManager::InForce(card.UserCardData(), deckId, [](auto values) { return values.KnackAddCnt(); });
    // The sense stays locked until the count reaches the base.
    sense.isLocked = count < CSDEF::CARD::KNACK_BONUS_BASE;
    // The shown count stops at the base: if that is 5, a count of 7 still reads 5/5.
    sense.unlocked = Format("{0}/{1}", std::min<std::uint32_t>(count, CSDEF::CARD::KNACK_BONUS_BASE), CSDEF::CARD::KNACK_BONUS_BASE);
    return sense;
}
