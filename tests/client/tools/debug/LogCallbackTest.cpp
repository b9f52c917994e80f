// The log window and the list of screens, as their layouts have them.
#include "client/framework/scene/SceneNames.h"
#include "client/tools/debug/LogCallback.h"
#include "client/tools/debug/LogCategory.h"
#include "client/workdata/WorkData.h"
#include "engine/asset/Blueprint.h"
#include "engine/asset/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "tests/engine/InWorld.h"

#include <set>
#include <thread>

namespace {

struct LogWindow : InWorld {
    Ref<LogCallback> window;

    void SetUp() override {
        InWorld::SetUp();
        Resources::Open("developer.pack");
        window = Spawn(*Resources::Load<Blueprint>("UI/Debug/LogCallback"))->Get<LogCallback>();
        window->OnClickDebug();
    }
    // The frame after the line gives the window time to take it in.
    void log(const std::string& line) { Log(line), Frames(1); }
    // The lines as a reader sees them, from the oldest on: nodes that aren't running are left out,
    // and of a text just the part before its first line break counts.
    std::vector<std::string> shown() const {
        std::vector<std::string> lines;
        for (auto node : window->Owner()->GetBelow<LogNode>())
            if (const auto text = node->Owner()->GetFirstBelow<Text>()->GetText(); node->IsRunning()) lines.push_back(text.substr(0, text.find('\n')));
        return lines;
    }
};

TEST_F(LogWindow, OldestLineMakesRoomForTheNewest) {
    for (int i = 0; i < 130; ++i) log(std::to_string(i));
    // Of 130 lines the window keeps 128, so "0" and "1" are gone. The line from another thread
    // doesn't show up, or "129" wouldn't be the last.
    std::thread([] { Log("elsewhere"); }).join();
    Frames(2);
    const auto lines = shown();
    ASSERT_EQ(lines.size(), LogCallback::logMax);
    EXPECT_EQ(lines.front(), "2");
    EXPECT_EQ(lines.back(), "129");
    window->logClear();
    log("new");
    EXPECT_EQ(shown(), std::vector<std::string>{"new"});
}

TEST_F(LogWindow, LeavesOutPartsOfTheGameThatAreSwitchedOff) {
    LogCategory::SetAll(false);
    // "plain" names no part of the game and is shown even with the parts switched off. Later,
    // "Legion" being on is enough for a line that also names a part still off.
    for (auto* line : {"WEBAPI request", "Legion: WebApi", "plain"}) log(line);
    std::ranges::find(LogCategory::All(), std::string_view("Legion"), &LogCategory::name)->isEnabled = true;
    for (auto* line : {"WEBAPI again", "Legion again: WebApi"}) log(line);
    // The switches are shared by the whole program, so they are turned on again for the tests that
    // follow.
    LogCategory::SetAll(true);
    EXPECT_EQ(shown(), (std::vector<std::string>{"plain", "Legion again: WebApi"}));
}

TEST_F(LogWindow, AmountThatIsNoneSendsNothingAndIsToldInRed) {
    // 2147483648 is one more than a signed 32-bit number can hold.
    FindObject("Exp")->GetFirstBelow<InputField>()->SetText("2147483648");
    window->Call("OnClickExp", {});
    Frames(1);
    const auto nodes = window->Owner()->GetBelow<LogNode>();
    ASSERT_EQ(nodes.size(), 1u);
    const auto text = nodes[0]->Owner()->GetFirstBelow<Text>();
    EXPECT_NE(text->GetText().find("2147483648 is no amount"), std::string::npos);
    EXPECT_EQ(text->GetColor().WithAlpha(1), Color(1, 0, 0));
}

TEST_F(LogWindow, SpeedComesBackAfterAPause) {
    window->OnClickTimeScale(2);
    window->OnClickPause();
    EXPECT_EQ(World::TimeScale(), 0);
    window->OnClickPause();
    EXPECT_EQ(World::TimeScale(), 2);
    // A speed of 0 that the button didn't set is taken for a pause too, and ending it brings back
    // the 2 from before. Remembering the 0 instead would leave the game standing still.
    World::SetTimeScale(0);                            // by somebody else
    window->OnClickPause();
    EXPECT_EQ(World::TimeScale(), 2);
}

struct SceneSelecter : InWorld {};

TEST_F(SceneSelecter, OffersEveryScreen) {
    Resources::Open("developer.pack");
    NewObject("Loader")->Add<Component>()->Start(Scene::Load("SceneSelecter"));
    Frames(2);
    ASSERT_TRUE(FindObject("Screens"));
    const auto screens = FindObject("Screens")->Get<Dropdown>()->Options();
    const std::set<std::string> offered(screens.begin(), screens.end());
    // What has to be offered is the list of names and also the scene files of developers, so that
    // a new one can't be forgotten: "X.scene.xml" is known as "X". Screens offered beyond these
    // aren't reported.
    std::set<std::string> known(std::begin(Qm::SceneNames::ALL), std::end(Qm::SceneNames::ALL));
    for (auto& file : std::filesystem::directory_iterator("content/developer/scenes"))
        if (const auto name = file.path().filename().string(); name.ends_with(".scene.xml")) known.insert(name.substr(0, name.find('.')));
    using namespace Qm::SceneNames;
    for (auto here : {kCommon, kInitialRedirect, kSceneSelecter}) known.erase(here);
    for (auto unbuilt : {kBoot, kMiniMatchCommon, kTMEntry, kTMTop, kTMMatchResult, kTMDaysResult, kTMReward}) known.erase(unbuilt);
    for (auto& name : known) EXPECT_TRUE(offered.contains(name)) << name;
}

}    // namespace
