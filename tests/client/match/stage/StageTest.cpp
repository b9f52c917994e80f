// The pile of stages: what lies on it, in which order they run, and what happens when one fails.
#include "client/match/playback/stage/MatchStageMan.h"

#include "client/match/playback/MatchCommon.h"
#include "tests/engine/InWorld.h"
#include "tests/support/DataFolder.h"

#include <numeric>

using namespace match;
using namespace match::stage;

// Tells what it does. Its steps are words: another stage's id to put it on top, "=id" to give way to it, "!" to fail, "." to wait.
struct TalkingConfig : MatchStageConfig {
    std::vector<std::string> Steps;
    float Keeps = 0;                                   // seconds that it leaves over in its first step
    RECORD_ON(MatchStageConfig, Steps, Keeps)
};

class TalkingStage : public ConfiguredStage<TalkingConfig> {
    COMPONENT(TalkingStage, MatchStage)

public:
    // Shared by all stages, so the fixture clears it before each test.
    static inline std::vector<double> Times;

    // Each step is told before it's carried out, so the log also holds the one that fails. After a
    // yield the loop goes on where it was, once the stage is on top again.
    engine::Steps<StageResult> Run() override {
        for (std::size_t i = 0; i < _config->Steps.size(); i++) {
            const std::string step = _config->Steps[i];
            told += _config->Name + step + " ";
            Times.push_back(Time->DeltaTime);
            // Only the first step hands time back. Doing so in each would keep adding to the debt
            // and the time would never return to normal.
            if (i == 0) Time->RemainDeltaTime += _config->Keeps;
            if (step == "!") throw std::runtime_error("broken");
            if (step == ".") co_yield {};
            else co_yield step[0] == '=' ? ReplaceStage(step.substr(1)) : PushStage(step);
        }
    }
    void Quit() override { told += "-" + _config->Name + " "; }
};
STORED(TalkingStage)
[[maybe_unused]] const bool KNOWN = AddStage<TalkingConfig, TalkingStage>();

namespace {

struct StageTest : InWorld {
    DataFolder folder;
    // The store is shared with the match, so stages added after the constructor are found too.
    std::shared_ptr<Store> stages = std::make_shared<Store>();
    Ref<MatchStageMan> man;

    StageTest() {
        MatchEventMan::Init();
        MatchCommon::Init();
        MatchCommon::Common().StageDB = stages;
        TalkingStage::Times.clear();
    }
    ~StageTest() override {
        // The manager goes first, while the match state and the events that its stages use are
        // still there. A test that never called Begin has none.
        if (man) DestroyNow(man->Owner());
        MatchCommon::Quit();
        MatchEventMan::Quit();
    }
    // The config is returned by reference so that a test can still change it; the store's shared
    // pointer keeps it alive.
    TalkingConfig& Add(const std::string& id, std::vector<std::string> steps) {
        auto config = std::make_shared<TalkingConfig>();
        config->Steps = std::move(steps);
        config->Name = id;
        stages->Add(id, config);
        return *config;
    }
    void Begin(const std::string& id) {
        man = NewObject("stages")->Add<MatchStageMan>();
        man->Initialized = true;
        man->SetNextStage({id});
    }
};

TEST_F(StageTest, StagesLieOnOneAnotherAndGiveWay) {
    Add("Play", {".", "Demo", ".", "missing", "."});
    Add("Demo", {".", "=Replay"});
    Add("Replay", {"."});
    Begin("Play");
    Frames(12);
    // Demo lies on Play and gives way to Replay, so Demo quits before Replay starts. When Replay
    // ends, Play continues with its third step, without having quit. An unknown id puts nothing on
    // the pile, and Play takes its next step.
    EXPECT_EQ(Told(), "Play. PlayDemo Demo. Demo=Replay -Demo Replay. -Replay Play. Playmissing Play. -Play ");
}

TEST_F(StageTest, PlayGoesOnWithoutAStageThatNothingIsKnownOf) {
    Add("Play", {"Odd", "."});
    stages->Add("Odd", std::make_shared<MatchStageConfig>());
    Begin("Play");
    Frames(4);
    EXPECT_EQ(Told(), "PlayOdd the match leaves out stage Odd Play. -Play ");
}

TEST_F(StageTest, TheLastRequestCountsAndTellsWhenItsStageCameAndWent) {
    Add("First", {"."});
    Add("Second", {".", "."});
    Begin("First");
    // No frame has run yet, so this request replaces the one from Begin and First leaves no trace
    // in the log.
    man->SetNextStage({"Second", [] { told += "came "; }, [] { told += "went "; }});
    Frames(5);
    EXPECT_EQ(Told(), "came Second. Second. -Second went ");
}

TEST_F(StageTest, AStepThatFailsTakesTheAbortRoad) {
    Add("Play", {".", "!"});
    Add("Quit", {"."});
    Begin("Play");
    // Has to be set before the failing step. The broken stage still gets its Quit, then this one
    // runs, and after it the match takes no more requests.
    man->SetAbortStage({"Quit"});
    Frames(5);
    EXPECT_EQ(Told(), "Play. Play! TalkingStage.match stage: broken -Play Quit. -Quit ");
    man->SetNextStage({"Play"});
    Frames(2);
    EXPECT_EQ(Told(), "") << "the match is over";
}

TEST_F(StageTest, TimeThatAStageLeavesOverComesBackInFourSeconds) {
    Add("Play", std::vector<std::string>(300, ".")).Keeps = 2;
    Begin("Play");
    Frames(300);
    Told();
    const auto& times = TalkingStage::Times;
    // The 2 seconds come back as half a frame on top of each frame, which takes 4 seconds. The sum
    // shows that none is lost, and the last step that the extra has stopped.
    EXPECT_NEAR(times[1], FRAME * 1.5, 1e-6);
    EXPECT_NEAR(std::accumulate(times.begin(), times.end(), 0.0), 300 * FRAME + 2, 0.01);
    EXPECT_NEAR(times.back(), FRAME, 1e-6);
}

TEST_F(StageTest, NothingMovesInAPause) {
    Add("Play", std::vector<std::string>(20, "."));
    Begin("Play");
    man->SetSpeed(2);
    Frames(2);
    man->Pause();
    Frames(2);
    man->Resume();
    Frames(1);
    Told();
    // Stages still run in a pause, but with a time of 0. The doubled speed outlasts it.
    EXPECT_EQ(TalkingStage::Times, (std::vector<double>{2 * FRAME, 2 * FRAME, 0, 0, 2 * FRAME}));
}

}    // namespace
