/*
 * Breaks text into lines by the rules on which characters may not begin or end a line. The text is
 * cut into words that may be parted, their widths are added up, and a line feed goes in before a
 * word that would pass the edge. The unbroken text is kept, so a change of the rectangle lays it
 * out afresh instead of breaking the broken one.
 */
#include "client/framework/text/Kinsoku.h"

#include "engine/text/Characters.h"
#include "engine/ui/Text.h"

#include <regex>

STORED(Kinsoku)

namespace {

constexpr std::u32string_view KINSOKU_FRONT =
    U",)]｝、。）〕〉》」』】〙〗〟’”｠»ァィゥェォッャュョヮヵヶっぁぃぅぇぉゃゅょゎ‐゠–〜ー?!！？‼⁇⁈⁉・:;.";
constexpr std::u32string_view KINSOKU_BACK = U"(（[｛〔〈《「『【〘〖〝‘“｟«";
constexpr std::u32string_view KINSOKU_LATIN = U"abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789<>=/().,";

// Words can end within a tag, before the number sign of a colour.
const std::regex& tags() {
    static const std::regex tags("<color=[^>]*>|<color=|#[^>]*>|<size=[^>]*>|</color>|</size>|</?b>|</?i>");
    return tags;
}

}    // namespace

bool Kinsoku::IsLatin(char32_t letter) { return KINSOKU_LATIN.find(letter) != KINSOKU_LATIN.npos; }
bool Kinsoku::CHECK_KINSOKU_FRONT(char32_t letter) { return KINSOKU_FRONT.find(letter) != KINSOKU_FRONT.npos; }
bool Kinsoku::CHECK_KINSOKU_BACK(char32_t letter) { return KINSOKU_BACK.find(letter) != KINSOKU_BACK.npos; }

std::vector<std::string> Kinsoku::GetWordList(std::string_view text) {
    const auto characters = Characters(text);
    // Past the end this gives zero, which is in none of the character sets.
    const auto letterAt = [&](std::size_t i) { return i < characters.size() ? FirstCodePoint(characters[i]).value : U'\0'; };
    std::vector<std::string> words;
    std::string word;
    for (std::size_t i = 0; i < characters.size(); ++i) {
        word += characters[i];
        const char32_t letter = letterAt(i), next = letterAt(i + 1);
        const bool isLast = letter == '\n' || i + 1 == characters.size();
        // A letter that isn't Latin ends the word right after an opening bracket, whatever follows
        // it.
        const bool closesBracket = i > 0 && !IsLatin(letter) && CHECK_KINSOKU_BACK(letterAt(i - 1));
        // Otherwise a cut needs a next character that isn't Latin and may begin a line, and a
        // current one that may end it. So あい。う gives あ, い。 and う, and the full stop stays with its
        // letter.
        if (isLast || closesBracket || (!IsLatin(next) && !CHECK_KINSOKU_FRONT(next) && !CHECK_KINSOKU_BACK(letter)))
            words.push_back(std::exchange(word, {}));
    }
    return words;
}

float Kinsoku::GetTextWidth(const Text& widget, const std::string& text) {
    const TextStyle style{.font = widget.GetFont(), .size = widget.FontSize(), .bold = widget.Bold(), .italic = widget.Italic(), .rich = false};
    return TextLayout(widget.Rich() ? std::regex_replace(text, tags(), "") : text, style).Width();
}

// What a space adds between two letters: if the text with it is 25 wide and without it 20, the
// space is 5.
float Kinsoku::GetSpaceWidth(const Text& widget) { return GetTextWidth(widget, "m m") - GetTextWidth(widget, "mm"); }

std::string Kinsoku::GetFormatedText(const Text& widget, const std::string& text) const {
    const float width = TextWidth(), space = GetSpaceWidth(widget);
    std::string formatted;
    float line = 0;
    for (const std::string& word : GetWordList(text)) {
        const float wordWidth = word == " " ? space : GetTextWidth(widget, word);
        // At width 100, a line of 80 and a word of 30 make 110, so the word begins a new line of
        // 30. A word wider than the whole line gets no empty line before it.
        if (line > 0 && wordWidth > 0 && line + wordWidth > width) {    // tags and line feeds stay where they are
            formatted += '\n';
            line = 0;
        }
        formatted += word;
        line = word.ends_with('\n') ? 0 : line + wordWidth;
    }
    return formatted;
}

void Kinsoku::SetText(std::string text) {
    m_text = std::move(text);
    UpdateText(m_text);
}

void Kinsoku::UpdateText(const std::string& text) {
    // While disabled, the widget stays as it is, though SetText has already stored the new text.
    if (!IsEnabled()) return;
    const auto widget = Owner()->Get<Text>();
    // The widget's own wrapping would add breaks to those computed here.
    widget->SetWraps(false);
    widget->SetText(GetFormatedText(*widget, text));
}

void Kinsoku::OnRectChanged() { UpdateText(m_text); }

float Kinsoku::TextWidth() const { return Place().Size().x; }
void Kinsoku::SetTextWidth(float width) { Place().SetWidth(width); }
float Kinsoku::FontSize() const { return Owner()->Get<Text>()->FontSize(); }
void Kinsoku::SetFontSize(float size) { Owner()->Get<Text>()->SetFontSize(size); }
