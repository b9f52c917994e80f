// Easing, curves drawn by hand, and smoothing: all that tells where a value is at a time.
#include "engine/anim/Curve.h"
#include "engine/anim/Ease.h"
#include "engine/anim/Smooth.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

TEST(Ease, GoesFromStartToEndAndAsItsNameSays) {
    // The middle tells the curves apart: easeInQuad gives 0.5 * 0.5 = 0.25 and easeOutQuad 1 -
    // 0.25 = 0.75. An empty name gives the linear curve.
    const struct { const char* name; double middle; } cases[] = {
        {"", 0.5}, {"linear", 0.5}, {"easeInQuad", 0.25}, {"easeOutQuad", 0.75}, {"easeInOutQuad", 0.5},
        {"easeInCubic", 0.125}, {"easeInQuart", 0.0625}, {"easeInQuint", 0.03125}, {"easeOutSine", 0.70711},
        {"easeInExpo", 0.03125}, {"easeOutCirc", 0.86603}, {"easeInBounce", 0.23438}, {"easeInBack", -0.08770},
        {"easeInOutBack", 0.5}, {"easeOutElastic", 1.01563}, {"spring", 1},
    };
    for (auto [name, middle] : cases) {
        const Ease ease = FindEase(name);
        // The start has a wider tolerance than the other points, enough for a curve that begins at
        // 2^-10, about 0.00098.
        EXPECT_NEAR(ease(0), 0, 0.001) << name;
        EXPECT_NEAR(ease(0.5), middle, 0.00001) << name;
        EXPECT_NEAR(ease(1), 1, 0.00001) << name;
    }
    EXPECT_GT(FindEase("easeOutBack")(0.7), 1.05);
    EXPECT_NEAR(FindEase("easeInOutBack")(0.25), -0.09968, 0.00001);
    // A punch returns to where it began, so it cannot stand among the cases above, which end at 1.
    EXPECT_NEAR(FindEase("punch")(1), 0, 0.00001);
}

TEST(Ease, HasNoJumps) {
    for (const char* series : {"Quad", "Expo", "Bounce", "Back", "Elastic"})
        for (const char* way : {"easeIn", "easeOut", "easeInOut"}) {
            const Ease ease = FindEase(std::string(way) + series);
            // Steps of 0.001 may change the value by 0.025 at most, which would show a gap where
            // two pieces of a curve meet.
            for (int i = 0; i < 1000; ++i) EXPECT_NEAR(ease(i / 1000.), ease((i + 1) / 1000.), 0.025) << way << series;
        }
}

TEST(Curve, GoesThroughItsPointsAndIsLevelOutside) {
    Curve curve;
    // The text holds pairs of time and value, with or without a space after the comma. Between
    // them the line is straight: at 0.25 it is half way from 1 to 0.2, which is 0.6.
    Read(curve, Data(std::string("0 1, 0.5 0.2,1 0")));
    const std::pair<float, float> cases[] = {{-1, 1}, {0, 1}, {0.25, 0.6}, {0.5, 0.2}, {0.75, 0.1}, {1, 0}, {9, 0}};
    for (auto [time, value] : cases) EXPECT_FLOAT_EQ(curve.At(time), value) << time;
    EXPECT_EQ(Curve().At(3), 0);
    // A time without a value is refused, and so are times that go backwards.
    EXPECT_THROW(ToCurve("0 1, 2"), std::invalid_argument);
    EXPECT_THROW(ToCurve("1 1, 0 0"), std::invalid_argument);

    // An infinite slope after a key holds its value until the next one: 1 at 1.99, then 5 at 2. It
    // has to survive being written and read.
    curve.keys = {{0, 0, 0, 0}, {1, 1, 0, INFINITY}, {2, 5}};
    Curve read;
    Read(read, Write(curve));
    // 3 * 0.25^2 - 2 * 0.25^3 = 0.15625.
    EXPECT_FLOAT_EQ(read.At(0.25), 0.15625f);    // level at both ends
    EXPECT_FLOAT_EQ(read.At(1.99f), 1);
    EXPECT_FLOAT_EQ(read.At(2), 5);
}

TEST(Smooth, ArrivesWithoutOvershootHoweverLongTheStepsAre) {
    for (const float step : {1 / 60.f, 0.25f, 3.f}) {
        float value = 0, velocity = 0;
        for (float time = 0; time < 3; time += step) {
            // Smooth keeps its speed in velocity between calls. With a step of 3 the loop runs
            // once, so that single call has to arrive.
            const float next = Smooth(value, 10, velocity, 0.5f, step);
            EXPECT_TRUE(next >= value && next <= 10);
            value = next;
        }
        EXPECT_NEAR(value, 10, 0.01);
    }
    Vec3 velocity;
    const Vec3 moved = Smooth({}, {300, 400}, velocity, 0.1f, 0.05f, 100);
    // The limit of 100 a second allows 5 in 0.05 s. The direction, 3 to 4, is kept when the way is
    // shortened.
    EXPECT_LE(moved.Length(), 5);
    EXPECT_FLOAT_EQ(moved.x * 4, moved.y * 3);
}

}    // namespace
