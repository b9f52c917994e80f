// Sub-scenes with their real layouts.
#include "client/framework/scene/ResidentManager.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchData.h"
#include "client/match/playback/MatchEventMan.h"
#include "client/match/playback/stage/MatchStageMan.h"
#include "client/match/scene/EventManager.h"
#include "client/match/scene/MatchStampObj.h"
#include "client/match/scene/totals/MatchNumbersObj.h"
#include "client/match/scene/tutorial/MatchSceneTutorialObj.h"
#include "client/match/setup/ResultInfo.h"
#include "engine/asset/Blueprint.h"
#include "engine/asset/Resources.h"
#include "engine/device/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/WidgetEvent.h"
#include "tests/client/master/MasterTables.h"
#include "tests/engine/InWorld.h"
#include "tests/support/DataFolder.h"
#include "tests/support/MadeUpMatch.h"

using namespace MatchScene;

namespace {

// Spawns layouts from the base bundle under a bare canvas and drives their components with frames,
// match events and made-up input. Match data is global, so a test fills it before SetUp or Init
// reads it. Results are read from the spawned objects, by path, or from listeners on the event
// hubs. Scenes that run over time are started as routines first and played afterwards, with a few
// frames in between.
struct SubScene : InWorld {
    DataFolder folder;
    MadeUpMatch match;
    std::shared_ptr<Pack> pack = Pack::Open(Resources::Folder() / "bundles/Android" / BUNDLE_BASE);
    Ref<Object> canvas = makeCanvas();

    static Ref<Object> makeCanvas() {
        const auto object = NewObject("canvas");
        object->Add<Canvas>();
        return object;
    }
    Ref<Object> show(const char* layout) { return Spawn(*pack->Load<Blueprint>(layout), canvas); }
    // Neither Find nor Get is checked, so the path has to exist and hold a Text.
    static std::string textOf(Ref<Object> object, const std::string& path) { return object->Find(path)->Get<Text>()->GetText(); }
};

}    // namespace

TEST_F(SubScene, NumbersStandOnTheSideOfTheirTeam) {
    // The player is the guest here, and the layout's Home column shows the player's own side: the
    // 55 given to away has to appear under Possession/Home.
    MatchDataManager::startInfo.isHome = false;
    auto& [home, away] = MatchDataManager::resultInfo.teamResultInfo;
    // Shots are written as all of them with those on goal in brackets, 12(4). The tackles row adds
    // two values: 3 + 5 gives 8.
    away.teamStats = {.uPossession = 55, .uShoot = 12, .uShootInGoalMouth = 4, .uTackle = 3, .uChasing = 5};
    away.scoredPlayer = {{.time = 20, .playerName = "A"}, {.time = 30, .playerName = "B"}, {.time = 31, .playerName = "C"}, {.time = 40, .playerName = "D"},
                         {.time = 45, .timeAdd = 2, .playerName = "E"}};
    const auto numbers = show("MatchSceneTotalObj")->Find("Numbers");
    const auto list = numbers->Find("ScorersHome/View/Content");
    numbers->Get<MatchNumbersObj>()->SetUp();
    EXPECT_EQ(textOf(numbers, "Possession/Home") + " " + textOf(numbers, "Rows/Shots/Home") + " " + textOf(numbers, "Rows/Tackles/Home"), "55% 12(4) 8");
    EXPECT_EQ(textOf(numbers, "Possession/Away"), "0%");

    // Two fit. While half time is shown each of the others has his time to be read, too.
    constexpr int HALF_TIME = 12, TO_READ = 90;        // seconds, frames
    numbers->Get<MatchNumbersObj>()->PlayScrollAnimation();
    // Gives the lower edge first and the upper one second, in world units, so that rows and their
    // window can be compared directly.
    const auto edges = [](Ref<Object> object) { return std::pair(object->Place().WorldCorners()[0].y, object->Place().WorldCorners()[1].y); };
    // seen holds the current unbroken run of frames in which a row is readable, longest the best
    // run so far.
    std::map<std::string, int> seen, longest;
    for (int frame = 0; frame < HALF_TIME * 60; ++frame) {
        Frames(1);
        const auto [bottom, top] = edges(list->Parent());
        for (const auto row : list->Children()) {
            const auto [low, high] = edges(row);
            int& frames = seen[textOf(row, "Player")];
            // A row counts only while it is active and lies wholly inside the window, give or take
            // one unit. One frame outside sets its run back to 0, so short glimpses don't add up
            // to the 90 frames asked for below.
            frames = row->IsActive() && low >= bottom - 1 && high <= top + 1 ? frames + 1 : 0;
            longest[textOf(row, "Player")] = std::max(longest[textOf(row, "Player")], frames);
        }
    }
    for (const char* player : {"A", "B", "C", "D", "E"}) EXPECT_GT(longest[player], TO_READ) << player;
    // The other team has no scorers, so its list has nothing to scroll and stays put.
    EXPECT_EQ(numbers->Find("ScorersAway/View/Content")->Place().AnchoredPosition().y, 0);
    // The results are global and would otherwise reach the next test.
    MatchDataManager::resultInfo = {};
}

TEST_F(SubScene, PointsAreExplainedWithAnOwnPlayerOnceThereAreMany) {
    const auto scene = show("MatchSceneTutorialObj")->Get<MatchSceneTutorialObj>();
    const auto window = scene->Owner()->Find("Points/PlayerText");
    // Init runs as a routine and gets two frames before Play is called.
    scene->Start(scene->Init(std::make_shared<MatchSceneConfig>()));
    Frames(2);
    scene->Play();
    Frames(2);
    const auto earn = [](match::defines::Side side) { match::MatchEventMan::GetInstance()->OnExcitementPointGet({side, 3}, 10, 0, {}); };
    // Fourteen events of the home side and one of the away side leave the window closed, although
    // that makes fifteen. The fifteenth of the home side opens it, so the rival's don't count.
    for (int i = 0; i < 14; ++i) earn(match::defines::Side::Home);
    earn(match::defines::Side::Away);
    Frames(60);
    EXPECT_FALSE(window->IsActive());
    earn(match::defines::Side::Home);
    Frames(60);
    EXPECT_TRUE(window->IsActive());
    EXPECT_TRUE(match.Man()->IsPaused());
    // Destroys the scene while its window still holds the match paused; the pause has to be lifted
    // by the destruction itself.
    DestroyNow(scene->Owner());                        // however it ends, the match goes on
    EXPECT_FALSE(match.Man()->IsPaused());
}

TEST_F(SubScene, AWordBeforeTheKickOffLeadsToTheNextLesson) {
    const auto hub = EventManager::GetInstance();
    auto next = STEP_TUTORIAL::NONE;
    // This listener also hears the MATCH step that the test sends below, so next goes from NONE to
    // MATCH, and EP can then come only from the lesson.
    hub->OnTutorialStepChenged.Add({canvas, [&](STEP_TUTORIAL step) { next = step; }});
    const auto lesson = show("MatchSceneTutorialMatchObj")->Get<MatchSceneTutorialMatchObj>();
    lesson->SetUp();
    lesson->Start(lesson->PlayTutorial());
    hub->InvokeTutorialStepChenged(STEP_TUTORIAL::MATCH);
    hub->InvokeScenePlayed(SCENE::START);
    Frames(120);
    EXPECT_TRUE(lesson->Owner()->Find("Text")->IsActive());
    Input::Add({.kind = InputEvent::Kind::POINTER_DOWN});
    Frames(2);
    EXPECT_EQ(next, STEP_TUTORIAL::EP);
    EXPECT_FALSE(lesson->Owner()->IsActive());
}

TEST_F(SubScene, ATapEndsItSoonerIfItBeganThere) {
    // Two settings that differ in whether a scene may be skipped; matchSetting picks the row by
    // its id.
    Qm::MasterDataContainer::Add({{"MasterMatchSetting", MasterTables::table("id\tdemo_skip_on\n1\t0\n2\t1\n")}});
    int ended = 0;
    EventManager::GetInstance()->OnSceneChanged.Add({canvas, [&] { ++ended; }});
    // Two frames after each input let the press and the release be handled one after the other.
    const auto finger = [this](InputEvent::Kind kind) {
        Input::Add({.kind = kind});
        Frames(2);
    };
    for (const bool maySkip : {false, true}) {
        MatchDataManager::startInfo.matchSetting = maySkip ? 2 : 1;
        const auto config = std::make_shared<MatchSceneConfig>();
        // Far longer than the few frames played here, so the scene can't end by itself and be
        // taken for skipped.
        config->TimeDisp = 60;
        const auto scene = show("MatchSceneEnterObj")->Get<MatchSceneObj>();
        scene->Start(scene->Init(config));
        // The finger goes down before the scene plays. Its release afterwards must not end the
        // scene; only the full tap that follows may.
        finger(InputEvent::Kind::POINTER_DOWN);
        scene->Play();
        Frames(2);
        finger(InputEvent::Kind::POINTER_UP);
        EXPECT_EQ(ended, 0);
        finger(InputEvent::Kind::POINTER_DOWN);
        finger(InputEvent::Kind::POINTER_UP);
        // ended isn't reset between the rounds. The first has to leave it at 0, so 1 after the
        // second means exactly one end.
        EXPECT_EQ(ended, int(maySkip));
        DestroyNow(scene->Owner());
    }
    MatchDataManager::startInfo = {};
    Qm::MasterDataContainer::Clear();
}

TEST_F(SubScene, AStampByItselfTellsWhichItIsWhenTapped) {
    NewObject("Resident")->Add<Qm::ResidentManager>();
    const auto object = NewObject("stamp", canvas);
    object->Add<Image>();
    const auto stamp = object->Add<MatchStampObj>();
    std::vector<std::uint32_t> tapped;
    stamp->Set(7, {stamp, [&](std::uint32_t id) { tapped.push_back(id); }});
    // Calls the handler by its name and without arguments, so the 7 can only come from what Set
    // was given.
    CallBindings(ReadBindings("OnClickStamp"), stamp, {});
    EXPECT_EQ(tapped, std::vector<std::uint32_t>{7});
}
