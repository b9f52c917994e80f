// The dialogs through which players recover stamina, as the dialog manager shows them.
#include "client/framework/dialog/SharedWindow.h"
#include "client/framework/text/TextResources.h"
#include "client/store/recovery/HealDialogs.h"

namespace Qm {

namespace {

constexpr char BUNDLE[] = "qm/menu/match/common/menu_match_common";
constexpr WindowSource SELECT{DialogManager::DialogType::NBHealSelect, BUNDLE, "NBDialogHealSelectObj"},
    CONFIRM{DialogManager::DialogType::NBHealConfirm, BUNDLE, "NBDialogHealConfirmObj"},
    RESULT{DialogManager::DialogType::NBHealResult, BUNDLE, "NBDialogHealResultObj"},
    DISABLE{DialogManager::DialogType::NBHealDisable, BUNDLE, "NBDialogHealDisableObj"};

}    // namespace

Running DialogManager::ShowNBHealSelect(CostType costType, std::vector<TYPE_HEAL_SELECT> choices, std::uint32_t costValue,
                                        std::uint32_t paramValue, Callback<TYPE_HEAL_SELECT> callback, bool isTournament,
                                        bool isEnough, bool hasStore) {
    // The steps run after this call has returned, once the dialog has loaded, so they capture the
    // arguments by value. The choice is read from the dialog itself, which is why the callback
    // runs before the dialog is deleted. If the dialog can't be loaded, the callback isn't called.
    return ShowDialogBase(this, SELECT, {
        .open = With<NBDialogHealSelectObj>([=](auto& dialog) {
            dialog.Set(costType, choices, costValue, paramValue, isEnough, hasStore);
        }),
        .answer = With<NBDialogHealSelectObj>([=](auto& dialog) { callback(dialog.GetTypeSelect()); }),
        .isTournament = isTournament,
        .isLoading = true});
}

Running DialogManager::ShowNBHealConfirm(CostType costType, std::uint32_t costValue, std::uint32_t paramValue,
                                         TYPE_HEAL_SELECT choice, Callback<bool, std::uint32_t> callback, bool isTournament) {
    return ShowDialogBase(this, CONFIRM, {
        .open = With<NBDialogHealConfirmObj>([=](auto& dialog) { dialog.Set(costType, costValue, paramValue, choice); }),
        .answer = With<NBDialogHealConfirmObj>([=](auto& dialog) {
            // The number is passed along whichever button closed the dialog, so a caller has to
            // look at the bool first and use the number only when it is true.
            callback(dialog.GetTypeButton() == NBDialogHealConfirmObj::TYPE_BUTTON::OK, dialog.GetConsumeNum());
        }),
        .isTournament = isTournament,
        .isLoading = true});
}

Running DialogManager::ShowNBHealResult(TYPE_HEAL_SELECT choice, std::uint32_t healed, std::uint32_t consumed, bool isTournament) {
    // There is no answer to tell, so a caller that has to go on afterwards awaits the returned
    // Running.
    return ShowDialogBase(this, RESULT, {
        .open = With<NBDialogHealResultObj>([=](auto& dialog) { dialog.Set(choice, healed, consumed); }),
        .isTournament = isTournament,
        .isLoading = true});
}

Running DialogManager::ShowNBHealDisable(CostType costType, Callback<bool> callback, bool isTournament) {
    return ShowDialogBase(this, DISABLE, {
        .open = With<NBDialogHealDisableObj>([=](auto& dialog) { dialog.SetData(costType); }),
        .answer = With<NBDialogHealDisableObj>([=](auto& dialog) {
            // Only the store button gives true; any other way of closing that gets as far as the
            // answer gives false.
            callback(dialog.GetTypeButton() == NBDialogHealDisableObj::TYPE_BUTTON::STORE);
        }),
        .isTournament = isTournament,
        .isLoading = true});
}

bool DialogManager::ShowDialogGPLack() {
    // Unlike the dialogs above, this is an ordinary message with the default OK button and no
    // action. It shares its kind with all other messages: if one of them is open, this text is not
    // shown and the result is false.
    return ShowDialog({.message = TextResources::GetText("TXT_CM__00036"), .title = TextResources::GetText("TXT_CM__00035")});
}

}    // namespace Qm
