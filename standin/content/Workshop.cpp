#include "standin/content/Workshop.h"

#include "engine/asset/Hash128.h"
#include "standin/content/SourceFile.h"

namespace content {

namespace {

// The packer's own code stands beside its sources, where there are any: all of it, or one file or folder.
std::string codeOf(const std::filesystem::path& sources, const char* file = "") {
    const auto code = std::filesystem::absolute(sources).parent_path() / "standin/content" / file;
    if (!std::filesystem::exists(code)) return "";
    return engine::Hash128::Of(is_directory(code) ? ReadAll(code) : ReadSource(code)).Text();
}

}    // namespace

Workshop::Workshop(const std::filesystem::path& sources, const std::filesystem::path& keptFolder, const std::string& classes)
    : sources(sources), kept(keptFolder, codeOf(sources)), drawn(keptFolder, codeOf(sources, "Drawing.cpp")),
      modelled(keptFolder, codeOf(sources, "models") + codeOf(sources, "../../engine/model/MeshData.cpp")), classes(classes), layouts(sources / "shared") {
    if (const auto file = sources / "shared/definitions.svg"; std::filesystem::exists(file)) definitions = ReadSource(file);
}

// A drawing that gave one of their names to something of its own would show what it means there.
std::string Workshop::ReadDrawing(const std::filesystem::path& file) const {
    constexpr std::string_view PLACE = "<defs/>", ID = " id=\"";
    std::string svg = ReadSource(file);
    const auto place = svg.find(PLACE);
    if (place == svg.npos) return svg;
    for (auto at = definitions.find(ID); at != definitions.npos; at = definitions.find(ID, at + 1)) {
        const std::string id = definitions.substr(at + 1, definitions.find('"', at + ID.size()) - at);
        if (svg.find(' ' + id) != svg.npos) throw SourceError(file, id + " is taken by shared/definitions.svg");
    }
    return svg.replace(place, PLACE.size(), definitions);
}

}    // namespace content
