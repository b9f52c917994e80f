/*
 * Reads numbers, truths and lists from a value that holds them either as such or as text. Text
 * that doesn't fit is an error.
 */
#include "engine/data/Data.h"

#include "engine/text/Number.h"

#include <algorithm>

namespace engine {

// Cuts the first name off the list: "A, B" gives "A" and leaves " B". The result points into the
// caller's text. Without a comma it takes all, and the min keeps the cut within the text.
std::string_view TakeName(std::string_view& names) {
    auto name = names.substr(0, names.find(','));
    names.remove_prefix(std::min(names.size(), name.size() + 1));
    while (name.starts_with(' ')) name.remove_prefix(1);
    while (name.ends_with(' ')) name.remove_suffix(1);
    return name;
}

// A plain conversion would turn 0.1f into 0.10000000149; by way of the text it becomes 0.1.
double Widen(float number) { return ReadNumber<double>(ShortestText(number)).value_or(number); }

namespace {

template <class T>
T numberIn(const std::string& text) {
    if (const auto number = ReadNumber<T>(text)) return *number;
    throw std::invalid_argument("\"" + text + "\" is no number");
}

}    // namespace

double Data::Number() const {
    if (const auto* text = std::get_if<std::string>(&value)) return numberIn<double>(*text);
    // A whole number will do where a fraction is asked for.
    const auto* whole = std::get_if<std::int64_t>(&value);
    return whole ? double(*whole) : As<double>();
}

std::int64_t Data::Whole() const {
    const auto* text = std::get_if<std::string>(&value);
    return text ? numberIn<std::int64_t>(*text) : As<std::int64_t>();
}

bool Data::Truth() const {
    const auto* text = std::get_if<std::string>(&value);
    if (!text) return As<bool>();
    if (*text != "true" && *text != "false") throw std::invalid_argument("\"" + *text + "\" is neither true nor false");
    return *text == "true";
}

// The result is either the stored list or room, so both must outlive its use. Items are added
// behind what room already holds. "a;;b" has an empty item in the middle, but "a;" has just one
// item.
const Data::List& Data::Items(List& room) const {
    const auto* text = std::get_if<std::string>(&value);
    if (!text) return As<List>();
    const auto trimmed = [](std::string_view item) {
        while (item.starts_with(' ')) item.remove_prefix(1);
        while (item.ends_with(' ')) item.remove_suffix(1);
        return std::string(item);
    };
    for (std::string_view rest = *text; !rest.empty();) {
        const auto end = std::min(rest.find(';'), rest.size());
        room.push_back(trimmed(rest.substr(0, end)));
        rest.remove_prefix(std::min(end + 1, rest.size()));
    }
    return room;
}

}    // namespace engine
