/*
 * Searches one text for another after bringing both to a common form: compatibility normalization
 * evens out wide and narrow letters, case folding evens out capitals, and katakana become
 * hiragana. An empty part is found in every text.
 */
#include "engine/text/Compare.h"

#include "engine/text/Characters.h"

#include <glib.h>

#include <memory>
#include <string>

namespace engine {

namespace {

std::u32string fold(std::string_view text) {
    using Letters = std::unique_ptr<char, decltype(&g_free)>;
    const Letters alike(g_utf8_normalize(text.data(), gssize(text.size()), G_NORMALIZE_ALL_COMPOSE), g_free);
    if (!alike) return {text.begin(), text.end()};    // no UTF-8
    const Letters small(g_utf8_casefold(alike.get(), -1), g_free);
    std::u32string folded;
    for (std::string_view rest = small.get(); !rest.empty();) {
        const auto [letter, length] = FirstCodePoint(rest);
        const bool isKatakana = letter >= U'ァ' && letter <= U'ヶ';
        // The two kana ranges run parallel, 0x60 apart: ア (U+30A2) becomes あ (U+3042).
        folded += isKatakana ? letter - (U'ァ' - U'ぁ') : letter;
        rest.remove_prefix(std::size_t(length));
    }
    return folded;
}

}    // namespace

bool ContainsLoosely(std::string_view text, std::string_view part) { return fold(text).find(fold(part)) != std::u32string::npos; }

}    // namespace engine
