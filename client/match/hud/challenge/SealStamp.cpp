/*
 * Shows a challenge's seal in a lively or a plain look. SetUp hands out the picture, starts the
 * tweens and chooses the lively look, and SetEnableClear changes between the two. Disabling the
 * object pauses its effects at once, while each enabling books a restart that OnUpdate carries out
 * later.
 */
#include "client/match/hud/challenge/SealStamp.h"

#include "client/common/widgets/TweenManager.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchData.h"
#include "engine/effect/ParticleSystem.h"
#include "engine/effect/SpriteRenderer.h"
#include "engine/ui/Image.h"

namespace match::panel {

STORED(MatchPanelChallengeSealStampComponent, _TweenManagers, _ParticleSystems, _ImageIcons, _SpriteRendererIcons)

namespace {

constexpr float EFFECT_DELAY = 0.5f;

void switchAll(auto& components, bool on) {
    for (const auto component : components) if (component) component->Owner()->SetActive(on);
}

}    // namespace

void MatchPanelChallengeSealStampComponent::SetUp(ChallengeID id) {
    if (const auto picture = MatchCommon::Common().Data->GetChallengeData(id).Image1) {
        for (const auto image : _ImageIcons) image->SetSprite(picture);
        for (const auto sprite : _SpriteRendererIcons) sprite->SetSprite(picture);
    }
    for (const auto tweens : _TweenManagers) tweens->Run(true, true);
    SetEnableClear(true);
}

void MatchPanelChallengeSealStampComponent::SetEnableClear(bool on) {
    _isEnableClear = on;
    // One kind of icon can replace the other only if both exist. Otherwise they are left alone, or
    // the seal would vanish in one of its looks.
    if (!_ImageIcons.empty() && !_SpriteRendererIcons.empty()) {
        switchAll(_ImageIcons, !on);
        switchAll(_SpriteRendererIcons, on);
    }
    switchAll(_TweenManagers, on);
    switchAll(_ParticleSystems, on);
}

void MatchPanelChallengeSealStampComponent::setActiveEffect(bool on) {
    // Keeps a restart that was booked earlier from waking the effects of a lost challenge.
    if (!_isEnableClear) return;
    for (const auto tweens : _TweenManagers)
        if (tweens && tweens->bMoving()) on ? tweens->Resume() : tweens->Pause();
    switchAll(_ParticleSystems, on);
}

void MatchPanelChallengeSealStampComponent::OnUpdate() {
    // Time is added only while a restart is booked. Two quick enablings are worked off one after
    // the other, each with its own delay.
    if (!_starts || (_timer += float(World::Delta())) <= EFFECT_DELAY) return;
    _timer = 0;
    --_starts;
    setActiveEffect(true);
}

}    // namespace match::panel
