/*
 * Judges a played match against its goals, from the start and result information.
 * CheckChallengeSuccess looks up every challenge id of the match through the current mode and
 * keeps those that isMet accepts. isMet goes through two switches: the first settles the
 * categories that hold whatever the outcome, the second is reached after a win. IsMissionClear
 * stands apart and reads the running playback's statistics.
 */
#include "client/match/scene/MatchChallenges.h"

#include "client/common/cards/CardFilter.h"
#include "client/deck/FormationDataManager.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchStats.h"

#include <numeric>

namespace MatchScene {

using namespace MatchDataManager;
using CSDEF::MATCH::CHALLENGE_CAT;

namespace {

bool isMet(const Challenge& challenge) {
    using enum CSDEF::CARD::ROLE4;
    const auto& self = resultInfo.Team(startInfo.Left());
    const auto& stats = self.teamStats;
    const auto& rival = resultInfo.Team(startInfo.Right()).teamStats;
    const auto& team = startInfo.Team(startInfo.Left());
    const int goals = stats.uScore, lost = rival.uScore;
    // The shoot-out counts towards the win but not towards goals and lost. After 1:1 and a
    // shoot-out, GOAL_DIFF_WIN sees a difference of 0.
    const bool isWon = CompareScores({goals, stats.uPKMatchScore}, {lost, rival.uPKMatchScore}) == CSDEF::MATCH::RESULT::WIN;
    // What the three norms mean depends on the category: n1 can be a number of goals, a rarity, a
    // group of cards or the size of a line.
    const auto& [n1, n2, n3] = challenge.norms;

    const auto isOfGroup = [group = std::uint32_t(n1)](std::uint32_t card) { return Qm::CardUtil::IsCorrespondingFilterTarget(card, group); };
    const auto cards = [&](auto counts) { return std::ranges::count_if(team.matchCardList, counts); };
    const auto line = [&](CSDEF::CARD::ROLE4 role) { return std::int64_t(FormationDataManager::getFormationSystem(team.formationId)[role]); };
    switch (challenge.category) {
        using enum CHALLENGE_CAT;
        case NONE: return false;
        case N_N_FINISHD: return goals == n1 && lost == n2;
        case SHOOT_COUNT: return stats.uShoot >= n1;
        case PASS_CIT_COUNT: return stats.uPasscut >= n1;
        case SP_SKILL_COUNT: return stats.uSkill >= n1;
        case GOAL: return goals >= n1;
        case LOST_POINT: return lost <= n1;
        // A new category that should hold without a win needs its case above this line; from here
        // on, anything but a win has failed.
        default: if (!isWon) return false;
    }
    switch (challenge.category) {                      // the others need a win
        using enum CHALLENGE_CAT;
        case GOAL_WIN: return goals >= n1;
        case GOAL_DIFF_WIN: return goals - lost >= n1;
        case GOAL_JUST_WIN: return goals - lost == n1;
        case LOST_POINT_WIN: return lost <= n1;
        case NO_LOST_POINT_WIN: return lost == 0;
        // n1 is the rarity and n2 the number of cards: with norms 5 and 3, three or more cards of
        // rarity 5 are enough.
        case RARITY_IN_DECK_COUNT: return cards([&](auto& card) { return card.rarity == n1; }) >= n2;
        case SERIES_IN_DECK_COUNT: case TYPE_IN_DECK_COUNT_WIN: return cards([&](auto& card) { return isOfGroup(card.cardId); }) >= n2;
        // Lines must match exactly; a back line of five doesn't meet a norm of four.
        case BACK_FORMATION_WIN: return line(DF) == n1;
        case TOP_FORMATION_WIN: return line(FW) == n1;
        case FORMATION_WIN: return line(DF) == n1 && line(MF) == n2 && line(FW) == n3;
        case TOTAL_GRADE_OR_LESS_WIN:
            return std::accumulate(team.matchCardList.begin(), team.matchCardList.end(), std::int64_t(), [](auto sum, auto& card) { return sum + card.grade; }) <= n1;
        // With no player statistics at all this holds, as does the check for warnings below.
        case NO_INJURY_WIN: return std::ranges::all_of(self.playerStats, [](auto& player) { return int(player.stats.eInjury) == 0; });
        case NO_WARNING_WALK_OUT: return std::ranges::all_of(self.playerStats, [](auto& player) { return int(player.stats.eWarning) == 0; });
        case EP_RATE_ON_WIN: return stats.uExcitement >= n1;
        case TYPE_IN_DECK_SKILL_COUNT: {
            // Adds up the skills of the players whose card belongs to group n1. Two such players
            // with 2 and 1 skills meet an n2 of 3; the skills of others don't count.
            std::int64_t skills = 0;
            for (auto& player : self.playerStats) if (isOfGroup(player.cardId)) skills += player.stats.uSkill;
            return skills >= n2;
        }
        // A category that neither switch names is met by the win alone.
        default: return true;
    }
}

}    // namespace

bool IsMissionClear() {
    const auto& stats = match::MatchCommon::Common().Stats;
    return stats && stats->Stats.matchEndEvent.bAchieved;
}

std::vector<std::uint32_t> CheckChallengeSuccess() {
    std::vector<std::uint32_t> met;
    const auto find = CurrentMode().challenge;
    // Replays meet nothing, nor do modes that have no lookup for challenges.
    if (Current.replayId || !find) return met;
    for (const auto id : startInfo.challengeIds)
        if (const auto challenge = find(id); challenge && isMet(*challenge)) met.push_back(id);
    return met;
}

}    // namespace MatchScene
