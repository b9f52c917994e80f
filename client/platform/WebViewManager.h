#pragma once

#include <string>
#include <vector>

// Pages of the game's site.
struct WebViewManager {
    // Where a page is shown: in the game, or in a browser, which must not learn the session.
    enum class Page { INSIDE, OUTSIDE };

    static bool IsSchemeUri(const std::string& text);    // "https://...", not "help/index.php"

    // The address of a page of the site, with what it wants to know about the player. Each query reads "name=value".
    static std::string CreateUrl(std::string page, const std::vector<std::string>& addQuerys = {},
                                 Page shown = Page::INSIDE);
};
