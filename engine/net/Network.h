#pragma once

#include <functional>
#include <string>

namespace engine {

// What a phone knows of its network, and the browser that it opens pages with.
class Network {
public:
    static bool IsReachable() { return _reachable; }
    static void SetReachable(bool reachable) { _reachable = reachable; }    // for tests and play files

    static void OpenInBrowser(const std::string& address) { _browser(address); }
    static void SetBrowser(std::function<void(const std::string&)> browser) { _browser = std::move(browser); }

    static std::string Resolve(const std::string& page, const std::string& link);    // where a link on that page leads

private:
    static inline bool _reachable = true;
    static std::function<void(const std::string&)> _browser;
};

}    // namespace engine
