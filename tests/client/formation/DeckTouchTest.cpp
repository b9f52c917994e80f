// What fingers do on the formation screen, replayed event by event.
#include "client/formation/DeckTouch.h"

#include <gtest/gtest.h>

using engine::Vec2;
using enum DeckTouch::Act;
using On = DeckTouch::On;
using Acts = DeckTouch::Acts;

namespace {

// Each touch starts at AT, and move() takes its offset from there and not from the last position.
// So move(0, 150) after move(0, 40) means 150 in all.
struct Fingers : testing::Test {
    DeckTouch touch;
    static constexpr int FINGER = 0, OTHER = 1;
    static constexpr Vec2 AT{100, 100};

    void press(On what, bool hasCard = true) { touch.Press(FINGER, AT, what, hasCard); }
    Acts move(float x, float y) { return touch.Move(FINGER, AT + Vec2{x, y}); }
};

TEST_F(Fingers, ReservesAreLiftedUpwardsAndScrollSideways) {
    // The direction decides, with the border at about 30 degrees above the horizontal: 20.1 / 34.6
    // is 30.2 degrees and lifts, 19.8 / 34.6 is 29.8 and scrolls. Downwards is scrolling too.
    constexpr std::tuple<float, float, DeckTouch::Act> WAYS[] = {
        {34.6f, 20.1f, LIFT}, {34.6f, 19.8f, SCROLL}, {-34.6f, 20.1f, LIFT}, {-34.6f, 19.8f, SCROLL}, {0, 40, LIFT}, {0, -40, SCROLL}};
    for (auto [x, y, act] : WAYS) {
        touch = {};
        press(On::RESERVE);
        // Only the first act counts here, because a lift is followed by CARRY in the same list.
        EXPECT_EQ(move(x, y).front(), act) << x << " " << y;
    }
    touch = {};
    press(On::RESERVE, false);
    EXPECT_EQ(move(0, 40), Acts{SCROLL});              // nobody is there
}

TEST_F(Fingers, ACardIsDroppedOnlyOnceTheReservesHaveMadeWay) {
    press(On::RESERVE);
    EXPECT_EQ(move(0, 40), (Acts{LIFT, CARRY}));
    EXPECT_EQ(move(0, 150), Acts{CARRY});
    // The view wasn't cleared at 150, so the card returns without a DROP. One unit more, below,
    // makes the difference.
    EXPECT_EQ(touch.Release(FINGER), Acts{PUT_BACK});

    press(On::RESERVE);
    move(0, 40);
    EXPECT_EQ(move(0, 151), (Acts{CLEAR_VIEW, CARRY}));
    EXPECT_EQ(touch.Release(FINGER), (Acts{DROP, PUT_BACK}));

    // A card on the pitch is lifted by the press itself, and 20 units sideways are enough to clear
    // the view.
    EXPECT_EQ(touch.Press(FINGER, AT, On::PITCH, true), (Acts{SELECT, LIFT, CARRY}));
    EXPECT_EQ(move(20, 0), (Acts{CLEAR_VIEW, CARRY}));
    EXPECT_EQ(touch.Release(FINGER), (Acts{DROP, PUT_BACK}));
    press(On::PITCH);
    EXPECT_EQ(touch.Release(FINGER), Acts{PUT_BACK});  // only tapped
}

TEST_F(Fingers, RestingShowsDetailsUnlessTheFingerMoves) {
    press(On::RESERVE);
    EXPECT_EQ(touch.Wait(0.4), Acts());
    EXPECT_EQ(move(29, 0), Acts());                    // it trembles
    // The waits add up: 0.4 and 0.1 reach the half second that a reserve needs. The 29 units
    // between them are too few to start a scroll or a lift.
    EXPECT_EQ(touch.Wait(0.1), Acts{SHOW_DETAILS});
    EXPECT_EQ(touch.Wait(9), Acts());
    // Once details are shown the touch is used up, so neither moving nor releasing does anything
    // more.
    EXPECT_EQ(move(200, 0), Acts());
    EXPECT_EQ(touch.Release(FINGER), Acts());

    press(On::PITCH);
    // Cards on the pitch need longer than reserves: 0.6 isn't enough, but 0.7 is. The move below
    // ends the waiting for good.
    EXPECT_EQ(touch.Wait(0.6), Acts());
    move(20, 0);
    EXPECT_EQ(touch.Wait(9), Acts());
    touch.Release(FINGER);

    press(On::PITCH);
    // The card was lifted by the press, so it has to be put back here, and the release then has
    // nothing left to do.
    EXPECT_EQ(touch.Wait(0.7), (Acts{SHOW_DETAILS, PUT_BACK}));
    EXPECT_EQ(touch.Release(FINGER), Acts());

    press(On::DECK, false);                            // an empty place
    EXPECT_EQ(touch.Wait(9), Acts());
}

TEST_F(Fingers, ASecondFingerAndATripToTheBackgroundLeaveNothingHanging) {
    press(On::PITCH);
    move(30, 0);
    // While one finger holds a card, the events of another are ignored and the card stays lifted.
    EXPECT_EQ(touch.Press(OTHER, AT, On::PITCH, true), Acts());
    EXPECT_EQ(touch.Move(OTHER, AT), Acts());
    EXPECT_EQ(touch.Release(OTHER), Acts());
    EXPECT_TRUE(touch.IsLifted());
    EXPECT_EQ(touch.Abort(), Acts{PUT_BACK});
    EXPECT_TRUE(touch.IsFree());
    // The release that comes after Abort() finds no touch and must not put the card back again.
    EXPECT_EQ(touch.Release(FINGER), Acts());
    EXPECT_EQ(touch.Press(OTHER, AT, On::RESERVE, true), Acts{SELECT});
}

}    // namespace
