/*
 * Keeps the hooks and routines of a component in step with its own switch and the state of its
 * object. SetEnabled and Object call refresh(), which compares the state due with the one last
 * told, so OnEnabled and OnDisabled run only on a real change. Hooks go through run(), which logs
 * what they throw, so that the caller goes on. At the end finish() switches off, ends routines and
 * runs OnDestroyed.
 */
#include "engine/object/Lists.h"
#include "engine/object/Log.h"
#include "engine/object/Stored.h"
#include "engine/object/World.h"

namespace engine {

const Class Component::CLASS{"Component", nullptr, nullptr, {}};

Placement& Component::Place() const { return _owner->Place(); }

void Component::SetEnabled(bool on) {
    _on = on;
    refresh();
}

Running Component::Start(Routine routine) {
    RoutineState* state = routine.State();
    if (!state) return {};
    if (!canRun()) {
        LogAs(Severity::WARNING, std::string(GetClass().Name()) + " is inactive and starts no " + state->_function);
        return {};
    }
    // Made first, as the routine may already end in its first step.
    const Running running(state);
    state->_host = this;
    AddToLiving(_routines, std::move(routine), [](auto& each) { return !each.State(); });
    if (!state->_stepping) state->step();
    return running;
}

void Component::run(void (Component::*hook)(), std::string_view name) {
    const AtWork atWork(this, name);
    try { (this->*hook)(); } catch (...) { LogError(this, name); }
}

void Component::run(void (Component::*hook)(bool), bool value, std::string_view name) {
    const AtWork atWork(this, name);
    try { (this->*hook)(value); } catch (...) { LogError(this, name); }
}

bool Component::canRun() const {
    const Object* owner = _owner.Get();
    return owner && owner->IsActive() && !_destroyed;
}

// Brings the hooks in line with the switches, which the hooks themselves may change.
void Component::refresh() {
    // canRun() leaves out the component's own switch, so OnCreated reaches one that is switched
    // off too.
    if (canRun() && !_created) {
        _created = true;
        run(&Component::OnCreated, "OnCreated");
    }
    const bool running = _on && canRun();
    if (running == _running) return;
    // Noted before the hook runs, so that a SetEnabled() inside it compares with the new state.
    _running = running;
    World::noteChange();
    if (running && !_listed) {
        _listed = true;
        World::current->_fresh.push_back(this);
    }
    if (running) run(&Component::OnEnabled, "OnEnabled");
    else run(&Component::OnDisabled, "OnDisabled");
}

void Component::endRoutines() {
    // The list is emptied first, so whatever runs while these go finds none of them in it.
    const auto ended = std::exchange(_routines, {});
    for (auto& routine : ended) if (auto* state = routine.State()) state->_host = nullptr;
}

void Component::endMembers() {
    while (!_members.empty())    // the locals of one may begin another
        for (auto member : std::exchange(_members, {})) if (member) member->cut();
}

void Component::finish() {
    refresh();
    endRoutines();
    endMembers();
    if (std::exchange(_created, false)) run(&Component::OnDestroyed, "OnDestroyed");
}

}    // namespace engine
