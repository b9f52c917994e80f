/*
 * Lets the player choose which senses a card keeps after a limit break, and sends them to the
 * server. Take() copies the offer out of the last reply, and Choose() builds the rows from it,
 * then waits for the decide button. Taps on rows and on the plate's boxes both end in
 * OnSensePlateClicked, which keeps marks, plate and buttons in step. decide() asks for
 * confirmation and sends the command; unless both succeed, the player is back at the same list
 * with the same marks.
 */
#include "client/cards/growth/SenseSelect.h"

#include "client/common/cards/OwnCard.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/text/TextResources.h"
#include "client/master/ExMasterCardGrowth.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/CardGrowth.h"
#include "client/master/tables/CardSkill.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/CardGrowth.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/ui/Button.h"

using namespace Qm;
using TextResources::GetText;
using Tonvi::AudioManager::Play;

STORED(SenseSelect, _senseInfo, _senseListItemBlueprint, _decideButton, _clearButton, _isKeptAsChosen)
HANDLERS(SenseSelect, OnDecideButtonClicked, OnClearButtonClicked)

// Later replies drop the result, so it's copied.
void SenseSelect::Take() {
    const auto result = WorkData::Work::Result().Mode().Card().DoLimitBreak();
    const auto hasAny = [](const auto& senses) { return std::ranges::any_of(senses, [](auto each) { return each.Value() != 0; }); };
    // Ids of 0 are empty entries. Without a sense on offer, or if the player no longer has the
    // base card, a choice left from before is dropped too.
    const bool isOpen = CardUtil::GetUserCard(result.BaseUserCardId()).Exists() &&
                        (result.NewKnackId() || hasAny(result.BaseCardKnackIds()) || hasAny(result.TrainerCardKnackIds()));
    _choice = isOpen ? std::make_shared<const WorkData::Result::Mode::Card::DoLimitBreakWork>(DeepCopy(result)) : nullptr;
}

std::uint64_t SenseSelect::UserCardId() const { return _choice ? _choice->BaseUserCardId() : 0; }
std::uint32_t SenseSelect::NewSense() const { return _choice ? _choice->NewKnackId() : 0; }

// Needs an open choice, as list() reads _choice unchecked. It is given up only after decide() has
// succeeded, so IsOpen() stays true through a cancelled dialog or a failed request.
Routine SenseSelect::Choose() {
    list();
    _senseInfo->Owner()->SetActive(true);
    do {
        // Reset on each round, or the decide button would ignore taps after a failed try.
        _isDecided = false;
        co_await Until([this] { return _isDecided; });
    } while (!co_await decide());
    _choice = nullptr;
    _senseInfo->Owner()->SetActive(false);
}

void SenseSelect::list() {
    using Category = SenseListItemObj::Category;
    for (const auto row : _rows) Destroy(row->Owner());
    _rows.clear();
    if (_fixRow) Destroy(std::exchange(_fixRow, nullptr)->Owner());
    const auto card = CardUtil::GetUserCard(_choice->BaseUserCardId());
    const auto master = MasterData::Card[card.CardId()];

    struct Offer { std::uint32_t id; Category category; };
    std::vector<Offer> offers;
    if (_choice->NewKnackId()) offers.push_back({_choice->NewKnackId(), Category::New});
    for (auto each : _choice->BaseCardKnackIds()) if (each.Value()) offers.push_back({each.Value(), Category::Base});
    for (auto each : _choice->TrainerCardKnackIds()) if (each.Value()) offers.push_back({each.Value(), Category::Trainer});
    // The new one first, then the card's own, the best of each before the others.
    std::ranges::sort(offers, {}, [](auto& offer) {
        const auto row = MasterData::CardKnack[offer.id];
        // False sorts before true, which puts the new sense first. Rank and priority are negated
        // so that higher ones lead, and the id settles ties. A new sense of rank 1, base ones of 3
        // and 5 and a trainer's of 5 come out as new, base 5, base 3, trainer 5.
        return std::tuple(offer.category != Category::New, offer.category, -int(row.CardKnackRank()), -std::int64_t(row.OrderPriority()), offer.id);
    });
    // Added after sorting, so it stands last whatever its rank.
    if (master.KnackId()) offers.push_back({master.KnackId(), Category::Fix});

    // One more than the card's own count: a card with 0 shows as 1 on the plate, and the lock of
    // its own sense goes by the same number.
    const std::uint32_t unlockCount = card.KnackAddCnt() + 1;
    for (auto& [id, category] : offers) {
        const auto row = Spawn(*_senseListItemBlueprint->Owner(), _senseListItemBlueprint->Owner()->Parent())->Get<SenseListItemObj>();
        row->Owner()->SetActive(true);
        row->Setup(id, category, category == Category::Fix && unlockCount < CSDEF::CARD::KNACK_BONUS_BASE, Owner());
        (category == Category::Fix ? _fixRow : _rows.emplace_back()) = row;
    }
    auto& content = _senseListItemBlueprint->Owner()->Parent()->Place();       // wherever the last choice ended
    content.SetAnchoredPosition({content.AnchoredPosition().x, 0});
    // This also empties the plate, which after an earlier choice still holds rows that were
    // destroyed above. The buttons are judged by the plate, so they come after it.
    _senseInfo->Setup(master.KnackId(), unlockCount, ExMasterCardRarity::Get(master.CardRarityId(), master.CardSeriesId()).MaxKnackNum());
    updateButtons();
}

void SenseSelect::OnSensePlateClicked(Ref<SenseListItemObj> row) {
    // With all places filled, only a marked row still reacts, to be given back.
    if (!row->IsSelected() && _senseInfo->IsSenseFull()) return;
    Play(SoundManager::SE_SWITCH);
    row->SetSelected(!row->IsSelected());
    if (row->IsSelected()) _senseInfo->Add(row);
    else _senseInfo->Remove(row);
    updateButtons();
}

// Every place has to be filled, as far as there are senses.
void SenseSelect::updateButtons() {
    const auto chosen = _senseInfo->Rows().size();
    // With 3 places and 5 rows, 3 have to be chosen; with 3 places and only 2 rows, both.
    _decideButton->SetInteractable(chosen && (_senseInfo->IsSenseFull() || chosen == _rows.size()));
    _clearButton->SetInteractable(chosen);
}

void SenseSelect::OnClearButtonClicked() {
    Play(SoundManager::SE_CANCEL);
    for (const auto row : _rows) row->SetSelected(false);
    _senseInfo->ResetSense();
    updateButtons();
}

void SenseSelect::OnDecideButtonClicked() {
    // The flag stays set until Choose() starts another round, so a second tap during the dialog or
    // the request does nothing.
    if (std::exchange(_isDecided, true)) return;
    Play(SoundManager::SE_OK);
}

Answer<bool> SenseSelect::decide() {
    const auto dialogs = DialogManager::Instance();
    DialogManager::Message question{.message = GetText("TXT_PC__SENSE_CONFIRM"), .templ = DialogManager::TemplateType::CancelOk, .title = GetText("TXT_PC__00062"),
                                    .size = DialogManager::SizeType::Large, .option = MessageDialog::Option::Spaced()};
    auto shown = _senseInfo->Rows();
    Net::Mode::Card::SelectKnacks command;
    // If C is tapped before A, this sends C, A when kept as chosen, and A, C in list order
    // otherwise. The card's own sense is marked as well, so it may join the copied rows only after
    // this loop.
    for (const auto row : _isKeptAsChosen ? shown : _rows) if (row->IsSelected()) command.KnackIds.push_back(row->SenseId());
    if (_fixRow) shown.push_back(_fixRow);
    for (const auto row : shown) {
        // The dialog gets copies, so the rows in the list keep their marks if the player cancels.
        question.addContents.push_back(Spawn(*row->Owner()));
        question.addContents.back()->Get<SenseListItemObj>()->SetSelected(false);
    }
    if (co_await dialogs->Ask(std::move(question)) != 1) co_return false;
    const auto reply = co_await Net::Request(command);
    if (reply.HasError) co_return false;
    co_await dialogs->Ask({.message = GetText("TXT_PC__00063"), .title = GetText("TXT_PC__00062"), .size = DialogManager::SizeType::Small, .option = MessageDialog::Option::SpacedLeft()});
    co_return true;
}
