// Whom players meet: everybody has a team, which others can look at and play.
#include "client/workdata/enums/Suspend.h"
#include "standin/server/OtherUsers.h"
#include "standin/server/Ranking.h"
#include "standin/server/Tables.h"
#include "standin/server/Teams.h"
#include "tests/standin/server/RichPlayer.h"

#include <set>

using standin::FindOtherUser, standin::OtherUser, standin::Refusal;

namespace {

struct Teams : RichPlayer {
    // Asks as a client does that has just started and wants to know whether there is a match to go
    // on with.
    bool isMatchOpen() { return send("mode.ResumeSuspend")["Mode.ResumeSuspend.SuspendCat"].Number() == int(CSDEF::SUSPEND::CAT::MATCH); }
};

}    // namespace

TEST_F(Teams, OfOthersFollowFromTheirNumbersAndAreAsStrongAsTheirLevels) {
    std::map<std::int64_t, std::int64_t> grades;
    // Grades are looked up by card, so that a team's strength can be summed up below as grade plus
    // level.
    for (auto card = standin::Table("MasterCard"); card.Next();) grades[std::int64_t(card.Number("id"))] = std::int64_t(card.Number("card_grade"));
    std::vector<std::pair<int, double>> strengths;
    // Every fifth user is enough to cover the range of levels.
    for (std::uint64_t id = OtherUser::FIRST_ID; id < OtherUser::FIRST_ID + OtherUser::COUNT; id += 5) {
        const OtherUser user = FindOtherUser(id, now);
        Data team = UserTeam(call(), id);
        const Value cards = Value(team)["Cards"];
        std::set<std::int64_t> players;
        double strength = 0;
        for (std::uint64_t place = 1; place <= 18; ++place) {
            const Value card = cards[place]["Card"];
            players.insert(card["CardId"].Number());
            strength += double(grades.at(card["CardId"].Number()) + card["Level"].Number());
        }
        // A set drops duplicates, so 18 means that no player is in the team twice.
        ASSERT_EQ(players.size(), 18u) << id;
        ASSERT_EQ(cards[std::uint64_t(Value(team)["CpPosIndex"].Number())]["Card.CardId"].Number(), user.MainCard) << id;
        strengths.emplace_back(user.Level, strength);
        // The team has to be the same a day later. The clock isn't set back, so each user is
        // looked at on a different day.
        now = now.AddSeconds(86'400);
        ASSERT_TRUE(standin::Changes(team.As<Data::Table>(), UserTeam(call(), id)).empty()) << id;
    }
    std::ranges::sort(strengths);
    // Sorted by level, each team is compared with the one twelve places before it. Neighbours may
    // differ by chance, but over that distance the higher level has to win.
    for (std::size_t i = 12; i < strengths.size(); ++i) EXPECT_GT(strengths[i].second, strengths[i - 12].second) << "level " << strengths[i].first;
}

TEST_F(Teams, OfPlayersWithAnAccountAreTheirOwn) {
    const standin::Player other = server.AddPlayer();
    Data work = other.Work;
    const Value account = Value(work)["User"];
    // Without a deck number the first deck is taken, as the keeper shows. An empty one is refused
    // and not filled up with made-up players.
    Data team = UserTeam(call(), std::uint64_t(account["UserId"].Number())), deck = UserDeck(call(), std::uint64_t(account["UserId"].Number()));
    const std::int64_t keeper = account["Decks.1.Pos1UserCardId"].Number();
    EXPECT_EQ(Value(team)["Cards.1.Card.UserCardId"].Number(), keeper);
    EXPECT_EQ(Value(deck)["Deck.Pos1UserCardId"].Number(), keeper);
    EXPECT_EQ(Value(deck)["Cards"].Table().size(), 18u);
    EXPECT_THROW(UserTeam(call(), std::uint64_t(account["UserId"].Number()), 3), Refusal) << "that deck is empty";
}

// Many follow the same club. In his records stands which place he had in the last tournament.
TEST_F(Teams, OfOthersHaveTheirOwnNamesInRankings) {
    const std::string id = server.AddPlayer().Id;
    const Value account = Value(server.Players.Find(id)->Work)["User"];
    // Two cups, of which the later one counts: the place told is 31, though 4 was better.
    Value(server.Players.Find(id)->Notes)["CupHistory"] = Data::Table{{"1", Data::Table{{"BestRank", 4}}}, {"2", Data::Table{{"BestRank", 31}}}};
    account["UserName"] = "監督";
    account["Team.TeamName"] = "港FC";
    Data seen = standin::TellRanked(call(), std::uint64_t(account["UserId"].Number()));
    EXPECT_EQ(Value(seen)["TeamName"].Text(), "監督");
    EXPECT_EQ(Value(seen)["LastTmRank"].Number(), 31);
    // The place noted for the last cup goes before the records, so 5 replaces 31 at once.
    Value(server.Players.Find(id)->Notes)["LastCup"][std::uint64_t(account["UserId"].Number())] = 5;
    seen = standin::TellRanked(call(), std::uint64_t(account["UserId"].Number()));
    EXPECT_EQ(Value(seen)["LastTmRank"].Number(), 5) << "as soon as it's over";
}

// The name beside a player's stamps is the one that the score has.
TEST_F(Teams, AndThePlayersBehindThemHaveOneNameInAMatch) {
    user["UserName"] = "港FC", user["Team.TeamName"] = "星海コメット";
    // The user's name has to stand in both places, and the team's name in neither.
    Data team = OwnTeam(call(), 1, CSDEF::UNIFORM::SIDE::HOME);
    EXPECT_EQ(Value(team)["TeamName"].Text(), "港FC");
    EXPECT_EQ(Value(team)["Cards.1.User.TeamName"].Text(), "港FC");
}

TEST_F(Teams, PlayForTheClubOfTheirDeck) {
    const auto clubOf = [this](std::int64_t deck) {
        Data team = OwnTeam(call(), deck, CSDEF::UNIFORM::SIDE::HOME);
        return Value(team)["ClubId"].Number();
    };
    // Deck 2 has a club of its own and keeps it. Deck 1 has none, so it takes the emblem that the
    // user has chosen.
    user["Decks.2.ClubId"] = 5;
    send("user.SetUserEmblem", {{"EmblemId", 4}});
    EXPECT_EQ(std::tuple(clubOf(1), clubOf(2)), std::tuple(4, 5));
}

TEST_F(Teams, WhoIsFoundOnTheLadderPlaysUnderHisName) {
    send("mode.vs.EnterMatch", {{"DeckId", 1}, {"UniformSide", 1}, {"ConsumeBp", 1}});
    // The first reply isn't looked at: the rival is read from the second, which also brings the
    // match.
    send("mode.vs.Polling");
    const Value result = send("mode.vs.Polling");
    const auto rival = std::uint64_t(result["Mode.Vs.Polling.RivalUserId"].Number());
    // The name in the match has to follow from the number of the rival, so that looking him up
    // later leads to the same user.
    EXPECT_EQ(result["StartMatch.AwayTeam.TeamName"].Text(), standin::NameOfOtherUser(rival));
    EXPECT_FALSE(result["StartMatch.AwayTeam.IsNpc"].Flag());
    EXPECT_LT(std::abs(FindOtherUser(rival, now).Level - user["Level"].Number()), 40);
    EXPECT_TRUE(isMatchOpen());
}

TEST_F(Teams, AMatchThatIsOnlyToldIsNotOpen) {
    // The last parameter decides whether the match can be resumed. Without it the teams are told
    // all the same, but nothing stays open.
    const auto follow = [&](std::uint64_t id, bool isPlayed) {
        return send("mode.fm.StartMatch", {{"DeckId", 1}, {"UniformSide", 2}, {"FollowUserId", std::int64_t(id)}, {"isCreateSuspend", isPlayed}});
    };
    // Takes the first of those whom the player supports, as only they can be played this way.
    const std::uint64_t followed = std::stoull(std::string(work["Mode.Supporter.SupportUserIds"].Table().begin()->name));
    EXPECT_EQ(follow(followed, false)["StartMatch.AwayTeam.Cards"].Table().size(), 18u);
    EXPECT_FALSE(isMatchOpen());
    follow(followed, true);
    EXPECT_TRUE(isMatchOpen());
    EXPECT_THROW(follow(OtherUser::FIRST_ID, true), Refusal) << "he isn't supported";
}
