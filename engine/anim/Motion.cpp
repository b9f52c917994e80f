/*
 * Moves, turns and scales objects by tweens that run from 0 to 1. The public calls pick a Property
 * and hand over to play, which starts a tween whose updates set that property. What the eased part
 * means is decided by trackOf: it makes a function from part to value out of the goal, the way and
 * the value at the start. The tween's own curve is applied before the part gets here.
 */
#include "engine/anim/Motion.h"

#include "engine/anim/Curve.h"
#include "engine/anim/Ease.h"
#include "engine/object/Object.h"

namespace engine {

namespace {

// What of a placement moves.
struct Property {
    std::string_view name;
    Vec3 (*get)(const Placement&);
    void (*set)(Placement&, Vec3);
};

// The properties are told apart by address in trackOf, so they are passed on by reference, not
// copied. Both kinds of position share a name, so an UPDATE of one also stops that of the other.
constexpr Property POSITION{"position", [](const Placement& place) { return place.Position(); },
                            [](Placement& place, Vec3 value) { place.SetPosition(value); }};
constexpr Property WORLD_POSITION{"position", [](const Placement& place) { return place.WorldPosition(); },
                                  [](Placement& place, Vec3 value) { place.SetWorldPosition(value); }};
constexpr Property ROTATION{"rotation", [](const Placement& place) { return place.Rotation().Euler(); },
                            [](Placement& place, Vec3 value) { place.SetRotation(Quaternion::Euler(value)); }};
constexpr Property SCALE{"scale", [](const Placement& place) { return place.Scale(); },
                         [](Placement& place, Vec3 value) { place.SetScale(value); }};

using Track = std::function<Vec3(float part)>;

// Even speed, and no corners.
Track through(const std::vector<Vec3>& points) {
    // Each stop keeps the distance covered so far, measured straight from point to point. That
    // distance becomes its time: x = 0, 3, 4 is reached at 0, 0.75 and 1.
    std::vector<std::pair<float, Vec3>> stops;
    for (const Vec3 point : points) {
        const float way = stops.empty() ? 0 : (point - stops.back().second).Length();
        // A point on top of the last one is left out, as two keys at one time would make a jump.
        if (stops.empty() || way > 0) stops.emplace_back(stops.empty() ? 0 : stops.back().first + way, point);
    }
    std::array<Curve, 3> axes;
    // With a single stop the length is 0, and the times below divide by it.
    const float length = std::max(stops.back().first, 1e-6f);
    for (std::size_t i = 0; i < stops.size(); ++i) {
        const auto& [before, from] = stops[i ? i - 1 : 0];
        const auto& [after, to] = stops[std::min(i + 1, stops.size() - 1)];
        // The slope at a stop runs from its neighbour before to the one after; at the ends the
        // stop itself stands in for the missing one. The factor length turns it from per distance
        // to per part.
        const Vec3 slope = after > before ? (to - from) * (length / (after - before)) : Vec3();
        const auto [time, point] = stops[i];
        axes[0].keys.push_back({time / length, point.x, slope.x, slope.x});
        axes[1].keys.push_back({time / length, point.y, slope.y, slope.y});
        axes[2].keys.push_back({time / length, point.z, slope.z, slope.z});
    }
    return [axes](float part) { return Vec3(axes[0].At(part), axes[1].At(part), axes[2].At(part)); };
}

// Moves each angle of the goal by whole turns to within 180 degrees of the start: from 350 to 10
// becomes 350 to 370.
Vec3 theShortWayRound(Vec3 from, Vec3 to) {
    const auto near = [](float a, float b) { return a + std::remainder(b - a, 360.f); };
    return {near(from.x, to.x), near(from.y, to.y), near(from.z, to.z)};
}

Vec3 tremble(float part) {
    // The last factor fades the swing to nothing at part 1.
    return Vec3(std::sin(part * 83), std::sin(part * 71 + 2), std::sin(part * 97 + 4)) * (1 - part);
}

Track trackOf(const Property& property, Way way, const Goal& goal, Vec3 start) {
    const bool isRelative = way == Way::ADD || way == Way::BY;
    if (!goal.path.empty()) {
        auto points = goal.path;
        if (isRelative) for (Vec3& point : points) point += start;
        // Going FROM, the current value is where the path ends; otherwise it is where the path
        // begins.
        points.insert(way == Way::FROM ? points.end() : points.begin(), start);
        return through(points);
    }
    const auto given = [&](Vec3 others) {
        return Vec3(goal.x.value_or(others.x), goal.y.value_or(others.y), goal.z.value_or(others.z));
    };
    const Vec3 amount = given({});
    if (way == Way::SHAKE) return [=](float part) { return start + amount * tremble(part); };
    if (way == Way::PUNCH)
        return [=, punch = FindEase("punch")](float part) { return start + amount * float(punch(part)); };

    // Axes not given keep their start: from (1, 2, 3) with x = 5 the end is (5, 2, 3). A scale BY
    // fills them with 1 instead, so that they are multiplied by nothing.
    Vec3 end = given(start);
    if (way == Way::BY && &property == &SCALE) end = start * given({1, 1, 1});
    else if (isRelative) end = start + amount;
    else if (&property == &ROTATION) end = theShortWayRound(start, end);
    if (way == Way::FROM) return [=](float part) { return Mix(end, start, part); };
    return [=](float part) { return Mix(start, end, part); };
}

int play(const Property& property, Ref<Object> object, Way way, Goal goal, Tween tween, Callback<> onEnd) {
    if (!object) return 0;
    if (way == Way::UPDATE) {
        tween.name = property.name;
        // This comes before the new tween is started, or that one would be stopped too.
        StopTweens(object, property.name);
    }
    Track track;
    if (way == Way::FROM) {
        // The value must be read before the jump, since it is the goal here. The other ways wait
        // for their first step, so they start from where the object is after the delay.
        track = trackOf(property, way, goal, property.get(object->Place()));
        property.set(object->Place(), track(0));
    }
    const auto step = [=, &property](float part) mutable {
        // Made once and kept, so a later lap of an ADD covers the same stretch and doesn't go on
        // from the last end.
        if (!track) track = trackOf(property, way, goal, property.get(object->Place()));
        property.set(object->Place(), track(part));
    };
    return TweenValue(object, std::move(tween), {object, step}, std::move(onEnd));
}

}    // namespace

int Move(Ref<Object> object, Way way, Goal goal, Tween tween, Callback<> onEnd) {
    // Chosen before goal is moved from.
    const Property& property = goal.inWorld ? WORLD_POSITION : POSITION;
    return play(property, object, way, std::move(goal), std::move(tween), std::move(onEnd));
}

int Rotate(Ref<Object> object, Way way, Goal degrees, Tween tween, Callback<> onEnd) {
    return play(ROTATION, object, way, std::move(degrees), std::move(tween), std::move(onEnd));
}

int Scale(Ref<Object> object, Way way, Goal goal, Tween tween, Callback<> onEnd) {
    return play(SCALE, object, way, std::move(goal), std::move(tween), std::move(onEnd));
}

}    // namespace engine
