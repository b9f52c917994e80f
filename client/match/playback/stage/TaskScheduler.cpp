/*
 * Keeps tasks sorted by time and priority and runs those that are due. A task is taken out before
 * it runs and goes back in if it yields, so an update ends once nothing due is left, not even what
 * the tasks have added.
 */
#include "client/match/playback/stage/TaskScheduler.h"

namespace match::playback {

int TaskScheduler::AddTask(double time, int priority, const void* owner, Task task) {
    if (!task) return 0;
    // A task for second 3 that is added at 5 gets 5, and a multimap puts it behind its equals.
    _schedule.insert({{std::max(time, _currentTime), priority}, {++_ids, owner, std::move(task)}});
    return _ids;
}

int TaskScheduler::AddAction(double time, int priority, const void* owner, std::function<void()> action) {
    return AddTask(time, priority, owner, [action = std::move(action)] {
        action();
        return Step::DONE;
    });
}

void TaskScheduler::SubTask(int id) {
    std::erase_if(_schedule, [&](auto& each) { return each.second.id == id; });
}

void TaskScheduler::CancelTaskesOnOrAfter(double time, const void* owner) {
    if (!owner) return;
    std::erase_if(_schedule, [&](auto& each) { return each.first.time >= time && each.second.owner == owner; });
}

void TaskScheduler::Update(double nextTime) {
    while (!_schedule.empty() && _schedule.begin()->first.time <= nextTime) {
        auto node = _schedule.extract(_schedule.begin());
        Step step = Step::DONE;
        try { step = node.mapped().task(); } catch (...) { engine::LogError({}, "match task"); }
        if (step == Step::DONE) continue;
        // The highest number puts it behind the others of its time.
        if (step == Step::YIELD_IDLE) node.key().priority = std::numeric_limits<int>::max();
        _schedule.insert(std::move(node));
    }
    _currentTime = nextTime;
}

}    // namespace match::playback
