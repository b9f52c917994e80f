// Decks as the server keeps them.
#include "standin/server/Purse.h"
#include "standin/server/Teams.h"
#include "tests/standin/server/RichPlayer.h"

using standin::Refusal;

namespace {

struct Deck : RichPlayer {
    // Saves deck 2 without any cards, so that the formation alone decides whether the server
    // accepts it.
    void save(int formation) { send("user.SetDeck", {{"DeckId", 2}, {"FormationId", formation}, {"PosUserCardIds", Data::List()}}); }
    void clear(int deck) { send("user.ResetDeck", {{"DeckId", deck}}); }
};

TEST_F(Deck, PlaysWithAFormationThatThePlayerHas) {
    constexpr int EVERYBODYS = 2, RARE = 7, UNKNOWN = 99;
    // With the table empty, what is still accepted needs no entry. Formation 2 passes, 7 is
    // refused until it gets its entry below, and 99 is refused as well.
    user["Formations"] = Data::Table();
    save(EVERYBODYS);
    for (const auto other : {RARE, UNKNOWN}) EXPECT_THROW(save(other), Refusal) << other;
    user["Formations"][std::uint64_t(RARE)]["FormationId"] = RARE;
    save(RARE);
    EXPECT_EQ(user["Decks.2.FormationId"].Number(), RARE);
}

TEST_F(Deck, LearnsATacticalFormationFromItsFirstMatchOn) {
    constexpr std::uint64_t TACTICAL = 9;
    user["Formations"] = Data::Table();
    Give(call(), {standin::CATE::FORMATION, TACTICAL});
    user["Decks.1.FormationId"] = TACTICAL;
    const Value learnt = user["Formations"][TACTICAL]["TFormation"];
    EXPECT_EQ(learnt["MasteryLvs"].Table().size(), 9u);
    // Plays one match from the entry to the end and tells whether the reply had a reward for the
    // formation. The match starts only when a poll brings StartMatch, hence the loop. The score
    // goes out twice, plain and XORed with 0x5AA5: 1 becomes 0x5AA4.
    const auto play = [&] {
        send("mode.vs.EnterMatch", {{"DeckId", 1}, {"UniformSide", 1}, {"ConsumeBp", 1}});
        while (!send("mode.vs.Polling")["StartMatch"].Exists()) {}
        return send("match.EndMatch", {{"SelfScore", 1}, {"SelfCipherScore", 1 ^ 0x5AA5}})["Mode.Vs.EndMatch.TFormationExpReward"].Exists();
    };
    play();
    EXPECT_EQ(learnt["BonusPt"].Number(), 0);
    EXPECT_TRUE(play());                               // the second rank
    EXPECT_EQ(learnt["BonusPt"].Number(), 1);

    const auto before = learnt["Exp"].Number();
    // The entries are keyed by user id, so the name of the first one is the id to follow.
    const auto followed = std::stoll(work["Mode.Supporter.SupportUserIds"].Table().begin()->name);
    send("mode.fm.StartMatch", {{"DeckId", 1}, {"UniformSide", 1}, {"FollowUserId", followed}, {"isCreateSuspend", true}});
    send("match.EndMatch", {{"SelfScore", 1}, {"SelfCipherScore", 1 ^ 0x5AA5}});
    EXPECT_EQ(learnt["Exp"].Number(), before) << "matches for fun take and bring nothing";

    // Far more than the ranks need, so the next match can't bring another one.
    learnt["Exp"] = 1'000'000;
    EXPECT_FALSE(play()) << "after the highest rank there is nothing to tell";
}

TEST_F(Deck, IsClearedWhereThePlayerCanDoWithoutIt) {
    clear(2), clear(8);
    for (const int needed : {1, 6, 7, 11}) EXPECT_THROW(clear(needed), Refusal) << needed;
    EXPECT_EQ(user["Decks.2.Pos1UserCardId"].Number(), 0);

    // Deck 3 becomes a full copy of deck 1 and the current one. Clearing it must move the choice
    // to deck 1, which can't be cleared itself.
    user["Decks.3"] = user["Decks.1"], user["Decks.3.DeckId"] = 3;
    send("user.SetCurrentDeckId", {{"CurrentDeckId", 3}});
    clear(3);
    EXPECT_EQ(user["CurrentDeckId"].Number(), 1) << "the game may end before the player chooses another one";
}

// Event decks share none with each other, or the card plays with the values that the deck has for it.
TEST_F(Deck, WeakensACardThatStandsInAnotherOne) {
    // Builds the team of deck 8 anew at each call and counts the corrections on its card at place
    // 11, so that changes to the decks in between show.
    const auto corrects = [&] {
        Data team = standin::OwnTeam(call(), 8, CSDEF::UNIFORM::SIDE::HOME);
        return Value(team)["Cards.11.Card.Corrects"].Table().size();
    };
    // Deck 1 has the same card, but it is no event deck, so this costs nothing. Deck 11 below is
    // one, and brings the single correction.
    user["Decks.8.Pos11UserCardId"] = user["Decks.1.Pos11UserCardId"];
    EXPECT_EQ(corrects(), 0u);
    user["Decks.11.Pos12UserCardId"] = user["Decks.1.Pos11UserCardId"];
    EXPECT_EQ(corrects(), 1u);
}

}    // namespace
