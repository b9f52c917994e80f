// Sounds from their scores.
#pragma once

#include "standin/content/Sound.h"

#include <map>

namespace content {

// By the names of their clips. Those whose names end in "_lp" are loops, and all songs are.
std::map<std::string, Sound> MakeEffects(const std::string& effects);
std::map<std::string, Sound> MakeSongs(const std::string& instruments, const std::string& songs);

// The melody of a sentence, as one hears it through a wall: "calm", "excited", "joyful", "worried" or "sad".
Sound MakeSpeech(const std::string& words, const std::string& mood);

}    // namespace content
