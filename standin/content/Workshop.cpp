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

}    // namespace content
