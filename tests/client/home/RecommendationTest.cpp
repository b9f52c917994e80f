// The place that a layout lends to the banner of other games, and when the phone's service opens it.
#include "client/home/banner/ZudaveviBanner.h"
#include "client/platform/Fendril.h"
#include "engine/render/Screen.h"
#include "tests/engine/InWorld.h"

using namespace HostFendrilPlugin;

struct Recommendations : InWorld {
    Ref<Object> place;

    void SetUp() override {
        InWorld::SetUp();
        HasService = true;
        HostFendril::Ads = {{"others", {.name = "others", .adModel = AdModel::SQUARE, .adLocation = "maintenance"}}};
        place = NewObject("Place");
        place->Place().MakeRect();
        place->Place().SetAnchors({0, 1}, {0, 1});
        place->Place().SetPivot({0, 1});
        place->Place().SetAnchoredPosition({20, -100});
        place->Place().SetSize({400, 200});
        place->Add<ZudaveviBanner>();
    }
    void TearDown() override {
        HasService = false;
        HostFendril::Ads.clear();
        InWorld::TearDown();
    }
};

TEST_F(Recommendations, OpenOverTheirPlaceWhileSomebodyWantsThem) {
    const auto banner = ZudaveviBanner::Instance();
    banner->ShowAd();
    EXPECT_FALSE(Opened) << "before anybody has a place for them";

    Send(place, "OnCurrentAdStart", std::string("others"));
    Send(place, "OnAdLoadFinished");
    Frames(1);
    ASSERT_TRUE(Opened);
    const Vec2 screen = Screen::Size();
    const float scale = screen.y / 1280;
    EXPECT_EQ(Opened->left, 20);
    EXPECT_EQ(Opened->top, int(100 * scale));
    EXPECT_EQ(Opened->right, int(screen.x) - 20 - int(400 * scale));
    EXPECT_EQ(Opened->adLocation, "maintenance");
    EXPECT_TRUE(ZudaveviBanner::showState());

    banner->HideAd();
    Frames(1);
    EXPECT_FALSE(Opened);
    EXPECT_FALSE(ZudaveviBanner::showState());

    banner->ShowAd();
    EXPECT_TRUE(Opened) << "a second time";
    Frames(1);
    World::Pause(true);
    World::Pause(false);
    EXPECT_FALSE(Opened) << "after a time in the background";
}

TEST_F(Recommendations, AreAskedForAgainAfterTheServiceWasMissing) {
    HasService = false;
    const auto banner = ZudaveviBanner::Instance();
    Send(place, "OnCurrentAdStart", std::string("others"));
    Send(place, "OnAdLoadFinished");
    banner->ShowAd();
    Frames(1);
    EXPECT_FALSE(Opened);
    HasService = true;
    banner->ShowAd();
    EXPECT_TRUE(Opened);
}
