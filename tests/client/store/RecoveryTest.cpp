// What restoring stamina takes and brings: the dialogs show these numbers, and the server is sent them.
#include "client/store/recovery/HealRules.h"
#include "client/workdata/WorkData.h"
#include "tests/client/master/MasterTables.h"

using namespace NBDialogHealManager;
using enum TYPE_HEAL_SELECT;
using Choices = std::vector<TYPE_HEAL_SELECT>;

namespace {

constexpr std::uint32_t LUNCH = 6, BITE = 8, FEAST = 9;

struct Recovery : MasterTables {
    void SetUp() override {
        MasterTables::SetUp();
        // A rate is a share of the maximum in percent, a fixed value is added as it stands. With a
        // maximum of 45, item 6 brings 45 * 50 / 100, cut to 22.
        use("MasterItemRecovery", "id\titem_recovery_name\trecovery_param_cat\trecovery_value_cat\trecovery_value\tdesc\torder_priority\n"
                                  "6\tA\tGP\tRATE\t50\t\t1\n7\tA\tGP\tRATE\t100\t\t1\n8\tA\tBP\tFIXED_VALUE\t1\t\t1\n9\tA\tBP\tFIXED_VALUE\t3\t\t1\n");
    }
    void TearDown() override { Qm::WorkData::Work::Init(); MasterTables::TearDown(); }

    // Work data is emptied first, so that items of an earlier call don't stay beside the imported
    // ones.
    static void own(int balls, std::map<std::uint32_t, int> items = {}) {
        Data::Table held;
        for (auto& [id, count] : items) held[std::to_string(id)] = Data::Table{{"ItemId", int(id)}, {"ItemNum", count}};
        Qm::WorkData::Work::Init();
        Qm::WorkData::Work::Import(Data::Table{{"User", Data::Table{{"Pb", balls}, {"BpMax", 3}, {"GpMax", 45}, {"Items", Data::Table{{"1", held}}}}}});
    }
    static void expectChange(HealChange change, HealChange expected) {
        EXPECT_EQ((std::array{change.useBefore, change.useAfter, change.recoverBefore, change.recoverAfter}),
                  (std::array{expected.useBefore, expected.useAfter, expected.recoverBefore, expected.recoverAfter}));
    }
};

}    // namespace

TEST_F(Recovery, TakesWhatIsMissingOrAsMuchAsThereIs) {
    const Choices match = GetDefaultTypeSelectList(CostType::BP), store{BP_PB_FULL, BP_PB_1, BP_HEAL, BP_HEAL_MINI_1};
    own(1);
    EXPECT_EQ(GetHealSelectListEnable(match, 2, 0), Choices{BP_PB});
    EXPECT_EQ(GetHealItemConsumeNum(2, 0, BP_PB), 1u);
    // What is missing is the cost less what is there: 2 - 0 takes two of the five balls, where
    // before the single ball was all there was to take. The small item is used one at a time,
    // though three are missing and two are held.
    own(5, {{BITE, 2}});
    EXPECT_EQ(GetHealSelectListEnable(match, 2, 0), (Choices{BP_PB, BP_HEAL_MINI}));
    EXPECT_EQ(GetHealItemConsumeNum(2, 0, BP_PB), 2u);
    EXPECT_EQ(GetHealItemConsumeNum(3, 0, BP_HEAL_MINI), 1u);
    EXPECT_EQ(GetHealSelectListEnable(store, 1, 2), (Choices{BP_PB_FULL, BP_HEAL_MINI_1}));      // one ball fills it, and is offered once
    EXPECT_EQ(GetHealItemConsumeNum(1, 2, BP_PB_FULL), 1u);
    // Restoring GP takes five balls, so four offer nothing.
    own(4);
    EXPECT_EQ(GetHealSelectListEnable(GetDefaultTypeSelectList(CostType::GP), 10, 0), Choices{});
}

TEST_F(Recovery, ShowsWhatItChanges) {
    own(12, {{LUNCH, 2}, {FEAST, 1}});
    // GP goes beyond its maximum, 4 + 45 = 49, but BP stops there: 2 + 3 ends at 3. An item that
    // isn't held changes nothing, as the last line shows.
    expectChange(GetHealChange(10, 4, GP_PB), {12, 7, 4, 49});
    expectChange(GetHealChange(10, 4, GP_HEAL_HALF), {2, 1, 4, 26});
    expectChange(GetHealChange(3, 2, BP_HEAL), {1, 0, 2, 3});
    expectChange(GetHealChange(3, 1, BP_PB), {12, 10, 1, 3});
    expectChange(GetHealChange(3, 1, BP_HEAL_MINI), {0, 0, 1, 1});
}
