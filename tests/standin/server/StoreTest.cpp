// Stamina comes back for balls and items, and never for nothing.
#include "client/workdata/enums/User.h"
#include "tests/standin/server/RichPlayer.h"

using standin::Refusal;

namespace {

struct Store : RichPlayer {
    // Looks in category 1, the drinks and food that restore stamina.
    std::int64_t item(int id) { return user["Items.1"][std::uint64_t(id)]["ItemNum"].Number(); }
    std::int64_t number(const char* name) { return user[name].Number(); }
};

TEST_F(Store, RestoresStaminaForWhatItCosts) {
    user["GpLastUpdated"] = 4;
    user["BpLastUpdated"] = 2;
    const std::int64_t balls = number("Pb"), bites = item(8), cakes = item(9);
    send("mode.store.RecoverGp", {});
    // A full load is added on top of the 4 that were left, so the sum may exceed GpMax.
    EXPECT_EQ(number("GpLastUpdated"), 4 + number("GpMax"));
    EXPECT_EQ(number("Pb"), balls - 5);

    // The status is 0 if points were restored, 1 if there was no room at all and 2 if more were
    // asked for than fit.
    const auto recover = [&](int count) { return send("mode.store.RecoverBp", {{"IsFull", false}, {"RecoverNum", count}})["Mode.Store.RecoverBp.RecoveryStatus"].Number(); };
    // 2 + 4 goes beyond BpMax, so nothing happens and nothing is paid. The next call adds one
    // point for one ball: 3 points, and 5 + 1 = 6 balls spent so far.
    EXPECT_EQ(recover(4), 2) << "more than there is room for";
    EXPECT_EQ(recover(1), 0);
    EXPECT_EQ(number("BpLastUpdated"), 3);
    EXPECT_EQ(number("Pb"), balls - 6);

    const auto use = [&](int id, int count) { return send("user.UseRecoveryItem", {{"ItemId", id}, {"ItemNum", count}})["User.UseRecoveryItem.IsRecovery"].Flag(); };
    EXPECT_TRUE(use(8, 0));                        // 0 is one
    EXPECT_TRUE(use(9, 1));
    EXPECT_EQ(number("BpLastUpdated"), number("BpMax"));
    // With full points neither an item nor a ball is taken, which the counts below confirm.
    EXPECT_FALSE(use(9, 1));
    EXPECT_EQ(recover(1), 1);
    EXPECT_EQ(std::pair(item(8), item(9)), std::pair(bites - 1, cakes - 1));
    EXPECT_EQ(number("Pb"), balls - 6);

    user["BpLastUpdated"] = number("BpMax") - 1;
    EXPECT_TRUE(use(8, 3));
    EXPECT_EQ(item(8), bites - 2) << "there was room for one";
}

TEST_F(Store, BuysWhatPlayersHave) {
    const std::int64_t money = number("Money"), boards = user["Items.3.2.ItemNum"].Number();
    const auto sell = [&](int category, int count) { send("user.SellItem", {{"ItemCat", category}, {"ItemId", 2}, {"ItemNum", count}}); };
    sell(3, 4);
    EXPECT_EQ(number("Money"), money + 4 * 200);
    EXPECT_EQ(user["Items.3.2.ItemNum"].Number(), boards - 4);
    // Four are already sold, so the number he had at first is more than he has now.
    EXPECT_THROW(sell(3, int(boards)), Refusal);
    EXPECT_THROW(sell(3, 0), Refusal);
    EXPECT_THROW(sell(1, 1), Refusal) << "drinks aren't sold";

    const Value earned = Value(player.Notes)["Records.Money"];
    const std::int64_t before = earned.Number();
    // One below the limit: of the 200 earned, the purse can take 1, while the record grows by the
    // whole 200. Its old value is read after the first sale, so that one isn't counted again.
    user["Money"] = CSDEF::USER::MONEY_MAX - 1;
    sell(3, 1);
    EXPECT_EQ(std::pair(number("Money"), earned.Number()), std::pair(std::int64_t(CSDEF::USER::MONEY_MAX), before + 200)) << "the purse is full, the profile counts on";
}

// Two players are bought at once. They must not be among the cards yet, but lie in the mailbox as
// two separate presents.
TEST_F(Store, PlayersFromAnExchangeWaitToBeSeen) {
    const std::size_t cards = user["Cards"].Table().size(), mails = user["Mails"].Table().size();
    send("mode.coinstore.BuyCoinStoreItem", {{"CoinStoreItemId", 1}, {"Value", 2}});
    EXPECT_EQ(std::pair(user["Cards"].Table().size(), user["Mails"].Table().size()), std::pair(cards, mails + 2)) << "one present for each";
}

// What is calculated with them would wrap around.
TEST_F(Store, GivesNothingForNumbersThatNoClientSends) {
    constexpr std::int64_t HUGE_NUMBER = 1ll << 62;
    // Opens a match, so that match.EndMatch is refused for its numbers and not because there is
    // nothing to end.
    send("mode.rtg.StartMatch", {{"StageId", 1}, {"DeckId", 1}, {"SelectSec", 1}, {"UniformSide", 2}});
    // Doubling 2^62 already leaves the range of 64 bits, and INT64_MIN has no positive
    // counterpart. The huge score comes with its matching cipher, so it has to be refused for its
    // size. The negative numbers would turn a price or a gain around.
    const std::pair<const char*, Data::Table> sent[] = {
        {"mode.coinstore.BuyCoinStoreItem", {{"CoinStoreItemId", 1}, {"Value", HUGE_NUMBER}}},
        {"mode.tformation.DoMasteryUp", {{"FormationId", 9}, {"LvUpAmounts", Data::List{-5, 0, 0, 0, 0, 0, 0, 0, 0}}}},
        {"match.EndMatch", {{"SelfScore", HUGE_NUMBER}, {"SelfCipherScore", HUGE_NUMBER ^ 0x5AA5}}},
        {"mode.em.Entry", {{"EmId", 1}, {"Difficulty", INT64_MIN}}},
        {"match.EndMatch", {{"RivalEp", -1}, {"SelfCipherScore", 0x5AA5}}}};
    for (auto& [command, parameters] : sent) EXPECT_THROW(send(command, parameters), Refusal) << command;
}

}    // namespace
