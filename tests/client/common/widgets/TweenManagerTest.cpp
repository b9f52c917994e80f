/*
 * Checks lists of tweens that a layout describes and a TweenManager runs. Items marked FirstStart
 * begin when the object is shown or when code calls Run(); others wait until a finished item names
 * them. The checks look at the targets after a few frames, and above all at the order of showing,
 * running and hiding, since a tween that goes from a given value to the present one depends on
 * what it finds at its start.
 */
#include "tests/client/common/widgets/WithWidgets.h"

#include "client/common/widgets/moving/TweenManager.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"

namespace {

using TweenManagerTest = WithWidgets;

TEST_F(TweenManagerTest, OneTweenStartsTheNext) {
    const auto top = Make(R"(<Object name="Top">
        <TweenManager programCallback="true"><tweenDatas>
            <Item TargetObject="Plate" FirstStart="true" X="30" UseRelativePosition="true" Time="0.5" CompleteCallbackElementNumber="1"/>
            <Item TargetObject="Label" TweenType="TextAnim" Time="0.5"/>
        </tweenDatas></TweenManager>
        <Object name="Plate" rect="20x20"/><Object name="Label" rect="20x20"><Text text="ABCDE"/></Object></Object>)");
    const auto tween = top->Get<TweenManager>();
    const auto text = top->Find("Label")->Get<Text>();
    EXPECT_TRUE(tween->bMoving());

    Frames(32);
    EXPECT_FLOAT_EQ(top->Find("Plate")->Place().Position().x, 30);
    EXPECT_FALSE(tween->bMoving());                        // one has reported
    // CheckMoving() also sees the label's tween that has just begun, while bMoving() is already
    // false. Which of the two is asked makes a difference in a chain.
    EXPECT_TRUE(tween->CheckMoving());
    // Half of the time shows half of the five letters, 2.5, cut down to two.
    Frames(16);
    EXPECT_EQ(text->GetText(), "AB");
    Frames(20);
    EXPECT_EQ(text->GetText(), "ABCDE");
    EXPECT_FALSE(tween->CheckMoving());
}

// The object is taken by value, so the coroutine's frame holds its own reference across the wait.
Routine showInAFrame(Ref<Object> object) {
    co_await NextFrame;
    object->SetActive(true);
}

TEST_F(TweenManagerTest, WhoIsRunAsHeAppearsGrowsOnce) {
    const auto top = Make(R"(<Object name="Top" active="false"><TweenManager><tweenDatas>
        <Item TargetObject="." FirstStart="true" TweenType="ScaleFrom" X="2" Y="2" Time="0.1"/></tweenDatas></TweenManager></Object>)");
    top->SetActive(true);
    // Showing it has already begun the tween. A second start that took the scale of 2 for the size
    // to end at would not come back to 1.
    top->Get<TweenManager>()->Run(true, true);
    Frames(10);
    EXPECT_NEAR(top->Place().Scale().x, 1, 1e-3);
}

TEST_F(TweenManagerTest, WhatGrowsInIsntSeenAtItsFullSizeBefore) {
    const auto top = Make(R"(<Object name="Top" active="false"><TweenManager><tweenDatas>
        <Item TargetObject="." FirstStart="true" TweenType="ScaleFrom" X="0.1" Y="0.1" Time="0.1"/></tweenDatas></TweenManager></Object>)");
    // The routine runs on an object of its own, as the hidden one can't be the one that shows
    // itself. It appears in the middle of a frame, and that same frame must already end at the
    // small scale.
    NewObject("Screen")->Add<Component>()->Start(showInAFrame(top));
    Frames(1);
    EXPECT_NEAR(top->Place().Scale().x, 0.1, 1e-3);
    Frames(10);
    EXPECT_NEAR(top->Place().Scale().x, 1, 1e-3);
}

// Screens hide what is shown at their end in the call that makes them.
TEST_F(TweenManagerTest, WhatIsHiddenAtFirstStillGrowsInWhenItIsShown) {
    const auto top = Make(R"(<Object name="Top" active="false"><TweenManager><tweenDatas>
        <Item TargetObject="." FirstStart="true" TweenType="ScaleFrom" X="0.1" Y="0.1" Time="0.1"/></tweenDatas></TweenManager></Object>)");
    top->SetActive(true);
    top->SetActive(false);
    // More frames than the 0.1 seconds of the tween pass while it's hidden. Two frames after it's
    // shown only 0.03 seconds are gone, so a scale under 0.5 proves that the time didn't run on
    // before.
    Frames(10);
    top->SetActive(true);
    Frames(2);
    EXPECT_LT(top->Place().Scale().x, 0.5);
    Frames(10);
    EXPECT_NEAR(top->Place().Scale().x, 1, 1e-3);
}

TEST_F(TweenManagerTest, CodeRunsAListAgainFromWhereItBegan) {
    const auto top = Make(R"(<Object name="Top">
        <TweenManager programTrigger="true"><tweenDatas>
            <Item TargetObject="Plate" FirstStart="true" TweenType="ScaleTo" X="2" Time="0.25"/>
            <Item TargetObject="Plate" FirstStart="true" TweenType="ColorFade" FromColor="#000" ToColor="#f00" Time="0.25"/>
            <Item TargetObject="Plate" FirstStart="true" TweenType="AlphaFade" FromColor="#0000" ToColor="#000f" Delay="0.1" Time="0.1"/>
            <Item TargetObject="Plate" FirstStart="true" TweenType="SizeFrom" X="0" Time="0.25"/>
            <Item FirstStart="true"/>
        </tweenDatas></TweenManager>
        <Object name="Plate" rect="20x20"><Image color="#0f0"/></Object></Object>)");
    const auto tween = top->Get<TweenManager>();
    const auto plate = top->Find("Plate");
    EXPECT_FALSE(tween->CheckMoving());
    EXPECT_EQ(plate->Get<CanvasGroup>()->Alpha(), 0);      // invisible until it fades in

    tween->Run(true, true);
    // The starting size is set within Run(), before a frame passes.
    EXPECT_EQ(plate->Place().Size().x, 0);
    // 17 frames are 0.27 seconds, just past the longest item. The item without a target must not
    // count as moving.
    Frames(17);
    EXPECT_FALSE(tween->CheckMoving());                    // though none reports its end
    EXPECT_EQ(plate->Place().Scale().x, 2);
    EXPECT_EQ(plate->Place().Size().x, 20);
    EXPECT_EQ(plate->Get<CanvasGroup>()->Alpha(), 1);
    EXPECT_EQ(plate->Get<Image>()->GetColor(), Color(1, 0, 0));

    // The layout's own scale and green come back, so the next run starts from the same state as
    // the first.
    tween->init(false, true);
    EXPECT_EQ(plate->Place().Scale().x, 1);
    EXPECT_EQ(plate->Get<Image>()->GetColor(), Color(0, 1, 0));

    tween->Run(true, true);
    tween->Stop();
    EXPECT_FALSE(tween->CheckMoving());
}

TEST_F(TweenManagerTest, ListThatStillMovesStartsAnew) {
    const auto top = Make(R"(<Object name="Top">
        <TweenManager programTrigger="true"><tweenDatas>
            <Item TargetObject="Badge" FirstStart="true" TweenType="ScaleTo" X="2" Time="0.5" LoopType="pingPong"/>
        </tweenDatas></TweenManager>
        <Object name="Badge" rect="20x20"/></Object>)");
    top->Get<TweenManager>()->Run(true, true);
    // At 30 of 32 frames the badge is nearly twice its size. Had the old run gone on, it would
    // stand there again 64 frames later, and a run that began from the present size would not end
    // at 1 either.
    Frames(30);
    top->Get<TweenManager>()->Run(false, true);
    Frames(64);                                            // there and back
    EXPECT_NEAR(top->Find("Badge")->Place().Scale().x, 1, 0.05);
}

}    // namespace
