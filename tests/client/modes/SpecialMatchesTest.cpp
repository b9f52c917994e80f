// Which groups of special matches players see, in which order, and what their difficulties can bring.
#include "client/modes/sp_match/SpecialMatches.h"

#include "client/workdata/WorkData.h"
#include "client/workdata/enums/SpMatch.h"
#include "client/workdata/nodes/Common.h"
#include "engine/data/Json.h"
#include "engine/device/Clock.h"
#include "tests/client/master/MasterTables.h"

using Qm::WorkData::Work;
using SpecialMatches::State;

namespace {

// Builds schedules of special match groups around a fixed noon and reads back how SpecialMatches
// orders them. Master tables say which groups exist, grant() adds the times a player has been
// given, and the clock decides what is open. The granted groups gather in the fixture, and with it
// they end after each test.
struct SpecialMatchRules : MasterTables {
    Data::Table groups;

    void SetUp() override {
        MasterTables::SetUp();
        Clock::Drive(DateTime(2026, 4, 1, 3));    // noon in Japan
    }
    void TearDown() override {
        Clock::Release();
        Work::Init();
        MasterTables::TearDown();
    }

    // Hours count from midnight on 1 April and may go past 24: 12.5 is half past twelve, and 99 is
    // three o'clock on 5 April.
    static std::string at(double hour) { return DateTime(2026, 4, 1).AddSeconds(hour * 3600).ToText(); }
    // Adds one group to those granted before and imports them together. The times get indexes from
    // 1 in the order given, which needn't be the order of the clock.
    void grant(int id, std::vector<std::pair<double, double>> hours) {
        Data::Table times;
        for (auto [start, end] : hours) {
            const int index = int(times.size()) + 1;
            times[std::to_string(index)] = Data::Table{{"Index", index}, {"StartDt", at(start)}, {"EndDt", at(end)}};
        }
        groups[std::to_string(id)] = Data::Table{{"SpMatchGroupId", id}, {"Schedules", times}};
        Work::Import(Data::Table{{"Mode", Data::Table{{"SpMatch", Data::Table{{"SkillAndGuerrillaMatchGroups", groups}}}}}});
    }
};

TEST_F(SpecialMatchRules, OpenGroupsComeFirstThenThoseThatAKeyOpens) {
    std::string table = "id\tsp_match_cat\tsp_match_group_name\tis_unlockable\tvisible_start_dt\tvisible_end_dt\n";
    // Without other limits a group is visible from midnight until hour 99, so it is visible at
    // noon.
    const auto add = [&](int id, int cat, bool isUnlockable, double from = 0, double to = 99) {
        table += std::to_string(id) + "\t" + std::to_string(cat) + "\tG\t" + (isUnlockable ? "1\t" : "0\t") + at(from) + "\t" + at(to) + "\n";
    };
    add(1, 1, true), add(2, 1, false), add(3, 1, false), add(4, 1, true), add(5, 1, true), add(6, 1, true), add(7, 1, false), add(8, 1, true), add(9, 1, false);
    // The limits are tested at noon itself: group 11 stops being visible at 12 and is gone, group
    // 12 starts at 12 and is there.
    add(10, 2, true), add(11, 1, true, 0, 12), add(12, 1, true, 12), add(13, 1, true);
    use("MasterSpMatchGroup", table);
    grant(1, {{11, 12.5}});                                  // ends soon, but a key opens it, too
    grant(2, {{11, 15}, {10, 14}});
    grant(3, {{12, 13}});                                    // begins now
    grant(4, {{9, 12}, {20, 21}, {18, 19}});                 // ends now, and opens again
    grant(5, {{9, 10}});
    grant(6, {{16, 17}});
    grant(7, {{16, 17}});                                    // nobody can open it now
    grant(10, {{11, 15}});                                   // of another kind

    std::string told;
    for (auto& group : SpecialMatches::GroupsOf(CSDEF::SP_MATCH::CAT::GUERRILLA))
        told += std::to_string(group.id) + "ocn"[int(group.state)] + (group.time ? std::to_string(group.time->Hour()) : "") + " ";
    // Open groups without a key come first, by their end; group 2 has two times running and shows
    // the later end, 15. Group 1 follows, as a key can open it. Then come closed ones by their
    // next start, with 5 behind them for having none, and last those without any time. Groups 7
    // and 9 are closed and have no key, so they are left out.
    EXPECT_EQ(told, "3o13 2o15 1o12 6c16 4c18 5c 8n 12n 13n ");
    // Group 4 has a start at 20 as well, but 18 is its next one.
    EXPECT_EQ(SpecialMatches::BeginOfNewestTime(4), DateTime::Parse(at(18)));
    EXPECT_FALSE(SpecialMatches::OpenUntil(4) || SpecialMatches::OpenUntil(8));
}

// A box draws by one column of chances: what only others bring is no prize.
TEST_F(SpecialMatchRules, ADifficultyShowsWhatItsBoxesCanHold) {
    use("MasterSpMatch", "id\tsp_match_group_id\tdifficulty\tep_reward_group_id\n1\t5\t1\t7\n2\t5\t3\t7\n3\t5\t3\t8\n4\t6\t2\t7\n");
    // The reward columns point to reward_prob_2 and reward_prob_4, so nothing may come from
    // reward_prob_1.
    use("MasterEpReward", "id\tep_reward_group_id\treward_prob_group_id\treward_prob_col_1\treward_prob_col_3\n1\t7\t9\t2\t4\n");
    use("MasterRewardProb", "id\treward_prob_group_id\treward_cat_1_id\treward_cat_2_id\treward_cat_3_id\treward_num\treward_prob_1\treward_prob_2\treward_prob_4\n"
                            "1\t9\t4\t2\t5\t1\t50\t0\t0\n2\t9\t4\t3\t1\t1\t0\t5\t0\n3\t9\t4\t2\t8\t1\t0\t0\t5\n4\t9\t4\t3\t1\t9\t0\t5\t0\n5\t9\t2\t0\t0\t9\t0\t5\t0\n6\t9\t4\t1\t6\t1\t0\t5\t0\n");
    // The higher difficulty is first, and equal ones keep the order of their ids: 2, 3, then 1.
    EXPECT_EQ(SpecialMatches::DifficultiesOf(5), (std::vector{2u, 3u, 1u}));
    std::string told;
    for (auto& item : SpecialMatches::MaterialsOf(1)) told += std::to_string(item.Cat2) + "_" + std::to_string(item.Cat3) + " ";
    // Row 1 has a chance only in the unused column, row 4 repeats the item of row 2 with another
    // number, row 5 is of another first category, and row 6 has 1 as its second category. Rows 2
    // and 3 remain.
    EXPECT_EQ(told, "3_1 2_8 ");
    // Match 3 names reward group 8, which has no row.
    EXPECT_TRUE(SpecialMatches::MaterialsOf(3).empty());
}

}    // namespace
