/*
 * Loads bundles a few at a time and shares each load among all who ask for it. A MountPoint finds
 * or adds a Mount in a common list, the runner's OnUpdate steps that list to begin loads and pick
 * up finished ones, and coroutines wait until their points are completed. The list lives as long
 * as a MountPoint or a UseFileIO holds it; when it goes, so do the mounts that nobody else holds,
 * and they unload their bundles.
 */
#include "client/model3d/mount/MountMan.h"

#include "client/assets/AsBundleManager.h"
#include "client/framework/StartingOver.h"
#include "client/model3d/mount/ResidentResourceMan.h"
#include "engine/asset/Bundles.h"

namespace mount_man {

using Qm::AsBundleManager;

struct Mount {
    std::string bundle;
    Priority priority{};
    std::shared_ptr<AssetBundles::LoadOperation> operation;    // none while it waits for its turn
    std::shared_ptr<Pack> pack;
    bool isDone = false, isForgotten = false;

    // Only what was loaded through the manager is unloaded. A pack found by hand has no operation,
    // and a forgotten one went with its loader.
    ~Mount() { if (operation && !isForgotten) AsBundleManager::UnloadAssetBundle(bundle); }

    void Begin() {
        const auto loader = AssetBundles::AssetBundleManager::Instance();
        if (loader && loader->ContainsAssetBundle(bundle)) {
            operation = AsBundleManager::LoadBundleAsync(bundle);
            // A load that is finished already is completed at once and so takes none of the
            // places.
            return Step();
        }
        pack = Bundles::Find(bundle);                  // one that was put into use by hand
        isDone = true;
    }
    void Step() {
        if (isDone || !operation->IsDone()) return;
        if (const auto loader = AssetBundles::AssetBundleManager::Instance()) pack = loader->GetLoadedAssetBundle(bundle);
        // Done without a pack means that there is none to be had; whoever waits goes on all the
        // same.
        isDone = true;
    }
};

namespace {

struct Mounts {
    std::vector<std::shared_ptr<Mount>> all;       // in the order in which they were asked for

    std::shared_ptr<Mount> Find(const std::string& bundle, Priority priority) {
        // One that ended without a pack doesn't count, so asking again tries again.
        const auto found = std::ranges::find_if(all, [&](auto& each) { return each->bundle == bundle && !(each->isDone && !each->pack); });
        if (found != all.end()) {
            (*found)->priority = std::min((*found)->priority, priority);
            return *found;
        }
        return all.emplace_back(std::make_shared<Mount>(Mount{bundle, priority}));
    }

    void Step() {
        constexpr int MOST_AT_ONCE = 4;
        int loading = 0;
        Priority urgent = Priority::BelowNormal;
        for (auto& mount : all) {
            if (mount->operation) mount->Step();
            if (mount->isDone) continue;
            loading += mount->operation != nullptr;
            urgent = std::min(urgent, mount->priority);
        }
        for (std::size_t i = 0; i < all.size() && loading < MOST_AT_ONCE; ++i) {
            const auto mount = all[i];
            // Less urgent ones wait even while places are free: with two High and one Normal, the
            // Normal one begins only after both others are done.
            if (mount->isDone || mount->operation || mount->priority > urgent) continue;
            mount->Begin();
            loading += !mount->isDone;
        }
        // Drops failed ones, and waiting ones that only this list still holds. Loads under way and
        // loaded packs stay.
        std::erase_if(all, [](auto& each) { return each->isDone ? !each->pack : !each->operation && each.use_count() == 1; });
    }

    void Forget() {
        // Marking them done lets the coroutines that wait for them go on.
        for (auto& mount : std::exchange(all, {})) mount->isForgotten = mount->isDone = true;
    }
};

std::weak_ptr<Mounts> current;

std::shared_ptr<Mounts> mounts() {
    auto all = current.lock();
    if (!all) current = all = std::make_shared<Mounts>();
    // Without the runner nobody would step the list.
    MountMan::Runner();
    return all;
}

class MountManComponent : public Component {
    COMPONENT(MountManComponent, Component)

    void OnUpdate() override { if (const auto all = current.lock()) all->Step(); }
};
STORED(MountManComponent)

// The new start has another loader, and the old one's bundles have gone with it.
[[maybe_unused]] const bool JOINED = Qm::StartingOver::Join(Qm::StartingOver::SHOWN, [] {
    if (const auto all = current.lock()) all->Forget();
    resident_man::ResidentResourceMan::Reset();
});

}    // namespace

// _use is declared first and so is set first. It keeps the list alive, so the second call of
// mounts() gets the same one.
MountPoint::MountPoint(const std::string& bundle, Priority priority) : _use(mounts()), _mount(mounts()->Find(bundle, priority)) {}

bool MountPoint::IsCompleted() const { return !_mount || _mount->isDone; }

std::shared_ptr<Pack> MountPoint::Bundle() const { return _mount && _mount->isDone ? _mount->pack : nullptr; }

UseFileIO UseFiles() { return mounts(); }

namespace MountMan {

Answer<std::shared_ptr<Asset>> LoadAsset(std::string bundle, std::string asset, std::string_view type, Priority priority) {
    if (bundle.empty() || asset.empty()) co_return nullptr;
    if (const auto found = resident_man::ResidentResourceMan::GetResource(asset)) co_return found;
    // Held to the end of the coroutine, so the bundle stays while the asset is read from it.
    const MountPoint point(bundle, priority);
    co_await WaitFor({point});
    if (!point.Bundle()) co_return nullptr;
    const AssetLoad load(point.Bundle(), asset, type);
    co_await Until([load] { return load.IsDone(); });
    resident_man::ResidentResourceMan::RegisterResource(asset, load.Get());
    co_return load.Get();
}

Routine WaitFor(std::vector<MountPoint> points) {
    co_await Until([points] { return std::ranges::all_of(points, &MountPoint::IsCompleted); });
}

void ClearCache() {
    if (const auto all = current.lock()) std::erase_if(all->all, [](auto& each) { return each.use_count() == 1; });
}

Ref<Component> Runner() {
    static Ref<MountManComponent> runner;
    if (runner) return runner;
    const auto object = NewObject("mountman");
    runner = object->Add<MountManComponent>();
    KeepOverScenes(object);
    return runner;
}

}    // namespace MountMan

}    // namespace mount_man
