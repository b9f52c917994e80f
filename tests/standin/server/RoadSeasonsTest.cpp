// A stage of the second road is a season of six days. What it brings comes once, and an event's stages begin anew with each event.
#include "client/workdata/enums/User.h"
#include "standin/server/Plans.h"
#include "standin/server/Purse.h"
#include "tests/standin/server/RichPlayer.h"

#include <set>

using standin::Calendar, standin::Phase, standin::Refusal;

namespace {

// Plays seasons on the second road by sending commands, and reads the outcome from the replies and
// the work data. A season is entered once and then takes six pairs of StartMatch and EndMatch; the
// sixth result closes it, and the stage can be entered again. `road` and `season` are live views,
// so they follow a season that ends, disappears or begins anew. GP are given before each start, so
// that no test runs out of them.
struct RoadSeasons : RichPlayer {
    const Value road = work["Mode.RoadToGlory"], season = road["CurrentStageEvent"];
    const Calendar event{{{"rtg2", Phase::MATCH}}};

    RoadSeasons() { standin::TellPlans(call(), event); }

    void enter(int stage) { send("mode.rtg2.EnterStage", {{"StageId", stage}}); }
    Value start(int stage) {
        standin::GiveGp(call(), 60);
        return send("mode.rtg2.StartMatch", {{"StageId", stage}, {"DeckId", 1}, {"UniformSide", 1}})["StartMatch"];
    }
    Value end(int self, int rival, int ep = 0) {
        // The cipher score is the own score XOR 0x5AA5, so 2 goes with 0x5AA7. It is worked out
        // from `self` so that the two agree.
        return send("match.EndMatch", {{"SelfScore", self}, {"RivalScore", rival}, {"SelfEp", ep}, {"SelfCipherScore", self ^ 0x5AA5}})["Mode.Rtg.EndMatch"];
    }
    Value play(int stage, int self, int rival) {
        start(stage);
        return end(self, rival);
    }
    // An earlier season must be over or left by now, since `enter` is refused while one is under
    // way.
    void playAll(int stage, int self, int rival) {
        enter(stage);
        for (int day = 1; day <= 6; ++day) play(stage, self, rival);
    }
};

}    // namespace

TEST_F(RoadSeasons, MeetEachTeamAtHomeAndAwayWhileTheOthersPlay) {
    EXPECT_THROW(start(1), Refusal) << "nothing was entered";
    enter(1);
    EXPECT_THROW(enter(1), Refusal) << "one is under way";
    std::set<std::pair<std::int64_t, bool>> met;
    for (int day = 1; day <= 6; ++day) {
        ASSERT_EQ(season["SecNo"].Number(), day);
        // Taken before the match and read again after it, when the same view shows the score.
        const Value today = season["Secs"][std::uint64_t(day)];
        const bool isHome = today["IsHome"].Flag();
        met.insert({today["NpcId"].Number(), isHome});
        EXPECT_EQ(start(1)["IsHome"].Flag(), isHome);
        end(2, 1);
        EXPECT_EQ(today[isHome ? "HomeScore" : "AwayScore"].Number(), 2);

        std::int64_t matches = 0, wins = 0, losses = 0, difference = 0;
        std::set<std::int64_t> ranks;
        for (auto& [id, ignored] : season["Teams"].Table()) {
            const Value team = season["Teams"][id];
            matches += team["MatchCnt"].Number(), wins += team["WinCnt"].Number(), losses += team["LoseCnt"].Number(), difference += team["GoalDiff"].Number();
            ranks.insert(team["Rank"].Number());
        }
        // Four teams play two matches a day, and each match counts for both its teams: after day 3
        // that makes 12.
        EXPECT_EQ(matches, 4 * day);
        // A draw counts as neither, and one team's goal difference is the other's with the sign
        // turned, so the sums balance whatever the others' results are.
        EXPECT_EQ(wins, losses);
        EXPECT_EQ(difference, 0);
        EXPECT_EQ(ranks, (std::set<std::int64_t>{1, 2, 3, 4}));
    }
    // Three rivals, each met once at home and once away, make six different pairs. A repeated one
    // would leave the set smaller.
    EXPECT_EQ(met.size(), 6u);
    EXPECT_EQ(season["Teams.0.WinPt"].Number(), 18);
}

TEST_F(RoadSeasons, BringEachRewardAndStageOnce) {
    enter(1);
    // The draw brings 1 point and the victory after it 3 more, so it is the second match that
    // passes the 3 points of the first reward.
    EXPECT_FALSE(play(1, 1, 1)["WinPtRewardPopup"].Exists());
    const auto tickets = road["VictoryRoad.BoxGacha.Num"].Number();
    const Value won = play(1, 1, 0);
    EXPECT_EQ(won["WinPtRewardPopup.Rewards"].Table().size(), 1u) << "for 3 points";
    EXPECT_TRUE(won["ScorelessRewardPopup"].Exists());
    // More tickets arrive than the match itself reports, so a reward must have brought some as
    // well.
    EXPECT_GT(road["VictoryRoad.BoxGacha.Num"].Number(), tickets + won["AddTicketNum"].Number());
    for (int day = 3; day <= 5; ++day) EXPECT_FALSE(play(1, 3, 0)["LastResult"].Exists());

    start(1);
    send("match.EndMatch", {{"Retired", true}});
    EXPECT_EQ(season["SecNo"].Number(), 6) << "a match that was given up is still to be played";
    start(1);
    // This season ends with 1 + 3 + 3 * 3 + 3 = 16 points, the mark that the next one has to pass.
    const Value last = end(3, 0, 9000);
    EXPECT_EQ(last["LastResult.Rank"].Number(), 1);
    EXPECT_TRUE(last["VictoryRewardPopup"].Exists());
    EXPECT_TRUE(last["StageUnlockPopup"].Exists());
    EXPECT_EQ(last["RtgGacha.EpBonusCnt"].Number(), 2);
    EXPECT_TRUE(road["Stages.2.IsNew"].Flag());
    EXPECT_EQ(season["Teams.0.Rank"].Number(), 1) << "the table is still looked at";
    EXPECT_THROW(start(1), Refusal);

    enter(1);
    // Five victories make 15 points, fewer than the 16 already paid for, so nothing may appear
    // before the sixth.
    for (int day = 1; day <= 5; ++day) EXPECT_FALSE(play(1, 3, 0)["WinPtRewardPopup"].Exists()) << "on day " << day;
    const Value again = play(1, 3, 0);
    EXPECT_EQ(again["WinPtRewardPopup.Rewards"].Table().size(), 0u) << "18 points bring no more than 16";
    EXPECT_FALSE(again["StageUnlockPopup"].Exists());
    EXPECT_EQ(road["Stages.1.ChampionCnt"].Number(), 2);
}

// The golden league opens to champions only.
TEST_F(RoadSeasons, OpenTheNextStageByRank) {
    playAll(1, 0, 5);
    EXPECT_FALSE(road["Stages.2"].Exists());
    EXPECT_THROW(enter(2), Refusal);
    playAll(1, 5, 0);
    playAll(2, 0, 5);
    EXPECT_FALSE(road["Stages.3"].Exists());
    playAll(2, 5, 0);
    EXPECT_TRUE(road["Stages.3"].Exists());
}

TEST_F(RoadSeasons, CanBeLeftAndCountNoMatchAfterwards) {
    enter(1);
    start(1);
    EXPECT_THROW(send("mode.rtg2.ResetStage", {{"StageId", 2}}), Refusal);
    send("mode.rtg2.ResetStage", {{"StageId", 1}});
    // The result of the match begun earlier is still accepted, but must not bring the season back.
    EXPECT_FALSE(end(1, 0)["WinPtRewardPopup"].Exists());
    EXPECT_FALSE(season.Exists());
    enter(1);
    EXPECT_EQ(season["SecNo"].Number(), 1);
}

TEST_F(RoadSeasons, EndWithTheEventWhileTheOtherRoadGoesOn) {
    constexpr int REGULAR = 4;                             // the rich are in its season already
    enter(1);
    // After eleven days the event takes no more matches but keeps its table. Four days later the
    // season is gone too.
    now = now.AddSeconds(11 * 86'400.0);
    standin::TellPlans(call(), event);
    EXPECT_THROW(start(1), Refusal);
    EXPECT_TRUE(season.Exists());
    EXPECT_FALSE(play(REGULAR, 1, 0)["ScorelessRewardPopup"].Exists()) << "it has no boxes";

    now = now.AddSeconds(4 * 86'400.0);
    standin::TellPlans(call(), event);
    EXPECT_FALSE(season.Exists());
    // The one match played on the regular road has moved it to its second day, untouched by the
    // end of the event.
    EXPECT_EQ(road["CurrentStage.SecNo"].Number(), 2);
    EXPECT_TRUE(road["Stages.1.IsNew"].Flag());
}

TEST_F(RoadSeasons, ArePaidInDrawsForTheBoxesOfTheirMatches) {
    enter(1);
    for (int day = 1; day <= 6; ++day) {
        start(1);
        end(0, 0, 30'000);
    }
    // A second season without any EP ends while the boxes of the first are unopened. It must not
    // replace their count by its own zero.
    playAll(1, 0, 0);
    EXPECT_EQ(send("mode.ResumeSuspend")["Mode.Rtg.EndMatch.RtgGacha.EpBonusCnt"].Number(), 30) << "they are still open after a season without any";
    user["GachaTicket"] = CSDEF::USER::OTHER_ITEM_MAX;
    user["CardMax"] = 0;
    const Value drawn = send("mode.rtg2.DoRtgGacha")["Mode.Rtg.DoRtgGacha.GachaDisp.GachaResults"];
    // Ten boxes go into each draw, so 30 give 3 results.
    EXPECT_EQ(drawn.Table().size(), 3u) << "of 30 boxes";
    EXPECT_TRUE(drawn["1.UserCardId"].Exists()) << "a card comes at once";
    EXPECT_TRUE(drawn["2.Reward.IsMail"].Flag()) << "a ticket too many waits in the present box";
    // Asked for under the other road's command name, the draw must find nothing left either.
    EXPECT_THROW(send("mode.rtg.DoRtgGacha"), Refusal);
    EXPECT_FALSE(send("user.GetMyInfo")["User.GetMyInfo.IsSuspend"].Flag());
}

TEST_F(RoadSeasons, DrawCardsThatBringTheirFormationsAlong) {
    constexpr int DRAWS = 400, BOXES = 10;
    user["Formations"] = Data::Table();
    // The notes are written directly instead of playing for 4000 boxes. 400 draws of 10 boxes each
    // leave chance enough room to bring a formation.
    Value(player.Notes)["RoadDraw"] = Data::Table{{"LastResult", Data::Table{{"StageId", 1}}}, {"RtgGacha", Data::Table{{"EpBonusCnt", DRAWS * BOXES}, {"EpBonusPerGacha", BOXES}}}};
    const Value drawn = send("mode.rtg2.DoRtgGacha")["Mode.Rtg.DoRtgGacha.GachaDisp.GachaResults"];
    int brought = 0;
    for (auto& [index, ignored] : drawn.Table()) brought += drawn[index]["IsNewFormation"].Flag();
    EXPECT_GT(brought, 0);
    // The table began empty, so its size equals the number of flags only if no formation was
    // announced twice.
    EXPECT_EQ(user["Formations"].Table().size(), std::size_t(brought)) << "each once";
}

TEST_F(RoadSeasons, PayForEachBoxOnceAlsoToWhoHasStoppedAtItsDraw) {
    // Hides the fixture's `play`: this one plays a whole season, with EP in each match.
    const auto play = [this] {
        enter(1);
        for (int day = 1; day <= 6; ++day) start(1), end(0, 0, 30'000);
    };
    play();
    send("mode.rtg.DoRtgGacha");
    // The boxes were drawn, but the game stopped there. The next season must report its own 30 and
    // not 60.
    startAnew();
    play();
    EXPECT_EQ(send("mode.ResumeSuspend")["Mode.Rtg.EndMatch.RtgGacha.EpBonusCnt"].Number(), 30);
}
