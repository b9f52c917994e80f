/*
 * Turns the files of each bundle into packs on disk and keeps the folder in step with them. Each
 * bundle goes through one lambda, which writes the pack and notes its hash and needs in the
 * manifest of its tree. The table of sizes and the manifests depend on those notes, so they are
 * written after the other bundles. Whatever is then left under bundles/ without having been
 * written is removed.
 */
#include "standin/content/WritePacks.h"

#include "engine/asset/Hash128.h"
#include "engine/asset/Pack.h"
#include "engine/data/Json.h"
#include "standin/content/MasterTables.h"
#include "standin/content/SourceFile.h"

#include <algorithm>
#include <set>

namespace fs = std::filesystem;

namespace content {

using engine::Data;

namespace {

constexpr char MAIN[] = "Android", MASTER[] = "Android_Master";    // static tables have a tree of their own
constexpr char SIZES[] = "qm/masterdata/masterloadbundles";    // one of them tells what else can be downloaded

std::string treeOf(const std::string& bundle) { return bundle.starts_with("qm/masterdata") ? MASTER : MAIN; }

// Also what those need that it needs.
std::vector<std::string> allNeeds(const std::string& bundle, const Needs& needs) {
    // The list grows while it is walked, so the loop goes by index: push_back would invalidate
    // iterators. Since no name is added twice, bundles that need each other don't keep it going
    // forever. The bundle itself stands first only to start the search, and is erased at the end.
    std::vector<std::string> all{bundle};
    for (std::size_t i = 0; i < all.size(); ++i)
        if (const auto found = needs.find(all[i]); found != needs.end())
            for (auto& needed : found->second)
                if (std::ranges::find(all, needed) == all.end()) all.push_back(needed);
    all.erase(all.begin());
    return all;
}

}    // namespace

void WritePacks(const fs::path& folder, const Packs& packs, const Needs& needs) {
    std::map<std::string, Data::Table> manifests{{MAIN, {}}, {MASTER, {}}};
    std::set<fs::path> written;
    // Each file under bundles/ must go through here, or the clean-up at the end deletes it.
    const auto add = [&](const std::string& tree, const std::string& name, const std::string& bytes) {
        const fs::path file = folder / "bundles" / tree / name;
        WriteMade(file, bytes);
        written.insert(file);
    };
    std::string sizes = "id\tname\tsize\n";
    int bundles = 0;
    const auto write = [&](const std::string& name, const Files& files) {
        const auto needed = allNeeds(name, needs);
        const std::string bytes = engine::Pack::Write(files, name, needed), tree = treeOf(name);
        // The pack without a name lies outside bundles/ and enters neither a manifest nor the
        // sizes.
        if (name.empty()) return WriteMade(folder / "builtin.pack", bytes);
        manifests[tree].push_back({name, Data::Table{{"hash", engine::Hash128::Of(bytes).Text()}, {"needs", engine::Write(needed)}}});
        add(tree, name, bytes);
        if (tree == MAIN) sizes += std::to_string(++bundles) + "\t" + name + "\t" + std::to_string(bytes.size()) + "\n";
    };
    for (auto& [name, files] : packs) if (name != SIZES && name != DEVELOPERS) write(name, files);
    Files all;
    // insert keeps an entry that is already there, so the first pack wins where both have a file
    // of one name.
    for (auto name : {DEVELOPERS, ""})             // theirs come first, and may take the place of the players'
        if (const auto found = packs.find(name); found != packs.end()) all.insert(found->second.begin(), found->second.end());
    WriteMade(folder / "developer.pack", engine::Pack::Write(all));
    // What the pack of this name held is replaced by the finished table. Its own size isn't in it,
    // as it belongs to the other tree.
    if (packs.contains(SIZES)) write(SIZES, {{"MasterLoadBundles.master", MakeTable(sizes, true)}});
    for (auto& [tree, manifest] : manifests) add(tree, tree, engine::Pack::Write({{"AssetBundleManifest.json", engine::ToJson(manifest)}}, tree));

    // Collected first, because deleting files while the iterator walks the folders may upset the
    // walk.
    std::vector<fs::path> old;
    for (auto& entry : fs::recursive_directory_iterator(folder / "bundles"))
        if (entry.is_regular_file() && !written.contains(entry.path())) old.push_back(entry.path());
    for (auto& file : old) fs::remove(file);
}

}    // namespace content
