// The first road: a row of stages, each with some opponents. Three challenges belong to each of them.
#include "standin/server/Mails.h"
#include "standin/server/Matches.h"
#include "standin/server/NewPlayer.h"
#include "standin/server/Purse.h"
#include "standin/server/Rivals.h"
#include "standin/server/Tables.h"
#include "standin/server/Teams.h"

namespace standin {

namespace {

using CSDEF::MATCH::RESULT, CSDEF::MATCH::TYPE;

// Stages are keyed by their id, sections by their number from 1. The result may stand for a
// section that isn't there, so start and end ask it with Exists().
Value sectionOf(const Owner& player, std::int64_t stage, std::int64_t section) {
    return player.Mode["Cm.Stages"][std::uint64_t(stage)]["Secs"][std::uint64_t(section)];
}

// Those of an opponent, with their numbers there.
void forChallenges(const content::Rows& npc, auto tell) {
    // The row handed to tell is the running cursor, so it's good only during that call.
    for (auto row = Table("MasterCmChallenge"); row.Next();)
        if (Whole(row, "challenge_group_id") == Whole(npc, "cm_challenge_group_id")) tell(row, Whole(row, "challenge_no"));
}

// Nobody meets his own club: one that is as strong stands in for it.
std::int64_t opponentFor(const Owner& player, const content::Rows& npc) {
    constexpr std::int64_t TO_STAND_IN = 100;
    const auto team = FindRow("MasterNpc", "id", Whole(npc, "cm_npc_deck_id"));
    // An opponent with id 7 whose team bears the player's emblem becomes 107, so MasterCmNpc needs
    // a row there too. The choice is made when the section opens and kept in its NpcId; a later
    // change of emblem doesn't touch it.
    return Whole(npc, "id") + (Whole(team, "npc_emblem_id") == player.User["Team.EmblemId"].Number() ? TO_STAND_IN : 0);
}

// A stage has a section for each of its opponents. They show up one after another; false: that was the last one.
bool openSection(const Owner& player, std::int64_t stageId, std::int64_t no) {
    std::int64_t counted = 0;
    for (auto npc = Table("MasterCmNpc"); npc.Next();) {
        // Rows of other stages don't reach the counter, since || stops before it. For the second
        // section, the first row of the stage makes it 1 and is skipped, the next makes it 2 and
        // is taken. The order of the table is thus the order of the opponents.
        if (Whole(npc, "cm_stage_id") != stageId || ++counted != no) continue;
        // The Value refers to the place in the player's data, so assigning to it stores the
        // section although it's const.
        const Value section = sectionOf(player, stageId, no);
        section = Data::Table{{"SecNo", no}, {"NpcId", opponentFor(player, npc)}, {"IsHome", true}, {"IsFinished", false}, {"IsComplete", false}};
        forChallenges(npc, [&](auto&, std::int64_t each) { section["Challenges"][std::uint64_t(each)] = Data::Table{{"Index", each}, {"Value", false}}; });
        return true;
    }
    return false;
}

// Writes the entry of the stage anew, with its sections and their progress. That's why
// openAllStages leaves out the stages that exist.
void openStage(const Owner& player, std::int64_t id) {
    const auto row = FindRow("MasterCmStage", "id", id);
    player.Mode["Cm.Stages"][std::uint64_t(id)] = Data::Table{
        {"StageId", id}, {"IsNew", true}, {"IsClear", false}, {"StartDt", row.Text("stage_start_dt")}, {"EndDt", row.Text("stage_end_dt")}};
    // Has to follow the assignment above, which would otherwise wipe out the section just opened.
    openSection(player, id, 1);
}

void openAllStages(Call& call) {
    for (auto stage = Table("MasterCmStage"); stage.Next();)
        if (!call.Mode["Cm.Stages"][std::uint64_t(Whole(stage, "id"))].Exists()) openStage(call, Whole(stage, "id"));
}

void start(Call& call) {
    const std::int64_t stageId = call.Params["StageId"].Number(), sectionNo = call.Params["SelectSec"].Number();
    const Value section = sectionOf(call, stageId, sectionNo);
    // It's enough that the section has been opened. One that is finished can be played again.
    if (!section.Exists()) throw Refusal();
    const auto stage = FindRow("MasterCmStage", "id", stageId), npc = FindRow("MasterCmNpc", "id", section["NpcId"].Number());
    StartMatch(call, {.Type = TYPE::CHAMP_ROAD, .Id = stageId, .Name = TextFor(call, stage.Text("stage_name")), .Rival = ComputerTeam(call, Whole(npc, "cm_npc_deck_id")),
                      .Npc = Whole(npc, "id"), .Setting = Whole(stage, "match_setting_id"), .EpReward = Whole(npc, "ep_reward_group_id"), .Campaigns = "Cm.Campaigns",
                      .Gp = DiscountedGp(call, Whole(stage, "consume_gp"), "Cm.Campaigns"), .UserExp = Whole(stage, "base_user_exp"),
                      .CardExp = Whole(stage, "base_card_exp"), .Result = "Cm"});
    // The way back to the section: end reads it as Section of the match, and the stage from the Id
    // given above.
    call.Notes["Match.Section"] = sectionNo;
}

Data::Table give(Call& call, std::int64_t rewardId, const std::string& title) {
    // The reward is handed out while the popup is being built, so each call gives it once more.
    return RewardPopup(TextFor(call, title), {{"1", GiveOrPost(call, ReadReward(FindRow("MasterReward", "id", rewardId)))}});
}

// Each brings its reward once, and who has met all of an opponent's gets another one.
void takeChallenges(Call& call, const Value& section, const Value& answer) {
    // The client reports ids from MasterCmChallenge, while the section keeps its challenges by
    // number. The rows bring the two together.
    const auto met = call.Params["ChallengeClearIds"].Numbers();
    const auto npc = FindRow("MasterCmNpc", "id", section["NpcId"].Number());
    bool isComplete = true;
    forChallenges(npc, [&](auto& row, std::int64_t no) {
        const Value challenge = section["Challenges"][std::uint64_t(no)];
        // One that was met before isn't paid again, even if the client reports it once more.
        if (!challenge["Value"].Flag() && std::ranges::find(met, std::uint64_t(Whole(row, "id"))) != met.end()) {
            challenge = Data::Table{{"Index", no}, {"Value", true}};
            answer["FirstClearChallenges"][std::uint64_t(no)] = challenge;
            GiveOrPost(call, ReadReward(FindRow("MasterReward", "id", Whole(row, "reward_id"))));
        }
        // Read after the update above, so it counts what was met in earlier matches and in this
        // one. If 1 and 2 were met before and 3 is met now, only 3 brings its reward, and the set
        // is complete.
        isComplete &= challenge["Value"].Flag();
    });
    // The flag in the section keeps the extra reward to a single time. An opponent without
    // challenges counts as complete at once.
    if (!isComplete || section["IsComplete"].Flag()) return;
    section["IsComplete"] = true;
    answer["CompleteRewardPopup"] = give(call, Whole(npc, "cm_complete_reward_id"), "チャレンジコンプリート報酬 | All challenges met");
}

// A section that is won opens the next one, and the last one the next stage.
void end(Call& call, const MatchEnd& match) {
    if (match.Result == RESULT::NONE) return;
    const std::int64_t stageId = match.Match["Reply.MatchId"].Number(), no = match.Match["Section"].Number();
    const Value stage = call.Mode["Cm.Stages"][std::uint64_t(stageId)], section = sectionOf(call, stageId, no);
    match.Answer["StageId"] = stageId;
    match.Answer["Sec"] = no;
    MeetRival(call);                                       // he waits at the entrance to the road
    // Stands before the test for a win, because challenges also count in a match that was drawn or
    // lost.
    takeChallenges(call, section, match.Answer);
    if (match.Result != RESULT::WIN) return;
    section["IsFinished"] = true;
    stage["IsNew"] = false;
    // A section that was won before has opened its successor already, or cleared the stage if it
    // was the last. Winning it again changes nothing more, and IsNextUnlock isn't told.
    if (sectionOf(call, stageId, no + 1).Exists() || stage["IsClear"].Flag()) return;
    // In a stage of three, winning the second opens the third. Winning the third asks for a
    // fourth, gets false, and so clears the stage.
    bool isOpened = openSection(call, stageId, no + 1);
    if (!isOpened) {
        stage["IsClear"] = true;
        match.Answer["ClearRewardPopup"] = give(call, Whole(FindRow("MasterCmStage", "id", stageId), "reward_id"), "ステージクリア報酬 | Stage cleared");
        // One stage may unlock several others. If none waits for it, isOpened stays false and the
        // client hears that nothing follows.
        for (auto next = Table("MasterCmStage"); next.Next();)
            if (Whole(next, "unlock_cm_stage_id") == stageId) openStage(call, Whole(next, "id")), isOpened = true;
    }
    match.Answer["IsNextUnlock"] = isOpened;
}

void begin(const Owner& player, bool) {
    OpenRoad(player);
    player.Mode["Cm.ActiveCampaignStages"] = Data::Table{{"1", Data::Table{{"StageId", 0}}}};
}

}    // namespace

// Puts stage 1 back to its first section and leaves the other stages as they are.
void OpenRoad(const Owner& player) { openStage(player, 1); }

const Beginning ROAD_BEGINNING(begin);
const Ending ROAD_ENDING(TYPE::CHAMP_ROAD, end);

const Commands ROAD{
    {"mode.rtg.StartMatch", start},
    {"debug.match.OpenCmAllStage", openAllStages},
};

}    // namespace standin
