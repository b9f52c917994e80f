/*
 * Works out what a way to recover costs, whether the stock covers it and what it restores. The
 * functions build on each other: the item id decides which stock is counted, the stock can decide
 * how much is consumed, and both feed the check of what is affordable and the preview. Nothing is
 * stored here; the work data is read at each call, so the same arguments can give another result
 * once the stock has changed.
 */
#include "client/store/recovery/HealRules.h"

#include "client/master/MasterData.h"
#include "client/master/tables/Store.h"
#include "client/workdata/ExUserWork.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/enums/Item.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/User.h"

using Qm::MasterData;
using Qm::WorkData::Work;

namespace NBDialogHealManager {

using enum TYPE_HEAL_SELECT;

namespace {

constexpr std::uint32_t ITEM_ID_GP_HEAL_HALF = 6, ITEM_ID_GP_HEAL = 7, ITEM_ID_BP_HEAL_MINI = 8, ITEM_ID_BP_HEAL = 9, GP_PRICE = 5;

bool isAffordable(TYPE_HEAL_SELECT choice, std::uint32_t costValue, std::uint32_t paramValue) {
    const std::uint32_t owned = GetHealItemNum(choice), needed = GetHealItemConsumeNum(costValue, paramValue, choice);
    const bool isLastMissing = paramValue == ExUserWork::GetMaxBp(Work::User()) - 1;       // one ball fills it: that is BP_PB_FULL
    // With a maximum of 5 and 4 present, BP_PB_1 is refused however many balls there are.
    if ((choice == BP_PB_1 || (choice == BP_PB && costValue == 1)) && isLastMissing) return false;
    // BP_PB_FULL costs 0 when nothing is missing and then passes even without balls. The other
    // ways need something in stock, which also rules out CANCEL and STORE.
    return choice == BP_PB_FULL ? needed <= owned : owned && needed <= owned;
}

}    // namespace

std::vector<TYPE_HEAL_SELECT> GetDefaultTypeSelectList(CostType costType) {
    switch (costType) {
        case CostType::GP: return {GP_PB, GP_HEAL, GP_HEAL_HALF};
        case CostType::BP: return {BP_PB, BP_HEAL, BP_HEAL_MINI};
        case CostType::None: break;
    }
    return {};
}

std::vector<TYPE_HEAL_SELECT> GetHealSelectListEnable(const std::vector<TYPE_HEAL_SELECT>& choices, std::uint32_t costValue,
                                                      std::uint32_t paramValue) {
    auto enabled = choices;
    std::erase_if(enabled, [&](auto choice) { return !isAffordable(choice, costValue, paramValue); });
    return enabled;
}

std::uint32_t GetHealItemId(TYPE_HEAL_SELECT choice) {
    switch (choice) {
        case GP_HEAL: return ITEM_ID_GP_HEAL;
        case GP_HEAL_HALF: return ITEM_ID_GP_HEAL_HALF;
        case BP_HEAL: return ITEM_ID_BP_HEAL;
        case BP_HEAL_MINI:
        case BP_HEAL_MINI_1: return ITEM_ID_BP_HEAL_MINI;
        default: return 0;
    }
}

std::uint32_t GetHealItemNum(TYPE_HEAL_SELECT choice) {
    // Has to come first: both have item id 0 and would otherwise be answered with the number of
    // balls.
    if (choice == CANCEL || choice == STORE) return 0;
    const auto id = GetHealItemId(choice);
    if (!id) return Work::User().Pb();
    // The first usable entry decides; further entries of the same item aren't added up.
    for (auto item : Work::User().Items()[CSDEF::ITEM::CATE::PARAM_RECOVERY])
        if (item.ItemId() == id && item.ItemNum() && !item.IsDeleted()) return item.ItemNum();
    return 0;
}

std::uint32_t GetHealItemConsumeNum(std::uint32_t costValue, std::uint32_t paramValue, TYPE_HEAL_SELECT choice) {
    switch (choice) {
        case GP_PB: return GP_PRICE;
        case BP_PB_FULL: return Work::User().BpMax() - paramValue;
        case BP_PB:
        case BP_HEAL_MINI: {    // all that is missing, or a single step of the way
            // Wanting 4 with 1 present, 3 are missing: an owner of 5 spends 3, an owner of 2
            // spends 1. If more is present than wanted, the unsigned difference wraps to a huge
            // number and the result is 1.
            const std::uint32_t missing = costValue - paramValue;
            return GetHealItemNum(choice) >= missing ? missing : 1;
        }
        default: return 1;
    }
}

std::uint32_t GetItemRecoveryValue(std::uint32_t itemId, std::uint32_t paramMax) {
    const auto item = MasterData::ItemRecovery[itemId];
    switch (item.RecoveryValueCat()) {
        case CSDEF::ITEM::RECOVERY_VALUE_CAT::FIXED_VALUE: return item.RecoveryValue();
        // Multiplied first, because whole numbers are divided: 50 percent of 7 gives 3, while 50 /
        // 100 alone would be 0.
        case CSDEF::ITEM::RECOVERY_VALUE_CAT::RATE: return paramMax * item.RecoveryValue() / 100;
        default: return 0;
    }
}

std::uint32_t GetHealValue(TYPE_HEAL_SELECT choice, std::uint32_t valueBefore) {
    const auto user = Work::User();
    // Measured, so the new value must already be in the work data. The GP ways below return their
    // nominal gain and ignore valueBefore.
    if (IsBpChoice(choice)) return ExUserWork::GetNowBp(user) - valueBefore;
    if (choice == GP_PB) return ExUserWork::GetMaxGp(user);
    return GetItemRecoveryValue(GetHealItemId(choice), ExUserWork::GetMaxGp(user));
}

HealChange GetHealChange(std::uint32_t costValue, std::uint32_t paramValue, TYPE_HEAL_SELECT choice) {
    if (choice == CANCEL || choice == STORE) return {};
    const auto user = Work::User();
    const std::uint32_t owned = GetHealItemNum(choice), count = GetHealItemConsumeNum(costValue, paramValue, choice), item = GetHealItemId(choice);
    // Stops before owned - count could wrap, and reports a recovery that changes nothing.
    if (owned < count) return {.recoverBefore = paramValue, .recoverAfter = paramValue};
    std::uint32_t after = paramValue + (choice == GP_PB ? user.GpMax() : count);
    if (item) after = paramValue + GetItemRecoveryValue(item, IsBpChoice(choice) ? user.BpMax() : user.GpMax()) * count;
    // Only this way is capped: an item worth 5 used at 2 of 5 gives 5, not 7. GP may end above its
    // maximum.
    if (choice == BP_HEAL) after = std::min(after, ExUserWork::GetMaxBp(user));
    return {owned, owned - count, paramValue, after};
}

}    // namespace NBDialogHealManager
