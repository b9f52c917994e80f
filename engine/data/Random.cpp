/*
 * A generator whose whole state is one 64-bit number: each draw steps and scrambles it, and both
 * ranges are scaled from the high bits of one draw.
 */
#include "engine/data/Random.h"

#include <random>

namespace engine {

Random& Random::Shared() {
    static Random shared(std::random_device{}());
    return shared;
}

// SplitMix64 by Sebastiano Vigna: small, quick, and good for any seed.
std::uint64_t Random::operator()() {
    std::uint64_t mixed = _state += 0x9e3779b97f4a7c15;
    mixed = (mixed ^ (mixed >> 30)) * 0xbf58476d1ce4e5b9;
    mixed = (mixed ^ (mixed >> 27)) * 0x94d049bb133111eb;
    return mixed ^ (mixed >> 31);
}

int Random::Next(int from, int to) {
    if (to <= from) return from;
    const auto count = std::uint64_t(std::int64_t(to) - from);
    // For 1 to 7 the count is 6; upper bits of 0x80000000 give 6 * 2^31 >> 32 = 3, so 4.
    return int(from + std::int64_t(((*this)() >> 32) * count >> 32));
}

float Random::Next(float from, float to) {
    constexpr std::uint32_t STEPS = (1 << 24) - 1;
    const double part = double((*this)() >> 40) / STEPS;
    return float(from + (double(to) - from) * part);
}

}    // namespace engine
