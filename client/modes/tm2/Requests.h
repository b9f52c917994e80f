// What the cup's screens ask the server, and what they keep of it. Nobody waits for a screen that has gone, and what isn't fresh any
// more is asked for anew. Without a reply the player has been told, and there is what was kept, or nothing.
//
//     const auto ranking = co_await ApiManager::GetRanking(day, isGetAll);
//     for (const auto row : ranking.RankingUsers()) ...
#pragma once

#include "client/modes/tm2/Cup.h"
#include "client/net/CommandResult.h"
#include "client/workdata/nodes/Card.h"

namespace tm2 {

ENUM(REWARD_INDEX, GACHA, RANKING, MATCH, EP)

namespace ApiManager {

using Qm::Net::CommandResult;
using RankingWork = Qm::WorkData::Result::Mode::Tm2::GetRanking::GetRankingWork;
using ReplaysWork = Qm::WorkData::Result::Mode::Tm2::GetReplaySummaryList::GetReplaySummaryListWork;
using HistoryWork = Qm::WorkData::Result::Mode::Tm2::GetUserHistory::GetUserHistoryWork;

// The cup as it is now. The rewards that the reply brings wait until a screen shows them.
Answer<CommandResult> GetNewInfo(bool dispErrorDialog = true);
Routine PlayReward();
bool HasNews();                                        // a reply of an earlier screen still waits
bool IsOutdated();                                     // the server hasn't told when it was asked last

Answer<CommandResult> EnterTaikai(std::uint32_t clubId);
Answer<CommandResult> DoGacha();

enum class May { BE_KEPT, NOT_BE_KEPT };               // a reply that is still fresh serves, too
Answer<RankingWork> GetRanking(std::uint32_t day, bool isGetAll, May may = May::BE_KEPT);       // of the player's club, or of all
Answer<ReplaysWork> GetReplaySummaryList();
Answer<HistoryWork> GetUserHistory();

// Leads to the match, if the reply has come: false otherwise. Its players can be supported afterwards.
Answer<bool> ReplayWatch(std::uint64_t replayId);

}    // namespace ApiManager

// What one screen leaves for the next.
namespace CacheManager {
inline std::uint32_t AddCoinNum = 0;                   // that a match has just brought: the cup's screen counts them up, once
inline REWARD_INDEX RewardIndex{};                     // the page on which the rewards open, once
inline STAGE DispStageDialogRank{};                    // whose ranking is shown next
inline std::uint32_t DispFlagDialogSpecial = 0;        // and what of the special cards, as DialogSpecialObj has it

std::vector<Qm::WorkData::Common::OtherUserWork> TakeWatchedUsers();   // of the replay that was seen just now, home first; once
}    // namespace CacheManager

}    // namespace tm2
