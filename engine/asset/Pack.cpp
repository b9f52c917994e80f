/*
 * Reads and writes packs, single blocks of bytes that hold many files, and makes assets from them
 * when they are asked for. Read checks the block and notes where each file lies, without making
 * any asset. Load then finds a file by name and by the endings of the wanted kind, has that kind
 * read it, and keeps the result. While an asset is read its pack is the current one, so that the
 * names in it are looked up there first.
 */
#include "engine/asset/Pack.h"

#include "engine/asset/AssetKind.h"
#include "engine/asset/Hash128.h"
#include "engine/data/Json.h"

#include <array>
#include <cstring>
#include <fstream>

namespace engine {

namespace {

// A file begins with this. Behind it come its index as JSON, with the place of each file, and then the files.
struct Header {
    // The header is copied to and from the file byte for byte, 8 + 16 + 4 = 28 of them, so the
    // order and types of these fields are the format itself. The size is in the byte order of the
    // machine.
    std::array<char, 8> mark{'V', 'P', 'A', 'C', 'K', 2, '\n', 0};
    Hash128 hash;                                   // of all that follows the header
    std::uint32_t indexSize = 0;
};

struct Index {
    std::string name;
    std::vector<std::string> needs;
    // The start counts from the end of the index, since the index's own length isn't known while
    // it is put together.
    std::map<std::string, std::array<std::size_t, 2>> files;    // start and size
    RECORD(name, needs, files)
};

// Without the border npos + 1 is 0, and the whole path is given.
std::string_view endOf(std::string_view path, char border) { return path.substr(path.rfind(border) + 1); }

}    // namespace

// ---- The file ------------------------------------------------------------------------------------------------------

std::shared_ptr<Pack> Pack::Open(const std::string& path) {
    std::ifstream file(path, std::ios::binary | std::ios::ate);
    if (!file) throw std::runtime_error("can't read " + path);
    std::string bytes(std::size_t(file.tellg()), 0);
    file.seekg(0).read(bytes.data(), std::streamsize(bytes.size()));
    if (!file) throw std::runtime_error("can't read " + path);
    return Read(std::move(bytes));
}

std::shared_ptr<Pack> Pack::Read(std::string bytes) {
    Header header;
    // Remembered here, because the copy below overwrites the expected mark with the one that was
    // read.
    const auto mark = header.mark;
    if (bytes.size() < sizeof header) throw std::invalid_argument("no pack");
    std::memcpy(&header, bytes.data(), sizeof header);
    const auto content = std::string_view(bytes).substr(sizeof header);
    if (header.mark != mark) throw std::invalid_argument("no pack");
    if (header.indexSize > content.size() || Hash128::Of(content) != header.hash) throw std::invalid_argument("pack is damaged");

    Index index;
    engine::Read(index, ParseJson(content.substr(0, header.indexSize)));
    const auto pack = std::make_shared<Pack>();
    pack->_name = std::move(index.name);
    pack->_needs = std::move(index.needs);
    const std::size_t start = sizeof header + header.indexSize, room = bytes.size() - start;
    for (auto& [path, place] : index.files) {
        const auto [from, size] = place;
        // Subtracted and not added, because from + size could overflow. With room for 100 bytes, a
        // file of 20 from 90 on fails, as only 10 are left.
        if (from > room || size > room - from) throw std::invalid_argument("pack is cut off at " + path);
        pack->_index[path] = {start + from, size};
        pack->_byName.emplace(endOf(path, '/'), path);
    }
    // Must come last: content is a view into these bytes.
    pack->_bytes = std::move(bytes);
    return pack;
}

std::string Pack::Write(const Files& files, const std::string& name, const std::vector<std::string>& needs) {
    Index index{name, needs, {}};
    std::size_t size = 0;
    for (auto& [path, bytes] : files) {
        // Files of 10 and 5 bytes get the places 0, 10 and 10, 5. The loop further down appends
        // them in the same order, on which these places depend.
        index.files[path] = {size, bytes.size()};
        size += bytes.size();
    }
    std::string content = ToJson(engine::Write(index));
    Header header;
    header.indexSize = Fit<std::uint32_t>(content.size());
    for (auto& [path, bytes] : files) content += bytes;
    header.hash = Hash128::Of(content);
    return std::string(reinterpret_cast<const char*>(&header), sizeof header) + content;
}

std::vector<std::string> Pack::AssetNames() const {
    std::vector<std::string> names;
    for (auto& [path, place] : _index) {
        // Neighbours such as "qm/icon.json" and "qm/icon.png" give the one name "qm/icon".
        const auto name = path.substr(0, path.rfind('.'));
        if (names.empty() || names.back() != name) names.push_back(name);
    }
    return names;
}

std::vector<std::string> Pack::Paths() const {
    std::vector<std::string> paths;
    for (auto& [path, place] : _index) paths.push_back(path);
    return paths;
}

std::optional<std::string_view> Pack::File(std::string_view path) const {
    const auto found = _index.find(path);
    if (found == _index.end()) return {};
    // A view into the pack's own bytes, good only as long as the pack lives.
    return std::string_view(_bytes).substr(found->second.start, found->second.size);
}

// ---- Assets --------------------------------------------------------------------------------------------------------

std::optional<std::string> Pack::find(std::string_view name, std::string_view ending) const {
    std::string path(name);
    // "qm/icon" and "qm/icon.png" both lead to the same file. The full path is tried first, then
    // the name alone without folders.
    if (const auto end = "." + std::string(ending); !name.ends_with(end)) path += end;
    if (_index.contains(path)) return path;
    const auto found = _byName.find(path);
    return found == _byName.end() ? std::nullopt : std::optional(found->second);
}

std::shared_ptr<Asset> Pack::Load(std::string_view name, std::string_view type) {
    const auto key = std::pair(std::string(name), std::string(type));
    if (const auto found = _loaded.find(key); found != _loaded.end()) return found->second;
    _loaded[key] = {};    // an asset that names itself finds none
    // Also a failed search is kept, as none. The entry is looked up again after make, which may
    // itself load other assets from this pack.
    return _loaded[key] = make(name, type);
}

std::shared_ptr<Asset> Pack::make(std::string_view name, std::string_view type) {
    const AssetKind* kind = FindAssetKind(type);
    if (!kind) return {};
    // The order of the endings decides when several files would fit.
    for (auto ending : kind->endings) {
        const auto path = find(name, ending);
        if (!path) continue;
        // The 1 is for the point: "qm/icon.png" has 11 characters, and 11 - 3 - 1 leaves
        // "qm/icon".
        const std::string stem = path->substr(0, path->size() - ending.size() - 1);
        const auto beside = [&](std::string_view other) -> std::optional<std::string> {
            const auto file = File(stem + "." + std::string(other));
            return file ? std::optional<std::string>(*file) : std::nullopt;
        };
        struct Making {
            Pack* outer;
            // Reading may load from another pack, which then becomes the current one for a while.
            // The destructor brings back the outer pack, also after an exception.
            explicit Making(Pack* pack) : outer(std::exchange(current, pack)) {}
            ~Making() { current = outer; }
        } guard(this);
        auto asset = kind->read({std::string(endOf(stem, '/')), std::string(*File(*path)), beside});
        if (asset && asset->Name.empty()) asset->Name = endOf(stem, '/');
        return asset;
    }
    return {};
}

void Pack::Forget(std::string_view name) {
    // Goes for all types under this name. Whoever holds such an asset keeps it, and the next Load
    // makes a new one.
    std::erase_if(_loaded, [name](auto& each) { return each.first.first == name; });
}

}    // namespace engine
