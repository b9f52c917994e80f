#include "engine/object/Lists.h"
#include "engine/object/World.h"

namespace engine {

Routine::Routine(RoutineState* state) : _state(state) {}
RoutineState* Routine::State() const { return _state.Get(); }

Routine::~Routine() {
    RoutineState* state = State();
    if (!state) return;
    if (state->_stepping) state->_dropped = true;    // it is on the call stack, and ends at its next wait
    else state->end();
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
    if (self) AddToLiving(self->_members, Ref(this), [](auto member) { return !member; });
}

void RoutineState::unhandled_exception() {
    std::string where = _function;
    for (auto* outer = _outer.Get(); outer; outer = outer->_outer.Get())
        where += std::string(" in ") + outer->_function;
    LogError({}, where);
}

void RoutineState::sleep(Seconds pause) { _wakeTime = World::Time() + pause.count; }

// Goes on to the next wait: into the routines it awaits, and on in those whose awaited one has ended.
void RoutineState::step() {
    ++_steps;
    _stepping = true;
    RoutineState* current = this;
    bool waits = false;
    while (_host && current && !waits) {    // a routine may stop itself, or switch off its host, at any point
        while (auto* inner = current->_inner.Get()) current = inner;
        current->_code.resume();
        if (current->_code.done()) {
            current = current->_outer.Get();
            if (current) current->_inner = {};
        } else {
            waits = !current->_inner;
        }
    }
    _stepping = false;
    if (!current || _dropped) end();
    else if (_host) World::current->_nextWakeUps.push_back({current->_wakeTime, this, _steps});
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

// Ends in the middle of a chain: whoever awaits this one goes on in the next frame.
void RoutineState::cut() {
    RoutineState* outermost = this;
    while (auto* outer = outermost->_outer.Get()) outermost = outer;
    if (outermost != this && outermost->_host) World::current->_nextWakeUps.push_back({0, outermost, outermost->_steps});
    end();
}

void RoutineState::end() {
    leave();    // first, so that nothing its locals do on their way out can end it again
    _code.destroy();
}

}    // namespace engine
