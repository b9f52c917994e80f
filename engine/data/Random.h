#pragma once

#include <cstdint>

namespace engine {

// Random numbers. Who starts from the same seed gets the same ones; most just take the next ones of the shared generator.
//
//     const int die = Random::Shared().Next(1, 7);
class Random {
public:
    explicit Random(std::uint64_t seed) : _state(seed) {}
    static Random& Shared();    // its seed differs from run to run; give it a new generator to repeat one

    int Next(int from, int to);            // from <= number < to, or from if there is none between
    float Next(float from, float to);      // both ends included

    // For std::ranges::shuffle and the like.
    using result_type = std::uint64_t;
    static constexpr std::uint64_t min() { return 0; }
    static constexpr std::uint64_t max() { return UINT64_MAX; }
    std::uint64_t operator()();

private:
    std::uint64_t _state;
};

}    // namespace engine
