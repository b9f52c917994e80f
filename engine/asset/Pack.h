// Many stored files in one: a bundle that the game downloads, or what comes with it.
//
//     const auto pack = Pack::Open(file);
//     const auto sprite = pack->Load<Sprite>("menu/home");
#pragma once

#include "engine/asset/Asset.h"

#include <map>
#include <vector>

namespace engine {

class Pack : public std::enable_shared_from_this<Pack> {
public:
    using Files = std::map<std::string, std::string, std::less<>>;    // by path with its ending

    static std::shared_ptr<Pack> Open(const std::string& path);       // a damaged one is an error
    static std::shared_ptr<Pack> Read(std::string bytes);
    static std::string Write(const Files& files);

    // The same asset as long as the pack is there, with whatever was changed in it. None if there is no such file. It is
    // found by its path without ending, or by its name alone.
    template <class T> std::shared_ptr<T> Load(std::string_view name) { return std::dynamic_pointer_cast<T>(Load(name, NameOf<T>())); }
    std::shared_ptr<Asset> Load(std::string_view name, std::string_view type);

    bool Has(std::string_view path) const { return _index.contains(path); }
    std::vector<std::string> Names() const;                            // with their endings, in order
    std::optional<std::string_view> File(std::string_view path) const;
    void Forget(std::string_view name);                                // the next load makes it anew

    // Where assets that its own name but don't hold are looked for, before the built-in pack.
    void SetNeeded(std::vector<std::shared_ptr<Pack>> packs) { _needed = std::move(packs); }

private:
    struct Place { std::size_t start, size; };

    std::optional<std::string> find(std::string_view name, std::string_view ending) const;
    std::shared_ptr<Asset> make(std::string_view name, std::string_view type);

    std::string _bytes;
    std::map<std::string, Place, std::less<>> _index;
    std::map<std::string, std::string, std::less<>> _byName;           // "home.png" to "menu/home.png"
    std::map<std::pair<std::string, std::string>, std::shared_ptr<Asset>> _loaded;
    std::vector<std::shared_ptr<Pack>> _needed;
};

}    // namespace engine
