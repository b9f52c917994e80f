/*
 * Opens, shows and ends matches for all modes. MatchReply() builds what the client needs to play
 * one; StartMatch() also takes the price and leaves the match open in the player's notes, from
 * which EndMatch() later reads its type and calls the function that the mode has registered with
 * an Ending. The rest are helpers for the modes: coins, campaigns, prices and texts.
 */
#include "standin/server/Matches.h"

#include "client/workdata/enums/Option.h"
#include "engine/data/Random.h"
#include "standin/server/GameServer.h"
#include "standin/server/Purse.h"
#include "standin/server/Tables.h"
#include "standin/server/Teams.h"
#include "standin/server/Untold.h"

#include <cmath>
#include <iostream>
#include <map>

namespace standin {

namespace {

constexpr int STARTERS = 11, AI_VERSION = 11500;

// Created at its first use, as global Endings of other files may be constructed before any global
// of this one.
auto& endings() { static std::map<CSDEF::MATCH::TYPE, void (*)(Call&, const MatchEnd&)> all; return all; }

// All who start, in the order in which a handicap would hit them.
Data::Table drawnPlayers(std::uint32_t seed) {
    // A shuffle of the places 0 to 10 that depends on the seed alone. The keys are the order, the
    // values the places.
    std::array<int, STARTERS> places;
    for (int i = 0; i < STARTERS; ++i) places[std::size_t(i)] = i;
    engine::Random random(seed);
    std::ranges::shuffle(places, random);
    Data::Table drawn;
    for (int i = 0; i < STARTERS; ++i) drawn[std::to_string(i)] = Data::Table{{"Index", i}, {"Value", places[std::size_t(i)]}};
    return drawn;
}

// The row must fit both the group and the campaign that is chosen for it; without one the command
// is refused.
std::int64_t epRewardOf(std::int64_t group, const std::vector<std::uint64_t>& campaigns) {
    const std::int64_t campaign = CampaignOf("MasterEpReward", "ep_reward_group_id", group, campaigns);
    for (auto row = Table("MasterEpReward"); row.Next();)
        if (std::int64_t(row.Number("ep_reward_group_id")) == group && std::int64_t(row.Number("campaign_id")) == campaign) return std::int64_t(row.Number("id"));
    throw Refusal();
}

// The match by the first seed that ends as it must. What else it needs is all there.
void findEnd(Call& call, const WantedEnd& end, Data::Table& reply, bool isHome) {
    // Sixteen seeds go to the program together, so a search takes at most 64 rounds.
    constexpr std::int64_t AT_ONCE = 16, MOST = 1024;
    for (std::int64_t first = 1; first <= MOST; first += AT_ONCE) {
        std::vector<Data::Table> replies;
        for (std::int64_t seed = first; seed < first + AT_ONCE; ++seed) {
            // Both fields change together, as the drawn order belongs to its seed.
            reply = Merged(reply, {{"Seed", seed}, {"ParamCorrection", drawnPlayers(std::uint32_t(seed))}});
            replies.push_back(reply);
        }
        // Results come sorted by number, so the lowest fitting seed wins.
        for (auto& [no, result] : ComputeMatches(call, replies)) {
            if (!end.IsOf(result, isHome ? 0 : 1)) continue;
            // By now the reply holds the last seed of the round. Number 3 of the second round,
            // which begins with 17, brings back seed 20.
            reply = replies[no];
            return;
        }
    }
    const std::string error = "none of " + std::to_string(MOST) + " matches ends with " + end.Text;
    std::cerr << error << std::endl;
    throw Refusal{.Error = error};
}

}    // namespace

Data::Table MatchReply(Call& call, const MatchPlan& plan) {
    const auto& given = call.Server.Given();
    // User 2 with 3 matches noted gets 15838 + 314187 = 330025. StartMatch() raises the count
    // first, so each new match has another seed, while one that is only watched keeps its seed
    // until then.
    const auto seed = plan.Seed.value_or(std::uint32_t(call.User["UserId"].Number() * 7919 + call.Notes["Matches"].Number() * 104'729));
    const Data::Table own = plan.Own.empty() ? OwnTeam(call, call.Params["DeckId"].Number(), CSDEF::UNIFORM::SIDE(call.Params["UniformSide"].Number())) : plan.Own;
    const std::int64_t epReward = plan.EpReward ? epRewardOf(plan.EpReward, RunningCampaigns(call, plan.Campaigns)) : 0;
    Data::Table reply{{"MatchType", int(plan.Type)}, {"MatchId", plan.Id}, {"NpcId", plan.Npc}, {"MatchName", plan.Name}, {"MatchSettingId", given.MatchSetting.value_or(int(plan.Setting))},
            {"IsHome", plan.IsHome}, {"Seed", std::int64_t(seed)}, {"EpRewardId", epReward}, {"AiConfig", "{\"ai_ver\":" + std::to_string(AI_VERSION) + "}"},
            {"ParamCorrection", drawnPlayers(seed)}, {"HomeTeam", plan.IsHome ? own : plan.Rival}, {"AwayTeam", plan.IsHome ? plan.Rival : own}};
    // A plan with a seed of its own must stay the same match, so no other end is sought for it.
    if (given.MatchEnd && !plan.Seed) findEnd(call, *given.MatchEnd, reply, plan.IsHome);
    return reply;
}

void StartMatch(Call& call, const MatchPlan& plan) {
    // Checked before anything changes: a match without an ending could be opened, but would bring
    // nothing.
    if (!endings().contains(plan.Type)) throw std::logic_error("there is no ending of " + std::string(engine::NameOf(plan.Type)));
    // Must come before MatchReply(), which draws the seed from it.
    call.Notes["Matches"] += 1;
    Forget(call, MATCH_RESULT);
    // Built before the payments, as it can refuse, for instance when no seed brings the wanted
    // end.
    const Data::Table reply = MatchReply(call, plan);
    PayGp(call, plan.Gp);
    PayBp(call, plan.Bp);
    // Replaces what was open before. The campaigns are those that run at the start, so the ending
    // can go by them even if they are over by then.
    call.Notes["Match"] = Data::Table{{"Reply", reply}, {"UserExp", plan.UserExp}, {"CardExp", plan.CardExp}, {"Result", plan.Result},
                                       {"Campaigns", engine::Write(RunningCampaigns(call, plan.Campaigns))}};
    call.Result["StartMatch"] = reply;
}

void WatchMatch(Call& call, const MatchPlan& plan) { call.Result["StartMatch"] = MatchReply(call, plan); }

Ending::Ending(CSDEF::MATCH::TYPE type, void (*end)(Call&, const MatchEnd&)) {
    // Each type has one ending; a second one would otherwise be ignored without a word.
    if (!endings().emplace(type, end).second) throw std::logic_error("there are two endings of " + std::string(engine::NameOf(type)));
}

void EndMatch(Call& call, const MatchEnd& match) {
    const auto own = endings().find(CSDEF::MATCH::TYPE(match.Match["Reply.MatchType"].Number()));
    // A type without an ending passes silently.
    if (own != endings().end()) own->second(call, match);
}

Data::Table ShownAccount(const Owner& player) {
    const Data::Table now = AccountOf(player);
    // The values noted before the match are laid over the present ones until the result is told.
    return IsUntold(player, MATCH_RESULT) ? Changed(now, player.Notes["Match.Before"].Table()) : now;
}

void PayCoins(Call& call, const MatchEnd& match, CSDEF::COIN_STORE::STORE_ID store, const std::vector<CoinLine>& lines) {
    const Value told = match.Answer["StoreCoinReward"];
    told["StoreId"] = int(store);
    Data::Table rows;
    for (const CoinLine& line : lines) {
        // Rows count from 1, in their keys as in their index.
        const auto index = std::int64_t(rows.size() + 1);
        rows[std::to_string(index)] = Data::Table{{"Index", index}, {"DispString", Data::Table{{"StrKey", line.Text}}}, {"Value", line.Coins}};
        Give(call, {CATE::STORE_COIN, std::uint64_t(store), 0, line.Coins});
    }
    told["StoreCoins"] = rows;
}

std::vector<std::uint64_t> RunningCampaigns(const Owner& player, std::string_view campaigns) {
    std::vector<std::uint64_t> running;
    if (campaigns.empty()) return running;
    const Value list = player.Mode[campaigns];
    for (auto& [key, each] : list.Table()) {
        const auto dateOf = [&](const char* name) { return engine::DateTime::Parse(list[key][name].Text()); };
        // The start belongs to the campaign, the end doesn't.
        if (dateOf("StartDt") <= player.Now && player.Now < dateOf("EndDt")) running.push_back(std::uint64_t(list[key]["CampaignId"].Number()));
    }
    return running;
}

std::int64_t DiscountedGp(const Owner& player, std::int64_t gp, std::string_view campaigns) {
    constexpr int STAMINA = 3;
    for (const auto id : RunningCampaigns(player, campaigns)) {
        const auto campaign = FindRow("MasterCampaign", "id", std::int64_t(id));
        // The value is the percentage that is still paid, rounded up: 15 at 50 percent cost 8.
        // Only the first such campaign counts; they don't add up.
        if (int(campaign.Number("campaign_cat")) == STAMINA) return std::int64_t(std::ceil(double(gp) * campaign.Number("value1") / 100));
    }
    return gp;
}

std::string TextFor(const Owner& player, const std::string& cell) {
    const bool isEnglish = player.User["Option.LanguageText"].Number() == int(CSDEF::OPTION::LANGUAGE::ENG);
    // A cell with a bar holds both languages itself. Any other is looked up as a key, and returned
    // as it is if the table lacks it.
    if (const auto bar = cell.find(" | "); bar != std::string::npos) return isEnglish ? cell.substr(bar + 3) : cell.substr(0, bar);
    for (auto row = Table("MasterString"); row.Next();)
        if (row.Text("key") == cell) return row.Text(isEnglish ? "eng" : "value");
    return cell;
}

}    // namespace standin
