/*
 * Fills a sliding drawer with pages of cards for one role and reports to the lobby through
 * ICardChange. Setup sorts the cards, spawns pages and icons from hidden templates and marks the
 * card the lobby names; until it has run, the drawer can't be opened. Tapping an icon only moves
 * the mark, and the lobby hears of the card when it's decided on. Opening and closing share slide,
 * whose busy flag refuses further moves until the tween has ended.
 */
#include "client/modes/rooms/CardDrawer.h"

#include "client/cards/views/CardView.h"
#include "client/common/cards/CardParams.h"
#include "client/common/cards/CardRole.h"
#include "client/common/cards/OwnCard.h"
#include "client/common/widgets/lists/SnapScrollRect.h"
#include "client/framework/text/TextResources.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/User.h"
#include "engine/anim/Tween.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

using namespace Qm;
using APTITUDE = CSDEF::CARD::ROLE_APPROPRIATENESS;
using CSDEF::CARD::ROLE;
using Tonvi::AudioManager::Play;

STORED(TBnxLobbyReserveIcon, _cardBase, _cardView, _levelText, _totalText, _selectFrame)
STORED(TBnxLobbyCardSelect, _maskPanel, _arrow, _page, _icon, _header, _headerText, _sidebar, _nowPageText, _maxPageText, _scrollView)
HANDLERS(TBnxLobbyCardSelect, OnTabClicked, OnCloseButtonClicked, OnDecideButtonClicked, OnPageButtonClicked)

void TBnxLobbyReserveIcon::Setup(std::uint64_t userCardId, Color color, std::uint32_t level, std::uint32_t total) {
    _cardView->SetCard(userCardId);
    _cardBase->SetColor(color);
    _levelText->SetText(std::to_string(level));
    _totalText->SetText(std::to_string(total));
    SetSelected(false);
}

std::vector<std::uint64_t> TBnxLobbyCardSelect::CardsFor(ROLE role, std::uint64_t userCardId) {
    struct Entry { std::uint64_t id; APTITUDE aptitude; std::uint32_t rarity, grade, player, total; std::size_t index; };
    std::vector<Entry> cards;
    for (const auto card : WorkData::Work::User().Cards()) {
        const auto master = MasterData::Card[card.CardId()];
        const APTITUDE aptitude = master.GetPosApts()[role];
        // The card he has is kept even without any aptitude, so that Setup can find its page and
        // mark it.
        if (aptitude != APTITUDE::NONE || card.UserCardId() == userCardId)
            cards.push_back({card.UserCardId(), aptitude, master.CardRarityId(), master.CardGrade(), master.CardPlayerId(), CardUtil::GetParamsTotal(card.UserCardId(), role), cards.size()});
    }
    // The swapped sides make aptitude, rarity, grade and total descend, while player id and index
    // ascend. With the first three equal, player 10 comes before player 20 whatever their totals;
    // the total only orders cards of the same player. The index is unique, so equal cards keep the
    // order in which they were collected.
    std::ranges::sort(cards, [](const Entry& a, const Entry& b) {
        return std::tie(b.aptitude, b.rarity, b.grade, a.player, b.total, a.index) < std::tie(a.aptitude, a.rarity, a.grade, b.player, a.total, b.index);
    });
    std::vector<std::uint64_t> ids;
    for (const Entry& card : cards) ids.push_back(card.id);
    return ids;
}

void TBnxLobbyCardSelect::OnCreated() {
    _page->SetActive(false);
    _icon->Owner()->SetActive(false);
    _sidebar->SetActive(false);
    _scrollView->OnPageIndexChanged.Add({this, &TBnxLobbyCardSelect::showPage});
    // Starts closed without a tween; onSlid then sets mask and arrow to match.
    place(1);
    onSlid();
}

void TBnxLobbyCardSelect::Setup(Ref<ICardChange> lobby, ROLE role) {
    const std::uint64_t own = lobby->RequestUserCardId();
    const auto ids = CardsFor(role, own);
    // Rounds up, with at least one page: 25 cards give 36 / 12 = 3, and no cards give 1.
    // OnPageButtonClicked divides by this count, so it mustn't be 0.
    const std::size_t pages = std::max<std::size_t>((ids.size() + PAGE_ICON_NUM - 1) / PAGE_ICON_NUM, 1);
    _header->SetColor(CardUtil::GetBaseColor(CardUtil::TransRoleToRole4(role), APTITUDE::GOOD, false));
    _headerText->SetText(Format(TextResources::GetText("TXT_TB__00087"), NameOf(role)));
    _maxPageText->SetText(std::to_string(pages));
    _sidebar->SetActive(pages > 1);

    int first = 0;
    Ref<Object> page;
    for (std::size_t i = 0; i < ids.size(); ++i) {
        if (i % PAGE_ICON_NUM == 0) {
            page = Spawn(*_page, _scrollView->Content());
            page->SetActive(true);
        }
        const auto card = CardUtil::GetUserCard(ids[i]);
        const auto icon = Spawn(*_icon->Owner(), page);
        icon->SetActive(true);
        icon->SetName("Card" + std::to_string(ids[i]));
        icon->Get<Button>()->Clicked.Add({this, [this, id = ids[i]] {
            if (id == _selectUserCardId) return;
            Play(SoundManager::SE_SWITCH);
            mark(id);
        }});
        const auto role4 = MasterData::Card[card.CardId()].PosCatId();
        _icons[ids[i]] = icon->Get<TBnxLobbyReserveIcon>();
        _icons[ids[i]]->Setup(ids[i], CardUtil::GetBaseColor(role4, APTITUDE::GOOD, false), card.Level(), CardUtil::GetParamsTotal(ids[i], role));
        // The drawer starts on the page with his own card: index 13 is on page 1, counted from 0.
        if (ids[i] == own) first = int(i / PAGE_ICON_NUM);
    }
    _scrollView->SetMaxPageH(int(pages));
    _scrollView->SetPageIndexH(first, true);
    showPage(first);
    // Set only after the icons exist, since Open and OnTabClicked take a missing lobby as not
    // ready.
    _lobby = lobby;
    mark(own);
}

// ---- It slides up and down -----------------------------------------------------------------------------------------

void TBnxLobbyCardSelect::place(float rate) {
    constexpr float MOVE_POS = -600;
    // Rate 1 puts it 600 below its open position, rate 0 at the open position.
    Place().SetAnchoredPosition({0, rate * MOVE_POS});
}

void TBnxLobbyCardSelect::Open() {
    if (!_lobby || _isOpen || _isBusy) return;
    slide(true);
    // Asks the lobby anew, so a card that was marked but not decided on last time is forgotten.
    mark(_lobby->RequestUserCardId());
}

void TBnxLobbyCardSelect::Close() {
    if (_isOpen && !_isBusy) slide(false);
}

void TBnxLobbyCardSelect::Lock() {
    // The flag comes first because Close does nothing during a slide. If the drawer is just
    // opening, the end of that slide sees the flag and closes it.
    _isLocked = true;
    Close();
}

void TBnxLobbyCardSelect::slide(bool isOpening) {
    constexpr double MOVE_SEC = 0.2;
    _isBusy = true;
    // The lobby is told when the movement begins, not when it ends.
    _lobby->OnCardExchangeState(isOpening);
    // The mask is on during both directions; onSlid leaves it on only if the drawer is open.
    _maskPanel->SetActive(true);
    TweenValue(Owner(), {.from = isOpening ? 1.f : 0.f, .to = isOpening ? 0.f : 1.f, .seconds = MOVE_SEC, .ease = "easeOutExpo"}, {this, &TBnxLobbyCardSelect::place}, {this, [this, isOpening] {
        _isOpen = isOpening;
        // Has to clear the busy flag before the next line, or OnTabClicked would return without
        // closing.
        onSlid();
        if (_isOpen && _isLocked) OnTabClicked();
    }});
}

void TBnxLobbyCardSelect::onSlid() {
    _isBusy = false;
    _maskPanel->SetActive(_isOpen);
    _arrow->Place().SetScale({1, _isOpen ? -1.f : 1.f, 1});
}

// ---- What the player does ------------------------------------------------------------------------------------------

void TBnxLobbyCardSelect::mark(std::uint64_t userCardId) {
    // At first the selected id is 0 and no icon is found, so there is nothing to unmark.
    if (const auto last = _icons.find(_selectUserCardId); last != _icons.end()) last->second->SetSelected(false);
    if (const auto now = _icons.find(userCardId); now != _icons.end()) now->second->SetSelected(true);
    _selectUserCardId = userCardId;
}

void TBnxLobbyCardSelect::OnTabClicked() {
    if (!_lobby || _isBusy) return;
    // A locked drawer can't be opened, but one that is still open may be closed.
    if (!_isOpen && _isLocked) return void(Play(SoundManager::SE_NG));
    Play(_isOpen ? SoundManager::SE_WINDOW_CLOSE : SoundManager::SE_WINDOW_OPEN);
    _isOpen ? Close() : Open();
}

void TBnxLobbyCardSelect::OnCloseButtonClicked() {
    if (_isOpen) OnTabClicked();
}

void TBnxLobbyCardSelect::OnDecideButtonClicked() {
    if (_isLocked) Play(SoundManager::SE_NG);
    else if (_lobby) _lobby->OnCardChange(_selectUserCardId);
    OnCloseButtonClicked();
}

// From the last page it goes on to the first one.
void TBnxLobbyCardSelect::OnPageButtonClicked(int step) {
    Play(SoundManager::SE_SWITCH);
    // Adding the page count keeps the sum from going negative: step -1 from page 0 of 3 gives 2 %
    // 3 = 2, the last page.
    const int pages = _scrollView->MaxPageH(), page = (_scrollView->PageIndexH() + step + pages) % pages;
    _scrollView->SetPageIndexH(page, false);
    showPage(page);
}

void TBnxLobbyCardSelect::showPage(int page) const { _nowPageText->SetText(std::to_string(page + 1)); }
