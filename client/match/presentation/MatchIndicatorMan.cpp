/*
 * Takes a spinner once a wait between Show and Hide has lasted half a second, as counted by
 * UpdateDelta, and lets go of it on Hide.
 */
#include "client/match/presentation/MatchIndicatorMan.h"

#include "client/framework/ui/SpinnerManager.h"

namespace match::MatchIndicatorMan {

namespace {

bool isWaiting = false;
double waited = 0;
std::shared_ptr<void> spinner;

}    // namespace

void Show() {
    // Asking again during a wait doesn't start the time anew.
    if (!std::exchange(isWaiting, true)) waited = 0;
}

void Hide() {
    isWaiting = false;
    spinner = nullptr;
}

void UpdateDelta(float seconds) {
    constexpr double PATIENCE = 0.5;
    if (isWaiting && !spinner && (waited += seconds) >= PATIENCE) spinner = Qm::SpinnerManager::Take();
}

}    // namespace match::MatchIndicatorMan
