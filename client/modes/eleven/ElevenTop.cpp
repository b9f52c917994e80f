/*
 * Runs the first screen as a set of sliding pages: the kind of match, the kind of room and the
 * difficulty. Setup picks the match by the clock and fills the texts, then appear asks the server
 * for open rooms and brings in the page that TBElevenMatch::View remembers, so a player who
 * returns finds the one that was left. The buttons write their choice into the shared
 * TBElevenMatch state before the next page or scene reads it. show is where pages change, and
 * IsBusy holds back most buttons while one is moving.
 */
#include "client/modes/eleven/ElevenTop.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/assets/pictures/RewardAgents.h"
#include "client/cards/list/CardListCommon.h"
#include "client/common/WebAddresses.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/framework/util/Texts.h"
#include "client/modes/rooms/Campaigns.h"
#include "client/net/HxTime.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/options/FirstExplainManager.h"
#include "client/platform/WebViewManager.h"
#include "client/sound/Sound.h"
#include "client/store/coins/CoinStoreCommon.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Em.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/anim/Tween.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"

using namespace Qm;
using enum SceneManager::Action;
using TextResources::GetText;
using Tonvi::AudioManager::Play;
using WorkData::Work;

STORED(TBnxPage, _group)
STORED(TBnxDiffPlateObj, _button, _lock, _lockLevel, _unlockLevel)
STORED(TBnxTopBaseObj, _eventImage, _pages, _coinIcon, _coinText, _limitText, _limitBase, _limitSprites, _diffPlates, _campaign, _roomMarks)
HANDLERS(TBnxTopBaseObj, OnNormalModeRandomMatchClicked, OnNormalModeFriendMatchClicked, OnRoomTypeHostClicked, OnRoomTypeGuestClicked, OnDifficultyClicked,
         OnHelpButtonClicked, OnStoreButtonClicked, OnClickBackButton)

// ---- Pages ---------------------------------------------------------------------------------------------------------

constexpr double PAGE_MOVE_SEC = 0.2;

void TBnxPage::OnCreated() { rest(false); }

// Stops the running tween first, as its next step would otherwise move the page away again. This
// is also how comeIn cuts its own tween short.
void TBnxPage::rest(bool isOn) {
    StopTweens(Owner(), "page");
    place(isOn ? 0.f : -1.f);
    _group->SetInteractable(isOn);
    _state = isOn ? State::IdleOn : State::IdleOff;
}

// A rate of 0 is in place, 1 and -1 are just beyond either edge. With a parent 1000 wide, 1 gives
// x = 1050, or -1050 in reverse. Without a parent the width is 0 and the page stays at 0.
void TBnxPage::place(float rate) {
    constexpr float BEYOND = 1.05f;
    const float width = Owner()->Parent() ? Owner()->Parent()->Place().Size().x : 0;
    _rate = rate;
    Place().SetAnchoredPosition({(_isReverse ? -rate : rate) * width * BEYOND, 0});
}

// It swings beyond its place a little, and stays as soon as it is back.
void TBnxPage::comeIn(float rate) {
    constexpr float SWING = 0.25f;
    // The elastic curve falls from 1 past 0 and swings back. Below 0 only a quarter of the way is
    // shown, so -0.2 becomes -0.05, and the first step back at 0 or above ends the movement and
    // drops the remaining swings.
    if (_isOver && rate >= 0) return rest(true);
    _isOver |= rate < 0;
    place(rate < 0 ? rate * SWING : rate);
}

void TBnxPage::PageIn(bool reverse) {
    // rest clears an earlier movement but also makes the page idle and not interactable, so state
    // and group are set after it. _isReverse must be known before place(1), which takes the side
    // from it.
    rest(false);
    _isReverse = reverse, _isOver = false;
    _state = State::PageIn;
    _group->SetInteractable(true);
    Owner()->SetAsLast();
    place(1);
    TweenValue(Owner(), {.from = 1, .to = 0, .seconds = PAGE_MOVE_SEC, .ease = "easeOutElastic", .name = "page"}, {this, &TBnxPage::comeIn}, {this, [this] { rest(true); }});
}

// Runs from 0 to -1 while PageIn runs from 1 to 0, so with the same reverse both pages move in the
// same direction.
void TBnxPage::PageOut(bool reverse) {
    rest(true);
    _isReverse = reverse;
    _state = State::PageOut;
    TweenValue(Owner(), {.from = 0, .to = -1, .seconds = PAGE_MOVE_SEC, .ease = "easeOutExpo", .name = "page"}, {this, &TBnxPage::place}, {this, [this] { rest(false); }});
}

// Both texts are filled either way; the lock only decides which part is visible.
void TBnxDiffPlateObj::Setup(const TBElevenMatch::Lock& lock) {
    _button->SetInteractable(lock.isOpen);
    _unlockLevel->Owner()->SetActive(lock.isOpen);
    _unlockLevel->SetText(Format(GetText("TXT_TB__00044"), lock.cardLevel));
    _lock->SetActive(!lock.isOpen);
    _lockLevel->SetText(Format(GetText("TXT_TB__00043"), lock.userLevel));
}

// ---- The screen ----------------------------------------------------------------------------------------------------

Answer<bool> TBnxTopBaseObj::Setup() {
    CardListCommon::SetSelectUserCardId(TeamRooms::LoadCurrenUserCardId(TBElevenMatch::ROOMS));
    // Has to come before showTime, which reads the CurrentEmId that is set in here.
    const DateTime change = chooseMatch();
    _coinText->SetText(std::to_string(CoinStoreCommon::GetStoreCoinNum(CoinStoreCommon::STORE_ID::EM)));
    ShowPicture(_coinIcon, TextureLoader::IconAgent::Load(CSDEF::REWARD::CATE::STORE_COIN, std::uint32_t(CoinStoreCommon::STORE_ID::EM)));
    showTime(change);
    // Off until appear has the server's answer.
    for (const auto& mark : _roomMarks) mark->SetActive(false);
    co_return true;
}

// The first that is on; else the next one, which can only be waited for.
DateTime TBnxTopBaseObj::chooseMatch() {
    const DateTime now = HxTime::GetNowJST();
    DateTime next;
    TBElevenMatch::CurrentEmId = TBElevenMatch::MatchGroupId = 0;
    for (const auto match : Work::Mode().Em().Matches()) {
        // The end doesn't belong to the match: if one ends at 12:00 and another starts then, at
        // 12:00 only the second is on.
        if (match.StartDt() <= now && now < match.EndDt()) {
            TBElevenMatch::CurrentEmId = match.EmId(), TBElevenMatch::MatchGroupId = match.EmMatchGroupId();
            ShowPicture(_eventImage, TextureLoader::ElevenMatchDispAgent::Load(match.DispId()));
            next = match.EndDt();
            break;
        }
        // Keeps the earliest start, with an empty DateTime for none yet. At 12:00, starts at 14:00
        // and 13:00 give 14:00 first and then 13:00, and the group follows. CurrentEmId stays 0,
        // which is how the others tell that nothing is on yet.
        if (now < match.StartDt() && (next == DateTime() || match.StartDt() < next)) next = match.StartDt(), TBElevenMatch::MatchGroupId = match.EmMatchGroupId();
    }
    _campaign->Setup(TBElevenMatch::CurrentMatch(), now);
    return next;
}

void TBnxTopBaseObj::showTime(DateTime change) {
    const std::vector<std::string> texts{GetText("TXT_SYS__REST_MINUTE"), GetText("TXT_SYS__REST_HOUR"), GetText("TXT_SYS__REST_DAY")};
    const bool isOn = TBElevenMatch::CurrentEmId;
    _limitText->SetText(Util::GetRestTimeString(HxTime::GetNowJST(), change, texts));
    _limitBase->Owner()->SetActive(!_limitText->GetText().empty());
    // Sprite 0 is for a match that is on, 1 for one that is awaited.
    if (const std::size_t look = !isOn; look < _limitSprites.size()) ShowSprite(_limitBase, _limitSprites[look]);
}

Routine TBnxTopBaseObj::appear() {
    const auto busy = _busy.Take();
    co_await FirstExplainManager::ShowExplain(TBElevenMatch::FIRST_EXPLAIN_ID);
    // A match still to come has set MatchGroupId, so the player may stay and look; IsOnOrLeave is
    // asked only when there is neither.
    if (!TBElevenMatch::MatchGroupId && !co_await TBElevenMatch::IsOnOrLeave()) co_return;
    const auto reply = co_await Net::RequestInTurn(Net::Mode::Em::Room::SearchRooms{.EmId = TBElevenMatch::CurrentEmId});
    // A failed request just leaves the marks off, and the page still comes in.
    const bool isSomebodyThere = !reply.HasError && Work::Result().Mode().Em().Room().SearchRooms().FollowerRooms().Exists();
    for (const auto& mark : _roomMarks) mark->SetActive(isSomebodyThere);
    show(TBElevenMatch::View, TBElevenMatch::View != ViewType::MatchSelect);
}

bool TBnxTopBaseObj::IsBusy() const { return PlainBody::IsBusy() || std::ranges::any_of(_pages, [](auto& page) { return page->IsBusy(); }); }

void TBnxTopBaseObj::show(ViewType view, bool reverse) {
    // When appear restores a page, both are the same one and not displayed yet, so nothing slides
    // out.
    const auto page = _pages.at(std::size_t(view)), last = _pages.at(std::size_t(TBElevenMatch::View));
    if (page->IsDisp()) return;
    if (last->IsDisp()) last->PageOut(reverse);
    if (view == ViewType::DiffSelect)
        for (std::size_t i = 0; i < _diffPlates.size(); ++i) _diffPlates[i]->Setup(TBElevenMatch::GetLock(TBElevenMatch::MatchGroupId, TBElevenMatch::DIFFICULTY(i + 1)));
    // Clears the room of an earlier choice, so that neither its code nor its host is carried into
    // a new one.
    if (view == ViewType::RoomSelect) TBElevenMatch::Room = {};
    page->PageIn(reverse);
    TBElevenMatch::View = view;
}

// ---- What the player does ------------------------------------------------------------------------------------------

void TBnxTopBaseObj::enter(bool isRandom, ViewType next) {
    if (IsBusy()) return;
    Play(SoundManager::SE_OK);
    TBElevenMatch::IsRandomMatch = isRandom;
    show(next, false);
}

void TBnxTopBaseObj::OnNormalModeRandomMatchClicked() { enter(true, ViewType::DiffSelect); }
void TBnxTopBaseObj::OnNormalModeFriendMatchClicked() { enter(false, ViewType::RoomSelect); }
// The host also chooses a difficulty, but with IsRandomMatch false, which later sends the back
// button to the room page.
void TBnxTopBaseObj::OnRoomTypeHostClicked() { enter(false, ViewType::DiffSelect); }

void TBnxTopBaseObj::OnRoomTypeGuestClicked() {
    if (IsBusy()) return;
    Play(SoundManager::SE_OK);
    go(Ahead, SceneNames::kTBRoomSelect);
}

void TBnxTopBaseObj::OnDifficultyClicked(int difficulty) {
    if (IsBusy()) return;
    Play(SoundManager::SE_OK);
    // Set in a random match as well; there IsRandomMatch decides. Guests don't pass here, as the
    // room list sets Room and Difficulty for them.
    TBElevenMatch::Room.isHost = true;
    TBElevenMatch::Difficulty = TBElevenMatch::DIFFICULTY(difficulty);
    go(Ahead, SceneNames::kTBCardSelect);
}

void TBnxTopBaseObj::OnHelpButtonClicked() {
    constexpr std::uint32_t TB_TOP_HELP_ID = 65;
    WebViewManager::OpenWebViewSite(Constants::Menu::Common::GetDetailHelpUrl(TB_TOP_HELP_ID));
}

void TBnxTopBaseObj::OnStoreButtonClicked() {
    // Asks only the base, so a sliding page doesn't hold this button back.
    if (PlainBody::IsBusy()) return;
    Play(SoundManager::SE_OK);
    CoinStoreCommon::ActiveStoreId = CoinStoreCommon::STORE_ID::EM;
    go(Ahead, SceneNames::kCoinStorePurchase);
}

void TBnxTopBaseObj::OnClickBackButton() {
    if (IsBusy()) return;
    if (TBElevenMatch::View == ViewType::MatchSelect) return go(Back);
    Play(SoundManager::SE_CANCEL);
    // From the difficulties it goes back to the room page if the player came by that way, else to
    // the first page. From the room page it is the first page in either case.
    show(TBElevenMatch::View == ViewType::DiffSelect && !TBElevenMatch::IsRandomMatch ? ViewType::RoomSelect : ViewType::MatchSelect, true);
}
