/*
 * Holds a text with its style and lays it out when its lines are asked for. The setters go through
 * set(), which makes the kept layout outdated and marks the object for arranging; Lines() then
 * builds a new one, by fitted() if the text may shrink. Drawing and the counts read these lines,
 * while the preferred width is measured on a layout of its own. Every text also stands in one
 * common set from its constructor to its destructor.
 */
#include "engine/ui/Text.h"

#include "engine/object/Stored.h"
#include "engine/text/Characters.h"
#include "engine/text/Font.h"
#include "engine/ui/Layout.h"

#include <cmath>
#include <unordered_set>

namespace engine {

constexpr Color SHADOW = Color::Bytes(3, 8, 15, 150);

STORED(Text, _text, _font, _size, _least, _lineSpacing, _bold, _italic, _rich, _wrap, _align, _shadow)

namespace {

// Made at the first call, so that a text constructed before main finds it ready.
auto& all() { static std::unordered_set<Text*> texts; return texts; }

}    // namespace

Text::Text() { all().insert(this); }
Text::~Text() { all().erase(this); }

std::vector<Ref<Text>> Text::All() {
    std::vector<Ref<Text>> texts(all().begin(), all().end());
    std::ranges::sort(texts, {}, [](auto& text) { return text->Id(); });    // the same in each run
    return texts;
}

template <class T>
void Text::set(T& field, T value) {
    if (field == value) return;
    field = std::move(value);
    // Makes Lines() see another size than the kept one and lay the text out anew.
    _layoutSize = {-1, -1};
    if (IsRunning()) Layout::Mark(Owner());
}

void Text::SetText(std::string text) { set(_text, std::move(text)); }
void Text::SetFont(std::shared_ptr<Font> font) { set(_font, std::move(font)); }
void Text::SetFontSize(float size) { set(_size, size); }
void Text::SetLeastSize(float size) { set(_least, size); }
void Text::SetLineSpacing(float factor) { set(_lineSpacing, factor); }
void Text::SetBold(bool on) { set(_bold, on); }
void Text::SetItalic(bool on) { set(_italic, on); }
void Text::SetRich(bool on) { set(_rich, on); }
void Text::SetWraps(bool on) { set(_wrap, on); }
void Text::SetAlign(Alignment alignment) { set(_align, alignment); }

TextStyle Text::style() const {
    return {.font = _font, .size = _size, .bold = _bold, .italic = _italic, .rich = _rich, .wrap = _wrap,
            .alignment = _align, .lineSpacing = _lineSpacing};
}

const TextLayout& Text::Lines() const {
    const Vec2 size = Place().Size();
    // The height matters only to a text that may shrink; otherwise the line breaks depend on the
    // width alone. The returned reference is to _layout, which a later call may overwrite.
    const bool isNew = _layoutSize.x != size.x || (_least > 0 && _layoutSize.y != size.y);
    if (isNew) _layout = _least > 0 ? fitted(size) : TextLayout(_text, style(), size.x);
    _layoutSize = size;
    return _layout;
}

// First it shrinks, then its end is left out. Sizes are whole, so that few glyphs are drawn anew. A number without its end would be
// another one, so it rather shrinks on.
TextLayout Text::fitted(Vec2 room) const {
    constexpr float LEAST_OF_NUMBERS = 10, LEGIBLE = 20;
    const bool isNumber = _text.find_first_not_of("0123456789 ,.+-x") == _text.npos;
    const float smallest = isNumber ? std::min(_least, LEAST_OF_NUMBERS) : _least;
    const auto fits = [&](const TextLayout& lines) {
        // A single line is judged by its width alone, even if it is higher than the rectangle.
        return lines.Width() <= room.x + 0.5f && (lines.LineCount() < 2 || lines.Height() <= room.y + 0.5f);
    };
    TextStyle style = this->style();
    TextLayout lines(_text, style, room.x);
    while (!fits(lines) && style.size > smallest) {
        // From 26.5 it goes to 26, then 25, and never below the smallest.
        style.size = std::max(std::ceil(style.size) - 1, smallest);
        lines = TextLayout(_text, style, room.x);
    }
    // What nearly fits into one line isn't broken into two, unless its letters became too small for it. The last two or three letters
    // get no line of their own.
    if (lines.LineCount() == 2 && fits(lines)) {
        const TextLayout whole(_text, style);
        TextStyle smaller = style;
        smaller.size = std::floor(style.size * room.x / std::max(1.f, whole.Width()));
        // Size 40 may go down to 30 for this, but size 20 only to 18, and neither below _least.
        if (whole.LineCount() == 1 && smaller.size >= std::max({_least, style.size * 0.75f, std::min(style.size * 0.9f, LEGIBLE)})) return TextLayout(_text, smaller);
    }
    // A text with tags is left uncut, since the cut could fall inside a tag.
    if (fits(lines) || room.x <= 0 || (_rich && _text.find('<') != _text.npos)) return lines;
    const auto cutAt = [&](std::size_t count) { return std::string(FirstCharacters(_text, count)) + "…"; };
    std::size_t least = 0, most = CountCharacters(_text);    // characters that fit, and that don't
    // Halves the range: of 10 characters it tries 5, then 7 if these fit or 2 if not. If not even
    // one fits, least stays 0 and the "…" stands alone.
    while (most - least > 1) {
        const auto middle = (least + most) / 2;
        (fits(TextLayout(cutAt(middle), style, room.x)) ? least : most) = middle;
    }
    return TextLayout(cutAt(least), style, room.x);
}

float Text::PreferredWidth() const { return TextLayout(_text, style()).Width(); }
// The shown lines of a shrinking text depend on its present height, so the height it wants is
// measured at full size instead.
float Text::PreferredHeight() const { return _least > 0 ? TextLayout(_text, style(), Place().Size().x).Height() : Lines().Height(); }
int Text::LineCount() const { return Lines().LineCount(); }
int Text::VisibleCharacters() const { return Lines().VisibleCharacters(Place().Size().y); }

Wanted Text::Wants(Axis axis) const { return {.preferred = axis == Axis::X ? PreferredWidth() : PreferredHeight()}; }

void Text::Draw(Painter& painter, const Matrix& place, Color color) {
    if (_text.empty()) return;
    // The shift is in the text's own units and so turns and scales with it.
    const Matrix below = place * Matrix::Of({0, -_shadow}, {}, {1, 1, 1});
    if (_shadow > 0) Lines().Draw(painter, below, Place().Area(), SHADOW * Color{1, 1, 1, color.a});
    Lines().Draw(painter, place, Place().Area(), color);
}

}    // namespace engine
