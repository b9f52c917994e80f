/*
 * Checks that screens keep their shape in windows of other proportions, and that the footer lights
 * the right button. The window tests first build up what they look at, then open a window of each
 * size for one pass of the loop, let two frames lay it out and compare corners in screen pixels.
 * The canvas root is the measure: backgrounds, popups, the spinner and the cameras' visible part
 * have to agree with it.
 */
#include "client/framework/ui/CanvasSetupManager.h"
#include "client/framework/ui/MenuManager.h"
#include "client/framework/ui/SpinnerManager.h"
#include "client/platform/PhoneWindow.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/User.h"
#include "engine/data/Json.h"
#include "engine/device/Window.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pointer.h"
#include "tests/support/Game.h"

namespace {

TEST_F(Game, WindowOfAnyShapeShowsTheWholeScreen) {
    Qm::MenuManager::Instance()->SetFooterActive(true);
    SignIn();
    scenes->RequestScene(Action::Reset, "MainHome");
    RunUntil([this] { return IsAt("MainHome"); });
    // The dialog below looks up card 1, so it has to be in the user data first.
    Qm::WorkData::Work::Import(ParseJson(R"({"User": {"Cards": {"1": {"UserCardId": 1, "CardId": 1001, "Level": 1}}}})"));
    dialogs->ShowUserCard(Qm::WorkData::Work::User().Cards()[1], {}, Qm::DialogManager::EditMode::None);
    RunUntil([this] { return dialogs->IsActiveAnyDialog(); });
    Frames(60);
    const auto phone = PhoneWindow::Show({})->Owner(), downloads = FindObject("AssetDownloading(Clone)");
    // Held in a variable through the whole loop, so that the spinner is still there when its place
    // is measured.
    const auto wait = Qm::SpinnerManager::Take(Qm::SpinnerManager::PosType::RightBottom);
    // One wide window and three upright ones that get shorter, down to 720 x 1280.
    for (const Vec2 size : {Vec2{1600, 900}, {720, 1600}, {720, 1360}, {720, 1280}}) {
        const Window window({.width = int(size.x), .height = int(size.y)});
        Frames(2);
        const auto root = FindObject("MainHomeController")->Find("Canvas/Root");
        EXPECT_GT(root->Place().Size().y, 1279) << size.x << " x " << size.y;
        // Gives the screen position of an object's minimum corner; for the root this is also the
        // width and height of the bars before it.
        const auto start = [](Ref<Object> object) { return LocalToScreen(*object, object->Place().Area().min); };
        const auto height = [](Ref<Object> object) { return LocalToScreen(*object, object->Place().Area().max).y - LocalToScreen(*object, object->Place().Area().min).y; };
        EXPECT_NEAR(height(FindObject("BgBase")), height(root), 1) << "the background is of another size than the screen before it";
        for (auto window : {phone, FindObject("UserCardDetailInfoPopup2(Clone)"), FindObject("MainHomePopupObj(Clone)")})
            EXPECT_LT((start(window) - start(root)).Length(), 1) << "a bar covers the buttons of " << window->Name();
        // Touches the middle of the wider bar. If the root began at (500, 0) in the 1600 x 900
        // window, the touch would land at (250, 450). Starts of up to 2 pixels in all count as no
        // bar.
        if (const Vec2 bar = start(root); bar.x + bar.y > 2) {
            const auto touched = Pointers::ObjectAt(bar.x > bar.y ? Vec2{bar.x / 2, size.y / 2} : Vec2{size.x / 2, bar.y / 2});
            EXPECT_TRUE(touched && touched->Name().ends_with("Bg")) << "what a bar covers can be pressed";
        }
        const Vec2 ball = start(FindObject("LoadingChara")), edge = LocalToScreen(*root, root->Place().Area().max);
        EXPECT_TRUE(ball.x < edge.x && ball.y > start(root).y) << "players wait before a bar at " << ball.x << ", " << ball.y;
        // VisiblePart is a fraction of the window, so it is multiplied by the size before it is
        // compared with pixels: 0.25 of 1600 is 400.
        EXPECT_LT((Qm::CanvasSetupManager::VisiblePart().min * size - start(root)).Length(), 1) << "a bar covers what cameras see";
        EXPECT_GE(start(downloads).y, start(root).y);
        for (auto object : {root, downloads, FindObject("Button_home"), FindObject("Button_formation")}) {
            const auto area = object->Place().Area();
            // Two opposite corners are enough for an upright rectangle; one pixel is allowed for
            // rounding.
            for (const Vec2 corner : {LocalToScreen(*object, area.min), LocalToScreen(*object, area.max)})
                EXPECT_TRUE(corner.x > -1 && corner.y > -1 && corner.x < size.x + 1 && corner.y < size.y + 1)
                    << object->Name() << " reaches " << corner.x << ", " << corner.y << " of " << size.x << " x " << size.y;
        }
    }
}

TEST_F(Game, WindowOfAnyShapeShowsAllOfTheTitle) {
    for (const Vec2 size : {Vec2{1600, 900}, {720, 1600}}) {
        const Window window({.width = int(size.x), .height = int(size.y)});
        Frames(2);
        const Box seen = Qm::CanvasSetupManager::VisiblePart();
        for (auto name : {"Support", "CacheClear", "Version"}) {
            const auto object = FindObject(name);
            const Vec2 place = LocalToScreen(*object, object->Place().Area().Center());
            // The centre is turned into a fraction of the window, as VisiblePart is: (360, 80) in
            // 720 x 1600 becomes (0.5, 0.05).
            EXPECT_TRUE(seen.Contains({place.x / size.x, place.y / size.y})) << "a bar covers " << name << " at " << size.x << " x " << size.y;
        }
    }
}

// The screen is named while the footer may still be off, so the choice has to outlast its
// switching on.
TEST_F(Game, FooterLightsTheScreenThatShowsIt) {
    const auto menu = Qm::MenuManager::Instance();
    menu->setFooterOnDisplay("CardListTop");                         // when it has loaded
    menu->SetFooterActive(true);                                     // when it appears
    EXPECT_TRUE(FindObject("CardListTop_on"));
    EXPECT_FALSE(FindObject("GachaMenu_on"));
}

}    // namespace
