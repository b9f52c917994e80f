#pragma once

#include "engine/data/Data.h"

#include <map>

namespace engine {

// A tree of objects while it is put together: as somebody wrote it, before the game reads it as data.
struct Draft {
    struct Part {
        std::string is;                // the component's class
        Data::Table with;              // its fields
    };

    std::string name = "Object", tag;
    int layer = 0;
    bool active = true;
    Data::Table place;                 // anchors and offsets (left, bottom, right, top), pivot, position, turn, scale
    std::vector<Part> parts;
    std::vector<Draft> below;
    std::map<std::string, std::string> settings;    // what those who use it may say on it, and what that sets

    bool isReused = false;             // it came from another layout, and what is said here changes it
    bool isDrawn = false;              // the packer adds nothing to it
    bool isRest = false;               // the packer adds what is missing here
    bool isMade = false;               // by the packer; who stands around does not look into it

    Data ToData() const;               // what Blueprint::MakeTree reads
};

}    // namespace engine
