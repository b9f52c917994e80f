// A page of the game's site in a rectangle of a screen.
#pragma once

#include "client/Client.h"

class WebView;

namespace Qm {

class WebViewComponent : public Component {
    COMPONENT(WebViewComponent, Component)

    Ref<WebView> _webView;

    void OnDestroyed() override { Quit(); }

public:
    void Init(Callback<std::string> onMessageReceived = {}, Callback<int> onProgressChanged = {});    // before the first page
    void LoadURL(const std::string& url);          // "legal/terms.php"
    void Quit();
};

}    // namespace Qm
