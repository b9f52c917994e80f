/*
 * Reads typed values out of table cells, which are stored as text. A getter goes through cell,
 * which finds the row and the column and then leaves the conversion to the getter. Table, row and
 * column are each remembered together with the container's version, so repeated reads skip the
 * search. When the version changes, the next read looks them up again, which lets a view be kept
 * across a load or a replay.
 */
#include "client/master/MasterBase.h"

#include "client/framework/text/TextResources.h"
#include "client/master/MasterDataContainer.h"
#include "engine/object/Log.h"

#include <charconv>

namespace Qm {

const MasterDataDic* MasterTable::Find() {
    // The exchange stores the present version and compares the old one. A table that was not found
    // is remembered as null too, until the version changes.
    if (std::exchange(version, MasterDataContainer::Version()) != MasterDataContainer::Version())
        table = MasterDataContainer::Find(name);
    return table;
}

inline void MasterBase::findRow() const {
    const auto* table = _table->Find();
    // A missing table and a missing row both end as null. The version is stamped either way, so a
    // missing row is not searched for at each read.
    _row = table ? table->Find(_id) : nullptr;
    _version = MasterDataContainer::Version();
}

inline const std::uint32_t* MasterBase::row() const {
    // A new view has version 0 while the container starts at 1, so the first read looks up the
    // row.
    if (_version != MasterDataContainer::Version()) findRow();
    return _row;
}

bool MasterBase::Exists() const { return row(); }

// Tables are read everywhere, all the time: this stands within each of its callers.
[[gnu::always_inline]] inline std::optional<std::string_view> MasterBase::cell(MasterColumn& column, const char* reader) const {
    const auto* cells = row();
    // The column is a static of its getter, shared by all rows of the class. The table is compared
    // as well as the version, since views of one class may be built on different tables.
    if (cells && (column.table != _table->table || column.version != _version)) {
        column.table = _table->table;
        column.version = _version;
        column.index = column.table->ColumnOf(column.name);
    }
    // The index is negative if the table has no such column; that is logged like a missing row.
    if (cells && column.index >= 0) return column.table->Cell(cells, column.index);
    logMissing(column, reader);
    return std::nullopt;
}

void MasterBase::logMissing(const MasterColumn& column, const char* reader, const std::string& value) const {
    engine::LogAs(engine::Severity::WARNING, std::string("MasterData.") + reader + " failed (name:" + _table->name + ", id:" + std::to_string(_id) + ", column:" +
                column.name + ")" + value);
}

// Most numbers are a few digits and nothing else. -1 if there is anything else, or too much for any type.
static std::int32_t plainNumber(std::string_view text) {
    // Nine digits reach 999,999,999 at most, which fits an int32. Ten could overflow the sum
    // below.
    constexpr std::size_t MOST_DIGITS = 9;
    if (text.empty() || text.size() > MOST_DIGITS) return -1;
    std::int32_t value = 0;
    for (const char c : text) {
        if (c < '0' || c > '9') return -1;
        value = value * 10 + (c - '0');
    }
    return value;
}

template <class T>
T MasterBase::getNumber(MasterColumn& column, const char* reader) const {
    const auto found = cell(column, reader);
    if (!found) return 0;
    // The quick way for texts such as "12". Signs, blanks and longer numbers, such as "-5" or
    // "4000000000", take the slower way below.
    if (const auto plain = plainNumber(*found); plain >= 0) return T(plain);
    std::string_view text = *found;
    while (text.starts_with(' ')) text.remove_prefix(1);
    while (text.ends_with(' ')) text.remove_suffix(1);
    // from_chars does not accept a leading plus.
    if (text.starts_with('+')) text.remove_prefix(1);
    T value = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // The whole text must be used up: "12a" is logged and reads as 0, as does a number too large
    // for T.
    if (error == std::errc() && end == text.data() + text.size()) return value;
    logMissing(column, (std::string(reader) + " parse").c_str());
    return 0;
}

int MasterBase::get_int(MasterColumn& column) const { return getNumber<int>(column, "GetInt"); }
std::uint32_t MasterBase::get_uint(MasterColumn& column) const { return getNumber<std::uint32_t>(column, "GetUint"); }
std::uint64_t MasterBase::get_ulong(MasterColumn& column) const { return getNumber<std::uint64_t>(column, "GetUlong"); }

bool MasterBase::get_bool(MasterColumn& column) const {
    const auto found = cell(column, "GetBool");
    // A missing cell is false, but an empty one is true, as it differs from "0".
    return found && *found != "0";
}

std::string_view MasterBase::get_text(MasterColumn& column) const {
    const auto found = cell(column, "GetStr");
    return found ? *found : std::string_view();
}

std::string MasterBase::getNamedText(MasterColumn& column) const {
    const auto found = cell(column, "GetStrByStringMaster");
    // The cell holds the name of a text, and the hash of that name is its id. An unknown text
    // gives an empty string.
    return found ? MasterDataContainer::FindText(TextResources::HashOf(*found)).value_or("") : "";
}

// A date as people write it, or a number of days since 1899-12-30.
engine::DateTime MasterBase::get_date(MasterColumn& column) const {
    constexpr double FIRST = -693'593, END = 2'958'466;    // of the years 1 to 9999
    const auto found = cell(column, "GetDateTime");
    if (!found) return {};
    double days = 0;
    const auto [end, error] = std::from_chars(found->data(), found->data() + found->size(), days);
    // Only a text that is a number to its end counts as days; "2020/01/01" stops after 2020 and
    // goes to Parse. Rounding to whole milliseconds removes the noise of fractions: 1.5 becomes
    // 129,600 seconds, noon on 1899-12-31.
    if (error == std::errc() && end == found->data() + found->size() && days >= FIRST && days < END)
        return engine::DateTime(1899, 12, 30).AddSeconds(std::round(days * 86'400'000) / 1000);
    try {
        return engine::DateTime::Parse(*found);
    } catch (const std::exception&) {
        logMissing(column, "GetDateTime parse", " Value:[" + std::string(*found) + "]");
        return {};
    }
}

// The empty result for a missing cell goes on to getEnum, which throws through failMember if
// ToEnum finds no member.
std::string_view MasterBase::getMember(MasterColumn& column) const {
    const auto found = cell(column, "GetEnum");
    return found ? *found : std::string_view();
}

void MasterBase::failMember(const MasterColumn& column) const {
    throw std::invalid_argument(std::string(_table->name) + " " + std::to_string(_id) + " has no " + column.name);
}

}    // namespace Qm
