/*
 * Gives the ball a coloured trail, and an effect that either goes with it or is left behind as
 * images. OnStart reads the settings and listens to events of the match and its replays; these set
 * flags and call show or reset. Each frame OnLateUpdate takes the look that the flags choose and
 * passes it to leaveBehind or carry. show and reset use _config and _trail unchecked, so both must
 * be there before an event is heard.
 */
#include "client/match/presentation/effects/MatchEffectLocusComponent.h"

#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchEventMan.h"
#include "client/match/playback/stage/MatchStageMan.h"
#include "engine/effect/ParticleSystem.h"
#include "engine/effect/TrailRenderer.h"

namespace match::effect {

STORED(MatchEffectLocusComponent)

namespace {

const bool KNOWN = AddStoreRecords<MatchEffectLocusConfig>();

}    // namespace

void MatchEffectLocusComponent::OnStart() {
    const auto& effects = MatchCommon::Common().EffectDB;
    _config = effects ? effects->Find<MatchEffectLocusConfig>("Ball") : nullptr;
    // Leaves before any event is listened to, so none can reach show or reset while _trail is
    // empty.
    if (!_config || _config->Duration <= 0) return Destroy(this);
    _trail = Owner()->Add<TrailRenderer>();
    _trail->SetTime(_config->Duration);
    _trail->SetWidth(_config->LocusWidth, 0);
    reset();

    const auto hub = MatchEventMan::GetInstance();
    const auto setShot = [this](bool on) { _isShot = on, show(); };
    // A dribble noted during a shot changes nothing yet, since Look asks for _isShot first.
    const auto setMove = [this](playback::BallMoveType type) { _isDribbled = type == playback::BallMoveType::Dribble, show(); };
    hub->OnShootKicked.Add({this, [=](PlayerID) { setShot(true); }});
    hub->OnReplayShootKicked.Add({this, [=](PlayerID) { setShot(true); }});
    hub->OnShootFailed.Add({this, [=] { setShot(false); }});
    hub->OnReplayShootFailed.Add({this, [=] { setShot(false); }});
    hub->OnBallMoveTypeChanged.Add({this, setMove});
    hub->OnReplayBallMoveTypeChanged.Add({this, setMove});
    hub->OnSetplayStarted.Add({this, [this](PlayerID, CSDEF::MATCH::SETPLAY) { reset(); }});
    hub->OnReplayStarted.Add({this, [this] { reset(); }});
    hub->OnSkipStateChanged.Add({this, [this](bool on) { _isSkipped = on, reset(); }});
}

void MatchEffectLocusComponent::show() {
    _trail->SetColor(Look().Color);
    dropEffect();
    _untilNext = 0;
}

void MatchEffectLocusComponent::reset() {
    _isShot = _isDribbled = false;
    // Otherwise the trail would join the old place of the ball to the one where play goes on.
    _trail->Clear();
    _trail->SetEnabled(!_isSkipped);
    show();
}

void MatchEffectLocusComponent::OnLateUpdate() {
    if (!_trail) return;                               // it goes at the end of this frame
    const Info& look = Look();
    if (!look.Effect || _isSkipped) return;
    if (look.IntervalTime > 0 && look.VanishTime > 0) leaveBehind(look);
    else carry(look);
}

void MatchEffectLocusComponent::leaveBehind(const Info& look) {
    // Leaves one image for each interval that has run out. With 0.1 s between them and a frame of
    // 0.25 s, _untilNext goes from 0 to -0.25, -0.15, -0.05 and 0.05, so three are left.
    // IntervalTime must be above zero, as OnLateUpdate makes sure, or the loop wouldn't end.
    for (_untilNext -= MatchTime::deltaTime; _untilNext < 0; _untilNext += look.IntervalTime) {
        // Each image counts down its own time, and goes early if this component is gone or play is
        // skipped.
        const auto effect = MatchEffectMan::CreateAfterImage(look.Effect, [self = Ref<MatchEffectLocusComponent>(this), left = double(look.VanishTime)](Ref<Object>, double seconds) mutable {
            return self && !self->_isSkipped && (left -= seconds) > 0;
        });
        if (!effect) return;
        effect->Place().SetWorldPosition(Place().WorldPosition());
    }
}

// It rests with the ball.
void MatchEffectLocusComponent::carry(const Info& look) {
    constexpr float RESTS = 1e-3F;                     // metres a frame
    if (!_effect && (_effect = MatchEffectMan::CreateObject(look.Effect))) _effect->SetParent(Owner(), Keep::LOCAL);
    const Vec3 before = std::exchange(_at, Place().WorldPosition());
    const auto particles = _effect ? _effect->GetFirstBelow<ParticleSystem>() : Ref<ParticleSystem>();
    if (!particles) return;
    const bool moves = (_at - before).Length() >= RESTS;
    if (moves != particles->IsPlaying()) moves ? particles->Play() : particles->Stop();
}

// _effect is emptied as the object goes back, because the pool may lend it to somebody else next.
void MatchEffectLocusComponent::dropEffect() { MatchEffectMan::DeleteEffect(std::exchange(_effect, {})); }

}    // namespace match::effect
