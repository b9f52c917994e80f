// Which challenges a match has met, by how it went.
#include "client/match/scene/MatchChallenges.h"
#include "tests/client/match/setup/SetupTables.h"

#include "engine/text/Format.h"

#include "gtest/gtest.h"

using namespace MatchDataManager;
using enum CSDEF::MATCH::CHALLENGE_CAT;
using Ids = std::vector<std::uint32_t>;

namespace {

// Fills the challenge table and the result by hand and then asks which IDs are met. The tests
// share startInfo and resultInfo, so Ask() clears the old IDs first.
struct Challenges : SetupTables {
    struct Score { std::uint16_t goals, shootout; };

    // The rows count from 1.
    static void Ask(std::initializer_list<std::tuple<CSDEF::MATCH::CHALLENGE_CAT, int, int, int>> rows) {
        std::string table = "id\tcm_challenge_cat\tnorma_value_1\tnorma_value_2\tnorma_value_3\n";
        startInfo.challengeIds.clear();
        // The position in the list becomes the ID, so the expected lists can be read as row
        // numbers.
        for (std::uint32_t id = 0; const auto& [category, n1, n2, n3] : rows) {
            table += Format("{0}\t{1}\t{2}\t{3}\t{4}\n", ++id, int(category), n1, n2, n3);
            startInfo.challengeIds.push_back(id);
        }
        Qm::MasterDataContainer::Add({{"MasterCmChallenge", MasterTables::table(table)}});
    }
    static Ids MetBy(Score self, Score rival) {
        const auto set = [](SIDE side, Score score) {
            auto& stats = resultInfo.teamResultInfo[std::size_t(side)].teamStats;
            stats.uScore = score.goals, stats.uPKMatchScore = score.shootout;
        };
        set(startInfo.Left(), self), set(startInfo.Right(), rival);
        return MatchScene::CheckChallengeSuccess();
    }

    // Challenges count in this mode; the last test shows modes where they don't.
    Challenges() { SetMatchType({.type = CSDEF::MATCH::TYPE::CHAMP_ROAD, .matchId = 1}); }
};

}    // namespace

TEST_F(Challenges, OfGoalsMostlyNeedAWin) {
    Ask({{GOAL_WIN, 2, 0, 0}, {GOAL_DIFF_WIN, 1, 0, 0}, {GOAL_JUST_WIN, 0, 0, 0}, {LOST_POINT_WIN, 1, 0, 0}, {N_N_FINISHD, 2, 2, 0}, {NO_LOST_POINT_WIN, 0, 0, 0},
         {WIN, 0, 0, 0}, {GOAL, 2, 0, 0}, {LOST_POINT, 2, 0, 0}});
    for (const bool isHome : {true, false}) {
        startInfo.isHome = isHome;
        // 2:2 has no goal difference and two goals against, so rows 2, 4 and 6 fail. Row 3 is met
        // here but not at 3:0, as it wants a difference of exactly 0.
        EXPECT_EQ(MetBy({2, 4}, {2, 3}), (Ids{1, 3, 5, 7, 8, 9})) << "won in the shoot-out";
        // The same score with the shoot-out lost leaves only the rows that don't ask for a win.
        EXPECT_EQ(MetBy({2, 3}, {2, 4}), (Ids{5, 8, 9}));
        EXPECT_EQ(MetBy({3, 0}, {0, 0}), (Ids{1, 2, 4, 6, 7, 8, 9}));
        // Even row 9 fails: three goals against are more than the two it allows.
        EXPECT_EQ(MetBy({0, 0}, {3, 0}), Ids{}) << "a difference below zero reaches no norm";
    }
}

TEST_F(Challenges, OfCardsCountReservesToo) {
    Ask({{RARITY_IN_DECK_COUNT, 4, 2, 0}, {TOTAL_GRADE_OR_LESS_WIN, 20, 0, 0}, {NO_INJURY_WIN, 0, 0, 0}, {NO_WARNING_WALK_OUT, 0, 0, 0}, {SP_SKILL_COUNT, 1, 0, 0}});
    auto& team = startInfo.Team(startInfo.Left());
    team.matchCardList.resize(12);
    // One of the two cards of rarity 4 is the twelfth, a reserve; without it row 1 would count one
    // instead of two.
    team.matchCardList[0].rarity = team.matchCardList[11].rarity = 4;
    // Twelve cards of grade 2 add up to 24, over the limit of 20, so row 2 fails.
    for (auto& card : team.matchCardList) card.grade = 2;
    auto& result = resultInfo.teamResultInfo[std::size_t(startInfo.Left())];
    result.playerStats.resize(2);
    // One yellow card is enough to miss row 4.
    result.playerStats[1].stats.eWarning = CSDEF::PLAYER::WARNING::YELLOW;
    result.teamStats.uSkill = 1;
    EXPECT_EQ(MetBy({1, 0}, {0, 0}), (Ids{1, 3, 5}));
    // Without a win only the skill count is left, so the rarity row needs a win too, though its
    // name doesn't say so.
    EXPECT_EQ(MetBy({0, 0}, {0, 0}), Ids{5});
}

TEST_F(Challenges, CountInTheirModesOnly) {
    Ask({{WIN, 0, 0, 0}});
    // Only the replay number changes; the mode is still the one from the constructor, and the 1:0
    // win would otherwise count.
    Current.replayId = 7;
    EXPECT_EQ(MetBy({1, 0}, {0, 0}), Ids{}) << "seen again";
    Current = {.type = CSDEF::MATCH::TYPE::FRIEND};
    EXPECT_EQ(MetBy({1, 0}, {0, 0}), Ids{});
}
