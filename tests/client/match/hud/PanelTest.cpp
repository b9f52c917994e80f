/*
 * Tries the manager of the match panels on a display put together in memory: who is updated, how
 * fades, infos and cut-ins follow one another, and what keeps a panel from being made. A test adds
 * records to the store, where CreatePanel looks them up by id, or hands its own panels and objects
 * to a layer, and then moves time with UpdateDelta or frames. Panels and listeners write into
 * told; Told() gives that back and empties it, so a check sees what came since the last one.
 */
#include "client/framework/ui/CanvasSetupManager.h"
#include "client/match/hud/MatchPanelMan.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchEventMan.h"
#include "engine/asset/AssetKind.h"
#include "engine/asset/Blueprint.h"
#include "engine/device/Window.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasScaler.h"
#include "engine/ui/Image.h"
#include "tests/engine/InWorld.h"

using namespace match;
using namespace match::panel;

namespace {

// Switched on from the start, so that it is updated and hears of being hidden.
struct TestPanel : IPanel {
    std::function<void()> onUpdate;
    TestPanel() { SetEnable(true); }
    void UpdateDelta(float) override { if (onUpdate) onUpdate(); }
    void OnBeforeDisable() override { told += "hidden "; }
};

struct BrokenConfig : MatchPanelConfig { RECORD_ON(MatchPanelConfig) };
struct BrokenPanel : IPanel { explicit BrokenPanel(const BrokenConfig&) { throw std::runtime_error("broken"); } };
// Ties the record class to its panel before the tests run, which is how CreatePanel gets from the
// record of an id to the panel.
const bool KNOWN = panel::AddPanel<BrokenConfig, BrokenPanel>();

// A display with a front canvas that has a fade.
struct PanelTest : InWorld {
    std::shared_ptr<Store> db = std::make_shared<Store>();
    std::shared_ptr<MatchPlaybackConfig> config = std::make_shared<MatchPlaybackConfig>();

    PanelTest() {
        const auto canvas = [](const char* child) {
            auto top = std::make_unique<Object>("Canvas");
            top->Add<Canvas>();
            top->Add<CanvasScaler>();
            top->Attach(std::make_unique<Object>(child))->Add<Image>();
            return std::make_shared<Blueprint>(std::move(top));
        };
        MatchPanelManConfig display;
        display.Canvas = canvas("Shade"), display.FrontCanvas = canvas("WIPE");
        MatchCommon::Init();
        auto& match = MatchCommon::Common();
        match.PanelDB = db, match.Config = config, match.RootTransform = NewObject("match");
        MatchPanelMan::Init();
        MatchPanelMan::Setup(display);
    }
    ~PanelTest() override {
        MatchPanelMan::Quit();
        MatchCommon::Quit();
    }

    template <class T> T& Add(const std::string& id) {
        auto record = std::make_shared<T>();
        db->Add(id, record);
        return *record;
    }
    static bool IsBlack() { return FindObject("WIPE")->Get<Image>()->IsEnabled(); }
};

TEST_F(PanelTest, LayersStandInTheirOrder) {
    EXPECT_EQ(MatchPanelMan::Layer(PanelLayer::Filter)->SiblingIndex(), 0);
    // Layers are named by their numbers. Later siblings are drawn over earlier ones, so the fade
    // covers the dialogs.
    EXPECT_EQ(MatchPanelMan::Layer(PanelLayer::LiveIcon)->Name(), "18");
    EXPECT_EQ(MatchPanelMan::Layer(PanelLayer::ChallengeDialog)->Name(), "4");
    EXPECT_LT(MatchPanelMan::Layer(PanelLayer::ChallengeDialog)->Parent()->SiblingIndex(), FindObject("WIPE")->SiblingIndex());
    EXPECT_FALSE(MatchPanelMan::Layer(PanelLayer::ChallengeClearAnimation)) << "there is no overlap canvas";
}

TEST_F(PanelTest, DisplayStaysWholeWhenTheWindowChangesItsShape) {
    // One wide window, one taller than 9:16 and one of just that shape.
    for (const Vec2 size : {Vec2{1600, 900}, {720, 1600}, {720, 1280}}) {
        const Window window({.width = int(size.x), .height = int(size.y)});
        Qm::CanvasSetupManager::AllCanvasSetup();
        MatchPanelMan::UpdateDelta(0);
        Frames(1);
        for (const auto layer : {PanelLayer::Score, PanelLayer::OptionMenu}) {
            const auto object = MatchPanelMan::Layer(layer);
            const Box area = object->Place().Area(), part = Qm::CanvasSetupManager::VisiblePart();
            // VisiblePart is a share of the window, so multiplied by the size it is in pixels.
            // Corners may be off by less than one.
            EXPECT_LT((LocalToScreen(*object, area.min) - part.min * size).Length(), 1) << size.x << " x " << size.y;
            EXPECT_LT((LocalToScreen(*object, area.max) - part.max * size).Length(), 1) << size.x << " x " << size.y;
        }
    }
}

TEST_F(PanelTest, PanelsComeAndGoWhileOthersAreUpdated) {
    auto second = std::make_unique<TestPanel>();
    TestPanel first, third;
    // The first panel removes the second in the middle of the round and then fails. The second
    // must not be called any more, and the third must still have its turn.
    first.onUpdate = [&] { second.reset(); throw std::runtime_error("failed"); };
    second->onUpdate = [] { told += "second "; };
    third.onUpdate = [] { told += "third "; };
    for (IPanel* panel : {static_cast<IPanel*>(&first), static_cast<IPanel*>(second.get()), static_cast<IPanel*>(&third)})
        MatchPanelMan::AddPanel(PanelLayer::HUD, panel);
    MatchPanelMan::UpdateDelta(0.1f);
    EXPECT_EQ(Told(), "panel: failed third ");
    MatchPanelMan::SetVisible(PanelLayer::HUD, false);
    // Hiding a layer that is hidden already must not tell its panels again.
    MatchPanelMan::SetVisible(PanelLayer::HUD, false);
    EXPECT_EQ(Told(), "hidden hidden ") << "once for each of the two";
}

TEST_F(PanelTest, SettingsAndVersionsSwitchPanelsOff) {
    Add<MatchPanelCutInConfig>("Foul").MinApplicationVersion = "0.9";
    EXPECT_TRUE(MatchPanel::CreatePanel("Foul"));
    EXPECT_FALSE(MatchPanel::CreatePanel("None"));
    config->Set(false, "match/panel/Foul/enable");
    EXPECT_FALSE(MatchPanel::CreatePanel("Foul"));
    // The version of the running game is at least 0.9 but below 1.0.1, so the limit of Foul let it
    // through and this one doesn't.
    Add<MatchPanelCutInConfig>("New").MinApplicationVersion = "1.0.1";
    EXPECT_FALSE(MatchPanel::CreatePanel("New"));

    EXPECT_TRUE(IsOlderVersion("1.9", "1.10.1")) << "numbers are compared, not letters";
    // A part that is left out counts as zero.
    EXPECT_FALSE(IsOlderVersion("2.0.0", "2"));

    Add<BrokenConfig>("Broken");
    // The error ends up in told, and the caller gets a panel that is off rather than nothing.
    EXPECT_FALSE(MatchPanel::CreatePanel("Broken")->Enable()) << "the match goes on without it";
    EXPECT_EQ(Told(), "panel Broken: broken ");
}

TEST_F(PanelTest, FadesGoOnFromWhereTheyAre) {
    MatchPanelMan::FadeOut(0);
    EXPECT_TRUE(MatchPanelMan::IsFadeOutFinished());
    MatchPanelMan::FadeIn(1);
    MatchPanelMan::UpdateDelta(0.75f);
    // The fade out starts from what the fade in had reached, not from clear. The times are
    // fractions that a float holds exactly, so the alpha can be compared for equality.
    MatchPanelMan::FadeOut(1);
    MatchPanelMan::UpdateDelta(0.125f);
    EXPECT_EQ(FindObject("WIPE")->Get<Image>()->GetColor().a, 0.25f);
    EXPECT_FALSE(MatchPanelMan::IsFadeOutFinished());
    MatchPanelMan::FadeIn(0);
    // A fade without length is over at the next update, and the image is then switched off, not
    // merely clear.
    MatchPanelMan::UpdateDelta(0);
    EXPECT_FALSE(IsBlack());
}

TEST_F(PanelTest, InfosWaitForOneAnother) {
    const auto first = NewObject("First"), second = NewObject("Second"), third = NewObject("Third");
    for (const auto info : {first, second, third}) MatchPanelMan::AddInfo(PanelLayer::Panel, info);
    // An info that is destroyed while it waits is passed over. The third still has to wait, as the
    // first is on display.
    DestroyNow(second);
    MatchPanelMan::UpdateDelta(0);
    EXPECT_TRUE(first->IsActive());
    EXPECT_FALSE(third->IsActive());
    // No frame passes after this, so the queue has to move on at the very next update.
    Destroy(first);
    MatchPanelMan::UpdateDelta(0);
    EXPECT_TRUE(third->IsActive());
}

TEST_F(PanelTest, VisibleLayersTakeTheBackKey) {
    // The lower layer is asked first and lets the key pass with false; the upper one takes it with
    // true. A listener lasts as long as its handle, and one on a hidden layer isn't asked, so the
    // second press finds nobody.
    const auto lower = MatchPanelMan::ListenToBack(PanelLayer::HUD, [] { return told += "lower ", false; });
    auto upper = MatchPanelMan::ListenToBack(PanelLayer::OptionMenu, [] { return told += "upper ", true; });
    EXPECT_TRUE(MatchPanelMan::InvokeOnBack());
    MatchPanelMan::SetVisible(PanelLayer::HUD, false);
    upper.reset();
    EXPECT_FALSE(MatchPanelMan::InvokeOnBack());
    EXPECT_EQ(Told(), "lower upper ");
}

// As its own record class stands in its .cpp file, the store is read as a file.
TEST_F(PanelTest, CutInsFollowTheMatch) {
    const std::string file = R"({"Man": {"is": "match::panel::(anonymous namespace)::MatchPanelCutInManConfig", "with": {"Foul": "Foul", "FreeKick": "Free",
        "PenaltyShootout": "PK"}}})";
    const auto stored = std::static_pointer_cast<Store>(FindAssetKind(NameOf<Store>())->read({"DB", file, {}}));
    // CreatePanel looks in the store of the fixture, so the record is put there under the same id.
    db->Add("Man", stored->Find<MatchPanelConfig>("Man"));
    for (const char* id : {"Foul", "Free", "PK"}) {
        auto& cutIn = Add<MatchPanelCutInConfig>(id);
        // The object bears the id of its record, so the name of the clone tells which cut-in is
        // shown.
        cutIn.Panel = std::make_shared<Blueprint>(std::make_unique<Object>(id));
        cutIn.BeforeTime = 0.5f, cutIn.EndTime = 1;
    }
    const auto man = MatchPanel::CreatePanel("Man");
    const auto hub = MatchEventMan::GetInstance();
    const auto shown = [&] {
        // A frame passes before the layer is looked at. Its last child is the one in front, so a
        // new cut-in counts even if the old one were still there.
        world.Frame(FRAME);
        const auto below = MatchPanelMan::Layer(PanelLayer::CutIn)->Children();
        return below.empty() ? "" : below.back()->Name();
    };
    hub->OnOutOfPlayStarted(playback::OutOfPlayCause::Foul);
    EXPECT_EQ(shown(), "Foul(Clone)");
    hub->OnSetplayStarted({}, CSDEF::MATCH::SETPLAY::FK_DIRECT);
    EXPECT_EQ(shown(), "Free(Clone)");
    EXPECT_FALSE(MatchPanelMan::IsCutInTransitionTime());
    // EndTime is 1, so a second is enough to end the cut-in.
    MatchPanelMan::UpdateDelta(1);
    EXPECT_EQ(shown(), "");
    hub->OnSkipStateChanged(true);
    hub->OnSetplayStarted({}, CSDEF::MATCH::SETPLAY::PK_MATCH);
    hub->OnSkipStateChanged(false);
    hub->OnSetplayStarted({}, CSDEF::MATCH::SETPLAY::PK_MATCH);
    EXPECT_EQ(shown(), "") << "the shoot-out is told only once, and then it was skipped";
}

}    // namespace
