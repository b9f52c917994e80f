// The bundles in use. Assets find others there that they name, and scenes are loaded from there by their names alone.
#pragma once

#include "engine/asset/Pack.h"

namespace engine::Bundles {

void Add(const std::shared_ptr<Pack>& bundle);       // it goes with its last owner
std::shared_ptr<Pack> Find(std::string_view name);   // none if it isn't in use
std::vector<std::shared_ptr<Pack>> All();

}    // namespace engine::Bundles
