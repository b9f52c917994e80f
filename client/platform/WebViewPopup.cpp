/*
 * Connects a WebView with the popup around it and decides how it may be closed. Taps and the back
 * key go through WebViewManager::OnClose, which respects IsClosable, whereas Close destroys the
 * popup at once.
 */
#include "client/platform/WebViewPopup.h"

#include "client/framework/ui/InputManager.h"
#include "client/home/banner/ZudaveviBanner.h"
#include "client/platform/WebView.h"
#include "client/sound/Sound.h"

STORED(WebViewPopup, _view, _btnClose)
HANDLERS(WebViewPopup, OnClickClose, OnClickBeside)

void WebViewPopup::Open(std::string address, WebViewManager::Opening how) {
    _how = std::move(how);
    SetClosable(_how.isClosable);
    if (_how.zudavevi) _recommendations = ZudaveviBanner::Take();
    Tonvi::AudioManager::Play(Qm::SoundManager::SE_WINDOW_OPEN);
    // The callbacks are set before the view's Open, so that they are in place when loading begins.
    _view->OnMessage = _how.onMessage;
    _view->OnError = _how.onError;
    _view->OnProgress = {this, [this](int) { if (!_view->Speaks()) SetClosable(true); }};    // a network's log-in, say, would keep the player for ever
    _view->OnLeft = {this, &WebViewPopup::Close};
    _view->Open(std::move(address));
}

void WebViewPopup::SetClosable(bool closable) {
    // Kept in _how as well, so that IsClosable agrees with the visible button.
    _how.isClosable = closable;
    _btnClose->SetActive(closable);
}

void WebViewPopup::OnClickBeside() {
    // For a download the tap is ignored without even a sound.
    if (!_how.isDownload) OnClickClose();
}

void WebViewPopup::Close() {
    _recommendations = {};
    Qm::InputManager::PassOverSecondTap();
    Destroy(Owner());
}
