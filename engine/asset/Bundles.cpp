/*
 * Keeps a list of the packs in use without owning them, and joins them to the rest of the engine.
 * At program start it sets the function by which assets find others that they name, and adds a
 * source of scenes. Both look through bundles first and then through what is built in.
 */
#include "engine/asset/Bundles.h"

#include "engine/asset/AssetKind.h"
#include "engine/asset/Blueprint.h"
#include "engine/asset/Resources.h"
#include "engine/data/Json.h"
#include "engine/scene/Scene.h"

namespace engine {

namespace {

auto& inUse() { static std::vector<std::weak_ptr<Pack>> all; return all; }

// What an asset under construction names: in its own pack, in those that this one needs, or among what comes with the game.
std::shared_ptr<Asset> findAsset(const std::string& name, std::string_view type) {
    if (name.empty()) return {};
    if (Pack* pack = Pack::Current()) {
        // An asset that names itself gets none from its own pack, and the search goes on. Needed
        // bundles that aren't in use are passed over.
        if (auto found = pack->Load(name, type)) return found;
        for (auto& needed : pack->Needs())
            if (auto bundle = Bundles::Find(needed))
                if (auto found = bundle->Load(name, type)) return found;
    }
    if (auto found = Resources::Load(name, type)) return found;
    throw std::invalid_argument("there is no " + std::string(type) + " " + name);
}

// A scene is made once for each time that it is loaded.
struct StoredScene : Asset { Tree tree; };

[[maybe_unused]] const bool KNOWN = AddAssetKind<StoredScene>({"scene"}, [](const AssetFile& file) {
    auto scene = std::make_shared<StoredScene>();
    scene->tree = MakeTree(Data::Table{{"below", ParseJson(file.bytes)}});
    return scene;
});

Tree takeScene(Pack& pack, const std::string& name) {
    const auto scene = pack.Load<StoredScene>(name);
    // The tree is moved out to the caller, so the emptied scene must not stay in the pack: the
    // next load has to read it anew.
    pack.Forget(name);
    return scene ? std::move(scene->tree) : nullptr;
}

Tree findScene(const std::string& name) {
    // All gives owning pointers, so no pack can go while its scene is made. The bundle added first
    // wins.
    for (auto& bundle : Bundles::All())
        if (Tree tree = takeScene(*bundle, name)) return tree;
    const auto builtIn = Resources::All();
    return builtIn ? takeScene(*builtIn, name) : nullptr;
}

[[maybe_unused]] const bool JOINED = (FindAsset = findAsset, Scene::AddSource(findScene), true);

}    // namespace

void Bundles::Add(const std::shared_ptr<Pack>& bundle) {
    // Entries of packs that are gone are cleared out only here; the other functions skip them.
    std::erase_if(inUse(), [](auto& each) { return each.expired(); });
    inUse().push_back(bundle);
}

std::vector<std::shared_ptr<Pack>> Bundles::All() {
    std::vector<std::shared_ptr<Pack>> all;
    for (auto& each : inUse())
        if (auto bundle = each.lock()) all.push_back(std::move(bundle));
    return all;
}

std::shared_ptr<Pack> Bundles::Find(std::string_view name) {
    for (auto& each : inUse())
        if (auto bundle = each.lock(); bundle && bundle->Name() == name) return bundle;
    return {};
}

}    // namespace engine
