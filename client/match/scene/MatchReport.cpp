#include "client/match/scene/MatchReport.h"

#include "client/framework/dialog/DialogManager.h"
#include "client/match/MatchResume.h"
#include "client/match/setup/EpReward.h"
#include "client/match/setup/MatchQueries.h"
#include "client/match/setup/ResultInfo.h"
#include "client/modes/FriendBattle.h"
#include "client/net/Net.h"
#include "client/net/commands/Match.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/EndMatch.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"

namespace MatchScene {

using namespace MatchDataManager;
using enum CSDEF::MATCH::TYPE;
using EndMatch = Qm::Net::Match::EndMatch;

namespace {

// Where many users play together, each brings one card.
void tellOwnPlayer(EndMatch& report, const TeamResultInfo& team) {
    report.SelfPlayerEpRank = 1;
    if (Current.type != PLAY22 && Current.type != LEGION) return;
    const auto own = std::ranges::find(team.playerStats, Qm::WorkData::Work::User().UserId(), &PlayerResult::userId);
    if (own == team.playerStats.end()) return;
    report.SelfPlayerEp = own->stats.uExcitement;
    report.SelfPlayerEpRank = resultInfo.rankEpStats;
    report.PlayerStats = own->stats;
}

EndMatch fullReport() {
    const auto& self = resultInfo.teamResultInfo[std::size_t(startInfo.Left())];
    const auto& rival = resultInfo.teamResultInfo[std::size_t(startInfo.Right())];
    EndMatch report{.SelfScore = self.teamStats.uScore, .RivalScore = rival.teamStats.uScore, .SelfPkScore = self.teamStats.uPKMatchScore,
                    .RivalPkScore = rival.teamStats.uPKMatchScore, .SelfEp = self.teamStats.uExcitement, .RivalEp = rival.teamStats.uExcitement,
                    .SelfTeamTotalParam = GetParamTotal(startInfo.Left()), .RivalTeamTotalParam = GetParamTotal(startInfo.Right()),
                    .SelfCipherScore = self.teamStats.uCipherScore, .RivalCipherScore = rival.teamStats.uCipherScore,
                    .SelfCipherEp = self.teamStats.uCipherExcitement, .RivalCipherEp = rival.teamStats.uCipherExcitement};
    if (Current.type == TOURNAMENT2) report.MatchPowerGap = GetGap();
    tellOwnPlayer(report, self);
    SetResult({int(report.SelfScore), int(report.SelfPkScore)}, {int(report.RivalScore), int(report.RivalPkScore)});
    return report;
}

}    // namespace

Answer<SceneInfo> ReportEnd(bool isRetired) {
    const bool isFollowMatch = !isRetired && Current.type == FRIEND && FBDataManager::IsFollowMatch;
    const bool isUnknown = Current.type == TUTORIAL || (Current.replayId && !isFollowMatch);                    // to the server
    SceneInfo next = isRetired ? GetNextSceneFromRetired() : GetNextSceneFromEndMatch();
    if (!isRetired) resultInfo.SetInfo();
    if (!isUnknown) {
        // Matches against followed players bring nothing.
        const auto reply = co_await Qm::Net::Request(isRetired || isFollowMatch ? EndMatch{.Retired = true} : fullReport());
        if (!reply.HasError) match::MatchResume::Clear(), Current.isResume = false;
    }
    if (isRetired || !Qm::WorkData::Work::Result().EndMatch().IsEmptyResultError()) co_return next;
    co_await Qm::DialogManager::Instance()->Tell("TXT_NB__00090", "TXT_NB__00091");
    co_return GetNextSceneFromRetired();
}

}    // namespace MatchScene
