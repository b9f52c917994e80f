/*
 * Checks the way from bytes to drawn letters: counting characters, reading tags, breaking lines,
 * measuring, placing carets and drawing. Layouts are built at SIZE, where a Japanese letter is as
 * wide as it is high, so widths and positions follow by counting letters. Lines are observed
 * through lengths, and ink through the pixels of a target.
 */
#include "engine/asset/Pack.h"
#include "engine/render/RenderTarget.h"
#include "engine/text/Characters.h"
#include "engine/text/Font.h"
#include "engine/text/RichText.h"
#include "engine/text/TextLayout.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

constexpr float SIZE = 20;    // of a Japanese letter

// How many characters stand in each line.
std::string lengths(const TextLayout& layout) {
    std::string text;
    for (int line = 1, before = 0; line <= layout.LineCount(); ++line) {
        // VisibleCharacters tells how many characters fit into a height, so differences give each
        // line. The 0.1 of a line guards against rounding without reaching the next: with two
        // lines the heights are 0.55 and 1.05 of the whole.
        const int end = layout.VisibleCharacters(layout.Height() * (float(line) + 0.1f) / float(layout.LineCount()));
        text += std::to_string(end - before) + " ";
        before = end;
    }
    return text;
}

TEST(CharactersTest, AreWhatAReaderCounts) {
    // Combining marks, joined emoji, skin tones, pairs of flag letters and a carriage return with
    // its line feed count as one, each broken byte for itself. The last literal is split because b
    // would otherwise be read as part of the hex escape.
    const struct { std::string_view text; std::size_t count; std::string_view firstTwo; } cases[]{
        {"", 0, ""}, {"abc", 3, "ab"}, {"強化", 2, "強化"}, {"か\u3099き\u3099く", 3, "か\u3099き\u3099"}, {"👨‍👩‍👧!👍🏽", 3, "👨‍👩‍👧!"},
        {"🇯🇵🇧🇷🇮🇹", 3, "🇯🇵🇧🇷"}, {"a\r\nb", 3, "a\r\n"}, {"\xff\xe5\xbc" "b", 4, "\xff\xe5"},
    };
    for (const auto& [text, count, firstTwo] : cases) {
        EXPECT_EQ(CountCharacters(text), count) << text;
        EXPECT_EQ(Characters(text).size(), count) << text;
        EXPECT_EQ(FirstCharacters(text, 2), firstTwo) << text;
    }
}

TEST(RichTextTest, TagsBecomeLooks) {
    // Looks lists the spans: where each begins, then b, i, the colour and @size. So 10000ff is a
    // span from character 1 in 0000ff. Tags that make no sense or close nothing stay in the text.
    const struct { std::string_view source, text, looks; } cases[]{
        {"plain", "plain", "0"},
        {"a<b>b<i>c</i></b>d", "abcd", "0 1b 2bi 3"},
        {"<color=#ff0000>x<color=\"blue\">y</color>z</color>", "xyz", "0ff0000 10000ff 2ff0000 3"},
        {"<size=30>x</size>", "x", "0@30 1"},
        {"1 < 2 > 1 <color=none>x</size> <", "1 < 2 > 1 <color=none>x</size> <", "0"},
    };
    for (const auto& [source, text, looks] : cases) {
        const RichText rich(source);
        std::string seen;
        for (const auto& span : rich.spans) {
            seen += (seen.empty() ? "" : " ") + std::to_string(span.begin) + (span.bold ? "b" : "") + (span.italic ? "i" : "");
            char number[20] = "";
            // Packed has red in the lowest byte; swapping the bytes brings it to the front and the
            // shift drops alpha, so opaque blue, ffff0000, prints as 0000ff.
            if (span.color) std::snprintf(number, sizeof number, "%06x", __builtin_bswap32(Packed(*span.color)) >> 8), seen += number;
            if (span.size) std::snprintf(number, sizeof number, "@%g", *span.size), seen += number;
        }
        EXPECT_EQ(rich.text, text) << source;
        EXPECT_EQ(seen, looks) << source;
    }
}

TEST(TextLayoutTest, LinesBreakWhereAReaderExpects) {
    // A full stop or a long-vowel mark may not begin a line and an opening bracket may not end
    // one, so a letter moves down with them: あいうえ。お breaks after three. Spaces at the end may
    // stick out, and tags count for nothing.
    const struct { std::string_view text; float width; std::string_view lengths; } cases[]{    // width in letters
        {"", 4, "0 "},
        {"あいうえおか", 4, "4 2 "},
        {"あいう\n\nえ\n", 4, "3 1 2 1 "},          // a line break counts with the line it begins
        {"あいうえ。お", 4, "3 3 "},
        {"あいう「え」", 4, "3 3 "},
        {"あいう  えお", 3.9f, "5 2 "},
        {"One two three", 4, "4 4 5 "},
        {"Extraordinary", 4, "7 6 "},
        {"ジョエル・ハルス", 7, "5 3 "}, {"ハルストローム", 4, "4 3 "}, {"モンテクローヴ", 5, "4 3 "},    // one too long is broken all the same
        {"<b>あい</b>うえおか", 4, "4 2 "},
        {"あいうえおか", TextLayout::NO_WRAP, "6 "},
    };
    for (const auto& [text, width, expected] : cases)
        EXPECT_EQ(lengths(TextLayout(text, {.size = SIZE}, width * SIZE + 0.1f)), expected) << text;
}

TEST(TextLayoutTest, MeasuresFollowTheStyle) {
    const auto width = [](std::string_view text, TextStyle style = {.size = SIZE}) { return TextLayout(text, style).Width(); };
    const float line = TextLayout("あ", {.size = SIZE}).Height();
    EXPECT_FLOAT_EQ(width("あいう"), 3 * SIZE);
    EXPECT_FLOAT_EQ(width("あいう", {.size = 2 * SIZE}), 6 * SIZE);
    EXPECT_FLOAT_EQ(width("あ<size=40>い</size>"), 3 * SIZE);
    EXPECT_NE(width("<b>mm</b>"), width("mm"));
    EXPECT_GT(width("<b>mm</b>", {.size = SIZE, .rich = false}), width("<b>mm</b>"));
    EXPECT_GT(width("m m"), width("mm"));
    EXPECT_FLOAT_EQ(width("m\tm"), width("m m"));
    // The spacing applies between lines and not to the first: 1 + 1.5 = 2.5 heights.
    EXPECT_FLOAT_EQ(TextLayout("あ\nい", {.size = SIZE, .lineSpacing = 1.5f}).Height(), 2.5f * line);
    EXPECT_FLOAT_EQ(TextLayout("", {.size = SIZE}).Height(), line);
}

TEST(FontTest, OneFileServesManyNames) {
    // The bold file is picked up by its name next to the plain one. The .font file holds just the
    // name of another font, and loading it must give the very same object.
    const auto pack = Pack::Read(Pack::Write({{"Font/Default.otf", Font::SystemFile("Light")}, {"Font/Default.bold.otf", Font::SystemFile("Bold")},
                                              {"Font/Font_ENG.font", "Font/Default\n"}}));
    EXPECT_TRUE(pack->Load<Font>("Font/Default")->Bold);
    EXPECT_EQ(pack->Load<Font>("Font/Font_ENG"), pack->Load<Font>("Font/Default"));
    EXPECT_THROW(Font("OTTO"), std::invalid_argument);
}

TEST(TextLayoutTest, CaretsStandBetweenCharacters) {
    const TextLayout layout("あい\nうえお", {.size = SIZE, .alignment = Alignment::LOWER_RIGHT});
    const Box area{{0, 0}, {100, 100}};
    // A point slightly up and right of a caret must lead back to its index. The line break is a
    // character too, so index 3 begins the second line.
    for (const std::size_t index : {0, 1, 2, 3, 4, 6}) {
        const Vec2 caret = layout.CaretAt(index, area);
        EXPECT_EQ(layout.CharacterAt(caret + Vec2{3, 3}, area), index);
    }
    // The first line has two letters and ends at the right edge, so it begins at 100 - 40 = 60.
    EXPECT_FLOAT_EQ(layout.CaretAt(0, area).x, 100 - 2 * SIZE);
    EXPECT_FLOAT_EQ(layout.CaretAt(6, area).x, 100);
}

TEST(TextLayoutTest, LettersAreDrawnWhereTheyAreAligned) {
    const auto inked = [](TextStyle style, const Matrix& place = {}) {    // the box that holds all ink
        RenderTarget target(100, 60);
        target.Draw([&](Painter& painter) { TextLayout("国", style).Draw(painter, place, {{0, 0}, {100, 60}}, {1, 0, 0}); });
        const auto picture = target.Copy();
        // The box starts inside out, so the first inked pixel sets both corners.
        Box box{{100, 60}, {}};
        for (int y = 0; y < 60; ++y)
            for (int x = 0; x < 100; ++x) {
                const auto* pixel = &picture->Pixels()[std::size_t(y * 100 + x) * 4];
                // Faint pixels at the edges are left out; the others must be pure red, with
                // coverage in alpha alone.
                if (pixel[3] < 128) continue;
                EXPECT_EQ(pixel[0], 255);
                EXPECT_EQ(pixel[1], 0);
                box = {{std::min(box.min.x, float(x)), std::min(box.min.y, float(y))}, {std::max(box.max.x, float(x)), std::max(box.max.y, float(y))}};
            }
        return box;
    };
    const Box left = inked({.size = SIZE}), right = inked({.size = SIZE, .alignment = Alignment::LOWER_RIGHT});
    EXPECT_GT(left.Size().x, 0.7f * SIZE);
    EXPECT_LT(left.Size().x, SIZE);
    EXPECT_LT(left.max.x, SIZE);
    // One letter is 20 wide in an area of 100, so aligning it right moves it by exactly 80 pixels.
    EXPECT_EQ(right.min.x - left.min.x, 100 - SIZE);
    EXPECT_LT(right.max.y, 30);
    EXPECT_GT(left.min.y, 30);
    // Doubling takes the upper edge from 60 to 120, and the shift by -60 brings it back to 60, so
    // the letter stays on the target.
    EXPECT_NEAR(inked({.size = SIZE}, Matrix::Of({0, -60}, {}, {2, 2, 1})).Size().x, 2 * left.Size().x, 2);
}

}    // namespace
