#pragma once

#include "standin/content/Files.h"

#include <filesystem>
#include <set>

namespace content {

using Needs = std::map<std::string, std::set<std::string>>;    // bundles whose assets a bundle uses

inline constexpr char DEVELOPERS[] = "developer";              // the pack that only vmard-dev opens

// builtin.pack, developer.pack with all of that and more, bundles/PLATFORM/NAME for all others, and the manifests. What did not
// change is not written again, and bundles that there are no more are deleted.
void WritePacks(const std::filesystem::path& folder, const Packs& packs, const Needs& needs = {});

}    // namespace content
