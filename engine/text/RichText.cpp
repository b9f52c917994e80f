/*
 * Splits a marked-up text into plain text and spans in a single pass. The constructor copies up to
 * the next '<' and offers what stands before the following '>' to Open, which keeps the tags in
 * force. If Open takes the tag, its new state becomes a span starting at the present length of the
 * output; if not, the bracket is kept as text.
 */
#include "engine/text/RichText.h"

#include <charconv>

namespace engine {

namespace {

struct NamedColor { std::string_view name; std::uint32_t rgb; };

constexpr NamedColor COLORS[]{
    {"aqua", 0x00ffff},      {"black", 0x000000},   {"blue", 0x0000ff},    {"brown", 0xa52a2a},  {"cyan", 0x00ffff},
    {"darkblue", 0x0000a0},  {"fuchsia", 0xff00ff}, {"gray", 0x808080},    {"green", 0x008000},  {"grey", 0x808080},
    {"lightblue", 0xadd8e6}, {"lime", 0x00ff00},    {"magenta", 0xff00ff}, {"maroon", 0x800000}, {"navy", 0x000080},
    {"olive", 0x808000},     {"orange", 0xffa500},  {"purple", 0x800080},  {"red", 0xff0000},    {"silver", 0xc0c0c0},
    {"teal", 0x008080},      {"white", 0xffffff},   {"yellow", 0xffff00},
};

// Names match in lower case. What is no name goes to ToColor, whose std::invalid_argument counts
// as no colour and leaves the tag as text.
std::optional<Color> colorOf(std::string_view text) {
    for (const auto& [name, rgb] : COLORS) if (name == text) return Color::Bytes(rgb >> 16, rgb >> 8 & 0xff, rgb & 0xff);
    try { return ToColor(text); } catch (const std::invalid_argument&) { return {}; }
}

std::optional<float> sizeOf(std::string_view text) {
    float size = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), size);
    // Stated as what is allowed and then negated, so that NaN, which from_chars can read, is
    // refused too.
    if (error != std::errc() || end != text.data() + text.size() || !(size > 0 && size < 1000)) return {};
    return size;
}

// What the open tags say together. Each closing tag takes back the last one of its kind.
struct Open {
    // Counts rather than flags, so in "<b><b>x</b>y" the y is still bold.
    int bold = 0, italic = 0;
    std::vector<Color> colors;
    std::vector<float> sizes;

    bool Take(std::string_view tag) {
        const auto value = [&](std::string_view name) -> std::optional<std::string_view> {
            if (!tag.starts_with(name)) return {};
            std::string_view rest = tag.substr(name.size());
            if (rest.size() > 1 && rest.front() == '"' && rest.back() == '"') rest = rest.substr(1, rest.size() - 2);
            return rest;
        };
        const auto close = [](auto& list) { return !list.empty() && (list.pop_back(), true); };
        // A value that can't be read changes nothing and returns false.
        const auto open = [](auto& list, auto item) { return item && (list.push_back(*item), true); };

        if (tag == "b") return ++bold;
        if (tag == "i") return ++italic;
        // Without an open tag this is false and the count stays at 0.
        if (tag == "/b") return bold && bold--;
        if (tag == "/i") return italic && italic--;
        if (tag == "/color") return close(colors);
        if (tag == "/size") return close(sizes);
        if (const auto color = value("color=")) return open(colors, colorOf(*color));
        if (const auto size = value("size=")) return open(sizes, sizeOf(*size));
        return false;
    }

    RichText::Span At(std::size_t begin) const {
        return {begin, bold > 0, italic > 0, colors.empty() ? std::nullopt : std::optional(colors.back()),
                sizes.empty() ? std::nullopt : std::optional(sizes.back())};
    }
};

}    // namespace

RichText::RichText(std::string_view source) : spans(1) {
    Open open;
    while (!source.empty()) {
        const std::size_t begin = source.find('<'), end = source.find('>', begin);
        text += source.substr(0, begin);
        if (begin == source.npos) break;
        if (end != source.npos && open.Take(source.substr(begin + 1, end - begin - 1))) {
            // No text since the last span means it would be empty, so the new one replaces it:
            // "<b><i>x" leaves one span, bold and italic, from 0.
            if (spans.back().begin == text.size()) spans.pop_back();
            spans.push_back(open.At(text.size()));
            source.remove_prefix(end + 1);
        } else {
            text += '<';
            // Moves past the bracket alone, so a tag further on is still found: in "a < <b>c" the
            // b takes effect.
            source.remove_prefix(begin + 1);
        }
    }
}

RichText RichText::Plain(std::string_view text) {
    // The empty source supplies the one default span; setting the text afterwards keeps it from
    // being read for tags.
    RichText plain("");
    plain.text = text;
    return plain;
}

}    // namespace engine
