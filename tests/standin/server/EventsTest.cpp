// Events come and go by the calendar.
#include "client/common/events/EventCommon.h"
#include "client/net/commands/Mode.h"
#include "client/net/commands/User.h"
#include "client/workdata/nodes/Camp.h"
#include "client/workdata/nodes/Jd.h"
#include "client/workdata/nodes/Roots.h"
#include "tests/support/WithServer.h"

namespace {

using engine::DateTime, Qm::WorkData::Work, standin::Calendar, standin::Phase;

const char* const NAMES[] = {"rs", "rs2", "jd", "rd", "camp", "jw", "rival_match", "rtg2", "legion"};

TEST(Events, LeaveNoDayWithoutMatches) {
    const Calendar calendar({});
    const DateTime first(2026, 4, 1, 12);
    for (int day = 0; day < 40; ++day) {
        const DateTime now = first.AddSeconds(day * 86'400.0);
        int played = 0;
        for (auto name : NAMES) {
            const auto times = calendar.Of(name, now);
            played += times.PhaseAt(now) == Phase::MATCH;
            EXPECT_NE(times.PhaseAt(now), Phase::NONE) << name;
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
    EXPECT_THROW(Calendar({{"camp", Phase::COUNTING}}), std::invalid_argument);
    EXPECT_THROW(Calendar({{"champ", Phase::MATCH}}), std::invalid_argument);
}

struct EventPlayer : WithServer {
    explicit EventPlayer(Phase phase = Phase::MATCH) : WithServer(standin::GameServer::Options{.Phases = {{"jd", phase}, {"camp", Phase::NONE}}}) {
        SignIn();
        EXPECT_FALSE(Send(Qm::Net::User::GetMyInfo{}).HasError);
    }
    EventCommon::State state() {
        const auto duel = Work::Mode().Jd();
        return EventCommon::GetEventState(Qm::HxTime::GetNowJST(), duel.EventStartDt(), duel.EventMatchEndDT(), duel.EventEndDt(), duel.EventRewardEndDt());
    }
    void sleep(int days) {
        server.SetClock(now = now.AddSeconds(days * 86'400.0));
        Clock::Drive(now.AddSeconds(-9 * 3600));
        EXPECT_FALSE(Send(Qm::Net::Mode::Home::GetHomeData{}).HasError);
    }

    DateTime now{2018, 9, 3, 15};
};

TEST_F(EventPlayer, HearsOfThePhaseAtTheSignInAndOfTheNextOnesInTheirTime) {
    EXPECT_EQ(state(), EventCommon::State::Event);
    EXPECT_FALSE(Work::Mode().Camp().Exists()) << "it is never on";
    sleep(8);
    EXPECT_EQ(state(), EventCommon::State::Event);
    sleep(1);
    EXPECT_EQ(state(), EventCommon::State::Aggregate);
    sleep(1);
    EXPECT_EQ(state(), EventCommon::State::Reward);
    sleep(4);
    EXPECT_EQ(state(), EventCommon::State::Event);
}

}    // namespace
