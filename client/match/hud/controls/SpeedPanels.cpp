// How fast a match plays: quickly while the ball is far from the goal, at its usual speed near it and at set plays, slowly
// for a moment as somebody uses a great skill. The player may skip ahead.
#include "client/match/hud/MatchPanelMan.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchOption.h"
#include "client/match/playback/MatchStats.h"
#include "client/match/playback/Pitch.h"
#include "client/match/playback/stage/MatchPlayback.h"
#include "client/match/playback/stage/MatchStageMan.h"
#include "client/match/presentation/effects/MatchSkillMan.h"
#include "client/sound/Sound.h"
#include "engine/anim/Smooth.h"

#include <limits>

namespace match::panel {

using stage::MatchStageMan;

namespace {

struct MatchPanelSpeedChangerConfig : MatchPanelConfig {
    float LineX = 30;                                  // metres from the goal line that count as near
    // Both go to Smooth in changeSpeed: the time in which a speed nears its goal, and the limit on
    // how fast it changes.
    float SpeedDampingTime = 0.5f, MaxSpeedDamping = 4;
    float SetplaySlowTime = 3;                         // seconds after a set play has begun
    RECORD_ON(MatchPanelConfig, LineX, SpeedDampingTime, MaxSpeedDamping, SetplaySlowTime)
};

// Works with two speeds: the stage's, which changeSpeed picks in every update, and
// PlaybackManager->Speed, which a skill lowers for a moment. The hub's events merely set flags and
// times, apart from a skill or a set play, which also change a speed at once.
class SpeedChangerPanel : public IPanel {
public:
    explicit SpeedChangerPanel(const MatchPanelSpeedChangerConfig& config)
        : _config(config), _fastSpeed(playback::DefaultPlaybackSpeedMax()), _slowSpeed(playback::DefaultPlaybackSpeed()) {
        // With no faster speed to change to, the panel neither listens nor enables itself.
        if (_fastSpeed <= _slowSpeed) return;
        const auto hub = MatchEventMan::GetInstance();
        _heard = {hub->OnSkillInvoked.Listen([this](PlayerID, SkillID skill, const std::vector<SenseID>&) {
                      // A skill doesn't slow anything while play is skipped or stopped.
                      const auto effect = _isSkip || !_isPlaying ? nullptr : skill::EffectOf(skill);
                      if (!effect || effect->SlowTime <= 0) return;
                      MatchCommon::Common().PlaybackManager->Speed = effect->SlowSpeed;
                      // A second skill during the slow moment replaces both the speed and the end.
                      _slowEndTime = MatchTime::time + effect->SlowTime;
                  }),
                  hub->OnPenaltyShootoutStarted.Listen([this] { _disableEndTime = std::numeric_limits<double>::max(); }),
                  hub->OnSetplayStarted.Listen([this](PlayerID, CSDEF::MATCH::SETPLAY) {
                      // Until then changeSpeed leaves the speed of running play alone: a set play
                      // at 100 with 3 seconds holds it up to 103. The velocity starts from 0, so
                      // the rise after that begins gently.
                      _disableEndTime = MatchTime::time + _config.SetplaySlowTime;
                      _velocity = 0;
                      setSpeed(slowSpeed());
                  }),
                  hub->OnSkipStateChanged.Listen([this](bool skips) { _isSkip = skips, _velocity = 0; }),
                  hub->OnPlaybackStateChanged.Listen([this](bool plays) { _isPlaying = plays; }),
                  hub->OnOutOfPlayStarted.Listen([this](playback::OutOfPlayCause cause) { _isHalfTime = cause == playback::OutOfPlayCause::Timeup1stHalf; })};
        SetEnable(true);
    }
    ~SpeedChangerPanel() override { setSpeed(playback::DefaultPlaybackSpeed()); }

    void OnBeforeDisable() override {
        setSpeed(playback::DefaultPlaybackSpeed());
        // With no velocity, changeSpeed jumps to its goal instead of easing towards it from the
        // speed set here.
        _velocity.reset();
    }

    void UpdateDelta(float deltaTime) override {
        changeSpeed(deltaTime);
        const double over = MatchTime::time - _slowEndTime;
        // Zero means that no skill is slowing play.
        if (_slowEndTime == 0 || over < 0) return;
        auto& speed = MatchCommon::Common().PlaybackManager->Speed;
        // The update came a little after the slow moment's end, and the stage gets back what it
        // lost since then. If it is 0.02 late at a speed of 0.25, that is 0.02 * 0.75 = 0.015.
        // This has to be worked out before speed goes back to 1.
        MatchStageMan::Instance()->AddRemainStageDeltaTime(over * (1 - speed));
        speed = 1;
        _slowEndTime = 0;
    }

private:
    void changeSpeed(float deltaTime) {
        // The order of these checks decides: stopped play goes before skipping, and both before
        // the hold after a set play.
        if (!_isPlaying) return setSpeed(_isHalfTime ? 1 : slowSpeed());
        // The hurry comes from SkipSpeed, which the skip button sets, so the stage itself runs at
        // 1.
        if (_isSkip) return setSpeed(1);
        if (_disableEndTime > MatchTime::time) return;
        // Double speed applies to both goals: with 1 and 1.5 as the usual speeds they become 2 and
        // 3.
        const float goal = isNearGoal() ? slowSpeed() : _fastSpeed * factor();
        // Starts from the stage's present speed, so one set elsewhere, as by the option menu, is
        // eased from there.
        if (_velocity) return setSpeed(Smooth(MatchStageMan::Instance()->Speed(), goal, *_velocity, _config.SpeedDampingTime, deltaTime, _config.MaxSpeedDamping));
        _velocity = 0;
        setSpeed(goal);
    }
    // Does nothing without a stage, so the destructor may call it then too.
    static void setSpeed(float speed) { if (const auto man = MatchStageMan::Instance()) man->SetSpeed(speed); }
    static float factor() { return MatchOption::DoubleSpeedPlayback() ? 2 : 1; }
    float slowSpeed() const { return _slowSpeed * factor(); }

    // Of the goal that whoever has the ball attacks.
    bool isNearGoal() const {
        const auto& match = MatchCommon::Common();
        const PlayerID holder = match.Stats->BallPlayer;
        // Multiplying by the direction makes the attacked goal lie at positive x for either side.
        // If GOAL_LINE were 52.5, the limit would be 22.5: a ball at -40 with a direction of -1
        // gives 40 and is near. With nobody on the ball the answer is no, and play runs fast.
        return holder.IsValid() && match.PlaybackManager->GetBallPos().x * SideEx::OffenseDir(holder.Side).x > GOAL_LINE - _config.LineX;
    }

    const MatchPanelSpeedChangerConfig _config;
    const float _fastSpeed, _slowSpeed;
    std::optional<float> _velocity;                    // none: the next speed comes at once
    double _disableEndTime = 0, _slowEndTime = 0;
    bool _isSkip = false, _isPlaying = false, _isHalfTime = false;
    // Declared last and so destroyed first: the listeners use the members above.
    std::vector<HubEvent<>::Hold> _heard;
};

// Being initialised at program start is what registers the panel for its config.
const bool KNOWN = AddPanel<MatchPanelSpeedChangerConfig, SpeedChangerPanel>();

}    // namespace

// ---- The skip button -----------------------------------------------------------------------------------------------

class MatchPanelSpeedCtrlComponent : public Component {
    // Keeps the player's wish to skip apart from the speed that follows from it: _isSkip stays on
    // through breaks, while update puts SkipSpeed back to 1 for them.
    COMPONENT(MatchPanelSpeedCtrlComponent, Component)

    Ref<Object> SkipMark;                              // seen while skipping
    float SkipSpeed = 8;

    void OnCreated() override {
        SkipMark->SetActive(false);
        const auto hub = MatchEventMan::GetInstance();
        // update does nothing while the stage stands still, so a tap made then takes effect when
        // the speed changes.
        hub->OnPlaybackSpeedChanged.Add({this, [this](float) { update(); }});
        hub->OnPlaybackStateChanged.Add({this, [this](bool plays) { _isPlaying = plays, update(); }});
    }
    void OnEnabled() override { update(); }

    void OnSkipClicked() {
        _isSkip = !_isSkip;
        MatchCommon::Common().PlaybackManager->SetSkip(_isSkip);
        SkipMark->SetActive(_isSkip);
        update();
    }
    void OnPlaySE(std::string label) { Tonvi::AudioManager::Play(label); }

    // Only play is skipped, not what is shown in between.
    void update() {
        const auto man = MatchStageMan::Instance();
        const auto& playback = MatchCommon::Common().PlaybackManager;
        // Skipping during play gives 8 by default; skipping in a break, or not skipping, gives 1.
        if (man && playback && man->Speed() > 0) playback->SkipSpeed = _isSkip && _isPlaying ? SkipSpeed : 1;
    }

    bool _isSkip = false, _isPlaying = false;
};
STORED(MatchPanelSpeedCtrlComponent, SkipMark, SkipSpeed)
HANDLERS(MatchPanelSpeedCtrlComponent, OnSkipClicked, OnPlaySE)

}    // namespace match::panel
