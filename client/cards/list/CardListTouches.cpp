// What the player's touches do in the card list.
#include "client/cards/list/CardListTopBaseObj.h"
#include "client/common/WebAddresses.h"
#include "client/common/cards/OwnCard.h"
#include "client/common/widgets/Extensions.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/platform/WebViewManager.h"
#include "client/sound/Sound.h"
#include "client/workdata/nodes/Card.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"

using namespace Qm;
using TextResources::GetText;
using Tonvi::AudioManager::Play;
using enum CardListMode;

// ---- Cards -----------------------------------------------------------------------------------------------------------

void CardListTopBaseObj::OnClickCard(Ref<CardListItemObj> cell) {
    // A touch counts only while the canvas group takes input and no step is running, so a choice
    // can't change under a running routine.
    if (!_rootCanvasGroup->Interactable() || IsBusy()) return;
    switch (_mode) {
        case CardViewSelect:
            Play(SoundManager::SE_SWITCH);
            // The first touch on a card moves the cursor to it, and a second touch on the same
            // card opens or closes its buttons.
            if (cell->UserCardId() == _selectUserCardId) _grid->ToggleButtons();
            else setCursor(cell, true);
            break;
        case TrainerCardSelect:
        case SellCardSelect: chooseOneOfMany(cell); break;
        case LimitBreakCardSelect:
        case MaxLevelUpCardSelect: chooseOnly(cell); break;
        case ExternalCardSelect:
            // A touch on the chosen card is ignored here, so unlike in the other modes it can't be
            // taken back, only moved to another card.
            if (cell->Marks().isSelect) return;
            Play(SoundManager::SE_SWITCH);
            _grid->UnchooseAll();
            _grid->Choose(cell);
            changeUserSelectCard(cell->UserCardId());
            break;
        default: break;
    }
}

void CardListTopBaseObj::chooseOneOfMany(Ref<CardListItemObj> cell) {
    // A masked card can't be touched in the modes for many cards; chooseOnly asks for isLock
    // instead.
    if (cell->Marks().isMask) return;
    const bool isChosen = cell->Marks().isSelect;
    Play(isChosen ? SoundManager::SE_CARD_UNMARK : SoundManager::SE_CARD_MARK);
    if (isChosen) _grid->Unchoose(cell);
    else _grid->Choose(cell);
    // Selling also moves the current card to the one just touched, even when that touch took its
    // mark away. Training leaves the current card alone, since that is the one to grow.
    if (_mode == SellCardSelect) changeUserSelectCard(cell->UserCardId());
    updateSelectInfoPlate();
}

// Another card takes the place of the one before.
void CardListTopBaseObj::chooseOnly(Ref<CardListItemObj> cell) {
    if (cell->Marks().isLock) return;
    // Read before UnchooseAll clears the marks. Otherwise a touch on the chosen card would choose
    // it again instead of leaving none chosen.
    const bool isChosen = cell->Marks().isSelect;
    Play(isChosen ? SoundManager::SE_CARD_UNMARK : SoundManager::SE_CARD_MARK);
    _grid->UnchooseAll();
    if (!isChosen) _grid->Choose(cell);
    if (_mode == MaxLevelUpCardSelect) changeUserSelectCard(cell->UserCardId());
    updateSelectInfoPlate();
}

void CardListTopBaseObj::OnLongTouchCard(Ref<CardListItemObj> cell) {
    // This doesn't ask for IsBusy itself, as showUserCardDetail does so for both of its callers.
    // Cells of another type have no user card to show.
    if (_rootCanvasGroup->Interactable() && cell->CardType() == CardViewType::CARD) showUserCardDetail(cell->UserCardId());
}

void CardListTopBaseObj::OnDetailButtonClicked() { showUserCardDetail(_cardInfo->UserCardId()); }

void CardListTopBaseObj::showUserCardDetail(std::uint64_t userCardId) {
    // Id 0 stands for no card and opens nothing. Only in CardViewSelect does the pop-up open for
    // editing, and only then can it lead on to another mode.
    if (userCardId && !IsBusy()) Start(userCardDetailPopupProc(userCardId, _mode == CardViewSelect));
}

Routine CardListTopBaseObj::userCardDetailPopupProc(std::uint64_t userCardId, bool isEditable) {
    using Popup = UserCardDetailInfoPopup;
    auto busy = _stepTaskBusy.Take();
    // The pop-up's callback copies these pointers, so what it writes is still there for the
    // routine to read after the wait.
    const auto button = std::make_shared<Popup::ButtonId>();
    const auto favorite = std::make_shared<Popup::FaviconChange>();
    co_await DialogManager::Instance()->ShowUserCard(
        CardUtil::GetUserCard(userCardId),
        {this, [=](Ref<Popup> popup) { *button = popup->PushedButtonId(), *favorite = popup->FaviconChangeStatus(); }},
        isEditable ? Popup::EditMode::Full : Popup::EditMode::None);
    // Without editing neither the favorite nor the mode can change, so nothing below applies.
    if (!isEditable) co_return;
    // The server is asked only if the player really switched the favorite. The reply isn't looked
    // at: the cell is drawn anew from the work data either way.
    if (*favorite != Popup::FaviconChange::None) {
        [[maybe_unused]] const auto reply = co_await Net::Request(
            Net::Mode::Card::SetFavoriteCard{.UserCardId = userCardId, .IsFavorite = *favorite == Popup::FaviconChange::FromOffToOn});
        _grid->Reflesh(userCardId);                // whatever the server says now
    }
    // The hold ends before the mode changes; until here it also covered the request to the server.
    busy = {};
    // Training and limit break go back to whichever of their modes, cards or items, was used last.
    // Any other way of closing the pop-up gives _mode, and the routine ends.
    const Mode next = *button == Popup::ButtonId::Training        ? _lastTrainingMode
                      : *button == Popup::ButtonId::SkillTraining ? SkillUpSelect
                      : *button == Popup::ButtonId::LimitBreak    ? _lastLimitBreakMode
                                                                  : _mode;
    if (next == _mode) co_return;
    // The card from the pop-up becomes both the current one and the one to grow, even if the
    // cursor stood on another.
    _selectUserCardId = userCardId;
    updateMode(next, userCardId);
}

// ---- Order -----------------------------------------------------------------------------------------------------------

void CardListTopBaseObj::OnSortButtonClicked() {
    if (!IsBusy()) Start(sortFilterPopupProc());
}

Routine CardListTopBaseObj::sortFilterPopupProc() {
    const auto busy = _stepTaskBusy.Take();
    const auto take = [this](Ref<SortFilterPopup> popup) {
        if (popup->PushedButtonId() != SortFilterPopup::OK) return;
        // Starts from the present settings and replaces only sort type and filter, so the
        // direction stays as it was.
        auto settings = _settings.Now();
        settings.sortType = popup->GetSortType();
        settings.filter = popup->GetFilterDic();
        _settings.Set(settings);
        showValues(settings.sortType);
        list();
        // The filter may have changed which cards are listed, so the current card is shown anew in
        // the mode that has a cursor.
        if (_mode == CardViewSelect) showCurrent();
    };
    co_await DialogManager::Instance()->ShowSortFilter(_settings.Now().sortType, SortFilterPopup::CreateSortItemList({SORT::RARITY}),
                                                       _settings.Now().filter, {this, take});
}

void CardListTopBaseObj::OnDirButtonClicked(bool on) {
    // The toggle has already switched when this is called, so a refused touch has to be put back.
    // That is done without an event, or this method would be called again. The toggle is on when
    // sortReverse is false, hence the negation.
    if (IsBusy()) return ExtToggle::SetValueNoEvent(_sortDirToggle, !_settings.Now().sortReverse);
    Play(SoundManager::SE_SWITCH);
    auto settings = _settings.Now();
    settings.sortReverse = !on;
    _settings.Set(settings);
    _grid->Order(settings);
}

void CardListTopBaseObj::OnParamBarClicked() {
    if (IsBusy()) return;
    Play(SoundManager::SE_SWITCH);
    _paramBar->SetActive(!_paramBar->IsOn());
}

// Only what stands below the cards, not their order.
void CardListTopBaseObj::OnParamChange(int sort) {
    if (IsBusy()) return;
    Play(SoundManager::SE_SWITCH);
    _paramBar->SetActive(false);
    // With 0 the bar steps through this row and begins again at its end: LEVEL goes to TOTAL,
    // FAVORITE goes to GRADE. A value outside the row, such as SPEED, also goes to GRADE. Any
    // other number is taken as the SORT itself.
    constexpr SORT USUAL[] = {SORT::GRADE, SORT::LEVEL, SORT::TOTAL, SORT::STASUB, SORT::LBCNT, SORT::BORN, SORT::FAVORITE};
    const auto now = std::ranges::find(USUAL, _itemObjSortType);
    showValues(sort ? SORT(sort) : now == std::end(USUAL) || now + 1 == std::end(USUAL) ? USUAL[0] : now[1]);
}

// ---- Buttons ---------------------------------------------------------------------------------------------------------

void CardListTopBaseObj::OnBackKeyRecieved() {
    // The key also respects _locked, which the button's own handler doesn't ask for, and answers a
    // refusal with a sound.
    if (IsBusy() || !_locked.IsFree()) Play(SoundManager::SE_NG);
    else OnBackButtonClicked();
}

void CardListTopBaseObj::OnBackButtonClicked() {
    if (IsBusy() || _mode == None) return;
    if (_mode == LimitBreakSenseSelect) {              // the senses have to be chosen first
        Play(SoundManager::SE_NG);
        return;
    }
    // A growing or selling mode goes back to the plain list with no card to grow. Only the plain
    // list and the external choice leave the scene.
    if (_mode != CardViewSelect && _mode != ExternalCardSelect) {
        Play(SoundManager::SE_CANCEL);
        return updateMode(CardViewSelect, 0);
    }
    const auto scenes = SceneManager::Instance();
    const std::string before = scenes->GetPrevScene();
    // Going back to a game over scene would make no sense, so from there the way leads ahead to
    // that game's league selection.
    if (before == SceneNames::kCRGameOver) scenes->RequestScene(SceneManager::Action::Ahead, SceneNames::kCRSelectLeague);
    else if (before == SceneNames::kCR2GameOver) scenes->RequestScene(SceneManager::Action::Ahead, SceneNames::kCR2SelectLeague);
    else scenes->RequestScene(SceneManager::Action::Back);
}

void CardListTopBaseObj::OnExternalCardSelectDecideButtonClicked() {
    if (IsBusy() || _mode != ExternalCardSelect) return;
    Play(SoundManager::SE_OK);
    // The choice is handed over through CardListCommon before the scene changes. If nothing is
    // chosen, the value there stays untouched and the scene still goes back.
    if (const auto cell = _grid->FirstChosen()) CardListCommon::SetSelectUserCardId(cell->UserCardId());
    // SE_OK has already been played, so the scene change is told to play no sound of its own.
    SceneManager::Instance()->RequestScene(SceneManager::Action::Back, {}, {}, SceneOptions{{{SceneManager::OPT_NO_SE_CALL, true}}});
}

void CardListTopBaseObj::OnClearButtonClicked() {
    if (IsBusy()) return;
    Play(SoundManager::SE_CANCEL);
    // Empties whichever kind of choice the mode has, cards or item numbers, and then lets the
    // plate count anew.
    if (look().body == CardListBody::Cards) _grid->UnchooseAll();
    if (look().body == CardListBody::Items) for (const auto item : items()) item->Reset();
    updateSelectInfoPlate();
}

void CardListTopBaseObj::OnModeButtonClicked(int mode) {
    if (IsBusy()) return;
    Play(SoundManager::SE_OK);
    // Training and limit break open on the page used last: TrainerCardSelect becomes
    // TrainerItemSelect if the items were open before.
    const Mode next = Mode(mode) == TrainerCardSelect ? _lastTrainingMode : Mode(mode) == LimitBreakCardSelect ? _lastLimitBreakMode : Mode(mode);
    // Selling and raising the highest level begin with no card to grow, so they get 0; the other
    // modes take the card under the cursor.
    const bool isForOne = next != SellCardSelect && next != MaxLevelUpCardSelect;
    updateMode(next, isForOne ? _selectUserCardId : 0);
}

void CardListTopBaseObj::OnTabClicked(bool on) {
    const bool isTraining = _mode == TrainerCardSelect || _mode == TrainerItemSelect;
    // The item tab tells cards from items, and the present mode tells training from limit break.
    // With the item tab on, TrainerCardSelect leads to TrainerItemSelect, and any mode that isn't
    // training to LimitBreakItemSelect.
    const Mode next = _itemTab->IsOn() ? isTraining ? TrainerItemSelect : LimitBreakItemSelect : isTraining ? TrainerCardSelect : LimitBreakCardSelect;
    // A tab going off is ignored, and so is one that already fits the mode, as when updateMode has
    // set it.
    if (!on || next == _mode) return;
    // While busy the tab that fits the mode is switched on again, without an event.
    if (IsBusy()) return ExtToggle::SetValueNoEvent(look().body == CardListBody::Items ? _itemTab : _cardTab, true);
    Play(SoundManager::SE_SWITCH);
    // The card to grow stays the same when only the tab changes.
    updateMode(next, _baseUserCardId);
}

void CardListTopBaseObj::OnExecButtonClicked() {
    if (IsBusy()) return;
    Play(SoundManager::SE_OK);
    // Whatever isn't selling, raising the highest level or limit break is run as training, so a
    // new mode with this button needs its own branch here.
    if (_mode == SellCardSelect) Start(sellCardExecProc());
    else if (_mode == MaxLevelUpCardSelect) Start(maxLevelupExecProc());
    else if (_mode == LimitBreakCardSelect || _mode == LimitBreakItemSelect) Start(limitBreakExecProc());
    else Start(trainingExecProc());
}

void CardListTopBaseObj::OnFusionHelpButtonClicked() {
    constexpr std::uint32_t HELP_ID_FUSION = 32;
    openHelp(HELP_ID_FUSION);
}

void CardListTopBaseObj::OnLimitBreakHelpButtonClicked() {
    constexpr std::uint32_t HELP_ID_LIMIT_BREAK = 158;
    openHelp(HELP_ID_LIMIT_BREAK);
}

void CardListTopBaseObj::openHelp(std::uint32_t id) {
    if (!IsBusy()) WebViewManager::OpenWebViewSite(Constants::Menu::Common::GetDetailHelpUrl(id));
}

// Which plate changed doesn't matter, as the totals are made anew from the whole choice.
void CardListTopBaseObj::OnNumChanged(Ref<ItemListItemObj>) { updateSelectInfoPlate(); }
