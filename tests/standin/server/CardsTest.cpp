// Cards grow and go only as the tables say, and nothing is taken for what is refused.
#include "client/workdata/enums/Item.h"
#include "client/workdata/enums/Suspend.h"
#include "engine/data/Json.h"
#include "standin/server/Purse.h"
#include "standin/server/Tables.h"
#include "tests/standin/server/RichPlayer.h"

using standin::Refusal;
using Ids = standin::Data::List;

namespace {

// Keys of rows in user["Cards"], not CardIds. BASE is the card that gets better, FREE and OTHER
// may be spent, and UNKNOWN has no row.
constexpr std::uint64_t BASE = 7001, IN_DECK = 7002, FREE = 7040, OTHER = 7041, UNKNOWN = 7999;

struct Cards : RichPlayer {
    // Rows are unsigned where they index a table, but go into parameters as signed numbers.
    static Data id(std::uint64_t number) { return std::int64_t(number); }
    std::string all() { return ToJson(engine::Write(player)); }
    // A command may have changed something before it throws, so Work is copied first and put back
    // afterwards. That lets several refusals follow each other in one test. Changes to
    // player.Notes are not undone.
    void expectRefused(const char* command, Data::Table parameters, const char* why) {
        const Data before = player.Work;
        EXPECT_THROW(send(command, std::move(parameters)), Refusal) << why;
        player.Work = before;                      // as the server does
    }
    // Gives a card and finds its row as the highest key, which relies on new rows being numbered
    // upwards. The keys are text and are compared as numbers, since "999" would sort after "1000".
    std::uint64_t newCard(std::int64_t cardId) {
        Call sent = call();
        standin::Give(sent, {standin::CATE::CARD, std::uint64_t(cardId)});
        std::uint64_t last = 0;
        for (auto& [key, card] : user["Cards"].Table()) last = std::max(last, std::uint64_t(std::stoull(key)));
        return last;
    }
};

TEST_F(Cards, AreUsedUpForTraining) {
    user["Cards"][OTHER]["Locked"] = true;
    // `items` and `numbers` belong together by position: {1} and {10} mean ten of item 1.
    const auto train = [](Ids trainers, Ids items = {}, Ids numbers = {}) {
        return Data::Table{{"BaseUserCardId", id(BASE)}, {"TrainerUserCardIds", trainers}, {"UseItemIds", items}, {"UseItemNums", numbers}};
    };
    // Only the first entry spells out std::pair, from which the type of the whole list is deduced.
    // Each entry has one reason for a refusal, and OTHER is refused because of the lock set above.
    for (auto& [trainers, why] : {std::pair{Ids{id(BASE)}, "itself"}, {Ids{id(IN_DECK)}, "in a deck"}, {Ids{id(OTHER)}, "a favourite"},
                                  {Ids{id(UNKNOWN)}, "unknown"}, {Ids{id(FREE), id(FREE)}, "twice"}, {Ids{}, "nothing"}})
        expectRefused("mode.card.DoTraining", train(trainers), why);
    expectRefused("mode.card.DoTraining", train({}, {1}, {5000}), "more items than there are");
    expectRefused("mode.card.DoTraining", train({}, {1000}, {1}), "an item for limits");

    const auto money = user["Money"].Number(), items = user["Items.3.1.ItemNum"].Number();
    // A Value is read anew each time Number is called, while `done` keeps the number from before
    // the training.
    const Value mission = user["Mission.Missions.5.Progress"];
    const auto done = mission.Number();
    const auto result = send("mode.card.DoTraining", train({id(FREE)}, {1}, {10}));
    EXPECT_EQ(mission.Number(), done + 1);
    EXPECT_GT(result["Mode.Card.DoTraining.TrainingResult"].Number(), 0);
    EXPECT_FALSE(user["Cards"][FREE].Exists());
    EXPECT_LT(user["Money"].Number(), money);
    EXPECT_EQ(user["Items.3.1.ItemNum"].Number(), items - 10);
    EXPECT_GT(user["Cards"][BASE]["Level"].Number(), 5);
}

TEST_F(Cards, BringRarePointsThatTheTradeStoreCounts) {
    EXPECT_EQ(user["StoreCoins.9.Coin"].Number(), user["RarePt"].Number());
    const auto before = user["RarePt"].Number();
    // Selling raises the points and DoMaxLvUp comes after it, so the comparison with the store's
    // coins further down covers both commands.
    send("mode.card.SellCards", {{"UserCardIds", Ids{id(FREE), id(OTHER)}}});
    EXPECT_GT(user["RarePt"].Number(), before);
    send("mode.card.DoMaxLvUp", {{"UserCardId", id(BASE)}});
    EXPECT_EQ(user["Cards"][BASE]["LbCnt"].Number(), 1);
    EXPECT_EQ(user["StoreCoins.9.Coin"].Number(), user["RarePt"].Number());
    // Written by hand, and to RarePt alone, so it has to come after the last comparison with
    // StoreCoins.
    user["RarePt"] = 49'999;
    expectRefused("mode.card.DoMaxLvUp", {{"UserCardId", id(BASE)}}, "too few points");
}

TEST_F(Cards, RaiseTheirSkillsThreeTimes) {
    // The index counts from 0 and the fields from 1, so SpSkillIdx 0 raises SpSkill1Lv.
    const auto raise = [&] { send("mode.card.DoSkillup", {{"UserCardId", id(BASE)}, {"SpSkillIdx", 0}}); };
    user["Cards"][BASE]["SpSkill1Lv"] = 0;
    for (int level = 1; level <= 3; ++level) {
        raise();
        EXPECT_EQ(user["Cards"][BASE]["SpSkill1Lv"].Number(), level);
    }
    // The third raise has reached the highest level, so a fourth is refused. Nothing is read
    // afterwards, so the state needn't be restored.
    EXPECT_THROW(raise(), Refusal);
}

TEST_F(Cards, LearnBetterSensesFromBetterItems) {
    using namespace CSDEF::ITEM;
    // Adds up the ranks of 50 senses learnt with the same item, because a single one says little
    // about which item is better. Both commands are read through the same field, as DoFusion also
    // answers under DoLimitBreak.
    const auto learn = [&](CATE kind, int item, const char* command, Data::Table parameters) {       // the ranks of many together
        std::int64_t ranks = 0;
        parameters["BaseUserCardId"] = id(BASE);
        for (int i = 0; i < 50; ++i) {
            // One item is given for the one that each round uses, and the money is filled up, so
            // that no round fails for want of either.
            standin::Give(call(), {standin::CATE::ITEM, std::uint64_t(kind), std::uint64_t(item)});
            user["Money"] = 1'000'000;
            ranks += standin::FindRow("MasterCardKnack", "id", send(command, parameters)["Mode.Card.DoLimitBreak.NewKnackId"].Number()).Number("card_knack_rank");
            // A choice left open would get the next limit break refused, so it is dropped without
            // being made.
            Value(player.Notes)["KnackChoice"].Remove();
        }
        return ranks;
    };
    const auto glory = [&](int item) { return learn(CATE::UNIVERSAL_GLORY, item, "mode.card.DoLimitBreak", {{"UniversalGloryCardId", item}}); };
    const auto spike = [&](int item) { return learn(CATE::CARD_EXP, item, "mode.card.DoFusion", {{"UseItemIds", Ids{item}}, {"UseItemNums", Ids{1}}}); };
    EXPECT_GT(glory(UNIVERSAL_GLORY_A), glory(UNIVERSAL_GLORY_B));
    EXPECT_GT(glory(UNIVERSAL_GLORY_B), glory(UNIVERSAL_GLORY_C));
    EXPECT_GT(spike(GLORY_SPIKE_A), spike(GLORY_SPIKE_B));
    EXPECT_GT(spike(GLORY_SPIKE_B), spike(GLORY_SPIKE_C));
}

TEST_F(Cards, LeaveTheChoiceOfSensesOpenUntilItIsMade) {
    // A limit is broken with a card or with an item; the one that isn't used is 0.
    const auto breakLimit = [&](std::uint64_t trainer, int item) {
        return Data::Table{{"BaseUserCardId", id(BASE)}, {"TrainerUserCardId", id(trainer)}, {"UniversalGloryCardId", item}};
    };
    EXPECT_FALSE(send("user.GetMyInfo")["User.GetMyInfo.IsSuspend"].Flag());
    expectRefused("mode.card.DoLimitBreak", breakLimit(FREE, 0), "another player's card");
    // The trainer must have the same CardId as the base card. FREE hasn't, so a second copy is
    // made here.
    const auto same = newCard(user["Cards"][BASE]["CardId"].Number());
    // Copied out of the reply, because it is compared with the answer to a later command.
    const Data result = *send("mode.card.DoLimitBreak", breakLimit(same, 0))["Mode.Card.DoLimitBreak"].Find();
    EXPECT_EQ(user["Cards"][BASE]["LbCnt"].Number(), 1);
    EXPECT_FALSE(user["Cards"][same].Exists());

    // From here on the choice is open: a second limit break is refused, GetMyInfo reports a
    // suspension, and ResumeSuspend tells the first result again, word for word.
    expectRefused("mode.card.DoLimitBreak", breakLimit(0, 1), "a second one before the choice");
    EXPECT_TRUE(send("user.GetMyInfo")["User.GetMyInfo.IsSuspend"].Flag());
    const auto resumed = send("mode.ResumeSuspend");
    EXPECT_EQ(resumed["Mode.ResumeSuspend.SuspendCat"].Number(), int(CSDEF::SUSPEND::CAT::SELECT_KNACK));
    EXPECT_EQ(ToJson(*resumed["Mode.Card.DoLimitBreak"].Find()), ToJson(result));

    // Taken from the resumed reply, so the choice is made as by a player who has come back to it.
    const Data sense = *resumed["Mode.Card.DoLimitBreak.NewKnackId"].Find();
    expectRefused("mode.card.SelectKnacks", {{"KnackIds", Ids{999}}}, "a sense that isn't offered");
    expectRefused("mode.card.SelectKnacks", {{"KnackIds", Ids{sense, sense}}}, "one twice");
    send("mode.card.SelectKnacks", {{"KnackIds", Ids{sense}}});
    EXPECT_EQ(user["Cards"][BASE]["Knack1Id"].Number(), sense.Number());
    EXPECT_EQ(user["Cards"][BASE]["KnackAddCnt"].Number(), 1);
    EXPECT_FALSE(send("user.GetMyInfo")["User.GetMyInfo.IsSuspend"].Flag());
    EXPECT_EQ(send("mode.ResumeSuspend")["Mode.ResumeSuspend.SuspendCat"].Number(), 0);

    // Breaks the limit of FREE itself, so that the card with the open choice is the one to be
    // sold.
    send("mode.card.DoLimitBreak", {{"BaseUserCardId", id(FREE)}, {"UniversalGloryCardId", 1}});
    expectRefused("mode.card.SellCards", {{"UserCardIds", Ids{id(FREE)}}}, "the choice could never be made");
}

}    // namespace
