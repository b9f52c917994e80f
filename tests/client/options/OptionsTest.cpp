/*
 * Checks when the phone may ring, and which notices wait in it for points, tournaments and
 * matches. Each test imports a small game state, has a plan made from it, and reads
 * PushNotification::Pending, which maps a notice's number to its remaining seconds. The plan comes
 * from a direct call, runPushGp or setLocalPush, or from PushManager when new data arrives. Times
 * are built from the running clock, so waits are compared with a tolerance of 2 seconds.
 */
#include "client/net/HxTime.h"
#include "client/options/OptionPushDataManager.h"
#include "client/platform/PushManager.h"
#include "client/platform/PushNotification.h"
#include "client/storage/UserSaveData.h"
#include "client/workdata/WorkData.h"
#include "tests/client/master/MasterTables.h"

using namespace OptionPushDataManager;

namespace {

// The start hour is already quiet and the end hour is not: from 22 to 6, 5:59 is silent and 6:00
// rings. A start later than the end goes over midnight, equal hours leave no quiet time, and with
// the first argument false the hours do not matter.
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
    const auto& pending = PushNotification::Instance()->Pending;
    const DateTime now = Qm::HxTime::GetNowJST();
    const auto have = [&](int gp, bool isOn, int minutesAgo) {
        const Data::Table user{{"GpMax", 50}, {"GpLastUpdated", gp}, {"GpLastUpdatedDt", now.AddSeconds(-60. * minutesAgo).ToText()}, {"Option", Data::Table{{"PushGp", isOn}}}};
        Qm::WorkData::Work::Import(Data::Table{{"User", user}});
        runPushGp();
    };
    // The 40 points were counted 20 minutes ago, so 50 - 20 = 30 minutes are left, which is 1800
    // seconds.
    have(40, true, 20);                                // 10 points take 50 minutes
    ASSERT_TRUE(pending.contains(1));
    EXPECT_NEAR(pending.at(1).seconds, 1800, 2);
    // Turning the option off has to take back the notice planned just before.
    have(40, false, 20);
    EXPECT_TRUE(pending.empty());
    have(40, true, 60);
    EXPECT_TRUE(pending.empty());
    have(50, true, 0);
    EXPECT_TRUE(pending.empty());
}

TEST_F(InWorld, NoticesFollowTheGameWhileSomebodyPlays) {
    NewObject("phone")->Add<Qm::PushManager>();
    const auto& pending = PushNotification::Instance()->Pending;
    // This one just imports; nothing here calls the planning, so a change in pending comes from
    // PushManager.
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
    // 20 missing points at 5 minutes each make 6000 seconds; the one missing BP takes 1800.
    EXPECT_NEAR(pending.at(1).seconds, 6000, 2);
    EXPECT_NEAR(pending.at(2).seconds, 1800, 2);
    have(50, 5);
    EXPECT_TRUE(pending.empty());
    Qm::PushManager::Reset();
    // Both are below their maximum again, so it is Reset that keeps this import from planning.
    have(40, 4);
    EXPECT_TRUE(pending.empty());

    // player[10] is the last digit as a character, so the notices are numbered '1', '1' and '2'.
    // Restart for another player drops what the former one had waiting.
    for (const char* player : {"100-000-001", "100-000-001", "100-000-002"}) {
        Qm::UserSaveData::SavePlayerId(player);
        Qm::PushManager::Restart();
        Qm::PushManager::Instance()->LocalPush(player[10], 60, "", "a match of this player's own tournament");
    }
    EXPECT_FALSE(pending.contains('1')) << "on the same phone";
    EXPECT_TRUE(pending.contains('2'));
}

TEST_F(MasterTables, ThePhoneTellsOfTheTournamentsThatThePlayerIsIn) {
    NewObject("phone")->Add<Qm::PushManager>();
    const auto& pending = PushNotification::Instance()->Pending;
    const DateTime now = Qm::HxTime::GetNowJST(), day = now.Midnight().AddSeconds(-24 * 3600);
    // Start hours count from midnight of the schedule's first day, here yesterday, and may pass
    // 24. At 14:20, hour(2) is 24 + 14 + 2 = 40, which is 16:00 today, 7200 - 1200 = 6000 seconds
    // away.
    const auto hour = [&](int later) { return std::to_string(24 + now.Hour() + later) + "\t"; };
    const std::string rest = "1\t1\t" + hour(-1) + "0\t" + hour(2) + hour(4) + "0\t0\t0\t0\n";    // one is over, two are to come
    use("MasterTmDaily", "id\ttm_id\ttm_no\tday\tstage_group\tperiod_no_1_start_hour\tperiod_no_2_start_hour\tperiod_no_3_start_hour\tperiod_no_4_start_hour\t"
                         "period_no_5_start_hour\tperiod_no_6_start_hour\tperiod_no_7_start_hour\tperiod_no_8_start_hour\n"
                         "1\t2\t1\t" + rest + "2\t3\t1\t" + rest);
    const auto plan = [&](bool isOn, int quietFrom, int quietTo) {
        const auto taikai = [&](int id, bool isIn) {
            return Data::Table{{"TmId", id}, {"TmNo", 1}, {"Day", 1}, {"Period", 2}, {"TmState", 8}, {"PeriodMinutes", 60},
                               {"QualifiersSchedule", Data::Table{{"StartDt", day.ToText()}}}, {"User", Data::Table{{"Entered", isIn}}}};
        };
        const Data::Table option{{"PushGp", false}, {"PushBp", false}, {"PushTm", isOn}, {"PushTimeEnabled", quietFrom != quietTo}, {"PushTimeStart", quietFrom}, {"PushTimeEnd", quietTo}};
        Qm::WorkData::Work::Import(Data::Table{{"User", Data::Table{{"Option", option}}},
                                               {"Mode", Data::Table{{"Tm2", Data::Table{{"Taikais", Data::Table{{"2", taikai(2, true)}, {"3", taikai(3, false)}}}}}}}});
        setLocalPush();
    };
    plan(true, 0, 0);
    // Two and not four: tournament 3 has the same hours but was not entered. The hour that is past
    // and the columns with 0 give no notice.
    EXPECT_EQ(pending.size(), 2u);
    ASSERT_TRUE(pending.contains(6008) && pending.contains(6009));
    EXPECT_NEAR(pending.at(6008).seconds, 2 * 3600 - now.Minute() * 60 - now.Second(), 2);
    const int here = Qm::HxTime::TransLocal(now).Hour();
    plan(true, (here + 2) % 24, (here + 3) % 24);    // it would ring on the first minute of the quiet hours
    EXPECT_FALSE(pending.contains(6008));
    EXPECT_TRUE(pending.contains(6009));
    plan(false, 0, 0);
    EXPECT_TRUE(pending.empty());
}

TEST_F(MasterTables, ThePhoneTellsOfMatchesOfTheNextTwoDays) {
    NewObject("phone")->Add<Qm::PushManager>();
    const auto& pending = PushNotification::Instance()->Pending;
    const DateTime now = Qm::HxTime::GetNowJST();
    use("MasterSpMatchGroup", "id\tsp_match_cat\tsp_match_group_name\n1\t1\tStorm\n2\t2\tLesson\n");    // only the first ones come suddenly
    use("MasterCampaign", "id\tpush_notification\n1\t1\n2\t0\n");
    const auto start = [&](double hours, int campaign = 0) { return Data::Table{{"StartDt", now.AddSeconds(hours * 3600).ToText()}, {"CampaignId", campaign}}; };
    // The keys are not in order of time, but the notices are: 1 hour becomes 5000 and 3 hours
    // 5001. The start that is past and the one 49 hours away are left out.
    const auto group = [&](int id) { return Data::Table{{"SpMatchGroupId", id}, {"Schedules", Data::Table{{"1", start(3)}, {"2", start(-1)}, {"3", start(1)}, {"4", start(49)}}}}; };
    // Entries 1 and 2 share start and campaign and make one notice. Entry 3 has push_notification
    // 0, and campaign 9 of entry 4 is not in the table, so neither rings.
    const Data::Table eleven{{"EmId", 1}, {"Campaigns", Data::Table{{"1", start(5, 1)}, {"2", start(5, 1)}, {"3", start(6, 2)}, {"4", start(7, 9)}}}};
    Qm::WorkData::Work::Import(Data::Table{{"User", Data::Table{{"Option", Data::Table{{"PushGp", false}, {"PushBp", false}, {"PushTm", false}, {"PushMatch", true}, {"PushEvent", true}, {"PushTimeEnabled", false}}}}},
                                           {"Mode", Data::Table{{"Em", Data::Table{{"Matches", Data::Table{{"1", eleven}}}}},
                                                                {"SpMatch", Data::Table{{"SkillAndGuerrillaMatchGroups", Data::Table{{"1", group(1)}, {"2", group(2)}}}}}}}});
    setLocalPush();
    ASSERT_EQ(pending.size(), 3u);
    EXPECT_NEAR(pending.at(4000).seconds, 5 * 3600, 2);
    EXPECT_NEAR(pending.at(5000).seconds, 3600, 2);
    EXPECT_NEAR(pending.at(5001).seconds, 3 * 3600, 2);
}

}    // namespace
