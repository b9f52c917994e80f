// Users who bring one card each: they share a room, a team and a match, and each learns for himself. Eleven Match is the way in.
#include "client/net/commands/Mode.h"
#include "client/workdata/enums/Em.h"
#include "standin/server/CardTeams.h"
#include "tests/support/Friend.h"
#include "tests/support/WithServer.h"

namespace {

using enum CSDEF::EM::GROUP_MATCH_STATE;
using standin::Data, standin::Value;

// Adds to Friend the steps that lead to a match. Make, Enter and State read `reply`, so they speak
// of the last command this member sent and have to be used before his next one.
struct Member : Friend {
    // One that plays well somewhere in today's formation.
    std::int64_t card = 0;
    // Offers the player's cards one after another until the command isn't refused. `card` is set
    // before sending, so after true it is the accepted card, which later checks rely on; after
    // false it is just the last one tried. Exceptions other than a Refusal pass through.
    bool Try(const char* command, Data::Table parameters) {
        for (auto& [id, ignored] : Value(player.Work)["User.Cards"].Table()) {
            parameters["UserCardId"] = card = std::stoll(id);
            try { Send(command, parameters); return true; } catch (const standin::Refusal&) {}
        }
        return false;
    }
    // An EXPECT has to do here: GoogleTest's ASSERT macros return without a value, and this method
    // returns the code.
    std::string Make() {
        EXPECT_TRUE(Try("mode.em.room.CreateRoom", {{"EmId", 1}, {"Difficulty", 1}}));
        return Value(reply)["Work.Mode.Em.Room.RoomCode"].Text();
    }
    // An accepted command isn't enough, because the reply tells separately whether the room was
    // found.
    bool Enter(const std::string& code) { return Try("mode.em.room.EnterRoom", {{"RoomCode", code}}) && Value(reply)["Result.Mode.Em.Room.EnterRoom.IsFound"].Flag(); }
    // Polls the room, which is another command than the polling for the match in Wait. State can
    // be read right after it.
    Value Ask(const std::string& code, bool isReady = false, std::int64_t wanted = 0) {
        return Send("mode.em.room.Polling", {{"RoomCode", code}, {"IsReady", isReady}, {"UserCardId", wanted}})["Mode.Em.Room.Polling"];
    }
    int State() { return int(Value(reply)["Work.Mode.Em.Room.MatchState"].Number()); }
    void Wait() { Send("mode.em.Polling"); }
};

// `now` is declared before the two members because they are built from it, and initialisation
// follows the order of declaration.
struct CardTeams : WithServer {
    DateTime now{2018, 9, 3, 15};
    Member host{Friend{server, now}}, guest{Friend{server, now}};
};

TEST_F(CardTeams, PlayOneMatchTogetherAndLearnEachForHimself) {
    const std::string code = host.Make();
    ASSERT_TRUE(guest.Enter(code));
    EXPECT_EQ(guest.Ask(code, true)["PosAssignedUsers"].Table().size(), 2u);
    EXPECT_EQ(guest.State(), int(WAITING_FOR_READY_HOST)) << "only the host begins";
    host.Ask(code, true);
    EXPECT_EQ(host.State(), int(SECOND_POLLING_OK));
    // Each polls twice: the first reply tells the number of users, the second brings the
    // StartMatch that the checks below read.
    for (auto* one : {&host, &guest}) {
        one->Wait();
        EXPECT_EQ(Value(one->reply)["Result.Mode.Em.Polling.CurrentUserNum"].Number(), 2);
        EXPECT_FALSE(Value(one->reply)["Result.StartMatch"].Exists()) << "first they see who is there";
        one->Wait();
    }
    for (auto part : {"Seed", "HomeTeam", "AwayTeam"}) EXPECT_EQ(host.Match(part), guest.Match(part));
    EXPECT_GT(Value(host.reply)["Result.StartMatch.HomeTeam.ClubId"].Number(), 0) << "senses may count for it";
    // The names are joined in the order of the table, so the text shows a missing place as well as
    // a twelfth one.
    for (auto team : {"HomeTeam", "AwayTeam"}) {
        std::string places;
        for (auto& [place, ignored] : Value(host.reply)["Result.StartMatch"][team]["Cards"].Table()) places += place + " ";
        EXPECT_EQ(places, "1 2 3 4 5 6 7 8 9 10 11 ") << "who plays where is counted, and nobody has a bench";
    }
    Member other{Friend{server, now}};
    const Value rooms = other.Send("mode.em.room.SearchRooms", {{"EmId", 1}})["Mode.Em.Room.SearchRooms.FollowerRooms"];
    EXPECT_FALSE(rooms[std::uint64_t(host.Id())].Exists());
    EXPECT_EQ(rooms.Table().size(), 2u) << "while they play, others still find rooms";

    // Reads the card that Try got accepted, anew at each call, so that the values before and after
    // the report can be compared.
    const auto exp = [](Member& one) { return Value(one.player.Work)["User.Cards"][std::uint64_t(one.card)]["Exp"].Number(); };
    const std::int64_t before = exp(guest), hosts = exp(host);
    // The score is sent a second time, XORed with 0x5AA5: 2 becomes 0x5AA7. A score of 0, as in
    // ComeTogetherByChance, becomes 0x5AA5 itself.
    const Value told = guest.Send("match.EndMatch", {{"SelfScore", 2}, {"RivalScore", 1}, {"SelfCipherScore", 2 ^ 0x5AA5}})["Mode.Em.EndMatch"];
    EXPECT_GT(exp(guest), before);
    EXPECT_EQ(exp(host), hosts);
    EXPECT_EQ(told["EppReward.UserCardId"].Number(), guest.card);
    EXPECT_EQ(told["EppReward.EppValueMemberNum"].Number(), 2);
    EXPECT_TRUE(told["SupportSuggests"][std::uint64_t(host.Id())].Exists());
    EXPECT_EQ(guest.Mode()["Em.Matches.1.ClearedDifficulty"].Number(), 1);
    EXPECT_EQ(host.Mode()["Em.Matches.1.ClearedDifficulty"].Number(), 0) << "he hasn't reported yet";
}

TEST_F(CardTeams, AreOverWithoutTheirHost) {
    const std::string code = host.Make();
    ASSERT_TRUE(guest.Enter(code));
    // This failure is a flag in the reply. A Refusal would leave Ask as an exception instead.
    EXPECT_TRUE(guest.Ask(code, false, 9999)["IsRequestFailed"].Flag()) << "he has no such card";
    host.Send("mode.em.room.LeaveRoom", {{"RoomCode", code}});
    EXPECT_TRUE(guest.Ask(code)["IsMatchingFailed"].Flag());
    EXPECT_TRUE(guest.Send("mode.em.room.GetRoomInfo", {{"RoomCode", code}})["Mode.Em.Room.GetRoomInfo.IsRoomLost"].Flag());
}

TEST_F(CardTeams, HaveNoSecondStrikerInGoal) {
    constexpr std::int64_t ONE_STRIKER = 3, STRIKER = 1011;                    // a formation, and a card that plays nowhere else
    while (standin::TodaysFormation(now) != ONE_STRIKER) now = now.AddSeconds(86400);
    // Returns the row of the card and not its CardId, because commands take rows; without such a
    // card it is 0. The 0LL has the type of stoll, as both returns of the lambda need the same
    // one.
    const auto striker = [](Member& one) {
        const Value cards = Value(one.player.Work)["User.Cards"];
        for (auto& [id, ignored] : cards.Table()) if (cards[id]["CardId"].Number() == STRIKER) return std::stoll(id);
        return 0LL;
    };
    // Sent without Try, which would go on to another card if this one were refused.
    host.Send("mode.em.room.CreateRoom", {{"EmId", 1}, {"Difficulty", 1}, {"UserCardId", striker(host)}});
    const std::string code = Value(host.reply)["Work.Mode.Em.Room.RoomCode"].Text();
    guest.Send("mode.em.room.EnterRoom", {{"RoomCode", code}, {"UserCardId", striker(guest)}});
    const Value places = guest.Ask(code)["PosAssignedUsers"];
    EXPECT_EQ(places.Table().size(), 2u);
    // Both bring the same card, and it has one place, 11. The host was first and keeps it; the
    // guest gets another place, but not 1.
    EXPECT_EQ(places["11.UserId"].Number(), host.Id());
    EXPECT_FALSE(places["1"].Exists());
}

TEST_F(CardTeams, FillLaterWhileAnotherPlayerMayCome) {
    SignIn();
    EXPECT_FALSE(Send(Qm::Net::Mode::Home::GetHomeData{}).HasError);
    const std::string code = host.Make();
    // A round takes 30 seconds, with a second look after 5: one member at 0 and 5, two at 30 and
    // 35, three at 60 and 65.
    for (std::size_t members : {1, 2, 3}) {
        EXPECT_EQ(host.Ask(code)["PosAssignedUsers"].Table().size(), members) << "he does something else";
        now = now.AddSeconds(5);
        EXPECT_EQ(host.Ask(code)["PosAssignedUsers"].Table().size(), members);
        now = now.AddSeconds(25);
    }
}

TEST_F(CardTeams, ComeTogetherByChance) {
    ASSERT_TRUE(host.Try("mode.em.Entry", {{"EmId", 1}, {"Difficulty", 1}}));
    ASSERT_TRUE(guest.Try("mode.em.Entry", {{"EmId", 1}, {"Difficulty", 1}}));
    // Both poll in each round; the limit keeps the test from running forever if no match starts.
    for (int i = 0; i < 9 && !Value(guest.reply)["Result.StartMatch"].Exists(); ++i) host.Wait(), guest.Wait();
    EXPECT_EQ(host.Match("HomeTeam"), guest.Match("HomeTeam"));
    host.Send("match.EndMatch", {{"SelfScore", 0}, {"RivalScore", 1}, {"SelfCipherScore", 0x5AA5}});
    EXPECT_EQ(host.Mode()["Em.Matches.1.ClearedDifficulty"].Number(), 0) << "a defeat clears nothing";
    // host.card was accepted for difficulty 1, so the card can't be the reason. Try would swallow
    // the Refusal that is expected here.
    EXPECT_THROW(host.Send("mode.em.Entry", {{"EmId", 1}, {"Difficulty", 2}, {"UserCardId", host.card}}), standin::Refusal) << "it isn't open yet";
}

// With two difficulties noted as cleared, the third can be entered without playing the others
// first.
struct HardCardTeams : WithServer {
    HardCardTeams() : WithServer(standin::GameServer::Options{.Gifts = {{"Notes.Eleven.Cleared", 2}, {"User.Level", 40}}}) {}
};

TEST_F(HardCardTeams, HaveMatesWhoAreTrainedForIt) {
    DateTime now{2018, 9, 3, 15};
    Member one{Friend{server, now}};
    ASSERT_TRUE(one.Try("mode.em.Entry", {{"EmId", 1}, {"Difficulty", 3}}));
    // Nobody else enters, so the other ten have to come from the server.
    for (int i = 0; i < 12 && !Value(one.reply)["Result.StartMatch"].Exists(); ++i) one.Wait();
    const Value cards = Value(one.reply)["Result.StartMatch.HomeTeam.Cards"];
    // Without cards the loop below would pass and check nothing, hence the ASSERT.
    ASSERT_EQ(cards.Table().size(), 11u);
    for (auto& [place, ignored] : cards.Table())
        if (cards[place]["User.UserId"].Number() != one.Id()) EXPECT_GE(cards[place]["Card.Level"].Number(), 40) << place;
}

}    // namespace
