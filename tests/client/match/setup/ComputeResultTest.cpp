// The way from the server's answer to a result, without anything to see.
#include "client/match/ComputeMatch.h"
#include "client/match/setup/ComputeResult.h"
#include "client/net/commands/Mode.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Supporter.h"
#include "tests/client/match/Motions.h"
#include "tests/client/match/setup/SetupTables.h"

using namespace MatchDataManager;
using Qm::WorkData::Work;
using CSDEF::MATCH::TYPE;

namespace {

// Starts matches against followed users and computes their results straight from the server's
// answer. One test compares them with the way a shown match takes, through startInfo and the
// simulation's init data; the other changes the match type within one answer and expects the same
// points. The animation database is shared by both ways, since the length of actions enters into
// the simulation.
struct ComputedResults : SetupTables {
    std::shared_ptr<match::ai::MatchAIAnimationDB> motions = Motions::Open("qm/ma/mama")->Load<match::ai::MatchAIAnimationDB>("AnimDB");

    // Both teams of a match against somebody whom the player supports.
    StartMatchWork told(std::uint64_t rival) {
        EXPECT_FALSE(Send(Qm::Net::Mode::Fm::StartMatch{.DeckId = 1, .UniformSide = CSDEF::UNIFORM::SIDE::HOME, .FollowUserId = std::uint32_t(rival)}).HasError);
        return Work::Result().StartMatch();
    }
};

}    // namespace

TEST_F(ComputedResults, AreThoseOfTheMatchAndLeaveTheCurrentOneAlone) {
    std::set<std::pair<int, int>> scores;
    for (const auto followed : Work::Mode().Supporter().SupportUserIds()) {
        const auto reply = told(followed.Value());
        // Another kind of match is made current first, so that any change ComputeResult made to it
        // would show in the checks below.
        SetMatchType({.type = TYPE::SPECIAL_MATCH, .matchId = 11});
        const auto result = ComputeResult(reply, *motions);
        ASSERT_TRUE(result);
        EXPECT_EQ(std::pair(Current.type, Current.matchId), std::pair(TYPE::SPECIAL_MATCH, 11u));
        EXPECT_FALSE(startInfo.startMatchWork);

        SetMatchType({.type = TYPE::FRIEND});              // as it would be shown
        // Fills startInfo from the answer that told has left in Work, which is why told has to
        // come first.
        ASSERT_TRUE(SetInfoForStartMatch());
        DravoInterface::drvInitData setup;
        setup.Setup();
        // Needs the init data to be set up already, and has to be done before the match is
        // computed.
        match::ai::SetActionTimes(setup, motions.get());
        const auto shown = match::ComputeMatch(setup, startInfo.AIVersion, nullptr);
        ASSERT_TRUE(shown);
        for (const auto side : {SIDE::HOME, SIDE::AWAY}) {
            const auto& team = result->Team(side);
            // Here the team is chosen by a flag that is true for the away side.
            EXPECT_EQ(team.teamStats.uScore, shown->result.GetTeamStats(side == SIDE::AWAY).uScore);
            EXPECT_EQ(team.scoredPlayer.size(), team.teamStats.uScore);
            for (auto& scorer : team.scoredPlayer) EXPECT_GT(scorer.time, 0);
        }
        scores.emplace(result->Team(SIDE::HOME).teamStats.uScore, result->Team(SIDE::AWAY).teamStats.uScore);
    }
    // Had the opponent no influence, both ways could agree on one and the same score each time.
    // Two different scores rule that out.
    EXPECT_GE(scores.size(), 2u);
}

// Nothing is known of their modes but the answer.
TEST_F(ComputedResults, OfAllModesThatShowSuchMatches) {
    const Data::Table reply = told((*Work::Mode().Supporter().SupportUserIds().begin()).Value()).Dic();
    const auto pointsAs = [&](TYPE type) {
        // Merged replaces the type alone; teams and everything else in the answer stay the same.
        Work::Import(Data::Table{{"Result", Data::Table{{"StartMatch", standin::Merged(reply, {{"MatchType", int(type)}})}}}});
        const auto result = ComputeResult(Work::Result().StartMatch(), *motions);
        // A failed computation counts as 0, so the check that expected is above 0 also shows that
        // there was a result.
        return result ? result->Team(SIDE::HOME).teamStats.uExcitement : 0;
    };
    const auto expected = pointsAs(TYPE::FRIEND);
    EXPECT_GT(expected, 0u);
    // Drops what the friend match has logged, so a message about master data below belongs to one
    // of the listed modes.
    Logged.clear();
    for (const auto type : {TYPE::LEAGUE, TYPE::PRAVEL, TYPE::ZIRIZUZ, TYPE::TOURNAMENT2, TYPE::CHAMP_ROAD, TYPE::ROAD_TO_GLORY, TYPE::RIVAL_MATCH})
        EXPECT_EQ(pointsAs(type), expected) << NameOf(type);
    EXPECT_EQ(Logged.find("MasterData."), Logged.npos) << Logged;
}
