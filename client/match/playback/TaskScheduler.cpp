/*
 * Keeps tasks sorted by time and priority and runs those that are due, taking each out of the
 * schedule before it runs, so that it may add or cancel others meanwhile.
 */
#include "client/match/playback/TaskScheduler.h"

namespace match::playback {

TaskScheduler::Handle TaskScheduler::AddTask(double time, int priority, const void* owner, Task task) {
    const auto entry = std::make_shared<Entry>(std::move(task), owner);
    _schedule.emplace(Key(std::max(time, _currentTime), priority), entry);
    return entry;
}

void TaskScheduler::SubTask(const Handle& task) {
    if (const auto entry = task.lock()) std::erase_if(_schedule, [&](auto& each) { return each.second == entry; });
}

void TaskScheduler::CancelTaskesOnOrAfter(double time, const void* owner) {
    if (owner) std::erase_if(_schedule, [&](auto& each) { return each.first.first >= time && each.second->owner == owner; });
}

void TaskScheduler::Update(double nextTime) {
    while (!_schedule.empty() && _schedule.begin()->first.first <= nextTime) {
        auto node = _schedule.extract(_schedule.begin());
        const auto entry = node.mapped();
        node.mapped() = nullptr;                   // the handle ends here, unless the task goes on
        auto next = Next::DONE;
        // If the task throws, next stays DONE: it is dropped, and the others still run.
        try { next = entry->task(); } catch (...) { LogError({}, "playback task"); }
        if (next == Next::DONE) continue;
        if (next == Next::AGAIN_LAST) node.key().second = std::numeric_limits<int>::max();
        node.mapped() = entry;
        _schedule.insert(std::move(node));
    }
    // Moved on only after the loop: a task added meanwhile for a time before nextTime keeps that
    // time and still runs in this Update.
    _currentTime = nextTime;
}

}    // namespace match::playback
