/*
 * Lays out text once and draws it as often as needed. Building a State runs in a fixed order:
 * shape turns the text into characters and their letters, breakLines decides where lines end, and
 * endLine moves the letters to their place in the line. Finished States are constant and shared
 * between layouts through a cache whose key holds all that the result depends on. Drawing, the
 * caret and the search for a character all go through State::start, which turns a line's place,
 * measured downwards, into the area's coordinates, where y grows upwards.
 */
#include "engine/text/TextLayout.h"

#include "engine/device/Window.h"
#include "engine/text/Characters.h"
#include "engine/text/Font.h"
#include "engine/text/Recent.h"
#include "engine/text/RichText.h"


namespace engine {

namespace {

// What never begins or ends a line of Japanese text.
constexpr std::u32string_view NOT_FIRST = U",)]｝、。）〕〉》」』】〙〗〟’”｠»ァィゥェォッャュョヮヵヶっぁぃぅぇぉゃゅょゎ‐゠–〜ー?!！？‼⁇⁈⁉・:;.，．％%々";
constexpr std::u32string_view NOT_LAST = U"(（[｛〔〈《「『【〘〖〝‘“｟«";

bool isSpace(char32_t c) { return c == ' ' || c == '\t' || c == U'　'; }

// Letters of scripts that break anywhere.
bool isWide(char32_t c) {
    return (c >= 0x2e80 && c < 0xfb00) || (c >= 0xfe30 && c < 0xff61) || (c >= 0x1f000 && c < 0x40000);
}

bool isKatakana(char32_t c) { return (c >= 0x30a1 && c <= 0x30fa) || c == U'ー'; }

bool belongTogether(char32_t before, char32_t after) {
    return NOT_FIRST.find(after) != NOT_FIRST.npos || NOT_LAST.find(before) != NOT_LAST.npos;
}

// Decides on a break between two neighbours. Two letters of a Latin word fail the last test and
// stay together.
bool mayBreak(char32_t before, char32_t after) {
    if (isKatakana(before) && isKatakana(after)) return false;    // names and foreign words stay whole
    // No break comes before a blank, so blanks stay on the line they follow and the next line
    // begins with the word.
    if (belongTogether(before, after) || isSpace(after)) return false;
    return isSpace(before) || isWide(before) || isWide(after);
}

struct Letter {
    // Not owned: it points to the font of the State's style or to that font's Bold.
    Font* font;
    std::uint32_t id;
    float x, y, size;                      // right of the line's start, above its base line
    std::optional<Color> color;
    bool thickened, slanted;
};

struct Character {
    char32_t code;
    // A character can have no letters, as a line break has, and its range is then empty.
    std::size_t firstLetter;               // its letters reach to those of the next character
    float advance, ascent, descent;
};

struct Line {
    // A line break belongs to no line: the line ends at it and the next begins behind it.
    std::size_t first, end;                // characters
    float width = 0, top = 0, height = 0, base = 0;    // downwards from the top of the text
};

constexpr float LARGEST = 400;             // pixels of a letter

}    // namespace

struct TextLayout::State {
    TextStyle style;
    std::vector<Letter> letters;
    std::vector<Character> characters;
    std::vector<Line> lines;
    float width = 0, height = 0;

    State(std::string_view text, const TextStyle& style, float limit) : style(style) {
        // Plain text takes the same way as a single span, so there is one path for both.
        shape(style.rich ? RichText(text) : RichText::Plain(text));
        breakLines(style.wrap ? limit : NO_WRAP);
    }

private:
    void shape(const RichText& rich) {
        const std::string_view text = rich.text;
        for (std::size_t i = 0; i < rich.spans.size(); ++i) {
            std::size_t begin = rich.spans[i].begin;
            const std::size_t end = i + 1 < rich.spans.size() ? rich.spans[i + 1].begin : text.size();
            while (begin < end) {
                // Each part between line breaks is shaped on its own. If none is left, find gives
                // npos and the end of the span counts.
                const std::size_t stop = std::min(end, text.find('\n', begin));
                shape(text.substr(begin, stop - begin), rich.spans[i]);
                // The break becomes a character without letters, so positions for the caret count
                // it too.
                if (stop < end) add(U'\n', 0, rich.spans[i]);
                begin = stop + 1;
            }
        }
    }

    void shape(std::string_view part, const RichText::Span& span) {
        // A span can add bold to the style but not take it away. If the font has no Bold, the
        // letters are marked to be thickened instead.
        const bool bold = style.bold || span.bold, hasBold = bold && style.font->Bold;
        Font* font = hasBold ? style.font->Bold.get() : style.font.get();
        const auto glyphs = font->Shape(part);
        auto glyph = glyphs.begin();
        for (const std::string_view character : Characters(part)) {
            const auto end = std::size_t(character.data() - part.data()) + character.size();
            const float size = span.size.value_or(style.size);
            // The reference stays valid because the loop below appends to letters and not to
            // characters.
            Character& added = add(FirstCodePoint(character).value, 0, span);
            // Deals the glyphs out by byte position. A character without a glyph of its own keeps
            // an advance of 0, so its width lies with the one that got the glyph.
            for (; glyph != glyphs.end() && glyph->byte < end; ++glyph) {
                // x counts from the start of the character for now; endLine adds the rest.
                letters.push_back({font, glyph->id, added.advance + glyph->x * size, glyph->y * size, size, span.color,
                                   bold && !hasBold, style.italic || span.italic});
                added.advance += glyph->advance * size;
            }
        }
    }

    Character& add(char32_t code, float advance, const RichText::Span& span) {
        const float size = span.size.value_or(style.size);
        // The height comes from the style's font even for bold text, so a bold word of the same
        // size doesn't change the line.
        return characters.emplace_back(code, letters.size(), advance, style.font->Ascent() * size,
                                       style.font->Descent() * size);
    }

    void breakLines(float limit) {
        // The line begins at first, gap is the latest allowed break, and used is the width from
        // first up to the current character.
        std::size_t first = 0, gap = 0;
        float used = 0;
        for (std::size_t i = 0; i < characters.size(); ++i) {
            const Character& character = characters[i];
            if (character.code == U'\n') {
                endLine(first, i, false);
                first = i + 1;
                used = 0;
                continue;
            }
            if (i > first && mayBreak(characters[i - 1].code, character.code)) gap = i;
            // A blank doesn't start a new line, however far it reaches. With advances of 10 and a
            // limit of 50, "aaa bbb" overflows at the second b and is broken at the gap before the
            // first one.
            if (i > first && used + character.advance > limit && !isSpace(character.code)) {
                // A gap at or before the start belongs to an earlier line, so the word must be
                // split.
                const std::size_t end = gap > first ? gap : within(first, i);
                endLine(first, end, true);
                first = end;
                used = 0;
                // What stood between the break and this character has moved to the new line and
                // counts there.
                for (std::size_t moved = first; moved < i; ++moved) used += characters[moved].advance;
            }
            used += character.advance;
        }
        // Runs for empty text too, so there is at least one line; the caret and the search for a
        // character rely on that.
        endLine(first, characters.size(), false);
    }

    // Where a word that is longer than a line is broken.
    std::size_t within(std::size_t first, std::size_t last) const {
        // Goes back from the overflow to a pair that may be parted, even inside a Latin or
        // katakana word. If there is none, it breaks at the overflow. At least one character stays
        // on the line either way, so breakLines gets ahead.
        for (std::size_t i = last; i > first + 1; --i) if (!belongTogether(characters[i - 1].code, characters[i].code)) return i;
        return last;
    }

    void endLine(std::size_t first, std::size_t end, bool wrapped) {
        Line line{first, end};
        float ascent = 0, descent = 0, pen = 0;
        for (std::size_t i = first; i < end; ++i) {
            const Character& character = characters[i];
            // Changes x from the character's start to the line's start. As it adds to the old
            // value, a character must pass through here just once.
            for (std::size_t letter = character.firstLetter; letter < lettersEnd(i); ++letter) letters[letter].x += pen;
            pen += character.advance;
            if (!wrapped || !isSpace(character.code)) line.width = pen;    // blanks hang out at the end
            ascent = std::max(ascent, character.ascent);
            descent = std::max(descent, character.descent);
        }
        // A line without characters takes its height from the style, so blank lines keep their
        // room.
        if (first == end) ascent = style.font->Ascent() * style.size, descent = style.font->Descent() * style.size;
        // The spacing scales the step from line to line but adds nothing below the last: two lines
        // of height 20 at 1.5 have tops 0 and 30 and a total height of 50.
        if (!lines.empty()) line.top = lines.back().top + lines.back().height * style.lineSpacing;
        line.height = ascent + descent;
        line.base = line.top + ascent;
        lines.push_back(line);
        width = std::max(width, line.width);
        height = line.top + line.height;
    }

public:
    std::size_t lettersEnd(std::size_t character) const {
        return character + 1 < characters.size() ? characters[character + 1].firstLetter : letters.size();
    }

    // Where a line begins on its base line, in the units of the area.
    Vec2 start(const Line& line, Box area) const {
        // The alignment counts row by row in threes from the upper left: 5 gives column 1 and row
        // 0.5, the right edge at middle height.
        const float column = float(int(style.alignment) % 3) / 2, row = float(int(style.alignment) / 3) / 2;
        // At row 0 the text hangs from the upper edge, at 1 it stands on the lower one. Text
        // taller than the area sticks out, evenly on both sides at 0.5.
        const float top = area.max.y - row * (area.Size().y - height);
        return {area.min.x + column * (area.Size().x - line.width), top - line.base};
    }
};

// Lays out an empty text so that _state is set and the other methods need no test for null.
TextLayout::TextLayout() : TextLayout("", {}) {}

TextLayout::TextLayout(std::string_view text, const TextStyle& given, float width) {
    TextStyle style = given;
    // Must come before the key is built and the text is shaped, as both use the font.
    if (!style.font) style.font = Font::Default();
    // Shared by all layouts. A State that drops out of it lives on as long as a layout holds it.
    static Recent<std::string, std::shared_ptr<const State>> recent(2000);
    std::string key;
    const auto add = [&](const auto& value) { key.append(reinterpret_cast<const char*>(&value), sizeof value); };
    // Without wrapping the width has no influence, so the constant goes in and areas of different
    // widths share a State.
    add(style.font.get()), add(style.size), add(style.lineSpacing), add(style.wrap ? width : NO_WRAP);
    // These parts have a fixed size and the text comes last, so different inputs can't run into
    // the same key. A new field of the style that State reads must be added here. Alignment
    // belongs to it because start reads it from the stored style.
    add(std::array{char(style.bold), char(style.italic), char(style.rich), char(style.alignment)});
    key += text;

    _state = recent.Get(key, [&] { return std::make_shared<const State>(text, style, width); });
}

float TextLayout::Width() const { return _state->width; }
float TextLayout::Height() const { return _state->height; }
int TextLayout::LineCount() const { return int(_state->lines.size()); }

int TextLayout::VisibleCharacters(float height) const {
    std::size_t end = 0;
    // Takes the end of the last line whose lower edge still fits; if not even the first fits, the
    // result is 0.
    for (const Line& line : _state->lines) if (line.top + line.height <= height) end = line.end;
    return int(end);
}

void TextLayout::Draw(Painter& painter, const Matrix& place, Box area, Color color) const {
    const auto& m = place.m;
    // The images of the x and y axes, so the length of up is the number of pixels to one unit of
    // the layout.
    const Vec2 right{m[0], m[1]}, up{m[4], m[5]};
    const float scale = up.Length();
    // While it grows or shrinks in front of the player, a few sizes of each letter do. At rest all pixels are sharp.
    const bool moving = _shownScale != 0 && _shownScale != scale && !Window::IsOffScreen();
    // Sharp needs an upright text with equal scale both ways: turned, mirrored or stretched text
    // fails one of these tests.
    const bool sharp = !moving && right.x > 0 && up.y > 0 && (right - Vec2{up.y, -up.x}).Length() < 1e-3f * scale
                       && std::abs(up.x) < 1e-4f * scale;
    // Stored after the comparison above, which needs the scale of the previous drawing.
    _shownScale = scale;

    for (const Line& line : _state->lines) {
        // An empty line has no last character, and at the end of the text not even a first one to
        // look up.
        if (line.first == line.end) continue;
        Vec2 start = place * Vec3(_state->start(line, area));
        // Whole pixels for the line's start give its letters a common base line.
        if (sharp) start = {std::round(start.x), std::round(start.y)};
        const std::size_t end = _state->lettersEnd(line.end - 1);
        for (std::size_t i = _state->characters[line.first].firstLetter; i < end; ++i) {
            const Letter& letter = _state->letters[i];
            const float exact = letter.size * scale;
            // Written as a negation so that a size that is NaN is skipped as well.
            if (!(exact >= 1 && exact < LARGEST)) continue;

            Font::Look look{letter.id, exact, 0, letter.thickened, letter.slanted};
            Vec2 pen = start + right * letter.x + up * letter.y;
            if (sharp) {
                // Splits x into whole pixels and a quarter from 0 to 3. 10.3 rounds to 41
                // quarters, pixel 10 and quarter 1; -0.3 rounds to -1, which floor turns into
                // pixel -1 and quarter 3.
                const float quarters = std::round(pen.x * 4);
                look.quarter = int(quarters - 4 * std::floor(quarters / 4));
                pen = {std::floor(quarters / 4), std::round(pen.y)};
            } else if (moving) {
                // Rounds up to the next third of a doubling: 17 and 20 pixels both use about
                // 20.16. Rounding up means the image is shrunk and not enlarged.
                look.pixels = std::min(LARGEST, std::exp2(std::ceil(std::log2(exact) * 3) / 3));
            }
            const auto& [texture, left, top] = letter.font->Draw(look);
            if (!texture) continue;

            // Units of the layout for one pixel of the image. For sharp text it is 1 divided by
            // the scale, so image and screen pixels match: size 30 at scale 2 gives 60 pixels and
            // 0.5.
            const float pixel = letter.size / look.pixels;
            const Vec2 size = texture->Size(),
                       corner = pen + right * (float(left) * pixel) + up * ((float(top) - size.y) * pixel);
            const Vec2 across = right * (size.x * pixel), along = up * (size.y * pixel);
            // The colour of a tag replaces the given one but takes on its alpha, so coloured words
            // fade along with the rest.
            const std::uint32_t packed = Packed(letter.color ? letter.color->WithAlpha(letter.color->a * color.a) : color);
            painter.DrawQuads(texture, std::array<Vertex, 4>{{{corner, {0, 0}, packed},
                                                              {corner + along, {0, 1}, packed},
                                                              {corner + along + across, {1, 1}, packed},
                                                              {corner + across, {1, 0}, packed}}});
        }
    }
}

Vec2 TextLayout::CaretAt(std::size_t character, Box area) const {
    const auto& [lines, characters] = std::tie(_state->lines, _state->characters);
    // Searches from the last line, so at a wrapped break the caret stands at the start of the new
    // line. The first line begins at 0 and matches if no other does.
    const auto line = std::ranges::find_if(lines.rbegin(), lines.rend(),
                                           [&](const Line& each) { return each.first <= character; });
    Vec2 caret = _state->start(*line, area);
    // An index past the end gives the place behind the last character.
    for (std::size_t i = line->first; i < std::min(character, characters.size()); ++i) caret.x += characters[i].advance;
    return caret;
}

std::size_t TextLayout::CharacterAt(Vec2 point, Box area) const {
    const auto& lines = _state->lines;
    const auto below = [&](const Line& each) {
        // The lower edge is the base line less the descent. A point above the text matches the
        // first line, and one in a gap between lines matches the line below it.
        return _state->start(each, area).y - (each.height - (each.base - each.top)) <= point.y;
    };
    auto line = std::ranges::find_if(lines, below);
    // Below all lines, the last one counts.
    if (line == lines.end()) --line;
    float x = _state->start(*line, area).x;
    std::size_t i = line->first;
    // The middle of a character decides. With advances of 10 from 0, a point at 14 passes the
    // middle at 5 but not the one at 15, which gives 1. Behind the last middle it is the line's
    // end.
    for (; i < line->end && x + _state->characters[i].advance / 2 < point.x; ++i) x += _state->characters[i].advance;
    return i;
}

std::string PlainText(std::string_view rich) { return RichText(rich).text; }

}    // namespace engine
