// Layouts as people write them: XML, from which the packer makes what the game reads. content/README.md explains them.
#pragma once

#include "engine/asset/Draft.h"

#include <functional>

namespace engine {

struct XmlElement;

// Gives another layout that this one uses. If there is none, that's an error.
using LayoutFinder = std::function<Draft(const std::string& name)>;

// An error names the line.
Draft ReadLayout(const XmlElement& element, const LayoutFinder& find);
Data ReadLayout(std::string_view xml, const LayoutFinder& find = {});

// What the attributes of an element and the elements in it say of a record's fields.
Data::Table ReadFields(const XmlElement& element);

// "left 144", "center 300x200 0 40": where a rectangle stands in the one above it. See content/README.md.
Data::Table ReadRect(std::string_view text);

}    // namespace engine
