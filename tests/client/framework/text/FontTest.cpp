/*
 * Shapes one line of full-width, half-width, Korean and Latin letters and checks that the default
 * font has a drawable glyph for each, in the order of the text.
 */
#include "engine/asset/Resources.h"
#include "engine/text/Font.h"
#include "tests/engine/InWorld.h"

namespace {

TEST_F(InWorld, EveryLetterOfTheGameCanBeSeen) {
    Resources::Open();
    const std::string text = "7/1～7/8 ★5 Lv1 → Lv2 【＋10％】 ※･･･ ﾎﾞｰﾙ 한국어 end";
    std::uint32_t before = 0;
    for (auto& glyph : Font::Default()->Shape(text)) {
        // Glyph 0 in the low 16 bits is what a font gives for a letter it lacks.
        EXPECT_NE(glyph.id & 0xffff, 0) << text.substr(glyph.byte);
        EXPECT_GE(glyph.byte, before);
        before = glyph.byte;
        EXPECT_TRUE(text[glyph.byte] == ' ' || Font::Default()->Draw({glyph.id, 20}).texture);
    }
    // The last glyph starts at the last letter, so shaping did not stop early.
    EXPECT_EQ(text.substr(before), "d");
    Font::SetDefault({});
    Resources::Use({});
}

}    // namespace
