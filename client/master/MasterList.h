// What rows make of several columns at once. It belongs into the class of a row, behind its columns:
//
//     LIST(uint, GetProbs, Rarity1Prob(), Rarity2Prob())                            // probs[1]
//     LIST_BY(ROLE, bool, GetRoles, {ROLE::GK, RoleGk()}, {ROLE::CB, RoleCb()})     // roles[ROLE::CB]
//
// Each is made once for a row and then kept until all tables load anew. A replay with other tables has lists of its own.
#pragma once

#include "client/master/MasterBase.h"
#include "client/master/MasterDataContainer.h"

#include <optional>
#include <stdexcept>
#include <unordered_map>

#define LIST(TYPE, NAME, ...) KEPT(std::vector<TYPE>, NAME, __VA_ARGS__)
#define LIST_BY(KEY, TYPE, NAME, ...)            \
    using NAME##Map = ::Qm::MasterMap<KEY, TYPE>; \
    KEPT(NAME##Map, NAME, __VA_ARGS__)
#define KEPT(LIST_TYPE, NAME, ...)                                                 \
    const LIST_TYPE& NAME() const {                                                \
        static ::Qm::KeptByRow<LIST_TYPE> kept;                                    \
        return kept.Of(Id(), [this] { return LIST_TYPE{__VA_ARGS__}; }, Exists());  \
    }

namespace Qm {

// Few values by key, in the order in which they are listed.
template <class K, class V>
class MasterMap {
public:
    MasterMap(std::initializer_list<std::pair<K, V>> values) : _values(values) {}

    V operator[](K key) const {                            // an error if there is no such key
        for (auto& [each, value] : _values) if (each == key) return value;
        throw std::out_of_range("there is no value for " + std::to_string(int(key)));
    }
    auto begin() const { return _values.begin(); }
    auto end() const { return _values.end(); }
    std::size_t size() const { return _values.size(); }

private:
    std::vector<std::pair<K, V>> _values;
};

template <class T>
class KeptByRow {
public:
    // What a missing row gives is made anew each time: its table may still be on its way.
    const T& Of(std::int32_t id, const auto& make, bool isThere = true) {
        if (std::exchange(_clears, MasterDataContainer::Clears()) != MasterDataContainer::Clears()) _lists.clear(), _replayed.clear();
        const std::uint32_t replay = MasterDataContainer::Replay();
        if (replay && std::exchange(_replay, replay) != replay) _replayed.clear();
        auto& [list, isKept] = (replay ? _replayed : _lists)[id];
        if (!isKept) {
            list = make();
            isKept = isThere;
        }
        return *list;
    }

private:
    struct List {
        std::optional<T> list;
        bool isKept = false;
    };
    std::unordered_map<std::int32_t, List> _lists, _replayed;      // by row; the second ones of the last replay
    std::uint32_t _clears = 0, _replay = 0;
};

}    // namespace Qm
