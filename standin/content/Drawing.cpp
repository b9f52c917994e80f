/*
 * Fills the gaps in SVG text with values and turns such text into PNG files. DrawPng checks the
 * links, lets librsvg paint onto a cairo surface of the scaled size, and hands that to toPng,
 * which changes the pixels to what PNG expects and packs them. Whatever fails on the way ends in
 * an exception, so a caller never gets half a picture.
 */
#include "standin/content/Drawing.h"

#include <cmath>
#include <librsvg/rsvg.h>
#include <png.h>
#include <span>

namespace content {

namespace {

// Makes a value fit to stand both in text and between double quotes.
std::string escaped(const std::string& text) {
    std::string safe;
    for (char c : text) {
        if (c == '&') safe += "&amp;";
        else if (c == '<') safe += "&lt;";
        else if (c == '"') safe += "&quot;";
        else safe += c;
    }
    return safe;
}

// Cairo multiplies colours by alpha, PNG files don't.
void divide(std::span<std::uint8_t> pixels) {
    // Alpha is the last of four bytes. With alpha 128 a stored 64 becomes (64 * 255 + 64) / 128 =
    // 128; adding half of alpha rounds to the nearest. Alpha 0 would divide by zero, and at 255
    // nothing changes.
    for (std::size_t i = 0; i < pixels.size(); i += 4)
        if (const int alpha = pixels[i + 3]; alpha != 0 && alpha != 255)
            for (std::size_t part = i; part < i + 3; ++part) pixels[part] = std::uint8_t(std::min(255, (pixels[part] * 255 + alpha / 2) / alpha));
}

// Quickly: there are thousands of them, and flat drawings are small in any case.
std::string toPng(cairo_surface_t* surface) {
    // Cairo may still hold back painting, so it has to finish before the pixels are read directly.
    cairo_surface_flush(surface);
    const int width = cairo_image_surface_get_width(surface), height = cairo_image_surface_get_height(surface);
    const int row = cairo_image_surface_get_stride(surface);
    std::uint8_t* pixels = cairo_image_surface_get_data(surface);
    // This changes the surface itself, so it must happen just once for a surface. The rows are
    // taken with any padding they have.
    divide({pixels, std::size_t(row) * height});
    png_image image{.version = PNG_IMAGE_VERSION, .width = png_uint_32(width), .height = png_uint_32(height), .format = PNG_FORMAT_BGRA,
                    .flags = PNG_IMAGE_FLAG_FAST};
    // Room for the largest file that these sizes can give, so one pass is enough; the string is
    // cut to the real size afterwards.
    std::string png(PNG_IMAGE_PNG_SIZE_MAX(image), 0);
    png_alloc_size_t size = png.size();
    if (!png_image_write_to_memory(&image, png.data(), &size, 0, pixels, row, nullptr)) throw std::runtime_error(image.message);
    png.resize(size);
    return png;
}

// What leads nowhere would be left out without a word. An empty name is nothing on purpose.
void checkLinks(const std::string& svg) {
    for (const std::string_view link : {"href=\"#", "url(#"})
        for (auto at = svg.find(link); at != svg.npos; at = svg.find(link, at)) {
            // Moving past the link makes the search go on, and `at` is now where the name begins:
            // url(#sky) gives sky.
            at += link.size();
            const std::string name = svg.substr(at, svg.find_first_of("\")", at) - at);
            if (!name.empty() && svg.find("id=\"" + name + "\"") == svg.npos) throw std::invalid_argument("nothing in the drawing is called " + name);
        }
}

}    // namespace

std::string DrawPng(const std::string& svg, double scale) {
    checkLinks(svg);
    GError* error = nullptr;
    const std::unique_ptr<RsvgHandle, void (*)(void*)> drawing(
        rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error), g_object_unref);
    if (!drawing) {
        const std::string what = error ? error->message : "no drawing";
        g_clear_error(&error);
        throw std::invalid_argument(what);
    }
    double width = 0, height = 0;
    // Below one pixel there would be nothing to paint on.
    if (!rsvg_handle_get_intrinsic_size_in_pixels(drawing.get(), &width, &height) || width < 1 || height < 1)
        throw std::invalid_argument("a drawing needs a width and a height");
    // A width of 10.4 at scale 2 gives 21 pixels.
    const int pixelsX = int(std::lround(width * scale)), pixelsY = int(std::lround(height * scale));

    const std::unique_ptr<cairo_surface_t, void (*)(cairo_surface_t*)> surface(
        cairo_image_surface_create(CAIRO_FORMAT_ARGB32, pixelsX, pixelsY), cairo_surface_destroy);
    const std::unique_ptr<cairo_t, void (*)(cairo_t*)> painter(cairo_create(surface.get()), cairo_destroy);
    // The drawing is fitted into this area, and that is what applies the scale.
    const RsvgRectangle all{0, 0, double(pixelsX), double(pixelsY)};
    if (!rsvg_handle_render_document(drawing.get(), painter.get(), &all, &error)) {
        const std::string what = error->message;
        g_clear_error(&error);
        throw std::invalid_argument(what);
    }
    return toPng(surface.get());
}

std::string FillDrawing(std::string svg, const std::map<std::string, std::string>& values) {
    std::string filled;
    for (std::size_t at = 0; at < svg.size();) {
        // Without an opening brace the second search starts at the end and fails too, so one check
        // covers both, and the rest is copied as it is. Any pair of braces counts as a name, so a
        // drawing can't have others of its own.
        const auto open = svg.find('{', at), close = svg.find('}', open);
        if (close == std::string::npos) return filled + svg.substr(at);
        const auto value = values.find(svg.substr(open + 1, close - open - 1));
        filled += svg.substr(at, open - at) + (value == values.end() ? "" : escaped(value->second));
        // Goes on behind the gap in the source text, so braces inside a value are not filled in
        // turn.
        at = close + 1;
    }
    return filled;
}

}    // namespace content
