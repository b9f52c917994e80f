// What both roads tell of a stage.
#include "client/match/setup/ResultInfo.h"
#include "client/modes/road/ChampRoad.h"
#include "client/modes/road/RankChange.h"
#include "client/modes/road/Road.h"
#include "client/modes/road/RoadList.h"
#include "client/modes/road/RoadRewards.h"
#include "client/workdata/WorkData.h"
#include "engine/data/Json.h"
#include "engine/device/Clock.h"
#include "engine/ui/LayoutElement.h"
#include "tests/client/master/MasterTables.h"

using Qm::WorkData::Work;

namespace {

// Checks what the roads say about rewards, campaigns, ranks and the next stage, from small master
// tables and hand-written work data. A test replaces the tables it needs with use(), imports the
// player's state with know() and compares the resulting texts. Clock, work data and EventFlag are
// shared by the process, so SetUp pins the first two and TearDown puts the three back.
struct Roads : MasterTables {
    void SetUp() override {
        MasterTables::SetUp();
        // The campaign dates further down are in Japanese time and lie to the second around this
        // moment.
        Clock::Drive(DateTime(2018, 9, 3, 6));         // 15:00 in Japan
        Work::Init();
    }
    void TearDown() override {
        MasterTables::TearDown();
        CR2DataManager::EventFlag = false;
        Work::Init();
        Clock::Release();
    }
    // Takes the whole "RoadToGlory" object, braces included.
    static void know(const char* road) { Work::Import(ParseJson(std::string(R"({"Mode": {"RoadToGlory": )") + road + "}}")); }
};

// The row grows by time and not by frame. At 30 pictures a second three frames run, at 60 six, so
// both last 0.1 seconds, and a speed of 960 gives a height of 96, still below the full 200. A
// fixed step per frame would make the second case twice as high.
TEST(RoadRows, GrowAsFastWithFewPictures) {
    for (const int pictures : {30, 60}) {
        World world;
        const auto object = NewObject("Row");
        NewObject("Body", object);
        const auto space = object->Add<LayoutElement>();
        space->SetPreferredHeight(200);
        const auto row = object->Add<RoadRow>();
        row->Fill(ParseJson(R"({"_body": "Body"})"), *object);
        row->Hide();
        row->Start(row->Grow(960));
        for (int i = 0; i < pictures / 10; ++i) world.Frame(1. / pictures);
        EXPECT_NEAR(space->PreferredHeight(), 96, 1) << pictures;
    }
}

}    // namespace

TEST_F(Roads, ListRewardsByTheirOrderAndRepeatingOnesByTheirRhythm) {
    // The texts are cut down to bare patterns, so that a caption shows which text was chosen and
    // with which numbers: "6/2" comes from TXT_CR2__00128, "6+" from TXT_CR2__00127.
    use("MasterString", "key\tvalue\nTXT_CR2__00001\t{0}\nTXT_CR2__00030\t{0}!\nTXT_CR2__00127\t{0}+\nTXT_CR2__00128\t{0}/{1}\nTXT_ROAD__ALL_GOT\tall\nTXT_ROAD__FOR_POINTS\tp\nTXT_ROAD__FOR_TITLES\tt\n");
    use("MasterRgStage", "id\twin_pt_reward_group_id\tchampion_cnt_reward_group_id\n5\t1\t2\n");
    // Group 1 rewards points and group 2 titles. Type 1 is given once at its range start; type 2
    // repeats, with the range start as its rhythm and the loop floor as the count it repeats from.
    use("MasterReward", "id\treward_group_id\treward_rtype\treward_range_start\treward_range_loop_floor\treward_cat_1_id\treward_num\n"
                        "1\t1\t1\t6\t0\t2\t1\n2\t1\t1\t9\t0\t2\t1\n3\t2\t1\t1\t0\t2\t1\n4\t2\t1\t4\t0\t2\t1\n"
                        "5\t2\t2\t2\t6\t2\t1\n6\t2\t2\t3\t6\t2\t1\n7\t2\t2\t2\t10\t2\t1\n8\t2\t2\t2\t6\t2\t1\n");
    know(R"({"Stages": {"5": {"StageId": 5, "ChampionCnt": 3, "BestRgWinPt": 9}}})");

    const RoadRewards rewards(5);
    EXPECT_TRUE(rewards.HasAllForPoints()) << "9 points are enough for 9";
    EXPECT_FALSE(rewards.HasAllOnce());
    const auto pages = rewards.Pages();
    EXPECT_EQ(pages.at(0).note, "all");
    // The page of titles still has something to give, so its note tells the count of 3 instead of
    // "all".
    EXPECT_EQ(pages.at(1).note, "3!");
    std::string told;
    for (auto& row : pages.at(1).rows) told += row.caption + (row.isGot ? "* " : " ");
    // Three titles have earned the reward for 1 but not the one for 4. Repeating rewards are
    // gathered under a heading for their floor and rhythm: rewards 5 and 8 share "6/2" though 8 is
    // last in the table, 6 stands under "6/3" and 7 under "10/2".
    EXPECT_EQ(told, "1* 4 6/2 6+ 6+ 6/3 6+ 10/2 10+ ");
}

// A campaign's last moment isn't part of it.
TEST_F(Roads, NameTheCampaignsThatRunOnTheRoadThatIsPlayed) {
    use("MasterString", "key\tvalue\nA\tA\nB\tB\nC\tC\nD\tD\n");
    use("MasterCampaign", "id\tcampaign_name\n1\tA\n2\tB\n3\tC\n4\tD\n");
    // It is 15:00:00 now. Campaign 1 starts this very second and counts, 2 has one second left and
    // counts, 3 ends now and doesn't.
    know(R"({"Campaigns": {"1": {"CampaignId": 1, "StartDt": "2018-09-03 15:00:00", "EndDt": "2018-09-04 15:00:00"},
                           "2": {"CampaignId": 2, "StartDt": "2018-09-01 15:00:00", "EndDt": "2018-09-03 15:00:01"},
                           "3": {"CampaignId": 3, "StartDt": "2018-09-01 15:00:00", "EndDt": "2018-09-03 15:00:00"}},
             "EventCampaigns": {"1": {"CampaignId": 4, "StartDt": "2018-09-03 15:00:00", "EndDt": "2018-09-04 15:00:00"}}})");
    EXPECT_EQ(Road::Second.getCampaignText(), "A B");
    // The flag decides which list the second road reads: "Campaigns" without it, "EventCampaigns"
    // with it.
    CR2DataManager::EventFlag = true;
    EXPECT_EQ(Road::Second.getCampaignText(), "D");
    EXPECT_EQ(Road::First.getCampaignText(), "");
}

// The player stands in the league with a rank, from the second match on.
TEST_F(Roads, TellOfANewRankWhileTheSeasonGoesOn) {
    // Builds a work state of its own instead of changing the shared one, since a rank change needs
    // two states side by side. The season has three sections, and the player's team is the one
    // marked IsPlayer.
    const auto season = [](int section, int rank) {
        Qm::WorkData::WorkData work;
        work.UpdateWork(ParseJson(R"({"Mode": {"RoadToGlory": {"CurrentStage": {"SecNo": )" + std::to_string(section) + R"(, "Secs": {"1": {"SecNo": 1}, "2": {"SecNo": 2}, "3": {"SecNo": 3}},
            "Teams": {"11": {"NpcId": 11, "Rank": 1}, "0": {"IsPlayer": true, "Rank": )" + std::to_string(rank) + "}}}}}}"));
        return work;
    };
    // A smaller rank is better, so 3 to 4 is down and 4 to 2 is up. After section 1 there was no
    // rank before, which is told as "-" and counts as up. After section 3 the season is over, so
    // even 4 to 2 tells nothing.
    struct { int section, before, after; std::string told; } const cases[]{
        {1, 2, 2, "-2 up"}, {2, 3, 3, "nothing"}, {2, 3, 4, "34 down"}, {2, 4, 2, "42 up"}, {3, 4, 2, "nothing"}};
    for (auto& [section, before, after, expected] : cases) {
        // The first state is the one before the report and the second the one after it, a section
        // further on.
        MatchDataManager::reported = {season(section, before), season(section + 1, after)};
        const auto change = RankChange::OfLastMatch();
        std::string told = "nothing";
        if (change) told = (change->before ? std::to_string(change->before) : "-") + std::to_string(change->after) + (change->IsUp() ? " up" : " down");
        EXPECT_EQ(told, expected) << section << ": " << before << ", " << after;
    }
    // The reported states are static and would otherwise reach the next test.
    MatchDataManager::reported = {};
}

TEST_F(Roads, SayWhoIsToBeBeatenForTheNextStage) {
    use("MasterString", "key\tvalue\nTXT_CR__00093\t{0} more\nTXT_CR__00094\tthe last one\n");
    // Stage 2 names stage 1 as the one that unlocks it, and no row names stage 2, which makes that
    // the last.
    use("MasterCmStage", "id\tunlock_cm_stage_id\n1\t0\n2\t1\n");
    use("MasterCmNpc", "id\tcm_stage_id\n11\t1\n12\t1\n13\t1\n21\t2\n");
    const auto hint = [](const char* sections, const char* next = "") {
        // Starts from empty work data, so that no finished section of the call before is counted.
        Work::Init();
        Work::Import(ParseJson(std::string(R"({"Mode": {"Cm": {"Stages": {"1": {"StageId": 1, "Secs": {)") + sections + "}}" + next + "}}}}"));
        return CRDataManager::NextStageHint(1);
    };
    // Stage 1 has three opponents in the table: one finished section leaves 2, two leave the last
    // one, which has a text of its own.
    EXPECT_EQ(hint(R"("1": {"SecNo": 1, "IsFinished": true}, "2": {"SecNo": 2})"), "2 more");
    EXPECT_EQ(hint(R"("1": {"SecNo": 1, "IsFinished": true}, "2": {"SecNo": 2, "IsFinished": true}, "3": {"SecNo": 3})"), "the last one");
    EXPECT_EQ(hint("", R"(, "2": {"StageId": 2})"), "") << "it's open";
    EXPECT_EQ(CRDataManager::NextStageHint(2), "") << "it's the last stage";
}
