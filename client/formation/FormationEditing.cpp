// The formation screen in edit mode: what is done to a deck before it's saved.
#include "client/cards/list/CardListCommon.h"
#include "client/cards/views/UserCardDetailInfoPopup.h"
#include "client/common/cards/UserDeck.h"
#include "client/deck/DeckRules.h"
#include "client/formation/DeckEditing.h"
#include "client/formation/FormationMainBaseObj.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/match/MatchFormationManager.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/User.h"
#include "engine/device/Input.h"
#include "engine/ui/Canvas.h"

using namespace FormationDataManager;
using Act = DeckTouch::Act;
using Kind = FormationChangeConfirmBaseobj::Kind;
using Qm::DialogManager;
using Qm::SoundManager;
using Qm::TextResources::GetText;
using Tonvi::AudioManager::Play;

// Only shows the proposal; deck() stays as it is until a deck arrives in onConfirmed.
void FormationMainBaseObj::propose(const DeckData& next, Kind kind, int posNumber) { _FormationChangeConfirmBase->Show(next, kind, posNumber); }

void FormationMainBaseObj::onConfirmed(DeckData next) {
    // Outside edit mode the deck goes to paste. In edit mode it merely replaces the edited copy,
    // and the server hears of it in save.
    if (!_bEdit) {
        Start(paste(next));
        return;
    }
    deck() = std::move(next);
    show();
}

void FormationMainBaseObj::OnClickAutoFormation() {
    if (!takeTap()) return;
    const auto excluded = deck().WorkDeckData().DeckCat() == CSDEF::DECK::CAT::EVENT ? getDuplicateExclusionCardList(deck().DeckId)
                                                                                       : std::vector<std::uint64_t>();
    const auto filled = doAutoFormation(deck().FormationId, deck().DeckId, excluded);
    // An empty result ends here, before anything is proposed or explained.
    if (filled.IsEmpty()) return;
    propose(DeckEditing::Fill(deck(), filled), Kind::AUTO);
    Start(firstExplainProc(19));
}

void FormationMainBaseObj::OnClickMode(int mode) {
    // Indexed by the number of the mode, so it has to follow the order of Mode. 0 means that there
    // is nothing to explain.
    constexpr std::uint32_t EXPLAINED[] = {0, 21, 18, 29, 20};
    if (!takeTap() || (Mode(mode) == Mode::CLUB && !Qm::UserDeck::canChangeClub(deck().DeckId))) return;
    Play(mode ? SoundManager::SE_WINDOW_OPEN : SoundManager::SE_CANCEL);
    setMode(Mode(mode));
    if (EXPLAINED[mode]) Start(firstExplainProc(EXPLAINED[mode]));
}

void FormationMainBaseObj::OnClickPlanSetting() {
    if (!takeTap()) return;
    _objPopUpPlanSetting->Show(deck().DeckId, _bEdit);
    Start(firstExplainProc(23));
}

// It can be seen at once.
void FormationMainBaseObj::onChosen(std::uint32_t id) {
    // Both lists report here, and _mode tells whether the id is a formation or a club. The edited
    // deck takes it at once; closeEdit can still go back to _before.
    Play(SoundManager::SE_SWITCH);
    (_mode == Mode::FORMATION ? deck().FormationId : deck().ClubId) = id;
    show();
}

void FormationMainBaseObj::OnClickSave() {
    if (!takeTap()) return;
    Play(SoundManager::SE_OK);
    // The button has three meanings. With a chooser open it keeps the choice and returns to the
    // menu without saving; otherwise it saves a changed deck, or just leaves edit mode if nothing
    // differs.
    if (_mode != Mode::MENU && _mode != Mode::RESERVE) setMode(Mode::MENU);
    else if (DeckEditing::checkChangeDeck(deck())) Start(save());
    else setEdit(false);
}

Routine FormationMainBaseObj::save() {
    // Held until the routine ends, whichever co_return it takes.
    const auto busy = _busy.Take();
    // Checked before the request, so a deck with too many from overseas isn't sent and stays open
    // for editing.
    if (!DeckEditing::checkGlobalPlayer(deck())) {
        co_await popupGlobalLimitWarnning();
        co_return;
    }
    const auto reply = co_await Qm::Net::RequestInTurn(DeckEditing::RequestOf(deck()));
    if (reply.HasError) co_return;                     // all edits stay
    // The edited copy is replaced by one made from the work data, so later comparisons start from
    // there.
    deck() = DeckData::Of(deck().WorkDeckData());
    setEdit(false);
}

void FormationMainBaseObj::OnClickCloseEdit() { if (takeTap()) Start(closeEdit()); }

// Closes what is open in edit mode first, then edit mode. What would be lost is asked about.
Routine FormationMainBaseObj::closeEdit() {
    const auto busy = _busy.Take();
    const bool isChoosing = _mode != Mode::MENU && _mode != Mode::RESERVE;
    // What could be lost depends on the mode. The reserve list loses nothing by closing, since its
    // edits stay in the deck; a chooser is compared with _before; from the menu the whole deck is
    // compared with the saved one.
    if (_mode == Mode::RESERVE || !(isChoosing ? deck() != _before : DeckEditing::checkChangeDeck(deck()))) {
        Play(SoundManager::SE_CANCEL);
    } else if (co_await askToDiscard(isChoosing)) {
        // Discarding in a chooser takes back that choice alone; earlier edits survive. From the
        // menu all unsaved edits go.
        deck() = isChoosing ? _before : DeckData::Of(deck().WorkDeckData());
    } else {
        co_return;
    }
    // One level for each tap: from a chooser the first leads to the menu, and the second leaves
    // edit mode.
    if (_mode != Mode::MENU) setMode(Mode::MENU);
    else setEdit(false);
}

// A deck that couldn't be saved anyway is told what it lacks.
Answer<bool> FormationMainBaseObj::askToDiscard(bool isChoosing) {
    // Closing a chooser stays in edit mode, so what the deck lacks doesn't matter yet.
    const std::string lack = isChoosing ? "" : DeckEditing::WhyNotToLeave(deck());
    const int button = co_await DialogManager::Instance()->Ask(
        {.message = lack.empty() ? GetText("TXT_FM__00089") : lack,
         .templ = lack.empty() ? DialogManager::TemplateType::NoYes : DialogManager::TemplateType::CancelOk,
         .title = GetText(lack.empty() ? "TXT_FM__00088" : "TXT_FM__00085"), .backKey = 0, .height = 300});
    // Button 1 discards. The back key is given 0, which keeps the edits.
    co_return button == 1;
}

// ---- The card that was tapped last -----------------------------------------------------------------------------------

void FormationMainBaseObj::OnClickPlayerDetail() { if (_selected && takeTap()) Start(userCardDetailPopupProc(_selected)); }
void FormationMainBaseObj::OnClickChangeInfo() { if (takeTap()) Play(SoundManager::SE_SWITCH), _objPlayerInfo->ChangePage(); }
// 0 stands for no card; after that OnClickPlayerDetail does nothing.
void FormationMainBaseObj::OnClickCloseInfo() { if (takeTap()) Play(SoundManager::SE_CANCEL), select(0); }

// In decks of the player's own the mark can be changed there, and the card can be sent to where cards grow.
Routine FormationMainBaseObj::userCardDetailPopupProc(std::uint64_t userCardId) {
    const auto busy = _busy.Take();
    // In a match the card comes from the match's own data and can't be edited, so there is nothing
    // to redraw or to leave for afterwards.
    if (MatchFormationManager::IsMatch()) {
        co_await DialogManager::Instance()->ShowUserCard(MatchFormationManager::GetCardWork(userCardId), {}, UserCardDetailInfoPopup::EditMode::None);
        co_return;
    }
    const auto mode = co_await CardListCommon::ShowCardToEdit(userCardId);
    // Comes before the mode is looked at, because the mark may have changed even if the player
    // goes nowhere.
    show();
    if (mode == CardListCommon::Mode::None || (_bEdit && DeckEditing::checkChangeDeck(deck()) && !co_await askToDiscard(false))) co_return;
    // Card and mode are stored before the scene is requested, so they are in place when the card
    // list opens.
    CardListCommon::SetSelectCardMode(userCardId, mode);
    Qm::SceneManager::Instance()->RequestScene(Qm::SceneManager::Action::Reset, Qm::SceneNames::kCardListTop);
}

// ---- Fingers on cards ------------------------------------------------------------------------------------------------

int FormationMainBaseObj::posNumberOf(Ref<FormationMainCardInfo> card) const {
    const auto& cards = page()->Cards();
    const auto found = std::ranges::find(cards, card);
    // Places count from 1: the third card, at offset 2, is place 3. 0 means that the card isn't
    // one of the page's, as with a reserve.
    return found == cards.end() ? 0 : int(found - cards.begin()) + 1;
}

void FormationMainBaseObj::OnPointerDown(const PointerEvent& event) {
    if (isBusy() || Pointers::TouchCount() > 1 || !event.over || event.over->GetAbove<FormationPopup>()) return;
    if (_mode == Mode::FORMATION || _mode == Mode::CLUB) return;    // one choice at a time
    const auto card = event.over->GetAbove<FormationMainCardInfo>();
    const bool isReserve = _bEdit && _mode == Mode::RESERVE && event.over->GetAbove<FormationReserveList>();
    // In edit mode a press must hit a card or the reserve list. Outside it any spot will do,
    // because the finger may be turning the pages.
    if (_bEdit && !card && !isReserve) return;
    // Filled before Press answers, since SELECT and LIFT read the card from here. An empty place
    // has a card view but no card id, so it counts as having no card.
    _held = {.card = card};
    const auto on = !_bEdit ? DeckTouch::On::DECK : isReserve ? DeckTouch::On::RESERVE : DeckTouch::On::PITCH;
    act(_touch.Press(event.pointer, event.position, on, card && card->TargetUserCardId()), event);
}

void FormationMainBaseObj::OnDrag(const PointerEvent& event) { act(_touch.Move(event.pointer, event.position), event); }
// After a drag the release is left to OnEndDrag, so it is handled once.
void FormationMainBaseObj::OnPointerUp(const PointerEvent& event) { if (!event.dragged) act(_touch.Release(event.pointer), event); }
void FormationMainBaseObj::OnEndDrag(const PointerEvent& event) { act(_touch.Release(event.pointer), event); }

void FormationMainBaseObj::OnUpdate() {
    if (_touch.IsFree()) return;
    const bool wasAway = std::ranges::any_of(Input::Events(), [](auto& event) { return event.kind == InputEvent::Kind::RESUMED; });
    // There is no pointer event here, so an empty one is passed. That is enough because Wait and
    // Abort answer with neither CARRY nor SCROLL, which need a position.
    act(wasAway ? _touch.Abort() : _touch.Wait(World::Delta()), {});
}

void FormationMainBaseObj::act(const DeckTouch::Acts& acts, const PointerEvent& event) {
    const auto pages = _bEdit ? _objReserveCards->Pages() : _objDeckSelect;
    for (const Act each : acts) {
        switch (each) {
            case Act::SELECT: Play(SoundManager::SE_OK), select(_held.card->TargetUserCardId()); break;
            // Must run before the PUT_BACK that may follow in the same list, because putBack
            // empties _held and the card with it.
            case Act::SHOW_DETAILS: Start(userCardDetailPopupProc(_held.card->TargetUserCardId())); break;
            case Act::LIFT: lift(); break;
            case Act::CARRY: carry(event); break;
            case Act::CLEAR_VIEW: if (_mode == Mode::RESERVE) _objReserveCards->SetHidden(true); break;
            // The target is taken out of _held, so the putBack that follows no longer finds it.
            case Act::DROP: drop(std::exchange(_held.target, nullptr)); break;
            case Act::PUT_BACK: putBack(); break;
            // The pages get the whole way since the press, not the last step. Both points are
            // converted first, so the difference is in the screen object's own units.
            case Act::SCROLL: if (!_isEnemy) pages->Pull(ScreenToLocal(*Owner(), event.position).x - ScreenToLocal(*Owner(), event.pressPosition).x); break;
            case Act::STOP_SCROLL: pages->LetGo(event.movement.x); break;
        }
    }
}

// A copy of the card follows the finger. If the deck has a card of the same player, the new one can only take that one's place.
void FormationMainBaseObj::lift() {
    constexpr float LARGER = 1.5f;
    _held.ghost = Spawn(*_held.card->Owner(), _objDragCard);
    _held.ghost->Place().SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    _held.ghost->Place().SetScale({LARGER, LARGER, 1});
    _held.ghost->Get<FormationMainCardInfo>()->SetSelected(false);
    _held.card->dragCardStart();
    // Relies on the SELECT of the press, which made this card _selected. A card that already has a
    // place on the page is free to move, as it brings no second card of its player; 0 restricts
    // nothing.
    _held.onlyPlace = _mode == Mode::RESERVE && !posNumberOf(_held.card) ? DeckEditing::PlaceOfSamePlayer(deck(), _selected) : 0;
    for (const auto& card : page()->Cards()) card->SetDisabled(_held.onlyPlace && card->PosNumber() != _held.onlyPlace);
}

void FormationMainBaseObj::carry(const PointerEvent& event) {
    _held.ghost->Place().SetAnchoredPosition(ScreenToLocal(*_objDragCard, event.position));
    const auto below = event.over ? event.over->GetAbove<FormationMainCardInfo>() : nullptr;
    // In role mode only the role cards accept a drop. Otherwise it takes a place on the page, and
    // the one in onlyPlace if that is set.
    const bool isPlace = below && below != _held.card && (_mode == Mode::ROLE ? std::ranges::find(_roleCards, below) != _roleCards.end()
                                                                              : posNumberOf(below) && (!_held.onlyPlace || below->PosNumber() == _held.onlyPlace));
    const auto target = isPlace ? below : nullptr;
    // The highlight is touched only when the target changes. Moving off every place gives null,
    // which clears it, and a release there drops nothing.
    if (target == _held.target) return;
    if (_held.target) _held.target->SetSelected(false);
    if (target) target->SetSelected(true);
    _held.target = target;
}

void FormationMainBaseObj::drop(Ref<FormationMainCardInfo> target) {
    if (!target) return;
    target->SetSelected(false);
    const int from = posNumberOf(_held.card), to = posNumberOf(target);
    if (_mode == Mode::ROLE) {
        auto& holder = deck().MatchRole.at(std::size_t(std::ranges::find(_roleCards, target) - _roleCards.begin()));
        // A card beyond the starters can't take a role, and giving a role to its present holder
        // would change nothing. A role is written at once, without the confirmation that moves
        // below go through.
        if (from > int(STARTERS) || holder == _selected) return;
        Play(SoundManager::SE_SWITCH);
        holder = _selected;
        return show();
    }
    // A card from place 3 dropped on 7 exchanges the two places. A reserve has from 0 and is
    // placed on 7 instead.
    propose(from ? DeckEditing::Exchange(deck(), to, from) : DeckEditing::Place(deck(), _selected, to), Kind::SINGLE, to);
}

void FormationMainBaseObj::putBack() {
    // This also runs when no card was lifted or no target found, so each part is checked.
    if (_held.ghost) Destroy(_held.ghost);
    if (_held.card) _held.card->Redraw();
    if (_held.target) _held.target->SetSelected(false);
    // Needs onlyPlace, so it has to come before _held is emptied; otherwise the other places would
    // stay disabled.
    if (_held.onlyPlace) for (const auto& card : page()->Cards()) card->SetDisabled(false);
    _held = {};
    _objReserveCards->SetHidden(false);
    // Redrawing and clearing the target may have removed the mark of the chosen card, so it is
    // selected again.
    select(_selected);
}
