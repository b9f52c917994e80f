// Which stamps the player has, and the packs that they belong to.
#pragma once

#include "client/Client.h"

#include <map>

namespace StampPacks {

using States = std::map<std::uint32_t, bool>;              // whether the stamps of a pack are shown

std::uint32_t PackOf(std::uint32_t stampId);
std::vector<std::uint32_t> OwnStamps();                    // first those that everybody has, then the player's own
States AllShown();                                         // of those stamps

}    // namespace StampPacks
