// What is seen of a match besides people and ball: the trail of the ball, and what goes with skills. SkillEffectDB.store.xml
// says how they look. Nothing of it is seen while play is skipped.
#pragma once

#include "client/Client.h"
#include "client/match/playback/PlayerID.h"
#include "engine/asset/Asset.h"

namespace engine {
class TrailRenderer;
}

namespace match::effect {

struct MatchEffectLocusConfig : Asset {
    float Duration = 0.4F, LocusWidth = 0.15F;         // seconds, metres
    Color Normal, Shoot, Dribble;
    RECORD(Duration, LocusWidth, Normal, Shoot, Dribble)
};

// Stands on the ball's object.
class MatchEffectLocusComponent : public Component {
    COMPONENT(MatchEffectLocusComponent, Component)

public:
    Color Look() const;

private:
    void OnStart() override;
    void show();
    void reset();

    std::shared_ptr<const MatchEffectLocusConfig> _config;
    Ref<TrailRenderer> _trail;
    bool _isShot = false, _isDribbled = false, _isSkipped = false;
};

// Puts the effects of each skill onto whoever uses it.
class MatchSkillEffects : public Component {
    COMPONENT(MatchSkillEffects, Component)

    void OnStart() override;
    Routine show(PlayerID player, SkillID skill);

    std::vector<Ref<Object>> _shown;
    bool _isSkipped = false;
};

}    // namespace match::effect
