/*
 * Wraps the counted use of bundles in coroutines: ask for the bundle, wait, take the result, let
 * go. Use releases the bundle when the coroutine ends, by whatever way, so each request is matched
 * by one release.
 */
#include "client/assets/Assets.h"

#include "client/assets/AsBundleManager.h"
#include "engine/scene/Scene.h"

namespace Qm::Assets {

namespace {

// Lets go of a bundle also when the load is cut off.
struct Use {
    std::string bundle;
    explicit Use(std::string name) : bundle(std::move(name)) {}
    Use(const Use&) = delete;
    ~Use() { AsBundleManager::UnloadAssetBundle(bundle); }
};

}    // namespace

Answer<std::shared_ptr<Asset>> LoadAsset(std::string bundle, std::string asset, std::string_view type, bool canSkip) {
    if (bundle.empty()) {
        const AssetLoad load({}, asset, type);
        co_await Until([load] { return load.IsDone(); });
        co_return load.Get();
    }
    const auto operation = AsBundleManager::LoadAssetAsync(bundle, asset, type, canSkip);
    const Use use(bundle);
    // The copy in the lambda keeps the operation alive while it is waited for.
    co_await Until([operation] { return operation->IsDone(); });
    co_return operation->GetAsset<Asset>();
}

Answer<bool> LoadLevel(std::string bundle, std::string scene) {
    const auto operation = AsBundleManager::LoadBundleAsync(bundle);
    const Use use(bundle);
    co_await Until([operation] { return operation->IsDone(); });
    // The bundle is still held here, because use lives until the scene has been loaded.
    co_await Scene::Load(scene);
    co_return Scene::IsLoaded(scene);
}

void ShowProgress(bool on) { AssetBundles::AssetBundleManager::SetEnableDonwloadingProgress(on); }

}    // namespace Qm::Assets
