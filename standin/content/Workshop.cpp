#include "standin/content/Workshop.h"

#include "engine/asset/Hash128.h"
#include "standin/content/SourceFile.h"

namespace content {

namespace {

// The packer's own code stands beside its sources.
std::string codeOf(const std::filesystem::path& sources) {
    const auto folder = std::filesystem::absolute(sources).parent_path() / "standin/content";
    return std::filesystem::exists(folder) ? engine::Hash128::Of(ReadAll(folder)).Text() : "";
}

}    // namespace

Workshop::Workshop(const std::filesystem::path& sources, const std::filesystem::path& keptFolder, const std::string& classes)
    : sources(sources), kept(keptFolder, codeOf(sources)), classes(classes), layouts(sources / "shared") {
    if (const auto file = sources / "shared/definitions.svg"; std::filesystem::exists(file)) definitions = ReadSource(file);
}

}    // namespace content
