/*
 * Sends the cup's commands to the server and keeps copies of the replies in one shared store, from
 * which later screens are served. Lists come from the store while they are fresh; a failed request
 * leaves what was there. Starting a replay marks it as watched, which freezes the replay list
 * until the mark is taken or another cup is set out for. The whole store is emptied when the game
 * starts over or the account changes.
 */
#include "client/modes/tm2/Requests.h"

#include "client/framework/StartingOver.h"
#include "client/match/MatchDataManager.h"
#include "client/modes/common/AfterMatch.h"
#include "client/modes/common/Watching.h"
#include "client/net/HxTime.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"

using namespace Qm;
using WorkData::DeepCopy, WorkData::Work;
namespace Send = Net::Mode::Tm2;

namespace tm2 {

namespace {

// A reply, and when it came. Later ones don't change it.
template <class T>
struct Kept {
    T work;
    DateTime at;

    // Nothing kept is never fresh, and with a cache time of 0 seconds a reply is already stale
    // when it arrives.
    bool IsFresh() const { return work.Exists() && HxTime::GetNowJST().SecondsSince(at) < Work::Mode().Tm2().RankAndReplayListCacheSec(); }
    void Keep(const T& reply) { *this = {DeepCopy(reply), HxTime::GetNowJST()}; }
};

struct Replies {
    WorkData::Result::Mode::Tm2::GetNewInfo::GetNewInfoWork news;
    bool isOutdated = false;
    // The cup and edition are part of the key, so rankings of several cups can lie side by side
    // without being mixed up.
    std::map<std::tuple<std::uint32_t, std::uint32_t, std::uint32_t, bool>, Kept<ApiManager::RankingWork>> rankings;    // by cup, edition, day, of all
    Kept<ApiManager::ReplaysWork> replays;
    std::uint64_t watched = 0;                         // the replay that was begun last
};
Replies kept;

void forget() {
    kept = {};
    CacheManager::AddCoinNum = 0;
    CacheManager::RewardIndex = {};
}
// Initialising this constant is what registers forget, before any screen runs. The value itself
// isn't read.
[[maybe_unused]] const bool JOINED = StartingOver::Join(StartingOver::SHOWN, forget) && StartingOver::JoinAccount(forget);

// Polls and what the player does may meet.
template <class T>
Answer<Net::CommandResult> send(T command, bool dispErrorDialog = true) {
    // Each command sent through here is stamped with the current cup and edition, so its type
    // needs both TmId and TmNo.
    const auto taikai = DataManager::GetModeWork();
    command.TmId = taikai.TmId(), command.TmNo = taikai.TmNo();
    return Net::RequestInTurn(command, true, dispErrorDialog);
}

}    // namespace

// ---- News ----------------------------------------------------------------------------------------------------------

Answer<Net::CommandResult> ApiManager::GetNewInfo(bool dispErrorDialog) {
    const Net::CommandResult reply = co_await send(Send::GetNewInfo{}, dispErrorDialog);
    // After an error the news of an earlier reply stay, and only the flag tells that they may be
    // old.
    kept.isOutdated = reply.HasError;
    if (!reply.HasError) kept.news = DeepCopy(Work::Result().Mode().Tm2().GetNewInfo());
    co_return reply;
}

bool ApiManager::HasNews() { return kept.news.Exists(); }
bool ApiManager::IsOutdated() { return kept.isOutdated; }

// The news are taken out of the store before the wait, so HasNews() is false at once and a second
// call can't show the same rewards again.
Routine ApiManager::PlayReward() { co_await AfterMatch::ShowRewards(std::exchange(kept.news, {}).RewardPopups(), true, true); }

// ---- What the player does ------------------------------------------------------------------------------------------

Answer<Net::CommandResult> ApiManager::EnterTaikai(std::uint32_t clubId) { return send(Send::EnterTaikai{.ClubId = clubId}); }
Answer<Net::CommandResult> ApiManager::DoGacha() { return send(Send::DoGacha{}); }

Answer<bool> ApiManager::ReplayWatch(std::uint64_t replayId) {
    const Net::CommandResult reply = co_await send(Send::ReplayMatch{.MatchReplayId = replayId});
    if (reply.HasError) co_return false;
    // Marked only after the server has agreed. From here on GetReplaySummaryList() hands out the
    // kept list whatever its age, until TakeWatchedUsers() clears the mark.
    kept.watched = replayId;
    Watching::GoToReplay({.type = CSDEF::MATCH::TYPE::TOURNAMENT2, .replayId = replayId});
    co_return true;
}

// ---- Lists ---------------------------------------------------------------------------------------------------------

Answer<ApiManager::RankingWork> ApiManager::GetRanking(std::uint32_t day, bool isGetAll, May may) {
    const auto taikai = DataManager::GetModeWork();
    // Made before the wait, so that the reply is filed under the day and cup it was asked for,
    // even if the current cup changes meanwhile.
    const auto place = std::tuple(std::uint32_t(taikai.TmId()), std::uint32_t(taikai.TmNo()), day, isGetAll);
    if (may == May::BE_KEPT && kept.rankings[place].IsFresh()) co_return kept.rankings[place].work;
    const Net::CommandResult reply = co_await send(Send::GetRanking{.PageNo = 1, .TmDay = day, .Stage = CSDEF::TM2::STAGE::FINAL, .IsGetAll = isGetAll});
    if (!reply.HasError) kept.rankings[place].Keep(Work::Result().Mode().Tm2().GetRanking());
    // After an error this is the older reply, even a stale one, or an empty work that the index
    // has just created. The entry is looked up again after the wait rather than held by reference,
    // since forget() may have emptied the map.
    co_return kept.rankings[place].work;
}

// While a match of the list is watched it stays as it is, so that its players can be found in it.
Answer<ApiManager::ReplaysWork> ApiManager::GetReplaySummaryList() {
    if (kept.watched || kept.replays.IsFresh()) co_return kept.replays.work;
    const Net::CommandResult reply = co_await send(Send::GetReplaySummaryList{});
    if (!reply.HasError) kept.replays.Keep(Work::Result().Mode().Tm2().GetReplaySummaryList());
    co_return kept.replays.work;
}

// Asked for anew each time and not bound to one cup, so it bypasses send() and the store.
Answer<ApiManager::HistoryWork> ApiManager::GetUserHistory() {
    const Net::CommandResult reply = co_await Net::RequestInTurn(Send::GetUserHistory{});
    if (reply.HasError) co_return {};
    co_return DeepCopy(Work::Result().Mode().Tm2().GetUserHistory());
}

// ---- What one screen leaves for the next ---------------------------------------------------------------------------

std::vector<WorkData::Common::OtherUserWork> CacheManager::TakeWatchedUsers() {
    // Taking the mark also lets the replay list be refreshed again. A second call finds 0 and
    // returns nobody.
    const auto watched = std::exchange(kept.watched, 0);
    if (!watched) return {};
    const auto& lists = kept.replays.work;
    std::vector<WorkData::Result::Mode::Tm2::GetReplaySummaryList::ReplaySummaryWork> all;
    for (const auto& list : {lists.BestEpReplaySummaryList(), lists.NewReplaySummaryList()})
        for (const auto replay : list) all.push_back(replay);
    // The top user's replay stands outside both lists, so it is added by hand, or its players
    // wouldn't be found.
    all.push_back(lists.TopUserReplay());
    const auto found = std::ranges::find(all, watched, [](auto& replay) { return std::uint64_t(replay.MatchReplayId()); });
    if (found == all.end()) return {};
    return {found->HomeUser().User(), found->AwayUser().User()};
}

void DataManager::SetOutFor(std::uint32_t tmId) {
    Id = tmId;
    // Replays are kept without a cup in their key, so they must go when the cup changes. The
    // rankings may stay, since theirs has one.
    kept.replays = {}, kept.watched = 0;
}

}    // namespace tm2
