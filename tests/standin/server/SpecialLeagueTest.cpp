// The special leagues as a client sees them.
#include "client/deck/LocalCardData.h"
#include "client/match/setup/ComputeResult.h"
#include "client/net/commands/Mode.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/SpLeague.h"
#include "client/workdata/nodes/StartMatch.h"
#include "client/workdata/nodes/User.h"
#include "tests/client/master/MasterTables.h"
#include "tests/client/match/Motions.h"
#include "tests/support/WithServer.h"

using Qm::WorkData::Work;
using namespace Qm::Net;

namespace {

// Signs in a rich player and starts on day 0, so that the tests only have to move the clock. The
// two leagues are set apart in time: on day 0 the first is ready and the second doesn't exist yet;
// by day 4 the first is gone and the second is announced.
struct SpecialLeagues : WithServer {
    SpecialLeagues() : WithServer({.AreRich = true, .Competitions = {{"spleague", 0}, {"spleague2", -4}}}) {
        SignIn();
        goTo(0);
    }
    // Days count from 3 September 2018: goTo(2, 14) is 14:00 on the 5th, goTo(2) is 23:00 on that
    // same day. Only the server's clock is set here; the client learns what has changed since from
    // the reply to the request for the home data, so both steps belong together.
    void goTo(int day, int hour = 23) {                // hours of the night belong to the day before
        server.SetClock(DateTime(2018, 9, 3, 0).AddSeconds(86400. * day + 3600. * hour));
        EXPECT_FALSE(Send(Mode::Home::GetHomeData{}).HasError);
    }
    // Reads the client's copy, so a gain shows only if this is called once before the request and
    // once after its reply.
    static std::uint32_t coins() { return Work::User().StoreCoins()[1].Coin(); }
};

// Neither rich nor signed in: the test does the log-in itself and stays at the server's starting
// time.
struct SpecialLeagueOfANewPlayer : WithServer {
    SpecialLeagueOfANewPlayer() : WithServer({.Competitions = {{"spleague", 0}}}) {}
};

}    // namespace

TEST_F(SpecialLeagues, OfOneDayBringTheirRewardOnce) {
    using enum CSDEF::LEAGUE::STATE;
    // This node reads through to Work and isn't a snapshot, so the same variable shows the entry,
    // the results and the end after later requests.
    const auto league = Work::Mode().SpLeague();
    EXPECT_EQ(std::tuple(league.SpLeagueState(), league.IsEntry(), league.Rank()), std::tuple(READY, false, 0u));
    EXPECT_FALSE(Work::Mode().SpLeague2().Exists());
    EXPECT_EQ(league.UnadaptedUserCardIds().Count(), 2u);
    for (const auto card : league.UnadaptedUserCardIds()) {
        // Correction 7 ties a card to these leagues: cards carry it while one is on and lose it
        // afterwards. Unsatisfied, it marks a card that doesn't meet the conditions, and the
        // client needs its six parameters.
        const auto corrects = Work::User().Cards()[card.UserCardId()].Corrects();
        EXPECT_TRUE(corrects.ContainsKey(7) && !corrects[7].IsSatisfied() && corrects[7].Params().Count() == 6) << "it plays as if never trained";
    }
    // The second argument is false for the requests that have to be refused. This one comes before
    // the league is even entered.
    EXPECT_TRUE(Send(Mode::SpLeague::ReceiveReward{}, false).HasError);
    EXPECT_FALSE(Send(Mode::SpLeague::Entry{}).HasError);
    EXPECT_TRUE(league.IsEntry());
    EXPECT_TRUE(Send(Mode::SpLeague::Entry{}, false).HasError) << "once is enough";
    // The cards drawn here arrive after the entry, so correction 7 has to be given to newcomers as
    // well and not just once to those who were there.
    EXPECT_FALSE(Send(Mode::Gacha::DoGacha{.GachaId = 11}).HasError);
    for (const auto card : Work::User().Cards()) EXPECT_TRUE(card.Corrects().ContainsKey(7)) << "who has just come may be put into the deck at once";

    // At 14:00 two sections are over and the third is next, so section 2 can be replayed and
    // section 3 can't.
    goTo(2, 14);
    EXPECT_EQ(std::tuple(league.SpLeagueState(), league.NextSecNo()), std::tuple(IN_PLAY, 3u));
    EXPECT_FALSE(Send(Mode::SpLeague::GetReplayData{.SecNo = 2}).HasError);
    EXPECT_TRUE(Send(Mode::SpLeague::GetReplayData{.SecNo = 3}, false).HasError);
    EXPECT_FALSE(Send(Mode::SpLeague::GetUserRanking{}).HasError);
    EXPECT_EQ(Work::Result().Mode().SpLeague().GetUserRanking().UserRanking().Rank(), league.Rank());
    goTo(2);
    EXPECT_EQ(league.SpLeagueState(), FINISHED);
    // No section may be missing or counted twice: wins, draws and losses add up to the number of
    // sections.
    EXPECT_EQ(league.WinCnt() + league.DrawCnt() + league.LoseCnt(), league.MaxSecNo());
    const auto before = coins();
    EXPECT_FALSE(Send(Mode::SpLeague::ReceiveReward{}).HasError);
    EXPECT_GT(coins(), before);
    EXPECT_TRUE(league.IsReceived());
    EXPECT_TRUE(Send(Mode::SpLeague::ReceiveReward{}, false).HasError);
    // Two days after its end the league is no longer told at all, even to somebody who took part.
    goTo(4);
    EXPECT_FALSE(league.Exists());
}

// Also with cards that play there as if never trained.
TEST_F(SpecialLeagues, AreSeenAgainAsTheyEnded) {
    // The simulation needs the complete master tables and the motions, which the other tests here
    // do without.
    MasterTables::UseAllOfTheGame();
    const auto motions = Motions::Open("qm/ma/mama")->Load<match::ai::MatchAIAnimationDB>("AnimDB");
    EXPECT_FALSE(Send(Mode::SpLeague::Entry{}).HasError);
    goTo(2);
    for (const auto section : Work::Mode().SpLeague().Secs()) {
        EXPECT_FALSE(Send(Mode::SpLeague::GetReplayData{.SecNo = section.SecNo()}).HasError);
        // Read anew in each round, because every reply replaces what Work::Result() holds.
        const auto match = Work::Result().StartMatch();
        const auto shown = MatchDataManager::ComputeResult(match, *motions);
        ASSERT_TRUE(shown);
        // Index 0 is the home team and 1 the away team. With isOwn true and the player at home,
        // true != true gives 0; if he plays away, true != false gives 1. For the rival it is the
        // other way round.
        const auto goals = [&](bool isOwn) -> std::uint32_t { return shown->teamResultInfo[isOwn != match.IsHome()].teamStats.uScore; };
        // The score that the client works out from the replay has to be the one the server has
        // entered in the table, or players would watch a match end differently from its result.
        EXPECT_EQ(std::pair(goals(true), goals(false)), std::pair(section.SelfScore(), section.RivalScore())) << section.SecNo();
    }
    // Both are cleared through their classes and don't belong to the fixture, so what was loaded
    // above would otherwise outlast this test.
    LocalCardData::Clear();
    Qm::MasterDataContainer::Clear();
}

TEST_F(SpecialLeagueOfANewPlayer, IsPlayedByThoseOfHisTeamWhoMay) {
    SignIn();
    // No card of a new player falls short of the conditions, and entering must not change that
    // list.
    EXPECT_EQ(Work::Mode().SpLeague().UnadaptedUserCardIds().Count(), 0u);
    EXPECT_FALSE(Send(Mode::SpLeague::Entry{}).HasError);
    EXPECT_EQ(Work::Mode().SpLeague().UnadaptedUserCardIds().Count(), 0u) << "as he was told before";
    const auto decks = Work::User().Decks();
    // Deck 7 is the league's own deck. After the entry it has the same card in the first position
    // as deck 1, so a player can take part without having set it up.
    EXPECT_EQ(decks[7].Pos1UserCardId(), decks[1].Pos1UserCardId());
    EXPECT_EQ(decks[7].DeckCat(), CSDEF::DECK::CAT::LEAGUE_2);
}

// Who enters while the third day is played takes part from the next one on.
TEST_F(SpecialLeagues, OfFiveDaysLeadThroughDivisions) {
    using enum CSDEF::SP_LEAGUE2::STATE;
    // The days of this league run four behind those of goTo: goTo(7) is its day 3, goTo(8) its day
    // 4 and goTo(9) its day 5.
    const auto league = Work::Mode().SpLeague2();
    goTo(4);
    EXPECT_EQ(league.State(), INIT);
    goTo(7, 16);
    // At 16:00 two of the day's five sections are over, also for somebody who hasn't entered.
    EXPECT_EQ(std::tuple(league.State(), league.NextDay(), league.NextSecNo()), std::tuple(READY, 3u, 3u));
    EXPECT_FALSE(Send(Mode::SpLeague2::Entry{}).HasError);
    EXPECT_TRUE(Work::Result().Mode().SpLeague2().Entry().RewardPopup().Exists());
    EXPECT_EQ(std::tuple(league.IsEntry(), league.JoinStartDay()), std::tuple(true, 4u));
    EXPECT_EQ(std::tuple(league.State(), league.NextDay(), league.NextSecNo()), std::tuple(READY, 3u, 3u)) << "it goes on without him until then";
    std::size_t strangers = 0;
    // Adds one for each card whose correction 7 isn't satisfied, since true counts as 1.
    for (const auto card : Work::User().Cards()) strangers += !card.Corrects()[7].IsSatisfied();
    EXPECT_GT(strangers, 0u);

    // Stops at 23:00 on the league's day 4, when its five sections are over, before going on to
    // 13:00 on day 5 with one section played.
    goTo(8);
    goTo(9, 13);
    EXPECT_EQ(std::tuple(league.State(), league.NextDay(), league.NextSecNo()), std::tuple(READY, 5u, 2u));
    const auto days = league.Days();
    // He has no rank for the day on which he entered, as he only joined on the fourth.
    EXPECT_FALSE(days[3].Rank());
    EXPECT_EQ(days[4].WinCnt() + days[4].DrawCnt() + days[4].LoseCnt(), 5u);
    // The division reached on one day is the one from which the next day starts.
    EXPECT_EQ(days[5].PrevDiv(), days[4].Div());
    EXPECT_EQ(days[5].WinCnt() + days[5].DrawCnt() + days[5].LoseCnt(), 1u) << "each day counts alone";
    EXPECT_FALSE(Send(Mode::SpLeague2::GetRanking{.Day = 4, .SecNo = 5}).HasError);
    const auto ranking = Work::Result().Mode().SpLeague2().GetRanking();
    EXPECT_TRUE(ranking.IsEnable());
    // The ranks are looked up by place, so the player's own rank has to lead back to himself.
    EXPECT_EQ(ranking.Ranks()[days[4].Rank()].User().UserId(), Work::User().UserId());
    // Asking for a section that hasn't been played is no error: the reply comes, but says that it
    // isn't enabled.
    EXPECT_FALSE(Send(Mode::SpLeague2::GetRanking{.Day = 5, .SecNo = 2}).HasError);
    EXPECT_FALSE(Work::Result().Mode().SpLeague2().GetRanking().IsEnable());
    EXPECT_FALSE(Send(Mode::SpLeague2::GetReplayData{.Day = 5, .SecNo = 1}).HasError);
    EXPECT_TRUE(Send(Mode::SpLeague2::ReceiveReward{.Day = 5}, false).HasError) << "it isn't over";

    goTo(8, 13);                                       // who sets the clock back can go on
    EXPECT_EQ(std::tuple(league.NextDay(), league.NextSecNo()), std::tuple(4u, 2u));

    goTo(10);
    // With no day to come, NextDay is 0. The rewards of days 4 and 5 are both still waiting.
    EXPECT_EQ(std::tuple(league.State(), league.NextDay(), league.IsExistReward()), std::tuple(FINISHED, 0u, true));
    for (const std::uint32_t day : {4, 5}) {
        const auto before = coins();
        EXPECT_FALSE(Send(Mode::SpLeague2::ReceiveReward{.Day = day}).HasError);
        EXPECT_GT(coins(), before);
        // The reward for the last division comes with the last day only, beside that day's own
        // coins.
        EXPECT_EQ(Work::Result().Mode().SpLeague2().ReceiveReward().LastDivRewardPopup().Exists(), day == 5);
        EXPECT_TRUE(Send(Mode::SpLeague2::ReceiveReward{.Day = day}, false).HasError);
    }
    EXPECT_FALSE(league.IsExistReward());
    // Once the league is gone, correction 7 has to leave the cards too.
    goTo(12);
    EXPECT_FALSE(league.Exists());
    for (const auto card : Work::User().Cards()) EXPECT_FALSE(card.Corrects().ContainsKey(7));
}
