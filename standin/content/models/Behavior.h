// The programs by which the game chooses a footballer's next motion, and the times that the match AI takes motions for.
#pragma once

#include "standin/content/Files.h"
#include "standin/content/Rows.h"

#include <filesystem>

namespace content {

// What the programs need to know of a motion.
struct KnownMotion {
    std::string name;
    std::vector<std::string> ways;         // of running in which it's used: free, dribble, keeper, ball (in a keeper's hands)
    int before = 0, after = 0;             // classes of speed
    float turn = 0, heads = 0;             // degrees to the right: where the body turns, and where it goes from there
};

// One for each table in the folder, and one for each way of running.
Files MakeBehaviors(const std::filesystem::path& folder, const std::vector<KnownMotion>& motions);

}    // namespace content
