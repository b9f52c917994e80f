#include "client/net/webapi/HxClientConfig.h"
#include "client/platform/Platform.h"
#include "client/platform/WebView.h"
#include "client/platform/WebViewComponent.h"
#include "client/platform/WebViewPopup.h"
#include "engine/net/Network.h"
#include "engine/ui/Text.h"
#include "tests/support/Game.h"

namespace {

struct WebPages : Game {
    void Open(const std::string& page, bool isClosable = true) {
        WebViewManager::OpenWebView(server.Address() + page, {.onMessage = {dialogs, [](std::string message) { told += message + " "; }},
                                                              .isClosable = isClosable});
        Frames(20);
    }
    void Tap(const std::string& target) {
        FindFirst<WebView>()->OnLink(target);
        Frames(20);
    }
};

TEST_F(WebPages, OnlyTheOneThatWasOpenedSpeaksToTheGame) {
    server.Intercept([](const standin::HttpRequest&) { return standin::HttpReply{.body = "<html><body><p>a page</p></body></html>"}; });
    Told();
    Open("/consent");
    Tap("Host.call('maybe')");
    Tap("mailto:somebody@vmard.example");
    EXPECT_EQ(Told(), "loaded maybe ");
    EXPECT_TRUE(WebViewManager::IsWebViewOpen()) << "that link leads nowhere";
    Tap(server.Address() + "/elsewhere");
    Tap("Host.call('ok')");
    EXPECT_EQ(Told(), "");
    Tap("jp.orvane.vmard://orvaneid?code=other");
    EXPECT_EQ(IntentPlugin::GetInitializeUrl(), "");
    WebViewManager::OnClose();
    Frames(1);
    EXPECT_FALSE(WebViewManager::IsWebViewOpen());
}

TEST_F(WebPages, OfTheGamesOwnSiteMayOpenOthersInTheBrowser) {
    std::string asked, query;
    server.Intercept([&](const standin::HttpRequest& request) {
        asked = request.path;
        query = request.query.contains("ssid") ? request.query.at("ssid") : "none";
        return standin::HttpReply{.body = "<html><body><p>a page</p></body></html>"};
    });
    const auto leadsTo = [&](const std::string& target) {
        asked.clear();
        Tap(target);
        return asked;
    };
    auto& session = Orvane::Hx::WebApi::HxClientConfig::SessionID;
    session = "a-secret";
    WebViewManager::OpenWebViewSite("news/index.php");
    Frames(20);
    EXPECT_EQ(query, session);
    EXPECT_EQ(leadsTo("detail.php"), "/site/news/detail.php");
    EXPECT_EQ(leadsTo("Host.call('Browser,file:///etc/passwd')"), "");
    EXPECT_EQ(leadsTo("Host.call('Browser," + server.Address() + "/shop?ssid=" + session + "')"), "/shop");
    EXPECT_EQ(query, "");
    EXPECT_EQ(leadsTo("Host.call('Browser," + server.Address() + "/other')"), "") << "a page from elsewhere";
}

TEST_F(WebPages, ThatSendOnAreLeftForTheOtherOne) {
    std::string elsewhere = server.Address(), asked;
    elsewhere.replace(elsewhere.find("127.0.0.1"), 9, "localhost");
    server.Intercept([&](const standin::HttpRequest& request) {
        asked = request.path;
        const std::string where = asked == "/moved" ? "/news/today" : asked == "/sold" ? elsewhere + "/today" : "";
        if (where.empty()) return standin::HttpReply{.body = "<html><body><p>a page</p></body></html>"};
        return standin::HttpReply{.status = 302, .headers = {{"Location", where}}};
    });
    Told();
    Open("/moved");
    EXPECT_EQ(Told(), "loaded ");
    Tap("details");
    EXPECT_EQ(asked, "/news/details");
    Open("/sold");
    EXPECT_EQ(asked, "/today");
    EXPECT_EQ(Told(), "") << "another server speaks";
}

TEST_F(WebPages, CanAlwaysBeLeft) {
    std::string page = "<html><body><button onclick=\"Host.call('ok')\">agree</button></body></html>";
    server.Intercept([&](const standin::HttpRequest&) { return standin::HttpReply{.body = page}; });
    Open("/consent", false);
    Press(Key::BACK);
    EXPECT_TRUE(WebViewManager::IsWebViewOpen()) << "it has a button";
    page = "<html><body><p>Welcome to our hotel</p></body></html>";
    Open("/consent", false);
    Press(Key::BACK);
    EXPECT_FALSE(WebViewManager::IsWebViewOpen());
    const auto tapBeside = [&] {
        for (const auto kind : {InputEvent::Kind::POINTER_DOWN, InputEvent::Kind::POINTER_UP}) {
            Input::Add({.kind = kind, .position = {10, 600}});
            Frames(1);
        }
    };
    Open("/hotel");
    tapBeside();
    EXPECT_FALSE(WebViewManager::IsWebViewOpen()) << "by a tap beside it";

    WebViewManager::OpenWebView(server.Address() + "/download", {.isDownload = true});
    Frames(20);
    tapBeside();
    Press(Key::BACK);
    EXPECT_TRUE(WebViewManager::IsWebViewOpen()) << "while something is loaded behind it";
    FindFirst<WebViewPopup>()->Call("OnClickClose", {});
    Frames(1);
    EXPECT_FALSE(WebViewManager::IsWebViewOpen());
}

TEST_F(WebPages, CanStandInARectangleOfAScreen) {
    server.Intercept([](const standin::HttpRequest& request) { return standin::HttpReply{.body = "<html><body><p>" + request.path + "</p></body></html>"}; });
    const auto page = NewObject("Page", FindObject("CvMenu"))->Add<Qm::WebViewComponent>();
    page->LoadURL("legal/terms.php");                  // there is none yet
    page->Init({dialogs, [](std::string message) { told += message + " "; }}, {dialogs, [](int part) { told += std::to_string(part) + " "; }});
    Told();
    page->LoadURL("legal/terms.php");
    Frames(20);
    EXPECT_EQ(Told(), "100 loaded ");
    EXPECT_EQ(page->Owner()->GetFirstBelow<Text>()->GetText(), "/site/legal/terms.php");
    EXPECT_FALSE(WebViewManager::IsWebViewOpen());
    page->LoadURL("legal/terms.php");
    page->LoadURL("legal/law.php");                    // while the first one is on its way
    Frames(20);
    EXPECT_EQ(Told(), "100 loaded ");
    EXPECT_EQ(page->Owner()->GetFirstBelow<Text>()->GetText(), "/site/legal/law.php");
    page->Quit();
    Frames(1);
    EXPECT_FALSE(FindFirst<WebView>());
}

TEST_F(WebPages, ShowListsLineByLine) {
    server.Intercept([](const standin::HttpRequest&) { return standin::HttpReply{.body = "<html><body>\n<ul>\n<li>first: gold</li>\n<li>second: silver</li>\n</ul>\n</body></html>"}; });
    Open("/prizes");
    EXPECT_EQ(FindFirst<WebView>()->Owner()->GetFirstBelow<Text>()->GetText(), "・first: gold\n・second: silver");
}

TEST_F(WebPages, AreNotOpenedWithoutNetwork) {
    Network::SetReachable(false);
    WebViewManager::OpenWebViewSite("news/index.php");
    Frames(40);
    EXPECT_TRUE(dialogs->IsActiveMsgDialog() && !WebViewManager::IsWebViewOpen());
    Press(Key::BACK);
    Frames(40);
    EXPECT_FALSE(dialogs->IsActiveMsgDialog() || WebViewManager::IsWebViewOpen());
    Network::SetReachable(true);
}

}    // namespace
