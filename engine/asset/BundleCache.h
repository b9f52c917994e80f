// Downloaded bundles, kept in a folder: each by its address and its version. A run may be killed at any time; what is in
// the folder is whole all the same. What nobody has read for half a year goes at the next start.
#pragma once

#include "engine/asset/Hash128.h"

#include <filesystem>
#include <optional>

namespace engine::BundleCache {

void SetFolder(std::filesystem::path folder);    // before the first download. Nothing is kept if it can't be used

bool Has(const std::string& url, Hash128 version);
bool Clear();                                    // false if not everything could be deleted

// From any thread.
std::optional<std::string> Load(const std::string& url, Hash128 version);
void Store(const std::string& url, Hash128 version, std::string_view bytes);

}    // namespace engine::BundleCache
