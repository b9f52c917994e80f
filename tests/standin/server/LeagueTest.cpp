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
#include "standin/server/LeagueReplies.h"
#include "standin/server/OtherUsers.h"
#include "tests/client/master/MasterTables.h"
#include "tests/client/match/Motions.h"
#include "tests/standin/server/RichPlayer.h"
#include "tests/support/WithServer.h"

using Qm::WorkData::Work;
using namespace Qm::Net;

namespace {

// Sets up a server with the league as its competition; the test moves the clock and reads the
// outcome from the client's own work data.
struct League : WithServer {
    League() : WithServer({.Competitions = {{"league", 0}}}) {}
    std::vector<std::uint64_t> deck() {
        const auto places = Work::User().Decks()[1].GetPosUserCardIds();
        return {places.begin(), places.end()};
    }
};

}    // namespace

// Follows a change of team across kick-offs: a section under way keeps the old team, the next one
// gets the new. The replays are then computed with the client's code and must end as the league's
// sections say.
TEST_F(League, IsPlayedWithTheTeamOfTheKickOff) {
    MasterTables::UseAllOfTheGame();
    const auto motions = Motions::Open("qm/ma/mama")->Load<match::ai::MatchAIAnimationDB>("AnimDB");
    SignIn();
    EXPECT_FALSE(Send(User::GetMyInfo{}).HasError);
    EXPECT_FALSE(Send(Mode::Home::GetHomeData{}).HasError);        // at 15:00; kick-offs are at 12:00, 16:00 and 20:00
    const auto league = Work::Mode().League();
    EXPECT_EQ(league.LeagueState(), CSDEF::LEAGUE::STATE::READY);
    // The first kick-off of the day has passed, so the second section is next.
    EXPECT_EQ(league.NextSecNo(), 2u);
    EXPECT_EQ(league.Secs().Count(), league.MaxSecNo());

    auto cards = deck();
    // Kept because the swap below moves it: afterwards index 8 holds the card that was at 9.
    const auto before = cards[8];
    std::swap(cards[8], cards[9]);
    server.SetClock(DateTime(2018, 9, 3, 16, 30));                 // while the second one is played
    EXPECT_FALSE(Send(User::SetDeck{.DeckId = 1, .FormationId = 1, .ChPlanBtl = 5, .ChPlanAgg = 5, .PosUserCardIds = cards}).HasError);
    // Six hours past the last kick-off of the day: sections 1 to 3 are over and the fourth is due
    // at noon.
    server.SetClock(DateTime(2018, 9, 4, 2));
    EXPECT_FALSE(Send(Mode::League::GetLeagueData{}).HasError);
    EXPECT_EQ(league.NextSecNo(), 4u);
    EXPECT_EQ(league.WinCnt() + league.DrawCnt() + league.LoseCnt(), 3u);
    for (const std::uint32_t section : {2, 3}) {
        EXPECT_FALSE(Send(Mode::League::GetReplayData{.SecNo = section, .LeagueNo = league.LeagueNo()}).HasError);
        const auto match = Work::Result().StartMatch();
        EXPECT_EQ(match.IsHome(), league.Secs()[section].IsHome());
        const auto own = match.IsHome() ? match.HomeTeam() : match.AwayTeam();
        // Work data counts places from 1 and the vector from 0, so place 9 is index 8. Section 2
        // kicked off at 16:00, before the change; section 3 at 20:00, after it.
        EXPECT_EQ(own.Cards()[9].Card().UserCardId(), section == 2 ? before : cards[8]);
        const auto shown = MatchDataManager::ComputeResult(match, *motions);
        ASSERT_TRUE(shown);
        // The home team has index 0. The own team at home gives true != true, so 0; away it gives
        // true != false, so 1. The rival gets the other index.
        const auto goals = [&](bool isOwn) { return shown->teamResultInfo[isOwn != match.IsHome()].teamStats.uScore; };
        EXPECT_EQ(goals(true), league.Secs()[section].SelfScore());
        EXPECT_EQ(goals(false), league.Secs()[section].RivalScore());
    }
    EXPECT_TRUE(Send(Mode::League::GetReplayData{.SecNo = 4, .LeagueNo = league.LeagueNo()}, false).HasError) << "it isn't over";
    // Both are cleared through static calls: what they hold would otherwise outlast this test.
    LocalCardData::Clear();
    Qm::MasterDataContainer::Clear();
}

namespace {

// A rich player begins on the first day, in a division and a kind of league.
struct Season : WithServer {
    Season(CSDEF::LEAGUE::DIV div, CSDEF::LEAGUE::CAT cat) : WithServer({.Gifts = {{"Mode.League.Div", int(div)}, {"Mode.League.LeagueCat", int(cat)}}, .AreRich = true, .Competitions = {{"league", 0}}}) {
        SignIn();
        goToDay(0);
    }
    // gtest leaves TestBody pure virtual; with an empty one a test can make a Season itself, and
    // several in a row.
    void TestBody() override {}
    // Day 0 is 3 September 2018 at 22:00, two hours after the last kick-off of that day. The
    // request is needed as well as the clock, since it brings the client's data up to the new
    // time.
    void goToDay(int day) {
        server.SetClock(DateTime(2018, 9, 3, 22).AddSeconds(day * 86'400.));
        EXPECT_FALSE(Send(Mode::League::GetLeagueData{}).HasError);
    }
    static auto league() { return Work::Mode().League(); }
};

}    // namespace

// Until there have been play-offs, and somebody has gone up or down.
TEST(LeagueSeasons, LeadToTheNextDivisionAndBringTheirRewardOnce) {
    using namespace CSDEF::LEAGUE;
    bool hasMoved = false, hasPlayed = false;
    // One season may bring neither a move nor play-offs, so further divisions are tried until both
    // have been seen; the check after the loop fails if they never were.
    for (const DIV div : {DIV::DIV5, DIV::DIV8, DIV::DIV6, DIV::DIV7, DIV::DIV4, DIV::DIV3, DIV::DIV1}) {
        if (hasMoved && hasPlayed) break;
        Season season(div, CAT::NORMAL);
        EXPECT_EQ(std::pair(season.league().Div(), season.league().Secs()[1].RivalUserId() != 0), std::pair(div, true));
        EXPECT_TRUE(season.Send(Mode::League::ReceiveReward{}, false).HasError) << "nothing is over yet";
        season.goToDay(6);
        const auto now = season.league();
        const auto last = now.LastResult();
        ASSERT_EQ(now.LeagueState(), STATE::FINISHED);
        EXPECT_EQ(last.LeagueNo(), now.LeagueNo());
        const std::uint32_t place = last.Rank();
        // Play-offs are extra sections after the regular ones, so they show in the count.
        const bool hasPlayOffs = last.Secs().Count() > last.MaxSecNo();
        const int way = int(last.NextDiv()) - int(div);
        // DIV numbers grow upwards, so 1 is a step up and -1 a step down. The places that move
        // directly are checked first; a lower bound of 0 means that nobody goes down that way.
        // Without play-offs the rest stay, and with them a move is at most one step.
        if (place <= now.UpAutoChangeRankBottom()) EXPECT_EQ(way, 1);
        else if (now.DownAutoChangeRankUpper() && place >= now.DownAutoChangeRankUpper()) EXPECT_EQ(way, -1);
        else if (!hasPlayOffs) EXPECT_EQ(way, 0);
        else EXPECT_LE(std::abs(way), 1);
        EXPECT_EQ(now.DivChangeState() == DIV_CHANGE_STATE::MATCH, hasPlayOffs);
        hasMoved |= way != 0;
        hasPlayed |= hasPlayOffs;

        const auto coins = [] { return Work::User().StoreCoins()[1].Coin(); };
        const auto before = coins();
        EXPECT_FALSE(season.Send(Mode::League::ReceiveReward{}).HasError);
        EXPECT_GT(coins(), before);
        EXPECT_TRUE(Work::Mode().League().LastResult().IsReceived());
        EXPECT_TRUE(season.Send(Mode::League::ReceiveReward{}, false).HasError);
        const DIV next = season.league().LastResult().NextDiv();
        // The next league begins in the division that the last result named, and that result can
        // still be read.
        season.goToDay(7);
        EXPECT_EQ(std::tuple(season.league().LeagueNo(), season.league().Div()), std::tuple(2u, next));
        EXPECT_EQ(std::tuple(season.league().LastResult().LeagueNo(), season.league().LastResult().IsReceived()), std::tuple(1u, true));
        // Lands on 14 August, before the season began: league 2 must stay, with rank 0 and no step
        // back to league 1.
        season.goToDay(-20);
        EXPECT_EQ(std::tuple(season.league().LeagueNo(), season.league().Rank()), std::tuple(2u, 0u)) << "a clock that was set back";
    }
    EXPECT_TRUE(hasMoved && hasPlayed);
}

TEST(LeagueSeasons, OfAGrandPrixRankCards) {
    using namespace CSDEF::LEAGUE;
    Season season(DIV::DIV3, CAT::GP);
    season.goToDay(2);
    EXPECT_FALSE(season.Send(Mode::League::GetCardRanking{.LeagueCardRankingCat = int(CARD_RANKING_CAT::SCORER)}).HasError);
    // Start values that the first card can't fail. From there goals may only fall and ranks only
    // rise, ties included: goals 5, 4, 4 with ranks 1, 2, 2 would pass.
    std::uint32_t rank = 1, goals = ~0u;
    std::size_t cards = 0;
    for (const auto card : Work::Result().Mode().League().GetCardRanking().CardRanking()) {
        EXPECT_TRUE(card.Card().CardId() && card.TotalGoal() && card.TotalGoal() <= goals && card.Rank() >= rank);
        rank = card.Rank(), goals = card.TotalGoal(), ++cards;
    }
    EXPECT_GT(cards, 5u);

    std::vector<std::uint64_t> own;
    for (const auto card : Work::Result().Mode().League().GetCardRanking().CardRanking()) if (card.UserId() == Work::User().UserId()) own.push_back(card.Card().UserCardId());
    EXPECT_FALSE(own.empty());
    const auto others = Work::User().Decks()[2].GetPosUserCardIds();
    // Decks first, then the sale: both are filled from deck 2, so that they don't rely on the
    // scorers about to be sold.
    for (const std::uint32_t deck : {1, 6})
        EXPECT_FALSE(season.Send(User::SetDeck{.DeckId = deck, .FormationId = 1, .ChPlanBtl = 5, .ChPlanAgg = 5, .PosUserCardIds = {others.begin(), others.end()}}).HasError);
    EXPECT_FALSE(season.Send(Mode::Card::SellCards{.UserCardIds = own}).HasError);
    EXPECT_FALSE(season.Send(Mode::League::GetCardRanking{.LeagueCardRankingCat = int(CARD_RANKING_CAT::SCORER)}).HasError);
    EXPECT_EQ(Work::Result().Mode().League().GetCardRanking().CardRanking().Count(), cards) << "who has been sold keeps his place";

    EXPECT_FALSE(season.Send(Mode::League::GetUserRanking{}).HasError);
    const auto table = Work::Result().Mode().League().GetUserRanking().UserRanking();
    EXPECT_EQ(table.Ranking().Count(), 10u);
    // The ranking is keyed by place, so the entry at the player's own rank must be his.
    EXPECT_EQ(table.Ranking()[table.Rank()].UserId(), Work::User().UserId());
}

struct LeagueGroups : RichPlayer {};

TEST_F(LeagueGroups, AreOthersInEachSeason) {
    using CSDEF::LEAGUE::DIV;
    constexpr std::size_t USERS = 10, MOST_AGAIN = 6;      // of nine rivals
    for (int div = int(DIV::TRIAL); div <= int(DIV::DIV1); ++div) {
        std::vector<std::uint64_t> before;
        for (std::int64_t season = 1; season <= 6; ++season) {
            auto group = standin::DrawGroup(call(), season, USERS, [&](auto& user) { return user.Division == div; });
            ASSERT_EQ(group.size(), USERS);
            group.erase(group.begin());                    // the player
            // set_intersection needs both ranges sorted; before is a copy of the group that was
            // sorted here in the previous round.
            std::ranges::sort(group);
            std::vector<std::uint64_t> again;
            std::ranges::set_intersection(group, before, std::back_inserter(again));
            // An even season must share no rival with the one before it, an odd one may share up
            // to six of the nine. In season 1 there is nothing to compare with, so the count is 0.
            EXPECT_LE(again.size(), season % 2 ? MOST_AGAIN : 0) << "division " << div << ", season " << season;
            before = group;
        }
    }
}
