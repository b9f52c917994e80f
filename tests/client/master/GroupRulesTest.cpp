/*
 * Checks rules that work on groups of rows: which reward comes next, which rows a campaign puts in
 * place of the usual ones, and how cells with JSON, texts and colours are read. Each test writes
 * the tables it needs and asks the helpers by group id, comparing the ids of the rows they pick.
 * Unknown groups, missing tables and broken cells are part of the cases and must give empty or
 * default results.
 */
#include "client/master/Challenges.h"
#include "client/master/ExMasterLeagueTeam.h"
#include "client/master/MasterDataUtil.h"
#include "client/master/RewardGroups.h"
#include "client/master/tables/Gacha.h"
#include "client/master/tables/Match.h"
#include "client/master/tables/Stage.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Common.h"
#include "tests/client/master/MasterTables.h"

using Qm::MasterData;

namespace {

struct GroupRules : MasterTables {};

TEST_F(GroupRules, PointsLeadToTheNextReward) {
    // Rows of type 1 are given once, at their start. For type 2 the floor is where the loop begins
    // and the start is its step: row 3 is due at 100, 150, 200 and so on.
    use("MasterReward", "id\treward_group_id\treward_rtype\treward_range_start\treward_range_end\treward_range_loop_floor\n"
                        "1\t1\t1\t300\t0\t0\n2\t1\t1\t150\t0\t0\n3\t1\t2\t50\t0\t100\n"
                        "4\t2\t2\t0\t0\t100\n5\t3\t1\t1\t3\t0\n6\t3\t1\t4\t9\t0\n7\t3\t1\t1\t3\t0\n");
    struct Case { std::uint32_t group; std::uint64_t points; int reward, rest; };
    // At 120 points rows 2 and 3 are both due at 150, and the single reward is named, 30 away. At
    // 150 that one is behind and the loop follows at 200. At 1000 only the loop is left, with 1050
    // next. Group 2 has a step of 0, so nothing follows its 100.
    for (auto [group, points, reward, rest] : {Case{1, 0, 3, 100}, {1, 120, 2, 30}, {1, 150, 3, 50}, {1, 260, 1, 40}, {1, 1000, 3, 50},
                                               {2, 0, 4, 100}, {2, 100, 0, 0}, {0, 0, 0, 0}, {9, 0, 0, 0}}) {
        const auto next = Qm::RewardGroups::NextForPoints(group, points);
        EXPECT_EQ(next.RewardId, reward) << group << " " << points;
        EXPECT_EQ(next.RestPoint, std::uint64_t(rest)) << group << " " << points;
    }
    // Rows with the same range share a band even when another row stands between them: 5 and 7 are
    // in the first, 6 in the second.
    const auto bands = Qm::RewardGroups::Bands(3);
    ASSERT_EQ(bands.size(), 2);
    EXPECT_EQ(bands[0].Rewards.size(), 2);
    EXPECT_EQ(Qm::RewardGroups::ForLogin(3, 2)->Id(), 7);
    // 4 finds nothing although row 6 covers 4 to 9, so the number isn't simply looked up in the
    // ranges.
    EXPECT_FALSE(Qm::RewardGroups::ForLogin(3, 0) || Qm::RewardGroups::ForLogin(3, 4));
}

TEST_F(GroupRules, CampaignsReplaceTheirGroups) {
    use("MasterRewardProb", "id\treward_prob_group_id\tcampaign_id\n1\t5\t0\n2\t5\t3\n3\t5\t7\n4\t5\t3\n5\t6\t9\n6\t5\t0\n");
    const auto ids = [](std::uint32_t group, const std::vector<std::uint32_t>& campaigns) {
        std::vector<int> found;
        for (auto& row : Qm::MasterDataUtil::GetList(MasterData::RewardProb, group, campaigns)) found.push_back(row.Id());
        return found;
    };
    // Rows of campaign 0 count only while no given campaign has rows in the group. Two campaigns
    // aren't mixed either: with 3 and 7 only the row of 7 is left. Group 6 has nothing but a
    // campaign's row, so it is empty without that campaign.
    EXPECT_EQ(ids(5, {}), (std::vector{1, 6}));
    EXPECT_EQ(ids(5, {3}), (std::vector{2, 4}));
    EXPECT_EQ(ids(5, {3, 7}), std::vector{3});
    EXPECT_EQ(ids(6, {}), std::vector<int>());
    EXPECT_FALSE(Qm::MasterDataUtil::Get(MasterData::EpReward, 5, {}));
    Told();
}

TEST_F(GroupRules, OpponentsStandInTheirCells) {
    std::string columns = "id\tnpc_uniform_js\tnpc_uniform2_js", row = "1\t{\"UniformId\":5}\t?";
    for (int i = 1; i <= 18; ++i) {
        columns += "\tpos" + std::to_string(i) + "_npc_card_params_js";
        // Position 1 is sound, 2 breaks off, 3 is a list instead of an object, and the others are
        // empty.
        row += i == 1 ? "\t{\"CardId\":12,\"IsKira\":true}" : i == 2 ? "\t{\"CardId\":" : i == 3 ? "\t[1]" : "\t";
    }
    use("MasterNpc", columns + "\n" + row + "\n");
    const auto npc = MasterData::Npc[1];
    EXPECT_EQ(npc.NpcUniformJs().UniformId(), 5);
    EXPECT_EQ(npc.NpcUniform2Js().UniformId(), 0);
    const auto& cards = npc.GetPosNpcCardParams();
    // A cell that can't be read still keeps its place, so index i is position i + 1 whatever the
    // cells before it hold.
    ASSERT_EQ(cards.size(), 18);
    EXPECT_TRUE(cards[0].CardId() == 12 && cards[0].IsKira());
    for (int i = 1; i < 18; ++i) EXPECT_EQ(cards[i].CardId(), 0) << i;
    Told();
}

TEST_F(GroupRules, ChallengesNameTheirCards) {
    use("MasterString", "key\tvalue\nA\t{0} of {1}, {4}\n_CARD_FILTER__0000042\tnew series\n");
    use("MasterJwChallenge", "id\tname\tjw_challenge_cat\tnorma_value_1\tnorma_value_2\tnorma_value_3\tnorma_value_4\tnorma_value_5\n"
                             "1\tA\t22\t42\t3\t0\t0\t9\n2\tA\t1\t42\t3\t0\t0\t9\n");
    // The placeholders are the norma values counted from 0, so {4} is the fifth, 9. In category 22
    // the first value is a card filter: 42 is padded to seven digits to find its name. In category
    // 1 it stays a number.
    EXPECT_EQ(Qm::ChallengeText(MasterData::JwChallenge[1]), "new series of 3, 9");
    EXPECT_EQ(Qm::ChallengeText(MasterData::JwChallenge[2]), "42 of 3, 9");
    Told();
}

TEST_F(GroupRules, ClubsHaveColours) {
    use("MasterLeagueTeam", "id\tteam_color\n1\tFF0000\n2\tFF000080\n3\tF00\n4\t\n5\t#FF0000\n6\tred\n");
    const Color red{1, 0, 0}, white;
    // Eight digits end with the alpha, 80 being 128 of 255, and three digits are short for six. An
    // empty cell, a leading # and a colour's name aren't understood and give white.
    const Color colors[] = {red, red.WithAlpha(128 / 255.f), red, white, white, white};
    for (int id = 1; id <= 6; ++id) EXPECT_EQ(ExMasterLeagueTeam::GetTeamColor(MasterData::LeagueTeam[id]), colors[id - 1]) << id;
}

}    // namespace
