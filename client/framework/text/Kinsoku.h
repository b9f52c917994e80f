// Breaks the lines of a Japanese text where a reader expects it, and gives them to the text widget of its object: no line
// begins with a closing bracket, a small kana or a full stop, none ends with an opening bracket, and English words and
// numbers stay whole.
#pragma once

#include "client/Client.h"

namespace engine { class Text; }

class Kinsoku : public Component {
    COMPONENT(Kinsoku, Component)

    std::string m_text;

    void OnRectChanged() override;

public:
    const std::string& GetText() const { return m_text; }
    void SetText(std::string text);                        // kept while the component is off
    void UpdateText(const std::string& text);              // without keeping it
    float TextWidth() const;
    void SetTextWidth(float width);
    float FontSize() const;
    void SetFontSize(float size);

    std::string GetFormatedText(const Text& widget, const std::string& text) const;
    static float GetTextWidth(const Text& widget, const std::string& text);    // on one line, without its tags
    static float GetSpaceWidth(const Text& widget);

    // What must not be torn apart, in the text's order.
    static std::vector<std::string> GetWordList(std::string_view text);
    static bool IsLatin(char32_t letter);
    static bool CHECK_KINSOKU_FRONT(char32_t letter);      // never begins a line
    static bool CHECK_KINSOKU_BACK(char32_t letter);       // never ends one
};
