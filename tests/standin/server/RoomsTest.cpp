// Two players of one server meet in a room and play the same match. Friends' battles are the way in.
#include "client/net/commands/Mode.h"
#include "client/workdata/enums/Uniform.h"
#include "client/workdata/enums/User.h"
#include "standin/server/OtherUsers.h"
#include "standin/server/Tables.h"
#include "tests/support/Friend.h"
#include "tests/support/WithServer.h"

namespace {

using enum CSDEF::MODE_FM::MATCH_STATE;
using standin::Data, standin::Value;

// Lets two players share one server and checks how a room goes from state to state until both have
// the same match. The host opens a room, the guest enters by its code, and both then poll with
// `Ask`, whose argument says whether the player is ready and whose result is the room's state.
// Tests let time pass through `wait`, as silence, late kick-offs and made-up guests are decided by
// the clock. `now` stands before the two friends because members are built in this order and both
// need it.
struct Rooms : WithServer {
    DateTime now{2018, 9, 3, 15};
    Friend host{server, now}, guest{server, now};

    // Keeps the test's time and the server's equal, so that `now.ToText()` can be expected in
    // replies.
    void wait(double seconds) { server.SetClock(now = now.AddSeconds(seconds)); }
    void meet() {
        host.Send("mode.fm.CreateRoom", {{"DeckId", 1}});
        EXPECT_TRUE(guest.Enter(host.Code()));
    }
    // The order matters: the host can start only once the guest is ready. The guest asks again
    // after the host to see the match begin.
    void start() {
        meet();
        EXPECT_EQ(guest.Ask(true), WAITING_FOR_HOST_START_MATCH);
        EXPECT_EQ(host.Ask(true), READY_TO_MATCH);
        EXPECT_EQ(guest.Ask(true), READY_TO_MATCH);
    }
};

TEST_F(Rooms, BringTwoPlayersIntoTheSameMatch) {
    host.Send("mode.fm.CreateRoom", {{"DeckId", 1}});
    EXPECT_EQ(host.Ask(), WAITING_FOR_GUEST_ENTRY);
    EXPECT_FALSE(guest.Enter("000-000"));
    EXPECT_TRUE(guest.Enter(host.Code()));
    EXPECT_FALSE(Friend(server, now).Enter(host.Code())) << "it is full";
    EXPECT_TRUE(guest.Enter(host.Code())) << "his game was closed there, and he comes back";
    EXPECT_FALSE(host.Enter(host.Code())) << "it's his own";
    EXPECT_EQ(host.Ask(), WAITING_FOR_GUEST_READY_TO_MATCH);
    EXPECT_EQ(host.Ask(true), WAITING_FOR_GUEST_READY_TO_MATCH) << "the guest isn't ready";
    // The host's early wish to start isn't kept, or this would lead straight to the match.
    EXPECT_EQ(guest.Ask(true), WAITING_FOR_HOST_START_MATCH);
    EXPECT_EQ(guest.Ask(false), WAITING_FOR_GUEST_READY_TO_MATCH);
    EXPECT_EQ(guest.Ask(true), WAITING_FOR_HOST_START_MATCH);

    // Only the host pays, and just 1 BP. The guest's second question costs him nothing either.
    const auto hostBp = host.Bp(), guestBp = guest.Bp();
    EXPECT_EQ(host.Ask(true), READY_TO_MATCH);
    EXPECT_EQ(guest.Ask(true), READY_TO_MATCH);
    EXPECT_EQ(guest.Ask(true), READY_TO_MATCH) << "asked twice";
    EXPECT_EQ(host.Bp(), hostBp - 1);
    EXPECT_EQ(guest.Bp(), guestBp);
    EXPECT_EQ(host.Match("IsHome"), "true");
    EXPECT_EQ(guest.Match("IsHome"), "false");
    for (auto part : {"Seed", "HomeTeam", "AwayTeam", "ParamCorrection"}) EXPECT_EQ(host.Match(part), guest.Match(part));
    // The two may have different rows of settings, but these may differ only in their id and the
    // columns about giving up.
    const auto setting = [](Friend& who) { return standin::FindRow("MasterMatchSetting", "id", std::stoll(who.Match("MatchSettingId"))); };
    const auto hosts = setting(host), guests = setting(guest);
    for (auto& column : hosts.Names())
        if (column != "id" && !column.starts_with("retire_dialog_")) EXPECT_EQ(hosts.Text(column), guests.Text(column)) << column;
    // Without this, the comparisons above would also hold if both sides had been given the same
    // team.
    EXPECT_NE(host.Match("HomeTeam"), host.Match("AwayTeam"));
}

TEST_F(Rooms, HaveOneKickOffForAll) {
    start();
    for (auto* one : {&host, &guest}) one->KickOff(1);
    // The number says which kick-off is meant. Whoever comes first gets no time until the other
    // one has asked for the same number.
    EXPECT_FALSE(host.KickOff(2)["MatchStartDt"].Exists()) << "the other one isn't there yet";
    wait(5);
    const std::string time = guest.KickOff(2)["MatchStartDt"].Text();
    // The host asks after the guest but must get the very time already given out, or the two would
    // not start together.
    EXPECT_EQ(host.KickOff(2)["MatchStartDt"].Text(), time);
    EXPECT_FALSE(host.KickOff(2)["IsDelaying"].Flag());

    EXPECT_FALSE(guest.KickOff(3)["MatchStartDt"].Exists());
    // After 31 seconds the guest gets his time without the other one, and it is marked as delayed.
    wait(31);
    EXPECT_TRUE(guest.KickOff(3)["MatchStartDt"].Exists());
    EXPECT_TRUE(guest.KickOff(3)["IsDelaying"].Flag()) << "waited in vain";

    host.Send("match.EndMatch", {{"Retired", true}});
    // No time passes here: the host has given up, so the guest gets his time at the first
    // question.
    EXPECT_TRUE(guest.KickOff(4)["MatchStartDt"].Exists()) << "nobody is waited for who has left";
    EXPECT_TRUE(guest.KickOff(4)["IsDelaying"].Flag());
}

TEST_F(Rooms, AreOverWithoutTheirHost) {
    meet();
    guest.Send("mode.fm.LeaveRoom");
    EXPECT_EQ(host.Ask(), WAITING_FOR_GUEST_ENTRY);
    EXPECT_TRUE(guest.Enter(host.Code()));
    // The guest asks after 50 seconds and the host not at all, so after 100 only the host has been
    // silent for more than a minute.
    wait(50);
    guest.Ask();
    wait(50);
    EXPECT_EQ(guest.Ask(), HOST_LEAVED) << "he has asked for nothing since a minute";
    meet();
    // Now the other way round: the host asks every 50 seconds, while the guest is silent for 100
    // and loses his place.
    wait(50);
    host.Ask();
    wait(50);
    host.Ask();
    // Only the guest's absence is checked, as the place may have gone to a made-up user.
    EXPECT_NE(host.Mode()["Fm.Room.GuestUserId"].Number(), guest.Id());
    EXPECT_TRUE(guest.Enter(host.Code()));
    host.Send("mode.fm.LeaveRoom");
    EXPECT_EQ(guest.Ask(), HOST_LEAVED);
    // The code that the guest still holds belongs to a closed room.
    EXPECT_FALSE(guest.Enter(guest.Code()));
}

TEST_F(Rooms, FillWithMadeUpUsersWhoGiveWayToPlayers) {
    host.Send("mode.fm.CreateRoom", {{"DeckId", 1}});
    EXPECT_EQ(host.Ask(), WAITING_FOR_GUEST_ENTRY);
    // Eleven seconds are enough here for a made-up guest. He is ready at once, so the state for an
    // unready guest is skipped.
    wait(11);
    EXPECT_EQ(host.Ask(), WAITING_FOR_HOST_START_MATCH);
    EXPECT_TRUE(standin::IsOtherUser(std::uint64_t(host.Mode()["Fm.Room.GuestUserId"].Number())));
    EXPECT_TRUE(guest.Enter(host.Code()));
    // The host asks once more, so that his data is read after the change of guests.
    host.Ask();
    EXPECT_EQ(host.Mode()["Fm.Room.GuestUserId"].Number(), guest.Id());
}

TEST_F(Rooms, FillLaterWhileAnotherPlayerMayCome) {
    // A third player who is signed in but enters no room keeps the place free for longer: it is
    // empty at 0 and 60 seconds and filled at 120.
    SignIn();
    EXPECT_FALSE(Send(Qm::Net::Mode::Home::GetHomeData{}).HasError);
    host.Send("mode.fm.CreateRoom", {{"DeckId", 1}});
    for (int minute = 0; minute < 2; ++minute) {
        EXPECT_EQ(host.Ask(), WAITING_FOR_GUEST_ENTRY);
        wait(60);
    }
    EXPECT_EQ(host.Ask(), WAITING_FOR_HOST_START_MATCH) << "he does something else";
}

TEST_F(Rooms, AreListedForThoseToWhomTheyAreOpen) {
    // Asks the server at each call and returns a copy of the list, so every call shows the rooms
    // as they are then.
    const auto hosts = [&] { return guest.Send("mode.fm.GetUnlockedRooms")["Mode.Fm.GetUnlockedRooms.OtherUsers"].Table(); };
    const std::string id = std::to_string(host.Id());
    host.Send("mode.fm.CreateRoom", {{"DeckId", 1}});
    guest.Send("user.DoSupport", {{"UserId", host.Id()}});
    EXPECT_FALSE(hosts().Find(id)) << "open to nobody";
    const auto open = [&](CSDEF::USER::SUPPORTER_STATE to) { host.Send("mode.fm.UnlockRoom", {{"InviteCode", host.Code()}, {"SupporterState", int(to)}}); };
    // BOTH asks for support in both directions, but only the guest supports the host. SUPPORTER is
    // content with that.
    open(CSDEF::USER::SUPPORTER_STATE::BOTH);
    EXPECT_FALSE(hosts().Find(id)) << "the host doesn't support him";
    EXPECT_FALSE(guest.Enter("", host.Id()));
    open(CSDEF::USER::SUPPORTER_STATE::SUPPORTER);
    wait(11);
    EXPECT_EQ(host.Ask(), WAITING_FOR_HOST_START_MATCH);
    ASSERT_TRUE(hosts().Find(id)) << "a made-up user is no reason";
    EXPECT_EQ(Value(guest.reply)["Result.Mode.Fm.GetUnlockedRooms.OtherUsers"][id]["LastLoginDt"].Text(), now.ToText()) << "he waits there, whenever he has come";

    // One of those whom he supports waits for him in any case, and begins as soon as he is ready.
    ASSERT_EQ(hosts().size(), 2u);
    // The last of the two entries is taken for the made-up friend, which relies on the host being
    // listed before him.
    const std::string friendId = (hosts().end() - 1)->name;
    EXPECT_TRUE(guest.Enter("", std::stoll(friendId)));
    EXPECT_EQ(guest.Ask(), WAITING_FOR_GUEST_READY_TO_MATCH);
    // A made-up host needs no request of his own: the guest's readiness leads straight to the
    // match.
    EXPECT_EQ(guest.Ask(true), READY_TO_MATCH);
    wait(30);
    guest.Send("match.EndMatch", {{"SelfScore", 0}, {"RivalScore", 0}, {"SelfCipherScore", 0x5AA5}});
    EXPECT_EQ(Value(guest.reply)["Work.Mode.Supporter.Users"][friendId]["LastLoginDt"].Text(), now.ToText()) << "the list of supporters doesn't ask again";
    // A made-up user has had this place since the 11 seconds above, and gives way to the guest
    // here too.
    EXPECT_TRUE(guest.Enter("", host.Id()));
}

TEST_F(Rooms, BringCoinsAndOneBonusForEachPairOfPlayers) {
    const auto end = [](Friend& one, int own, int other) {
        return one.Send("match.EndMatch", {{"SelfScore", own}, {"RivalScore", other}, {"SelfCipherScore", own ^ 0x5AA5}})["Mode.Fm.EndMatch"];
    };
    const auto coins = [](Friend& one) { return Value(one.player.Work)["User.StoreCoins.2.Coin"].Number(); };
    const auto left = [](Friend& one) { return one.Mode()["Fm.RemainFirstMeetingBonusNum"].Number(); };
    const auto learnt = [](Friend& one) { return Value(one.player.Work)["User.Exp"].Number(); };
    // Copied before the first match, since the later checks compare with these.
    const auto most = left(host), hostLearnt = learnt(host), guestLearnt = learnt(guest);
    const auto guestId = std::uint64_t(guest.Id());
    start();
    wait(300);
    // The winner's reply names coins of two stores. The loser's lacks number 2, the very one that
    // `coins` reads.
    const Value won = end(host, 2, 1);
    EXPECT_EQ(won["StoreCoinReward.StoreCoins"].Table().size(), 2u);
    EXPECT_TRUE(won["FirstMeetingRewardPopup.Rewards"].Exists());
    EXPECT_EQ(won["SupportSuggests"][guestId]["LastLoginDt"].Text(), now.ToText()) << "he was there just now";
    EXPECT_FALSE(end(guest, 1, 2)["StoreCoinReward.StoreCoins.2"].Exists());
    EXPECT_GT(coins(host), coins(guest));
    EXPECT_GT(learnt(host), hostLearnt);
    EXPECT_EQ(learnt(guest), guestLearnt) << "no screen would tell him";
    EXPECT_EQ(std::pair(left(host), left(guest)), std::pair(most - 1, most - 1));

    // From here on the host supports the guest, so the next reply must no longer suggest it. The
    // pair has met before, so there is no second bonus, while even a draw still earns coins.
    host.Send("user.DoSupport", {{"UserId", guest.Id()}});
    start();
    const Value again = end(host, 0, 0);
    EXPECT_TRUE(again["StoreCoinReward"].Exists());
    EXPECT_FALSE(again["FirstMeetingRewardPopup"].Exists());
    EXPECT_FALSE(again["SupportSuggests"][guestId].Exists());
    EXPECT_EQ(left(host), most - 1);
    EXPECT_EQ(host.Ask(), FINISHED) << "a room has one match";

    Friend stranger{server, now};
    host.Send("user.DoSupport", {{"UserId", stranger.Id()}});
    // A match against a stranger's team, without a room. The two have never met, yet neither coins
    // nor the number of bonuses may change.
    host.Send("mode.fm.StartMatch", {{"DeckId", 1}, {"FollowUserId", stranger.Id()}, {"isCreateSuspend", true}});
    const auto before = coins(host);
    EXPECT_TRUE(end(host, 2, 1)["StoreCoinReward"].Table().empty()) << "he has only played his team";
    EXPECT_EQ(std::pair(coins(host), left(host)), std::pair(before, most - 1));

    start();
    EXPECT_TRUE(guest.Send("match.EndMatch", {{"Retired", true}})["Mode.Fm.EndMatch"].Table().empty()) << "who gives up gets nothing";
}

TEST_F(Rooms, AreNotNeededToPlayTheTeamsOfThoseWhomOneSupports) {
    // The comma sends the request first and then reads the work data that came with its reply.
    const auto followed = [&] { return guest.Send("mode.fm.GetFollowUsers"), Value(guest.reply)["Work.Mode.Fm.TeamPower"]; };
    guest.Send("user.DoSupport", {{"UserId", host.Id()}});
    EXPECT_EQ(followed().Table().size(), guest.Mode()["Supporter.SupportUserIds"].Table().size());
    EXPECT_EQ(followed()[std::uint64_t(host.Id())]["Team.Cards"].Table().size(), 18u);
    // A 0 empties position 3. The user must stay in the list, but without a team to play against.
    Value(host.player.Work)["User.Decks.1.Pos3UserCardId"] = 0;
    EXPECT_TRUE(followed()[std::uint64_t(host.Id())].Exists());
    EXPECT_FALSE(followed()[std::uint64_t(host.Id())]["Team"].Exists()) << "his deck has a gap";
}

TEST_F(Rooms, HaveAnotherMatchOnceTheServerHasStartedAnew) {
    start();
    standin::GameServer next({});
    Friend same{next, now};
    // The same user with the same notes at the same time, on a server that has no rooms yet. If
    // the code depended on these alone, it would be the old one again.
    Value(same.player.Work)["User.UserId"] = host.Id();
    same.player.Notes = host.player.Notes;
    same.Send("mode.fm.CreateRoom", {{"DeckId", 1}});
    EXPECT_NE(same.Code(), host.Code());
}

TEST_F(Rooms, StayAsTheyWereAfterARefusal) {
    SignIn();
    // Wraps the signed-in player in a Friend, so that he can send the client's own commands and
    // the test can still read his code.
    Friend self{server, now, *server.Players.Find(player.Id)};
    EXPECT_FALSE(Send(Qm::Net::Mode::Fm::CreateRoom{.DeckId = 1}).HasError);
    EXPECT_TRUE(guest.Enter(self.Code()));
    guest.Ask(true);
    // No BP as of this moment, so the host can't pay the 1 BP that the match costs him, and his
    // start is refused.
    Value(self.player.Work)["User.BpLastUpdated"] = 0;
    Value(self.player.Work)["User.BpLastUpdatedDt"] = now.ToText();
    Presses = {0};
    EXPECT_TRUE(Send(Qm::Net::Mode::Fm::GetRoomData{.InviteCode = self.Code(), .IsReady = true}, false).HasError);
    // The refused start must leave nothing in the room, or the guest would be sent into the match
    // alone.
    EXPECT_EQ(guest.Ask(true), WAITING_FOR_HOST_START_MATCH);
}

}    // namespace
