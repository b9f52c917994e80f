/*
 * Checks which object a pointer finds and which events it gets, in which order. Taker, Dragged and
 * Drop write their events into `told`, mostly as "Object.event", so an expected text is the exact
 * sequence since the last Told(). The scene is a list over the lower half of the screen with a
 * cell as its child on the left: {10, 10} is over both, {70, 10} over the list alone and {90, 90}
 * over neither. Tests add handlers to one or the other to see who takes a press, a drag or a
 * click.
 */
#include "tests/engine/ui/OnScreen.h"

#include "engine/object/Stored.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/EventTrigger.h"
#include "engine/ui/Mask.h"

namespace {

// Tells which events its object takes, and writes them down.
class Taker : public Component,
              public PointerDownHandler, public PointerUpHandler, public PointerClickHandler, public PointerEnterHandler, public PointerExitHandler {
    COMPONENT(Taker, Component)

protected:
    void note(std::string what) { told += Owner()->Name() + "." + what + " "; }

public:
    void OnPointerDown(const PointerEvent&) override { note("down"); }
    void OnPointerUp(const PointerEvent&) override { note("up"); }
    void OnPointerClick(const PointerEvent&) override { note("click"); }
    void OnPointerEnter(const PointerEvent&) override { note("enter"); }
    void OnPointerExit(const PointerEvent&) override { note("exit"); }
};

// As a Taker it takes presses too, so on an object that already has a Taker those events are told
// twice.
class Dragged : public Taker, public BeginDragHandler, public DragHandler, public EndDragHandler {
    COMPONENT(Dragged, Taker)

public:
    void OnBeginDrag(const PointerEvent&) override { note("begin"); }
    void OnDrag(const PointerEvent&) override { note("drag"); }
    // `pressed` is the object the finger went down on, which may be a child of the one that is
    // dragged: "List.end:Cell".
    void OnEndDrag(const PointerEvent& event) override { note("end:" + event.pressed->Name()); }
};

class Flicked : public Component, public DragHandler, public EndDragHandler {
    COMPONENT(Flicked, Component)

public:
    // No end of a drag gives -1 here, so it tells "not ended" from "ended at rest", which is 0.
    float Movement = -1;
    void OnDrag(const PointerEvent&) override {}
    void OnEndDrag(const PointerEvent& event) override { Movement = event.movement.x; }
};

class Drop : public Component, public DropHandler {
    COMPONENT(Drop, Component)

public:
    // `dragged` is the object that took the drag, not the one pressed.
    void OnDrop(const PointerEvent& event) override { told += "drop:" + event.dragged->Name() + " "; }
};

STORED(Taker)
STORED(Dragged)
STORED(Flicked)
STORED(Drop)

struct PointerTest : OnScreen {
    Ref<Object> list = Picture("List", {{0, 0}, {100, 50}})->Owner();
    Ref<Object> cell = Box("Cell", list, {{0, 0}, {50, 50}});

    PointerTest() {
        // The image is what makes the cell findable; without it the touches would go to the list.
        cell->Add<Image>();
        cell->Add<Taker>();
    }
};

TEST_F(PointerTest, PressesEndAsClicksWhereTheyBegan) {
    Tap({10, 10});
    EXPECT_EQ(Told(), "Cell.enter Cell.down Cell.up Cell.click Cell.exit ");
    Down({10, 10});
    // Off the cell, but nobody here takes drags, so the press lasts: the cell still gets its "up",
    // without a click.
    Move({70, 10});
    Up({70, 10});
    EXPECT_EQ(Told(), "Cell.enter Cell.down Cell.exit Cell.up ");
}

TEST_F(PointerTest, RestingFingerTapsNothingThatWasCoveredMeanwhile) {
    Down({10, 10});
    Picture("Dialog", {{0, 0}, {100, 100}});
    // Drops the enter and the down. The dialog is noticed when the finger lifts: the cell is left
    // first, then released, and not clicked.
    Told();
    Up({10, 10});
    EXPECT_EQ(Told(), "Cell.exit Cell.up ");
}

TEST_F(PointerTest, WhoeverTakesTheDragEndsThePress) {
    list->Add<Dragged>();
    Picture("Goal", {{0, 60}, {100, 100}})->Owner()->Add<Drop>();
    Down({10, 10});
    // 9 pixels are not yet a drag, 10 are. In the frame that reaches them the list begins, the
    // cell's press is ended and the first drag is told.
    Move({10, 19});
    EXPECT_EQ(Told(), "Cell.enter List.enter Cell.down ");
    Move({10, 20});
    EXPECT_EQ(Told(), "List.begin Cell.up List.drag ");
    Move({10, 80});
    // The drop is told before the end of the drag, and the cell gets no click, as its press was
    // over long before.
    Up({10, 80});
    EXPECT_EQ(Told(), "Cell.exit List.exit List.drag drop:List List.end:Cell ");
}

// Pages turn for who lets go while moving, whatever moves them.
TEST_F(PointerTest, AFlickIsAsFastWithAMouseThatTellsEachPixel) {
    struct Case { const char* name; int moves, inLastFrame; float movement; };
    // Each case covers 12 pixels a frame for three frames, in one move or in twelve. Two moves of
    // one pixel in the last frame must still count as 12, not as 2, while a frame of rest before
    // the release gives 0.
    for (const auto& [name, moves, inLastFrame, movement] : {Case{"a finger", 1, 1, 12}, {"a mouse", 12, 12, 12}, {"let go early in a frame", 12, 2, 12}, {"at rest", 12, 0, 0}}) {
        SCOPED_TRACE(name);
        const auto flicked = Box("Flicked", canvas, {{0, 50}, {100, 100}})->Add<Flicked>();
        flicked->Owner()->Add<Image>();
        Vec2 at{10, 60};
        Down(at);
        const auto move = [&](int count) {
            while (count--) Input::Add({.kind = Kind::POINTER_MOVE, .position = at += {12.f / float(moves), 0}});
        };
        for (int frame = 0; frame < 3; ++frame) move(moves), Frames(1);
        if (inLastFrame) move(inLastFrame);
        else Frames(1);
        // Up() runs the frame, so the moves of the last frame and the release arrive together.
        Up(at);
        EXPECT_NEAR(flicked->Movement, movement, 1e-3f);
        // The next case puts its object in the same place.
        DestroyNow(flicked->Owner());
    }
}

TEST_F(PointerTest, WhatIsDraggedItselfCanStillBeClicked) {
    cell->Add<Dragged>();
    Down({10, 10});
    // The drag begins on the pressed object itself, so its press goes on: up and click still come,
    // and before the end of the drag.
    Move({30, 10});
    Told();
    Up({30, 10});
    EXPECT_EQ(Told(), "Cell.up Cell.up Cell.click Cell.click Cell.end:Cell Cell.exit Cell.exit ");
}

TEST_F(PointerTest, TheTopmostThatCatchesTouchesIsFound) {
    const auto at = [&](Vec2 position) {
        const auto object = Pointers::ObjectAt(position);
        return object ? object->Name() : "";
    };
    EXPECT_EQ(at({10, 10}), "Cell");
    const auto cover = Picture("Cover", {{0, 0}, {100, 100}}, {0, 0, 0, 0});
    EXPECT_EQ(at({10, 10}), "Cover");    // alpha has no say
    cover->SetCatchesTouches(false);
    EXPECT_EQ(at({10, 10}), "Cell");
    cover->SetCatchesTouches(true);
    cover->Owner()->Add<CanvasGroup>()->SetBlocksTouches(false);
    EXPECT_EQ(at({10, 10}), "Cell");
    // Without a width it covers no point, so the list behind it is found.
    cell->Place().SetScale({0, 1, 1});
    EXPECT_EQ(at({10, 10}), "List");
    cell->Place().SetScale({-1, 1, 1});    // mirrored to the left, out of the screen
    EXPECT_EQ(at({10, 10}), "List");
    EXPECT_EQ(at({-10, 10}), "Cell");
    // The mask cuts off what sticks out of the list, and the mirrored cell lies outside it.
    list->Add<RectMask>();
    EXPECT_EQ(at({-10, 10}), "");
    list->SetActive(false);
    EXPECT_EQ(at({10, 10}), "");

    const auto front = NewObject("Front");
    front->Add<Canvas>()->SetOrder(5);
    // Switched off, it takes away the touches of what lies under its object. The first canvas has
    // none and is touched all the same.
    const auto lock = front->Add<TouchReception>();
    Box("Panel", front, {{0, 0}, {100, 100}})->Add<TouchArea>();
    front->SetSiblingIndex(0);
    EXPECT_EQ(at({10, 10}), "Panel");
    lock->SetEnabled(false);
    EXPECT_EQ(at({10, 10}), "");
}

TEST_F(PointerTest, OnlyTheFirstFingerCountsWithoutMultiTouch) {
    Pointers::SetMultiTouch(false);
    Down({10, 10});
    Down({20, 20}, 1);
    EXPECT_EQ(Pointers::TouchCount(), 1);
    Up({20, 20}, 1);
    Up({10, 10});
    // The setting isn't part of the fixture, so it is put back before the test goes on with two
    // fingers.
    Pointers::SetMultiTouch(true);
    EXPECT_EQ(Told(), "Cell.enter Cell.down Cell.up Cell.click Cell.exit ");
    Down({10, 10}, 1);
    Down({20, 20}, 0);
    // Touches are listed in the order they came down: index 1 is the second finger, although its
    // pointer is 0.
    EXPECT_EQ(Pointers::Touches().at(1).position, Vec2(20, 20));
    Up({10, 10}, 1);
    Up({20, 20}, 0);
}

TEST_F(PointerTest, AFingerThatIsLostLetsGoWithoutAClick) {
    list->Add<Dragged>();
    const auto lose = [this] {
        // Names no pointer and no position; no touch is left afterwards.
        Input::Add({.kind = InputEvent::Kind::POINTER_LOST});
        Frames(1);
        EXPECT_EQ(Pointers::TouchCount(), 0);
        return Told();
    };
    Down({10, 10});
    Told();
    EXPECT_EQ(lose(), "Cell.exit List.exit Cell.up ");
    Down({10, 10});
    Move({30, 10});
    Told();
    // The cell's "up" was told when the drag began, so here the list gets its last drag and its
    // end. No drop is told.
    EXPECT_EQ(lose(), "Cell.exit List.exit List.drag List.end:Cell ");
}

TEST_F(PointerTest, WhatOpensTakesTheClicksOfTheOtherFingers) {
    list->Add<Taker>();
    // The first finger's click ends the clicks of the others: the second still gets its exit and
    // its up on the list, but no click.
    cell->Add<EventTrigger>()->Add(PointerKind::CLICK, {cell, [](const PointerEvent&) { Pointers::EndClicks(); }});
    Down({10, 10});
    Down({70, 10}, 1);
    Told();
    Up({10, 10});
    EXPECT_EQ(Told(), "Cell.up Cell.click Cell.exit List.exit ");
    Up({70, 10}, 1);
    EXPECT_EQ(Told(), "List.exit List.up ");
    Down({90, 90});                                    // a thumb rests beside them
    Down({70, 10}, 1);
    Pointers::EndClicks();                             // something that begins by itself
    Up({70, 10}, 1);
    EXPECT_EQ(Told(), "List.enter List.down List.up List.click List.exit ") << "takes nobody's tap";
    Up({90, 90});
}

// So a tap can tell whether it was the only finger.
TEST_F(PointerTest, AFingerCountsUntilItsClickIsTold) {
    int fingers = 0;
    // Reads the count from within the click, when the lifted finger must still be among the
    // touches: 1 for a lone tap, 2 with another finger resting.
    cell->Add<EventTrigger>()->Add(PointerKind::CLICK, {cell, [&fingers](const PointerEvent&) { fingers = Pointers::TouchCount(); }});
    Tap({10, 10});
    EXPECT_EQ(fingers, 1);
    Down({90, 90}, 1);
    Tap({10, 10});
    EXPECT_EQ(fingers, 2);
    Up({90, 90}, 1);
    EXPECT_EQ(Pointers::TouchCount(), 0);
}

TEST_F(PointerTest, TriggersTakeWhatSomebodyAskedFor) {
    const auto trigger = cell->Add<EventTrigger>();
    list->Add<Dragged>();
    trigger->Add(PointerKind::CLICK, {trigger, [](const PointerEvent& event) { told += event.over->Name() + " triggered "; }});
    // Without a finger there is no enter and no exit, just the press and the click.
    Pointers::Click(cell);
    EXPECT_EQ(Told(), "Cell.down Cell.up Cell.click Cell triggered ");
    Down({10, 10});
    // The trigger was asked for clicks alone, so the drag passes it by and goes to the list above
    // it.
    Move({30, 10});
    EXPECT_EQ(Told(), "Cell.enter List.enter Cell.down List.begin Cell.up List.drag ");
    Up({30, 10});
}

}    // namespace
