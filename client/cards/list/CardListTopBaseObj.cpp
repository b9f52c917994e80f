/*
 * Runs the card list screen as a set of modes. Setup picks the first one from a sense selection
 * left open or from another screen's request, and updateMode then switches settings, choice,
 * pages, list, cursor and plates. Its steps share _mode, _baseUserCardId (the card that is to
 * grow) and _selectUserCardId (the card looked at), which therefore have to be set before them.
 * updateSelectInfoPlate turns the choice into costs and gains and decides whether more can be
 * chosen and whether the button works.
 */
#include "client/cards/list/CardListTopBaseObj.h"

#include "client/cards/growth/CardVoices.h"
#include "client/cards/growth/GrowthTexts.h"
#include "client/cards/growth/SenseSelect.h"
#include "client/common/cards/FusionUtil.h"
#include "client/common/cards/OwnCard.h"
#include "client/common/labels/CostCoinPanel.h"
#include "client/common/widgets/Extensions.h"
#include "client/deck/CardSorting.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/MenuManager.h"
#include "client/options/FirstExplainManager.h"
#include "client/platform/WebViewManager.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/CardGrowth.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"

using namespace Qm;
using TextResources::GetText;
using WorkData::Work;
using enum CardListMode;

STORED(CardListTopBaseObj, _rootCanvasGroup, _cardInfo, _selectInfo, _tabPlateInfo, _bodyRect, _grid, _counters, _cardViewCampaignManager,
       _voices, _bodyPages, _footerPages, _nothing, _cardTab, _itemTab, _sortDirToggle, _sortGroup, _sortArrow, _paramBar, _textFilter, _textParam,
       _itemSelectItemBlueprint, _skillListItemBlueprint, _execButton, _fusionInfo, _senseSelect, _stage, _execText, _errorText)
HANDLERS(CardListTopBaseObj, OnBackButtonClicked, OnSortButtonClicked, OnDirButtonClicked, OnParamBarClicked, OnParamChange,
         OnClearButtonClicked, OnDetailButtonClicked, OnExternalCardSelectDecideButtonClicked, OnModeButtonClicked,
         OnTabClicked, OnExecButtonClicked, OnFusionHelpButtonClicked, OnLimitBreakHelpButtonClicked)

// ---- Coming and going ------------------------------------------------------------------------------------------------

void CardListTopBaseObj::Setup() {
    // Held until OnAppearSceneEnd: the root takes no input while the scene appears, and the
    // dispFirstExplain at the end of updateMode does nothing yet.
    _arriving = _locked.Take();
    _grid->Setup(Owner());
    Mode first = CardViewSelect;
    std::uint64_t base = 0;
    _senseSelect->Take();
    if (_senseSelect->IsOpen()) {                      // an earlier run has left it open
        first = LimitBreakSenseSelect;
        base = _selectUserCardId = _senseSelect->UserCardId();
    } else if (CardListCommon::IsSelectCardMode() && CardListCommon::SelectUserCardId()) {
        _selectUserCardId = CardListCommon::SelectUserCardId();
        switch (CardListCommon::GetSelectCardMode()) {
            case CardListCommon::Mode::ExtSelect: first = ExternalCardSelect; break;
            case CardListCommon::Mode::Training: first = TrainerItemSelect; break;
            case CardListCommon::Mode::SkillUp: first = SkillUpSelect; break;
            case CardListCommon::Mode::LimitBreak: first = LimitBreakItemSelect; break;
            default: break;
        }
        // A base card is left out of the list. For ExternalCardSelect the card has to stay in it,
        // as updateMode chooses it there, so the base remains 0.
        if (first != CardViewSelect && first != ExternalCardSelect) base = _selectUserCardId;
        CardListCommon::ClearSelectCardMode();
    }
    if (first != ExternalCardSelect) SoundManager::PlayBgm(SoundManager::BGM_TYPE::EditMode);
    changeUserSelectCard(_selectUserCardId);
    updateMode(first, base);
}

void CardListTopBaseObj::OnAppearSceneEnd() {
    // The hold goes first; otherwise the root would stay closed and the explanation would be
    // skipped again.
    _arriving = {};
    updateRootInteractable();
    dispFirstExplain();
}

bool CardListTopBaseObj::IsBusy() const { return !_stepTaskBusy.IsFree() || WebViewManager::IsWebViewOpen(); }

// The bars around it too, unless the player has to choose something first.
void CardListTopBaseObj::updateRootInteractable() {
    _rootCanvasGroup->SetInteractable(_mode != None && _locked.IsFree());
    MenuManager::Instance()->SetInteractable(_locked.IsFree() && _mode != LimitBreakSenseSelect && _mode != ExternalCardSelect);
}

// While something is shown that must be seen to its end.
std::shared_ptr<void> CardListTopBaseObj::lockInput() {
    auto hold = _locked.Take();
    updateRootInteractable();
    // The pointer is null, but its deleter still runs when the last copy is dropped. The hold is
    // released before updateRootInteractable asks whether _locked is free. If the screen is gone
    // by then, the bars around it still get their input back.
    return {nullptr, [self = Ref(this), hold](void*) mutable {
        hold = {};
        if (self) self->updateRootInteractable();
        else MenuManager::Instance()->SetInteractable(true);
    }};
}

// ---- Modes -----------------------------------------------------------------------------------------------------------

void CardListTopBaseObj::updateMode(Mode next, std::uint64_t baseUserCardId) {
    const Mode before = std::exchange(_mode, next);
    const auto isTraining = [](Mode mode) { return mode == TrainerCardSelect || mode == TrainerItemSelect; };
    if (next == LimitBreakCardSelect || next == LimitBreakItemSelect) _lastLimitBreakMode = next;
    _baseUserCardId = baseUserCardId;
    _settings.ChangePage(look().sortPage);
    if (isTraining(next)) _lastTrainingMode = next;
    // From TrainerCardSelect to TrainerItemSelect the chosen cards, the items and the scroll
    // position stay; coming from CardViewSelect they begin anew.
    const bool isGoingOn = isTraining(next) && isTraining(before);     // between the two tabs the choice stays
    if (!isGoingOn) {
        _grid->UnchooseAll();
        for (const auto item : _items) item->Reset();
    }
    initItems();
    if (next == SkillUpSelect) initSkillUpMode();
    if (next == LimitBreakSenseSelect) Start(senseSelectProc());
    updateRootInteractable();
    showLook();
    showValues(_settings.Now().sortType);
    if (look().body == CardListBody::Cards) list();
    if (!isGoingOn) _grid->ScrollToTop();
    // Has to follow UnchooseAll, which would undo it. CellOf is used rather than ListedCellOf, so
    // the card is chosen even if the filters leave it out.
    if (next == ExternalCardSelect) _grid->Choose(_grid->CellOf(_selectUserCardId));
    if (next == CardViewSelect) showCurrent();
    else setCursor({}, true);
    // setCursor doesn't redraw the plate if its card is the same, so the card's own limit breaks
    // have to be shown again here.
    if (before == LimitBreakCardSelect || before == LimitBreakItemSelect) _cardInfo->Reflesh();    // nothing is to come
    updateSelectInfoPlate();
    dispFirstExplain();
}

void CardListTopBaseObj::showLook() {
    _bodyRect->Place().SetOffsets(_bodyRect->Place().OffsetMin(), {0, -look().top});
    // A page's index equals the number of its enum value, so None, which is -1, hides all pages.
    for (int i = 0; i < std::ssize(_bodyPages); ++i) _bodyPages[std::size_t(i)]->SetActive(CardListBody(i) == look().body);
    for (int i = 0; i < std::ssize(_footerPages); ++i) _footerPages[std::size_t(i)]->SetActive(CardListFooter(i) == look().footer);
    _selectInfo->Owner()->SetActive(look().plate.has_value());
    if (look().plate) _selectInfo->Setup(*look().plate);
    const bool isLimitBreak = _mode == LimitBreakCardSelect || _mode == LimitBreakItemSelect;
    constexpr float TABS = 85, TAB_HEIGHT = 72;        // right above the body
    _tabPlateInfo->SetActive(isLimitBreak || _mode == TrainerCardSelect || _mode == TrainerItemSelect);
    auto& tabs = _tabPlateInfo->Place();
    // With a top of 500 the tabs reach from -487 to -415: they are 72 high and end 13 above the
    // body, which begins at -500.
    tabs.SetOffsets({tabs.OffsetMin().x, TABS - TAB_HEIGHT - look().top}, {tabs.OffsetMax().x, TABS - look().top});
    ExtToggle::SetValueNoEvent(look().body == CardListBody::Items ? _itemTab : _cardTab, true);
    _fusionInfo->Owner()->SetActive(isLimitBreak);
    _sortGroup->SetActive(look().isSortable);
    _paramBar->SetActive(false);
    _execText->SetText(GetText(look().execTextId));
    _cardViewCampaignManager->SetActive(_mode == CardViewSelect);
    _counters->Reflesh(_mode == CardViewSelect);
}

void CardListTopBaseObj::list() {
    const auto& settings = _settings.Now();
    _textFilter->SetText(GetText("TXT_CARD_SORT__" + std::string(NameOf(settings.sortType))));
    ExtToggle::SetValueNoEvent(_sortDirToggle, !settings.sortReverse);
    _sortArrow->Place().SetScale({1, LocalCardData::BeginsLow(settings.sortType) ? -1.f : 1.f, 1});

    CardListGrid::Listing listing{.baseCard = _baseUserCardId};
    // MaxLevelUpCardSelect isn't among these, because its chosen card is raised and not used up;
    // favourites and cards of decks stay free there.
    listing.usesUp = _mode == TrainerCardSelect || _mode == LimitBreakCardSelect || _mode == SellCardSelect;
    listing.isChecked = _mode == TrainerCardSelect || _mode == SellCardSelect;
    listing.hasGlory = _mode == LimitBreakCardSelect;
    if (_mode == MaxLevelUpCardSelect) listing.accepts = [](auto& card) { return card.LbCnt() < std::uint32_t(CSDEF::CARD::LIMIT_BREAK_MAX); };
    // The base is copied, so the function keeps asking about this card even if _baseUserCardId
    // changes later.
    if (_mode == LimitBreakCardSelect)
        listing.accepts = [base = _baseUserCardId](auto& card) { return FusionUtil::EnableToFusion(FusionUtil::GetFusionType(base, card.UserCardId())); };
    _grid->List(settings, std::move(listing));
    _nothing->SetActive(!_grid->First());
}

// Below the cards: that by which they are sorted, until the player wants to see another one.
void CardListTopBaseObj::showValues(SORT sort) {
    _itemObjSortType = sort;
    _grid->SetSortType(sort);
    _textParam->SetText(GetText("TXT_CARD_SORT__" + std::string(NameOf(sort))));
}

void CardListTopBaseObj::changeUserSelectCard(std::uint64_t userCardId) { _cardInfo->Set(userCardId); }

// Of those that are listed; without it the first.
void CardListTopBaseObj::showCurrent() {
    const auto current = _grid->ListedCellOf(_selectUserCardId);
    // If the filters hide the current card, the first listed one becomes current. With an empty
    // list there is no cell, and setCursor then hides the cursor and sets the current card to 0.
    setCursor(current ? current : _grid->First(), true);
}

// On the current card, and on nothing in the other modes.
void CardListTopBaseObj::setCursor(Ref<CardListItemObj> cell, bool scrolls) {
    if (_mode == CardViewSelect) {
        _selectUserCardId = cell ? cell->UserCardId() : 0;
        changeUserSelectCard(_selectUserCardId);
    } else {
        // _selectUserCardId isn't touched in these modes, so a return to CardViewSelect finds the
        // card again. The plate shows the card that is to grow, if there is one.
        changeUserSelectCard(_baseUserCardId ? _baseUserCardId : _selectUserCardId);
    }
    std::array<CardListCursorObj::Button, CardListCursorObj::BUTTONS> buttons;
    if (cell) {
        const auto& card = LocalCardData::CardOf(cell->UserCardId());
        const auto campaigns = CardListCommon::GetProgressCampaignState();
        // In the order of the cursor's buttons: training, special skill, limit break. Without a
        // cell they keep their defaults and are disabled.
        buttons = {{{card.IsTrainable(), campaigns.training}, {card.IsSkillUpable(), campaigns.skillUp}, {card.HasFusionTrainer(true), campaigns.fusion}}};
    }
    _grid->SetCursor(cell, buttons, scrolls);
}

// What the choice costs or brings, and whether it can grow.
void CardListTopBaseObj::updateSelectInfoPlate() {
    if (!look().plate) {
        _grid->SetFull(false);
        _cardInfo->SetAddExp(0);
        return;
    }
    const auto chosen = _grid->ChosenCards();
    const bool isTraining = _mode == TrainerCardSelect || _mode == TrainerItemSelect,
               isLimitBreak = _mode == LimitBreakCardSelect || _mode == LimitBreakItemSelect;
    std::int32_t coins = 0, rarePt = 0;
    if (isTraining) coins = trainingCoin();
    if (isLimitBreak) coins = limitBreakCoin(), showLimitBreakMeter();
    if (_mode == SellCardSelect) std::tie(coins, rarePt) = GrowthTexts::SaleOf(chosen);
    // A price is passed as a negative number. With nothing chosen it stays 0.
    if (_mode == MaxLevelUpCardSelect && !chosen.empty()) rarePt = -CSDEF::CARD::LIMIT_BREAK_RARE_PT_COST;
    _selectInfo->SetSelectNum(int(chosen.size()));
    _selectInfo->Coins()->SetCoinNum(coins, std::int32_t(Work::User().Money()));
    _selectInfo->RarePt()->SetCoinNum(rarePt, std::int32_t(GrowthTexts::RarePtOf(Work::User())));
    _cardInfo->SetAddExp(isTraining ? trainingExp() : 0);

    // Relies on SetCoinNum and SetAddExp above, whose results it reads. Training stops at the
    // highest level or when coins run short, a sale when the coin counter is full. In the other
    // modes the plate's maximum alone sets the limit, such as one card for a limit break.
    const bool isSelectable = _mode == SellCardSelect ? !_selectInfo->Coins()->IsCoinCounterStop()
                              : isTraining            ? !_cardInfo->IsMaxLevel() && !_selectInfo->Coins()->IsCoinShortage()
                                                      : true;
    _grid->SetFull(!isSelectable || _selectInfo->IsFullSelect());
    if (isTraining) for (const auto item : items()) item->SetDisablePlus(!isSelectable);
    updateExecButton();
}

void CardListTopBaseObj::updateExecButton() {
    const bool isChosen = !_grid->Chosen().empty();
    const bool isShort = _selectInfo->Coins()->IsCoinShortage(),
               isRareShort = _mode == MaxLevelUpCardSelect && Work::User().RarePt() < std::uint32_t(CSDEF::CARD::LIMIT_BREAK_RARE_PT_COST);
    // In training the expected experience decides and not the number of chosen cards, because
    // items alone are enough. For a limit break the meter has to bring either progress or senses.
    const bool isPossible = _mode == SellCardSelect || _mode == MaxLevelUpCardSelect           ? isChosen
                            : _mode == LimitBreakCardSelect || _mode == LimitBreakItemSelect ? _meter.added || _meter.senses
                                                                                             : _cardInfo->AddExp() != 0;
    _execButton->SetInteractable(isPossible && !isShort && !isRareShort);
    // One message at a time, short coins first. Full coins are mentioned but don't disable the
    // button: a sale remains possible, and just the choice of further cards is closed.
    const char* error = isShort ? "TXT_PC__SHORT_COINS" : isRareShort ? "TXT_PC__SHORT_RARE_PT"
                        : _mode == SellCardSelect && _selectInfo->Coins()->IsCoinCounterStop() ? "TXT_PC__FULL_COINS" : nullptr;
    _errorText->Owner()->Parent()->SetActive(error);
    _errorText->SetText(error ? GetText(error) : "");
}

void CardListTopBaseObj::dispFirstExplain() {
    const auto id = look().explainId;
    // An id of 0 means that the mode has no explanation. One already seen comes again if
    // IsForceDisp says so.
    if (id && !IsBusy() && !_arriving && (!FirstExplainManager::IsAlreadyDisp(id) || FirstExplainManager::IsForceDisp())) Start(firstExplainProc(id));
}

Routine CardListTopBaseObj::firstExplainProc(std::uint32_t id) {
    // Lives in the coroutine's frame until the explanation has ended, so IsBusy is true meanwhile
    // and dispFirstExplain can't start a second one.
    const auto busy = _stepTaskBusy.Take();
    co_await FirstExplainManager::ShowExplain(id);
}
