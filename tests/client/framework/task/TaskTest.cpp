/*
 * Runs coroutines as tasks and reads from a log what they did and in which frame. The steps of
 * Worker append words to the shared string told; tests start them with Run, move on with Frames
 * and compare what Told() hands over. Told() also empties the log, so a comparison covers just
 * what came since the one before. A first step runs inside the Run call itself, later ones in the
 * frames that follow.
 */
#include "client/framework/task/TaskMan.h"
#include "client/framework/task/TaskSync.h"
#include "engine/device/Clock.h"
#include "tests/engine/InWorld.h"

using namespace waitable_task;

namespace {

// Tells what its tasks do and how they end.
class Worker : public Component {
    COMPONENT(Worker, Component)

    struct Local {
        // Shows when the locals of a coroutine go: at its normal end, at an exception, or when a
        // waiting task is cancelled.
        ~Local() { told += "-local "; }
    };

public:
    Steps<Wait> Count(int steps) {
        for (int i = 1; i <= steps; ++i) {
            told += std::to_string(i) + " ";
            // Gives other tasks a turn but may go on in the same frame, unlike Wait, which puts
            // the next step off to a later one.
            co_yield Task<>::Yield();
        }
    }
    Steps<Wait> NextFrames(int frames) {
        Local local;
        for (int i = 0; i < frames; ++i) co_yield Task<>::Wait();
        told += "done ";
    }
    Steps<Wait> Fail() {
        Local local;
        co_yield Task<>::Wait();
        throw std::runtime_error("broken");
    }
    Steps<Wait> Seven() {
        Local local;
        co_yield Task<int>::Return(7);
        told += "never ";
    }
    Steps<Wait> Use(std::shared_ptr<TaskSemaphore> places, int frames) {
        co_yield places;
        // Must follow the wait above, which grants the place. The holder gives it back when the
        // coroutine ends or is dropped by a cancel.
        const auto place = TaskSemaphore::Hold(places);
        told += "in ";
        for (int i = 0; i < frames; ++i) co_yield Task<>::Wait();
    }
    Steps<Wait> After(std::vector<Task<>::Shared> tasks) {
        co_yield Task<>::WaitAll(tasks);
        told += "all ";
    }
};

STORED(Worker)

const std::string FAILURE = "(anonymous namespace)::Worker.task: broken ";    // in the log

struct Tasks : InWorld {
    Ref<Worker> worker = NewObject("worker")->Add<Worker>();
    Tasks() {
        Clock::Drive(DateTime(2026, 1, 1));
        TaskManComponent::Init();
    }
    ~Tasks() override { Clock::Release(); }
};

TEST_F(Tasks, FirstStepRunsInTheCallAndNextTasksFollow) {
    const auto quick = Task<>::Run(worker, worker->Count(0));
    EXPECT_EQ(quick->Status(), TaskStatus::RanToCompletion);
    // The task has ended inside Run, since Count(0) has nothing to wait for, so its follower runs
    // at once.
    quick->ContinueWith(ActionTask::Create([] { told += "next "; }));
    EXPECT_EQ(Told(), "next ");

    const auto slow = Task<>::Run(worker, worker->NextFrames(2));
    slow->ContinueWith(ActionTask::Create([] { told += "first "; }))->ContinueWith(ActionTask::Create([] { told += "second "; }));
    Frames(1);
    EXPECT_EQ(Told(), "");
    Frames(1);
    EXPECT_EQ(Told(), "done -local first second ");
}

TEST_F(Tasks, BudgetIsSharedRoundRobin) {
    Task<>::RunStatic(worker->Count(1000));    // would never end its frame without a budget
    // Throws away the step already made in the RunStatic call.
    Told();
    Frames(1);
    const auto steps = std::ranges::count(Told(), ' ');
    EXPECT_EQ(steps, 100);                     // 5 ms at 0.05 ms a step
    // The first task still has 899 steps left. Both now share one budget, so the sum stays at 100.
    Task<>::RunStatic(worker->Count(1000));
    Told();
    Frames(1);
    EXPECT_EQ(std::ranges::count(Told(), ' '), 100);
}

TEST_F(Tasks, EndsTellHowItWent) {
    const auto failing = Task<>::Run(worker, worker->Fail()), cancelled = Task<>::Run(worker, worker->NextFrames(9));
    const auto seven = Task<int>::Run(worker, worker->Seven());
    EXPECT_EQ(seven->Result, 7);
    EXPECT_EQ(seven->Status(), TaskStatus::RanToCompletion);
    // Cancels the follower that ContinueWith returns, not the task it would follow.
    cancelled->ContinueWith(ActionTask::Create([] { told += "never "; }))->Cancel();
    cancelled->Cancel();
    Frames(2);
    EXPECT_TRUE(failing->IsFaulted() && cancelled->IsCanceled());
    // Seven ends in Run, the cancelled one at Cancel, the failing one in a later frame, where its
    // local goes before the failure is logged.
    EXPECT_EQ(Told(), "-local -local -local " + FAILURE);
    // A thrown int carries no message, so the log can say no more than "unknown".
    EXPECT_TRUE(FuncTask<int>::Run([]() -> int { throw 1; })->IsFaulted());
    EXPECT_EQ(Told(), "task: unknown ");

    const auto orphan = Task<>::Run(worker, worker->NextFrames(3));
    Destroy(worker->Owner());
    Frames(3);
    EXPECT_TRUE(orphan->IsCanceled());
    EXPECT_EQ(Told(), "-local ");
}

TEST_F(Tasks, SemaphoreLetsInAsManyAsItHasPlaces) {
    const auto places = std::make_shared<TaskSemaphore>(2);
    std::vector<Task<>::Shared> users;
    for (int i = 0; i < 3; ++i) users.push_back(Task<>::Run(worker, worker->Use(places, 3)));
    users.push_back(Task<>::Run(worker, worker->Fail()));
    // WaitAll takes failed and cancelled tasks as ended too, else "all " would not come.
    Task<>::Run(worker, worker->After(users));
    Frames(1);
    EXPECT_EQ(Told(), "in in -local " + FAILURE);
    users[0]->Cancel();                        // gives its place back
    Frames(1);
    EXPECT_EQ(Told(), "in ");
    Frames(4);
    EXPECT_EQ(Told(), "all ");
}

}    // namespace
