// What the server plays in a cup: the player's deck, and matches that can be seen again from the first hour on.
#include "standin/server/Tables.h"
#include "tests/standin/server/RichPlayer.h"

namespace {

// A player with the tm2 cup running and a match setting of its own. RichCupPlayer leaves that
// setting out, for the test that needs the cup's own rules.
struct CupOfToday : RichPlayer {
    CupOfToday() : RichPlayer({.MatchSetting = 10, .Competitions = {{"tm2", 0}}}) {}       // matches of twenty seconds

    static std::string keyOf(int place) { return "Pos" + std::to_string(place) + "UserCardId"; }
    // Finds the row for a CardId, as decks hold rows while the tests name cards. If a card is
    // there twice, the row visited last is kept.
    std::map<std::int64_t, std::int64_t> ownCards() {      // by their rows
        std::map<std::int64_t, std::int64_t> own;
        for (auto& [id, ignored] : user["Cards"].Table()) own[user["Cards"][id]["CardId"].Number()] = std::stoll(id);
        return own;
    }
};

struct RichCupPlayer : RichPlayer {
    RichCupPlayer() : RichPlayer({.Competitions = {{"tm2", 0}}}) {}
};

}    // namespace

TEST_F(CupOfToday, PlayersMayBeToldOfTheNextOnes) {
    // Sends the setting and reads it back from the first cup in the work data, so it shows what
    // the client would see.
    const auto isOn = [&](bool wanted) {
        send("mode.tm2.SetPushNotificationSetting", {{"Enabled", wanted}});
        const Value cups = work["Mode.Tm2.Taikais"];
        return cups[cups.Table().begin()->name]["User.PushNotifictionOn"].Flag();
    };
    EXPECT_TRUE(isOn(true));
    EXPECT_FALSE(isOn(false));
}

TEST_F(CupOfToday, ShowsItsMatchesWithThePlacesOfBothSides) {
    for (int cup = 0; cup < 4; ++cup) {
        // The cups follow each other by a week: the 1st, 8th, 15th and 22nd of April.
        now = engine::DateTime(2026, 4, 1 + 7 * cup, 9);           // the first period has begun an hour ago
        const Value matches = send("mode.tm2.GetReplaySummaryList")["Mode.Tm2.GetReplaySummaryList.NewReplaySummaryList"];
        ASSERT_EQ(matches.Table().size(), 2u);
        for (auto index : {"1", "2"})
            for (auto side : {"HomeUser", "AwayUser"}) EXPECT_GT(matches[index][side]["TmRank"].Number(), 0) << "cup " << cup + 1;
        const std::int64_t home = matches["1.HomeUser.TmRank"].Number(), id = matches["1.MatchReplayId"].Number();
        // The list and the replay must agree on the rank of the home side.
        EXPECT_EQ(send("mode.tm2.ReplayMatch", {{"MatchReplayId", id}})["StartMatch.HomeTeam.Mode.Tm2.Rank"].Number(), home);
    }
}

TEST_F(CupOfToday, TellsThoseOfThePastFromTheLastOneBack) {
    // The notes have the oldest cup first, with best ranks 10, 20 and 30. The reply turns them
    // round: place 1 has 40 - 10 = 30, place 3 has 10.
    for (const std::uint64_t cup : {1, 2, 3}) Value(player.Notes)["CupHistory"][cup] = Data::Table{{"Index", std::int64_t(cup)}, {"BestRank", std::int64_t(cup * 10)}};
    const Value cups = send("mode.tm2.GetUserHistory")["Mode.Tm2.GetUserHistory.UserHistories"];
    for (const std::uint64_t place : {1, 2, 3}) EXPECT_EQ(cups[place]["BestRank"].Number(), std::int64_t(40 - place * 10));
}

TEST_F(CupOfToday, GivesUsersThePlacesThatAllListsShow) {
    // The player looks in on two days, and the ranking is asked for on the later one.
    for (const int day : {1, 6}) {
        now = engine::DateTime(2026, 4, day, 12);
        send("mode.tm2.GetNewInfo");
    }
    const Value ranking = send("mode.tm2.GetRanking", {{"IsGetAll", true}})["Mode.Tm2.GetRanking.RankingUsers"];
    // LastTmRank has to be the user's own place in the ranking; the first and the fortieth are
    // looked at.
    for (const std::uint64_t place : {1, 40}) EXPECT_EQ(ranking[place]["User.LastTmRank"].Number(), std::int64_t(place));
}

// A match that was left is taken up again as long as it counts.
TEST_F(CupOfToday, EndsTheMatchesThatWereLeftOpen) {
    send("mode.tm2.EnterTaikai", {{"TmId", 2}, {"TmNo", 1}, {"ClubId", 3}});
    send("mode.tm2.EnterMatch", {{"TmId", 2}, {"DeckId", 11}});
    // The match doesn't come with the first poll for certain, so it is asked for until it is
    // there; the loop has no other end.
    while (!send("mode.tm2.Polling", {{"TmId", 2}})["StartMatch"].Exists()) {}
    EXPECT_EQ(send("mode.ResumeSuspend")["Mode.ResumeSuspend.ExpiryDt"].Text(), engine::DateTime(2026, 4, 6).ToText());
}

TEST_F(RichPlayer, PlaysATournamentMatchAlsoWithoutACup) {
    send("mode.tm2.EnterMatch", {{"TmId", 2}, {"DeckId", 1}});
    // The first poll brings no match yet, the second does, so the two must stay separate.
    EXPECT_FALSE(send("mode.tm2.Polling", {{"TmId", 2}})["StartMatch"].Exists());
    const Value match = send("mode.tm2.Polling", {{"TmId", 2}})["StartMatch"];
    ASSERT_TRUE(match.Exists());
    EXPECT_EQ(standin::FindRow("MasterMatchSetting", "id", match["MatchSettingId"].Number()).Number("ep_vs_on"), 1) << "who has more points gets a bonus";
}

// By the rules of the cup itself.
TEST_F(RichCupPlayer, WhoLeavesAReplayIsNotTakenForALoser) {
    now = engine::DateTime(2026, 4, 1, 9);
    // Which setting applies is read from the reply and looked up in the master table, so the test
    // doesn't depend on its number.
    const auto setting = send("mode.tm2.ReplayMatch", {{"MatchReplayId", 10}})["StartMatch.MatchSettingId"].Number();
    EXPECT_EQ(standin::FindRow("MasterMatchSetting", "id", setting).Number("watch_mode_on"), 1);
}

TEST_F(CupOfToday, IsPlayedWithTheUsualTeamIfItsOwnHasGaps) {
    now = engine::DateTime(2026, 4, 1, 9);
    const Value deck = user["Decks.11"], usual = user["Decks.1"];
    // One gap is enough to have the whole team taken from the usual deck, which is why place 18,
    // the formation and the two indices are compared too.
    deck["Pos3UserCardId"] = 0;
    send("mode.tm2.EnterTaikai", {{"TmId", 2}, {"TmNo", 1}, {"ClubId", 3}});
    for (auto field : {"Pos3UserCardId", "Pos18UserCardId", "FormationId", "CpPosIndex", "PkPosIndex"}) {
        // Equality alone would also hold if both were 0.
        EXPECT_GT(deck[field].Number(), 0) << field;
        EXPECT_EQ(deck[field].Number(), usual[field].Number()) << field;
    }
    EXPECT_FALSE(deck["CanDuplicate"].Flag()) << "it keeps its own rules";
    EXPECT_EQ(deck["ClubId"].Number(), 3);
    EXPECT_EQ(work["Mode.Tm2.Taikais.2.User.ClubDivision"].Number(), 1);
}

TEST_F(CupOfToday, GivesThePlayersOfItsDeckBackToWhoLeavesOneOut) {
    // Stays bound to the field, so each check reads its present state.
    const Value isExpired = user["Decks.11.IsEventDeckExpired"];
    // Goes to the week of a cup, counted from 1, and asks for news, which lets the server notice
    // the time that has passed: cup 5 is on the 29th.
    const auto meet = [&](int cup) { now = engine::DateTime(2026, 4, 1 + 7 * (cup - 1), 9), send("mode.tm2.GetNewInfo"); };
    const auto enter = [&] { send("mode.tm2.EnterTaikai", {{"ClubId", 3}}); };
    meet(1), enter(), meet(2);
    EXPECT_FALSE(isExpired.Flag()) << "he may want to play on with it";
    // He entered the first cup but not the second, so at the third the deck has expired. Entering
    // again takes that back.
    meet(3);
    EXPECT_TRUE(isExpired.Flag());
    enter();
    EXPECT_FALSE(isExpired.Flag());
    meet(5);                                               // he wasn't there for the fourth
    // He entered the third but not the fourth, so at the fifth the deck may be reset, which
    // empties its places.
    send("user.ResetExpiredEventDeck", {{"DeckIds", Data::List{11}}});
    EXPECT_EQ(user["Decks.11.Pos1UserCardId"].Number(), 0);
}

TEST_F(CupOfToday, TakesFourPlayersFromOverseas) {
    // The two lists belong together by position: card 1027 stands on place 6, 1028 on 10. There
    // are seven, three more than may stay.
    constexpr int FOREIGNERS[] = {1027, 1028, 1029, 1030, 1032, 1033, 1035}, PLACES[] = {6, 10, 3, 7, 8, 11, 9};
    const Value deck = user["Decks.11"], from = user["Decks.1"];
    const auto own = ownCards();
    // The first round puts them into the usual deck and leaves a gap in the cup's, which is then
    // filled from it. The second, a week later, puts them straight into the cup's deck.
    for (const bool isFirst : {true, false}) {             // the next cup finds the deck of the last one
        for (std::size_t i = 0; i < std::size(FOREIGNERS); ++i) (isFirst ? from : deck)[keyOf(PLACES[i])] = own.at(FOREIGNERS[i]);
        if (isFirst) deck["Pos1UserCardId"] = 0;
        else now = now.AddSeconds(7 * 86'400.);
        send("mode.tm2.EnterTaikai", {{"ClubId", 11}});
        int kept = 0;
        for (std::size_t i = 0; i < std::size(FOREIGNERS); ++i) {
            // A replaced player must leave a successor behind, not an empty place.
            EXPECT_NE(deck[keyOf(PLACES[i])].Number(), 0);
            kept += deck[keyOf(PLACES[i])].Number() == own.at(FOREIGNERS[i]);
        }
        EXPECT_LE(kept, 4);
    }
}

// Of some series a deck has five cards at most.
TEST_F(CupOfToday, ReplacesPlayersFromOverseasSoThatTheDeckCanBeSaved) {
    // Cards 1029, 1027, 1030 and 1028 are the four from overseas who may stay; 1032 on place 15 is
    // the fifth and has to go. With 2001, 2003, 2004, 2006 and 2007 the deck already has five of
    // one series, so 2005 can't take his place and 1022 must.
    constexpr int CARDS[] = {2001, 1029, 2003, 1003, 1004, 1027, 1030, 2004, 2006, 1028, 2007, 1012, 1013, 1014, 1032, 1015, 1017, 1018}, FIFTH = 15, BEST = 2005, BEST_OF_OTHERS = 1022;
    const auto own = ownCards();
    for (int place = 1; place <= int(std::size(CARDS)); ++place) user["Decks.11"][keyOf(place)] = own.at(CARDS[place - 1]);
    // The player has to own the better card, or choosing 1022 wouldn't show that the limit was
    // kept.
    ASSERT_TRUE(own.contains(BEST));
    send("mode.tm2.EnterTaikai", {{"ClubId", 11}});
    EXPECT_EQ(user["Decks.11"][keyOf(FIFTH)].Number(), own.at(BEST_OF_OTHERS));
}
