// A net hangs from the bar and the posts down to the ground, on which it lies loosely. Each knot moves only to and fro across the
// net, held by its neighbours and by its weight: enough for it to bulge where the ball is, and to swing out.
#pragma GCC visibility push(default)
#include "client/model3d/stage/GoalNetLibrary.h"
#pragma GCC visibility pop

#include <algorithm>
#include <cmath>
#include <memory>
#include <vector>

namespace {

struct Vec { float x, y, z; };

Vec operator+(Vec a, Vec b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
Vec operator-(Vec a, Vec b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
Vec operator*(Vec a, float f) { return {a.x * f, a.y * f, a.z * f}; }
float dot(Vec a, Vec b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
float length(Vec a) { return std::sqrt(dot(a, a)); }
Vec cross(Vec a, Vec b) { return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x}; }

constexpr float LINE = 52.63F, TOP = 2.5F, POST = 3.72F, ROOF = 1, GROUND = 2;    // how deep it is above and below
constexpr float MESH = 0.14F;                          // of its picture

// A knot is drawn at `rest` plus `out` times `bulge`; `speed` is the change of `bulge` in a
// second. Tied knots keep a bulge of 0 and still pull at their neighbours.
struct Knot {
    Vec rest, out;                                     // out: away from the pitch
    float s, t;
    bool isTied;
    std::vector<std::uint16_t> neighbours;
    float bulge = 0, speed = 0;
};

// Holds the net as four sheets in one list of knots, which the triangles and neighbours index.
// Touch() sets bulges and wakes the net, Step() lets them swing and fall asleep again, and the
// functions at the end copy the result out. The knots' number and order stay fixed after
// construction, so indices and picture places need to be fetched only once.
class GoalNet {
public:
    std::vector<Knot> knots;
    std::vector<std::uint16_t> triangles;
    bool isMoving = false;

    GoalNet() {
        const Vec bar{LINE, TOP, 0}, roof{LINE + ROOF, TOP, 0}, ground{LINE + GROUND, 0, 0};
        // This makes 429 + 198 + 2 * 143 = 913 knots, which fit the 16 bit indices. Finer sheets
        // have to stay below 65536 in all.
        constexpr int ACROSS = 32, BACK = 12, DEEP = 5, SIDE = 10;
        const Vec left{0, 0, -POST}, right{0, 0, POST};
        addSheet(roof + left, roof + right, ground + left, ground + right, ACROSS, BACK);
        addSheet(bar + left, bar + right, roof + left, roof + right, ACROSS, DEEP);
        const Vec foot{LINE, 0, 0};
        addSheet(bar + left, roof + left, foot + left, ground + left, SIDE, BACK);
        addSheet(roof + right, bar + right, ground + right, foot + right, SIDE, BACK);
        // Has to come after all four sheets, since it joins knots of the back with knots of the
        // sides.
        sewCorners();
    }

    void Rest() {
        for (Knot& knot : knots) knot.bulge = knot.speed = 0;
        isMoving = false;
    }

    // The knots around the ball can't be where it is.
    void Touch(Vec ball, float radius, float side) {
        constexpr float FARTHEST = 0.7F, REACH = 0.9F;
        // Added to the depth, so the net gives way before the ball's middle gets to it.
        const float gap = 2 * radius;                  // it's straight between its knots
        // One net serves both goals: a ball at the other end is turned half around the centre
        // spot, which negates x and z.
        if (ball.x < 0) ball = {-ball.x, ball.y, -ball.z};
        for (Knot& knot : knots) {
            if (knot.isTied) continue;
            const Vec way = ball - knot.rest;
            // `depth` is how far the ball is past the resting net along `out`, and `aside` how far
            // it is beside the knot, with 1 at the edge of REACH.
            const float depth = dot(way, knot.out), aside = length(way - knot.out * depth) / REACH;
            // Fades from the ball to the edge. With radius .11, depth .3 and side 1, the knot
            // right behind the ball bulges .52, and one half way to the edge .39.
            const float bulge = (depth + gap * side) * (1 - aside * aside);
            // A touch only ever pushes a knot farther to its side, so a slower ball or a second
            // touch doesn't pull it back. Multiplying by `side` lets one comparison serve both
            // directions.
            if (aside >= 1 || std::abs(depth) > FARTHEST || bulge * side <= std::max(0.F, knot.bulge * side)) continue;
            knot.bulge = bulge;
            knot.speed = 0;
            isMoving = true;
        }
    }

    void Step(float seconds) {
        constexpr float STIFF = 420, WEIGHT = 26, DAMPING = 5.5F, LONGEST = 1 / 240.F, STILL = 0.004F;
        if (!isMoving) return;
        // Long frames are cut into steps of at most 1/240 s, as such stiff springs would blow up
        // with longer ones: 1/60 s makes about 4 steps. Time beyond a quarter of a second is
        // dropped.
        for (float left = std::min(seconds, 0.25F); left > 0; left -= LONGEST) {
            const float step = std::min(left, LONGEST);
            // All speeds are found before any bulge changes; in a single loop the result would
            // depend on the order of the knots.
            for (Knot& knot : knots) {
                if (knot.isTied) continue;
                float pull = 0;
                for (const auto other : knot.neighbours) pull += knots[other].bulge - knot.bulge;
                // The pull is averaged, so knots with more neighbours, such as the sewn ones, are
                // no stiffer than the rest.
                knot.speed += (STIFF * pull / float(knot.neighbours.size()) - WEIGHT * knot.bulge - DAMPING * knot.speed) * step;
            }
            for (Knot& knot : knots) knot.bulge += knot.speed * step;
        }
        isMoving = std::ranges::any_of(knots, [&](const Knot& knot) { return std::abs(knot.bulge) > STILL || std::abs(knot.speed) > STILL * 10; });
        // Clears the small remains, so that the net lies exactly at rest and Step() costs nothing
        // until the next touch.
        if (!isMoving) Rest();
    }

private:
    // No pole holds the net where its back meets its sides: there both move as one, outwards from the corner.
    void sewCorners() {
        constexpr float HALF = 0.7071068F;
        const auto isCorner = [](const Knot& knot) { return knot.rest.y < TOP && std::abs(knot.rest.z) == POST && std::abs(knot.rest.x - backAt(knot.rest.y)) < 0.001F; };
        for (Knot& one : knots)
            for (Knot& other : knots) {
                // Comparing addresses handles each pair once and keeps a knot from being sewn to
                // itself.
                if (&one >= &other || !isCorner(one) || !isCorner(other) || std::abs(one.rest.y - other.rest.y) > 0.001F || one.rest.z != other.rest.z) continue;
                // Both knots get the same neighbours, direction and freedom. Starting from the
                // same bulge they then move alike in Step(), and the seam stays closed without
                // their being one knot.
                one.neighbours.insert(one.neighbours.end(), other.neighbours.begin(), other.neighbours.end());
                other.neighbours = one.neighbours;
                one.out = other.out = {HALF, 0, std::copysign(HALF, one.rest.z)};
                one.isTied = other.isTied = false;
            }
    }

    // The back slopes: x is 54.63 on the ground and 53.63 at the height of the bar.
    static float backAt(float height) { return LINE + GROUND + (ROOF - GROUND) * height / TOP; }

    // Four corners, rows from the first two to the last two. The edges are tied, but for one on the ground, which slides there, and what is sewn afterwards.
    void addSheet(Vec a, Vec b, Vec c, Vec d, int columns, int rows) {
        const auto first = std::uint16_t(knots.size());
        const Vec across = b - a, normal = cross(across, c - a);
        Vec out = normal * (1 / length(normal));
        const Vec middle{LINE + 0.7F, 1, 0};
        // `middle` is a point inside the goal. Whichever way the corners go round, `out` ends up
        // pointing away from it.
        if (dot((a + b + c + d) * 0.25F - middle, out) < 0) out = out * -1;
        // The lower limit keeps the level roof, whose flat part is zero, from dividing by zero.
        const Vec flat{out.x, 0, out.z}, alongGround = flat * (1 / std::max(length(flat), 0.01F));
        for (int row = 0; row <= rows; ++row)
            for (int column = 0; column <= columns; ++column) {
                const float u = float(column) / float(columns), v = float(row) / float(rows);
                // Judged by the third corner alone, so sheets that reach the ground have to be
                // given with their ground edge last.
                const bool isLoose = row == rows && c.y == 0;
                const bool isTied = row == 0 || (row == rows && !isLoose) || column == 0 || column == columns;
                const Vec way = isLoose ? alongGround : out;
                // Picture places are lengths in meshes. Across, the longer of the two edges counts
                // for every row, so on the sides the meshes narrow towards the top.
                knots.push_back({(a * (1 - u) + b * u) * (1 - v) + (c * (1 - u) + d * u) * v, way, u * std::max(length(across), length(d - c)) / MESH, v * length(c - a) / MESH, isTied});
            }
        const auto at = [&](int row, int column) { return std::uint16_t(first + row * (columns + 1) + column); };
        for (int row = 0; row <= rows; ++row)
            for (int column = 0; column <= columns; ++column) {
                auto& near = knots[at(row, column)].neighbours;
                if (row > 0) near.push_back(at(row - 1, column));
                if (row < rows) near.push_back(at(row + 1, column));
                if (column > 0) near.push_back(at(row, column - 1));
                if (column < columns) near.push_back(at(row, column + 1));
                // The last row and column have neighbours but begin no cell of their own.
                if (row == rows || column == columns) continue;
                for (const auto corner : {at(row, column), at(row, column + 1), at(row + 1, column), at(row + 1, column), at(row, column + 1), at(row + 1, column + 1)})
                    triangles.push_back(corner);
            }
    }
};

// Made by MatchGoalNetInit and dropped by MatchGoalNetQuit. The other functions use it without
// asking, so they may be called only between those two.
std::unique_ptr<GoalNet> net;

}    // namespace

void MatchGoalNetInit() { net = std::make_unique<GoalNet>(); }
void MatchGoalNetQuit() { net.reset(); }
void MatchGoalNetReset() { net->Rest(); }
std::int32_t MatchGoalNetIsMoving() { return net->isMoving; }
void MatchGoalNetUpdateDelta(float seconds) { net->Step(seconds); }
void MatchGoalNetImpulseIn(float x, float y, float z, float radius) { net->Touch({x, y, z}, radius, 1); }
void MatchGoalNetImpulseOut(float x, float y, float z, float radius) { net->Touch({x, y, z}, radius, -1); }
std::int32_t MatchGoalNetGetNetVertexCount() { return std::int32_t(net->knots.size()); }
std::int32_t MatchGoalNetGetNetIndexCount() { return std::int32_t(net->triangles.size()); }
// The caller's array needs room for MatchGoalNetGetNetIndexCount() values.
void MatchGoalNetGetNetIndices(std::uint16_t* triangles) { std::ranges::copy(net->triangles, triangles); }

// Writes three floats for each knot, in the order that the indices count in. Height is cut off at
// 0, so a bulging net never goes through the ground.
void MatchGoalNetGetNetVertices(float* places) {
    for (const Knot& knot : net->knots) {
        const Vec at = knot.rest + knot.out * knot.bulge;
        for (const float part : {at.x, std::max(at.y, 0.F), at.z}) *places++ = part;
    }
}

// Two floats for each knot, in the same order as the vertices; they don't change while the net
// moves.
void MatchGoalNetGetNetST(float* places) {
    for (const Knot& knot : net->knots) {
        *places++ = knot.s;
        *places++ = knot.t;
    }
}
