/*
 * Asks the scene manager for one screen after another and runs frames until the wanted screen
 * stands or the manager has settled. One test goes through a fixed list of screens that have to
 * hand over to MainHome, another opens what is left of ALL, one after the other, in the same game.
 * Two more lay a screen over home and go back, once to look at the background and once with a name
 * that nobody knows. The last test needs no game and checks how colour tags become terminal codes.
 */
#include "app/Terminal.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/BgManager.h"
#include "tests/support/Game.h"

#include <set>

namespace {

// What these show is over at once if there is nothing.
constexpr const char* PASSING[] = {Qm::SceneNames::kLoginBonusAgent, Qm::SceneNames::kLongLoginBonusHome, Qm::SceneNames::kLoginBonusHome,
                                   Qm::SceneNames::kSpLoginBonusHome, Qm::SceneNames::kScratch, Qm::SceneNames::kKozuchiTop,
                                   Qm::SceneNames::kMatchBefore, Qm::SceneNames::kLeagueMain, Qm::SceneNames::kLeagueSpecialEntry};

TEST_F(Game, ScreensWithNothingToShowLeadHome) {
    for (auto before : {"MainHome", "DMTop"})
        for (auto screen : PASSING) {
            // Each screen is tried from two places. Coming from DMTop, MainHome can't be a
            // leftover of the start.
            scenes->RequestScene(Action::Reset, before, {}, {}, true);
            RunUntil([&] { return IsAt(before); });
            scenes->RequestScene(Action::Reset, screen, {}, {}, true);
            // The request needs frames to take hold. When before is MainHome, the wait below could
            // otherwise be met by the screen that is being left.
            Frames(2);
            RunUntil([&] { return IsAt("MainHome"); });
            EXPECT_TRUE(IsAt("MainHome")) << screen << " after " << before << ": " << scenes->GetNowScene();
        }
}

// Whatever a screen lacks when it's opened without a word, it must appear or lead on, and must let the next one come.
TEST_F(Game, EveryScreenOpensAndCanBeLeft) {
    using namespace Qm::SceneNames;
    SignIn();
    // The set drops duplicates and sorts the screens by name, so they are opened in that order.
    std::set<std::string> screens(std::begin(ALL), std::end(ALL));
    for (auto start : {kCommon, kInitial, kInitialRedirect, kGachaMenuTab, kGachaPlay3d}) screens.erase(start);    // parts of others
    std::size_t seen = 0;
    for (auto& screen : screens) {
        scenes->RequestScene(Action::Reset, screen, {}, {}, true);
        Frames(2);
        // A screen that doesn't settle costs 1200 frames and a failed expectation, and the loop
        // still goes on to the next one.
        for (int frame = 0; frame < 1200 && !scenes->IsSettled(); ++frame) Frames(1);
        EXPECT_TRUE(scenes->IsSettled()) << screen << ": " << Told();
        // A screen that has led on elsewhere is fine here. One that stayed must have an object
        // named after it, with Controller at the end.
        if (IsAt(screen)) EXPECT_TRUE(FindObject(screen + "Controller")) << screen;
        seen += IsAt(screen);
        dialogs->Reset();
        Told();
    }
    // Guards the loop against passing because the screens merely lead on. The division is whole:
    // of 100 screens, 66 would be too few and 67 enough.
    EXPECT_GT(seen, screens.size() * 2 / 3);
}

TEST_F(Game, ScreensOverAnotherOneLeaveItsBackgroundAlone) {
    using namespace Qm::SceneNames;
    SignIn();
    scenes->RequestScene(Action::Reset, kHome, {}, {}, true);
    RunUntil([&] { return IsAt(kHome); });
    const auto grounds = Qm::BgManager::Instance();
    for (const std::string over : {kPBStorePurchase, kItemListTop, kAcademyRegular}) {
        // Set anew in each round while home is in front, so a change found below comes from the
        // screen above it.
        grounds->SetBg(Qm::BgManager::Id::MatchBefore);
        scenes->RequestScene(Action::Ahead, {}, over, {}, true);
        // While one screen lies over another, the place is named by both, joined with a plus sign.
        RunUntil([&] { return IsAt(std::string(kHome) + "+" + over); });
        EXPECT_TRUE(grounds->isSameBgDisplayed(Qm::BgManager::Id::MatchBefore)) << over;
        scenes->RequestScene(Action::Back, {}, {}, {}, true);
        RunUntil([&] { return IsAt(kHome); });
    }
}

TEST_F(Game, ScreenThatNobodyKnowsCanBeLeft) {
    scenes->RequestScene(Action::Reset, Qm::SceneNames::kHome, {}, {}, true);
    for (int frame = 0; frame < 600 && !IsAt(Qm::SceneNames::kHome); ++frame) Frames(1);
    scenes->RequestScene(Action::Ahead, "Nowhere", {}, {}, true);
    for (int frame = 0; frame < 600 && !IsAt("Nowhere"); ++frame) Frames(1);
    // The loop above ends after 600 frames either way. Without this stop, the back key would be
    // pressed on some other screen.
    ASSERT_TRUE(IsAt("Nowhere")) << Told();
    Press(Key::BACK);
    for (int frame = 0; frame < 600 && !IsAt(Qm::SceneNames::kHome); ++frame) Frames(1);
    EXPECT_TRUE(IsAt(Qm::SceneNames::kHome)) << Told();
}

TEST(Terminal, ShowsColoursInsteadOfTags) {
    // A lone < and a tag without its end stay as plain text.
    EXPECT_EQ(ForTerminal("a <color=red>b</color> < c <color", true), "a \033[91mb\033[0m < c <color");
    // With false the tags are dropped and the words between them stay.
    EXPECT_EQ(ForTerminal("<color=#123456>b</color>", false), "b");
}

}    // namespace
