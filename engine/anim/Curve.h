#pragma once

#include "engine/data/Geometry.h"

namespace engine {

// A line through points, drawn by hand and kept in stored data. Before its first and after its last point it is level.
// Data holds it as its fields, or short as a text "0 1, 0.5 0.2, 1 0": straight from point to point.
struct Curve {
    struct Key {
        float time = 0, value = 0;
        float inSlope = 0, outSlope = 0;    // value per time; infinite: the value jumps at the end of the piece
        RECORD(time, value, inSlope, outSlope)
    };

    std::vector<Key> keys;    // in the order of their times
    RECORD(keys)

    static Curve Lines(const std::vector<Vec2>& points);    // x is the time
    float At(float time) const;                             // 0 without any points
};

Curve ToCurve(std::string_view text);

template <class... C> void Read(Curve& curve, const Data& data, C&...) {
    if (const auto* text = std::get_if<std::string>(&data.value)) curve = ToCurve(*text);
    else for (auto& [name, value] : data.As<Data::Table>()) if (name == "keys") Read(curve.keys, value);
}

}    // namespace engine
