/*
 * Each update visits the high list first, then goes round the normal list until the time is up or
 * a whole round steps nobody. A visit asks the task's wait and, if that is over, steps the task
 * and stores its next wait. The cursor outlasts the frame, so a round cut short goes on with the
 * next task.
 */
#include "client/framework/task/TaskMan.h"

#include "engine/device/Clock.h"

namespace waitable_task {

STORED(TaskManComponent)

// Off screen a step counts as this many milliseconds, so that every run is the same.
constexpr double STEP_COST = 0.05;

TaskMan& TaskMan::Instance() {
    static TaskMan instance;
    return instance;
}

void TaskMan::RegisterTask(Task<>::Shared task, TaskPriority priority) {
    auto& list = priority == TaskPriority::High ? _high : _normal;
    const Wait wait = step(task);
    // A task that ends in its first step never enters a list.
    if (!task->IsCompleted()) list.push_back({task, wait});
}

Wait TaskMan::step(Task<>::Shared task) {
    // Put back afterwards, because a step can start another task, whose first step runs inside
    // this one.
    const auto outer = std::exchange(_current, task);
    Wait wait = task->step();
    _current = outer;
    return wait;
}

// Says whether the task could be stepped.
bool TaskMan::visit(List& list, List::iterator node) {
    const auto task = node->task;
    if (!task->IsCompleted()) {
        const auto outer = std::exchange(_current, task);
        const bool busy = node->wait && !node->wait->IsCompleted();
        _current = outer;
        if (busy) return false;
        node->wait = {};
        node->wait = step(task);
        ++_steps;
        if (!task->IsCompleted()) return true;
        list.erase(node);
        return true;
    }
    list.erase(node);
    return false;
}

void TaskMan::visitHigh() {
    for (int pass = 0; pass < 2; ++pass) {
        const auto length = _high.size();
        // The iterator moves on before the visit, which may erase the node; a list keeps its other
        // iterators valid.
        for (auto node = _high.begin(); node != _high.end();) visit(_high, node++);
        // A second pass follows only if the number of tasks changed.
        if (_high.size() == length) return;
    }
}

bool TaskMan::isTimeUp() const {
    if (_maxTaskTime == 0) return false;
    // With a limit of 5 that is 100 steps.
    if (Clock::IsDriven()) return _steps * STEP_COST >= _maxTaskTime;
    return std::chrono::steady_clock::now() - _begun >= std::chrono::milliseconds(_maxTaskTime);
}

void TaskMan::Update() {
    ++_updateCount;
    visitHigh();
    // The budget begins after the high tasks, so their first visit takes nothing from it.
    _begun = std::chrono::steady_clock::now();
    _steps = 0;
    visitNormal();
}

// Goes round the list for as long as somebody makes progress and time is left.
void TaskMan::visitNormal() {
    std::size_t visited = 0;
    bool progress = false;
    while (!isTimeUp()) {
        if (visited >= _normal.size()) {
            if (!progress || _normal.empty()) return;
            visited = 0;
            progress = false;
            visitHigh();
        }
        if (_cursor == _normal.end()) _cursor = _normal.begin();
        if (_cursor == _normal.end()) continue;
        ++visited;
        progress |= visit(_normal, _cursor++);
    }
}

void TaskManComponent::Init() {
    static Ref<TaskManComponent> instance;
    if (instance) return;
    const auto object = NewObject("taskman");
    instance = object->Add<TaskManComponent>();
    KeepOverScenes(object);
}

}    // namespace waitable_task
