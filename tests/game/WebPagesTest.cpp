#include "client/platform/Platform.h"
#include "client/platform/WebView.h"
#include "engine/net/Network.h"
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
    EXPECT_EQ(Told(), "loaded maybe ");
    Tap(server.Address() + "/elsewhere");
    Tap("Host.call('ok')");
    EXPECT_EQ(Told(), "");
    Tap("jp.orvane.vmard://orvaneid?code=other");
    EXPECT_EQ(IntentPlugin::GetInitializeUrl(), "");
    WebViewManager::OnClose();
    Frames(1);
    EXPECT_FALSE(WebViewManager::IsWebViewOpen());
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
