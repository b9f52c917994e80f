#include "client/framework/scene/SceneNames.h"
#include "tests/support/Game.h"

#include <set>

namespace {

// Whatever a screen lacks when it's opened without a word, it must appear, and must let the next one come.
TEST_F(Game, EveryScreenOpensAndCanBeLeft) {
    using namespace Qm::SceneNames;
    std::set<std::string> screens(std::begin(ALL), std::end(ALL));
    for (auto start : {kCommon, kInitial, kInitialRedirect}) screens.erase(start);    // these go on by themselves
    for (auto& screen : screens) {
        scenes->RequestScene(Action::Reset, screen, {}, {}, true);
        for (int frame = 0; frame < 600 && !IsAt(screen); ++frame) Frames(1);
        EXPECT_TRUE(IsAt(screen)) << screen << ": " << Told();
        EXPECT_TRUE(FindObject(screen + "Controller")) << screen;
        dialogs->Reset();
        Told();
    }
}

}    // namespace
