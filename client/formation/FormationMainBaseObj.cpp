/*
 * Picks the decks that can be looked at, shows them as pages and switches the screen between
 * looking and editing. Setup fills _deckIds, connects the children's events and ends in setEdit,
 * which draws for the first time. What is drawn comes from NowSelectDeckId and AllDeckData in the
 * shared store: showDeck and setMode change the choice, then show brings page, role cards,
 * reserves, marked card and foot into line. Button handlers here pass through takeTap, and
 * routines hold _busy across dialogs and requests, so that no second tap gets in between.
 */
#include "client/formation/FormationMainBaseObj.h"

#include "client/cards/views/UserCardDetailInfoPopup.h"
#include "client/common/cards/Nationality.h"
#include "client/common/cards/UserDeck.h"
#include "client/deck/DeckRules.h"
#include "client/formation/DeckEditing.h"
#include "client/formation/OpponentDeck.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/InputManager.h"
#include "client/framework/ui/MenuManager.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Formation.h"
#include "client/match/MatchFormationManager.h"
#include "client/net/Net.h"
#include "client/options/FirstExplainManager.h"
#include "client/sound/Sound.h"
#include "client/workdata/ExUserWork.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/WorkUtil.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

using namespace FormationDataManager;
using CSDEF::DECK::CAT;
using Qm::DialogManager;
using Qm::SoundManager;
using Qm::TextResources::GetText;
using Qm::WorkData::Work;
using Qm::WorkData::WorkUtil::IsEmptyDeck;
using Tonvi::AudioManager::Play;

STORED(FormationMainBaseObj, _objDeckSelect, _objDeckPanel, _objReserveCards, _chooser, _objPlayerInfo, _FormationChangeConfirmBase,
       _objPopUpPlanSetting, _objPopUpSkill, _objNormal, _objEnemy, _objEdit, _objMenu, _objRoles, _objDragCard, _newFormationMark, _btnBack, _objLeagueWarning, _btnFollow, _txtLabelDeck,
       _txtTotal, _txtSave, _txtEdit, _txtCopy, _btnSave, _btnEdit, _btnClear, _btnCopy, _btnClub, _roleCards)
HANDLERS(FormationMainBaseObj, OnClickBack, OnClickDeck, OnClickEdit, OnClickClearDeck, OnClickDeckCopy, OnClickSkill, OnTFormationDetailButtonClicked,
         OnClickMode, OnClickPlanSetting, OnClickAutoFormation, OnClickSave, OnClickCloseEdit, OnClickPlayerDetail, OnClickChangeInfo,
         OnClickCloseInfo)

DeckData& FormationMainBaseObj::deck() { return GetStore().AllDeckData.at(GetStore().NowSelectDeckId); }

// Four things hold up a tap: a routine that has taken _busy, a finger followed by _touch, a page
// still gliding, and a page whose new deck name is being saved. GoBack asks this too, without
// using up a tap.
bool FormationMainBaseObj::isBusy() const {
    return !_busy.IsFree() || !_touch.IsFree() || _objDeckSelect->IsGliding() || page()->IsBusy();
}

// True uses up the tap: resetTapButtons holds _busy for 0.2 seconds, so a second tap 0.1 seconds
// later is refused. A handler that goes on to a longer routine takes _busy there once more, and
// the screen stays busy until both holds are gone.
bool FormationMainBaseObj::takeTap() {
    if (isBusy()) return false;
    Start(resetTapButtons());
    return true;
}

Routine FormationMainBaseObj::resetTapButtons() {
    const auto busy = _busy.Take();
    co_await Seconds(0.2);
}

Routine FormationMainBaseObj::firstExplainProc(std::uint32_t explainId) {
    const auto busy = _busy.Take();
    co_await Qm::FirstExplainManager::ShowExplain(explainId);
}

// ---- What is shown ---------------------------------------------------------------------------------------------------

// Before a match only decks that may play it. Other screens may have said which one to begin with.
void FormationMainBaseObj::chooseDecks() {
    using namespace MatchFormationManager;
    // An event match offers event decks, a pravel match pravel decks, and another match decks of
    // the category NORMAL. Outside a match each deck is offered.
    const auto isOffered = [](const Qm::WorkData::Common::DeckWork& deck) {
        if (IsEventMatch()) return IsEventDeck(deck.DeckId());
        return IsPravelMatch() ? IsPravelDeck(deck.DeckId()) : !IsMatch() || deck.DeckCat() == CAT::NORMAL;
    };
    for (auto each : Work::User().Decks()) if (isOffered(each)) _deckIds.push_back(each.DeckId());
    auto& now = GetStore().NowSelectDeckId;
    // An id that isn't offered changes nothing, so the calls below run from the weakest wish to
    // the strongest. With decks 1, 2 and 3 on offer, 2 current and 3 remembered for the match, the
    // choice goes from 1 to 2 to 3; were 7 remembered, it would stay at 2.
    const auto prefer = [&](std::uint32_t id) { if (std::ranges::find(_deckIds, id) != _deckIds.end()) now = id; };
    if (_deckIds.empty()) return;
    now = _deckIds.front();
    prefer(Work::User().CurrentDeckId());
    if (IsEventMatch() || IsPravelMatch()) prefer(GetFirstEventDeckId());
    // In a match the choice ends here, and IsShowL2First and ShowFirstDeckId stay untouched.
    if (IsMatch()) return prefer(GetNowSelectedDeckId());
    // The flag is used up even if the league deck isn't offered, and ShowFirstDeckId is then not
    // looked at. ShowFirstDeckId itself goes back to 0 only when its deck is really taken.
    if (std::exchange(IsShowL2First, false)) prefer(getSpLeagueDeckId());
    else if (ShowFirstDeckId && std::ranges::find(_deckIds, ShowFirstDeckId) != _deckIds.end()) now = std::exchange(ShowFirstDeckId, 0);
}

bool FormationMainBaseObj::Setup() {
    // In a match canEdit decides whose deck this is: without it the opponent's is shown.
    _isEnemy = MatchFormationManager::IsMatch() && !MatchFormationManager::canEdit;
    const auto source = MatchFormationManager::GetLocalCardDataInfo();
    LocalCardData::getLocalCardData(source.dataType, source.deckIdNpc);
    Store& store = GetStore();
    if (_isEnemy) {
        _deckIds = {store.NowSelectDeckId = OpponentDeck::DECK_ID};
        // The opponent's figures are kept here because fillPage works them out with GetDeckParam
        // for the player's own decks only.
        _enemyParam = LookAtOpponent().param;
        const bool canFollow = source.dataType == LocalCardData::DATA_TYPE::PRAVEL;
        _objLeagueWarning->SetActive(canFollow || source.dataType == LocalCardData::DATA_TYPE::LEAGUE);
        _btnFollow->Owner()->SetActive(canFollow);
        if (canFollow) _btnFollow->Setup();
    } else {
        for (auto formation : Qm::MasterData::Formation) {
            const auto id = std::uint32_t(formation.Id());
            // The map gets only tactical formations that have levels. FormationMainDeckInfo shows
            // its detail button by whether a formation is found in it.
            if (const auto levels = ExUserWork::GetTFormationMasteryLevels(Work::User(), id); levels && formation.IsTFormation())
                store.AllFormationMasteryLevel[id] = *levels;
        }
        chooseDecks();
        if (_deckIds.empty()) return false;
    }
    // The handlers are connected before setEdit below, as the first drawing already needs Fill.
    _objDeckSelect->Fill = {this, &FormationMainBaseObj::fillPage};
    _objDeckSelect->PageChanged.Add({this, &FormationMainBaseObj::onPage});
    _objDeckPanel->DeckChosen.Add({this, &FormationMainBaseObj::onDeckChosen});
    _chooser->Chosen.Add({this, &FormationMainBaseObj::onChosen});
    _FormationChangeConfirmBase->Confirmed.Add({this, &FormationMainBaseObj::onConfirmed});
    _FormationChangeConfirmBase->Closed.Add({this, &FormationMainBaseObj::putBack});
    _objReserveCards->SortChanged.Add({this, &FormationMainBaseObj::show});
    _objPopUpPlanSetting->Decided.Add({this, &FormationMainBaseObj::show});
    setEdit(false);
    return true;
}

void FormationMainBaseObj::fillPage(Ref<Object> panel, int number) {
    const std::uint32_t id = _deckIds.at(std::size_t(number));
    auto& decks = GetStore().AllDeckData;
    // A deck is copied from the work data when its page is first filled. One that is in the store
    // already is left alone, so a Refresh keeps changes that haven't been saved. deck() relies on
    // the entry being there, as at() throws without it.
    if (!decks.contains(id)) decks[id] = DeckData::Of(Work::User().Decks()[id]);
    const auto info = panel->Get<FormationMainDeckInfo>();
    // The cards of the deck follow the sorting of the reserves only while these are open beside
    // it; sorting by TOTAL is passed on as NONE.
    const auto sort = _bEdit && _mode == Mode::RESERVE ? FormationReserveList::Sort() : Constants::Card::SORT::NONE;
    info->Show(decks.at(id), _isEnemy ? _enemyParam : GetDeckParam(id, false), {_bEdit, _isEnemy, sort == Constants::Card::SORT::TOTAL ? Constants::Card::SORT::NONE : sort});
}

void FormationMainBaseObj::show() {
    // The page is refreshed first, because the steps below hide and mark the cards that it holds
    // by then.
    _objDeckSelect->Refresh();
    for (const auto& card : page()->Cards())           // who is on the bench takes nothing
        card->Owner()->SetActive(_mode != Mode::ROLE || card->PosNumber() <= int(STARTERS));
    // MatchRole holds who has a role, not where he stands, so the place is looked up anew after
    // each change of the deck.
    for (std::size_t role = 0; role < _roleCards.size(); ++role)
        _roleCards[role]->setCardData(FormationMainCardInfo::Place::Of(deck(), DeckEditing::PlaceOf(deck(), deck().MatchRole[role])));
    if (_bEdit && _mode == Mode::RESERVE) _objReserveCards->Show(deck().DeckId);
    // The cards may show other players after the refresh, so the mark is set again for the same
    // id.
    select(_selected);
    showFoot();
}

void FormationMainBaseObj::showFoot() {
    _objNormal->SetActive(!_bEdit && !_isEnemy);
    _objEnemy->SetActive(_isEnemy);
    _btnBack->SetActive(!_bEdit && MatchFormationManager::IsMatch());
    // What follows goes by the player's own saved deck, which an opponent's page doesn't have.
    if (_isEnemy) return;
    const DeckData& now = deck();
    // The deck in the store may hold unsaved changes, while this is its state in the work data.
    // Emptiness, lock, category and name go by the saved one, the missing parts below by the
    // edited one.
    const auto saved = now.WorkDeckData();
    const auto source = GetStore().NowSelectCopyDeckId;
    const bool isEmpty = IsEmptyDeck(saved), isClearable = saved.DeckCat() == CAT::NORMAL || saved.DeckCat() == CAT::EVENT;
    _objDeckPanel->Show(_deckIds, now.DeckId, source);
    _btnClear->Owner()->SetActive(isClearable && now.DeckId != std::uint32_t(CSDEF::DECK::ID::NORMAL_1));
    _btnClear->SetInteractable(!isEmpty && !source && !saved.IsLocked());
    _txtCopy->SetText(GetText(!source ? "TXT_FM__COPY" : source == now.DeckId ? "TXT_FM__COPYING" : "TXT_FM__PASTE"));
    // Without a source the button needs a deck that isn't empty. With one it stays on for the
    // source itself, where it cancels, and for others that aren't locked.
    _btnCopy->SetInteractable(source ? source == now.DeckId || !saved.IsLocked() : !isEmpty);
    _btnEdit->SetInteractable(!saved.IsLocked());
    _txtEdit->SetText(saved.IsLocked() ? Qm::WorkData::WorkUtil::GetDispStr(saved.LockMessage()) : GetText("TXT_FM__00003"));

    // In FORMATION, CLUB and ROLE the button takes over a choice, so gaps in the deck don't block
    // it. In MENU and RESERVE whatever is still missing turns it off and replaces its label.
    const bool isChoosing = _mode != Mode::MENU && _mode != Mode::RESERVE;
    const std::string missing = isChoosing ? "" : DeckEditing::WhatIsMissing(now);
    _btnSave->SetInteractable(missing.empty());
    _txtSave->SetText(!missing.empty() ? missing : GetText(isChoosing ? "TXT_FM__00090" : "TXT_FM__00007"));
    _btnClub->SetInteractable(Qm::UserDeck::canChangeClub(now.DeckId));
    _newFormationMark->SetActive(hasNewFormation());
    _txtLabelDeck->SetText(saved.DeckName());
    _txtTotal->SetText(std::to_string(LocalCardData::TotalOf(GetDeckParam(now.DeckId, false).Param.Now)));
}

// What the card that was tapped last is marked with, and what is told of it. 0: nobody is chosen.
void FormationMainBaseObj::select(std::uint64_t userCardId) {
    _selected = userCardId;
    // The id is tested for 0 first, or places without a card would be marked when nobody is
    // chosen.
    for (const auto& card : page()->Cards()) card->SetSelected(userCardId && card->TargetUserCardId() == userCardId);
    if (_mode == Mode::RESERVE) _objReserveCards->SetSelected(userCardId);
    _objPlayerInfo->Owner()->SetActive(userCardId != 0);
    _objPlayerInfo->setCardDetailData(userCardId, deck().DeckId);
}

// The id must be one of _deckIds, since its index is the page: with 1, 4 and 6, deck 4 is page 1,
// but an unknown id would give 3, one past the last page. NowSelectDeckId is set first because
// show reads the deck through it.
void FormationMainBaseObj::showDeck(std::uint32_t deckId) {
    GetStore().NowSelectDeckId = deckId;
    _objDeckSelect->Show(int(_deckIds.size()), int(std::ranges::find(_deckIds, deckId) - _deckIds.begin()));
    show();
}

void FormationMainBaseObj::setMode(Mode mode) {
    _mode = mode;
    // This takes the deck as it stands, on the way back to MENU as well, so a choice must be taken
    // over or undone in deck() before the mode changes.
    _before = deck();
    _objMenu->SetActive(mode == Mode::MENU);
    _objReserveCards->Owner()->SetActive(mode == Mode::RESERVE);
    _chooser->Owner()->SetActive(mode == Mode::FORMATION || mode == Mode::CLUB);
    _objRoles->SetActive(mode == Mode::ROLE);
    if (mode == Mode::FORMATION) _chooser->ShowFormations(deck().FormationId);
    if (mode == Mode::CLUB) _chooser->ShowClubs(deck().ClubId);
    // Setting the field is enough, since show passes it to select. MENU and RESERVE keep the
    // marked card.
    if (mode != Mode::RESERVE && mode != Mode::MENU) _selected = 0;
    show();
}

// The edited deck moves up, to leave room for the reserves.
void FormationMainBaseObj::setEdit(bool on) {
    constexpr float HIGHER = 96;
    Qm::InputManager::PassOverSecondTap();
    _bEdit = on;
    _selected = 0;
    _objEdit->SetActive(on);
    _objDeckSelect->Owner()->Place().SetAnchoredPosition({0, on ? HIGHER : 0});
    const bool hasBars = !on && !MatchFormationManager::IsMatch();
    Qm::MenuManager::Instance()->SetBarsActive(hasBars);
    // showDeck goes first, so that the deck is in the store before setMode copies it to _before.
    showDeck(GetStore().NowSelectDeckId);
    setMode(Mode::MENU);
}

// ---- Looking at decks ------------------------------------------------------------------------------------------------

void FormationMainBaseObj::onPage(int number) {
    // The row has already turned, so only the id follows. showDeck works the other way round, from
    // the id to the page.
    GetStore().NowSelectDeckId = _deckIds.at(std::size_t(number));
    Play(SoundManager::SE_SWITCH);
    show();
}

void FormationMainBaseObj::onDeckChosen(std::uint32_t deckId) {
    if (!takeTap()) return showFoot();                 // the tab that was on is on again
    Play(SoundManager::SE_SWITCH);
    showDeck(deckId);
}

void FormationMainBaseObj::OnClickDeck(int step) { if (takeTap()) _objDeckSelect->Turn(step); }

void FormationMainBaseObj::OnClickEdit() {
    if (!takeTap() || deck().WorkDeckData().IsLocked()) return;
    Play(SoundManager::SE_MENU_OPEN);
    // A copy that was begun is dropped here, so no source is left over when editing ends.
    GetStore().NowSelectCopyDeckId = 0;
    setEdit(true);
}

// The first deck, those of leagues and the tournament's stay.
void FormationMainBaseObj::OnClickClearDeck() {
    // showFoot has hidden the button for decks that can't be cleared, and its state is asked here
    // instead of repeating that rule.
    if (takeTap() && _btnClear->Owner()->IsActive()) Start(clearDeck());
}

Routine FormationMainBaseObj::clearDeck() {
    const auto busy = _busy.Take();
    // The id is kept from before the dialog, so that question, request and redrawing concern the
    // same deck.
    const std::uint32_t id = deck().DeckId;
    const int button = co_await DialogManager::Instance()->Ask({.message = GetText("TXT_FM__00084"), .templ = DialogManager::TemplateType::CancelOk,
                                                                .title = GetText("TXT_FM__00083"), .backKey = 0, .height = 300});
    if (button != 1) co_return;
    const auto reply = co_await Qm::Net::RequestInTurn(Qm::Net::User::ResetDeck{.DeckId = id});
    if (reply.HasError) co_return;
    // The store's copy must be replaced by hand, because fillPage loads only decks that aren't
    // there yet.
    GetStore().AllDeckData[id] = DeckData::Of(Work::User().Decks()[id]);
    showDeck(id);
}

// The first tap says which deck to copy, the next one onto which.
void FormationMainBaseObj::OnClickDeckCopy() {
    if (!takeTap()) return;
    auto& source = GetStore().NowSelectCopyDeckId;
    // With deck 3 as source, a tap on deck 5 proposes 3's cards for 5, and a tap on 3 itself sets
    // the source back to 0. The source outlasts the proposal, and paste clears it once the request
    // has succeeded.
    if (source && source != deck().DeckId) {
        if (deck().WorkDeckData().IsLocked()) return;
        const DeckData copy = DeckEditing::Copy(GetStore().AllDeckData.at(source), deck().DeckId);
        if (DeckEditing::checkGlobalPlayer(copy)) Play(SoundManager::SE_OK), propose(copy, FormationChangeConfirmBaseobj::Kind::PASTE);
        else Start(popupGlobalLimitWarnning());
        return;
    }
    // A deck with a free place, which has the id 0, can't become the source.
    if (!source && std::ranges::count(deck().DeckUserCardIds, 0u)) return;
    Play(source ? SoundManager::SE_CANCEL : SoundManager::SE_OK);
    source = source ? 0 : deck().DeckId;
    showFoot();
}

Routine FormationMainBaseObj::popupGlobalLimitWarnning() {
    const auto limit = Qm::CardUtil::getGlobalLimit(Qm::UserDeck::getPravelDivision());
    co_await DialogManager::Instance()->Ask({.message = Format(GetText("TXT_FM__00140"), limit), .title = GetText("TXT_FM__00139"), .height = 300});
}

// The deck is passed by value, because the routine goes on after its caller has returned and a
// reference might no longer be valid.
Routine FormationMainBaseObj::paste(DeckData next) {
    const auto busy = _busy.Take();
    const auto reply = co_await Qm::Net::RequestInTurn(DeckEditing::RequestOf(next));
    if (reply.HasError) co_return;                     // the source is still chosen
    // The store takes over what the work data holds after the reply, not the deck that was sent.
    deck() = DeckData::Of(deck().WorkDeckData());
    GetStore().NowSelectCopyDeckId = 0;
    showDeck(deck().DeckId);
}

// From one kind of skills its window leads to the others.
void FormationMainBaseObj::OnClickSkill(int kind) {
    using enum FormationSkillList::Kind;
    // The kind picks a title here and is cast to Kind below, so it must be from 0 to 2.
    constexpr const char* TITLES[] = {"TXT_FM__00072", "TXT_FM__00122", "TXT_FM__00124"};
    if (!takeTap()) return;
    // One skill of whatever kind is enough to open the window, even if the kind that was tapped
    // has none.
    if (std::ranges::any_of(std::array{TEAM_SKILL, SP_SKILL, SENSE}, [&](auto each) { return FormationSkillList::HasAny(each, deck()); })) {
        _objPopUpSkill->Show(FormationSkillList::Kind(kind), deck());
        Start(firstExplainProc(22));
    } else {
        DialogManager::Instance()->ShowDialog({.message = FormationSkillPopup::TellNobody(FormationSkillList::Kind(kind)), .title = GetText(TITLES[kind])});
    }
}

void FormationMainBaseObj::OnTFormationDetailButtonClicked() { if (takeTap()) Start(tformationDetailProc()); }

Routine FormationMainBaseObj::tformationDetailProc() {
    const auto busy = _busy.Take();
    const std::uint32_t formationId = deck().FormationId;
    co_await DialogManager::Instance()->ShowTacticalFormation(formationId);
    const auto levels = ExUserWork::GetTFormationMasteryLevels(Work::User(), formationId);
    // The exchange stores the new levels and returns the old ones; if they are equal, nothing
    // needs redrawing.
    if (!levels || std::exchange(GetStore().AllFormationMasteryLevel[formationId], *levels) == *levels) co_return;
    showDeck(deck().DeckId);                           // all decks with this formation are worth more now
}

void FormationMainBaseObj::GoBack() {
    using enum Qm::SceneManager::Action;
    const auto scenes = Qm::SceneManager::Instance();
    // Each call leaves one level: edit mode first, then the screen. From a match the way leads to
    // the scene that MatchFormationManager names, otherwise to the one before.
    if (isBusy()) Play(SoundManager::SE_NG);
    else if (_bEdit) OnClickCloseEdit();
    else if (MatchFormationManager::IsMatch()) Play(SoundManager::SE_CANCEL), scenes->RequestScene(Follow, MatchFormationManager::GetSceneNameBack());
    else scenes->RequestScene(Back);
}
