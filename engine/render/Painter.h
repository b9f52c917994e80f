// What everything on the screen is drawn with.
#pragma once

#include "engine/render/Texture.h"

#include <functional>
#include <optional>

namespace engine {

class Material;
class ModelView;
class Page;
struct Drawing;
enum class Effect : std::uint8_t;

struct Vertex {
    Vec2 position;                 // in pixels of the screen from its lower left corner
    Vec2 uv;                       // 0 to 1 over the texture, from its lower left corner
    std::uint32_t color = ~0u;     // multiplied with the texture: see Packed
    std::uint32_t added = 0;       // then added to it, within its shape; the alpha of this one has no say
};

std::uint32_t Packed(Color color);
Color Unpacked(std::uint32_t color);

struct Triangles {
    std::span<const Vertex> vertices;
    std::span<const std::uint16_t> indices;        // three for each
};

enum class Blend : std::uint8_t { NORMAL, ADD };

// Takes triangles in the order in which they cover each other, and hands them to the graphics library in as few calls
// as it can: pictures of ordinary size share a texture there, clipping is done here.
class Painter {
public:
    explicit Painter(Vec2 size);           // in pixels; without a screen or a target nobody sees what it draws
    ~Painter();

    // No texture draws plain colour.
    void Draw(const std::shared_ptr<Texture>& texture, const Triangles& triangles, Blend blend = Blend::NORMAL);
    // With its shader and colour; no texture takes the material's own.
    void Draw(const Material& material, const std::shared_ptr<Texture>& texture, const Triangles& triangles);

    // Quads of four vertices each: lower left, upper left, upper right, lower right.
    void DrawQuads(const std::shared_ptr<Texture>& texture, std::span<const Vertex> vertices, Blend blend = Blend::NORMAL);

    // Until it is taken back, only what lies within this box, and the boxes around it, is drawn.
    void PushClip(Box box);
    void PopClip();
    Box Clip() const;                      // what is left of the screen; nothing outside it needs to be drawn

    // What is drawn between the first two is the shape that everything up to the last is cut to. Shapes may stand in
    // shapes.
    void BeginMask(bool visible);          // if the shape itself is to be seen
    void EndMask();
    void PopMask();

    // Until its end all positions lie in a space that this matrix brings to the picture, whose corners are -1 -1 and 1 1.
    void BeginSpace(const Matrix& toPicture);
    void EndSpace();

    void DrawModels(std::shared_ptr<ModelView> view);

    Vec2 Size() const;                     // of the picture that is being drawn, in pixels
    int Calls() const;                     // made to the graphics library for the last picture

private:
    friend class ModelView;
    friend class RenderTarget;
    friend class Screen;
    struct State;

    void begin(Vec2 size);
    void finish(std::optional<Color> background, Page* target) const;
    void letGo();                          // of what was drawn
    const Drawing& drawing() const;
    void draw(const std::shared_ptr<Texture>& given, const Triangles& triangles, Effect effect);

    std::unique_ptr<State> _state;
};

}    // namespace engine
