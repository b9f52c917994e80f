// Two players and one boss: who has met it invites the other, both strike it, and each gets his share once.
#include "client/modes/stadium/Stadium.h"
#include "client/net/HxTime.h"
#include "client/net/commands/Mode.h"
#include "client/net/commands/User.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Rs2.h"
#include "client/workdata/nodes/User.h"
#include "engine/data/Json.h"
#include "engine/device/Clock.h"
#include "tests/support/WithServer.h"

namespace {

using Qm::WorkData::Work;
using namespace Qm::Net::Mode::Rs2;

// Plays two accounts against one server through a single client. signInAs() changes the account,
// and the requests that follow are made in its name; result() then reads the last answer. What
// passes between the players goes through the server, because the client's work data is emptied at
// each change. The server is set up in the match phase of rs2, where bosses can be fought.
struct StadiumOfTwo : WithServer {
    StadiumOfTwo() : WithServer({.AreRich = true, .Phases = {{"rs2", standin::Phase::MATCH}}}) {}

    std::uint64_t signInAs(const standin::Player& other) {
        player = other;
        // Without this the battles and points of the other player could still be found after the
        // change.
        Work::Init();
        SignIn();
        EXPECT_FALSE(Send(Qm::Net::User::GetMyInfo{}).HasError);
        // Fetches the event's state for the new player, including news about battles he joined;
        // the tests read it right after signing in.
        EXPECT_FALSE(Send(GetEventData{}).HasError);
        return Work::User().UserId();
    }
    static auto result() { return Stadium::Second.LastResult(); }
};

TEST_F(StadiumOfTwo, StrikeOneBossAndBothAreRewarded) {
    // The fixture's own player is copied before signInAs() overwrites it, so that he can come back
    // later.
    const auto first = player, second = server.AddPlayer();
    const std::uint64_t owner = signInAs(first);
    const std::uint64_t boss = (*Stadium::Second.Mode().Battles().begin()).BattleId();
    const std::uint32_t all = Stadium::Second.Mode().Battles()[boss].ProgressMax();
    EXPECT_FALSE(Send(DoInviteBattle{.BattleId = boss}).HasError);

    // Only who supports its owner hears of it, until everybody is invited
    signInAs(second);
    // The invitation exists, but the second player doesn't support the owner yet and is refused.
    // Where a request is meant to fail, Send gets false.
    EXPECT_TRUE(Send(DoBattle{.ConsumeBp = 1, .InviteId = boss}, false).HasError);
    EXPECT_FALSE(Send(Qm::Net::User::DoSupport{.UserId = owner}).HasError);
    EXPECT_FALSE(Send(GetInviteBattle{}).HasError);
    // The invitation carries the id of the battle itself, so boss serves as BattleId for the owner
    // and as InviteId for the guest.
    EXPECT_EQ(result().GetInviteBattle().InviteBattles()[0].InviteId(), boss);
    EXPECT_FALSE(Send(DoBattle{.ConsumeBp = 1, .InviteId = boss}).HasError);
    const std::uint32_t progress = result().DoBattle().ExecBattle().ProgressNow();
    EXPECT_GT(progress, 0u);
    // The boss must outlive the first strike, or nothing would be left for the owner to finish.
    EXPECT_LT(progress, all);

    // The owner sees it, and beats the boss
    signInAs(first);
    EXPECT_EQ(Stadium::Second.Mode().Battles()[boss].ProgressNow(), progress);
    EXPECT_FALSE(Send(DoBattle{.BattleId = boss, .ItemNum = 1}).HasError);
    EXPECT_EQ(result().DoBattle().ExecBattle().Status(), CSDEF::RS2::BATTLE_STATUS::FINISHED);
    EXPECT_FALSE(Send(GetBattleParticipant{.InviteId = boss}).HasError);
    EXPECT_EQ(result().GetBattleParticipant().BattleParticipants().Count(), 2u);

    // The other one is told, also if he comes days later, and gets his share, but not twice
    server.SetClock(DateTime(2018, 9, 5, 20));
    signInAs(first);
    signInAs(second);
    EXPECT_EQ(result().GetInviteBattle().EntryInviteBattles()[0].EntryInviteBattle().Status(), CSDEF::RS2::BATTLE_STATUS::FINISHED);
    EXPECT_FALSE(Send(DoBattle{.Retired = true, .InviteId = boss}).HasError) << "he hasn't seen yet that it's beaten";
    // Clearing the invitation is what hands over the share: popups and points come with it, and a
    // second attempt fails.
    EXPECT_FALSE(Send(ClearInviteBattle{.InviteId = boss}).HasError);
    EXPECT_TRUE(result().DoBattle().DefeatRewardPopups()[0].RewardPopup().Exists());
    EXPECT_GT(Stadium::Second.Mode().User().Pt(), 0u);
    EXPECT_EQ(Stadium::Second.Mode().User().GaugeNow(), 0u) << "it isn't his boss";
    EXPECT_TRUE(Send(ClearInviteBattle{.InviteId = boss}, false).HasError);
}

TEST_F(StadiumOfTwo, WhoComesAfterTheMatchesHasHisShareAmongThePresents) {
    const auto first = player, second = server.AddPlayer();
    const std::uint64_t owner = signInAs(first);
    const std::uint64_t boss = (*Stadium::Second.Mode().Battles().begin()).BattleId();
    // With InviteCat 1 the guest can join without supporting the owner first; he names him in
    // StadiumUserId instead.
    EXPECT_FALSE(Send(DoInviteBattle{.BattleId = boss, .InviteCat = 1}).HasError);
    signInAs(second);
    EXPECT_FALSE(Send(DoBattle{.ConsumeBp = 1, .StadiumUserId = owner, .InviteId = boss}).HasError);
    const auto presents = [] { return Work::User().Mails().Count(); };
    const std::size_t before = presents();
    signInAs(first);
    EXPECT_FALSE(Send(DoBattle{.BattleId = boss, .ItemNum = 1}).HasError);

    server.SetClock(DateTime(2018, 9, 8, 15));             // the points are counted
    signInAs(second);
    // The invitation is gone by now, so there is nothing to clear; the share came with signing in,
    // as points and as mails.
    EXPECT_EQ(result().GetInviteBattle().EntryInviteBattles().Count(), 0u);
    EXPECT_GT(Stadium::Second.Mode().User().Pt(), 0u);
    EXPECT_GT(presents(), before);
    const auto points = Stadium::Second.Mode().User().Pt();
    signInAs(second);
    // Signing in again must not pay a second time.
    EXPECT_EQ(Stadium::Second.Mode().User().Pt(), points) << "once";
}

TEST(StadiumBosses, AreAboutToLeaveInTheirLastHour) {
    Clock::Drive(DateTime(2018, 9, 3, 6));
    // EndDt is written in Japanese time, so the limit is measured from the same clock.
    const DateTime now = Qm::HxTime::GetNowJST();
    // Both ends belong to the last hour: 0 and 3600 seconds left count, one second past the end or
    // one second more than an hour don't.
    const struct { double seconds; bool isSoon; } CASES[] = {{-1, false}, {0, true}, {3600, true}, {3601, false}};
    for (auto& [seconds, isSoon] : CASES) {
        Work::Init();
        Work::Import(ParseJson(R"({"Mode": {"Rs": {"Battles": {"7": {"BattleId": 7, "EndDt": ")" + now.AddSeconds(seconds).ToText() + R"("}}}}})"));
        EXPECT_EQ(Stadium::First.checkBossLimitTime(), isSoon) << seconds;
        EXPECT_EQ(Stadium::First.checkBossLimitTime(7), isSoon) << seconds;
        // Battle 8 doesn't exist, and the second stadium doesn't see battles stored under "Rs".
        EXPECT_FALSE(Stadium::First.checkBossLimitTime(8) || Stadium::Second.checkBossLimitTime()) << seconds;
    }
    Work::Init();
    Clock::Release();
}

}    // namespace
