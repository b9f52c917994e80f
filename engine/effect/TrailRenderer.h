#pragma once

#include "engine/model/MeshData.h"
#include "engine/ui/Graphic.h"

#include <deque>

namespace engine {

// A ribbon that follows its object and fades behind it.
class TrailRenderer : public Graphic {
    COMPONENT(TrailRenderer, Graphic)

    std::shared_ptr<Texture> _texture;             // its left edge is the tail
    float _seconds = 0.5f;
    float _width = 10, _endWidth = 0;              // at the object, and where it ends
    Color _endColor{1, 1, 1, 0};
    bool _shines = true;

public:
    std::string SortingLayer = "Default";
    int SortingOrder = 0;

    void SetTime(float seconds) { _seconds = seconds; }
    void SetWidth(float atObject, float atEnd) { _width = atObject, _endWidth = atEnd; }
    void Clear() { _points.clear(); }              // begins anew from where the object is then

    void Draw(Painter& painter, const Matrix& place, Color color) override;
    Solid SeenFrom(Vec3 eye) const override;       // a ribbon whose flat side looks there

protected:
    void OnDisabled() override { Clear(); }
    void OnLateUpdate() override;

private:
    struct Point { Vec3 at; double time; };        // in the world

    MeshData ribbon(Vec3 eye) const;

    std::deque<Point> _points;                     // the oldest first
};

}    // namespace engine
