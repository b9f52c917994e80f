// The jewel duel on the server: its rivals, what a duel is worth, and the picture of seven jewels.
#include "client/workdata/enums/Jd.h"
#include "standin/server/Plans.h"
#include "tests/standin/server/RichPlayer.h"

using standin::Phase;
using standin::Refusal;

namespace {

// Plays whole duels through the server's commands with the clock inside a running event. duel is a
// live view of the player's work data: what a command changes can be read there afterwards, and
// what a test writes there is what the server meets next.
struct JewelDuel : RichPlayer {
    const Value duel = work["Mode.Jd"];

    // The plans are told twice because the clock depends on them: the first telling brings the
    // start of the event, the second is made an hour into it. The rivals are asked for after that.
    JewelDuel() {
        standin::TellPlans(call());
        now = engine::DateTime::Parse(duel["EventStartDt"].Text()).AddSeconds(3600);
        standin::TellPlans(call());
        send("mode.jd.GetEventData");
    }
    Value rival(std::uint64_t no) { return duel["RivalUsers"][no]; }
    void start(std::int64_t user) { send("mode.jd.StartMatch", {{"RivalUserId", user}, {"DeckId", 1}, {"UniformSide", 1}}); }
    Value play(int self, int other) {
        // Written anew before the start, so that a match in a series doesn't depend on what the
        // earlier ones left there.
        user["GpLastUpdated"] = 60;
        start(rival(1)["User.UserId"].Number());
        // The own score goes twice, plain and XORed with 0x5AA5: a 1 is sent as 0x5AA4, a 2 as
        // 0x5AA7.
        return send("match.EndMatch", {{"SelfScore", self}, {"RivalScore", other}, {"SelfCipherScore", self ^ 0x5AA5}})["Mode.Jd.EndMatch"];
    }
    // Fixes what the first rival brings, the one whom play() meets, so that the test knows the
    // jewel beforehand. Has to come before the match.
    void giveJewel(int jewel) {
        rival(1)["JewelCat"] = int(CSDEF::JD::JEWEL_CAT::FIXED);
        rival(1)["JewelIndex"] = jewel;
        rival(1)["IsTreasure"] = false;
    }
    static std::int64_t sumOf(const Value& points) {
        std::int64_t sum = 0;
        for (auto& [key, reason] : points.Table()) sum += points[key]["Value"].Number();
        return sum;
    }
};

TEST_F(JewelDuel, SevenJewelsMakeAPictureThatBringsItsRewardAndBeginsAnew) {
    for (int jewel = 0; jewel < 7; ++jewel) {
        giveJewel(jewel);
        const auto before = duel["User.Pt"].Number();
        const Value end = play(1, 0);
        EXPECT_EQ(duel["User.Pt"].Number() - before, sumOf(end["PtRewards"]));
        EXPECT_EQ(end["JewelReward.JewelIndex"].Number(), jewel);
        // Jewels 0 to 5 leave the picture unfinished; the seventh, number 6, completes it.
        EXPECT_EQ(end["JewelReward.JewelCompleteReward"].Exists(), jewel == 6);
        if (jewel == 1) EXPECT_EQ(end["DailyRewardPopups"].Table().size(), 1u) << "two matches are the task of the day";
    }
    EXPECT_EQ(duel["User.JewelCompleteCnt"].Number(), 1);
    // All seven were won, so a flag that is down again shows that the picture was emptied.
    EXPECT_FALSE(duel["User.HasJewels.3.Value"].Flag());
}

TEST_F(JewelDuel, EachEventBeginsWithOtherRivals) {
    const auto rivals = [this] {
        std::vector<std::int64_t> ids;
        for (std::uint64_t no = 1; no <= 6; ++no) ids.push_back(rival(no)["User.UserId"].Number());
        return ids;
    };
    const auto first = rivals();
    // Far enough for another event; its plans have to be told before the rivals are asked for
    // again.
    now = now.AddSeconds(14 * 86'400.);
    standin::TellPlans(call());
    send("mode.jd.GetEventData");
    EXPECT_NE(rivals(), first);
}

TEST_F(JewelDuel, IsPlayedUnderTheNameThatStandsBeforeIt) {
    user["UserName"] = "監督";
    user["Team.TeamName"] = "港FC";
    start(rival(1)["User.UserId"].Number());
    EXPECT_EQ(Value(reply)["Result.StartMatch.HomeTeam.TeamName"].Text(), "港FC");
}

TEST_F(JewelDuel, ATreasureOfPointsCountsAtOnceAndNobodyIsGivenAJewelForADefeat) {
    rival(1)["IsTreasure"] = true;
    rival(1)["JewelCat"] = int(CSDEF::JD::JEWEL_CAT::NONE);
    const Value won = play(2, 0);
    EXPECT_TRUE(won["JewelReward.TreasureReward.Reward.RewardCat1"].Number());
    EXPECT_EQ(won["JewelReward.JewelIndex"].Number(), -1);
    // The whole sum can be compared, without a value from before, since this is the player's first
    // match in the duel.
    EXPECT_EQ(duel["User.Pt"].Number(), sumOf(won["PtRewards"]));
    giveJewel(2);
    EXPECT_FALSE(play(0, 1)["JewelReward"].Exists());
}

TEST_F(JewelDuel, OnlyThoseOfTheListArePlayedAndANewOneIsPaid) {
    const auto first = rival(1)["User.UserId"].Number(), money = user["Money"].Number();
    EXPECT_THROW(start(1), Refusal);
    send("mode.jd.UpdateRivalList");
    EXPECT_NE(rival(1)["User.UserId"].Number(), first);
    EXPECT_EQ(user["Money"].Number(), money - duel["ConsumeMoney"].Number());
    now = engine::DateTime::Parse(duel["EventMatchEndDT"].Text()).AddSeconds(1);
    EXPECT_THROW(start(rival(1)["User.UserId"].Number()), Refusal);
    EXPECT_THROW(send("mode.jd.UpdateRivalList"), Refusal);
}

TEST_F(JewelDuel, AMatchCountsWhilePointsAreCountedButNotOnceThePlacesStand) {
    for (auto [end, counts] : {std::pair{"EventMatchEndDT", true}, {"EventEndDt", false}}) {
        const auto start = now;
        user["GpLastUpdated"] = 60;
        this->start(rival(1)["User.UserId"].Number());
        EXPECT_EQ(send("mode.ResumeSuspend")["Mode.ResumeSuspend.ExpiryDt"].Text(), duel["EventEndDt"].Text()) << "who left it can play on until then";
        now = engine::DateTime::Parse(duel[end].Text()).AddSeconds(1);
        const auto before = duel["User.Pt"].Number();
        // A marker: if 999 is still there after the match, the rank wasn't written again.
        duel["User.Rank"] = 999;
        send("match.EndMatch", {{"SelfScore", 1}, {"RivalScore", 0}, {"SelfCipherScore", 1 ^ 0x5AA5}});
        EXPECT_EQ(duel["User.Pt"].Number() > before, counts) << end;
        EXPECT_NE(duel["User.Rank"].Number(), 999) << "the page after the match tells it";
        // Back into the time for matches, or the second start would be refused.
        now = start;
    }
}

}    // namespace
