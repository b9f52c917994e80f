// Matches: their beginnings, as far as no other file of a mode has them, what is asked while they are played, and their ends.
#include "client/workdata/enums/Card.h"
#include "engine/data/Random.h"
#include "standin/server/CardGrowth.h"
#include "standin/server/Deeds.h"
#include "standin/server/GameServer.h"
#include "standin/server/Mails.h"
#include "standin/server/Matches.h"
#include "standin/server/NewPlayer.h"
#include "standin/server/Tables.h"

namespace standin {

namespace {

using CSDEF::MATCH::TYPE;

std::int64_t number(const content::Rows& row, std::string_view name) { return std::int64_t(row.Number(name)); }

// ---- The first road ------------------------------------------------------------------------------------------------

Value sectionOf(const Owner& player, std::int64_t stage, std::int64_t section) {
    return player.Mode["Cm.Stages"][std::uint64_t(stage)]["Secs"][std::uint64_t(section)];
}

// A stage has a section for each of its opponents. They show up one after another; false: that was the last one.
bool openSection(const Owner& player, std::int64_t stageId, std::int64_t no) {
    std::int64_t counted = 0;
    for (auto npc = Table("MasterCmNpc"); npc.Next();) {
        if (number(npc, "cm_stage_id") != stageId || ++counted != no) continue;
        sectionOf(player, stageId, no) = Data::Table{{"SecNo", no}, {"NpcId", number(npc, "id")}, {"IsHome", true}, {"IsFinished", false}};
        return true;
    }
    return false;
}

void openStage(const Owner& player, std::int64_t id) {
    const auto row = FindRow("MasterCmStage", "id", id);
    player.Mode["Cm.Stages"][std::uint64_t(id)] = Data::Table{
        {"StageId", id}, {"IsNew", true}, {"IsClear", false}, {"StartDt", row.Text("stage_start_dt")}, {"EndDt", row.Text("stage_end_dt")}};
    openSection(player, id, 1);
}

void openAllStages(Call& call) {
    for (auto stage = Table("MasterCmStage"); stage.Next();)
        if (!call.Mode["Cm.Stages"][std::uint64_t(number(stage, "id"))].Exists()) openStage(call, number(stage, "id"));
}

void startOnRoad(Call& call) {
    const std::int64_t stageId = call.Params["StageId"].Number(), sectionNo = call.Params["SelectSec"].Number();
    const Value section = sectionOf(call, stageId, sectionNo);
    if (!section.Exists()) throw Refusal();
    const auto stage = FindRow("MasterCmStage", "id", stageId), npc = FindRow("MasterCmNpc", "id", section["NpcId"].Number());
    StartMatch(call, {.Type = TYPE::CHAMP_ROAD, .Id = stageId, .Name = TextFor(call, stage.Text("stage_name")), .Npc = number(npc, "cm_npc_deck_id"),
                      .Setting = number(stage, "match_setting_id"), .EpReward = number(npc, "ep_reward_group_id"),
                      .Gp = DiscountedGp(call, number(stage, "consume_gp"), "Cm.Campaigns"), .UserExp = number(stage, "base_user_exp"),
                      .CardExp = number(stage, "base_card_exp"), .Result = "Cm"});
    call.Notes["Match.Section"] = sectionNo;
}

// A section that is won opens the next one, and the last one the next stage.
void moveOn(Call& call, const Value& match) {
    const std::int64_t stageId = match["Reply.MatchId"].Number(), no = match["Section"].Number();
    sectionOf(call, stageId, no)["IsFinished"] = true;
    const Value stage = call.Mode["Cm.Stages"][std::uint64_t(stageId)];
    stage["IsNew"] = false;
    if (sectionOf(call, stageId, no + 1).Exists() || stage["IsClear"].Flag() || openSection(call, stageId, no + 1)) return;
    stage["IsClear"] = true;
    for (auto next = Table("MasterCmStage"); next.Next();)
        if (number(next, "id") == stageId + 1) openStage(call, stageId + 1);
}

// ---- Special matches -----------------------------------------------------------------------------------------------

bool isOpen(const Owner& player, const Value& schedules) {
    for (auto& [key, each] : schedules.Table()) {
        const auto dateOf = [&](const char* name) { return engine::DateTime::Parse(schedules[key][name].Text()); };
        if (dateOf("StartDt") <= player.Now && player.Now <= dateOf("EndDt")) return true;
    }
    return false;
}

// Each has its times, and presents are won once.
void startSpecial(Call& call) {
    const auto match = FindRow("MasterSpMatch", "id", call.Params["SpMatchId"].Number());
    const Value present = call.Mode["SpMatch.PresentMatches"][std::uint64_t(number(match, "id"))];
    const Value group = call.Mode["SpMatch.SkillAndGuerrillaMatchGroups"][std::uint64_t(number(match, "sp_match_group_id"))];
    if (!isOpen(call, (present.Exists() ? present : group)["Schedules"]) || present["Completed"].Flag()) throw Refusal();
    const std::string campaigns = "SpMatch.SkillAndGuerrillaMatchGroups." + match.Text("sp_match_group_id") + ".Campaigns";
    StartMatch(call, {.Type = TYPE::SPECIAL_MATCH, .Id = number(match, "id"), .Name = TextFor(call, match.Text("sp_match_name")),
                      .Npc = number(match, "npc_deck_id"), .EpReward = number(match, "ep_reward_group_id"),
                      .Gp = DiscountedGp(call, number(match, "consume_gp"), campaigns), .UserExp = number(match, "user_exp"),
                      .CardExp = number(match, "card_exp"), .Result = "SpMatch"});
}

// ---- In the match --------------------------------------------------------------------------------------------------

// The other player comes after a while. Without him the match begins when the wait is over, and for this one alone. Its second half
// waits for nobody.
void syncMatchStartPolling(Call& call) {
    constexpr int WAITING = 30, TOGETHER = 2;
    const Value answer = call.Result["Match.SyncMatchStartPolling"], sync = call.Notes["Sync"];
    answer["PollingIntervalSec"] = 1;
    answer["WaitingSec"] = WAITING;
    const std::int64_t step = call.Params["StepNo"].Number();
    if (step == 1) sync = Data::Table{{"Since", call.Now.Ticks}};
    if (call.Params["IsForcedFailing"].Flag()) sync["IsAlone"] = true;
    if (step > 1 && sync["Step"].Number() != step) sync["Step"] = step, sync["StartDt"].Remove();

    const std::int64_t waited = (call.Now.Ticks - sync["Since"].Number()) / engine::DateTime::SECOND;
    const int partner = call.Server.Given().PartnerComes;
    if (waited >= WAITING && partner >= WAITING) sync["IsAlone"] = true;
    if (step > 1 && !sync["StartDt"].Exists() && waited >= std::min(partner, WAITING)) sync["StartDt"] = call.Now.AddSeconds(TOGETHER).ToText();
    answer["IsDelaying"] = sync["IsAlone"].Flag();
    if (sync["StartDt"].Exists()) answer["MatchStartDt"] = sync["StartDt"].Text();
}

// ---- Its end -------------------------------------------------------------------------------------------------------

void teach(Call& call, const Value& match, const Value& result, bool isWon) {
    const std::int64_t part = isWon ? 1 : 2;
    GiveUserExp(call, match["UserExp"].Number() / part);
    const Value deck = call.User["Decks"][std::uint64_t(match["Reply.DeckId"].Number())];
    Data::Table taught;
    for (int place = 1; place <= 18; ++place) {
        const auto id = std::uint64_t(match["Reply.HomeTeam.Cards"][std::uint64_t(place)]["Card.UserCardId"].Number());
        if (!call.User["Cards"][id].Exists()) continue;                // sold since
        AddExp(CardOf(call, id), match["CardExp"].Number() / part);
        taught[std::to_string(taught.size())] = Data::Table{{"UserCardId", std::int64_t(id)}};
    }
    result["ExpReward.UserCardIds"] = taught;

    // A tactical formation learns by being played.
    constexpr int PRACTICE = 60, POINT = 100;
    const auto formationId = std::uint64_t(deck["FormationId"].Number());
    const Value formation = call.User["Formations"][formationId]["TFormation"];
    if (!formation.Exists()) return;
    const std::int64_t before = formation["Exp"].Number();
    formation["Exp"] = before + PRACTICE;
    formation["BonusPt"] += (before + PRACTICE) / POINT - before / POINT;
    result["TFormationExpReward.FormationIds"] = Data::Table{{"0", Data::Table{{"Index", 0}, {"Value", std::int64_t(formationId)}}}};
}

// What a box holds: each column of the table has its own chances.
content::Rows drawPrize(std::int64_t group, std::int64_t column, engine::Random& random) {
    const std::string chance = "reward_prob_" + std::to_string(column);
    const auto weightOf = [&](const content::Rows& row) { return number(row, "reward_prob_group_id") == group ? number(row, chance) : 0; };
    std::int64_t all = 0;
    for (auto row = Table("MasterRewardProb"); row.Next();) all += weightOf(row);
    std::int64_t left = random.Next(0, int(all));
    auto row = Table("MasterRewardProb");
    while (row.Next() && (left -= weightOf(row)) >= 0) {}
    return row;
}

// Each goal that the points reach opens a box. What was in it waits in the present box.
void openBoxes(Call& call, const Value& match, const Value& result) {
    const std::int64_t points = call.Params["SelfEp"].Number(), id = match["Reply.EpRewardId"].Number();
    if (!id) return;
    const auto goals = FindRow("MasterEpReward", "id", id);
    engine::Random random(std::uint32_t(match["Reply.Seed"].Number()));
    Data::Table opened;
    for (int i = 1; i <= 10; ++i) {
        const auto at = [&](const std::string& name) { return number(goals, name); };
        const std::string no = std::to_string(i);
        if (!at("ep_reward_box_cat_" + no + "_id") || points < at("norma_ep_" + no)) continue;
        const auto prize = drawPrize(at("reward_prob_group_id"), at("reward_prob_col_" + no), random);
        const Reward reward = ReadReward(prize);
        Post(call, reward, std::to_string(at("norma_ep_" + no)) + "EPを達成したごほうび");
        const int index = int(opened.size()) + 1;
        opened[std::to_string(index)] = Data::Table{{"Index", index}, {"Reward", WriteReward(reward)}, {"RewardProbId", number(prize, "id")}};
    }
    result["EpReward"] = Data::Table{{"Ep", points}, {"EpRewardId", id}, {"EpRewardDetails", opened}};
}

void endMatch(Call& call) {
    constexpr std::int64_t SCORE_MARK = 0x5AA5;
    const Value match = call.Notes["Match"];
    if (!match.Exists()) throw Refusal();
    if (!call.Params["Retired"].Flag()) {
        const auto score = [&](const char* name) { return call.Params[name].Number(); };
        const std::int64_t self = score("SelfScore"), rival = score("RivalScore"), shootout = score("SelfPkScore");
        if (score("SelfCipherScore") != ((self + shootout) ^ SCORE_MARK)) throw Refusal();
        const bool isWon = std::pair(self, shootout) > std::pair(rival, score("RivalPkScore"));
        const Value result = call.Result["Mode"][match["Result"].Text()]["EndMatch"];
        teach(call, match, result, isWon);
        openBoxes(call, match, result);
        if (match["Reply.MatchType"].Number() == int(TYPE::CHAMP_ROAD)) {
            result["StageId"] = match["Reply.MatchId"].Number();
            if (isWon) moveOn(call, match);
        }
        const Value present = call.Mode["SpMatch.PresentMatches"][std::uint64_t(match["Reply.MatchId"].Number())];
        if (match["Reply.MatchType"].Number() == int(TYPE::SPECIAL_MATCH) && present.Exists()) {
            present["Completed"] = true;
            call.Notes["PresentDay"] = DayOf(call.Now);
        }
        Count(call, Deed::MATCH);
        if (isWon) Count(call, Deed::WIN);
        if (self) Count(call, Deed::GOAL, self);
        for (auto [record, now] : {std::pair{"MostGoals", self}, {"MostEp", score("SelfEp")}})
            call.Notes["Records"][record] = std::max(call.Notes["Records"][record].Number(), now);
    }
    match.Remove();
}

void begin(const Owner& player, bool) {
    openStage(player, 1);
    player.Mode["Cm.ActiveCampaignStages"] = Data::Table{{"1", Data::Table{{"StageId", 0}}}};
}

}    // namespace

const Beginning MATCH_BEGINNING(begin);

const Commands MATCH{
    {"mode.rtg.StartMatch", startOnRoad},
    {"mode.spmatch.StartMatch", startSpecial},
    {"match.SyncMatchStartPolling", syncMatchStartPolling},
    {"match.EndMatch", endMatch},
    {"debug.match.OpenCmAllStage", openAllStages},
};

}    // namespace standin
