/*
 * Gets a bundle in up to two steps, a download and the opening on another thread, and IsDone moves
 * from one to the next, so nothing goes on unless it is polled. With a version in the cache the
 * download is left out at first, and made up for if the cached file turns out to be of no use.
 */
#include "engine/asset/BundleRequest.h"

#include "engine/asset/BundleCache.h"
#include "engine/asset/Bundles.h"
#include "engine/net/WebRequest.h"
#include "engine/object/Log.h"
#include "engine/object/Ref.h"
#include "engine/routine/Background.h"

namespace engine {

constexpr std::size_t MOST_BYTES = 512 << 20;
constexpr int MOST_SILENCE = 30;    // in seconds

BundleRequest::BundleRequest(std::string url) : _url(std::move(url)) { download(); }

BundleRequest::BundleRequest(std::string url, Hash128 version) : _url(std::move(url)), _version(version) {
    if (BundleCache::Has(_url, version)) open({});
    else download();
}

BundleRequest::~BundleRequest() = default;

void BundleRequest::download() {
    _download = std::make_unique<WebRequest>(WebRequest::Order{.url = _url, .mostBytes = MOST_BYTES, .mostSilence = MOST_SILENCE});
}

// On another thread: what was downloaded, or what the cache has.
void BundleRequest::open(std::optional<std::string> downloaded) {
    _opened = std::make_shared<Opened>();
    // The task has its own copies and a share of _opened, and touches nothing of the request
    // itself.
    _opening = std::make_unique<Background>([opened = _opened, url = _url, version = _version, bytes = std::move(downloaded)]() mutable {
        const bool isNew = bytes.has_value();
        if (!isNew) bytes = BundleCache::Load(url, version.value());
        if (!bytes) return;
        try {
            // Downloaded bytes are copied, since Store may need them afterwards. It comes after
            // Read, so that only what opened as a pack gets into the cache.
            opened->bundle = Pack::Read(isNew ? *bytes : std::move(*bytes));
            if (isNew && version) BundleCache::Store(url, *version, *bytes);
        } catch (const std::exception& error) {
            opened->error = error.what();
        }
    });
}

bool BundleRequest::IsDone() {
    if (_download) {
        if (!_download->IsDone()) return false;
        _error = _download->Error();
        _wasSilent = _download->WasSilent();
        if (_error.empty()) open(_download->TakeBody());
        _fromServer = true;
        _download.reset();
    }
    if (!_opening) return true;
    if (!_opening->IsDone()) return false;
    _opening.reset();
    _bundle = std::move(_opened->bundle);
    if (_bundle) {
        // Done here and not in the task, because the list in Bundles has no lock. It holds the
        // pack only weakly; _bundle is what keeps it alive.
        Bundles::Add(_bundle);
        if (!_opened->error.empty()) LogAs(Severity::WARNING, _url + " isn't kept: " + _opened->error);
    } else if (_fromServer) {
        _error = _opened->error;
    } else {
        download();    // the cached one is gone or damaged
    }
    return !_download;
}

// While a bundle is being opened this is 1 already, though IsDone is still false.
double BundleRequest::Progress() const { return _download ? _download->Progress() : _error.empty() ? 1 : 0; }

}    // namespace engine
