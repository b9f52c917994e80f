/*
 * Cuts UTF-8 text into what a reader sees as single characters. FirstCodePoint decodes one code
 * point, firstLength extends it over the marks, joiners and pairs that belong to it, and the
 * counting and cutting functions step through the text by that length. The views they return point
 * into the given text, which must outlive them.
 */
#include "engine/text/Characters.h"

#include <harfbuzz/hb.h>

namespace engine {

namespace {

constexpr char32_t JOINER = 0x200d, BROKEN = 0xfffd;

bool isFlagLetter(char32_t c) { return c >= 0x1f1e6 && c <= 0x1f1ff; }
bool isSkinColor(char32_t c) { return c >= 0x1f3fb && c <= 0x1f3ff; }

bool isMark(char32_t c) {
    // No combining mark lies below U+0300, so plain Latin text skips the lookup.
    if (c < 0x300) return false;
    const auto category = hb_unicode_general_category(hb_unicode_funcs_get_default(), c);
    return category == HB_UNICODE_GENERAL_CATEGORY_NON_SPACING_MARK || category == HB_UNICODE_GENERAL_CATEGORY_SPACING_MARK
        || category == HB_UNICODE_GENERAL_CATEGORY_ENCLOSING_MARK || c == JOINER || isSkinColor(c);
}

std::size_t firstLength(std::string_view text) {
    const auto [first, length] = FirstCodePoint(text);
    std::size_t end = std::size_t(length);
    char32_t last = first;
    bool flag = isFlagLetter(first);
    while (end < text.size()) {
        const auto [next, size] = FirstCodePoint(text.substr(end));
        const bool pair = (flag && isFlagLetter(next)) || (last == '\r' && next == '\n');
        // A joiner counts as a mark, and whatever follows it is taken too, so several emoji joined
        // by U+200D are one character.
        if (!pair && !isMark(next) && last != JOINER) break;
        end += std::size_t(size);
        last = next;
        // Only the second flag letter may pair with the first: four in a row make two flags.
        flag = false;
    }
    return end;
}

}    // namespace

std::string ToLower(std::string text) {
    for (char& letter : text) if (letter >= 'A' && letter <= 'Z') letter = char(letter - 'A' + 'a');
    return text;
}

CodePoint FirstCodePoint(std::string_view text) {
    // Past the end this gives 0, which is no continuation byte, so a sequence that is cut off
    // counts as broken. An empty text gives value 0 with length 1, so callers test for the end
    // first.
    const auto byte = [&](std::size_t i) { return i < text.size() ? static_cast<unsigned char>(text[i]) : 0u; };
    const unsigned first = byte(0);
    if (first < 0x80) return {first, 1};
    const int length = first >= 0xf0 && first < 0xf5   ? 4
                       : first >= 0xe0 && first < 0xf0 ? 3
                       : first >= 0xc2 && first < 0xe0 ? 2
                                                       : 0;
    // Keeps the payload bits of the first byte. For E3 81 82 the mask is 0x0f, and the value grows
    // from 0x3 to 0xC1 to 0x3042.
    char32_t value = first & (0x7f >> length);
    for (int i = 1; i < length; ++i) {
        if ((byte(std::size_t(i)) & 0xc0) != 0x80) return {BROKEN, 1};
        value = value << 6 | (byte(std::size_t(i)) & 0x3f);
    }
    return length ? CodePoint{value, length} : CodePoint{BROKEN, 1};
}

std::vector<std::string_view> Characters(std::string_view text) {
    std::vector<std::string_view> all;
    while (!text.empty()) {
        all.push_back(text.substr(0, firstLength(text)));
        text.remove_prefix(all.back().size());
    }
    return all;
}

std::size_t CountCharacters(std::string_view text) {
    std::size_t count = 0;
    for (; !text.empty(); ++count) text.remove_prefix(firstLength(text));
    return count;
}

std::string_view FirstCharacters(std::string_view text, std::size_t count) {
    std::size_t end = 0;
    while (count-- && end < text.size()) end += firstLength(text.substr(end));
    return text.substr(0, end);
}

}    // namespace engine
