#include "client/formation/FormationMainBaseObj.h"

#include "client/boot/LocalSaveData.h"
#include "client/cards/CardPopups.h"
#include "client/common/cards/Nationality.h"
#include "client/common/cards/UserDeck.h"
#include "client/deck/CardSorting.h"
#include "client/deck/DeckRules.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/MenuManager.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Formation.h"
#include "client/master/tables/Match.h"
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
#include "engine/ui/InputField.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"

using namespace FormationDataManager;
using Qm::DialogManager;
using Qm::SoundManager;
using Qm::TextResources::GetText;
using Qm::WorkData::Work;
using Tonvi::AudioManager::Play;

STORED(FormationMainBaseObj, _pitch, _FormationDeckParamObj, _change, _txtFormationName, _txtSave, _txtReservePage, _txtTitleAll,
       _btnSave, _btnEdit, _btnClear, _objNormal, _objEdit, _objPopUpChangeConfirm, _objDragCard, _reserveCard, _objReserves,
       _objChoices, _objRoles, _objPlan, _sldChangeSetting, _sldActiveSetting, _choice, _ipDeckName, _txtCopy, _roleCards)
HANDLERS(FormationMainBaseObj, OnClickDeck, OnClickEdit, OnClickClearDeck, OnClickDeckCopy, OnEndEditDeckName, OnClickMode, OnClickChoice, OnChangePlan, OnActivePlan,
         OnClickAutoFormation, OnClickReserve, OnClickSave, OnClickCloseEdit,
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
    _pitch->Show(now.DeckUserCardIds, now.MatchRole[0], {.formationId = now.FormationId, .deckId = now.DeckId, .clubId = now.ClubId});
    _FormationDeckParamObj->SetParams(GetDeckParam(now.DeckId, false));
    _ipDeckName->SetText(now.WorkDeckData().DeckName());
    _ipDeckName->SetInteractable(!_bEdit && !Qm::UserDeck::isPravelDeck(now.DeckId));
    _txtFormationName->SetText(std::string(Qm::MasterData::Formation[now.FormationId].FormationName()));
    const bool isLocked = now.WorkDeckData().IsLocked();
    _btnEdit->SetInteractable(!isLocked);
    _btnClear->SetInteractable(!isLocked && !Qm::WorkData::WorkUtil::IsEmptyDeck(now.WorkDeckData()));
    const auto source = GetStore().NowSelectCopyDeckId;
    _txtCopy->SetText(GetText(!source ? "TXT_FM__COPY" : source == now.DeckId ? "TXT_FM__COPYING" : "TXT_FM__PASTE"));
    const std::string missing = _mode == Mode::RESERVE ? DeckEditing::WhatIsMissing(now) : "";
    _btnSave->SetInteractable(missing.empty());
    _txtSave->SetText(!missing.empty() ? missing : GetText(_mode == Mode::RESERVE ? "TXT_FM__00007" : "TXT_FM__00090"));
    for (std::size_t role = 0; role < _roleCards.size(); ++role)
        _roleCards[role]->setCardData({.userCardId = now.MatchRole[role], .formationId = now.FormationId, .deckId = now.DeckId, .clubId = now.ClubId});
    _sldChangeSetting->SetValue(float(now.MatchPlan[0]));
    _sldActiveSetting->SetValue(float(now.MatchPlan[1]));
    if (_bEdit && _mode == Mode::RESERVE) showReserves();
}

// Formations that the player has, or the clubs of both divisions.
void FormationMainBaseObj::showChoices() {
    std::vector<std::pair<std::uint32_t, std::string>> choices;
    if (_mode == Mode::FORMATION) {
        for (auto& [id, since] : GetHaveFormationDates()) choices.emplace_back(id, std::string(Qm::MasterData::Formation[id].FormationName()));
    } else {
        for (auto row : Qm::MasterData::LeagueDivision)
            if (row.Division() == 1 || row.Division() == 2)
                choices.emplace_back(std::uint32_t(row.Id()), std::string(Qm::MasterData::LeagueTeam[row.Id()].TeamNameR()));
    }
    const auto content = _choice->Owner()->Parent();
    for (const auto old : content->GetBelow<Button>()) Destroy(old->Owner());
    for (auto& [id, name] : choices) {
        const auto button = Spawn(*_choice->Owner(), content);
        button->SetActive(true);
        button->FindBelow("Label")->Get<Text>()->SetText(name);
        button->Get<Button>()->Clicked.Add({this, [this, id] { OnClickChoice(int(id)); }});
    }
}

void FormationMainBaseObj::setMode(Mode mode) {
    _mode = mode;
    _before = deck();
    _objReserves->SetActive(mode == Mode::RESERVE);
    _objChoices->SetActive(mode == Mode::FORMATION || mode == Mode::CLUB);
    _objRoles->SetActive(mode == Mode::ROLE);
    _objPlan->SetActive(mode == Mode::PLAN);
    if (_objChoices->IsActive()) showChoices();
    show();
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
    setMode(Mode::RESERVE);
}

// ---- Looking at decks ------------------------------------------------------------------------------------------------

void FormationMainBaseObj::OnClickDeck(int step) {
    if (isBusy() || _bEdit || GetStore().AllDeckData.empty()) return;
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
    GetStore().NowSelectCopyDeckId = 0;
    setEdit(true);
}

// The first deck, those of leagues and the tournament's stay.
void FormationMainBaseObj::OnClickClearDeck() {
    const auto saved = deck().WorkDeckData();
    const auto category = saved.DeckCat();
    const bool isClearable = (category == CSDEF::DECK::CAT::NORMAL && saved.DeckId() != std::uint32_t(CSDEF::DECK::ID::NORMAL_1)) ||
                             category == CSDEF::DECK::CAT::EVENT;
    if (isBusy() || GetStore().NowSelectCopyDeckId || saved.IsLocked() || !isClearable || Qm::WorkData::WorkUtil::IsEmptyDeck(saved)) return;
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

// The first tap says which deck to copy, the next one onto which.
void FormationMainBaseObj::OnClickDeckCopy() {
    auto& source = GetStore().NowSelectCopyDeckId;
    if (isBusy()) return;
    if (source && source != deck().DeckId) {
        if (deck().WorkDeckData().IsLocked()) return;
        return propose(DeckEditing::Copy(GetStore().AllDeckData.at(source), deck().DeckId), "TXT_FM__00097");
    }
    if (!source && std::ranges::count(deck().DeckUserCardIds, 0u)) return;
    Play(source ? SoundManager::SE_CANCEL : SoundManager::SE_OK);
    source = source ? 0 : deck().DeckId;
    show();
}

Routine FormationMainBaseObj::popupGlobalLimitWarnning() {
    const auto limit = Qm::CardUtil::getGlobalLimit(Qm::UserDeck::getPravelDivision());
    co_await DialogManager::Instance()->Ask({.message = Format(GetText("TXT_FM__00140"), limit), .title = GetText("TXT_FM__00139")});
}

Routine FormationMainBaseObj::paste() {
    const auto busy = _busy.Take();
    if (!DeckEditing::checkGlobalPlayer(_pending)) {
        co_await popupGlobalLimitWarnning();
        co_return;
    }
    const auto reply = co_await Qm::Net::Request(DeckEditing::RequestOf(_pending));
    if (reply.HasError) co_return;                     // the source is still chosen
    deck() = DeckData::Of(deck().WorkDeckData());
    GetStore().NowSelectCopyDeckId = 0;
    show();
}

void FormationMainBaseObj::OnEndEditDeckName(std::string text) {
    std::erase_if(text, [](char c) { return c == '<' || c == '>'; });
    if (isBusy() || text.find_first_not_of(" \t") == std::string::npos || text == deck().WorkDeckData().DeckName()) return show();
    Start(saveDeckName(text));
}

Routine FormationMainBaseObj::saveDeckName(std::string name) {
    const auto busy = _busy.Take();
    [[maybe_unused]] const auto reply = co_await Qm::Net::Request(Qm::Net::User::SetDeckName{.DeckId = deck().DeckId, .DeckName = name});
    show();                                            // a refused name gives way to the old one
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
    _objPopUpChangeConfirm->SetActive(false);
    if (!_bEdit) {
        Start(paste());
        return;
    }
    deck() = _pending;
    show();
}

void FormationMainBaseObj::OnClickCancel() {
    Play(SoundManager::SE_CANCEL);
    _objPopUpChangeConfirm->SetActive(false);
}

void FormationMainBaseObj::OnClickAutoFormation() {
    if (isBusy() || _mode != Mode::RESERVE) return;
    const auto saved = deck().WorkDeckData();
    const auto excluded = saved.DeckCat() == CSDEF::DECK::CAT::EVENT ? getDuplicateExclusionCardList(deck().DeckId) : std::vector<std::uint64_t>();
    const auto filled = doAutoFormation(deck().FormationId, deck().DeckId, excluded);
    if (!filled.IsEmpty()) propose(DeckEditing::Fill(deck(), filled), "TXT_FM__00074");
}

void FormationMainBaseObj::OnClickMode(int mode) {
    if (isBusy() || _mode != Mode::RESERVE || (Mode(mode) == Mode::CLUB && !Qm::UserDeck::canChangeClub(deck().DeckId))) return;
    Play(SoundManager::SE_WINDOW_OPEN);
    setMode(Mode(mode));
}

// It can be seen at once.
void FormationMainBaseObj::OnClickChoice(int id) {
    if (isBusy()) return;
    Play(SoundManager::SE_SWITCH);
    (_mode == Mode::FORMATION ? deck().FormationId : deck().ClubId) = std::uint32_t(id);
    show();
}

void FormationMainBaseObj::OnChangePlan(float value) { if (_mode == Mode::PLAN) deck().MatchPlan[0] = int(value); }
void FormationMainBaseObj::OnActivePlan(float value) { if (_mode == Mode::PLAN) deck().MatchPlan[1] = int(value); }

void FormationMainBaseObj::OnClickReserve(int step) {
    if (isBusy() || _mode != Mode::RESERVE) return;
    _reservePage += step;
    showReserves();
}

void FormationMainBaseObj::OnClickSave() {
    if (isBusy()) return;
    Play(SoundManager::SE_OK);
    if (_mode != Mode::RESERVE) setMode(Mode::RESERVE);
    else if (DeckEditing::checkChangeDeck(deck())) Start(save());
    else setEdit(false);
}

Routine FormationMainBaseObj::save() {
    const auto busy = _busy.Take();
    if (!DeckEditing::checkGlobalPlayer(deck())) {
        co_await popupGlobalLimitWarnning();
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

// Closes a choice first, then edit mode. What would be lost is asked about.
Routine FormationMainBaseObj::closeEdit() {
    const auto busy = _busy.Take();
    const bool isChoosing = _mode != Mode::RESERVE;
    if (isChoosing ? deck() != _before : DeckEditing::checkChangeDeck(deck())) {
        const int button = co_await DialogManager::Instance()->Ask({.message = GetText("TXT_FM__00089"), .templ = DialogManager::TemplateType::NoYes,
                                                                    .title = GetText("TXT_FM__00088"), .backKey = 0});
        if (button != 1) co_return;
        deck() = isChoosing ? _before : DeckData::Of(deck().WorkDeckData());
    } else {
        Play(SoundManager::SE_CANCEL);
    }
    if (isChoosing) setMode(Mode::RESERVE);
    else setEdit(false);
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
    if (!_bEdit || (_mode != Mode::RESERVE && _mode != Mode::ROLE)) return letGo();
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
    if (_mode == Mode::ROLE) {
        const auto role = std::ranges::find(_roleCards, target) - _roleCards.begin();
        if (!from || from > int(STARTERS) || role == std::ssize(_roleCards)) return;
        Play(SoundManager::SE_SWITCH);
        deck().MatchRole[std::size_t(role)] = card->TargetUserCardId();
        return show();
    }
    if (!card || !to || from == to) return;
    propose(from ? DeckEditing::Exchange(deck(), to, from) : DeckEditing::Place(deck(), card->TargetUserCardId(), to), "TXT_FM__EXCHANGE");
}
