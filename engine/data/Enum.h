// Enumerations whose members have names at run time.
//
//     ENUM(Foot, NONE, RIGHT, LEFT = 5)    // in a namespace: an enum class of 32 bits
//     NameOf(Foot::LEFT)                   // "LEFT"
//     ToEnum<Foot>("LEFT")                 // as ToEnum<Foot>("5"): tables hold names and numbers
//     IsDefined(Foot(3))                   // false
//     for (auto& [name, value] : MembersOf<Foot>())
#pragma once

#include <cstdint>
#include <optional>
#include <string_view>
#include <vector>

#define ENUM(NAME, ...)                             \
    enum class NAME : std::int32_t { __VA_ARGS__ }; \
    constexpr const char* ListOf(NAME) { return #__VA_ARGS__; }

namespace engine {

struct Data;

struct EnumMember {
    std::string_view name;
    std::int32_t value;
};

std::vector<EnumMember> ReadMembers(std::string_view list);
std::string_view FindName(const std::vector<EnumMember>& members, std::int32_t value);
std::optional<std::int32_t> FindValue(const std::vector<EnumMember>& members, std::string_view text);
std::int32_t ReadMember(const std::vector<EnumMember>& members, const Data& data);

template <class E> concept IsNamed = requires(E value) { ListOf(value); };

// The members in the order in which they are declared.
template <IsNamed E>
const std::vector<EnumMember>& MembersOf() {
    static const auto members = ReadMembers(ListOf(E()));
    return members;
}

// The name of the member with that value, or nothing.
template <IsNamed E>
std::string_view NameOf(E value) { return FindName(MembersOf<E>(), std::int32_t(value)); }

template <IsNamed E>
bool IsDefined(E value) { return !NameOf(value).empty(); }

// The member with that name, or the number in the text whether or not a member has it. "RIGHT, LEFT" has the bits of both.
template <IsNamed E>
std::optional<E> ToEnum(std::string_view text) {
    const auto value = FindValue(MembersOf<E>(), text);
    return value ? std::optional(E(*value)) : std::nullopt;
}

// Stored as its number or its name, in layouts also as "upper-left".
template <IsNamed E, class... Context>
void Read(E& value, const Data& data, Context&...) { value = E(ReadMember(MembersOf<E>(), data)); }

}    // namespace engine
