// Tweens that move, turn or scale an object:
//
//     Move(plate, Way::FROM, {.x = -720}, {.seconds = 0.4, .ease = "easeOutBack"});
//     Scale(badge, Way::PUNCH, {.x = 0.2, .y = 0.2}, {.seconds = 0.5}, {this, &Badge::OnPunched});
#pragma once

#include "engine/anim/Tween.h"

namespace engine {

enum class Way {
    TO,        // from where it is
    FROM,      // to where it is; it jumps away in the call, whatever the delay
    ADD,       // on by that much
    BY,        // the same, but a scale is multiplied
    UPDATE,    // like TO, and replaces the last one of its kind: for a goal that moves
    SHAKE,     // trembles by that much and comes to rest where it was
    PUNCH,     // swings by that much and comes to rest where it was
};

// What is not given stays as it is.
struct Goal {
    std::optional<float> x, y, z;
    std::vector<Vec3> path = {};    // for moves: through these points in an even curve, instead
    bool inWorld = false;           // for moves: seen from the world, not from the object above
};

// Turns TO and FROM an angle take the short way round.
int Move(Ref<Object> object, Way way, Goal goal, Tween tween, Callback<> onEnd = {});
int Rotate(Ref<Object> object, Way way, Goal degrees, Tween tween, Callback<> onEnd = {});
int Scale(Ref<Object> object, Way way, Goal goal, Tween tween, Callback<> onEnd = {});

}    // namespace engine
