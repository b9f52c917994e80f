#include "standin/content/MasterTables.h"

#include "standin/content/Rows.h"

#include <algorithm>
#include <fstream>

namespace fs = std::filesystem;

namespace content {

namespace {

constexpr std::string_view SEPARATOR = "`~";
constexpr char END = '|';
constexpr std::uint32_t KEY = 0x6d2b79f5u ^ 0x1b873593u;    // the game has it too

std::string read(const fs::path& path) {
    std::ifstream file(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}

std::int32_t hashOf(std::string_view key) {
    std::uint32_t hash = 0;
    for (unsigned char unit : key) hash = hash * 31 + unit;
    return std::int32_t(hash);
}

// "\n" in a cell is a line break.
std::string withLineBreaks(std::string cell) {
    for (auto at = cell.find("\\n"); at != cell.npos; at = cell.find("\\n", at)) cell.replace(at, 2, "\n");
    return cell;
}

std::vector<fs::path> tablesIn(const fs::path& folder, bool builtIn) {
    std::vector<fs::path> all;
    if (!fs::exists(folder)) return all;
    for (auto& entry : fs::directory_iterator(folder))
        if (entry.path().extension() == ".tsv" && entry.path().filename().string().starts_with("Pre") == builtIn) all.push_back(entry.path());
    std::ranges::sort(all);
    return all;
}

std::string lower(std::string text) {
    for (char& c : text) c = char(std::tolower(static_cast<unsigned char>(c)));
    return text;
}

}    // namespace

std::string MakeTable(const std::string& source, bool isScrambled) {
    Rows row(source);
    std::vector<std::string> names = row.Names();
    const bool isKeyed = std::ranges::find(names, "id") == names.end();
    if (isKeyed) names.push_back("id");

    std::string text(1, isScrambled ? 'S' : 'P');
    const auto add = [&](std::string_view part) { text.append(part).append(SEPARATOR); };
    for (std::size_t i = 0; i < names.size(); ++i) add(names[i]), add(std::to_string(i));
    text += END;
    while (row.Next()) {
        const std::string id = isKeyed ? std::to_string(hashOf(row.Text("key"))) : row.Text("id");
        add(id);
        for (auto& name : names) {
            const std::string cell = name == "id" ? id : withLineBreaks(row.Text(name));
            if (cell.find(SEPARATOR) != cell.npos || cell.starts_with(END)) throw std::invalid_argument("row " + id + " holds a mark of the format");
            add(cell);
        }
        text += END;
    }
    if (isScrambled)
        for (std::size_t i = 1; i < text.size(); ++i) text[i] = char(text[i] ^ char(KEY >> ((i - 1) % 4 * 8)));
    return text;
}

Packs MakeMasterTables(const fs::path& folder) {
    Packs bundles;
    std::string list = "id\tname\n";
    const auto add = [&](const std::string& name, const std::string& source) {
        bundles["qm/masterdata/" + lower(name)][name + ".master"] = MakeTable(source, true);
    };
    int id = 0;
    for (auto& file : tablesIn(folder, false)) {
        const std::string name = file.stem().string();
        if (name == "MasterLoadMasters") continue;
        add(name, read(file));
        list += std::to_string(++id) + "\t" + name + "\n";
    }
    add("MasterLoadMasters", list);
    return bundles;
}

Files MakeBuiltInTables(const fs::path& folder) {
    Files files;
    for (auto& file : tablesIn(folder, true))
        files["PreMasterData/" + file.stem().string() + ".master"] = MakeTable(read(file), false);
    return files;
}

}    // namespace content
