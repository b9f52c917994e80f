// The body of a screen: what its scene already holds below the root, or else a copy of what its bundle offers.
//
//     if (_base = co_await Qm::ScreenBody<DMTopBaseObj>(_root, BUNDLE_PATH, "DMTopBaseObj")) _base->Setup();
#pragma once

#include "client/assets/Assets.h"

namespace Qm {

template <class T>
Answer<Ref<T>> ScreenBody(Ref<Object> root, std::string bundle, std::string asset) {
    if (const auto body = root->GetFirstBelow<T>(Among::ALL)) co_return body;
    const auto blueprint = co_await Assets::LoadBlueprint(std::move(bundle), std::move(asset));
    if (!blueprint || !root) co_return {};
    co_return Spawn(*blueprint, root)->template Get<T>();
}

}    // namespace Qm
