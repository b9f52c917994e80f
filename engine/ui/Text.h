#pragma once

#include "engine/text/TextLayout.h"
#include "engine/ui/Graphic.h"

namespace engine {

// A text in its rectangle. Lines that don't fit are shown all the same, unless the text may shrink.
class Text : public Graphic {
    COMPONENT(Text, Graphic)

    std::string _text;
    std::shared_ptr<Font> _font;
    float _size = 26, _least = 0, _lineSpacing = 1;
    float _shadow = 0;                             // a dark one, so many units below the text: for words over a picture
    bool _bold = false, _italic = false, _rich = true, _wrap = true;
    Alignment _align = Alignment::UPPER_LEFT;

public:
    Text();
    ~Text() override;
    static std::vector<Ref<Text>> All();           // hidden ones and those of templates too

    const std::string& GetText() const { return _text; }
    void SetText(std::string text);
    const std::shared_ptr<Font>& GetFont() const { return _font; }
    void SetFont(std::shared_ptr<Font> font);      // none is the default font
    float FontSize() const { return _size; }
    void SetFontSize(float size);
    float LeastSize() const { return _least; }
    void SetLeastSize(float size);                 // down to which it shrinks to fit, and ends in "…" beyond, except for numbers; 0: it doesn't
    float LineSpacing() const { return _lineSpacing; }
    void SetLineSpacing(float factor);
    bool Bold() const { return _bold; }
    void SetBold(bool on);
    bool Italic() const { return _italic; }
    void SetItalic(bool on);
    bool Rich() const { return _rich; }
    void SetRich(bool on);                         // tags are tags; off for what players wrote
    bool Wraps() const { return _wrap; }
    void SetWraps(bool on);
    Alignment Align() const { return _align; }
    void SetAlign(Alignment alignment);

    // True as soon as the text is set.
    float PreferredWidth() const;                  // of its longest line, without wrapping
    float PreferredHeight() const;                 // at its present width
    int LineCount() const;
    int VisibleCharacters() const;                 // in the lines that fit into the rectangle

    const TextLayout& Lines() const;               // as they are shown
    Wanted Wants(Axis axis) const override;
    void Draw(Painter& painter, const Matrix& place, Color color) override;

private:
    TextStyle style() const;
    TextLayout fitted(Vec2 room) const;
    template <class T> void set(T& field, T value);

    mutable TextLayout _layout;
    mutable Vec2 _layoutSize{-1, -1};
};

}    // namespace engine
