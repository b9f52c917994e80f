#include "standin/content/TableFiles.h"

#include "standin/content/Rows.h"
#include "standin/content/SourceFile.h"

#include <algorithm>
#include <map>

namespace fs = std::filesystem;

namespace content {

namespace {

std::string nameOf(const fs::path& file) {
    const std::string name = file.filename();
    return name.substr(0, name.find('.'));
}

std::vector<fs::path> filesOf(const fs::path& table) {
    std::vector<fs::path> others;
    for (auto& entry : fs::directory_iterator(table.parent_path()))
        if (entry.path().extension() == ".tsv" && entry.path() != table && nameOf(entry.path()) == nameOf(table)) others.push_back(entry.path());
    std::ranges::sort(others);
    others.insert(others.begin(), table);
    return others;
}

struct Row {
    fs::path file;
    std::string cells;
};

}    // namespace

std::string ReadTable(const fs::path& table) {
    std::vector<std::string> columns;
    std::vector<std::pair<fs::path, std::string>> sources;
    for (auto& file : filesOf(table)) {
        const Rows rows(sources.emplace_back(file, ReadSource(file)).second);
        for (auto& column : rows.Names())
            if (std::ranges::find(columns, column) == columns.end()) columns.push_back(column);
    }
    std::string joined;
    for (auto& column : columns) joined += (joined.empty() ? "" : "\t") + column;
    joined += '\n';

    const auto id = std::ranges::find_if(columns, [](auto& column) { return column == "id" || column == "key"; });
    std::map<std::string, Row> known;
    for (auto& [file, source] : sources)
        for (Rows row(source); row.Next();) {
            std::string cells;
            for (auto& column : columns) cells += (&column == &columns.front() ? "" : "\t") + row.Text(column);
            if (id != columns.end()) {
                const auto [first, isNew] = known.emplace(row.Text(*id), Row{file, cells});
                if (!isNew && first->second.cells == cells) continue;    // two people needed the same one
                if (!isNew) throw SourceError(file, "there is another row " + first->first + " in " + first->second.file.string());
            }
            joined += cells + "\n";
        }
    return joined;
}

std::vector<std::string> TableNames(const fs::path& folder) {
    std::vector<std::string> names;
    if (!fs::exists(folder)) return names;
    for (auto& entry : fs::directory_iterator(folder)) {
        const std::string name = nameOf(entry.path());
        if (entry.path().extension() != ".tsv") continue;
        if (entry.path().stem() == name) names.push_back(name);
        else if (!fs::exists(folder / (name + ".tsv"))) throw SourceError(entry.path(), "there is no " + name + ".tsv that it belongs to");
    }
    std::ranges::sort(names);
    return names;
}

}    // namespace content
