/*
 * Reads the attributes of one XML element as typed values. The public getters differ only in their
 * type and in whether there is a default. All go through read, which reports failures by Fail with
 * line and element.
 */
#include "standin/content/models/Attributes.h"

namespace content {

void Attributes::Fail(const std::string& what) const {
    throw std::invalid_argument("line " + std::to_string(_element.line) + ": " + _element.name + " " + what);
}

// With a default, an empty attribute counts as absent. Without one, only an absent attribute is
// refused here: an empty string is returned as it is, and other types leave it to engine::Read.
template <class T>
T Attributes::read(std::string_view name, std::optional<T> missing) const {
    const std::string* text = _element.Attribute(name);
    if ((!text || text->empty()) && missing) return *missing;
    if (!text) Fail("needs its " + std::string(name));
    if constexpr (std::same_as<T, std::string>) return *text;
    else try {
        T value{};
        engine::Read(value, engine::Data(*text));
        return value;
    } catch (const std::exception& error) {
        Fail("has the " + std::string(name) + " " + *text + ": " + error.what());
    }
}

std::string Attributes::Text(std::string_view name, std::optional<std::string> missing) const { return read(name, missing); }
float Attributes::Number(std::string_view name, std::optional<float> missing) const { return read(name, missing); }
engine::Vec2 Attributes::Size(std::string_view name, std::optional<engine::Vec2> missing) const { return read(name, missing); }
// The empty optional means that there is no default, so a point must be given.
engine::Vec3 Attributes::Point(std::string_view name) const { return read<engine::Vec3>(name, {}); }
engine::Color Attributes::Tint(std::string_view name, engine::Color missing) const { return read<engine::Color>(name, missing); }

}    // namespace content
