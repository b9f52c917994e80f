#include "engine/device/Input.h"
#include "tests/engine/InWorld.h"

namespace {

using enum InputEvent::Kind;

TEST_F(InWorld, InputBelongsToOneFrame) {
    Input::Add({.kind = POINTER_DOWN, .position = {10, 20}});
    Input::Add({.kind = POINTER_DOWN, .pointer = 1, .position = {50, 50}});
    Input::Add({.kind = KEY_UP, .key = Key::BACK});
    EXPECT_FALSE(Input::WentDown());
    Frames(1);
    EXPECT_EQ(Input::Events().size(), 3u);
    EXPECT_TRUE(Input::WentDown() && Input::IsDown() && Input::WentUp(Key::BACK));
    EXPECT_EQ(Input::Position(), Vec2(10, 20));
    EXPECT_EQ(Input::Fingers(), 2);

    Input::Add({.kind = POINTER_UP, .pointer = 1});
    Frames(1);
    EXPECT_TRUE(Input::IsDown());
    EXPECT_FALSE(Input::WentDown() || Input::WentUp() || Input::WentUp(Key::BACK));
    Input::Add({.kind = POINTER_UP, .position = {30, 20}});
    Frames(1);
    EXPECT_TRUE(Input::WentUp() && !Input::IsDown());
    EXPECT_EQ(Input::Position(), Vec2(30, 20));
}

}    // namespace
