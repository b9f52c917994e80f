// What stored fields are made of, for tools that know no C++: see Describe.
#pragma once

#include "engine/data/Enum.h"
#include "engine/object/Ref.h"

namespace engine {

struct FieldKind {
    enum class Is : std::uint8_t { VALUE, REFERENCE, ASSET, LIST, RECORD };
    using Member = std::pair<std::string_view, const FieldKind*>;

    Is is;
    std::string_view type;                       // of a reference or an asset, what it refers to
    const FieldKind* item = nullptr;             // of a list
    int count = 0;                               // of a list that always has as many
    std::vector<Member> (*members)() = nullptr;  // of a record
    const char* names = nullptr;                 // of an enumeration, as it was declared
};

template <class T> inline constexpr bool IsShared = false;
template <class T> inline constexpr bool IsShared<std::shared_ptr<T>> = true;

template <class T> constexpr FieldKind KindOf();
template <class T> inline constexpr FieldKind FIELD_KIND = KindOf<T>();

template <class T>
std::vector<FieldKind::Member> MembersOfRecord() {
    std::vector<FieldKind::Member> all;
    T().EachField([&]<class... F>(std::string_view names, F&...) { (all.push_back({TakeName(names), &FIELD_KIND<std::remove_const_t<F>>}), ...); });
    return all;
}

template <class T>
constexpr FieldKind KindOf() {
    using enum FieldKind::Is;
    if constexpr (requires { typename T::Type; } && std::derived_from<T, AnyRef>) return {REFERENCE, NameOf<typename T::Type>()};
    else if constexpr (IsShared<T>) return {ASSET, NameOf<typename T::element_type>()};
    else if constexpr (IsRecord<T>) return {RECORD, NameOf<T>(), nullptr, 0, MembersOfRecord<T>};
    else if constexpr (IsList<T> && !IsMap<T>) {
        int count = 0;
        if constexpr (!requires(T list) { list.resize(1); }) count = int(std::tuple_size_v<T>);
        return {LIST, NameOf<T>(), &FIELD_KIND<typename T::value_type>, count};
    } else if constexpr (IsNamed<T>) return {.is = VALUE, .type = NameOf<T>(), .names = ListOf(T())};
    else return {VALUE, std::same_as<T, std::string> ? "std::string" : NameOf<T>()};
}

}    // namespace engine
