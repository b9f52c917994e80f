/*
 * Reads the layouts of a folder and of those below it into one map, by path without the ending. A
 * layout that uses others loads them through the same map, so each is read once, whichever the
 * folder lists first.
 */
#include "standin/content/SharedLayouts.h"

#include "engine/data/Xml.h"
#include "standin/content/SourceFile.h"

namespace fs = std::filesystem;

namespace content {

namespace {

constexpr std::string_view ENDING = ".layout.xml";

std::invalid_argument isMissing(const std::string& name) { return std::invalid_argument("there is no layout " + name); }

}    // namespace

SharedLayouts::SharedLayouts(const fs::path& folder) {
    // Without the folder there are no layouts, and Get then throws for each name.
    if (!fs::exists(folder)) return;
    for (auto& entry : fs::recursive_directory_iterator(folder)) {
        const std::string path = entry.path().lexically_relative(folder).generic_string();
        if (path.ends_with(ENDING)) load(folder, path.substr(0, path.size() - ENDING.size()));
    }
}

// Those that it uses come first.
const engine::Draft& SharedLayouts::load(const fs::path& folder, const std::string& name) {
    if (const auto* known = Find(name)) return *known;
    const fs::path file = folder / (name + std::string(ENDING));
    if (!fs::exists(file)) throw isMissing(name);
    _all[name];    // one that uses itself finds it empty
    // Loading the used ones adds to the map meanwhile, but a std::map leaves its elements where
    // they are, so references handed out earlier stay valid.
    return _all[name] = InFile(file, [&] {
        return engine::ReadLayout(engine::ParseXml(ReadSource(file)), [&](const std::string& used) { return load(folder, used); });
    });
}

const engine::Draft* SharedLayouts::Find(const std::string& name) const {
    const auto found = _all.find(name);
    return found == _all.end() ? nullptr : &found->second;
}

const engine::Draft& SharedLayouts::Get(const std::string& name) const {
    if (const auto* found = Find(name)) return *found;
    throw isMissing(name);
}

}    // namespace content
