/*
 * Hands work between one background thread and the thread that calls Change. All flags share one
 * mutex and one condition variable: RestUntil clears _busy and sleeps, Change sets it and, while
 * the clock is driven, waits until it is cleared again.
 */
#include "engine/routine/Worker.h"

#include "engine/device/Clock.h"

namespace engine {

Worker::Worker(std::function<void(Worker&)> work) : _thread([this, work = std::move(work)] {
    try { work(*this); } catch (...) { LogError({}, "worker"); }
    std::lock_guard hold(_lock);
    // Also reached after a throw, so that a Change still waiting for rest returns.
    _busy = false;
    _ended = true;
    _changed.notify_all();
}) {}

Worker::~Worker() {
    {
        std::lock_guard hold(_lock);
        _mustEnd = true;
        _changed.notify_all();
    }
    _thread.join();
}

bool Worker::RestUntil(const std::function<bool()>& ready) {
    std::unique_lock hold(_lock);
    while (!_mustEnd && !ready()) {
        _busy = false;
        _changed.notify_all();
        // Any Change sets _busy, and the loop then asks ready() again. That happens under the
        // lock, so ready() must not call this worker's locking methods.
        _changed.wait(hold, [&] { return _mustEnd || _busy; });
    }
    return !_mustEnd;
}

bool Worker::MustEnd() {
    std::lock_guard hold(_lock);
    return _mustEnd;
}

void Worker::Change(const std::function<void()>& change) {
    std::unique_lock hold(_lock);
    change();
    if (_ended) return;
    _busy = true;
    _changed.notify_all();
    if (Clock::IsDriven()) _changed.wait(hold, [&] { return !_busy; });
}

bool Worker::HasEnded() {
    std::lock_guard hold(_lock);
    return _ended;
}

}    // namespace engine
