#pragma once

#include <optional>
#include <vector>

namespace engine {

struct Area { int x = 0, y = 0, width = 0, height = 0; };

// Finds room for small pictures in a large one. They stand in rows, like books of about one height on a shelf.
class Shelves {
public:
    Shelves(int width, int height);

    std::optional<Area> Take(int width, int height);
    void Free(Area area);
    bool IsEmpty() const { return _shelves.size() == 1 && isEmpty(_shelves[0]); }

private:
    struct Span { int x, width; };
    struct Shelf { int y, height; std::vector<Span> free; };    // from left to right, never side by side

    bool isEmpty(const Shelf& shelf) const { return shelf.free.size() == 1 && shelf.free[0].width == _width; }

    int _width;
    std::vector<Shelf> _shelves;
};

}    // namespace engine
