/*
 * Reports the end of a match to the server and decides which scene comes next. ReportEnd waits for
 * Report and then asks for the scene; Report sorts out what needs no sending, sends a short notice
 * for matches that were given up or played for fun, and otherwise the full report. Both go through
 * sendForCertain, which repeats until the request succeeds or the player gives up. The result is
 * kept after a full report has got through, not before.
 */
#include "client/match/scene/MatchReport.h"

#include "client/framework/dialog/DialogManager.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/SpinnerManager.h"
#include "client/match/MatchResume.h"
#include "client/match/scene/MatchChallenges.h"
#include "client/match/setup/EpReward.h"
#include "client/match/setup/MatchQueries.h"
#include "client/match/setup/ResultInfo.h"
#include "client/net/Net.h"
#include "client/net/commands/Match.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/EndMatch.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"

namespace MatchScene {

using namespace MatchDataManager;
using Qm::DialogManager, Qm::SceneManager, Qm::TextResources::GetText;
using EndMatch = Qm::Net::Match::EndMatch;

namespace {

// Where many users play together, each brings one card.
void tellOwnPlayer(EndMatch& report, const TeamResultInfo& team) {
    // Rank 1 stands where one user has the whole team, and also if the user's own player isn't
    // found; his points and statistics then stay unset.
    report.SelfPlayerEpRank = 1;
    if (!CurrentMode().bringsOneCard) return;
    const auto own = std::ranges::find(team.playerStats, Qm::WorkData::Work::User().UserId(), &PlayerResult::userId);
    if (own == team.playerStats.end()) return;
    report.SelfPlayerEp = own->stats.uExcitement;
    report.SelfPlayerEpRank = resultInfo.rankEpStats;
    report.PlayerStats = own->stats;
}

EndMatch fullReport(const MatchEnding& ending) {
    const auto& self = resultInfo.Team(startInfo.Left());
    const auto& rival = resultInfo.Team(startInfo.Right());
    EndMatch report{.SelfScore = self.teamStats.uScore, .RivalScore = rival.teamStats.uScore, .SelfPkScore = self.teamStats.uPKMatchScore,
                    .RivalPkScore = rival.teamStats.uPKMatchScore, .SelfEp = self.teamStats.uExcitement, .RivalEp = rival.teamStats.uExcitement,
                    .SelfTeamTotalParam = GetParamTotal(startInfo.Left()), .RivalTeamTotalParam = GetParamTotal(startInfo.Right()),
                    .IsSelfVsChallengeCleared = ending.isVsChallengeClearedSelf, .IsRivalVsChallengeCleared = ending.isVsChallengeClearedRival,
                    .SelfCipherScore = self.teamStats.uCipherScore, .RivalCipherScore = rival.teamStats.uCipherScore,
                    .SelfCipherEp = self.teamStats.uCipherExcitement, .RivalCipherEp = rival.teamStats.uCipherExcitement,
                    .IsMatchEndCondAchieved = resultInfo.matchEndEvent.bAchieved != 0, .MatchEndSecs = resultInfo.matchEndEvent.uMatchEndReqSecond,
                    .ChallengeClearIds = CheckChallengeSuccess()};
    // The hook may be empty; the report then goes without the start data.
    if (GetDebugMatchDataJson) report.StartMatchConf = GetDebugMatchDataJson();
    // The mode adds its part after the common fields and before tellOwnPlayer, which sets the rank
    // anew in any case.
    if (const auto add = CurrentMode().addToReport) add(report);
    tellOwnPlayer(report, self);
    return report;
}

Answer<bool> send(EndMatch report) {
    // Taken before the first wait and held until the routine ends, so the spinner also covers the
    // wait for Idle.
    const auto spinner = Qm::SpinnerManager::Take();
    co_await Qm::Net::Idle();
    co_return !(co_await Qm::Net::Request(report)).HasError;
}

// False if the player gives up. Nothing is lost by that: the match goes on when the game starts again.
Answer<bool> sendForCertain(EndMatch report) {
    // Each round sends a copy, so the same report goes out again after a failure.
    while (!co_await send(report)) {
        if (!SceneManager::Instance()->IsSettled()) co_return false;           // he is on his way out already
        const int answer = co_await DialogManager::Instance()->Ask({.message = GetText("TXT_MATCH__REPORT_FAILED"), .templ = DialogManager::TemplateType::NoYes,
                                                                    .title = GetText("TXT_MATCH__REPORT_FAILED_TITLE")});
        // Any answer but 1 gives up, and Current.isResume then stays as it was.
        if (answer != 1) co_return false;
    }
    if (report.Retired) match::MatchResume::Clear();    // else it stays until the next match: who stops at its result comes back there
    Current.isResume = false;
    co_return true;
}

}    // namespace

Answer<SceneInfo> Report(MatchEnding ending) {
    const MatchMode& mode = CurrentMode();
    if (!startInfo.startMatchWork && !mode.isLesson) co_return SceneInfo{Qm::SceneNames::kHome, SceneManager::Action::Reset};    // it was only shown
    // Chosen before anything is sent. The exits below return it, except when the player stops
    // sending a full report or the server answers with a result error; those go where a retired
    // match goes.
    const SceneInfo next = ending.isRetired ? GetNextSceneFromRetired() : GetNextSceneFromEndMatch();
    // A match that was given up doesn't count as played for fun, even in such a mode.
    const bool isForFun = !ending.isRetired && mode.isForFun();
    // Lessons are not sent at all, and replays just when they were for fun.
    if (mode.isLesson || (Current.replayId && !isForFun)) co_return next;
    if (ending.isRetired || isForFun) {
        if (ending.hasFailed) co_await DialogManager::Instance()->Ask({.message = GetText("TXT_MATCH__FAILED"), .title = GetText("TXT_MATCH__FAILED_TITLE")});
        // The answer isn't looked at: whether or not the notice got through, the player goes on to
        // the same scene.
        co_await sendForCertain({.Retired = true});
        co_return next;
    }
    // The hook runs before fullReport gathers the results.
    if (BeforeReport) BeforeReport();
    IsTelling = false;                                 // that was the match before
    // Kept beyond the sending, because the scores stored below are taken from what was reported.
    const EndMatch told = fullReport(ending);
    if (!co_await sendForCertain(told)) co_return GetNextSceneFromRetired();
    KeepReported();
    SetResult({int(told.SelfScore), int(told.SelfPkScore)}, {int(told.RivalScore), int(told.RivalPkScore)});
    // A request can succeed and still bring back an error about the result. The player is told,
    // and the report isn't sent again.
    if (!Qm::WorkData::Work::Result().EndMatch().IsEmptyResultError()) co_return next;
    co_await DialogManager::Instance()->Ask({.message = GetText("TXT_NB__00091"), .title = GetText("TXT_NB__00090"),
                                             .option = {.valign = true, .leftalign = true, .isTournament = mode.isTournament}});
    co_return GetNextSceneFromRetired();
}

Routine ReportEnd(MatchEnding ending) {
    const SceneInfo next = co_await Report(ending);
    // During the waits the player may have set off for another scene; asking for this one as well
    // would cut across that.
    if (SceneManager::Instance()->IsSettled()) SceneManager::Instance()->RequestScene(next.Action, next.Name);
}

}    // namespace MatchScene
