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

constexpr const char* LANGUAGES[] = {"jpn", "eng"};

// The texts of all tables. They stand in the string table, or in the very cells that name them elsewhere: "日本語 | English".
class Texts {
public:
    // The table with an id in place of each such cell.
    std::string TakeFrom(const fs::path& file) {
        const std::string table = file.stem().string(), source = read(file);
        if (table.ends_with("MasterString")) {
            for (Rows row(source); row.Next();) {
                const std::string value = row.Text("value"), english = row.Text("eng");
                _texts.push_back({row.Text("key"), value, english.empty() ? value : english});
            }
            return "";
        }
        Rows row(source);
        const std::vector<std::string> names = row.Names();
        std::string taken = source.substr(0, source.find('\n') + 1);
        while (row.Next()) {
            for (auto& name : names) {
                std::string cell = row.Text(name);
                if (const auto middle = cell.find(" | "); middle != cell.npos) {
                    const std::string key = table + "." + name + "." + row.Text(names[0]);
                    _texts.push_back({key, cell.substr(0, middle), cell.substr(middle + 3)});
                    cell = key;
                }
                taken += cell + (&name == &names.back() ? '\n' : '\t');
            }
        }
        return taken;
    }

    std::string TableOf(const std::string& language) const {
        std::string table = "key\tvalue\n";
        for (auto& [key, japanese, english] : _texts) table += key + "\t" + (language == "eng" ? english : japanese) + "\n";
        return table;
    }

private:
    struct Text { std::string key, japanese, english; };
    std::vector<Text> _texts;
};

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
    Texts texts;
    std::string list = "id\tname\n";
    const auto add = [&](const std::string& name, const std::string& source, const std::string& variant = "") {
        bundles["qm/masterdata/" + lower(name) + variant][name + ".master"] = MakeTable(source, true);
    };
    int id = 0;
    for (auto& file : tablesIn(folder, false)) {
        const std::string name = file.stem().string(), source = texts.TakeFrom(file);
        if (name == "MasterLoadMasters") continue;
        if (name != "MasterString") add(name, source);
        list += std::to_string(++id) + "\t" + name + "\n";
    }
    for (std::string language : LANGUAGES) add("MasterString", texts.TableOf(language), "." + language);
    add("MasterLoadMasters", list);
    return bundles;
}

Files MakeBuiltInTables(const fs::path& folder) {
    Files files;
    Texts texts;
    const auto add = [&](const std::string& name, const std::string& source) { files["PreMasterData/" + name + ".master"] = MakeTable(source, false); };
    for (auto& file : tablesIn(folder, true)) {
        const std::string name = file.stem().string(), source = texts.TakeFrom(file);
        if (name != "PreMasterString") add(name, source);
    }
    for (std::string language : LANGUAGES) add(language + "/PreMasterString", texts.TableOf(language));
    return files;
}

}    // namespace content
