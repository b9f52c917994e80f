#include "client/master/MasterBase.h"

#include "client/framework/text/TextResources.h"
#include "client/master/MasterDataContainer.h"

#include <charconv>

namespace Qm {

const MasterDataDic* MasterTable::Find() {
    if (version != MasterDataContainer::Version()) {
        version = MasterDataContainer::Version();
        table = MasterDataContainer::Find(name);
    }
    return table;
}

const std::string_view* MasterBase::row() const {
    if (_version != MasterDataContainer::Version()) {
        const auto* table = _table->Find();
        _row = table ? table->Find(_id) : nullptr;
        _version = MasterDataContainer::Version();
    }
    return _row;
}

const std::string_view* MasterBase::cell(MasterColumn& column, const char* reader) const {
    const auto* cells = row();
    if (cells && (column.table != _table->table || column.version != _version)) {
        column.table = _table->table;
        column.version = _version;
        column.index = column.table->ColumnOf(column.name);
    }
    if (cells && column.index >= 0) return cells + column.index;
    logMissing(column, reader);
    return nullptr;
}

void MasterBase::logMissing(const MasterColumn& column, const char* reader) const {
    engine::Log(std::string("MasterData.") + reader + " failed (name:" + _table->name + ", id:" + std::to_string(_id) + ", column:" +
                column.name + ")");
}

template <class T>
T MasterBase::getNumber(MasterColumn& column, const char* reader) const {
    const auto* found = cell(column, reader);
    if (!found) return 0;
    std::string_view text = *found;
    while (text.starts_with(' ')) text.remove_prefix(1);
    while (text.ends_with(' ')) text.remove_suffix(1);
    if (text.starts_with('+')) text.remove_prefix(1);
    T value = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error == std::errc() && end == text.data() + text.size()) return value;
    logMissing(column, (std::string(reader) + " parse").c_str());
    return 0;
}

int MasterBase::get_int(MasterColumn& column) const { return getNumber<int>(column, "GetInt"); }
std::uint32_t MasterBase::get_uint(MasterColumn& column) const { return getNumber<std::uint32_t>(column, "GetUint"); }
std::uint64_t MasterBase::get_ulong(MasterColumn& column) const { return getNumber<std::uint64_t>(column, "GetUlong"); }

bool MasterBase::get_bool(MasterColumn& column) const {
    const auto* found = cell(column, "GetBool");
    return found && *found != "0";
}

std::string_view MasterBase::get_text(MasterColumn& column) const {
    const auto* found = cell(column, "GetStr");
    return found ? *found : std::string_view();
}

std::string MasterBase::getNamedText(MasterColumn& column) const {
    const auto* found = cell(column, "GetStrByStringMaster");
    return found ? MasterDataContainer::FindText(TextResources::HashOf(*found)).value_or("") : "";
}

// A date as people write it, or a number of days since 1899-12-30.
engine::DateTime MasterBase::get_date(MasterColumn& column) const {
    const auto* found = cell(column, "GetDateTime");
    if (!found) return {};
    double days = 0;
    const auto [end, error] = std::from_chars(found->data(), found->data() + found->size(), days);
    if (error == std::errc() && end == found->data() + found->size())
        return engine::DateTime(1899, 12, 30).AddSeconds(std::round(days * 86'400'000) / 1000);
    try {
        return engine::DateTime::Parse(*found);
    } catch (const std::exception&) {
        logMissing(column, "GetDateTime parse");
        return {};
    }
}

std::string_view MasterBase::getMember(MasterColumn& column) const {
    const auto* found = cell(column, "GetEnum");
    return found ? *found : std::string_view();
}

void MasterBase::failMember(const MasterColumn& column) const {
    throw std::invalid_argument(std::string(_table->name) + " " + std::to_string(_id) + " has no " + column.name);
}

}    // namespace Qm
