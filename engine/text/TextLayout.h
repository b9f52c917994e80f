// From a text to glyphs on the screen: tags, shaping, line breaks, alignment, measures.
#pragma once

#include "engine/render/Painter.h"
#include "engine/text/Alignment.h"

#include <string>
#include <string_view>

namespace engine {

class Font;

struct TextStyle {
    std::shared_ptr<Font> font;                            // none is the default font
    float size = 26;
    bool bold = false, italic = false;
    bool rich = true;                                      // <color=#f00>, <size=30>, <b>, <i> are tags, not text
    bool wrap = true;                                      // at the right edge, else lines end only where the text says
    Alignment alignment = Alignment::UPPER_LEFT;
    float lineSpacing = 1;                                 // times the font's own

    bool operator==(const TextStyle&) const = default;
};

// A text set in lines. Lengths are units of the widget that shows it; colour is given when it is drawn, so that fading
// sets nothing anew. Cheap to make again for the same text, style and width.
class TextLayout {
public:
    TextLayout();
    TextLayout(std::string_view text, const TextStyle& style, float width = NO_WRAP);

    static constexpr float NO_WRAP = 1e9f;

    float Width() const;                                   // of the longest line
    float Height() const;
    int LineCount() const;
    int VisibleCharacters(float height) const;             // characters in the lines that fit into this height

    // Into the area, which is in units about the widget's own origin and which `place` puts on the screen.
    void Draw(Painter& painter, const Matrix& place, Box area, Color color) const;

    // Where an input field puts its caret: before the character with this index, from the area's lower left corner.
    Vec2 CaretAt(std::size_t character, Box area) const;
    std::size_t CharacterAt(Vec2 point, Box area) const;

private:
    struct State;
    std::shared_ptr<const State> _state;
    mutable float _shownScale = 0;
};

// Without tags.
std::string PlainText(std::string_view rich);

}    // namespace engine
