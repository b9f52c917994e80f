// Layouts, scenes and stores: checked, completed, and in the form that the game reads.
#pragma once

#include "standin/content/Workshop.h"

namespace engine { struct XmlElement; }

namespace content {

// Records by their ids: see engine/asset/Store.h.
std::string MakeStore(const Workshop& workshop, const engine::XmlElement& store, std::vector<NamedAsset>& uses);

std::string MakeLayout(const Workshop& workshop, const std::filesystem::path& file, std::vector<NamedAsset>& uses);
std::string MakeScene(const Workshop& workshop, const std::filesystem::path& file, std::vector<NamedAsset>& uses);
std::string MakeLayoutOf(const Workshop& workshop, const std::filesystem::path& file, const engine::XmlElement& use, std::vector<NamedAsset>& uses);

// Of a component class that nobody has drawn anything for: from the layout in shared/default/ of the nearest class that it
// is derived from.
std::string MakeDefaultLayout(const Workshop& workshop, const std::string& name, const std::string& type, std::vector<NamedAsset>& uses);
std::string MakeDefaultScene(const Workshop& workshop, const std::string& name, const std::string& type, std::vector<NamedAsset>& uses);

}    // namespace content
