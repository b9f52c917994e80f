// The first stage: makes all that the match needs. Until it has ended nothing is seen of the match.
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/stage/MatchPlayback.h"
#include "client/match/playback/stage/MatchStageMan.h"
#include "client/match/presentation/MatchResourceMan.h"

namespace match::stage {

namespace {

struct MatchStageInitConfig : MatchStageConfig {
    int MaxReplayFrameCount = 0, MaxReplayEventCount = 0;
    std::vector<std::string> HUD;                      // panels that stay for the whole match
    std::vector<std::string> RetireDialog, WatchRetireDialog;    // ids of texts: a title, then lines
    RECORD_ON(MatchStageConfig, MaxReplayFrameCount, MaxReplayEventCount, HUD, RetireDialog, WatchRetireDialog)
};

}    // namespace

class InitStage : public ConfiguredStage<MatchStageInitConfig> {
    COMPONENT(InitStage, MatchStage)

    std::optional<bool> _isReady;

    Routine load() { _isReady = co_await MatchResourceMan::Instance()->SetUp(); }

public:
    bool IsLoading() const override { return true; }

    Steps<StageResult> Run() override {
        MatchCommon::Common().PlaybackManager->SetReplayDataSize(_config->MaxReplayFrameCount, _config->MaxReplayEventCount);
        Start(load());
        while (!_isReady) co_yield {};
        if (!*_isReady) throw std::runtime_error("the match could not be loaded");
        for (auto& id : _config->HUD) MatchResourceMan::Instance()->AddPanel(id);
        MatchStageMan::Instance()->SetRetireTexts(_config->RetireDialog, _config->WatchRetireDialog);
    }
};

STORED(InitStage)

namespace {

const bool KNOWN = AddStage<MatchStageInitConfig, InitStage>();

}    // namespace

}    // namespace match::stage
