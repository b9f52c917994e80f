// A stored tree of objects, of which the game makes copies. It stands outside the world, and no hook runs in it. What is
// changed in it shows in later copies.
#pragma once

#include "engine/asset/Asset.h"
#include "engine/object/Object.h"

namespace engine {

class Blueprint : public Asset {
public:
    explicit Blueprint(Tree top) : _top(std::move(top)) {}

    Object& Top() const { return *_top; }

private:
    Tree _top;
};

inline Ref<Object> Spawn(const Blueprint& blueprint, Ref<Object> parent = {}) { return Spawn(blueprint.Top(), parent); }

// Data as LayoutFile.h makes it. What can't be read is logged and left out.
Tree MakeTree(const Data& layout);

}    // namespace engine
