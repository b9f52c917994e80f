/*
 * Measures the drawn match and the packing of models. The match measures advance a ShownMatch by
 * sixtieths of a second and draw it, while the packing measure runs the whole content workshop
 * into a temporary folder. Besides the time, some rounds check a limit of their own and end the
 * measure with an error when it is passed.
 */
#include "engine/data/Json.h"
#include "engine/object/Describe.h"
#include "engine/render/Screen.h"
#include "standin/content/models/Models.h"
#include "tests/bench/Measure.h"
#include "tests/gallery/ShownMatch.h"

namespace {

constexpr int MOST_CALLS = 60;

// What the game itself does for a frame: the graphics software is switched off.
MEASURE(MatchFrameWith22Players, 4ms) {
    ShownMatch match;
    match.world.Frame(1);
    for (auto _ : state) {
        match.world.Frame(1 / 60.);
        // 60 calls still pass, 61 end the measure.
        if (engine::Screen::Draw().Calls() > MOST_CALLS) state.SkipWithError("too many calls");
    }
}

MEASURE(MatchIsBuiltWithoutALongFrame, 3s) {
    // The match is built and destroyed within each round, so both count. The limit of 30 ms holds
    // for its longest single frame, whatever the whole takes.
    for (auto _ : state)
        if (const ShownMatch match; match.longestFrame > 30ms) state.SkipWithError("a frame took too long");
}

MEASURE(PictureOfAMatch360x640, 60ms) {
    ShownMatch match({.width = 360, .height = 640});
    match.world.Frame(1);
    engine::Screen::Picture();    // the first one fills the graphics memory
    for (auto _ : state) {
        match.world.Frame(1 / 60.);
        benchmark::DoNotOptimize(engine::Screen::Picture());
    }
}

MEASURE(PackAllModels, 10s) {
    const auto folder = std::filesystem::temp_directory_path() / ("vmard-bench-" + std::to_string(getpid()));
    for (auto _ : state) {
        // Also removes "kept" inside it, so no round can profit from what the one before has made.
        std::filesystem::remove_all(folder);
        const content::Workshop workshop("content", folder / "kept", ToJson(DescribeClasses()));
        content::Packer packer(workshop);
        content::AddModels(packer, workshop);
        if (!packer.Run(folder)) state.SkipWithError("there are errors");
    }
    std::filesystem::remove_all(folder);
}

}    // namespace
