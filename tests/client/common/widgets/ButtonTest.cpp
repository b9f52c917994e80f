/*
 * Drives button widgets with simulated touches and checks what the player sees and which callbacks
 * come. The tests build their objects from markup with Make, send Down, Move, Up or Tap in canvas
 * points, or set states directly, and then read scale, colour or state. Callbacks from the fixture
 * write words to a shared string that Told returns and empties, so a check sees just what came
 * since the one before.
 */
#include "tests/client/common/widgets/WithWidgets.h"

#include "client/common/widgets/buttons/ButtonAction.h"
#include "client/common/widgets/buttons/ButtonScroll.h"
#include "client/common/widgets/buttons/ButtonToggle.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"

namespace {

struct ButtonTest : WithWidgets {
    Callback<> telling(std::string what) { return {canvas, [=] { told += what + " "; }}; }
};

TEST_F(ButtonTest, ShrinksWhileItIsHeld) {
    const auto button = Make(R"(<Object name="B" rect="100x50"><Image/><Button/><ButtonAction/></Object>)");
    button->Get<Button>()->Clicked.Add(telling("click"));
    const auto scale = [&] { return button->Place().Scale().x; };

    Down({200, 200});
    EXPECT_FLOAT_EQ(scale(), 0.8f);
    Up({200, 200});
    EXPECT_EQ(scale(), 1);
    EXPECT_EQ(Told(), "click ");

    Down({200, 200});
    // The button reaches from 150 to 250, so 300 is outside. Leaving it ends the shrinking for
    // this touch, and coming back does not start it again.
    Move({300, 200});
    EXPECT_EQ(scale(), 1);
    Move({200, 200});                                      // back again
    EXPECT_EQ(scale(), 1);
    Up({200, 200});
}

TEST_F(ButtonTest, IsDarkWhileItCanNotBeUsed) {
    const auto group = Make(R"(<Object name="G" rect="fill"><CanvasGroup/>
        <Object name="B" rect="100x50"><Image color="#808080"/><Button/><ButtonAction/></Object></Object>)");
    const auto button = group->Find("B");
    // A frame has to pass before the colour is read, so that the button can take on its new state.
    const auto light = [&] { Frames(1); return button->Get<Image>()->GetColor().r; };
    const float usual = light();

    button->Get<ButtonAction>()->SetEnable(false);
    // Its own flag and the group both switch the button off now, yet the light is halved once, not
    // twice.
    group->Get<CanvasGroup>()->SetInteractable(false);
    EXPECT_FLOAT_EQ(light(), usual / 2);
    button->Get<ButtonAction>()->SetEnable(true);
    EXPECT_FLOAT_EQ(light(), usual / 2);                   // the group still forbids it
    // The new colour becomes the base for the darkening: 0.8 shows as 0.4 now, and in full once
    // the group allows it again.
    button->Get<ButtonAction>()->SetColor({0.8f, 0, 0, 1});
    EXPECT_FLOAT_EQ(light(), 0.4f);
    group->Get<CanvasGroup>()->SetInteractable(true);
    EXPECT_FLOAT_EQ(light(), 0.8f);
}

TEST_F(ButtonTest, CanBeSwitchedOffBeforeItsFirstFrame) {
    const auto row = Make(R"(<Object name="B" active="false" rect="100x50"><Image/><Button/><ButtonAction/></Object>)");
    row->SetActive(true);
    // No frame has run since the object became active, so whatever its components do in their
    // first one must not undo this.
    row->Get<ButtonAction>()->SetEnable(false);
    Frames(2);
    EXPECT_FALSE(row->Get<Button>()->Interactable());
}

TEST_F(ButtonTest, InAListIsTappedOrMovesTheList) {
    const auto list = Make(R"(<Object name="List" rect="200x200"><ScrollView content="Content" horizontal="false"/>
        <Object name="Content" rect="top 400"><Object name="B" rect="top 100"><Image/><Button/><ButtonAction/><ButtonScroll scrollRectObj="List"/></Object></Object></Object>)");
    const auto button = list->Find("Content/B");
    button->Get<ButtonScroll>()->AddClickEvent(telling("click"));

    Down({200, 250});
    // Five points each way still count as a tap, although the list could be dragged.
    Move({205, 255});
    Up({205, 255});
    EXPECT_EQ(Told(), "click ");

    const float before = button->Place().WorldPosition().y;
    Down({200, 250});
    Move({200, 270});
    EXPECT_EQ(button->Place().Scale().x, 1);
    Move({200, 290});
    EXPECT_GT(button->Place().WorldPosition().y, before + 10);
    // The finger is back where it began, but after the list has moved the touch is no click any
    // more.
    Up({200, 250});
    EXPECT_EQ(Told(), "");
}

TEST_F(ButtonTest, OfSeveralSwitchesOneIsOn) {
    const std::string one = R"(<Object name="S" rect="left 100"><ButtonSwitch><dataOn obj="On"/><dataOff obj="Off"/></ButtonSwitch>
        <Object name="On" rect="fill"><Image/><Button/></Object><Object name="Off" rect="fill"><Image/><Button/></Object></Object>)";
    auto two = one;
    // Makes the second switch from a copy, named T and on the right; 14 is the length of the
    // replaced text, from the quote before S to the end of left.
    two.replace(two.find("\"S\" rect=\"left"), 14, "\"T\" rect=\"right");
    const auto group = Make(R"(<Object name="G" rect="fill"><ButtonToggle><datas><Item buttonSwitch="S"/><Item buttonSwitch="T" isInitActive="false"/></datas></ButtonToggle>)"
                            + one + two + "</Object>");
    group->Get<ButtonToggle>()->onToggleChanged.Add(telling("changed"));
    const auto isOn = [&](const char* name) { return group->Find(name)->Get<ButtonSwitch>()->GetState() == ButtonSwitch::STATE::ON; };
    EXPECT_TRUE(isOn("S") && !isOn("T"));

    for (int i = 0; i < 2; ++i) {                          // the second tap meets the one that is on
        // 350 lies in the right 100 of the canvas, on T. A tap on the switch that is on leaves it
        // on, but onToggleChanged still comes.
        Tap({350, 200});
        EXPECT_TRUE(!isOn("S") && isOn("T"));
        EXPECT_TRUE(group->Find("T/On")->IsActive() && !group->Find("T/Off")->IsActive());
        EXPECT_EQ(Told(), "changed ");
    }
    EXPECT_EQ(group->Get<ButtonToggle>()->GetIndexActive(), 1);
}

}    // namespace
