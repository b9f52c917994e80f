// A thread that lives as long as this object, and can say that it rests: so the main thread needn't wait for its end, and
// off screen a run still repeats exactly.
#pragma once

#include <condition_variable>
#include <functional>
#include <mutex>
#include <thread>

namespace engine {

class Worker {
public:
    explicit Worker(std::function<void(Worker&)> work);
    ~Worker();                                     // wakes it, ends it, waits for it

    // On its thread: rests until the condition holds. False if the work must end instead.
    bool RestUntil(const std::function<bool()>& ready);
    bool MustEnd();

    // On the main thread: changes what the worker waits for. Off screen it returns once the worker rests again or has ended.
    void Change(const std::function<void()>& change);
    bool HasEnded();

private:
    std::mutex _lock;
    std::condition_variable _changed;
    bool _busy = true, _ended = false, _mustEnd = false;
    std::thread _thread;                           // last: it starts when the rest is there
};

}    // namespace engine
