/*
 * Makes a table of names and values from an enumeration's source text and searches it in both
 * directions. ReadMember uses both searches to turn stored data into a value.
 */
#include "engine/data/Enum.h"

#include "engine/data/Data.h"
#include "engine/text/Number.h"

#include <algorithm>
#include <charconv>

namespace engine {

// The names point into list, which must live as long as the members do; the literals made by ENUM
// do.
std::vector<EnumMember> ReadMembers(std::string_view list) {
    std::vector<EnumMember> members;
    for (std::int32_t value = 0; !list.empty(); ++value) {
        std::string_view name = TakeName(list);
        if (const auto equals = name.find(" = "); equals != name.npos) {
            const auto number = name.substr(equals + 3);
            // This sets the counter itself, so the next member goes on from there: "NONE, RIGHT,
            // LEFT = 5" gives 0, 1 and 5, and another would get 6. Values have to be plain decimal
            // numbers.
            std::from_chars(number.data(), number.data() + number.size(), value);
            name = name.substr(0, equals);
        }
        members.push_back({name, value});
    }
    return members;
}

std::string_view FindName(const std::vector<EnumMember>& members, std::int32_t value) {
    // If several members share a value, the first one declared gives the name.
    const auto found = std::ranges::find(members, value, &EnumMember::value);
    return found == members.end() ? std::string_view() : found->name;
}

std::optional<std::int32_t> FindValue(const std::vector<EnumMember>& members, std::string_view text) {
    // Each part is searched for by itself, and one unknown part spoils the whole.
    if (text.find(',') != text.npos) {
        std::int32_t bits = 0;
        while (!text.empty()) {
            const auto value = FindValue(members, TakeName(text));
            if (!value) return std::nullopt;
            bits |= *value;
        }
        return bits;
    }
    const auto found = std::ranges::find(members, text, &EnumMember::name);
    return found != members.end() ? found->value : ReadNumber<std::int32_t>(text);
}

// Whether its members follow one another without a gap, as those that choose from a table. Sets of bits don't, and where
// only one number has a name, the others are free.
static bool areCounted(const std::vector<EnumMember>& members) {
    if (members.size() == 1) return false;
    const auto [least, most] = std::ranges::minmax(members, {}, &EnumMember::value);
    // Values 0, 1, 2 are counted, as 2 < 3; 0, 1, 5 are not, as 5 is not below 3.
    return most.value - least.value < std::ssize(members);
}

std::int32_t ReadMember(const std::vector<EnumMember>& members, const Data& data) {
    const auto* number = std::get_if<std::int64_t>(&data.value);
    std::string name = number ? std::to_string(*number) : data.As<std::string>();
    auto value = FindValue(members, name);
    if (!value) {
        // The exact spelling has been tried first. Now "upper-left" is looked for as "UPPER_LEFT".
        for (char& letter : name) letter = letter == '-' ? '_' : char(std::toupper(static_cast<unsigned char>(letter)));
        value = FindValue(members, name);
    }
    if (!value || (areCounted(members) && FindName(members, *value).empty())) throw std::invalid_argument("there is no " + name);
    return *value;
}

}    // namespace engine
