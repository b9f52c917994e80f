// Motions for players outside of matches: pieces of timelines.tsv, each in the bundle that the game looks for it in.
#include "engine/data/Json.h"
#include "standin/content/Rows.h"
#include "standin/content/SourceFile.h"
#include "standin/content/models/Models.h"

namespace content {

using engine::Data;

Packs MakeTimeLines(const Workshop& workshop) {
    constexpr double FADE = 8;                     // frames
    const auto folder = workshop.sources / "models";
    // Without the table there is nothing to do, and the motions needn't be made.
    if (!std::filesystem::exists(folder / "timelines.tsv")) return {};
    Packs packs;
    const Files motions = MakeMotions(workshop);
    const auto fileOf = [&](const std::string& name) {
        // The slash makes the whole file name count: "run" finds "a/run.json" but not
        // "a/overrun.json".
        const auto found = std::ranges::find_if(motions, [&](auto& file) { return file.first.ends_with("/" + name + ".json"); });
        return found == motions.end() ? throw std::invalid_argument("there is no motion " + name) : found;
    };
    InFile(folder / "timelines.tsv", [&] {
        for (Rows row(ReadSource(folder / "timelines.tsv")); row.Next();) {
            // Rows that name the same bundle add to the same pack. Inserting leaves a file that is
            // there already, so a motion used twice is stored once.
            Files& files = packs[row.Text("bundle")];
            files.insert(*fileOf("person"));
            Data::List cuts;
            for (auto& name : Split(row.Text("motions"), ' ')) {
                const auto motion = fileOf(name);
                files.insert(*motion);
                // Each cut plays its motion whole, from frame 0 to the end frame that the motion's
                // own file gives; a motion without one can't be used here.
                cuts.push_back(Data::Table{{"StartFrame", std::int64_t(0)}, {"EndFrame", *engine::ParseJson(motion->second).As<Data::Table>().Find("m_endFrame")}, {"Anim", name}, {"BlendFrame", FADE}});
            }
            files[row.Text("name") + ".json"] = engine::ToJson(Data::Table{{"Cuts", cuts}});
        }
    });
    return packs;
}

}    // namespace content
