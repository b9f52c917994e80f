/*
 * Runs a world's frames and brings its objects to their end. Frame moves the game clock and the
 * real one forward, then goes through a fixed order of stage work, posted calls, starts, update
 * hooks, waiting routines, layout, drawing and burial. New components wait in _fresh until start
 * moves them to the update lists. Destroyed objects go from _graves to _buried and are freed at
 * the end of bury. Stage work and posted calls are static, so they don't depend on a living world.
 */
#include "engine/object/World.h"

#include "engine/object/Stored.h"

#include <algorithm>

namespace engine {

namespace {

constexpr double LONGEST_STEP = 0.1;    // of game time: after a hitch, what moves goes on instead of jumping to its end

// Made on first use, because At may be called from static initializers in other files, whose order
// isn't fixed.
auto& stages() { static std::array<std::vector<void (*)()>, std::size_t(Stage::COUNT)> all; return all; }

void tellAll(void (*tell)(Component&, bool), bool value) {
    for (auto component : FindAll<Component>())
        if (component) tell(*component, value);
}

}    // namespace

World::World() {
    current = this;
    _top._active = _top._holdsRoots = true;
    _top._place.SetAnchors({}, {});
    _top._place.SetSizeDifference({});
}

World::~World() {
    // With _top marked, Contains is false for all that hangs below it. Work at END still finds
    // current set; after that Top() gives nothing.
    _top._destroyed = true;
    _top.finish();
    bury();
    _top._children.clear();
    runStage(Stage::END);
    current = nullptr;
}

// ---- The frame -----------------------------------------------------------------------------------------------------

void World::Frame(double seconds) {
    ++_frames;
    _realDelta = seconds;
    _realTime += seconds;
    // The cap comes before the scale: a hitch of 0.25 s at scale 0.5 moves the game by 0.05 s, and
    // real time by the full 0.25 s.
    _delta = std::min(seconds, LONGEST_STEP) * _timeScale;
    _time += _delta;
    for (auto* waiting : {&_byGameTime, &_byRealTime}) waiting->BeginFrame();

    runStage(Stage::INPUT);
    makePostedCalls();
    runStage(Stage::POINTER);
    start();
    update(_updated, &Component::OnUpdate, "OnUpdate");
    _byGameTime.Step(_time);
    _byRealTime.Step(_realTime);
    runStage(Stage::ANIMATION);
    update(_lateUpdated, &Component::OnLateUpdate, "OnLateUpdate");
    start();    // nothing is seen before it has started
    runStage(Stage::LAYOUT);
    TakeRearranged();
    runStage(Stage::DRAW);
    // Taken over only now, so a routine that asked earlier in this frame is woken in it. Step(0)
    // wakes the entries whose time isn't above 0.
    _forEndOfFrame.BeginFrame();
    _forEndOfFrame.Step(0);
    bury();
}

bool World::At(Stage stage, void (*work)()) {
    stages()[std::size_t(stage)].push_back(work);
    return true;
}

void World::runStage(Stage stage) {
    // One that throws doesn't stop those after it. Work must not call At for the stage that is
    // running: push_back could move the vector under this loop.
    for (auto work : stages()[std::size_t(stage)])
        try { work(); } catch (...) { LogError({}, "frame"); }
}

std::vector<Ref<Object>> World::TakeRearranged() {
    auto all = std::exchange(current->_rearranged, {});
    for (auto object : all) if (object) object->_rearranged = false;
    return all;
}

void World::Post(std::function<void()> call) {
    const std::lock_guard lock(postLock);
    posted.push_back(std::move(call));
}

void World::makePostedCalls() {
    std::vector<std::function<void()>> calls;
    {
        // The lock covers the swap alone, so a call may post another without a deadlock; that one
        // runs in the next frame.
        const std::lock_guard lock(postLock);
        calls.swap(posted);
    }
    for (auto& call : calls)
        try { call(); } catch (...) { LogError({}, "posted call"); }
}

// The list grows while start hooks make new components; each batch starts in the order that the classes ask for.
void World::start() {
    for (std::size_t i = 0; i < _fresh.size();) {
        // If the second of three components makes two more, end stays 3: this pass starts 0 to 2,
        // and the next sorts and starts 3 and 4. Indices are used because growth may move the
        // storage.
        const std::size_t end = _fresh.size();
        std::sort(_fresh.begin() + std::ptrdiff_t(i), _fresh.end(), [](Component* a, Component* b) {
            return std::pair(a->StartOrder(), a->Id()) < std::pair(b->StartOrder(), b->Id());
        });
        for (; i < end; ++i) {
            Component* component = _fresh[i];
            if (!component->_running) {                  // switched off before its start: that comes once it's on
                component->_listed = false;
                _fresh[i] = nullptr;
            } else if (!std::exchange(component->_started, true)) {
                component->run(&Component::OnStart, "OnStart");
            }
        }
    }
    for (Component* component : _fresh) {
        if (!component) continue;
        const Class& type = component->GetClass();
        if (type.Updates()) _updated.push_back(component);
        if (type.UpdatesLate()) _lateUpdated.push_back(component);
    }
    _fresh.clear();
}

void World::update(std::vector<Component*>& list, void (Component::*hook)(), std::string_view name) {
    for (std::size_t i = 0; i < list.size(); ++i)
        if (list[i]->_running) list[i]->run(hook, name);
}

void World::Waiting::BeginFrame() {
    if (now.size() + next.size() > now.capacity())         // those who were cut off may have meant to wait for hours: they go before it grows
        std::erase_if(now, [](const WakeUp& wakeUp) { return !wakeUp.routine.Get(); });
    now.insert(now.end(), next.begin(), next.end());
    next.clear();
}

void World::Waiting::Step(double time) {
    // An entry counts only if its routine still has a host and stands at the step where it began
    // to wait: one noted at step 4 is dropped without effect if the routine has reached 5. New
    // waits must go to next, as now is being compacted here.
    std::erase_if(now, [time](const WakeUp& wakeUp) {
        if (wakeUp.time > time) return false;
        RoutineState* routine = wakeUp.routine.Get();
        if (routine && routine->_host && routine->_steps == wakeUp.step) routine->step();
        return true;
    });
}

// ---- The end of objects --------------------------------------------------------------------------------------------

// Its code may be on the call stack, so the memory stays until the frame ends.
void World::buryNow(const Entity* destroyed) {
    const auto grave = std::ranges::find_if(_graves, [&](const Tree& each) {
        return each.get() == destroyed || (!each->_components.empty() && each->_components.front().get() == destroyed);
    });
    if (grave == _graves.end()) return;
    Object& object = *_buried.emplace_back(std::move(*grave));
    // Taken out before the last hooks run, because these may change _graves, which would make the
    // iterator invalid.
    _graves.erase(grave);
    object.finish();
    object.leaveAll();
}

void World::bury() {
    while (!_graves.empty()) {    // last hooks may destroy more
        Object& object = *_buried.emplace_back(std::move(_graves.front()));
        _graves.pop_front();
        object.finish();
    }
    // These lists hold plain pointers, so they are cleared before anything is freed. What isn't
    // running loses its _listed mark and can be listed again. Entries aren't tested for null, so
    // this can't run in the middle of start.
    for (auto* list : {&_fresh, &_updated, &_lateUpdated})
        std::erase_if(*list, [](Component* component) { return !(component->_listed = component->_running); });
    for (auto& object : _buried) object->leaveAll();
    const auto freed = std::exchange(_buried, {});
}

// ---- Messages to all, and finding ----------------------------------------------------------------------------------

void World::Pause(bool paused) {
    tellAll([](Component& component, bool value) { component.run(&Component::OnPause, value, "OnPause"); }, paused);
}

void World::Focus(bool focused) {
    tellAll([](Component& component, bool value) { component.run(&Component::OnFocus, value, "OnFocus"); }, focused);
}

bool World::Contains(const Object& object) {
    for (const Object* each = &object; each && !each->_destroyed; each = each->_parent.Get())
        if (current && each == &current->_top) return true;
    return false;
}

Ref<Object> FindObject(std::string_view name) {
    const bool topOnly = name.starts_with('/');
    if (topOnly) name.remove_prefix(1);
    Ref<Object> found;
    if (const auto top = World::Top())
        top->Visit(Among::ACTIVE, [&](Object& object) {
            // Only a leading slash is special: "/Door" asks for a Door without a parent, while
            // "/A/B" asks for an object named "A/B".
            if (object.Name() != name || object._holdsRoots || (topOnly && object.Parent())) return false;
            found = &object;
            return true;
        });
    return found;
}

std::vector<Ref<Object>> FindTagged(std::string_view tag) {
    std::vector<Ref<Object>> all;
    if (const auto top = World::Top())
        top->Visit(Among::ACTIVE, [&](Object& object) {
            if (object.Tag == tag) all.push_back(&object);
            return false;
        });
    return all;
}

void KeepOverScenes(Ref<Object> object) {
    object->Topmost()->SetParent(World::Top(), Keep::LOCAL);
}

}    // namespace engine
