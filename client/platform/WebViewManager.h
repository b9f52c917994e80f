// Pages of the game's site.
#pragma once

#include "client/Client.h"

struct WebViewManager {
    // Where a page is shown: in the game, or in a browser, which must not learn the session.
    enum class Page { INSIDE, OUTSIDE };

    struct Opening {
        Callback<std::string> onMessage;           // what the page tells the game; else defaultHandleMessage
        Callback<> onError;                        // it could not be loaded
        bool isClosable = true;                    // by the player
        bool isDownload = false;                   // only its button closes it, no tap beside it and no back key
        bool zudavevi = false;                     // recommendations of other games are shown with it
    };

    static void OpenWebView(std::string address, Opening how);    // one at a time: a new one replaces the old one
    static Answer<bool> CheckNetwork();            // false if there is none, and the player has been told
    static void OpenWebViewSite(const std::string& page, const std::vector<std::string>& addQuerys = {}, bool zudavevi = false);
    static bool IsWebViewOpen();
    static void SetClosable(bool closable);
    static void OnClose();                         // only a sound, while it isn't closable

    // "SePlay,LABEL" plays a sound and "Browser,ADDRESS" opens a web address, if a page of the game's own site says so.
    static void defaultHandleMessage(const std::string& message, const std::string& page);

    // The phone's browser, which never learns the session. Links of the game's own scheme lead from there back into the game.
    static void OpenBrowser(std::string address);

    static bool IsSchemeUri(const std::string& text);    // "https://...", not "help/index.php"

    // The address of a page of the site, with what it wants to know about the player. Each query reads "name=value".
    static std::string CreateUrl(std::string page, const std::vector<std::string>& addQuerys = {},
                                 Page shown = Page::INSIDE);
};
