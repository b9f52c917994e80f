#include "engine/asset/Pack.h"

#include "engine/asset/AssetKind.h"
#include "engine/asset/Resources.h"
#include "engine/data/Json.h"

#include <cstring>
#include <fstream>

namespace engine {

namespace {

// A file begins with this and the length of its index: JSON that gives the start and the size of each file behind it.
constexpr std::string_view MARK("VPACK\x01\n\0", 8);

struct Header {
    char mark[8];
    std::uint32_t indexSize;
};

std::string_view endOf(std::string_view path, char border) { return path.substr(path.rfind(border) + 1); }

// Whose assets the fields of an object name while it is made.
Pack* making = nullptr;

std::shared_ptr<Asset> findAsset(const std::string& name, std::string_view type) {
    if (name.empty()) return {};
    if (making)
        if (auto found = making->Load(name, type)) return found;
    if (auto found = Resources::Load(name, type)) return found;
    throw std::invalid_argument("there is no " + std::string(type) + " " + name);
}

[[maybe_unused]] const bool FINDS_ASSETS = (FindAsset = findAsset, true);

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
    const auto pack = std::make_shared<Pack>();
    pack->_bytes = std::move(bytes);
    const std::string& all = pack->_bytes;
    Header header;
    if (all.size() < sizeof header) throw std::invalid_argument("no pack");
    std::memcpy(&header, all.data(), sizeof header);
    if (std::string_view(header.mark, 8) != MARK || all.size() - sizeof header < header.indexSize) throw std::invalid_argument("no pack");

    const std::size_t start = sizeof header + header.indexSize;
    const Data index = ParseJson(std::string_view(all).substr(sizeof header, header.indexSize));
    for (auto& [path, place] : index.As<Data::Table>()) {
        const auto& numbers = place.As<Data::List>();
        const auto from = Fit<std::size_t>(numbers.at(0).As<std::int64_t>()), size = Fit<std::size_t>(numbers.at(1).As<std::int64_t>());
        if (from > all.size() - start || size > all.size() - start - from) throw std::invalid_argument("pack is cut off at " + path);
        pack->_index[path] = {start + from, size};
        pack->_byName.emplace(endOf(path, '/'), path);
    }
    return pack;
}

std::string Pack::Write(const Files& files) {
    Data::Table index;
    std::string content;
    for (auto& [path, bytes] : files) {
        index.push_back({path, Data::List{std::int64_t(content.size()), std::int64_t(bytes.size())}});
        content += bytes;
    }
    const std::string text = ToJson(index);
    Header header;
    std::memcpy(header.mark, MARK.data(), 8);
    header.indexSize = std::uint32_t(text.size());
    return std::string(reinterpret_cast<const char*>(&header), sizeof header) + text + content;
}

std::vector<std::string> Pack::Names() const {
    std::vector<std::string> names;
    for (auto& [path, place] : _index) names.push_back(path);
    return names;
}

std::optional<std::string_view> Pack::File(std::string_view path) const {
    const auto found = _index.find(path);
    if (found == _index.end()) return {};
    return std::string_view(_bytes).substr(found->second.start, found->second.size);
}

// ---- Assets --------------------------------------------------------------------------------------------------------

std::optional<std::string> Pack::find(std::string_view name, std::string_view ending) const {
    const std::string path = std::string(name) + "." + std::string(ending);
    if (_index.contains(path)) return path;
    const auto found = _byName.find(path);
    return found == _byName.end() ? std::nullopt : std::optional(found->second);
}

std::shared_ptr<Asset> Pack::Load(std::string_view name, std::string_view type) {
    const auto key = std::pair(std::string(name), std::string(type));
    if (const auto found = _loaded.find(key); found != _loaded.end()) return found->second;
    if (auto made = make(name, type)) return _loaded[key] = made;
    for (auto& pack : _needed)
        if (auto found = pack->Load(name, type)) return found;
    return {};
}

std::shared_ptr<Asset> Pack::make(std::string_view name, std::string_view type) {
    const AssetKind* kind = FindAssetKind(type);
    if (!kind) return {};
    for (auto ending : kind->endings) {
        const auto path = find(name, ending);
        if (!path) continue;
        const std::string stem = path->substr(0, path->size() - ending.size() - 1);
        const auto beside = [&](std::string_view other) -> std::optional<std::string> {
            const auto file = File(stem + "." + std::string(other));
            return file ? std::optional<std::string>(*file) : std::nullopt;
        };
        struct Making {
            Pack* outer;
            explicit Making(Pack* pack) : outer(std::exchange(making, pack)) {}
            ~Making() { making = outer; }
        } guard(this);
        auto asset = kind->read({std::string(endOf(stem, '/')), std::string(*File(*path)), beside});
        if (asset && asset->Name.empty()) asset->Name = endOf(stem, '/');
        return asset;
    }
    return {};
}

void Pack::Forget(std::string_view name) {
    std::erase_if(_loaded, [name](auto& each) { return each.first.first == name; });
}

}    // namespace engine
