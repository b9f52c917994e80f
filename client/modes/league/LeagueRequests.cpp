/*
 * Loads the league of the chosen kind and keeps copies of what its screens read afterwards. Fetch
 * takes one of three ways by LeagueType; each requests the league's data, empties the copies of
 * the last time, makes sure that the league can be shown, and claims a reward if one is due. A
 * false from an inner step is handed up, and no further request goes out. Rankings or rewards that
 * come back with an error don't count as a failure: their copies just stay empty.
 */
#include "client/modes/league/LeagueRequests.h"

#include "client/deck/OtherDecks.h"
#include "client/framework/StartingOver.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/SpinnerManager.h"
#include "client/modes/league/SectionLeague.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/Roots.h"

using namespace Qm;
using Net::CommandResult;
using WorkData::Work;

namespace LeagueDataManager {

namespace Commands = Net::Mode;
namespace SpLeague2WorkEx = menu::league::SpLeague2WorkEx;

using CSDEF::LEAGUE::CAT, CSDEF::LEAGUE::CARD_RANKING_CAT;

namespace {

// The three getters call it only once their first reply has come without an error, so a failed
// request leaves the screen its former data.
void initParam() {
    _targetLeagueCategory = CAT::NONE;
    _userRankingWork = {};
    _userCardRankingWork.clear();
    _receiveRewardWork = {};
    _receiveSpLeague2RewardWork = {};
    OtherUserDeckWork = {};
}

// Exists for its initialiser, which joins the reset at program start. The three flags are cleared
// here and not in initParam, because the getters still read IsReLoad after calling that.
[[maybe_unused]] const bool JOINED = StartingOver::Join(StartingOver::HELD, [] {
    initParam();
    IsReLoad = IsShowPrevResult = IsShowResultAnime = false;
});

// Called only with a reward that has really come, so that the film is never announced without its
// content.
void stage(auto& kept, const auto& received) {
    kept = DeepCopy(received);
    IsShowPrevResult = IsShowResultAnime = true;
}

// False only if the league can no longer be shown. After an error the category simply has no entry
// in the map.
Answer<bool> getCardRanking(bool isLast, CARD_RANKING_CAT by) {
    const CommandResult reply = isLast ? co_await Net::Request(Commands::League::GetPrevCardRanking{.LeagueCardRankingCat = int(by)})
                                       : co_await Net::Request(Commands::League::GetCardRanking{.LeagueCardRankingCat = int(by)});
    if (!co_await IsOpen()) co_return false;
    const auto result = Work::Result().Mode().League();
    const auto cards = isLast ? result.GetPrevCardRanking().CardRanking() : result.GetCardRanking().CardRanking();
    if (!reply.HasError && cards.begin() != cards.end()) _userCardRankingWork[by] = DeepCopy(cards);       // none before the first match
    co_return true;
}

// Without its rankings the league can be shown, too. On trial and in the open league there are none.
Answer<bool> getRankings() {
    const LeagueDataWork shown;
    const bool isLast = shown.IsLastResult, isGp = shown.LeagueCat == CAT::GP;
    // A grand prix passes in any division, the normal league in all but the trial one. Everything
    // else is done here without a request, which counts as success.
    if (!isGp && (shown.LeagueCat != CAT::NORMAL || shown.Div == CSDEF::LEAGUE::DIV::TRIAL)) co_return true;
    const CommandResult reply = isLast ? co_await Net::Request(Commands::League::GetPrevUserRanking{}) : co_await Net::Request(Commands::League::GetUserRanking{});
    if (!co_await IsOpen()) co_return false;
    const auto result = Work::Result().Mode().League();
    if (!reply.HasError) _userRankingWork = DeepCopy(isLast ? result.GetPrevUserRanking().UserRanking() : result.GetUserRanking().UserRanking());
    // The conditions stop at the first false: if the league closes while the scorers are fetched,
    // the assists aren't requested any more.
    co_return !isGp || (co_await getCardRanking(isLast, CARD_RANKING_CAT::SCORER) && co_await getCardRanking(isLast, CARD_RANKING_CAT::ASSIST));
}

Answer<bool> getLeagueData() {
    const CommandResult reply = co_await Net::Request(Commands::League::GetLeagueData{.NextSecNo = Work::Mode().League().NextSecNo()});
    if (reply.HasError) co_return false;
    initParam();
    if (!co_await IsOpen() || !co_await getRankings()) co_return false;
    const LeagueDataWork shown;
    _targetLeagueCategory = IsDefined(shown.LeagueCat) ? shown.LeagueCat : CAT::NORMAL;    // a new kind looks like the usual one
    // Has to come before the question of the reward, and marks all finished sections as seen at
    // once.
    if (IsReLoad) setLeagueFlags(shown.LeagueNo, menu::league::SectionLeague::Read().FinishedSecNos());
    const auto last = Work::Mode().League().LastResult();
    // A reward is claimed only for a past result that has a rank, isn't claimed yet and whose
    // matches have all been seen. Claiming sooner would give the result away through the film.
    // Rank 0 means that there is nothing to claim.
    if (!shown.IsLastResult || last.IsReceived() || !last.Rank() || !(IsReLoad || checkAllShowMatch())) co_return true;
    const CommandResult reward = co_await Net::Request(Commands::League::ReceiveReward{});
    if (!reward.HasError) stage(_receiveRewardWork, Work::Result().Mode().League().ReceiveReward());
    co_return co_await IsOpen();
}

Answer<bool> getSpLeagueData() {
    const CommandResult reply = co_await Net::Request(Commands::SpLeague::GetLeagueData{.NextSecNo = SpLeagueWork().NextSecNo});
    if (reply.HasError) co_return false;
    initParam();
    if (!co_await IsOpen()) co_return false;
    const auto league = SpLeagueWork();
    if (IsReLoad) setLeagueShownFlags(league.LeagueId, menu::league::SectionLeague::Read().FinishedSecNos());
    // The same rule as in the normal league, but here the season's own state tells that it is
    // over.
    if (league.State != menu::league::State::FINISHED || league.IsRewardReceived || !league.Rank || !(IsReLoad || isAllMatchShown())) co_return true;
    const CommandResult reward = co_await Net::Request(Commands::SpLeague::ReceiveReward{});
    if (!reward.HasError) stage(_receiveRewardWork, Work::Result().Mode().SpLeague().ReceiveReward());
    co_return co_await IsOpen();
}

// The reward of one day at a time.
Answer<bool> getSpLeague2Data(std::uint32_t targetDay) {
    const CommandResult reply = co_await Net::Request(Commands::SpLeague2::GetLeagueData{});
    if (reply.HasError) co_return false;
    initParam();
    // Precedes the search for a reward below, so that the results of the given day already count
    // as seen there.
    if (targetDay) setLeagueShownFlags(SpLeagueWork().LeagueId, SpLeague2WorkEx::ShowFlagIndicesAllElapsed(targetDay));
    if (!co_await IsOpen()) co_return false;
    // With day 3 given, only day 3 is tried; if it has nothing to claim, day becomes 4 and the
    // search ends. With 0 given, it runs from day 1 to the last day and stops at the first one
    // that can be claimed. Later ones wait for the next fetch.
    const std::uint32_t end = targetDay ? targetDay : SpLeague2WorkEx::LastDay();
    std::uint32_t day = targetDay ? targetDay : 1;
    while (day <= end && !SpLeague2WorkEx::CanReceiveReward(day)) ++day;
    if (day > end) co_return true;
    const CommandResult reward = co_await Net::Request(Commands::SpLeague2::ReceiveReward{.Day = day});
    if (!reward.HasError) stage(_receiveSpLeague2RewardWork, Work::Result().Mode().SpLeague2().ReceiveReward());
    co_return co_await IsOpen();
}

// A kind that is none of the three gives false without a request.
Answer<bool> fetchShown(std::uint32_t targetDay) {
    if (LeagueType == ::LeagueType::League) co_return co_await getLeagueData();
    if (LeagueType == ::LeagueType::SpLeague) co_return co_await getSpLeagueData();
    co_return LeagueType == ::LeagueType::SpLeague2 && co_await getSpLeague2Data(targetDay);
}

}    // namespace

// Without an answer the screen keeps what it has, and the results of later days stay covered.
Answer<bool> Fetch(std::uint32_t targetDay) {
    const bool isFetched = co_await fetchShown(targetDay);
    // Cleared after a failure, too: the wish to see everything counts for one fetch only.
    IsReLoad = false;
    co_return isFetched;
}

// True means closed. The four states listed are the ones in which the league can be shown, so a
// state that is added later counts as closed until it is entered here.
bool isSrvLeagueAccessible() {
    using enum CSDEF::LEAGUE::STATE;
    const auto state = Work::Mode().League().LeagueState();
    return state != READY && state != IN_PLAY && state != LAST_SEC_FINISHED && state != FINISHED;
}

// The list differs from that of the normal league: INIT can be shown here, LAST_SEC_FINISHED
// can't.
bool isSrvSpLeagueAccessible() {
    using enum menu::league::State;
    const auto state = SpLeagueWork().State;
    return state != INIT && state != READY && state != IN_PLAY && state != FINISHED;
}

// On false the way home has already been requested, so callers have to stop and must not ask for
// another scene.
Answer<bool> IsOpen() {
    if (!(LeagueType == ::LeagueType::League ? isSrvLeagueAccessible() : isSrvSpLeagueAccessible())) co_return true;
    // Held until the function returns, and so for as long as the dialog is open.
    const auto room = SpinnerManager::MakeRoom();
    co_await DialogManager::Instance()->Ask({.message = TextResources::GetText("TXT_LB__00051"), .height = 300});
    SceneManager::Instance()->RequestScene(SceneManager::Action::Reset, SceneNames::kHome);
    co_return false;
}

}    // namespace LeagueDataManager
