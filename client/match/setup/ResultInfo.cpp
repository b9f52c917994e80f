/*
 * Turns the statistics of a match into scores, player rows, places and scorers for both teams, and
 * keeps what the server has reported. SetInfo() fetches the statistics and passes them to the
 * other SetInfo, which matches them by index with the teams in startInfo, so that must still
 * describe the same match. KeepReported raises IsTelling, and GoOn lowers it.
 */
#include "client/match/setup/ResultInfo.h"

#include "client/framework/StartingOver.h"
#include "client/framework/text/TextResources.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchStats.h"
#include "client/net/Net.h"
#include "client/net/commands/Systems.h"

namespace MatchDataManager {

namespace {

// Who has as many points shares a place, and the next one comes after all of them. Before anybody has some there are no places.
void rank(std::vector<PlayerResult>& players) {
    const auto hasMore = [](std::uint32_t points) { return [=](auto& player) { return player.stats.uExcitement > points; }; };
    if (std::ranges::none_of(players, hasMore(0))) return;
    // Points of 30, 20, 20 and 10 give the places 1, 2, 2 and 4.
    for (auto& player : players) player.rankEp = 1 + std::uint32_t(std::ranges::count_if(players, hasMore(player.stats.uExcitement)));
}

std::optional<ScoredPlayer> scorerOf(const DravoInterface::ScoredPlayer& goal, const TeamInfo& team) {
    using enum CSDEF::MATCH::HALF;
    constexpr int HALF_TIME = 45, FULL_TIME = 90;
    // The low byte holds the minutes, the bits above it seconds, which are rounded up: 12 minutes
    // and 30 seconds give 12 + 89 / 60 = 13, while 12 and 0 stay 12.
    const int minute = (goal.uMinutes & 0xFF) + ((goal.uMinutes >> 8) + 59) / 60;
    ScoredPlayer scorer{.time = minute};
    switch (goal.uHalf) {
        case FIRST: case SECOND: break;
        // Minute 47 becomes 45 with 2 added.
        case FIRST_ADDITIONAL: scorer.time = HALF_TIME, scorer.timeAdd = minute - HALF_TIME; break;
        case SECOND_ADDITIONAL: scorer.time = FULL_TIME, scorer.timeAdd = minute - FULL_TIME; break;
        // SetInfo goes through all SCORE_MAX entries and leaves out those that come back empty.
        default: return std::nullopt;
    }
    const bool isKnown = goal.nPlayerNo >= 0 && goal.nPlayerNo < std::ssize(team.matchCardList);    // own goals have nobody
    scorer.playerName = isKnown ? team.matchCardList[std::size_t(goal.nPlayerNo)].nameShort : Qm::TextResources::GetText("TXT_NB__00051");
    return scorer;
}

}    // namespace

void ResultInfo::SetInfo() {
    *this = {};
    const auto& stats = match::MatchCommon::Common().Stats;
    if (!stats) return;
    SetInfo(stats->Stats);
    // Has to follow the call above, which empties the whole object first.
    rankEpStats = std::uint32_t(stats->PlayerExcitementPointRanking);
}

void ResultInfo::SetInfo(const DravoInterface::drvResultData& result) {
    using namespace DravoInterface;
    *this = {};
    matchEndEvent = result.matchEndEvent;
    for (std::size_t side = 0; side < teamResultInfo.size(); ++side) {
        auto& info = teamResultInfo[side];
        const auto& team = startInfo.teamInfo[side];
        info.teamStats = result.GetTeamStats(int(side));
        // uScore includes the goals of the shoot-out: 5 with 4 of them leave 1. The players'
        // scores are treated alike below.
        info.teamStats.uScore = std::uint16_t(info.teamStats.uScore - info.teamStats.uPKMatchScore);
        for (std::size_t no = 0; no < std::min<std::size_t>(team.matchCardList.size(), MEMBER_MAX); ++no) {
            const auto& card = team.matchCardList[no];
            const auto& stats = result.GetPlayerStats(int(side), int(no));
            info.playerStats.push_back({.userId = card.userId, .cardId = card.cardId, .isKira = card.isKira, .role = card.posRole, .role4 = card.role4Card,
                                        .score = stats.uScore - stats.uPKMatchScore, .stats = stats});
        }
        rank(info.playerStats);
        for (int goal = 0; goal < SCORE_MAX; ++goal)
            if (auto scorer = scorerOf(result.GetScoredPlayer(int(side), goal), team)) info.scoredPlayer.push_back(std::move(*scorer));
    }
}

// Only the initialiser matters: it registers, at program start, what empties the report.
[[maybe_unused]] const bool JOINED = Qm::StartingOver::JoinAccount([] { reported = {}; });

void KeepReported() {
    // Copies, so that what is told stays as it was while the work data goes on changing.
    reported = {Qm::WorkData::Work::Before().Copy(), Qm::WorkData::Work::Instance().Copy()};
    IsTelling = true;
}

void GoOn() {
    // The exchange lowers the flag at once, so a second call sends nothing.
    if (std::exchange(IsTelling, false)) Qm::Net::Request(Qm::Net::Systems::SyncTime{}, {}, true, false);       // what the player does next would be refused meanwhile
}

CSDEF::MATCH::RESULT CompareScores(Score self, Score rival) {
    using enum CSDEF::MATCH::RESULT;
    // Pairs compare their first parts first, so the shoot-out decides only between equal scores: 1
    // with 4 beats 1 with 3, but loses to 2 with 0.
    const auto order = std::pair(self.score, self.shootout) <=> std::pair(rival.score, rival.shootout);
    return order > 0 ? WIN : order < 0 ? LOSE : DRAW;
}

}    // namespace MatchDataManager
