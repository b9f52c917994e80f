#pragma once

#include "standin/content/Files.h"

#include <filesystem>

namespace content {

// What packs hold for the game to be heard: sound tables, and clips made from the scores in the folder.
Files MakeSystemSounds(const std::filesystem::path& folder);      // comes with the game
Files MakeVoices(const std::filesystem::path& folder);            // that comment on the growth of cards: clips of one language
Files MakeVoiceLabels(const std::filesystem::path& folder);       // and the table that all of them use
Files MakeMusic(const std::filesystem::path& folder);             // is downloaded
Files MakeMatchSounds(const std::filesystem::path& folder, const std::string& commentary);    // all but the commentators
Files MakeCommentary(const std::string& commentary);              // a clip for each of its rows
std::string MakeCommentaryLabels(const std::string& commentary);  // and the table that names them

Files MakeOptionSamples(const std::filesystem::path& folder, const std::string& commentary, const std::string& announcers);    // heard while volumes are chosen

}    // namespace content
