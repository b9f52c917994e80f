// The spinner together with the progress of downloads.
#pragma once

#include "client/framework/ui/SpinnerManager.h"

namespace LoadIndicator {

// Each Show is followed by one Hide.
void Show(Qm::SpinnerManager::PosType pos = Qm::SpinnerManager::PosType::Center);
void Hide();

}    // namespace LoadIndicator
