/*
 * Taps twice, quickly, on the close button of a web page that lies over the home screen. The first
 * tap closes the page; the second falls on the same spot and must not reach the footer button
 * there, so the game has to stay at home.
 */
#include "client/framework/scene/SceneNames.h"
#include "client/platform/WebViewManager.h"
#include "engine/ui/Canvas.h"
#include "tests/support/Game.h"

namespace {

// The page's button lies over those of the footer.
TEST_F(Game, SecondTapPressesNothingBelowThePageThatTheFirstOneClosed) {
    ShowRichPlayer();
    scenes->RequestScene(Action::Reset, Qm::SceneNames::kHome, {}, {}, true);
    RunUntil([&] { return IsAt(Qm::SceneNames::kHome); });
    WebViewManager::OpenWebView(server.Address() + "/site/help/index.php", {});
    Frames(60);
    const auto button = FindObject("WebViewPopup(Clone)")->Find("Close");
    const Vec2 place = LocalToScreen(*button, button->Place().Area().Center());
    // The place was measured beforehand, as the button may be gone by the second tap, which begins
    // 12 frames after the first.
    for (int tap = 0; tap < 2; ++tap) {
        Input::Add({.kind = InputEvent::Kind::POINTER_DOWN, .position = place});
        Frames(4);
        Input::Add({.kind = InputEvent::Kind::POINTER_UP, .position = place});
        Frames(8);
    }
    Frames(60);
    EXPECT_FALSE(WebViewManager::IsWebViewOpen());
    EXPECT_TRUE(IsAt(Qm::SceneNames::kHome)) << scenes->GetNowScene();
}

}    // namespace
