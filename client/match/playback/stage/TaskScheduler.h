// The timeline of a match that is played back: what happens at which time, in seconds of the match AI. Main thread only.
//
// At equal times the lower priority comes first, then who was added first.
#pragma once

#include <functional>
#include <map>

namespace match::playback {

class TaskScheduler {
public:
    enum class Step { DONE, YIELD, YIELD_IDLE };   // yielding: again in this update, after its equals or after all of that time
    using Task = std::function<Step()>;

    // What would lie in the past runs with the next update. The number removes the task again.
    int AddTask(double time, int priority, const void* owner, Task task);
    int AddAction(double time, int priority, const void* owner, std::function<void()> action);
    void SubTask(int id);
    void CancelTaskesOnOrAfter(double time, const void* owner);
    void SetCurrentTime(double time) { _currentTime = time; }
    void Update(double nextTime);                  // runs all that is due, also what is added meanwhile. A task that fails is logged

private:
    struct Order {
        double time;
        int priority;
        auto operator<=>(const Order&) const = default;
    };
    struct Entry {
        int id;
        const void* owner;
        Task task;
    };
    std::multimap<Order, Entry> _schedule;
    double _currentTime = 0;
    int _ids = 0;
};

}    // namespace match::playback
