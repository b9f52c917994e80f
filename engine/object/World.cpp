#include "engine/object/World.h"

#include <algorithm>

namespace engine {

World::World() {
    current = this;
    _top._active = true;
}

World::~World() {
    _top._destroyed = true;
    _top.finish();
    bury();
    _top._children.clear();
    current = nullptr;
}

double World::Time() { return World::current->_time; }
double World::Delta() { return World::current->_delta; }

void World::Frame(double seconds) {
    _delta = seconds;
    _time += seconds;
    _wakeUps.insert(_wakeUps.end(), _nextWakeUps.begin(), _nextWakeUps.end());
    _nextWakeUps.clear();

    startAndUpdate();
    stepRoutines();
    bury();
}

void World::startAndUpdate() {
    for (std::size_t i = 0; i < _fresh.size(); ++i) {    // grows while start hooks make new components
        Component* component = _fresh[i];
        _updated.push_back(component);
        if (!component->_running || std::exchange(component->_started, true)) continue;
        component->run(&Component::OnStart, "OnStart");
    }
    _fresh.clear();
    for (Component* component : _updated)
        if (component->_running) component->run(&Component::OnUpdate, "OnUpdate");
}

// What starts or waits anew meanwhile goes to the other list, so nothing is stepped twice in a frame.
void World::stepRoutines() {
    std::erase_if(_wakeUps, [this](const WakeUp& wakeUp) {
        if (wakeUp.time > _time) return false;
        RoutineState* routine = wakeUp.routine.Get();
        if (routine && routine->_host && routine->_steps == wakeUp.step) routine->step();
        return true;
    });
}

void World::bury() {
    for (std::size_t i = 0; i < _graves.size(); ++i) _graves[i]->finish();    // last hooks may destroy more
    for (auto* list : {&_fresh, &_updated})
        std::erase_if(*list, [](Component* component) { return !(component->_listed = component->_running); });
    for (auto& grave : _graves) grave->leaveAll();
    const auto graves = std::exchange(_graves, {});
}

}    // namespace engine
