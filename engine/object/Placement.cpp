/*
 * Works out sizes, positions and world matrices on demand from the few values that are stored. A
 * question goes up through the parents, since each answer builds on the one above; sizes and
 * matrices are then kept. A change goes down through the children and drops what was kept:
 * matrices after a move, sizes as well after a change of the rectangle. Setters in world terms
 * convert to the parent's terms first.
 */
#include "engine/object/Placement.h"

#include "engine/object/Object.h"

namespace engine {

const Placement* Placement::above() const {
    const Object* parent = _owner->_parent.Get();
    return parent ? &parent->_place : nullptr;
}

// ---- What follows from what is stored ------------------------------------------------------------------------------

Vec2 Placement::Size() const {
    if (!_sizeKnown) {
        const auto* parent = above();
        // 200 wide above, anchors 0 and 1, difference -20: 200 * 1 - 20 = 180. With both anchors
        // at one point the difference alone is the size.
        _size = (parent ? parent->Size() : Vec2()) * (_anchorMax - _anchorMin) + _sizeDifference;
        if (!_isRect || std::isnan(_size.x) || std::isnan(_size.y)) _size = {};    // what equals nothing would never settle
        _sizeKnown = true;
    }
    return _size;
}

Box Placement::Area() const {
    const Vec2 size = Size();
    return {-(size * _pivot), size * (Vec2{1, 1} - _pivot)};
}

// From the pivot above to where anchored positions are counted from.
Vec2 Placement::fromAnchors() const {
    const auto* parent = above();
    if (!_isRect || !parent || !parent->_isRect) return {};
    // Between anchors that stand apart, its own pivot picks the point. Both at 1, above 200 wide
    // with pivot 0.5: (1 - 0.5) * 200 = 100.
    const Vec2 anchor = _anchorMin + (_anchorMax - _anchorMin) * _pivot;
    return (anchor - parent->_pivot) * parent->Size();
}

Vec3 Placement::Position() const { return {_position + fromAnchors(), _z}; }

const Matrix& Placement::World() const {
    if (!_worldKnown) {
        _world = Matrix::Of(Position(), _rotation, _scale);
        if (const auto* parent = above()) _world = parent->World() * _world;
        _worldKnown = true;
    }
    return _world;
}

std::array<Vec3, 4> Placement::WorldCorners() const {
    const auto [min, max] = Area();
    const Matrix& world = World();
    return {world * Vec3(min), world * Vec3(min.x, max.y), world * Vec3(max), world * Vec3(max.x, min.y)};
}

// ---- Changes -------------------------------------------------------------------------------------------------------

// Nothing below knows more than what is above it, so the walks end where nothing is known.
void Placement::forget() const {
    if (!_worldKnown && !_sizeKnown) return;
    _worldKnown = _sizeKnown = false;
    for (auto& child : _owner->_children) child->_place.forget();
}

void Placement::forgetWorld() const {
    if (!std::exchange(_worldKnown, false)) return;
    for (auto& child : _owner->_children) child->_place.forgetWorld();
}

void Placement::moved() { forgetWorld(); }

void Placement::resized() {
    // Forgotten first, so that whatever the owner does next reads the new size.
    forget();
    _owner->placeChanged();
}

void Placement::SetPosition(Vec3 position) {
    const Vec2 anchored = Vec2(position) - fromAnchors();
    if (anchored == _position && position.z == _z) return;
    _position = anchored;
    _z = position.z;
    moved();
}

void Placement::SetWorldPosition(Vec3 position) {
    const auto* parent = above();
    SetPosition(parent ? parent->World().Inverse() * position : position);
}

// Keeps place, turn and scale as they are seen from the world.
void Placement::setWorld(const Matrix& world) {
    const auto* parent = above();
    const Matrix local = parent ? parent->World().Inverse() * world : world;
    const auto column = [&](int i) { return Vec3(local.m[i * 4], local.m[i * 4 + 1], local.m[i * 4 + 2]); };
    Vec3 x = column(0), y = column(1), z = column(2);
    // Lengths have no sign, so mirroring is taken from the present scale: length 2 at scale -1
    // gives -2, and dividing by that below undoes the mirroring.
    const Vec3 scale(std::copysign(x.Length(), _scale.x), std::copysign(y.Length(), _scale.y), std::copysign(z.Length(), _scale.z));
    SetPosition(column(3));
    // An axis without length gives no direction: only the position is taken over then.
    if (scale.x == 0 || scale.y == 0 || scale.z == 0) return;
    x = x * (1 / scale.x), y = y * (1 / scale.y), z = z * (1 / scale.z);
    _rotation = Quaternion::OfAxes(x, y, z);
    SetScale(scale);
    // The turn was written directly, and SetScale drops nothing if the scale is the same.
    moved();
}

void Placement::copyFrom(const Placement& other) {
    // The assignment overwrites the owner too, and brings results that came from the other's
    // parent.
    Object* owner = _owner;
    *this = other;
    _owner = owner;
    _worldKnown = _sizeKnown = false;
    _toldSize = UNTOLD;
}

void Placement::SetRotation(Quaternion rotation) {
    if (_rotation == rotation) return;
    _rotation = rotation;
    moved();
}

Quaternion Placement::WorldRotation() const {
    const auto* parent = above();
    return parent ? parent->WorldRotation() * _rotation : _rotation;
}

void Placement::SetWorldRotation(Quaternion rotation) {
    const auto* parent = above();
    SetRotation(parent ? parent->WorldRotation().Inverse() * rotation : rotation);
}

void Placement::LookAt(Vec3 point) {
    const Vec3 way = point - WorldPosition(), side = Cross({0, 1, 0}, way);
    // At the point itself the turn stays. Straight up there is no side, so x is chosen: way (0, 5,
    // 0) gives z (0, 1, 0), x (1, 0, 0).
    if (way == Vec3()) return;
    const Vec3 z = Unit(way), x = side == Vec3() ? Vec3{1, 0, 0} : Unit(side);
    SetWorldRotation(Quaternion::OfAxes(x, Cross(z, x), z));
}

void Placement::SetScale(Vec3 scale) {
    if (_scale == scale) return;
    _scale = scale;
    moved();
}

void Placement::SetAnchoredPosition(Vec2 position) {
    if (_position == position) return;
    _position = position;
    moved();
}

void Placement::MakeRect() {
    if (!std::exchange(_isRect, true)) resized();
}

void Placement::SetAnchors(Vec2 min, Vec2 max) {
    // Becoming a rectangle changes the size, zero until then, so equal values end the call only if
    // it was one already.
    if (std::exchange(_isRect, true) && _anchorMin == min && _anchorMax == max) return;
    _anchorMin = min, _anchorMax = max;
    resized();
}

void Placement::SetPivot(Vec2 pivot) {
    if (std::exchange(_isRect, true) && _pivot == pivot) return;
    _pivot = pivot;
    resized();
}

void Placement::SetSizeDifference(Vec2 difference) {
    if (std::exchange(_isRect, true) && _sizeDifference == difference) return;
    _sizeDifference = difference;
    resized();
}

void Placement::SetOffsets(Vec2 min, Vec2 max) {
    // Comes first, because the next line reads the difference. Offsets 10 and -10 at pivot 0.5:
    // difference -20, position 10 - 10 = 0.
    SetSizeDifference(max - min);
    SetAnchoredPosition(min + _sizeDifference * _pivot);
}

void Placement::Fill(float margin) {
    SetAnchors({0, 0}, {1, 1});
    SetOffsets({margin, margin}, {-margin, -margin});
}

void Placement::SetSize(Vec2 size) {
    const auto* parent = above();
    // Size() solved for the difference: 150 wanted, 200 above, anchors 0 and 1 give -50.
    SetSizeDifference(size - (parent ? parent->Size() : Vec2()) * (_anchorMax - _anchorMin));
}

}    // namespace engine
