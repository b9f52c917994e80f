#pragma once

#include "engine/render/Page.h"
#include "engine/render/Painter.h"

#include <optional>

namespace engine {

class ModelView;

// Triangles that go to the graphics library in one call.
struct Batch {
    enum Task : std::uint8_t { PAINT, MODELS, ADD_MASK, DROP_MASKS };

    std::shared_ptr<Page> page;
    Task task = PAINT;
    int masks = 0;                         // around what is drawn
    int space = 0;                         // that it lies in
    std::uint32_t first = 0, count = 0;    // indices
    std::shared_ptr<ModelView> models;     // of MODELS: painted on the page first

    bool operator==(const Batch&) const = default;
};

// Everything in a picture, in the order in which it's drawn.
struct Drawing {
    std::vector<Vertex> vertices;          // positions on their page, and the alpha of the added colour is an Effect
    std::vector<std::uint32_t> indices;
    std::vector<Batch> batches;
    std::vector<Matrix> spaces;            // from positions to the picture, whose corners are -1 -1 and 1 1
};

enum class Effect : std::uint8_t { NONE, ADD, GREY, SHAPE };    // how the texture's colours become the picture's

// Paints it on the window, or on a page. Without a background it goes over what is there.
void Paint(const Drawing& drawing, Vec2 size, std::optional<Color> background, Page* target);
std::shared_ptr<Texture> ReadPicture(Vec2 size, Page* target);

// For drawings that stand among models: their batches are painted one by one, into whatever is being painted.
void PutBeside(const Drawing& drawing);
void PaintBeside(const Drawing& drawing, const Batch& batch);

}    // namespace engine
