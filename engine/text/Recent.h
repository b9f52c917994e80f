#pragma once

#include <unordered_map>

namespace engine {

// Keeps what is costly to make. Each time it's full, all goes that nobody asked for since it was full the last time.
template <class Key, class Value, class Hash = std::hash<Key>>
class Recent {
public:
    explicit Recent(std::size_t most) : _most(most) {}

    template <class Make>
    const Value& Get(const Key& key, Make make) {
        if (const auto found = _young.find(key); found != _young.end()) return found->second;
        if (_young.size() >= _most) _old = std::exchange(_young, {});
        if (auto found = _old.extract(key)) return _young.insert(std::move(found)).position->second;
        return _young.emplace(key, make()).first->second;
    }

private:
    std::size_t _most;
    std::unordered_map<Key, Value, Hash> _young, _old;
};

}    // namespace engine
