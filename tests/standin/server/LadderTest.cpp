// The ladder: its matches bring points as the players see them counted, and its terms end once.
#include "tests/standin/server/RichPlayer.h"

using standin::Refusal;

namespace {

// Takes the player through the steps of a ladder match: enter, poll until a rival is found, end.
// Both views are live, and vs has to be declared first because ladder is made from it.
struct Ladder : RichPlayer {
    const Value vs = work["Mode.Vs"], ladder = vs["User"];

    // The best rank is set along with the current one, so that being placed there leaves no reward
    // for a new rank open.
    void place(int rank, int level, int ap) { ladder["VsStadiumRank"] = rank, ladder["VsStadiumLv"] = level, ladder["Ap"] = ap, ladder["BestVsStadiumRank"] = rank; }
    // Reads as rank-level:points, so 2-4:5 is 5 points on level 4 of rank 2.
    std::string standing() { return std::to_string(ladder["VsStadiumRank"].Number()) + "-" + std::to_string(ladder["VsStadiumLv"].Number()) + ":" + std::to_string(ladder["Ap"].Number()); }
    Value enter(int bp, int scarves = 0) { return send("mode.vs.EnterMatch", {{"DeckId", 1}, {"UniformSide", 1}, {"ConsumeBp", bp}, {"ConsumeScarf", scarves}}); }
    // An entry that was accepted has no EnterMatch in its answer; one that came too soon has it,
    // with the time for the next try.
    void start(int bp, int scarves = 0) {
        EXPECT_FALSE(enter(bp, scarves)["Mode.Vs.EnterMatch"].Exists());
        while (!send("mode.vs.Polling")["StartMatch"].Exists()) {}
    }
    Value end(int self, int rival, bool isOwnCleared = false, bool isOtherCleared = false) {
        return send("match.EndMatch", {{"SelfScore", self}, {"RivalScore", rival}, {"SelfCipherScore", self ^ 0x5AA5}, {"IsSelfVsChallengeCleared", isOwnCleared},
                                       {"IsRivalVsChallengeCleared", isOtherCleared}})["Mode.Vs.EndMatch"];
    }
    // As the client shows it.
    std::int64_t total(const Value& answer) {
        // Adds the listed points and those of the challenges whose flags are set, then multiplies
        // by the BP staked. The factor for a scarf goes on the challenge points alone: a rate of
        // 100 gives 100 / 100 + 1, twice as many.
        std::int64_t sum = 0;
        for (auto& [key, line] : answer["ApResult.Aps"].Table()) sum += answer["ApResult.Aps"][key]["Value"].Number();
        for (const std::string name : {"Self", "Rival"})
            if (answer["BonusChallenge"][name + "ChallengeFlag"].Flag())
                sum += answer["BonusChallenge"][name + "ChallengeAp"].Number() * (answer["BonusChallenge"][name + "ChallengeScarfNum"].Number() ? vs["ScarfApBonusRate"].Number() / 100 + 1 : 1);
        return sum * answer["ApResult.ConsumeBp"].Number();
    }
};

TEST_F(Ladder, PointsAreThoseThatAreCounted) {
    place(7, 1, 0);
    const auto scarves = ladder["Scarf"].Number(), bp = user["BpLastUpdated"].Number();
    start(3, 1);
    EXPECT_EQ(ladder["Scarf"].Number(), scarves - 1);
    EXPECT_EQ(user["BpLastUpdated"].Number(), bp - 3);
    EXPECT_EQ(send("mode.ResumeSuspend")["StartMatch.HomeTeam.Mode.Vs.ConsumeBp"].Number(), 3) << "the same match for who comes back to it";
    const Value won = end(2, 0, true, true);
    EXPECT_GT(total(won), 3 * 90);
    // A level of this rank takes 700 points, so those that spilled over are added back: 900 won
    // would stand as level 2 with 200, and 200 + 700 is 900 again.
    EXPECT_EQ(ladder["Ap"].Number() + (ladder["VsStadiumLv"].Number() - 1) * 700, total(won));
    EXPECT_EQ(won["SupportSuggests"].Table().size(), 1u);
    EXPECT_GT(won["StoreCoinReward.StoreCoins.1.Value"].Number(), 0);

    place(2, 4, 15);
    start(1);
    EXPECT_EQ(total(end(0, 1)), -10);
    EXPECT_EQ(standing(), "2-4:5");
    // 5 points are left, fewer than the 10 that the last defeat cost, so the count has to stop at
    // 0.
    start(1);
    send("match.EndMatch", {{"Retired", true}});
    EXPECT_EQ(standing(), "2-4:0") << "giving up is a defeat, and no level is lost";
}

// A new manager soon has a trained team.
TEST_F(Ladder, MeetsThoseWhoseTeamsAreTrainedAsWell) {
    const auto levelOfRivals = [&](int own) {
        constexpr int MATCHES = 10;
        std::int64_t levels = 0;
        for (int match = 0; match < MATCHES; ++match) {
            for (auto& [id, ignored] : user["Cards"].Table()) user["Cards"][id]["Level"] = own;
            user["BpLastUpdated"] = 1;
            start(1);
            levels += Value(reply)["Result.StartMatch.AwayTeam.Cards.11.Card.Level"].Number();
            end(0, 0);
        }
        return double(levels) / MATCHES;
    };
    // Ten matches even out chance: for cards of level 10 an average from 2 to 18 passes, for level
    // 40 one from 32 to 48, so the rivals must follow the player's own level.
    EXPECT_NEAR(levelOfRivals(10), 10, 8);
    EXPECT_NEAR(levelOfRivals(40), 40, 8);
}

TEST_F(Ladder, ANewRankIsRewardedOnce) {
    place(1, 9, 299);
    start(1);
    const Value popups = end(1, 0)["RewardPopups"];
    EXPECT_EQ(popups.Table().size(), 1u);
    EXPECT_TRUE(popups["2.Rewards.1"].Exists());
    EXPECT_EQ(ladder["VsStadiumRank"].Number(), 2);
    EXPECT_EQ(ladder["BestVsStadiumLevel"].Number(), 1) << "that of the best rank";
    // Not place(), which would put the best rank back to 1 and so make the reward due a second
    // time.
    ladder["VsStadiumRank"] = 1, ladder["VsStadiumLv"] = 9, ladder["Ap"] = 299;
    start(1);
    EXPECT_TRUE(end(1, 0)["RewardPopups"].Table().empty());
}

TEST_F(Ladder, TheTopIsFull) {
    // 10 points short of the top, with 5 BP to multiply the win, so that it would overshoot.
    place(7, 9, 890);
    start(5);
    end(3, 0);
    EXPECT_EQ(standing(), "7-9:900");
}

TEST_F(Ladder, ATermEndsOnce) {
    const auto next = engine::DateTime::Parse(vs["NextTermStartDt"].Text());
    send("mode.vs.GetVsInfo");
    EXPECT_FALSE(vs["LastResult"].Exists());
    place(3, 2, 40);
    // A match in this term, even a draw, gives it a result to tell; the term after it, without
    // one, brings none.
    start(1);
    end(0, 0);
    const auto mails = user["Mails"].Table().size();
    now = next;
    send("mode.vs.GetVsInfo");
    EXPECT_EQ(vs["LastResult.VsStadiumRank"].Number(), 3);
    EXPECT_EQ(standing(), "2-1:0") << "not high enough to stay";
    EXPECT_GT(user["Mails"].Table().size(), mails);
    send("mode.vs.GetVsInfo");
    EXPECT_FALSE(vs["LastResult"].Exists());
    now = next.AddSeconds(7 * 86'400);
    send("mode.vs.GetVsInfo");
    EXPECT_FALSE(vs["LastResult"].Exists()) << "he hasn't played";
    EXPECT_EQ(standing(), "2-1:0");
}

TEST_F(Ladder, EntriesHaveTheirTimeAndTheirPrice) {
    EXPECT_THROW(enter(0), Refusal);
    EXPECT_THROW(enter(99), Refusal);
    EXPECT_THROW(enter(1, 2), Refusal) << "one scarf at most";
    ladder["Scarf"] = 0;
    EXPECT_THROW(enter(1, 1), Refusal);

    enter(1);
    send("mode.vs.CancelMatch");
    EXPECT_TRUE(enter(1)["Mode.Vs.EnterMatch.NextEntryAvailableDt"].Exists()) << "just given up";
    // The early entry wasn't taken, so there is nothing to poll for.
    EXPECT_THROW(send("mode.vs.Polling"), Refusal);
    now = now.AddSeconds(5);
    EXPECT_FALSE(enter(1)["Mode.Vs.EnterMatch"].Exists());
    // The entry made before is still waiting at this moment: it is told that matching failed,
    // whereas a new one is refused.
    now = engine::DateTime::Parse(vs["MatchEntryEndDt"].Text());
    EXPECT_TRUE(send("mode.vs.Polling")["Mode.Vs.Polling.IsMatchingFailed"].Flag()) << "nobody comes any more";
    EXPECT_THROW(enter(1), Refusal);
}

}    // namespace
