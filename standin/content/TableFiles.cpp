/*
 * Joins a table that is spread over several files into one. The first, such as MasterReward.tsv,
 * settles the columns, and others, such as MasterReward.event.tsv, add their rows after its own.
 * On the way ReadTable fills empty numbers with 0, drops repeated rows, and refuses different rows
 * with the same id and groups whose rows come from more than one file. TableNames lists the tables
 * of a folder and refuses an additional file that lacks its first.
 */
#include "standin/content/TableFiles.h"

#include "engine/text/Characters.h"
#include "standin/content/Rows.h"
#include "standin/content/SourceFile.h"

#include <algorithm>
#include <map>
#include <set>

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
    // A folder lists its files in no certain order, so they are sorted to give the same rows each
    // time. The table itself goes to the front, where ReadTable takes the columns and numbers
    // from.
    std::ranges::sort(others);
    others.insert(others.begin(), table);
    return others;
}

// Rows of MasterReward with the same reward_group_id belong together, unless MasterRewardGroup says what the group is.
std::string groupColumnOf(const fs::path& table) {
    const std::string name = nameOf(table);
    if (fs::exists(table.parent_path() / (name + "Group.tsv"))) return "";
    std::string column;
    // MasterQuestReward becomes quest_reward: the prefix goes, and each capital after the first
    // letter gets an underscore before it.
    for (const char letter : name.substr(name.starts_with("Master") ? 6 : 0))
        column += (letter >= 'A' && letter <= 'Z' && !column.empty() ? "_" : "") + engine::ToLower(std::string(1, letter));
    return column + "_group_id";
}

struct Row {
    fs::path file;
    std::string cells;
};

// Columns of the game's tables in which each row of the first file has a number.
std::set<std::string> numbersOf(const fs::path& table, Rows row) {
    const std::vector<std::string>& names = row.Names();
    std::set<std::string> columns(names.begin(), names.end());
    // Without a single row no column would be ruled out, so a table without rows counts as having
    // no numbers.
    bool isKnown = false;
    for (; row.Next(); isKnown = true)
        std::erase_if(columns, [&](auto& name) {
            const std::string cell = row.Text(name);
            return cell.empty() || cell.find_first_not_of("-.0123456789") != cell.npos;
        });
    return isKnown && nameOf(table).starts_with("Master") ? columns : std::set<std::string>();
}

}    // namespace

std::string ReadTable(const fs::path& table) {
    std::vector<std::string> columns;
    std::vector<std::pair<fs::path, std::string>> sources;
    for (auto& file : filesOf(table)) {
        const Rows rows(sources.emplace_back(file, ReadSource(file)).second);
        if (file == table) columns = rows.Names();
        // Another file may leave out columns, whose cells are then empty, or have them in another
        // order, but it can't bring new ones.
        for (auto& column : rows.Names())
            if (std::ranges::find(columns, column) == columns.end()) throw SourceError(file, "there is no column " + column + " in " + table.string());
    }
    std::string joined;
    for (auto& column : columns) joined += (joined.empty() ? "" : "\t") + column;
    joined += '\n';

    const auto id = std::ranges::find_if(columns, [](auto& column) { return column == "id" || column == "key"; });
    std::map<std::string, Row> known;
    const std::string groupColumn = groupColumnOf(table);
    std::map<std::string, fs::path> groups;
    const std::set<std::string> numbers = numbersOf(table, Rows(sources.front().second));
    for (auto& [file, source] : sources)
        for (Rows row(source); row.Next();) {
            std::string cells;
            for (auto& column : columns) {
                const std::string cell = row.Text(column);
                // The first column is known by its address, since cells may still be empty after
                // an empty first one and would lose their tab.
                cells += (&column == &columns.front() ? "" : "\t") + (cell.empty() && numbers.contains(column) ? "0" : cell);
            }
            if (id != columns.end()) {
                // Compared after the columns are in order and the numbers filled in, so that an
                // empty cell and a 0 in a column of numbers don't make two rows differ.
                const auto [first, isNew] = known.emplace(row.Text(*id), Row{file, cells});
                if (!isNew && first->second.cells == cells) continue;    // two people needed the same one
                if (!isNew) throw SourceError(file, "there is another row " + first->first + " in " + first->second.file.string());
            }
            if (const std::string group = row.Text(groupColumn); !group.empty() && group != "0") {    // two people would get one another's rewards
                // The first file with a group owns it: if MasterReward.tsv has group 7, a row of
                // group 7 in MasterReward.event.tsv is an error.
                const fs::path& owner = groups.emplace(group, file).first->second;
                if (owner != file) throw SourceError(file, "there are rows of group " + group + " in " + owner.string());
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
        // The stem of MasterReward.tsv is the whole name, so it is a table; that of
        // MasterReward.event.tsv is longer, so it needs the first beside it.
        if (entry.path().stem() == name) names.push_back(name);
        else if (!fs::exists(folder / (name + ".tsv"))) throw SourceError(entry.path(), "there is no " + name + ".tsv that it belongs to");
    }
    std::ranges::sort(names);
    return names;
}

}    // namespace content
