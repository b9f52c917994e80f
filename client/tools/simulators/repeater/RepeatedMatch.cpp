/*
 * Turns two users' teams into a match that playback can run. AskForTeam fetches one team and hands
 * out a copy of its own, PrepareMatch builds both sides and the engine's setup from two such
 * copies, and ConfigOf makes the setup into a playback config. PrepareMatch works through the
 * shared startInfo, so its steps depend on their order: teams first, then the server's values,
 * then the totals, then the senses, which need both totals. The result carries its own teams and
 * setup.
 */
#include "client/tools/simulators/repeater/RepeatedMatch.h"

#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/Match.h"
#include "client/match/setup/Teams.h"
#include "client/net/Net.h"
#include "client/tools/PlainMatch.h"
#include "client/tools/debug/DebugCommands.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"

namespace match_repeater {

using namespace MatchDataManager;
using Qm::WorkData::Work;
using Qm::WorkData::WorkNode;
using Qm::WorkData::WorkTree;
using Qm::WorkData::Result::StartMatch::StartMatchWork;

namespace {

constexpr std::uint32_t AI_VERSION = 10700;

// The cards play with their own values, whatever decks and practised formations make of them.
Data::Table plainTeam(const MatchTeamWork& work) {
    // Takes one member out of a nested table. Outer and inner table are both changed as copies and
    // the inner one is put back, so the team that was passed in stays as it was. A table without
    // that name comes back unchanged.
    const auto without = [](const Data::Table& table, const char* name, const char* member) {
        Data::Table changed = table;
        if (const Data* found = table.Find(name)) {
            Data::Table inner = found->As<Data::Table>();
            inner.Erase({member});
            changed[name] = inner;
        }
        return changed;
    };
    Data::Table team = without(work.Dic(), "Formation", "TFormation"), cards;
    for (const auto place : work.Cards().GetKeys()) cards[std::to_string(place)] = without(work.Cards()[place].Dic(), "Card", "Corrects");
    team["Cards"] = cards;
    return team;
}

// Some servers tell what the cards are worth.
void takeParams(TeamInfo& team, const MatchTeamWork& work) {
    // The list counts places from 0 but the work from 1: matchCardList[0] takes its values from
    // Cards()[1]. Kind 0 is left alone, and a card without params keeps what it has.
    for (std::size_t place = 0; place < team.matchCardList.size(); ++place) {
        const auto params = work.Cards()[place + 1].Params();
        auto& own = team.matchCardList[place].paramArr;
        for (std::size_t kind = 1; params.Exists() && kind < own.size(); ++kind) own[kind] = params[kind].Value();
    }
}

// Senses that ask for a weaker or a stronger opponent look at the cards alone.
std::uint32_t totalOf(const TeamInfo& team) {
    // Kind 0 counts here, though takeParams skips it, and the added values count as well.
    std::uint32_t total = 0;
    for (auto& card : team.matchCardList)
        for (std::size_t kind = 0; kind < card.paramArr.size(); ++kind) total += card.paramArr[kind] + card.paramArrAdd[kind];
    return total;
}

void setRules(DravoInterface::drvInitData& setup) {
    setup.aiVersion.anIndependentVer = {3, 4, 4, 2, 3, 2, 3, 2, 1, 1, 1, 1, 1, 1};
    // Taken from the array itself, so that the number and the versions above can't drift apart.
    setup.aiVersion.nIndependentVerNum = std::int32_t(setup.aiVersion.anIndependentVer.size());
    setup.match.auMemberChangeHPRate = {180, 130, 100, 90, 80, 70, 60, 50, 40, 30, 5};
    setup.match.auMemberChangePlanRate = {5, 10, 20, 30, 40, 50, 60, 70, 85, 100};
    setup.match.auPKMatchCorrectRate = {100, 100, 100, 150, 250, 350, 500, 600, 700, 800, 1000};
    setup.match.bTutorial = false;
    for (auto& player : setup.aCardPlayer) {
        // A place without a card has id 0: there is no season to look up for it, and its levels
        // stay as they are.
        if (!player.uCardID) continue;
        player.uSeason = Qm::MasterData::Card[player.uCardID].CardSeasonId();
        player.uEPLevel = 0, player.uEPLevelRate = 100;
    }
}

}    // namespace

Answer<std::optional<MatchTeamWork>> AskForTeam(std::int32_t userId, CSDEF::UNIFORM::SIDE uniformSide) {
    constexpr std::int32_t DECK = 1;
    const Qm::Net::CommandResult reply = co_await Qm::Net::Request(
        Qm::Net::DebugDrxs2::Match::GetHomeTeamInfo{.DeckId = DECK, .UniformSide = std::int32_t(uniformSide), .UserId = userId});
    // The team is read from the shared work data, where the reply has been put, and not from the
    // reply itself. The deep copy keeps it apart from whatever is written there later, such as the
    // next user's team.
    const MatchTeamWork team = Work::Result().StartMatch().HomeTeam();
    if (reply.HasError || !team.Exists()) co_return std::nullopt;
    co_return DeepCopy(team);
}

std::vector<Pairing> CreateSetHomeAndAway(const std::vector<std::int32_t>& users) {
    std::vector<Pairing> pairings;
    // Users 1, 2 and 3 give 1-2, 1-3, 2-1, 2-3, 3-1, 3-2: n users make n * (n - 1) matches. With
    // fewer than two users there is none.
    for (const auto home : users) for (const auto away : users) if (home != away) pairings.push_back({home, away});
    return pairings;
}

RepeatedMatch PrepareMatch(const MatchTeamWork& home, const MatchTeamWork& away, std::int32_t matchSettingId, std::uint32_t seed) {
    const auto tree = std::make_shared<WorkTree>(Data::Table{{"HomeTeam", plainTeam(home)}, {"AwayTeam", plainTeam(away)}, {"IsHome", true}});
    const OtherMatch other({}, {.isHome = true, .startMatchWork = StartMatchWork{WorkNode(tree)}, .seed = seed, .AIVersion = AI_VERSION});
    // With 0 or less, the setting that startInfo already has stays.
    if (matchSettingId > 0) startInfo.matchSetting = std::uint32_t(matchSettingId);
    startInfo.teamInfo = {PlayingTeam(SIDE::HOME), PlayingTeam(SIDE::AWAY)};
    takeParams(startInfo.teamInfo[0], home);
    takeParams(startInfo.teamInfo[1], away);
    // Both totals must be there before the first SetSenses, as each side is given its own total
    // and then its opponent's. They come after takeParams, so that the server's values count.
    const auto homeTotal = totalOf(startInfo.teamInfo[0]), awayTotal = totalOf(startInfo.teamInfo[1]);
    SetSenses(startInfo.teamInfo[0], home, SIDE::HOME, homeTotal, awayTotal);
    SetSenses(startInfo.teamInfo[1], away, SIDE::AWAY, awayTotal, homeTotal);
    RepeatedMatch match{.teams = startInfo.teamInfo, .setup = DravoInterface::drvInitData::GetDummyData()};
    match.setup.Setup();
    // Last, so that these rates stand whatever Setup has written, and because it goes by the card
    // ids in the setup.
    setRules(match.setup);
    return match;
}

Answer<std::shared_ptr<match::MatchConfig>> ConfigOf(RepeatedMatch match) {
    const auto config = co_await tools::MatchConfigOf(std::make_shared<DravoInterface::drvInitData>(match.setup));
    // Null is passed on, and must be tested before the config is written to.
    if (!config) co_return nullptr;
    config->AIVersion = AI_VERSION;
    for (std::size_t side = 0; side < match.teams.size(); ++side) config->MatchData->TeamsData[side].TeamName = match.teams[side].teamName;
    co_return config;
}

}    // namespace match_repeater
