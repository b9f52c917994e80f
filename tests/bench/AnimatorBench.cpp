/*
 * Measures a frame of a world with 100 animated cards, all sharing one parsed set of states.
 */
#include "engine/anim/Animator.h"
#include "tests/bench/Measure.h"

namespace {

// The paths must match the names of the children made below. The state loops, so the animators
// still have work after its one second.
constexpr char CARD[] = R"(<states><state name="go" seconds="1" loop="true">
    <part path="Plate"><key at="0" position="-64 0" alpha="0"/><key at="1" position="0 0" alpha="1" ease="easeOutBack"/></part>
    <part path="Mark"><key at="0" scale="1"/><key at="0.5" scale="1.5"/><key at="1" scale="1"/></part>
</state><on trigger="Exit" to="go"/></states>)";

MEASURE(HundredAnimators, 100us) {
    World world;
    const auto states = AnimatorStates::Parse(CARD);
    for (int i = 0; i < 100; ++i) {
        const auto card = NewObject("Card");
        NewObject("Plate", card);
        NewObject("Mark", card);
        card->Add<Animator>()->SetStates(states);
    }
    for (auto _ : state) world.Frame(1 / 60.);
}

}    // namespace
