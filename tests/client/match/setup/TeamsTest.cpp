// The teams of a match as the match AI hears of them. The figures were worked out from the tables, card by card.
#include "client/master/tables/Match.h"
#include "client/master/tables/Stage.h"
#include "client/match/MatchCorrectUtil.h"
#include "client/match/engine/DravoInterface.h"
#include "client/match/setup/ResultInfo.h"
#include "client/match/setup/Teams.h"
#include "engine/data/Json.h"
#include "tests/client/match/setup/SetupTables.h"

#include <numeric>

using namespace MatchDataManager;
using Qm::WorkData::Work;

namespace {

// At home a keeper, two who play as central defenders, and a right back; 1006 is trained beyond its highest level, and the
// server has 1010 play with other values.
constexpr char STARTED[] = R"({"Systems": {"IsMatchCorrect": true}, "Result": {"StartMatch": {"MatchSettingId": 1, "Seed": 5, "IsHome": true, "AiConfig": "{\"ai_ver\":11500}",
    "ParamCorrection": {"0": {"Value": 2}, "1": {"Value": 12}, "2": {"Value": 0}},
    "HomeTeam": {"TeamName": "Home", "FormationId": 1, "EmblemId": 1, "YellLevelBuff": 100, "CpPosIndex": 2, "UniformSide": 2, "Cards": {
        "1": {"Card": {"CardId": 1001, "Level": 1}, "User": {"ShortTeamName": "港町クラブ"}},
        "2": {"Card": {"CardId": 1006, "Level": 53, "LbCnt": 5, "KnackAddCnt": 5}, "KnackOrgEnabled": true},
        "3": {"Card": {"CardId": 1010, "Level": 20, "Corrects": {"1": {"Index": 1, "Mode": 1, "Level": 44, "LbCnt": 3, "Params": {"1": {"Value": 500},
            "2": {"Value": 500}, "3": {"Value": 500}, "4": {"Value": 500}, "5": {"Value": 500}, "6": {"Value": 500}}}}}},
        "4": {"Card": {"CardId": 1002, "Level": 30}}}},
    "AwayTeam": {"TeamName": "Away", "IsNpc": true, "FormationId": 2, "EmblemId": 2, "Cards": {"1": {"Card": {"CardId": 1023, "Level": 60, "LbCnt": 5}}}}}}})";

using Values = std::array<std::uint32_t, 7>;

// Checks how a server answer and the master tables become the teams of a match, and how its result
// is read back. SetUp imports STARTED and sets a special match; SetInfoForStartMatch then turns
// both into startInfo, which the card, club and handicap tests inspect. Other tests go straight to
// TeamOfNpc, GetCorrectEffect or GetTeamUniqueUniformNumber, some with small tables of their own.
// The base SetUp has to run first because it loads the tables, and the import has to come before
// SetInfoForStartMatch, which reads it.
struct Teams : SetupTables {
    void SetUp() override {
        SetupTables::SetUp();
        Work::Import(engine::ParseJson(STARTED));
        SetMatchType({.type = CSDEF::MATCH::TYPE::SPECIAL_MATCH, .matchId = 11});
    }
};

}    // namespace

TEST_F(Teams, CardsPlayWithTheirLevelsTeamSkillsAndCorrections) {
    ASSERT_TRUE(SetInfoForStartMatch());
    const auto& cards = startInfo.teamInfo[0].matchCardList;
    // The checks below index up to the fourth card, so a shorter list has to stop the test here.
    ASSERT_EQ(cards.size(), 4u);

    // Slot 0 stays zero; the six values sit in slots 1 to 6, under the same numbers that Params
    // uses in the JSON.
    EXPECT_EQ(cards[1].paramArr, (Values{0, 665, 933, 1000, 684, 669, 746}));
    EXPECT_EQ(cards[1].paramArrAdd, (Values{0, 7 + 24, 10 + 33, 0, 7 + 24, 0, 0}));        // bonds of home, of 1001 and of itself
    // The values from Corrects replace those that level 20 would give, but bonuses still come on
    // top: 5 + 18 = 23 in slots 1, 2 and 4.
    EXPECT_EQ(cards[2].paramArr, (Values{0, 500, 500, 500, 500, 500, 500}));
    EXPECT_EQ(cards[2].paramArrAdd, (Values{0, 5 + 18, 5 + 18, 0, 5 + 18, 0, 0}));
    // Level and lbCnt come from the correction too, 44 and 3 in place of the card's own level 20.
    EXPECT_EQ(std::tuple(cards[2].level, cards[2].lbCnt, cards[2].prevLbCnt), std::tuple(44u, 3u, 0u));
    EXPECT_EQ(cards[3].paramArr, (Values{0, 283, 376, 547, 668, 594, 469}));
    EXPECT_EQ(cards[3].paramArrAdd, (Values{0, 3 + 3, 0, 0, 0, 0, 5 + 5}));    // he is from abroad; wings of the gale lift full backs

    // Cheers make the team worth more, not its cards.
    EXPECT_EQ(startInfo.teamInfo[0].deckInfo.YellLevelValueInTotal > 0, true);
    // CpPosIndex counts from 1, so 2 means the card at index 1.
    EXPECT_TRUE(cards[1].isCaptain && !cards[0].isFK);
    // The JSON names nobody for this, and the largest 32-bit value marks that; it must not be used
    // as an index.
    EXPECT_EQ(startInfo.teamInfo[0].idxFK, 4294967295u);
    // The name is cut after three characters, not three bytes: each of these takes three bytes in
    // UTF-8.
    EXPECT_EQ(cards[0].userTeamNameShort, "港町ク");
    // The uniform follows UniformSide, not the side of the pitch: the home team wears the away one
    // here.
    EXPECT_EQ(startInfo.teamInfo[0].uniformSide, CSDEF::UNIFORM::SIDE::AWAY);
    // AiConfig is a string that holds JSON itself, so it has to be parsed a second time to get at
    // ai_ver.
    EXPECT_EQ(startInfo.AIVersion, 11500u);

    // Whatever the server says next, the match has its own copy.
    Work::Import(engine::ParseJson(R"({"Result": {}})"));
    EXPECT_EQ(PlayingTeam(SIDE::HOME).matchCardList[1].paramArr, cards[1].paramArr);
}

TEST_F(Teams, SensesCountForTheClubThatTheDeckPlaysFor) {
    const auto bonusOf = [](std::string_view club) {
        std::string started = STARTED;
        // 13 is the length of the text searched for. The search stops at the first match, which is
        // in the home team, so the away team keeps its emblem.
        Work::Import(engine::ParseJson(started.replace(started.find("\"EmblemId\": 1"), 13, club)));
        EXPECT_TRUE(SetInfoForStartMatch());
        return startInfo.teamInfo[0].deckInfo.ClubKnackValueInTotal;
    };
    // Without a ClubId the emblem decides the club. The next two lines show that a ClubId outranks
    // it, both when it brings the bonus and when it loses it.
    const auto bonus = bonusOf(R"("EmblemId": 1)");
    EXPECT_GT(bonus, 0u);
    EXPECT_EQ(bonusOf(R"("EmblemId": 2, "ClubId": 1)"), bonus);
    EXPECT_EQ(bonusOf(R"("EmblemId": 1, "ClubId": 2)"), 0u);
}

// Who chooses a league of the second road reads it, and then plays each of them.
TEST_F(Teams, OfALeagueAreWorthOnAverageWhatItsStageSays) {
    for (const auto stage : Qm::MasterData::RgStage) {
        std::vector<std::uint32_t> teams;
        for (const auto npc : Qm::MasterData::RgNpc)
            if (std::uint32_t(npc.RgStageId()) == std::uint32_t(stage.Id())) teams.push_back(TeamOfNpc(npc.NpcDeckId()).deckInfo.TotalTeamValue);
        // The table's average is compared with a tolerance of 0.5 to allow for rounding to a whole
        // number. A stage without teams would give 0 / 0, which is NaN and fails the check as
        // well.
        EXPECT_NEAR(stage.NpcAvgTeamTotal(), std::accumulate(teams.begin(), teams.end(), 0.) / double(teams.size()), 0.5) << "stage " << stage.Id();
    }
}

TEST_F(Teams, OfSpecialMatchesAreStrongerWhereItIsHarder) {
    std::map<std::uint32_t, std::uint32_t> before;         // by group
    for (const auto match : Qm::MasterData::SpMatch) {
        const std::uint32_t value = TeamOfNpc(match.NpcDeckId()).deckInfo.TotalTeamValue;
        // exchange stores the new value and hands back the one before it, so each match is
        // compared with the previous one of its group. A new group starts from 0. This relies on
        // the table listing the matches of a group from easy to hard.
        EXPECT_GT(value, std::exchange(before[match.SpMatchGroupId()], value)) << "match " << match.Id();
    }
}

TEST_F(Teams, TheHandicapHitsWhomTheServerHasDrawn) {
    ASSERT_TRUE(SetInfoForStartMatch());
    ASSERT_TRUE(startInfo.matchCorrectDataEffect);
    const auto& effect = *startInfo.matchCorrectDataEffect;
    ASSERT_EQ(effect.loseSide, SIDE::AWAY);                        // one card against four
    // With room for four or more, the count can't be the reason why just two places are hit.
    ASSERT_GE(effect.subjectPlayerCount, 4u);
    // The server has drawn 2, 12 and 0; dropping 12 leaves places 2 and 0.
    EXPECT_EQ(std::ranges::count(effect.subjectPlayers, true), 2);     // there is no place 12
    EXPECT_TRUE(effect.subjectPlayers[0] && effect.subjectPlayers[2]);
    const auto& hit = startInfo.teamInfo[1].matchCardList[0];
    EXPECT_TRUE(hit.isDebuff && !startInfo.teamInfo[0].matchCardList[0].isDebuff);
    DravoInterface::drvInitData data;
    data.Init();
    // Setup takes no arguments: it works from startInfo, which therefore has to be filled by now.
    data.Setup();
    // Home cards take the first 18 entries, so index 18 is the first away card. The handicap is
    // multiplied in as float and the fraction cut off, so the expected value has to be worked out
    // the same way.
    EXPECT_EQ(data.aCardPlayer[18].auParam[1], std::uint32_t(float(hit.paramArr[1]) * effect.effectedParams[1]));
    EXPECT_EQ(data.aCardPlayer[1].auParam, startInfo.teamInfo[0].matchCardList[1].paramArr);
}

TEST_F(Teams, HandicapsFollowTheKindsThatAreWon) {
    using namespace Qm::MatchCorrectUtil;
    using Infos = std::array<Info, 2>;
    // Three kinds are compared: total, grade and skill. The rating letter is the same for both
    // sides, so the number beside it decides the third.
    const auto rated = [](std::uint32_t total, std::uint32_t grade, std::uint16_t skill) {
        return Info{.total = total, .grade = grade, .skillRating = {CORRECT_RATING::B, skill}};
    };
    // Home wins the total, away the grade, and skill is level. One win each still yields an
    // effect, but one with no subjects and the same side in both fields.
    const auto even = GetCorrectEffect(Infos{rated(5, 1, 2), rated(1, 5, 2)});
    ASSERT_TRUE(even);
    EXPECT_EQ(std::tuple(even->winSide, even->loseSide, even->subjectPlayerCount), std::tuple(SIDE::HOME, SIDE::HOME, 0u));

    const auto close = GetCorrectEffect(Infos{rated(5, 5, 2), rated(1, 1, 3)});
    ASSERT_TRUE(close);
    EXPECT_EQ(std::tuple(close->winSide, close->loseSide, close->winCount), std::tuple(SIDE::HOME, SIDE::AWAY, 2u));
    EXPECT_EQ(std::ranges::count(close->subjectPlayers, true), close->subjectPlayerCount);
    // Knack is the one kind home loses here, 2 against 3, so it must not be marked as won by the
    // winner.
    EXPECT_FALSE(close->winSides[std::size_t(Kind::Knack)]);

    // Two wins against one make a gap of 1, which is this row. Its 30 subjects are cut to the
    // eleven places of a side.
    Qm::MasterDataContainer::Add({{"MasterMatchCorrect", MasterTables::table("id\twin_cnt\tcorrect_cnt\toffense\n1\t1\t30\t90\n")}});
    EXPECT_EQ(GetCorrectEffect(Infos{rated(5, 5, 2), rated(1, 1, 3)})->subjectPlayerCount, 11u);
    EXPECT_FALSE(GetCorrectEffect(Infos{rated(5, 5, 3), rated(1, 1, 2)}));     // no rule for a gap of three
    // This switch has to come last: the cases above need the true that STARTED brought in.
    Work::Import(engine::ParseJson(R"({"Systems": {"IsMatchCorrect": false}})"));
    EXPECT_FALSE(GetCorrectEffect(Infos{rated(5, 5, 2), rated(1, 1, 3)}));
}

TEST_F(Teams, EveryPlayerHasANumberOfHisOwn) {
    Qm::MasterDataContainer::Add({{"MasterCard", MasterTables::table("id\tcard_number\n1\t10\n2\t1\n3\t2\n")}});
    TeamInfo team;
    for (const auto [id, grade] : {std::pair(1u, 3u), {1u, 5u}, {1u, 5u}, {2u, 1u}, {3u, 1u}}) team.matchCardList.push_back({.cardId = id, .grade = grade});
    // The result is keyed by the address of each card, so the list must not grow or move until the
    // numbers have been looked up.
    const auto numbers = GetTeamUniqueUniformNumber(team);
    std::vector<std::uint32_t> all;
    for (auto& card : team.matchCardList) all.push_back(numbers.at(&card));
    // Three cards want 10. The higher grade goes first, and of the two with grade 5 the later one
    // gets it. The others take the lowest numbers that nobody wants, 3 and 4, because 1 and 2
    // belong to the last two cards.
    EXPECT_EQ(all, (std::vector{3u, 4u, 10u, 1u, 2u}));
}

TEST_F(Teams, TheResultTellsOfPlayNotOfTheShootout) {
    ASSERT_TRUE(SetInfoForStartMatch());
    DravoInterface::drvResultData result;
    // uScore includes the shootout: 5 less 2 leaves the 3 goals expected below.
    result.aTeamStats[0].uScore = 5, result.aTeamStats[0].uPKMatchScore = 2;
    for (const auto [no, points] : {std::pair(0, 10u), {1, 8u}, {2, 8u}, {3, 5u}}) result.aPlayerStats[std::size_t(no)].uExcitement = points;
    using CSDEF::MATCH::HALF, CSDEF::MATCH::RESULT;
    // Minutes are in the low byte and a further part in the next one. A nonzero second byte means
    // the minute has begun, so 12 with 30 behind it counts as the 13th. The other goal has 92 and
    // nothing behind it, and becomes 90 + 2.
    result.aScoredPlayers[0] = {.uHalf = HALF::FIRST, .uMinutes = 12 + (30 << 8), .nPlayerNo = 1};
    result.aScoredPlayers[1] = {.uHalf = HALF::SECOND_ADDITIONAL, .uMinutes = 92, .nPlayerNo = -1};
    resultInfo.SetInfo(result);
    const auto& home = resultInfo.teamResultInfo[0];
    EXPECT_EQ(home.teamStats.uScore, 3);
    std::vector<std::uint32_t> ranks;
    for (auto& player : home.playerStats) ranks.push_back(player.rankEp);
    // Equal points share a rank and use up the next one: 10, 8, 8, 5 give 1, 2, 2, 4.
    EXPECT_EQ(ranks, (std::vector{1u, 2u, 2u, 4u}));
    EXPECT_EQ(resultInfo.teamResultInfo[1].playerStats[0].rankEp, 0u);
    ASSERT_EQ(home.scoredPlayer.size(), 2u);
    EXPECT_EQ(std::tuple(home.scoredPlayer[0].time, home.scoredPlayer[1].time, home.scoredPlayer[1].timeAdd), std::tuple(13, 90, 2));

    // The second number of a Score is the shootout. It settles a level match, 4 against 3, but
    // counts for nothing when the goals differ: 0 with 5 still loses to 3 with 0.
    for (const auto& [self, rival, expected] : {std::tuple(Score{2, 4}, Score{2, 3}, RESULT::WIN), {Score{1, 0}, Score{1, 0}, RESULT::DRAW}, {Score{0, 5}, Score{3, 0}, RESULT::LOSE}}) {
        SetResult(self, rival);
        EXPECT_EQ(Current.result, expected);
    }
}
