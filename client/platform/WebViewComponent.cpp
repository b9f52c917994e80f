/*
 * Shows pages of the site in a WebView spawned below its own object, and gives buttons two actions
 * that go to WebViewManager. Init must come before LoadURL, which does nothing without a view.
 */
#include "client/platform/WebViewComponent.h"

#include "client/platform/WebView.h"
#include "client/platform/WebViewManager.h"
#include "engine/asset/Blueprint.h"
#include "engine/asset/Resources.h"

namespace Qm {

STORED(WebViewComponent)

void WebViewComponent::Init(Callback<std::string> onMessageReceived, Callback<int> onProgressChanged) {
    // A second Init thus replaces the view. If the blueprint is missing, none is left.
    Quit();
    const auto blueprint = Resources::Load<Blueprint>("UI/WebView");
    if (!blueprint) return;
    _webView = Spawn(*blueprint, Owner())->Get<WebView>();
    _webView->OnMessage = std::move(onMessageReceived);
    _webView->OnProgress = std::move(onProgressChanged);
}

void WebViewComponent::LoadURL(const std::string& url) {
    if (_webView) _webView->Open(WebViewManager::CreateUrl(url));
}

void WebViewComponent::Quit() {
    if (_webView) Destroy(_webView->Owner());
    // With the reference cleared, a repeated Quit finds nothing to destroy.
    _webView = {};
}

}    // namespace Qm

// For buttons that open a page, or close the one that is open.
class WebViewAction : public Component {
    COMPONENT(WebViewAction, Component)

    void Show(const std::string& url) { WebViewManager::OpenWebViewSite(url); }
    // Goes by way of OnClose, so a page that isn't closable stays open.
    void Close() { WebViewManager::OnClose(); }
};

STORED(WebViewAction)
HANDLERS(WebViewAction, Show, Close)
