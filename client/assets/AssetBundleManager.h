// Bundles in memory: downloads them with all that they need, counts who uses them, and lets them go with the last one.
// Whoever loads from a bundle lets go of it once: see Assets.h, which does both. Each start of the client makes a new
// manager, and everything that the old one had loaded or under way goes with it.
#pragma once

#include "client/Client.h"
#include "engine/asset/AssetLoad.h"
#include "engine/asset/Hash128.h"

#include <map>

namespace engine {
class BundleManifest;
class BundleRequest;
}    // namespace engine

namespace AssetBundles {

// What to do about a download that has failed for good. Entry: it stays failed. Through: as if it had never been asked for.
enum class ErrorAction { None = 0, Retry = 1, Entry = 2, Through = 3 };

// Shows the progress of downloads: one batch at a time, each download of it at a place of its own.
class IAssetLoadHandler {
public:
    virtual ~IAssetLoadHandler() = default;
    virtual bool CanRequest() = 0;
    virtual void BeginRequest(int count) = 0;
    virtual void OnRemove() = 0;
    virtual void OnClear(bool enable) = 0;
    virtual int GetNextIndex() = 0;
    virtual void OnProgress(int index, float progress) = 0;
};

// An asset on its way out of a bundle that may still be on its way, too.
class LoadOperation {
public:
    bool IsDone() const { return _done; }
    template <class T> std::shared_ptr<T> GetAsset() const { return std::dynamic_pointer_cast<T>(_load.Get()); }    // may be none
    const std::string& GetErrorString() const { return _error; }

private:
    friend class AssetBundleManager;

    std::string _bundle, _asset, _error;               // without an asset the bundle is all that's wanted
    std::string_view _type;
    AssetLoad _load;
    bool _hasBegun = false, _done = false;
};

class AssetBundleManager : public Component {
    COMPONENT(AssetBundleManager, Component)

public:
    // Versions by the names of bundles. With them the version stands in the address, without them the manifest's hash tells
    // one state of a bundle from the next.
    using BundleVer = std::map<std::string, int>;
    using AskAboutError = Callback<std::string, std::function<void(ErrorAction)>>;

    static Ref<AssetBundleManager> Instance() { return _instance; }
    static Ref<AssetBundleManager> Create(std::string baseUrl, std::optional<BundleVer> versions, AskAboutError onError);

    Routine LoadManifests();                           // before anything else
    void SetVariants(std::vector<std::string> variants);    // of languages, the preferred one first

    std::shared_ptr<LoadOperation> LoadAssetAsync(const std::string& bundle, const std::string& asset, std::string_view type);
    std::shared_ptr<LoadOperation> LoadBundleAsync(const std::string& bundle) { return LoadAssetAsync(bundle, "", ""); }
    void UnloadAssetBundle(const std::string& bundle);

    bool NeedDownload() const;                         // something is under way that was not in the cache
    bool ContainsAssetBundle(const std::string& bundle) const;    // the server has it
    bool ContainsLoadedAssetBundle(const std::string& bundle) const { return _loaded.contains(bundle); }
    std::shared_ptr<Pack> GetLoadedAssetBundle(const std::string& bundle) const;    // none if it isn't in memory
    bool IsCached(const std::string& bundle) const;

    // The display outlives a manager. While it's switched off, downloads that begin are not shown in it.
    static void SetLoadHandler(IAssetLoadHandler* handler) { _display = handler; }
    static void SetEnableDonwloadingProgress(bool enable);

private:
    struct Download {
        std::string url;
        std::optional<Hash128> version;                // none: past the cache, as for manifests
        std::unique_ptr<BundleRequest> request;
        int users = 1;
        int retries = 3;
        bool wasCached = false;
        bool isAsking = false;
        ErrorAction answer = ErrorAction::None;        // followed in the next frame
        int shownAt = -1;                              // its place in the display
    };
    struct Loaded {
        std::shared_ptr<Pack> bundle;
        int users;
    };
    // Static tables have a tree of their own on the server.
    struct Tree {
        std::string url;
        std::shared_ptr<BundleManifest> manifest;
    };

    void OnUpdate() override;
    void OnDestroyed() override;                       // nobody waits for what will never come

    static bool isMaster(const std::string& bundle) { return bundle.starts_with("qm/masterdata"); }
    const Tree& treeOf(const std::string& bundle) const { return isMaster(bundle) ? _masterTree : _mainTree; }
    static bool isShown() { return _display && _showsProgress; }

    std::string remap(const std::string& bundle) const;
    std::string urlOf(const std::string& folder, const std::string& bundle) const;
    Hash128 versionOf(const std::string& bundle) const;
    bool request(const std::string& bundle, std::string url, std::optional<Hash128> version);
    static void begin(Download& download);
    void requestWithNeeds(const std::string& bundle);
    bool stepDownload(const std::string& name, Download& download);
    bool handleError(const std::string& name, Download& download);
    void onAnswer(const std::string& name, ErrorAction answer);
    bool stepOperation(LoadOperation& operation);
    bool findBundle(const std::string& name, std::shared_ptr<Pack>& bundle, std::string& error) const;
    bool release(const std::string& bundle);

    Tree _mainTree, _masterTree;
    std::optional<BundleVer> _versions;
    AskAboutError _askAboutError;
    std::map<std::string, std::string> _variantOf;     // "qm/texts" to "qm/texts.jpn"
    std::map<std::string, Download> _downloads;
    std::map<std::string, Loaded> _loaded;
    std::map<std::string, std::vector<std::string>> _needs;    // of what was asked for
    std::map<std::string, std::string> _errors;        // of what failed for good
    std::vector<std::weak_ptr<LoadOperation>> _operations;    // each ends with the last one who waits for it

    static inline Ref<AssetBundleManager> _instance;
    static inline IAssetLoadHandler* _display = nullptr;
    static inline bool _showsProgress = false;
};

}    // namespace AssetBundles
