/*
 * Collects tasks that each make files for a pack, runs them on several threads and writes the
 * packs if nothing went wrong. The Add methods only queue work, so they must be called before Run,
 * and the workshops they refer to must live until it ends. Results meet in take, which holds the
 * lock while it merges files and notes which assets they use. Once all tasks are done, findNeeds
 * looks up those uses and works out which packs depend on others.
 */
#include "standin/content/Packer.h"

#include "engine/asset/AssetKind.h"
#include "standin/content/Convert.h"
#include "standin/content/Rows.h"
#include "standin/content/Screens.h"
#include "standin/content/SourceFile.h"
#include "standin/content/TableFiles.h"

#include <algorithm>
#include <atomic>
#include <iostream>
#include <thread>

namespace fs = std::filesystem;

namespace content {

void Packer::Add(std::function<Packs()> make) {
    _tasks.push_back({[this, make = std::move(make)] {
        for (auto& [pack, files] : make()) take(pack, {}, {files, {}});
    }});
}

// Keeps the first file of a path: merge moves over only paths that the pack lacks, so what stays
// behind in made is a duplicate and is told as an error. The pack comes to exist even if no files
// were made.
void Packer::take(const std::string& pack, const fs::path& source, Made made) {
    const std::lock_guard guard(_lock);
    for (auto& use : made.uses) _uses.push_back({pack, source, std::move(use)});
    _packs[pack].merge(made.files);
    for (auto& [path, bytes] : made.files) tell(source.string() + ": there is another " + path + " in " + pack);
}

// ---- Sources -------------------------------------------------------------------------------------------------------

// The folder that a file of a bundle stands in is the bundle, unless the game looks for the file by a path: "BundleData/...".
void Packer::AddSources() {
    for (const std::string part : {"builtin", "bundles"}) {
        const fs::path folder = _workshop.sources / part;
        if (!fs::exists(folder)) continue;
        for (auto& entry : fs::recursive_directory_iterator(folder)) {
            if (!entry.is_regular_file()) continue;
            const std::string path = entry.path().lexically_relative(folder).generic_string();
            // What is built in belongs to the pack with the empty name. In bundles/,
            // "qm/cards/a.png" is a.png in qm/cards, while "qm/cards/BundleData/x/a.png" is
            // BundleData/x/a.png in that same pack. A file directly in bundles/ has no slash and
            // is passed over.
            if (part == "builtin") addFile(_workshop, entry.path(), "", path);
            else if (const auto slash = std::min(path.find("/BundleData/"), path.rfind('/')); slash != path.npos) addFile(_workshop, entry.path(), path.substr(0, slash), path.substr(slash + 1));
        }
    }
    addDefaultScenes(_workshop, "builtin", "");
    if (const fs::path table = _workshop.sources / "layouts.tsv"; fs::exists(table)) addDefaultLayouts(table);
}

void Packer::AddDevelopers(const Workshop& workshop) {
    const fs::path folder = workshop.sources / DEVELOPERS;
    if (fs::exists(folder))
        for (auto& entry : fs::recursive_directory_iterator(folder))
            if (entry.is_regular_file()) addFile(workshop, entry.path(), DEVELOPERS, entry.path().lexically_relative(folder).generic_string());
    addDefaultScenes(workshop, DEVELOPERS, DEVELOPERS);
}

// The task copies the paths and names but only refers to the workshop.
void Packer::addFile(const Workshop& workshop, const fs::path& file, const std::string& pack, const std::string& name) {
    _tasks.push_back({[=, this, &workshop] { take(pack, file, Convert(workshop, file, name)); }, IsMadeOnMainThread(name)});
}

// Each class named after a scene is that scene.
void Packer::addDefaultScenes(const Workshop& workshop, const std::string& folder, const std::string& pack) {
    for (auto& [name, type] : workshop.classes.All()) {
        // Another workshop adds only those classes that the packer's own doesn't have.
        if (&workshop != &_workshop && _workshop.classes.Find(name)) continue;
        // "game::TitleController" gives the controller TitleController and the scene Title. A name
        // without "Controller" stays whole, so both are equal and it's skipped, as is a scene that
        // has a file of its own.
        const std::string controller = name.substr(name.rfind(':') + 1), scene = controller.substr(0, controller.rfind("Controller"));
        if (scene == controller || fs::exists(workshop.sources / folder / "scenes" / (scene + ".scene.xml"))) continue;
        _tasks.push_back({[=, this, &workshop] {
            Made made;
            made.files["scenes/" + scene + ".scene"] = MakeDefaultScene(workshop, controller, name, made.uses);
            take(pack, name, std::move(made));
        }});
    }
}

// The table tells where the game looks for them.
void Packer::addDefaultLayouts(const fs::path& table) {
    const auto isDrawn = [this](const std::string& path) { return fs::exists(_workshop.sources / path); };
    for (Rows row(ReadTable(table)); row.Next();) {
        const std::string pack = row.Text("bundle"), path = row.Text("layout"), name = path.substr(path.rfind('/') + 1);
        // Without a component, the last part of the layout's path names the class.
        const std::string type = row.Text("component").empty() ? name : row.Text("component");
        if (isDrawn((pack.empty() ? "builtin/" : "bundles/" + pack + "/") + path + ".layout.xml")) continue;
        _tasks.push_back({[=, this] {
            Made made;
            // Without such a class no layout is made, but take still runs, so the bundle exists.
            if (_workshop.classes.Find(type)) made.files[path + ".layout"] = MakeDefaultLayout(_workshop, name, type, made.uses);
            take(pack, table, std::move(made));
        }});
    }
}

// ---- Work ----------------------------------------------------------------------------------------------------------

bool Packer::Run(const fs::path& out) {
    // All packs must be complete before uses are looked up, as an asset may be in any of them. The
    // errors are tested after that because the search can add some.
    runAll();
    const Needs needs = findNeeds();
    if (!_errors) WritePacks(out, _packs, needs);
    return !_errors;
}

void Packer::runAll() {
    // Workers draw task numbers from this counter, so no two get the same task. It's declared
    // before them because they're joined when the vector is destroyed, and until then they use it.
    std::atomic<std::size_t> next = 0;
    std::vector<std::jthread> workers;
    // The number of cores may be reported as 0; one worker is started even then.
    for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i)
        workers.emplace_back([&] {
            for (std::size_t at = next++; at < _tasks.size(); at = next++)
                if (!_tasks[at].onMainThread) run(_tasks[at]);
        });
    // The calling thread does its own tasks while the workers are busy; they pass over these.
    for (auto& task : _tasks)
        if (task.onMainThread) run(task);
}

// An error is told and the other tasks go on. If it left a worker's function, it would end the
// whole program.
void Packer::run(const Task& task) {
    try {
        task.run();
    } catch (const std::exception& error) {
        const std::lock_guard guard(_lock);
        tell(error.what());
    }
}

// Doesn't lock by itself: callers hold the lock already, or run after the workers have ended.
// Locking again here would block take.
void Packer::tell(const std::string& error) {
    ++_errors;
    std::cerr << error << '\n';
}

// Assets that a layout names are looked for in its own pack, then among what comes with the game. Those of other bundles
// make that bundle one that it needs.
Needs Packer::findNeeds() {
    std::map<std::string, std::set<std::string, std::less<>>> names;
    // Files can be found by path or by last part: scenes/Title.scene is also Title.scene.
    for (auto& [pack, files] : _packs)
        for (auto& [path, bytes] : files) names[pack].insert(path), names[pack].insert(path.substr(path.rfind('/') + 1));
    const auto has = [&](const std::string& pack, const NamedAsset& asset) {
        static const std::vector<std::string_view> record{"json", "asset"};    // as the game stores its own classes, which the packer doesn't know
        // Serves types without a known kind, so that Title is also found as Title.json or
        // Title.asset.
        const auto* kind = engine::FindAssetKind(asset.type);
        return std::ranges::any_of(kind ? kind->endings : record, [&](auto ending) {
            return names[pack].contains(asset.name) || names[pack].contains(asset.name + "." + std::string(ending));
        });
    };

    Needs needs;
    for (auto& [pack, user, asset] : _uses) {
        // The user's own pack and the built-in one are there without being asked for.
        if (has(pack, asset) || has("", asset)) continue;
        const auto other = std::ranges::find_if(_packs, [&](auto& each) { return each.first != DEVELOPERS && has(each.first, asset); });
        // A type that isn't known and isn't found anywhere is let pass without an error.
        if (other == _packs.end() && !engine::FindAssetKind(asset.type)) continue;
        // Built-in and developer files can't make a bundle needed, so for them an asset that only
        // another bundle has counts as missing.
        if (other == _packs.end() || pack.empty() || pack == DEVELOPERS) tell(user.string() + ": there is no " + asset.type + " " + asset.name);
        else needs[pack].insert(other->first);
    }
    return needs;
}

}    // namespace content
