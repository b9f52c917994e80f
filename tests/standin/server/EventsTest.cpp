// Events come and go by the calendar, have a ranking, and give each of their rewards once.
#include "client/modes/jewel/JDCommon.h"
#include "client/net/commands/Mode.h"
#include "client/net/commands/User.h"
#include "client/workdata/nodes/Camp.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/CardGrowth.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Jd.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "standin/server/Ranking.h"
#include "tests/support/WithServer.h"

namespace {

using engine::DateTime, Qm::WorkData::Work, standin::Calendar, standin::Phase, standin::Value;

const char* const NAMES[] = {"rs", "rs2", "jd", "rd", "camp", "jw", "rival_match", "rtg2", "legion"};

TEST(Events, LeaveNoDayWithoutMatches) {
    // Without wishes for a phase, the events follow their usual dates.
    const Calendar calendar({});
    const DateTime first(2026, 4, 1, 12);
    for (int day = 0; day < 40; ++day) {
        // Looks at noon on 40 days in a row.
        const DateTime now = first.AddSeconds(day * 86'400.0);
        int played = 0;
        for (auto name : NAMES) {
            const auto times = calendar.Of(name, now);
            played += times.PhaseAt(now) == Phase::MATCH;
            EXPECT_NE(times.PhaseAt(now), Phase::NONE) << name;
            // The end doesn't belong to the round: one second before it the same round is found,
            // and at the very moment of RewardEnd the next number begins. A gap between the two
            // would show up as Phase::NONE.
            EXPECT_EQ(calendar.Of(name, times.RewardEnd.AddSeconds(-1)).Start, times.Start) << name << " has other dates at its end";
            EXPECT_EQ(calendar.Of(name, times.RewardEnd).Number, times.Number + 1) << name;
        }
        EXPECT_GE(played, 3) << "on day " << day;
    }
}

TEST(Events, BeginInAnyPhaseThatTheyHave) {
    const DateTime now(2026, 4, 1, 12);
    for (auto& [name, phase] : {std::pair{"rd", Phase::PREPARATION}, {"rd", Phase::MATCH}, {"rd", Phase::COUNTING}, {"rd", Phase::REWARD}, {"rd", Phase::NONE}})
        EXPECT_EQ(Calendar({{name, phase}}).Of(name, now).PhaseAt(now), phase);
    // A wish that can't be met fails in the constructor already, not when the calendar is first
    // asked.
    EXPECT_THROW(Calendar({{"camp", Phase::COUNTING}}), std::invalid_argument);
    EXPECT_THROW(Calendar({{"champ", Phase::MATCH}}), std::invalid_argument);
}

struct EventPlayer : WithServer {
    // The duel is in its matches from the start and the camp never takes place, whatever the
    // calendar would say. GetMyInfo then fills the client's work data, which the tests read.
    EventPlayer() : WithServer(standin::GameServer::Options{.Phases = {{"jd", Phase::MATCH}, {"camp", Phase::NONE}}}) {
        SignIn();
        EXPECT_FALSE(Send(Qm::Net::User::GetMyInfo{}).HasError);
    }
    EventCommon::State state() { return JDCommon::GetEventState(); }
    // Moves both clocks, as server and client run in one process but keep their own time. The
    // server gets Japanese time, the client's clock runs nine hours behind it, in UTC. Without the
    // command at the end, the client would still have the data of the day before.
    void sleep(int days) {
        server.SetClock(now = now.AddSeconds(days * 86'400.0));
        Clock::Drive(now.AddSeconds(-9 * 3600));
        EXPECT_FALSE(Send(Qm::Net::Mode::Home::GetHomeData{}).HasError);
    }
    // The account as the server has it, not the client's copy. What is written here reaches the
    // client with a later reply.
    Value work() { return Value(server.Players.Find(player.Id)->Work); }
    std::uint64_t own() { return Work::User().UserId(); }
    // Asks the server again and then returns what the reply has put into the client's work data,
    // so each call shows the present state.
    auto ranking() { EXPECT_FALSE(Send(Qm::Net::Mode::Jd::GetRanking{}).HasError); return Work::Result().Mode().Jd().GetRanking(); }
    auto lastResult() { EXPECT_FALSE(Send(Qm::Net::Mode::Jd::GetEventData{}).HasError); return Work::Result().Mode().Jd().GetEventData(); }

    DateTime now{2018, 9, 3, 15};
};

TEST_F(EventPlayer, LetsCardsGrowMoreCheaplyInOneWayAfterAnother) {
    // The days on which each of the three ways was cheaper, in the order of the lists below.
    std::array<int, 3> days{};
    for (int day = 0; day < 14; ++day) {
        const auto card = Work::Mode().Card();
        int running = 0;
        for (std::size_t way = 0; const auto& list : {card.TrainingCampaigns(), card.SkillUpCampaigns(), card.LimitBreakCampaigns()}) {
            for (const auto campaign : list)
                if (campaign.StartDt() <= now && now < campaign.EndDt()) ++days[way], ++running;
            ++way;
        }
        // Days without any campaign are fine, two campaigns on one day are not. In 14 days each
        // way gets two, so 6 days have one and 8 have none.
        EXPECT_LE(running, 1) << "on day " << day;
        sleep(1);
    }
    EXPECT_EQ(days, (std::array{2, 2, 2}));
}

TEST_F(EventPlayer, HearsOfThePhaseAtTheSignInAndOfTheNextOnesInTheirTime) {
    EXPECT_EQ(state(), EventCommon::State::Event);
    EXPECT_FALSE(Work::Mode().Camp().Exists()) << "it is never on";
    // The round takes 14 days: matches up to day 8, counting on day 9, rewards from day 10, and on
    // day 14 the next matches.
    sleep(8);
    EXPECT_EQ(state(), EventCommon::State::Event);
    sleep(1);
    EXPECT_EQ(state(), EventCommon::State::Aggregate);
    sleep(1);
    EXPECT_EQ(state(), EventCommon::State::Reward);
    sleep(4);
    EXPECT_EQ(state(), EventCommon::State::Event);
}

TEST_F(EventPlayer, ClimbsAmongOthersWhosePointsGrowAndIsRewardedOnce) {
    sleep(4);
    // The list is keyed by rank and starts at 1, not at 0.
    const auto best = ranking().TopRankingUsers()[1].Common().Pt();
    EXPECT_EQ(Work::Result().Mode().Jd().GetRanking().TopRankingUsers().Count(), 10);
    EXPECT_FALSE(Work::Result().Mode().Jd().GetRanking().UpBorderRankUser().Exists()) << "no points, no place";
    sleep(4);
    EXPECT_GT(ranking().TopRankingUsers()[1].Common().Pt(), best);

    work()["User.Team.TeamName"] = "港FC";
    // One point more than the third puts him in third place and the former third behind him, so
    // his neighbours have the ranks 2 and 4.
    work()["Mode.Jd.User.Pt"] = ranking().TopRankingUsers()[3].Common().Pt() + 1;
    const auto now = ranking();
    EXPECT_EQ(now.TopRankingUsers()[3].User().UserId(), own());
    EXPECT_EQ(now.TopRankingUsers()[3].User().TeamName(), "港FC") << "as in his row beside the list";
    EXPECT_EQ(now.UpBorderRankUser().Common().Rank(), 2u);
    EXPECT_EQ(now.DownBorderRankUser().Common().Rank(), 4u);
    EXPECT_FALSE(lastResult().Exists()) << "the matches aren't over";

    // Day 10, the first with rewards. The first question for the result hands them out, so the
    // balls are noted before it, and the second question finds nothing.
    sleep(2);
    const auto balls = Work::User().Pb();
    const auto result = lastResult();
    EXPECT_GT(result.Rank(), 0u);
    EXPECT_EQ(result.Rewards().Count(), 2);
    EXPECT_GT(Work::User().Pb(), balls);
    EXPECT_FALSE(lastResult().Exists());
    // Day 14, when the next round has begun. The old points mustn't count in it, nor bring a
    // second result.
    sleep(4);
    EXPECT_EQ(Work::Mode().Jd().User().Pt(), 0u) << "the next duel begins with nothing";
    EXPECT_FALSE(lastResult().Exists());
}

TEST_F(EventPlayer, GetsEachRewardForPointsWhenTheyAreReached) {
    // Works on the server's account directly, without a command. The local name hides the
    // fixture's player, hence this->.
    const standin::Owner player = standin::OwnerOf(*server.Players.Find(this->player.Id), now);
    const auto money = player.User["Money"].Number();
    constexpr std::int64_t GROUP = 2;                      // 1000 coins for 100 points, boots for 300
    // The lower bound is excluded and the upper one included. From 99 to 300 brings the rewards at
    // 100 and at 300; from 300 to 599 brings none, because the one at 300 was given when it was
    // reached.
    EXPECT_EQ(standin::GiveForPoints(player, GROUP, 0, 99).size(), 0u);
    EXPECT_EQ(standin::GiveForPoints(player, GROUP, 99, 300).size(), 2u);
    EXPECT_EQ(standin::GiveForPoints(player, GROUP, 300, 599).size(), 0u);
    EXPECT_EQ(player.User["Money"].Number(), money + 1000);
}

}    // namespace
