/*
 * Tells the result of a cup match as one long sequence. Setup prepares the lines and loads the
 * film, and play then runs the film, the gauge, the bonus lines and the sum, followed by the day's
 * best matches and the best days. The numbers come from the server's reply to the end of the
 * match, read through the small functions at the top. MatchResultScoreUpdateObj is played for both
 * lists of best ones, so it sets itself back each time. Every step is awaited in order, and the
 * last one requests the cup's top screen.
 */
#include "client/modes/tm2/MatchResultBaseObj.h"

#include "client/common/widgets/moving/SimpleAnimation.h"
#include "client/common/widgets/moving/StageAnimation.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/match/MatchDataManager.h"
#include "client/match/setup/ResultInfo.h"
#include "client/modes/common/AfterMatch.h"
#include "client/modes/tm2/Requests.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/effect/ParticleSystem.h"
#include "engine/text/Format.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

#include <numbers>
#include <numeric>

using namespace Qm;
using namespace SimpleAnimation;
using CSDEF::MATCH::RESULT;
using TextResources::GetText;
using Tonvi::AudioManager::Play;

namespace tm2 {

STORED(MatchResultScoreGetBonusObj, _TxtTitle, _TxtRate, _TxtEp, _row, _check)
STORED(MatchResultScoreGetGaugeObj, _RectGaugeUser, _RectGaugeRival, _RectPercent, _ball, _sparks, _bars, _ImgWhite, _TxtEpUser, _TxtEpRival, _TxtPercent)
STORED(MatchResultScoreUpdateObj, _CanvasGroup, _TxtTitle, _TxtTotal, _TxtScores, _RectScores, _ObjNews, _rest, _ObjTotal)
STORED(MatchResultBaseObj, _film, _joy, _light, _CanvasGroup, _CanvasGroupWindow, _TxtMatchEp, _TxtScore, _Gauge, _Bonuses, _ScoreUpdate)

namespace {

// Seconds for counting up the match's points and the sum.
constexpr float COUNT = 0.5f;
constexpr double INTERVAL = 0.5;                           // between the steps

auto reply() { return MatchDataManager::reported.after.Result().Mode().Tm2().EndMatch(); }
auto points() { return reply().EpHiScoreResult(); }
RESULT result() { return MatchDataManager::Current.result; }
bool isWon() { return result() == RESULT::WIN; }

// The server has the day's best matches as they were; this one takes its place among them.
MatchResultScoreUpdateObj::Scores bestOfDay() {
    MatchResultScoreUpdateObj::Scores scores;
    std::size_t place = 0;
    for (const auto score : points().BeforeEpHiDailyScores())
        if (place < scores.Prev.size()) scores.Prev[place++] = score.Value();
    scores.Insert(points().TotalEp());
    return scores;
}

// Which days count it has decided itself.
MatchResultScoreUpdateObj::Scores bestDays() {
    MatchResultScoreUpdateObj::Scores scores;
    if (!points().TotalEpDaily()) return scores;           // the match didn't count
    const auto taikai = MatchDataManager::reported.after.Mode().Tm2().Taikais()[DataManager::Id];
    // The day that held each place before, needed below to tell a better value in the same place
    // from a move to another one.
    std::array<std::uint32_t, 3> days{};
    std::size_t place = 0;
    for (const auto day : points().BeforeEpHiScores())
        if (place < days.size()) days[place] = day.Day(), scores.Prev[place++] = day.Value();
    place = 0;
    for (const auto day : taikai.User().EpHiScores()) {
        if (place == days.size()) break;
        scores.Next[place] = day.Value();
        // Say day 2 had 900 and today, day 3, had 700. With 800 today stays second, which is an
        // update. With 950 it comes first, where day 2 was, so it's a new entry and the lower
        // places change too. If today's value is the one that stood there before, IndexNew stays
        // -1 and nothing is shown.
        if (day.Day() == taikai.Day() && day.Value() != scores.Prev[place]) scores.IndexNew = int(place), scores.IsUpdate = days[place] == day.Day();
        ++place;
    }
    return scores;
}

}    // namespace

// ---- A line --------------------------------------------------------------------------------------------------------

void MatchResultScoreGetBonusObj::Init(const std::string& titleId, bool isLoss) {
    constexpr Color RED = Color::Bytes(255, 90, 95);
    // Play needs it later for the minus sign and the check mark.
    _isLoss = isLoss;
    _TxtTitle->SetText(GetText(titleId));
    _TxtRate->SetText("0%"), _TxtEp->SetText("0");
    if (isLoss) for (auto text : {_TxtRate, _TxtEp}) text->SetColor(RED);
    // Invisible until Play fades it in, while the row already takes its place.
    _row->SetAlpha(0);
}

Routine MatchResultScoreGetBonusObj::Play(std::uint32_t rate, std::uint32_t ep) {
    constexpr float SECONDS = 0.2f, DIM = 0.5f, FROM = 40;
    Start(AlphaFade(EaseType::linear, _row, SECONDS, 0, ep ? 1 : DIM, 0, false));
    Start(Move(EaseType::easeOutCubic, _row->Owner(), SECONDS, {FROM, 0, 0}, {}, 0, false));
    // A line without points stays at half brightness with its zeros, without sound or check mark,
    // but takes as long as its fade.
    if (!ep) co_return co_await Seconds(SECONDS);
    _check->SetActive(!_isLoss);
    Tonvi::AudioManager::Play(SoundManager::SE_CARD_GET);
    const Running count = Start(CountUpNumber(EaseType::linear, _TxtEp, SECONDS, 0, ep, _isLoss ? "-{0}" : "", 0, false, dicSEAnimLevelDefault));
    // The rate appears when the points are half counted.
    co_await Seconds(SECONDS / 2);
    _TxtRate->SetText(Format("{0}%", rate));
    co_await count;
}

// ---- The gauge -----------------------------------------------------------------------------------------------------

// The ball rolls to where the points of both meet. Whose part of the gauge is too short for his number has it above, beside his name.
Routine MatchResultScoreGetGaugeObj::Play(std::uint32_t epUser, std::uint32_t epRival, std::uint32_t rate, bool hasBonus) {
    constexpr float SIZE = 600, BESIDE = 54, BALLOON = 62, ABOVE = 70, SECONDS = 0.6f, FLASH = 0.5f, DEGREES = 180 / std::numbers::pi_v<float>;
    // The player's width, and where the percent balloon may stand without leaving the gauge. A
    // rate of 65 gives 390 for both; a rate of 5 gives 30, but the balloon stays at 62.
    const float own = SIZE * float(rate) / 100, balloon = std::clamp(own, BALLOON, SIZE - BALLOON), height = _RectGaugeUser->Place().Size().y;
    const Vec3 ball = _RectPercent->Place().Position();
    const auto shift = [](Ref<Object> what, float right, float up) { what->Place().SetPosition(what->Place().Position() + Vec3{right, up, 0}); };
    // The width a number needs beside its name, by its digits: 171 for four of them.
    const auto roomFor = [](std::uint32_t ep) { return 95 + 19 * float(std::to_string(ep).size()); };
    // Raises a number, and lowers the name found under it by as much, so that the name keeps its
    // height.
    const auto lift = [&](Ref<Text> number, float right, float nameToLeft) {
        shift(number->Owner(), right, ABOVE);
        shift(number->Owner()->Find("Name"), -nameToLeft, -ABOVE);
    };
    // At a rate of 25 the player's part is 150 wide, too short for 1200 points, which need 171.
    if (own < roomFor(epUser)) lift(_TxtEpUser, balloon + BESIDE + 60, 38);
    if (SIZE - own < roomFor(epRival)) lift(_TxtEpRival, balloon - SIZE - BESIDE, 32 + 25 * float(std::to_string(epRival).size()));
    // The balloon is moved by what the limits have changed, as all of it travels by the unlimited
    // width below: at a rate of 5 that's 32 to the right.
    shift(_TxtPercent->Owner()->Parent(), balloon - own, 0);
    _RectPercent->SetActive(true);
    // All of these start together and last equally long, so the numbers, both bars and the ball
    // arrive at the same moment. The ball turns by its way divided by its radius, in degrees: 300
    // for a ball 60 wide is 10 radians, about 573 degrees, negative because it rolls to the right.
    const Running all[] = {Start(CountUpNumber(EaseType::linear, _TxtEpUser, SECONDS, 0, epUser, "", 0, false, dicSEAnimEpDefault)),
                           Start(CountUpNumber(EaseType::linear, _TxtEpRival, SECONDS, 0, epRival, "", 0, false)),
                           Start(CountUpNumber(EaseType::linear, _TxtPercent, SECONDS, 0, rate, "{0}%", 0, false)),
                           Start(ChangeSize(EaseType::linear, _RectGaugeUser, SECONDS, {0, height}, {own, height}, 0, false)),
                           Start(ChangeSize(EaseType::linear, _RectGaugeRival, SECONDS, {0, height}, {SIZE - own, height}, 0, false)),
                           Start(Rotate(EaseType::linear, _ball, SECONDS, {}, {0, 0, -own / (_ball->Place().Size().x / 2) * DEGREES}, 0, false)),
                           Start(Move(EaseType::linear, _RectPercent, SECONDS, ball, {ball.x + own, ball.y, ball.z}, 0, false))};
    for (const auto& each : all) co_await each;
    // With a bonus the gauge stays lit.
    if (hasBonus) co_return;
    co_await Seconds(INTERVAL);
    _sparks->Stop();
    // The white rises while the bars fade, then goes down again. The routine returns when the bars
    // are gone, with the second half of the flash still running.
    Start(AlphaFade(EaseType::linear, _ImgWhite, FLASH, 0, 1, 0, false));
    Start(AlphaFade(EaseType::linear, _ImgWhite, FLASH, 1, 0, FLASH, false));
    co_await AlphaFade(EaseType::linear, _bars, FLASH, 1, 0, 0, false);
}

// ---- Three best ones -----------------------------------------------------------------------------------------------

void MatchResultScoreUpdateObj::Scores::Insert(std::uint32_t score) {
    // Finds the first place with less and moves it and those below down by one. 400 into 500, 300,
    // 100 gives 500, 400, 300 with IndexNew 1. If no place has less, Next equals Prev and IndexNew
    // stays -1.
    Next = Prev;
    const auto beaten = std::ranges::find_if(Next, [=](auto old) { return old < score; });
    if (beaten == Next.end()) return;
    IndexNew = int(beaten - Next.begin());
    std::shift_right(beaten, Next.end(), 1);
    *beaten = score;
}

void MatchResultScoreUpdateObj::Hide() { _CanvasGroup->SetAlpha(0); }

Routine MatchResultScoreUpdateObj::Play(std::string title, Scores scores) {
    constexpr float FADE = 0.5f, SLIDE = 0.3f, STEP = 0.1f, EXPAND = 0.2f, LARGE = 1.1f, COUNT_UP = 0.4f, REPLACE = 0.2f;
    constexpr double PAUSE = 0.3, LONG_PAUSE = 0.7;
    const Vec3 OUTSIDE{720, 0, 0}, AS_DRAWN{1, 1, 1};
    // Needs a new place: -1 would become an index far outside the lists. playBest checks that
    // before it calls.
    const auto index = std::size_t(scores.IndexNew);
    _TxtTitle->SetText(title);
    _TxtTotal->SetText(std::to_string(std::accumulate(scores.Next.begin(), scores.Next.end(), 0u)));
    _ObjTotal->SetActive(false);
    // SlideOut has left this off to the left and the first list may have left a row enlarged, so
    // everything is put back before the second one is shown.
    _rest->Place().SetPosition({});
    for (std::size_t place = 0; place < _TxtScores.size(); ++place) {
        _TxtScores[place]->SetText(std::to_string(scores.Prev[place]));
        _RectScores[place]->Place().SetPosition(OUTSIDE);
        _RectScores[place]->Place().SetScale(AS_DRAWN);
        _ObjNews[place]->SetActive(false);
    }
    co_await AlphaFade(EaseType::linear, _CanvasGroup, FADE, 0, 1, 0, false);
    Tonvi::AudioManager::Play(SoundManager::SE_RM_WHOOSH01);
    std::vector<Running> moving;
    // The delay is taken before the row is added, so the three rows start after 0, 0.1 and 0.2
    // seconds.
    for (const auto& row : _RectScores) moving.push_back(Start(Move(EaseType::easeOutCubic, row, SLIDE, OUTSIDE, {}, STEP * float(moving.size()), false)));
    for (const auto& each : moving) co_await each;
    co_await Seconds(PAUSE);
    // Brings its place to the end of its siblings, so that the enlarged row is drawn over its
    // neighbours.
    _RectScores[index]->Parent()->SetAsLast();
    co_await ChangeScale(EaseType::linear, _RectScores[index], EXPAND, AS_DRAWN, {LARGE, LARGE, 1}, 0, false);
    co_await Seconds(PAUSE);
    moving = {Start(CountUpNumber(EaseType::linear, _TxtScores[index], COUNT_UP, scores.Prev[index], scores.Next[index], "", 0, false, dicSEAnimLevelDefault))};
    if (scores.IsUpdate) moving.push_back(Start(replaceNumber(_TxtScores[index], scores.Next[index], REPLACE)));
    // A new entry pushes the lower ones down, and they turn one after another: if it's first, the
    // second place turns after 0.2 seconds and the third after 0.4. An update leaves them alone.
    for (std::size_t lower = index + 1; !scores.IsUpdate && lower < _TxtScores.size(); ++lower)
        moving.push_back(Start(replaceNumber(_TxtScores[lower], scores.Next[lower], REPLACE * float(lower - index))));
    for (const auto& each : moving) co_await each;
    _ObjNews[index]->SetActive(true);
    co_await Seconds(LONG_PAUSE);
    _ObjTotal->SetActive(true);
    Tonvi::AudioManager::Play(SoundManager::SE_GC_ITEM_GET1);
}

// It turns once over its middle, and is another one when it comes back.
Routine MatchResultScoreUpdateObj::replaceNumber(Ref<Text> text, std::uint32_t value, float delay) {
    constexpr double SECONDS = 0.2, TURN = 2 * std::numbers::pi;
    co_await Seconds(delay);
    for (double start = World::Time(), part = 0; part < 1; co_await NextFrame) {
        part = std::min(1., (World::Time() - start) / SECONDS);
        if (part > 0.5) text->SetText(std::to_string(value));
        // The height goes from 1 through 0 to -1 at half time, and back to 1. The number changes
        // just after the middle, and the last step ends at full height.
        text->Owner()->Place().SetScale({1, float(std::cos(part * TURN)), 1});
    }
}

Routine MatchResultScoreUpdateObj::SlideOut() {
    constexpr float SECONDS = 0.3f;
    Start(AlphaFade(EaseType::linear, _CanvasGroup, SECONDS, 1, 0, 0, false));
    co_await Move(EaseType::easeOutCubic, _rest, SECONDS, {}, {-720, 0, 0}, 0, false);
    // Play brings it back by fading the same group in.
    Hide();
}

// ---- The screen ----------------------------------------------------------------------------------------------------

Answer<bool> MatchResultBaseObj::Setup() {
    // In the order of the lines in the layout and of LINES in playScore; a fourth line exists only
    // for the special cards.
    constexpr const char* WON[] = {"TXT_TM__00230", "TXT_TM__00226", "TXT_TM__00105", "TXT_TM__SPECIAL"};
    for (std::size_t line = 0; line < _Bonuses.size(); ++line) {
        _Bonuses[line]->Init(isWon() ? WON[line] : "TXT_TM__00229", !isWon());
        // After a victory the first three lines are on, and the fourth if the day has special
        // cards. A defeat or a draw uses just the first, for what is taken away. playScore relies
        // on this to know which lines to play.
        _Bonuses[line]->Owner()->SetActive(isWon() ? line < 3 || DataManager::GetSpecialCardIds().contains(DataManager::GetModeWork().Day()) : !line);
    }
    _CanvasGroupWindow->SetAlpha(0);
    _ScoreUpdate->Hide();
    _joy->SetActive(false);

    // One film tells of defeats and draws: its words have a frame for each.
    const std::string film = isWon() ? "Match_ani_champ_win" : "Match_ani_champ_lose";
    // Has to be loaded before its frames can be chosen.
    co_await _film->Load("qm/menu/match/tm2/match_result/qm_menu_match_tm2_match_result_sub", film + "_vanim", film + "_info");
    for (auto words : {"_root.mc_result.txt1", "_root.mc_result.txt2"})
        if (!isWon()) _film->ShowFrame(words, result() == RESULT::DRAW ? 2 : 1);
    _film->Rest();
    co_return co_await ResultPage::Setup();
}

Routine MatchResultBaseObj::tellPoints() {
    co_await playFilm();
    co_await playScore();
    co_await Seconds(INTERVAL);
    co_await playBest(Format(GetText("TXT_TM__BEST_OF_DAY"), DataManager::GetModeWork().Day()), bestOfDay(), {});
    co_await Seconds(INTERVAL);
    co_await playBest(GetText("TXT_TM__BEST_DAYS"), bestDays(), reply().RewardPopups());
    // Hides all points together, so that what follows in play has the screen to itself.
    _CanvasGroup->SetAlpha(0);
    co_await Seconds(INTERVAL);
}

// There are no points if the cup was over before the match.
Routine MatchResultBaseObj::play() {
    if (points().Exists()) co_await tellPoints();
    co_await AfterMatch::OfferSupport(Owner(), AfterMatch::NotSupported(reply().SupportSuggests()), {.size = SupportWindowPopup::WindowSize::Small, .isTournament = true});
    std::uint32_t coins = 0;
    for (const auto line : reply().StoreCoinReward().StoreCoins()) coins += std::uint32_t(line.Value());
    // Left untouched if the reply has no coins.
    if (coins) CacheManager::AddCoinNum = coins;
    RequestScene(SceneManager::Action::Follow, SceneNames::kTM2Top);
}

// The window rises while it plays.
Routine MatchResultBaseObj::playFilm() {
    constexpr float RISES = 0.25f, FROM = 60;
    // Runs on by itself while the window is moved; it's awaited at the end, so the gauge doesn't
    // start before the film is over.
    const Running film = Start(_film->Play(isWon() ? "rsltWinEnd" : "rsltLoseEnd", 2));
    co_await _film->Wait("rsltWndwOpen");
    Play(isWon() ? SoundManager::SE_GAME_CLEAR : SoundManager::SE_RM_CHALLENGE_IN01);
    _joy->SetActive(isWon());
    const auto window = _CanvasGroupWindow->Owner();
    // Read before the move, which starts 60 below it and ends exactly there.
    const Vec3 at = window->Place().Position();
    Start(AlphaFade(EaseType::linear, _CanvasGroupWindow, RISES, 0, 1, 0, false));
    co_await Move(EaseType::easeOutCubic, window, RISES, {at.x, at.y - FROM, at.z}, at, 0, false);
    co_await film;
}

Routine MatchResultBaseObj::playScore() {
    constexpr double SHORT_PAUSE = 0.1, PAUSE = 0.3;
    const auto score = points();
    co_await Seconds(PAUSE);
    // The last argument is a number of points used as a yes or no: above 0 means there is a bonus,
    // and the gauge stays lit.
    co_await _Gauge->Play(score.SelfEp(), score.RivalEp(), score.SelfEpRate(), score.SelfEpOffsetEp());
    co_await Seconds(SHORT_PAUSE);
    co_await CountUpNumber(EaseType::linear, _TxtMatchEp, COUNT, 0, score.SelfEp(), "", 0, false, dicSEAnimLevelDefault);
    co_await Seconds(INTERVAL);
    // The first pair is the bonus that the gauge has just decided on. The pairs have to stay in
    // the order of the titles in Setup.
    const std::pair<std::uint32_t, std::uint32_t> LINES[] = {{score.SelfEpRate(), score.SelfEpOffsetEp()}, {score.MatchPowerGapBonusRate(), score.MatchPowerGapBonusEp()},
                                                             {score.WinningStreakBonusRate(), score.WinningStreakBonusEp()}, {score.SpecialEffectiveBonusRate(), score.SpecialEffectiveBonusEp()}};
    std::vector<Running> lines;
    for (std::size_t line = 0; line < _Bonuses.size(); ++line) {
        if (!_Bonuses[line]->Owner()->IsOn()) continue;
        // Shorter than a line takes, so the lines overlap: they start 0.1 seconds apart, and the
        // loop below waits for the last.
        if (!lines.empty()) co_await Seconds(SHORT_PAUSE);
        lines.push_back(Start(isWon() ? _Bonuses[line]->Play(LINES[line].first, LINES[line].second) : _Bonuses[line]->Play(score.LoseDownRate(), score.LoseDownEp())));
    }
    for (const auto& line : lines) co_await line;
    co_await Seconds(INTERVAL);
    co_await CountUpNumber(EaseType::linear, _TxtScore, COUNT, 0, score.TotalEp(), "", 0, false, dicSEAnimLevelDefault);
    _light->SetActive(true);
}

// Without a new one only the rewards are shown.
Routine MatchResultBaseObj::playBest(std::string title, MatchResultScoreUpdateObj::Scores scores, RewardPopups rewards) {
    const bool isNew = scores.IndexNew >= 0;
    if (isNew) {
        co_await _ScoreUpdate->Play(std::move(title), scores);
        co_await WaitForTap(false);
    }
    co_await AfterMatch::ShowRewards(rewards, true, true);
    if (isNew) co_await _ScoreUpdate->SlideOut();
    co_await Seconds(INTERVAL);
    // Reached in any case, so the player also has to confirm when there was no new place.
    co_await WaitForOk();
}

}    // namespace tm2
