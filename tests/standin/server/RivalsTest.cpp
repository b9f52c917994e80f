// Rivals on the server: when one comes, how long he stays, and what his match brings.
#include "client/workdata/enums/Match.h"
#include "client/workdata/enums/Reward.h"
#include "standin/server/Plans.h"
#include "standin/server/Rivals.h"
#include "standin/server/Tables.h"
#include "tests/standin/server/RichPlayer.h"

using standin::Refusal;

namespace {

struct Rivals : RichPlayer {
    const Value event = work["Mode.RivalMatch"];

    // The first TellPlans puts the dates of the event there, and only then can the clock be set to
    // an hour after its start. The second one tells the plans again for that time, before the
    // event is visited.
    Rivals() {
        standin::TellPlans(call());
        now = engine::DateTime::Parse(event["EventStartDt"].Text()).AddSeconds(3600);
        standin::TellPlans(call());
        send("mode.rival_match.GetEventData");
    }
    // Plays for the end of up to three matches and stops as soon as a rival comes. 0 means that
    // none came, which some tests expect.
    std::int64_t meet() {
        for (int match = 0; match < 3; ++match) if (const auto rival = standin::MeetRival(call())) return rival;
        return 0;
    }
    Value play(std::int64_t rival, bool isWon, std::int64_t points = 0, Data::List met = {}) {
        // Filled up before each match, so that tests can play as many in a row as they like
        // without running out.
        user["GpLastUpdated"] = 60;
        send("mode.rival_match.StartMatch", {{"EnemyId", rival}, {"DeckId", 8}, {"UniformSide", 1}});
        return send("match.EndMatch", {{"SelfScore", int(isWon)}, {"RivalScore", int(!isWon)}, {"SelfCipherScore", int(isWon) ^ 0x5AA5}, {"SelfEp", points},
                                       {"ChallengeClearIds", std::move(met)}})["Mode.RivalMatch.EndMatch"];
    }
};

TEST_F(Rivals, ComeAfterSomeMatchesAndStayUntilTheyAreBeatenOrGivenUp) {
    EXPECT_FALSE(event["Enemys"].Exists());
    const auto first = meet();
    EXPECT_EQ(event["Enemys"][std::uint64_t(first)]["Challenges"].Table().size(), 5u);
    EXPECT_EQ(meet(), 0) << "one at a time";

    const Value challenge = event["Enemys"][std::uint64_t(first)]["Challenges.1.ChallengeId"];
    // A view into the reply, which the next command empties, so it must be read before the next
    // match. The challenge counts although the match is lost, and it alone brings the 500 points.
    const Value lost = play(first, false, 0, {challenge.Number()});
    EXPECT_TRUE(lost["Challenges.1.IsClear"].Flag());
    EXPECT_FALSE(lost["Challenges.2.IsClear"].Flag());
    EXPECT_EQ(event["Point"].Number(), 500);
    EXPECT_EQ(lost["TotalPointRewardPopups.1.Rewards"].Table().size(), 1u);
    // Beaten, he goes at once, and another match against him is refused.
    play(first, true);
    EXPECT_FALSE(event["Enemys"].Exists());
    EXPECT_THROW(play(first, true), Refusal);

    const auto second = meet();
    EXPECT_EQ(event["Enemys"][std::uint64_t(second)]["StageId"].Number(), 2) << "a stronger one";
    // Only the rival who is there now can be given up, not one from before.
    EXPECT_THROW(send("mode.rival_match.Retire", {{"EnemyId", first}}), Refusal);
    send("mode.rival_match.Retire", {{"EnemyId", second}});
    EXPECT_FALSE(event["Enemys"].Exists());

    // Two weeks later another event runs. The stage reached in the last one must not be carried
    // over.
    now = now.AddSeconds(14 * 86'400);
    standin::TellPlans(call());
    EXPECT_EQ(event["Enemys"][std::uint64_t(meet())]["StageId"].Number(), 1) << "the next event begins with a weak one";
}

TEST_F(Rivals, BringABoxForEachStepThatTheirPointsPass) {
    const auto rival = meet();
    event["Point"] = 5400;                                 // from 4000 on there is one every 2000
    Data::List all;
    // All five challenges are reported as met, so that win and challenges together bring 3400
    // points.
    for (auto& [no, ignored] : event["Enemys"][std::uint64_t(rival)]["Challenges"].Table()) all.push_back(event["Enemys"][std::uint64_t(rival)]["Challenges"][no]["ChallengeId"].Number());
    const Value rewards = play(rival, true, 0, all)["TotalPointRewardPopups.1.Rewards"];
    // 5400 and 3400 make 8800. That passes the steps at 6000 and 8000, one box each, and the third
    // reward belongs to 8000 points themselves.
    EXPECT_EQ(event["Point"].Number(), 8800);
    EXPECT_EQ(rewards.Table().size(), 3u) << "two boxes, and what 8000 points bring";
}

TEST_F(Rivals, TellWhatWasInTheirBoxesAndWarnOfGapsInTheDeck) {
    const auto rival = meet();
    std::int64_t money = user["Money"].Number();
    for (int match = 0; match < 5; ++match) {
        // Every match is lost, so the same rival stays for all five, and fifty boxes are looked at
        // in all.
        const Value boxes = play(rival, false, 30000)["EpReward.EpRewardDetails"];
        ASSERT_EQ(boxes.Table().size(), 10u);
        for (std::uint64_t i = 1; i <= 10; ++i) {
            const bool isCard = boxes[i]["Reward.RewardCat1"].Number() == int(CSDEF::REWARD::CATE::CARD_LOTTERY);
            // A card is named exactly when the box held a lottery, and must be 0 otherwise.
            EXPECT_EQ(boxes[i]["Card.CardId"].Number() != 0, isCard) << i;
            const bool isMoney = boxes[i]["Reward.RewardCat1"].Number() == int(CSDEF::REWARD::CATE::MONEY);
            EXPECT_EQ(boxes[i]["Reward.IsMail"].Flag(), !isMoney) << i;
            // Coins go straight to the player, while everything else is sent by mail. Their sum
            // has to agree with his money at the end.
            if (isMoney) money += boxes[i]["Reward.RewardValue"].Number();
            // Each type of box has its own column of chances, so the prize drawn must have one
            // above 0 in the column of the box it came from.
            const auto prize = standin::FindRow("MasterRewardProb", "id", boxes[i]["RewardProbId"].Number());
            EXPECT_GT(prize.Number("reward_prob_" + std::to_string(boxes[i]["RewardBoxType"].Number())), 0) << "the list of rewards has it in other boxes only";
        }
    }
    EXPECT_EQ(user["Money"].Number(), money);
    EXPECT_FALSE(event["IsEntered"].Flag());
    // Deck 8 is the one that play uses. With one place empty, the next visit turns IsEntered to
    // true, and a match can't be started.
    user["Decks.8.Pos3UserCardId"] = 0;
    send("mode.rival_match.GetEventData");
    EXPECT_TRUE(event["IsEntered"].Flag());
    EXPECT_THROW(play(rival, true), Refusal);
}

TEST_F(Rivals, WaitForThoseWhoPlayOnTheFirstRoadToo) {
    for (int match = 0; match < 3; ++match) {
        // Looked at before each of the three matches, so the rival comes after the third and not
        // earlier.
        EXPECT_FALSE(event["Enemys"].Exists());
        send("mode.rtg.StartMatch", {{"StageId", 1}, {"SelectSec", 1}, {"DeckId", 1}, {"UniformSide", 1}});
        send("match.EndMatch", {{"SelfScore", 0}, {"SelfCipherScore", 0x5AA5}});
    }
    EXPECT_TRUE(event["Enemys"].Exists());
}

TEST_F(Rivals, AreGoneWithTheirEvent) {
    const auto rival = meet();
    // A minute after the last matches of the event: the rival already met can't be played any
    // more, and no new one comes.
    now = engine::DateTime::Parse(event["EventMatchEndDt"].Text()).AddSeconds(60);
    EXPECT_THROW(play(rival, true), Refusal);
    EXPECT_EQ(meet(), 0);
}

}    // namespace
