/*
 * Times whole matches: computed alone, computed again from a JSON record, sent through parser and
 * queue, resumed late, and played back frame by frame. Matches lends the setups and silences the
 * log as long as it lives. Listener stands between the computation and the playback queue, and
 * gathers frames in points while a match runs. The resume measure hands those points to a second
 * Listener, so its first match has to be computed to the end before the second starts.
 */
#include "client/match/ComputeMatch.h"
#include "client/match/engine/AIRun.h"
#include "client/match/engine/parser/AIParser.h"
#include "engine/data/Json.h"
#include "tests/bench/Measure.h"
#include "tests/client/match/PlayedMatch.h"

using namespace match;
using namespace match::playback;

namespace {

// Matches one after the other, which log their beginning.
struct Matches {
    DravoInterface::drvInitData setup = DravoInterface::drvInitData::GetDummyData();
    // The exchange puts in a log that drops its text and keeps the former one for the destructor,
    // so the object has to live as long as matches are computed.
    decltype(engine::Log) log = std::exchange(engine::Log, [](std::string_view) {});

    Matches() { setup.match.fHalfMatchTime = 1.75F; }
    ~Matches() { engine::Log = log; }
    // Raises the seed first, then returns the one shared setup. A second call changes what an
    // earlier reference shows, so whoever needs the setup twice copies it.
    const DravoInterface::drvInitData& Next() { return setup.match.uRandSeed++, setup; }
};

MEASURE(MatchByTheMatchAI, 50ms) {
    Matches matches;
    for (auto _ : state) ComputeMatch(matches.Next(), 11500, nullptr);
}

// Playback that takes every message and does nothing but noting from where a match can go on.
struct Listener : ai::IAIParser, MatchPlaybackManager {
    aiparser::AIMessageQueue queue;
    aiparser::AIParser parser;
    MatchResumeData points;
    int seconds = 0;
    bool isResumed = false;

    explicit Listener(const MatchResumeData& resume = {}) : parser(queue, resume, 1.75F) {}
    void Abort(double) override {}
    void Parse(ai::AIMatchInfo& info) override {
        // Passed on with each message, because the function is set on the listener only after the
        // parser in it has been built.
        parser.GetAIMatchResult = GetAIMatchResult;
        parser.Parse(info);
        // Counts 0, 2, 4 run the queue and set the time it returns; odd counts only parse.
        if (info.FrameCount % 2 == 0) queue.SetPlaybackTime(queue.Invoke(*this), true);
    }
    // The limit is 4800 counted seconds: at 4799 a frame is still noted, at 4800 no more.
    // TotalCount has to grow along with the list.
    void point(int frame) { if (seconds < 80 * 60) points.Frames_1.push_back(frame + 1), ++points.TotalCount; }
    void MatchStart(double, int frame) override { point(frame); }
    void EndScene(double, int frame, OutOfPlayCause cause) override {
        point(frame);
        // The end of the first half is entered twice: frame 900 leaves 901, 901 and raises
        // TotalCount by two.
        if (cause == OutOfPlayCause::Timeup1stHalf) point(frame);
    }
    void TickTack(double, int by) override { seconds += by; }
    void ResumeRestart(double) override { isResumed = true; }
};

// As developers do it with those that a server has kept.
MEASURE(RecordedMatchAgain, 60ms) {
    Matches matches;
    // Written once before the loop, so each round reads and computes the same match, and the
    // reading counts as part of the time.
    const std::string record = ToJson(Write(matches.Next()));
    for (auto _ : state) {
        DravoInterface::drvInitData setup;
        Read(setup, ParseJson(record));
        ComputeMatch(setup, 11500, nullptr);
    }
}

MEASURE(MatchThroughParserAndQueue, 150ms) {
    Matches matches;
    for (auto _ : state) {
        Listener listener;
        ComputeMatch(matches.Next(), 11500, nullptr, &listener);
    }
}

MEASURE(GoOnInThe80thMinute, 300ms) {
    Matches matches;
    for (auto _ : state) {
        state.PauseTiming();
        // A copy, since both computations need the same seed to come out alike.
        auto setup = matches.Next();
        Listener before;
        ComputeMatch(setup, 11500, nullptr, &before);
        state.ResumeTiming();

        Listener listener(before.points);
        ai::AIRun run(setup, 11500);
        listener.GetAIMatchResult = [&] { return run.Result(); };
        // Ends at the restart or when no step is left; in the second case the points did not fit
        // the match.
        while (!listener.isResumed && run.Step(&listener)) {}
        if (!listener.isResumed) state.SkipWithError("the match came out differently");
    }
}

// Without drawing: 22 footballers with all their bones, the ball and whatever else happens.
MEASURE(FrameOfPlayback, 2ms) {
    Matches log;
    World world;
    AroundMatch around;
    auto match = std::make_unique<PlayedMatch>(12);
    for (auto _ : state) {
        match->Frame();
        if (!match->playback.IsMatchFinished()) continue;
        state.PauseTiming();
        // The old match goes before the new one is built, so that two never exist side by side.
        match = nullptr;
        match = std::make_unique<PlayedMatch>(12);
        state.ResumeTiming();
    }
}

}    // namespace
