/*
 * Draws small canvases and compares the picture, or sizes and points computed from it, with
 * expected values. On the 4 by 3 screen Shown() gives one letter for each pixel, rows from top to
 * bottom with a space behind each, and a dot where nothing shows. Boxes are given by their lower
 * left and upper right corners, with y going up, so a red box from 0 0 to 3 2 alone gives ....
 * rrr. rrr. in letters. The larger screen of CanvasTest serves numbers instead, and one test asks
 * whether a frame was painted at all.
 */
#include "tests/engine/ui/OnScreen.h"

#include "engine/render/Camera.h"
#include "engine/render/RenderTarget.h"
#include "engine/scene/Scene.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/CanvasScaler.h"
#include "engine/ui/Mask.h"
#include "engine/ui/RawImage.h"

namespace {

constexpr Color RED{1, 0, 0}, GREEN{0, 1, 0}, BLUE{0, 0, 1};

struct ShownTest : OnScreen {
    ShownTest() : OnScreen({4, 3}) {}
};

TEST_F(ShownTest, LaterAndHigherOnesCover) {
    const auto red = Picture("Red", {{0, 0}, {3, 2}}, RED);
    Picture("Green", {{1, 1}, {4, 3}}, GREEN);
    EXPECT_EQ(Shown(), ".ggg rggg rrr. ");
    // Siblings are painted in their order, so the last one covers the others where they overlap,
    // here in two pixels of the middle row.
    red->Owner()->SetAsLast();
    EXPECT_EQ(Shown(), ".ggg rrrg rrr. ");

    const auto behind = NewObject("Behind");
    // A lower order puts a whole canvas behind, though it was made later: blue shows only in the
    // two pixels that red and green leave free.
    behind->Add<Canvas>()->SetOrder(-1);
    Box("Blue", behind, {{0, 0}, {4, 3}})->Add<Image>()->SetColor(BLUE);
    EXPECT_EQ(Shown(), "bggg rrrg rrrb ");
    // With a canvas of its own, red is sorted by that one's order: at -2 it is behind blue at -1,
    // which hides it wholly.
    red->Owner()->Add<Canvas>()->SetOrder(-2);
    EXPECT_EQ(Shown(), "bggg bggg bbbb ");
    behind->Get<Canvas>()->SetEnabled(false);
    EXPECT_EQ(Shown(), ".ggg rggg rrr. ");
    // The outer canvas takes nested ones with it, so red goes too, although its own canvas is
    // still enabled.
    canvas->Get<Canvas>()->SetEnabled(false);
    EXPECT_EQ(Shown(), ".... .... .... ");
}

TEST_F(ShownTest, ALaterSceneCoversAllOfAnEarlierOne) {
    const auto open = [](std::string name, std::initializer_list<Color> layers) {
        Tree scene = std::make_unique<Object>("");
        const auto screen = scene->Attach(std::make_unique<Object>("Screen"));
        for (const Color color : layers) {
            const auto layer = screen->Attach(std::make_unique<Object>("Layer"));
            // No order is set on these canvases, so within a scene the later layer wins, and
            // between scenes the one added later.
            layer->Add<Canvas>();
            const auto fill = layer->Attach(std::make_unique<Object>("Fill"));
            fill->Place().SetAnchors({0, 0}, {1, 1});
            fill->Place().SetOffsets({0, 0}, {0, 0});
            fill->Add<Image>()->SetColor(color);
        }
        Scene::Add(std::move(name), std::move(scene));
    };
    open("Home", {RED, GREEN});
    EXPECT_EQ(Shown(), "gggg gggg gggg ");
    open("Items", {BLUE});
    EXPECT_EQ(Shown(), "bbbb bbbb bbbb ");
}

TEST_F(ShownTest, MasksCutWhatStandsBelowThem) {
    const auto frame = Picture("Frame", {{1, 0}, {3, 2}}, RED);
    // Inside is placed from the lower left corner of the frame, which is at 1 0, so it begins at 2
    // 1 and runs far out of the screen.
    const auto inside = Box("Inside", frame->Owner(), {{1, 1}, {9, 9}})->Add<Image>();
    inside->SetColor(GREEN);
    EXPECT_EQ(Shown(), "..gg .rgg .rr. ");
    const auto clip = frame->Owner()->Add<RectMask>();
    EXPECT_EQ(Shown(), ".... .rg. .rr. ");
    // A width of -2 puts the right edge to the left of the left one. Such an area has to cut away
    // everything and must not be swapped into a valid one.
    frame->Place().SetSizeDifference({-2, 2});
    EXPECT_EQ(Shown().find('g'), std::string::npos) << "turned inside out it shows nothing";
    // The frame gets its size back and RectMask is switched off, so that what follows is cut by
    // Mask alone.
    frame->Place().SetSizeDifference({2, 2});
    clip->SetEnabled(false);

    const auto shape = frame->Owner()->Add<Mask>();
    EXPECT_EQ(Shown(), ".... .rg. .rr. ");
    // The frame's own red goes, but its shape still cuts, which leaves the one green pixel at 2 1.
    shape->SetVisible(false);
    EXPECT_EQ(Shown(), ".... ..g. .... ");
}

TEST_F(ShownTest, GroupsFadeAndFadesTakeTheirTime) {
    const auto red = Picture("Red", {{0, 0}, {4, 3}}, RED);
    const auto group = canvas->Add<CanvasGroup>();
    group->SetAlpha(0.6f);
    EXPECT_EQ(Shown(), "rrrr rrrr rrrr ");
    // Alphas of nested groups are multiplied: 0.6 still counts as shown, but 0.6 * 0.6 = 0.36
    // doesn't.
    red->Owner()->Add<CanvasGroup>()->SetAlpha(0.6f);
    EXPECT_EQ(Shown(), ".... .... .... ");
    group->SetAlpha(1);
    // The clock of the world stands still, yet the fade has to go on. If it were stuck, red's own
    // group at 0.6 would still show an r.
    World::SetTimeScale(0);
    red->FadeTo(0, 4 * FRAME);
    EXPECT_EQ(Shown()[0], '.');
    red->Owner()->Get<CanvasGroup>()->SetAlpha(1);
    red->FadeTo(1, 0);
    EXPECT_EQ(Shown()[0], 'r');
    // The scale is set by a static call, so it is put back before the test ends. A failed EXPECT
    // doesn't leave the test, so this line is reached even then.
    World::SetTimeScale(1);
}

TEST_F(ShownTest, ImagesAreFilledSlicedAndTiled) {
    const auto texture = std::make_shared<Texture>(3, 1, Texture::Format::RGBA, Texture::Filter::POINT);
    texture->SetPixel(0, 0, RED), texture->SetPixel(1, 0, GREEN), texture->SetPixel(2, 0, BLUE);
    const auto image = Picture("Image", {{0, 0}, {4, 3}});
    const auto sprite = std::make_shared<Sprite>(texture);
    // The outer pixels keep their width of 1 and the middle one is stretched over the rest: 4 - 1
    // - 1 = 2 columns of green.
    sprite->Border = {{1, 0}, {1, 0}};
    image->SetSprite(sprite);
    image->SetType(ImageType::SLICED);
    EXPECT_EQ(Shown(), "rggb rggb rggb ");
    image->SetFillCenter(false);
    EXPECT_EQ(Shown(), "r..b r..b r..b ");
    sprite->Border = {};
    image->SetFillCenter(true);
    image->SetType(ImageType::TILED);
    EXPECT_EQ(Shown(), "rgbr rgbr rgbr ");
    image->SetSprite(nullptr);
    image->SetColor(RED);
    image->SetType(ImageType::FILLED);
    // NAN has to count as nothing filled, and it mustn't stick: the cases below use the same
    // image.
    image->SetFillAmount(NAN);
    EXPECT_EQ(Shown(), ".... .... .... ");

    // What origin means depends on the method: 0 is left for HORIZONTAL but the bottom for
    // RADIAL_360, where 2 is the top. At 0.34, VERTICAL fills 3 * 0.34 = 1.02 rows, just over the
    // centres of the top one.
    struct Case { FillMethod method; int origin; bool clockwise; float amount; std::string_view shown; };
    for (const Case& fill : std::initializer_list<Case>{
             {FillMethod::HORIZONTAL, 0, true, 0.5f, "rr.. rr.. rr.. "}, {FillMethod::HORIZONTAL, 1, true, 0.25f, "...r ...r ...r "},
             {FillMethod::VERTICAL, 1, true, 0.34f, "rrrr .... .... "}, {FillMethod::RADIAL_180, 0, true, 0.5f, "rr.. rr.. rr.. "},
             {FillMethod::RADIAL_180, 0, false, 0.5f, "..rr ..rr ..rr "}, {FillMethod::RADIAL_360, 2, true, 0.5f, "..rr ..rr ..rr "},
             {FillMethod::RADIAL_360, 0, true, 0.5f, "rr.. rr.. rr.. "}, {FillMethod::RADIAL_90, 0, true, 0.99f, "rrrr rrrr rrrr "}}) {
        image->SetFill(fill.method, fill.origin, fill.clockwise);
        image->SetFillAmount(fill.amount);
        EXPECT_EQ(Shown(), fill.shown) << NameOf(fill.method) << fill.origin << fill.clockwise;
    }

    const auto raw = Picture("Raw", {{0, 0}, {4, 3}})->Owner()->Add<RawImage>();
    raw->SetTexture(texture);
    // The part runs from 1/3 to 5/3 of the texture, so each of the 4 columns takes 1/3, one pixel
    // of it. It begins at green and, past 1, starts over with red.
    raw->SetPart({{1 / 3.f, 0}, {1 / 3.f + 4 / 3.f, 1}});
    EXPECT_EQ(Shown(), "gbrg gbrg gbrg ");
}

// A step that grows: the lower half of a diagonal.
class Chart : public Graphic {
    COMPONENT(Chart, Graphic)

public:
    // Setting this doesn't rebuild the shape; MarkShape() has to be called after it. At 0 the
    // three corners coincide and nothing is painted.
    float Height = 0;

protected:
    // The corners are relative to the area of the place, so scale and pivot act on them without a
    // new shape. With Height 2.2 a pixel is covered if x + y of its centre is below 2.2: 1.5 + 0.5
    // is, 1.5 + 1.5 isn't.
    void BuildShape(Shape& shape) override {
        const Vec2 corner = Place().Area().min;
        shape.AddVertex(corner);
        shape.AddVertex(corner + Vec2{0, Height});
        shape.AddVertex(corner + Vec2{Height, 0});
        shape.AddTriangle(0, 1, 2);
    }
};

STORED(Chart, Height)

TEST_F(ShownTest, NewGraphicsBuildTheirShapes) {
    const auto chart = Box("Chart", canvas, {{0, 0}, {4, 3}})->Add<Chart>();
    chart->SetColor(RED);
    EXPECT_EQ(Shown(), ".... .... .... ");
    chart->Height = 2.2f;
    EXPECT_EQ(Shown(), ".... .... .... ");
    chart->MarkShape();
    EXPECT_EQ(Shown(), ".... r... rr.. ");
    chart->Place().SetScale({2, 1, 1});
    EXPECT_EQ(Shown(), ".... r... rrr. ");
    chart->Place().SetScale({1, 1, 1});
    // The pivot stays where it is and the box moves around it, by 0.25 * 4 = 1 to the left, so
    // only one pixel of the step is still on the screen.
    chart->Place().SetPivot({0.25f, 0});
    EXPECT_EQ(Shown(), ".... .... r... ") << "seen from another pivot";
}

TEST_F(ShownTest, OnlyWhatHasChangedIsPaintedAgain) {
    const auto texture = std::make_shared<Texture>(2, 2);
    const auto image = Picture("Picture", {{0, 0}, {4, 3}});
    image->SetSprite(std::make_shared<Sprite>(texture));
    const auto target = std::make_shared<RenderTarget>(2, 2);
    target->Draw([](Painter&) {}, Color{1, 0, 0});
    Box("Target", canvas, {{0, 0}, {2, 2}})->Add<RawImage>()->SetTexture(target);
    // The frame has to run first, as Renew() then tells whether there was anything new to paint.
    const auto isPainted = [&] { return Frames(1), engine::Screen::Renew(); };
    EXPECT_TRUE(isPainted());
    EXPECT_FALSE(isPainted());
    EXPECT_TRUE(engine::Screen::Renew(true)) << "the window was covered";

    // The last two change a texture and a target that are merely shown by something on the canvas,
    // so no component is told directly. Each change must lead to one painting and no second one.
    const std::pair<const char*, std::function<void()>> CHANGES[] = {
        {"place", [&] { image->Place().SetAnchoredPosition({1, 0}); }},
        {"colour", [&] { image->SetColor({0, 1, 0}); }},
        {"pixels", [&] { texture->SetPixel(0, 0, {0, 0, 1}); }},
        {"target", [&] { target->Draw([](Painter&) {}, Color{0, 0, 1}); }}};
    for (auto& [name, change] : CHANGES) {
        change();
        EXPECT_TRUE(isPainted()) << name;
        EXPECT_FALSE(isPainted()) << name;
    }
}

struct CanvasTest : OnScreen {
    CanvasTest() : OnScreen({1080, 2400}) {}
};

TEST_F(CanvasTest, ScalersFitTheReferenceArea) {
    EXPECT_EQ(canvas->Place().Size(), Vec2(1080, 2400));
    // The sizes follow from a reference of 720 by 1280: matching the width scales by 1080 / 720 =
    // 1.5, matching the height (weight 1) by 2400 / 1280 = 1.875. EXPAND takes the smaller scale,
    // so the canvas is at least as large as the reference both ways.
    const auto scaler = canvas->Add<CanvasScaler>();
    EXPECT_EQ(canvas->Place().Size(), Vec2(720, 1600));
    scaler->SetWeight(1);
    EXPECT_EQ(canvas->Place().Size(), Vec2(576, 1280));
    scaler->SetMatchMode(CanvasScaler::MatchMode::EXPAND);
    EXPECT_EQ(canvas->Place().Size(), Vec2(720, 1600));
}

// Ghosts of dragged cards are placed by the main camera, at the distance of the canvases.
TEST_F(CanvasTest, ScreenAndWorldAgreeBeforeEveryCamera) {
    // One unit is now 1.5 pixels, which takes the corner of the box at 100 200 to pixel 150 300.
    canvas->Add<CanvasScaler>();
    const auto box = Box("Box", canvas, {{100, 200}, {300, 400}});
    const auto near = [](Vec2 a, Vec2 b) { return (a - b).Length() < 0.05f; };
    EXPECT_TRUE(near(LocalToScreen(*box, {0, 0}), {150, 300}));
    const auto eye = NewObject("Eye");
    eye->Tag = "MainCamera";
    // The camera stands off the middle, so a canvas that didn't follow it would miss the points
    // below.
    eye->Place().SetPosition({40, 30, -500});
    const auto camera = eye->Add<Camera>();
    for (const bool flat : {true, false}) {
        camera->IsOrthographic = flat;
        Frames(1);
        EXPECT_TRUE(near(canvas->Place().Size(), {720, 1600}));
        EXPECT_TRUE(near(camera->WorldToScreen(box->Place().WorldPosition()), {150, 300}));
        // 300 450 in pixels is 200 300 in units, and less the corner at 100 200 that leaves 100
        // 100.
        EXPECT_TRUE(near(ScreenToLocal(*box, {300, 450}), {100, 100}));
        // The box is put where it already stands, by way of the screen. In perspective this works
        // only at the canvas's own distance, since the same pixel lies elsewhere at another depth.
        box->Place().SetWorldPosition(camera->ScreenToWorld({150, 300, canvas->Get<Canvas>()->Distance()}));
        EXPECT_TRUE(near(box->Place().AnchoredPosition(), {100, 200}));
    }
}

}    // namespace
