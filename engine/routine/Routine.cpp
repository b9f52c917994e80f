#include "engine/object/Lists.h"
#include "engine/object/Log.h"
#include "engine/object/World.h"
#include "engine/routine/CountRoutines.h"

namespace engine {

static int count = 0;
int CountRoutines() { return count; }

Routine::Routine(RoutineState* state) : _state(state) {}
RoutineState* Routine::State() const { return _state.Get(); }

Routine::~Routine() {
    if (RoutineState* state = State()) state->drop();
}

Running::Running(RoutineState* state) : _state(state) {}
Running::operator bool() const { return _state && _state->_host; }

Running::Stopped Running::Stop() {
    if (!*this) return {};
    auto& routines = std::exchange(_state->_host, nullptr)->_routines;
    const auto found = std::ranges::find(routines, _state.Get(), &Routine::State);
    Stopped stopped{std::move(*found)};
    routines.erase(found);
    return stopped;
}

Routine Until(std::function<bool()> condition) {
    while (!condition()) co_await NextFrame;
}

RoutineState::RoutineState(std::coroutine_handle<> code, const Component* self) : _code(code) {
    ++count;
    if (self) AddToLiving(self->_members, Ref(this), [](auto member) { return !member; });
}

void RoutineState::unhandled_exception() {
    std::string where = _function;
    for (auto* outer = _outer.Get(); outer; outer = outer->_outer.Get())
        where += std::string(" in ") + outer->_function;
    LogError({}, where);
}

std::suspend_always RoutineState::sleep(By clock, double seconds) {
    const double now = clock == By::GAME_TIME ? World::Time() : clock == By::REAL_TIME ? World::RealTime() : 0;
    _wakeClock = clock;
    _wakeTime = now + seconds;
    return {};
}

// Looked at in the next frame, or at the end of this one.
void RoutineState::wake() {
    World& world = *World::current;
    auto& waiting = _wakeClock == By::GAME_TIME ? world._byGameTime
                  : _wakeClock == By::REAL_TIME ? world._byRealTime : world._forEndOfFrame;
    waiting.next.push_back({_wakeTime, this, _steps});
}

// Goes on to the next wait: into the routines it awaits, and on in those whose awaited one has ended. A routine may stop
// itself, switch off its host or destroy it at any point; its code then runs on to its next wait, and ends there.
void RoutineState::step() {
    ++_steps;
    _stepping = true;
    RoutineState* current = this;
    bool waits = false;
    while (_host && current && !waits) {
        while (auto* inner = current->_inner.Get()) current = inner;
        current->_stepping = true;
        const AtWork atWork(_host, current->_function);
        current->_code.resume();
        current->_stepping = current == this;
        if (current->_dropped && current != this) {    // whoever awaited it goes on in the next frame
            current->end();
            waits = true;
        } else if (current->_code.done()) {
            current = current->_outer.Get();
            if (current) current->_inner = {};
        } else if (!current->_inner) {
            waits = true;
            _wakeClock = current->_wakeClock, _wakeTime = current->_wakeTime;
        }
    }
    _stepping = false;
    if (!current || _dropped) end();
    else if (_host) wake();
}

// One step of what is driven by hand.
bool RoutineState::advance() {
    if (_stepping) return true;    // it has come round to itself
    if (_code.done()) return false;
    _stepping = true;
    _code.resume();
    _stepping = false;
    if (!_dropped) return !_code.done();
    end();
    return false;
}

// What is on the call stack ends at its next wait.
void RoutineState::drop() {
    if (_stepping) _dropped = true;
    else end();
}

// Ends in the middle of a chain: whoever awaits this one goes on in the next frame.
void RoutineState::cut() {
    RoutineState* outermost = this;
    while (auto* outer = outermost->_outer.Get()) outermost = outer;
    if (outermost != this && outermost->_host) {
        outermost->_wakeClock = By::GAME_TIME, outermost->_wakeTime = 0;
        outermost->wake();
    }
    drop();
}

void RoutineState::end() {
    leave();    // first, so that nothing its locals do on their way out can end it again
    --count;
    _code.destroy();
}

}    // namespace engine
