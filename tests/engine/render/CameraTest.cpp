/*
 * Checks how a camera maps world points to pixels plus a depth along its view, and how the main
 * camera is looked up by the tag of its active object.
 */
#include "engine/render/Camera.h"
#include "tests/engine/InWorld.h"

namespace {

struct CameraTest : InWorld {
    Ref<Object> eye = world.Top()->Attach(std::make_unique<Object>("Eye"));
    Ref<Camera> camera = eye->Add<Camera>();
};

// The screen has 720 x 1280 pixels.
TEST_F(CameraTest, PointsGoToTheScreenAndBack) {
    eye->Place().SetPosition({100, 0, -10});
    EXPECT_EQ(camera->WorldToScreen({100, 0, 0}), Vec3(360, 640, 10));
    EXPECT_EQ(camera->WorldToScreen({110, -20, 5}), Vec3(370, 620, 15));
    EXPECT_LT(camera->WorldToScreen({100, 0, -11}).z, 0);

    camera->IsOrthographic = false;
    camera->FieldOfView = 90;
    // With 90 degrees half the height, 640 pixels, spans as many units as the point is away. One
    // unit aside is 640 / 2 = 320 pixels at distance 2 and 640 / 10 = 64 at distance 10.
    const Vec3 near = camera->WorldToScreen({101, 1, -8}), far = camera->WorldToScreen({101, 1, 0});
    EXPECT_NEAR(near.x, 360 + 320, 0.01);
    EXPECT_NEAR(far.y, 640 + 64, 0.01);

    eye->Place().SetRotation(Quaternion::Euler({0, 90, 0}));
    // Turned to look along x, the camera at x 100 sees x 150 at depth 50. The way back needs this
    // depth, as a pixel alone would stand for a whole ray.
    const Vec3 point{150, 7, -15}, seen = camera->WorldToScreen(point);
    EXPECT_NEAR(seen.z, 50, 0.001);
    EXPECT_LT((camera->ScreenToWorld(seen) - point).Length(), 0.001);
}

TEST_F(CameraTest, TheMainOneIsFoundByItsTag) {
    EXPECT_FALSE(Camera::Main());
    eye->Tag = "MainCamera";
    EXPECT_EQ(Camera::Main(), camera);
    eye->SetActive(false);
    EXPECT_FALSE(Camera::Main());
}

}    // namespace
