#include "engine/ui/Text.h"

#include "engine/object/Stored.h"
#include "engine/text/Font.h"
#include "engine/ui/Layout.h"

#include <unordered_set>

namespace engine {

STORED(Text, _text, _font, _size, _lineSpacing, _bold, _italic, _rich, _wrap, _align)

namespace {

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
    _layoutWidth = -1;
    if (IsRunning()) Layout::Mark(Owner());
}

void Text::SetText(std::string text) { set(_text, std::move(text)); }
void Text::SetFont(std::shared_ptr<Font> font) { set(_font, std::move(font)); }
void Text::SetFontSize(float size) { set(_size, size); }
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
    const float width = Place().Size().x;
    if (std::exchange(_layoutWidth, width) != width) _layout = TextLayout(_text, style(), width);
    return _layout;
}

float Text::PreferredWidth() const { return TextLayout(_text, style()).Width(); }
float Text::PreferredHeight() const { return Lines().Height(); }
int Text::LineCount() const { return Lines().LineCount(); }
int Text::VisibleCharacters() const { return Lines().VisibleCharacters(Place().Size().y); }

Wanted Text::Wants(Axis axis) const { return {.preferred = axis == Axis::X ? PreferredWidth() : PreferredHeight()}; }

void Text::Draw(Painter& painter, const Matrix& place, Color color) {
    if (!_text.empty()) Lines().Draw(painter, place, Place().Area(), color);
}

}    // namespace engine
