#include "engine/routine/Background.h"

#include "engine/device/Clock.h"
#include "engine/object/World.h"

namespace engine {

namespace {

using std::chrono::steady_clock;

constexpr auto PATIENCE = std::chrono::seconds(10);    // of a frame off screen, before it goes on without the result

struct Work {
    std::shared_future<void> end;
    steady_clock::time_point begin;
};

std::vector<Work> underWay;    // the program's end waits for them too

[[maybe_unused]] const bool awaited = World::At(Stage::INPUT, [] {
    std::erase_if(underWay, [](const Work& work) {
        const auto until = Clock::IsDriven() ? work.begin + PATIENCE : steady_clock::time_point();
        return work.end.wait_until(until) == std::future_status::ready;
    });
});

}    // namespace

Background::Background(std::function<void()> work) : _end(std::async(std::launch::async, std::move(work))) {
    underWay.push_back({_end, steady_clock::now()});
}

bool Background::IsDone() const { return _end.wait_for(std::chrono::seconds(0)) == std::future_status::ready; }

}    // namespace engine
