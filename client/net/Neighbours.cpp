/*
 * Supplies the functions through which the network code reaches dialogs and scenes: one waits
 * until no message dialog is open, shows its own and hands back the answer, the other requests a
 * scene with a reset.
 */
#include "client/net/Neighbours.h"

#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/ui/SpinnerManager.h"

namespace Qm::Net {

namespace {

Answer<int> showDialog(ErrorDialog dialog) {
    DialogManager::Message message{.message = dialog.Message, .title = dialog.Title, .backKey = dialog.BackKey,
                                   .option = MessageDialog::Option::SpacedLeft(), .zudavevi = dialog.IsMaintenance};
    // The labels keep the order of Buttons, because the answer is used as an index into them.
    for (auto& button : dialog.Buttons) message.labels.push_back(button.Label);
    if (dialog.IsMaintenance) message.size = DialogManager::SizeType::Large;

    while (DialogManager::Instance()->IsActiveMsgDialog()) co_await NextFrame;
    const auto room = SpinnerManager::MakeRoom();
    co_return co_await DialogManager::Instance()->Ask(std::move(message));
}

void leaveFor(const std::string& scene, bool ignoreEndCheck) {
    SceneManager::Instance()->RequestScene(SceneManager::Action::Reset, scene, {}, {}, ignoreEndCheck);
}

}    // namespace

Neighbours& Neighbours::Instance() {
    static Neighbours all{showDialog, leaveFor};
    return all;
}

}    // namespace Qm::Net
