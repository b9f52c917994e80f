// Which missions are open, from small tables and what the server tells.
#include "client/rewards/missions/AcademyCommon.h"
#include "client/workdata/WorkData.h"
#include "engine/data/Json.h"
#include "engine/device/Clock.h"
#include "tests/client/master/MasterTables.h"

using namespace AcademyCommon;

namespace {

// Mission 2 ends at exactly the driven time, and 3 and 4 belong to event 7. Each mission has a
// single row in MasterMissionNorma, with a value of 5.
struct Missions : MasterTables {
    void SetUp() override {
        MasterTables::SetUp();
        Clock::Drive(DateTime(2018, 9, 3, 6));         // 15:00 in Japan
        use("MasterString", "key\tvalue\nA\twin {0}\nH\thint\n");
        use("MasterMission", "id\tmission_cat\tmission_event_id\torder_no\tnorma_ctrl_cat\tis_visible_gauge\ttransition_scene_name\tnormal_mission_start_dt\tnormal_mission_end_dt\n"
                             "1\tNORMAL\t0\t1\t4\t1\t\t2018-01-01 03:00:00\t2019-01-01 03:00:00\n"
                             "2\tDAILY\t0\t1\t1\t1\t\t2018-01-01 03:00:00\t2018-09-03 15:00:00\n"
                             "3\tEVENT\t7\t1\t1\t1\t\t2018-01-01 03:00:00\t2019-01-01 03:00:00\n"
                             "4\tEVENT\t7\t1\t1\t1\t\t2018-01-01 03:00:00\t2019-01-01 03:00:00\n");
        use("MasterMissionNorma", "id\tmission_id\tnorma_no\tname\tnorma_value\treward_cat1\treward_cat2\treward_cat3\treward_num\tplate_name\thint\n"
                                  "1\t1\t1\tA\t5\tMONEY\t0\t0\t1\t\tH\n2\t2\t1\tA\t5\tMONEY\t0\t0\t1\t\tH\n"
                                  "3\t3\t1\tA\t5\tMONEY\t0\t0\t1\t\tH\n4\t4\t1\tA\t5\tMONEY\t0\t0\t1\t\tH\n");
    }
    // Work is emptied too, or the missions of one test could still be there in the next.
    void TearDown() override { Clock::Release(); Qm::WorkData::Work::Init(); MasterTables::TearDown(); }

    // The local missions are built from Work, so they have to be built again after an import.
    static void tell(const std::string& mission) {
        Qm::WorkData::Work::Import(ParseJson(R"({"User":{"Mission":)" + mission + "}}"));
        BuildLocalMissionDic();
    }
};

TEST_F(Missions, CountUpAndEndWithTheirPeriod) {
    // Mission 1 alone stays: 2 is over, as the end itself no longer counts, and 9 is in no table.
    // With progress 9 of 5, mission 2 would otherwise count as cleared below.
    tell(R"({"Missions":{"1":{"MissionId":1,"NormaNo":3,"Progress":6},"2":{"MissionId":2,"NormaNo":1,"Progress":9},"9":{"MissionId":9}}})");
    ASSERT_EQ(GetLocalMissionDic().size(), 1);
    const auto mission = *GetLocalMissionData(1);
    // The server is at step 3, so the target is 5 * 3 = 15, which also fills the {0} of the text;
    // the bar is 6 / 15 = 0.4.
    EXPECT_EQ(mission.explain, "win 15");
    EXPECT_EQ(mission.progTotal, 15);
    EXPECT_FLOAT_EQ(mission.progressBar, 0.4f);
    EXPECT_EQ(mission.hintText, "hint");
    EXPECT_EQ(GetAllClearedNum(), 0);
}

TEST_F(Missions, KeepOnlyClearedOnesOnceAnEventIsOver) {
    tell(R"({"EventSchedule":{"1":{"EventId":7,"EventStartDt":"2018-09-03 15:00:00","EventResultStartDt":"2018-09-03 15:00:00","EventEndDt":"2018-09-04 15:00:00"}},
             "Missions":{"3":{"MissionId":3,"NormaNo":1,"Progress":4},"4":{"MissionId":4,"NormaNo":1,"Progress":7}}})");
    // The results start at exactly this moment, which already belongs to the reward time.
    EXPECT_EQ(GetEventInfo(7).State, EventState::Reward);
    ASSERT_EQ(GetLocalMissionDic().size(), 1);
    // The 1 is a key of the local list, not a MissionId: this is mission 4, its progress 7 cut to
    // 5. Mission 3 has 4 of 5 and is dropped.
    EXPECT_EQ(GetLocalMissionData(1)->progValue, 5);
    // The mission that is kept counts as cleared but not in the total, so cleared may exceed
    // total.
    EXPECT_EQ(GetCategoryTotalNum(MissionCategory::EventNormal), 0);
    EXPECT_EQ(GetCategoryClearedNum(MissionCategory::EventNormal), 1);
}

}    // namespace
