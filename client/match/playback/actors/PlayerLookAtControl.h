// Turns a head towards a point, as far as a neck can, on top of the motion that is played.
#pragma once

#include "client/Client.h"

namespace match::playback {

struct PlayerLookAtControl {
    static constexpr char HEAD[] = "sk_neck";

    Ref<Object> Head;                              // none: nothing turns
    Vec3 LookAt;                                   // in the world
    bool Enable = true;                            // else he looks ahead

    void AttachTo(Ref<Object> model) { Head = model ? model->FindBelow(HEAD) : Ref<Object>(); }
    void Update();                                 // once a frame, after the motions
};

}    // namespace match::playback
