// The result of a match that nobody watches, with the tables and motions of the game.
#include "client/framework/scene/SceneNames.h"
#include "client/master/MasterData.h"
#include "client/master/MasterDataContainer.h"
#include "client/match/engine/AIRun.h"
#include "client/match/setup/ComputeResult.h"
#include "client/net/commands/Mode.h"
#include "client/net/commands/User.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/data/Json.h"
#include "standin/content/MasterTables.h"
#include "tests/support/Game.h"

#include <thread>

using namespace MatchDataManager;
using Qm::WorkData::Work;

struct ComputedResult : Game {
    // Goes the way to a match without its scene. StartMatch has to be answered before the last
    // step, which reads that answer from the work data. The coroutine holds its own share of the
    // result, so the pointer stays good while it waits. ASSERT can't stand in here, because its
    // plain return isn't allowed in a coroutine.
    static Routine Compute(std::shared_ptr<std::optional<ResultInfo>> result) {
        co_await Qm::MasterData::Load();
        EXPECT_FALSE((co_await Qm::Net::Request(Qm::Net::User::GetMyInfo{})).HasError);
        EXPECT_FALSE((co_await Qm::Net::Request(Qm::Net::Mode::Fm::StartMatch{.DeckId = 1, .UniformSide = CSDEF::UNIFORM::SIDE::HOME, .FollowUserId = 200'000'011, .isCreateSuspend = true})).HasError);
        *result = co_await ComputeResult(Work::Result().StartMatch());
    }
};

TEST_F(ComputedResult, HasScoreAndScorers) {
    SignIn();
    const auto result = std::make_shared<std::optional<ResultInfo>>();
    const Running computing = scenes->Start(Compute(result));
    RunUntil([&] { return !computing; });
    // The optional stays empty if the match couldn't be computed, and it is dereferenced below.
    ASSERT_TRUE(*result);
    int goals = 0;
    for (auto& team : (*result)->teamResultInfo) {
        EXPECT_EQ(team.scoredPlayer.size(), team.teamStats.uScore);
        for (auto& scorer : team.scoredPlayer) goals += !scorer.playerName.empty();
    }
    // A match without goals would pass the loop without a scorer being looked at.
    EXPECT_GT(goals, 0);
}

TEST_F(ComputedResult, ThatCantBeHadLeadsBackToTheSets) {
    SignIn();
    const Running computing = scenes->Start(Compute(std::make_shared<std::optional<ResultInfo>>()));
    RunUntil([&] { return !computing; });
    engine::Data notes = server.Players.All().begin()->second.Notes;
    const auto set = ParseJson(R"({"Rd": {"EventUser": {"RdSet": {"EntryLevel": 2, "MatchResult0": 1, "MatchResult1": 1, "MatchResult2": 1}}}})");
    // Reuses the reply that the server has noted for the match started above, and adds to this
    // table what the test needs.
    engine::Data::Table reply = standin::Value(notes)["Match.Reply"].Table();
    reply["MsRevForReplays"] = ParseJson(R"({"1": {"RevForReplayId": 1, "Rev": 0}})");
    // Ties RevForReplayId 1 of the reply to MasterBadge. If the match then brings its own version
    // of that table, the comparison of pointers at the end shows it.
    Qm::MasterDataContainer::Add({{"MasterRevForReplay", Qm::MasterDataDic::Read(content::MakeTable("id\tmaster_name\n1\tMasterBadge\n", false))}});
    const auto* badges = Qm::MasterDataContainer::Find("MasterBadge");
    Work::Import(engine::Data::Table{{"Mode", set}, {"Result", engine::Data::Table{{"StartMatch", reply}}}});
    SetMatchType({.type = CSDEF::MATCH::TYPE::ZIRIZUZ});
    // Holds the turn of the AI, so a computation that needs it has to wait while the back key is
    // pressed. At the end of the test the jthread asks its function to stop and joins it, which
    // gives the turn back.
    const std::jthread otherMatch([](std::stop_token stop) {
        const std::lock_guard turn(match::ai::AIRun::Turn);
        while (!stop.stop_requested()) std::this_thread::sleep_for(std::chrono::milliseconds(10));
    });
    scenes->RequestScene(Action::Reset, Qm::SceneNames::kRDMiniMatch, {}, {}, true);
    RunUntil([&] { return IsAt(Qm::SceneNames::kRDMiniMatch) && dialogs->IsActiveMsgDialog(); });
    Frames(60);
    Press(Key::BACK);
    // Compares the address and not the content: the very same table has to be in place after the
    // match was given up.
    EXPECT_EQ(Qm::MasterDataContainer::Find("MasterBadge"), badges) << "the match had tables of its own";
    RunUntil([&] { return scenes->GetActiveScenePath() == Qm::SceneNames::kRDTop; });
}
