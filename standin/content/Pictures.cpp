#include "standin/content/Pictures.h"

#include "standin/content/Drawing.h"
#include "standin/content/Rows.h"
#include "standin/content/SourceFile.h"
#include "standin/content/TableFiles.h"

#include <algorithm>

namespace fs = std::filesystem;

namespace content {

namespace {

using Values = std::map<std::string, std::string>;    // of a row, by column
using Table = std::vector<Values>;

constexpr int IDS_IN_A_PACK = 100;

struct Picture {
    std::string name;
    double scale;
    const std::string& drawing;
    const Values& values;

    std::string Svg() const { return FillDrawing(drawing, values); }
};

const std::string& cellOf(const Values& values, const std::string& column) {
    const auto cell = values.find(column);
    return cell == values.end() ? throw std::invalid_argument("there is no column " + column) : cell->second;
}

// "card_{id:9}" with the number in at least nine digits.
std::string fillName(const std::string& pattern, const Values& values) {
    std::string name;
    for (std::size_t at = 0; at < pattern.size();) {
        const auto open = pattern.find('{', at), close = pattern.find('}', open);
        if (close == pattern.npos) return name + pattern.substr(at);
        const std::string inner = pattern.substr(open + 1, close - open - 1);
        const auto colon = inner.find(':');
        std::string value = cellOf(values, inner.substr(0, colon));
        const std::size_t digits = colon == inner.npos ? 0 : std::stoul(inner.substr(colon + 1));
        if (value.size() < digits) value.insert(0, digits - value.size(), '0');
        name += pattern.substr(at, open - at) + value;
        at = close + 1;
    }
    return name;
}

const Values& find(const Table& table, const std::string& id, const std::string& what) {
    const auto row = std::ranges::find(table, id, [](auto& values) { return values.at("id"); });
    return row == table.end() ? throw std::invalid_argument("there is no row " + id + " for " + what) : *row;
}

// All that pictures are made from, and which ones there are.
class Gallery {
public:
    explicit Gallery(const Workshop& workshop)
        : _sources(workshop.sources), _folder(_sources / "pictures"), _definitions(workshop.definitions) {
        for (Rows row(ReadTable(_sources / "master/MasterString.tsv")); row.Next();) _texts[row.Text("key")] = row.Text("value");
        for (Rows entry(ReadTable(_folder / "pictures.tsv")); entry.Next();) {
            const std::string only = entry.Text("only"), column = only.substr(0, only.find('='));
            for (auto& values : joined(entry.Text("table"), entry.Text("with")))
                if (only.empty() || column + "=" + cellOf(values, column) == only)
                    Bundles[fillName(entry.Text("bundle"), values)].push_back(
                        {fillName(entry.Text("name"), values), entry.Number("scale", 1), drawing(entry.Text("drawing")), values});
        }
    }

    std::map<std::string, std::vector<Picture>> Bundles;

private:
    // One of the game's tables, or one that says how things look.
    const Table& table(const std::string& name) {
        Table& rows = _tables[name];
        if (!rows.empty()) return rows;
        const fs::path look = _folder / (name + ".tsv");
        for (Rows row(ReadTable(fs::exists(look) ? look : _sources / "master" / (name + ".tsv"))); row.Next();) {
            Values& values = rows.emplace_back();
            for (auto& column : row.Names()) values[column] = textOf(row.Text(column));
            values["group"] = std::to_string(std::stoi(values["id"]) / IDS_IN_A_PACK * IDS_IN_A_PACK);
        }
        return rows;
    }

    // Pictures speak Japanese.
    std::string textOf(const std::string& cell) const {
        const auto text = _texts.find(cell);
        return text == _texts.end() ? cell.substr(0, cell.find(" | ")) : text->second;
    }

    // "club=MasterLeagueTeam:club_id" adds the row that the column names: its colour is {club.team_color}.
    const Table& joined(const std::string& name, const std::string& others) {
        Table& rows = _tables[name + " " + others];
        if (!rows.empty()) return rows;
        rows = table(name);
        for (const auto& other : Split(others, ' ')) {
            const auto equals = other.find('='), colon = other.find(':');
            const std::string prefix = other.substr(0, equals) + ".", column = other.substr(colon + 1);
            const Table& from = table(other.substr(equals + 1, colon - equals - 1));
            for (auto& values : rows)
                for (auto& [key, cell] : find(from, cellOf(values, column), other)) values[prefix + key] = cell;
        }
        return rows;
    }

    // <include href="emblem"/> stands for another drawing's contents.
    const std::string& drawing(const std::string& name) {
        constexpr std::string_view BEGIN = "<include href=\"", END = "\"/>";
        std::string& svg = _drawings[name];
        if (!svg.empty()) return svg;
        svg = ReadSource(_folder / (name + ".svg.in"));
        if (const auto place = svg.find("<defs/>"); place != svg.npos) svg.replace(place, 7, _definitions);
        for (auto at = svg.find(BEGIN); at != svg.npos; at = svg.find(BEGIN, at)) {
            const auto end = svg.find(END, at), begin = at + BEGIN.size();
            svg.replace(at, end + END.size() - at, drawing(svg.substr(begin, end - begin)));
        }
        return svg;
    }

    fs::path _sources, _folder;
    std::string _definitions;
    std::map<std::string, std::string> _texts, _drawings;
    std::map<std::string, Table> _tables;
};

// The same picture may have two names.
Files draw(const std::vector<Picture>& pictures) {
    Files files;
    std::map<std::string, std::string> drawn;
    for (auto& picture : pictures) {
        const std::string svg = picture.Svg();
        std::string& png = drawn[std::to_string(picture.scale) + svg];
        if (png.empty()) png = DrawPng(svg, picture.scale);
        files[picture.name + ".png"] = png;
    }
    return files;
}

// Changes with every picture.
std::string describe(const std::vector<Picture>& pictures) {
    std::string all = "pictures";
    for (auto& [name, scale, drawing, values] : pictures) {
        all += " " + name + " " + std::to_string(scale) + drawing;
        for (auto& [column, cell] : values) all += cell + "\t";
    }
    return all;
}

}    // namespace

std::map<std::string, std::function<Files()>> ListPictures(const Workshop& workshop) {
    const auto gallery = InFile(workshop.sources / "pictures/pictures.tsv", [&] { return std::make_shared<Gallery>(workshop); });
    std::map<std::string, std::function<Files()>> bundles;
    for (auto& [bundle, pictures] : gallery->Bundles)
        bundles[bundle] = [&workshop, &pictures, gallery] {
            return workshop.drawn.MakeFiles(describe(pictures), [&] { return draw(pictures); });
        };
    return bundles;
}

}    // namespace content
