// The team event on the server: a day with a team, a match that brings it points, and what is told of it afterwards.
#include "client/net/commands/Mode.h"
#include "client/workdata/enums/Em.h"
#include "client/workdata/enums/Legion.h"
#include "client/workdata/enums/Reward.h"
#include "tests/support/Friend.h"
#include "tests/support/WithServer.h"

#include <list>
#include <set>

namespace {

using enum CSDEF::EM::GROUP_MATCH_STATE;
using standin::Data, standin::Phase, standin::Value;

// Each test gets a server whose legion event is in its match phase, and one player who has already
// asked for the home data and entered. The clock stands at 15:00 on 3 September 2018 until a test
// moves it. The server comes from the base and now is declared before user, as user is built from
// both.
struct LegionEvent : WithServer {
    DateTime now{2018, 9, 3, 15};
    Friend user{server, now};
    LegionEvent() : WithServer(standin::GameServer::Options{.Phases = {{"legion", Phase::MATCH}}}) {
        user.Send("mode.home.GetHomeData");
        user.Send("mode.legion.Entry");
    }
    // What it gives is the player's stored state and not a copy: a test that assigns through it,
    // as with TotalPt = 499, changes what the server counts with afterwards.
    Value legion() { return user.Mode()["Legion"]; }
    // Moves now and the server's clock together, so that players made later start at the same
    // time. It ends with GetEventData, the reply that told() reads.
    void sleep(int days) {
        server.SetClock(now = now.AddSeconds(days * 86'400.0));
        user.Send("mode.legion.GetEventData");
    }
    // Reads the last reply alone. Any Send in between replaces it, so a test that has asked for
    // something else must send GetEventData again before it looks here.
    Value told(const char* what) { return Value(user.reply)["Result.Mode.Legion.GetEventData"][what]; }
    // Plays one match alone and wins it 2:1, with the clock moved by the given days between its
    // start and its end. It uses up one chance item. The ASSERTs leave this method but not the
    // test that called it, which then goes on with whatever state there is.
    void play(int days = 0) {                              // until it ends
        // The server may refuse a card, so they are tried in turn until one opens a room. The
        // break follows the first success, and its reply is the one that holds the room code.
        for (auto& [id, ignored] : Value(user.player.Work)["User.Cards"].Table())
            try { user.Send("mode.legion.room.CreateRoom", {{"UserCardId", std::stoll(id)}, {"UseChanceItem", true}}); break; } catch (const standin::Refusal&) {}
        const std::string code = Value(user.reply)["Work.Mode.Legion.Room.RoomCode"].Text();
        user.Send("mode.legion.room.Polling", {{"RoomCode", code}, {"IsReady", true}, {"UseChanceItem", true}});
        ASSERT_EQ(Value(user.reply)["Work.Mode.Legion.Room.MatchState"].Number(), int(SECOND_POLLING_OK)) << "also alone";
        ASSERT_TRUE(Value(user.reply)["Result.StartMatch"].Exists());
        EXPECT_LE(Value(user.reply)["Result.StartMatch.AwayTeam.Cards.1.Card.Level"].Number(), 13) << "clubs of 30 are for better trained teams";
        user.Send("mode.ResumeSuspend");
        EXPECT_EQ(Value(user.reply)["Result.Mode.ResumeSuspend.ExpiryDt"].Text(), legion()["System.Schedule.RewardSchedule.StartDt"].Text()) << "who left it can play on until then";
        // With days above 0 the match starts in one phase of the event and ends in another, which
        // is how the tests reach a match that comes too late.
        server.SetClock(now = now.AddSeconds(days * 86'400.0));
        user.Send("mode.home.GetHomeData");
        // The cipher must be the score XOR 0x5AA5, or the end is refused. For 2 goals that is
        // 0x5AA7, or 23207.
        user.Send("match.EndMatch", {{"SelfScore", 2}, {"RivalScore", 1}, {"SelfCipherScore", 2 ^ 0x5AA5}});
    }
};

// The first day begins with 3 chance items. None is used here, so the second day's 3 come on top
// and make 6. The team has to change with the day, which is why its id is noted before sleeping.
TEST_F(LegionEvent, GivesEachDayATeamAmongFive) {
    EXPECT_EQ(legion()["LegionGroup.LegionTeams"].Table().size(), 5u);
    EXPECT_EQ(legion()["System.Day"].Number(), 1);
    EXPECT_EQ(legion()["User.ChanceItemNum"].Number(), 3);
    const auto team = legion()["LegionTeam.Common.TeamId"].Number();
    sleep(1);
    EXPECT_NE(legion()["LegionTeam.Common.TeamId"].Number(), team);
    EXPECT_EQ(legion()["User.ChanceItemNum"].Number(), 6);
}

// The team's list and that of all are two tabs of one window.
TEST_F(LegionEvent, MatesHaveTheSamePointsInBothRankings) {
    user.Send("mode.legion.GetMemberData");
    // The table is copied into a Data of its own, since the next Send replaces the reply and best
    // is still needed after it.
    Data members = Value(user.reply)["Result.Mode.Legion.GetMemberData.Users.1"].Table();
    const Value best(members);
    // One point more than the best mate puts the player directly before him. If the mate has 700,
    // the player gets 701, and the next one below him in the ranking of all must be that mate with
    // his 700.
    legion()["User.TotalPt"] = best["TodaysPt"].Number() + 1;
    user.Send("mode.legion.GetUserRanking");
    const Value next = Value(user.reply)["Result.Mode.Legion.UserRanking.DownBorderRankUser"];
    EXPECT_EQ(next["User.UserId"].Number(), best["User.UserId"].Number());
    EXPECT_EQ(next["TotalPt"].Number(), best["TodaysPt"].Number()) << "it's the first day";
}

// Follows the points of one match through all the places that tell of them: the reply to its end,
// the player's state, the result of the day, the history and the final result.
TEST_F(LegionEvent, CountsAMatchForTeamAndPlayer) {
    play();
    const std::int64_t points = Value(user.reply)["Result.Mode.Legion.EndMatch.ptReward.TotalPt"].Number();
    EXPECT_GT(points, 0);
    EXPECT_EQ(legion()["User.TotalPt"].Number(), points);
    EXPECT_EQ(legion()["User.ChanceItemNum"].Number(), 2);
    EXPECT_GT(legion()["User.UserRank"].Number(), 0);

    // The new day closes the first one: its result comes with two rewards, and the points of today
    // start again at 0 while the history keeps the old ones.
    sleep(1);
    EXPECT_EQ(told("LastDailyResult")["Day"].Number(), 1);
    EXPECT_EQ(told("LastDailyResult")["Rewards"].Table().size(), 2u);
    EXPECT_EQ(legion()["User.TodaysPt"].Number(), 0);
    user.Send("mode.legion.GetHistory");
    EXPECT_EQ(Value(user.reply)["Result.Mode.Legion.GetHistory.DailyHistorys.1.UserDailyPt"].Number(), points);
    user.Send("mode.legion.GetEventData");
    EXPECT_FALSE(told("LastDailyResult").Exists()) << "it's told once";

    // The loop stops at the first reply with a final result, so that reply is still there to be
    // read below. The limit of 12 days keeps the test from running on if none ever comes.
    for (int day = 0; day < 12 && !told("FinalResult").Exists(); ++day) sleep(1);
    EXPECT_GT(told("FinalResult")["UserRank"].Number(), 0);
    EXPECT_EQ(legion()["User.UserRank"].Number(), told("FinalResult")["UserRank"].Number());
}

// The pages after a match tell of its points alone.
TEST_F(LegionEvent, SendsWhatAMatchBringsToThePresentBox) {
    // Both are views of the stored account, so mails shows after the match what has been added.
    // Money and coins are taken as plain numbers to have the state before it.
    const Value account = Value(user.player.Work)["User"], mails = account["Mails"];
    // One point short of 500, so that any match that brings points passes that mark and earns its
    // rewards.
    legion()["User.TotalPt"] = 499;
    const auto money = account["Money"].Number(), coins = account["StoreCoins.8.Coin"].Number();
    play();
    std::map<std::int64_t, std::int64_t> sent;             // by category
    // Other mails may lie in the box as well, so those with the text of the legion's rewards are
    // picked out, and their values are added up by category.
    for (auto& [id, ignored] : mails.Table())
        if (mails[id]["MailText"].Text() == "レギオンの報酬です。") sent[mails[id]["Reward.RewardCat1"].Number()] += mails[id]["Reward.RewardValue"].Number();
    EXPECT_EQ(sent[int(CSDEF::REWARD::CATE::MONEY)], 2000) << "for 500 points";
    EXPECT_EQ(sent[int(CSDEF::REWARD::CATE::STORE_COIN)], 20);
    // The account itself must not have changed: the rewards wait in the mails, and paying them
    // here too would give them twice.
    EXPECT_EQ(account["Money"].Number(), money);
    EXPECT_EQ(account["StoreCoins.8.Coin"].Number(), coins);
}

// He is away from the second day of one event to the second day of the next, 14 days later. The
// number of the day is the same both times, so it can't be what tells the server that a new event
// has begun.
TEST_F(LegionEvent, BeginsAnewForWhoComesBackOnTheSameDayOfTheNextOne) {
    sleep(1);
    standin::TellAgain(standin::OwnerOf(user.player, now));        // the game has ended at the first day's result
    server.SetClock(now = now.AddSeconds(14 * 86'400.0));
    for (auto what : {"mode.home.GetHomeData", "mode.legion.Entry", "mode.legion.GetEventData"}) user.Send(what);
    EXPECT_FALSE(told("LastDailyResult").Exists()) << "it's of the event before";
    // It is the second day, yet he has 3 and not 6: the items start afresh with his entry, and
    // neither those left from the old event nor the day he missed are added.
    EXPECT_EQ(legion()["User.ChanceItemNum"].Number(), 3);
    play();
    sleep(1);
    EXPECT_EQ(told("LastDailyResult")["Rewards"].Table().size(), 2u);
}

// He plays on the first day and comes back 17 days later, when that event is over and the next one
// runs. The home data alone has to bring the rewards, without the event being opened.
TEST_F(LegionEvent, KeepsTheRewardsOfTheLastDayForWhoIsAway) {
    play();
    const auto mails = [&] { return Value(user.player.Work)["User.Mails"].Table().size(); };
    // Counted after the match, so that mails which the match itself has sent don't pass for those
    // of the last day.
    const std::size_t before = mails();
    server.SetClock(now = now.AddSeconds(17 * 86'400.0));
    user.Send("mode.home.GetHomeData");
    const std::size_t found = mails() - before;
    EXPECT_GE(found, 5u) << "for the team, for the place in it, and for that among all";
    user.Send("mode.home.GetHomeData");
    EXPECT_EQ(mails() - before, found) << "they come once";
}

// The mate comes back after 14 days and again after 28, so his own state has moved on by two
// events when the player first returns. The player's place must still be reckoned with the mate's
// 60,000 points of the first event, or he would come out first.
TEST_F(LegionEvent, KeepsAPlaceBehindAMateWhoIsBackEarlier) {
    Friend mate{server, now};
    mate.Send("mode.home.GetHomeData");
    mate.Send("mode.legion.Entry");
    mate.Mode()["Legion.User.TodaysPt"] = 60'000;
    legion()["User.TodaysPt"] = 50'000;
    server.SetClock(now = now.AddSeconds(14 * 86'400.0));
    // Adds up the rewards whose RewardCat2 is 8 and leaves out all others, so that the sums below
    // can be compared to the coin.
    const auto coins = [](Friend& one) {
        std::int64_t sum = 0;
        const Value mails = Value(one.player.Work)["User.Mails"];
        for (auto& [id, ignored] : mails.Table())
            if (mails[id]["Reward.RewardCat2"].Number() == 8) sum += mails[id]["Reward.RewardValue"].Number();
        return sum;
    };
    mate.Send("mode.home.GetHomeData");
    mate.Send("mode.legion.GetEventData");
    server.SetClock(now = now.AddSeconds(14 * 86'400.0));
    for (auto what : {"mode.home.GetHomeData", "mode.legion.GetEventData"}) mate.Send(what);
    user.Send("mode.home.GetHomeData");
    // Both get the same 150. What parts them is the place: 100 for the first, 70 for the second,
    // which makes 250 and 220.
    EXPECT_EQ(coins(mate), 150 + 100);
    EXPECT_EQ(coins(user), 150 + 70) << "second in the same team";
}

TEST_F(LegionEvent, KeepsAPlaceBeforeMatesWhoDidNotPlay) {
    // A list leaves its elements where they are, so the reference to the last one holds, and its
    // address can be compared to pass over him in the loop below.
    std::list<Friend> mates;
    do mates.emplace_back(server, now); while (mates.back().Id() % 100 != 24);       // the last of a team of twelve players
    Friend& last = mates.back();
    for (Friend& mate : mates) for (auto what : {"mode.home.GetHomeData", "mode.legion.Entry"}) mate.Send(what);
    // With 10 points he is ahead of mates who have none. They all come back before he does, and
    // their return must not cost him the first place.
    last.Mode()["Legion.User.TodaysPt"] = 10;
    server.SetClock(now = now.AddSeconds(14 * 86'400.0));
    for (Friend& mate : mates) if (&mate != &last) for (auto what : {"mode.home.GetHomeData", "mode.legion.GetEventData"}) mate.Send(what);
    last.Send("mode.home.GetHomeData");
    const Value mails = Value(last.player.Work)["User.Mails"];
    // The largest single reward is looked for here, not the sum, since the test is about the one
    // for his place.
    std::int64_t most = 0;
    for (auto& [id, ignored] : mails.Table())
        if (mails[id]["Reward.RewardCat2"].Number() == 8) most = std::max(most, mails[id]["Reward.RewardValue"].Number());
    EXPECT_EQ(most, 100) << "the first in the last of five teams";
}

// Two players of one team must see the same numbers for it, whoever of them has played and whoever
// asks.
TEST_F(LegionEvent, CountsForTheTeamOfAllPlayers) {
    Friend mate{server, now};
    mate.Send("mode.home.GetHomeData");
    mate.Send("mode.legion.Entry");
    play();
    mate.Send("mode.legion.GetEventData");
    EXPECT_EQ(mate.Mode()["Legion.LegionTeam.Common.TodaysPt"].Number(), legion()["LegionTeam.Common.TodaysPt"].Number());
    mate.Send("mode.legion.GetMemberData");
    const Value members = Value(mate.reply)["Result.Mode.Legion.GetMemberData.Users"];
    // Ordered by user id, so that somebody listed twice would count once and the size would fall
    // short of 12.
    std::map<std::int64_t, std::int64_t> points;
    for (auto& [place, ignored] : members.Table()) points[members[place]["User.UserId"].Number()] = members[place]["TodaysPt"].Number();
    EXPECT_EQ(points.size(), 12u);
    EXPECT_EQ(points[user.Id()], legion()["User.TodaysPt"].Number());
    // The match was played without moving the clock, so this is the time of his last action. Two
    // hours later, still on the same day, the list must show it unchanged.
    const std::string played = now.ToText();
    server.SetClock(now = now.AddSeconds(7200));
    mate.Send("mode.legion.GetMemberData");
    const Value later = Value(mate.reply)["Result.Mode.Legion.GetMemberData.Users"];
    for (auto& [place, ignored] : later.Table())
        if (later[place]["User.UserId"].Number() == user.Id()) EXPECT_EQ(later[place]["LastActionDt"].Text(), played) << "he hasn't been there since";

    sleep(1);                                              // the mate comes later, and hears the same of that day
    mate.Send("mode.legion.GetEventData");
    for (Friend* each : {&user, &mate}) each->Send("mode.legion.GetHistory");
    const auto then = [](Friend& asks) { return Value(asks.reply)["Result.Mode.Legion.GetHistory.DailyHistorys.1.TeamDailyPt"].Number(); };
    EXPECT_EQ(then(user), then(mate));
}

TEST_F(LegionEvent, TwelvePlayersAreATeam) {
    // Thirteen are one more than a team holds, so at least two of them must find themselves in
    // different teams.
    std::list<Friend> others;
    while (others.size() < 13) others.emplace_back(server, now);
    std::map<std::int64_t, std::pair<std::int64_t, std::set<std::int64_t>>> teams;     // as each of them sees his
    // All of them enter before the first one asks for his members, or the early lists could lack
    // those who come later.
    for (Friend& each : others) for (auto what : {"mode.home.GetHomeData", "mode.legion.Entry"}) each.Send(what);
    for (Friend& each : others) {
        each.Send("mode.legion.GetMemberData");
        auto& [id, mates] = teams[each.Id()];
        id = each.Mode()["Legion.LegionTeam.Common.TeamId"].Number();
        const Value members = Value(each.reply)["Result.Mode.Legion.GetMemberData.Users"];
        for (auto& [place, ignored] : members.Table()) mates.insert(members[place]["User.UserId"].Number());
    }
    // Goes through all pairs, also each player with himself. Somebody is in my list exactly when
    // he has the same TeamId and the same set of mates; the id alone doesn't make two players
    // mates. As both orders are tried, it must hold from either side.
    for (auto& [one, own] : teams)
        for (auto& [other, his] : teams) EXPECT_EQ(own.second.contains(other), own.first == his.first && own.second == his.second) << one << " and " << other;
}

// Neither of the two has played, so they are level. Sorting alone would give them different
// places, and the two screens could then disagree.
TEST_F(LegionEvent, EqualPointsShareAPlace) {
    Friend mate{server, now};
    mate.Send("mode.home.GetHomeData");
    mate.Send("mode.legion.Entry");
    for (Friend* each : {&user, &mate}) {
        each->Send("mode.legion.GetEventData");
        // This local hides the told() of the fixture. It is read before GetMemberData is sent, so
        // that it is the place from the first screen.
        const auto told = each->Mode()["Legion.User.InTeamRank"].Number();
        each->Send("mode.legion.GetMemberData");
        const Value members = Value(each->reply)["Result.Mode.Legion.GetMemberData.Users"];
        for (auto& [key, ignored] : members.Table())
            if (members[key]["User.UserId"].Number() == each->Id()) EXPECT_EQ(members[key]["InTeamRank"].Number(), told) << "the list and the first screen agree";
    }
}

// The first match counts. The second starts on the same day and ends 7 days later, which is too
// late. Then 9 days on, in the next event, a third starts and ends 14 days later, when that one is
// over too. The dates are 3, 10 and 19 September and 3 October.
TEST_F(LegionEvent, CountsNoMatchThatEndsAfterIt) {
    play();
    const auto points = legion()["User.TotalPt"].Number();
    play(7);
    EXPECT_EQ(legion()["User.TotalPt"].Number(), points) << "all places stand";
    sleep(9);
    user.Send("mode.legion.Entry");
    play(14);
    EXPECT_EQ(legion()["User.TotalPt"].Number(), 0) << "it belongs to the last event";
}

TEST_F(LegionEvent, MatesTalkAndMakeAlliances) {
    using enum CSDEF::LEGION::ALLIANCE_ACTION;
    Friend mate{server, now};
    const auto chat = [](Friend& asks) {
        asks.Send("mode.legion.chat.Get", {{"Num", 10}, {"LastUpdate", ""}});
        return Value(asks.reply)["Result.Mode.Legion.Chat.UpdateChats"];
    };
    user.Send("mode.legion.chat.Post", {{"Cat", 1}, {"Message", "よろしく"}});
    mate.Send("mode.legion.chat.Post", {{"Cat", 1}, {"Message", "こちらこそ"}});
    EXPECT_EQ(chat(user)["2.Message"].Text(), "こちらこそ");
    EXPECT_EQ(chat(mate)["1.Message"].Text(), "よろしく");
    // Both players see the line under the same id. The refused attempt of the mate must leave it
    // as it is, and after its writer deletes it the line stays in the list with a mark.
    const std::int64_t line = chat(mate)["1.Id"].Number();
    EXPECT_THROW(mate.Send("mode.legion.chat.Delete", {{"Id", line}}), standin::Refusal) << "it's somebody else's";
    user.Send("mode.legion.chat.Delete", {{"Id", line}});
    EXPECT_TRUE(chat(mate)["1.IsDeleted"].Flag());

    // Lets the first player act on the second and gives the state as the first one's own list
    // shows it afterwards. A refusal passes through to the caller.
    const auto act = [](Friend& one, Friend& other, CSDEF::LEGION::ALLIANCE_ACTION action) {
        one.Send("mode.legion.alliance.DoAction", {{"TargetUserId", other.Id()}, {"Action", int(action)}});
        return one.Mode()["Legion.Alliance.Users"][std::uint64_t(other.Id())]["State"].Number();
    };
    EXPECT_EQ(act(user, mate, REQUEST), int(CSDEF::LEGION::ALLIANCE_STATE::REQUEST));
    EXPECT_THROW(act(user, mate, APPROVE), standin::Refusal) << "that's up to the other";
    EXPECT_EQ(act(mate, user, APPROVE), int(CSDEF::LEGION::ALLIANCE_STATE::APPROVE));
    // One side is enough to end an alliance: the entry must vanish from the mate's list too,
    // though he has done nothing.
    EXPECT_EQ(act(user, mate, RELEASE), 0);
    EXPECT_FALSE(mate.Mode()["Legion.Alliance.Users"][std::uint64_t(user.Id())].Exists());
}

}    // namespace
