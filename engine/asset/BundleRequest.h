#pragma once

#include "engine/asset/Hash128.h"
#include "engine/asset/Pack.h"

namespace engine {

class Background;
class WebRequest;

// Downloads a bundle and opens it. To destroy it earlier ends the download.
//
//     BundleRequest request(url, version);
//     co_await Until([&] { return request.IsDone(); });
//     if (auto bundle = request.Bundle()) ...
class BundleRequest {
public:
    explicit BundleRequest(std::string url);         // always from the server
    BundleRequest(std::string url, Hash128 version); // from the cache, or else from the server and into it
    ~BundleRequest();

    bool IsDone();
    double Progress() const;                         // 0 to 1
    const std::string& Error() const { return _error; }    // empty if all went well
    bool WasSilent() const { return _wasSilent; }    // the server, so that another try will take as long
    const std::shared_ptr<Pack>& Bundle() const { return _bundle; }    // none until it's done, or after an error

private:
    struct Opened {
        std::shared_ptr<Pack> bundle;
        std::string error;
    };

    void download();
    void open(std::optional<std::string> downloaded);

    const std::string _url;
    const std::optional<Hash128> _version;           // none: past the cache
    std::unique_ptr<WebRequest> _download;
    bool _fromServer = false, _wasSilent = false;
    std::unique_ptr<Background> _opening;
    std::shared_ptr<Opened> _opened;                 // what it writes to
    std::shared_ptr<Pack> _bundle;
    std::string _error;
};

}    // namespace engine
