// Special matches. Each has its times, and presents can be played once.
#include "standin/server/Matches.h"
#include "standin/server/Tables.h"
#include "standin/server/Teams.h"

namespace standin {

namespace {

using CSDEF::MATCH::RESULT, CSDEF::MATCH::TYPE;

std::int64_t number(const content::Rows& row, std::string_view name) { return std::int64_t(row.Number(name)); }

bool isOpen(const Owner& player, const Value& schedules) {
    for (auto& [key, each] : schedules.Table()) {
        const auto dateOf = [&](const char* name) { return engine::DateTime::Parse(schedules[key][name].Text()); };
        if (dateOf("StartDt") <= player.Now && player.Now <= dateOf("EndDt")) return true;
    }
    return false;
}

void start(Call& call) {
    const auto match = FindRow("MasterSpMatch", "id", call.Params["SpMatchId"].Number());
    const Value present = call.Mode["SpMatch.PresentMatches"][std::uint64_t(number(match, "id"))];
    const Value group = call.Mode["SpMatch.SkillAndGuerrillaMatchGroups"][std::uint64_t(number(match, "sp_match_group_id"))];
    if (!isOpen(call, (present.Exists() ? present : group)["Schedules"]) || present["Completed"].Flag()) throw Refusal();
    const std::string campaigns = "SpMatch.SkillAndGuerrillaMatchGroups." + match.Text("sp_match_group_id") + ".Campaigns";
    StartMatch(call, {.Type = TYPE::SPECIAL_MATCH, .Id = number(match, "id"), .Name = TextFor(call, match.Text("sp_match_name")),
                      .Rival = ComputerTeam(call, number(match, "npc_deck_id")), .EpReward = number(match, "ep_reward_group_id"),
                      .Gp = DiscountedGp(call, number(match, "consume_gp"), campaigns), .UserExp = number(match, "user_exp"),
                      .CardExp = number(match, "card_exp"), .Result = "SpMatch"});
}

void end(Call& call, const MatchEnd& match) {
    const Value present = call.Mode["SpMatch.PresentMatches"][std::uint64_t(match.Match["Reply.MatchId"].Number())];
    if (match.Result == RESULT::NONE || !present.Exists()) return;
    present["Completed"] = true;
    call.Notes["PresentDay"] = DayOf(call.Now);
}

}    // namespace

const Ending SPECIAL_MATCH_ENDING(TYPE::SPECIAL_MATCH, end);

const Commands SPECIAL_MATCHES{
    {"mode.spmatch.StartMatch", start},
};

}    // namespace standin
