#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

// An element of an XML document.
struct XmlElement {
    std::string name;
    std::vector<std::pair<std::string, std::string>> attributes;
    std::vector<XmlElement> children;
    std::string text;                                                  // what stands directly in it
    int line = 0;

    const std::string* Attribute(std::string_view name) const;         // none if it isn't there
    std::vector<const XmlElement*> FindAll(std::string_view name) const&;    // anywhere below, in their order
    void FindAll(std::string_view name) && = delete;                   // they live only as long as the document
};

// The outermost element. A text that is no XML is an error, and so is one that breaks its XML schema, if it has one.
// Nothing outside of them is ever looked up.
XmlElement ParseXml(std::string_view text, std::string_view schema = {});

}    // namespace engine
