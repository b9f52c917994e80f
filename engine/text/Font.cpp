/*
 * Opens a font file from memory twice, with HarfBuzz for shaping and with FreeType for drawing.
 * Shape turns text into glyph ids and places, fillGaps replaces missing glyphs by those of a
 * second font, and Draw gives the picture of one glyph at one size, drawn on first need. Ids must
 * go from Shape to Draw unchanged, as their range tells which font they belong to. Shape uses one
 * buffer for all fonts, so it must run on one thread at a time.
 */
#include "engine/text/Font.h"

#include "engine/asset/AssetKind.h"
#include "engine/asset/Resources.h"
#include "engine/device/Files.h"
#include "engine/object/Ref.h"
#include "engine/render/Texture.h"
#include "engine/text/Recent.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H
#include FT_TRUETYPE_TABLES_H
#include <harfbuzz/hb-ot.h>
#include <harfbuzz/hb.h>

namespace engine {

namespace {

// With its bold companion beside it: "Default.otf", "Default.bold.otf". A file "Font_ENG.font" names the one to take.
[[maybe_unused]] const bool KNOWN = AddAssetKind<Font>(
    {"otf", "ttf", "font"}, [](const AssetFile& file) -> std::shared_ptr<Asset> {
        // Only the first line of that file is the name; without a line break the whole text is
        // taken.
        if (const auto other = file.beside("font"))
            return FindAsset(other->substr(0, other->find('\n')), NameOf<Font>());
        auto font = std::make_shared<Font>(file.bytes);
        if (auto bold = file.beside("bold.otf")) font->Bold = std::make_shared<Font>(std::move(*bold));
        return font;
    });

constexpr std::size_t MOST_PICTURES = 4000;    // of one font

// Letters that the typeface lacks come from "Font/Others". Their numbers begin above those that a font can have.
constexpr std::uint32_t OTHERS = 0x10000;

const Font* others() {
    static std::shared_ptr<Font> font;
    // A null result isn't kept for good: the next call tries again.
    if (!font) font = Resources::Load<Font>("Font/Others");
    return font.get();
}

// Each State holds a share of this, so the library closes only after the last face, even for fonts
// that live in statics until the program exits.
struct Library {
    FT_Library library = nullptr;
    Library() { FT_Init_FreeType(&library); }
    ~Library() { FT_Done_FreeType(library); }
};

std::shared_ptr<Font>& defaultFont() {
    static std::shared_ptr<Font> font;
    return font;
}

struct HashLook {
    std::size_t operator()(const Font::Look& look) const {
        // Bits 0 and 1 hold the quarter, which must be 0 to 3, bit 2 thickened and bit 3 slanted,
        // with the id above them. Id 5 with quarter 2 and slanted gives 80 + 2 + 8 = 90.
        const auto flags = std::size_t(look.quarter) | std::size_t(look.thickened) << 2 | std::size_t(look.slanted) << 3;
        return std::hash<float>()(look.pixels) ^ (look.id << 4 | flags) * 0x9e3779b97f4a7c15u;
    }
};

}    // namespace

struct Font::State {
    // FreeType and HarfBuzz read straight from these bytes, so the string must neither change nor
    // move while face and shaper exist.
    std::string file;
    std::shared_ptr<Library> library;
    FT_Face face = nullptr;
    hb_font_t* shaper = nullptr;
    float units = 1000, ascent = 1, descent = 0;
    Recent<Look, Picture, HashLook> pictures{MOST_PICTURES};

    Picture draw(const Look& look) const;

    // Runs before the members are destroyed, so the face closes while its bytes and library are
    // still there. It also runs when the Font constructor throws, with shaper still null, which
    // HarfBuzz accepts.
    ~State() {
        hb_font_destroy(shaper);
        if (face) FT_Done_Face(face);
    }
};

Font::Font(std::string file) : _state(std::make_unique<State>()) {
    static const auto library = std::make_shared<Library>();
    auto& state = *_state;
    state.library = library;
    state.file = std::move(file);
    const auto* bytes = reinterpret_cast<const FT_Byte*>(state.file.data());
    if (FT_New_Memory_Face(library->library, bytes, FT_Long(state.file.size()), 0, &state.face)
        || !FT_IS_SCALABLE(state.face))
        throw std::invalid_argument("no font");

    hb_blob_t* blob = hb_blob_create(reinterpret_cast<const char*>(bytes), unsigned(state.file.size()),
                                     HB_MEMORY_MODE_READONLY, nullptr, nullptr);
    hb_face_t* face = hb_face_create(blob, 0);
    state.shaper = hb_font_create(face);
    state.units = float(hb_face_get_upem(face));
    // The shaper holds its own reference to the face, and the face one to the blob, so the local
    // ones are given back here and below.
    hb_face_destroy(face);

    // As high as the font says, but with the middle of digits and capitals in the middle of the line.
    const auto* table = static_cast<const TT_OS2*>(FT_Get_Sfnt_Table(state.face, FT_SFNT_OS2));
    // The height of capitals is in the OS/2 table only from version 2 on.
    const float capitals = table && table->version >= 2 ? float(table->sCapHeight) / state.units : 0.7f;
    const float height = float(state.face->ascender - state.face->descender) / state.units;
    // With height 1.4 and capitals 0.7 this gives ascent 1.05 and descent 0.35. The sum is still
    // 1.4, and the line's middle lies 0.35 above the baseline, halfway up a capital.
    state.ascent = (height + capitals) / 2;
    state.descent = (height - capitals) / 2;
    hb_blob_destroy(blob);
}

Font::~Font() = default;

const std::shared_ptr<Font>& Font::Default() {
    auto& font = defaultFont();
    if (!font) font = Resources::Load<Font>("Font/Default");
    if (!font) {    // tools and tests run without any resources
        font = std::make_shared<Font>(SystemFile("SemiBold"));
        font->Bold = std::make_shared<Font>(SystemFile("ExtraBold"));
    }
    return font;
}

// Setting null makes the next Default() load the font anew.
void Font::SetDefault(std::shared_ptr<Font> font) { defaultFont() = std::move(font); }

std::string Font::SystemFile(std::string_view weight) {
    const std::string path = "/usr/share/fonts/opentype/mplus/Mplus1-" + std::string(weight) + ".otf";
    auto bytes = Files::Read(path);
    return bytes ? std::move(*bytes) : throw std::runtime_error("no font: " + path);
}

float Font::Ascent() const { return _state->ascent; }
float Font::Descent() const { return _state->descent; }

std::vector<Font::Glyph> Font::Shape(std::string_view text) const {
    static const std::unique_ptr<hb_buffer_t, decltype(&hb_buffer_destroy)> buffer(hb_buffer_create(), hb_buffer_destroy);
    hb_buffer_clear_contents(buffer.get());
    std::string seen(text);
    // One byte replaces one byte, so the positions HarfBuzz reports also fit the original text.
    std::ranges::replace_if(seen, [](char c) { return c >= 0 && c < ' '; }, ' ');    // tabs, say: no font has a picture for them
    hb_buffer_add_utf8(buffer.get(), seen.data(), int(seen.size()), 0, int(seen.size()));
    hb_buffer_set_direction(buffer.get(), HB_DIRECTION_LTR);
    hb_buffer_set_language(buffer.get(), hb_language_from_string("ja", -1));
    // Fills in only what is still unset, here the script, so direction and language must be set
    // before it.
    hb_buffer_guess_segment_properties(buffer.get());
    hb_shape(_state->shaper, buffer.get(), nullptr, 0);

    unsigned count = 0;
    const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer.get(), &count);
    const hb_glyph_position_t* positions = hb_buffer_get_glyph_positions(buffer.get(), &count);
    const auto length = [this](int units) { return float(units) / _state->units; };
    std::vector<Glyph> glyphs;
    glyphs.reserve(count);
    for (unsigned i = 0; i < count; ++i)
        glyphs.push_back({infos[i].codepoint, infos[i].cluster, length(positions[i].x_offset),
                          length(positions[i].y_offset), length(positions[i].x_advance)});
    fillGaps(glyphs, text);
    return glyphs;
}

void Font::fillGaps(std::vector<Glyph>& glyphs, std::string_view text) const {
    const auto isMissing = [](const Glyph& glyph) { return glyph.id == 0; };
    for (auto gap = std::ranges::find_if(glyphs, isMissing); gap != glyphs.end(); gap = std::find_if(gap, glyphs.end(), isMissing)) {
        const Font* font = others();
        // The second font leaves its own gaps, which also ends the recursion through Shape.
        if (!font || font == this) return;
        const auto end = std::find_if_not(gap, glyphs.end(), isMissing);
        // Bytes rise along the glyphs because shaping runs left to right. In a text of 9 bytes
        // with gaps at 3 and 6, the run goes from 3 to 9 and is shaped as one piece.
        const std::uint32_t start = gap->byte, stop = end == glyphs.end() ? std::uint32_t(text.size()) : end->byte;
        auto filling = font->Shape(text.substr(start, stop - start));
        for (Glyph& glyph : filling) {
            glyph.id += OTHERS;
            glyph.byte += start;
        }
        // The search goes on from the first new glyph. With OTHERS added no id is 0, so a letter
        // that the second font lacks too isn't looked up again.
        gap = glyphs.insert(glyphs.erase(gap, end), filling.begin(), filling.end());
    }
}

const Font::Picture& Font::Draw(const Look& look) const {
    // Only fillGaps makes ids this high, so the second font is there. It keeps these pictures
    // among its own.
    if (look.id >= OTHERS) {
        Look other = look;
        other.id -= OTHERS;
        return others()->Draw(other);
    }
    return _state->pictures.Get(look, [&] { return _state->draw(look); });
}

Font::Picture Font::State::draw(const Look& look) const {
    // Sizes are in 64ths, and at 72 dpi a point is a pixel: 20.5 pixels become 1312.
    FT_Set_Char_Size(face, 0, FT_F26Dot6(std::lround(look.pixels * 64)), 72, 72);
    if (FT_Load_Glyph(face, look.id, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP)) return {};
    FT_Outline& outline = face->glyph->outline;
    // Adds a 24th of the font size: one whole pixel, or 64 units, at size 24.
    if (look.thickened) FT_Outline_Embolden(&outline, FT_Pos(look.pixels * 64 / 24));
    // In 16.16 fixed point 0x3500 is about 0.207, so a point moves right by a fifth of its height.
    constexpr FT_Matrix SLANT{0x10000, 0x3500, 0, 0x10000};
    if (look.slanted) FT_Outline_Transform(&outline, &SLANT);
    // A quarter of a pixel is 16 units. The shift must come before rendering, which fixes the
    // outline to whole pixels.
    FT_Outline_Translate(&outline, look.quarter * 16, 0);
    FT_Render_Glyph(face->glyph, FT_RENDER_MODE_NORMAL);
    const FT_Bitmap& bitmap = face->glyph->bitmap;
    if (!bitmap.width || !bitmap.rows) return {};

    const int width = int(bitmap.width) + 2, height = int(bitmap.rows) + 2;    // a blank edge keeps it smooth when turned
    const auto texture = std::make_shared<Texture>(width, height, Texture::Format::ALPHA);
    const auto pixels = texture->Pixels();
    // The rows are turned upside down, within the blank edge: with 3 rows the height is 5, and
    // rows 0, 1, 2 go to 3, 2, 1.
    for (int row = 0; row < int(bitmap.rows); ++row)
        std::copy_n(bitmap.buffer + row * bitmap.pitch, bitmap.width, &pixels[std::size_t((height - 2 - row) * width + 1)]);
    // One pixel further left and up, to make up for the blank edge.
    return {texture, face->glyph->bitmap_left - 1, face->glyph->bitmap_top + 1};
}

}    // namespace engine
