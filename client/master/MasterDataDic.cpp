#include "client/master/MasterDataDic.h"

#include "engine/asset/AssetKind.h"

#include <algorithm>
#include <bit>
#include <charconv>
#include <cstring>
#include <limits>

namespace Qm {

namespace {

constexpr char END = '|';                              // right behind a separator it ends the head, and each row

// A file begins with one letter that says in which form the rest is.
constexpr char PLAIN = 'P', SCRAMBLED = 'S';

// This keeps nobody out. It only keeps tables from being read by chance. Who makes the tables has it too.
constexpr std::uint32_t KEY = 0x6d2b79f5u ^ 0x1b873593u;

void scramble(std::string& bytes, std::size_t from) {
    std::size_t i = from;
    for (std::uint32_t four; i + sizeof four <= bytes.size(); i += sizeof four) {
        std::memcpy(&four, &bytes[i], sizeof four);
        four ^= KEY;
        std::memcpy(&bytes[i], &four, sizeof four);
    }
    for (; i < bytes.size(); ++i) bytes[i] = char(bytes[i] ^ char(KEY >> ((i - from) % 4 * 8)));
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
    const std::string_view text = _text;
    if (text.size() > std::numeric_limits<std::uint32_t>::max()) fail("too long");
    std::size_t at = 1;
    const auto readPart = [&] {
        const auto end = text.find(SEPARATOR, at);
        if (end == text.npos) fail("it breaks off");
        const auto part = text.substr(at, end - at);
        at = end + SEPARATOR.size();
        return part;
    };
    const auto isEnd = [&] { return at < text.size() && text[at] == END; };

    std::vector<std::string_view> parts;
    do parts.push_back(readPart()); while (!isEnd());
    ++at;
    if (parts.size() % 2) fail("a column without index");
    _columns.resize(parts.size() / 2);
    for (std::size_t i = 0; i < parts.size(); i += 2) {
        const auto index = std::size_t(number(parts[i + 1]));
        if (index >= _columns.size() || ColumnOf(parts[i]) >= 0 || !_columns[index].empty()) fail("a column twice");
        _columns[index] = parts[i];
    }
    if (ColumnOf("id") < 0) fail("no column id");

    const std::size_t begin = at;
    while (at < text.size()) {
        _ids.push_back(number(readPart()));
        for (std::size_t column = 0; column < _columns.size(); ++column) {
            if (isEnd()) fail("a row of another length");
            _starts.push_back(std::uint32_t(at));
            readPart();
        }
        _starts.push_back(std::uint32_t(at));
        if (!isEnd()) fail("a row of another length");
        ++at;
        if (_ids.size() == 1) {                        // the others will be about as long
            const auto rows = (text.size() - begin) / (at - begin) + 1;
            _ids.reserve(rows);
            _starts.reserve(rows * (_columns.size() + 1));
        }
    }
    index();
}

void MasterDataDic::index() {
    _slots.resize(std::bit_ceil(_ids.size() * 2 + 1));
    _mask = _slots.size() - 1;
    for (std::size_t row = 0; row < _ids.size(); ++row) {
        Slot& slot = _slots[slotOf(_ids[row])];
        if (slot.cells) fail("an id twice");
        slot = {_ids[row], std::uint32_t(row * (_columns.size() + 1) + 1)};
    }
}

int MasterDataDic::ColumnOf(std::string_view name) const {
    const auto found = std::ranges::find(_columns, name);
    return found == _columns.end() ? -1 : int(found - _columns.begin());
}

}    // namespace Qm
