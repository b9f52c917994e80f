/*
 * Collects texts in two languages under keys and writes them out as one table for each language.
 * They come from string tables or are cut out of cells in other tables, where the key stays
 * behind. TableOf gives only what was added before it, so it comes after all sources.
 */
#include "standin/content/Texts.h"

#include "standin/content/Rows.h"

namespace content {

// Two people may have added the same text, but not two texts of one name.
void Texts::add(const std::string& key, const Text& text) {
    const auto [known, isNew] = _texts.emplace(key, text);
    // emplace leaves a known text as it is, so a repeated one does no harm if both languages
    // agree.
    if (!isNew && known->second != text) throw std::invalid_argument("there are two texts " + key);
}

void Texts::AddTable(const std::string& source) {
    for (Rows row(source); row.Next();) {
        const std::string value = row.Text("value"), english = row.Text("eng");
        add(row.Text("key"), {value, english.empty() ? value : english});
    }
}

std::string Texts::TakeFrom(const std::string& table, const std::string& source) {
    constexpr std::string_view BETWEEN = " | ";
    Rows row(source);
    const std::vector<std::string> names = row.Names();
    std::string taken = source.substr(0, source.find('\n') + 1);
    while (row.Next())
        for (auto& name : names) {
            std::string cell = row.Text(name);
            if (const auto middle = cell.find(BETWEEN); middle != cell.npos) {
                // In a table skills, column name of the row that begins with 12 gets the key
                // skills.name.12. Rows with the same first cell therefore need the same text
                // there.
                const std::string key = table + "." + name + "." + row.Text(names[0]);
                add(key, {cell.substr(0, middle), cell.substr(middle + BETWEEN.size())});
                cell = key;
            }
            taken += cell + (&name == &names.back() ? '\n' : '\t');
        }
    return taken;
}

std::string Texts::TableOf(const std::string& language) const {
    std::string table = "key\tvalue\n";
    for (auto& [key, text] : _texts) table += key + "\t" + (language == "eng" ? text.english : text.japanese) + "\n";
    return table;
}

}    // namespace content
