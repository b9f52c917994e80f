/*
 * Sends cards, goals and completed challenges through the event hub by hand and compares what the
 * watch reports. The data have to be in place before the watch is made, and the expectations show
 * that reading the report also empties it.
 */
#include "client/match/hud/challenge/ChallengeWatch.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchData.h"
#include "tests/engine/InWorld.h"

using namespace match;
using defines::Side;
using enum CSDEF::VS::CHALLENGE_CAT;
using enum CSDEF::PLAYER::WARNING;

// Home brings "fewer than two goals against", away "at most one yellow card", which only the faster one gets.
TEST(ChallengeWatch, BothTeamsTryBothChallenges) {
    const World world;
    MatchCommon::Init();
    const auto data = MatchCommon::Common().Data = std::make_shared<data::MatchData>();
    data->ChallengeData = {{.ID = ChallengeID(1), .Category = LOST_POINT_NUM, .Norma = 1}, {.ID = ChallengeID(2), .Category = YELLOW_CARD_NUM, .Norma = 1, .IsFasterWin = true}};
    data->TeamsData[0].ChallengeData.ID = ChallengeID(1);
    data->TeamsData[1].ChallengeData.ID = ChallengeID(2);
    // The first side is the one that tries, the second the one that brought the challenge.
    const panel::ChallengeWatch watch([](Side who, Side owner, bool isCleared) {
        told += std::string(NameOf(who)) + (isCleared ? " clears " : " loses ") + std::string(NameOf(owner)) + "; ";
    });
    const auto hub = MatchEventMan::GetInstance();

    const PlayerID ours{Side::Home, 3}, theirs{Side::Away, 3};
    // One yellow card and one goal against are still within the limits of 1, and a red card isn't
    // counted as a yellow one.
    hub->InvokeJudgeFoulCard(ours, YELLOW);
    hub->InvokeJudgeFoulCard(theirs, YELLOW2);
    hub->InvokeJudgeFoulCard(ours, RED);
    hub->InvokeScoreChanged(Side::Home, 1);
    EXPECT_EQ(Told(), "");
    // Now Home has two yellow cards, which is over the limit of 1.
    hub->InvokeJudgeFoulCard(ours, YELLOW2);
    EXPECT_EQ(Told(), "Home loses Away; ");
    hub->InvokeScoreChanged(Side::Home, 2);
    EXPECT_EQ(Told(), "Away loses Home; ");
    hub->InvokeChallengeCompleted(ours, Side::Home, 1);
    EXPECT_EQ(Told(), "Home clears Home; ");
    hub->InvokeChallengeCompleted(theirs, Side::Away, 2);
    EXPECT_EQ(Told(), "Away clears Away; Home loses Away; ") << "the faster one takes it";
    hub->InvokePenaltyShootoutStarted();
    // Goals of the shootout report nothing.
    hub->InvokeScoreChanged(Side::Away, 5);
    EXPECT_EQ(Told(), "");
    MatchCommon::Quit();
}
