#pragma once

#include "standin/content/Looks.h"
#include "standin/content/models/Shape.h"

namespace content {

// A blueprint with what it's made of beside it: its mesh, its materials and their pictures, named after it. Materials are
// named after their shape and use as well: "person_hair_sh_nm".
struct Model {
    std::string path;                              // in its bundle, without an ending
    std::string name, shape, parts;                // the shape's name and text; which parts of it
    float detail = 1;
    bool bySides = false;                          // in four pieces, so that those behind the camera can be left out
    Values values;                                 // for the shape and its drawings
    std::map<std::string, std::string> drawings;   // by the names that the shape's materials have for them

    Files Make() const;
    std::string Describe() const;                  // changes with whatever it's made of
};

}    // namespace content
