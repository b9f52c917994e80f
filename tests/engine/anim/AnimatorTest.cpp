/*
 * Plays state machines written as XML on a card and checks the plate below it, the current state
 * and the events that were called. A trigger or value set on the animator is acted on in the next
 * frame, which may change the state; the state then places the plate and calls handlers on the
 * card's Listener. Positions in the XML are offsets from where the plate was drawn, at x = 10. A
 * second has 64 frames here, so the plate moves one unit a frame while it enters.
 */
#include "engine/anim/Animator.h"
#include "engine/ui/CanvasGroup.h"
#include "tests/engine/InWorld.h"

namespace {

// Receives the events of the states. The XML names a handler and, after a space, its argument:
// "OnTold half" calls OnTold with "half".
class Listener : public Component {
    COMPONENT(Listener, Component)
public:
    void OnTold(std::string what) { told += what + " "; }
    // Switches off the very object whose animator is calling, so the animator has to bear that in
    // the middle of its update.
    void OnGone() { Owner()->SetActive(false); }
};
STORED(Listener)
HANDLERS(Listener, OnTold, OnGone)

struct AnimatorTest : InWorld {
    Ref<Object> card = NewObject("Card"), plate = NewObject("Plate", card);
    Ref<Animator> animator = card->Add<Animator>();

    AnimatorTest() {
        // The listener sits on the same object as the animator, whose events are called there.
        card->Add<Listener>();
        plate->Place().SetPosition({10, 20});
    }
    void Use(const std::string& xml) { animator->SetStates(AnimatorStates::Parse(xml)); }
    float X() const { return plate->Place().Position().x; }
};

constexpr char CARD[] = R"(<states start="nop">
    <state name="nop"><part path="Plate" active="false"/></state>
    <state name="enter" seconds="1" next="stay">
        <part path="Plate"><key at="0" position="-64 0" alpha="0"/><key at="1" position="0 0" alpha="1"/></part>
        <event at="0" call="OnTold begins"/><event at=".5" call="OnTold half"/><event at="1" call="OnTold ends"/>
    </state>
    <state name="stay" seconds=".5" loop="true"><event at=".25" call="OnTold lap"/></state>
    <state name="leave" seconds=".25" next="gone"><part path="Plate"><key at="0" alpha="1"/><key at=".25" alpha="0"/></part></state>
    <state name="gone"><event at="0" call="OnGone"/></state>
    <on trigger="Enter" to="enter" from="nop"/>
    <on trigger="Exit" to="leave"/>
</states>)";

TEST_F(AnimatorTest, TriggersLeadFromStateToState) {
    Use(CARD);
    // The start state is applied as soon as the states are set, before a frame has run.
    EXPECT_FALSE(plate->IsOn());
    animator->SetTrigger("Enter");
    Frames(1);
    EXPECT_TRUE(plate->IsOn());
    // 10 - 64 = -54: the frame that enters a state shows its time 0 and does not advance it.
    EXPECT_EQ(X(), -54) << "the first frame shows how a state begins";
    EXPECT_EQ(plate->Get<CanvasGroup>()->Alpha(), 0);
    Frames(32);
    EXPECT_EQ(X(), -22);
    EXPECT_EQ(Told(), "begins half ");
    Frames(32 + 48);
    // After 113 frames the animator is 112 frames, or 1.75 s, past the trigger. One second belongs
    // to enter, and the other 0.75 s are one and a half rounds of stay, with a lap told at 0.25
    // and at 0.75.
    EXPECT_EQ(X(), 10);
    EXPECT_EQ(Told(), "ends lap lap ");
    EXPECT_EQ(animator->State(), "stay");
    EXPECT_EQ(animator->Part(), 1.5f);

    animator->SetTrigger("Enter");
    Frames(1);
    EXPECT_EQ(animator->State(), "stay") << "it may enter from nop alone";
    // This change names no state to come from, so it applies in stay too. Leaving takes 16 frames,
    // after which gone calls OnGone.
    animator->SetTrigger("Exit");
    Frames(20);
    EXPECT_FALSE(card->IsActive()) << "a handler may switch it off";
    card->SetActive(true);
    Frames(1);
    // The Enter set during stay was never used. Had it outlived the switch, it would lead out of
    // nop at once.
    EXPECT_EQ(animator->State(), "nop") << "states and waiting triggers are forgotten";
    EXPECT_FALSE(plate->IsOn());
}

TEST_F(AnimatorTest, GoesOnWhereItWasSaved) {
    Use(CARD);
    animator->SetTrigger("Enter");
    Frames(33);
    // No frame runs between this trigger and the save, so it is saved while still waiting.
    animator->SetTrigger("Exit");
    const auto saved = animator->Save();
    card->SetActive(false);
    Frames(5);
    card->SetActive(true);
    // Empties told, so that the last check sees only what follows the restore.
    Told();
    animator->Restore(saved);
    // Restoring places the plate at once, half way through enter, without waiting for a frame.
    EXPECT_EQ(X(), -22);
    Frames(1);
    EXPECT_EQ(animator->State(), "leave") << "the trigger that waited is there again";
    EXPECT_EQ(Told(), "") << "what was told before is not told again";
}

TEST_F(AnimatorTest, CopiesKnowHowTheyWereDrawn) {
    Use(CARD);
    animator->SetTrigger("Enter");
    Frames(1);
    // The card is copied while its plate stands at -54 with alpha 0. A copy that took this for the
    // drawn placement would end its entrance at -54 instead of 10.
    const auto copy = Spawn(*card, {});
    EXPECT_FALSE(copy->Find("Plate")->IsOn()) << "it begins anew";
    copy->Get<Animator>()->SetTrigger("Enter");
    Frames(66);
    EXPECT_EQ(copy->Find("Plate")->Place().Position().x, 10);
    EXPECT_EQ(copy->Find("Plate")->Get<CanvasGroup>()->Alpha(), 1);
}

TEST_F(AnimatorTest, RunsAtAnySpeed) {
    Use(CARD);
    animator->SetSpeed(0);
    animator->SetTrigger("Enter");
    Frames(10);
    // At speed 0 the trigger is still followed, but the new state stays at its beginning.
    EXPECT_EQ(X(), -54);
    animator->SetSpeed(2);
    // 16 frames at double speed are worth 32, which is half of enter.
    Frames(16);
    EXPECT_EQ(X(), -22);
    animator->SetSpeed(1000);
    Told();
    Frames(1);
    EXPECT_EQ(X(), 10);
    // One frame now covers more than 15 seconds, so it ends enter and runs through many rounds of
    // stay. Events passed on the way are told in order; only the first 13 characters are compared,
    // which leaves the number of laps open.
    EXPECT_EQ(Told().substr(0, 13), "ends lap lap ");
}

TEST_F(AnimatorTest, ValuesChooseStatesInLayers) {
    Use(R"(<states>
        <state name="none"/><state name="up"><part path="Plate" position="1 0"/></state><state name="down"><part path="Plate" position="2 0"/></state>
        <on when="not known" to="none"/><on when="known; 0 > gain" to="down"/><on when="known; gain > 0" to="up"/>
        <layer><state name="dark"/><state name="lit"><part path="Plate" scale="2"/></state><on when="zone = 3" to="lit"/></layer>
    </states>)");
    // Sets both values before the frame, so that the conditions see them together. Those joined by
    // a semicolon must all hold.
    const auto shows = [&](bool known, float gain) {
        animator->SetValue("known", known);
        animator->SetValue("gain", gain);
        Frames(1);
        return animator->State();
    };
    EXPECT_EQ(shows(true, 3), "up");
    EXPECT_EQ(shows(true, -1), "down");
    // 10 + 2 = 12: the offset of 1 from the state before is not kept. In none, which places
    // nothing, the plate returns to 10.
    EXPECT_EQ(X(), 12);
    EXPECT_EQ(shows(false, 3), "none");
    EXPECT_EQ(X(), 10);
    animator->SetValue("zone", 3);
    Frames(1);
    // The second layer has a state of its own and changes the scale while the first layer stays in
    // none.
    EXPECT_EQ(animator->State(1), "lit");
    EXPECT_EQ(plate->Place().Scale(), Vec3(2, 2, 1));
}

TEST_F(AnimatorTest, ErrorsNameTheLine) {
    const std::pair<const char*, const char*> CASES[] = {
        {"<state name='a' next='b'/>", "line 2: there is no state b"},
        {"<state name='a'/>\n<on to='a'/>", "line 3: a change needs a trigger or a condition"},
        {"<state name='a'><part>\n<key at='1' size='3'/></part></state>", "line 3: key has no size"},
        {"<state name='a'><part><key at='1' turn='3'/><key at='0' turn='3'/></part></state>", "line 2: keys stand in the order of their times"},
        {"<state name='a' seconds='1'><event at='2' call='OnTold'/></state>", "line 2: the state has no time 2.000000"},
    };
    for (auto& [xml, error] : CASES) {
        std::string what;
        try { Use("<states>\n" + std::string(xml) + "</states>"); } catch (const std::exception& caught) { what = caught.what(); }
        EXPECT_EQ(what, error);
    }
}

}    // namespace
