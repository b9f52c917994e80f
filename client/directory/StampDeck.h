// The ten stamps that matches offer, while the player arranges them. No place becomes empty, and no stamp leaves the deck, unless another
// one takes its place.
#pragma once

#include <algorithm>
#include <array>
#include <cstdint>

class StampDeck {
public:
    using Stamps = std::array<std::uint32_t, 10>;          // 0 is an empty place

    explicit StampDeck(const Stamps& saved = {}) : _saved(saved), _stamps(saved) {}

    // A stamp that is in the deck already changes places with the one that was there. If it's there twice, the first one moves.
    void Put(std::uint32_t stamp, std::size_t place) {
        const auto before = std::ranges::find(_stamps, stamp);
        if (before != _stamps.end()) std::swap(*before, _stamps.at(place));
        else _stamps.at(place) = stamp;
    }

    const Stamps& All() const { return _stamps; }
    bool Has(std::uint32_t stamp) const { return std::ranges::find(_stamps, stamp) != _stamps.end(); }
    bool IsChanged() const { return _stamps != _saved; }
    void Save() { _saved = _stamps; }                      // the server has it

private:
    Stamps _saved, _stamps;
};
