/*
 * Shows the player's cards, and items that can stand in for a card, as cells of a scrolling grid,
 * with marks for the chosen ones and a cursor with buttons on one of them. Setup() makes the cells
 * once, and List() decides by filter and listing which of them appear, then has Order() sort and
 * place them. A cell's Index carries this state: negative means not listed, otherwise it is the
 * place. Choosing fills slots in _chosen, and changes of marks go through change(), which works
 * out the mask anew.
 */
#include "client/cards/list/CardListGrid.h"

#include "client/common/cards/FusionUtil.h"
#include "client/deck/CardSorting.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/enums/Item.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/User.h"
#include "engine/anim/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/GridGroup.h"
#include "engine/ui/ScrollView.h"

#include <set>

using LocalCardData::ORDER;
using LocalCardData::SORT;
using Qm::WorkData::Work;

STORED(CardListCursorObj, _buttonObjs)
STORED(CardListGrid, _cardViewArea, _cardViewContent, _cardViewItemBlueprint, _cardViewCursor)

namespace {

constexpr auto GLORY = std::uint64_t(CSDEF::ITEM::CATE::UNIVERSAL_GLORY);
// The category fills the upper 32 bits and the item id the lower ones, so item 7 becomes GLORY <<
// 32 | 7, and a cast to 32 bits gives 7 back.
constexpr std::uint64_t localIdOf(std::uint32_t itemId) { return GLORY << 32 | itemId; }

// The cards that another one of the player can be fused into.
std::set<std::uint32_t> cardsWithTrainers() {
    std::map<std::uint32_t, std::vector<std::uint32_t>> byPlayer;
    // Grouped first, so that cards are compared only with others of the same CardPlayerId. A card
    // owned twice is in its group twice.
    for (auto card : Work::User().Cards()) byPlayer[Qm::MasterData::Card[card.CardId()].CardPlayerId()].push_back(card.CardId());
    std::set<std::uint32_t> found;
    for (auto& [player, cards] : byPlayer)
        for (const auto base : cards) {
            const auto row = Qm::MasterData::Card[base];
            // The group contains the base itself, which may count as a match, so one match isn't
            // enough. If a card can be fused with its own kind, owning it once gives 1 and owning
            // it twice gives 2.
            if (std::ranges::count_if(cards, [&](auto each) {
                    return Qm::FusionUtil::EnableToFusion(Qm::FusionUtil::GetFusionType(row, Qm::MasterData::Card[each])); }) > 1)
                found.insert(base);
        }
    return found;
}

}    // namespace

// ---- The cells -------------------------------------------------------------------------------------------------------

void CardListGrid::Setup(Ref<Object> notifyTarget) {
    _notifyTarget = notifyTarget;
    _cardViewCursor->Owner()->SetActive(false);
    for (auto& [id, card] : LocalCardData::getLocalCardData(LocalCardData::DATA_TYPE::DECK_USER)) addCell(id, CardViewType::CARD);
    // Items that have run out get no cell.
    for (auto item : Work::User().Items()[GLORY])
        if (item.ItemNum()) addCell(localIdOf(item.ItemId()), CardViewType::UNIVERSAL_GLORY_CARD);
}

void CardListGrid::addCell(std::uint64_t id, CardViewType type) {
    const Cell cell = Spawn(*_cardViewItemBlueprint->Owner(), _cardViewContent)->Get<CardListItemObj>();
    cell->Owner()->SetName("Card_" + std::to_string(id));
    cell->NotifyTarget = _notifyTarget;
    cell->Setup(id, SORT::NONE, type);
    _cells[id] = cell;
}

CardListGrid::Cell CardListGrid::CellOf(std::uint64_t userCardId) const {
    const auto found = _cells.find(userCardId);
    return found == _cells.end() ? Cell() : found->second;
}

// Null also for a cell that exists but is hidden by the filter or the listing.
CardListGrid::Cell CardListGrid::ListedCellOf(std::uint64_t userCardId) const {
    const Cell cell = CellOf(userCardId);
    return cell && cell->Index >= 0 ? cell : Cell();
}

void CardListGrid::SetSortType(SORT sort) {
    for (auto& [id, cell] : _cells) cell->SetSortType(sort);
}

void CardListGrid::Reflesh(std::uint64_t userCardId) {
    if (const Cell cell = CellOf(userCardId)) cell->Reflesh();
}

void CardListGrid::change(Cell cell, auto change) {
    CardMarks marks = cell->Marks();
    change(marks);
    // A chosen cell is never masked. The others are when they are locked, or when nothing more can
    // be chosen.
    marks.isMask = !marks.isSelect && (marks.isLock || _isFull);
    cell->SetMarks(marks);
}

// ---- What is listed --------------------------------------------------------------------------------------------------

void CardListGrid::List(const Settings& settings, Listing listing) {
    _listing = std::move(listing);
    const auto trainable = cardsWithTrainers();
    const auto passed = LocalCardData::Filtering(LocalCardData::Cards(), settings.filter);
    for (auto& [id, cell] : _cells) {
        const bool isCard = cell->CardType() == CardViewType::CARD;
        bool isListed = _listing.hasGlory;
        // Starts from the present marks, so a choice survives a new filter, while check, lock and
        // exclamation are judged afresh.
        CardMarks marks = cell->Marks();
        marks.isCheck = marks.isSelect && _listing.isChecked;
        marks.isLock = marks.isExclamation = false;
        if (isCard) {
            const auto& card = LocalCardData::CardOf(id);
            // The base card itself is left out, and without an accepts function all cards that
            // pass the filter are taken.
            isListed = passed.contains(id) && id != _listing.baseCard && (!_listing.accepts || _listing.accepts(card.UserCardData()));
            marks.isLock = _listing.usesUp && !card.IsDisposable();
            marks.isExclamation = trainable.contains(card.CardId());
        }
        // A chosen cell stays in the list even if the filter drops it, so that it can still be
        // seen and given back. The 0 only says that it is listed; Order() sets the real place.
        cell->Index = isListed || marks.isSelect ? 0 : -1;
        change(cell, [&](CardMarks& now) { now = marks; });
    }
    Order(settings);
}

// What can't be used up stands behind all others, or before them if the order is reversed.
void CardListGrid::Order(const Settings& settings) {
    // What is listed is read from Index alone, so a new sorting needs no new List(); the filter in
    // the settings has no effect here.
    LocalCardData::LocalCards listed;
    _order.clear();
    for (auto& [id, cell] : _cells) {
        if (cell->Index < 0) continue;
        if (cell->CardType() == CardViewType::CARD) listed.insert({id, LocalCardData::CardOf(id)});
        else _order.push_back(cell);
    }
    auto keys = LocalCardData::GetGamingSortParams(settings.sortType);
    if (_listing.usesUp) keys.insert(keys.begin(), {SORT::DISPOSABLE, ORDER::DESC});
    for (const auto id : LocalCardData::GetSortedList(listed, keys, settings.sortReverse)) _order.push_back(_cells.at(id));

    for (auto& [id, cell] : _cells)
        if (cell->Index < 0) cell->Owner()->SetActive(false);
    int place = 0;
    for (const Cell cell : _order) {
        cell->Index = place;
        cell->Owner()->SetActive(true);
        // Places are given in rising order, so moving a cell to place 2 leaves those at 0 and 1
        // where they are. Hidden cells end up behind the listed ones.
        cell->Owner()->SetSiblingIndex(place++);
    }
    CardViewAreaAdjuster::Request(_cardViewArea);
}

void CardListGrid::Remove(std::uint64_t userCardId) {
    const Cell cell = CellOf(userCardId);
    if (!cell) return;
    // Done while the cell is still whole, as it changes the marks. Slots, order, map and cursor
    // all have to let go of the cell before its object is destroyed.
    Unchoose(cell);
    std::erase(_order, cell);
    _cells.erase(userCardId);
    if (_cursorCell == cell) _cursorCell = nullptr;
    Destroy(cell->Owner());
}

void CardListGrid::RefleshItems() {
    // Collected first, because Remove() erases from the map that this loop walks through.
    std::vector<std::uint64_t> gone;
    for (auto& [id, cell] : _cells) {
        if (cell->CardType() == CardViewType::CARD) continue;
        if (Work::User().Items()[GLORY][std::uint32_t(id)].ItemNum()) cell->Reflesh();
        else gone.push_back(id);
    }
    for (const auto id : gone) Remove(id);
}

// ---- What is chosen --------------------------------------------------------------------------------------------------

void CardListGrid::Choose(Cell cell) {
    if (!cell || std::ranges::count(_chosen, cell)) return;
    // The first empty slot is taken, and without one nothing happens. From A, B, C, giving back B
    // leaves a gap that D then fills: A, D, C.
    const auto free = std::ranges::find(_chosen, Cell());
    if (free == _chosen.end()) return;
    *free = cell;
    change(cell, [&](CardMarks& marks) { marks.isSelect = true, marks.isCheck = _listing.isChecked; });
}

void CardListGrid::Unchoose(Cell cell) {
    const auto place = std::ranges::find(_chosen, cell);
    // The test for null matters, since a search for null would find an empty slot.
    if (!cell || place == _chosen.end()) return;
    *place = nullptr;
    change(cell, [](CardMarks& marks) { marks.isSelect = marks.isCheck = false; });
}

void CardListGrid::UnchooseAll() {
    for (const Cell cell : Chosen()) Unchoose(cell);
}

// Gaps are skipped, so a position in the result needn't be the slot's number.
std::vector<CardListGrid::Cell> CardListGrid::Chosen() const {
    std::vector<Cell> chosen;
    for (auto& cell : _chosen) if (cell) chosen.push_back(cell);
    return chosen;
}

std::vector<std::uint64_t> CardListGrid::ChosenCards() const {
    std::vector<std::uint64_t> ids;
    for (const Cell cell : Chosen()) ids.push_back(cell->UserCardId());
    return ids;
}

CardListGrid::Cell CardListGrid::FirstChosen() const {
    const auto chosen = Chosen();
    return chosen.empty() ? Cell() : chosen.front();
}

void CardListGrid::SetFull(bool isFull) {
    if (_isFull == isFull) return;
    _isFull = isFull;
    // The change itself is empty: going through change() is enough to set the masks by the new
    // state.
    for (auto& [id, cell] : _cells) change(cell, [](CardMarks&) {});
}

// ---- The cursor ------------------------------------------------------------------------------------------------------

void CardListCursorObj::SetButtons(const std::array<Button, BUTTONS>& buttons) {
    for (std::size_t i = 0; i < buttons.size(); ++i) {
        _buttonObjs[i]->Get<engine::Button>()->SetInteractable(buttons[i].isEnabled);
        _buttonObjs[i]->FindBelow("CampaignIcon")->SetActive(buttons[i].hasCampaign);
    }
}

void CardListCursorObj::SetButtonDisp(bool on) {
    _isButtonDisp = on;
    for (const auto button : _buttonObjs) button->SetActive(on);
}

float CardListCursorObj::FrameHeight() const {
    constexpr float BASE = 168, BUTTON = 80, SPACE = -4;
    // There is one space fewer than buttons, and as it is negative they overlap a little. Three
    // buttons, for example, would give 168 + 240 - 8 = 400.
    return BASE + (_isButtonDisp ? BUTTON * BUTTONS + SPACE * (BUTTONS - 1) : 0);
}

void CardListGrid::SetCursor(Cell cell, const std::array<CardListCursorObj::Button, CardListCursorObj::BUTTONS>& buttons, bool scrolls) {
    constexpr float USUAL = 80, WITH_CURSOR = 302;         // units below the last row: its cards, too, may have buttons
    const auto rows = _cardViewContent->Get<GridGroup>();
    Padding padding = rows->GetPadding();
    padding.bottom = cell ? WITH_CURSOR : USUAL;
    rows->SetPadding(padding);

    // Compared before _cursorCell is overwritten. Only a move to another card opens the buttons
    // again; on the same card they stay as the player has toggled them.
    const bool isOther = cell != _cursorCell;
    _cursorCell = cell;
    _cardViewCursor->Owner()->SetActive(bool(cell));
    if (!cell) return;
    _cardViewCursor->SetButtons(buttons);
    if (isOther) _cardViewCursor->SetButtonDisp(true);
    if (scrolls) Start(scrollToCursor());
}

void CardListGrid::ToggleButtons() {
    _cardViewCursor->SetButtonDisp(!_cardViewCursor->ButtonDisp());
    // After hiding the buttons this ends without scrolling.
    Start(scrollToCursor());
}

// It follows its card wherever the list is scrolled to.
void CardListGrid::placeCursor() {
    if (_cursorCell) _cardViewCursor->Place().SetWorldPosition(_cursorCell->Place().WorldPosition());
}

// Only downwards, until the last button can be seen above the campaigns. The cells have their new places in the next frame.
Routine CardListGrid::scrollToCursor() {
    constexpr float CAMPAIGNS = 64;                    // units that they cover at the lower end
    co_await NextFrame;
    co_await NextFrame;
    // The cursor may have been taken away or its buttons hidden during the two frames.
    if (!_cursorCell || !_cardViewCursor->ButtonDisp()) co_return;
    const float view = _cardViewArea->Viewport()->Place().Size().y - CAMPAIGNS, hidden = _cardViewArea->Hidden().y;
    const auto& cell = _cursorCell->Place();
    // The first three terms give the distance from the top of the content down to the top of the
    // cell; the frame's height leads on to the lower end of the last button.
    const float bottom = _cardViewContent->Place().Area().max.y - cell.Position().y - cell.Area().max.y + _cardViewCursor->FrameHeight();
    const float position = _cardViewContent->Place().AnchoredPosition().y;
    // Nothing is done if the whole list fits, which also keeps hidden from being 0 in the division
    // below, or if the last button is already in view.
    if (hidden <= 0 || bottom - position <= view) co_return;
    // The normalized position is 1 at the top and 0 at the end. With a view of 600, 1000 hidden
    // and a bottom of 900, the content has to move up by 300, so the target is 1 - 300 / 1000 =
    // 0.7.
    const float from = _cardViewArea->NormalizedPosition().y, to = std::clamp(1 - (bottom - view) / hidden, 0.f, 1.f);
    TweenValue(Owner(), {.seconds = 0.3}, {this, [this, from, to](float share) { onScroll(from + (to - from) * share); }});
}

void CardListGrid::ScrollToTop() {
    // Stopped first, or a list still gliding would move on from the top.
    _cardViewArea->StopMovement();
    _cardViewContent->Place().SetAnchoredPosition({_cardViewContent->Place().AnchoredPosition().x, 0});
}

void CardListGrid::onScroll(float position) {
    _cardViewArea->SetNormalizedPosition({_cardViewArea->NormalizedPosition().x, position});
}
