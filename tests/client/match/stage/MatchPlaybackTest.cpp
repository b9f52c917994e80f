#include "client/match/engine/AI.h"
#include "client/match/engine/parser/AIParser.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchStats.h"
#include "client/match/playback/actors/PlayerController.h"
#include "client/match/playback/stage/MatchPlayback.h"
#include "engine/device/Clock.h"
#include "tests/support/DataFolder.h"

using namespace match;
using namespace match::playback;

namespace {

struct Match : testing::Test {
    DataFolder folder;                             // the match's record is kept there
    Match() {
        MatchEventMan::Init();
        MatchCommon::Init();
        MatchCommon::Common().Stats = std::make_shared<stats::MatchStats>();
        engine::Clock::Drive({});
    }
    ~Match() override {
        engine::Clock::Release();
        MatchCommon::Quit();
        MatchEventMan::Quit();
    }
};

// With footballers who do nothing: their shots are told all the same.
struct Playback : MatchPlayback {
    PlayerController footballer;
    using MatchPlayback::MatchPlayback;
    PlayerController* GetPlayerCtrl(PlayerID) override { return &footballer; }
};

}    // namespace

// From the match AI on its thread to what panels hear, at twice the speed.
TEST_F(Match, AWholeMatchIsPlayedBack) {
    aiparser::AIMessageQueue queue;
    aiparser::AIParser parser(queue, {}, 0.5F);
    Playback playback(queue);
    playback.Speed = 2;
    ai::AI ai;
    auto setup = DravoInterface::drvInitData::GetDummyData();
    setup.match.fHalfMatchTime = 0.5F;
    setup.match.uRandSeed = 12;
    const auto hub = MatchEventMan::GetInstance();
    int shots = 0, seconds = 0, demos = 0;
    const auto shot = hub->OnShootKicked.Listen([&](PlayerID) { shots++; });
    const auto time = hub->OnTimeChanged.Listen([&](defines::MatchHalf, int now) { seconds = now; });
    ai.Start(parser, queue, nullptr, setup, 11500);
    int frames = 0;
    for (; !playback.IsMatchFinished() && frames < 20000; frames++) {
        playback.UpdateDelta(1 / 60.0);
        while (playback.PopDemoStage() != DemoStage::None) demos++;
    }
    EXPECT_TRUE(playback.IsMatchFinished());
    EXPECT_FALSE(playback.IsFailed());
    const auto& stats = *MatchCommon::Common().Stats;
    const auto& teams = stats.Stats.aTeamStats;
    EXPECT_EQ(stats.Scores[0], teams[0].uInMatchScore);
    EXPECT_EQ(stats.Scores[1], teams[1].uInMatchScore);
    EXPECT_EQ(shots, teams[0].uShoot + teams[1].uShoot);
    EXPECT_GT(shots, 0);
    EXPECT_GT(demos, 3);
    EXPECT_NEAR(seconds, 2700, 400);
    EXPECT_EQ(playback.MatchHalf(), defines::MatchHalf::Second);
}
