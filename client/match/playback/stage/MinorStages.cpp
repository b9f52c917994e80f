// Stages that show nothing of their own.
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/stage/MatchPlayback.h"
#include "client/match/playback/stage/MatchStageMan.h"
#include "client/match/playback/stage/MatchSyncMan.h"
#include "client/match/presentation/MatchIndicatorMan.h"
#include "client/match/presentation/MatchResourceMan.h"

namespace match::stage {

namespace {

struct MatchStageBlankConfig : MatchStageConfig { RECORD_ON(MatchStageConfig) };
struct MatchStageSyncConfig : MatchStageConfig { RECORD_ON(MatchStageConfig) };
struct MatchStageTemplateConfig : MatchStageConfig { RECORD_ON(MatchStageConfig) };
struct MatchStageQuitConfig : MatchStageConfig { RECORD_ON(MatchStageConfig) };
struct MatchStagePenaltyShootoutConfig : MatchStageConfig {
    std::vector<std::string> HUD;
    std::string Camera;
    RECORD_ON(MatchStageConfig, HUD, Camera)
};
// Stores may hold it, but skills are shown over play: there is no stage for them.
struct MatchStageSkillConfig : MatchStageConfig {
    float FreezeTime = 0, ZoomTime = 0;                // seconds
    std::string ZoomCamera;
    RECORD_ON(MatchStageConfig, FreezeTime, ZoomTime, ZoomCamera)
};

}    // namespace

// Holds the pile, with nothing of the match to be seen, until somebody changes the stage.
class BlankStage : public ConfiguredStage<MatchStageBlankConfig> {
    COMPONENT(BlankStage, MatchStage)

public:
    // Yields without end, so the stage doesn't leave by itself: the change has to come from
    // outside.
    Steps<StageResult> Run() override {
        MatchResourceMan::RestoreDisabledMatchObjects();
        while (true) co_yield {};
    }
    // Sets the flag under which PlayingTime counts, so what follows the blank stage begins as
    // play.
    void Quit() override { MatchStageMan::Instance()->IsPlaying = true; }
};

// Until both who watch are there.
class SyncStage : public ConfiguredStage<MatchStageSyncConfig> {
    COMPONENT(SyncStage, MatchStage)

public:
    // If no sync is running, the loop is passed over and the stage ends in its first step. What is
    // shown here is taken down in Quit, so the two must be changed together.
    Steps<StageResult> Run() override {
        MatchIndicatorMan::Show();
        while (sync::MatchSyncMan::Busy()) co_yield {};
    }
    void Quit() override { MatchIndicatorMan::Hide(); }
};

// Ends in its first step and changes nothing.
class TemplateStage : public ConfiguredStage<MatchStageTemplateConfig> {
    COMPONENT(TemplateStage, MatchStage)

public:
    Steps<StageResult> Run() override { co_return; }
};

// Ends the match.
class QuitStage : public ConfiguredStage<MatchStageQuitConfig> {
    COMPONENT(QuitStage, MatchStage)

public:
    // The halt is asked for before Run has its first step; Run then has nothing left to do.
    void Init() override { MatchStageMan::Instance()->Halt(); }
    Steps<StageResult> Run() override { co_return; }
};

// Changes display and camera for the shoot-out.
class PenaltyShootoutStage : public ConfiguredStage<MatchStagePenaltyShootoutConfig> {
    COMPONENT(PenaltyShootoutStage, MatchStage)

public:
    // Leaves the screen dark: nothing here fades it in again, that is left to the stage below.
    Steps<StageResult> Run() override {
        constexpr float FADE_TIME = 0.05F;
        panel::MatchPanelMan::FadeOut(FADE_TIME);
        // Lets the fade end before display and camera change, or the change would be seen. At 60
        // frames a second 0.05 s are about three steps.
        for (double passed = 0; !passes(passed, FADE_TIME);) co_yield {};
        auto& man = *MatchCommon::Common().PlaybackManager;
        man.AddHUD(_config->HUD, {});
        // Comes after AddHUD, so that the new display is there when the start is told.
        MatchEventMan::GetInstance()->InvokePenaltyShootoutStarted();
        man.ReplaceCamera(_config->Camera);
    }
};

STORED(BlankStage)
STORED(SyncStage)
STORED(TemplateStage)
STORED(QuitStage)
STORED(PenaltyShootoutStage)

namespace {

// The chain stops at the first call that returns false, and those after it would not be made. The
// skill record is added without a stage, so that stores which hold one can still be read.
const bool KNOWN = AddStage<MatchStageBlankConfig, BlankStage>() && AddStage<MatchStageSyncConfig, SyncStage>() &&
                   AddStage<MatchStageTemplateConfig, TemplateStage>() && AddStage<MatchStageQuitConfig, QuitStage>() &&
                   AddStage<MatchStagePenaltyShootoutConfig, PenaltyShootoutStage>() && AddStoreRecords<MatchStageSkillConfig>();

}    // namespace

}    // namespace match::stage
