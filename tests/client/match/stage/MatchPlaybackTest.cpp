/*
 * Plays whole matches without anyone watching: the match AI fills a message queue, the playback
 * empties it in steps of a sixtieth of a second, and listeners count what the event hub reports.
 * Play sets up the shared match state, runs until the playback says it's finished, compares the
 * playback's view with the statistics, and takes everything down again. Each test calls it once or
 * more with a seed and, at times, a hook that runs in every frame, then compares the outcomes.
 */
#include "client/match/engine/AI.h"
#include "client/match/engine/parser/AIParser.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchData.h"
#include "client/match/playback/MatchStats.h"
#include "client/match/playback/MatchUtil.h"
#include "client/match/playback/stage/MatchPlayback.h"
#include "engine/device/Clock.h"
#include "tests/client/match/Motions.h"
#include "tests/engine/InWorld.h"
#include "tests/support/DataFolder.h"

using namespace match;
using namespace match::playback;

namespace {

struct Match : InWorld {
    DataFolder folder;                             // the match's record is kept there
    // The clock is taken over for the life of the fixture and has to be given back in the
    // destructor, or later tests would run on a driven clock.
    Match() { engine::Clock::Drive({}); }
    ~Match() override { engine::Clock::Release(); }

    struct Outcome {
        // Two matches agree here only if each coordinate was the same to the last bit, and in the
        // same frame.
        std::size_t places = 0;                    // of everybody in every frame, as one number
        std::array<int, 2> scores{};
        int shots = 0, seconds = 0, demos = 0, changes = 0, players = 0;
        bool isFailed = false;
    };

    // From the match AI on its thread to what panels hear, with footballers who are nothing but bones.
    Outcome Play(std::uint32_t seed, std::function<void(MatchPlayback&, int frame)> each = [](auto&, int) {},
                 CSDEF::MATCH::FORCE_RESTART first = {}) {
        Outcome outcome;
        MatchEventMan::Init();
        MatchCommon::Init();
        auto& common = MatchCommon::Common();
        common.Stats = std::make_shared<stats::MatchStats>();
        common.Data = std::make_shared<data::MatchData>();
        for (auto& team : common.Data->TeamsData) {
            team.PlayersData.resize(18);
            // The first eleven of each side get roles 1 to 11. The other seven of the eighteen
            // keep the default one, as they begin on the bench.
            for (std::size_t no = 0; no < 11; no++) team.PlayersData[no].Position = CSDEF::CARD::ROLE(no + 1);
        }
        common.RootTransform = NewObject("root");
        Util::SetRndSeed(seed);
        {
            // Declared first so that it goes last: the parser, the playback and the AI all refer
            // to it, and the AI, declared after them, is gone before any of them.
            aiparser::AIMessageQueue queue;
            aiparser::AIParser parser(queue, {}, 0.5F);
            const auto playback = common.PlaybackManager = std::make_shared<MatchPlayback>(queue);
            playback->Speed = 2;
            playback->SetReplayDataSize(200, 50);
            const Motions motions;
            for (int i = 0; i < 36; i++) {
                const PlayerID id = PlayerID::OfIndex(i);
                playback->CreatePlayer(id, motions.MakeBody(Util::PlayerName(id), common.RootTransform), id.No == 0);
            }
            playback->CreateBall(NewObject("ball", common.RootTransform));
            playback->RestoreSceneObjectVisibility();

            const auto hub = MatchEventMan::GetInstance();
            const auto shot = hub->OnShootKicked.Listen([&](PlayerID) { outcome.shots++; });
            const auto change = hub->OnPlayerChanged.Listen([&](defines::Side, int, int) { outcome.changes++; });
            const auto time = hub->OnTimeChanged.Listen([&](defines::MatchHalf, int now) { outcome.seconds = now; });
            auto setup = DravoInterface::drvInitData::GetDummyData();
            setup.match.fHalfMatchTime = 0.5F;
            // The same seed goes to the AI here and to the shared random numbers above. Without
            // either, a repeated match could take another course.
            setup.match.uRandSeed = seed;
            setup.match.bRedCard = false;          // all stay on
            ai::AI ai;
            ai.ForceRestart = first;
            ai.Start(parser, queue, nullptr, setup, 11500);
            // The limit is about 333 seconds of playing at 60 frames each, so a match that hangs
            // fails the check below and doesn't block the tests.
            for (int frame = 0; !playback->IsMatchFinished() && frame < 20000; frame++) {
                // The hook comes before the update, so a speed or skip that it sets counts in this
                // very frame.
                each(*playback, frame);
                playback->UpdateDelta(1 / 60.0);
                while (playback->PopDemoStage() != DemoStage::None) outcome.demos++;
                playback->ChangeMembers();
                const auto add = [&](Vec3 place) {
                    // The bits are mixed in, not the value, so no rounding hides a difference. The
                    // product may wrap around, which is well defined for an unsigned number.
                    for (const float x : {place.x, place.y, place.z}) outcome.places = outcome.places * 31 + std::bit_cast<std::uint32_t>(x);
                };
                add(playback->GetBallPos());
                for (int i = 0; i < 36; i++) add(playback->GetPlayerPos(PlayerID::OfIndex(i)));
            }
            EXPECT_TRUE(playback->IsMatchFinished());
            for (int i = 0; i < 36; i++) {
                const PlayerID id = PlayerID::OfIndex(i);
                const auto player = common.Stats->FindPlayer(id);
                const bool plays = player && player->IsActive();
                outcome.players += plays;
                // Whoever is active in the statistics must have a body on the pitch, and nobody
                // else may, also after substitutions.
                EXPECT_EQ(playback->IsPlayerExists(id), plays);
                if (plays) EXPECT_NE(common.Data->GetPlayerData(id).Position, CSDEF::CARD::ROLE::NONE);
            }
            outcome.isFailed = playback->IsFailed();
            for (std::size_t side : {0, 1}) {
                outcome.scores[side] = common.Stats->Scores[side];
                EXPECT_EQ(outcome.scores[side], common.Stats->Stats.aTeamStats[side].uInMatchScore);
            }
            EXPECT_EQ(outcome.shots, common.Stats->Stats.aTeamStats[0].uShoot + common.Stats->Stats.aTeamStats[1].uShoot);
            // The local pointer is now the last one held here, so the playback can go at the end
            // of the block, before the queue it reads.
            common.PlaybackManager = nullptr;
        }
        DestroyNow(common.RootTransform);
        MatchCommon::Quit();
        MatchEventMan::Quit();
        return outcome;
    }
};

}    // namespace

TEST_F(Match, TheSameSeedPutsEverybodyAtTheSamePlaces) {
    const auto first = Play(12);
    EXPECT_FALSE(first.isFailed);
    EXPECT_GT(first.shots, 0);
    EXPECT_GT(first.demos, 3);
    EXPECT_NEAR(first.seconds, 3100, 500);             // an attack at its end is played on
    const auto other = Play(13);
    EXPECT_NE(other.places, first.places);
    // Seed 13 was played in between, so this also shows that nothing of one match leaks into the
    // next.
    EXPECT_EQ(Play(12).places, first.places) << "after another match";
}

TEST_F(Match, HoweverItIsWatchedItEndsTheSame) {
    const auto plain = Play(12), hasty = Play(12, [](MatchPlayback& playback, int frame) {
        // Speed goes 0, 1, 2, 3 in turns of 50 frames, so frame 0 already overrides the 2 set in
        // Play, and frame 200 stands still again. Skipping is on in frames 301 to 399 of every
        // 400. Places aren't compared, as the frames fall on other moments of the match.
        if (frame % 50 == 0) playback.Speed = float(frame / 50 % 4);           // it stands still now and then
        playback.SkipSpeed = 8;
        playback.SetSkip(frame % 400 > 300);
    });
    EXPECT_EQ(plain.scores, hasty.scores);
    EXPECT_EQ(plain.seconds, hasty.seconds);
}

TEST_F(Match, WhoComesOnIsThereWhenPlayGoesOn) {
    const auto match = Play(12, [](auto&, int) {}, CSDEF::MATCH::FORCE_RESTART::HEAVY_INJURY);
    EXPECT_GT(match.changes, 0);
    // Eleven a side: the injured man has left, his substitute counts, and red cards are off.
    EXPECT_EQ(match.players, 22);
}
