// Hooks, routines and steps.
#include "engine/anim/Tween.h"
#include "engine/scene/Scene.h"
#include "tests/engine/InWorld.h"

#include <random>

namespace {

// Tells its hooks, and routines that tell how they end.
class Actor : public Component {
    COMPONENT(Actor, Component)

    std::string _name;    // read by the locals of its routines, so that a late end is found by the sanitizer

    void tell(std::string_view what) { told += _name + std::string(what) + " "; }
    // A parent can switch its child off here before the child's own hooks have run.
    void OnCreated() override { tell("+created"); if (SwitchOff) SwitchOff->SetActive(false); }
    void OnStart() override { tell("+start"); }
    void OnDisabled() override { tell("-disabled"); }
    void OnDestroyed() override { tell("-destroyed"); }

public:
    Ref<Object> SwitchOff;
    Running Own;
    Routine Kept;
    Steps<int> Driven;
    int Ticks = 0;

    // Lives in the frame of a routine and tells when that frame ends, by finishing, failing or
    // being cut off. It reads the actor's name, so the frame has to end before the actor is freed.
    struct Local {
        Actor* actor;
        ~Local() { actor->tell("-local"); }
    };

    ~Actor() override { if (!_name.empty()) tell("-freed"); }
    void SetName(std::string name) { _name = std::move(name); }

    // The first step stops at the wait with Ticks unchanged, and each later step adds one. Ticks
    // is therefore the number of times the routine was resumed.
    Routine Count() {
        Local local{this};
        for (;; ++Ticks) co_await NextFrame;
    }
    Answer<int> Work(double seconds) {
        Local local{this};
        co_await Seconds(seconds);
        co_return 7;
    }
    // The wait is far longer than the tests run, so an answer can only come from the other actor's
    // end. It is 0 then, not the 7 of a finished Work.
    Routine Await(Ref<Actor> other) {
        Local local{this};
        const int result = co_await other->Work(1000);
        tell("=" + std::to_string(result));
        co_await NextFrame;
        tell("+on");
    }
    Routine Fail(Ref<Object> none) {
        Local local{this};
        co_await NextFrame;
        none->SetActive(true);
    }
    Routine AwaitFailing() {
        co_await Fail(nullptr);
        tell("+on");
    }
    Steps<int> Load(Ref<Object> none) {
        Local local{this};
        for (int part = 1; part < 3; ++part) co_yield part;
        none->SetActive(true);
    }
    // Must be run as Driven. The Advance inside reaches the steps that are already running and
    // answers true without entering them again. Emptying Driven does not stop the code at once: it
    // runs on to the co_yield and ends there.
    Steps<int> DropItself() {
        Local local{this};
        if (Driven.Advance()) tell("+still");
        Driven = {};
        tell("+after");
        co_yield 0;
        tell("+never");
    }
    // Applies how in the middle of a step, then shows how far the code still gets: +after before
    // the next wait, +on only if it survives that wait.
    Routine EndItself(std::function<void(Actor&)> how) {
        Local local{this};
        co_await NextFrame;
        how(*this);
        tell("+after");
        co_await Work(0);
        tell("+on");
    }
};

// A copied object gets these fields, and SwitchOff then points to the child in the copy rather
// than to the one in the blueprint.
STORED(Actor, _name, SwitchOff)

// Switches another object on while everybody is updated.
class Switch : public Component {
    COMPONENT(Switch, Component)
    void OnUpdate() override { Other->SetActive(true); }

public:
    Ref<Object> Other;
};
STORED(Switch)

struct Core : InWorld {
    // The actor gets its name before its object joins the world, so that the hooks set off by
    // Attach can already tell it.
    Ref<Actor> Add(std::string name, Ref<Object> parent = nullptr) {
        auto object = std::make_unique<Object>(name);
        object->Add<Actor>()->SetName(name);
        return (parent ? parent : world.Top())->Attach(std::move(object))->Get<Actor>();
    }
};

TEST_F(Core, WhoIsSwitchedOffBeforeItsStartStartsLater) {
    const auto late = Add("late");
    late->Owner()->SetActive(false);
    NewObject("switch")->Add<Switch>()->Other = late->Owner();
    Frames(2);
    EXPECT_EQ(Told(), "late+created late-disabled late+start ");
}

TEST_F(Core, HooksFollowTheSwitches) {
    Object blueprint("top");
    blueprint.Add<Actor>()->SetName("top");
    auto child = blueprint.Attach(std::make_unique<Object>("child"));
    child->Add<Actor>()->SetName("child");
    blueprint.Get<Actor>()->SwitchOff = child;
    EXPECT_EQ(Told(), "");                                        // no hooks in a blueprint

    auto top = world.Top()->Attach(blueprint.Copy());
    EXPECT_EQ(Told(), "top+created ");                            // the child was switched off in time
    Frames(2);
    EXPECT_EQ(Told(), "top+start ");

    Ref<Actor> actor = top->Get<Actor>();
    // Destroy takes the object out of the tree at once, but the hooks and the freeing wait for the
    // frame; until then references to it still hold.
    Destroy(top);
    EXPECT_TRUE(actor && world.Top()->Children().empty());
    Frames(1);
    // The child was switched off before it was created, so it has no hooks to tell and is merely
    // freed.
    EXPECT_EQ(Told(), "top-disabled top-destroyed child-freed top-freed ");
    EXPECT_FALSE(actor);
    EXPECT_FALSE(actor == Add("next"));                           // its place is taken, it still reads none
    EXPECT_THROW(actor->SetName(""), Missing);
}

Routine ZeroSeconds(Ref<Actor>) { co_await Seconds(0); }
Routine ThreeFrames(Ref<Actor>) { co_await Seconds(3 * FRAME); }
Routine TrueAlready(Ref<Actor>) { co_await Until([] { return true; }); }
Routine TrueLater(Ref<Actor> a) { co_await Until([a] { return a->Ticks == 2; }); }
Routine TwoInARow(Ref<Actor> a) { if (co_await a->Work(0) == 7) co_await a->Work(0); }
Routine OneStarted(Ref<Actor> a) { co_await a->Start(a->Work(2 * FRAME)); }

TEST_F(Core, WaitsTakeTheirFrames) {
    // The numbers are frames until the routine is over. Zero seconds still take a frame, a
    // condition that already holds takes none, and two waits in a row take one each. As FRAME adds
    // up without rounding, three of them are over in exactly the third frame.
    const std::pair<Routine (*)(Ref<Actor>), int> cases[] = {
        {ZeroSeconds, 1}, {ThreeFrames, 3}, {TrueAlready, 0}, {TrueLater, 2}, {TwoInARow, 2}, {OneStarted, 2}};
    for (auto& [make, expected] : cases) {
        auto actor = Add("a");
        actor->Start(actor->Count());
        const Running running = actor->Start(make(actor));
        int frames = 0;
        // The limit of 9 keeps a routine that never ends from hanging the test.
        for (; running && frames < 9; ++frames) Frames(1);
        EXPECT_EQ(frames, expected) << "case " << &make - &cases[0].first;
    }
}

// A coroutine frame copies values, but of a reference it keeps only the reference, which may
// outlive a temporary string at the first wait. String references are refused for that; the
// leading Actor reference passes, as it is the component whose method is called.
static_assert(KEEPS_ARGUMENTS<const Actor&, std::string> && KEEPS_ARGUMENTS<std::string>);
static_assert(!KEEPS_ARGUMENTS<Actor&, const std::string&> && !KEEPS_ARGUMENTS<const std::string&>);

TEST_F(Core, RoutineEndsWithItsHostAfterTheDisabledHook) {
    auto parent = Add("parent"), host = Add("host", parent->Owner()), other = Add("other");
    other->Owner()->SetActive(false);
    Running running = host->Start(other->Count());                // of an inactive component, on an active one
    Frames(3);
    EXPECT_EQ(other->Ticks, 3);
    EXPECT_FALSE(other->Start(host->Count()));                    // the other way round it's refused
    Told();

    parent->Owner()->SetActive(false);
    // Switching the parent off reaches the host too. The routine ends after both hooks, although
    // the component it was made from is a third one.
    EXPECT_EQ(Told(), "parent-disabled host-disabled other-local ");
    parent->Owner()->SetActive(true);
    Frames(1);
    EXPECT_FALSE(running);
    // Switching on again does not bring the routine back, so the ticks stay at 3.
    EXPECT_EQ(other->Ticks, 3);
}

TEST_F(Core, RoutineEndsBeforeItsComponentAndTheAwaitingOneGoesOn) {
    auto waiting = Add("waiting"), worker = Add("worker");
    waiting->Start(waiting->Await(worker));
    waiting->Kept = worker->Count();                              // made, never started
    Frames(2);
    Told();

    Destroy(worker);
    Frames(1);
    // The local goes between the two hooks: the routine has ended by the time OnDestroyed runs,
    // while the component can still be read.
    EXPECT_EQ(Told(), "worker-disabled worker-local worker-destroyed worker-freed ");
    // The kept routine belongs to the destroyed worker, so it is refused even though the waiting
    // actor is alive.
    EXPECT_FALSE(waiting->Start(std::move(waiting->Kept)));
    Frames(1);
    EXPECT_EQ(Told(), "waiting=0 ");
    Frames(1);
    EXPECT_EQ(Told(), "waiting+on waiting-local ");
}

TEST_F(Core, StoppedRoutineGoesOnWhereItStoodOrEnds) {
    auto actor = Add("a");
    Running running = actor->Start(actor->Count());
    Frames(2);
    // Stop hands the routine over with its frame intact. As long as it is kept and not started,
    // nothing moves it on and nothing in it ends.
    Routine kept = running.Stop();
    Frames(2);
    EXPECT_EQ(actor->Ticks, 2);
    EXPECT_FALSE(running);

    running = actor->Start(std::move(kept));                      // a step at once, then one a frame
    EXPECT_EQ(actor->Ticks, 3);
    // Starting again makes a step at once, from 3 to 4, and the frame makes it 5.
    actor->Start(running.Stop());
    Frames(1);
    EXPECT_EQ(actor->Ticks, 5);
    Told();
    // Nobody takes the routine that Stop returns, so it is destroyed right here and its local
    // tells.
    running.Stop();
    EXPECT_EQ(Told(), "a-local ");
}

TEST_F(Core, RoutineThatEndsItselfRunsToItsNextWait) {
    // A routine that is stopped or switched off by itself ends at the wait for Work without
    // entering it, hence one local. Destroy waits until later in the frame, so Work has begun and
    // two locals go. Started again, the routine passes the wait; kept, it stays there and nothing
    // more is told.
    const std::pair<const char*, std::function<void(Actor&)>> cases[] = {
        {"a+after a-local ", [](Actor& a) { a.Own.Stop(); }},
        {"a-disabled a+after a-local ", [](Actor& a) { a.Owner()->SetActive(false); }},
        {"a+after a-disabled a-local a-local a-destroyed a-freed ", [](Actor& a) { Destroy(a.Owner()); }},
        {"a+after a-local a+on a-local ", [](Actor& a) { a.Own = a.Start(a.Own.Stop()); }},
        {"a+after ", [](Actor& a) { a.Kept = a.Own.Stop(); }},
    };
    for (auto& [expected, how] : cases) {
        auto actor = Add("a");
        Frames(1);
        actor->Own = actor->Start(actor->EndItself(how));
        Told();
        Frames(4);
        EXPECT_EQ(Told(), expected);
        Destroy(actor);
        Frames(1);
    }
}

TEST_F(Core, ErrorEndsOneRoutineAndIsLogged) {
    auto actor = Add("a");
    actor->Start(actor->AwaitFailing());
    Told();
    Frames(1);
    // The local goes first, as the error leaves the routine. The log then names the failed routine
    // and the one awaiting it, which goes on as if nothing had failed.
    EXPECT_EQ(Told(), "a+start a-local Routine (anonymous namespace)::Actor::Fail(Ref<Object>) in "
                      "Routine (anonymous namespace)::Actor::AwaitFailing(): engine::Object is missing a+on ");
}

TEST_F(Core, StepsWaitForTheirDriverAndEndBeforeTheirComponent) {
    auto actor = Add("a");
    Steps<int> failing = actor->Load(nullptr), dropped = actor->Load(nullptr), cutOff = actor->Load(nullptr);
    Frames(1);
    Told();
    while (failing.Advance()) told += std::to_string(failing.Value());
    // Load gives 1 and 2 and fails in the third step. Unlike the error of a routine, this one is
    // not logged but kept for whoever drives the steps, to be asked for with Error.
    EXPECT_EQ(Told(), "12a-local ");
    EXPECT_FALSE(failing.Advance());
    EXPECT_THROW(std::rethrow_exception(failing.Error()), Missing);

    EXPECT_TRUE(dropped.Advance() && cutOff.Advance());
    dropped = {};
    EXPECT_EQ(Told(), "a-local ");
    actor->Driven = actor->DropItself();
    EXPECT_FALSE(actor->Driven.Advance());
    EXPECT_EQ(Told(), "a+still a+after a-local ");
    Destroy(actor->Owner());
    Frames(1);
    // The test still holds cutOff, yet its local goes before the component does. What is left in
    // hand is empty: no further step, value 0 and no error.
    EXPECT_EQ(Told(), "a-disabled a-local a-destroyed a-freed ");
    EXPECT_FALSE(cutOff.Advance() || cutOff.Value() || cutOff.Error());
}

TEST_F(Core, RunningCodeOutlivesItsComponentToTheNextWait) {
    // DestroyNow runs both hooks inside the call, while the routine is still in the middle of its
    // step. The actor is freed only after the routine has reached its next wait and dropped its
    // local, so +after can still read the name.
    const std::pair<const char*, std::function<void(Actor&)>> cases[] = {
        {"a-disabled a-destroyed a+after a-local ", [](Actor& a) { DestroyNow(a.Owner()); }},
        {"a-disabled a-destroyed a+after a-local ", [](Actor& a) { DestroyNow(Ref<Component>(&a)); }},
    };
    for (auto& [expected, how] : cases) {
        auto actor = Add("a");
        Frames(1);
        actor->Start(actor->EndItself(how));
        Told();
        world.Frame(FRAME);
        EXPECT_EQ(Told(), std::string(expected) + "a-freed ");
    }
}

class Rescuer : public Component {
    COMPONENT(Rescuer, Component)
    void OnDestroyed() override { Rescued->SetParent(World::Top(), Keep::WORLD); }
public:
    Ref<Object> Rescued;
};

STORED(Rescuer)

TEST_F(Core, LastHookMayTakeOthersOutOfTheDyingTree) {
    // The first child comes before the row, so its last hook moves the row to the top of the world
    // before the row's own turn to be destroyed.
    const auto popup = NewObject("popup"), first = NewObject("first", popup), row = NewObject("row", popup);
    first->Add<Rescuer>()->Rescued = row;
    const auto actor = row->Add<Actor>();
    actor->SetName("row");
    Destroy(popup);
    Frames(1);
    // The actor joins an object that is already in the world, so it is created before SetName and
    // tells no name. There is no row-destroyed: it was disabled with the popup and then rescued.
    EXPECT_EQ(Told(), "+created row+start row-disabled ");
    EXPECT_TRUE(actor && actor->IsRunning() && !first);
}

class Waiter : public Component {
    COMPONENT(Waiter, Component)
    int StartOrder() const override { return Order; }
    void OnStart() override { told += "start" + std::to_string(Order) + " "; }
    void OnLateUpdate() override { if (Late) told += "late "; }
public:
    int Order = 0;
    bool Late = false;
    Routine GameTime() { co_await Seconds(2 * FRAME); told += "game "; }
    Routine RealTime() { co_await RealSeconds(2 * FRAME); told += "real "; }
    Routine AfterLayout() { co_await EndOfFrame; told += "end "; }
    Routine Make() { co_await NextFrame; Owner()->Add<Waiter>()->Order = 7; told += "made "; }
};

STORED(Waiter)

TEST_F(Core, FrameKeepsItsOrderAndItsClocks) {
    auto object = NewObject("waiter");
    // Added in the order 2, 0, 1 and started in the order that StartOrder gives.
    for (int order : {2, 0, 1}) object->Add<Waiter>()->Order = order;
    Frames(1);
    EXPECT_EQ(Told(), "start0 start1 start2 ");

    auto waiter = object->Get<Waiter>();
    waiter->Late = true;
    World::SetTimeScale(0.5);
    waiter->Start(waiter->GameTime());
    waiter->Start(waiter->RealTime());
    waiter->Start(waiter->AfterLayout());
    World::Post([] { told += "posted "; });
    Frames(4);
    // At half speed two frames of game time take four real ones. So the first frame tells posted,
    // late and end, the second real and late, the third late, and the fourth game and late.
    EXPECT_EQ(Told(), "posted late end real late late game late ");

    waiter->Start(waiter->Make());
    waiter->Start(waiter->AfterLayout());
    Frames(1);
    EXPECT_EQ(Told(), "made late start7 end ");    // nothing is seen before it has started
}

TEST_F(Core, ParentsSiblingsAndSearches) {
    auto a = NewObject("a"), b = NewObject("b"), deep = NewObject("deep", NewObject("child", a));
    EXPECT_EQ(FindObject("deep"), deep);
    // A leading slash asks for a topmost object, and deep is not one.
    EXPECT_FALSE(FindObject("/deep"));
    EXPECT_EQ(FindObject("/b"), b);
    EXPECT_EQ(deep->Topmost(), a);
    EXPECT_EQ(a->FindBelow("deep"), deep);
    EXPECT_THROW(a->SetParent(deep, Keep::LOCAL), std::invalid_argument);

    b->Place().SetPosition({10, 20, 0});
    b->Place().SetScale({2, 2, 1});
    deep->Place().SetPosition({1, 2, 0});
    // Its place is worked out anew below b, which is moved and scaled by two, so that it stays at
    // (1, 2) in the world.
    deep->SetParent(b, Keep::WORLD);
    EXPECT_EQ(deep->Place().WorldPosition(), Vec3(1, 2, 0));
    // It is already a child of b, and giving it the same parent again must not list it twice.
    deep->SetParent(b, Keep::LOCAL);
    EXPECT_EQ(b->Children().size(), 1);
    NewObject("late", b)->SetSiblingIndex(0);
    EXPECT_EQ(deep->SiblingIndex(), 1);
    b->SetActive(false);
    EXPECT_FALSE(FindObject("deep"));
}

// Lives at random: starts, awaits, drives, stops, calls, hides and destroys others and itself. The sanitizer is the
// judge, and the count of locals, which must all be gone before the component is.
class Chaos : public Component {
    COMPONENT(Chaos, Component)

    struct Local {
        Chaos& chaos;
        explicit Local(Chaos& c) : chaos(c) { ++c._locals; }
        // One time in four the end of a local acts too, so that things are also started and
        // destroyed while routines are being torn down.
        ~Local() { --chaos._locals; if (Dice(4) == 0) chaos.act(); }
    };

    int _locals = 0;
    Running _running;
    Routine _kept;
    Steps<int> _steps;

    void OnCreated() override { All.push_back(this); }
    void OnDisabled() override { act(); }
    void OnDestroyed() override { act(); }

    void act() {
        Chaos* other = Any();
        if (!other || !other->Owner()) return;
        // The numbers 19 to 23 also fall to the default, so that starting new routines is the
        // likeliest choice.
        switch (Dice(24)) {
            case 0: Destroy(other->Owner()); break;
            case 1: Destroy(Ref<Component>(other)); break;
            case 2: other->Owner()->SetActive(Dice(2)); break;
            case 3: other->_running.Stop(); break;
            case 4: other->_kept = other->_running.Stop(); break;
            case 5: if (IsRunning()) other->_running = Start(std::move(other->_kept)); break;
            case 6: other->_kept = Live(3); break;
            // The routine is made from this component but kept by the other one, so either may be
            // destroyed first.
            case 7: other->_steps = Walk(); break;
            case 8: other->_steps.Advance(); break;
            case 9: Called.Add({other, &Chaos::onCalled}); break;
            case 10: Called.Remove({other, &Chaos::onCalled}); break;
            case 11: Called(Dice(12)); break;
            case 12: DestroyNow(other->Owner()); break;
            case 13: DestroyNow(Ref<Component>(other)); break;
            case 14: move(other->Owner()); break;
            case 15: if (Dice(4) == 0) Scene::Unload("chaos"); break;
            case 16: KeepOverScenes(other->Owner()); break;
            case 17: TweenValue(other->Owner(), {.seconds = Dice(3) * FRAME}, {other, &Chaos::onTweened}); break;
            case 18: StopTweens(other->Owner()); break;
            default: if (other->IsRunning()) other->_running = other->Start(Live(3));
        }
    }

    void move(Ref<Object> object) {
        Chaos* parent = Any();
        if (!parent || !parent->Owner()) return;
        // An object must not be moved below itself, for which SetParent throws; such a move is
        // given up before.
        for (auto above = parent->Owner(); above; above = above->Parent())
            if (above == object) return;
        object->SetParent(parent->Owner(), Dice(2) ? Keep::WORLD : Keep::LOCAL);
    }

    // Only those with exactly the chosen number of locals react, so that one call does not set off
    // everybody.
    void onCalled(int chosen) { if (chosen == _locals) act(); }
    void onTweened(float) { act(); }

    Steps<int> Walk() {
        Local local(*this);
        for (;; act()) co_yield _locals;
    }

public:
    // Starts from the generator's default seed, so its numbers are the same in each run of the
    // program.
    static inline std::mt19937 Random;
    static inline Event<int> Called;
    static inline std::vector<Ref<Chaos>> All;
    static int Dice(int sides) { return int(Random() % sides); }
    // Gives null for an empty list, and also for an entry whose component is gone but has not been
    // swept out yet.
    static Chaos* Any() { return All.empty() ? nullptr : All[Dice(int(All.size()))].Get(); }

    ~Chaos() override { EXPECT_EQ(_locals, 0); }

    Answer<int> Live(int depth) {
        Local local(*this);
        for (int i = Dice(5); i > 0; --i) {
            act();
            // Picked only after act, which may have destroyed any of them.
            Ref<Chaos> other = Any();
            if (Dice(8) == 0) co_await EndOfFrame;
            else if (depth == 0 || !other) co_await Seconds(Dice(3) * FRAME);
            else if (Dice(3)) co_await other->Live(depth - 1);
            else if (Dice(2)) co_await other->_running;
            else co_await std::move(other->_kept);
        }
        co_return 1;
    }
};

STORED(Chaos)

TEST_F(Core, NothingOutlivesItsComponent) {
    for (int round = 0; round < 5000; ++round) {
        if (round % 100 == 0) for (auto object : world.Top()->Children()) DestroyNow(object);
        std::erase_if(Chaos::All, [](auto chaos) { return !chaos; });
        while (Chaos::All.size() < 12) {
            Chaos* parent = Chaos::Dice(2) ? Chaos::Any() : nullptr;
            if (parent && !parent->Owner()) parent = nullptr;
            // The scene may have been unloaded by a random act, so it is put back before an object
            // can go into it.
            if (!Scene::IsLoaded("chaos")) Scene::Add("chaos", std::make_unique<Object>(""));
            auto top = Chaos::Dice(2) ? world.Top() : world.Top()->Find("chaos");
            auto object = (parent ? parent->Owner() : top)->Attach(std::make_unique<Object>("one"));
            auto chaos = object->Add<Chaos>();
            // Below a switched-off object OnCreated has not run, so the new one has not listed
            // itself. It is listed by hand, which also lets the loop reach its 12.
            if (!chaos->IsRunning()) Destroy(object), Chaos::All.push_back(chaos);
            else chaos->Start(chaos->Live(3));
        }
        Frames(1);
    }
}

}    // namespace
