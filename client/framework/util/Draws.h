// Draws by chance, and lists in other shapes.
#pragma once

#include "engine/data/Random.h"

#include <algorithm>
#include <stdexcept>
#include <vector>

namespace Qm::Util {

// Draws `count` times, each item as likely as its weight says. Those without a weight never win; if no item has one there
// is no draw.
template <class T>
std::vector<T> Lottery(const std::vector<T>& source, auto selector, int count) {
    const auto weightOf = [&](const T& item) { return std::max(0, int(selector(item))); };
    std::int64_t total = 0;
    for (auto& item : source) total += weightOf(item);
    if (total > INT32_MAX) throw std::overflow_error("the weights of a lottery are too high");

    std::vector<T> drawn;
    while (total && count-- > 0) {
        int left = engine::Random::Shared().Next(0, int(total));
        drawn.push_back(*std::ranges::find_if(source, [&](auto& item) { return (left -= weightOf(item)) < 0; }));
    }
    return drawn;
}

template <class T>
T Lottery(const std::vector<T>& source, auto selector) { return Lottery(source, selector, 1).at(0); }

template <class T>
std::vector<T> Shuffle(std::vector<T> collection) {
    std::ranges::shuffle(collection, engine::Random::Shared());
    return collection;
}

// Pieces of `perNum` items; the last one may be shorter.
template <class T>
std::vector<std::vector<T>> TakePer(const std::vector<T>& src, int perNum) {
    if (perNum < 1) throw std::out_of_range("pieces of no items");
    std::vector<std::vector<T>> pieces;
    for (auto at = src.begin(); at != src.end(); at += std::ssize(pieces.back()))
        pieces.emplace_back(at, at + std::min<std::ptrdiff_t>(perNum, src.end() - at));
    return pieces;
}

}    // namespace Qm::Util
