#pragma once

#include "engine/asset/Asset.h"
#include "engine/data/Enum.h"
#include "engine/data/Geometry.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <span>
#include <vector>

namespace engine {

class Place;
enum class PageKind : std::uint8_t;
struct TextureState;

ENUM(TextureFormat, RGBA, ALPHA)
ENUM(TextureFilter, BILINEAR, POINT)

// A picture on its way to the screen: read from a PNG file, or made in code. Rows are kept from the bottom up, 0,0 is
// the lower left corner. It reaches the graphics memory when it is first drawn, and only if it ever is.
class Texture : public Asset {
public:
    using Format = TextureFormat;
    using Filter = TextureFilter;

    Texture(int width, int height, Format format = Format::RGBA, Filter filter = Filter::BILINEAR);
    ~Texture() override;

    // An error if the bytes are no PNG file.
    static std::shared_ptr<Texture> FromPng(std::string file);
    static std::shared_ptr<Texture> White();    // one opaque white pixel, for plain colours
    // Has the pixels of the texture that `draw` gives, which is asked when they are first needed.
    static std::shared_ptr<Texture> Drawn(int width, int height, std::function<std::shared_ptr<Texture>()> draw);

    int Width() const { return _width; }
    int Height() const { return _height; }
    Vec2 Size() const { return {float(_width), float(_height)}; }
    Format GetFormat() const { return _format; }
    Filter GetFilter() const { return _filter; }
    int Levels() const;                         // its own size, and smaller ones that canvases may show instead

    // Bytes r, g, b, a of each pixel, or a alone. What is written shows from the next picture on.
    std::span<std::uint8_t> Pixels();
    void SetPixel(int x, int y, Color color);
    std::string ToPng();

private:
    friend class ModelView;
    friend class Painter;
    friend class RenderTarget;

    // In graphics memory, with its present pixels, for being shown so many times smaller than it is.
    virtual const Place& place(float reduction = 1, std::optional<PageKind> kind = {});
    const Place& placeOnModels(Box part);          // which is 0 to 1 over the texture, or more if it's repeated
    void settle() const;
    std::vector<std::uint32_t> multiplied() const;
    PageKind usualKind() const;

    int _width, _height;
    Format _format;
    Filter _filter;
    std::unique_ptr<TextureState> _state;
};

}    // namespace engine
