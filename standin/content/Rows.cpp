/*
 * Reads a table line by line, with the first line that isn't empty as its heading. Cells are views
 * into the text, which is shared so that they stay valid in copies of the object.
 */
#include "standin/content/Rows.h"

#include <algorithm>
#include <sstream>

namespace content {

Rows::Rows(std::string table) : _text(std::make_shared<const std::string>(std::move(table))) {
    Next();
    _names = std::make_shared<const std::vector<std::string>>(_cells.begin(), _cells.end());
}

// Skips empty lines. At the end it returns false and leaves the last cells in place.
bool Rows::Next() {
    std::string_view line;
    while (line.empty()) {
        if (_next >= _text->size()) return false;
        line = std::string_view(*_text).substr(_next);
        line = line.substr(0, line.find('\n'));
        _next += line.size() + 1;
    }
    _cells.clear();
    // Tabs in a row give empty cells, but one at the end of the line adds none.
    for (std::size_t start = 0, end; start < line.size(); start = end + 1) {
        end = std::min(line.find('\t', start), line.size());
        _cells.push_back(line.substr(start, end - start));
    }
    return true;
}

std::string Rows::Text(std::string_view name) const {
    const auto column = std::size_t(std::ranges::find(*_names, name) - _names->begin());
    return column < _cells.size() ? std::string(_cells[column]) : "";
}

// An empty or absent cell gives the default; other text that doesn't start with a number throws.
double Rows::Number(std::string_view name, double missing) const {
    const std::string text = Text(name);
    return text.empty() ? missing : std::stod(text);
}

std::vector<std::string> Split(const std::string& text, char separator) {
    std::vector<std::string> parts;
    std::istringstream rest(text);
    // "a,,b" has three parts, "a," only one, and empty text none.
    for (std::string part; std::getline(rest, part, separator);) parts.push_back(part);
    return parts;
}

}    // namespace content
