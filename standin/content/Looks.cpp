/*
 * Reads the tables and drawing templates from which pictures are made. RowsFor picks the rows that
 * an entry asks for, from a table joined with others; FillName turns such a row into a name, and
 * Drawing gives the template with its includes put in. Tables and drawings are read on first use
 * and then kept. References into both stores are held while more is added to them, so they need
 * containers whose elements stay in place.
 */
#include "standin/content/Looks.h"

#include "engine/data/Geometry.h"
#include "standin/content/SourceFile.h"
#include "standin/content/TableFiles.h"

#include <algorithm>
#include <cmath>

namespace fs = std::filesystem;

namespace content {

namespace {

// Id 1234 belongs to group 1200.
constexpr int IDS_IN_A_PACK = 100;

const std::string& cellOf(const Values& values, const std::string& column) {
    const auto cell = values.find(column);
    return cell == values.end() ? throw std::invalid_argument("there is no column " + column) : cell->second;
}

// Takes the first row with this id; table() has made sure that each row has one.
const Values& find(const std::vector<Values>& table, const std::string& id, const std::string& what) {
    const auto row = std::ranges::find(table, id, [](auto& values) { return values.at("id"); });
    return row == table.end() ? throw std::invalid_argument("there is no row " + id + " for " + what) : *row;
}

}    // namespace

std::string FillName(const std::string& pattern, const Values& values) {
    std::string name;
    for (std::size_t at = 0; at < pattern.size();) {
        const auto open = pattern.find('{', at), close = pattern.find('}', open);
        if (close == pattern.npos) return name + pattern.substr(at);
        const std::string inner = pattern.substr(open + 1, close - open - 1);
        const auto colon = inner.find(':');
        // Unlike in FillDrawing, an unknown name is an error here.
        std::string value = cellOf(values, inner.substr(0, colon));
        // The number after the colon is the least width: {id:5} with 42 gives 00042. A longer
        // value is not cut.
        const std::size_t digits = colon == inner.npos ? 0 : std::stoul(inner.substr(colon + 1));
        if (value.size() < digits) value.insert(0, digits - value.size(), '0');
        name += pattern.substr(at, open - at) + value;
        at = close + 1;
    }
    return name;
}

Looks::Looks(const Workshop& workshop, fs::path folder) : _workshop(workshop), _folder(std::move(folder)) {
    const fs::path texts = _workshop.sources / "master/MasterString.tsv";
    // Without this table the cells are used as they stand.
    if (fs::exists(texts)) for (Rows row(ReadTable(texts)); row.Next();) _texts[row.Text("key")] = row.Text("value");
}

std::vector<const Values*> Looks::RowsFor(const Rows& entry) {
    static const Values none;
    // An entry without a table still gets one row, an empty one. It is static as a pointer to it
    // is returned.
    if (entry.Text("table").empty()) return {&none};
    const std::string only = entry.Text("only"), column = only.substr(0, only.find('='));
    std::vector<const Values*> rows;
    for (auto& values : joined(entry.Text("table"), entry.Text("with")))
        if (only.empty() || column + "=" + cellOf(values, column) == only) rows.push_back(&values);
    return rows;
}

const Looks::Table& Looks::table(const std::string& name) {
    Table& rows = _tables[name];
    // Empty means not read yet, so a table without rows is read anew each time.
    if (!rows.empty()) return rows;
    fs::path file = _folder / (name + ".tsv");
    // A table in the own folder wins, then one among the pictures, then the master's.
    for (const char* other : {"pictures", "master"}) if (!fs::exists(file)) file = _workshop.sources / other / (name + ".tsv");
    for (Rows row(ReadTable(file)); row.Next();) {
        Values& values = rows.emplace_back();
        for (auto& column : row.Names()) values[column] = textOf(row.Text(column));
        for (auto& column : row.Names())
            if (const std::string& cell = values[column]; column.ends_with("color") && cell.size() == 6) {
                // A color of ff8000 adds color.r 255, color.g 128 and color.b 0.
                const engine::Color color = engine::ToColor("#" + cell);
                for (auto& [part, value] : {std::pair{".r", color.r}, {".g", color.g}, {".b", color.b}}) values[column + part] = std::to_string(std::lround(value * 255));
            }
        const std::string id = cellOf(values, "id");
        if (std::ranges::all_of(id, [](char c) { return c >= '0' && c <= '9'; })) values["group"] = std::to_string(std::stoi(id) / IDS_IN_A_PACK * IDS_IN_A_PACK);
    }
    return rows;
}

// Pictures speak Japanese.
std::string Looks::textOf(const std::string& cell) const {
    // A cell that is no key of a text may hold several versions with bars between them: "A | B"
    // gives A.
    const auto text = _texts.find(cell);
    return text == _texts.end() ? cell.substr(0, cell.find(" | ")) : text->second;
}

const Looks::Table& Looks::joined(const std::string& name, const std::string& others) {
    // The space sets this key apart from that of the plain table, even if `others` is empty.
    Table& rows = _tables[name + " " + others];
    if (!rows.empty()) return rows;
    // A copy, so that the added columns don't show up in the plain table.
    rows = table(name);
    for (const auto& other : Split(others, ' ')) {
        // For card=cards:card_id the row of `cards` whose id is in card_id adds its cells as
        // card.id and so on. The joins run in order, so a later one can use a column that an
        // earlier one added.
        const auto equals = other.find('='), colon = other.find(':');
        const std::string prefix = other.substr(0, equals) + ".", column = other.substr(colon + 1);
        const Table& from = table(other.substr(equals + 1, colon - equals - 1));
        for (auto& values : rows)
            for (auto& [key, cell] : find(from, cellOf(values, column), other)) values[prefix + key] = cell;
    }
    return rows;
}

const std::string& Looks::Drawing(const std::string& name) {
    constexpr std::string_view BEGIN = "<include href=\"", END = "\"/>";
    std::string& svg = _drawings[name];
    if (!svg.empty()) return svg;
    // A name with a dot has its own ending: "frame" is read from frame.svg.in, "frame.txt" from
    // frame.txt.in.
    svg = _workshop.ReadDrawing(_folder / (name + (name.find('.') == name.npos ? ".svg.in" : ".in")));
    for (auto at = svg.find(BEGIN); at != svg.npos; at = svg.find(BEGIN, at)) {
        const auto end = svg.find(END, at), begin = at + BEGIN.size();
        // The inner drawing comes back with its own includes already put in, so the search can go
        // on from the same place.
        svg.replace(at, end + END.size() - at, Drawing(svg.substr(begin, end - begin)));
    }
    return svg;
}

}    // namespace content
