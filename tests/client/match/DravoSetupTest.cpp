// A started match as the match AI is told of it.
#include "client/match/engine/DravoInterface.h"
#include "client/match/setup/StartInfo.h"
#include "tests/client/master/MasterTables.h"

using namespace DravoInterface;
using MatchDataManager::startInfo;

namespace {

// Fills the master tables with one card, one skill, two settings and one formation, and gives both
// teams 16 copies of that card. Tests change startInfo and then call data.Setup().
struct DravoSetup : MasterTables {
    drvInitData data;

    void SetUp() override {
        MasterTables::SetUp();
        data.Init();
        use("MasterCard", "id\tstronger_leg_id\tcard_height\tsp_skill_1_id\n5\tLEFT\t191\t3\n");
        // The add_2 columns are added to the base: 40 - 10 = 30 for offence and 20 + 15 = 35 for
        // the rate. Speed (10 - 10) and cool time (30 - 40) would not stay above 0, so they keep
        // their base.
        use("MasterCardSpSkill", "id\tsp_skill_group\tsp_skill_rank\tsp_skill_effectiveness_offense\tsp_skill_effectiveness_speed\t"
                                 "sp_skill_effectiveness_add_2\tsp_skill_activate_rate_base\tsp_skill_activate_rate_base_add_2\t"
                                 "sp_skill_cool_time_base\tsp_skill_cool_time_base_add_2\n"
                                 "3\tSHOOT\tA\t40\t10\t-10\t20\t15\t30\t-40\n");
        // The time is in seconds for the whole match: 5400 / 60 / 2 = 45 minutes a half. Setting 8
        // has 0 and gets the short half of 1.75.
        use("MasterMatchSetting", "id\tpk_match_on\tmember_change_on\tmatch_time\n7\t1\t0\t5400\n8\t0\t1\t0\n");
        std::string columns = "id", row = "\n2";
        for (int i = 1; i <= 11; i++) {
            // Place i stands at x = 100 * i and z = -i, so that a mixed-up index or axis shows.
            const std::string pos = "\tpos" + std::to_string(i);
            columns += pos + "_role" + pos + "_x" + pos + "_z";
            row += "\tCB\t" + std::to_string(i * 100) + "\t-" + std::to_string(i);
        }
        use("MasterFormation", columns + "\ttactics_id\toff_line_height" + row + "\tPOSSESSION\t7\n");

        startInfo = {.seed = 77, .AIVersion = 11500};
        for (auto& team : startInfo.teamInfo) {
            team.formationId = 2;
            team.matchCardList.assign(16, {.cardId = 5, .epLevel = 5, .spSkillLvs = {CSDEF::SPSKILL::LV::UNLOCKED_SUPER_ENHANCED}});
        }
    }
    void TearDown() override {
        // startInfo is global and would otherwise reach the next test.
        startInfo = {};
        MasterTables::TearDown();
    }
};

}    // namespace

TEST_F(DravoSetup, TeamsAndSettingsAreHandedOver) {
    auto& captain = startInfo.teamInfo[1].matchCardList[4];
    captain.isCaptain = captain.isPK = true;
    startInfo.matchSetting = 7;
    data.Setup();
    EXPECT_EQ(data.match.uRandSeed, 77U);
    EXPECT_EQ(data.match.uUserSide, 1);
    EXPECT_EQ(data.match.fHalfMatchTime, 45);
    EXPECT_TRUE(data.match.bTutorial && data.match.bPKMatch && !data.match.bMemberChange);

    const CardPlayer& player = data.aCardPlayer[18 + 4];
    // 16 + 2, a bit for each of the two flags set above.
    EXPECT_EQ(player.uTeamRole, 18U);
    EXPECT_EQ(player.uHeight, 191);
    EXPECT_EQ(player.uEPLevelRate, 110);
    EXPECT_EQ(player.aSpSkill[0].nEffectivenessOfe, 30);
    EXPECT_EQ(player.aSpSkill[0].nEffectivenessSpd, 10);    // would have become 0
    EXPECT_EQ(player.aSpSkill[0].uRatio, 35);
    EXPECT_EQ(player.aSpSkill[0].uRecoverySec, 30);         // below 0 it would never be over
    EXPECT_EQ(player.aSpSkill[1].nID, -1);
    EXPECT_EQ(data.aCardPlayer[16].uCardID, 0U);            // only 16 cards came
    EXPECT_EQ(data.aFormation[0].avPos[2], (DravoDef::Vec2{300, -3}));
    EXPECT_EQ(data.aFormation[1].uOffenseLineHeight, 7);

    startInfo.matchSetting = 8;
    // The same data is set up again without Init(), so what setting 7 left behind has to be
    // overwritten.
    data.Setup();
    EXPECT_EQ(data.match.fHalfMatchTime, 1.75F);
    EXPECT_TRUE(!data.match.bTutorial && data.match.bMemberChange);
}

TEST_F(DravoSetup, AFaultInTheServersSettingsEndsTheirReading) {
    // hp_rate has only two values. What is read before it is kept, and what comes after keeps its
    // defaults. Setup's own order decides this, not that of the text: pkmatch_correct_rate stands
    // first here and still isn't taken.
    const Data::Table reply{{"AiConfig", R"({"pkmatch_correct_rate": [1,2,3,4,5,6,7,8,9,10,11], "hp_rate": [1, 2],
                                             "ai_independent_ver": [4, 5], "team_total_correct_rate": 0.5})"}};
    startInfo.startMatchWork.emplace(Qm::WorkData::WorkNode(std::make_shared<Qm::WorkData::WorkTree>(reply)));
    data.Setup();
    EXPECT_EQ(data.aiVersion.nIndependentVerNum, 2);
    EXPECT_EQ(data.match.fTeamTotalCorrectRate, 0.5F);
    EXPECT_EQ(data.match.auMemberChangeHPRate[0], 300);
    EXPECT_EQ(data.match.auPKMatchCorrectRate[0], 100);
}
