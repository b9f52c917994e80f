/*
 * Walks nested tables and lists along a written path, one name or index at a time, and turns what
 * it finds into text.
 */
#include "client/framework/util/DicValue.h"

#include "engine/data/Json.h"
#include "engine/text/Format.h"
#include "engine/text/Number.h"

namespace Qm::Util {

namespace {

const Data* member(const Data& of, std::string_view name) {
    if (const auto* table = std::get_if<Data::Table>(&of.value)) return table->Find(name);
    const auto* list = std::get_if<Data::List>(&of.value);
    const auto index = ReadNumber<std::uint64_t>(name);
    // A word that is no number, or an index past the end, finds nothing.
    return list && index && *index < list->size() ? &(*list)[*index] : nullptr;
}

}    // namespace

const Data* GetDicValue(const Data& dic, std::string_view path) {
    const Data* found = &dic;
    while (found && !path.empty()) {
        const std::string_view name = path.substr(0, path.find_first_of(".[]"));
        path.remove_prefix(name.size());
        // The path "items[2].name" gives items, 2 and name in turn. With only separators left,
        // npos is cut to the size and the walk ends.
        path.remove_prefix(std::min(path.find_first_not_of(".[]"), path.size()));
        found = member(*found, name);
    }
    return found;
}

std::string GetDicStr(const Data& dic, std::string_view path) {
    const Data* found = GetDicValue(dic, path);
    if (!found || std::holds_alternative<std::monostate>(found->value)) return "";
    return std::visit([&]<class T>(const T& value) -> std::string {
        // What doesn't fit a FormatValue is written as JSON.
        if constexpr (std::constructible_from<FormatValue, const T&>) return ToText(value);
        else return ToJson(*found);
    }, found->value);
}

}    // namespace Qm::Util
