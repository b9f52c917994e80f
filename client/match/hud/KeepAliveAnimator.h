#pragma once

#include "engine/anim/Animator.h"

namespace match::panel {

// Goes on where it was when its object is hidden and shown again: gauges, bars, markers.
class KeepAliveAnimator : public engine::Animator {
    COMPONENT(KeepAliveAnimator, engine::Animator)

    void OnEnabled() override;
    void OnDisabled() override;

    std::optional<Saved> _saved;
};

}    // namespace match::panel
