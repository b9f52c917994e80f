// The boxes of the second road's event hold what they say, and not one prize more.
#include "client/workdata/enums/User.h"
#include "standin/server/Plans.h"
#include "standin/server/Purse.h"
#include "standin/server/Tables.h"
#include "tests/standin/server/RichPlayer.h"

using standin::Calendar, standin::Phase, standin::Refusal;

namespace {

// Draws from the ticket boxes of the second road in the event's reward phase and compares each
// answer with the player's work data. The constructor tells the plans of that phase, so a test can
// draw at once. `box` is a live view: `number` reads what the last command has left there, so a
// value to compare with must be copied before a draw.
struct RoadBoxes : RichPlayer {
    const Value box = work["Mode.RoadToGlory.VictoryRoad.BoxGacha"];
    const Calendar event{{{"rtg2", Phase::REWARD}}};

    RoadBoxes() { standin::TellPlans(call(), event); }

    Value draw(bool isMulti) { return send("mode.rtg2.DoBoxGacha", {{"IsMulti", isMulti}})["Mode.Rtg.DoBoxGacha"]; }
    std::int64_t number(const char* name) const { return box[name].Number(); }
};

}    // namespace

TEST_F(RoadBoxes, AreDrawnEmptyAndFollowedByTheNext) {
    const auto tickets = number("Num");
    std::map<std::int64_t, int> drawn;
    // Three draws of ten empty a box of 30 prizes, so only the third resets it by itself. At 10
    // tickets a prize they cost 300.
    for (int turn = 1; turn <= 3; ++turn) {
        const Value answer = draw(true);
        EXPECT_EQ(answer["RewardPopup.Rewards"].Table().size(), 10u);
        EXPECT_EQ(answer["IsAutoReset"].Flag(), turn == 3);
        for (auto& [index, ignored] : answer["RewardPopup.Rewards"].Table()) {
            const Value prize = answer["RewardPopup.Rewards"][index];
            EXPECT_EQ(prize["IsMail"].Flag(), prize["RewardCat1"].Number() == int(standin::CATE::EB));
            drawn[prize["RewardCat1"].Number()] += 1;
        }
    }
    EXPECT_EQ(tickets - number("Num"), 300);
    EXPECT_EQ(drawn, (std::map<std::int64_t, int>{{int(standin::CATE::CARD), 2}, {int(standin::CATE::EB), 1}, {int(standin::CATE::GACHA_TICKET), 3},
                                                  {int(standin::CATE::ITEM), 10}, {int(standin::CATE::MONEY), 14}}));
    EXPECT_EQ(number("LapForMst"), 2);
    EXPECT_EQ(box["GetRewards"].Table().size(), 0u);
}

TEST_F(RoadBoxes, SendWhatCantBeHeldToThePresentBox) {
    // A full purse and no room for cards send 2 + 14 prizes to the present box, and the ball goes
    // there in any case: 17 of the 30.
    user["Money"] = CSDEF::USER::MONEY_MAX;
    user["CardMax"] = 0;
    const auto cards = user["Cards"].Table().size(), mails = user["Mails"].Table().size();
    for (int turn = 1; turn <= 3; ++turn) draw(true);
    EXPECT_EQ(user["Cards"].Table().size(), cards);
    EXPECT_EQ(user["Mails"].Table().size(), mails + 2 + 1 + 14) << "draws of players, balls and coins";
}

TEST_F(RoadBoxes, MayBeChangedOnceTheBestPrizeIsOut) {
    EXPECT_THROW(send("mode.rtg2.ResetBoxGacha"), Refusal);
    for (int lap = 2; lap <= 5; ++lap) {
        // The best prize may come at any draw, so tickets for one draw at a time are given until
        // the flag allows the change.
        while (!box["IsEnableReset"].Flag()) {
            standin::Give(call(), {standin::CATE::VICTORY_ROAD_TICKET, 0, 0, 10});
            draw(false);
        }
        send("mode.rtg2.ResetBoxGacha");
        // Both counters rise together up to 3, then only the displayed one goes on, to 5.
        EXPECT_EQ(number("LapForDisp"), lap);
        EXPECT_EQ(number("LapForMst"), std::min(lap, 3)) << "the last one comes again and again";
    }
}

TEST_F(RoadBoxes, TakeTicketsAsLongAsTheEventLasts) {
    box["Num"] = 0;
    standin::Give(call(), {standin::CATE::VICTORY_ROAD_TICKET, 0, 0, 35});
    // 35 tickets pay for 3 prizes. The draw takes 30, and the 5 left don't pay for a single one.
    EXPECT_EQ(number("MultiCnt"), 3);
    EXPECT_EQ(draw(true)["RewardPopup.Rewards"].Table().size(), 3u);
    EXPECT_EQ(number("MultiCnt"), 0);
    EXPECT_THROW(draw(false), Refusal);
    // With 40 tickets in hand, only the ten days that pass can be the reason for the refusal.
    standin::Give(call(), {standin::CATE::VICTORY_ROAD_TICKET, 0, 0, 35});
    now = now.AddSeconds(10 * 86'400.0);
    EXPECT_THROW(draw(false), Refusal);
}
