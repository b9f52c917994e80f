#include "client/master/MasterDataDic.h"

#include "engine/asset/AssetKind.h"

#include <algorithm>
#include <charconv>

namespace Qm {

namespace {

constexpr std::string_view SEPARATOR = "`~";
constexpr char END = '|';                              // right behind a separator it ends the head, and each row

// A file begins with one letter that says in which form the rest is.
constexpr char PLAIN = 'P', SCRAMBLED = 'S';

// This keeps nobody out. It only keeps tables from being read by chance. Who makes the tables has it too.
constexpr std::uint32_t KEY = 0x6d2b79f5u ^ 0x1b873593u;

void scramble(std::string& bytes, std::size_t from) {
    for (std::size_t i = from; i < bytes.size(); ++i) bytes[i] = char(bytes[i] ^ char(KEY >> ((i - from) % 4 * 8)));
}

[[noreturn]] void fail(const char* what) { throw std::invalid_argument(std::string("damaged table: ") + what); }

std::int32_t number(std::string_view text) {
    std::int32_t value = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc() || end != text.data() + text.size()) fail("no number");
    return value;
}

const bool KNOWN = engine::AddAssetKind<MasterDataDic>({"master"}, [](const engine::AssetFile& file) { return MasterDataDic::Read(std::string(file.bytes)); });

}    // namespace

std::shared_ptr<MasterDataDic> MasterDataDic::Read(std::string file) {
    if (file.empty() || (file[0] != PLAIN && file[0] != SCRAMBLED)) fail("unknown form");
    auto table = std::make_shared<MasterDataDic>();
    table->_text = std::move(file);
    if (table->_text[0] == SCRAMBLED) scramble(table->_text, 1);
    table->deserialize();
    return table;
}

// The head names each column and its index. A row is its id and then all of its cells, the id once more among them.
void MasterDataDic::deserialize() {
    std::string_view rest = std::string_view(_text).substr(1);
    std::vector<std::string_view> parts;
    const auto readParts = [&] {
        parts.clear();
        do {
            const auto end = rest.find(SEPARATOR);
            if (end == rest.npos) fail("it breaks off");
            parts.push_back(rest.substr(0, end));
            rest.remove_prefix(end + SEPARATOR.size());
        } while (!rest.starts_with(END));
        rest.remove_prefix(1);
    };

    readParts();
    if (parts.size() % 2) fail("a column without index");
    _columns.resize(parts.size() / 2);
    for (std::size_t i = 0; i < parts.size(); i += 2) {
        const auto index = std::size_t(number(parts[i + 1]));
        if (index >= _columns.size() || ColumnOf(parts[i]) >= 0 || !_columns[index].empty()) fail("a column twice");
        _columns[index] = parts[i];
    }
    if (ColumnOf("id") < 0) fail("no column id");
    while (!rest.empty()) {
        readParts();
        if (parts.size() != _columns.size() + 1) fail("a row of another length");
        if (!_rows.emplace(number(parts[0]), std::uint32_t(_cells.size())).second) fail("an id twice");
        _ids.push_back(number(parts[0]));
        _cells.insert(_cells.end(), parts.begin() + 1, parts.end());
    }
}

MasterDataDic::Row MasterDataDic::Find(std::int32_t id) const {
    const auto found = _rows.find(id);
    return found == _rows.end() ? nullptr : &_cells[found->second];
}

int MasterDataDic::ColumnOf(std::string_view name) const {
    const auto found = std::ranges::find(_columns, name);
    return found == _columns.end() ? -1 : int(found - _columns.begin());
}

}    // namespace Qm
