#pragma once

#include "engine/render/Page.h"
#include "engine/render/Painter.h"

namespace engine {

// Triangles that go to the graphics library in one call.
struct Batch {
    enum Task : std::uint8_t { PAINT, ADD_MASK, DROP_MASKS };

    std::shared_ptr<Page> page;
    Task task = PAINT;
    int masks = 0;                         // around what is drawn
    std::uint32_t first = 0, count = 0;    // indices
};

// Everything in a picture, in the order in which it's drawn.
struct Drawing {
    std::vector<Vertex> vertices;          // positions on their page, and the alpha of the added colour is an Effect
    std::vector<std::uint32_t> indices;
    std::vector<Batch> batches;
};

enum class Effect : std::uint8_t { NONE, ADD, GREY, SHAPE };    // how the texture's colours become the picture's

// Paints it on the window, or on a page.
void Paint(const Drawing& drawing, Vec2 size, Color background, Page* target);
std::shared_ptr<Texture> ReadPicture(Vec2 size, Page* target);

}    // namespace engine
