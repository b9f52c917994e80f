/*
 * Runs tweens in a test world frame by frame and compares what they reported, or where they put
 * the object, with worked values. The callbacks append to the shared text told, and Told() hands
 * that text over and empties it, so a check sees what came since the one before. Times are
 * multiples of FRAME, which makes the change per frame a round number.
 */
#include "engine/anim/Motion.h"
#include "tests/engine/InWorld.h"

namespace {

struct Tweens : InWorld {
    Ref<Object> object = NewObject("object");
    // Values are cut to whole numbers, so 4 in 4 frames reads as 1 2 3 4.
    Callback<float> value{object, [](float v) { told += std::to_string(int(v)) + " "; }};
    Callback<> end{object, [] { told += "end "; }};
};

TEST_F(Tweens, ReportsValuesThenItsEnd) {
    object->SetActive(false);    // runs all the same
    TweenValue(object, {.to = 4, .seconds = 4 * FRAME}, value, end);
    // Starting a tween reports nothing by itself; the first value comes with the next frame.
    EXPECT_EQ(Told(), "");
    Frames(6);
    EXPECT_EQ(Told(), "1 2 3 4 end ");
    EXPECT_FALSE(HasTween(object));
}

TEST_F(Tweens, LoopsUntilStoppedInItsOwnReport) {
    int laps = 0;
    // Each lap of two frames ends with a report: 1 2, back 1 0, and 1 2 again. The third report
    // stops the tween from within its own callback, and the last three of the nine frames add
    // nothing.
    TweenValue(object, {.to = 2, .seconds = 2 * FRAME, .loop = Loop::PING_PONG}, value,
               Callback<>(object, [&] { if (++laps == 3) StopTweens(object); }));
    Frames(9);
    EXPECT_EQ(Told(), "1 2 1 0 1 2 ");
}

TEST_F(Tweens, WaitsPausesAndGoesWithItsObject) {
    TweenValue(object, {.to = 9, .seconds = 9 * FRAME, .delay = 2 * FRAME, .name = "a"}, value, end);
    Frames(3);
    PauseTweens(object, true, "a");
    Frames(3);
    // Without a name this also resumes what was paused by name. Four frames run in all, two of
    // them spent on the delay, which gives 0, 1 and 2.
    PauseTweens(object, false);
    Frames(1);
    EXPECT_EQ(Told(), "0 1 2 ");
    // A tween that goes with its object reports neither further values nor its end.
    Destroy(object);
    Frames(2);
    EXPECT_EQ(Told(), "");
}

TEST_F(Tweens, MoveTurnAndScaleObjects) {
    const Tween time{.seconds = 4 * FRAME};
    const auto start = [&] {
        auto& place = object->Place();
        place.SetPosition({10, 20, 5}), place.SetRotation(Quaternion::Euler({0, 0, 350})), place.SetScale({2, 2, 1});
    };
    const auto position = [](auto& place) { return place.Position(); };
    const auto turn = [](auto& place) { return place.Rotation().Euler(); };
    const auto scale = [](auto& place) { return place.Scale(); };
    const struct {
        int (*tween)(Ref<Object>, Way, Goal, Tween, Callback<>);
        Way way;
        Goal goal;
        Vec3 (*get)(const Placement&);
        Vec3 atOnce, middle, end;
    } cases[] = {
        {Move, Way::TO, {.x = 30}, position, {10, 20, 5}, {20, 20, 5}, {30, 20, 5}},
        {Move, Way::FROM, {.y = 0}, position, {10, 0, 5}, {10, 10, 5}, {10, 20, 5}},
        {Move, Way::ADD, {.x = 30}, position, {10, 20, 5}, {25, 20, 5}, {40, 20, 5}},
        {Move, Way::TO, {.path = {{10, 40, 5}, {10, 60, 5}}}, position, {10, 20, 5}, {10, 40, 5}, {10, 60, 5}},
        {Rotate, Way::TO, {.z = 20}, turn, {0, 0, 350}, {0, 0, 5}, {0, 0, 20}},
        {Rotate, Way::ADD, {.z = -360}, turn, {0, 0, 350}, {0, 0, 170}, {0, 0, 350}},
        {Scale, Way::BY, {.x = 2}, scale, {2, 2, 1}, {3, 2, 1}, {4, 2, 1}},
        {Scale, Way::ADD, {.x = 2}, scale, {2, 2, 1}, {3, 2, 1}, {4, 2, 1}},
        {Scale, Way::PUNCH, {.x = 9}, scale, {2, 2, 1}, {2, 2, 1}, {2, 2, 1}},
    };
    for (auto& each : cases) {
        const auto expectAt = [&](Vec3 expected, const char* when) {
            EXPECT_LT((each.get(object->Place()) - expected).Length(), 0.001f) << &each - cases << when;
        };
        // The cases share one object, so each has to begin from the same placement.
        start();
        each.tween(object, each.way, each.goal, time, end);
        expectAt(each.atOnce, " at once");
        Frames(2);
        expectAt(each.middle, " in the middle");
        Frames(2);
        expectAt(each.end, " at the end");
        EXPECT_EQ(Told(), "end ");
    }
}

TEST_F(Tweens, UpdateFollowsAGoalThatMoves) {
    Move(object, Way::UPDATE, {.x = 40}, {.seconds = 4 * FRAME}, end);
    Frames(1);
    Move(object, Way::UPDATE, {.x = 50}, {.seconds = 4 * FRAME}, end);
    Frames(1);
    // The first frame goes 40 / 4 = 10. The second call starts anew from there, with (50 - 10) / 4
    // = 10 more, and replaces the first, so that the end is told once.
    EXPECT_EQ(object->Place().Position().x, 20);
    Frames(5);
    EXPECT_EQ(object->Place().Position().x, 50);
    EXPECT_EQ(Told(), "end ");
}

}    // namespace
