#include "standin/content/Drawing.h"

#include <cmath>
#include <librsvg/rsvg.h>

namespace content {

namespace {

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

cairo_status_t append(void* png, const unsigned char* bytes, unsigned count) {
    static_cast<std::string*>(png)->append(reinterpret_cast<const char*>(bytes), count);
    return CAIRO_STATUS_SUCCESS;
}

}    // namespace

std::string DrawPng(const std::string& svg, double scale) {
    GError* error = nullptr;
    const std::unique_ptr<RsvgHandle, void (*)(void*)> drawing(
        rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error), g_object_unref);
    if (!drawing) {
        const std::string what = error ? error->message : "no drawing";
        g_clear_error(&error);
        throw std::invalid_argument(what);
    }
    double width = 0, height = 0;
    if (!rsvg_handle_get_intrinsic_size_in_pixels(drawing.get(), &width, &height) || width < 1 || height < 1)
        throw std::invalid_argument("a drawing needs a width and a height");
    const int pixelsX = int(std::lround(width * scale)), pixelsY = int(std::lround(height * scale));

    const std::unique_ptr<cairo_surface_t, void (*)(cairo_surface_t*)> surface(
        cairo_image_surface_create(CAIRO_FORMAT_ARGB32, pixelsX, pixelsY), cairo_surface_destroy);
    const std::unique_ptr<cairo_t, void (*)(cairo_t*)> painter(cairo_create(surface.get()), cairo_destroy);
    const RsvgRectangle all{0, 0, double(pixelsX), double(pixelsY)};
    if (!rsvg_handle_render_document(drawing.get(), painter.get(), &all, &error)) {
        const std::string what = error->message;
        g_clear_error(&error);
        throw std::invalid_argument(what);
    }
    std::string png;
    cairo_surface_write_to_png_stream(surface.get(), append, &png);
    return png;
}

std::string FillDrawing(std::string svg, const std::map<std::string, std::string>& values) {
    std::string filled;
    for (std::size_t at = 0; at < svg.size();) {
        const auto open = svg.find('{', at), close = svg.find('}', open);
        if (close == std::string::npos) return filled + svg.substr(at);
        const auto value = values.find(svg.substr(open + 1, close - open - 1));
        filled += svg.substr(at, open - at) + (value == values.end() ? "" : escaped(value->second));
        at = close + 1;
    }
    return filled;
}

}    // namespace content
