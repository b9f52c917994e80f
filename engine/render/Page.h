#pragma once

#include "engine/data/Geometry.h"
#include "engine/render/Shelves.h"

#include <cstdint>
#include <memory>

namespace engine {

enum class PageKind : std::uint8_t {
    SHARED,        // by small pictures
    SINGLE,
    REDUCED,       // a single one that also looks good when it's shown much smaller
    POINT,         // a single one with hard pixels
    REPEATED,      // a single one that goes on beyond its edges
    PEOPLE,        // by pictures of one model's size, which look good from near and far
    TILED,         // as REPEATED, from near and far
    TILED_ALONG,   // only to its left and right: nothing of its lower edge shines in at the upper one
};

// A texture in graphics memory. It holds one large picture, or many small ones, which are then drawn in one call.
class Page {
public:
    Page(int width, int height, PageKind kind);
    ~Page();
    Page(const Page&) = delete;

    // Colours multiplied by their alpha, rows from the bottom up. They get there before the next drawing.
    void Write(Area area, std::vector<std::uint32_t> pixels);
    void Free(Area area);                  // what waits for it is forgotten, too: off screen nothing may be drawn for long
    bool IsLost() const;                   // with the window it was made for

    std::uint32_t Ready();                 // writes what waits; the graphics library's name of it
    std::uint32_t Frame();                 // the name under which it can be drawn into
    std::uint64_t Version() const { return _version; }    // another number after each change, which no other page has had

    const int Width, Height;
    const PageKind Kind;
    Shelves Room;

private:
    struct Writing { Area area; std::vector<std::uint32_t> pixels; };

    std::uint32_t _name = 0, _frame = 0, _stencil = 0, _context = 0;
    std::uint64_t _version;
    std::vector<Writing> _writings;
};

// Four pixels become one.
void Halve(std::vector<std::uint32_t>& pixels, int& width, int& height);

// Where a picture lies in graphics memory.
class Place {
public:
    Place() = default;
    Place(int width, int height, PageKind kind);
    Place(Place&& other) noexcept { *this = std::move(other); }
    Place& operator=(Place&& other) noexcept;
    ~Place();

    explicit operator bool() const { return _page && !_page->IsLost(); }
    const std::shared_ptr<Page>& Where() const { return _page; }
    void Write(std::vector<std::uint32_t> pixels);
    Vec2 operator()(Vec2 uv) const { return _offset + uv * _scale; }    // from 0 to 1 over the picture to its page

private:
    std::shared_ptr<Page> _page;
    Area _area, _picture;                  // with its margin, and without
    Vec2 _offset, _scale;
};

}    // namespace engine
