// Rivals show up after matches of both roads. Each asks for five challenges, which bring points of the event, and stays until he is
// beaten or given up.
#include "standin/server/Rivals.h"

#include "client/workdata/enums/Card.h"
#include "client/workdata/enums/Deck.h"
#include "client/workdata/enums/Reward.h"
#include "client/workdata/enums/RivalMatch.h"
#include "standin/server/Decks.h"
#include "standin/server/Drawn.h"
#include "standin/server/EventPoints.h"
#include "standin/server/GameServer.h"
#include "standin/server/Matches.h"
#include "standin/server/Tables.h"
#include "standin/server/Teams.h"

namespace standin {

namespace {

using CSDEF::MATCH::RESULT, CSDEF::MATCH::TYPE, CSDEF::REWARD::BOX;

constexpr std::int64_t FOR_POINTS = 54001, BOXES = 54002;              // groups of MasterReward and MasterRewardProb, which has a column for each kind
constexpr std::int64_t OF_TYPES = 3000;                                // groups of MasterCardFilter: this, and the number of a card's type
constexpr std::int64_t MATCHES = 3, BONUS = 5, CHALLENGES = 5;         // until one comes; one of so many brings more
constexpr auto DECK = std::uint64_t(CSDEF::DECK::ID::EVENT_1);

// ---- The event -----------------------------------------------------------------------------------------------------

// What the player finds there at his first visit, and each day another type of special cards.
Value open(const Call& call) {
    const Value event = call.Mode["RivalMatch"];
    if (PhaseOf(call, "rival_match") == Phase::NONE) throw Refusal();
    if (!event["RmId"].Exists()) {
        call.Notes["Rivals.Beaten"].Remove();              // the first one is weak again
        event["RmId"] = call.Server.Events.Of("rival_match", call.Now).Number;
        event["DeckId"] = DECK;
        event["PointRewardGroupId"] = FOR_POINTS;
        for (int box = int(BOX::COPPER); box <= int(BOX::RAINBOW); ++box)
            event["RewardBoxs"][std::uint64_t(box)] = Data::Table{{"Index", box}, {"RewardProbGroupId", BOXES}, {"RewardProbCol", box}};
    }
    event["ChallengeTodayType"] = OF_TYPES + 1 + DayOf(call.Now) % int(CSDEF::CARD::TYPE::BALANCE);
    event["IsEntered"] = HasGap(call, DECK);                    // the client warns of them then
    return event;
}

void getEventData(Call& call) { open(call); }

// ---- A rival -------------------------------------------------------------------------------------------------------

// The more have been beaten, the stronger is the next one.
std::int64_t stageFor(std::int64_t beaten, bool isBonus) {
    std::int64_t found = 0;
    for (auto stage = Table("MasterRivalMatchStage"); stage.Next() && beaten >= 0;) {
        if ((Whole(stage, "is_bonus") != 0) != isBonus) continue;
        found = Whole(stage, "id");
        --beaten;
    }
    return found;
}

// One for each number, of those that have it. What asks for a type of cards asks for that of the day.
Data::Table drawChallenges(std::int64_t today, std::uint64_t subject) {
    Data::Table challenges;
    for (std::int64_t no = 1; no <= CHALLENGES; ++no) {
        std::vector<Data::Table> fitting;
        for (auto row = Table("MasterRivalMatchChallenge"); row.Next();) {
            const bool asksForType = Whole(row, "norma_value_1") > OF_TYPES;
            if (Whole(row, "challenge_no") == no && (!asksForType || Whole(row, "norma_value_1") == today))
                fitting.push_back({{"Index", no}, {"ChallengeId", Whole(row, "id")}, {"Mode", int(engine::ToEnum<CSDEF::RIVAL_MATCH::MODE>(row.Text("mode")).value_or(CSDEF::RIVAL_MATCH::MODE::NONE))}});
        }
        if (!fitting.empty()) challenges[std::to_string(no)] = fitting[Drawn(subject, std::uint64_t(no), fitting.size())];
    }
    return challenges;
}

// Who waits by that number.
Value enemyOf(const Call& call) {
    const Value enemy = call.Mode["RivalMatch.Enemys"][std::uint64_t(call.Params["EnemyId"].Number())];
    if (PhaseOf(call, "rival_match") != Phase::MATCH || !enemy.Exists()) throw Refusal();
    return enemy;
}

void startMatch(Call& call) {
    const Value event = open(call), enemy = enemyOf(call);
    if (call.Params["DeckId"].Number() != event["DeckId"].Number()) throw Refusal();
    const auto stage = FindRow("MasterRivalMatchStage", "id", enemy["StageId"].Number());
    StartMatch(call, {.Type = TYPE::RIVAL_MATCH, .Id = enemy["EnemyId"].Number(), .Name = TextFor(call, "ライバルマッチ | Rival match"),
                      .Rival = ComputerTeam(call, Whole(stage, "npc_id")), .Setting = Whole(stage, "match_setting_id"),
                      .EpReward = Whole(stage, "ep_reward_group_id"), .Gp = Whole(stage, "consume_gp"), .UserExp = Whole(stage, "base_user_exp"),
                      .CardExp = Whole(stage, "base_card_exp"), .Result = "RivalMatch"});
    call.Notes["Match.RmId"] = event["RmId"].Number();
}

void retire(Call& call) {
    enemyOf(call);
    call.Mode["RivalMatch.Enemys"].Remove();
}

void end(Call& call, const MatchEnd& match) {
    const Value event = call.Mode["RivalMatch"], enemy = event["Enemys"][std::uint64_t(match.Match["Reply.MatchId"].Number())], all = event["Point"];
    if (match.Result == RESULT::NONE || match.Match["RmId"].Number() != event["RmId"].Number() || !enemy.Exists()) return;    // another event has begun since
    const auto met = call.Params["ChallengeClearIds"].Numbers();
    const std::int64_t before = all.Number();
    Data::Table told = enemy["Challenges"].Table();
    for (auto& [no, ignored] : enemy["Challenges"].Table()) {
        const std::int64_t id = enemy["Challenges"][no]["ChallengeId"].Number();
        const bool isClear = std::ranges::find(met, std::uint64_t(id)) != met.end();
        Value{told[no]}["IsClear"] = isClear;
        if (isClear) all += Whole(FindRow("MasterRivalMatchChallenge", "id", id), "point");
    }
    match.Answer["Challenges"] = told;
    match.Answer["TotalPointRewardPopups"] = PopupForPoints(call, FOR_POINTS, before, all.Number());
    if (match.Result != RESULT::WIN) return;
    call.Notes["Rivals.Beaten"] += 1;
    event["Enemys"].Remove();
}

}    // namespace

std::int64_t MeetRival(const Call& call) {
    if (PhaseOf(call, "rival_match") != Phase::MATCH) return 0;
    const Value event = open(call), matches = call.Notes["Rivals.Matches"], last = call.Notes["Rivals.Last"];
    matches += 1;
    if (event["Enemys"].Exists() || matches.Number() % MATCHES) return 0;
    last += 1;
    const std::int64_t id = last.Number();
    event["Enemys"][std::uint64_t(id)] = Data::Table{
        {"EnemyId", id}, {"StageId", stageFor(call.Notes["Rivals.Beaten"].Number(), id % BONUS == 0)},
        {"Challenges", drawChallenges(event["ChallengeTodayType"].Number(), std::uint64_t(call.User["UserId"].Number() + id))}};
    return id;
}

const Ending RIVALS_ENDING(TYPE::RIVAL_MATCH, end);

const Commands RIVALS{
    {"mode.rival_match.GetEventData", getEventData},
    {"mode.rival_match.StartMatch", startMatch},
    {"mode.rival_match.Retire", retire},
};

}    // namespace standin
