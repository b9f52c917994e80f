#pragma once

#include <string>

namespace engine {

// What stored data holds besides objects: pictures, sounds, texts, fonts. Shared by whoever uses it, and gone with the
// last of them.
class Asset {
public:
    virtual ~Asset() = default;

    std::string Name;    // without its folder
};

}    // namespace engine
