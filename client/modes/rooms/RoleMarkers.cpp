/*
 * Works out where each place of a formation stands on the pitch, and moves the pins that mark
 * wanted places. RoleSpots reads the end points of the roles once, in its constructor, and later
 * interpolates between them. TBnxMarkerObj runs one tween to and fro, which calls bob on the way
 * and turn at each end. SetType changes the picture at once but leaves a running movement to turn.
 */
#include "client/modes/rooms/RoleMarkers.h"

#include "client/framework/ui/ShowSprite.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Formation.h"
#include "engine/anim/Tween.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"

STORED(TBnxMarkerObj, _icon, _shadow, _markers)

RoleSpots::RoleSpots(Ref<Object> points) {
    constexpr char TAG[] = "TBnxRoleMarker";
    // A point with another tag counts as missing. Without a first point the role gets no entry,
    // and GetRoleMarkerPos gives the zero position for it.
    const auto find = [&](std::string_view role, int end) -> Ref<Object> {
        const auto point = points->Find(Format("DummyMark_{0}_{1}", role, end));
        return point && point->Tag == TAG ? point : nullptr;
    };
    const auto at = [origin = points->Place().Position()](Ref<Object> point) {
        const Vec3 place = origin + point->Place().Position();
        return Vec2{place.x, place.y};
    };
    for (auto& [name, role] : MembersOf<ROLE>())
        if (const auto first = find(name, 0)) _ends[ROLE(role)] = {at(first), at(find(name, 1) ? find(name, 1) : first)};
}

Vec2 RoleSpots::GetRoleMarkerPos(ROLE role, std::size_t idx, std::size_t num) const {
    const auto ends = _ends.find(role);
    if (!num || ends == _ends.end()) return {};
    // One alone stands in the middle. Three get the parts 0, 0.5 and 1, so the outer two stand on
    // the end points.
    const float part = num < 2 ? 0.5f : std::clamp(float(idx) / float(num - 1), 0.f, 1.f);
    return Mix(ends->second.first, ends->second.second, part);
}

std::vector<RoleSpots::Spot> RoleSpots::Of(std::uint32_t formationId) const {
    std::vector<Spot> spots;
    const auto roles = Qm::MasterData::Formation[formationId].GetPosRoles();
    for (std::size_t i = 0; i < roles.size(); ++i) {
        // Counts those of the same role ahead of this one: the second of two gets index 1 and so
        // the far end.
        const auto before = std::count(roles.begin(), roles.begin() + std::ptrdiff_t(i), roles[i]);
        spots.push_back({std::uint32_t(i + 1), roles[i], GetRoleMarkerPos(roles[i], std::size_t(before), std::size_t(std::ranges::count(roles, roles[i])))});
    }
    // The minus puts higher role values first, and equal ones go by place: role values 1, 1, 3
    // come out as places 3, 1, 2.
    std::ranges::sort(spots, {}, [](auto& spot) { return std::pair(-int(spot.role), spot.place); });
    return spots;
}

// There is nothing to see before it's known who is wanted.
void TBnxMarkerObj::OnCreated() {
    Qm::ShowSprite(_icon, nullptr);
    _shadow->SetEnabled(false);
}

void TBnxMarkerObj::OnStart() {
    constexpr double MOVE_SEC = 0.3;
    TweenValue(Owner(), {.seconds = MOVE_SEC, .ease = "easeOutSine", .loop = Loop::PING_PONG}, {this, &TBnxMarkerObj::bob}, {this, &TBnxMarkerObj::turn});
}

void TBnxMarkerObj::bob(float part) {
    constexpr float MOVE_RANGE = 20, SCALE_RANGE = 0.8f, AVAILABLE_RANGE = 0.5f;
    // An Empty place rises by 20 while its shadow shrinks to 0.2, an Available one by 10 and to
    // 0.6. A Crowded one keeps still.
    const float range = _moveType == Type::Empty ? 1 : _moveType == Type::Available ? AVAILABLE_RANGE : 0;
    _icon->Owner()->Place().SetAnchoredPosition({0, range * MOVE_RANGE * part});
    const float scale = 1 - range * SCALE_RANGE * part;
    _shadow->Owner()->Place().SetScale({scale, scale, 1});
}

void TBnxMarkerObj::turn() {
    // The first turn is at the top and only flips _isBack. The next is at the bottom, where part
    // is 0 and a new range makes no jump.
    if (_isBack) _moveType = _dispType;
    _isBack = !_isBack;
}

void TBnxMarkerObj::SetType(Type type) {
    if (type == _dispType) return;
    const auto index = std::size_t(type);
    Qm::ShowSprite(_icon, type != Type::None && index < _markers.size() ? _markers[index] : nullptr);
    _shadow->SetEnabled(type != Type::None);
    if (type == Type::None) bob(0);
    // A pin without movement has none to finish, so it needn't wait for the bottom.
    if (_moveType == Type::None) _moveType = type;
    _dispType = type;
}
