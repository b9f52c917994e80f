#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace content {

// The rows of a tab-separated table below its heading: `for (Rows row(table); row.Next();) row.Text("clip")`.
// Copies share the table's text.
class Rows {
public:
    explicit Rows(std::string table);

    bool Next();                                       // to the first one, and on; empty lines are passed over
    const std::vector<std::string>& Names() const { return *_names; }
    std::string Text(std::string_view name) const;     // empty if there is none
    double Number(std::string_view name, double missing = 0) const;

private:
    std::shared_ptr<const std::string> _text;
    std::shared_ptr<const std::vector<std::string>> _names;
    std::size_t _next = 0;                             // where the next row begins
    std::vector<std::string_view> _cells;
};

std::vector<std::string> Split(const std::string& text, char separator);

}    // namespace content
