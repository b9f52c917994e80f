// The first road: a row of stages, each with some opponents.
#include "standin/server/Matches.h"
#include "standin/server/NewPlayer.h"
#include "standin/server/Tables.h"
#include "standin/server/Teams.h"

namespace standin {

namespace {

using CSDEF::MATCH::RESULT, CSDEF::MATCH::TYPE;

std::int64_t number(const content::Rows& row, std::string_view name) { return std::int64_t(row.Number(name)); }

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

void start(Call& call) {
    const std::int64_t stageId = call.Params["StageId"].Number(), sectionNo = call.Params["SelectSec"].Number();
    const Value section = sectionOf(call, stageId, sectionNo);
    if (!section.Exists()) throw Refusal();
    const auto stage = FindRow("MasterCmStage", "id", stageId), npc = FindRow("MasterCmNpc", "id", section["NpcId"].Number());
    StartMatch(call, {.Type = TYPE::CHAMP_ROAD, .Id = stageId, .Name = TextFor(call, stage.Text("stage_name")), .Rival = ComputerTeam(call, number(npc, "cm_npc_deck_id")),
                      .Setting = number(stage, "match_setting_id"), .EpReward = number(npc, "ep_reward_group_id"),
                      .Gp = DiscountedGp(call, number(stage, "consume_gp"), "Cm.Campaigns"), .UserExp = number(stage, "base_user_exp"),
                      .CardExp = number(stage, "base_card_exp"), .Result = "Cm"});
    call.Notes["Match.Section"] = sectionNo;
}

// A section that is won opens the next one, and the last one the next stage.
void end(Call& call, const MatchEnd& match) {
    if (match.Result == RESULT::NONE) return;
    const std::int64_t stageId = match.Match["Reply.MatchId"].Number(), no = match.Match["Section"].Number();
    match.Answer["StageId"] = stageId;
    if (match.Result != RESULT::WIN) return;
    sectionOf(call, stageId, no)["IsFinished"] = true;
    const Value stage = call.Mode["Cm.Stages"][std::uint64_t(stageId)];
    stage["IsNew"] = false;
    if (sectionOf(call, stageId, no + 1).Exists() || stage["IsClear"].Flag() || openSection(call, stageId, no + 1)) return;
    stage["IsClear"] = true;
    for (auto next = Table("MasterCmStage"); next.Next();)
        if (number(next, "id") == stageId + 1) openStage(call, stageId + 1);
}

void begin(const Owner& player, bool) {
    openStage(player, 1);
    player.Mode["Cm.ActiveCampaignStages"] = Data::Table{{"1", Data::Table{{"StageId", 0}}}};
}

}    // namespace

const Beginning ROAD_BEGINNING(begin);
const Ending ROAD_ENDING(TYPE::CHAMP_ROAD, end);

const Commands ROAD{
    {"mode.rtg.StartMatch", start},
    {"debug.match.OpenCmAllStage", openAllStages},
};

}    // namespace standin
