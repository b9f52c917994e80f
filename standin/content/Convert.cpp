/*
 * Makes the files of the pack from one source file. Convert picks a function from KINDS by the
 * ending of the name and hands it a Source; a file with no such ending is passed on unchanged. The
 * function returns a Made, with the contents by their names in the pack, and one source may give
 * several files. Drawings and movies are made through the workshop's drawn and kept, under keys
 * that consist of what goes into them.
 */
#include "standin/content/Convert.h"

#include "engine/anim/AnimatorStates.h"
#include "engine/data/Xml.h"
#include "standin/content/Animation.h"
#include "standin/content/CutScenes.h"
#include "standin/content/Drawing.h"
#include "standin/content/Movie.h"
#include "standin/content/Rows.h"
#include "standin/content/Scores.h"
#include "standin/content/Screens.h"
#include "standin/content/SourceFile.h"
#include "standin/content/TableFiles.h"

#include <algorithm>

namespace fs = std::filesystem;

namespace content {

namespace {

// Holds references, so it is good only during the call of Convert that makes it.
struct Source {
    const Workshop& workshop;
    const fs::path& file;
    std::string stem;                              // its path in the pack without the ending
};

Made makeScene(const Source& source) {
    Made made;
    made.files[source.stem + ".scene"] = MakeScene(source.workshop, source.file, made.uses);
    return made;
}

Made makeLayout(const Source& source) {
    Made made;
    made.files[source.stem + ".layout"] = MakeLayout(source.workshop, source.file, made.uses);
    return made;
}

// Each row is a layout: its name, the layout that it is made from, and what it sets there.
Made makeLayouts(const Source& source) {
    // The names in the rows count from the folder of the table: "ui/tabs" gives "ui/". A stem
    // without a slash gives an empty folder, as npos + 1 is 0.
    const std::string folder = source.stem.substr(0, source.stem.rfind('/') + 1);
    Made made;
    for (Rows row(ReadSource(source.file)); row.Next();) {
        engine::XmlElement use{.name = "Use"};
        // The columns become attributes of a Use element, as if it stood in a layout. An empty
        // cell gives no attribute at all, which is not the same as setting an empty text.
        for (auto& name : row.Names())
            if (!row.Text(name).empty()) use.attributes.emplace_back(name, row.Text(name));
        made.files[folder + row.Text("name") + ".layout"] = MakeLayoutOf(source.workshop, source.file, use, made.uses);
    }
    return made;
}

Made makeStore(const Source& source) {
    Made made;
    auto store = engine::ParseXml(ReadSource(source.file));
    StageCutScenes(store, source.file.parent_path(), made.files);
    made.files[source.stem + ".store"] = MakeStore(source.workshop, store, made.uses);
    return made;
}

// Its handlers are looked for around the object that it moves, so any class may have them.
Made makeStates(const Source& source) {
    const std::string xml = ReadSource(source.file);
    // Parsed only to check the handlers; what goes into the pack is the XML as it was read.
    const auto states = engine::AnimatorStates::Parse(xml);
    for (auto& layer : states->Layers)
        for (auto& state : layer.states)
            for (auto& call : state.calls)
                for (auto& binding : call.handlers) source.workshop.classes.CheckCalls(binding.handler);
    return {{{source.stem + ".states", xml}}, {}};
}

// ---- Drawings ------------------------------------------------------------------------------------------------------

std::string draw(const Workshop& workshop, const std::string& svg) {
    // The key has the whole SVG in it, so a changed drawing has another key, and equal drawings
    // share one whatever their files are called.
    return workshop.drawn.Make("drawing " + svg, [&] { return DrawPng(svg); });
}

// A drawing says on its outermost element how wide the edges are that keep their size: data-border="left bottom right top".
void addDrawing(const Workshop& workshop, const std::string& svg, const std::string& stem, Files& files) {
    files[stem + ".png"] = draw(workshop, svg);
    const auto root = engine::ParseXml(svg);
    // The numbers go into the JSON as they are written: data-border="4 4 8 8" gives {"border": "4
    // 4 8 8"}. Without the attribute there is no .sprite file.
    if (const auto* border = root.Attribute("data-border")) files[stem + ".sprite"] = "{\"border\": \"" + *border + "\"}";
}

Made makeDrawing(const Source& source) {
    Made made;
    addDrawing(source.workshop, source.workshop.ReadDrawing(source.file), source.stem, made.files);
    return made;
}

// Each row is a picture: its name, the drawing that it is made from, and the values for that drawing.
Made makeDrawings(const Source& source) {
    const std::string folder = source.stem.substr(0, source.stem.rfind('/') + 1);
    Made made;
    // By name, so that a drawing used in many rows is read from disk once per table.
    std::map<std::string, std::string> drawings;
    for (Rows row(ReadSource(source.file)); row.Next();) {
        std::string& drawing = drawings[row.Text("drawing")];
        if (drawing.empty()) {
            const std::string name = row.Text("drawing") + ".svg.in";
            const fs::path beside = source.file.parent_path() / name;
            // A drawing beside the table goes before one of the same name in shared.
            drawing = source.workshop.ReadDrawing(fs::exists(beside) ? beside : source.workshop.sources / "shared" / name);
        }
        std::map<std::string, std::string> values;
        // All columns are handed over as values, "name" and "drawing" too.
        for (auto& name : row.Names()) values[name] = row.Text(name);
        addDrawing(source.workshop, FillDrawing(drawing, values), folder + row.Text("name"), made.files);
    }
    return made;
}

// ---- What moves ----------------------------------------------------------------------------------------------------

Made makeAnimation(const Source& source) {
    const Animation animation = MakeAnimation(ReadSource(source.file));
    // A number at the end moves behind the suffix: "Boss_2" becomes "Boss_vanim_2.vanim" and
    // "Boss_info_2.txt". It counts only after an underscore, so "Boss2" becomes
    // "Boss2_vanim.vanim".
    const auto at = source.stem.find_last_not_of("0123456789");
    const bool isNumbered = source.stem[at] == '_' && at + 1 < source.stem.size();
    const std::string name = source.stem.substr(0, isNumbered ? at : source.stem.npos), number = source.stem.substr(name.size());
    return {{{name + "_vanim" + number + ".vanim", animation.data}, {name + "_info" + number + ".txt", animation.info}}, {}};
}

// The heading of a table and its rows of that name.
std::string rowsOf(const std::string& table, const std::string& name) {
    std::string found;
    // The first line is taken whatever it says, as the heading. The tab after the name keeps
    // "song1" from matching "song10" as well.
    for (const auto& line : Split(table, '\n'))
        if (found.empty() || line.starts_with(name + "\t")) found += line + "\n";
    return found;
}

Made makeMovie(const Source& source) {
    const Workshop& workshop = source.workshop;
    const auto root = engine::ParseXml(ReadSource(source.file));
    const auto text = [&](std::string_view name) {
        const auto* value = root.Attribute(name);
        return value ? *value : throw std::invalid_argument("a movie needs its " + std::string(name));
    };
    const fs::path film = workshop.sources / "shared" / (text("animation") + ".vanim.xml");
    const Animation animation = MakeAnimation(ReadSource(film));
    Film scene{.animation = animation.data, .seconds = engine::Data(text("seconds")).Number()};
    // Collects what the movie is made from, to be its key: the timelines, the length and, in the
    // loop, each finished picture. Whatever make() comes to depend on must be added here or below,
    // or the key stays the same when that changes.
    std::string all = "movie " + animation.data + text("seconds");
    for (const auto& name : animation.pictures)
        all += scene.pictures[name] = draw(workshop, workshop.ReadDrawing(film.parent_path() / (name + ".svg")));

    // Only the row of this song goes into the key, so a change to another song leaves the movie's
    // key as it is.
    const std::string song = rowsOf(ReadTable(workshop.sources / "sounds/songs.tsv"), text("song"));
    const std::string instruments = ReadTable(workshop.sources / "sounds/instruments.tsv");
    const auto make = [&] {
        // MakeMovie writes to a path, so the movie takes a detour through a temporary file. The
        // process id keeps processes apart, but within one process the name is the same each time:
        // two movies must not be made at once there.
        const fs::path file = fs::temp_directory_path() / ("vmard-movie-" + std::to_string(getpid()) + ".mp4");
        MakeMovie(file, scene, MakeSongs(instruments, song).at(text("song")));
        std::string movie = ReadSource(file);
        fs::remove(file);
        return movie;
    };
    return {{{source.stem + ".bytes", workshop.kept.Make(all + song + instruments, make)}}, {}};
}

// ---- All kinds -----------------------------------------------------------------------------------------------------

struct Kind {
    std::string_view ending;
    Made (*make)(const Source& source);
};

// The first ending that fits is taken, but none is the end of another, so their order doesn't
// matter. The leading dot counts: it keeps ".cutscene.xml" from being taken for ".scene.xml". The
// last two kinds give no files by themselves; makeDrawings reads the ".svg.in" files for its rows.
constexpr Kind KINDS[] = {{".scene.xml", makeScene},     {".layout.xml", makeLayout}, {".drawings.tsv", makeDrawings}, {".svg", makeDrawing},
                          {".vanim.xml", makeAnimation}, {".movie.xml", makeMovie},   {".store.xml", makeStore},
                          {".layouts.tsv", makeLayouts},
                          {".states.xml", makeStates},   {".svg.in", [](auto&) { return Made(); }}, {".cutscene.xml", [](auto&) { return Made(); }}};

}    // namespace

// The file is where the source is on disk, the name is its path in the pack. "ui/Home.layout.xml"
// loses its ending and reaches makeLayout with the stem "ui/Home".
Made Convert(const Workshop& workshop, const fs::path& file, const std::string& name) {
    return InFile(file, [&]() -> Made {
        for (auto& [ending, make] : KINDS)
            if (name.ends_with(ending)) return make({workshop, file, name.substr(0, name.size() - ending.size())});
        return {{{name, ReadSource(file)}}, {}};
    });
}

// A caller that keeps to this also never has two movies writing to the same temporary file.
bool IsMadeOnMainThread(std::string_view name) { return name.ends_with(".movie.xml"); }

}    // namespace content
