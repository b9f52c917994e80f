// What the screens around a match ask of it.
#include "client/match/setup/MatchQueries.h"
#include "client/modes/friends/FriendBattle.h"
#include "client/modes/road/ChampRoad.h"
#include "client/workdata/nodes/User.h"
#include "engine/data/Json.h"
#include "engine/text/Format.h"
#include "tests/client/match/setup/SetupTables.h"

using namespace MatchDataManager;
using enum CSDEF::MATCH::TYPE;
using Gap = CSDEF::TM2::MATCH_POWER_GAP;
using Qm::WorkData::Work;

namespace {

// Asks the match queries about strength gap, deciding and first matches, entry cost and waiting
// time. Each test sets the match type with SetMatchType, puts the remaining state where the query
// looks for it (Work::Import, startInfo or a static of the mode) and then compares the answers.
// That state is global, so rows of one test build on what earlier rows left behind. SetupTables
// has loaded the tables and signed in before a test body runs, and it clears the match data
// afterwards.
struct MatchQueries : SetupTables {
    // One player in each line and one on the bench, each worth as much.
    static TeamInfo team(std::uint32_t value) {
        using enum CSDEF::CARD::ROLE;
        TeamInfo team;
        // The worth is split over base and bonus so that both have to be counted: team(100) gives
        // each card 99 in paramArr and 1 in paramArrAdd, together 100. The value must be at least
        // 1, since it is unsigned and 0 would wrap.
        for (const auto role : {GK, CB, DMF, CF, NONE}) team.matchCardList.push_back({.posRole = role, .paramArr = {0, value - 1}, .paramArrAdd = {0, 0, 1}});
        return team;
    }
};

}    // namespace

TEST_F(MatchQueries, TheTournamentTellsHowStrongTheOpponentIs) {
    std::string weights, thresholds;
    // Equal weights keep the ratio of two teams the same as the ratio of their card values.
    for (int i = 0; i < 4; ++i) weights += Format(R"({0}"{1}": {{"Value": 100}})", i ? "," : "", i);
    for (const auto [gap, value] : {std::pair(1, 100), {2, 200}, {3, 300}, {4, 350}, {5, 450}})
        thresholds += Format(R"({0}"{1}": {{"Value": {2}}})", gap > 1 ? "," : "", gap, value);
    Work::Import(engine::ParseJson(R"({"Mode": {"Tm2": {"Taikais": {"2": {"TmId": 2, "MatchGapBonusCList": {)" + weights + R"(}, "MatchGapBonusThresholdList": {)" +
                                   thresholds + "}}}}}}"));
    SetMatchType({.type = TOURNAMENT2});
    // As a percentage of the rival, our strength is 100, 50, about 333 and 500 in these rows. The
    // last lies beyond the highest threshold, 450, and so has no gap.
    for (const auto [own, rival, gap] : {std::tuple(100u, 100u, Gap::HARD), {100u, 200u, Gap::VERY_HARD}, {100u, 30u, Gap::VERY_EASY}, {100u, 20u, Gap::NONE}}) {
        // We play away, so our own team has to be the second entry.
        startInfo = {.isHome = false, .teamInfo = {team(rival), team(own)}};
        EXPECT_EQ(GetGap(), gap) << rival;
    }
    startInfo.teamInfo[1].matchCardList.pop_back();                // no reserves
    EXPECT_EQ(GetGap(), Gap::NONE);
    // A team without cards has no strength to compare and must also end in NONE.
    startInfo.teamInfo[1] = TeamInfo();
    EXPECT_EQ(GetGap(), Gap::NONE);
}

TEST_F(MatchQueries, AMatchDecidesIfAWinEndsTheRace) {
    SetMatchType({.type = ROAD_TO_GLORY});
    // With three points for a win, the player goes from 10 to 13 while section 5 is still to come.
    // A rival on 7 can draw level by winning twice, one on 4 gets no further than 10, and one on
    // 11 can still pass.
    for (const auto [rival, isDeciding] : {std::pair(7, false), {4, true}, {11, false}}) {
        Work::Import(engine::ParseJson(Format(R"({{"Mode": {{"RoadToGlory": {{"CurrentStage": {{"StageId": 1, "SecNo": 4, "Secs": {{"1": {{"SecNo": 1}}, "2": {{"SecNo": 2}},
            "3": {{"SecNo": 3}}, "4": {{"SecNo": 4}}, "5": {{"SecNo": 5}}}}, "Teams": {{"1": {{"IsPlayer": true, "Rank": 1, "WinPt": 10}}, "2": {{"Rank": 2, "WinPt": {0}}}}}}}}}}}}})", rival)));
        EXPECT_EQ(IsDecidingMatch(), isDeciding) << rival;
        EXPECT_EQ(GetBgmTypePlayBack() == Qm::SoundManager::BGM_TYPE::MatchVictory, isDeciding);
    }
    EXPECT_FALSE(IsFirstMatch());
}

TEST_F(MatchQueries, TheFirstRoadTakesNoNoticeOfTheSeasonOnTheSecondOne) {
    // The race has a single section, so its match is the first and the last at once.
    Work::Import(engine::ParseJson(R"({"Mode": {"RoadToGlory": {"CurrentStage": {"StageId": 1, "SecNo": 1, "Secs": {"1": {"SecNo": 1}},
        "Teams": {"1": {"IsPlayer": true, "Rank": 1, "WinPt": 1}, "2": {"Rank": 2}}}}}})"));
    SetMatchType({.type = ROAD_TO_GLORY});
    EXPECT_TRUE(IsFirstMatch() && IsDecidingMatch());
    SetMatchType({.type = CHAMP_ROAD});
    // The imported stage still says section 1; on this road the answer has to come from SelectSec
    // instead.
    CRDataManager::SelectSec = 2;
    EXPECT_FALSE(IsFirstMatch() || IsDecidingMatch());
    CRDataManager::SelectSec = 1;
    EXPECT_TRUE(IsFirstMatch());
}

TEST_F(MatchQueries, OnlyWhoEverHasSoMuchStaminaMayEnter) {
    using enum Constants::Menu::Match::CostType;
    const auto max = Work::User().GpMax();
    // A GP cost equal to the maximum is let in and one more is refused. None is refused even at a
    // cost of 0, and that refusal is what writes the log line checked below.
    for (const auto [type, value, may] : {std::tuple(BP, 9999u, true), {GP, max, true}, {GP, max + 1, false}, {None, 0u, false}}) {
        startInfo.costType = type, startInfo.costValue = value;
        EXPECT_EQ(IsEnterMatch(), may);
    }
    EXPECT_TRUE(Logged.find("costType is not set in IsEntryMatch:") != std::string::npos);
}

TEST_F(MatchQueries, OnlyAFriendInTheSameRoomIsWaitedForInSight) {
    // For a friend match a count of 2 halves the wait from 30 to 15 seconds, while VS_MODE keeps
    // 30 at the same count. Resuming drops the wait to 0 but leaves the display on; a replay id
    // also drops it to 0.
    struct { CSDEF::MATCH::TYPE type; bool follows; int count; std::uint64_t replay; bool isResume, isShown; float seconds; } const cases[]{
        {FRIEND, false, 1, 0, false, true, 30}, {FRIEND, false, 2, 0, false, true, 15}, {FRIEND, true, 1, 0, false, false, 30},
        {FRIEND, false, 1, 0, true, true, 0},   {VS_MODE, false, 2, 0, false, false, 30}, {TOURNAMENT2, false, 1, 0, false, false, 30},
        {TOURNAMENT2, false, 1, 7, false, false, 0}, {CHAMP_ROAD, false, 1, 0, false, false, 0}};
    for (auto& [type, follows, count, replay, isResume, isShown, seconds] : cases) {
        SetMatchType({.type = type, .replayId = replay, .isResume = isResume});
        FBDataManager::IsFollowMatch = follows;
        EXPECT_EQ(std::pair(IsDispTimeOut(), GetTimeWait(count)), std::pair(isShown, seconds)) << NameOf(type) << count;
    }
    // TearDown doesn't touch this static, so it is put back here for the tests that follow.
    FBDataManager::IsFollowMatch = false;
}
