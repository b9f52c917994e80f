// The place that a layout lends to the banner of other games, and when the phone's service opens it.
#include "client/home/banner/ZudaveviBanner.h"
#include "client/platform/HostFendril.h"
#include "client/platform/HostFendrilEmulationView.h"
#include "engine/asset/Blueprint.h"
#include "engine/asset/LayoutFile.h"
#include "engine/asset/Resources.h"
#include "engine/render/Screen.h"
#include "tests/engine/InWorld.h"

using namespace HostFendrilPlugin;

// Each test gets one configured advert, "others", and a place that carries the banner component.
// The settings of the service lie outside the fixture, so they would carry over into the next test
// if TearDown didn't reset them.
struct Recommendations : InWorld {
    Ref<Object> place;

    void SetUp() override {
        InWorld::SetUp();
        Resources::Open();
        HasService = true;
        HostFendril::Ads = {{"others", {.name = "others", .adModel = AdModel::SQUARE, .adLocation = "maintenance"}}};
        place = NewObject("Place");
        place->Place().MakeRect();
        // Both anchors and the pivot are the top left corner and y grows upwards, so {20, -100}
        // puts the place's corner 20 to the right of its parent's corner and 100 below it.
        place->Place().SetAnchors({0, 1}, {0, 1});
        place->Place().SetPivot({0, 1});
        place->Place().SetAnchoredPosition({20, -100});
        place->Place().SetSize({400, 200});
        place->Add<ZudaveviBanner>();
    }
    // Hangs a child under the place that registers its own advert, "mine", and listens to it with
    // a Hearer. The object is returned so that a test can destroy it.
    Ref<Object> addHearer() {
        return place->Attach(MakeTree(ReadLayout(R"(<Object name='Mine'><Hearer/><HostFendrilListener adName='mine'/>
            <HostFendrilInitializer><ads><Item adName='mine' adModel='2' adLocation='top'/></ads></HostFendrilInitializer></Object>)")));
    }
    void TearDown() override {
        HasService = false;
        HostFendril::Ads.clear();
        InWorld::TearDown();
    }
};

TEST_F(Recommendations, OpenOverTheirPlaceWhileSomebodyWantsThem) {
    const auto banner = ZudaveviBanner::Instance();
    // The wish to show is remembered: the banner opens later, once the place has heard that its
    // advert started and was loaded, without a second ShowAd.
    banner->ShowAd();
    EXPECT_FALSE(Opened) << "before anybody has a place for them";

    Send(place, "OnCurrentAdStart", std::string("others"));
    Send(place, "OnAdLoadFinished");
    Frames(1);
    ASSERT_TRUE(Opened);
    const Vec2 screen = Screen::Size();
    // Layouts are 1280 units high. Right is a margin from the screen's right edge and not a
    // coordinate: on a screen of 720 by 1280 the scale is 1 and the margin is 720 - 20 - 400 =
    // 300.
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

    // The place is loaded by now, so this opens at once, with no frame in between.
    banner->ShowAd();
    EXPECT_TRUE(Opened) << "a second time";
    Frames(1);
    World::Pause(true);
    World::Pause(false);
    EXPECT_FALSE(Opened) << "after a time in the background";
}

// Writes each message down as a word, so that one string shows both which messages came and in
// what order. Errors are written with their own text.
struct Hearer : Component {
    COMPONENT(Hearer, Component)

public:
    // Static, so it outlasts the objects: what is said while a Hearer is being destroyed can still
    // be read.
    static inline std::string heard;
    void OnCurrentAdVisible(bool isVisible) { heard += isVisible ? "visible " : "hidden "; }
    void OnCurrentAdUnreadCount(int count) { heard += std::to_string(count) + " new "; }
    void OnAdLoadFinished() { heard += "loaded "; }
    void OnAdLoadFinishedWithError(std::string error) { heard += error + " "; }
    void OnCurrentAdOpened() { heard += "opened "; }
    void OnCurrentAdClosed() { heard += "closed "; }
    void OnCurrentAdClosedWithError(std::string error) { heard += error + " "; }
    void OnAdRemoved() { heard += "removed "; }
};
STORED(Hearer)
MESSAGES(Hearer, OnCurrentAdVisible, OnCurrentAdUnreadCount, OnAdLoadFinished, OnAdLoadFinishedWithError, OnCurrentAdOpened, OnCurrentAdClosed,
         OnCurrentAdClosedWithError, OnAdRemoved)

TEST_F(Recommendations, TellTheirPlaceWhatTheServiceSays) {
    // Reading empties the record, so each expectation covers just what was said since the one
    // before.
    const auto heard = [] { return std::exchange(Hearer::heard, ""); };
    Answers = [](const std::string& question) { return question == "isEnableRecommendBanner" ? "on" : question == "getRecommendUnreadCount" ? "success=3" : Off(question); };
    const auto mine = addHearer();
    Frames(1);
    EXPECT_EQ(heard(), "hidden hidden hidden ");       // from the start, when it joins, and while the service is asked
    // The first question is still running, so this one is refused with isBusy and the running one
    // goes on to its end.
    HostFendril::UpdateState();
    EXPECT_TRUE(HostFendril::IsBusy()) << "who is refused leaves the running one alone";
    EXPECT_EQ(heard(), "hidden isBusy ");
    Frames(10);
    EXPECT_FALSE(HostFendril::IsBusy());
    EXPECT_EQ(heard(), "loaded 3 new visible ");
    // What was known before, 3 new and visible, is told again first; the new answer, hidden,
    // follows when the service has replied.
    Answers = Off;
    HostFendril::UpdateState();
    Frames(10);
    EXPECT_EQ(heard(), "3 new visible loaded hidden ");
    Destroy(mine);
    Frames(1);
    EXPECT_EQ(heard(), "removed hidden ");
}

TEST_F(Recommendations, HaveAScreenOfTheirOwnThatThePlayerCloses) {
    const auto heard = [] { return std::exchange(Hearer::heard, ""); };
    addHearer();
    Frames(10);
    heard();
    // GetAd finds "mine" only after the initializer has registered it, so this may be called only
    // after addHearer and some frames.
    const auto open = [] { HostFendril::Open(*HostFendril::GetAd("mine")); };
    open();
    Frames(3);
    EXPECT_EQ(heard(), "hidden opened hidden ");
    open();
    EXPECT_EQ(heard(), "hidden isBusy or Disabled ") << "while it's there";
    // Closing by the back key also asks the service for its state anew, hence "loaded" after
    // "closed".
    FindFirst<HostFendrilEmulationView>()->OnBackKeyRecieved();
    Frames(10);
    EXPECT_EQ(heard(), "closed hidden loaded hidden ");
    HasService = false;
    open();
    Frames(3);
    EXPECT_EQ(heard(), "hidden no service ");
    EXPECT_FALSE(HostFendril::IsBusy());
}

TEST_F(Recommendations, StayUntilNobodyWantsThemAnyMore) {
    Send(place, "OnCurrentAdStart", std::string("others"));
    Send(place, "OnAdLoadFinished");
    // Two holders want the banner, and no ShowAd is needed. Assigning an empty value gives a hold
    // back; the banner closes with the last one.
    auto dialog = ZudaveviBanner::Take(), page = ZudaveviBanner::Take();
    dialog = {};
    EXPECT_TRUE(Opened);
    page = {};
    EXPECT_FALSE(Opened);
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
    // The place's messages aren't sent again: what it heard while the service was missing still
    // counts, and just the request is repeated.
    banner->ShowAd();
    EXPECT_TRUE(Opened);
}
