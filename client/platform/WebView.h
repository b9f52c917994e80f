// Shows a page in its rectangle, in the game's own type: headings, paragraphs, links and buttons. Only the page that was asked
// for can speak to who opened it; those that its links lead to can't.
#pragma once

#include "client/Client.h"

#include <memory>

namespace engine {
class ScrollView;
class Text;
class WebRequest;
struct XmlElement;
}    // namespace engine

class WebView : public Component {
    COMPONENT(WebView, Component)

    Ref<ScrollView> _scroll;
    Ref<Object> _content;
    Ref<Object> _heading, _paragraph, _link;       // templates of what pages consist of

    std::string _opened, _address;                 // the first page, and the one that is shown
    std::string _base;                             // where its links start from
    std::unique_ptr<WebRequest> _request;
    Running _loading;
    bool _speaks = false;

    void begin(std::string address);
    Routine load(std::string address);
    void moveTo(std::string address);
    std::string show(const std::string& text);
    void tell(const std::string& message);
    void addButton(const XmlElement& element);
    void addLine(const Object& blueprint, const std::string& text);

public:
    Callback<std::string> OnMessage;               // "loaded", and what the page tells; else the game's usual answers
    Callback<int> OnProgress;                      // 100 once a page is shown or has failed
    Callback<> OnError;                            // it could not be loaded
    Callback<> OnLeft;                             // a link has led back into the game

    void Open(std::string address);
    void OnLink(std::string target);
    bool Speaks() const { return _speaks; }        // the page that is shown has a button that tells the game something
};
