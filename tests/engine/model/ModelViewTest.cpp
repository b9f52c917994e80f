/*
 * Puts meshes, trails, skinned models and canvas graphics before cameras and compares the picture
 * with text that has one letter for each of 4 x 3 pixels. The fixture's helpers build cameras and
 * coloured squares; Shown gives three rows from the top, each ending in a space. Many expectations
 * rest on overlap, so depths and camera orders decide which letter wins. Where a test reads bytes
 * instead, row 0 is the lowest and a pixel has four bytes.
 */
#include "engine/effect/TrailRenderer.h"
#include "engine/model/DrawMesh.h"
#include "engine/model/Layers.h"
#include "engine/model/MeshRenderer.h"
#include "engine/render/RenderTarget.h"
#include "tests/engine/ui/OnScreen.h"

namespace {

constexpr Color RED{1, 0, 0}, GREEN{0, 1, 0}, BLUE{0, 0, 1}, WHITE{};

// A square that looks backwards, at whoever looks forwards.
MeshData square(Vec2 size) {
    // The corners run up the left side, over the top and down the right one, so 0 1 2 and 0 2 3
    // turn the same way and share the diagonal.
    MeshData data{.parts = {{"", {0, 1, 2, 0, 2, 3}}}};
    for (const Vec2 uv : {Vec2{0, 0}, Vec2{0, 1}, Vec2{1, 1}, Vec2{1, 0}}) data.points.push_back({uv * size, {0, 0, -1}, uv});
    return data;
}

// The screen has 4 x 3 pixels, as large as units for a camera that stands before them.
struct ModelViewTest : OnScreen {
    ModelViewTest() : OnScreen({4, 3}) {}

    std::shared_ptr<Mesh> unit = std::make_shared<Mesh>(square({1, 1}));

    static Ref<Camera> AddCamera(int order, CameraClears clears, int layer = 0) {
        const auto camera = NewObject("Camera")->Add<Camera>();
        // Twice 1.5 units fit into the height and, on a 4 x 3 screen, 4 into the width. Centred on
        // (2, 1.5), the view starts at (0, 0), so a world position is also a pixel position.
        camera->Place().SetPosition({2, 1.5f, -10});
        camera->OrthographicSize = 1.5f;
        camera->Order = order, camera->Clears = clears, camera->Layers = LayerBit(layer);
        return camera;
    }
    static std::shared_ptr<Material> Colored(Color color, const char* shader = "Basic/Diffuse") {
        const auto material = std::make_shared<Material>(shader);
        material->Colors["_Color"] = color;
        return material;
    }
    Ref<MeshRenderer> AddSquare(Vec3 at, Vec2 size, Color color, int layer = 0) const {
        const auto object = NewObject("Square");
        object->Layer = layer;
        object->Place().SetPosition(at);
        object->Place().SetScale({size, 1});
        const auto renderer = object->Add<MeshRenderer>();
        renderer->SetMesh(unit);
        renderer->SetMaterials({Colored(color)});
        return renderer;
    }
};

TEST_F(ModelViewTest, ModelsAndCanvasesCoverEachOtherInOneOrder) {
    AddCamera(0, CameraClears::DEPTH);
    AddSquare({0, 0, 1}, {3, 2}, RED);
    // Added later but farther away, at z 2 against 1, so red keeps the two pixels where they
    // overlap.
    AddSquare({1, 1, 2}, {3, 2}, GREEN);
    EXPECT_EQ(Shown(), ".ggg rrrg rrr. ");
    Picture("Blue", {{2, 0}, {4, 3}}, BLUE);
    EXPECT_EQ(Shown(), ".gbb rrbb rrbb ");

    AddSquare({2, 0, 9}, {1, 2}, WHITE, 7);
    // The white square lies at z 9, behind the others, yet covers even the canvas: the camera with
    // the higher order draws later and starts with fresh depth.
    const auto cards = AddCamera(1, CameraClears::DEPTH, 7);
    EXPECT_EQ(Shown(), ".gbb rrwb rrwb ");
    cards->Clears = CameraClears::ALL;
    cards->Background = GREEN;
    // The right half has 2 x 3 pixels, so the same height now shows two units of width. With the
    // camera at x 3 these are x 2 to 4, and the white square stays in column 2.
    cards->Viewport = {{0.5f, 0}, {1, 1}};
    cards->Place().SetPosition({3, 1.5f, -10});
    EXPECT_EQ(Shown(), ".ggg rrwg rrwg ");
    cards->Order = -1;
    EXPECT_EQ(Shown(), ".gbb rrbb rrbb ");
}

TEST_F(ModelViewTest, TrailsTurnToWhoeverLooksAtThem) {
    const auto camera = AddCamera(0, CameraClears::DEPTH);
    const auto trail = NewObject("Ball")->Add<TrailRenderer>();
    trail->SetTime(10);
    trail->SetWidth(1, 1);
    trail->Fill(Data::Table{{"endColor", "#ffff"}}, *trail->Owner());
    for (const Vec3 at : {Vec3(0, 0.5f, 3), Vec3(4, 0.5f, 3)}) {
        trail->Place().SetPosition(at);
        Frames(1);
    }
    EXPECT_EQ(Shown(), ".... .... wwww ");
    camera->Place().SetPosition({2, 5, 2});        // from above
    camera->Place().SetRotation(Quaternion::Euler({90, 0, 0}));
    // Looking down, z 2.5 to 3.5 is the top row. A strip that still faced forwards would be seen
    // edge-on and vanish.
    EXPECT_EQ(Shown(), "wwww .... .... ");
    // Turned by 90 degrees, the square lies flat below the trail over the same z 2.5 to 3.5. Green
    // added to red gives yellow; once shines is false, green covers red.
    AddSquare({0, -1, 2.5f}, {4, 1}, RED)->Place().SetRotation(Quaternion::Euler({90, 0, 0}));
    trail->SetColor(GREEN);
    EXPECT_EQ(Shown(), "yyyy .... .... ");
    trail->Fill(Data::Table{{"shines", "false"}}, *trail->Owner());
    EXPECT_EQ(Shown(), "gggg .... .... ");
}

TEST_F(ModelViewTest, WhatIsDrawnForOneFrameIsGoneInTheNext) {
    const auto camera = AddCamera(0, CameraClears::DEPTH), other = AddCamera(1, CameraClears::DEPTH);
    other->SetEnabled(false);
    // The material is red but the properties passed along say blue, and seen looks at the blue
    // byte, so these must override the material for the test to pass.
    const auto draw = [&](Ref<Camera> only) { DrawMesh(unit, Matrix::Of({1, 1, 0}, {}, {1, 1, 1}), Colored(RED), 0, only, {.Colors = {{"_Color", BLUE}}}); };
    const auto seen = [] {
        const auto picture = engine::Screen::Picture();
        return picture->Pixels()[(4 + 1) * 4 + 2] > 127;
    };
    draw(camera);
    EXPECT_TRUE(seen());
    // This camera is disabled, so its mesh must not show, and the one drawn before must not
    // outlive the frame.
    draw(other);
    Frames(1);
    EXPECT_FALSE(seen());
    draw(other);
    EXPECT_FALSE(seen());
    draw({});
    EXPECT_TRUE(seen());
}

TEST_F(ModelViewTest, BonesMoveTheirPoints) {
    AddCamera(0, CameraClears::DEPTH);
    MeshData data = square({1, 2});
    // The head's matrix takes its resting height of 1 back out, so while the head stands at y 1
    // the points stay where the mesh has them.
    data.bones = {{"root", {}}, {"head", Matrix::Of({0, -1, 0}, {}, {1, 1, 1})}};
    for (auto& point : data.points) point.bones = {std::uint8_t(point.at.y > 0), 0};
    const auto root = NewObject("root"), head = NewObject("head", root), body = NewObject("Body", root);
    head->Place().SetPosition({0, 1, 0});
    const auto renderer = body->Add<SkinnedRenderer>();
    renderer->SetMesh(std::make_shared<Mesh>(data));
    renderer->SetMaterials({Colored(RED)});
    renderer->SetRootBone(root);
    EXPECT_EQ(Shown(), ".... r... r... ");
    // Raising the head by one lifts the upper edge from 2 to 3 and leaves the lower one. The head
    // is a child of the root, so the step to x 1 carries both.
    head->Place().SetPosition({0, 2, 0});
    root->Place().SetPosition({1, 0, 0});
    EXPECT_EQ(Shown(), ".r.. .r.. .r.. ");

    data.parts[0].triangles = {0, 1, 2, 0, 2, 3, 4, 5, 6, 4, 6, 7};    // one square on each
    // The loop runs over a copy, since push_back may move the very points it would be walking
    // through.
    for (auto& point : std::vector(data.points)) data.points.push_back(point);
    for (std::size_t i = 0; i < 8; ++i) data.points[i].bones[0] = i > 3;
    renderer->SetMesh(std::make_shared<Mesh>(data));
    // The root's square leaves the screen. The head's place counts from its parent, so -20 + 22
    // puts the other square at x 2.
    root->Place().SetPosition({-20, 0, 0});
    head->Place().SetPosition({22, 1, 0});
    EXPECT_EQ(Shown(), ".... ..r. ..r. ") << "one limb is seen while the others aren't";
}

// Kits of many players lie on one page, also those that were put together here, and come back with another window.
TEST_F(ModelViewTest, ModelsThatDifferInTheirPicturesAreOneCall) {
    AddCamera(0, CameraClears::DEPTH);
    const auto kitOf = [](Color color) {
        RenderTarget target(256, 512);
        target.Draw([&](Painter& painter) {
            const std::uint32_t packed = Packed(color);
            painter.DrawQuads(nullptr, std::array<Vertex, 4>{{{{0, 0}, {}, packed}, {{0, 512}, {}, packed}, {{256, 512}, {}, packed}, {{256, 0}, {}, packed}}});
        });
        return target.Copy();
    };
    const Color colors[]{RED, GREEN, BLUE};
    for (int i = 0; i < 3; ++i)
        AddSquare({float(i), float(i), 0}, {1, 1}, WHITE)->Materials()[0]->Layers["_MainTexture"].texture = kitOf(colors[i]);
    Frames(1);
    EXPECT_EQ(engine::Screen::Draw().Calls(), 2);    // and one puts them into the picture
    EXPECT_EQ(Shown(), "..b. .g.. r... ");
    const Window another({.width = 4, .height = 3});
    EXPECT_EQ(Shown(), "..b. .g.. r... ");
}

TEST_F(ModelViewTest, GraphicsWithoutACanvasStandInTheWorld) {
    AddCamera(0, CameraClears::DEPTH);
    const auto sign = NewObject("Sign");
    sign->Add<Image>()->SetColor(RED);
    sign->Place().SetSizeDifference({2, 2});
    // The sign is centred on its position, so 2 x 2 around (2, 1) covers x 1 to 3 and y 0 to 2. At
    // z 5 it stands behind green and before blue.
    sign->Place().SetPosition({2, 1, 5});
    AddSquare({0, 0, 1}, {2, 1}, GREEN);
    AddSquare({2, 0, 9}, {2, 3}, BLUE);
    EXPECT_EQ(Shown(), "..bb .rrb ggrb ");
}

// Composed pictures and those of small scenes.
TEST_F(ModelViewTest, CamerasDrawIntoTargets) {
    const auto camera = AddCamera(0, CameraClears::ALL);
    camera->Target = std::make_shared<RenderTarget>(4, 3);
    camera->Background = BLUE;
    AddSquare({0, 0, 1}, {2, 2}, RED);
    const auto picture = camera->Target->Copy();
    const auto pixel = [&](int x, int y) { return picture->Pixels()[std::size_t(y * 4 + x) * 4]; };
    EXPECT_EQ(pixel(1, 1), 255);
    EXPECT_EQ(pixel(2, 1), 0);
    EXPECT_EQ(Shown(), ".... .... .... ");
}

// A crowd goes on to its left and right, with nothing of its feet above its heads.
TEST_F(ModelViewTest, RowsOfPicturesEndAtTheTop) {
    AddCamera(0, CameraClears::DEPTH);
    const auto crowd = AddSquare({}, {4, 3}, WHITE);
    auto data = square({1, 1});
    // Two repeats over four pixels let each pixel meet the middle of a texel sideways, so the
    // lower row reads grgr unblended.
    for (auto& point : data.points) point.uv.x *= 2;
    crowd->SetMesh(std::make_shared<Mesh>(data));
    const auto texture = std::make_shared<Texture>(2, 2);
    for (int x = 0; x < 2; ++x) texture->SetPixel(x, 0, x ? RED : GREEN), texture->SetPixel(x, 1, BLUE);
    crowd->Materials()[0]->Layers["_MainTexture"].texture = texture;
    EXPECT_EQ(Shown().substr(10, 4), "grgr");
    // The top row samples at v 2.5 / 3, about 0.83, above the middle of the upper texels at 0.75.
    // Blending that wrapped around would mix in the lower row there and push blue below 255.
    const auto picture = engine::Screen::Picture();
    for (int x = 0; x < 4; ++x) EXPECT_EQ(picture->Pixels()[std::size_t(2 * 4 + x) * 4 + 2], 255) << x;
}

// The card's own picture keeps its colours, the colour is that of the glitter.
TEST_F(ModelViewTest, GlitterShinesOnAPicture) {
    AddCamera(0, CameraClears::DEPTH);
    const auto card = AddSquare({1, 1, 0}, {1, 1}, Color(0, 0, 0, 0));
    const auto plain = [](Color color) {
        const auto texture = std::make_shared<Texture>(1, 1);
        texture->SetPixel(0, 0, color);
        return texture;
    };
    auto& layers = card->OwnMaterials()[0]->Layers;
    layers["_MainTexture"].texture = plain(RED);
    // Naming the layer creates it without a texture, which must change nothing.
    layers["_Glitter"];
    EXPECT_EQ(Shown(), ".... .r.. .... ");
    layers["_Glitter"].texture = plain(GREEN);
    EXPECT_EQ(Shown(), ".... .r.. .... ");
    card->Materials()[0]->Colors["_Color"] = WHITE;
    EXPECT_EQ(Shown(), ".... .y.. .... ");
}

// As kits are: the later layer lies above the earlier one, and what they were made of may be gone when somebody looks.
TEST_F(ModelViewTest, PicturesAreComposedOfLayers) {
    const auto camera = NewObject("")->Add<Camera>();
    camera->SetEnabled(false);
    camera->Layers = LayerBit(FindLayer("Ex3"));
    camera->OrthographicSize = 0.5f;
    // The target is twice as high as wide; an aspect of 1 stretches the view from -0.5 to 0.5 over
    // all of it in both directions.
    camera->SetAspect(1);
    camera->Background = Color(0, 0, 0, 0);
    const auto target = camera->Target = std::make_shared<RenderTarget>(256, 512);
    const auto plain = [](Color color, int height) {
        const auto texture = std::make_shared<Texture>(256, height);
        texture->SetPixel(0, 0, color);
        for (std::size_t i = 4; i < texture->Pixels().size(); ++i) texture->Pixels()[i] = texture->Pixels()[i - 4];
        return texture;
    };
    const auto add = [&](std::shared_ptr<Texture> texture, const char* shader, engine::Box area, Color tint) {
        const auto material = Colored(tint, shader);
        material->Layers["_MainTexture"].texture = std::move(texture);
        DrawMesh(unit, Matrix::Of(Vec3(area.min, 1), {}, {area.Size(), 1}), material, FindLayer("Ex3"), camera);
    };
    // The layers share z 1, so the order of these calls decides what covers what. The green one
    // takes a quarter of 512 rows, which makes row 127 its last and row 128 red again.
    add(plain(RED, 512), "Image2D/Tex", {{-0.5f, -0.5f}, {0.5f, 0.5f}}, WHITE);
    add(plain(GREEN, 128), "Image2D/Tex", {{-0.5f, -0.5f}, {0.5f, -0.25f}}, WHITE);
    // Half-transparent white tinted blue lies over the right half, so at column 200 red and blue
    // both end near 0.5.
    add(plain(WHITE.WithAlpha(0.5f), 128), "Image2D/AlphaTex", {{0, -0.5f}, {0.5f, 0.5f}}, BLUE);
    camera->Render();
    const auto picture = target->Copy();
    DestroyNow(camera->Owner());
    Frames(1);

    AddCamera(0, CameraClears::DEPTH);
    // White pictures of the same sizes as the three layers are drawn before the copy is read, so a
    // result still tied to the old ones could turn white.
    for (const int height : {512, 128, 128}) AddSquare({}, {1, 1}, WHITE)->Materials()[0]->Layers["_MainTexture"].texture = plain(WHITE, height);
    engine::Screen::Draw();
    const auto shows = [&](int x, int y) { return Unpacked(*reinterpret_cast<const std::uint32_t*>(&picture->Pixels()[std::size_t(y * 256 + x) * 4])); };
    EXPECT_EQ(shows(3, 500), RED);
    EXPECT_EQ(shows(3, 127), GREEN);
    EXPECT_EQ(shows(3, 128), RED);
    EXPECT_NEAR(shows(200, 500).r, 0.5f, 0.01f);
    EXPECT_NEAR(shows(200, 500).b, 0.5f, 0.01f);
}

}    // namespace
