// Two players of one server meet in a room and play the same match. Friends' battles are the way in.
#include "client/net/commands/Mode.h"
#include "client/workdata/enums/ModeFm.h"
#include "client/workdata/enums/Uniform.h"
#include "client/workdata/enums/User.h"
#include "engine/data/Json.h"
#include "standin/server/OtherUsers.h"
#include "tests/support/WithServer.h"

namespace {

using enum CSDEF::MODE_FM::MATCH_STATE;
using standin::Data, standin::Value;

struct Friend {
    standin::GameServer& server;
    DateTime& now;
    standin::Player& player{*server.Players.Find(server.AddPlayer().Id)};
    Data reply{};

    // Straight to the server, as if from another phone.
    Value Send(const char* command, Data::Table parameters = {}) {
        Data params = std::move(parameters);
        reply = {};
        const Value all(reply);
        standin::Call call{standin::OwnerOf(player, now), Value(params), all["Result"], all["Work"], all, "", &player, server, player.Id};
        standin::Commands::Find(command)->Run(call);
        return all["Result"];
    }
    Value Mode() { return Value(player.Work)["Mode"]; }
    std::int64_t Id() { return Value(player.Work)["User.UserId"].Number(); }
    std::int64_t Bp() { return Value(player.Work)["User.BpLastUpdated"].Number(); }
    std::string Code() { return Mode()["Fm.Room.InviteCode"].Text(); }

    auto Enter(const std::string& code, std::int64_t host = 0) {
        return Send("mode.fm.EntryRoom", {{"HostUserId", host}, {"InviteCode", code}, {"DeckId", 1}})["Mode.Fm.EntryRoom.IsFound"].Flag();
    }
    auto Ask(bool isReady = false) {
        Send("mode.fm.GetRoomData", {{"InviteCode", Code()}, {"IsReady", isReady}});
        return CSDEF::MODE_FM::MATCH_STATE(Mode()["Fm.Room.MatchState"].Number());
    }
    std::string Match(const char* part) { return engine::ToJson(*Value(reply)["Result.StartMatch"][part].Find()); }
    Value KickOff(int step) { return Send("match.SyncMatchStartPolling", {{"StepNo", step}})["Match.SyncMatchStartPolling"]; }
};

struct Rooms : WithServer {
    DateTime now{2018, 9, 3, 15};
    Friend host{server, now}, guest{server, now};

    void wait(double seconds) { server.SetClock(now = now.AddSeconds(seconds)); }
    void meet() {
        host.Send("mode.fm.CreateRoom", {{"DeckId", 1}});
        EXPECT_TRUE(guest.Enter(host.Code()));
    }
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
    EXPECT_EQ(host.Ask(), WAITING_FOR_GUEST_READY_TO_MATCH);
    EXPECT_EQ(host.Ask(true), WAITING_FOR_GUEST_READY_TO_MATCH) << "the guest isn't ready";
    EXPECT_EQ(guest.Ask(true), WAITING_FOR_HOST_START_MATCH);
    EXPECT_EQ(guest.Ask(false), WAITING_FOR_GUEST_READY_TO_MATCH);
    EXPECT_EQ(guest.Ask(true), WAITING_FOR_HOST_START_MATCH);

    const auto hostBp = host.Bp(), guestBp = guest.Bp();
    EXPECT_EQ(host.Ask(true), READY_TO_MATCH);
    EXPECT_EQ(guest.Ask(true), READY_TO_MATCH);
    EXPECT_EQ(guest.Ask(true), READY_TO_MATCH) << "asked twice";
    EXPECT_EQ(host.Bp(), hostBp - 1);
    EXPECT_EQ(guest.Bp(), guestBp);
    EXPECT_EQ(host.Match("IsHome"), "true");
    EXPECT_EQ(guest.Match("IsHome"), "false");
    for (auto part : {"Seed", "HomeTeam", "AwayTeam", "ParamCorrection", "MatchSettingId"}) EXPECT_EQ(host.Match(part), guest.Match(part));
    EXPECT_NE(host.Match("HomeTeam"), host.Match("AwayTeam"));
}

TEST_F(Rooms, HaveOneKickOffForAll) {
    start();
    for (auto* one : {&host, &guest}) one->KickOff(1);
    EXPECT_FALSE(host.KickOff(2)["MatchStartDt"].Exists()) << "the other one isn't there yet";
    wait(5);
    const std::string time = guest.KickOff(2)["MatchStartDt"].Text();
    EXPECT_EQ(host.KickOff(2)["MatchStartDt"].Text(), time);
    EXPECT_FALSE(host.KickOff(2)["IsDelaying"].Flag());

    EXPECT_FALSE(guest.KickOff(3)["MatchStartDt"].Exists());
    wait(31);
    EXPECT_TRUE(guest.KickOff(3)["MatchStartDt"].Exists());
    EXPECT_TRUE(guest.KickOff(3)["IsDelaying"].Flag()) << "waited in vain";
}

TEST_F(Rooms, AreOverWithoutTheirHost) {
    meet();
    guest.Send("mode.fm.LeaveRoom");
    EXPECT_EQ(host.Ask(), WAITING_FOR_GUEST_ENTRY);
    EXPECT_TRUE(guest.Enter(host.Code()));
    wait(50);
    guest.Ask();
    wait(50);
    EXPECT_EQ(guest.Ask(), HOST_LEAVED) << "he has asked for nothing since a minute";
    meet();
    wait(50);
    host.Ask();
    wait(50);
    host.Ask();
    EXPECT_NE(host.Mode()["Fm.Room.GuestUserId"].Number(), guest.Id());
    EXPECT_TRUE(guest.Enter(host.Code()));
    host.Send("mode.fm.LeaveRoom");
    EXPECT_EQ(guest.Ask(), HOST_LEAVED);
    EXPECT_FALSE(guest.Enter(guest.Code()));
}

TEST_F(Rooms, FillWithMadeUpUsersWhoGiveWayToPlayers) {
    host.Send("mode.fm.CreateRoom", {{"DeckId", 1}});
    EXPECT_EQ(host.Ask(), WAITING_FOR_GUEST_ENTRY);
    wait(11);
    EXPECT_EQ(host.Ask(), WAITING_FOR_HOST_START_MATCH);
    EXPECT_TRUE(standin::IsOtherUser(std::uint64_t(host.Mode()["Fm.Room.GuestUserId"].Number())));
    EXPECT_TRUE(guest.Enter(host.Code()));
    host.Ask();
    EXPECT_EQ(host.Mode()["Fm.Room.GuestUserId"].Number(), guest.Id());
}

TEST_F(Rooms, AreListedForThoseToWhomTheyAreOpen) {
    const auto hosts = [&] { return guest.Send("mode.fm.GetUnlockedRooms")["Mode.Fm.GetUnlockedRooms.OtherUsers"].Table(); };
    const std::string id = std::to_string(host.Id());
    host.Send("mode.fm.CreateRoom", {{"DeckId", 1}});
    guest.Send("user.DoSupport", {{"UserId", host.Id()}});
    EXPECT_FALSE(hosts().Find(id)) << "open to nobody";
    const auto open = [&](CSDEF::USER::SUPPORTER_STATE to) { host.Send("mode.fm.UnlockRoom", {{"InviteCode", host.Code()}, {"SupporterState", int(to)}}); };
    open(CSDEF::USER::SUPPORTER_STATE::BOTH);
    EXPECT_FALSE(hosts().Find(id)) << "the host doesn't support him";
    EXPECT_FALSE(guest.Enter("", host.Id()));
    open(CSDEF::USER::SUPPORTER_STATE::SUPPORTER);
    wait(11);
    EXPECT_EQ(host.Ask(), WAITING_FOR_HOST_START_MATCH);
    EXPECT_TRUE(hosts().Find(id)) << "a made-up user is no reason";

    // One of those whom he supports waits for him in any case, and begins as soon as he is ready.
    ASSERT_EQ(hosts().size(), 2u);
    EXPECT_TRUE(guest.Enter("", std::stoll((hosts().end() - 1)->name)));
    EXPECT_EQ(guest.Ask(), WAITING_FOR_GUEST_READY_TO_MATCH);
    EXPECT_EQ(guest.Ask(true), READY_TO_MATCH);
    EXPECT_TRUE(guest.Enter("", host.Id()));
}

TEST_F(Rooms, StayAsTheyWereAfterARefusal) {
    SignIn();
    Friend self{server, now, *server.Players.Find(player.Id)};
    EXPECT_FALSE(Send(Qm::Net::Mode::Fm::CreateRoom{.DeckId = 1}).HasError);
    EXPECT_TRUE(guest.Enter(self.Code()));
    guest.Ask(true);
    Value(self.player.Work)["User.BpLastUpdated"] = 0;
    Value(self.player.Work)["User.BpLastUpdatedDt"] = now.ToText();
    Presses = {0};
    EXPECT_TRUE(Send(Qm::Net::Mode::Fm::GetRoomData{.InviteCode = self.Code(), .IsReady = true}, false).HasError);
    EXPECT_EQ(guest.Ask(true), WAITING_FOR_HOST_START_MATCH);
}

}    // namespace
