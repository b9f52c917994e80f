/*
 * Measures drawing many pictures and texts, and laying out a text that is the same each time or
 * always new. Textures and texts for the drawing benchmarks are made outside the timed loops.
 */
#include "engine/render/Painter.h"
#include "engine/text/TextLayout.h"
#include "tests/bench/Measure.h"

namespace {

constexpr Vec2 SCREEN{720, 1280};

MEASURE(Draw500Pictures, 0.03ms) {
    std::vector<std::shared_ptr<Texture>> icons;
    for (int i = 0; i < 100; ++i) icons.push_back(std::make_shared<Texture>(64, 64));
    for (auto _ : state) {
        Painter painter(SCREEN);
        for (int i = 0; i < 500; ++i) {
            // Picture 12 is in column 2 of row 1, from (140, 25) to (204, 49).
            const Vec2 min{float(i % 10) * 70, float(i / 10) * 25}, max = min + Vec2{64, 24};
            painter.DrawQuads(icons[std::size_t(i % 100)], std::array<Vertex, 4>{{{min, {0, 0}}, {{min.x, max.y}, {0, 1}}, {max, {1, 1}}, {{max.x, min.y}, {1, 0}}}});
        }
        // The 100 textures must still end up in a single draw call. A good time without that
        // counts as a failure.
        if (painter.Calls() != 1) state.SkipWithError("not in one call");
    }
}

MEASURE(Draw500TextsOf10Letters, 0.4ms) {
    std::vector<TextLayout> texts;
    // Five letters, a space and four digits make the ten.
    for (int i = 0; i < 500; ++i) texts.emplace_back("試合の結果 " + std::to_string(1000 + i), TextStyle{.size = 24});
    for (auto _ : state) {
        Painter painter(SCREEN);
        for (std::size_t i = 0; i < 500; ++i) {
            const Vec2 min{float(i % 5) * 140, float(i / 5) * 12};
            texts[i].Draw(painter, {}, {min, min + Vec2{140, 12}}, {});
        }
    }
}

MEASURE(SetTheSameText, 0.1us) {
    const std::string text = "試合の結果 1234";
    for (auto _ : state) benchmark::DoNotOptimize(TextLayout(text, {.size = 24}).Width());
}

MEASURE(SetANewText, 5us) {
    int number = 0;
    // The number never repeats, so no earlier layout has the same text.
    for (auto _ : state) benchmark::DoNotOptimize(TextLayout("試合の結果 " + std::to_string(++number), {.size = 24}).Width());
}

}    // namespace
