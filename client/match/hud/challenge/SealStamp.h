#pragma once

#include "client/match/playback/PlayerID.h"

namespace engine {
class Image;
class ParticleSystem;
class SpriteRenderer;
}
class TweenManager;

namespace match::panel {

// The seal of a challenge: it moves and sparkles as long as the challenge can still be done, and is a plain picture after
// that.
class MatchPanelChallengeSealStampComponent : public Component {
    COMPONENT(MatchPanelChallengeSealStampComponent, Component)

    std::vector<Ref<TweenManager>> _TweenManagers;
    std::vector<Ref<ParticleSystem>> _ParticleSystems;
    std::vector<Ref<Image>> _ImageIcons;               // the plain picture
    std::vector<Ref<SpriteRenderer>> _SpriteRendererIcons;

    void OnEnabled() override { ++_starts; }
    void OnUpdate() override;
    void OnDisabled() override { setActiveEffect(false); }
    void setActiveEffect(bool on);

    bool _isEnableClear = true;
    int _starts = 0;                                   // of its effects, each half a second after it was shown
    float _timer = 0;

public:
    void SetUp(ChallengeID id);
    void SetEnableClear(bool on);                      // off: the challenge is lost
};

}    // namespace match::panel
