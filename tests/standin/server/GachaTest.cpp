// Lotteries: what a draw costs, brings and counts, and the choice that stays open.
#include "engine/device/Files.h"
#include "engine/text/Format.h"
#include "standin/server/Scouting.h"
#include "standin/server/Tables.h"
#include "tests/standin/server/RichPlayer.h"

#include <sstream>

using namespace standin;

namespace {

struct Lotteries : RichPlayer {
    // Returns what the client would show of the draw; a draw that is refused throws instead.
    Value draw(int gacha, bool useTicket = false) { return send("mode.gacha.DoGacha", {{"GachaId", gacha}, {"UseGachaTicket", useTicket}})["Mode.Gacha.DoGacha.GachaDisp"]; }
    std::size_t cards() { return user["Cards"].Table().size(); }
};

TEST_F(Lotteries, TakeTheirPriceAndKeepTheirPromises) {
    const std::size_t before = cards();
    const Value shown = draw(12);
    EXPECT_EQ(user["Pb"].Number(), 9850) << "half the price the first time";
    EXPECT_EQ(cards(), before + 10);
    EXPECT_GE(shown["ShootBallId"].Number(), 4) << "four stars were promised";
    // The ball that is shown must be one that can come at all by the chances shown beside it.
    EXPECT_GT(shown["Balls"][std::uint64_t(shown["ShootBallId"].Number())]["Prob"].Number(), 0);
    EXPECT_EQ(user["GachaTicket"].Number(), 101);
    draw(11, true);
    EXPECT_EQ(user["GachaTicket"].Number(), 100);
    EXPECT_EQ(work["Mode.Gacha.Gachas.11.PlayCnt"].Number(), 1);
    const std::int64_t balls = user["Pb"].Number();
    // Paying with a ticket mustn't use up the free draw, so the second one still costs no balls.
    draw(21, true);
    draw(21);
    EXPECT_EQ(user["Pb"].Number(), balls) << "the free one was still to come";

    const std::int64_t paid = user["PaidPb"].Number();
    // Three draws at 500 each, from the paid balls, which are counted in PaidPb.
    for (int times = 0; times < 3; ++times) draw(32);
    EXPECT_EQ(user["PaidPb"].Number(), paid - 1500);
    EXPECT_THROW(draw(32), Refusal) << "three times and no more";
    // Six draws, but the counter stops at 4 and neither grows further nor begins again.
    for (int step = 1; step <= 6; ++step) draw(52);
    EXPECT_EQ(work["Mode.Gacha.Gachas.52.LotteryCnt"].Number(), 4) << "the last step stays";
}

TEST_F(Lotteries, BringExtrasWheneverTheirPlatesSaySo) {
    // Enough draws of each lottery to go through its counted steps, also beyond the first one.
    for (const auto [id, times] : {std::pair{12, 2}, {32, 3}, {52, 7}})
        for (int time = 1; time <= times; ++time) {
            bool isAnnounced = false;
            for (auto row = Table("MasterGachaLottery"); row.Next();) {
                // The row says which of two counters it goes by. Both are read before the draw, so
                // the coming draw is count + 1: at 0, the rows with the value 1 apply.
                const std::int64_t count = work["Mode.Gacha.Gachas"][std::uint64_t(id)][row.Number("is_first_counter") ? "FirstLotteryCnt" : "LotteryCnt"].Number();
                // Several rows can apply to one draw, and one plate that promises おまけ, an extra,
                // is enough.
                if (Whole(row, "gacha_id") == id && Whole(row, "lottery_counter_value") == count + 1) isAnnounced |= row.Text("disp_text").find("おまけ") != std::string::npos;
            }
            EXPECT_EQ(!draw(id)["Rewards"].Table().empty(), isAnnounced) << id << ", time " << time;
        }
}

TEST_F(Lotteries, RefuseWhoHasTooManyCardsOrComesTooLate) {
    // The box is exactly full, which still allows a draw. That one takes it over the limit, so the
    // next is refused.
    user["CardMax"] = std::int64_t(cards());
    draw(21);
    EXPECT_THROW(draw(21), Refusal);
    user["CardMax"] = 400;
    user["Pb"] = 10;
    EXPECT_THROW(draw(12), Refusal);
    // Filled up again, so that the refusal below comes from the date and not from the price.
    user["Pb"] = 1000;
    now = now.AddSeconds(4 * 24 * 3600);
    EXPECT_THROW(draw(62), Refusal);
}

TEST_F(Lotteries, BringOthersToEachPlayer) {
    // Both players begin at the same time and draw with the same chances; they differ in their
    // ids, 8 and 9. Equal rows of ten cards would mean that the id has no part in the draw.
    const auto drawTen = [&](Player one) {
        const Owner owner = OwnerOf(one, now);
        Scouting scouting(owner, ChancesOf(1));
        std::vector<std::int64_t> cards;
        while (cards.size() < 10) cards.push_back(scouting.Draw().Find("CardId")->Whole());
        return cards;
    };
    EXPECT_NE(drawTen(NewPlayer(8, now)), drawTen(NewPlayer(9, now)));
}

// What players read before they draw.
TEST_F(Lotteries, HaveTheChancesThatTheirPageTells) {
    // Later rows overwrite earlier ones, so the page of a group carries the id of its last
    // lottery.
    std::map<double, std::string> pages;                   // one for each group, by its last draw
    for (auto row = Table("MasterGacha"); row.Next();) pages[row.Number("gacha_group_id")] = row.Text("id");
    for (auto row = Table("MasterGacha"); row.Next();) {
        const std::string name = row.Text("gacha_name");
        const std::string page = engine::Files::Read("content/site/mode/gacha/gacha_top_" + pages[row.Number("gacha_group_id")] + ".html").value();
        std::string told;
        std::istringstream chances(row.Text("chances"));
        // The place of a number is its rarity, beginning at 1: in "40 34 18 6 2" one star has 40%
        // and five stars have 2%. A zero isn't told on the page, but still counts as a place.
        for (int rarity = 1, chance; chances >> chance; ++rarity)
            if (chance) told += engine::Format("{0}★{1}&#160;{2}%", told.empty() ? "" : "　", rarity, chance);
        // The heading has the name up to " |", or the whole name if there is no such mark.
        EXPECT_NE(page.find("<h1>" + name.substr(0, name.find(" |")) + "</h1>"), page.npos) << name;
        EXPECT_NE(page.find("<p>" + told + "</p>"), page.npos) << name << ": " << told;
    }

    std::map<std::int64_t, double> rarities, drawn;
    for (auto card = Table("MasterCard"); card.Next();) rarities[std::int64_t(card.Number("id"))] = card.Number("card_rarity_id");
    const Call anybody = call();
    Scouting scouting(anybody, "40 34 18 6 2");
    // Each draw adds 0.005 percent. For the chance of 40% the standard deviation is about 0.35
    // points, so the margin of 1.5 is more than four times that and chance alone hardly breaks it.
    constexpr int DRAWS = 20'000;
    for (int i = 0; i < DRAWS; ++i) {
        Data card = scouting.Draw();
        drawn[std::int64_t(rarities[Value(card)["CardId"].Number()])] += 100.0 / DRAWS;
    }
    for (auto [rarity, chance] : {std::pair{1, 40}, {2, 34}, {3, 18}, {4, 6}, {5, 2}}) EXPECT_NEAR(drawn[rarity], chance, 1.5) << rarity;
}

TEST_F(Lotteries, GiveNothingUntilThePlayerHasChosen) {
    const std::size_t before = cards();
    EXPECT_TRUE(draw(42)["IsConfirmedRetryDlg"].Flag());
    EXPECT_EQ(cards(), before);
    // The open choice blocks other lotteries as well, until it is settled.
    EXPECT_THROW(draw(12), Refusal) << "one after the other";
    // Holds what ShowDraw writes through the view on it. The same card comes twice in one draw,
    // and only the first of the two may count as new.
    Data twice;
    const Value shown(twice);
    ShowDraw(call(), {NewCard(0, 2014, now), NewCard(0, 2014, now)}, {}, shown, false);
    EXPECT_TRUE(shown["GachaResults.1.IsNew"].Flag());
    EXPECT_FALSE(shown["GachaResults.2.IsNew"].Flag());
    // Five retries are allowed and the sixth is refused. The draw itself stays open and can still
    // be taken.
    for (int times = 0; times < 5; ++times) send("mode.gacha.DoSelectRetry", {{"GachaId", 42}, {"IsRetry", true}});
    EXPECT_THROW(send("mode.gacha.DoSelectRetry", {{"GachaId", 42}, {"IsRetry", true}}), Refusal);

    // After two days the player may no longer try again, but doesn't lose the draw. The sign that
    // something is open comes with GetMyInfo, ResumeSuspend shows the draw again, and taking it
    // finally brings the 3 cards, once.
    now = now.AddSeconds(2 * 24 * 3600);
    EXPECT_TRUE(send("user.GetMyInfo")["User.GetMyInfo.IsSuspend"].Flag());
    EXPECT_TRUE(send("mode.ResumeSuspend")["Mode.Gacha.DoGacha.GachaDisp.IsExpiredToRetry"].Flag());
    send("mode.gacha.DoSelectRetry", {{"GachaId", 42}, {"IsRetry", false}});
    EXPECT_EQ(cards(), before + 3);
    EXPECT_THROW(send("mode.gacha.DoSelectRetry", {{"GachaId", 42}, {"IsRetry", false}}), Refusal);
}

}    // namespace
