// The window with a team's formation over a match: who stands in it, and what closes it.
#include "client/match/playback/MatchEventMan.h"
#include "client/match/scene/EventManager.h"
#include "client/match/scene/formation/MatchSceneDialogFormationDialogObj.h"
#include "client/match/scene/lineup/MatchSceneSyncFormationPlayerElementObj.h"
#include "client/match/setup/StartInfo.h"
#include "client/workdata/WorkData.h"
#include "engine/asset/Blueprint.h"
#include "engine/asset/Resources.h"
#include "engine/data/Json.h"
#include "engine/device/Input.h"
#include "engine/ui/Canvas.h"
#include "tests/client/master/MasterTables.h"
#include "tests/support/DataFolder.h"
#include "tests/support/MadeUpMatch.h"
#include "tests/support/Screens.h"

using namespace MatchScene;
using match::PlayerID, match::defines::Side;

namespace {

// Opens the real dialog blueprint over a made-up match and drives it through the hub. Members are
// made in the order they are declared, so the hub is asked for only after the match exists.
struct FormationDialog : Screens {
    DataFolder folder;
    MadeUpMatch match;
    std::shared_ptr<match::MatchEventMan> hub = match::MatchEventMan::GetInstance();
    std::shared_ptr<Pack> pack = Pack::Open(Resources::Folder() / "bundles/Android" / BUNDLE_BASE);
    Ref<MatchSceneDialogFormationObj> dialog;

    void SetUp() override {
        Screens::SetUp();
        Qm::MasterDataContainer::Add({{"MasterFormation", MasterTables::table("id\n1\n")}});
        MatchDataManager::startInfo = {.isHome = true};
        // 18 cards a team are the eleven on the pitch and seven reserves. Both teams use formation
        // 1, the only row in the table above.
        for (auto& team : MatchDataManager::startInfo.teamInfo) team.formationId = 1, team.matchCardList.resize(18);
        const auto canvas = NewObject("canvas");
        canvas->Add<Canvas>();
        dialog = Spawn(*pack->Load<Blueprint>("MatchSceneDialogFormationObj"), canvas)->Get<MatchSceneDialogFormationObj>();
        dialog->Start(dialog->Init(std::make_shared<MatchSceneConfig>()));
        // Gives what Start() began a few frames to finish before a test opens the window.
        Frames(3);
    }
    void TearDown() override {
        MatchDataManager::startInfo = {};
        Qm::MasterDataContainer::Clear();
        Screens::TearDown();
    }
    // Counts the shown players on whom the given mark is visible; the path has to exist in each
    // element.
    static int seen(const char* mark) {
        int count = 0;
        for (const auto player : FindAll<MatchSceneDialogFormationDialogElementObj>()) count += player->Owner()->Find(mark)->IsActive();
        return count;
    }
};

}    // namespace

TEST_F(FormationDialog, AReserveTakesThePlaceWithoutTheMarksOfWhoLeaves) {
    // The second foul brings no card, and that must not wipe out the yellow one he already has.
    for (const auto card : {CSDEF::PLAYER::WARNING::YELLOW, CSDEF::PLAYER::WARNING::NONE}) hub->InvokeJudgeFoulCard(PlayerID{Side::Away, 4}, card);    // he fouls again
    hub->InvokeJudgeInjury(PlayerID{Side::Away, 5}, CSDEF::PLAYER::INJURY::HEAVY);
    hub->InvokeShowFormation2();                       // the opponent's
    Frames(100);
    // Only those on the pitch are shown, 11 of the 18 cards.
    EXPECT_EQ(FindAll<MatchSceneDialogFormationDialogElementObj>().size(), 11U) << Told();
    EXPECT_EQ(seen("Card/Booking"), 1);
    EXPECT_EQ(seen("Card/Injury"), 1);

    dialog->CloseImmidiate();
    // Number 12 comes on for number 4, who had the booking, so the mark must not pass to the
    // reserve.
    hub->InvokePlayerChanged(Side::Away, 12, 4);
    hub->InvokeJudgeInjury(PlayerID{Side::Away, 4}, CSDEF::PLAYER::INJURY::LIGHT);     // he has gone
    hub->InvokeShowFormation2();
    Frames(100);
    EXPECT_EQ(FindAll<MatchSceneDialogFormationDialogElementObj>().size(), 11U) << Told();
    EXPECT_EQ(seen("Card/Booking"), 0);
    // Still the injury of player 5. The one reported for player 4 after he left doesn't count for
    // whoever has his place.
    EXPECT_EQ(seen("Card/Injury"), 1);
}

TEST_F(FormationDialog, APlayerInShortHasHisSensesByRankAndOnlyTheLastBooking) {
    Qm::MasterDataContainer::Add({{"MasterCardKnack", MasterTables::table("id\tcard_knack_rank\n5\t4\n6\t1\n")}});
    // Sense 5 has rank 4 and sense 6 has rank 1. The empty slot 0 and the unknown 99 fall out, and
    // the lower rank number comes first, so the result is 6, 5.
    const std::uint32_t senses[]{5, 0, 6, 99};
    const auto sorted = SensesByRank(senses);
    ASSERT_EQ(sorted.size(), 2U);
    EXPECT_EQ(sorted[0].id, 6U);

    const auto player = Spawn(*pack->Load<Blueprint>("FormationElement"), dialog->Owner())->Get<MatchSceneDialogFormationElementObj>();
    // The same element is set up twice: the red mark of the first round has to be taken away again
    // by the second.
    for (const auto booking : {CSDEF::PLAYER::WARNING::RED, CSDEF::PLAYER::WARNING::NONE}) {
        player->SetUp(0, false, senses, booking, CSDEF::PLAYER::INJURY::LIGHT, true);
        EXPECT_TRUE(player->Owner()->Find("Senses/S2")->IsActive());
        EXPECT_FALSE(player->Owner()->Find("Senses/S3")->IsActive());
        EXPECT_EQ(player->Owner()->Find("Booking")->IsActive(), booking == CSDEF::PLAYER::WARNING::RED);
    }
}

TEST_F(FormationDialog, TheMatchClosesItAndItOpensAgain) {
    const auto scene = EventManager::GetInstance();
    for (const int framesUntilThen : {1, 100}) {       // also while it opens
        hub->InvokeShowFormation(Side::Home);
        Frames(framesUntilThen);
        scene->InvokeScenePlayed(SCENE::START);
        EXPECT_TRUE(dialog->IsOpen());
        // The start of play leaves the window alone, half-time closes it. IsOpen() changes at
        // once, while the elements are given some frames to disappear.
        scene->InvokeScenePlayed(SCENE::HALF);
        EXPECT_FALSE(dialog->IsOpen());
        Frames(200);
        EXPECT_TRUE(FindAll<MatchSceneDialogFormationDialogElementObj>().empty());
    }
    hub->InvokeShowFormation(Side::Home);
    Frames(100);
    // The back key goes to the inner window and has to close the whole dialog, not just itself.
    FindFirst<MatchSceneDialogFormationDialogObj>()->OnBackKeyRecieved();
    Frames(100);
    EXPECT_FALSE(dialog->IsOpen());
    EXPECT_FALSE(FindFirst<MatchSceneDialogFormationDialogObj>());
}

TEST_F(FormationDialog, HasButtonsWhereTheServerKnowsHandicapsAndElseClosesAtATouch) {
    for (const bool hasHandicaps : {false, true}) {
        // Without the server's flag there are no buttons, so a touch anywhere closes the window.
        // With it the touch must leave the window open, as the player still has to reach the
        // buttons.
        Qm::WorkData::Work::Import(engine::ParseJson(hasHandicaps ? R"({"Systems": {"IsMatchCorrect": true}})" : "{}"));
        hub->InvokeShowFormation(Side::Home);
        Frames(100);
        Input::Add({.kind = InputEvent::Kind::POINTER_DOWN});
        Frames(100);
        EXPECT_EQ(dialog->IsOpen(), hasHandicaps);
        // The second round leaves the window open, so it is closed here in any case.
        dialog->CloseImmidiate();
    }
    // The imported work data is shared by all tests and would leave the flag set for the next one.
    Qm::WorkData::Work::Init();
}

TEST_F(FormationDialog, ClosingItTwiceOrWithTheOtherTeamLeavesNothingBehind) {
    for (const int framesUntilThen : {1, 20, 100}) {   // while it waits for its sound, while it moves, when it's there
        hub->InvokeShowFormation(Side::Home);
        Frames(framesUntilThen);
        // In the last round the window is fully there and is left for the first button to close.
        // In the others the buttons meet a window that has already been closed.
        if (framesUntilThen < 100) dialog->CloseImmidiate();
        // Change and the second close arrive when closing has begun, and must neither fail nor
        // open anything.
        for (const char* button : {"OnClickClose", "OnClickChange", "OnClickClose"}) dialog->Call(button, {});
        Frames(100);
        EXPECT_FALSE(dialog->IsOpen());
        EXPECT_FALSE(FindFirst<MatchSceneDialogFormationDialogObj>());
        // Counts inactive elements as well, so copies that were only hidden would show up here.
        EXPECT_EQ(FindAll<MatchSceneDialogFormationDialogElementObj>(Among::ALL).size(), 1U) << framesUntilThen;       // what they are copied from
    }
}

TEST_F(FormationDialog, OneThatOpensWhileTheLastOneWasClosingStaysAndCloses) {
    hub->InvokeShowFormation(Side::Home);
    Frames(100);
    dialog->Call("OnClickClose", {});
    // Just far enough for the closing movement to be under way when CloseImmidiate() cuts it
    // short.
    Frames(2);
    dialog->CloseImmidiate();
    hub->InvokeShowFormation(Side::Away);
    Frames(100);
    // What is left of the first closing must not take the newly opened window with it.
    EXPECT_TRUE(dialog->IsOpen());
    // The new window still has to react to its own button, so the interrupted closing may not
    // leave the dialog believing that it is busy.
    dialog->Call("OnClickClose", {});
    Frames(100);
    EXPECT_FALSE(FindFirst<MatchSceneDialogFormationDialogObj>());
}
