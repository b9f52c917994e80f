// The normal league as a client sees it.
#include "client/deck/LocalCardData.h"
#include "client/match/setup/ComputeResult.h"
#include "client/net/commands/Mode.h"
#include "client/net/commands/User.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/League.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/StartMatch.h"
#include "client/workdata/nodes/User.h"
#include "tests/client/master/MasterTables.h"
#include "tests/client/match/Motions.h"
#include "tests/support/WithServer.h"

using Qm::WorkData::Work;
using namespace Qm::Net;

namespace {

struct League : WithServer {
    League() : WithServer({.Competitions = {{"league", 0}}}) {}
    std::vector<std::uint64_t> deck() {
        const auto places = Work::User().Decks()[1].GetPosUserCardIds();
        return {places.begin(), places.end()};
    }
};

}    // namespace

TEST_F(League, IsPlayedWithTheTeamOfTheKickOff) {
    MasterTables::UseAllOfTheGame();
    const auto motions = Motions::Open("qm/ma/mama")->Load<match::ai::MatchAIAnimationDB>("AnimDB");
    SignIn();
    EXPECT_FALSE(Send(User::GetMyInfo{}).HasError);
    EXPECT_FALSE(Send(Mode::Home::GetHomeData{}).HasError);        // at 15:00; kick-offs are at 12:00, 16:00 and 20:00
    const auto league = Work::Mode().League();
    EXPECT_EQ(league.LeagueState(), CSDEF::LEAGUE::STATE::READY);
    EXPECT_EQ(league.NextSecNo(), 2u);
    EXPECT_EQ(league.Secs().Count(), league.MaxSecNo());

    auto cards = deck();
    const auto before = cards[8];
    std::swap(cards[8], cards[9]);
    server.SetClock(DateTime(2018, 9, 3, 16, 30));                 // while the second one is played
    EXPECT_FALSE(Send(User::SetDeck{.DeckId = 1, .FormationId = 1, .ChPlanBtl = 5, .ChPlanAgg = 5, .PosUserCardIds = cards}).HasError);
    server.SetClock(DateTime(2018, 9, 4, 2));
    EXPECT_FALSE(Send(Mode::League::GetLeagueData{}).HasError);
    EXPECT_EQ(league.NextSecNo(), 4u);
    EXPECT_EQ(league.WinCnt() + league.DrawCnt() + league.LoseCnt(), 3u);
    for (const std::uint32_t section : {2, 3}) {
        EXPECT_FALSE(Send(Mode::League::GetReplayData{.SecNo = section, .LeagueNo = league.LeagueNo()}).HasError);
        const auto match = Work::Result().StartMatch();
        EXPECT_EQ(match.IsHome(), league.Secs()[section].IsHome());
        const auto own = match.IsHome() ? match.HomeTeam() : match.AwayTeam();
        EXPECT_EQ(own.Cards()[9].Card().UserCardId(), section == 2 ? before : cards[8]);
        const auto shown = MatchDataManager::ComputeResult(match, *motions);
        ASSERT_TRUE(shown);
        const auto goals = [&](bool isOwn) { return shown->teamResultInfo[isOwn != match.IsHome()].teamStats.uScore; };
        EXPECT_EQ(goals(true), league.Secs()[section].SelfScore());
        EXPECT_EQ(goals(false), league.Secs()[section].RivalScore());
    }
    EXPECT_TRUE(Send(Mode::League::GetReplayData{.SecNo = 4, .LeagueNo = league.LeagueNo()}, false).HasError) << "it isn't over";
    LocalCardData::Clear();
    Qm::MasterDataContainer::Clear();
}
