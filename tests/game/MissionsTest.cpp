// The mission screen takes the footer away while it is shown.
#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/MenuManager.h"
#include "tests/support/Game.h"

namespace {

TEST_F(Game, MissionsThatAreLeftBeforeTheyAppearGiveTheFooterBack) {
    using namespace Qm::SceneNames;
    SignIn();
    scenes->RequestScene(Action::Reset, kHome, {}, {}, true);
    RunUntil([&] { return IsAt(kHome); });
    scenes->RequestScene(Action::Ahead, kAcademyRegular, {}, {}, true);
    // Waits only until the screen is the current one, not until IsAt holds, so the next request
    // catches it halfway.
    RunUntil([&] { return scenes->GetNowScene() == kAcademyRegular; });
    scenes->RequestScene(Action::Reset, kCardListTop, {}, {}, true);
    RunUntil([&] { return IsAt(kCardListTop); });
    // The footer has to react again although the missions were left before they stood.
    EXPECT_TRUE(Qm::MenuManager::Instance()->IsInteractable());
}

}    // namespace
