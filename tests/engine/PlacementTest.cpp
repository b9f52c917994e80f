/*
 * Follows a rectangle through changes of its canvas, anchors, offsets and pivot, down to a label
 * that fills it.
 */
#include "tests/engine/InWorld.h"

namespace {

TEST_F(InWorld, RectanglesFollowTheOnesAbove) {
    auto canvas = NewObject("canvas"), bar = NewObject("bar", canvas), label = NewObject("label", bar);
    canvas->Place().SetSize({720, 1280});
    Placement& place = bar->Place();
    place.SetAnchors({0, 1}, {1, 1});
    // Both anchors lie on the canvas's upper edge, so the width follows the canvas, 720 - 10 - 10
    // = 700, and the height is 2 + 42 = 44 whatever its height.
    place.SetOffsets({10, -42}, {-10, 2});
    EXPECT_EQ(place.Size(), (Vec2{700, 44}));
    EXPECT_EQ(place.OffsetMin(), (Vec2{10, -42}));
    EXPECT_EQ(place.WorldCorners()[0], Vec3(-350, 598));    // the canvas stands around its own middle

    label->Place().Fill(4);
    EXPECT_EQ(label->Place().Size(), (Vec2{692, 36}));
    canvas->Place().SetWidth(1000);
    EXPECT_EQ(label->Place().Size(), (Vec2{972, 36}));
    EXPECT_EQ(label->Place().WorldPosition(), place.WorldPosition());

    place.SetPivot({0, 0});
    place.SetAnchoredPosition({0, 0});
    EXPECT_EQ(place.WorldPosition(), Vec3(-500, 640));
    place.SetHeight(100);
    EXPECT_EQ(place.Size(), (Vec2{980, 100}));
}

}    // namespace
