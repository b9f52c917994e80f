#pragma once

#include "client/Client.h"
#include "engine/effect/ParticleSystem.h"

// Is heard each time the particle effect of its object starts.
class ParticleSound : public Component {
    COMPONENT(ParticleSound, Component)

    struct DicSoundLabel {
        std::string Label;
        float delay = 0;
        RECORD(Label, delay)
    };

    std::vector<DicSoundLabel> _SoundLabels;
    Ref<ParticleSystem> _ParticleSystem;    // of the same object
    bool _isPlay = false;

    void OnCreated() override;
    void OnUpdate() override;
};
