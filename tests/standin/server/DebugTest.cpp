/*
 * Sends debug commands to the server through the fixture and reads their effects from the player's
 * own data. The tests note a value, send a command, and look again through user and work, which
 * show the state after the command; reply holds the last answer. What can't be done ends in a
 * Refusal, except for the entry into a season, which answers with a flag and a message. The draw
 * at the end is the opposite case: it has to leave the player's data as they were.
 */
#include "engine/data/Json.h"
#include "standin/server/Purse.h"
#include "standin/server/Tables.h"
#include "tests/standin/server/RichPlayer.h"

using namespace standin;

namespace {

struct DebugTest : RichPlayer {
    std::int64_t GP() { return GpOf(call()); }
};

TEST_F(DebugTest, GivesItemsOfAKind) {
    // Reads anew at each call, so a number from before a command has to be kept in a constant
    // first.
    const auto count = [&](int category, int item) { return user["Items"][std::uint64_t(category)][std::uint64_t(item)]["ItemNum"].Number(); };
    const std::int64_t old = count(1, 1), jelly = count(1, 6);
    // The item's id doesn't narrow the gift within its category: item 1 is asked for and stays as
    // it is, while item 6 gets the 10.
    send("debug.user.AddItem", {{"ItemCatId", 1}, {"ItemId", 1}, {"Num", 10}});
    EXPECT_EQ(count(1, 1), old) << "is no longer given";
    EXPECT_EQ(count(1, 6), jelly + 10);
    const std::int64_t sand = count(2, 1);
    send("debug.user.AddItem", {{"ItemCatId", 2}, {"ItemId", 1}, {"Num", 10}});
    EXPECT_EQ(count(2, 1), sand + 10) << "of these none are old";
    const std::int64_t keys = count(4, 1);
    send("debug.user.AddItem", {{"ItemCatId", 4}, {"ItemId", 1}, {"Num", 3}});
    EXPECT_EQ(count(4, 1), keys + 3) << "the only one of its kind";
    EXPECT_THROW(send("debug.user.AddItem", {{"ItemCatId", 9}, {"ItemId", 1}, {"Num", 3}}), Refusal);
    // A number below zero would turn the gift into a way to take things.
    EXPECT_THROW(send("debug.user.AddItem", {{"ItemCatId", 1}, {"ItemId", 1}, {"Num", -3}}), Refusal);
}

TEST_F(DebugTest, FillsAndEmptiesStamina) {
    // He has 5 Bp, so 1 less makes 4. The 1000 Gp are more than he has and must end at 0, not
    // below it.
    send("debug.user.ConsumeGpBp", {{"Gp", 1000}, {"Bp", 1}});
    EXPECT_EQ(GP(), 0) << "no more than there is";
    EXPECT_EQ(BpOf(call()), 4);
    send("debug.user.HealGpFull");
    EXPECT_EQ(GP(), 60);
    // 60 is the full mark, so 20 on top make 80. Healing may raise the value to 60 but not lower
    // it to that.
    GiveGp(call(), 20);
    send("debug.user.HealGpFull");
    EXPECT_EQ(GP(), 80) << "nobody loses what he has beyond that";
}

TEST_F(DebugTest, BringsUsersAndComputersTogether) {
    // Nothing is said about the home side, which then counts as a user; the away side is a
    // computer's by its flag, not by its id.
    const Value match = send("debug.match.DebugStartMiniMatchSim", {{"HomeId", 200'000'001}, {"AwayId", 2}, {"IsAwayNpc", true}})["StartMatch"];
    EXPECT_EQ(match["HomeTeam.Cards"].Table().size(), 18u);
    EXPECT_FALSE(match["HomeTeam.IsNpc"].Flag());
    EXPECT_TRUE(match["AwayTeam.IsNpc"].Flag());
}

TEST_F(DebugTest, GivesCardsAndLevels) {
    const std::size_t cards = user["Cards"].Table().size();
    send("debug.user.AddCard", {{"CardId", 1011}, {"IsKira", true}});
    ASSERT_EQ(user["Cards"].Table().size(), cards + 1);
    // The notes keep the key of the card that was added last, so the test finds it without
    // comparing the whole table with an older one.
    EXPECT_TRUE(user["Cards"][std::uint64_t(player.Notes.As<Data::Table>().Find("LastCard")->As<std::int64_t>())]["IsKira"].Flag());
    EXPECT_THROW(send("debug.user.AddCard", {{"CardId", 5}}), Refusal) << "there is no such card";
    send("debug.user.AddExp", {{"AddValue", 1'000'000}});
    EXPECT_GT(user["Level"].Number(), 10);
}

TEST_F(DebugTest, EntersTheSeasonOnlyWithATournament) {
    EXPECT_FALSE(send("debug.mode.pravel.EntryUser")["Debug.IsSuccess"].Flag());
    EXPECT_FALSE(Value(reply)["Result.Debug.Message"].Text().empty());
    // Being entered in one tournament is enough, and the season takes over the club from there: 12
    // here and 12 in EntryClubId.
    work["Mode.Tm2.Taikais.3.User"] = Data::Table{{"Entered", true}, {"ClubId", 12}};
    EXPECT_TRUE(send("debug.mode.pravel.EntryUser")["Debug.IsSuccess"].Flag());
    EXPECT_EQ(work["Mode.Pravel.Base.EntryClubId"].Number(), 12);
}

TEST_F(DebugTest, ShowsADrawThatNeverWas) {
    // Kept from before the draw and compared as JSON text at the end, so that a change anywhere in
    // the data would show.
    const Data before = Data(work.Table());
    const Value shown = send("debug.gacha.DoDebugGacha", {{"GachaId", 12}})["Mode.Gacha.DoGacha.GachaDisp"];
    const auto row = FindRow("MasterGacha", "id", 12);
    EXPECT_EQ(std::int64_t(shown["GachaResults"].Table().size()), std::int64_t(row.Number("card_num")));
    EXPECT_GT(shown["GachaResults.1.Card.CardId"].Number(), 0);
    EXPECT_GT(shown["ShootBallId"].Number(), 0);
    EXPECT_EQ(engine::ToJson(Data(work.Table())), engine::ToJson(before)) << "nothing is paid, drawn or counted";
    EXPECT_NO_THROW(send("ruvatest.SceneDataAccessSample"));
}

}    // namespace
