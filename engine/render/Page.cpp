/*
 * Gives pictures their room in textures. A Place takes an area, on a page of its own or, for the
 * kinds SHARED and PEOPLE, on one that many use, and passes its pixels to Page::Write. There they
 * wait until Ready() uploads them, so pictures can be written before there is a window. When a
 * Place ends its area is free again, and the page goes with the last that holds it.
 */
#include "engine/render/Page.h"

#include "engine/device/Window.h"

#include <GLES3/gl3.h>

namespace engine {

namespace {

constexpr int SIZE = 2048, MARGIN = 1;
constexpr int LEVELS = 4, STEP = 64;        // pictures of models are also there at half their size, and half of that ...

std::vector<std::weak_ptr<Page>> shared;    // pages go with their last picture

bool isShared(PageKind kind) { return kind == PageKind::SHARED || kind == PageKind::PEOPLE; }
bool isTiled(PageKind kind) { return kind == PageKind::TILED || kind == PageKind::TILED_ALONG; }

GLint filterOf(PageKind kind) {
    switch (kind) {
        case PageKind::POINT: return GL_NEAREST;
        case PageKind::REDUCED: return GL_LINEAR_MIPMAP_NEAREST;
        case PageKind::PEOPLE: case PageKind::TILED: case PageKind::TILED_ALONG: return GL_LINEAR_MIPMAP_LINEAR;
        default: return GL_LINEAR;
    }
}

std::uint64_t nextVersion() {
    static std::uint64_t last = 0;
    return ++last;
}

}    // namespace

Page::Page(int width, int height, PageKind kind) : Width(width), Height(height), Kind(kind), Room(width, height), _version(nextVersion()) {}

Page::~Page() {
    // Names belong to the context that made them: in a new one the same number may stand for
    // another texture, which must not be deleted. Frame and stencil are only made after the name,
    // so this check covers them too.
    if (!_name || IsLost()) return;
    glDeleteTextures(1, &_name);
    if (_frame) glDeleteFramebuffers(1, &_frame);
    if (_stencil) glDeleteRenderbuffers(1, &_stencil);
}

void Page::Free(Area area) {
    std::erase_if(_writings, [&](const Writing& each) { return each.area.x == area.x && each.area.y == area.y; });
    Room.Free(area);
}

// A page without a name isn't lost: its pixels still wait, and go to whichever context is there at
// the first Ready().
bool Page::IsLost() const { return _name && _context != Window::Context(); }

void Page::Write(Area area, std::vector<std::uint32_t> pixels) {
    _writings.push_back({area, std::move(pixels)});
    _version = nextVersion();
}

std::uint32_t Page::Ready() {
    const bool fresh = !_name;
    if (fresh) {
        _context = Window::Context();
        glGenTextures(1, &_name);
    }
    // A fresh page goes on even with nothing to write, as its storage has to exist before Frame()
    // can draw into it.
    if (!fresh && _writings.empty()) return _name;

    glBindTexture(GL_TEXTURE_2D, _name);
    if (fresh) {
        const bool repeats = Kind == PageKind::REPEATED || isTiled(Kind);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, repeats ? GL_REPEAT : GL_CLAMP_TO_EDGE);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, repeats && Kind != PageKind::TILED_ALONG ? GL_REPEAT : GL_CLAMP_TO_EDGE);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, Kind == PageKind::POINT ? GL_NEAREST : GL_LINEAR);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, filterOf(Kind));
        if (Kind == PageKind::PEOPLE || isTiled(Kind)) glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, LEVELS);
        if (Kind == PageKind::PEOPLE) glTexStorage2D(GL_TEXTURE_2D, LEVELS + 1, GL_RGBA8, Width, Height);
        else glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, Width, Height, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
    }
    for (auto& [area, pixels] : _writings) {
        auto [x, y, width, height] = area;
        // The levels of PEOPLE are halved here one by one, so that a new picture touches only its
        // own area: one at x 128, 64 wide, goes to x 32, 16 wide, at level 2.
        for (int level = 0; level <= (Kind == PageKind::PEOPLE ? LEVELS : 0); ++level) {
            if (level) Halve(pixels, width, height);
            glTexSubImage2D(GL_TEXTURE_2D, level, x >> level, y >> level, width, height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
        }
    }
    _writings.clear();
    if (Kind == PageKind::REDUCED || isTiled(Kind)) glGenerateMipmap(GL_TEXTURE_2D);
    return _name;
}

std::uint32_t Page::Frame() {
    const std::uint32_t picture = Ready();
    // Whoever asks for the frame is taken to draw into it, so each call counts as a change.
    _version = nextVersion();
    if (_frame) return _frame;
    glGenRenderbuffers(1, &_stencil);
    glBindRenderbuffer(GL_RENDERBUFFER, _stencil);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH24_STENCIL8, Width, Height);
    glGenFramebuffers(1, &_frame);
    glBindFramebuffer(GL_FRAMEBUFFER, _frame);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, picture, 0);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, _stencil);
    return _frame;
}

void Halve(std::vector<std::uint32_t>& pixels, int& width, int& height) {
    const int fullWidth = width, fullHeight = height;
    // Odd sizes lose their last row or column: 5 by 3 becomes 2 by 1. A side of 1 stays 1, and its
    // pixels count twice.
    width = std::max(1, width / 2), height = std::max(1, height / 2);
    std::vector<std::uint32_t> half(std::size_t(width) * height);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            const int right = std::min(2 * x + 1, fullWidth - 1), top = std::min(2 * y + 1, fullHeight - 1);
            // Four bytes and the 2 add up to at most 1022, which fits into the 16 bits each sum
            // has. 255, 255, 0 and 0 give 512, and shifted by 2 that's 128. The masks after the
            // shift drop the bits that fall in from the upper sum.
            std::uint32_t even = 0x00020002, odd = 0x00020002;    // two bytes each, with half a unit for rounding
            for (const auto at : {2 * y * fullWidth + 2 * x, 2 * y * fullWidth + right, top * fullWidth + 2 * x,
                                  top * fullWidth + right})
                even += pixels[std::size_t(at)] & 0x00ff00ff, odd += pixels[std::size_t(at)] >> 8 & 0x00ff00ff;
            half[std::size_t(y) * width + x] = (even >> 2 & 0x00ff00ff) | (odd >> 2 & 0x00ff00ff) << 8;
        }
    pixels = std::move(half);
}

Place::Place(int width, int height, PageKind kind) {
    if (!isShared(kind)) {
        _page = std::make_shared<Page>(width, height, kind);
        _area = _picture = *_page->Room.Take(width, height);
        _scale = {1, 1};
        return;
    }
    // Sizes of PEOPLE go up to multiples of 64, which stay whole through all four halvings: 70
    // becomes 128, and 8 at the last level.
    const auto stepsOf = [](int size) { return (size + STEP - 1) / STEP * STEP; };
    const int fullWidth = kind == PageKind::PEOPLE ? stepsOf(width) : width + 2 * MARGIN;
    const int fullHeight = kind == PageKind::PEOPLE ? stepsOf(height) : height + 2 * MARGIN;
    // The loop below uses lock() without a check, so expired pages have to go first. Lost ones
    // must not take new pictures.
    std::erase_if(shared, [](auto& page) { return page.expired() || page.lock()->IsLost(); });
    std::optional<Area> found;
    for (std::size_t i = 0; i < shared.size() && !found; ++i) {
        _page = shared[i].lock();
        if (_page->Kind == kind) found = _page->Room.Take(fullWidth, fullHeight);
    }
    if (!found) {
        _page = std::make_shared<Page>(SIZE, SIZE, kind);
        shared.push_back(_page);
        // Even an empty page must have the room: a SHARED picture may be at most 2046 wide and
        // high, a PEOPLE one 2048.
        found = _page->Room.Take(fullWidth, fullHeight);
    }
    _area = *found;
    _picture = {_area.x + (fullWidth - width) / 2, _area.y + (fullHeight - height) / 2, width, height};
    _offset = Vec2(_picture.x, _picture.y) / SIZE;
    _scale = Vec2(width, height) / SIZE;
}

// Both sides swap, so the area held before is freed when the other one ends, not here.
Place& Place::operator=(Place&& other) noexcept {
    std::swap(_page, other._page);
    std::swap(_area, other._area);
    std::swap(_picture, other._picture);
    std::swap(_offset, other._offset);
    std::swap(_scale, other._scale);
    return *this;
}

Place::~Place() {
    if (_page) _page->Free(_area);
}

// A picture among others gets a margin that repeats its edge, so that its neighbours never shine in.
void Place::Write(std::vector<std::uint32_t> pixels) {
    const auto [left, bottom, width, height] = _picture;
    if (width == _area.width && height == _area.height) return _page->Write(_area, std::move(pixels));
    std::vector<std::uint32_t> all(std::size_t(_area.width) * _area.height);
    // With a margin of 1 and a picture 30 wide, columns 0 and 1 both take its pixel 0, and columns
    // 30 and 31 its pixel 29.
    for (int y = 0; y < _area.height; ++y)
        for (int x = 0; x < _area.width; ++x)
            all[std::size_t(y) * _area.width + x] = pixels[std::size_t(std::clamp(y + _area.y - bottom, 0, height - 1)) * width
                                                           + std::clamp(x + _area.x - left, 0, width - 1)];
    _page->Write(_area, std::move(all));
}

}    // namespace engine
