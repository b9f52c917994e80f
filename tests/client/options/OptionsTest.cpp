#include "client/options/OptionPushDataManager.h"
#include "client/platform/PushManager.h"
#include "client/net/HxTime.h"
#include "client/workdata/WorkData.h"
#include "tests/engine/InWorld.h"

using namespace OptionPushDataManager;

namespace {

TEST(QuietHours, MayGoOverMidnight) {
    const auto rings = [](int hour, int minute, std::uint32_t start, std::uint32_t end) { return isPushableTimeControl(true, DateTime(2026, 12, 23, hour, minute), start, end); };
    EXPECT_FALSE(rings(23, 30, 22, 6));
    EXPECT_FALSE(rings(5, 59, 22, 6));
    EXPECT_TRUE(rings(6, 0, 22, 6));
    EXPECT_TRUE(rings(21, 59, 22, 6));
    EXPECT_FALSE(rings(16, 59, 9, 17));
    EXPECT_TRUE(rings(17, 0, 9, 17));
    EXPECT_TRUE(rings(6, 30, 6, 6));
    EXPECT_TRUE(isPushableTimeControl(false, DateTime(2026, 12, 23, 23), 22, 6));
}

TEST_F(InWorld, ThePhoneTellsWhenGpAreFull) {
    NewObject("phone")->Add<Qm::PushManager>();
    const auto& pending = Qm::PushManager::Instance()->Pending;
    const DateTime now = Qm::HxTime::GetNowJST();
    const auto have = [&](int gp, bool isOn, int minutesAgo) {
        const Data::Table user{{"GpMax", 50}, {"GpLastUpdated", gp}, {"GpLastUpdatedDt", now.AddSeconds(-60. * minutesAgo).ToText()}, {"Option", Data::Table{{"PushGp", isOn}}}};
        Qm::WorkData::Work::Import(Data::Table{{"User", user}});
        runPushGp();
    };
    have(40, true, 20);                                // 10 points take 50 minutes
    ASSERT_TRUE(pending.contains(1));
    EXPECT_NEAR(pending.at(1).seconds, 1800, 2);
    have(40, false, 20);
    EXPECT_TRUE(pending.empty());
    have(40, true, 60);
    EXPECT_TRUE(pending.empty());
    have(50, true, 0);
    EXPECT_TRUE(pending.empty());
}

TEST_F(InWorld, NoticesFollowTheGameWhileSomebodyPlays) {
    NewObject("phone")->Add<Qm::PushManager>();
    const auto& pending = Qm::PushManager::Instance()->Pending;
    const auto have = [&](int gp, int bp) {
        const std::string now = Qm::HxTime::GetNowJST().ToText();
        const Data::Table user{{"GpMax", 50}, {"GpLastUpdated", gp}, {"GpLastUpdatedDt", now}, {"BpMax", 5}, {"BpLastUpdated", bp}, {"BpLastUpdatedDt", now},
                               {"Option", Data::Table{{"PushGp", true}, {"PushBp", true}}}};
        Qm::WorkData::Work::Import(Data::Table{{"User", user}});
    };
    have(40, 5);
    EXPECT_TRUE(pending.empty());                      // nobody is in the game yet
    Qm::PushManager::Restart();
    ASSERT_TRUE(pending.contains(1));
    EXPECT_FALSE(pending.contains(2));
    have(30, 4);
    EXPECT_NEAR(pending.at(1).seconds, 6000, 2);
    EXPECT_NEAR(pending.at(2).seconds, 1800, 2);
    have(50, 5);
    EXPECT_TRUE(pending.empty());
    Qm::PushManager::Reset();
    have(40, 4);
    EXPECT_TRUE(pending.empty());
}

}    // namespace
