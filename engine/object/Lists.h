// Lists that change while they are walked.
#pragma once

#include <algorithm>
#include <memory>
#include <vector>

namespace engine {

// Hooks may add and remove whatever they like, so lists are walked on a copy. Memory stays until the frame ends.
template <class T>
std::vector<T*> Pointers(const std::vector<std::unique_ptr<T>>& list) {
    std::vector<T*> all(list.size());
    std::ranges::transform(list, all.begin(), [](auto& item) { return item.get(); });
    return all;
}

template <class T>
std::unique_ptr<T> TakeOut(std::vector<std::unique_ptr<T>>& list, const T* item) {
    const auto found = std::ranges::find(list, item, [](auto& each) { return each.get(); });
    auto taken = std::move(*found);
    list.erase(found);
    return taken;
}

// For lists of things that end without a word: drops those first, before the list may grow.
void AddToLiving(auto& list, auto item, auto isGone) {
    if (list.size() == list.capacity()) std::erase_if(list, isGone);
    list.push_back(std::move(item));
}

}    // namespace engine
