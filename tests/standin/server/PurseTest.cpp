/*
 * Gives rewards to a new player and takes payments from him by calling Give, Pay and PayGp
 * directly, without sending commands. The values work and user are views into the player's data,
 * so what a call changes can be read from them at once. A Call carries its own time, and so later
 * moments are tried by making another one with At. The last test stands apart and checks the decks
 * with which a rich player begins.
 */
#include "engine/data/Json.h"
#include "standin/server/GameServer.h"
#include "standin/server/NewPlayer.h"
#include "standin/server/Purse.h"
#include "standin/server/Tables.h"

#include <set>

using namespace standin;
using engine::DateTime;

namespace {

struct PurseTest : testing::Test {
    const DateTime now{2026, 4, 1, 12};
    GameServer server{{}};
    Player player = NewPlayer(7, now);
    Data reply;
    const Value work{player.Work}, user = work["User"];

    Call At(DateTime time) {
return {{user, work["Mode"], Value(player.Notes), time}, Value(reply), Value(reply)["Result"], Value(reply)["Work"], Value(reply), "", &player, server};
    }
};

TEST_F(PurseTest, TakesRewardsOfAllKinds) {
    Call call = At(now);
    for (auto& [name, cate] : engine::MembersOf<CATE>()) {
        if (CATE(cate) == CATE::NONE) continue;
        // The whole player is compared as text, so a reward counts as given wherever it is kept.
        const std::string known = ToJson(engine::Write(player));
        const Reward given = Give(call, {CATE(cate), CATE(cate) == CATE::RANDOM_BOX ? 1u : 9u, 2, 3});    // a group of chances that there is
        EXPECT_NE(ToJson(engine::Write(player)), known) << name;
        // Give returns what the player really got: these two kinds must have been replaced by what
        // was drawn.
        EXPECT_FALSE(given.Cate == CATE::REWARD_ID || given.Cate == CATE::CARD_LOTTERY) << name;
    }
    EXPECT_EQ(user["Items"][9][2]["ItemNum"].Number(), 3);
    EXPECT_EQ(user["RarePt"].Number(), 106) << "by themselves, and as coins of the store that trades";
    EXPECT_EQ(user["Cards"].Table().size(), 34u) << "three, and one that was drawn";
    EXPECT_TRUE(user["Formations.9.CreatedDt"].Exists());
}

TEST_F(PurseTest, LocksTheRarestCardsForWhoWantsThat) {
    // Each call gives one card, and new cards are numbered on from 7031, so the three calls must
    // keep their order.
    const auto isLocked = [&](int rarity, std::uint64_t userCardId) {
        Give(At(now), {CATE::CARD, std::uint64_t(FindRow("MasterCard", "card_rarity_id", rarity).Number("id"))});
        return user["Cards"][userCardId]["Locked"].Flag();
    };
    EXPECT_FALSE(isLocked(5, 7031));
    user["Option.CardLock"] = true;
    EXPECT_FALSE(isLocked(4, 7032));
    EXPECT_TRUE(isLocked(5, 7033));
}

TEST_F(PurseTest, RefusesWhoCanNotPay) {
    Call call = At(now);
    // He begins with 50000, so 1 is left. The refused payment of 2 must not touch it.
    Pay(call, {CATE::MONEY, 0, 0, 49999});
    EXPECT_THROW(Pay(call, {CATE::MONEY, 0, 0, 2}), Refusal);
    EXPECT_THROW(FindRow("MasterReward", "id", 987654), Refusal);
    EXPECT_EQ(user["Money"].Number(), 1);

    PayGp(call, 30);                                       // all that there is
    EXPECT_THROW(PayGp(call, 1), Refusal);
    Call later = At(now.AddSeconds(14 * 60));              // brings two, and most of a third
    PayGp(later, 1);
    EXPECT_EQ(user["GpLastUpdated"].Number(), 1);
    // The time left over at the last payment still counts. One point comes every five minutes: 14
    // minutes brought two and left four over, one was paid, and a minute later the next makes two
    // again.
    Call soon = At(now.AddSeconds(15 * 60));
    PayGp(soon, 2);
    EXPECT_EQ(user["GpLastUpdated"].Number(), 0);
}

// Visits of later screens begin with it.
TEST(NewPlayerTest, TheRichHaveTwoFullDecksThatShareNoCard) {
    Player rich = NewPlayer(7, {2026, 4, 1, 12}, true);
    const Value user = Value(rich.Work)["User"];
    std::set<std::int64_t> cards;
    for (std::string deck : {"1", "2"})
        for (int place = 1; place <= 18; ++place) cards.insert(user["Decks"][deck + ".Pos" + std::to_string(place) + "UserCardId"].Number());
    // Two decks of 18 places make 36. A card used twice would make the set smaller, and an empty
    // place is found by the loop below.
    EXPECT_EQ(cards.size(), 36u);
    for (auto card : cards) EXPECT_TRUE(user["Cards"][std::uint64_t(card)].Exists()) << card;
}

}    // namespace
