// One table as the game reads it: `MasterData::Card[5]`, `for (auto card : MasterData::Card)`.
#pragma once

#include "client/master/MasterBase.h"

#include <vector>

namespace Qm {

const std::vector<std::int32_t>& KeysOf(MasterTable& table);    // in their order; none if it is not loaded
bool HasRow(MasterTable& table, std::int32_t id);

template <class T>
class MasterDataAccessor {
public:
    // There is a view for every id; ask it whether the row exists.
    T operator[](std::integral auto id) const { return T(std::int32_t(id)); }
    bool Exists(std::integral auto id) const { return HasRow(T::TABLE_OF, std::int32_t(id)); }
    bool IsLoaded() const { return T::TABLE_OF.Find(); }
    const std::vector<std::int32_t>& GetKeys() const { return KeysOf(T::TABLE_OF); }

    struct Iterator {
        using value_type = T;
        using difference_type = std::ptrdiff_t;

        const std::int32_t* id;
        T operator*() const { return T(*id); }
        Iterator& operator++() { ++id; return *this; }
        Iterator operator++(int) { return {id++}; }
        bool operator==(const Iterator&) const = default;
    };
    Iterator begin() const { return {GetKeys().data()}; }
    Iterator end() const { return {GetKeys().data() + GetKeys().size()}; }
};

}    // namespace Qm
