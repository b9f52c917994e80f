/*
 * Keeps a picture's pixels in the form they came in until somebody needs them, and copies them to
 * graphics memory to be shown. They come from a PNG file, a function that draws them, or bytes
 * written in code; a texture holds one of these at a time, and Pixels turns the others into bytes.
 * place gets them through multiplied, which leaves an unchanged file in the state, and compares
 * version numbers to tell whether a copy is out of date.
 */
#include "engine/render/Texture.h"

#include "engine/asset/AssetKind.h"
#include "engine/device/Clock.h"
#include "engine/object/Log.h"
#include "engine/render/Page.h"
#include "engine/routine/Background.h"

#include <png.h>

#include <atomic>
#include <cstring>
#include <mutex>

namespace engine {

namespace {

[[maybe_unused]] const bool KNOWN = AddAssetKind<Texture>(
    {"png"}, [](const AssetFile& file) { return Texture::FromPng(file.bytes); });

constexpr int LARGEST_SHARED = 512, LARGEST_FILE = 4096, LARGEST = 8192, MOST_HALVINGS = 3;
constexpr int LEAST_AHEAD = 1 << 17;                 // pixels: lists have many smaller pictures that nobody ever sees
constexpr std::size_t MOST_AHEAD = 1 << 23;          // of all pictures together: 32 MB

struct Png {
    png_image image{.version = PNG_IMAGE_VERSION};

    explicit Png(std::string_view file) {
        if (!png_image_begin_read_from_memory(&image, file.data(), file.size())) fail();
        // Set after the header is read, which fills in the file's own format: libpng then converts
        // grey or indexed pictures to four bytes a pixel.
        image.format = PNG_FORMAT_RGBA;
    }
    ~Png() { png_image_free(&image); }

    template <class T> std::vector<T> Read() {    // bytes, or whole pixels
        std::vector<T> pixels(PNG_IMAGE_SIZE(image) / sizeof(T));
        // The negative row length makes libpng store the rows from the bottom up.
        if (!png_image_finish_read(&image, nullptr, pixels.data(), -int(image.width) * 4, nullptr)) fail();
        return pixels;
    }

    [[noreturn]] void fail() const { throw std::invalid_argument("no picture: " + std::string(image.message)); }
};

// Colours multiplied by alpha: only so do edges stay clean when pixels are mixed.
void multiply(std::vector<std::uint32_t>& pixels) {
    for (auto& pixel : pixels) {
        const std::uint32_t alpha = pixel >> 24;
        // Adding 127 rounds to the nearest: 200 at alpha 128 gives (25600 + 127) / 255 = 100, and
        // at alpha 255 a colour stays as it is.
        const auto part = [&](int shift) { return ((pixel >> shift & 0xff) * alpha + 127) / 255 << shift; };
        pixel = part(0) | part(8) | part(16) | alpha << 24;
    }
}

// Another thread may read its pixels ahead, while the screen that needs them loads. They wait until they are first drawn.
class PngFile {
public:
    explicit PngFile(std::string bytes) : Bytes(std::move(bytes)) {}
    ~PngFile() { waiting -= _ahead.size(); }

    const std::string Bytes;

    // Holds the lock while it decodes, so that a Take in the meantime waits for these pixels
    // instead of decoding them again. An error here stays in the task's future; Take then finds
    // nothing and meets it again.
    void ReadAhead() {
        const std::scoped_lock hold(_lock);
        if (_isTaken || waiting > MOST_AHEAD) return;
        _ahead = read();
        waiting += _ahead.size();
    }

    // Gives the pixels away, so a further call, for another size or kind, decodes the file again.
    // The flag keeps a late ReadAhead from storing pixels that may not be asked for.
    std::vector<std::uint32_t> Take() {
        const std::scoped_lock hold(_lock);
        _isTaken = true;
        waiting -= _ahead.size();
        auto pixels = std::exchange(_ahead, {});
        if (pixels.empty()) pixels = read();
        return pixels;
    }

private:
    std::vector<std::uint32_t> read() const {
        auto pixels = Png(Bytes).Read<std::uint32_t>();
        multiply(pixels);
        return pixels;
    }

    static inline std::atomic<std::size_t> waiting = 0;    // pixels of all files

    std::mutex _lock;
    std::vector<std::uint32_t> _ahead;
    bool _isTaken = false;
};

}    // namespace

struct TextureState {
    struct Shown {
        Place place;
        std::uint32_t version = 0;
    };

    std::function<std::shared_ptr<Texture>()> draw;    // until somebody needs its pixels
    std::shared_ptr<PngFile> file;           // what it was read from, if nothing was written since
    std::vector<std::uint8_t> pixels;
    std::uint32_t version = 1;               // grows with each change
    std::vector<Shown> shown;                // at its own size, halved, halved again ...; then as each kind that was asked for
};

Texture::Texture(int width, int height, Format format, Filter filter)
    : _width(width), _height(height), _format(format), _filter(filter), _state(std::make_unique<TextureState>()) {
    if (width < 1 || height < 1 || width > LARGEST || height > LARGEST) throw std::invalid_argument("no size for a picture");
}

Texture::~Texture() = default;

// Decodes just the header, so damage further on in the file shows up when the pixels are first
// needed.
std::shared_ptr<Texture> Texture::FromPng(std::string file) {
    const Png png(file);
    if (png.image.width > LARGEST_FILE || png.image.height > LARGEST_FILE) throw std::invalid_argument("picture is too large");
    auto texture = std::make_shared<Texture>(int(png.image.width), int(png.image.height));
    texture->_state->file = std::make_shared<PngFile>(std::move(file));
    if (!Clock::IsDriven() && texture->_width * texture->_height >= LEAST_AHEAD)    // driven frames would wait for it
        Background([file = std::weak_ptr(texture->_state->file)] { if (const auto kept = file.lock()) kept->ReadAhead(); });
    return texture;
}

std::shared_ptr<Texture> Texture::Drawn(int width, int height, std::function<std::shared_ptr<Texture>()> draw) {
    auto texture = std::make_shared<Texture>(width, height);
    texture->_state->draw = std::move(draw);
    return texture;
}

// Takes the function out before calling it, so it runs once at most. The texture it gives must
// match this one in size and format, as its bytes are moved over unchecked.
void Texture::settle() const {
    if (const auto draw = std::exchange(_state->draw, nullptr)) _state->pixels = std::move(draw()->_state->pixels);
}

std::shared_ptr<Texture> Texture::White() {
    static const auto white = [] {
        auto texture = std::make_shared<Texture>(1, 1);
        texture->SetPixel(0, 0, {});
        return texture;
    }();
    return white;
}

// Counts as a change even if the caller just reads, so the next place copies the pixels again.
// Write through the span before that: what is written later goes unnoticed until Pixels is called
// again. With no source the bytes start at zero.
std::span<std::uint8_t> Texture::Pixels() {
    auto& state = *_state;
    settle();
    if (state.pixels.empty()) {
        if (!state.file) state.pixels.resize(std::size_t(_width) * _height * (_format == Format::RGBA ? 4 : 1));
        else state.pixels = Png(std::exchange(state.file, {})->Bytes).Read<std::uint8_t>();
    }
    ++state.version;
    return state.pixels;
}

void Texture::SetPixel(int x, int y, Color color) {
    if (x < 0 || y < 0 || x >= _width || y >= _height) return;
    const auto pixels = Pixels();
    const auto at = std::size_t(y) * _width + x;
    const auto byte = [](float part) { return std::uint8_t(std::lround(std::clamp(part, 0.f, 1.f) * 255)); };
    if (_format == Format::ALPHA) pixels[at] = byte(color.a);
    else
        pixels[at * 4] = byte(color.r), pixels[at * 4 + 1] = byte(color.g), pixels[at * 4 + 2] = byte(color.b),
                    pixels[at * 4 + 3] = byte(color.a);
}

std::string Texture::ToPng() {
    if (_state->file) return _state->file->Bytes;
    const auto pixels = Pixels();
    png_image image{.version = PNG_IMAGE_VERSION, .width = png_uint_32(_width), .height = png_uint_32(_height),
                    .format = png_uint_32(_format == Format::RGBA ? PNG_FORMAT_RGBA : PNG_FORMAT_GRAY)};
    const int row = -_width * (_format == Format::RGBA ? 4 : 1);
    png_alloc_size_t size = 0;
    png_image_write_get_memory_size(image, size, 0, pixels.data(), row, nullptr);
    std::string file(size, '\0');
    if (!png_image_write_to_memory(&image, file.data(), &size, 0, pixels.data(), row, nullptr))
        throw std::runtime_error("picture can't be written: " + std::string(image.message));
    file.resize(size);
    return file;
}

// A file that can't be decoded gives a transparent picture: state.pixels is empty then, so the
// zeros stay. place stores that as the current version, so the warning doesn't come back with each
// frame.
std::vector<std::uint32_t> Texture::multiplied() const {
    settle();
    const auto& state = *_state;
    try {
        if (state.file) return state.file->Take();
    } catch (const std::exception& error) {
        LogAs(Severity::WARNING, Name + " stays empty: " + error.what());
    }
    std::vector<std::uint32_t> pixels(std::size_t(_width) * _height);
    if (_format == Format::ALPHA) {
        // Alpha 0x80 becomes 0x80808080, which is white already multiplied by its alpha.
        std::ranges::transform(state.pixels, pixels.begin(), [](std::uint32_t alpha) { return alpha * 0x01010101; });
    } else {
        std::ranges::copy(state.pixels, reinterpret_cast<std::uint8_t*>(pixels.data()));
        multiply(pixels);
    }
    return pixels;
}

// A large picture changes from REDUCED to SINGLE once Pixels has let go of its file, but a place
// already made keeps its kind.
PageKind Texture::usualKind() const {
    if (_filter == Filter::POINT) return PageKind::POINT;
    if (_width <= LARGEST_SHARED && _height <= LARGEST_SHARED) return PageKind::SHARED;
    return _state->file ? PageKind::REDUCED : PageKind::SINGLE;
}

int Texture::Levels() const {
    switch (usualKind()) {
        case PageKind::SHARED: return 1 + MOST_HALVINGS;
        case PageKind::REDUCED: return int(std::bit_width(unsigned(std::max(_width, _height))));
        default: return 1;
    }
}

const Place& Texture::placeOnModels(Box part) {
    // Lets rounding errors pass: 1.0005 counts as within the texture, 1.5 as repeated.
    constexpr float ROUNDING = 1e-3f;
    constexpr int WIDEST = 256, HIGHEST = 512;    // of what shares a page
    if (part.min.y < -ROUNDING || part.max.y > 1 + ROUNDING) return place(1, PageKind::TILED);
    if (part.min.x < -ROUNDING || part.max.x > 1 + ROUNDING) return place(1, PageKind::TILED_ALONG);
    if (_filter == Filter::POINT) return place();
    return place(1, _width <= WIDEST && _height <= HIGHEST ? PageKind::PEOPLE : PageKind::REDUCED);
}

// The reference points into shown, which may move when a later call makes it grow.
const Place& Texture::place(float reduction, std::optional<PageKind> given) {
    auto& state = *_state;
    const PageKind kind = given.value_or(usualKind());
    const bool halved = kind == PageKind::SHARED && reduction > 1;
    // The 0.25 moves on to the smaller copy a little early: 1.5 gives 0.83 and no halving, 1.7
    // gives 1.02 and one, 16 stops at three. The limit of 1000 keeps an infinite reduction
    // convertible to int.
    const int halvings = halved ? std::min(MOST_HALVINGS, int(std::log2(std::min(reduction, 1000.f)) + 0.25f)) : 0;
    // Entries 0 to 3 hold the halvings, those from 4 on the kinds that were given, so both can
    // exist at once.
    const std::size_t index = given ? std::size_t(MOST_HALVINGS) + 1 + std::size_t(kind) : std::size_t(halvings);
    if (state.shown.size() <= index) state.shown.resize(index + 1);
    auto& [place, version] = state.shown[index];
    if (place && version == state.version) return place;

    int width = _width, height = _height;
    auto pixels = multiplied();
    for (int i = 0; i < halvings; ++i) Halve(pixels, width, height);
    if (!place) place = Place(width, height, kind);
    place.Write(std::move(pixels));
    // Set last: if an earlier step throws, the entry stays out of date and the next call tries
    // again.
    version = state.version;
    return place;
}

}    // namespace engine
