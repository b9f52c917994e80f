// The match AI's thread, its heat maps and what it's told of motions.
#include "client/match/ComputeMatch.h"
#include "client/match/engine/AI.h"
#include "client/match/engine/AIMessageQueue.h"
#include "client/match/engine/Heatmap.h"
#include "engine/device/Clock.h"
#include "tests/client/match/Motions.h"

using namespace match;
using match::playback::aiparser::AIMessageQueue;

namespace {

// Counts the frames it is given and tells the queue how far the AI has come, as playback's own
// parser would have to. With pauseAt set it asks the AI to rest at that frame.
struct Reader : ai::IAIParser {
    AIMessageQueue& queue;
    int frames = 0, pauseAt = -1;
    explicit Reader(AIMessageQueue& q) : queue(q) {}
    void Abort(double) override { frames = -1; }
    void Parse(ai::AIMatchInfo& info) override {
        // Frames count from 0, and this comes before the throw, so the frame that asks for the
        // pause is counted as well: a pause at 50 leaves 51.
        frames = info.FrameCount + 1;
        queue.SetFixedTime(info.AITime);
        if (info.FrameCount == pauseAt) throw ai::NeedPauseAI();
    }
};

}    // namespace

// Matches after one another, some left in mid-play, are alike in every frame that playback sees.
TEST(AI, RunsAheadOfPlaybackAndStopsAtOnce) {
    engine::Clock::Drive({});
    std::vector<int> first;
    for (int run = 0; run < 4; run++) {
        AIMessageQueue queue;
        Reader reader(queue);
        // Declared after the queue and the reader, so it is destroyed before them; its thread uses
        // both until then.
        auto ai = std::make_unique<ai::AI>();
        auto setup = DravoInterface::drvInitData::GetDummyData();
        setup.match.fHalfMatchTime = 0.2F;
        ai->Start(reader, queue, nullptr, setup, 0);
        // Start returns only when the AI is twelve seconds ahead of playback. The queue's playback
        // time then lets it go on, always by that lead.
        EXPECT_EQ(reader.frames, 12 * ai::FPS + 2);
        std::vector<int> seen;
        for (int frame = 1; frame < (run == 1 ? 100 : 2000); frame++) {
            queue.SetPlaybackTime(frame / 60.0, true);
            seen.push_back(reader.frames);
        }
        // Leaving the match must stop the thread at once: not one frame more may reach the reader.
        if (run == 1) {
            ai = nullptr;
            EXPECT_EQ(reader.frames, seen.back());
            continue;
        }
        EXPECT_GT(ai->GetBallHeatmap().GetMaxValue(), 0);
        // The first run sets the measure. Run 2 follows the one that was broken off, so anything
        // left over from that would show here.
        if (first.empty()) first = seen;
        EXPECT_EQ(seen, first);
    }
    engine::Clock::Release();
}

// The library computes one match at a time: another one waits for it, and may be left before its turn comes.
TEST(AI, AMatchWaitsForTheOneBefore) {
    engine::Clock::Drive({});
    // The order of the members matters: the reader needs the queue when it is built, and the AI,
    // declared last, is destroyed before the two that it uses.
    struct Match {
        AIMessageQueue queue;
        Reader reader{queue};
        ai::AI ai;
        Match() { ai.Start(reader, queue, nullptr, DravoInterface::drvInitData::GetDummyData(), 0); }
    };
    auto first = std::make_unique<Match>();
    EXPECT_GT(first->reader.frames, 0);
    // Destroyed at once, while the first match still holds the library. Its turn never comes, and
    // the next match must not wait for it.
    std::make_unique<Match>();
    Match next;
    next.queue.SetPlaybackTime(0.1, true);
    EXPECT_EQ(next.reader.frames, 0);
    // Sets the library free; the next match begins when playback moves on.
    first = nullptr;
    next.queue.SetPlaybackTime(0.2, true);
    EXPECT_GT(next.reader.frames, 0);
    engine::Clock::Release();
}

TEST(AI, RestsUntilItIsResumed) {
    engine::Clock::Drive({});
    AIMessageQueue queue;
    Reader reader(queue);
    reader.pauseAt = 50;
    ai::AI ai;
    ai.Start(reader, queue, nullptr, DravoInterface::drvInitData::GetDummyData(), 0);
    queue.SetPlaybackTime(5, true);
    EXPECT_EQ(reader.frames, 51);
    ai.Resume();
    // Playback is at 5, so the usual lead of twelve seconds ends at 17. Resume catches up with all
    // of it before it returns.
    EXPECT_EQ(reader.frames, 17 * ai::FPS + 2);
    engine::Clock::Release();
}

// Others may watch a match whose result is known already.
TEST(AI, AComputedMatchIsTheOneThatIsShown) {
    // Collects every word of the messages, so that two computations can be compared as a whole.
    // Only the one that runs beside playback has a queue to report to.
    struct Listener : ai::IAIParser {
        AIMessageQueue* queue = nullptr;
        std::vector<int> words;
        void Abort(double) override {}
        void Parse(ai::AIMatchInfo& info) override {
            for (std::size_t i = 0; i < info.MessageQueueSize; i++) words.push_back(info.MessageQueue.aique[i].value);
            if (queue) queue->SetFixedTime(info.AITime);
        }
    } shown, computed;
    const auto motions = Motions::Open("qm/ma/mama")->Load<ai::MatchAIAnimationDB>("AnimDB");
    auto setup = DravoInterface::drvInitData::GetDummyData();
    setup.match.fHalfMatchTime = 0.5F;
    engine::Clock::Drive({});
    {
        AIMessageQueue queue;
        shown.queue = &queue;
        ai::AI ai;
        ai.Start(shown, queue, motions.get(), setup, 11500);
        // Seconds pass in whole steps, far enough for the match to be computed to its end;
        // otherwise the words below would be fewer than the computed ones.
        for (int seconds = 1; seconds < 300; seconds++) queue.SetPlaybackTime(seconds, true);
        EXPECT_GT(ai.GetBallHeatmap().GetMaxValue(), 0);
    }
    engine::Clock::Release();
    ComputeMatch(setup, 11500, motions.get(), &computed);
    // Two empty lists would be equal too.
    EXPECT_GT(computed.words.size(), 1000U);
    EXPECT_EQ(computed.words, shown.words);
}

TEST(AI, AMatchThatCannotBeginAgainFails) {
    // Changes the setup in the first frame and then asks for a new start, which must fail with the
    // changed version.
    struct Spoiler : ai::IAIParser {
        DravoInterface::drvInitData setup = DravoInterface::drvInitData::GetDummyData();
        void Abort(double) override {}
        void Parse(ai::AIMatchInfo&) override {
            setup.aiVersion.nIndependentVerNum = 33;
            throw ai::NeedRestartAI();
        }
    } spoiler;
    {
        // In a block of its own, so that the failed run is gone and the library free before the
        // next match is computed.
        ai::AIRun run(spoiler.setup, 11500);
        EXPECT_THROW(run.Step(&spoiler), std::runtime_error);
        EXPECT_EQ(run.BallHeatmap().GetMaxValue(), 0);
    }
    EXPECT_TRUE(ComputeMatch(DravoInterface::drvInitData::GetDummyData(), 11500, nullptr));    // the next one can
}

TEST(AI, MotionsSayHowLongActionsTake) {
    auto setup = DravoInterface::drvInitData::GetDummyData();
    auto& shot = setup.aAction[std::size_t(DravoDef::PlayerAction::SHOOT)];
    // Without motions each shot takes a flat second.
    ai::SetActionTimes(setup, nullptr);
    EXPECT_EQ(shot.uMSec, 1000);
    ai::MatchAIAnimationDB motions;
    const std::int16_t values[]{0, 60, 0, 45, 15};
    // The motions' numbers lie in one flat row, Max_ of them for each action, so an action's own
    // begin at its number times Max_.
    std::copy(std::begin(values), std::end(values), motions.m_infos.begin() + int(DravoDef::PlayerAction::SHOOT) * motions.Max_);
    ai::SetActionTimes(setup, &motions);
    // Times are in frames, thirty to a second: 45 are 1500 ms and the kick at 15 is 500 ms. The
    // way of 60 comes out with its sign turned.
    EXPECT_EQ(shot.uMSec, 1500);
    EXPECT_EQ(shot.uKickTiming, 500);
    EXPECT_EQ(shot.vMove.z, -60);
}

TEST(AI, HeatmapsArePicturesWithTheirFirstRowOnTop) {
    DravoInterface::drvHeatmapInfo info;
    info.auValue[0] = 1;
    info.auValue[1] = 200;
    engine::Texture texture(19, 13);
    ai::CopyTo(info, texture);
    // Four bytes make a pixel and 19 pixels a row. They are turned into ints so that a failure
    // prints numbers.
    const auto pixel = [&](int x, int y) {
        const auto bytes = texture.Pixels().subspan(std::size_t(x + y * 19) * 4, 4);
        return std::vector<int>(bytes.begin(), bytes.end());
    };
    // The map's first value lands in the texture's last row, 12. A value of 1 is already opaque
    // and blue, 200 is red, and 0 is black at a quarter of the opacity.
    EXPECT_EQ(pixel(0, 12), (std::vector{0, 16, 255, 255}));
    EXPECT_EQ(pixel(1, 12), (std::vector{255, 0, 0, 255}));
    EXPECT_EQ(pixel(0, 0), (std::vector{0, 0, 0, 64}));
}
