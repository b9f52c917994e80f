/*
 * Draws the moving parts of the cup's screen: a piece of the period arch, the coin counter and the
 * drawer with the schedule. Each takes its values in OnStateChanged(); coins and drawer hold their
 * animations back until OnSceneStart(), so that they aren't played unseen. What has been shown
 * once is remembered outside these objects, in CacheManager for added coins and in LocalManager
 * for the day's first opening of the drawer.
 */
#include "client/modes/tm2/TopParts.h"

#include "client/assets/pictures/RewardAgents.h"
#include "client/common/widgets/moving/SimpleAnimation.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/modes/tm2/Requests.h"
#include "client/modes/tm2/dialogs/Dialogs.h"
#include "client/store/coins/CoinStoreCommon.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

#include <numbers>

using namespace Qm;
using SimpleAnimation::EaseType;

namespace tm2 {

STORED(TopBodySchedulePeriodObj, _Period, _parts, _turn, _number, _part, _filling, _ObjLight, _ObjNext, _TxtNumber)
STORED(TopHeaderCoinStoreObj, _ImgCoin, _TxtCoinNum, _TxtAddCoinNum, _Rect, _CanvasGroupAddCoin)
STORED(TopBodySlideObj, _SlideSec, _ButtonRotateSec, _FirstDispSec, _OpenY, _CloseY, _Threshold, _RectSlidePanel, _RectButton)
HANDLERS(TopBodySlideObj, OnClick)

// ---- The arch ------------------------------------------------------------------------------------------------------

void TopBodySchedulePeriodObj::OnStateChanged() {
    constexpr float RADIUS = 226, ARCH = 144, GAP = 9.5f, FILLS = 0.4f;    // degrees, seconds
    constexpr Color OVER = Color::Bytes(199, 125, 10), NOW = Color::Bytes(255, 241, 184), TO_COME = Color::Bytes(75, 58, 88);
    constexpr Color INK = Color::Bytes(255, 197, 61), QUIET = Color::Bytes(165, 151, 184);
    const auto days = DataManager::GetSchedules();
    const std::uint32_t day = DataManager::GetDispDay(), period = DataManager::GetDispPeriod();
    // Days and periods count from 1. Day 0 or one past the schedule gives no periods, which hides
    // the piece below.
    const std::size_t count = day && day <= days.size() ? days[day - 1].Periods.size() : 0;
    // The first sprite is for an arch of 2 periods, so 3 sprites serve 2 to 4 periods. Any other
    // count would reach outside _parts.
    Owner()->SetActive(_Period <= count && count >= 2 && count < _parts.size() + 2);
    if (!Owner()->IsOn()) return;

    const auto state = DataManager::GetState();
    // During an interval the displayed period is the coming one. With period 2 in an INTERVAL,
    // piece 1 is over, 2 is next and 3 is to come; in COLLECT and EVE all are over.
    const bool isNow = state == STATE::PERIOD && period == _Period, isNext = state == STATE::INTERVAL && period == _Period, isOver = state == STATE::COLLECT || state == STATE::EVE || _Period < period;
    // The angle counts from the top of the arch, negative to the left. For 3 periods a piece is
    // (144 - 19) / 3 = 41.7 degrees wide, and their middles lie at -51.2, 0 and 51.2.
    const float part = (ARCH - GAP * float(count - 1)) / float(count), angle = -ARCH / 2 + part / 2 + float(_Period - 1) * (part + GAP), radians = angle * std::numbers::pi_v<float> / 180;
    _turn->Place().SetRotation(Quaternion::Euler({0, 0, -angle}));
    // Sine goes to x and cosine to y because the angle starts at the top: period 2 of 3 stands at
    // {0, 226}.
    _number->Place().SetAnchoredPosition({RADIUS * std::sin(radians), RADIUS * std::cos(radians)});
    for (auto image : {_part, _filling, _ObjLight}) image->SetSprite(_parts[count - 2]);
    _part->SetColor(isOver ? OVER : TO_COME);
    _filling->SetColor(NOW);
    _filling->SetFillAmount(isNow);
    // The filling runs only when the piece becomes the current one. Later state changes in the
    // same period leave it full, as set above.
    if (std::exchange(_isNow, isNow) == false && isNow) Start(SimpleAnimation::CalcAnim(EaseType::linear, FILLS, {0}, {1}, [this](auto& now) { _filling->SetFillAmount(float(now[0])); }, false));
    _ObjLight->Owner()->SetActive(isNow);
    _ObjNext->SetActive(isNext);
    _TxtNumber->SetText(std::to_string(_Period));
    _TxtNumber->SetColor(isNext ? NOW : isNow || isOver ? INK : QUIET);
}

// ---- Coins ---------------------------------------------------------------------------------------------------------

void TopHeaderCoinStoreObj::OnStart() {
    ShowPicture(_ImgCoin, TextureLoader::IconAgent::Load(CSDEF::REWARD::CATE::STORE_COIN, std::uint32_t(CoinStoreCommon::STORE_ID::TM)));
}

void TopHeaderCoinStoreObj::OnStateChanged() {
    _CoinNum = CoinStoreCommon::GetStoreCoinNum(CoinStoreCommon::STORE_ID::TM);
    // Taking the added coins sets the cache to 0, so they are celebrated once. They are capped by
    // what the player holds: with 100 coins and 30 added the counter starts at 70, with 20 and 30
    // it starts at 0.
    _AddCoinNum = std::min(std::exchange(CacheManager::AddCoinNum, 0), _CoinNum);
    _TxtCoinNum->SetText(std::to_string(_CoinNum - _AddCoinNum));
    _TxtAddCoinNum->SetText("+" + std::to_string(_AddCoinNum));
    _CanvasGroupAddCoin->SetAlpha(0);
}

void TopHeaderCoinStoreObj::OnSceneStart() {
    if (!_AddCoinNum) return;
    constexpr float POP = 0.3f, COUNT = 1.5f, FROM = 0.6f, UNTIL = 2.4f;
    const auto& sounds = SimpleAnimation::dicSEAnimLevelDefault;
    // All four start together and are spaced by their delays: the label pops up until 0.3, the
    // numbers count from 0.6 to 2.1, and it shrinks from 2.4. With 30 added to 70, one runs from
    // 30 to 0 while the other goes to 100.
    Start(SimpleAnimation::ChangeScale(EaseType::linear, _Rect, POP, {0, 0, 1}, {1, 1, 1}, 0, false));
    Start(SimpleAnimation::CountUpNumber(EaseType::linear, _TxtAddCoinNum, COUNT, _AddCoinNum, 0, "+{0}", FROM, false, sounds));
    Start(SimpleAnimation::CountUpNumber(EaseType::linear, _TxtCoinNum, COUNT, _CoinNum - _AddCoinNum, _CoinNum, "{0}", FROM, false, sounds));
    Start(SimpleAnimation::ChangeScale(EaseType::linear, _Rect, POP, {1, 1, 1}, {0, 0, 1}, UNTIL, false));
    _CanvasGroupAddCoin->SetAlpha(1);
}

// The counting sounds would otherwise go on into the next scene.
void TopHeaderCoinStoreObj::OnSceneEnd() { SimpleAnimation::StopSEAll(); }

// ---- The drawer ----------------------------------------------------------------------------------------------------

void TopBodySlideObj::OnStart() {
    _RectSlidePanel->Place().SetPosition({0, _CloseY, 0});
    // The button is upside down while the drawer is closed; play() turns it with the panel.
    _RectButton->Place().SetScale({1, -1, 1});
}

void TopBodySlideObj::OnSceneStart() {
    _hasAppeared = true;
    OnStateChanged();
}

// A new day may begin while the screen stands open.
void TopBodySlideObj::OnStateChanged() {
    // The day is saved only when the showing ends, so without _first each state change until then
    // would start another.
    if (_hasAppeared && !_first && LocalManager::IsNeccessaryDispStage()) _first = Start(playFirstDisp());
}

Routine TopBodySlideObj::playFirstDisp() {
    co_await Until([this] { return _IsAnim.IsFree() && !Dialogs::IsAnyOpen(); });
    // If the player has opened the drawer already, it just stays open for the time and then
    // closes.
    if (!_IsOpen) co_await play(true);
    co_await Seconds(_FirstDispSec);
    co_await play(false);
    // Saved last: who leaves before this sees it again. Until then slide() refuses, so a drag
    // can't get in between.
    LocalManager::SaveDispStage(DataManager::GetDispDay(), true);
}

void TopBodySlideObj::OnBeginDrag(const PointerEvent& event) { _PosDown = event.pressPosition; }

// Down opens it, up closes it; a drag does so once.
void TopBodySlideObj::OnDrag(const PointerEvent& event) {
    if (!_PosDown || std::abs(event.position.y - _PosDown->y) <= _Threshold) return;
    slide(event.position.y < _PosDown->y);
    // The rest of this drag is ignored, even if slide() refused, until OnBeginDrag() sets a new
    // start.
    _PosDown = {};
}

void TopBodySlideObj::slide(bool isOpen) {
    // Nothing is queued: a wish that comes during an animation or before the day's first showing
    // is over is dropped.
    if (isOpen != _IsOpen && _IsAnim.IsFree() && !LocalManager::IsNeccessaryDispStage()) Start(play(isOpen));
}

Routine TopBodySlideObj::play(bool isOpen) {
    // Held until both movements are done, which keeps slide() and playFirstDisp() from starting a
    // second one.
    const auto anim = _IsAnim.Take();
    // Set at the start, so _IsOpen tells where the drawer is heading, not where it is.
    _IsOpen = isOpen;
    Tonvi::AudioManager::Play(isOpen ? SoundManager::SE_SCROLL_IN : SoundManager::SE_TM_SLIDE_IN01);
    const auto at = [&](bool open) { const Vec3 now = _RectSlidePanel->Place().Position(); return Vec3{now.x, open ? _OpenY : _CloseY, now.z}; };
    // The delay lets the button finish together with the panel: with a slide of 0.5 and a turn of
    // 0.2 seconds it starts at 0.3. The turn must not be longer than the slide.
    const Running turn = Start(SimpleAnimation::ChangeScale(EaseType::linear, _RectButton, _ButtonRotateSec, {1, isOpen ? -1.f : 1.f, 1}, {1, isOpen ? 1.f : -1.f, 1}, _SlideSec - _ButtonRotateSec, false));
    co_await SimpleAnimation::Move(EaseType::easeInOutBack, _RectSlidePanel, _SlideSec, at(!isOpen), at(isOpen), 0, false);
    co_await turn;
}

}    // namespace tm2
