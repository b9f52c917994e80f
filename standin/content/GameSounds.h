#pragma once

#include <filesystem>
#include <map>
#include <string>

namespace content {

using Files = std::map<std::string, std::string, std::less<>>;    // by path with its ending

// What packs hold for the game to be heard: sound tables, and clips made from the scores in the folder.
Files MakeSystemSounds(const std::filesystem::path& folder);      // comes with the game
Files MakeMusic(const std::filesystem::path& folder);             // is downloaded

}    // namespace content
