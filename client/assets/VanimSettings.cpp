/*
 * Reads the settings text in one pass: the first line that is neither blank nor a comment sets the
 * flag, and each later one names a picture.
 */
#include "client/assets/VanimSettings.h"

#include "engine/text/Compare.h"

namespace {

std::string_view trimmed(std::string_view text) {
    const auto begin = text.find_first_not_of(" \t\r");
    return begin == text.npos ? "" : text.substr(begin, text.find_last_not_of(" \t\r") - begin + 1);
}

// Runs of separators give no empty parts. The parts point into the text, so it must outlive them.
std::vector<std::string_view> split(std::string_view text, std::string_view separators) {
    std::vector<std::string_view> parts;
    for (std::size_t begin = 0; (begin = text.find_first_not_of(separators, begin)) != text.npos;) {
        const auto end = std::min(text.size(), text.find_first_of(separators, begin));
        parts.push_back(text.substr(begin, end - begin));
        begin = end;
    }
    return parts;
}

}    // namespace

VanimSettings VanimSettings::Read(std::string_view text) {
    VanimSettings settings;
    bool hasLine = false;
    for (auto line : split(text, "\r\n")) {
        line = trimmed(line);
        if (line.empty() || line.starts_with('#')) continue;
        if (std::exchange(hasLine, true)) {
            settings.Pictures.emplace_back(line);
            continue;
        }
        for (auto piece : split(line, "\"")) {
            const auto parts = split(piece, "=");
            // A bare add counts as on, add=off gives false, and a later add on the line overrides
            // an earlier one.
            if (!parts.empty() && engine::EqualIgnoringCase(trimmed(parts[0]), "add"))
                settings.AdditionalColor = parts.size() < 2 || engine::EqualIgnoringCase(trimmed(parts[1]), "on");
        }
    }
    return settings;
}
