// Zirizuz on the server: how a set begins, which match is shown, what its end brings.
#include "client/workdata/enums/Match.h"
#include "client/workdata/enums/Rd.h"
#include "standin/server/Plans.h"
#include "tests/standin/server/RichPlayer.h"

using CSDEF::MATCH::RESULT, CSDEF::RD::LEVEL;
using standin::Refusal;

namespace {

// Plays sets of three matches with the three event decks and checks what each step changes in the
// player's data. The constructor moves the clock to an hour after the event's start and lets
// `begin` fetch the event's data and fill the decks. A test then calls `start` and, for each
// match, `play`. A set ends with its third match, or with the second if both were lost, and
// points, experience and the box come only then. `event`, `own` and `set` are live views, and
// `set` ceases to exist when the set is over.
struct Sets : RichPlayer {
    const Value event = work["Mode.Rd"], own = event["EventUser"], set = own["RdSet"];

    Sets() {
        // The plans are told before EventStartDt is read, and again in `begin` once the clock
        // stands inside the event.
        standin::TellPlans(call());
        now = engine::DateTime::Parse(event["EventStartDt"].Text()).AddSeconds(3600);
        begin(0);
    }
    // Moves on by whole days; 14 lead into the next event. Decks 9 and 10 become copies of deck 8
    // each time, so all three event decks are complete and share their cards.
    void begin(int days) {
        now = now.AddSeconds(days * 86'400.);
        standin::TellPlans(call());
        send("mode.rd.GetEventData");
        for (std::uint64_t deck : {9, 10}) user["Decks"][deck] = user["Decks.8"];      // event decks may share cards
    }
    void start(LEVEL level, bool hasItem = false) {
        // Fills up GP before each set, as some tests start twenty in a row.
        user["GpLastUpdated"] = 60;
        send("mode.rd.StartSet", {{"Level", int(level)}, {"UseEventItem", hasItem}});
    }
    // Results above NONE are decided. As matches are played in order, the count is also the index
    // of the next one: 0, 1 or 2.
    int decided() { return int(std::ranges::count_if(std::array{0, 1, 2}, [&](int i) { return set["MatchResult" + std::to_string(i)].Number() > int(RESULT::NONE); })); }
    Value play(bool isWon) {
        // One match of the set, DrewMatch, is shown and the others are skipped. With DrewMatch 1
        // the first call sends true, the second false and the third true.
        send("mode.rd.StartMatch", {{"IsSkip", set["DrewMatch"].Number() != decided()}});
        return send("match.EndMatch", {{"SelfScore", int(isWon)}, {"RivalScore", int(!isWon)}, {"SelfCipherScore", int(isWon) ^ 0x5AA5}})["Mode.Rd.EndMatch"];
    }
    // Adds up the points of all reasons in one table of a reply; an empty table gives 0.
    static std::int64_t sumOf(const Value& points) {
        std::int64_t sum = 0;
        for (auto& [key, reason] : points.Table()) sum += points[key]["Value"].Number();
        return sum;
    }
};

TEST_F(Sets, ThreeVictoriesPayTheSetRaiseTheNextBoxAndEndIt) {
    start(LEVEL::ADVANCED, true);
    EXPECT_EQ(own["EventItemNum"].Number(), 0);
    std::set<std::int64_t> captains;
    for (std::uint64_t i = 0; i < 3; ++i) captains.insert(set["Rival.MainCards"][i]["CardId"].Number());
    EXPECT_EQ(captains.size(), 3u) << "each of the rival's teams is led by somebody else";
    // Copied as a number, since the view would show the new experience later.
    const auto learnt = user["Exp"].Number();
    EXPECT_FALSE(play(true)["PtRewards"].Exists()) << "points are told at the end, and paid then";
    play(true);
    EXPECT_EQ(user["Exp"].Number(), learnt) << "so is what the player learns";
    const Value end = play(true);
    // The player began without points, so his total must be just what the two lists tell.
    EXPECT_EQ(own["Common.Pt"].Number(), sumOf(end["PtRewards"]) + sumOf(end["SetsPtRewards"]));
    EXPECT_EQ(user["Exp"].Number(), learnt + 3 * 150);
    EXPECT_TRUE(end["IsDeterminationAchieved"].Flag());
    EXPECT_EQ(end["SetsReward.RewardProbCol"].Number(), 1);
    // The reply still holds the last result, although the set has vanished from the player's data.
    EXPECT_EQ(end["RdSet.MatchResult2"].Number(), int(RESULT::WIN));
    EXPECT_EQ(std::tuple(own["GgChance"].Number(), own["Common.Sets"].Number(), own["SetsStreakNum"].Number()), std::tuple(1, 1, 1));
    EXPECT_FALSE(set.Exists());

    // Victory, defeat, victory wins the set without earning a chance. The box is raised by the one
    // that the three victories before have left, and that one is used up.
    start(LEVEL::BEGINNER);
    for (const bool isWon : {true, false}) play(isWon);
    EXPECT_EQ(play(true)["SetsReward.RewardProbCol"].Number(), 2) << "the raised one";
    EXPECT_EQ(own["GgChance"].Number(), 0);
}

// The player hears of it in one line, as the most that a card has learnt.
TEST_F(Sets, CardsAndFormationsLearnFromAllItsMatchesAtItsEnd) {
    constexpr std::uint64_t TACTICAL[] = {9, 10};
    // The numbers of the decks serve as numbers of two formations as well, so each of the two
    // decks trains another one.
    for (const auto id : TACTICAL) user["Decks"][id]["FormationId"] = id;
    const auto practised = [&] { return user["Formations.9.TFormation.Exp"].Number() + user["Formations.10.TFormation.Exp"].Number(); };
    const auto before = practised();
    // A copy and not a view: the experience from before the set must still be readable after it.
    const auto cards = user["Cards"].Table();
    // Finds the largest gain among the cards that the reply names. If it names none, the result is
    // 0.
    const auto mostLearnt = [&](const Value& end) {
        std::int64_t most = 0;
        const Value taught = end["ExpReward.UserCardIds"];
        for (auto& [key, ignored] : taught.Table()) {
            const std::string id = std::to_string(taught[key]["UserCardId"].Number());
            Data before = *cards.Find(id);
            most = std::max(most, user["Cards"][id]["Exp"].Number() - Value(before)["Exp"].Number());
        }
        return most;
    };
    start(LEVEL::BEGINNER);
    for (const bool isWon : {true, false}) EXPECT_EQ(mostLearnt(play(isWon)), 0) << "no screen tells of it yet";
    EXPECT_EQ(practised(), before);
    const Value end = play(true);
    // A victory teaches 250 and a defeat 125. A card that is in all three decks gets the sum, 625;
    // without shared cards the most would be 250.
    EXPECT_EQ(mostLearnt(end), 250 + 125 + 250) << "the decks share their cards";
    EXPECT_EQ(end["TFormationExpReward.FormationIds"].Table().size(), 2u);
    EXPECT_EQ(practised(), before + 2 * 210);
}

TEST_F(Sets, AGoldenChanceStaysUntilACopperBoxFalls) {
    // Four sets are done, so this is the fifth, whose box has colour 2 without any help. The saved
    // chances must not be spent on it.
    own["GgChance"] = 2;
    own["Common.Sets"] = 4;
    start(LEVEL::BEGINNER);
    for (int match = 0; match < 2; ++match) play(true);
    EXPECT_EQ(play(true)["SetsReward.RewardProbCol"].Number(), 2) << "the fifth set's own";
    EXPECT_EQ(own["GgChance"].Number(), 2);
}

TEST_F(Sets, EachEventHasOtherThingsInItsBoxes) {
    const auto prizes = [this] {
        std::vector<std::int64_t> all;
        // Ten sets in a row are compared, as a single prize might be the same in both events by
        // chance.
        for (int sets = 0; sets < 10; ++sets) {
            start(LEVEL::BEGINNER);
            for (const bool isWon : {true, false}) play(isWon);
            all.push_back(play(true)["SetsReward.RewardProbId"].Number());
        }
        return all;
    };
    const auto first = prizes();
    begin(14);
    EXPECT_NE(prizes(), first);
}

TEST_F(Sets, ItsDecksStayAsTheyAreUntilItsEnd) {
    const Value deck = user["Decks.9"];
    const auto order = [&] { send("mode.rd.SetEventDeckOrder", {{"EventDeck1Order", 1}, {"EventDeck2Order", 0}, {"EventDeck3Order", 2}}); };
    start(LEVEL::BEGINNER);
    EXPECT_THROW(order(), Refusal);
    // The set locks the order and the cards of its decks but not their names, so the next command
    // must pass.
    EXPECT_THROW(send("user.ResetDeck", {{"DeckId", 9}}), Refusal);
    send("user.SetDeckName", {{"DeckId", 9}, {"DeckName", "A"}});
    send("mode.rd.RetireSet");
    order();
    start(LEVEL::BEGINNER);
    // This set is never finished. The end of the event must close it and release its decks.
    now = now.AddSeconds(86400 * 20);                  // it's over, and another one may be on
    standin::TellPlans(call());
    EXPECT_FALSE(deck["IsLocked"].Flag());

    // Deck 8 is an event deck too but also serves elsewhere, so it neither expires nor can be
    // reset here. Deck 9 is emptied, yet stays in the list.
    EXPECT_TRUE(deck["IsEventDeckExpired"].Flag());
    EXPECT_FALSE(user["Decks.8.IsEventDeckExpired"].Flag()) << "rivals are played with it";
    EXPECT_THROW(send("user.ResetExpiredEventDeck", {{"DeckIds", Data::List{8}}}), Refusal);
    send("user.ResetExpiredEventDeck", {{"DeckIds", Data::List{9}}});
    EXPECT_EQ(deck["Pos1UserCardId"].Number(), 0);
    EXPECT_FALSE(deck["IsEventDeckExpired"].Flag());
    EXPECT_TRUE(deck.Exists());
}

TEST_F(Sets, TwoDefeatsLoseItAlsoThoseThatWereGivenUp) {
    own["SetsStreakNum"] = 4;
    start(LEVEL::CHICKEN);
    play(false);
    // One match is decided, so the next one has index 1.
    send("mode.rd.StartMatch", {{"IsSkip", set["DrewMatch"].Number() != 1}});
    const Value end = send("match.EndMatch", {{"Retired", true}})["Mode.Rd.EndMatch"];
    // Giving up counts as the second defeat. The set ends without a third match, and the streak of
    // 4 falls to 0.
    EXPECT_EQ(end["RdSet.MatchResult1"].Number(), int(RESULT::LOSE));
    EXPECT_EQ(std::tuple(own["SetsStreakNum"].Number(), own["Common.Pt"].Number(), own["RemainingChickenCount"].Number()), std::tuple(0, 0, 2));
    EXPECT_FALSE(set.Exists());
}

TEST_F(Sets, WhatIsReachedByAMatchThatWasGivenUpIsSent) {
    own["Common.Pt"] = 290;                            // there is something for 300
    start(LEVEL::BEGINNER);
    for (const bool isWon : {true, false}) play(isWon);
    const auto money = user["Money"].Number();
    const auto mails = user["Mails"].Table().size();
    const auto giveUp = [this] {
        send("mode.rd.StartMatch", {{"IsSkip", set["DrewMatch"].Number() != 2}});
        send("match.EndMatch", {{"Retired", true}});
    };
    giveUp();
    // 290 + 140 = 430, so the 300 are passed by a match that was given up. The reward must go out
    // as one mail and leave the purse as it was.
    EXPECT_EQ(own["Common.Pt"].Number(), 290 + 2 * (50 + 10 + 10));
    EXPECT_EQ(std::pair(user["Money"].Number(), user["Mails"].Table().size()), std::pair(money, mails + 1));

    const auto headbands = own["EventItemNum"].Number();
    // Two victories win the set even if the third match is given up, so each round brings a box.
    // Twenty of them give chance enough room to put event items into some.
    for (int sets = 0; sets < 20; ++sets) {
        start(LEVEL::BEGINNER);
        for (int match = 0; match < 2; ++match) play(true);
        giveUp();
    }
    EXPECT_EQ(own["EventItemNum"].Number(), headbands) << "some were in the boxes";

    now = now.AddSeconds(14 * 86'400.);                // they wait until the next event
    standin::TellPlans(call());
    // The mails are opened before the new event's data is asked for, which is why `begin` isn't
    // used here. What they held must survive that first request, which adds 1 of its own.
    send("user.OpenMails");
    const auto sent = own["EventItemNum"].Number();
    EXPECT_GT(sent, 0);
    send("mode.rd.GetEventData");
    EXPECT_EQ(own["EventItemNum"].Number(), sent + 1);
}

TEST_F(Sets, AMatchThatWasntReportedIsTheSameWhenItBeginsAgain) {
    // No match is decided when this is called, so the index is 0. Between the first two calls
    // nothing is reported, and the seed has to stay.
    const auto begin = [this] { return send("mode.rd.StartMatch", {{"IsSkip", set["DrewMatch"].Number() != 0}})["StartMatch.Seed"].Number(); };
    start(LEVEL::BEGINNER);
    const auto seed = begin();
    EXPECT_EQ(begin(), seed);
    send("mode.rd.RetireSet");
    EXPECT_THROW(send("match.EndMatch", {{"Retired", true}}), Refusal) << "there is nothing left to go on with";
    start(LEVEL::BEGINNER);
    EXPECT_NE(begin(), seed);
}

TEST_F(Sets, AMatchThatWasLeftIsTakenUpAgainWhileThereIsASet) {
    start(LEVEL::BEGINNER);
    send("mode.rd.StartMatch", {{"IsSkip", set["DrewMatch"].Number() != 0}});
    const auto until = engine::DateTime::Parse(send("mode.ResumeSuspend")["Mode.ResumeSuspend.ExpiryDt"].Text());
    // One second before ExpiryDt the set is still there; at that very moment it is gone.
    now = until.AddSeconds(-1);
    standin::TellPlans(call());
    EXPECT_TRUE(set.Exists());
    now = until;
    standin::TellPlans(call());
    EXPECT_FALSE(set.Exists());
}

TEST_F(Sets, AReplayIsTheSameMatchUntilTheNextSetBegins) {
    start(LEVEL::BEGINNER);
    send("mode.rd.StartMatch", {{"IsSkip", set["DrewMatch"].Number() != 0}});
    // This is a view into the notes, so seed and captain are taken out as numbers before later
    // commands can change what it shows.
    const Value first = Value(player.Notes)["Match.Reply"];
    const auto seed = first["Seed"].Number(), captain = first["AwayTeam.CpPosIndex"].Number();
    send("match.EndMatch", {{"SelfScore", 1}, {"SelfCipherScore", 1 ^ 0x5AA5}});
    const Value again = send("mode.rd.ReplayMatch", {{"MatchId", 1}})["StartMatch"];
    // The replay must be shown even if the match itself was skipped the first time, hence the
    // false.
    EXPECT_EQ(std::tuple(again["Seed"].Number(), again["AwayTeam.CpPosIndex"].Number(), again["IsSkip"].Flag()), std::tuple(seed, captain, false));
    EXPECT_THROW(send("mode.rd.ReplayMatch", {{"MatchId", 2}}), Refusal);
    send("mode.rd.RetireSet");
    start(LEVEL::BEGINNER);
    // The id is the one that worked above, but with the new set the old match can't be replayed
    // any more.
    EXPECT_THROW(send("mode.rd.ReplayMatch", {{"MatchId", 1}}), Refusal);
}

TEST_F(Sets, WhatIsntOfferedIsRefusedAndCostsNothing) {
    const auto gp = user["Gp"].Number();
    // Sends the command itself instead of calling `start`, which would fill up GP and so hide a
    // cost.
    const auto isRefused = [&](LEVEL level, bool hasItem = false) {
        try { send("mode.rd.StartSet", {{"Level", int(level)}, {"UseEventItem", hasItem}}); } catch (const Refusal&) { return true; }
        return false;
    };
    EXPECT_TRUE(isRefused(LEVEL::EXQUISITE));
    EXPECT_THROW(send("mode.rd.CancelExquisite"), Refusal);
    own["ExquisiteCnt"] = 1;
    EXPECT_TRUE(isRefused(LEVEL::ADVANCED));
    own["EventItemNum"] = 0;
    EXPECT_TRUE(isRefused(LEVEL::BEGINNER, true));
    own["RemainingChickenCount"] = 0;
    EXPECT_TRUE(isRefused(LEVEL::CHICKEN));
    // Kept and put back afterwards, as the last start needs complete decks.
    const auto keeper = user["Decks.9.Pos1UserCardId"].Number();
    user["Decks.9.Pos1UserCardId"] = 0;
    EXPECT_TRUE(isRefused(LEVEL::BEGINNER)) << "a deck is empty";
    user["Decks.9.Pos1UserCardId"] = keeper;
    EXPECT_EQ(user["Gp"].Number(), gp);
    // Two decks can't have the same place. In the valid order that follows, deck 8 goes to place
    // 2, deck 9 to 0 and deck 10 to 1, so 9 comes first.
    EXPECT_THROW(send("mode.rd.SetEventDeckOrder", {{"EventDeck1Order", 0}, {"EventDeck2Order", 0}, {"EventDeck3Order", 2}}), Refusal);
    send("mode.rd.SetEventDeckOrder", {{"EventDeck1Order", 2}, {"EventDeck2Order", 0}, {"EventDeck3Order", 1}});
    EXPECT_EQ(own["DeckIds.0.Value"].Number(), 9);
    // The one start that succeeds. It comes after the check of GP, and leaves behind the set that
    // the next line runs into.
    EXPECT_FALSE(isRefused(LEVEL::EXQUISITE));
    EXPECT_TRUE(isRefused(LEVEL::BEGINNER)) << "there is a set already";
}

}    // namespace
