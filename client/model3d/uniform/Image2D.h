// A picture put together from parts of others: shirts from patterns, skin, numbers and armbands.
#pragma once

#include "client/Client.h"
#include "engine/render/Texture.h"

namespace model3d {

enum class Mapping { Nop, CW90, CW180, CW270 };        // how the source is turned, clockwise

// A part of a picture, in units of its own, from the upper left corner.
struct Layout {
    float X = 0, Y = 0, Width = 1, Height = 1;
    model3d::Mapping Mapping{};                        // turned by a quarter, width and height are those before the turn
    int VirtualWidth = 1, VirtualHeight = 1;           // what the whole picture has of these units
};

class Image2D {
public:
    Image2D(int width, int height) : _picture(std::make_shared<Texture>(width, height)) {}

    // Nothing happens without a source.
    void Copy(const std::shared_ptr<Texture>& source, Layout from = {}, Layout to = {}) { draw(source, {}, from, to, true); }
    void AddLayer(const std::shared_ptr<Texture>& source, Color tint = {}, Layout from = {}, Layout to = {}) { draw(source, tint, from, to, false); }

    const std::shared_ptr<Texture>& Picture() const { return _picture; }

private:
    void draw(const std::shared_ptr<Texture>& source, Color tint, Layout from, Layout to, bool covers);

    std::shared_ptr<Texture> _picture;
};

}    // namespace model3d
