// The result of a match that nobody watches, with the tables and motions of the game.
#include "client/master/MasterData.h"
#include "client/match/setup/ComputeResult.h"
#include "client/net/commands/Mode.h"
#include "client/net/commands/User.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "tests/support/Game.h"

using namespace MatchDataManager;
using Qm::WorkData::Work;

struct ComputedResult : Game {
    static Routine Compute(std::shared_ptr<std::optional<ResultInfo>> result) {
        co_await Qm::MasterData::Load();
        EXPECT_FALSE((co_await Qm::Net::Request(Qm::Net::User::GetMyInfo{})).HasError);
        EXPECT_FALSE((co_await Qm::Net::Request(Qm::Net::Mode::Fm::StartMatch{.DeckId = 1, .UniformSide = CSDEF::UNIFORM::SIDE::HOME, .FollowUserId = 200'000'011})).HasError);
        *result = co_await ComputeResult(Work::Result().StartMatch());
    }
};

TEST_F(ComputedResult, HasScoreAndScorers) {
    SignIn();
    const auto result = std::make_shared<std::optional<ResultInfo>>();
    const Running computing = scenes->Start(Compute(result));
    RunUntil([&] { return !computing; });
    ASSERT_TRUE(*result);
    int goals = 0;
    for (auto& team : (*result)->teamResultInfo) {
        EXPECT_EQ(team.scoredPlayer.size(), team.teamStats.uScore);
        for (auto& scorer : team.scoredPlayer) goals += !scorer.playerName.empty();
    }
    EXPECT_GT(goals, 0);
}
