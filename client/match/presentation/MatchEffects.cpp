/*
 * Draws the ball's trail and the effects of skills, both driven by the events of MatchEventMan
 * that each component subscribes to in OnStart. The trail keeps two flags, shot and dribble, which
 * events set and Look turns into a colour. Skills run as one routine per use, which spawns its
 * effects, waits and removes them. Both components keep their own copy of the skip state: the
 * trail is cleared and disabled by it, and skill effects are destroyed at once.
 */
#include "client/match/presentation/MatchEffects.h"

#include "client/common/widgets/Extensions.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchEventMan.h"
#include "client/match/playback/MatchStats.h"
#include "client/match/playback/MatchUtil.h"
#include "client/match/presentation/MatchSkillEffect.h"
#include "client/match/presentation/MatchSoundMan.h"
#include "engine/asset/Blueprint.h"
#include "engine/effect/TrailRenderer.h"

namespace match::effect {

STORED(MatchEffectLocusComponent)
STORED(MatchSkillEffects)

namespace {

const bool KNOWN = AddStoreRecords<MatchEffectLocusConfig>();

}    // namespace

// ---- The ball's trail ----------------------------------------------------------------------------------------------

void MatchEffectLocusComponent::OnStart() {
    const auto& effects = MatchCommon::Common().SkillEffectDB;
    _config = effects ? effects->Find<MatchEffectLocusConfig>("Ball") : nullptr;
    // Leaving before anything is subscribed means that the handlers below can use _config and
    // _trail without a test.
    if (!_config || _config->Duration <= 0) return Destroy(this);
    _trail = Owner()->Add<TrailRenderer>();
    _trail->SetTime(_config->Duration);
    _trail->SetWidth(_config->LocusWidth, 0);
    reset();

    const auto hub = MatchEventMan::GetInstance();
    // The flag stays on after the kick until the shot fails or reset() clears it. A change of the
    // ball's movement doesn't touch it.
    const auto setShot = [this](bool on) { _isShot = on, show(); };
    const auto setMove = [this](playback::BallMoveType type) { _isDribbled = type == playback::BallMoveType::Dribble, show(); };
    hub->OnShootKicked.Add({this, [=](PlayerID) { setShot(true); }});
    hub->OnReplayShootKicked.Add({this, [=](PlayerID) { setShot(true); }});
    hub->OnShootFailed.Add({this, [=] { setShot(false); }});
    hub->OnReplayShootFailed.Add({this, [=] { setShot(false); }});
    hub->OnBallMoveTypeChanged.Add({this, setMove});
    hub->OnReplayBallMoveTypeChanged.Add({this, setMove});
    hub->OnSetplayStarted.Add({this, [this](PlayerID, CSDEF::MATCH::SETPLAY) { reset(); }});
    hub->OnReplayStarted.Add({this, [this] { reset(); }});
    // The state is stored first because reset() enables the trail by it.
    hub->OnSkipStateChanged.Add({this, [this](bool on) { _isSkipped = on, reset(); }});
}

// A shot goes before a dribble: with both flags on the colour is Shoot.
Color MatchEffectLocusComponent::Look() const { return _isShot ? _config->Shoot : _isDribbled ? _config->Dribble : _config->Normal; }

void MatchEffectLocusComponent::show() { _trail->SetColor(Look()); }

// The flags are cleared before show(), which takes the colour from them. Clear() drops the old
// course, so that a ball put elsewhere draws no streak from where it was.
void MatchEffectLocusComponent::reset() {
    _isShot = _isDribbled = false;
    _trail->Clear();
    _trail->SetEnabled(!_isSkipped);
    show();
}

// ---- Skills --------------------------------------------------------------------------------------------------------

void MatchSkillEffects::OnStart() {
    const auto hub = MatchEventMan::GetInstance();
    hub->OnSkillInvoked.Add({this, [this](PlayerID player, SkillID skill, const std::vector<SenseID>&) { if (!_isSkipped) Start(show(player, skill)); }});
    hub->OnSkipStateChanged.Add({this, [this](bool on) {
        _isSkipped = on;
        // The entries stay in _shown; the routine that waits for these effects finds its
        // references empty and tidies up.
        for (const auto effect : _shown) if (on && effect) Destroy(effect);
    }});
}

// Nothing is played or spawned for a skill without a config or a player without an object.
Routine MatchSkillEffects::show(PlayerID player, SkillID skill) {
    constexpr float BREAST = 1;
    const auto config = skill::EffectOf(skill);
    const auto person = MatchCommon::Common().Stats->FindNamedObject(Util::PlayerName(player));
    if (!config || !person) co_return;
    sound::MatchSoundMan::PlaySE(config->SE);
    const auto root = person->FindBelow("root_main");
    std::vector<Ref<Object>> effects;
    for (auto& blueprint : config->Effects) {
        if (!blueprint) continue;
        const auto effect = effects.emplace_back(Spawn(*blueprint, root ? root : person));
        effect->Place().SetPosition({0, BREAST, 0});
        SceneObjectEx::SetLayerRecurcively(effect, person->Layer);
        _shown.push_back(effect);
    }
    co_await Seconds(config->EffectTime);
    // A skip during the wait may have destroyed some already.
    for (const auto effect : effects) if (effect) Destroy(effect);
    // Goes by empty references, so it also drops what other skills left behind.
    std::erase_if(_shown, [](auto& effect) { return !effect; });
}

}    // namespace match::effect
