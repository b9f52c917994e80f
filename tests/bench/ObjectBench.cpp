/*
 * Measures what a frame costs the object system with many updates, waiting routines, stepping
 * routines or idle objects, and what copying a small tree costs. Ticker supplies the updates and
 * Sleeper the routines; the setup stays outside the loops, so only frames or copies are timed.
 */
#include "tests/bench/Measure.h"

namespace {

constexpr double FRAME = 1 / 60.;

class Ticker : public Component {
    COMPONENT(Ticker, Component)

    Ref<Object> _other;
    int _ticks = 0;

    void OnUpdate() override { ++_ticks; }
};

class Sleeper : public Component {
    COMPONENT(Sleeper, Component)

public:
    // 1e9 seconds are over 31 years, so none of these routines comes due while frames are
    // measured.
    Routine Sleep() { co_await Seconds(1e9); }
    // Goes on by one step per frame and never ends, so the number of routines stays the same in
    // all rounds.
    Routine Count() { for (;;) co_await NextFrame; }
};

STORED(Ticker, _other)
STORED(Sleeper)

MEASURE(FrameWith10000Updates, 0.05ms) {
    World world;
    for (int i = 0; i < 10'000; ++i) NewObject("ticker")->Add<Ticker>();
    for (auto _ : state) world.Frame(FRAME);
}

MEASURE(FrameWith20000WaitingRoutines, 0.01ms) {
    World world;
    const auto sleeper = NewObject("sleeper")->Add<Sleeper>();
    for (int i = 0; i < 20'000; ++i) sleeper->Start(sleeper->Sleep());
    for (auto _ : state) world.Frame(FRAME);
}

MEASURE(FrameWith10000SteppingRoutines, 0.12ms) {
    World world;
    const auto sleeper = NewObject("sleeper")->Add<Sleeper>();
    for (int i = 0; i < 10'000; ++i) sleeper->Start(sleeper->Count());
    for (auto _ : state) world.Frame(FRAME);
}

MEASURE(FrameWith50000IdleObjects, 1us) {
    World world;
    // Sleeper has no OnUpdate and no routine is started here, so these objects ask nothing of a
    // frame.
    for (int i = 0; i < 50'000; ++i) NewObject("idle")->Add<Sleeper>();
    for (auto _ : state) world.Frame(FRAME);
}

MEASURE(CopyTreeOf5Objects, 0.7us) {
    Object tree("tree");
    // The root and four leaves make the five objects; only the leaves carry a component.
    for (int i = 0; i < 4; ++i) tree.Attach(std::make_unique<Object>("leaf"))->Add<Ticker>();
    for (auto _ : state) tree.Copy();
}

}    // namespace
