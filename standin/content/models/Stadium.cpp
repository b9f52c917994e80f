/*
 * Builds the surroundings of a pitch out of quads. MakePath yields a closed line, and MakeSweep
 * and MakeStand lead pairs of stations along it, each a distance outwards and a height; MakeBar
 * and MakeSheet need no path. All of them end in addQuad, which adds four corners of its own for
 * each quad, so that neighbours share no normals and edges stay hard.
 */
#include "standin/content/models/Stadium.h"

#include "standin/content/models/Attributes.h"

#include <numbers>
#include <sstream>

namespace content {

namespace {

constexpr float PI = std::numbers::pi_v<float>;

// From the lower left onwards around; the front is where `front` points to.
void addQuad(Solid& solid, const std::string& material, std::array<Vec3, 4> at, std::array<Vec2, 4> picture, std::array<Color, 4> colors, Vec3 front) {
    const int first = int(solid.corners.size());
    const Vec3 normal = Unit(front);
    for (std::size_t i = 0; i < 4; ++i) solid.corners.push_back({.at = at[i], .normal = normal, .picture = picture[i], .color = colors[i]});
    auto& triangles = solid.triangles[material];
    const std::size_t begin = triangles.size();
    for (const int corner : {0, 1, 2, 0, 2, 3}) triangles.push_back(first + corner);
    // The winding is measured on the first three points and turned if it disagrees with `front`,
    // so callers have to get `front` right, while the points may go round either way.
    Solid::FaceOutwards(triangles, begin, Dot(Cross(at[1] - at[0], at[2] - at[0]), front));
}

struct Station {
    float out, up;
    Color color;
};

// Where the path stands when it is moved outwards.
Path moved(const Path& path, float out) {
    Path to = path;
    // The last point repeats the first and is left out of the count. For i = 0 and i = count the
    // neighbours are the same two points, so both ends move alike and the path stays closed.
    const std::size_t count = path.size() - 1;
    for (std::size_t i = 0; i <= count; ++i) {
        const Vec2 way = path[(i + 1) % count] - path[(i + count - 1) % count];
        const float length = way.Length();
        // The direction between the two neighbours, turned to the right and made one long, so that
        // `out` is a distance.
        to[i] += Vec2{way.y / length, -way.x / length} * out;
    }
    return to;
}

struct Band {
    std::string material;
    float every = 0, from = 0, top = 0, bottom = 1;    // metres that the picture covers, where it begins, which part of it
};

void sweep(Solid& solid, const Path& path, const Station& a, const Station& b, const Band& band) {
    const Path low = moved(path, a.out), high = moved(path, b.out);
    // Lengths are summed along the lower edge and used for the upper one too, which keeps the
    // picture's seams straight up the band. Without `every` all corners take the middle column of
    // the picture.
    float length = band.from;
    for (std::size_t i = 0; i + 1 < path.size(); ++i) {
        const float next = length + (low[i + 1] - low[i]).Length();
        const Vec2 way = low[i + 1] - low[i], outwards = Vec2{way.y, -way.x} / way.Length();
        const float u = band.every != 0 ? length / band.every : .5f, v = band.every != 0 ? next / band.every : .5f;
        // The way from a to b, turned left: a flat step going outwards faces up, and a riser going
        // up faces inwards to the pitch.
        const Vec3 front{-(b.up - a.up) * outwards.x, b.out - a.out, -(b.up - a.up) * outwards.y};
        addQuad(solid, band.material,
                {Vec3{low[i].x, a.up, low[i].y}, {low[i + 1].x, a.up, low[i + 1].y}, {high[i + 1].x, b.up, high[i + 1].y}, {high[i].x, b.up, high[i].y}},
                {Vec2{u, band.bottom}, {v, band.bottom}, {v, band.top}, {u, band.top}}, {a.color, a.color, b.color, b.color}, front);
        length = next;
    }
}

}    // namespace

// Around it the outside lies to the right.
Path MakePath(const engine::XmlElement& element, float detail) {
    const Attributes path(element);
    const Vec2 half = path.Size("size") / 2;
    const float corner = path.Number("corner", 0);
    // Detail 1 gives 6 steps for each rounded corner, .5 gives 3, and there are never fewer than
    // 2.
    const int steps = std::max(2, int(std::lround(6 * detail)));
    Path points;
    for (int quarter = 0; quarter < 4; ++quarter) {
        const float x = quarter == 0 || quarter == 3 ? 1.f : -1.f, z = quarter < 2 ? 1.f : -1.f;
        for (int i = 0; i <= steps; ++i) {
            const float angle = (float(quarter) + float(i) / float(steps)) * PI / 2;
            // Each quarter circle sits around its own centre, `corner` away from both sides. The
            // straight sides come about by themselves, between the last point of one quarter and
            // the first of the next.
            points.push_back({x * (half.x - corner) + std::cos(angle) * corner, z * (half.y - corner) + std::sin(angle) * corner});
        }
    }
    // Closes the path, as moved() and sweep() expect. With 6 steps that makes 4 * 7 + 1 = 29
    // points.
    points.push_back(points[0]);
    return points;
}

Solid MakeSweep(const engine::XmlElement& element, const Path& path) {
    const Attributes profile(element);
    std::vector<Station> stations;
    for (const auto& child : element.children) {
        const Attributes point(child);
        stations.push_back({point.Number("out"), point.Number("up"), point.Tint("color", profile.Tint("color"))});
    }
    Solid solid;
    // Each pair of neighbouring points makes one band, so a single point makes nothing.
    for (std::size_t i = 0; i + 1 < stations.size(); ++i)
        sweep(solid, path, stations[i], stations[i + 1], {"", profile.Number("every", 0)});
    return solid;
}

// Steps with a row of people on each, who stand in the lower part of the shadow the higher they are. The rows are the same
// picture, moved and mirrored so that nobody sees it.
Solid MakeStand(const engine::XmlElement& element, const Path& path) {
    const Attributes stand(element);
    const int rows = int(stand.Number("rows"));
    const float out = stand.Number("out"), up = stand.Number("up"), deep = stand.Number("deep"), high = stand.Number("high");
    const Color step = stand.Tint("color"), edge = stand.Tint("edge", step), crowd = stand.Tint("light");
    const std::string people = stand.Text("crowd", "");
    const float every = stand.Number("every", 22), dim = stand.Number("dim", .5f);
    Solid solid;
    for (int i = 0; i < rows; ++i) {
        // Rows get darker towards the top: with 10 rows and `dim` .5 the first has light 1 and the
        // last .55.
        const float o = out + float(i) * deep, u = up + float(i) * high, light = 1 - dim * float(i) / float(rows);
        sweep(solid, path, {o, u, step}, {o + deep, u, step}, {});
        sweep(solid, path, {o + deep, u, step}, {o + deep, u + high, edge}, {});
        if (people.empty()) continue;
        const Color top = crowd * Color{light, light, light}, bottom = top * Color{.7f, .75f, .9f};
        // An upright band 1.2 high, a little above the step so that it doesn't sink into it. Odd
        // rows have a negative `every`, which mirrors the picture. The shift comes from the sine
        // of the row's distance, so it looks random but is the same each time, and stays within
        // one picture's width.
        sweep(solid, path, {o + deep * .64f, u + .02f, bottom}, {o + deep * .64f, u + 1.22f, top}, {people, i % 2 ? -every : every, every * std::fmod(std::sin(o * 12.9898f) * 43758.5f, 1.f)});
    }
    return solid;
}

Solid MakeBar(const engine::XmlElement& element, float detail) {
    const Attributes bar(element);
    const Vec3 from = bar.Point("from"), to = bar.Point("to"), way = Unit(to - from);
    // A steep bar is crossed with z instead of y, since the cross product with a parallel axis
    // would be zero and have no direction.
    const Vec3 across = Unit(Cross(way, std::abs(way.y) > .5f ? Vec3{0, 0, 1} : Vec3{0, 1, 0})), third = Cross(way, across);
    const int sides = std::max(4, int(std::lround(bar.Number("sides", 8) * detail)));
    const float radius = bar.Number("thick") / 2;
    const Color light = bar.Tint("color"), dark = light * bar.Tint("below", Color{.7f, .74f, .82f});
    Solid solid;
    for (int i = 0; i < sides; ++i) {
        const auto rim = [&](int side) {
            const float angle = 2 * PI * float(side) / float(sides);
            return across * std::cos(angle) + third * std::sin(angle);
        };
        const Vec3 a = rim(i), b = rim(i + 1);
        // Shading goes by how far the middle of the side looks up: straight up gives `light`,
        // straight down `dark`, and sideways half of each.
        const Color color = engine::Mix(dark, light, .5f + .5f * Unit(a + b).y);
        addQuad(solid, "", {from + a * radius, from + b * radius, to + b * radius, to + a * radius}, {Vec2{.5f, .5f}, {.5f, .5f}, {.5f, .5f}, {.5f, .5f}},
                {color, color, color, color}, a + b);
    }
    return solid;
}

// Four corners, with the picture as often across and up as `picture` says.
Solid MakeSheet(const engine::XmlElement& element) {
    const Attributes sheet(element);
    std::array<Vec3, 4> at;
    std::istringstream numbers(sheet.Text("corners"));
    for (Vec3& corner : at)
        if (!(numbers >> corner.x >> corner.y >> corner.z)) sheet.Fail("needs four corners");
    const Vec2 times = sheet.Size("picture", Vec2{1, 1});
    const Color color = sheet.Tint("color");
    Solid solid;
    // `front` is the reverse of the corners' own cross product, so addQuad swaps the winding here.
    // The first corner gets the picture's lower left, as v counts downwards: `times` of 2 and 3
    // repeats it twice across and three times up.
    addQuad(solid, "", at, {Vec2{0, times.y}, times, {times.x, 0}, {0, 0}}, {color, color, color, color}, Cross(at[1] - at[0], at[2] - at[0]) * -1);
    return solid;
}

}    // namespace content
