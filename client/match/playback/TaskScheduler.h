// The timeline of a match's playback: what must happen at a time waits here until playback comes to it. Times are seconds
// of the match AI. Main thread only.
#pragma once

#include "client/Client.h"

#include <map>

namespace match::playback {

class TaskScheduler {
    struct Entry;

public:
    // What a task that isn't done says: it runs again at once, after others of its time and priority, or after all of its time.
    enum class Next { DONE, AGAIN, AGAIN_LAST };
    using Task = std::function<Next()>;
    using Handle = std::weak_ptr<Entry>;

    // Lower priorities run first, then who came first. A time that has passed means now. The owner is only a mark.
    Handle AddTask(double time, int priority, const void* owner, Task task);
    template <class Action> requires std::is_void_v<std::invoke_result_t<Action&>>
    Handle AddTask(double time, int priority, const void* owner, Action action) {
        return AddTask(time, priority, owner, [action = std::move(action)]() mutable { return action(), Next::DONE; });
    }
    void SubTask(const Handle& task);              // if it hasn't run yet
    void CancelTaskesOnOrAfter(double time, const void* owner);

    void Update(double nextTime);                  // runs all that is due by then, also what comes up meanwhile
    void SetCurrentTime(double time) { _currentTime = time; }

private:
    using Key = std::pair<double, int>;            // time, priority
    struct Entry {
        Task task;
        const void* owner;
    };
    std::multimap<Key, std::shared_ptr<Entry>> _schedule;
    double _currentTime = 0;
};

}    // namespace match::playback
