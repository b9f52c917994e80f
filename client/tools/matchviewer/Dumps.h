// What the match viewer keeps on this device. Each match that is played leaves a dump: what the match AI was told before it. Developers
// edit copies of dumps, and what they have changed stands in a file beside the copy.
#pragma once

#include "client/tools/matchviewer/MatchViewerData.h"

#include <filesystem>
#include <optional>

namespace match_viewer::Dumps {

using Record = DravoInterface::drvInitData;

std::filesystem::path GetAIPath();                     // dumps of matches, which nobody changes
std::filesystem::path GetUserAIPath();                 // copies
std::filesystem::path GetUserEditPath();               // their edits

// Of any name, also one with folders in it.
std::string GetAIName(const std::string& name);
std::string GetEditName(const std::string& name);

std::vector<std::string> GetFiles(const std::filesystem::path& folder);        // their names in order

void Keep(const Record& record);                       // as a new dump. The last twenty stay
inline std::shared_ptr<const Record> Played;           // the player's last match, also if it wasn't shown, until it's reported
std::shared_ptr<Record> Load(const std::filesystem::path& dump);               // none if it can't be read
std::optional<MatchViewerData> LoadEdits(const std::string& name);             // of a copy
void SaveEdits(const std::string& name, const MatchViewerData& data);

// The name of the new copy, or nothing if there is none. Without a name to give it's that of the dump, made free.
std::string Copy(const std::filesystem::path& dump, const std::string& newName, const MatchViewerData& data);
bool Delete(const std::string& name);                  // a copy with its edits. False if something of it is still there

}    // namespace match_viewer::Dumps
