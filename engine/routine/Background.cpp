/*
 * Runs functions on four threads that share one queue, and keeps a list of what is under way. Each
 * INPUT stage clears finished work from that list and, when frames are driven, first waits for the
 * rest; the END stage waits for all of it. The list has no lock, so a Background must be made on
 * the main thread.
 */
#include "engine/routine/Background.h"

#include "engine/device/Clock.h"
#include "engine/object/World.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

namespace engine {

namespace {

using std::chrono::steady_clock;

constexpr auto PATIENCE = std::chrono::seconds(10);    // of a frame off screen, before it goes on without the result

struct Work {
    std::shared_future<void> end;
    steady_clock::time_point begin;
};

std::vector<Work> underWay;

// They share all the work: to start a thread takes longer than to open a small pack.
class Threads {
public:
    Threads() {
        for (auto& thread : _threads) thread = std::jthread([this] { run(); });
    }
    ~Threads() {
        {
            const std::scoped_lock lock(_mutex);
            _isEnding = true;
        }
        _news.notify_all();
    }

    std::future<void> Do(std::function<void()> work) {
        std::packaged_task<void()> task(std::move(work));
        auto end = task.get_future();
        {
            const std::scoped_lock lock(_mutex);
            _waiting.push_back(std::move(task));
        }
        _news.notify_one();
        return end;
    }

private:
    void run() {
        for (;;) {
            std::unique_lock lock(_mutex);
            _news.wait(lock, [this] { return _isEnding || !_waiting.empty(); });
            // Reached with an empty queue only at the end, so work still waiting is done before
            // the threads stop.
            if (_waiting.empty()) return;
            auto task = std::move(_waiting.front());
            _waiting.pop_front();
            // Without this the other threads would stand still while the task runs.
            lock.unlock();
            task();
        }
    }

    std::mutex _mutex;
    std::condition_variable _news;
    std::deque<std::packaged_task<void()>> _waiting;
    bool _isEnding = false;
    // Declared last, so destroyed first: the threads are joined while the lock and the queue they
    // use still exist.
    std::array<std::jthread, 4> _threads;
};

[[maybe_unused]] const bool awaited = World::At(Stage::INPUT, [] {
    std::erase_if(underWay, [](const Work& work) {
        // The time limit runs from the start of the work, not anew each frame. The empty time
        // point is long past, so wait_until then just asks.
        const auto until = Clock::IsDriven() ? work.begin + PATIENCE : steady_clock::time_point();
        return work.end.wait_until(until) == std::future_status::ready;
    });
});

// What works in the background may use libraries that the program's end takes down.
[[maybe_unused]] const bool ended = World::At(Stage::END, [] {
    for (auto& work : std::exchange(underWay, {})) work.end.wait();
});

}    // namespace

Background::Background(std::function<void()> work) {
    static Threads threads;
    _end = threads.Do(std::move(work)).share();
    underWay.push_back({_end, steady_clock::now()});
}

// Finished work still counts until the next INPUT stage clears it.
bool Background::IsAnyUnderWay() { return !underWay.empty(); }
bool Background::IsDone() const { return _end.wait_for(std::chrono::seconds(0)) == std::future_status::ready; }

}    // namespace engine
