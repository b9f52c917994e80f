// Where an object stands: in the world, or as a rectangle within the one above it. Everything is in units, y points up.
// What is written reads back at once, also while the object is inactive.
#pragma once

#include "engine/data/Geometry.h"

namespace engine {

class Object;

class Placement {
public:
    // Of every object: relative to the one above it. For a rectangle this is the pivot, seen from the pivot above.
    Vec3 Position() const;
    void SetPosition(Vec3 position);
    Vec3 WorldPosition() const { return World() * Vec3(); }
    void SetWorldPosition(Vec3 position);
    Quaternion Rotation() const { return _rotation; }
    void SetRotation(Quaternion rotation);
    Quaternion WorldRotation() const;
    void SetWorldRotation(Quaternion rotation);
    void LookAt(Vec3 point);                   // of the world: its z axis points there, its y axis up as far as it can
    Vec3 Scale() const { return _scale; }
    void SetScale(Vec3 scale);                 // negative mirrors
    const Matrix& World() const;               // from here to the world

    // Of rectangles: two corners, each fixed to a point of the rectangle above (0 0 is its lower left, 1 1 its upper right).
    bool IsRect() const { return _isRect; }
    void MakeRect();
    Vec2 AnchorMin() const { return _anchorMin; }
    Vec2 AnchorMax() const { return _anchorMax; }
    Vec2 Pivot() const { return _pivot; }
    Vec2 AnchoredPosition() const { return _position; }          // of the pivot, from its place between the anchors
    Vec2 SizeDifference() const { return _sizeDifference; }      // how much larger it is than the area between the anchors
    Vec2 OffsetMin() const { return _position - _sizeDifference * _pivot; }                  // of the corners, from the anchors
    Vec2 OffsetMax() const { return _position + _sizeDifference * (Vec2{1, 1} - _pivot); }
    void SetAnchors(Vec2 min, Vec2 max);
    void SetPivot(Vec2 pivot);
    void SetAnchoredPosition(Vec2 position);
    void SetSizeDifference(Vec2 difference);
    void SetOffsets(Vec2 min, Vec2 max);
    void Fill(float margin = 0);               // all of the rectangle above
    Vec2 Size() const;
    void SetSize(Vec2 size);                   // anchors stay
    void SetWidth(float width) { SetSize({width, Size().y}); }
    void SetHeight(float height) { SetSize({Size().x, height}); }
    Box Area() const;                          // seen from the pivot
    std::array<Vec3, 4> WorldCorners() const;  // lower left, upper left, upper right, lower right

private:
    friend class Layout;
    friend class Object;

    static constexpr Vec2 UNTOLD{-1e30f, -1e30f};

    void copyFrom(const Placement& other);
    void setWorld(const Matrix& world);
    void moved();       // position, turn or scale: everything below moves with it
    void resized();
    void forget() const;
    void forgetWorld() const;
    const Placement* above() const;
    Vec2 fromAnchors() const;

    Object* _owner = nullptr;
    bool _isRect = false;
    Vec2 _anchorMin{0.5f, 0.5f}, _anchorMax{0.5f, 0.5f}, _pivot{0.5f, 0.5f}, _position, _sizeDifference{100, 100};
    float _z = 0;
    Quaternion _rotation;
    Vec3 _scale{1, 1, 1};

    Vec2 _toldSize = UNTOLD;    // with which OnRectChanged was last called

    mutable Matrix _world;
    mutable Vec2 _size;
    mutable bool _worldKnown = false, _sizeKnown = false;
};

}    // namespace engine
