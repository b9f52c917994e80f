/*
 * Lists the cards of a deck that have skills of one kind, each with its skills and, for team
 * skills, the cards it affects. One test, has, decides both what Show lists and what HasAny
 * reports, so the two agree. For each card that passes, Show spawns a copy of the template item,
 * gathers the skills and targets, and lets the item draw itself. Items of the last call are
 * destroyed first.
 */
#include "client/formation/FormationSkillList.h"

#include "client/common/cards/CardSkill.h"
#include "client/deck/FormationDataManager.h"
#include "client/deck/TeamSkills.h"
#include "client/master/ExMasterCard.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/CardSkill.h"
#include "engine/text/Format.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"

using namespace FormationDataManager;
using LocalCardData::LocalCard;
using Kind = FormationSkillList::Kind;
using CardPlace = FormationMainCardInfo::Place;

STORED(FormationSkillCardInfo, _objCardView, _txtPlayerName, _rows, _targets, _target)
STORED(FormationSkillList, _item)

namespace {

bool has(Kind kind, const LocalCard& card) {
    const auto row = card.MasterCardData();
    if (kind == Kind::TEAM_SKILL) return ExMasterCard::HasTeamSkill(row);
    if (kind == Kind::SP_SKILL) return row.SpSkill1Id() || row.SpSkill2Id() || row.SpSkill3Id();
    // A sense may come from the card's master data or from the player's own copy, where an id of 0
    // means none.
    return row.KnackId() || std::ranges::any_of(card.UserCardData().GetKnackIds(), [](auto id) { return id != 0; });
}

std::vector<SkillInfo> skillsOf(Kind kind, const LocalCard& card) {
    std::vector<SkillInfo> skills;
    if (kind == Kind::TEAM_SKILL) return {TeamSkillOf(card)};
    if (kind == Kind::SENSE) {
        // Unused places come back with an empty name and are left out.
        for (auto& sense : SensesOf(card, 0)) if (!sense.name.empty()) skills.push_back(sense);
        if (auto own = OwnSenseOf(card, 0); !own.name.empty()) skills.push_back(own);
        return skills;
    }
    const auto levels = Qm::CardUtil::GetSPSkillLvs(card.UserCardData());
    const auto all = SpSkillsOf(card, 0);
    // The slot number is shared by the levels, the skill infos and the master rows, so a missing
    // skill is skipped without moving the others.
    for (std::size_t slot = 0; slot < all.size(); ++slot) {
        const auto row = ExMasterCard::GetSpSkill(card.MasterCardData(), int(slot));
        if (!row) continue;
        skills.push_back(all[slot]);
        // Two levels above UNLOCKED add an orange +2 to the name. The casts to int let a lower
        // level come out negative, so nothing is added.
        const int gained = int(levels[slot]) - int(CSDEF::SPSKILL::LV::UNLOCKED);
        skills.back().name = std::string(row->SpSkillName()) + (gained > 0 ? Format(" <color=orange>+{0}</color>", gained) : "");
    }
    return skills;
}

// Only the eleven become stronger.
std::vector<CardPlace> targetsOf(const LocalCard& card, const DeckData& deck) {
    std::vector<CardPlace> targets;
    const auto skill = ExCardWork::GetTeamSkill(card.UserCardData());
    // Without a team skill the loop ends at once and the list stays empty. Places count from 0
    // here, but CardPlace::Of is given numbers from 1.
    for (std::size_t place = 0; skill && place < STARTERS; ++place)
        if (LocalCardData::checkTeamSkillTarget(*skill, deck.DeckUserCardIds[place], LocalCardData::RoleAt(deck.FormationId, place)))
            targets.push_back(CardPlace::Of(deck, int(place) + 1));
    return targets;
}

}    // namespace

void FormationSkillCardInfo::Show(const FormationMainCardInfo::Place& place, const std::vector<SkillInfo>& skills, const std::vector<CardPlace>& targets) {
    _objCardView->setCardData(place);
    _txtPlayerName->SetText(std::string(LocalCardData::CardOf(place.userCardId).MasterCardData().CardFullName()));
    // The rows are fixed, so skills beyond their number aren't shown and spare rows are hidden.
    for (std::size_t i = 0; i < _rows.size(); ++i) {
        _rows[i]->Owner()->SetActive(i < skills.size());
        if (i < skills.size()) _rows[i]->Show(skills[i]);
    }
    _targets->SetActive(!targets.empty());
    for (const auto& target : targets) {
        // Copies are only added, never removed, so this must run once per item. The list keeps to
        // that by spawning new items for each Show.
        const auto object = Spawn(*_target, _targets);
        object->SetActive(true);
        object->GetBelow<FormationMainCardInfo>(Among::ALL).front()->setCardData(target);
    }
}

bool FormationSkillList::HasAny(Kind kind, const DeckData& deck) {
    // An id of 0 is an empty place and must be ruled out before the card is looked up.
    return std::ranges::any_of(deck.DeckUserCardIds, [&](auto id) { return id && has(kind, LocalCardData::CardOf(id)); });
}

void FormationSkillList::Show(Kind kind, const DeckData& deck) {
    for (const auto& old : _items) Destroy(old);
    _items.clear();
    for (std::size_t place = 0; place < deck.DeckUserCardIds.size(); ++place) {
        if (!deck.DeckUserCardIds[place]) continue;
        const auto& card = LocalCardData::CardOf(deck.DeckUserCardIds[place]);
        if (!has(kind, card)) continue;
        // The copy goes beside the template under the same parent, and is kept so that the next
        // Show can destroy it.
        const auto item = _items.emplace_back(Spawn(*_item->Owner(), _item->Owner()->Parent()));
        item->SetActive(true);
        item->Get<FormationSkillCardInfo>()->Show(CardPlace::Of(deck, int(place) + 1), skillsOf(kind, card), kind == Kind::TEAM_SKILL ? targetsOf(card, deck) : std::vector<CardPlace>());
    }
    const auto content = _item->Owner()->Parent();
    // Back to the top, as the list may have been scrolled for another kind. The horizontal
    // position stays.
    content->Place().SetAnchoredPosition({content->Place().AnchoredPosition().x, 0});
}
