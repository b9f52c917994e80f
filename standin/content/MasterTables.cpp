/*
 * Turns tab-separated tables into the game's own form and files them in two ways: scrambled, with
 * a bundle for each table and language, or plain, as files under one folder. Both go through
 * readTables, which hands each table to a callback and keeps the texts back until the folder has
 * been read. MakeTable then writes a first letter, the heading and the rows, and throws on a
 * repeated id or a cell that would break the form.
 */
#include "standin/content/MasterTables.h"

#include "engine/text/Characters.h"
#include "standin/content/Rows.h"
#include "standin/content/SourceFile.h"
#include "standin/content/TableFiles.h"
#include "standin/content/Texts.h"

#include <algorithm>
#include <set>

namespace fs = std::filesystem;

namespace content {

namespace {

constexpr std::string_view SEPARATOR = "`~";
constexpr char END = '|';
constexpr std::uint32_t KEY = 0x6d2b79f5u ^ 0x1b873593u;    // the game has it too

// Gives a row an id from its key, in unsigned arithmetic so that overflow wraps. "ab" becomes 97 *
// 31 + 98 = 3105; longer keys can come out negative after the cast.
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

}    // namespace

std::string MakeTable(const std::string& source, bool isScrambled) {
    Rows row(source);
    std::vector<std::string> names = row.Names();
    // Without an id column one is added behind the others, so that the heading names it and each
    // row's id comes from its key.
    const bool isKeyed = std::ranges::find(names, "id") == names.end();
    if (isKeyed) names.push_back("id");

    std::string text(1, isScrambled ? 'S' : 'P');
    const auto add = [&](std::string_view part) { text.append(part).append(SEPARATOR); };
    // Names and positions take turns: the columns id and name give 0 after the first and 1 after
    // the second.
    for (std::size_t i = 0; i < names.size(); ++i) add(names[i]), add(std::to_string(i));
    text += END;
    std::set<std::string> ids;
    while (row.Next()) {
        const std::string id = isKeyed ? std::to_string(hashOf(row.Text("key"))) : row.Text("id");
        // Different keys with the same hash stop here too, since their rows would share an id.
        if (!ids.insert(id).second) throw std::invalid_argument("there are two rows " + (isKeyed ? row.Text("key") : id));
        // The id leads the row and comes again in its own column.
        add(id);
        for (auto& name : names) {
            const std::string cell = name == "id" ? id : withLineBreaks(row.Text(name));
            // END matters only at the start of a cell, where it would look like the end of the
            // row.
            if (cell.find(SEPARATOR) != cell.npos || cell.starts_with(END)) throw std::invalid_argument("row " + id + " holds a mark of the format");
            add(cell);
        }
        text += END;
    }
    // The first letter stays as it is. From the next one on, the four bytes of KEY take turns,
    // lowest first; doing it twice would restore the text.
    if (isScrambled)
        for (std::size_t i = 1; i < text.size(); ++i) text[i] = char(text[i] ^ char(KEY >> ((i - 1) % 4 * 8)));
    return text;
}

namespace {

constexpr std::string_view STRINGS = "MasterString";

// Hands over each table of the folder under its name, and the texts in each language as the last one.
void readTables(const fs::path& folder, bool builtIn, const std::function<void(const std::string& name, const std::string& source)>& add,
                const std::function<void(const std::string& language, const std::string& source)>& addTexts) {
    Texts texts;
    for (auto& name : TableNames(folder)) {
        if (name.starts_with("Pre") != builtIn) continue;
        const fs::path file = folder / (name + ".tsv");
        InFile(file, [&] {
            const std::string source = ReadTable(file);
            if (name.ends_with(STRINGS)) texts.AddTable(source);
            else add(name, texts.TakeFrom(name, source));
        });
    }
    // Only now has every table of strings been added, wherever it stood among the names.
    for (std::string language : Texts::LANGUAGES) addTexts(language, texts.TableOf(language));
}

}    // namespace

Packs MakeMasterTables(const fs::path& folder) {
    Packs bundles;
    const auto add = [&](const std::string& name, const std::string& source, const std::string& variant = "") {
        bundles["qm/masterdata/" + engine::ToLower(name) + variant][name + ".master"] = MakeTable(source, true);
    };
    // MasterString has its row from the start because its texts go to the other callback, which
    // doesn't extend the list. Tables of the folder count on from 2.
    std::string list = "id\tname\n1\tMasterString\n";
    int id = 1;
    readTables(
        folder, false,
        [&](auto& name, auto& source) {
            if (name == "MasterLoadMasters") return;
            add(name, source);
            list += std::to_string(++id) + "\t" + name + "\n";
        },
        [&](auto& language, auto& source) { add("MasterString", source, "." + language); });
    // The callbacks fill the list, so it can be packed only after readTables is done.
    add("MasterLoadMasters", list);
    return bundles;
}

Files MakeBuiltInTables(const fs::path& folder) {
    Files files;
    const auto add = [&](const std::string& name, const std::string& source) { files["PreMasterData/" + name + ".master"] = MakeTable(source, false); };
    readTables(folder, true, add, [&](auto& language, auto& source) { add(language + "/PreMasterString", source); });
    return files;
}

}    // namespace content
