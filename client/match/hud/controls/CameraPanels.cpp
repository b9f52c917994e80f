// What changes the view of a match: a button for the next camera, a finger that pans it, and cameras of their own for our
// set plays, for penalties and for skills.
#include "client/match/hud/MatchPanelMan.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/Pitch.h"
#include "client/match/playback/common/CameraController.h"
#include "client/match/playback/stage/MatchPlayback.h"
#include "client/match/playback/stage/MatchStageMan.h"
#include "client/sound/Sound.h"

namespace match::panel {

namespace {

// Null as long as there is no playback, so it's asked for anew at each use and each caller checks
// it.
playback::CameraController* camera() {
    const auto& playback = MatchCommon::Common().PlaybackManager;
    return playback ? playback->GetCameraCtrl() : nullptr;
}

}    // namespace

// The button only asks for the next camera. Which one is on comes back through OnCameraChanged,
// and that alone sets _camera and the number shown.
class MatchPanelSwitchCameraComponent : public Component {
    COMPONENT(MatchPanelSwitchCameraComponent, Component)

    void OnCreated() override {
        const auto hub = MatchEventMan::GetInstance();
        hub->OnCameraChanged.Add({this, [this](int camera) {
            _camera = camera;
            auto& binder = MatchPanelMan::Binder();
            binder.ResetAllTarget();
            // Cameras count from 0, the number shown from 1.
            binder.SetTargetNumber(camera + 1);
            // The same object is bound at each change, so the old binding goes before the new
            // number is bound.
            binder.UnbindValue(Owner());
            binder.BindValue(Owner());
        }});
        // A shoot-out has only the first one.
        hub->OnPenaltyShootoutStarted.Add({this, [this] {
            // Switches on until the number stops rising, which relies on OnCameraChanged setting
            // _camera before the call returns. With three cameras and the second one on, it goes
            // from 1 to 2 and then to 0, where the loop ends. If a switch changes nothing, the
            // loop ends too.
            for (int before = 0; _camera > before;) before = _camera, OnSwitchCamera();
            Destroy(Owner());
        }});
    }
    void OnSwitchCamera() { MatchEventMan::GetInstance()->InvokeSwitchCamera(); }
    void OnPlaySE(std::string label) { Tonvi::AudioManager::Play(label); }

    int _camera = 0;
};
STORED(MatchPanelSwitchCameraComponent)
HANDLERS(MatchPanelSwitchCameraComponent, OnSwitchCamera, OnPlaySE)

// Dragged sideways it pans the camera, and stands in the middle again whenever it's shown.
class MatchPanelPanCtrlComponent : public Component {
    COMPONENT(MatchPanelPanCtrlComponent, Component)

    Ref<Object> Content;
    // The pan goes up to MaxValue times Sensitivity each way: with these defaults from -3 to 3.
    float Sensitivity = 0.01f, MaxValue = 300;

    void OnEnabled() override { if (Content) Content->Place().SetPosition({}); }
    void OnUpdate() override {
        // The position of Content is the only state. It's written back clamped and with y at 0, so
        // it can't drift off: dragged to 450 it returns to 300 and pans by 3.
        const float x = std::clamp(Content->Place().Position().x, -MaxValue, MaxValue);
        Content->Place().SetPosition({x, 0});
        if (auto* controller = camera()) controller->SetPanCtrl(x * Sensitivity);
    }
};
STORED(MatchPanelPanCtrlComponent, Content, Sensitivity, MaxValue)

namespace {

// One skill's entry in the config, found by the id of the skill that was invoked.
struct SkillCamera {
    std::int64_t Skill = 0;
    std::string Camera;
    float DurationTime = 0;                            // 0: until play goes on
    bool SmoothChange = false, SmoothRestore = false;  // else it jumps there, and back
    // For so many seconds it moves in a way of its own.
    float ChangeSmoothTime = 0, ChangePositionSmoothTime = 0.5f, ChangeMaxPositionDampSpeed = 100;
    // Counted from the moment of the restore, not from the skill.
    float RestoreSmoothTime = 0, RestorePositionSmoothTime = 0.5f, RestoreMaxPositionDampSpeed = 100;
    RECORD(Skill, Camera, DurationTime, SmoothChange, SmoothRestore, ChangeSmoothTime, ChangePositionSmoothTime, ChangeMaxPositionDampSpeed,
           RestoreSmoothTime, RestorePositionSmoothTime, RestoreMaxPositionDampSpeed)
};
struct MatchPanelSetplayCameraChangerConfig : MatchPanelConfig {
    std::vector<SkillCamera> SkillCameras;
    RECORD_ON(MatchPanelConfig, SkillCameras)
};

// Puts an override camera in place for set plays and skills, but only while the match is on its
// first camera. The hub's handlers make the change and note when it should end, and UpdateDelta
// carries out what is due by match time.
class SetplayCameraChangerPanel : public IPanel {
public:
    explicit SetplayCameraChangerPanel(const MatchPanelSetplayCameraChangerConfig& config) : _config(config) {
        const auto hub = MatchEventMan::GetInstance();
        _heard = {hub->OnCameraChanged.Listen([this](int camera) { _isFirst = camera == 0; }),
                  hub->OnInplayStarted.Listen([this](PlayerID, CSDEF::MATCH::SETPLAY cause) {
                      constexpr double TO_THE_GOAL = 1.5;
                      // Forgets the last skill, or its SmoothRestore would decide how the penalty
                      // camera goes back.
                      _skill = {};
                      // After a penalty the camera stays for another 1.5 seconds. Anything else
                      // leaves 0, which means no timed end, and the next line restores at once.
                      _restoreTime = _isFirst && cause == CSDEF::MATCH::SETPLAY::PK ? MatchTime::time + TO_THE_GOAL : 0;
                      if (_restoreTime == 0) restore(false);
                  }),
                  hub->OnSetplayStarted.Listen([this](PlayerID player, CSDEF::MATCH::SETPLAY cause) {
                      using enum CSDEF::MATCH::SETPLAY;
                      if (cause == PK) change("PenaltyShootout", false);    // or one wouldn't see our keeper
                      // Penalties of both teams get their camera above, but free kicks and corners
                      // only when they are ours.
                      if (player.Side != TeamTargetEx::GetSide(defines::TeamTarget::Our)) return;
                      if (cause == FK_DIRECT || cause == FK_INDIRECT) change("FreeKick", false);
                      if (cause == CK) change("CornerKick", false);
                  }),
                  hub->OnSkillInvoked.Listen([this](PlayerID, SkillID skill, const std::vector<SenseID>&) {
                      const auto found = std::ranges::find(_config.SkillCameras, skill.ID, &SkillCamera::Skill);
                      // If the skill has no entry or change() refuses, the camera in use and its
                      // times stay as they are.
                      if (found == _config.SkillCameras.end() || !change(found->Camera, found->SmoothChange)) return;
                      // Has to follow change(), which sets _restoreTime to 0.
                      _restoreTime = found->DurationTime > 0 ? MatchTime::time + found->DurationTime : 0;
                      _skill = *found;
                      _changeEndTime = found->SmoothChange ? MatchTime::time + found->ChangeSmoothTime : 0;
                      // With a DurationTime of 4 and a RestoreSmoothTime of 1, the camera goes
                      // back 4 seconds after the skill and its special damping lasts until the
                      // fifth.
                      _restoreEndTime = _restoreTime > 0 && found->SmoothRestore ? _restoreTime + found->RestoreSmoothTime : 0;
                  })};
        SetEnable(true);
    }

    void UpdateDelta(float) override {
        const double now = MatchTime::time;
        if (_restoreTime > 0 && now >= _restoreTime) {
            // Cleared first, so that the restore happens once and not in each later frame.
            _restoreTime = 0;
            restore(_skill.SmoothRestore);
        }
        auto* controller = camera();
        if (!controller) return;
        if (now < _changeEndTime) controller->SetPositionSmoothParameter(_skill.ChangePositionSmoothTime, _skill.ChangeMaxPositionDampSpeed);
        // Both parameters are set anew each frame while their time lasts. If the two spans
        // overlap, the restore's values win, as they come last.
        if (now < _restoreEndTime) controller->SetPositionSmoothParameter(_skill.RestorePositionSmoothTime, _skill.RestoreMaxPositionDampSpeed);
    }

private:
    bool change(const std::string& id, bool smoothly) {
        // On any camera but the first this returns false before it touches a thing.
        auto* controller = _isFirst ? camera() : nullptr;
        if (!controller) return false;
        _restoreTime = 0;                              // was for the one before
        _isChanged = true;
        controller->EnableOverrideCamera(id);
        // Without the Reset the controller moves over to the new camera, with it the view jumps
        // there.
        if (!smoothly) controller->Reset();
        return true;
    }
    void restore(bool smoothly) {
        // Does nothing unless a change came before, so it may be called whenever play goes on. The
        // flag is cleared even if there is no controller.
        auto* controller = std::exchange(_isChanged, false) ? camera() : nullptr;
        if (!controller) return;
        controller->DisableOverrideCamera();
        if (!smoothly) controller->Reset();
    }

    const MatchPanelSetplayCameraChangerConfig _config;
    SkillCamera _skill;                                // the last one
    bool _isFirst = true, _isChanged = false;
    // Points in match time. A 0 means there is nothing to wait for.
    double _restoreTime = 0, _changeEndTime = 0, _restoreEndTime = 0;
    // The handlers capture this. As the last member it is destroyed first, while the fields they
    // use still exist.
    std::vector<HubEvent<>::Hold> _heard;
};

const bool KNOWN = AddPanel<MatchPanelSetplayCameraChangerConfig, SetplayCameraChangerPanel>();

}    // namespace

}    // namespace match::panel
