/*
 * Lets the player leaf through cards and choose one. Three pages of icons are made once and filled
 * anew at each turn, with the seen page in the middle and its neighbours beside it. Open sets the
 * cards and the first choice; touches on icons arrive at OnClicked and OnLongTouched, which tell
 * NotifyTarget. Touches count only after SetTouchable(true), which Open doesn't call.
 */
#include "client/modes/camp/CPCardSelecterObj.h"

#include "client/cards/views/CardView.h"
#include "client/common/cards/CardLevel.h"
#include "client/common/cards/CardRole.h"
#include "client/common/cards/OwnCard.h"
#include "client/common/widgets/lists/SnapScrollRect.h"
#include "client/framework/text/TextResources.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/modes/camp/CPCommon.h"
#include "client/sound/Sound.h"
#include "client/workdata/nodes/Card.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

STORED(CPCardSelectIcon, _baseImage, _selectFrame, _cardView, _infoText)
STORED(CPCardSelecterObj, _scrollRect, _pages, _iconBlueprint, _sideBar, _titleText, _pageText)
HANDLERS(CPCardSelecterObj, OnPageButtonClicked)

using namespace Qm;
using TextResources::GetText;

// The place of the seen page among the three; less is the page before, more the one after.
constexpr int MIDDLE = 1;

// ---- A card --------------------------------------------------------------------------------------------------------

void CPCardSelectIcon::Setup(std::uint64_t userCardId, bool tellsLevel) {
    const auto card = CardUtil::GetUserCard(userCardId);
    _userCardId = card.Exists() ? userCardId : 0;          // one that is gone leaves its place empty
    Owner()->SetActive(_userCardId != 0);
    if (!_userCardId) return;
    const auto master = MasterData::Card[card.CardId()];
    _cardView->SetCard(userCardId);
    _baseImage->SetColor(CardUtil::GetBaseColor(master.PosCatId(), CSDEF::CARD::ROLE_APPROPRIATENESS::GOOD, false));
    // The highest level is green if LbCnt isn't 0, else white.
    _infoText->SetText(tellsLevel ? Format("Lv. {0}/<color={1}>{2}</color>", card.Level(), card.LbCnt() ? "#00FF00" : "#FFFFFF", CardUtil::GetLevelMax(card.CardId(), card.LbCnt()))
                                  : Format("GRADE {0}", master.CardGrade()));
}

// ---- All of them ---------------------------------------------------------------------------------------------------

void CPCardSelecterObj::OnCreated() {
    _iconBlueprint->Owner()->SetActive(false);
    // Icons are added page by page, and fillPages counts on it: icon 5 of page 2 is _icons[29].
    for (const auto page : _pages)
        for (int i = 0; i < CPCommon::PAGE_ICON_NUM; ++i) {
            _icons.push_back(Spawn(*_iconBlueprint->Owner(), page)->Get<CPCardSelectIcon>());
            const auto touch = _icons.back()->Owner()->Get<TouchEx>();
            touch->Longtouch().Enable = true;
            touch->NotifyTarget = Owner();
        }
    _scrollRect->SetMaxPageH(int(_pages.size()));
    _scrollRect->OnPageIndexChanged.Add({this, &CPCardSelecterObj::onPageChanged});
}

void CPCardSelecterObj::Open(std::vector<std::uint64_t> userCardIds, bool tellsLevel) {
    _userCardIds = std::move(userCardIds);
    _tellsLevel = tellsLevel;
    // Chosen before fillPages, which ends by marking the choice. It isn't sent to NotifyTarget, so
    // whoever opens the list reads UserCardId.
    _selectUserCardId = _userCardIds.empty() ? 0 : _userCardIds.front();
    _nowPageNo = 0;
    // Without cards there are 0 pages: another title shows, and page number, side bar and
    // scrolling are off.
    const int pages = CPCommon::PagesOf(_userCardIds.size());
    _titleText->SetText(GetText(pages ? "TXT_CAMP__00005" : "TXT_CAMP__00016"));
    _sideBar->SetActive(pages > 1);
    _pageText->Owner()->SetActive(pages > 0);
    _scrollRect->SetHorizontal(pages > 1);
    _scrollRect->SetPageIndexH(MIDDLE, true);
    fillPages();
}

void CPCardSelecterObj::fillPages() {
    for (int page = 0; page < int(_pages.size()); ++page) {
        // With 25 cards and _nowPageNo 0, the left page asks for page -1 and gets the last one,
        // with a single card; its other eleven icons get 0 and hide.
        const auto cards = CPCommon::CardsOnPage(_userCardIds, _nowPageNo + page - MIDDLE);
        for (std::size_t i = 0; i < CPCommon::PAGE_ICON_NUM; ++i)
            _icons[std::size_t(page) * CPCommon::PAGE_ICON_NUM + i]->Setup(i < cards.size() ? cards[i] : 0, _tellsLevel);
    }
    _pageText->SetText(Format("{0}/{1}", _nowPageNo + 1, CPCommon::PagesOf(_userCardIds.size())));
    select();
}

void CPCardSelecterObj::select() {
    // Compared by id, not by icon, as with two pages the left and right ones hold the same cards
    // and both need the mark.
    for (const auto icon : _icons) icon->SetSelected(icon->UserCardId() == _selectUserCardId);
}

// The cards move one page on, and the view one page back: nothing is seen of it.
void CPCardSelecterObj::onPageChanged(int page) {
    const int pages = CPCommon::PagesOf(_userCardIds.size()), turn = page - MIDDLE;
    // The middle page means no turn, and a single page has nowhere to turn to.
    if (!turn || pages < 2) return;
    // Adding pages keeps the remainder from being negative: from page 0 of 3, a turn of -1 gives
    // 2.
    _nowPageNo = (_nowPageNo + turn + pages) % pages;
    fillPages();
    const Vec2 now = _scrollRect->NormalizedPosition();
    // Three pages lie 0.5 apart. After a turn of 1, a position of 0.9 becomes 0.4, so a drag under
    // way keeps its offset from the page.
    _scrollRect->SetNormalizedPosition({now.x - float(turn) / float(_pages.size() - 1), now.y});
    _scrollRect->SetPageIndexH(MIDDLE, false);
}

void CPCardSelecterObj::OnPageButtonClicked(int page) {
    if (!_isOpen) return;
    Tonvi::AudioManager::Play(SoundManager::SE_SWITCH);
    // Only the scrolling starts here; the cards change in onPageChanged.
    _scrollRect->SetPageTargetH(page);
}

void CPCardSelecterObj::OnClicked(Ref<Object> sender) {
    const auto id = sender->Get<CPCardSelectIcon>()->UserCardId();
    // A second tap on the chosen card makes no sound and sends nothing.
    if (!_isOpen || id == _selectUserCardId) return;
    Tonvi::AudioManager::Play(SoundManager::SE_SWITCH);
    _selectUserCardId = id;
    select();
    Send(NotifyTarget, &IEventNotify::OnSelectCardChanged, id);
}

void CPCardSelecterObj::OnLongTouched(Ref<Object> sender) {
    // Asks for details without changing the choice.
    if (_isOpen) Send(NotifyTarget, &IEventNotify::OnDetailCardRequest, sender->Get<CPCardSelectIcon>()->UserCardId());
}
