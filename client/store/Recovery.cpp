/*
 * Decides whether a match can be paid for. With enough of the cost type the answer is true at once
 * and nothing is shown; otherwise a dialog is shown, and a yes there resets to the store's top
 * screen.
 */
#include "client/store/Recovery.h"

#include "client/common/DrxCommon.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"

namespace NBDialogHealManager {

using Qm::DialogManager;

Answer<bool> ShowHealDialog(Constants::Menu::Match::CostType costType, std::uint32_t costValue, bool isTournament) {
    if (DrxCommon::IsEnoughParam(costType, costValue)) co_return true;
    // Starts as false, so a dialog that ends without calling back counts as a no. It is shared
    // because the callback keeps a copy of its own.
    const auto isToStore = std::make_shared<bool>();
    co_await DialogManager::Instance()->ShowNBHealDisable(costType, {DialogManager::Instance(), [=](bool answer) { *isToStore = answer; }}, isTournament);
    if (*isToStore) Qm::SceneManager::Instance()->RequestScene(Qm::SceneManager::Action::Reset, Qm::SceneNames::kPBStoreTop);
    // False even on the way to the store: the match must not begin.
    co_return false;
}

}    // namespace NBDialogHealManager
