#include "standin/content/Rows.h"

#include <algorithm>

namespace content {

Rows::Rows(const std::string& table) : _text(table) {
    Next();
    _names = _cells;
}

bool Rows::Next() {
    std::string line;
    while (line.empty()) if (!std::getline(_text, line)) return false;
    _cells = Split(line, '\t');
    return true;
}

std::string Rows::Text(std::string_view name) const {
    const auto column = std::size_t(std::ranges::find(_names, name) - _names.begin());
    return column < _cells.size() ? _cells[column] : "";
}

double Rows::Number(std::string_view name, double missing) const {
    const std::string text = Text(name);
    return text.empty() ? missing : std::stod(text);
}

std::vector<std::string> Split(const std::string& text, char separator) {
    std::vector<std::string> parts;
    std::istringstream rest(text);
    for (std::string part; std::getline(rest, part, separator);) parts.push_back(part);
    return parts;
}

}    // namespace content
