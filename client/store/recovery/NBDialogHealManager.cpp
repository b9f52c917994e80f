/*
 * Runs a recovery as one coroutine, from the first check to the answer whether there is enough.
 * ShowHealDialog returns at once if the player has enough, otherwise lets choose ask for a way and
 * a confirmation, checks the stock again and has recover send the command. The value read at the
 * start is used throughout, for the prices shown, the count sent and the gain reported. One
 * counter shared by all calls keeps a second recovery from starting while one runs.
 */
#include "client/store/recovery/NBDialogHealManager.h"

#include "client/common/DrxCommon.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/net/WebApiManager.h"
#include "client/net/commands/Mode.h"
#include "client/net/commands/User.h"
#include "client/sound/Sound.h"
#include "client/store/premium/PBStoreCommon.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/enums/Store.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Store.h"
#include "client/workdata/nodes/User.h"
#include "client/workdata/nodes/UserResult.h"
#include "engine/object/Counted.h"
#include "engine/text/Format.h"

namespace NBDialogHealManager {

using enum TYPE_HEAL_SELECT;
using CSDEF::STORE::RECOVERY_RESULT;
using Qm::DialogManager;
using Qm::SceneManager;
using Qm::TextResources::GetText;
using Qm::WorkData::Work;
namespace Net = Qm::Net;
namespace SceneNames = Qm::SceneNames;

namespace {

// Held by ShowHealDialog for as long as it runs, and read by IsActive.
Counted active;

// A dialog that can't be loaded leaves the value as it is.
template <class T> struct Heard {
    // Starts as false or as the zero value of an enum, which is what remains if no answer comes.
    // It is shared, so a callback can still write to it after the coroutine that made it has
    // ended.
    std::shared_ptr<T> value = std::make_shared<T>();
    // Arguments after the answer are dropped, such as the number that the confirmation passes
    // along.
    template <class... A> Callback<T, A...> Take() const { return {DialogManager::Instance(), [value = value](T answer, A...) { *value = answer; }}; }
};

// Who can't afford any way is led to the store.
Routine tellNothingHelps(HealOptions options) {
    // Who has enough is asked about buying and taken to the top of the store by a reset; who lacks
    // something hears why and goes ahead to the purchase scene.
    if (options.isEnough) {
        if (co_await PBStoreCommon::AskToBuy()) SceneManager::Instance()->RequestScene(SceneManager::Action::Reset, SceneNames::kPBStoreTop);
        co_return;
    }
    const Heard<bool> isToStore;
    co_await DialogManager::Instance()->ShowNBHealDisable(options.costType, isToStore.Take(), options.isTournament);
    if (*isToStore.value) SceneManager::Instance()->RequestScene(SceneManager::Action::Ahead, {}, SceneNames::kPBStorePurchase);
}

Answer<TYPE_HEAL_SELECT> choose(HealOptions options, std::uint32_t paramValue) {
    const Heard<TYPE_HEAL_SELECT> choice;
    co_await DialogManager::Instance()->ShowNBHealSelect(options.costType, options.listTypeDisp, options.costValueMin, paramValue, choice.Take(),
                                                         options.isTournament, options.isEnough, options.isActiveToStore);
    // The store is requested here, but the caller gets CANCEL, so no recovery is sent on the way
    // there.
    if (*choice.value == STORE) SceneManager::Instance()->RequestScene(SceneManager::Action::Ahead, {}, SceneNames::kPBStorePurchase);
    if (*choice.value == CANCEL || *choice.value == STORE) co_return CANCEL;
    const Heard<bool> isSure;
    co_await DialogManager::Instance()->ShowNBHealConfirm(options.costType, options.costValueMin, paramValue, *choice.value,
                                                          isSure.Take<std::uint32_t>(), options.isTournament);
    // Without a confirmed answer the choice counts as cancelled; the player isn't led back to the
    // selection.
    co_return *isSure.value ? *choice.value : CANCEL;
}

// What the server says to it; nothing if the command failed, which the player has been told.
Answer<std::optional<RECOVERY_RESULT>> recover(TYPE_HEAL_SELECT choice, std::uint32_t count) {
    const std::uint32_t item = GetHealItemId(choice);
    // An item goes by its id whether it restores GP or BP. Without one, GP_PB sends no number,
    // while the BP ways tell whether to fill up and how many balls to take.
    const Net::CommandResult reply = item               ? co_await Net::Request(Net::User::UseRecoveryItem{.ItemId = item, .ItemNum = count})
                                     : choice == GP_PB ? co_await Net::Request(Net::Mode::Store::RecoverGp{})
                                                       : co_await Net::Request(Net::Mode::Store::RecoverBp{.IsFull = choice == BP_PB_FULL, .RecoverNum = count});
    if (reply.HasError) co_return std::nullopt;
    // For GP a reply without an error is enough; only the BP ways look into the result for a
    // refusal.
    if (!IsBpChoice(choice)) co_return RECOVERY_RESULT::SUCCESS;
    const auto status = [](bool isDone, auto why) {     // a refusal without a reason is one, too
        // Relies on SUCCESS being numbered below UNUSED: a refusal that gives SUCCESS as its
        // reason is raised to UNUSED and can't pass for a recovery.
        return isDone ? RECOVERY_RESULT::SUCCESS : std::max(RECOVERY_RESULT(why), RECOVERY_RESULT::UNUSED);
    };
    const auto byItem = Work::Result().User().UseRecoveryItem();
    const auto byBalls = Work::Result().Mode().Store().RecoverBp();
    co_return item ? status(byItem.IsRecovery(), byItem.RecoveryStatus()) : status(byBalls.IsRecoverBp(), byBalls.RecoveryStatus());
}

// The title is the one for BP because only BP ways can be refused. EXCESS has its own message, and
// the other reasons share one.
Routine tellRefusal(RECOVERY_RESULT why, bool isTournament) {
    auto look = MessageDialog::Option::Default();
    look.isTournament = isTournament;
    co_await DialogManager::Instance()->Ask({.message = GetText(why == RECOVERY_RESULT::EXCESS ? "TXT_NB__00079" : "TXT_NB__00069"),
                                             .title = GetText("TXT_NB__00062"), .backKey = 0, .option = look});
}

}    // namespace

bool IsActive() { return !active.IsFree(); }

Answer<bool> ShowHealDialog(HealOptions options) {
    if (IsActive()) {
        Log("Heal Dialog is already opened.");
        co_return false;
    }
    // Needs a name to live until the coroutine ends; it then frees the counter on each of the
    // returns below.
    const auto hold = active.Take();
    const std::uint32_t before = DrxCommon::GetUserParamValue(options.costType), cost = options.costValueMin;
    // The larger of the two counts, so a costValueMax left at 0 does no harm: with a cost of 3 the
    // limit is 3. With 1 and 5, a player who has 3 is still asked.
    if (DrxCommon::IsEnoughParam(options.costType, std::max(cost, options.costValueMax))) co_return true;
    if (options.isCheckEnableCount && GetHealSelectListEnable(options.listTypeDisp, cost, before).empty()) {
        co_await tellNothingHelps(options);
        co_return false;
    }

    const auto choice = co_await choose(options, before);
    if (choice == CANCEL) co_return false;
    // A full BP is refused here, before anything is sent or spent.
    if (options.costType == CostType::BP && before >= Work::User().BpMax()) {
        co_await tellRefusal(RECOVERY_RESULT::UNUSED, options.isTournament);
        co_return false;
    }
    const std::uint32_t count = GetHealItemConsumeNum(cost, before, choice);
    if (GetHealItemNum(choice) < count) {               // spent elsewhere meanwhile
        Log(Format("lacking item:costType = {0}, costValue = {1}, paramValue = {2}, typeSelect = {3}", NameOf(options.costType), cost, before, NameOf(choice)));
        co_return false;
    }
    const auto result = co_await recover(choice, count);
    // The player already knows about the failed command, so no further message follows.
    if (!result) co_return false;
    if (*result != RECOVERY_RESULT::SUCCESS) {
        co_await tellRefusal(*result, options.isTournament);
        co_return false;
    }
    Tonvi::AudioManager::Play(Qm::SoundManager::SE_RECOVER);
    // A recovery can succeed and still fall short: wanting 4 with 1 present and 2 balls, BP_PB
    // adds a single point, and the answer is false.
    const bool isEnough = DrxCommon::IsEnoughParam(options.costType, cost);
    const std::uint32_t healed = GetHealValue(choice, before);
    // A gain of 0 shows no result, even if one was asked for.
    if (options.isDispResult && healed) co_await DialogManager::Instance()->ShowNBHealResult(choice, healed, count, options.isTournament);
    co_return isEnough;
}

// Minimum and maximum are the same, so whoever can pay for the match isn't asked.
Answer<bool> ShowHealDialog(CostType costType, std::uint32_t costValue, bool isTournament) {
    return ShowHealDialog({.costType = costType, .listTypeDisp = GetDefaultTypeSelectList(costType), .costValueMin = costValue,
                           .costValueMax = costValue, .isTournament = isTournament});
}

}    // namespace NBDialogHealManager
