// On the way into a match.
#include "client/framework/dialog/DialogManager.h"
#include "client/match/setup/MatchMode.h"
#include "client/store/recovery/NBDialogHealManager.h"

namespace MatchDataManager {

using Qm::SceneManager;

Answer<bool> CanStart() {
    using Qm::DialogManager;
    const auto room = std::make_shared<DialogManager::CARDOVER_RESULT>(DialogManager::CARDOVER_RESULT::None);      // the dialog may outlast this
    const auto dialogs = DialogManager::Instance();
    co_await dialogs->ShowCardOverDialog({dialogs, [room](auto result) { *room = result; }}, true);
    // Stamina is looked at only once the card dialog has reported NoProblem. If it ends without a
    // result, None stays and the answer is false.
    co_return *room == DialogManager::CARDOVER_RESULT::NoProblem &&
        co_await NBDialogHealManager::ShowHealDialog(startInfo.costType, startInfo.costValue, CurrentMode().isTournament);
}

Answer<bool> StartMatch(std::uint32_t deckId, CSDEF::UNIFORM::SIDE uniformSide) {
    const MatchMode& mode = CurrentMode();
    if (!mode.start) {
        Log("match cannot start");
        co_return false;
    }
    // Checked before mode.start, so a match that isn't open leads back without being started.
    if (!mode.isOpen()) {
        SceneManager::Instance()->RequestScene(SceneManager::Action::Back);
        co_return false;
    }
    const auto reply = co_await mode.start(deckId, uniformSide);
    if (reply.HasError) co_return false;
    // The answer is copied before the scene is requested, so startInfo holds it by the time the
    // match scene opens.
    SetMatchInGameWork();
    SceneManager::Instance()->RequestScene(SceneManager::Action::Ahead, Qm::SceneNames::kMatchInGame);
    co_return true;
}

}    // namespace MatchDataManager
