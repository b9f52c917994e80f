#pragma once

#include <memory>
#include <string_view>
#include <vector>

namespace Tonvi {

// Things with a name, in the order in which they came.
template <class T>
class Registry {
public:
    using Item = std::shared_ptr<T>;

    Item Find(std::string_view name) const {
        for (auto& item : _items) if (NameOf(*item) == name) return item;
        return {};
    }
};

}    // namespace Tonvi
