#pragma once

#include <map>
#include <string>
#include <vector>

namespace content {

// The texts of all tables in each language. They stand in the string table, or in the very cells that name them elsewhere:
// "友情の一撃 | Shot of friendship".
class Texts {
public:
    static constexpr const char* LANGUAGES[] = {"jpn", "eng"};

    void AddTable(const std::string& source);                                    // columns: key, value, and eng where it differs
    std::string TakeFrom(const std::string& table, const std::string& source);   // the table with a key in place of each such cell

    std::string TableOf(const std::string& language) const;

private:
    struct Text {
        std::string japanese, english;
        bool operator==(const Text&) const = default;
    };

    void add(const std::string& key, const Text& text);

    std::map<std::string, Text> _texts;
};

}    // namespace content
