// A page over the screen, with a button that closes it.
#pragma once

#include "client/framework/dialog/PopupBase.h"
#include "client/platform/WebViewManager.h"

class WebView;

class WebViewPopup : public PopupBase {
    COMPONENT(WebViewPopup, PopupBase)

    Ref<WebView> _view;
    Ref<Object> _btnClose;

    WebViewManager::Opening _how;
    std::shared_ptr<void> _recommendations;

    void OnClickClose() { WebViewManager::OnClose(); }
    void OnClickBeside();                          // or the back key

public:
    void Open(std::string address, WebViewManager::Opening how);
    void SetClosable(bool closable);
    bool IsClosable() const { return _how.isClosable; }
    void Close();
    void OnBackKeyRecieved() override { OnClickBeside(); }
};
