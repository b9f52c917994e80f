// Levels and parameters of cards, from small tables.
#include "client/common/cards/CardLevel.h"
#include "client/common/cards/CardParams.h"
#include "client/common/cards/CardRole.h"
#include "client/master/tables/CardGrowth.h"
#include "engine/text/Format.h"
#include "tests/client/master/MasterTables.h"

using namespace Qm::CardUtil;

namespace {

// Runs the card helpers for levels, excitement, parameters and roles against small tables that
// stand in for the master tables. Card 1 has round numbers that grow with its level, while card 2
// has small odd ones that bring out the rounding. SetUp puts the tables in place before each test
// of the fixture, so a test may replace one without disturbing the next. The last test works on
// enum values alone and therefore needs no fixture.
struct CardLevel : MasterTables {
    void SetUp() override {
        MasterTables::SetUp();
        // Rarity 1 stops at level 50 and rarity 2 at 3 until limits are broken. The kira rate
        // counts in thousandths: 50 turns 60 into 63, and 500 turns 5 into 7.5.
        use("MasterCardRarity", "id\tcard_rarity_id\tcard_series_id\tmax_card_level\tmax_card_ep_level\tkira_param_up_rate\n"
                                "1\t1\t0\t50\t2\t50\n2\t2\t0\t3\t2\t500\n");
        use("MasterCardEpLevel", "id\treq_card_epp\n0\t10\n1\t30\n2\t60\n");
        std::string levels = "id\tcard_rarity_id\tcard_series_id\tcard_level\treq_card_exp\n";
        // Sixty levels exceed the maximum of both rarities, so limit breaks have rows to reach. An
        // id joins rarity and level, as 107 does for level 7 of rarity 1.
        for (int rarity : {1, 2})
            for (int level = 60; level > 0; --level)       // in any order
                levels += Format("{0}\t{1}\t0\t{2}\t{3}\n", rarity * 100 + level, rarity, level, (level - 1) * 100);
        use("MasterCardLevel", levels);

        std::string columns = "id\tcard_rarity_id\tcard_series_id", wide = "1\t1\t7", odd = "2\t2\t0";
        for (std::string kind : {"ofe", "tec", "stm", "def", "pow", "spd"}) {
            columns += "\t" + kind + "_min\t" + kind + "_max\t" + kind + "_lbmax";
            wide += "\t40\t80\t100";
            odd += kind == "ofe" ? "\t3\t3\t3" : "\t5\t5\t5";
        }
        // Aptitude 2 keeps the whole value, 1 leaves 80 percent and 0 leaves 20: an offense of 60
        // stays 60 for cb, but becomes 48 for st and 12 for gk.
        for (std::string role : {"gk", "cb", "rsb", "lsb", "dmf", "rmf", "lmf", "cmf", "omf", "rwg", "lwg", "st", "cf"}) {
            columns += "\tpos_apt_" + role;
            (role == "cb" ? wide += "\t2" : role == "st" ? wide += "\t1" : wide += "\t0"), odd += "\t0";
        }
        use("MasterCard", columns + "\n" + wide + "\n" + odd + "\n");
    }
};

TEST_F(CardLevel, FollowsExperienceUpToTheMaximum) {
    struct Case { std::uint64_t exp; std::uint32_t broken, level; };
    // Level 2 begins at exactly 100. Past the maximum of 50, two limit breaks allow 52, while
    // fifteen end at 60, the last level with a row.
    for (auto [exp, broken, level] :
         {Case{0, 0, 1}, {99, 0, 1}, {100, 0, 2}, {4900, 0, 50}, {99999, 0, 50}, {99999, 2, 52}, {99999, 15, 60}})
        EXPECT_EQ(GetLevel(1, exp, broken), level) << exp << " " << broken;
    EXPECT_EQ(GetExp(1, 2), 100);
    // Neither level 0 nor level 61 has a row, and both count as 0 experience.
    EXPECT_EQ(GetExp(1, 0) + GetExp(1, 61), 0);
    EXPECT_EQ(GetLbCnt(1, 53), 3);
    EXPECT_EQ(GetLbCnt(1, 20), 0);
    // The maximum of 3 plus one limit break gives four entries, sorted although the rows came in
    // falling order.
    EXPECT_EQ(GetLevelExpList(2, 1), (std::map<std::uint32_t, std::uint64_t>{{1, 0}, {2, 100}, {3, 200}, {4, 300}}));
    EXPECT_EQ(GetMasterCardLevel(1, 0, 7)->Id(), 107);
    EXPECT_FALSE(GetMasterCardLevel(1, 0, 0) || GetMasterCardLevel(1, 0, 61));
}

TEST_F(CardLevel, ExcitementHasLevelsOfItsOwn) {
    struct Case { std::uint32_t total, level; std::uint64_t gathered, needed; };
    // Gathered and needed count from the row of the present level: 29 is 19 past 10, out of the 20
    // that lead to 30. Below the first row nothing counts as gathered yet, and at the top both are
    // 0.
    for (auto [total, level, gathered, needed] :
         {Case{5, 0, 0, 10}, {10, 0, 0, 20}, {29, 0, 19, 20}, {30, 1, 0, 30}, {60, 2, 0, 0}, {99, 2, 0, 0}}) {
        const auto reached = GetEpLevel(total, 1, 0);
        EXPECT_EQ(reached.level, level) << total;
        EXPECT_EQ(reached.gathered, gathered) << total;
        EXPECT_EQ(reached.needed, needed) << total;
    }
    // Level 3 has a row here, but the rarity's max_card_ep_level of 2 ends the list before it.
    use("MasterCardEpLevel", "id\treq_card_epp\n0\t0\n1\t30\n2\t60\n3\t90\n");
    EXPECT_EQ(GetEpLevelList(1), (std::map<std::uint32_t, std::uint64_t>{{0, 0}, {1, 30}, {2, 60}})) << "such cards don't rise any further";
}

TEST_F(CardLevel, ParametersGrowAndSuitPositions) {
    struct Case { std::uint32_t card, level; bool isKira; ROLE role; std::uint32_t offense; };
    // Level 25 lies 24/49 of the way from 40 to 80, about 59.6, hence 60. Kira and aptitude
    // combine before rounding shows: 60 × 1.05 × 0.8 is 50.4, hence 50. Cards 0 and 9 have no row
    // but still get an entry of 0, or at() would throw.
    for (auto [card, level, isKira, role, offense] : {Case{1, 1, false, ROLE::NONE, 40},
                                                      {1, 25, false, ROLE::NONE, 60},
                                                      {1, 50, false, ROLE::NONE, 80},
                                                      {1, 60, false, ROLE::NONE, 100},
                                                      {1, 25, false, ROLE::CB, 60},
                                                      {1, 25, false, ROLE::ST, 48},
                                                      {1, 25, false, ROLE::GK, 12},
                                                      {1, 25, true, ROLE::NONE, 63},
                                                      {1, 25, true, ROLE::ST, 50},
                                                      {2, 1, true, ROLE::NONE, 4},
                                                      {0, 1, true, ROLE::ST, 0},
                                                      {9, 1, true, ROLE::ST, 0}})
        EXPECT_EQ(GetParamsDicAtLevel(card, level, isKira, role).at(PARAM::OFFENSE), offense)
            << card << " " << level << " " << int(role);
    EXPECT_EQ(GetParamsDicAtLevel(2, 1, true).at(PARAM::SPEED), 8);    // 7.5: halves go to the even number
    EXPECT_EQ(GetParamsTotal(GetParamsDic(1, 0, 0, false)), 240);
    // Places match the PARAM numbers, so place 0 stays empty and the six values begin at 1.
    EXPECT_EQ(GetParamsArrForMatch(1, 0, 0, false), (std::array<std::uint32_t, 7>{0, 40, 40, 40, 40, 40, 40}));
    EXPECT_EQ(GetParamsArrForMatch(0, 0, 0, false), (std::array<std::uint32_t, 7>{}));
    const Params base{{PARAM::OFFENSE, 99}, {PARAM::TECHNIQUE, 1}, {PARAM::STAMINA, 1},
                      {PARAM::DEFENSE, 1},  {PARAM::POWER, 1},     {PARAM::SPEED, 1}};
    // The values come from the caller and the card supplies just its aptitude: 99 × 0.8 is 79.2.
    EXPECT_EQ(GetParamsDic(base, 1, false, ROLE::ST).at(PARAM::OFFENSE), 79);
}

TEST(CardRole, HasAKindAndAColour) {
    using enum CSDEF::CARD::ROLE4;
    // The index is the role's number; 0 and 14 lie outside the thirteen real roles.
    const CSDEF::CARD::ROLE4 kinds[] = {NONE, GK, DF, DF, DF, MF, MF, MF, MF, MF, FW, FW, FW, FW, NONE};
    for (int role = 0; role < 15; ++role) EXPECT_EQ(TransRoleToRole4(ROLE(role)), kinds[role]) << role;
    EXPECT_EQ(GetBaseColor(FW, CSDEF::CARD::ROLE_APPROPRIATENESS::NONE, false).a, 0);
    EXPECT_EQ(GetBaseColor(DF, CSDEF::CARD::ROLE_APPROPRIATENESS::GOOD, true), Color::Bytes(0, 132, 255, 220));
}

}    // namespace
