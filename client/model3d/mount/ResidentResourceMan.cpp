/*
 * Keeps assets in memory by holding them in small caches, the last used first. findTag turns a
 * path into a tag and the tag picks the cache, so several paths can share one limit.
 * RegisterResource puts an asset at the front and drops what is over the limit from the back, and
 * GetResource moves what it finds to the front. Everything works on one static state, which Reset
 * builds anew from the table.
 */
#include "client/model3d/mount/ResidentResourceMan.h"

#include <map>

namespace resident_man::ResidentResourceMan {

namespace {

struct Kind { const char *path, *tag; std::size_t size; };

// A match has two teams of 18, of which some share their looks.
constexpr Kind MODELS[] = {
    {"BundleData/3d/uniform/texture/*/uni/image/", "uniform/image", 8},
    {"BundleData/3d/uniform/edit/uni/image/", "uniform/image", 8},
    {"BundleData/3d/uniform/texture/*/font/image/", "uniform/font", 8},
    {"BundleData/3d/uniform/edit/font/image/", "uniform/font", 8},
    {"BundleData/3d/uniform/texture/*/xml/", "unixml/real", 5},
    {"texture:/", "uniform/texture", 4},               // made-up shirts: those of two teams and their keepers
    {"BundleData/3d/uniform/referee/image/", "uniform/referee_image", 1},
    {"BundleData/3d/uniform/common/*/skin/image/", "uniform/skin", 6},
    {"BundleData/3d/uniform/common/*/bodyset/model/Blueprints/", "player/bodyset", 7},
    {"BundleData/3d/uniform/common/*/lod/model/Blueprints/", "player/bodyset_lod", 6},
    {"BundleData/3d/head/real/", "player/head", 37},
    {"BundleData/3d/head/lod/Materials/", "player/head_lod", 2},
    {"BundleData/3d/spike/", "player/spike", 37},
    {"BundleData/3d/spike/lod/Materials/", "player/spike_lod", 1},
    {"BundleData/3d/head/edit/face/model/", "edithead/face", 36},
    {"BundleData/3d/head/edit/face/Textures/", "edithead/facetex", 36},
    {"BundleData/3d/head/edit/face/*/Textures/", "edithead/facetex", 36},
    {"BundleData/3d/head/edit/hair/model/", "edithead/hair", 36},
    {"BundleData/3d/head/edit/hair/Textures/", "edithead/hairtex", 36},
    {"BundleData/3d/ball/model/", "ball/ball", 1},
    {"BundleData/3d/stadium/", "stadium/package", 8},
};

struct Cache {
    std::size_t size = 0;
    std::vector<std::pair<std::string, std::shared_ptr<Asset>>> entries;    // the last one used comes first

    auto Find(const std::string& path) { return std::ranges::find(entries, path, [](auto& entry) -> auto& { return entry.first; }); }
    void Shrink() { if (size && entries.size() > size) entries.resize(size); }
};

struct State {
    std::map<std::string, std::string, std::less<>> tags;    // by path
    std::map<std::string, Cache> caches;                     // by tag

    State() {
        for (auto& kind : MODELS) {
            tags[kind.path] = kind.tag;
            // Rows with the same tag set the same cache, where the last one counts, so their sizes
            // should be kept equal.
            caches[kind.tag].size = kind.size;
        }
    }
};

State& state() {
    static State state;
    return state;
}

// With each of its folders as it is, or as any.
const std::string* findTag(std::string_view path) {
    const auto& tags = state().tags;
    if (const auto file = tags.find(path); file != tags.end()) return &file->second;
    // Goes from the deepest folder upwards, so a longer path wins: a file in
    // BundleData/3d/spike/lod/Materials/ gets player/spike_lod, not player/spike.
    for (auto end = path.rfind('/'); end != path.npos && end > 0; end = path.rfind('/', end - 1)) {
        const std::string folder(path.substr(0, end + 1));
        if (const auto found = tags.find(folder); found != tags.end()) return &found->second;
        for (std::size_t from = folder.find('/'), to; from != folder.npos && (to = folder.find('/', from + 1)) != folder.npos; from = to)
            if (const auto found = tags.find(folder.substr(0, from + 1) + "*" + folder.substr(to)); found != tags.end()) return &found->second;
    }
    return nullptr;
}

}    // namespace

void SetTag(std::string path, std::string tag) { state().tags[std::move(path)] = std::move(tag); }

void SetMaxSize(const std::string& tag, std::size_t count) {
    // A limit can be set before or after the tag is given to a path.
    Cache& cache = state().caches[tag];
    cache.size = count;
    cache.Shrink();
}

void RegisterResource(const std::string& path, std::shared_ptr<Asset> asset) {
    const auto tag = findTag(path);
    if (!tag || !asset) return;
    Cache& cache = state().caches[*tag];
    // A tag without a limit gets a new cache of size 0 here, so nothing is kept for it until
    // SetMaxSize.
    if (!cache.size) return;
    // A path may stand in its cache only once; the newer asset takes over.
    if (const auto old = cache.Find(path); old != cache.entries.end()) cache.entries.erase(old);
    cache.entries.insert(cache.entries.begin(), {path, std::move(asset)});
    cache.Shrink();
}

std::shared_ptr<Asset> GetResource(const std::string& path) {
    const auto tag = findTag(path);
    if (!tag) return nullptr;
    Cache& cache = state().caches[*tag];
    const auto found = cache.Find(path);
    // The size is asked as well, as Shrink leaves entries where they are when it is 0.
    if (!cache.size || found == cache.entries.end()) return nullptr;
    // Brings the one found to the front and keeps the order of the rest: with a, b, c, finding c
    // gives c, a, b.
    std::rotate(cache.entries.begin(), found, found + 1);
    return cache.entries.front().second;
}

void Reset() { state() = {}; }

}    // namespace resident_man::ResidentResourceMan
