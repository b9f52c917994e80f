// The game's way to its bundles: starts the loader anew at each start of the client, and asks the player when a download
// fails.
#pragma once

#include "client/assets/AssetBundleManager.h"
#include "client/framework/scene/SingletonBehaviour.h"

#include <set>

namespace Qm {

class AsBundleManager : public SingletonBehaviour<AsBundleManager> {
    COMPONENT(AsBundleManager, Component)

public:
    using Operation = std::shared_ptr<AssetBundles::LoadOperation>;

    // At start-up, in this order. StartUp does nothing while one runs.
    void SetAssetBundleURL(std::string url) { _baseUrl = std::move(url); }
    void SetBundleBuildNo(std::uint32_t number) { _bundleBuildNo = number; }
    void StartUp();
    bool IsExec() const { return _state == State::Exec; }
    bool IsDone() const { return _state == State::Done; }

    // Each is followed by one UnloadAssetBundle. With canThrough a bundle that fails is skipped without a word.
    static Operation LoadAssetAsync(const std::string& bundle, const std::string& asset, std::string_view type, bool canThrough = false);
    static Operation LoadBundleAsync(const std::string& bundle);
    static void UnloadAssetBundle(const std::string& bundle);
    static bool NeedDownload();

private:
    enum class State { None = 0, Exec = 1, Done = 2 };
    using Answer = std::function<void(AssetBundles::ErrorAction)>;

    State _state = State::None;
    std::string _baseUrl;
    std::uint32_t _bundleBuildNo = 0;
    std::set<std::string> _through;                    // bundles that may be skipped
    std::vector<Answer> _failed;                       // downloads that wait for the player's answer
    bool _errorLock = false;                           // the player has chosen to leave: nothing more is asked

    void OnCreated() override { SetupUniqueComponent(); }

    Routine startUp();
    engine::Answer<std::optional<AssetBundles::AssetBundleManager::BundleVer>> loadVersions();
    void onDownloadError(std::string bundle, Answer answer);
    Routine askAtStart(Answer answer);
    Routine askInGame(Answer answer);
    Routine waitForOtherDialog();
};

}    // namespace Qm
