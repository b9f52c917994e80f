/*
 * Turns a Draft and all that is below it into data, leaving out whatever has its default value
 * except the name. The settings and the marks for the packer aren't written.
 */
#include "engine/asset/Draft.h"

namespace engine {

Data Draft::ToData() const {
    Data::Table data{{"name", name}};
    if (!tag.empty()) data.push_back({"tag", tag});
    if (layer) data.push_back({"layer", std::int64_t(layer)});
    if (!active) data.push_back({"active", false});
    if (!place.empty()) data.push_back({"place", place});
    Data::List all;
    for (auto& part : parts) {
        Data::Table stored{{"is", part.is}};
        if (!part.with.empty()) stored.push_back({"with", part.with});
        all.push_back(std::move(stored));
    }
    if (!all.empty()) data.push_back({"parts", std::move(all)});
    // The list may have been moved from, and clear makes it empty for sure before the children go
    // in.
    all.clear();
    for (auto& child : below) all.push_back(child.ToData());
    if (!all.empty()) data.push_back({"below", std::move(all)});
    return data;
}

}    // namespace engine
