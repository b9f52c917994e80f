/*
 * Keeps shared items by name in a vector and searches it from the front, so a lookup takes longer
 * the more there are, but a walk follows the order in which the names first came.
 */
#pragma once

#include <algorithm>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Tonvi {

// What was loaded under a name, in its order: `for (auto& [name, label] : labels)`.
template <class T>
class Registry {
public:
    struct Entry {
        std::string name;
        std::shared_ptr<T> item;
    };

    std::shared_ptr<T> Find(std::string_view name) const {
        const auto found = std::ranges::find(_entries, name, &Entry::name);
        return found == _entries.end() ? nullptr : found->item;
    }
    // A known name keeps its place and gets the new item. Whoever still holds the old pointer
    // keeps the old item, so a record that others share has to be changed in place instead.
    void Set(std::string_view name, std::shared_ptr<T> item) {
        const auto found = std::ranges::find(_entries, name, &Entry::name);
        if (found != _entries.end()) found->item = std::move(item);
        else _entries.push_back({std::string(name), std::move(item)});
    }
    void Erase(std::string_view name) { std::erase_if(_entries, [=](auto& entry) { return entry.name == name; }); }
    void Clear() { _entries.clear(); }

    auto begin() const { return _entries.begin(); }
    auto end() const { return _entries.end(); }
    int Size() const { return int(_entries.size()); }
    std::vector<std::string> Names() const {
        std::vector<std::string> names;
        for (auto& entry : _entries) names.push_back(entry.name);
        return names;
    }

private:
    std::vector<Entry> _entries;
};

}    // namespace Tonvi
