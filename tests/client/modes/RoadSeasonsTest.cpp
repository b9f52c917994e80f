// What the second road's screens say about its stages.
#include "client/modes/road/Seasons.h"

#include "client/modes/road/ChampRoad.h"
#include "client/storage/LocalSaveData.h"
#include "client/workdata/nodes/RoadToGlory.h"
#include "engine/data/Json.h"
#include "tests/client/match/setup/SetupTables.h"

using namespace RoadSeasons;

namespace {

// Fixes the second road's screens against stage data written by hand. SetUp turns on
// CR2DataManager::EventFlag and empties the saved stage list, then a test imports stages with
// have() or toEarn() and asks the RoadSeasons functions what they would show. The flag and the
// save data are shared by the whole process, so the flag goes back in TearDown and the list is
// emptied before each test.
struct Seasons : SetupTables {
    void SetUp() override {
        SetupTables::SetUp();
        CR2DataManager::EventFlag = true;
        Qm::LocalSaveData::SaveLastRoadToGlory2EventStagesData({});
    }
    void TearDown() override {
        CR2DataManager::EventFlag = false;
        SetupTables::TearDown();
    }

    // Takes the inside of the "Stages" object, entries separated by commas and without the outer
    // braces.
    void have(const std::string& stages) { Qm::WorkData::Work::Import(engine::ParseJson(R"({"Mode": {"RoadToGlory": {"Stages": {)" + stages + "}}}}")); }
    std::vector<std::string> toEarn(int points, int titles) {
        have(R"("1": {"StageId": 1, "BestRgWinPt": )" + std::to_string(points) + R"(, "ChampionCnt": )" + std::to_string(titles) + "}");
        std::vector<std::string> captions;
        for (auto& row : RewardsToEarn(1)) captions.push_back(row.caption);
        return captions;
    }
};

using Captions = std::vector<std::string>;

}    // namespace

TEST_F(Seasons, HaveThreeRewardsForPointsAndTheNextForTitlesBeforeThem) {
    // Nothing earned yet gives the three nearest point rewards and the first title; at 12 points
    // just 15 is left, and after two titles the third is next.
    EXPECT_EQ(toEarn(0, 0), (Captions{"勝ち点 3", "勝ち点 6", "勝ち点 9", "優勝1回"}));
    EXPECT_EQ(toEarn(12, 2), (Captions{"勝ち点 15", "優勝3回"}));
    EXPECT_EQ(toEarn(15, 3), Captions{"優勝3回のあと"}) << "it repeats from the next title on";
}

TEST_F(Seasons, ListTheStagesOfTheirRoad) {
    have(R"("1": {"StageId": 1}, "2": {"StageId": 2}, "4": {"StageId": 4})");
    // Stage 2 stands before stage 1 in the answer although it was imported after it; with the flag
    // off, stage 4 is what remains.
    ASSERT_EQ(OpenStages().size(), 2u);
    EXPECT_EQ(OpenStages()[0].StageId(), 2u);
    CR2DataManager::EventFlag = false;
    ASSERT_EQ(OpenStages().size(), 1u);
    EXPECT_EQ(OpenStages()[0].StageId(), 4u);
}

TEST_F(Seasons, AnnounceAStageThatHasOpenedOnce) {
    have(R"("1": {"StageId": 1}, "2": {"StageId": 2})");
    EXPECT_FALSE(IsToBeAnnounced(1)) << "it was open from the beginning";
    EXPECT_TRUE(IsToBeAnnounced(2));
    KeepAnnounced(OpenStages());
    EXPECT_FALSE(IsToBeAnnounced(2));
    // Stage 3 isn't in the work data at all, so the answer depends on what was kept, not on what
    // is open.
    EXPECT_TRUE(IsToBeAnnounced(3));
}

TEST_F(Seasons, SayHowTheNextStageOpens) {
    EXPECT_NE(NextStageHint(1).find("2位"), std::string::npos);
    EXPECT_NE(NextStageHint(2).find("優勝"), std::string::npos);
    // An empty hint means that no further stage follows.
    EXPECT_EQ(NextStageHint(3), "");
}
