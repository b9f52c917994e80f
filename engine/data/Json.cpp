/*
 * Turns JSON text into a Data tree and back. For reading, simdjson parses the whole text into its
 * own document, which a recursive function then copies into Data. For writing, a visitor walks the
 * tree and appends to one string, and lists and tables call back into it for their items. The
 * style stays the same for a whole run and decides on line breaks, the space after a colon and the
 * escaping of other than ASCII characters. Both directions report failure by throwing.
 */
#include "engine/data/Json.h"

#include <simdjson.h>

#include <array>
#include <bit>
#include <charconv>
#include <cmath>

namespace engine {

namespace {

using simdjson::dom::element_type;

// Values are made where they stay: replies have tens of thousands.
void read(simdjson::dom::element element, Data& data) {
    switch (element.type()) {
    case element_type::OBJECT: {
        const simdjson::dom::object members = element.get_object();
        std::vector<Data::Entry> entries;
        entries.reserve(members.size());
        for (auto [name, value] : members) {
            // The reference stays good during the recursion, which adds to the value's own
            // containers and not to this vector.
            auto& entry = entries.emplace_back();
            entry.name = name;
            read(value, entry.value);
        }
        // Handing over the finished vector lets the table build its index once. Repeated names all
        // stay in the list, and a look-up finds the last.
        data.value = Data::Table(std::move(entries));
        break;
    }
    case element_type::ARRAY: {
        const simdjson::dom::array items = element.get_array();
        Data::List list;
        list.reserve(items.size());
        for (auto item : items) read(item, list.emplace_back());
        data.value = std::move(list);
        break;
    }
    case element_type::INT64: data.value = std::int64_t(element.get_int64()); break;
    // Such numbers are above 2^63 - 1. They keep their 64 bits and turn negative:
    // 18446744073709551615 is stored as -1.
    case element_type::UINT64: data.value = std::bit_cast<std::int64_t>(std::uint64_t(element.get_uint64())); break;
    case element_type::DOUBLE: data.value = double(element.get_double()); break;
    // The type is named because a string_view doesn't turn into a std::string by itself.
    case element_type::STRING: data.value.emplace<std::string>(element.get_string().value()); break;
    case element_type::BOOL: data.value = bool(element.get_bool()); break;
    default: break;
    }
}

class Writer {
public:
    explicit Writer(JsonStyle style) : _style(style) {}

    std::string text;

    void Write(const Data& data) { std::visit([this](auto& value) { write(value); }, data.value); }

private:
    void write(std::monostate) { text += "null"; }
    void write(bool value) { text += value ? "true" : "false"; }
    void write(std::int64_t value) { writeNumber(value); }
    void write(const Live&) { throw std::invalid_argument("a live object is no JSON"); }

    void write(double value) {
        if (!std::isfinite(value)) throw std::invalid_argument("JSON has no such number");
        const auto start = text.size();
        writeNumber(value);
        // to_chars writes the shortest digits that read back as the same double, so 3.0 comes out
        // as "3" and would return as an integer. 1e+30 has its "e" and stays. The search begins at
        // this number because earlier text may hold points.
        if (text.find_first_of(".e", start) == text.npos) text += ".0";
    }

    void write(const Data::List& list) {
        writeAll('[', list, ']', [this](const Data& item) { Write(item); });
    }

    void write(const Data::Table& table) {
        writeAll('{', table, '}', [this](const Data::Entry& member) {
            write(member.name);
            text += _style == JsonStyle::INDENTED ? ": " : ":";
            Write(member.value);
        });
    }

    void write(const std::string& value) {
        text += '"';
        for (std::size_t at = 0; at < value.size();) {
            const auto character = static_cast<unsigned char>(value[at]);
            if (character >= 0x80 && _style == JsonStyle::ESCAPED) {
                // This moves the position past the whole character itself, so the step at the end
                // of the loop is skipped.
                writeEscaped(value, at);
                continue;
            }
            switch (character) {
            case '"': text += "\\\""; break;
            case '\\': text += "\\\\"; break;
            case '\b': text += "\\b"; break;
            case '\f': text += "\\f"; break;
            case '\n': text += "\\n"; break;
            case '\r': text += "\\r"; break;
            case '\t': text += "\\t"; break;
            default:
                if (character < 0x20) writeUnit(character);
                else text += char(character);
            }
            ++at;
        }
        text += '"';
    }

    // One character of UTF-8 as one or two units of UTF-16.
    void writeEscaped(const std::string& value, std::size_t& at) {
        // The leading ones of the first byte give the length. For E2 82 AC they are three, the
        // mask 0x7F >> 3 keeps 2, and six bits from each further byte make 0x20AC. A string that
        // ends within a character ends the loop early.
        const int length = std::max(1, std::countl_one(static_cast<unsigned char>(value[at])));
        char32_t code = static_cast<unsigned char>(value[at++]) & (0x7F >> length);
        for (int more = 1; more < length && at < value.size(); ++more) code = code << 6 | (value[at++] & 0x3F);
        if (code >= 0x10000) {
            // U+1F600 less 0x10000 is 0xF600; its upper bits give D83D and its lower ten DE00.
            writeUnit(0xD800 + ((code - 0x10000) >> 10));
            code = 0xDC00 + (code & 0x3FF);
        }
        writeUnit(code);
    }

    void writeUnit(char32_t unit) {
        constexpr char DIGITS[] = "0123456789abcdef";
        text += "\\u";
        for (int shift = 12; shift >= 0; shift -= 4) text += DIGITS[unit >> shift & 15];
    }

    void writeNumber(auto value) {
        // Room enough for the longest results, 20 characters for an integer and 24 for a double,
        // so the end pointer needs no check for an error.
        std::array<char, 32> digits;
        text.append(digits.data(), std::to_chars(digits.data(), digits.data() + digits.size(), value).ptr);
    }

    void writeAll(char open, auto& items, char close, auto writeItem) {
        const auto newLine = [this] { if (_style == JsonStyle::INDENTED) (text += '\n').append(_depth * 4, ' '); };
        text += open;
        ++_depth;
        for (bool first = true; auto& item : items) {
            if (!std::exchange(first, false)) text += ',';
            newLine();
            writeItem(item);
        }
        // Going back one level first puts the closing bracket under the line that opened it.
        // Without items there is no new line, which leaves "[]" or "{}".
        --_depth;
        if (!items.empty()) newLine();
        text += close;
    }

    JsonStyle _style;
    std::size_t _depth = 0;
};

}    // namespace

Data ParseJson(std::string_view text) {
    // The elements point into memory of the parser, so it has to live until everything is copied.
    simdjson::dom::parser parser;
    Data data;
    read(parser.parse(text.data(), text.size()), data);    // throws if it is no JSON
    return data;
}

std::string ToJson(const Data& data, JsonStyle style) {
    Writer writer(style);
    writer.Write(data);
    return std::move(writer.text);
}

}    // namespace engine
