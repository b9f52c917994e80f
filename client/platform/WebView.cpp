/*
 * Loads a page and builds it from template objects, one for headings, one for paragraphs and one
 * for links. Open notes the address in _opened, and begin starts load, which empties the content,
 * waits for the request, lets moveTo settle the addresses and has show add the lines. Taps come
 * back through OnLink, which loads another page, passes on a message or launches a link of the
 * game. Messages to OnMessage and such launches depend on _address still being equal to _opened.
 */
#include "client/platform/WebView.h"

#include "client/framework/ui/SpinnerManager.h"
#include "client/platform/Platform.h"
#include "client/platform/WebViewManager.h"
#include "engine/data/Xml.h"
#include "engine/net/Network.h"
#include "engine/net/WebRequest.h"
#include "engine/object/Log.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"

STORED(WebView, _scroll, _content, _heading, _paragraph, _link)
HANDLERS(WebView, OnLink)

namespace {

constexpr std::string_view CALL = "Host.call('";    // how the buttons of our pages speak to the game

// A list has a line for each of its items, and nothing but spaces between them.
std::string textOf(const XmlElement& element) {
    // A list with the items A and B becomes "・A" and "・B" on two lines; text directly in the list
    // is left out.
    const bool isList = element.name == "ul";
    std::string text = isList ? "" : element.text;
    for (auto& child : element.children) {
        if (isList) text += text.empty() ? "・" : "\n・";
        text += textOf(child);
    }
    return text;
}

}    // namespace

void WebView::Open(std::string address) {
    _opened = address;
    begin(std::move(address));
}

// In place of one that may still be on its way.
void WebView::begin(std::string address) {
    // Both routines would use the same _content and _request, so the old one has to end before the
    // new one starts.
    _loading.Stop();
    _loading = Start(load(std::move(address)));
}

Routine WebView::load(std::string address) {
    for (auto child : _content->Children()) Destroy(child);
    _address = address;
    const auto spinner = Qm::SpinnerManager::Take();
    _request = std::make_unique<WebRequest>(WebRequest::Order{.url = std::move(address), .timeOut = 20});
    co_await Until([this] { return _request->IsDone(); });
    // This must precede show, since addButton compares _address and later taps resolve against
    // _base.
    moveTo(_request->Address());
    std::string error = _request->Error();
    // addButton only ever adds to this flag, so it is cleared for each page.
    _speaks = false;
    if (error.empty()) error = show(_request->TakeBody());
    // Called after show, so that a listener which asks Speaks() gets the answer for the new page.
    if (OnProgress) OnProgress(100);
    if (error.empty()) {
        tell("loaded");
    } else {
        LogAs(Severity::WARNING, "a page could not be shown: " + error);
        addLine(*_paragraph, "ページを表示できませんでした。");
        if (OnError) OnError();
    }
}

// Servers send on to other pages. Only one of the same server is still the page that was asked for.
void WebView::moveTo(std::string address) {
    const auto serverOf = [](const std::string& page) {
        const std::string top = Network::Resolve(page, "/");
        // Dropping the scheme makes http and https of one host equal. The min turns a missing
        // "://" into an empty result, where substr would otherwise throw.
        return top.substr(std::min(top.find("://"), top.size()));              // which may want to be asked by https
    };
    // On the same server _address stays as it was asked for and still matches _opened; on another
    // it changes, and the page loses its say. _base takes the real address in both cases, so that
    // relative links work.
    if (serverOf(address) != serverOf(_address)) _address = address;
    _base = std::move(address);
}

void WebView::tell(const std::string& message) {
    // Without a listener the default handler gets the page's address and decides by that.
    if (!OnMessage) WebViewManager::defaultHandleMessage(message, _address);
    else if (_address == _opened) OnMessage(message);
}

// Gives the error, if there is one.
std::string WebView::show(const std::string& text) try {
    const XmlElement page = ParseXml(text);
    for (auto body : page.FindAll("body"))
        for (auto& element : body->children) {
            const auto links = element.FindAll("a");
            // An element that contains links shows only those: of a paragraph "See terms" with
            // "terms" as its link, just "terms" remains.
            if (element.name == "button" || element.name == "a") addButton(element);
            else if (!links.empty()) for (auto link : links) addButton(*link);
            else addLine(element.name.starts_with("h") ? *_heading : *_paragraph, textOf(element));
        }
    _scroll->SetNormalizedPosition({0, 1});
    return {};
} catch (const std::exception& error) {
    return error.what();
}

void WebView::addLine(const Object& blueprint, const std::string& text) {
    const auto line = Spawn(blueprint, _content);
    line->GetFirstBelow<Text>(Among::ALL)->SetText(text);
    line->SetActive(true);
}

void WebView::addButton(const XmlElement& element) {
    const auto target = element.Attribute("href"), call = element.Attribute("onclick");
    // With neither attribute there is nothing to do on a tap, so not even the text is shown. If
    // both exist, href wins.
    if (!target && !call) return;
    addLine(*_link, textOf(element));
    const std::string where = target ? *target : *call;
    _speaks |= where.starts_with(CALL) && _address == _opened;
    // addLine has just put the new line at the end, so nothing may be added between that call and
    // this one.
    const auto line = _content->Children().back();
    line->Get<Button>()->Clicked.Add(Callback<>(this, [this, where] { OnLink(where); }));
}

void WebView::OnLink(std::string target) {
    // This test comes first because a call has no valid scheme and would be loaded as a relative
    // page below.
    if (target.starts_with(CALL)) {
        // Takes what stands between the quotes: "Host.call('SePlay,OK')" gives "SePlay,OK". If the
        // closing quote is missing, the length becomes huge and substr stops at the end of the
        // text.
        tell(target.substr(CALL.size(), target.find('\'', CALL.size()) - CALL.size()));
    } else if (target.starts_with("http") || !WebViewManager::IsSchemeUri(target)) {
        begin(Network::Resolve(_base, target));
    } else if (_address == _opened && target.starts_with(IntentPlugin::SCHEME)) {
        // The link is stored before OnLeft is called, so a listener already finds it. OnLeft comes
        // last, as it may close the window this view is in.
        IntentPlugin::Launch(std::move(target));
        if (OnLeft) OnLeft();
    }
}
