#pragma once

#include <sstream>
#include <string>
#include <vector>

namespace content {

// The rows of a tab-separated table below its heading: `for (Rows row(table); row.Next();) row.Text("clip")`.
class Rows {
public:
    explicit Rows(const std::string& table);

    bool Next();                                       // to the first one, and on; empty lines are passed over
    const std::vector<std::string>& Names() const { return _names; }
    std::string Text(std::string_view name) const;     // empty if there is none
    double Number(std::string_view name, double missing = 0) const;

private:
    std::istringstream _text;
    std::vector<std::string> _names, _cells;
};

std::vector<std::string> Split(const std::string& text, char separator);

}    // namespace content
