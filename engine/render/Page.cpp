#include "engine/render/Page.h"

#include "engine/device/Window.h"

#include <GLES3/gl3.h>

namespace engine {

namespace {

constexpr int SIZE = 2048, MARGIN = 1;

std::vector<std::weak_ptr<Page>> shared;    // pages go with their last picture

}    // namespace

Page::Page(int width, int height, PageKind kind) : Width(width), Height(height), Kind(kind), Room(width, height) {}

Page::~Page() {
    if (!_name || IsLost()) return;
    glDeleteTextures(1, &_name);
    if (_frame) glDeleteFramebuffers(1, &_frame);
    if (_stencil) glDeleteRenderbuffers(1, &_stencil);
}

bool Page::IsLost() const { return _name && _context != Window::Context(); }

void Page::Write(Area area, std::vector<std::uint32_t> pixels) { _writings.push_back({area, std::move(pixels)}); }

std::uint32_t Page::Ready() {
    const bool fresh = !_name;
    if (fresh) {
        _context = Window::Context();
        glGenTextures(1, &_name);
    }
    if (!fresh && _writings.empty()) return _name;

    glBindTexture(GL_TEXTURE_2D, _name);
    if (fresh) {
        const GLint wrap = Kind == PageKind::REPEATED ? GL_REPEAT : GL_CLAMP_TO_EDGE;
        const GLint filter = Kind == PageKind::POINT ? GL_NEAREST : GL_LINEAR;
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, Kind == PageKind::REDUCED ? GL_LINEAR_MIPMAP_NEAREST : filter);
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, Width, Height, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
    }
    for (const auto& [area, pixels] : _writings)
        glTexSubImage2D(GL_TEXTURE_2D, 0, area.x, area.y, area.width, area.height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    _writings.clear();
    if (Kind == PageKind::REDUCED) glGenerateMipmap(GL_TEXTURE_2D);
    return _name;
}

std::uint32_t Page::Frame() {
    const std::uint32_t picture = Ready();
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

Place::Place(int width, int height, PageKind kind) {
    if (kind != PageKind::SHARED) {
        _page = std::make_shared<Page>(width, height, kind);
        _area = *_page->Room.Take(width, height);
        _scale = {1, 1};
        return;
    }
    const int fullWidth = width + 2 * MARGIN, fullHeight = height + 2 * MARGIN;
    std::erase_if(shared, [](auto& page) { return page.expired() || page.lock()->IsLost(); });
    std::optional<Area> found;
    for (std::size_t i = 0; i < shared.size() && !found; ++i) {
        _page = shared[i].lock();
        found = _page->Room.Take(fullWidth, fullHeight);
    }
    if (!found) {
        _page = std::make_shared<Page>(SIZE, SIZE, kind);
        shared.push_back(_page);
        found = _page->Room.Take(fullWidth, fullHeight);
    }
    _area = *found;
    _offset = Vec2(_area.x + MARGIN, _area.y + MARGIN) / SIZE;
    _scale = Vec2(width, height) / SIZE;
}

Place& Place::operator=(Place&& other) noexcept {
    std::swap(_page, other._page);
    std::swap(_area, other._area);
    std::swap(_offset, other._offset);
    std::swap(_scale, other._scale);
    return *this;
}

Place::~Place() {
    if (_page) _page->Room.Free(_area);
}

// A picture among others gets a margin that repeats its edge, so that its neighbours never shine in.
void Place::Write(const std::vector<std::uint32_t>& pixels) {
    if (_page->Kind != PageKind::SHARED) return _page->Write(_area, pixels);
    const int width = _area.width - 2 * MARGIN, height = _area.height - 2 * MARGIN;
    std::vector<std::uint32_t> all(std::size_t(_area.width) * _area.height);
    for (int y = 0; y < _area.height; ++y)
        for (int x = 0; x < _area.width; ++x)
            all[std::size_t(y) * _area.width + x] =
                pixels[std::size_t(std::clamp(y - MARGIN, 0, height - 1)) * width + std::clamp(x - MARGIN, 0, width - 1)];
    _page->Write(_area, std::move(all));
}

}    // namespace engine
