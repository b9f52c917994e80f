/*
 * Checks how touches are turned into messages and handed on. TouchListener writes each message it
 * gets into a shared text, which the checks read with Told(), so both the kind and the order of
 * messages count. The fixture makes an area of 100 x 100 in the middle, from 150 to 250, and
 * points its TouchEx at the listener on the same object. The other checks put widgets that fill
 * the canvas on top.
 */
#include "tests/client/common/widgets/WithWidgets.h"

#include "client/common/widgets/buttons/EventTransfer.h"
#include "client/common/widgets/buttons/ScreenTouchedObj.h"
#include "client/common/widgets/buttons/TouchEx.h"
#include "engine/ui/ScrollView.h"

class TouchListener : public Component, public TouchEx::IClickMessage, public TouchEx::ILongTouchMessage,
                      public TouchEx::IRepeatMessage, public ScreenTouchedObj::ITouchedScreenNotify {
    COMPONENT(TouchListener, Component)

public:
    void OnClicked(Ref<Object>) override { told += "click "; }
    void OnLongTouched(Ref<Object>) override { told += "long "; }
    void OnRepeated(Ref<Object>, std::uint64_t count) override { told += std::to_string(count) + " "; }
    void OnTouchedScreenNotify() override { told += Owner()->Name() + " "; }
};
STORED(TouchListener)

namespace {

struct TouchTest : WithWidgets {
    Ref<TouchEx> touch;

    void SetUp() override {
        WithWidgets::SetUp();
        const auto area = Make(R"(<Object name="A" rect="100x100"><Image/><TouchEx/><TouchListener/></Object>)");
        touch = area->Get<TouchEx>();
        // The listener gets its messages through this target; it's set after Make(), when the
        // object exists.
        touch->NotifyTarget = area;
    }
    std::string hold(double seconds) {
        Down({200, 200});
        // The seconds are cut down to whole frames, less one: 0.4 seconds are 25 frames, so 24
        // pass between press and release.
        Frames(int(seconds / FRAME) - 1);
        Up({200, 200});
        return Told();
    }
};

TEST_F(TouchTest, LongTouchTakesThePlaceOfTheClick) {
    touch->Longtouch().Enable = true;
    touch->Repeat().Set(true, 0.25f, 0.125f);
    EXPECT_EQ(hold(0.1), "click ");
    // Repeats come after 0.25 seconds and then every 0.125: at 0.25 and 0.375, so two fit into 0.4
    // seconds. A third would be due at 0.5, but in the longer hold the long touch comes instead
    // and ends them.
    EXPECT_EQ(hold(0.4), "1 2 click ");
    EXPECT_EQ(hold(1), "1 2 long ");

    Down({200, 200});                                      // the finger leaves: nothing more comes
    Move({300, 200});
    Frames(64);
    Up({300, 200});
    EXPECT_EQ(Told(), "");
}

TEST_F(TouchTest, ScreenTellsTheNewestListenerThatIsStillThere) {
    const auto screen = Make(R"(<Object name="S" rect="fill"><Image/><ScreenTouchedObj/></Object>)")->Get<ScreenTouchedObj>();
    const auto listener = [](const char* name) { auto one = NewObject(name); one->Add<TouchListener>(); return one; };
    const auto newest = listener("newest"), gone = listener("gone");
    screen->EntryObject(listener("oldest"), false);
    // The flag true keeps an entry for one touch only: newest answers the first tap and is gone
    // for the next two, while oldest stays.
    screen->EntryObject(newest, true);
    screen->EntryObject(gone, false);
    Destroy(gone);
    Tap({10, 10});
    EXPECT_EQ(Told(), "");                                 // not active yet
    screen->SetActiveScreen(true);
    for (int i = 0; i < 3; ++i) Tap({10, 10});
    EXPECT_EQ(Told(), "newest oldest oldest ");
}

TEST_F(TouchTest, TransferMovesTheListBelow) {
    const auto top = Make(R"(<Object name="Top" rect="fill">
        <Object name="List" rect="fill"><ScrollView content="Content" horizontal="false"/><Object name="Content" rect="top 800"/></Object>
        <Object name="Cover" rect="fill"><Image/><EventTransfer _ObjTargets="Hidden; List"/></Object>
        <Object name="Hidden" active="false"/></Object>)");
    const auto height = [&] { return top->Find("List/Content")->Place().WorldPosition().y; };
    const float before = height();
    Down({200, 100});
    // The first move only begins the drag. From there the list follows, 120 to 160, which makes
    // the 40 pixels below. Hidden stands first among the targets and must not keep the touch from
    // the list.
    Move({200, 120});
    Move({200, 160});
    EXPECT_FLOAT_EQ(height(), before + 40);
    Up({200, 160});
    EXPECT_FALSE(top->Find("List")->Get<ScrollView>()->IsDragged());
}

}    // namespace
