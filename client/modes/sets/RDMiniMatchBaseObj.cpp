/*
 * Turns a match that is computed in one go into a show of a few seconds. Setup prepares the match
 * and the captains; once the scene has appeared, play computes the result and stores it in
 * resultInfo, from which the goals and the final score are then read. The entry, the running bar,
 * the report and the end follow strictly one after the other, while the status text, the marker
 * and the goal popups run beside the bar as tasks of their own. Widgets come in pairs indexed by
 * team, and sideOf leads from there to the side in the match data.
 */
#include "client/modes/sets/RDMiniMatchBaseObj.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/cards/views/CardView.h"
#include "client/common/widgets/ImageSelecter.h"
#include "client/common/widgets/moving/TweenManager.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/master/MasterData.h"
#include "client/match/scene/MatchReport.h"
#include "client/match/scene/MatchSceneController.h"
#include "client/match/setup/ComputeResult.h"
#include "client/modes/common/TapToSkip.h"
#include "client/modes/sets/RDCommon.h"
#include "client/modes/sets/RDMatchPlates.h"
#include "client/sound/Sound.h"
#include "engine/anim/Motion.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"

STORED(RDMiniMatchBaseObj, _icons, _emblems, _backs, _endTimeScores, _PKScores, _goalPopups, _goalMarks, _PKScoreObj, _title, _statusText, _statusMask, _progress,
       _progressImage, _kickOffTween, _resultAnimWin, _resultAnimLose, _touchNextImage, _touchReceiver)

using namespace Qm;
using MatchDataManager::resultInfo, MatchDataManager::startInfo;
using TextResources::GetText;
using Tonvi::AudioManager::Play;

namespace {

constexpr std::size_t SELF = 0, RIVAL = 1;
constexpr int MINUTES = 90;

}    // namespace

// Match data is kept by side, widgets by team. Lookups of a team's data go through here, so that
// names, goals and scores land on the right half of the screen.
MatchDataManager::SIDE RDMiniMatchBaseObj::sideOf(std::size_t team) const { return team == SELF ? startInfo.Left() : startInfo.Right(); }

Answer<bool> RDMiniMatchBaseObj::Setup() {
    constexpr const char* MATCHES[] = {"TXT_RD__00005", "TXT_RD__00006", "TXT_RD__00007"};
    const int match = RDCommon::GetNextMatchOrder();
    // A negative order means that there is no match to play. Otherwise it indexes MATCHES, so it
    // has to stay below 3.
    if (match < 0) co_return false;
    // The switch lasts beyond Setup, until play has its result or the screen is destroyed.
    co_await MatchScene::SwitchMasterDataForReplay();
    if (!MatchDataManager::SetInfoForStartMatch()) co_return false;
    _title->SetText(GetText(MATCHES[match]));
    _statusText->SetText(GetText("TXT_RD__00087"));
    for (auto& side : _backs) side->SetActive(false);
    for (auto& score : _endTimeScores) score->SetText("0");
    for (auto& goal : _goalPopups) goal->Owner()->SetActive(false);
    for (auto& hidden : {_PKScoreObj, _kickOffTween->Owner(), _touchNextImage}) hidden->SetActive(false);
    for (std::size_t team = 0; team < _icons.size(); ++team) {
        const auto& info = startInfo.Team(sideOf(team));
        // An index past the end of the list means no captain. The test comes first in both
        // expressions below, so the list isn't read then and the card id is 0.
        const bool hasCaptain = info.idxCP < info.matchCardList.size();
        _icons[team]->SetMasterCard(hasCaptain ? info.matchCardList[info.idxCP].cardId : 0, hasCaptain && info.matchCardList[info.idxCP].isKira);
        // Without an emblem id nothing is loaded, and the image is disabled further down instead
        // of being drawn without a sprite.
        const auto emblem = info.emblemId ? co_await TextureLoader::EmblemAgent::Load(info.emblemId, true) : nullptr;
        _emblems[team]->SetSprite(emblem);
        _emblems[team]->SetEnabled(bool(emblem));
    }
    co_return true;
}

// Also if the match was cut off.
void RDMiniMatchBaseObj::OnDestroyed() { MasterData::SwitchToDefaultMode(); }

// ---- The match -----------------------------------------------------------------------------------------------------

Routine RDMiniMatchBaseObj::play() {
    auto result = co_await MatchDataManager::ComputeResult(*startInfo.startMatchWork);
    // Done before the result is looked at, so that the failing way out leaves the default mode
    // behind as well.
    MasterData::SwitchToDefaultMode();
    if (!result) {
        co_await DialogManager::Instance()->Tell("TXT_RD__NO_MATCH_TITLE", "TXT_RD__NO_MATCH");
        co_return go(SceneManager::Action::Follow, SceneNames::kRDTop);
    }
    // Has to be in place before runMatch, as goals reads the scorers from it.
    resultInfo = *std::move(result);
    co_await enter();
    co_await runMatch();
    const auto next = co_await MatchScene::Report({});
    if (next.Name != SceneNames::kRDMatchResult) {     // it isn't reported yet, and goes on when the game starts again
        if (SceneManager::Instance()->IsSettled()) go(next.Action, next.Name);
        co_return;
    }
    co_await showEnd();
    _touchNextImage->SetActive(true);
    co_await _touchReceiver->WaitForTap();
    go(next.Action, next.Name);
}

Routine RDMiniMatchBaseObj::enter() {
    constexpr double AFTER = 0.3;
    co_await SlideIn(_backs);
    Play("se_s_gacha_hit_01");
    co_await Seconds(AFTER);
    _kickOffTween->Owner()->SetActive(true);
    _kickOffTween->Run(true, true);
    Play(SoundManager::SE_LB_WHISTLE);
    Play(SoundManager::SE_LB_NUMBER);
    co_await Until([this] { return !_kickOffTween->CheckMoving(); });
    _kickOffTween->Owner()->SetActive(false);
}

std::vector<RDMiniMatchBaseObj::Goal> RDMiniMatchBaseObj::goals() const {
    std::vector<Goal> all;
    // Minutes past 90 are cut to 90, so that late goals still fit on the bar: minute 45 gives 0.5,
    // minute 93 gives 1.
    for (const std::size_t team : {SELF, RIVAL})
        for (auto& goal : resultInfo.Team(sideOf(team)).scoredPlayer) all.push_back({float(std::min(goal.time, MINUTES)) / MINUTES, team});
    // runMatch walks the list once from front to back and relies on this order. For goals at the
    // same point the player's come first, as SELF is less than RIVAL.
    std::ranges::sort(all, {}, [](auto& goal) { return std::pair(goal.progress, goal.team); });
    return all;
}

Routine RDMiniMatchBaseObj::runMatch() {
    constexpr float PROGRESS_MIN_SEC = 5;
    Running status = Start(runStatus()), marker = Start(runMarker());
    const auto falling = goals();
    std::array<int, 2> score{};
    std::size_t next = 0;
    for (float progress = 0; progress < 1;) {
        co_await NextFrame;
        // The whole bar takes 5 seconds, about 18 minutes of play in one. Cutting at exactly 1
        // lets the goals at 1 fall in the last round, before the loop ends.
        progress = std::min(1.f, progress + float(World::Delta()) / PROGRESS_MIN_SEC);
        _progress->SetValue(progress);
        // A loop, because several goals may fall within one frame. Since next doesn't go back, no
        // goal is counted twice.
        for (; next < falling.size() && falling[next].progress <= progress; ++next) {
            const std::size_t team = falling[next].team;
            _endTimeScores[team]->SetText(std::to_string(++score[team]));
            const auto mark = Spawn(*_goalMarks[team], _goalMarks[team]->Parent());
            SpanWay(*mark, SlideDirection::RIGHT, falling[next].progress, falling[next].progress);
            mark->SetActive(true);
            // An earlier popup of the same team may still be up: goals in minutes 10 and 20 are
            // some 0.56 seconds apart, but a popup stays for 1.2. Left running, the old task would
            // hide the new popup too early.
            _popping[team].Stop();
            _popping[team] = Start(popupGoal(team));
        }
    }
    // Neither loop ends by itself. The status has to stand still before showEnd gives its text a
    // fixed place.
    status.Stop();
    marker.Stop();
}

Routine RDMiniMatchBaseObj::popupGoal(std::size_t team) {
    constexpr double SHOWN_SEC = 1.2, TURN_SEC = 0.15;
    const auto popup = _goalPopups[team];
    Play(SoundManager::SE_CARD_GET);
    Scale(_endTimeScores[team]->Owner(), Way::FROM, {.x = 0}, {.seconds = TURN_SEC});
    popup->Owner()->SetActive(true);
    popup->Run(true, true);
    co_await Seconds(SHOWN_SEC);
    popup->Owner()->SetActive(false);
}

Routine RDMiniMatchBaseObj::runStatus() {
    constexpr float STATUS_MOVE_SPEED = 300;
    auto& place = _statusText->Place();
    const Vec2 begin = place.AnchoredPosition();
    for (float moved = 0;; moved += STATUS_MOVE_SPEED * float(World::Delta())) {
        const float width = _statusText->PreferredWidth();
        // Once the text has left on the left, it is put a window's width to the right of its
        // start. With a text of 400 and a window of 600, moved goes from 401 to -599.
        if (moved > width) moved -= width + _statusMask->Place().Size().x;             // in again from the right
        place.SetAnchoredPosition({begin.x - moved, begin.y});
        co_await NextFrame;
    }
}

Routine RDMiniMatchBaseObj::runMarker() {
    constexpr double STEP_SEC = 0.5;
    for (;;) {
        co_await Seconds(STEP_SEC);
        // Goes round through the pictures, from the last back to the first; MaxValue must not be
        // 0.
        _progressImage->SetValue((_progressImage->Value() + 1) % _progressImage->MaxValue());
    }
}

// ---- Its end -------------------------------------------------------------------------------------------------------

Routine RDMiniMatchBaseObj::showEnd() {
    constexpr double AFTER = 1;
    constexpr float LARGER = 1.12f;
    constexpr Color GREY = Color::Bytes(110, 110, 120);
    std::array<int, 2> shootout{};
    for (const std::size_t team : {SELF, RIVAL}) {
        const auto& stats = resultInfo.Team(sideOf(team)).teamStats;
        shootout[team] = stats.uPKMatchScore;
        // The final score comes from the statistics and replaces what runMatch has counted from
        // the scorers.
        _endTimeScores[team]->SetText(std::to_string(stats.uScore));
        _PKScores[team]->SetText(std::to_string(shootout[team]));
    }
    // Equal numbers, 0 to 0 among them, mean that no shootout decided the match, and its score
    // stays hidden.
    _PKScoreObj->SetActive(shootout[SELF] != shootout[RIVAL]);
    _statusText->SetText(GetText("TXT_RD__00104"));
    _statusText->Place().SetAnchoredPosition({});
    const bool isWon = MatchDataManager::Current.result == CSDEF::MATCH::RESULT::WIN;
    // Whatever isn't WIN puts the rival in front. With two teams, 1 - winner below is the other
    // one.
    const std::size_t winner = isWon ? SELF : RIVAL;
    Scale(_icons[winner]->Owner(), Way::TO, {.x = LARGER, .y = LARGER}, {.seconds = 0.3, .ease = "easeOutBack"});
    _icons[1 - winner]->getImageObject()->SetColor(GREY);
    Play(isWon ? SoundManager::SE_GC_GHEER2 : SoundManager::SE_GC_EXP1);
    if (isWon) Play(SoundManager::SE_LB_SENSE);
    (isWon ? _resultAnimWin : _resultAnimLose)->SetActive(true);
    co_await Seconds(AFTER);
}
