#pragma once

#include "standin/content/Classes.h"
#include "standin/content/Kept.h"
#include "standin/content/SharedLayouts.h"

namespace content {

// What the making of single files has at hand.
struct Workshop {
    std::filesystem::path sources;         // the folder content/
    Kept kept;
    Kept drawn;                            // drawings, of which there are thousands: other code may change without them
    Kept modelled;                         // meshes and motions
    Classes classes;
    SharedLayouts layouts;
    std::string definitions;               // of gradients and filters, which every drawing may refer to

    Workshop(const std::filesystem::path& sources, const std::filesystem::path& keptFolder, const std::string& classes);

    std::string ReadDrawing(const std::filesystem::path& file) const;    // with the definitions in place of <defs/>
};

// An asset that a layout names.
struct NamedAsset {
    std::string type, name;
};

// What became of one or more source files.
struct Made {
    Files files;
    std::vector<NamedAsset> uses;
};

}    // namespace content
