/*
 * Shows the best of the final ranking row by row, then a newspaper that turns over to a list of
 * all. Setup() asks for the ranking and hands it to SetUsers(), which makes the rows, still
 * transparent. Play() then brings in the rows with SlideIn() and the paper with playNews(),
 * waiting for taps on the page it's given. _Elements holds the rows and _users everybody, both
 * with the champion first, and the list on the back reads _users when it fills its lines. So
 * Setup() has to be finished before Play() starts.
 */
#include "client/modes/tm2/DaysResultChampObj.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/common/widgets/ImageSelecter.h"
#include "client/common/widgets/lists/CellGrid.h"
#include "client/common/widgets/moving/SimpleAnimation.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/modes/tm2/Requests.h"
#include "client/modes/tm2/ResultPage.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "engine/anim/Animator.h"
#include "engine/text/Format.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

using namespace Qm;
using namespace SimpleAnimation;
using TextResources::GetText;
using Tonvi::AudioManager::Play;

namespace tm2 {

STORED(DaysResultChampObj, _FadeInBlackSec, _SlideInSec, _FadeInWhiteDelaySec, _FadeOutNewsSec, _IntervalSec, _RotateSec, _rankingWaitSeconds, _RankNum, _CanvasGroupHeader, _CanvasGroupNews,
       _ImgBlack, _ImgWhite, _ImgFlag, _TxtScore, _TxtTeamName, _TxtMonths, _Content, _Element, _ObjNews1, _ObjNews2, _pnlRankingEffect, _News, _all)

Routine DaysResultChampObj::Setup() {
    Owner()->SetActive(false);
    const auto days = DataManager::GetDays(STAGE::FINAL_FN);
    // Leaves before any request when the table isn't due. The page asks the same question before
    // it calls Play(), so the empty lists aren't played then.
    if (!LocalManager::IsNeccessaryDispChamp() || days.empty()) co_return;
    const auto ranking = co_await ApiManager::GetRanking(days.front(), true, ApiManager::May::NOT_BE_KEPT);
    std::vector<RankingUserWork> users;
    for (const auto user : ranking.RankingUsers()) users.push_back(user);
    SetUsers(std::move(users));

    constexpr int JANUARY = 73;                            // of the texts for months
    const DateTime date = DataManager::GetDateDayFirstPeriodStart(days.front());
    // The text numbers run on from January: March gives 73 + 3 - 1 = 75, so "TXT_CM__00075".
    // December gives 84, still two digits, which is why the fixed zeros fit.
    for (auto& text : _TxtMonths) text->SetText(Format(GetText("TXT_TM__MONTH"), date.Year(), GetText("TXT_CM__000" + std::to_string(JANUARY + date.Month() - 1))));
    const std::uint32_t score = DataManager::GetScoreTotal();
    _TxtScore->SetText(score ? std::to_string(score) : "---");
    _TxtTeamName->SetText(_users.empty() ? "" : std::string(_users.front().User().UserName()));
    if (_users.empty()) co_return;
    const std::uint32_t badge = _users.front().User().BadgeId();
    // A badge id of 0 means that the champion has none, and the emblem of his club takes its
    // place.
    ShowPicture(_ImgFlag, badge ? TextureLoader::BadgeAgent::Load(badge, true) : TextureLoader::EmblemAgent::Load(_users.front().UserClubId(), true));
}

void DaysResultChampObj::SetUsers(std::vector<RankingUserWork> users) {
    constexpr int GOLD = 2;                                // of the grounds of a row
    constexpr Color INK = Color::Bytes(58, 28, 0);
    _users = std::move(users);
    _Element->SetActive(false);
    // Only the first _RankNum get a row here. The others stay in _users for the back of the paper.
    for (std::size_t i = 0; i < std::min(_users.size(), _RankNum); ++i) {
        const auto row = Spawn(*_Element, _Content);
        row->GetFirstBelow<RankUserPanelObj>(Among::ALL)->Init(_users[i], _users[i].User().UserId() == WorkData::Work::User().UserId());
        if (!i) {
            row->GetFirstBelow<ImageSelecter>(Among::ALL)->SetValue(GOLD);
            for (auto text : row->GetBelow<Text>(Among::ALL)) text->SetColor(INK);
        }
        // The row is switched on but can't be seen; SlideIn() raises its alpha from 0 when its
        // turn comes.
        row->Get<CanvasGroup>()->SetAlpha(0);
        row->SetActive(true);
        _Elements.push_back(row);
    }
}

// The pause is that before the champion.
Routine DaysResultChampObj::SlideIn() {
    const SoundTable typing{{SE_TIMING::END, {SoundManager::SE_RTG_TYPING01}}};
    const std::size_t count = _Elements.size();
    std::vector<Running> moving;
    for (std::size_t number = 1; number <= count; ++number) {
        // The champion waits until the others lie still. Taking the list out with exchange keeps
        // the last loop from awaiting them again. His own delay is subtracted from the pause: with
        // the default values and 10 rows, 1 - 0.5 * 10 is below 0, so there is no extra pause and
        // his delay of 5 seconds is the whole wait.
        if (number == count && count > 1) {
            for (const auto& each : std::exchange(moving, {})) co_await each;
            co_await Seconds(std::max(0.f, _rankingWaitSeconds - _SlideInSec * float(number)));
        }
        // Each comes in at the top, and drops to its place.
        const auto row = _Elements[count - number];
        // Rows are spawned beside the screen, so the way to the top changes x alone.
        const Vec3 from = row->Place().Position(), top{0, from.y, from.z};
        // With 10 rows the first to come is _Elements[9]: it waits 0.5 seconds and later drops 9
        // heights. The champion comes last with 0 and stays at the top.
        const float drops = float(count - number), delay = _SlideInSec * float(number);
        moving.push_back(Start(Move(EaseType::linear, row, _SlideInSec, from, top, delay, false, typing)));
        moving.push_back(Start(AlphaFade(EaseType::linear, row->Get<CanvasGroup>(), _SlideInSec, 0, 1, delay, false)));
        // Begins the moment the sideways move ends. The time grows with the distance, 4.5 seconds
        // for 9 heights, so all rows fall at the same speed.
        if (drops > 0) moving.push_back(Start(Move(EaseType::linear, row, _SlideInSec * drops, top, {0, top.y - row->Place().Size().y * drops, top.z}, delay + _SlideInSec, false)));
    }
    for (const auto& each : moving) co_await each;
}

Routine DaysResultChampObj::Play(Ref<ResultPage> page) {
    constexpr float DARK = 0.5f;
    for (auto later : {_pnlRankingEffect, _News->Owner()}) later->SetActive(false);
    Owner()->SetActive(true);
    // Not awaited, so the ground darkens while the header appears. Both take the same time.
    Start(AlphaFade(EaseType::linear, _ImgBlack, _FadeInBlackSec, 0, DARK, 0, false));
    co_await AlphaFade(EaseType::linear, _CanvasGroupHeader, _FadeInBlackSec, 0, 1, 0, false);
    co_await SlideIn();
    _pnlRankingEffect->SetActive(true);
    co_await page->WaitForTap(true);
    co_await playNews(page);
    // Cuts off what is still sounding from the paper before the last wait.
    StopSEAll();
    co_await page->WaitForOk();
    Owner()->SetActive(false);
}

Routine DaysResultChampObj::playNews(Ref<ResultPage> page) {
    // Grows with the number of rows: with the default values, 10 of them give 0.7 + 0.5 * 12 = 6.7
    // seconds, none give 1.7.
    const float delay = std::max(0.f, _FadeInWhiteDelaySec + _SlideInSec * float(_Elements.size() + 2));
    co_await AlphaFade(EaseType::linear, _ImgWhite, _SlideInSec, 0, 1, delay, false, {{SE_TIMING::START, {SoundManager::SE_RTG_RANK_FLASH01, SoundManager::SE_RM_WHOOSH01}}});
    // The white is at its fullest here, so the paper and its list can appear behind it unseen. The
    // fade below then uncovers them.
    _News->Owner()->SetActive(true);
    _all->Show(int(_users.size()), {this, &DaysResultChampObj::fillRow});
    // The leading colons are needed: inside this class plain Play means the method that runs the
    // whole show.
    for (auto sound : {SoundManager::SE_TM_PAPER02, SoundManager::SE_GC_ITEM_GET1}) ::Play(sound);
    Start(AlphaFade(EaseType::linear, _ImgWhite, _FadeInBlackSec, 1, 0, 0, false));
    co_await Until([this] { return _News->State() == "read"; });
    co_await Seconds(_IntervalSec);
    ::Play(SoundManager::SE_TM_PAPER02);
    co_await turnPage();
    co_await page->WaitForTap(false);
    co_await AlphaFade(EaseType::linear, _CanvasGroupNews, _FadeOutNewsSec, 1, 0, 0, false);
    _News->Owner()->SetActive(false);
}

// Halfway the back comes to lie on the front.
Routine DaysResultChampObj::turnPage() {
    // The angle follows the clock and not the number of frames, so the turn takes _RotateSec at
    // any frame rate. The cap at 1 makes the last step end at exactly 180 and 0 degrees.
    for (double start = World::Time(), part = 0; part < 1; co_await NextFrame) {
        part = std::min(1., (World::Time() - start) / _RotateSec);
        const float angle = 180 * float(part);
        // At one half both sides stand at 90 degrees, edge on, so the change of order isn't
        // noticed.
        if (part > 0.5) _ObjNews1->SetSiblingIndex(0);
        _ObjNews1->Place().SetRotation(Quaternion::Euler({0, angle, 0}));
        _ObjNews2->Place().SetRotation(Quaternion::Euler({0, 180 - angle, 0}));
    }
}

}    // namespace tm2
