// The camp on the server: what a match brings, and what its coins do for a card.
#include "client/workdata/enums/Camp.h"
#include "standin/server/Plans.h"
#include "tests/standin/server/RichPlayer.h"

using CSDEF::CAMP::BONUS_CAT;
using standin::Refusal;

namespace {

// Starts an hour into a camp, with one card chosen for practice. The values camp and coins refer
// to the player's data, so they show what each request has changed.
struct Camp : RichPlayer {
    const Value camp = work["Mode.Camp"], coins = user["StoreCoins.7.Coin"];
    std::uint64_t first = std::stoull(user["Cards"].Table().begin()->name);

    Camp() {
        // The first call brings the event's dates, which the next line needs to move the clock.
        // The second tells the plans again for the new time.
        standin::TellPlans(call());
        now = engine::DateTime::Parse(camp["EventStartDt"].Text()).AddSeconds(3600);
        standin::TellPlans(call());
        send("mode.camp.GetEventData");
    }
    Value card() const { return user["Cards"][first]; }
    // Plays one match and gives the coins that the answer lists, after checking that his purse has
    // grown by the same sum. With days, time passes between the start and the end of the match.
    std::int64_t play(int difficulty, int self, int other, int days = 0) {
        user["GpLastUpdated"] = 60;
        const Value start = send("mode.camp.StartMatch", {{"Difficulty", difficulty}, {"DeckId", 1}, {"UniformSide", 1}});
        EXPECT_FALSE(start["StartMatch.IsHome"].Flag()) << "the screen before the match has said so";
        now = now.AddSeconds(days * 86'400.0);
        standin::TellPlans(call());
        const auto before = coins.Number();
        // His own score is sent twice, the second time combined with a fixed number: 2 goals
        // become 0x5AA7.
        const Value told = send("match.EndMatch", {{"SelfScore", self}, {"RivalScore", other}, {"SelfCipherScore", self ^ 0x5AA5}})["Mode.Camp.EndMatch.StoreCoinReward.StoreCoins"];
        std::int64_t sum = 0;
        for (auto& [key, line] : told.Table()) sum += told[key]["Value"].Number();
        EXPECT_EQ(coins.Number() - before, sum);
        return sum;
    }
    BONUS_CAT bonus() const { return BONUS_CAT(camp["User.BonusMode"].Number()); }
    // Buys for the chosen card. What a single item needs besides, such as the index of a skill,
    // comes in more.
    Value buy(int item, const Data::Table& more = {}, int count = 1) {
        return send("mode.camp.BuyCoinStoreItemForCamp", standin::Merged({{"CoinStoreItemId", item}, {"Value", count}, {"UserCardId", std::int64_t(first)}}, more));
    }
};

TEST_F(Camp, ATaskThatIsDoneBringsMoreCoinsInTheNextMatch) {
    const auto plain = play(3, 1, 0);
    EXPECT_EQ(bonus(), BONUS_CAT::BIG);
    // Twice the coins for the bonus alone: the second goal adds nothing. This win also renews the
    // bonus, which the defeat in the next line then uses up.
    EXPECT_EQ(play(3, 2, 0), 2 * plain);
    EXPECT_EQ(play(3, 0, 1), 2 * 120) << "the bonus holds for a defeat, too";
    EXPECT_EQ(bonus(), BONUS_CAT::NONE);
    play(1, 1, 2);
    EXPECT_EQ(bonus(), BONUS_CAT::REGULAR) << "a goal is enough";
    EXPECT_THROW(play(4, 1, 0), Refusal);
    // It starts with the REGULAR bonus from the match before, but ends 14 days later and brings
    // the plain sum.
    EXPECT_EQ(play(3, 1, 0, 14), plain) << "a match that was left brings its coins later, too";
    EXPECT_EQ(bonus(), BONUS_CAT::NONE) << "but the next camp begins without a bonus";
}

TEST_F(Camp, PracticeDoesWhatItSaysForTheCardThatWasChosen) {
    const auto had = coins.Number(), exp = card()["Exp"].Number();
    buy(21);
    EXPECT_EQ(coins.Number(), had - 100);
    EXPECT_EQ(card()["Exp"].Number(), exp + 3000);
    // One below the top, so that a single purchase reaches it and the next is refused. Indexes
    // start at 0, so index 1 means the second skill.
    card()["SpSkill2Lv"] = 2;
    buy(23, {{"SpSkillIdx", 1}});
    EXPECT_EQ(card()["SpSkill2Lv"].Number(), 3);
    EXPECT_THROW(buy(23, {{"SpSkillIdx", 1}}), Refusal) << "it's at its top";
    EXPECT_THROW(buy(705, {{"SpSkillIdx", 0}}), Refusal) << "only for skills that are locked";

    const auto senses = card()["KnackAddCnt"].Number();
    // The sense that is drawn waits for a choice: until SelectKnacks is sent, the count stays as
    // it was and another draw is refused.
    const auto drawn = buy(22)["Mode.Card.DoLimitBreak.NewKnackId"].Number();
    EXPECT_GT(drawn, 0);
    EXPECT_EQ(card()["KnackAddCnt"].Number(), senses) << "it counts once the senses are chosen";
    EXPECT_THROW(buy(22), Refusal) << "first the last one wants to be chosen";
    send("mode.card.SelectKnacks", {{"KnackIds", Data::List{drawn}}});
    EXPECT_EQ(card()["KnackAddCnt"].Number(), senses + 1);
}

TEST_F(Camp, GoodsHaveTheirLimitsAndPlayersNeedAPlace) {
    const auto cards = user["Cards"].Table().size();
    EXPECT_EQ(buy(706, {}, 2)["User.OpenMail.GachaDisp.GachaResults"].Table().size(), 2u);
    EXPECT_EQ(user["Cards"].Table().size(), cards + 2);
    EXPECT_THROW(buy(706, {}, 2), Refusal) << "three a week";
    // Exactly as many places as he has cards now. A third purchase would still be within the
    // week's limit, so the missing place is what refuses it.
    user["CardMax"] = std::int64_t(cards + 2);
    EXPECT_THROW(buy(706), Refusal);
    EXPECT_THROW(buy(1), Refusal) << "another store has it";

    // An hour after the end no match can be started, but the store still sells: the last purchase
    // must go through, as an exception there would fail the test.
    now = engine::DateTime::Parse(camp["EventEndDt"].Text()).AddSeconds(3600);
    EXPECT_THROW(play(1, 1, 0), Refusal);
    buy(707);
}

}    // namespace
