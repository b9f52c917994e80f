// What balls and items do for players: stamina, and coins for what they don't need.
#include "client/workdata/enums/Item.h"
#include "client/workdata/enums/Store.h"
#include "standin/server/Purse.h"
#include "standin/server/Tables.h"

namespace standin {

namespace {

using CSDEF::STORE::RECOVERY_RESULT;
using ITEM = CSDEF::ITEM::CATE;

std::int64_t gpMax(const Owner& player) { return player.User["GpMax"].Number(); }
std::int64_t bpMax(const Owner& player) { return player.User["BpMax"].Number(); }

void recoverGp(Call& call) {
    constexpr int PRICE = 5;
    // Stamina may go beyond its maximum: with a maximum of 50 a player who has 100 still gets 50
    // more, but one with 101 is refused before paying.
    if (GpOf(call) > 2 * gpMax(call)) throw Refusal();
    Pay(call, {CATE::EB, 0, 0, PRICE});
    GiveGp(call, gpMax(call));
}

// BP never go beyond their maximum, and nothing is paid for those that would.
void recoverBp(Call& call) {
    const std::int64_t missing = bpMax(call) - BpOf(call), count = call.Params["IsFull"].Flag() ? missing : call.Params["RecoverNum"].Number();
    // The order counts: a player who lacks nothing gets UNUSED whatever he asked for. If 3 are
    // missing, 4 are EXCESS and 3 SUCCESS.
    const auto result = missing <= 0 ? RECOVERY_RESULT::UNUSED : count > missing ? RECOVERY_RESULT::EXCESS : RECOVERY_RESULT::SUCCESS;
    const Value answer = call.Result["Mode.Store.RecoverBp"];
    answer["IsRecoverBp"] = result == RECOVERY_RESULT::SUCCESS;
    answer["RecoveryStatus"] = int(result);
    if (result != RECOVERY_RESULT::SUCCESS) return;
    // Comes after the answers above, so a count of 0 is refused only if something is missing.
    if (count <= 0) throw Refusal();
    Pay(call, {CATE::EB, 0, 0, count});
    GiveBp(call, count);
}

void extendCardBox(Call& call) {
    constexpr int PRICE = 5, GAIN = 5;
    const Value cards = call.User["CardMax"];
    const std::int64_t most = call.User["CardExtensionMax"].Number();
    if (cards.Number() >= most) throw Refusal();
    Pay(call, {CATE::EB, 0, 0, PRICE});
    // The last step may be smaller for the same price: 98 of at most 100 become 100.
    cards = std::min(cards.Number() + GAIN, most);
}

void useRecoveryItem(Call& call) {
    const auto id = std::uint64_t(call.Params["ItemId"].Number());
    const auto item = FindRow("MasterItemRecovery", "id", std::int64_t(id));
    // A missing or zero number counts as one.
    std::int64_t count = std::max<std::int64_t>(call.Params["ItemNum"].Number(), 1);
    const bool isBp = item.Text("recovery_param_cat") == "BP", isRate = item.Text("recovery_value_cat") == "RATE";
    const auto value = std::int64_t(item.Number("recovery_value"));
    // A RATE is in percent of the maximum, rounded down: 50 with a maximum of 30 gives 15. Other
    // values are taken as they are.
    const std::int64_t max = isBp ? bpMax(call) : gpMax(call), each = isRate ? max * value / 100 : value;

    // The same limits as in recoverGp() and recoverBp().
    const bool isUseful = isBp ? BpOf(call) < max : GpOf(call) <= 2 * max;
    const Value answer = call.Result["User.UseRecoveryItem"];
    answer["IsRecovery"] = isUseful;
    answer["RecoveryStatus"] = int(isUseful ? RECOVERY_RESULT::SUCCESS : RECOVERY_RESULT::UNUSED);
    if (!isUseful) return;
    // Rounded up: if 7 are missing and each item gives 5, two are used even if three were sent. An
    // item that gives 0 is left out, as it would divide by zero.
    if (isBp && each) count = std::min(count, (max - BpOf(call) + each - 1) / each);   // time may have brought some: the others are kept
    Pay(call, {CATE::ITEM, std::uint64_t(ITEM::PARAM_RECOVERY), id, count});
    // Here the two items give 7 and not 10. GP have no such cap.
    if (isBp) GiveBp(call, std::min(each * count, max - BpOf(call)));
    else GiveGp(call, each * count);
}

void sellItem(Call& call) {
    const auto category = ITEM(call.Params["ItemCat"].Number());
    const std::int64_t id = call.Params["ItemId"].Number(), count = call.Params["ItemNum"].Number();
    // The count is multiplied into both the payment and the coins, so it has to be above zero.
    if ((category != ITEM::SP_SKILL_MATERIAL && category != ITEM::CARD_EXP) || count <= 0) throw Refusal();
    // Each category has its own table, so the same id can mean different items.
    const auto item = FindRow(category == ITEM::CARD_EXP ? "MasterItemCardExp" : "MasterItemSkillMaterial", "id", id);
    // The items are taken before the coins are given.
    Pay(call, {CATE::ITEM, std::uint64_t(category), std::uint64_t(id), count});
    Give(call, {CATE::MONEY, 0, 0, std::int64_t(item.Number("price")) * count});
}

}    // namespace

const Commands STORE{
    {"mode.store.RecoverGp", recoverGp},
    {"mode.store.RecoverBp", recoverBp},
    {"mode.store.ExtendCardBox", extendCardBox},
    {"user.UseRecoveryItem", useRecoveryItem},
    {"user.SellItem", sellItem},
};

}    // namespace standin
