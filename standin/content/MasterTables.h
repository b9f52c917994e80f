// The tables of content/master as the game reads them.
#pragma once

#include "standin/content/Files.h"

#include <filesystem>

namespace content {

// Bundles by their names: one for each table, and the list of all of them.
Packs MakeMasterTables(const std::filesystem::path& folder);

// Those whose names begin with Pre come with the game.
Files MakeBuiltInTables(const std::filesystem::path& folder);

// A table in the game's form. Its file has a heading and tab-separated cells. Texts have no ids: these follow from their keys.
std::string MakeTable(const std::string& source, bool isScrambled);

}    // namespace content
