#include "engine/anim/Tween.h"
#include "tests/engine/InWorld.h"

namespace {

struct Tweens : InWorld {
    Ref<Object> object = NewObject("object");
    Callback<float> value{object, [](float v) { told += std::to_string(int(v)) + " "; }};
    Callback<> end{object, [] { told += "end "; }};
};

TEST_F(Tweens, ReportsValuesThenItsEnd) {
    object->SetActive(false);    // runs all the same
    TweenValue(object, {.to = 4, .seconds = 4 * FRAME}, value, end);
    EXPECT_EQ(Told(), "");
    Frames(6);
    EXPECT_EQ(Told(), "1 2 3 4 end ");
    EXPECT_FALSE(HasTween(object));
}

TEST_F(Tweens, LoopsUntilStoppedInItsOwnReport) {
    int laps = 0;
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
    PauseTweens(object, false);
    Frames(1);
    EXPECT_EQ(Told(), "0 1 2 ");
    Destroy(object);
    Frames(2);
    EXPECT_EQ(Told(), "");
}

}    // namespace
