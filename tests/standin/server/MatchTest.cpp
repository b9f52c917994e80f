// A match is started, stays open until its end is reported, and is rewarded once.
#include "client/workdata/enums/Match.h"
#include "client/workdata/enums/Suspend.h"
#include "engine/data/Json.h"
#include "standin/server/Matches.h"
#include "standin/server/Plans.h"
#include "tests/standin/server/RichPlayer.h"

using standin::Refusal;

namespace {

// Starts and ends matches for a player who has a full deck. A section opens when the one before it
// is won, and one match is open at a time, so the order of the calls decides what the server
// accepts.
struct Matches : RichPlayer {
    Value start(int section = 1) { return send("mode.rtg.StartMatch", {{"StageId", 1}, {"DeckId", 1}, {"SelectSec", section}, {"UniformSide", 2}})["StartMatch"]; }
    Value end(int self, int rival) {
        // The cipher is worked out from the same score, so the server accepts it. With 9000 in
        // SelfEp the marks at 3000 and 8000 points are both passed.
        return send("match.EndMatch", {{"SelfScore", self}, {"RivalScore", rival}, {"SelfEp", 9000}, {"SelfCipherScore", self ^ 0x5AA5}});
    }
    int suspended() { return int(send("mode.ResumeSuspend")["Mode.ResumeSuspend.SuspendCat"].Number()); }
};

}    // namespace

// A start costs 5 stamina and tells of 18 cards for each team, under the number of their place:
// card 11 must be the one that the deck has at Pos11.
TEST_F(Matches, AreToldWithBothTeamsByPlace) {
    const auto gp = user["GpLastUpdated"].Number();
    const Value match = start();
    EXPECT_EQ(user["GpLastUpdated"].Number(), gp - 5);
    EXPECT_EQ(match["HomeTeam.UniformSide"].Number(), 2);
    EXPECT_EQ(match["HomeTeam.Cards"].Table().size(), 18u);
    EXPECT_EQ(match["HomeTeam.Cards.11.Card.UserCardId"].Number(), user["Decks.1.Pos11UserCardId"].Number());
    EXPECT_EQ(match["AwayTeam.Cards"].Table().size(), 18u);
    EXPECT_TRUE(match["AwayTeam.IsNpc"].Flag());
    EXPECT_THROW(start(2), Refusal) << "the section before it isn't won";
    // 4 is one less than a start costs. The time is set along with it, so that no stamina has been
    // regained since.
    user["GpLastUpdated"] = 4, user["GpLastUpdatedDt"] = now.ToText();
    EXPECT_THROW(start(), Refusal) << "too little stamina";
    user["Decks.1.Pos3UserCardId"] = 0;
    EXPECT_THROW(start(), Refusal) << "a place is empty";
}

TEST_F(Matches, BringExperienceOnceAndMoveTheRoadOn) {
    EXPECT_THROW(end(1, 0), Refusal) << "none was started";
    start();
    EXPECT_EQ(suspended(), int(CSDEF::SUSPEND::CAT::MATCH));
    EXPECT_EQ(Value(reply)["Result.StartMatch.MatchId"].Number(), 1);
    EXPECT_EQ(Value(reply)["Result.StartMatch.NpcId"].Number(), 11) << "whose challenges count";
    // For 9 goals the cipher would have to be 23212, not 1. The refusal must leave the match open,
    // as it is ended properly below.
    EXPECT_THROW(send("match.EndMatch", {{"SelfScore", 9}, {"SelfCipherScore", 1}}), Refusal) << "the match AI didn't say so";

    const auto exp = user["Exp"].Number(), mails = std::int64_t(user["Mails"].Table().size());
    // A view of the card's experience, read once before the end and again after it.
    const Value card = user["Cards"][std::uint64_t(user["Decks.1.Pos1UserCardId"].Number())]["Exp"];
    const auto cardExp = card.Number();
    const Value result = end(2, 1);
    EXPECT_EQ(result["Mode.Cm.EndMatch.ExpReward.UserCardIds"].Table().size(), 18u);
    EXPECT_GT(user["Exp"].Number(), exp);
    EXPECT_GT(card.Number(), cardExp);
    EXPECT_EQ(std::int64_t(user["Mails"].Table().size()), mails + 2);         // 3000 and 8000 points
    EXPECT_THROW(end(2, 1), Refusal) << "twice";
    EXPECT_EQ(suspended(), int(CSDEF::SUSPEND::CAT::NONE));

    // Winning the first section has opened the second. Giving this one up brings no experience,
    // and the third stays closed.
    start(2);
    const auto before = user["Exp"].Number();
    send("match.EndMatch", {{"Retired", true}});
    EXPECT_EQ(user["Exp"].Number(), before);
    EXPECT_THROW(start(3), Refusal) << "given up isn't won";
}

// The game may stop after the server has rewarded a match but before the player has seen it. On
// return he must be shown the account from before and then the same result, without being rewarded
// again.
TEST_F(Matches, TellAgainWhatTheyHaveBroughtToWhoHasStoppedThere) {
    start();
    // A copy of the whole account, needed since the end of the match changes the original.
    Data before = user.Table();
    const std::string told = engine::ToJson(end(2, 1).Table());
    const auto exp = user["Exp"].Number();
    // The second round says that the match was given up, and must get the very same answer as the
    // first. Here start is a number and hides the method of that name.
    for (int start = 0; start < 2; ++start) {
        startAnew();
        EXPECT_TRUE(send("mode.ResumeSuspend")["EndMatch"].Exists()) << "there is nothing to lose";
        send("match.SyncMatchStartPolling", {{"StepNo", 1}});
        Data shown = standin::ShownAccount(call());
        for (auto what : {"Exp", "Cards"}) EXPECT_EQ(engine::ToJson(*Value(shown)["User"][what].Find()), engine::ToJson(*Value(before)[what].Find())) << "it's still to come";
        EXPECT_EQ(engine::ToJson(send("match.EndMatch", {{"Retired", start == 1}}).Table()), told) << "whatever is said of it now";
        EXPECT_EQ(user["Exp"].Number(), exp);
    }
    // This time the game goes on after the result without starting anew. That settles it: nothing
    // is open any more, and a later new start doesn't bring it back.
    EXPECT_EQ(suspended(), int(CSDEF::SUSPEND::CAT::NONE));
    startAnew();
    EXPECT_EQ(suspended(), int(CSDEF::SUSPEND::CAT::NONE));
}

// Mission 4 counts matches played and mission 3 those won, so a 0:1 moves the first by one and
// leaves the second. Both are views and are read again after the match.
TEST_F(Matches, CountForTheMissionOfTheDayAlsoIfTheyAreLost) {
    const Value played = user["Mission.Missions.4.Progress"], won = user["Mission.Missions.3.Progress"];
    const auto before = std::pair(played.Number(), won.Number());
    start();
    end(0, 1);
    EXPECT_EQ(std::pair(played.Number(), won.Number()), std::pair(before.first + 1, before.second));
}

TEST_F(Matches, TheLastSectionOpensTheNextStage) {
    for (int section = 1; section <= 5; ++section) {
        // Filled up before each start, so that five matches in a row don't fail for lack of
        // stamina.
        user["GpLastUpdated"] = 60;
        start(section);
        const Value result = end(1, 0)["Mode.Cm.EndMatch"];
        EXPECT_TRUE(result["IsNextUnlock"].Flag());
        EXPECT_EQ(result["ClearRewardPopup"].Exists(), section == 5);
    }
    EXPECT_TRUE(work["Mode.Cm.Stages.1.IsClear"].Flag());
    EXPECT_EQ(work["Mode.Cm.Stages.2.Secs"].Table().size(), 1u) << "its opponents show up one after another";
}

// Three opponents' challenges make the section complete. The first match meets 1 and 2, the second
// adds 3, and the third has nothing new to bring, though it reports all three.
TEST_F(Matches, AnOpponentsChallengesBringTheirRewardsOnce) {
    const auto endWith = [&](Data::List met) {
        user["GpLastUpdated"] = 60;
        start();
        return send("match.EndMatch", {{"SelfScore", 1}, {"SelfCipherScore", 1 ^ 0x5AA5}, {"ChallengeClearIds", met}})["Mode.Cm.EndMatch"];
    };
    EXPECT_EQ(endWith({1, 2})["FirstClearChallenges"].Table().size(), 2u);
    EXPECT_FALSE(work["Mode.Cm.Stages.1.Secs.1.IsComplete"].Flag());
    const Value second = endWith({1, 3, 4});
    EXPECT_EQ(second["FirstClearChallenges"].Table().size(), 1u) << "number 4 is another opponent's";
    EXPECT_EQ(second["Sec"].Number(), 1);
    EXPECT_TRUE(second["CompleteRewardPopup.Rewards.1"].Exists());
    // The section was won in the first match already, so winning it again opens nothing.
    EXPECT_FALSE(second["IsNextUnlock"].Flag());
    const Value third = endWith({1, 2, 3});
    EXPECT_FALSE(third["FirstClearChallenges"].Exists() || third["CompleteRewardPopup"].Exists());
}

// What a mode does at the end of its matches stands in its file.
TEST_F(Matches, APresentThatWasGivenUpIsStillThere) {
    // The present is used up by a match that is played to its end, even if it is lost 0:1. One
    // that is given up leaves it, so the second start works and the third is refused.
    standin::TellPlans(call());
    const auto startPresent = [&] { send("mode.spmatch.StartMatch", {{"SpMatchId", 31}, {"DeckId", 1}, {"UniformSide", 1}}); };
    startPresent();
    send("match.EndMatch", {{"Retired", true}});
    startPresent();
    end(0, 1);
    EXPECT_THROW(startPresent(), Refusal);
}

TEST_F(Matches, AreNeverAgainstTheOwnClub) {
    const auto firstRival = [&] { return start()["AwayTeam.EmblemId"].Number(); };
    const auto club = firstRival();
    send("match.EndMatch", {{"Retired", true}});
    // The player takes the club of his first opponent as his own, so the same start must now find
    // him another.
    send("user.CreateUser", {{"UserName", "ハヤト"}, {"EmblemId", club}});
    EXPECT_NE(firstRival(), club);
}

TEST_F(Matches, HaveOtherBoxesWhileACampaignRuns) {
    EXPECT_EQ(start()["EpRewardId"].Number(), 1);
    // The campaign runs from a minute ago to a minute from now, so the next start falls into it.
    // That start also takes the place of the match that is still open, and it is the one that end
    // reports.
    work["Mode.Cm.Campaigns.2"] = Data::Table{{"CampaignId", 5}, {"StartDt", now.AddSeconds(-60).ToText()}, {"EndDt", now.AddSeconds(60).ToText()}};
    EXPECT_EQ(start()["EpRewardId"].Number(), 2);
    now = now.AddSeconds(600);                             // it has ended, but the boxes are those that were told
    const Value boxes = end(1, 0)["Mode.Cm.EndMatch.EpReward.EpRewardDetails"];
    ASSERT_EQ(boxes.Table().size(), 3u);
    for (std::uint64_t i = 1; i <= 3; ++i) EXPECT_GT(boxes[i]["RewardProbId"].Number(), 54000) << i;
}
