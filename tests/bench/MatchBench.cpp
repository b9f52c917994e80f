#include "client/match/ComputeMatch.h"
#include "client/match/engine/parser/AIParser.h"
#include "tests/bench/Measure.h"

namespace {

MEASURE(MatchByTheMatchAI, 50ms) {
    auto setup = DravoInterface::drvInitData::GetDummyData();
    setup.match.fHalfMatchTime = 1.75F;
    const auto log = std::exchange(engine::Log, [](std::string_view) {});
    for (auto _ : state) {
        setup.match.uRandSeed++;
        match::ComputeMatch(setup, 11500);
    }
    engine::Log = log;
}

// Playback that takes every message and does nothing.
struct Listener : match::ai::IAIParser {
    match::playback::aiparser::AIMessageQueue queue;
    match::playback::aiparser::AIParser parser;
    match::playback::MatchPlaybackManager man;

    explicit Listener(const match::MatchResumeData& resume = {}) : parser(queue, resume, 1.75F) {}
    void Abort(double) override {}
    void Parse(match::ai::AIMatchInfo& info) override {
        parser.GetAIMatchResult = GetAIMatchResult;
        parser.Parse(info);
        if (info.FrameCount % 2 == 0) queue.SetPlaybackTime(queue.Invoke(man), true);
    }
};

MEASURE(MatchThroughParserAndQueue, 150ms) {
    auto setup = DravoInterface::drvInitData::GetDummyData();
    setup.match.fHalfMatchTime = 1.75F;
    const auto log = std::exchange(engine::Log, [](std::string_view) {});
    for (auto _ : state) {
        setup.match.uRandSeed++;
        Listener listener;
        match::ComputeMatch(setup, 11500, &listener);
    }
    engine::Log = log;
}

}    // namespace
