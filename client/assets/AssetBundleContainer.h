// The bundles of one screen. What it loads through this stays in memory as long as the screen, so that many assets of one
// bundle open it once:
//
//     const auto icon = co_await _bundles.Load<Sprite>("qm/menu/academy", "icon_1");
#pragma once

#include "client/assets/AsBundleManager.h"
#include "client/assets/Assets.h"

namespace Qm {

class AssetBundleContainer {
    std::set<std::string> m_loadedAssetBundlePathes;

public:
    AssetBundleContainer() = default;
    AssetBundleContainer(const AssetBundleContainer&) = delete;
    ~AssetBundleContainer() { UnloadAllAssetBundles(); }

    template <class T> Answer<std::shared_ptr<T>> Load(std::string bundle, std::string asset) {
        if (m_loadedAssetBundlePathes.insert(bundle).second) AsBundleManager::LoadBundleAsync(bundle);
        return Assets::Load<T>(std::move(bundle), std::move(asset));
    }
    void UnloadAllAssetBundles() {
        for (auto& bundle : std::exchange(m_loadedAssetBundlePathes, {})) AsBundleManager::UnloadAssetBundle(bundle);
    }
};

}    // namespace Qm
