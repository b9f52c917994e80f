// Which way the sides attack, and where on the pitch a place lies. Places are in metres about the pitch's centre; the
// home side attacks towards -x in the first half. Main thread only.
#pragma once

#include "client/match/playback/PlayerID.h"
#include "engine/data/Geometry.h"

namespace match {

constexpr float GOAL_LINE = 52.63F, SIDE_LINE = 34.05F;    // metres from the centre spot

struct SideEx {
    static constexpr defines::Side Reverse(defines::Side side) {
        return side == defines::Side::Home ? defines::Side::Away : defines::Side::Home;
    }
    static void SetOffenseDir(defines::MatchHalf half) { _isFirst = half == defines::MatchHalf::First; }
    static defines::MatchHalf GetOffenseDir() { return _isFirst ? defines::MatchHalf::First : defines::MatchHalf::Second; }

    // Towards where it attacks, along x, of length 1.
    static Vec3 OffenseDir(defines::Side side) { return {(side == defines::Side::Home) == _isFirst ? -1.F : 1.F, 0, 0}; }

private:
    static inline bool _isFirst = true;
};

struct TeamTargetEx {
    static void SetOurTeamSide(defines::Side side) { _ours = side; }
    static defines::Side GetSide(defines::TeamTarget target);

private:
    static inline defines::Side _ours = defines::Side::Home;
};

// A place as a side sees it that always attacks towards +x; the same again leads back.
inline Vec3 GetOffenseCoordinate(Vec3 place, defines::Side side) {
    const float way = SideEx::OffenseDir(side).x;
    return {place.x * way, place.y, place.z * way};
}

inline float GroundDistance(Vec3 a, Vec3 b) { return std::hypot(a.x - b.x, a.z - b.z); }
inline Vec3 CloneXZ(Vec3 place, float y) { return {place.x, y, place.z}; }

// From beyond the boards around the pitch a camera would see their backs.
constexpr float BOARDS_X = 56, BOARDS_Z = 37;
inline Vec3 WithinBoards(Vec3 place) { return {std::clamp(place.x, -BOARDS_X, BOARDS_X), place.y, std::clamp(place.z, -BOARDS_Z, BOARDS_Z)}; }

// The heading of a turn about the vertical axis.
float EulerAngleYRad(Quaternion turn);
inline float EulerAngleYDeg(Quaternion turn) { return EulerAngleYRad(turn) * 57.29578F; }

// The same angle from -180 to 180 degrees.
float NarrowAngle(float degrees);

// Areas, of places as the attacking side sees them.
constexpr float SIDE_AREA_Z = 11.349999F, THIRD_X = 17.543333F;
inline bool IsRightSideArea(Vec3 place) { return place.z < -SIDE_AREA_Z; }
inline bool IsLeftSideArea(Vec3 place) { return place.z > SIDE_AREA_Z; }
inline bool IsCenterArea(Vec3 place) { return std::abs(place.z) <= SIDE_AREA_Z; }
inline bool IsAttackingThird(Vec3 place) { return place.x > THIRD_X; }
inline bool IsDefendingThird(Vec3 place) { return place.x < -THIRD_X; }

}    // namespace match
