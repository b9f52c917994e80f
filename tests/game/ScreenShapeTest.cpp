#include "client/framework/ui/MenuManager.h"
#include "client/platform/PhoneWindow.h"
#include "engine/device/Window.h"
#include "engine/ui/Canvas.h"
#include "tests/support/Game.h"

namespace {

TEST_F(Game, WindowOfAnyShapeShowsTheWholeScreen) {
    Qm::MenuManager::Instance()->SetFooterActive(true);
    const auto phone = PhoneWindow::Show({})->Owner();
    for (const Vec2 size : {Vec2{1600, 900}, {720, 1600}, {720, 1280}}) {
        const Window window({.width = int(size.x), .height = int(size.y)});
        Frames(2);
        const auto root = FindObject("TitleController")->Find("Canvas/Root");
        EXPECT_GT(root->Place().Size().y, 1279) << size.x << " x " << size.y;
        EXPECT_NEAR(LocalToScreen(*phone, phone->Place().Area().min).y, LocalToScreen(*root, root->Place().Area().min).y, 1) << "no bar covers its buttons";
        for (auto object : {root, FindObject("Button_home"), FindObject("Button_formation")}) {
            const auto area = object->Place().Area();
            for (const Vec2 corner : {LocalToScreen(*object, area.min), LocalToScreen(*object, area.max)})
                EXPECT_TRUE(corner.x > -1 && corner.y > -1 && corner.x < size.x + 1 && corner.y < size.y + 1)
                    << object->Name() << " reaches " << corner.x << ", " << corner.y << " of " << size.x << " x " << size.y;
        }
    }
}

TEST_F(Game, FooterLightsTheScreenThatShowsIt) {
    const auto menu = Qm::MenuManager::Instance();
    menu->setFooterOnDisplay("CardListTop");                         // when it has loaded
    menu->SetFooterActive(true);                                     // when it appears
    EXPECT_TRUE(FindObject("CardListTop_on"));
    EXPECT_FALSE(FindObject("GachaMenu_on"));
}

}    // namespace
