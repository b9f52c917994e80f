// Every kind of match finds its way: how it is started, who plays, and where it leads.
#include "client/deck/OtherDecks.h"
#include "client/master/tables/Stage.h"
#include "client/match/MatchFormationManager.h"
#include "client/match/setup/EpReward.h"
#include "client/match/setup/MatchMode.h"
#include "client/match/setup/ResultInfo.h"
#include "client/modes/camp/CPCommon.h"
#include "client/modes/ep/StrongBoxes.h"
#include "client/modes/friends/FriendBattle.h"
#include "client/modes/jewel/JDCommon.h"
#include "client/modes/road/ChampRoad.h"
#include "client/workdata/nodes/Cm.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/data/Json.h"
#include "tests/client/match/setup/SetupTables.h"

using namespace MatchDataManager;
using enum CSDEF::MATCH::TYPE;
using Action = Qm::SceneManager::Action;
using Qm::WorkData::Work;

namespace {

// What the modes' screens have chosen, and the server's side of it.
constexpr char MODES[] = R"({"Mode": {
    "Cm": {"Campaigns": {"1": {"CampaignId": 1, "StartDt": "2018-09-03 15:00:00", "EndDt": "2018-09-04 15:00:00"}}},
    "RoadToGlory": {"CurrentStage": {"StageId": 1, "SecNo": 2, "Secs": {"1": {"SecNo": 1}, "2": {"SecNo": 2, "NpcId": 12, "IsHome": false}}}},
    "Rs": {"Matches": {"2": {"Cat": 2, "ConsumeGp": 7, "EpRewardGroupId": 1}}}, "Rs2": {"Matches": {"2": {"Cat": 2, "ConsumeGp": 8, "EpRewardGroupId": 1}}},
    "Jd": {"ConsumeGp": 4, "RivalUsers": {"1": {"User": {"UserId": 9, "TeamName": "Rival", "EmblemId": 3}}}},
    "RivalMatch": {"DeckId": 1, "Enemys": {"2": {"EnemyId": 2, "StageId": 2}}},
    "Rd": {"ConsumeGps": {"0": {"Value": 3}}, "EventUser": {"RdSet": {"EntryLevel": 1, "Rival": {"User": {"UserId": 9, "TeamName": "Set rival"}}}}},
    "Tm2": {"Taikais": {"0": {"User": {"ConsumeBp": 2}}}}, "Legion": {"System": {"ConsumeBp": 1}}},
    "User": {"Decks": {"11": {"DeckId": 11, "FormationId": 1, "ClubId": 1}}}})";

// What is expected of one kind of match. The first test below walks through the rows: type and id
// make the match current, cost and rival are compared once its teams are set, the command is what
// reaches the server, and the scenes are asked for last.
struct Way {
    CSDEF::MATCH::TYPE type;
    std::uint32_t id;
    std::string command;                           // empty: the mode's screens start it
    std::string rival;                             // its team's name; "-" if no teams are shown before the match
    // Prices that MODES sets come back here, such as 7 and 8 for the two rising stadiums and 4 for
    // the duel; the 6 of CAMP comes from CPCommon::Match in SetUp.
    std::uint32_t cost;
    // In this order: back from the formation, after giving up, after the end of the match, and
    // after the experience screen.
    std::string formation, retired, end, exp;      // scenes
    Action endAction = Action::Ahead;
};

// The ids have to fit the data: 2 for a rising stadium picks match "2" in MODES, and 2 for the
// rival match picks enemy "2". A friend's room has a team but no name for it yet, hence the empty
// rival.
const Way WAYS[]{
    {CHAMP_ROAD, 1, "mode.rtg.StartMatch", "風ヶ丘ウイングス", 3, "MatchBefore", "CRHome", "MatchGetExp", "CRHome"},
    {SPECIAL_MATCH, 21, "mode.spmatch.StartMatch", "荒磯ブレイカー", 3, "MatchBefore", "SPMatch", "MatchGetExp", "SPMatch"},
    {TUTORIAL, 0, "", "風ヶ丘ウイングス", 0, "MainHome", "TutorialMain", "TutorialMain", "EPRewardLottery"},
    {FRIEND, 0, "", "", 1, "FBMatchBefore", "FBHome", "FBMatchResult", "FBMatchResult"},
    {PLAY22, 0, "", "-", 1, "MainHome", "TBnxTop", "TBnxRewardReceive", "EPRewardLottery"},
    {VS_MODE, 0, "", "対戦相手", 2, "MatchBefore", "VsModeTop", "MatchGetExp", "VsModeResult"},
    {JEWEL_DUEL, 0, "mode.jd.StartMatch", "Rival", 4, "MatchBefore", "MainHome", "MatchGetExp", "JDMatchResult"},
    {ZIRIZUZ, 0, "", "Set rival", 3, "RDMatchBefore", "RDTop", "RDMatchResult", "RDTop"},
    {RISING_STADIUM, 2, "mode.rs.StartMatch", "対戦相手", 7, "MatchBefore", "RisingStadiumTop", "MatchGetExp", "RisingStadiumResult"},
    {CAMP, 0, "mode.camp.StartMatch", "風ヶ丘ウイングス", 6, "MatchBefore", "CPTop", "MatchGetExp", "CPMatchResult"},
    {JOURNEY_THE_WOLRD, 102, "mode.jw.StartMatch", "風ヶ丘ウイングス", 5, "MatchBefore", "JourneyTheWorldTop", "MatchGetExp", "JourneyTheWorldResult"},
    {LEAGUE, 0, "", "-", 0, "LeagueMain", "LeagueMain", "LeagueMain", "EPRewardLottery", Action::Follow},
    {TOURNAMENT2, 0, "", "対戦相手", 2, "MatchBefore", "TM2Top", "MatchGetExp", "TM2MatchResult"},
    {RIVAL_MATCH, 2, "mode.rival_match.StartMatch", "雪上フォクス", 5, "RivalMatchTop", "RivalMatchTop", "MatchGetExp", "RivalMatchTop"},
    {RISING_STADIUM2, 2, "mode.rs2.StartMatch", "対戦相手", 8, "MatchBefore", "RisingStadium2Top", "MatchGetExp", "RisingStadium2Result"},
    {LEGION, 0, "", "-", 1, "MainHome", "LegionTop", "LegionRewardReceive", "EPRewardLottery"},
    {ROAD_TO_GLORY, 0, "mode.rtg2.StartMatch", "月成ルナーレ", 5, "MatchBefore", "CR2Home", "MatchGetExp", "CR2AfterSeason"},
    {PRAVEL, 0, "", "-", 0, "PravelMain", "PravelMain", "PravelMain", "EPRewardLottery", Action::Follow}};

struct MatchModes : SetupTables {
    // The command of the latest request that named one. A test clears it before it starts a match.
    std::string sent;

    // The base has to come first, since the modes' data is imported on top of what it sets up. The
    // screens' choices are globals, so they are set anew for each test, and what an earlier match
    // reported is dropped.
    void SetUp() override {
        SetupTables::SetUp();
        Work::Import(engine::ParseJson(MODES));
        CRDataManager::SelectStageId = 1, CRDataManager::SelectSec = 1, CRDataManager::SelectNpcId = 11;
        CPCommon::Match = {.NpcId = 2, .ConsumeGp = 6};
        JDCommon::MatchRivalUserId = 9;
        FBDataManager::IsFollowMatch = false;
        reported = {};
        server.Intercept([this](const standin::HttpRequest& request) -> std::optional<standin::HttpReply> {
            // Answers each request with success and empty work. Starting a match then leaves Work
            // as the test has filled it, and only the command's name is kept. A request without
            // that parameter leaves sent alone.
            const auto command = request.query.find("_cmd_chk");
            if (command != request.query.end()) sent = command->second;
            return standin::HttpReply{.body = R"({"resultCode": 200, "errorCode": "", "result": {"work": {}}})"};
        });
    }
};

// The server's answer to the end of a match. Whatever is sent after it changes nothing.
void report(const char* answer) {
    Work::Import(engine::ParseJson(answer));
    // Has to stand between the two imports: an answer without a Result removes the one before it,
    // and only what was kept here remains.
    KeepReported();
    Work::Import(engine::ParseJson("{}"));
}

// start is taken by value and so lives in the routine, which outlasts this call.
Routine send(decltype(MatchMode::start) start) { [[maybe_unused]] const auto reply = co_await start(1, CSDEF::UNIFORM::SIDE::HOME); }
// Writes through a plain pointer, so the caller's flag has to live until the routine has ended.
Routine begin(bool* hasBegun) { *hasBegun = co_await StartMatch(1, CSDEF::UNIFORM::SIDE::HOME); }

}    // namespace

TEST_F(MatchModes, EachHasItsCommandItsTeamsAndItsNextScenes) {
    for (const Way& way : WAYS) {
        SCOPED_TRACE(NameOf(way.type));
        // Comes before the teams are set, because they and the price depend on the current match.
        SetMatchType({.type = way.type, .matchId = way.id, .consumeBp = 2});
        SetInfoForMatchBefore();
        EXPECT_EQ(startInfo.costValue, way.cost);
        // Rows with "-" must have no cards at all, and the others must have some, even where the
        // name is empty.
        EXPECT_EQ(way.rival == "-", startInfo.Team(startInfo.Left()).matchCardList.empty());
        if (way.rival != "-") EXPECT_EQ(startInfo.Team(startInfo.Right()).teamName, way.rival);

        sent.clear();
        // Empty for the modes whose own screens start the match. Then nothing is sent, and sent
        // stays as empty as the row's command.
        if (const auto start = ModeOf(way.type).start) {
            const Running running = api->Start(send(start));
            // The limit keeps a start that doesn't end from hanging the test.
            for (int frame = 0; frame < 10000 && running; ++frame) Frames(1);
        }
        EXPECT_EQ(sent, way.command);

        EXPECT_EQ(GetBackSceneFromFormation(way.type), way.formation);
        EXPECT_EQ(GetNextSceneFromRetired().Name, way.retired);
        EXPECT_EQ(GetNextSceneFromEndMatch().Name, way.end);
        EXPECT_EQ(GetNextSceneFromEndMatch().Action, way.endAction);
        EXPECT_EQ(GetNextSceneFromMatchGetExp().Name, way.exp);
    }
}

TEST_F(MatchModes, EachKindHasItsRow) {
    // Goes through the members of the enum itself, so a newly added kind fails here until it has a
    // row of its own.
    for (const auto& [name, value] : engine::MembersOf<CSDEF::MATCH::TYPE>()) {
        const auto type = CSDEF::MATCH::TYPE(value);
        if (type != TOURNAMENT_ASSET) EXPECT_EQ(ModeOf(type).type, type) << name;
    }
}

TEST_F(MatchModes, PointsLeadToTheirDrawBeforeAllElse) {
    SetMatchType({.type = CHAMP_ROAD});
    // A lost match with no points reported yet, so the way leads straight to the game over scene.
    Current.result = CSDEF::MATCH::RESULT::LOSE;
    EXPECT_EQ(GetNextSceneFromMatchGetExp().Name, "CRGameOver");
    report(R"({"Result": {"Mode": {"Cm": {"EndMatch": {"EpReward": {"Ep": 9000}, "ClearRewardPopup": {"Index": 1},
        "TFormationExpReward": {"FormationIds": {"0": {"Value": 3}, "1": {"Value": 0}, "2": {"Value": 3}, "3": {"Value": 5}}}}}}}})");
    // The match is still lost, but the reported 9000 points now put the draw in front. The scene
    // that would have come next is asked for separately.
    EXPECT_EQ(GetNextSceneFromMatchGetExp().Name, "EPRewardLottery");
    EXPECT_EQ(GetNextSceneFromEPReward().Name, "CRAfterSeason");
    // The answer lists 3, 0, 3 and 5: the 0 is left out and the second 3 isn't repeated.
    EXPECT_EQ(GetTFormationIdsForExp(), (std::vector{3u, 5u}));
}

TEST_F(MatchModes, PointsOpenBoxesOfTheirKind) {
    using CSDEF::REWARD::BOX, CSDEF::REWARD::CATE;
    SetMatchType({.type = CHAMP_ROAD});
    report(R"({"Result": {"Mode": {"Cm": {"EndMatch": {"EpReward": {"Ep": 9000, "EpRewardId": 1, "EpRewardDetails": {
        "1": {"RewardProbId": 6, "Reward": {"RewardCat1": 1, "RewardValue": 10}},
        "2": {"RewardProbId": 0, "Reward": {"RewardCat1": 7, "RewardCat2": 1, "RewardValue": 1}, "Card": {"CardId": 1003, "IsKira": true}}}}}}}}})");
    // The draw's screen has a match type of its own, set apart from the current match.
    EPRewardLottery::SwitchData.matchType = CHAMP_ROAD;
    const auto result = StrongBoxes::ReadResult();
    // Won points, the most that can be reached, and the number of steps on the way. The fourth
    // step is a gold box at 12000, which 9000 points don't reach.
    EXPECT_EQ(std::tuple(result.winEp, result.maxEp, result.normas.size()), std::tuple(9000u, 16000u, 5u));
    EXPECT_EQ(std::pair(result.normas[3].box, result.normas[3].ep), std::pair(BOX::GOLD, 12000u));
    ASSERT_EQ(result.rewards.size(), 2u);
    // The first reward came with a RewardProbId of 6, the second with 0; only the first is
    // highlighted.
    EXPECT_TRUE(result.rewards[0].reward.IsHighlight && !result.rewards[1].reward.IsHighlight);
    // For a card, Cat2 holds the card's id: the answer says 1 there, but the 1003 of the Card
    // beside it is what comes out.
    EXPECT_EQ(std::tuple(result.rewards[1].reward.Cat1, result.rewards[1].reward.Cat2, result.rewards[1].card.IsKira()), std::tuple(CATE::CARD, 1003u, true));

    const auto possible = StrongBoxes::PossibleRewards();
    ASSERT_EQ(possible.size(), 6u);
    EXPECT_EQ(std::pair(possible[0].Cat1, possible[5].Cat1), std::pair(CATE::GACHA_TICKET, CATE::MONEY));

    // Added under a key of its own with dates from 2000 to 2090, so it runs whatever day the
    // test's clock shows. The steps grow from five to six.
    Work::Import(engine::ParseJson(R"({"Mode": {"Cm": {"Campaigns": {"2": {"CampaignId": 5, "StartDt": "2000-01-01 03:00:00", "EndDt": "2090-01-01 03:00:00"}}}}})"));
    EXPECT_EQ(StrongBoxes::NormasOf(GetEpRewardId()).size(), 6u) << "a campaign runs";
    EXPECT_EQ(std::ranges::count(StrongBoxes::PossibleRewards(), CATE::CARD_LOTTERY, &EventCommon::RewardData::Cat1), 2);
    // A mode without such points has neither rewards nor steps, and both lists come back empty.
    SetMatchType({.type = VS_MODE});
    EXPECT_TRUE(StrongBoxes::PossibleRewards().empty() && StrongBoxes::NormasOf(GetEpRewardId()).empty());
}

TEST_F(MatchModes, SomeBoxesTellTheirKindOnlyWhenTheyOpen) {
    using CSDEF::REWARD::BOX;
    // Five entries, three of them empty. These still count as rewards, so the list keeps its
    // length and each reward stays beside its step.
    report(R"({"Result": {"Mode": {"RivalMatch": {"EndMatch": {"EpReward": {"Ep": 3500, "EpRewardId": 542, "EpRewardDetails": {
        "1": {"RewardBoxType": 1, "Reward": {"RewardCat1": 2, "RewardValue": 500, "IsMail": true}}, "2": {}, "3": {}, "4": {}, "5": {"RewardBoxType": 4}}}}}}}})");
    EPRewardLottery::SwitchData.matchType = RIVAL_MATCH;
    const auto result = StrongBoxes::ReadResult();
    ASSERT_EQ(result.rewards.size(), 5u);
    EXPECT_TRUE(result.rewards[0].reward.IsMail);
    // The step itself says UNKNOWN; only the reward's realBox tells that the fifth is a rainbow
    // box.
    EXPECT_EQ(std::tuple(result.rewards[0].realBox, result.normas[4].box, result.rewards[4].realBox), std::tuple(BOX::COPPER, BOX::UNKNOWN, BOX::RAINBOW));
}

TEST_F(MatchModes, ACampaignThatEndsMeanwhileChangesThePrice) {
    SetMatchType({.type = CHAMP_ROAD, .matchId = 1});
    SetInfoForMatchBefore();
    // Nothing has changed yet: the answer is false and the price stays at 3.
    EXPECT_FALSE(RenewCost());
    EXPECT_EQ(startInfo.costValue, 3u);
    // Only the end is sent, and the start stays as it was. Both now fall on the same moment, so
    // the campaign is over and the price goes from 3 to 5.
    Work::Import(engine::ParseJson(R"({"Mode": {"Cm": {"Campaigns": {"1": {"EndDt": "2018-09-03 15:00:00"}}}}})"));
    EXPECT_TRUE(RenewCost());
    EXPECT_EQ(startInfo.costValue, 5u);
}

// Only the device on which a match began knows what was chosen there.
TEST_F(MatchModes, AMatchThatGoesOnElsewhereHasTheChallengesOfItsOpponent) {
    // The opponent here is 13, while SetUp has chosen 11 on this device. The challenges have to
    // follow the answer.
    Work::Import(engine::ParseJson(R"({"Result": {"StartMatch": {"MatchType": 1, "MatchId": 1, "NpcId": 13}}})"));
    SetMatchType({.type = CHAMP_ROAD, .matchId = 1, .isResume = true});
    const auto challenges = CurrentMode().challenges();
    ASSERT_EQ(challenges.size(), 3u);
    // A challenge is looked up by its id to find its group; group 3 belongs to opponent 13.
    EXPECT_EQ(Qm::MasterData::CmChallenge[challenges[0]].ChallengeGroupId(), 3u);
}

TEST_F(MatchModes, ARoomShowsWhoIsInItNow) {
    SetMatchType({.type = FRIEND});
    // The player is host, so the guest is the team on the right, and its away kit lands in
    // kits[1].
    const auto guest = [](const char* result) {
        Work::Import(engine::ParseJson(result));
        SetInfoForMatchBefore();
        const TeamInfo& team = startInfo.Team(startInfo.Right());
        return std::tuple(team.badgeId, team.countryId, team.kits[1].uniformId);
    };
    EXPECT_EQ(guest(R"({"Result": {"StartMatch": {"IsHome": true, "AwayTeam": {"BadgeId": 3, "CountryId": 7, "AwayUniform": {"UniformId": 5}}}}})"), std::tuple(3u, 7u, 5u));
    // An answer without a Result takes the old one away. The values have to go back to 0 instead
    // of staying from the call before.
    EXPECT_EQ(guest("{}"), std::tuple(0u, 0u, 0u)) << "he has left";
}

TEST_F(MatchModes, DecksOfLeaguesAndSetsAreLookedAtBeforeAMatchHasTeams) {
    // Each source gets a club and a formation of its own, so a wrong source shows in the numbers.
    Work::Import(engine::ParseJson(R"({"Mode": {"Rd": {"EventUser": {"RivalMatchTeam1": {"ClubId": 23, "FormationId": 3}}}}, "Result": {"Mode": {
        "League": {"GetLeagueDeck": {"Deck": {"ClubId": 21, "FormationId": 1}}}, "Pravel": {"GetPravelDeck": {"Deck": {"ClubId": 22, "FormationId": 2}}}}}})"));
    LeagueDataManager::OtherUserDeckWork = Work::Result().Mode().League().GetLeagueDeck();
    PravelDataManager::MatchUserDeckWork = Work::Result().Mode().Pravel().GetPravelDeck();
    // Index 1 is the away side, the one asked for below. Club and emblem differ on purpose: a
    // friend's match takes club 24, VS_MODE the emblem's 25.
    startInfo.teamInfo[1] = {.clubId = 24, .emblemId = 25, .formationId = 4};
    for (const auto& [type, club, formation] : {std::tuple(LEAGUE, 21u, 1u), {PRAVEL, 22u, 2u}, {ZIRIZUZ, 23u, 3u}, {FRIEND, 24u, 4u}, {VS_MODE, 25u, 4u}}) {
        MatchFormationManager::SetInfo(type, SIDE::AWAY, false);
        EXPECT_EQ(std::pair(MatchFormationManager::GetNowSelectedClubId(), MatchFormationManager::GetNowSelectedFormationId()), std::pair(club, formation)) << NameOf(type);
    }
    MatchFormationManager::Init();
    // Both are globals that hold on to parts of Work, so they are emptied for the tests that
    // follow.
    LeagueDataManager::OtherUserDeckWork = {}, PravelDataManager::MatchUserDeckWork = {};
}

TEST_F(MatchModes, ThoseOfEventsBeginOnTheDaysOfTheirMatches) {
    // Makes ROAD_TO_GLORY go by its event; without it the event's days don't matter.
    CR2DataManager::EventFlag = true;
    // The key for the last day differs between the modes, even in its capitals, and has to be
    // written just as each mode reads it.
    for (auto [type, node, end] : {std::tuple{JEWEL_DUEL, "Jd", "EventMatchEndDT"}, {RISING_STADIUM, "Rs", "EventMatchEndDt"}, {RISING_STADIUM2, "Rs2", "EventMatchEndDt"},
                                   {CAMP, "Camp", "EventEndDt"}, {JOURNEY_THE_WOLRD, "Jw", "EventMatchEndDt"}, {ROAD_TO_GLORY, "VictoryRoad", "EventMatchEndDt"}}) {
        SCOPED_TRACE(NameOf(type));
        const auto isOpenUntil = [&](const char* day) {
            const engine::Data::Table event{{node, engine::Data::Table{{"EventStartDt", "2018-09-01 03:00:00"}, {end, day}}}};
            // The road keeps its event one level deeper, under RoadToGlory.
            Work::Import(engine::Data::Table{{"Mode", type == ROAD_TO_GLORY ? engine::Data::Table{{"RoadToGlory", event}} : event}});
            return ModeOf(type).isOpen();
        };
        // The test's clock lies between the two ends tried here, and the start stays the same, so
        // the end alone decides.
        EXPECT_TRUE(isOpenUntil("2018-09-04 03:00:00"));
        EXPECT_FALSE(isOpenUntil("2018-09-03 03:00:00"));
    }
    CR2DataManager::EventFlag = false;
    // The last import left an event that is over, so only the cleared flag can make this true.
    EXPECT_TRUE(ModeOf(ROAD_TO_GLORY).isOpen()) << "the regular road is always there";
}

TEST_F(MatchModes, WhatIsNoMatchChangesNothing) {
    SetMatchType({.type = VS_MODE, .matchId = 4});
    // Neither value is a kind of match, so both calls have to leave type and id as they were.
    for (const auto type : {NONE, CSDEF::MATCH::TYPE(13)}) SetMatchType({.type = type});
    EXPECT_EQ(std::pair(Current.type, Current.matchId), std::pair(VS_MODE, 4u));

    Clear();
    // Starts as true, so the false below must have been written by the routine.
    bool hasBegun = true;
    // The routine ends within the call, without a frame or a request to wait for, so what Start
    // returns is already false.
    EXPECT_FALSE(api->Start(begin(&hasBegun)));
    EXPECT_FALSE(hasBegun);
    EXPECT_TRUE(Logged.find("match cannot start") != std::string::npos);
}
