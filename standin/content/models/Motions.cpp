/*
 * Makes a clip for each row of motions.tsv, the skeleton they share, a database that lists them
 * and the behaviors that use them. One coarse body serves all clips, and it is only measured here,
 * never written. The lists of the database run side by side in the order of the table, so a new
 * row in the middle renumbers those after it.
 */
#include "engine/data/Json.h"
#include "standin/content/SourceFile.h"
#include "standin/content/models/Behavior.h"
#include "standin/content/models/Models.h"
#include "standin/content/models/Motion.h"

namespace fs = std::filesystem;

namespace content {

using engine::Data;

namespace {

constexpr char FOLDER[] = "BundleData/Match/3D/player/anim/", WORN[] = "shirt short_sleeves shorts legs socks boots arms hands face";
constexpr float SKIN_DETAIL = .4f;

// Bits of a clip's flag word.
int flagsOf(const Rows& row) {
    // after and before have three bits each, so they may go up to 7 before they spill into the
    // next flag. An after of 2, a before of 1 and moving 1 make 4 + 32 + 256 = 292.
    const auto bits = [&](const char* column, int shift) { return int(row.Number(column)) << shift; };
    return bits("loop", 0) | bits("after", 1) | bits("idle", 4) | bits("before", 5) | bits("moving", 8);
}

Files make(const fs::path& folder) {
    const Mover mover(InFile(folder / "person.shape.xml", [&] { return Shape(ReadSource(folder / "person.shape.xml"), SKIN_DETAIL); }), WORN);
    Files files{{std::string(FOLDER) + "person.json", MakeHierarchy(mover.bones)}};
    Data::List anims, flags, motions;
    std::vector<KnownMotion> known;
    std::map<std::string, std::string> tables;
    InFile(folder / "motions.tsv", [&] {
        for (Rows row(ReadSource(folder / "motions.tsv")); row.Next();) {
            const std::string name = row.Text("name"), keys = row.Text("keys");
            const fs::path file = folder / "motions" / (keys + ".motion.tsv");
            // Several rows may play the same keys at other lengths or speeds, so a table is read
            // once.
            if (!tables.contains(keys)) tables[keys] = ReadSource(file);
            files[FOLDER + name + ".json"] = InFile(file, [&] { return MakeClip(row, tables[keys], mover); });
            // The number is taken before the name joins anims: the third row finds two names there
            // and gets 4.
            motions.push_back(Data::Table{{"Anims", Data::List{Data::Table{{"AnimNo", std::int64_t(anims.size() * 2)}, {"Start", std::int64_t(0)}, {"Stop", std::int64_t(0)}}}},
                                          {"Generation", std::int64_t(0)}});
            anims.push_back(name);
            flags.push_back(std::int64_t(flagsOf(row)));
            const float turn = float(row.Number("turn"));
            // The last number is the way he goes, the one before it the way he faces at the end:
            // with a turn of 90 and heads of -90 he goes on at 0.
            known.push_back({name, Split(row.Text("ways"), ' '), int(row.Number("before")), int(row.Number("after")), turn, turn + float(row.Number("heads"))});
        }
    });
    files[std::string(FOLDER) + "PlayerAnimationDB.json"] =
        engine::ToJson(Data::Table{{"m_anims", anims}, {"m_flags", flags}, {"m_hrc", std::string("person")}, {"m_motions", motions}});
    files.merge(MakeBehaviors(folder / "behavior", known));
    return files;
}

}    // namespace

Files MakeMotions(const Workshop& workshop) {
    const fs::path folder = workshop.sources / "models";
    if (!fs::exists(folder)) return {};
    // Whatever make() reads has to be in this text, as it is what describes the files; a further
    // source must be added here too.
    const std::string all = ReadAll(folder / "motions") + ReadAll(folder / "behavior") + ReadSource(folder / "motions.tsv") + ReadSource(folder / "person.shape.xml");
    return workshop.modelled.MakeFiles("motions " + all, [&] { return make(folder); });
}

}    // namespace content
