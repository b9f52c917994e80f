/*
 * Resolves links with libcurl's URL parser and holds the browser used until SetBrowser() gives
 * another, which only logs.
 */
#include "engine/net/Network.h"

#include "engine/object/Ref.h"

#include <curl/curl.h>

#include <memory>

namespace engine {

std::function<void(const std::string&)> Network::_browser = [](const std::string& address) {
    Log("the browser would open " + address);
};

std::string Network::Resolve(const std::string& page, const std::string& link) {
    const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> url(curl_url(), curl_url_cleanup);
    char* whole = nullptr;
    // A second URL set on the same handle is taken relative to the first: "d" on page "/b/c"
    // becomes "/b/d". If anything fails, the link is returned unchanged.
    if (curl_url_set(url.get(), CURLUPART_URL, page.c_str(), 0) || curl_url_set(url.get(), CURLUPART_URL, link.c_str(), 0) ||
        curl_url_get(url.get(), CURLUPART_URL, &whole, 0)) return link;
    const std::unique_ptr<char, decltype(&curl_free)> kept(whole, curl_free);
    return whole;
}

}    // namespace engine
