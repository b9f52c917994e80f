/*
 * Checks three helpers for work that spans several frames: step routines advanced by hand, sets of
 * tasks awaited together, and callbacks for destroyed components. The first needs no world, as the
 * test itself calls Advance() until nothing is left. The others run in a world whose frames move
 * time on. What happens is written to one shared log and compared there.
 */
#include "client/framework/task/FakeStepTask.h"
#include "client/framework/task/OnDestroyMan.h"
#include "client/framework/task/TaskSet.h"
#include "tests/engine/InWorld.h"

namespace {

using Qm::FakeStepTask;

FakeStepTask::Task steps(std::string name, int count) {
    while (count--) {
        told += name;
        co_yield {};
    }
}

// First() makes this routine wait until the inner one has ended, so ">" may only come after the
// last step.
FakeStepTask::Task around(std::string name) {
    told += "<";
    co_yield FakeStepTask::First(steps(name, 3));
    told += ">";
}

TEST(FakeStepTask, RoutinesGoTogetherAndWaitForThoseTheyStart) {
    FakeStepTask group;
    EXPECT_FALSE(group.Advance());
    group.StartTask(around("a"));
    group.StartTask(steps("b", 2));
    // StartTask() runs a routine up to its first pause at once, so both have told one step
    // already. That leaves two of the three a and one of the two b.
    EXPECT_EQ(Told(), "<ab");
    while (group.Advance()) {}
    const std::string rest = Told();
    EXPECT_EQ(std::ranges::count(rest, 'a'), 2);
    EXPECT_EQ(std::ranges::count(rest, 'b'), 1);
    EXPECT_LT(rest.rfind('a'), rest.find('>'));
}

struct TaskSetTest : InWorld {};

Routine waitFor(double seconds) { co_await Seconds(seconds); }

// The tasks belong to the given owner, while this routine runs on another component and can
// outlive them.
Routine waitForAll(Ref<Component> owner) {
    Qm::TaskSet all(owner);
    for (double seconds : {0.5, 0.1, 0.3}) all.StartTask(waitFor(seconds));
    co_await all.Wait();
    told += "done";
}

TEST_F(TaskSetTest, WaitsForTheSlowestAndNotForThoseThatWereCutOff) {
    const auto screen = NewObject("Screen")->Add<Component>(), other = NewObject("Other")->Add<Component>();
    other->Start(waitForAll(screen));
    // 25 frames are shorter than the slowest wait of 0.5 seconds. Ten more are enough, which they
    // wouldn't be if the waits of 0.9 seconds in all ran one after another.
    Frames(25);
    EXPECT_EQ(Told(), "");
    Frames(10);
    EXPECT_EQ(Told(), "done");
    other->Start(waitForAll(screen));
    Frames(2);
    // Switching the owner off cuts its tasks short. Whoever waits for them must go on and not
    // hang.
    screen->Owner()->SetActive(false);
    Frames(2);
    EXPECT_EQ(Told(), "done");
}

TEST_F(TaskSetTest, ComponentsThatAreGoneAreCleanedUpAfterOnce) {
    namespace OnDestroyMan = ondestroyman::OnDestroyMan;
    const auto stays = NewObject("Stays")->Add<Component>(), goes = NewObject("Goes")->Add<Component>();
    OnDestroyMan::AddOnDestroy(stays, [] { told += "wrong"; });
    OnDestroyMan::AddOnDestroy(goes, [] { told += "replaced"; });
    // A component has one callback, so this replaces the one before. The second kick below must
    // not run it again.
    OnDestroyMan::AddOnDestroy(goes, [] { told += "gone"; });
    Destroy(goes->Owner());
    Frames(1);
    OnDestroyMan::KickOnDestroy();
    OnDestroyMan::KickOnDestroy();
    Frames(3);
    EXPECT_EQ(Told(), "gone");
    // This component still exists, so its callback is taken off by hand and can't go off in a
    // later test.
    OnDestroyMan::SubOnDestroy(stays);
}

}    // namespace
