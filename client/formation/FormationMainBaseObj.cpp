#include "client/formation/FormationMainBaseObj.h"

#include "client/boot/LocalSaveData.h"
#include "client/cards/CardPopups.h"
#include "client/deck/CardSorting.h"
#include "client/deck/DeckRules.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/MenuManager.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Formation.h"
#include "client/net/Net.h"
#include "client/sound/Sound.h"
#include "client/workdata/ExUserWork.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/WorkUtil.h"
#include "client/workdata/nodes/User.h"
#include "engine/device/Input.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"

using namespace FormationDataManager;
using Qm::DialogManager;
using Qm::SoundManager;
using Qm::TextResources::GetText;
using Qm::WorkData::Work;
using Tonvi::AudioManager::Play;

STORED(FormationMainBaseObj, _pitch, _FormationDeckParamObj, _change, _txtDeckName, _txtFormationName, _txtSave, _txtReservePage, _txtTitleAll,
       _btnSave, _btnEdit, _btnClear, _objNormal, _objEdit, _objPopUpChangeConfirm, _objDragCard, _reserveCard)
HANDLERS(FormationMainBaseObj, OnClickDeck, OnClickEdit, OnClickClearDeck, OnClickAutoFormation, OnClickReserve, OnClickSave, OnClickCloseEdit,
         OnClickOk, OnClickCancel)

DeckData& FormationMainBaseObj::deck() { return GetStore().AllDeckData.at(GetStore().NowSelectDeckId); }
bool FormationMainBaseObj::isBusy() const { return !_busy.IsFree() || _held.ghost || _objPopUpChangeConfirm->IsActive(); }

// ---- What is shown ---------------------------------------------------------------------------------------------------

// Other screens may have said which deck to begin with.
void FormationMainBaseObj::Setup() {
    LocalCardData::getLocalCardData(LocalCardData::DATA_TYPE::DECK_USER);
    Store& store = GetStore();
    for (auto each : Work::User().Decks()) store.AllDeckData[each.DeckId()] = DeckData::Of(each);
    if (store.AllDeckData.empty()) return;
    if (!store.AllDeckData.contains(store.NowSelectDeckId)) store.NowSelectDeckId = store.AllDeckData.begin()->first;
    for (auto formation : Qm::MasterData::Formation)
        if (const auto levels = ExUserWork::GetTFormationMasteryLevels(Work::User(), std::uint32_t(formation.Id())); levels && formation.IsTFormation())
            store.AllFormationMasteryLevel[std::uint32_t(formation.Id())] = *levels;
    if (const auto special = getSpLeagueDeckId(); std::exchange(IsShowL2First, false) && special) store.NowSelectDeckId = special;
    else if (ShowFirstDeckId && store.AllDeckData.contains(ShowFirstDeckId)) store.NowSelectDeckId = std::exchange(ShowFirstDeckId, 0);
    setEdit(false);
}

void FormationMainBaseObj::show() {
    const DeckData& now = deck();
    const auto captain = std::ranges::find(now.DeckUserCardIds, now.MatchRole[0]) - now.DeckUserCardIds.begin();
    _pitch->Show(now.DeckUserCardIds, now.FormationId, now.DeckId, now.ClubId, now.MatchRole[0] ? std::uint32_t(captain + 1) : 0);
    _FormationDeckParamObj->SetParams(GetDeckParam(now.DeckId, false));
    _txtDeckName->SetText(now.WorkDeckData().DeckName());
    _txtFormationName->SetText(std::string(Qm::MasterData::Formation[now.FormationId].FormationName()));
    const bool isLocked = now.WorkDeckData().IsLocked();
    _btnEdit->SetInteractable(!isLocked);
    _btnClear->SetInteractable(!isLocked && !Qm::WorkData::WorkUtil::IsEmptyDeck(now.WorkDeckData()));
    const std::string missing = DeckEditing::WhatIsMissing(now);
    _btnSave->SetInteractable(missing.empty());
    _txtSave->SetText(missing.empty() ? GetText("TXT_FM__00007") : missing);
    if (_bEdit) showReserves();
}

// All cards that the deck doesn't have, in pages, sorted and filtered as last time.
void FormationMainBaseObj::showReserves() {
    const auto& wishes = Qm::LocalSaveData::LoadFormationSortFilterParam();
    auto cards = LocalCardData::Filtering(LocalCardData::Cards(), wishes._filterTarget);
    for (const auto id : deck().DeckUserCardIds) cards.erase(id);
    const auto sort = wishes._sortTarget.empty() ? Constants::Card::SORT::TOTAL : wishes._sortTarget.front().SortKbn;
    const auto ids = LocalCardData::GetSortedList(cards, sort, false, deck().DeckId, deck().ClubId);
    const int pages = std::max(1, int((ids.size() + RESERVE_CARD_DISP_MAX - 1) / RESERVE_CARD_DISP_MAX));
    _reservePage = (_reservePage % pages + pages) % pages;
    _txtReservePage->SetText(Format("{0}/{1}", _reservePage + 1, pages));
    for (std::size_t i = 0; i < RESERVE_CARD_DISP_MAX; ++i) {
        if (i >= _reserves.size()) _reserves.push_back(Spawn(*_reserveCard->Owner(), _reserveCard->Owner()->Parent())->Get<FormationMainCardInfo>());
        const auto index = std::size_t(_reservePage) * RESERVE_CARD_DISP_MAX + i;
        _reserves[i]->Owner()->SetActive(index < ids.size());
        if (index < ids.size())
            _reserves[i]->setCardData({.userCardId = ids[index], .formationId = deck().FormationId, .deckId = deck().DeckId, .clubId = deck().ClubId});
    }
}

void FormationMainBaseObj::setEdit(bool on) {
    _bEdit = on;
    _reservePage = 0;
    _objNormal->SetActive(!on);
    _objEdit->SetActive(on);
    _objPopUpChangeConfirm->SetActive(false);
    Qm::MenuManager::Instance()->SetHeaderActive(!on);
    Qm::MenuManager::Instance()->SetFooterActive(!on);
    show();
}

// ---- Looking at decks ------------------------------------------------------------------------------------------------

void FormationMainBaseObj::OnClickDeck(int step) {
    if (isBusy() || _bEdit) return;
    std::vector<std::uint32_t> ids;
    for (auto& [id, each] : GetStore().AllDeckData) ids.push_back(id);
    const auto count = std::ssize(ids), now = std::ranges::find(ids, GetStore().NowSelectDeckId) - ids.begin();
    GetStore().NowSelectDeckId = ids[std::size_t((now + step + count) % count)];
    Play(SoundManager::SE_SWITCH);
    show();
}

void FormationMainBaseObj::OnClickEdit() {
    if (isBusy() || deck().WorkDeckData().IsLocked()) return;
    Play(SoundManager::SE_MENU_OPEN);
    setEdit(true);
}

// The first deck, those of leagues and the tournament's stay.
void FormationMainBaseObj::OnClickClearDeck() {
    const auto saved = deck().WorkDeckData();
    const auto category = saved.DeckCat();
    const bool isClearable = (category == CSDEF::DECK::CAT::NORMAL && saved.DeckId() != std::uint32_t(CSDEF::DECK::ID::NORMAL_1)) ||
                             category == CSDEF::DECK::CAT::EVENT;
    if (isBusy() || saved.IsLocked() || !isClearable || Qm::WorkData::WorkUtil::IsEmptyDeck(saved)) return;
    Start(clearDeck());
}

Routine FormationMainBaseObj::clearDeck() {
    const auto busy = _busy.Take();
    const std::uint32_t id = deck().DeckId;
    const int button = co_await DialogManager::Instance()->Ask({.message = GetText("TXT_FM__00084"), .templ = DialogManager::TemplateType::CancelOk,
                                                                .title = GetText("TXT_FM__00083"), .backKey = 0});
    if (button != 1) co_return;
    const auto reply = co_await Qm::Net::Request(Qm::Net::User::ResetDeck{.DeckId = id});
    if (reply.HasError) co_return;
    GetStore().AllDeckData[id] = DeckData::Of(Work::User().Decks()[id]);
    show();
}

// ---- Editing ---------------------------------------------------------------------------------------------------------

void FormationMainBaseObj::propose(DeckData next, const char* titleId) {
    _pending = std::move(next);
    _txtTitleAll->SetText(GetText(titleId));
    _change->SetParams(GetDeckParam(_pending.DeckId, false),
                       GetDeckParam({.targetCards = _pending.DeckUserCardIds, .deckId = _pending.DeckId, .formationId = _pending.FormationId,
                                     .masteryLvs = GetTFormationMasteryLevels(_pending.DeckId, false, _pending.FormationId)}));
    Play(SoundManager::SE_WINDOW_OPEN);
    _objPopUpChangeConfirm->SetActive(true);
}

void FormationMainBaseObj::OnClickOk() {
    Play(SoundManager::SE_OK);
    deck() = _pending;
    _objPopUpChangeConfirm->SetActive(false);
    show();
}

void FormationMainBaseObj::OnClickCancel() {
    Play(SoundManager::SE_CANCEL);
    _objPopUpChangeConfirm->SetActive(false);
}

void FormationMainBaseObj::OnClickAutoFormation() {
    if (isBusy()) return;
    const auto saved = deck().WorkDeckData();
    const auto excluded = saved.DeckCat() == CSDEF::DECK::CAT::EVENT ? getDuplicateExclusionCardList(deck().DeckId) : std::vector<std::uint64_t>();
    const auto filled = doAutoFormation(deck().FormationId, deck().DeckId, excluded);
    if (!filled.IsEmpty()) propose(DeckEditing::Fill(deck(), filled), "TXT_FM__00074");
}

void FormationMainBaseObj::OnClickReserve(int step) {
    if (isBusy()) return;
    _reservePage += step;
    showReserves();
}

void FormationMainBaseObj::OnClickSave() {
    if (isBusy()) return;
    Play(SoundManager::SE_OK);
    if (DeckEditing::checkChangeDeck(deck())) Start(save());
    else setEdit(false);
}

Routine FormationMainBaseObj::save() {
    const auto busy = _busy.Take();
    if (!DeckEditing::checkGlobalPlayer(deck())) {
        co_await DialogManager::Instance()->Tell("TXT_FM__00139", "TXT_FM__00140");
        co_return;
    }
    const auto reply = co_await Qm::Net::Request(DeckEditing::RequestOf(deck()));
    if (reply.HasError) co_return;                     // all edits stay
    deck() = DeckData::Of(deck().WorkDeckData());
    setEdit(false);
}

void FormationMainBaseObj::OnClickCloseEdit() {
    if (!isBusy()) Start(closeEdit());
}

Routine FormationMainBaseObj::closeEdit() {
    const auto busy = _busy.Take();
    if (DeckEditing::checkChangeDeck(deck())) {
        const int button = co_await DialogManager::Instance()->Ask({.message = GetText("TXT_FM__00089"), .templ = DialogManager::TemplateType::NoYes,
                                                                    .title = GetText("TXT_FM__00088"), .backKey = 0});
        if (button != 1) co_return;
        deck() = DeckData::Of(deck().WorkDeckData());
    } else {
        Play(SoundManager::SE_CANCEL);
    }
    setEdit(false);
}

void FormationMainBaseObj::GoBack() {
    if (_objPopUpChangeConfirm->IsActive()) OnClickCancel();
    else if (isBusy()) Play(SoundManager::SE_NG);
    else if (_bEdit) OnClickCloseEdit();
    else Qm::SceneManager::Instance()->RequestScene(Qm::SceneManager::Action::Back);
}

// ---- Fingers on cards ------------------------------------------------------------------------------------------------

int FormationMainBaseObj::posNumberOf(Ref<FormationMainCardInfo> card) const {
    const auto& cards = _pitch->Cards();
    const auto found = std::ranges::find(cards, card);
    return found == cards.end() ? 0 : int(found - cards.begin()) + 1;
}

void FormationMainBaseObj::OnPointerDown(const PointerEvent& event) {
    if (isBusy() || _held.card || !event.over) return;
    const auto card = event.over->GetAbove<FormationMainCardInfo>();
    if (!card || !card->TargetUserCardId()) return;
    _held = {event.pointer, card, {}};
    _hold = Start(showDetails(card->TargetUserCardId()));
}

Routine FormationMainBaseObj::showDetails(std::uint64_t userCardId) {
    constexpr double HOLD_SEC = 0.5;
    co_await Seconds(HOLD_SEC);
    _held = {};
    DialogManager::Instance()->ShowUserCard(LocalCardData::CardOf(userCardId).UserCardData(), {}, UserCardDetailInfoPopup::EditMode::None);
}

// Whatever the finger was about to do is over. It also ends when the game comes back from the background.
void FormationMainBaseObj::letGo() {
    if (_hold) _hold.Stop();
    if (_held.ghost) Destroy(_held.ghost);
    if (_held.card) _held.card->SetSelected(false);
    _held = {};
}

void FormationMainBaseObj::OnUpdate() {
    if (_held.card && std::ranges::any_of(Input::Events(), [](auto& event) { return event.kind == InputEvent::Kind::RESUMED; })) letGo();
}

void FormationMainBaseObj::OnPointerUp(const PointerEvent& event) {
    if (event.pointer == _held.pointer && !_held.ghost) letGo();
}

void FormationMainBaseObj::OnBeginDrag(const PointerEvent& event) {
    if (event.pointer != _held.pointer || !_held.card) return;
    if (_hold) _hold.Stop();
    if (!_bEdit) return letGo();
    _held.ghost = Spawn(*_held.card->Owner(), _objDragCard);
    _held.card->SetSelected(true);
    _held.ghost->Place().SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    _held.ghost->Place().SetScale({1.25f, 1.25f, 1});
    OnDrag(event);
}

void FormationMainBaseObj::OnDrag(const PointerEvent& event) {
    if (event.pointer != _held.pointer || !_held.ghost) return;
    _held.ghost->Place().SetAnchoredPosition(ScreenToLocal(*_objDragCard, event.position));
}

void FormationMainBaseObj::OnEndDrag(const PointerEvent& event) {
    if (event.pointer != _held.pointer || !_held.ghost) return;
    const auto card = _held.card;
    letGo();
    const auto target = event.over ? event.over->GetAbove<FormationMainCardInfo>() : Ref<FormationMainCardInfo>();
    const int from = card ? posNumberOf(card) : 0, to = target ? posNumberOf(target) : 0;
    if (!card || !to || from == to) return;
    propose(from ? DeckEditing::Exchange(deck(), to, from) : DeckEditing::Place(deck(), card->TargetUserCardId(), to), "TXT_FM__00074");
}
