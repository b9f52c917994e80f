/*
 * Draws quads into a small target and compares its copy with text, then checks how textures are
 * read, written and cut into sprites. Each drawing test goes through drawn, which makes a 4 x 3
 * target, runs the callback on its painter and turns the copy into letters with seen. Coordinates
 * are pixels with the origin at the lower left, while the text starts with the top row. Colours
 * must match exactly to get their letter, so quads are laid out to put texels squarely on pixels.
 */
#include "engine/asset/Pack.h"
#include "engine/render/Material.h"
#include "engine/render/RenderTarget.h"
#include "engine/render/Sprite.h"

#include <gtest/gtest.h>

#include <thread>

using namespace engine;

namespace {

constexpr Color RED{1, 0, 0}, GREEN{0, 1, 0}, BLUE{0, 0, 1}, WHITE{}, NOTHING{0, 0, 0, 0};

std::array<Vertex, 4> quad(Box box, Color color = WHITE, Box part = {{0, 0}, {1, 1}}) {
    // Corners go from the lower left up, across and down again, and part gives the texture
    // coordinates of the same corners.
    const std::uint32_t packed = Packed(color);
    return {{{box.min, part.min, packed}, {{box.min.x, box.max.y}, {part.min.x, part.max.y}, packed},
             {box.max, part.max, packed}, {{box.max.x, box.min.y}, {part.max.x, part.min.y}, packed}}};
}

// A picture as text, a letter for each pixel, rows from the top.
std::string seen(const std::shared_ptr<Texture>& picture) {
    // Red is the lowest byte and alpha the highest, so 0xff0000ff is opaque red. The dot needs all
    // four bytes to be zero, and a blended colour that is not listed becomes a question mark.
    static constexpr std::pair<std::uint32_t, char> LETTERS[]{{0, '.'},          {0xff0000ff, 'r'}, {0xff00ff00, 'g'},
                                                              {0xffff0000, 'b'}, {0xffffffff, 'w'}, {0xff00ffff, 'y'},
                                                              {0xff000000, 'k'}};
    std::string text;
    const auto pixels = picture->Pixels();
    for (int y = picture->Height() - 1; y >= 0; --y) {
        for (int x = 0; x < picture->Width(); ++x) {
            const std::uint8_t* pixel = &pixels[std::size_t(y * picture->Width() + x) * 4];
            const std::uint32_t color = pixel[0] | pixel[1] << 8 | pixel[2] << 16 | std::uint32_t(pixel[3]) << 24;
            const auto* letter = std::ranges::find(LETTERS, color, &std::pair<std::uint32_t, char>::first);
            text += letter == std::end(LETTERS) ? '?' : letter->second;
        }
        text += ' ';
    }
    return text;
}

std::string drawn(const std::function<void(Painter&)>& draw, Color background = NOTHING) {
    RenderTarget target(4, 3);
    target.Draw(draw, background);
    return seen(target.Copy());
}

// Red and green below, blue and white above.
std::shared_ptr<Texture> fourColors(Texture::Filter filter = Texture::Filter::POINT) {
    auto texture = std::make_shared<Texture>(2, 2, Texture::Format::RGBA, filter);
    texture->SetPixel(0, 0, RED), texture->SetPixel(1, 0, GREEN), texture->SetPixel(0, 1, BLUE),
        texture->SetPixel(1, 1, WHITE);
    return texture;
}

TEST(PainterTest, LaterOnesCoverEarlierOnesInOneCall) {
    int calls = 0;
    EXPECT_EQ(drawn([&](Painter& painter) {
        painter.DrawQuads(nullptr, quad({{0, 0}, {3, 2}}, RED));
        // Two texels over two pixels each way hit the texel middles, so even this bilinear texture
        // gives pure colours.
        painter.DrawQuads(fourColors(Texture::Filter::BILINEAR), quad({{1, 1}, {3, 3}}));
        painter.DrawQuads(nullptr, quad({{0, 0}, {1, 1}}, GREEN), Blend::ADD);
        // This quad lies wholly outside the target. It shows nothing and must not cost a further
        // call, just as the change of texture and blending must not.
        painter.DrawQuads(nullptr, quad({{90, 0}, {95, 1}}, GREEN));
        calls = painter.Calls();
    }), ".bw. rrg. yrr. ");
    EXPECT_EQ(calls, 1);
}

TEST(PainterTest, BoxesAndShapesClip) {
    EXPECT_EQ(drawn([](Painter& painter) {
        painter.PushClip({{1, 0}, {9, 2}});
        // Clips intersect: together with the first one this leaves x 1 to 3 and y 0 to 2. After
        // PopClip the first counts again, which cuts the blue quad at y 2.
        painter.PushClip({{0, 0}, {3, 3}});
        // A v of at most 0.4 stays in the lower texel row, so there is red up to x 2 and green
        // after it.
        painter.DrawQuads(fourColors(), quad({{0, 0}, {4, 3}}, WHITE, {{0, 0}, {1, 0.4f}}));
        painter.PopClip();
        painter.DrawQuads(nullptr, quad({{3, 1}, {4, 3}}, BLUE));
        painter.PopClip();
    }), ".... .rgb .rg. ");

    EXPECT_EQ(drawn([](Painter& painter) {
        // With true the mask's own quad is seen as well, with false it merely limits what follows.
        painter.BeginMask(true);
        painter.DrawQuads(nullptr, quad({{0, 0}, {3, 3}}, RED));
        painter.EndMask();
        painter.BeginMask(false);
        painter.DrawQuads(nullptr, quad({{1, 0}, {4, 2}}, RED));
        painter.EndMask();
        // Both masks hold, which leaves x 1 to 3 and y 0 to 2 for green. One PopMask later the
        // blue row reaches x 0 to 3, and after the second white lands outside both.
        painter.DrawQuads(nullptr, quad({{0, 0}, {4, 3}}, GREEN));
        painter.PopMask();
        painter.DrawQuads(nullptr, quad({{0, 0}, {4, 1}}, BLUE));
        painter.PopMask();
        painter.DrawQuads(nullptr, quad({{3, 2}, {4, 3}}, WHITE));
    }), "rrrw rgg. bbb. ");
}

TEST(PainterTest, LightOnAPictureStaysWithinIt) {
    const auto half = std::make_shared<Texture>(2, 1, Texture::Format::RGBA, Texture::Filter::POINT);
    // The right texel is left unset. Green light added to red gives yellow on the left, and the
    // right half must stay empty although the light's own texture is white throughout.
    half->SetPixel(0, 0, RED);
    Material material;
    material.Layers[std::string(Material::SUB)].texture = Texture::White();
    material.Colors[std::string(Material::MASK_COLOR)] = GREEN;
    const auto vertices = quad({{0, 0}, {4, 3}});
    const std::array<std::uint16_t, 6> indices{0, 1, 2, 0, 2, 3};
    EXPECT_EQ(drawn([&](Painter& painter) { painter.Draw(material, half, {vertices, indices}); }), "yy.. yy.. yy.. ");
}

TEST(PainterTest, TexturesGoOnBeyondTheirEdges) {
    EXPECT_EQ(drawn([](Painter& painter) {
        // Each pixel advances by 0.5, one texel. Starting at u 0.5 the bottom row begins with
        // green, and the top row, past v 1, is the lower texel row again.
        painter.DrawQuads(fourColors(), quad({{0, 0}, {4, 3}}, WHITE, {{0.5f, 0}, {2.5f, 1.5f}}));
    }), "grgr wbwb grgr ");
}

TEST(PainterTest, WhatIsWrittenToATextureShowsInTheNextPicture) {
    const auto texture = fourColors(Texture::Filter::BILINEAR);
    const auto draw = [&](Painter& painter) { painter.DrawQuads(texture, quad({{0, 0}, {2, 2}})); };
    EXPECT_EQ(drawn(draw), ".... bw.. rg.. ");
    // The texture has been drawn once already, so a copy kept from then must be brought up to
    // date.
    texture->SetPixel(0, 0, WHITE);
    EXPECT_EQ(drawn(draw), ".... bw.. wg.. ");
}

TEST(PainterTest, SmallPicturesOfLargeOnesKeepAllOfIt) {
    const auto stripes = std::make_shared<Texture>(32, 24);
    for (int i = 0; i < 32 * 24; ++i) stripes->SetPixel(i % 32, i / 32, i % 2 ? WHITE : Color{0, 0, 0});
    RenderTarget target(4, 3);
    target.Draw([&](Painter& painter) { painter.DrawQuads(stripes, quad({{0, 0}, {4, 3}})); });
    const auto picture = target.Copy();
    // Each pixel covers 8 x 8 texels, half of them white, so the mean is near 128. Picking single
    // texels would give 0 or 255.
    for (const std::size_t at : {0, 4, 24, 44}) EXPECT_NEAR(picture->Pixels()[at], 128, 2);
}

TEST(TextureTest, PngFilesAreReadAndWritten) {
    const auto texture = fourColors();
    // A nearly transparent red shows whether the colour bytes survive a low alpha unchanged.
    texture->SetPixel(0, 0, {1, 0, 0, 0.2f});
    const auto file = texture->ToPng();
    const auto again = Texture::FromPng(file);
    EXPECT_EQ(again->Size(), Vec2(2, 2));
    EXPECT_TRUE(std::ranges::equal(again->Pixels(), texture->Pixels()));

    EXPECT_THROW(Texture::FromPng(""), std::invalid_argument);
    // The last chunk of a PNG takes 12 bytes, so cutting off 24 reaches into the one before it.
    // Such a picture loads and draws as nothing, while an empty file throws.
    const auto torn = Texture::FromPng(file.substr(0, file.size() - 24));    // its size is known, its pixels are not
    EXPECT_EQ(drawn([&](Painter& painter) { painter.DrawQuads(torn, quad({{0, 0}, {4, 3}})); }), ".... .... .... ");
}

// However far another thread has come with them.
TEST(TextureTest, LargePicturesAreReadAhead) {
    Texture large(600, 300);
    const auto pixels = large.Pixels();
    for (std::size_t i = 0; i < pixels.size(); ++i) pixels[i] = i % 4 == 0 || i % 4 == 3 ? 255 : 0;
    const auto file = large.ToPng();
    const auto draw = [](const std::shared_ptr<Texture>& texture) {
        return drawn([&](Painter& painter) { painter.DrawQuads(texture, quad({{0, 0}, {4, 3}})); });
    };
    for (int i = 0; i < 30; ++i) {
        const auto read = Texture::FromPng(file), written = Texture::FromPng(file), torn = Texture::FromPng(file.substr(0, file.size() - 24));
        Texture::FromPng(file);    // nobody holds it
        // The wait grows from 0 to 5.8 milliseconds, so the rounds meet the reading at different
        // stages.
        std::this_thread::sleep_for(std::chrono::microseconds(i * 200));
        // What is written here must win over the pixels of the file, even if those are still being
        // read.
        std::ranges::fill(written->Pixels(), 255);
        EXPECT_EQ(draw(read), "rrrr rrrr rrrr ");
        EXPECT_EQ(draw(written), "wwww wwww wwww ");
        EXPECT_EQ(draw(torn), ".... .... .... ");
    }
}

TEST(TextureTest, SpritesComeWithSettings) {
    const auto pack = Pack::Read(
        Pack::Write({{"menu/bar.png", fourColors()->ToPng()},
                     {"menu/plain.png", fourColors()->ToPng()},
                     {"menu/bar.sprite", R"({"area": "1 0 2 2", "border": "0 1 0 1", "pivot": "0 1"})"}}));
    // Assets are found by their path or by the bare name. The area runs from (1, 0) to (2, 2) in
    // pixels, which is 1 x 2 in size and starts at 0.5 of the texture's width; without settings
    // the whole picture is the sprite.
    const auto bar = pack->Load<Sprite>("menu/bar"), plain = pack->Load<Sprite>("plain");
    EXPECT_EQ(bar->Name, "bar");
    EXPECT_EQ(bar->Size(), Vec2(1, 2));
    EXPECT_EQ(bar->Border, (Box{{0, 1}, {0, 1}}));
    EXPECT_EQ(bar->TextureArea(), (Box{{0.5f, 0}, {1, 1}}));
    EXPECT_EQ(plain->Size(), Vec2(2, 2));
    EXPECT_EQ(pack->Load<Texture>("menu/plain")->Size(), Vec2(2, 2));
}

}    // namespace
