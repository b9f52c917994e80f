#include "standin/server/Matches.h"

#include "client/workdata/enums/Option.h"
#include "client/workdata/enums/Uniform.h"
#include "engine/data/Json.h"
#include "engine/data/Random.h"
#include "standin/server/GameServer.h"
#include "standin/server/Purse.h"
#include "standin/server/Tables.h"

#include <cmath>
#include <map>

namespace standin {

namespace {

constexpr int PLACES = 18, STARTERS = 11, AI_VERSION = 11500;

auto& endings() { static std::map<CSDEF::MATCH::TYPE, void (*)(Call&, const MatchEnd&)> all; return all; }

// Whose cards they are, and that every sense may count.
Data::Table entry(int place, const Data& card, const Data::Table& owner) {
    return {{"PosIndex", place}, {"Card", card}, {"User", owner}, {"KnackOrgEnabled", true}, {"Knack1Enabled", true}, {"Knack2Enabled", true},
            {"Knack3Enabled", true}};
}

Data::Table ownTeam(Call& call) {
    const Value team = call.User["Team"], deck = call.User["Decks"][std::uint64_t(call.Params["DeckId"].Number())];
    const auto formation = std::uint64_t(deck["FormationId"].Number());
    Data::Table result{{"TeamName", call.User["UserName"].Text()}, {"UniformSide", call.Params["UniformSide"].Number()},
                       {"Formation", call.User["Formations"][formation].Table()}, {"SupporterNum", 0}};
    for (auto name : {"HomeUniform", "AwayUniform"}) result[name] = team[name].Table();
    for (auto name : {"EmblemId", "CountryId", "BadgeId"}) result[name] = team[name].Number();
    for (auto name : {"DeckId", "DeckCat", "ClubId", "FormationId", "ChPlanBtl", "ChPlanAgg", "CpPosIndex", "FkPosIndex", "CkPosIndex", "PkPosIndex"})
        result[name] = deck[name].Number();
    const Data::Table owner{{"UserId", call.User["UserId"].Number()}, {"TeamName", team["TeamName"].Text()}, {"ShortTeamName", team["ShortTeamName"].Text()}};
    Data::Table cards;
    for (int place = 1; place <= PLACES; ++place) {
        const Value card = call.User["Cards"][std::uint64_t(deck["Pos" + std::to_string(place) + "UserCardId"].Number())];
        if (!card.Exists()) throw Refusal();
        cards[std::to_string(place)] = entry(place, card.Table(), owner);
    }
    result["Cards"] = cards;
    return result;
}

Data::Table computerTeam(const Owner& player, std::int64_t id) {
    const auto npc = FindRow("MasterNpc", "id", id);
    const std::string name = TextFor(player, npc.Text("npc_team_name"));
    const auto number = [&](std::string_view column) { return std::int64_t(npc.Number(column)); };
    Data::Table cards;
    for (int place = 1; place <= PLACES; ++place)
        cards[std::to_string(place)] = entry(place, engine::ParseJson(npc.Text("pos" + std::to_string(place) + "_npc_card_params_js")), {{"TeamName", name}, {"ShortTeamName", name}});
    return {{"TeamName", name}, {"IsNpc", true}, {"HomeUniform", engine::ParseJson(npc.Text("npc_uniform_js"))},
            {"AwayUniform", engine::ParseJson(npc.Text("npc_uniform2_js"))}, {"UniformSide", int(CSDEF::UNIFORM::SIDE::HOME)},
            {"EmblemId", number("npc_emblem_id")}, {"FormationId", number("formation_id")}, {"ChPlanBtl", number("ch_plan_btl")},
            {"ChPlanAgg", number("ch_plan_agg")}, {"CpPosIndex", number("cp_pos")}, {"FkPosIndex", number("fk_pos")}, {"CkPosIndex", number("ck_pos")},
            {"PkPosIndex", number("pk_pos")}, {"Cards", cards}};
}

// All who start, in the order in which a handicap would hit them.
Data::Table drawnPlayers(std::uint32_t seed) {
    std::array<int, STARTERS> places;
    for (int i = 0; i < STARTERS; ++i) places[std::size_t(i)] = i;
    engine::Random random(seed);
    std::ranges::shuffle(places, random);
    Data::Table drawn;
    for (int i = 0; i < STARTERS; ++i) drawn[std::to_string(i)] = Data::Table{{"Index", i}, {"Value", places[std::size_t(i)]}};
    return drawn;
}

}    // namespace

void StartMatch(Call& call, const MatchPlan& plan) {
    const auto& given = call.Server.Given();
    call.Notes["Matches"] += 1;
    const auto seed = given.Seed.value_or(std::uint32_t(call.User["UserId"].Number() * 7919 + call.Notes["Matches"].Number() * 104'729));
    const Data::Table own = ownTeam(call);
    PayGp(call, plan.Gp);
    PayBp(call, plan.Bp);
    const auto epReward = plan.EpReward ? std::int64_t(FindRow("MasterEpReward", "ep_reward_group_id", plan.EpReward).Number("id")) : 0;
    const Data::Table reply{
        {"MatchType", int(plan.Type)}, {"MatchId", plan.Id}, {"MatchName", plan.Name}, {"MatchSettingId", given.MatchSetting.value_or(int(plan.Setting))},
        {"IsHome", true}, {"Seed", std::int64_t(seed)}, {"EpRewardId", epReward}, {"NpcId", plan.Npc}, {"DeckId", call.Params["DeckId"].Number()},
        {"AiConfig", "{\"ai_ver\":" + std::to_string(AI_VERSION) + "}"}, {"ParamCorrection", drawnPlayers(seed)}, {"HomeTeam", own},
        {"AwayTeam", computerTeam(call, plan.Npc)}};
    call.Notes["Match"] = Data::Table{{"Reply", reply}, {"UserExp", plan.UserExp}, {"CardExp", plan.CardExp}, {"Result", plan.Result}};
    call.Result["StartMatch"] = reply;
}

Ending::Ending(CSDEF::MATCH::TYPE type, void (*end)(Call&, const MatchEnd&)) {
    if (!endings().emplace(type, end).second) throw std::logic_error("there are two endings of " + std::string(engine::NameOf(type)));
}

void EndMatch(Call& call, const MatchEnd& match) {
    const auto own = endings().find(CSDEF::MATCH::TYPE(match.Match["Reply.MatchType"].Number()));
    if (own != endings().end()) own->second(call, match);
}

std::int64_t DiscountedGp(const Owner& player, std::int64_t gp, std::string_view campaigns) {
    constexpr int STAMINA = 3;
    const Value list = player.Mode[campaigns];
    for (auto& [key, each] : list.Table()) {
        const auto dateOf = [&](const char* name) { return engine::DateTime::Parse(list[key][name].Text()); };
        if (player.Now < dateOf("StartDt") || dateOf("EndDt") <= player.Now) continue;
        const auto campaign = FindRow("MasterCampaign", "id", list[key]["CampaignId"].Number());
        if (int(campaign.Number("campaign_cat")) == STAMINA) return std::int64_t(std::ceil(double(gp) * campaign.Number("value1") / 100));
    }
    return gp;
}

std::string TextFor(const Owner& player, const std::string& cell) {
    const bool isEnglish = player.User["Option.LanguageText"].Number() == int(CSDEF::OPTION::LANGUAGE::ENG);
    if (const auto bar = cell.find(" | "); bar != std::string::npos) return isEnglish ? cell.substr(bar + 3) : cell.substr(0, bar);
    for (auto row = Table("MasterString"); row.Next();)
        if (row.Text("key") == cell) return row.Text(isEnglish ? "eng" : "value");
    return cell;
}

}    // namespace standin
