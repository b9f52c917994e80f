// Shows a goal or an offside again.
#include "client/match/hud/MatchPanelMan.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchStats.h"
#include "client/match/playback/MatchUtil.h"
#include "client/match/playback/actors/PlayerAnimationDB.h"
#include "client/match/playback/stage/MatchPlayback.h"
#include "client/match/playback/stage/ReplayCameras.h"
#include "client/match/playback/stage/ShownStage.h"
#include "client/match/playback/stage/StagePanel.h"
#include "client/match/presentation/MatchResourceMan.h"
#include "client/match/presentation/MatchSoundMan.h"

namespace match::stage {

using CSDEF::MATCH3D::GOALDEMO_CONDITION;
using panel::MatchPanelMan;
namespace Sound = sound::MatchSoundMan;

namespace {

// Plays a recorded piece of the match again as one stage, driven frame by frame through the steps
// of Run. The configuration says where the recording comes from, which part of it is shown and
// which cameras may film it. Run makes the show with its panels first, because the span and the
// offside stop may be asked of the panel, then hands recording, span and camera to a ReplayPlayer.
// That runs until it is finished, a tap comes or the panel is over, and the picture then fades
// out.
ENUM(ReplayTimeSource, Fixed, IReplayTime)
ENUM(ReplayDataSource, Data, PlaybackReplay)

struct ConditionalCamera {
    // Compared with the board's GoalDemoConditions; ALWAYS fits without being there.
    GOALDEMO_CONDITION Condition{};
    std::string Config;
    RECORD(Condition, Config)
};

struct MatchStageReplayConfig : ShownStageConfig {
    float Speed = 1;
    ReplayTimeSource ReplayTimeSource{};
    float ReplayTime = 0;                              // Fixed: so many seconds, up to the last one
    float AfterReplayTime = 0;                         // and the last picture stays so long
    // Starts as PlaybackReplay, so ReplayData below is used only where a record chooses Data.
    ReplayDataSource ReplayDataSource{1};              // what was played last, or this recording
    std::shared_ptr<replay::ReplayData> ReplayData;
    std::vector<std::string> Cameras;                  // one of these
    std::vector<ConditionalCamera> ConditionalCameras; // or of these, where one fits the last goal
    bool PlayInSkipMode = false;
    int VoiceCategory = 0, VoiceCondition = 0;         // what commentators say of it
    RECORD_ON(ShownStageConfig, Speed, ReplayTimeSource, ReplayTime, AfterReplayTime, ReplayDataSource, ReplayData, Cameras, ConditionalCameras,
              PlayInSkipMode, VoiceCategory, VoiceCondition)
};

}    // namespace

// The show is a member and not a local of Run, so that Quit can end it when Run was left halfway.
class ReplayStage : public ConfiguredStage<MatchStageReplayConfig> {
    COMPONENT(ReplayStage, MatchStage)

    std::optional<Show> _show;

    std::unique_ptr<replay::IReplayCamera> chooseCamera() const;
    replay::ReplayPlayer::Span span(const replay::ReplayData& data) const;

public:
    Steps<StageResult> Run() override;
    // Run may return before there is a show, hence the test.
    void Quit() override { if (_show) _show->End(); }
};

STORED(ReplayStage)

namespace {

// Initialising this constant is what registers the stage with its configuration; the value itself
// isn't read here.
const bool KNOWN = AddStage<MatchStageReplayConfig, ReplayStage>();

}    // namespace

std::unique_ptr<replay::IReplayCamera> ReplayStage::chooseCamera() const {
    std::vector<std::string> fitting;
    const auto& conditions = MatchCommon::Common().Stats->GoalDemoConditions;
    for (auto& each : _config->ConditionalCameras)
        if (each.Condition == GOALDEMO_CONDITION::ALWAYS || std::ranges::find(conditions, each.Condition) != conditions.end()) fitting.push_back(each.Config);
    // Cameras without a condition count only when no conditional one fits. One listed under two
    // fitting conditions is in the draw twice.
    const std::string id = Util::Rnd(Util::RndType::Demo, fitting.empty() ? _config->Cameras : fitting);
    return CreateReplayCamera(MatchCommon::Common().StageDB->Find<MatchStageReplayCameraConfig>(id));
}

// Needs _show when the time comes from the panel, so Run calls it after CreatePanels. A negative
// fixed time, or a panel that isn't an IReplayTime, gives {0, 0}.
replay::ReplayPlayer::Span ReplayStage::span(const replay::ReplayData& data) const {
    if (_config->ReplayTimeSource == ReplayTimeSource::Fixed)
        return _config->ReplayTime >= 0 ? replay::ReplayPlayer::LastSeconds(data, _config->ReplayTime) : replay::ReplayPlayer::Span{0, 0};
    const auto* time = dynamic_cast<const IReplayTime*>(_show->Panel());
    return time ? replay::ReplayPlayer::Span{time->ReplayStartTime(), time->ReplayEndTime()} : replay::ReplayPlayer::Span{0, 0};
}

Steps<StageResult> ReplayStage::Run() {
    constexpr double FADE_TIME = 1;
    auto& man = *MatchCommon::Common().PlaybackManager;
    auto* data = _config->ReplayDataSource == ReplayDataSource::PlaybackReplay ? man.ReplayData() : _config->ReplayData.get();
    // Leaves before anything is made or heard.
    if ((man.Skip() && !_config->PlayInSkipMode) || !data) co_return;
    _show.emplace(*_config);
    _show->CreatePanels();
    auto camera = chooseCamera();
    // Also the way out when the chosen record is of no known camera type; the show made above is
    // then ended by Quit.
    if (!camera) co_return;
    _show->StartMusic();
    replay::ReplayPlayer player(*data, span(*data), MatchCommon::Common().AnimationDB->Hrc(), std::move(camera));
    if (const auto* stop = dynamic_cast<const IReplayOffsideStopTime*>(_show->Panel())) player.OffsideStopTime = stop->OffsideStopTime();

    Sound::PlaySE(_config->StartSE);
    MatchResourceMan::SetupMatchObjects();
    // A picture that is already dark needs no second fade, and the replay starts without that
    // wait.
    if (!MatchPanelMan::IsFadeOutFinished()) {
        MatchPanelMan::FadeOut(FADE_TIME);
        for (double passed = 0; !passes(passed, FADE_TIME, true);) co_yield {};
    }
    MatchPanelMan::FadeIn(0);
    Sound::PlayVoice({_config->VoiceCategory, _config->VoiceCondition}, defines::Side::Home, false);
    while (true) {
        // Speed scales the recording's time and not the frame's: at 0.5, a frame of 0.04 s plays
        // 0.02 s.
        Time->RemainDeltaTime += player.UpdateDelta(Time->DeltaTime * _config->Speed);
        // Looked at after the update, so the last picture is set before the loop is left.
        if (_show->TakeTap() || player.IsFinished() || _show->IsPanelOver()) break;
        co_yield {};
    }
    // The wait is stretched by the playback speed: 2 s at a speed of 1.5 make 3. Taps aren't
    // looked for here, and it follows a replay cut short by one too.
    if (const double rest = _config->AfterReplayTime * playback::DefaultPlaybackSpeed(); rest > 0) {
        for (double passed = 0; !passes(passed, rest);) co_yield {};
        co_yield {};
    }

    Sound::PlaySE(_config->EndSE);
    _show->StopSounds();
    MatchPanelMan::FadeOut(FADE_TIME);
    // Holds the stage until the fade has had its time, so what comes next doesn't begin in a
    // half-dark picture.
    for (double passed = 0; !passes(passed, FADE_TIME);) co_yield {};
}

}    // namespace match::stage
