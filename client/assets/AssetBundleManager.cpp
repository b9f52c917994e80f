/*
 * Downloads bundles together with those they need, counts their users and keeps them loaded until
 * the last user lets go. Create comes first, then LoadManifests, then SetVariants. After that
 * LoadAssetAsync enters bundles in _downloads, and OnUpdate moves them to _loaded when they arrive
 * and finishes the operations that wait for them. A bundle that fails is retried and then stays in
 * _downloads while the callback given to Create finds an answer. Bundles given up with an error
 * are noted in _errors, where findBundle looks before anything else.
 */
#include "client/assets/AssetBundleManager.h"

#include "engine/asset/BundleCache.h"
#include "engine/asset/BundleManifest.h"
#include "engine/asset/BundleRequest.h"
#include "engine/asset/Bundles.h"
#include "engine/object/Log.h"

namespace AssetBundles {

STORED(AssetBundleManager)

constexpr char PLATFORM[] = "Android";                 // the folder of this platform's bundles
// Its tree has the same layout as the main one but a manifest of its own.
constexpr char MASTER[] = "Android_Master";

// Replaces the loader there was, with all its downloads and loaded bundles. The base address must
// end with a slash, because the folder's name is simply appended.
Ref<AssetBundleManager> AssetBundleManager::Create(std::string baseUrl, std::optional<BundleVer> versions, AskAboutError onError) {
    if (_instance) DestroyNow(_instance->Owner());
    _instance = NewObject("AssetBundleManager")->Add<AssetBundleManager>();
    _instance->_mainTree.url = baseUrl + PLATFORM + "/";
    _instance->_masterTree.url = baseUrl + MASTER + "/";
    _instance->_versions = std::move(versions);
    _instance->_askAboutError = std::move(onError);
    if (isShown()) _display->OnClear(true);
    return _instance;
}

void AssetBundleManager::OnDestroyed() {
    // Nobody steps these operations any more, so they are marked as done. Otherwise a routine that
    // waits for one would wait forever.
    for (auto& each : _operations) if (const auto operation = each.lock()) operation->_done = true;
}

void AssetBundleManager::SetEnableDonwloadingProgress(bool enable) {
    if (!_display) return;
    _showsProgress = enable;
    _display->OnClear(enable);
}

// ---- What the server has -------------------------------------------------------------------------------------------

Routine AssetBundleManager::LoadManifests() {
    // The bundle with a tree's manifest has the name of its folder. It is requested without a
    // version, so it does not count as cached and is fetched anew.
    for (auto& [name, tree] : {std::pair(PLATFORM, &_mainTree), std::pair(MASTER, &_masterTree)}) {
        request(name, urlOf(tree->url, name), std::nullopt);
        std::shared_ptr<Pack> bundle;
        std::string error;
        // The name is copied into the lambda, while the bundle and the error are filled in by
        // reference. They live in this routine, which lasts as long as the wait.
        co_await Until([&, name = std::string(name)] { return findBundle(name, bundle, error); });
        // There is no bundle if the download was given up. The tree then has no manifest, and
        // requests for its bundles end without one.
        if (bundle) tree->manifest = bundle->Load<BundleManifest>("AssetBundleManifest");
        // Taken out directly and not by way of release, since nobody but this routine uses it.
        _loaded.erase(name);
    }
}

void AssetBundleManager::SetVariants(std::vector<std::string> variants) {
    _variantOf.clear();
    for (auto* tree : {&_mainTree, &_masterTree}) {
        if (!tree->manifest) continue;
        // With the variants jpn and eng, in this order, eng is entered first and jpn overwrites
        // it. A bundle x.jpn is entered under x, and one that exists only as x.eng keeps that
        // entry.
        for (auto variant = variants.rbegin(); variant != variants.rend(); ++variant)    // preferred ones come last and stay
            for (auto& name : tree->manifest->NamesWithVariant())
                if (name.ends_with("." + *variant)) _variantOf[name.substr(0, name.find('.'))] = name;
    }
}

// Cuts off a variant before it looks, so x and x.eng both become x.jpn if that is the one chosen.
// A name without variants comes back unchanged.
std::string AssetBundleManager::remap(const std::string& bundle) const {
    const auto found = _variantOf.find(bundle.substr(0, bundle.find('.')));
    return found == _variantOf.end() ? bundle : found->second;
}

std::string AssetBundleManager::urlOf(const std::string& folder, const std::string& bundle) const {
    // A listed bundle x of version 7 is fetched as x_v7. One that is not in the list keeps its
    // plain name.
    const bool isListed = _versions && _versions->contains(bundle);
    return folder + bundle + (isListed ? "_v" + std::to_string(_versions->at(bundle)) : "");
}

Hash128 AssetBundleManager::versionOf(const std::string& bundle) const {
    const auto& manifest = treeOf(bundle).manifest;
    // With a list of versions the address already tells them apart, so the hash stays empty.
    // Without one the manifest's hash does it.
    return _versions || !manifest ? Hash128() : manifest->Hash(bundle);
}

bool AssetBundleManager::ContainsAssetBundle(const std::string& bundle) const {
    const auto& manifest = treeOf(bundle).manifest;
    return manifest && manifest->Hash(bundle);
}

std::shared_ptr<Pack> AssetBundleManager::GetLoadedAssetBundle(const std::string& bundle) const {
    const auto loaded = _loaded.find(remap(bundle));
    return loaded == _loaded.end() ? nullptr : loaded->second.bundle;
}

bool AssetBundleManager::IsCached(const std::string& bundle) const {
    return BundleCache::Has(urlOf(treeOf(bundle).url, bundle), versionOf(bundle));
}

bool AssetBundleManager::NeedDownload() const {
    // Looks only at what is under way now. wasCached was noted at the request and does not change
    // when the bundle arrives.
    return std::ranges::any_of(_downloads, [](auto& each) { return !each.second.wasCached; });
}

// ---- Asking and letting go -----------------------------------------------------------------------------------------

std::shared_ptr<LoadOperation> AssetBundleManager::LoadAssetAsync(const std::string& bundle, const std::string& asset, std::string_view type) {
    auto operation = std::make_shared<LoadOperation>();
    operation->_bundle = remap(bundle);
    operation->_asset = asset;
    operation->_type = type;
    requestWithNeeds(operation->_bundle);
    // OnUpdate drops an operation that its caller no longer holds. The bundle's user remains
    // counted even then, until UnloadAssetBundle is called.
    _operations.push_back(operation);
    return operation;
}

void AssetBundleManager::requestWithNeeds(const std::string& bundle) {
    const Tree& tree = treeOf(bundle);
    // Nothing is requested then. The operation still ends, because findBundle finds neither a
    // download nor a bundle and calls it settled.
    if (!tree.manifest) {
        LogAs(Severity::WARNING, "Please initialize AssetBundleManifest by calling AssetBundleManager.Initialize()");
        return;
    }
    // Counts the downloads that the display takes in. If the bundle and two of its three needs are
    // new and not cached, and the third is loaded already, the display is told 3.
    int shown = request(bundle, urlOf(tree.url, bundle), versionOf(bundle));
    std::vector<std::string> needs;
    for (auto& name : tree.manifest->Needs(bundle)) needs.push_back(remap(name));
    for (auto& name : needs) shown += request(name, urlOf(treeOf(name).url, name), versionOf(name));
    // A second request for the same bundle keeps the list that is there. The needs have still been
    // counted again above, which matches their release at each unload.
    if (!needs.empty()) _needs.emplace(bundle, needs);
    if (shown > 0 && isShown()) _display->BeginRequest(shown);
}

// True if the display shows it.
bool AssetBundleManager::request(const std::string& bundle, std::string url, std::optional<Hash128> version) {
    // A bundle that is loaded or under way only gets one more user and is not fetched twice.
    if (const auto loaded = _loaded.find(bundle); loaded != _loaded.end()) return ++loaded->second.users, false;
    if (const auto underWay = _downloads.find(bundle); underWay != _downloads.end()) return ++underWay->second.users, false;

    Download& download = _downloads[bundle];
    download.url = std::move(url);
    download.version = version;
    // Looked up before the download begins, since that may itself fill the cache.
    download.wasCached = version && BundleCache::Has(download.url, *version);
    begin(download);
    if (download.wasCached || !isShown() || !_display->CanRequest()) return false;
    // Later progress is reported under this index. A download that is not shown keeps its initial
    // value, which the checks for shownAt tell apart.
    download.shownAt = _display->GetNextIndex();
    return true;
}

void AssetBundleManager::begin(Download& download) {
    // Also serves for retries: the new request takes the place of the failed one, while users and
    // the display's index stay.
    download.request = download.version ? std::make_unique<BundleRequest>(download.url, *download.version)
                                        : std::make_unique<BundleRequest>(download.url);
}

// Also of one that is still on its way. Without users it only goes into the cache.
void AssetBundleManager::UnloadAssetBundle(const std::string& name) {
    const std::string bundle = remap(name);
    const bool isGone = release(bundle);
    const auto needs = _needs.find(bundle);
    if (needs == _needs.end()) return;
    // Each unload gives back one user of each need, just as each request added one. The list
    // itself may only go with the bundle's last user, because the other users still have to
    // release their share.
    for (auto& need : needs->second) release(need);
    if (isGone) _needs.erase(needs);
}

bool AssetBundleManager::release(const std::string& bundle) {
    // The download is not stopped. With no users left, stepDownload drops it when it is done.
    if (const auto underWay = _downloads.find(bundle); underWay != _downloads.end()) return --underWay->second.users == 0;
    const auto loaded = _loaded.find(bundle);
    if (loaded == _loaded.end() || --loaded->second.users > 0) return false;
    _loaded.erase(loaded);
    return true;
}

// ---- Each frame ----------------------------------------------------------------------------------------------------

void AssetBundleManager::OnUpdate() {
    // Downloads come before operations, so an operation can see a bundle in the same frame in
    // which it arrives.
    for (auto each = _downloads.begin(); each != _downloads.end();) {
        auto& [name, download] = *each;
        const bool hasLeft = stepDownload(name, download);
        if (hasLeft && isShown() && download.shownAt >= 0) _display->OnRemove();
        each = hasLeft ? _downloads.erase(each) : std::next(each);
    }
    // Steps each operation on the way and removes those that are done or that nobody holds any
    // more.
    std::erase_if(_operations, [this](auto& each) {
        const auto operation = each.lock();
        return !operation || (operation->_done = stepOperation(*operation));
    });
}

// True once it has left the way, loaded or given up.
bool AssetBundleManager::stepDownload(const std::string& name, Download& download) {
    if (isShown() && download.shownAt >= 0) _display->OnProgress(download.shownAt, float(download.request->Progress()));
    if (!download.request->IsDone()) return false;
    // Checked before the result, so a failure of something that nobody wants any more is neither
    // retried nor asked about.
    if (download.users <= 0) return true;
    const auto bundle = download.request->Bundle();
    if (!bundle) return handleError(name, download);
    Bundles::Add(bundle);
    // Takes along the users who joined during the download, so that each of them can release the
    // bundle later.
    _loaded[name] = {bundle, download.users};
    return true;
}

// Called again in each frame as long as the failed request stays. Returns true when the download
// is given up, and false while it is retried or waits for an answer.
bool AssetBundleManager::handleError(const std::string& name, Download& download) {
    // A silent failure skips the retries and goes straight to the question. The count goes down
    // inside the log line, which shows the number before that.
    if (download.retries > 0 && !download.request->WasSilent()) {
        LogAs(Severity::WARNING, name + "のDownloadに失敗したのでリトライ(残" + std::to_string(download.retries--) + "回)");
        begin(download);
        return false;
    }
    if (!_askAboutError) {
        _errors[name] = name + " is not a valid asset bundle.";
        return true;
    }
    // The callback is called just once for each question. Later frames find isAsking set and go on
    // to the answer below.
    if (!std::exchange(download.isAsking, true)) {
        // The answer can come long after the question, when Create has replaced this loader. The
        // Ref notices that, and the answer is dropped.
        _askAboutError(name, [self = Ref(this), name](ErrorAction answer) {
            if (self) self->onAnswer(name, answer);
        });
        return false;
    }
    switch (download.answer) {
        case ErrorAction::None: return false;
        // Leaves no error behind, so findBundle reports the bundle as settled but absent, and the
        // operation ends without a warning of its own.
        case ErrorAction::Through: return true;
        case ErrorAction::Entry: _errors[name] = name + " is not a valid asset bundle."; return true;
        case ErrorAction::Retry: break;
    }
    // Everything is put back so that the question can be asked again. This request and three
    // retries make four tries before that happens, unless a failure is silent.
    download.isAsking = false;
    download.answer = ErrorAction::None;
    download.retries = 3;
    begin(download);
    return false;
}

// It may come while the downloads are gone through.
void AssetBundleManager::onAnswer(const std::string& name, ErrorAction answer) {
    // Only sets a field and leaves the map's entries alone, so the loop in OnUpdate can go on.
    // handleError acts on it in a later step. A download that has gone meanwhile is ignored.
    if (const auto download = _downloads.find(name); download != _downloads.end()) download->second.answer = answer;
}

bool AssetBundleManager::stepOperation(LoadOperation& operation) {
    if (!operation._hasBegun) {
        std::shared_ptr<Pack> bundle;
        const bool isSettled = findBundle(operation._bundle, bundle, operation._error);
        // Without a bundle the operation ends only if nothing is waited for any more. Otherwise it
        // is asked again in the next frame.
        if (!bundle) {
            if (!operation._error.empty()) LogAs(Severity::WARNING, "AssetBundle load failed[" + operation._bundle + "], Error:" + operation._error);
            return isSettled;
        }
        // From here on the bundle is not looked for again, and the asset's load is begun just
        // once.
        operation._hasBegun = true;
        if (!operation._asset.empty()) operation._load = AssetLoad(bundle, operation._asset, operation._type);
    }
    return operation._load.IsDone();
}

// True when nothing is waited for any more. There is a bundle then, or it failed, or it was skipped. One of its needs that
// failed does not stop it, but leaves its error.
bool AssetBundleManager::findBundle(const std::string& name, std::shared_ptr<Pack>& bundle, std::string& error) const {
    if (const auto failed = _errors.find(name); failed != _errors.end()) return error = failed->second, true;
    const auto needs = _needs.find(name);
    if (needs != _needs.end())
        for (auto& need : needs->second) {
            // The bundle is held back until all its needs have left the way, even if it has
            // arrived itself, because its assets may refer to theirs.
            if (_downloads.contains(need)) return false;
            if (const auto failed = _errors.find(need); failed != _errors.end()) error = failed->second;
        }
    if (_downloads.contains(name)) return false;
    // If it is not there either, it was skipped or not requested at all. The caller gets true with
    // an empty pointer and must check that.
    if (const auto loaded = _loaded.find(name); loaded != _loaded.end()) bundle = loaded->second.bundle;
    return true;
}

}    // namespace AssetBundles
