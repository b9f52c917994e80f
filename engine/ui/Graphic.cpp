/*
 * Builds the triangles of a widget, keeps them, and draws them moved and coloured. Draw calls
 * BuildShape only after MarkShape or a change of area; otherwise it reuses the kept shape. Fades
 * aren't stepped: Tint works out the present colour from the start time whenever it is asked. Draw
 * reads neither the widget's colour nor its tint, so the caller has to put them into the colour it
 * passes.
 */
#include "engine/ui/Graphic.h"

#include "engine/object/Stored.h"
#include "engine/object/World.h"
#include "engine/render/Material.h"

namespace engine {

STORED(Graphic, _color, _material, _touches)
STORED(TouchArea)

// ---- Shapes --------------------------------------------------------------------------------------------------------

void Shape::Clear() {
    texture = nullptr;
    vertices.clear();
    indices.clear();
}

void Shape::AddVertex(Vec2 position, Vec2 uv, Color color) { vertices.push_back({position, uv, Packed(color)}); }

void Shape::AddTriangle(int a, int b, int c) {
    // Indices have 16 bits, so a shape can use vertices 0 to 65535.
    for (const int corner : {a, b, c}) indices.push_back(std::uint16_t(corner));
}

void Shape::AddQuad(Box area, Box part, Color color) {
    // Lets quads follow one another in a shape: with four vertices there already, the triangles
    // are 4, 5, 6 and 4, 6, 7.
    const int first = int(vertices.size());
    AddVertex(area.min, part.min, color);
    AddVertex({area.min.x, area.max.y}, {part.min.x, part.max.y}, color);
    AddVertex(area.max, part.max, color);
    AddVertex({area.max.x, area.min.y}, {part.max.x, part.min.y}, color);
    AddTriangle(first, first + 1, first + 2);
    AddTriangle(first, first + 2, first + 3);
}

// ---- Fading --------------------------------------------------------------------------------------------------------

Color Graphic::Tint() const {
    const auto& [from, to, start, seconds] = _fade;
    // Without a duration this equals `seconds`, so the next line returns the goal and nothing is
    // divided by zero.
    const double passed = seconds > 0 ? World::RealTime() - start : seconds;
    if (passed >= seconds) return to;
    return Mix(from, to, float(passed / seconds));
}

void Graphic::TintTo(Color tint, double seconds) {
    // Starts from the tint of this moment, so a fade that interrupts another doesn't jump.
    _fade = {Tint(), tint, seconds > 0 ? World::RealTime() : 0, seconds};
}

// Takes the colour the running fade is heading for, so that one is still reached, within the new
// time.
void Graphic::FadeTo(float alpha, double seconds) { TintTo(_fade.to.WithAlpha(alpha), seconds); }

// ---- Drawing -------------------------------------------------------------------------------------------------------

void Graphic::OnCreated() { Place().MakeRect(); }

void Graphic::BuildShape(Shape& shape) { shape.AddQuad(Place().Area()); }

void Graphic::Draw(Painter& painter, const Matrix& place, Color color) {
    // Marked as built before BuildShape runs, so a MarkShape called in there holds for the next
    // draw.
    if (!std::exchange(_built, true) || _builtArea != Place().Area()) {
        _builtArea = Place().Area();
        _shape.Clear();
        BuildShape(_shape);
    }
    // Shared by all graphics to reuse its memory; two threads must not draw at once.
    static std::vector<Vertex> placed;
    placed = _shape.vertices;
    const std::uint32_t packed = Packed(color);
    const auto& m = place.m;
    for (Vertex& vertex : placed) {
        const Vec2 p = vertex.position;
        vertex.position = {m[0] * p.x + m[4] * p.y + m[12], m[1] * p.x + m[5] * p.y + m[13]};
        // A vertex in opaque white, ~0u, takes the colour as it is and skips the unpacking.
        vertex.color = vertex.color == ~0u ? packed : Packed(color * Unpacked(vertex.color));
    }
    if (_material) painter.Draw(*_material, _shape.texture, {placed, _shape.indices});
    else painter.Draw(_shape.texture, {placed, _shape.indices});
}

}    // namespace engine
