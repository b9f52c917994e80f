// Assets that stay over screens and matches: the same player, stadium or table needs no second load. How many of a kind
// stay is up to its tag; those that were used last do.
#pragma once

#include "client/Client.h"
#include "engine/asset/Asset.h"

namespace resident_man::ResidentResourceMan {

// A path that ends in "/" is all that lies below it, of which a longer one and a file's own one go before. "*" in it is any
// one folder.
void SetTag(std::string path, std::string tag);
void SetMaxSize(const std::string& tag, std::size_t count);    // with 0 none can be found, and none joins

void RegisterResource(const std::string& path, std::shared_ptr<Asset> asset);    // if its path has a tag
std::shared_ptr<Asset> GetResource(const std::string& path);                     // counts as a use
void Reset();                                                  // only what comes with the game is known again

}    // namespace resident_man::ResidentResourceMan
