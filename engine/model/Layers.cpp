/*
 * Looks a layer's number up by its exact name, case included; callers must catch the -1 of unknown
 * names before LayerBit, which would make it bit 31.
 */
#include "engine/model/Layers.h"

#include <utility>

namespace engine {

int FindLayer(std::string_view name) {
    constexpr std::pair<std::string_view, int> LAYERS[]{{"Default", 0}, {"UI", 5}, {"Ex1", 8}, {"Ex3", 10}, {"Sub1", 11},
                                                        {"Sub2", 12}, {"Sub3", 13}, {"Sub4", 14}, {"Sub5", 15}};
    for (const auto& [known, layer] : LAYERS)
        if (known == name) return layer;
    return -1;
}

}    // namespace engine
