#pragma once

#include "standin/content/Files.h"

#include <filesystem>
#include <functional>

namespace content {

// Results of slow work: what was made once is taken from a folder for as long as all that it was made from stays the same.
class Kept {
public:
    Kept(std::filesystem::path folder, std::string maker);    // `maker` changes with the code that makes

    std::string Make(const std::string& source, const std::function<std::string()>& make) const;
    Files MakeFiles(const std::string& source, const std::function<Files()>& make) const;

private:
    std::filesystem::path _folder;
    std::string _maker;
};

}    // namespace content
