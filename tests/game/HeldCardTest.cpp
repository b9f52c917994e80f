// A card is held over the formation screen, and something comes between.
#include "client/deck/DeckCards.h"
#include "client/options/FirstExplainManager.h"
#include "client/workdata/WorkData.h"
#include "engine/device/Window.h"
#include "engine/ui/Canvas.h"
#include "standin/server/NewPlayer.h"
#include "tests/support/Game.h"

namespace {

// Touches the formation screen with raw input events and reads from the children of lifted whether
// a card is held: one child while it is, none once it has been put back.
struct HeldCard : Game {
    using Kind = InputEvent::Kind;

    Window window{{.width = 720, .height = 1280, .offScreen = true}};
    Ref<FormationMainCardInfo> card;
    Ref<Object> lifted;                            // what follows the finger stands here

    void SetUp() override {
        Game::SetUp();
        ShowRichPlayer();
        Qm::FirstExplainManager::SetAlreadyDisp(12);
        scenes->RequestScene(Action::Reset, "FormationMain");
        Play("formation_edit.play");
        // A failure within Play doesn't leave this method by itself, and the lookups below need
        // the screen that it leads to.
        ASSERT_FALSE(HasFailure());
        lifted = FindObject("Lifted");
        card = FindObject("DeckSelect")->Find("Now/DeckPitch/Pitch")->GetBelow<FormationMainCardInfo>().front();
    }

    // The distance counts from where the card's owner is now, not from the last touch. Each event
    // gets a frame of its own.
    void touch(Kind kind, Vec2 away = {}, int finger = 0) {
        Input::Add({.kind = kind, .pointer = finger, .position = LocalToScreen(*card->Owner(), {}) + away});
        Frames(1);
    }
    // Leaves finger 0 down. The caller has to end the touch.
    void lift() {
        touch(Kind::POINTER_DOWN);
        touch(Kind::POINTER_MOVE, {0, -60});
        touch(Kind::POINTER_MOVE, {0, -90});
        EXPECT_EQ(lifted->Children().size(), 1);
    }
    // Besides the empty place, a whole new lift has to work, which it wouldn't if something of the
    // old touch were left.
    void expectRest() {
        Frames(30);
        EXPECT_TRUE(lifted->Children().empty());
        lift();                                    // the next finger can take it again
        touch(Kind::POINTER_UP);
        Frames(30);
        EXPECT_TRUE(lifted->Children().empty());
    }
};

TEST_F(HeldCard, IsPutBackAfterTheGameWasInABackground) {
    lift();
    // No POINTER_UP comes before the pause, so the card has to be put back without one.
    Input::Add({.kind = Kind::PAUSED});
    Input::Add({.kind = Kind::RESUMED});
    Frames(2);
    EXPECT_TRUE(lifted->Children().empty());
    touch(Kind::POINTER_MOVE, {0, -200});          // the finger is still there
    touch(Kind::POINTER_UP, {0, -200});
    expectRest();
}

TEST_F(HeldCard, StaysWithItsFinger) {
    lift();
    // A second finger goes down, moves and lets go while the first one holds the card, and only
    // the first may end it.
    touch(Kind::POINTER_DOWN, {-100, 0}, 1);
    touch(Kind::POINTER_MOVE, {-100, -300}, 1);
    touch(Kind::POINTER_UP, {-100, -300}, 1);
    EXPECT_EQ(lifted->Children().size(), 1);
    touch(Kind::POINTER_UP);
    expectRest();
}

}    // namespace
