#pragma once

#include <filesystem>
#include <map>
#include <string>

namespace content {

class Sound;

// An animation to be filmed.
struct Film {
    std::string animation;                             // as the game reads it
    std::map<std::string, std::string> pictures;       // PNG files by their names in it
    int width = 360, height = 640, rate = 15;
    double seconds = 5;
};
void MakeMovie(const std::filesystem::path& file, const Film& film, const Sound& sound);

}    // namespace content
