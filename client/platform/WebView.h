// Shows a page over the screen, in the game's own type: headings, paragraphs, links and buttons. Only the page that was asked
// for can speak to who opened it; those that its links lead to can't.
#pragma once

#include "client/framework/dialog/PopupBase.h"
#include "client/platform/WebViewManager.h"

#include <memory>

namespace engine {
class ScrollView;
class Text;
class WebRequest;
struct XmlElement;
}    // namespace engine

class WebView : public PopupBase {
    COMPONENT(WebView, PopupBase)

    Ref<ScrollView> _scroll;
    Ref<Object> _content, _btnClose;
    Ref<Object> _heading, _paragraph, _link;       // templates of what pages consist of

    WebViewManager::Opening _how;
    std::string _opened, _address;                 // the first page, and the one that is shown
    std::unique_ptr<WebRequest> _request;
    std::shared_ptr<void> _recommendations;
    Running _loading;
    bool _speaks = false;                          // the page that is shown has a button that tells the game something

    Routine load(std::string address);
    std::string show(const std::string& text);
    void tell(const std::string& message);
    void addButton(const XmlElement& element);
    void addLine(const Object& blueprint, const std::string& text);
    void OnClickClose() { WebViewManager::OnClose(); }
    void OnClickBeside();                          // or the back key

public:
    void Open(std::string address, WebViewManager::Opening how);
    void OnLink(std::string target);
    void SetClosable(bool closable);
    bool IsClosable() const { return _how.isClosable; }
    void Close();
    void OnBackKeyRecieved() override { OnClickBeside(); }
};
