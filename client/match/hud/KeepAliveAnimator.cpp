/*
 * Saves the animator's state before it's disabled and restores it, once, after it's enabled again.
 */
#include "client/match/hud/KeepAliveAnimator.h"

namespace match::panel {

STORED(KeepAliveAnimator)

void KeepAliveAnimator::OnEnabled() {
    Animator::OnEnabled();
    if (const auto saved = std::exchange(_saved, {})) Restore(*saved);
}

void KeepAliveAnimator::OnDisabled() {
    _saved = Save();
    Animator::OnDisabled();
}

}    // namespace match::panel
