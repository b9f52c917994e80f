#include "client/modes/tm2/MatchResultBaseObj.h"

#include "client/common/widgets/SimpleAnimation.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/match/MatchDataManager.h"
#include "client/match/setup/ResultInfo.h"
#include "client/modes/common/AfterMatch.h"
#include "client/modes/tm2/Requests.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/anim/Animator.h"
#include "engine/text/Format.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

#include <numeric>

using namespace Qm;
using namespace SimpleAnimation;
using CSDEF::MATCH::RESULT;
using TextResources::GetText;
using Tonvi::AudioManager::Play;

namespace tm2 {

STORED(MatchResultScoreGetBonusObj, _TxtTitle, _TxtRate, _TxtEp, _line, _check)
STORED(MatchResultScoreUpdateObj, _CanvasGroup, _TxtTitle, _TxtTotal, _TxtScores, _RectScores, _ObjNews, _ObjTotal)
STORED(MatchResultBaseObj, _movie, _txtResult, _lines, _joy, _CanvasGroupWindow, _RectGaugeUser, _RectPercent, _TxtEpUser, _TxtEpRival, _TxtPercent, _TxtMatchEp, _TxtScore,
       _Bonuses, _ScoreUpdate)

namespace {

constexpr float COUNT = 0.5f;

auto reply() { return MatchDataManager::reported.after.Result().Mode().Tm2().EndMatch(); }
auto points() { return reply().EpHiScoreResult(); }
bool isWon() { return MatchDataManager::Current.result == RESULT::WIN; }

// The server has the day's best matches as they were; this one takes its place among them.
MatchResultScoreUpdateObj::Scores bestOfDay() {
    MatchResultScoreUpdateObj::Scores scores;
    std::size_t place = 0;
    for (const auto score : points().BeforeEpHiDailyScores())
        if (place < scores.Prev.size()) scores.Prev[place++] = score.Value();
    scores.Next = scores.Prev;
    const std::uint32_t now = points().TotalEp();
    const auto beaten = std::ranges::find_if(scores.Next, [=](auto score) { return score < now; });
    if (beaten == scores.Next.end()) return scores;
    scores.IndexNew = int(beaten - scores.Next.begin());
    std::shift_right(beaten, scores.Next.end(), 1);
    *beaten = now;
    return scores;
}

// Which days count it has decided itself.
MatchResultScoreUpdateObj::Scores bestDays() {
    MatchResultScoreUpdateObj::Scores scores;
    const auto taikai = MatchDataManager::reported.after.Mode().Tm2().Taikais()[DataManager::Id];
    std::array<std::uint32_t, 3> days{};
    std::size_t place = 0;
    for (const auto day : points().BeforeEpHiScores())
        if (place < days.size()) days[place] = day.Day(), scores.Prev[place++] = day.Value();
    place = 0;
    for (const auto day : taikai.User().EpHiScores()) {
        if (place == days.size()) break;
        scores.Next[place] = day.Value();
        if (day.Day() == taikai.Day() && day.Value() != scores.Prev[place]) scores.IndexNew = int(place), scores.IsUpdate = days[place] == day.Day();
        ++place;
    }
    return scores;
}

}    // namespace

// ---- A line --------------------------------------------------------------------------------------------------------

void MatchResultScoreGetBonusObj::Init(const std::string& titleId) {
    _TxtTitle->SetText(GetText(titleId));
    _TxtRate->SetText("0%"), _TxtEp->SetText("0");
    _check->SetActive(false);
}

Routine MatchResultScoreGetBonusObj::Play(std::uint32_t rate, std::uint32_t ep, std::string format) {
    constexpr float SECONDS = 0.2f, DIM = 0.5f;
    if (!ep) co_return _line->SetAlpha(DIM);
    _check->SetActive(true);
    Tonvi::AudioManager::Play(SoundManager::SE_CARD_GET);
    _TxtRate->SetText(Format("{0}%", rate));
    co_await CountUpNumber(EaseType::linear, _TxtEp, SECONDS, 0, ep, format, 0, false, dicSEAnimLevelDefault);
}

// ---- Three best ones -----------------------------------------------------------------------------------------------

void MatchResultScoreUpdateObj::Hide() { _CanvasGroup->SetAlpha(0); }

Routine MatchResultScoreUpdateObj::Play(std::string title, Scores scores) {
    constexpr float FADE = 0.3f, GROWS = 0.2f, LARGE = 1.08f, REPLACE = 0.2f;
    Hide();
    if (scores.IndexNew < 0) co_return;
    const auto index = std::size_t(scores.IndexNew);
    _TxtTitle->SetText(title);
    _TxtTotal->SetText(std::to_string(std::accumulate(scores.Next.begin(), scores.Next.end(), 0u)));
    _ObjTotal->SetActive(false);
    for (std::size_t place = 0; place < _TxtScores.size(); ++place) {
        _TxtScores[place]->SetText(std::to_string(scores.Prev[place]));
        _RectScores[place]->Place().SetScale({1, 1, 1});
        _ObjNews[place]->SetActive(false);
    }
    Tonvi::AudioManager::Play(SoundManager::SE_RM_WHOOSH01);
    co_await AlphaFade(EaseType::linear, _CanvasGroup, FADE, 0, 1, 0, false);
    co_await ChangeScale(EaseType::easeOutCubic, _RectScores[index], GROWS, {1, 1, 1}, {LARGE, LARGE, 1}, 0, false);
    const Running count = Start(CountUpNumber(EaseType::linear, _TxtScores[index], COUNT, scores.Prev[index], scores.Next[index], "", 0, false, dicSEAnimLevelDefault));
    for (std::size_t place = index + 1; !scores.IsUpdate && place < _TxtScores.size(); ++place) {
        co_await Seconds(REPLACE);
        _TxtScores[place]->SetText(std::to_string(scores.Next[place]));
    }
    co_await count;
    _ObjNews[index]->SetActive(true);
    _ObjTotal->SetActive(true);
    Tonvi::AudioManager::Play(SoundManager::SE_GC_ITEM_GET1);
}

// ---- The screen ----------------------------------------------------------------------------------------------------

Answer<bool> MatchResultBaseObj::Setup() {
    constexpr const char* WON[] = {"TXT_TM__00230", "TXT_TM__00226", "TXT_TM__00105", "TXT_TM__SPECIAL"};
    _txtResult->SetText(GetText(isWon() ? "TXT_TM__WIN" : MatchDataManager::Current.result == RESULT::DRAW ? "TXT_TM__DRAW" : "TXT_TM__LOSE"));
    for (std::size_t line = 0; line < _Bonuses.size(); ++line) {
        _Bonuses[line]->Init(isWon() ? WON[line] : "TXT_TM__00229");
        _Bonuses[line]->Owner()->SetActive(isWon() ? line < 3 || DataManager::GetSpecialCardIds().contains(DataManager::GetModeWork().Day()) : !line);
    }
    if (!isWon()) {
        constexpr Color QUIET = Color::Bytes(125, 141, 176);
        _txtResult->SetColor({1, 1, 1});
        for (auto line : _lines) line->SetColor(QUIET);
    }
    _CanvasGroupWindow->SetAlpha(0);
    _ScoreUpdate->Hide();
    for (auto later : {_ObjButton, _joy}) later->SetActive(false);
    return BaseObj::Setup();
}

Routine MatchResultBaseObj::play() {
    co_await playScore();
    const auto day = DataManager::GetModeWork().Day();
    co_await _ScoreUpdate->Play(Format(GetText("TXT_TM__BEST_OF_DAY"), day), bestOfDay());
    co_await waitForOk();
    const auto days = bestDays();
    co_await _ScoreUpdate->Play(GetText("TXT_TM__BEST_DAYS"), days);
    co_await AfterMatch::ShowRewards(reply().RewardPopups(), true, true);
    if (days.IndexNew >= 0) co_await waitForOk();
    co_await AfterMatch::OfferSupport(Owner(), AfterMatch::NotSupported(reply().SupportSuggests()), {.size = SupportWindowPopup::WindowSize::Small, .isTournament = true});
    std::uint32_t coins = 0;
    for (const auto line : reply().StoreCoinReward().StoreCoins()) coins += std::uint32_t(line.Value());
    if (coins) CacheManager::AddCoinNum = coins;
    RequestScene(SceneManager::Action::Follow, SceneNames::kTM2Top);
}

Routine MatchResultBaseObj::playScore() {
    constexpr double WORD = 0.6, PAUSE = 0.1, LONG_PAUSE = 0.5;
    Play(isWon() ? SoundManager::SE_GAME_CLEAR : SoundManager::SE_RM_CHALLENGE_IN01);
    _joy->SetActive(isWon());
    _movie->SetTrigger("play");
    co_await Seconds(WORD);
    co_await AlphaFade(EaseType::linear, _CanvasGroupWindow, 0.25f, 0, 1, 0, false);
    co_await playGauge();
    co_await CountUpNumber(EaseType::linear, _TxtMatchEp, COUNT, 0, points().SelfEp(), "", 0, false, dicSEAnimLevelDefault);
    const auto score = points();
    const std::pair<std::uint32_t, std::uint32_t> LINES[] = {{score.SelfEpRate(), score.SelfEpOffsetEp()}, {score.MatchPowerGapBonusRate(), score.MatchPowerGapBonusEp()},
                                                             {score.WinningStreakBonusRate(), score.WinningStreakBonusEp()}, {score.SpecialEffectiveBonusRate(), score.SpecialEffectiveBonusEp()}};
    for (std::size_t line = 0; line < _Bonuses.size(); ++line) {
        if (!_Bonuses[line]->Owner()->IsOn()) continue;
        if (isWon()) co_await _Bonuses[line]->Play(LINES[line].first, LINES[line].second, "");
        else co_await _Bonuses[line]->Play(score.LoseDownRate(), score.LoseDownEp(), "-{0}");
        co_await Seconds(PAUSE);
    }
    co_await Seconds(LONG_PAUSE);
    co_await CountUpNumber(EaseType::linear, _TxtScore, COUNT, 0, score.TotalEp(), "", 0, false, dicSEAnimLevelDefault);
}

// The ball rolls to where the points of both meet.
Routine MatchResultBaseObj::playGauge() {
    constexpr float SIZE = 600, SECONDS = 0.6f;
    const std::uint32_t rate = points().SelfEpRate();
    const float width = SIZE * float(rate) / 100, height = _RectGaugeUser->Place().Size().y;
    const Vec3 ball = _RectPercent->Place().Position();
    const Running all[] = {Start(CountUpNumber(EaseType::linear, _TxtEpUser, SECONDS, 0, points().SelfEp(), "", 0, false, dicSEAnimEpDefault)),
                           Start(CountUpNumber(EaseType::linear, _TxtEpRival, SECONDS, 0, points().RivalEp(), "", 0, false)),
                           Start(CountUpNumber(EaseType::linear, _TxtPercent, SECONDS, 0, rate, "{0}%", 0, false)),
                           Start(ChangeSize(EaseType::linear, _RectGaugeUser, SECONDS, {0, height}, {width, height}, 0, false))};
    co_await Move(EaseType::linear, _RectPercent, SECONDS, ball, {ball.x + width, ball.y, ball.z}, 0, false);
    for (const auto& each : all) co_await each;
}

}    // namespace tm2
