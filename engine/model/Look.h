// What a shader's name means when it stands on a model.
#pragma once

#include <cstdint>

namespace engine {

enum class Surface : std::uint8_t {
    BRIGHT,        // as light as its picture
    LIT,
    GRASS,         // a pitch with its lines, wherever it lies in the world
    PLAIN_GRASS,   // the same without blades, which costs less
    NET,           // threads around each unit of the picture's places
    SHADOW,        // of somebody under floodlights
    SUN_SHADOW,    // the same under the sun
};

enum class Mixing : std::uint8_t {
    SOLID,         // it covers what lies behind it, apart from holes in its picture
    FADES,         // by its alpha, as all that follow after whatever is solid, far ones first
    ADDS,          // its light to what is there
    REPLACES,      // what is there, alpha included
};

struct Look {
    Surface surface = Surface::BRIGHT;
    Mixing mixing = Mixing::SOLID;

    bool operator==(const Look&) const = default;
};

}    // namespace engine
