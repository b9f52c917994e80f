#pragma once

#include "standin/content/Files.h"

#include <filesystem>

namespace engine { struct XmlElement; }

namespace content {

// Records of a store may be staged in a file of their own: <CutScene id="Goal" staged="goal"/> gets what goal.cutscene.xml
// beside it says. The clips of its cameras become files of the pack.
void StageCutScenes(engine::XmlElement& store, const std::filesystem::path& folder, Files& files);

}    // namespace content
