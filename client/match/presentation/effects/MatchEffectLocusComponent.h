#pragma once

#include "client/match/presentation/effects/MatchEffectMan.h"

namespace engine {
class ParticleSystem;
class TrailRenderer;
}

namespace match::effect {

struct MatchEffectLocusConfig : Asset {
    struct Info {
        engine::Color Color;
        std::shared_ptr<Blueprint> Effect;             // that the ball has with it, or leaves behind:
        float IntervalTime = 0, VanishTime = 0;        // one after so many seconds, each for so many
        RECORD(Color, Effect, IntervalTime, VanishTime)
    };
    float Duration = 0.4F, LocusWidth = 0.15F;         // seconds, metres
    Info Normal, Shoot, Dribble;
    RECORD(Duration, LocusWidth, Normal, Shoot, Dribble)
};

// The trail of the ball, on whose object it stands. It tells shots and dribbles from other ways of the ball.
class MatchEffectLocusComponent : public Component {
    COMPONENT(MatchEffectLocusComponent, Component)

public:
    using Info = MatchEffectLocusConfig::Info;
    const Info& Look() const { return _isShot ? _config->Shoot : _isDribbled ? _config->Dribble : _config->Normal; }

private:
    void OnStart() override;
    void OnLateUpdate() override;
    void OnDisabled() override { dropEffect(); }
    void show();
    void reset();
    void leaveBehind(const Info& look);
    void carry(const Info& look);
    void dropEffect();

    std::shared_ptr<const MatchEffectLocusConfig> _config;
    Ref<TrailRenderer> _trail;
    Ref<Object> _effect;                               // that it has with it
    Vec3 _at;
    double _untilNext = 0;
    bool _isShot = false, _isDribbled = false, _isSkipped = false;
};

}    // namespace match::effect
