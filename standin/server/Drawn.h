#pragma once

#include <cstdint>

namespace standin {

// Chance that needs no keeping: the same number each time for the same question about somebody or something.
constexpr std::uint64_t Drawn(std::uint64_t subject, std::uint64_t question, std::uint64_t below) {
    std::uint64_t mixed = subject * 0x9E3779B97F4A7C15u + question * 0xBF58476D1CE4E5B9u;
    mixed = (mixed ^ (mixed >> 31)) * 0x94D049BB133111EBu;
    return (mixed ^ (mixed >> 29)) % below;
}

}    // namespace standin
