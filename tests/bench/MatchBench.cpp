#include "client/match/ComputeMatch.h"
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

}    // namespace
