/*
 * Loads queued assets between frames, within a limit of time, or of count when the clock is
 * driven. The queue holds weak pointers, so a load that nobody holds any more is skipped.
 */
#include "engine/asset/AssetLoad.h"

#include "engine/asset/Resources.h"
#include "engine/device/Clock.h"
#include "engine/object/World.h"

#include <deque>

namespace engine {

namespace {

constexpr auto TIME_OF_FRAME = std::chrono::milliseconds(6);
constexpr int LOADS_OF_FRAME = 20;    // off screen, where every run is the same

[[maybe_unused]] const bool STEPPED = World::At(Stage::INPUT, &AssetLoad::Step);

}    // namespace

// Defined above its users, as its auto type is unknown until then.
auto& AssetLoad::waiting() { static std::deque<std::weak_ptr<State>> all; return all; }

AssetLoad::AssetLoad(std::shared_ptr<Pack> pack, std::string name, std::string_view type)
    : _state(std::make_shared<State>(std::move(pack), std::move(name), type)) {
    waiting().push_back(_state);
}

void AssetLoad::State::Load() {
    // Set first, so a load that fails also ends, with no asset.
    done = true;
    try {
        asset = pack ? pack->Load(name, type) : Resources::Load(name, type);
    } catch (...) {
        LogError({}, name);
    }
    pack.reset();
}

void AssetLoad::Step() {
    const auto begin = std::chrono::steady_clock::now();
    for (int count = 0; !waiting().empty(); ++count) {
        if (Clock::IsDriven() ? count == LOADS_OF_FRAME : std::chrono::steady_clock::now() - begin > TIME_OF_FRAME) return;
        const auto state = waiting().front().lock();
        // Taken out before loading, so loads queued meanwhile can't disturb it.
        waiting().pop_front();
        if (state) state->Load();
    }
}

}    // namespace engine
