#pragma once

#include "engine/object/Object.h"
#include "engine/render/Painter.h"
#include "engine/ui/Wanted.h"

namespace engine {

class Mesh;

// Triangles in the units of a widget, seen from its pivot. Colours are multiplied with the widget's own.
struct Shape {
    std::shared_ptr<Texture> texture;              // none is plain colour
    std::vector<Vertex> vertices;
    std::vector<std::uint16_t> indices;

    void Clear();
    void AddVertex(Vec2 position, Vec2 uv = {}, Color color = {});
    void AddTriangle(int a, int b, int c);
    void AddQuad(Box area, Box part = {{0, 0}, {1, 1}}, Color color = {});    // uv: a part of the texture
};

// Something visible in a canvas, which catches the touches on its rectangle. To draw something new, override BuildShape
// and call MarkShape whenever the result would differ; a change of its area calls it too.
class Graphic : public Component {
    COMPONENT(Graphic, Component)

    Color _color;
    std::shared_ptr<Material> _material;
    bool _touches = true;

public:
    Color GetColor() const { return _color; }
    void SetColor(Color color) { _color = color; }
    void SetAlpha(float alpha) { _color.a = alpha; }
    const std::shared_ptr<Material>& GetMaterial() const { return _material; }
    void SetMaterial(std::shared_ptr<Material> material) { _material = std::move(material); }
    bool CatchesTouches() const { return _touches; }
    void SetCatchesTouches(bool on) { _touches = on; }

    // Multiplied with its colour, which stays as it is. Goes on in real time.
    void FadeTo(float alpha, double seconds);
    void TintTo(Color tint, double seconds);
    Color Tint() const;

    void MarkShape() { _built = false; }

    // Without a canvas above it, it stands in the world like a model, in metres, or turned to whoever looks at it.
    virtual bool FacesCamera() const { return false; }

    // What isn't flat there has a mesh in the world for each eye that looks at it.
    struct Solid { std::shared_ptr<Mesh> mesh; std::shared_ptr<Material> material; };
    virtual Solid SeenFrom(Vec3) const { return {}; }

    virtual Wanted Wants(Axis) const { return {}; }    // of groups and fitters that lay it out

    // On the way from its own units to the screen, in this colour.
    virtual void Draw(Painter& painter, const Matrix& place, Color color);

protected:
    void OnCreated() override;
    virtual void BuildShape(Shape& shape);         // into an empty one

private:
    struct Fade { Color from, to; double start = 0, seconds = 0; };

    Fade _fade;
    Shape _shape;
    Box _builtArea;
    bool _built = false;
};

// Draws nothing, but catches touches.
class TouchArea : public Graphic {
    COMPONENT(TouchArea, Graphic)

public:
    void Draw(Painter&, const Matrix&, Color) override {}
};

}    // namespace engine
