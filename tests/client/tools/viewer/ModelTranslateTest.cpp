/*
 * Plays fingers on the screen through the real input queue and checks what ModelTranslate does
 * with a model: one finger turns or tilts it, two scale it and three move it. Drag feeds the
 * events frame by frame, and the tests read the model's place afterwards. A button that repeats
 * while it is held is tested too.
 */
#include "client/tools/viewer/ModelTranslate.h"

#include "client/tools/viewer/Widgets.h"
#include "engine/device/Input.h"
#include "tests/engine/InWorld.h"

using namespace model_viewer;

namespace {

using Kind = InputEvent::Kind;

struct ModelTranslateTest : InWorld {
    Ref<Object> model = NewObject("Model");
    Ref<ModelTranslate> hand = NewObject("Hand")->Add<ModelTranslate>();

    void SetUp() override {
        InWorld::SetUp();
        hand->SetObject(model);
    }
    // Fingers go down where each way begins, and up where it ends.
    void Drag(std::vector<std::array<Vec2, 3>> ways) {
        // All fingers act within the same frame, so the hand sees them together. Step 0 puts them
        // down, and steps 1 and 2 move them.
        for (std::size_t step = 0; step < 3; ++step) {
            for (int finger = 0; auto& way : ways) Input::Add({.kind = step ? Kind::POINTER_MOVE : Kind::POINTER_DOWN, .pointer = finger++, .position = way[step]});
            Frames(1);
        }
        for (int finger = 0; auto& way : ways) Input::Add({.kind = Kind::POINTER_UP, .pointer = finger++, .position = way[2]});
        Frames(2);
    }
    Vec3 Angles() const { return model->Place().Rotation().Euler(); }
};

TEST_F(ModelTranslateTest, OneFingerTurnsOrTilts) {
    Drag({{Vec2{100, 100}, {106, 100}, {109, 100}}});
    EXPECT_NEAR(Angles().y, 180, 0.01) << "it has hardly moved";
    // The first 20 pixels start the drag and turn nothing; the next 30 turn the model by 30
    // degrees, from 180 to 150.
    Drag({{Vec2{100, 100}, {120, 100}, {150, 100}}});
    EXPECT_NEAR(Angles().y, 150, 0.01) << "the way before it was a drag doesn't count";
    hand->IsRoll = true;
    Drag({{Vec2{100, 100}, {100, 120}, {100, 2000}}});
    // A tilt ends at 85 degrees either way. Euler gives angles from 0 up, so -85 reads as 275.
    EXPECT_NEAR(Angles().x, 360 - 85, 0.1) << "no further";
    Drag({{Vec2{100, 2000}, {100, 1980}, {100, 0}}});
    EXPECT_NEAR(Angles().x, 85, 0.1);
    EXPECT_NEAR(Angles().y, 150, 0.1);
    hand->Reset();
    EXPECT_NEAR(Angles().x, 0, 0.01);
    EXPECT_NEAR(Angles().y, 180, 0.01);
}

TEST_F(ModelTranslateTest, TwoZoomAndThreeMove) {
    Drag({{Vec2{100, 100}, {100, 100}, {80, 100}}, {Vec2{200, 100}, {200, 100}, {220, 100}}});
    EXPECT_EQ(model->Place().Scale(), Vec3(320, 320, 320));
    // The fingers close from 1000 apart to 1, and the scale stops at 10.
    Drag({{Vec2{0, 100}, {0, 100}, {500, 100}}, {Vec2{1000, 100}, {1000, 100}, {501, 100}}});
    EXPECT_EQ(model->Place().Scale(), Vec3(10, 10, 10)) << "it stays visible";
    const std::array<Vec2, 3> rests{Vec2{10, 10}, {10, 10}, {10, 10}};
    // Two fingers rest so that three are down. The third goes by (50, -20), and the model follows
    // by 0.8 of that, (40, -16).
    Drag({rests, rests, {Vec2{100, 100}, {100, 100}, {150, 80}}});
    EXPECT_EQ(model->Place().Position(), Vec3(40, -16, 0));
}

TEST_F(ModelTranslateTest, HeldButtonsGoOnStepping) {
    static int steps;
    steps = 0;
    const auto button = NewObject("Button")->Add<CounterButton>();
    button->Stepped.Add({button, [] { ++steps; }});
    // The first 15 frames bring one step, and the 5 after them one each, which makes 6. The frames
    // after the release add none.
    for (const auto& [frames, expected] : {std::pair(15, 1), {20, 6}}) {
        steps = 0;
        button->OnPointerDown({});
        Frames(frames);
        button->OnPointerUp({});
        Frames(5);
        EXPECT_EQ(steps, expected) << frames;
    }
}

}    // namespace
