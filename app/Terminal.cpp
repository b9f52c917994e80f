/*
 * Goes through a line from its front and turns colour tags into a terminal's escape codes, or
 * drops them; other characters are copied one by one.
 */
#include "app/Terminal.h"

#include <map>

std::string ForTerminal(std::string_view line, bool hasColours) {
    static const std::map<std::string_view, const char*> CODES = {
        {"red", "91"}, {"green", "92"}, {"lime", "92"}, {"yellow", "93"}, {"orange", "33"}, {"blue", "94"}, {"fuchsia", "95"},
        {"magenta", "95"}, {"cyan", "96"}, {"aqua", "96"}, {"grey", "90"}, {"gray", "90"}};
    constexpr std::string_view OPEN = "<color=", CLOSE = "</color>";
    std::string shown;
    while (!line.empty()) {
        // An opening tag that no > ends isn't taken for a tag and is shown as it stands.
        const auto end = line.find('>');
        if (line.starts_with(CLOSE)) {
            if (hasColours) shown += "\033[0m";
            line.remove_prefix(CLOSE.size());
        } else if (line.starts_with(OPEN) && end != line.npos) {
            const auto code = CODES.find(line.substr(OPEN.size(), end - OPEN.size()));
            // A colour that isn't in the table is shown in bold, code 1.
            if (hasColours) shown += std::string("\033[") + (code == CODES.end() ? "1" : code->second) + "m";
            line.remove_prefix(end + 1);
        } else {
            shown += line.front();
            line.remove_prefix(1);
        }
    }
    return shown;
}
