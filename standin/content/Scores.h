// The scores in content/sounds as sounds.
#pragma once

#include "standin/content/Sound.h"

#include <map>

namespace content {

// Names of clips and what is heard. Those whose names end in "_lp" are loops.
std::map<std::string, Sound> MakeEffects(std::string_view effects);
std::map<std::string, Sound> MakeMusic(std::string_view instruments, std::string_view songs);

}    // namespace content
