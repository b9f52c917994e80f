// Legion: which phase its plan is in.
#include "client/modes/legion/Legion.h"

#include "client/framework/StartingOver.h"
#include "client/workdata/WorkData.h"
#include "engine/data/Json.h"

#include <gtest/gtest.h>

namespace {

using namespace LegionCommon;
using Qm::WorkData::Work;

// One imported schedule is asked for its state at moments just before, on and after its borders,
// which shows to which side a border belongs. The pre-entry and match periods include their last
// moment, and the reward starts only after its StartDt. Between pre-entry and reward lies the
// event, whose daily state is None before the day's event, Playable during its matches, Aggregate
// around them and Blank once it has ended.
TEST(LegionEvent, GoesThroughItsPhases) {
    Work::Import(ParseJson(R"({"Mode": {"Legion": {"System": {"Day": 1, "Schedule": {
        "PreEntrySchedule": {"StartDt": "2026-04-01 00:00:00", "EndDt": "2026-04-02 00:00:00"}, "RewardSchedule": {"StartDt": "2026-04-05 00:00:00", "EndDt": "2026-04-06 00:00:00"},
        "TodaysEventSchedule": {"StartDt": "2026-04-02 02:00:00", "EndDt": "2026-04-03 00:00:00"}, "TodaysMatchSchedule": {"StartDt": "2026-04-02 03:00:00", "EndDt": "2026-04-02 21:00:00"}}}}}})"));
    // Seconds are added afterwards and may be negative, so -1 reaches back into the day before.
    const auto at = [](int day, int hour, int second = 0) { return GetEventState(DateTime(2026, 4, day, hour).AddSeconds(second)); };
    using enum TotalEventState;
    using Daily = DailyEventState;
    EXPECT_EQ(at(1, 0, -1), EventState{});
    EXPECT_EQ(at(2, 0), EventState{PreEntry}) << "its last moment";
    EXPECT_EQ(at(2, 0, 1), (EventState{Event, Daily::None}));
    EXPECT_EQ(at(2, 2), (EventState{Event, Daily::Aggregate}));
    EXPECT_EQ(at(2, 21), (EventState{Event, Daily::Playable}));
    EXPECT_EQ(at(2, 22), (EventState{Event, Daily::Aggregate}));
    EXPECT_EQ(at(5, 0), (EventState{Event, Daily::Blank}));
    EXPECT_EQ(at(5, 0, 1), EventState{Reward});
    EXPECT_EQ(at(6, 0, 1), EventState{});
    // Work is shared with other tests, and no fixture here would empty it.
    Work::Init();
}

// Who begins anew on this device hasn't been told of his team, nor how it goes.
TEST(LegionEvent, IsExplainedToEachPlayerOfADevice) {
    SaveData({.LegionId = 7, .ShowHelp = true, .LastTeamEntryDay = 2});
    // The save is written first, so the cleared values can only be due to the change of account.
    Qm::StartingOver::AccountChanged();
    EXPECT_FALSE(LoadData().ShowHelp);
    EXPECT_EQ(LoadData().LastTeamEntryDay, 0);
}

}    // namespace
