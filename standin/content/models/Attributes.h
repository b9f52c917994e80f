#pragma once

#include "engine/data/Geometry.h"
#include "engine/data/Xml.h"

#include <optional>

namespace content {

// What an element says of itself. An error names its line.
class Attributes {
public:
    explicit Attributes(const engine::XmlElement& element) : _element(element) {}

    std::string Text(std::string_view name, std::optional<std::string> missing = {}) const;    // without `missing` it must be there
    float Number(std::string_view name, std::optional<float> missing = {}) const;
    bool Is(std::string_view name) const { return Text(name, "") == "true"; }
    engine::Vec2 Size(std::string_view name, std::optional<engine::Vec2> missing = {}) const;
    engine::Vec3 Point(std::string_view name) const;
    engine::Color Tint(std::string_view name, engine::Color missing = {}) const;

    [[noreturn]] void Fail(const std::string& what) const;

private:
    template <class T> T read(std::string_view name, std::optional<T> missing) const;

    const engine::XmlElement& _element;
};

}    // namespace content
