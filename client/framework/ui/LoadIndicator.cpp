/*
 * Switches the spinner and the download progress on and off together; without a spinner manager
 * the progress still follows.
 */
#include "client/framework/ui/LoadIndicator.h"

#include "client/assets/Assets.h"

namespace LoadIndicator {

void Show(Qm::SpinnerManager::PosType pos) {
    if (auto spinner = Qm::SpinnerManager::Instance()) spinner->StartSpinner(pos);
    Qm::Assets::ShowProgress(true);
}

void Hide() {
    if (auto spinner = Qm::SpinnerManager::Instance()) spinner->StopSpinner();
    Qm::Assets::ShowProgress(false);
}

}    // namespace LoadIndicator
