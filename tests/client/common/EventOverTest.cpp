// A screen of an event goes on only while matches are played.
#include "client/common/events/EventCommon.h"
#include "tests/support/Screens.h"

namespace {

// Asks whether an event is still on and notes the answer, so the test can see when the wait ends:
// at once for a running event, but only after the player closes the message for one that is over,
// which then leads to screen B.
Routine ask(EventCommon::State state, std::shared_ptr<std::string> told) {
    *told = co_await EventCommon::IsOnOrLeave(state, "OVER", "OVER", Qm::SceneManager::Action::Follow, "B") ? "on" : "over";
}

}    // namespace

struct EventScreens : Screens {};

TEST_F(EventScreens, LeadAwayOnceTheyAreOver) {
    Show(Action::Reset, "A");
    const auto told = std::make_shared<std::string>();
    const Running running = scenes->Start(ask(EventCommon::State::Event, told));
    EXPECT_TRUE(!running && *told == "on") << "in the same frame";

    const Running late = scenes->Start(ask(EventCommon::State::Aggregate, told));
    // The frame limit keeps a dialog that never opens from hanging the test.
    for (int i = 0; i < 600 && !dialogs->IsActiveMsgDialog(); ++i) Frames(1);
    Frames(60);
    EXPECT_EQ(*told + " " + scenes->GetActiveScenePath().value_or(""), "on A") << "until the player has read it";
    PressBack();
    for (int i = 0; i < 600 && late; ++i) Frames(1);
    Settle();
    EXPECT_EQ(*told + " " + scenes->GetActiveScenePath().value_or(""), "over B");
}
