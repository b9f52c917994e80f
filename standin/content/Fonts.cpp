/*
 * Gathers the game's fonts: two weights of the system's font as they are, and a third cut down by
 * HarfBuzz to the ranges in LETTERS.
 */
#include "standin/content/Fonts.h"

#include "engine/text/Font.h"

#include <harfbuzz/hb-subset.h>

namespace content {

namespace {

constexpr char OTHERS[] = "/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc";

// Symbols, Korean, and letters of other widths.
constexpr std::pair<hb_codepoint_t, hb_codepoint_t> LETTERS[] = {{0x2000, 0x2bff}, {0x3000, 0x33ff}, {0xac00, 0xd7a3}, {0xff00, 0xffef}};

// Ties a HarfBuzz object to the function that releases it, so that it is freed on an exception
// too.
template <class T>
std::unique_ptr<T, void (*)(T*)> own(T* made, void (*free)(T*)) { return {made, free}; }

// The whole font has ten times their size.
std::string makeOthers() {
    const auto file = own(hb_blob_create_from_file(OTHERS), hb_blob_destroy);
    // The file is a collection of several fonts; this takes the first.
    const auto face = own(hb_face_create(file.get(), 0), hb_face_destroy);
    const auto wanted = own(hb_subset_input_create_or_fail(), hb_subset_input_destroy);
    // Both ends of a range belong to it.
    for (auto [first, last] : LETTERS) hb_set_add_range(hb_subset_input_unicode_set(wanted.get()), first, last);
    const auto part = own(hb_subset_or_fail(face.get(), wanted.get()), hb_face_destroy);
    if (!part) throw std::runtime_error(std::string("no font: ") + OTHERS);
    const auto bytes = own(hb_face_reference_blob(part.get()), hb_blob_destroy);
    // The string copies the data before `bytes` lets go of it.
    return {hb_blob_get_data(bytes.get(), nullptr), hb_blob_get_length(bytes.get())};
}

}    // namespace

Files MakeFonts() {
    return {{"Font/Default.otf", engine::Font::SystemFile("SemiBold")},
            {"Font/Default.bold.otf", engine::Font::SystemFile("ExtraBold")},
            {"Font/Others.otf", makeOthers()}};
}

}    // namespace content
