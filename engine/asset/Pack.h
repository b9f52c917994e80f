// Many stored files in one: a bundle that the game downloads, or what comes with it.
//
//     const auto pack = Pack::Open(file);
//     const auto sprite = pack->Load<Sprite>("menu/home");
#pragma once

#include "engine/asset/Asset.h"

#include <map>
#include <vector>

namespace engine {

class Pack {
public:
    using Files = std::map<std::string, std::string, std::less<>>;    // by path with its ending

    static std::shared_ptr<Pack> Open(const std::string& path);       // a damaged one is an error; from any thread
    static std::shared_ptr<Pack> Read(std::string bytes);
    static std::string Write(const Files& files, const std::string& name = "", const std::vector<std::string>& needs = {});

    // The same asset as long as the pack is there, with whatever was changed in it. None if there is no such file. It is
    // found by its path or by its name alone, each with or without the ending.
    template <class T> std::shared_ptr<T> Load(std::string_view name) { return std::dynamic_pointer_cast<T>(Load(name, NameOf<T>())); }
    std::shared_ptr<Asset> Load(std::string_view name, std::string_view type);

    const std::string& Name() const { return _name; }
    const std::vector<std::string>& Needs() const { return _needs; }   // bundles whose assets its own ones name
    std::vector<std::string> AssetNames() const;                       // by path without ending, in order
    std::vector<std::string> Paths() const;                            // of all files, with their endings
    std::optional<std::string_view> File(std::string_view path) const; // with its ending
    void Forget(std::string_view name);                                // the next load makes it anew

    // The pack whose assets are being made right now: names in them are looked up there first.
    static Pack* Current() { return current; }

private:
    struct Place { std::size_t start, size; };

    std::optional<std::string> find(std::string_view name, std::string_view ending) const;
    std::shared_ptr<Asset> make(std::string_view name, std::string_view type);

    static inline Pack* current = nullptr;

    std::string _bytes, _name;
    std::vector<std::string> _needs;
    std::map<std::string, Place, std::less<>> _index;
    std::map<std::string, std::string, std::less<>> _byName;           // "home.png" to "menu/home.png"
    std::map<std::pair<std::string, std::string>, std::shared_ptr<Asset>> _loaded;
};

}    // namespace engine
