/*
 * Lets two accounts on one server find and support each other, signing in as one and then the
 * other, because a client only knows its own side of the relation. Each change is made by one
 * player and then looked at by both. Separately it checks that made-up users have a believable
 * time of their last visit, and that supporters bring a present once a day from the second day on.
 */
#include "client/net/commands/User.h"
#include "client/profile/supporters/Supporting.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Supporter.h"
#include "client/workdata/nodes/User.h"
#include "client/workdata/nodes/UserResult.h"
#include "standin/server/OtherUsers.h"
#include "tests/support/WithServer.h"

namespace {

using Qm::WorkData::Work;
using namespace Qm::Net::User;
using STATE = CSDEF::USER::SUPPORTER_STATE;

struct SupportersOfPlayers : WithServer {
    // Work belongs to the whole client, so it is emptied before the log-in; otherwise the lists of
    // the player before would still be there. The two requests afterwards fetch what the relation
    // between users is worked out from.
    void signInAs(const standin::Player& other) {
        player = other;
        Work::Init();
        SignIn();
        EXPECT_FALSE(Send(GetMyInfo{}).HasError);
        EXPECT_FALSE(Send(GetSupportListCache{}).HasError);
    }
    static std::size_t presents() { return Work::User().Mails().Count(); }
};

TEST_F(SupportersOfPlayers, FindAndSupportOneAnother) {
    // The current player is copied first, since signInAs overwrites it.
    const auto first = player, second = server.AddPlayer();
    signInAs(first);
    EXPECT_FALSE(Send(SetUserName{.name = "みなと"}).HasError);
    signInAs(second);
    EXPECT_FALSE(Send(SearchUser{.PlayerId = first.Id}).HasError);
    const auto found = Work::Result().User().SearchUser().User();
    // The number is kept by itself, because later replies replace the result in which the user was
    // found.
    const std::uint64_t id = found.UserId();
    EXPECT_EQ(found.UserName(), "みなと");
    EXPECT_FALSE(Send(GetOtherUserData{.UserIds = {id}}).HasError);
    EXPECT_EQ(Work::Result().User().GetOtherUserData().Users()[id].UserName(), "みなと");
    EXPECT_FALSE(Send(DoSupport{.UserId = id}).HasError);
    EXPECT_FALSE(Send(GetSupportListDetail{.UserIds = {id}}).HasError);
    // Seen from here the support goes one way. The other player sees the same relation as
    // SUPPORTER, and once he returns it both see BOTH.
    EXPECT_EQ(Qm::Supporting::StateOf(id), STATE::SUPPORT);
    const std::uint64_t own = Work::User().UserId();

    signInAs(first);
    EXPECT_EQ(Qm::Supporting::StateOf(own), STATE::SUPPORTER);
    EXPECT_FALSE(Send(DoSupport{.UserId = own}).HasError);
    EXPECT_EQ(Qm::Supporting::StateOf(own), STATE::BOTH);

    signInAs(second);
    EXPECT_EQ(Qm::Supporting::StateOf(id), STATE::BOTH);
    EXPECT_FALSE(Send(CancelSupport{.UserId = id}).HasError);
    signInAs(first);
    // Cancelling takes away only the second player's half; the support of the first goes on.
    EXPECT_EQ(Qm::Supporting::StateOf(own), STATE::SUPPORT);
}

TEST(OtherUsers, WereLastThereAtATimeThatStays) {
    constexpr std::uint64_t FIRST = standin::OtherUser::FIRST_ID;
    for (std::uint64_t id = FIRST; id < FIRST + 20; ++id)
        for (DateTime now(2026, 4, 1), next = now; now < DateTime(2026, 6, 1); now = next) {
            // 40,000 seconds are a little over eleven hours, so the steps fall on ever different
            // times of day.
            next = now.AddSeconds(40'000);
            const DateTime before = standin::OtherUserSeen(id, now), later = standin::OtherUserSeen(id, next);
            // Nobody was last seen in the future. A later look finds either the same time or one
            // after the earlier look: whoever was last there at 8:00 when asked at noon can't turn
            // out later to have come at 10:00.
            EXPECT_TRUE(before <= now && (later == before || later > now)) << id << " at " << next.ToText();
        }
}

// The first log-in has no day before it.
TEST_F(SupportersOfPlayers, BringBallsOnTheNextDay) {
    signInAs(player);
    const auto before = presents();
    EXPECT_FALSE(Send(DoDailyLogin{}).HasError);
    EXPECT_EQ(presents(), before);
    server.SetClock(DateTime(2018, 9, 4, 15));
    EXPECT_FALSE(Send(DoDailyLogin{}).HasError);
    // One mail on the new day, and none for a second log-in on it.
    EXPECT_EQ(presents(), before + 1);
    EXPECT_FALSE(Send(DoDailyLogin{}).HasError);
    EXPECT_EQ(presents(), before + 1);
}

}    // namespace
