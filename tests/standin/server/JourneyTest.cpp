// The journey around the world on the server: what a match brings, and which stage it opens.
#include "standin/server/Plans.h"
#include "tests/standin/server/RichPlayer.h"

using standin::Refusal;

namespace {

// Plays single stages and reads back what they opened. Ids put the world before the stage: 101 is
// the first stage of world 1, 705 the fifth of world 7. The constructor doesn't ask for the event
// data, so a test decides when the player first enters.
struct Journey : RichPlayer {
    const Value journey = work["Mode.Jw"];

    Journey() {
        standin::TellPlans(call());
        now = engine::DateTime::Parse(journey["EventStartDt"].Text()).AddSeconds(3600);
        standin::TellPlans(call());
    }
    void start(std::int64_t id) {
        user["GpLastUpdated"] = 60;
        send("mode.jw.StartMatch", {{"Id", id}, {"DeckId", 1}, {"UniformSide", 1}});
    }
    // met holds the ids of the challenges that the client reports as met in this match; by default
    // there are none.
    Value play(std::int64_t id, int self, int other, Data::List met = {}) {
        start(id);
        return send("match.EndMatch", {{"SelfScore", self}, {"RivalScore", other}, {"SelfCipherScore", self ^ 0x5AA5}, {"ChallengeClearIds", std::move(met)}})["Mode.Jw.EndMatch"];
    }
    std::string newest() const { return std::to_string(journey["WorldId"].Number()) + "-" + std::to_string(journey["StageId"].Number()); }
};

TEST_F(Journey, EachStageGivesItsRewardsOnceAndItsFirstWinOpensTheNextOne) {
    send("mode.jw.GetEventData");
    EXPECT_FALSE(journey["Entered"].Flag());
    EXPECT_THROW(start(102), Refusal);

    // A challenge met in a defeat counts at once, but the stage isn't cleared and the next one
    // stays shut.
    const Value lost = play(101, 0, 1, {102});
    EXPECT_TRUE(lost["FirstClearChallenges.2.Value"].Flag());
    EXPECT_FALSE(lost["FirstClearRewardPopup"].Exists());
    EXPECT_EQ(newest(), "1-1");

    const Value won = play(101, 3, 0, {101, 102, 103});
    EXPECT_FALSE(won["FirstClearChallenges.2"].Exists()) << "it was met before";
    EXPECT_TRUE(won["FirstClearRewardPopup.Rewards"].Exists());
    EXPECT_TRUE(won["CompleteRewardPopup.Rewards"].Exists());
    EXPECT_TRUE(won["TotalChallengeRewardPopups.1.Rewards"].Exists()) << "three challenges have a reward";
    EXPECT_EQ(newest(), "1-2");

    const Value again = play(101, 1, 0, {101, 102, 103});
    for (auto none : {"FirstClearChallenges", "FirstClearRewardPopup", "CompleteRewardPopup", "TotalChallengeRewardPopups"}) EXPECT_FALSE(again[none].Exists()) << none;
    EXPECT_EQ(newest(), "1-2");
    // Seven ids were sent over the three matches, 1 + 3 + 3, yet a challenge counts once.
    EXPECT_EQ(journey["ChallengeCnt"].Number(), 3);
    EXPECT_EQ(journey["WinCnt"].Number(), 2);

    send("mode.jw.GetEventData");
    EXPECT_TRUE(journey["Entered"].Flag());
}

TEST_F(Journey, TheLastStageOfAWorldOpensTheNextWorldAndTheVeryLastOneNone) {
    // Being placed on stage 5 is enough for the stages before it to show as cleared, though none
    // was played.
    journey["WorldId"] = 1, journey["StageId"] = 5;
    send("mode.jw.GetEventData");
    EXPECT_TRUE(journey["Worlds.1.Stages.4.IsClear"].Flag());
    play(105, 1, 0);
    EXPECT_EQ(newest(), "2-1");

    // The event starts over: its data is removed and the plans are told again before the new place
    // is written.
    journey.Remove();
    standin::TellPlans(call());
    journey["WorldId"] = 7, journey["StageId"] = 5;
    send("mode.jw.GetEventData");
    EXPECT_EQ(journey["LastWorldId"].Number() * 100 + journey["LastWorldStageId"].Number(), 705);
    play(705, 1, 0);
    EXPECT_EQ(newest(), "7-5");
}

TEST_F(Journey, AMatchThatBeganOnTheLastDayStillCounts) {
    send("mode.jw.GetEventData");
    start(101);
    now = engine::DateTime::Parse(journey["EventMatchEndDt"].Text()).AddSeconds(1);
    // A new start is refused by now, and the refusal mustn't disturb the match under way.
    EXPECT_THROW(start(101), Refusal);
    const Value end = send("match.EndMatch", {{"SelfScore", 1}, {"RivalScore", 0}, {"SelfCipherScore", 1 ^ 0x5AA5}})["Mode.Jw.EndMatch"];
    EXPECT_TRUE(end["FirstClearRewardPopup"].Exists());
}

}    // namespace
