/*
 * Builds curves from points or text and reads their value at a time, as cubic pieces with a slope
 * at both ends.
 */
#include "engine/anim/Curve.h"

namespace engine {

Curve Curve::Lines(const std::vector<Vec2>& points) {
    Curve curve;
    for (const Vec2 point : points) {
        Key key{point.x, point.y};
        if (!curve.keys.empty()) {
            Key& last = curve.keys.back();
            if (key.time < last.time) throw std::invalid_argument("points of a curve must follow one another in time");
            // Two points at one time divide by zero, so this slope isn't finite. At skips that
            // empty piece: 0 0, 0.5 0, 0.5 1, 1 1 jumps to 1 at time 0.5.
            last.outSlope = key.inSlope = (key.value - last.value) / (key.time - last.time);
        }
        curve.keys.push_back(key);
    }
    return curve;
}

float Curve::At(float time) const {
    const auto next = std::ranges::upper_bound(keys, time, {}, &Key::time);
    if (keys.empty()) return 0;
    if (next == keys.begin()) return keys.front().value;
    const Key& from = next[-1];
    if (next == keys.end() || !std::isfinite(from.outSlope) || !std::isfinite(next->inSlope)) return from.value;

    const float length = next->time - from.time, t = (time - from.time) / length, rest = 1 - t;
    const float rise = next->value - from.value;
    // When both slopes equal rise / length, this comes down to from.value + t * rise, a straight
    // line.
    return from.value + t * t * (3 - 2 * t) * rise +
           t * rest * (rest * from.outSlope - t * next->inSlope) * length;
}

Curve ToCurve(std::string_view text) {
    std::vector<Vec2> points;
    while (!text.empty()) {
        const auto end = std::min(text.find(','), text.size());
        ReadNumbers(std::string(text.substr(0, end)), &points.emplace_back().x, 2);
        // The last point may have no comma behind it, so the cut is held to the text's length.
        text.remove_prefix(std::min(text.size(), end + 1));
    }
    return Curve::Lines(points);
}

}    // namespace engine
