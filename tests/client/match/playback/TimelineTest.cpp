/*
 * Checks the two parts that move a match along in time: the scheduler, which runs tasks when their
 * time has come, and the solver, which carries the ball through flight, bounce and roll. The
 * scheduler writes one letter for each task that runs, so a single string shows the whole order.
 * The solver is given a position and a velocity and then stepped with UpdateDelta, in large or
 * small steps.
 */
#include "client/match/playback/TaskScheduler.h"
#include "client/match/playback/common/ParabolaSolver.h"

using match::ball_physics::ParabolaSolver;
using match::playback::TaskScheduler;
using enum match::playback::TaskScheduler::Next;

TEST(TaskScheduler, TimeThenPriorityThenOrder) {
    TaskScheduler scheduler;
    std::string ran;
    const auto add = [&](double time, int priority, const char* name, const void* owner = nullptr) {
        return scheduler.AddTask(time, priority, owner, [&ran, name] { ran += name; });
    };
    const int player = 0;
    add(1, 0, "b");
    add(1, 0, "c");
    add(1, -1, "a");
    add(2, 0, "later");
    add(1, 0, "never", &player);
    const auto taken = add(1, 0, "taken");
    scheduler.SubTask(taken);
    // Cancels by owner, so only "never" goes; the tasks without an owner stay.
    scheduler.CancelTaskesOnOrAfter(0, &player);
    // Runs first, at 0.5, and its exception must not stop the tasks after it.
    scheduler.AddTask(0.5, 0, nullptr, [] { throw std::runtime_error("a task that fails"); });
    scheduler.AddTask(1, 0, nullptr, [&ran, tries = 0]() mutable {
        ran += "?";
        // Runs three times. Each repeat goes behind everything else due at that time, even behind
        // the task with priority 5.
        return ++tries < 3 ? AGAIN_LAST : DONE;
    });
    scheduler.AddTask(1, 5, nullptr, [&] { add(0, 0, "!"); });    // in the past: at once
    scheduler.Update(1);
    // a has the lowest priority number, b and c follow as they were added. Then comes the first
    // "?", the "!" added for time 0, and the two repeats of "?".
    EXPECT_EQ(ran, "abc?!??");
    scheduler.Update(2);
    EXPECT_EQ(ran, "abc?!??later");
}

TEST(ParabolaSolver, FliesBouncesRollsAndRests) {
    ParabolaSolver ball;
    ball.SetTransform({0, 0.11F, 0}, {});
    ball.SetVelocity({0, 10, 0});
    ball.UpdateDelta(0.6725);
    EXPECT_NEAR(ball.Velocity().y, 0, 0.01);
    // Long enough to come down from the top of the flight and bounce once.
    ball.UpdateDelta(0.95);
    EXPECT_TRUE(ball.Bounded());
    EXPECT_NEAR(ball.BoundedSpeedMagnitude(), 5.5, 0.05);
    ball.UpdateDelta(0.1);
    EXPECT_EQ(ball.Rot(), engine::Quaternion()) << "who bounces on the spot doesn't turn, nor shrink";
    ball.UpdateDelta(10);
    EXPECT_EQ(ball.Velocity(), engine::Vec3());
    EXPECT_FLOAT_EQ(ball.Pos().y, 0.11F);
}

// As the match AI rolls it: a hair above the ground in each frame.
TEST(ParabolaSolver, ARollingBallDoesNotBounce) {
    ParabolaSolver ball;
    // 2.2, 0.3 and 0.014 mm above the resting height of 0.11. Gravity closes such a gap within a
    // frame, which mustn't be taken for a bounce.
    for (float height : {0.1122F, 0.1103F, 0.1100139F}) {
        ball.SetTransform({0, height, 0}, {});
        ball.SetVelocity({14, 0, 0});
        for (int i = 0; i < 2; ++i) {
            ball.UpdateDelta(1 / 60.0);
            EXPECT_FALSE(ball.Bounded()) << height;
        }
    }
}

TEST(ParabolaSolver, ArrivesInTimeHoweverOftenItIsAsked) {
    const engine::Vec3 from{-10, 0.11F, 3}, to{12, 1.8F, -6};
    // One large step or sixty small ones have to end at the same place, so playback doesn't depend
    // on the frame rate.
    for (int steps : {1, 7, 60}) {
        ParabolaSolver ball;
        ball.SetTransform(from, {});
        ball.SetVelocity(ParabolaSolver::CalcMovingVelocityOnTime(from, to, 1.4));
        for (int i = 0; i < steps; ++i) ball.UpdateDelta(1.4 / steps);
        EXPECT_LT((ball.Pos() - to).Length(), 0.001F) << steps;
    }
    ParabolaSolver ball;
    ball.SetTransform({0, 0.11F, 0}, {});
    ball.SetVelocity(ParabolaSolver::CalcRollingVelocityOnTime({}, {1, 0, 0}, 1));
    ball.UpdateDelta(2);                           // too short a way for that time: it stops beyond
    EXPECT_NEAR(ball.Pos().x, 1.444, 0.001);
}
