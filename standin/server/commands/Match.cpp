// What all matches have in common: what is asked while they are played, and what their ends bring. The modes begin them.
#include "client/workdata/enums/Card.h"
#include "engine/data/Json.h"
#include "engine/data/Random.h"
#include "engine/text/Format.h"
#include "standin/server/CardGrowth.h"
#include "standin/server/Deeds.h"
#include "standin/server/GameServer.h"
#include "standin/server/Mails.h"
#include "standin/server/Matches.h"
#include "standin/server/Scouting.h"
#include "standin/server/Tables.h"
#include "standin/server/Untold.h"
#include "standin/server/Yells.h"

namespace standin {

namespace {

// ---- In the match --------------------------------------------------------------------------------------------------

// The other player comes after a while, and both begin at once. Without him the match begins when the wait is over, and for this one
// alone. Whatever follows, such as its second half, waits for nobody.
void syncMatchStartPolling(Call& call) {
    constexpr int WAITING = 30;
    const Value answer = call.Result["Match.SyncMatchStartPolling"], sync = call.Notes["Sync"];
    answer["PollingIntervalSec"] = 1;
    answer["WaitingSec"] = WAITING;
    const std::int64_t step = call.Params["StepNo"].Number();
    if (const auto next = step > 1 ? call.Server.Rooms.NextKickOff(call, step, WAITING) : std::nullopt) {    // players of this server
        answer["IsDelaying"] = !next->IsTogether;
        if (next->Time != engine::DateTime()) answer["MatchStartDt"] = next->Time.ToText();
        return;
    }
    if (step == 1) sync = Data::Table{{"Since", call.Now.Ticks}};
    if (call.Params["IsForcedFailing"].Flag()) sync["IsAlone"] = true;
    if (step > 1 && sync["Step"].Number() != step) sync["Step"] = step, sync["StartDt"].Remove();

    const std::int64_t waited = (call.Now.Ticks - sync["Since"].Number()) / engine::DateTime::SECOND;
    const int partner = call.Server.Given().PartnerComes;
    if (waited >= WAITING && partner >= WAITING) sync["IsAlone"] = true;
    if (step > 1 && !sync["StartDt"].Exists() && waited >= std::min(partner, WAITING)) sync["StartDt"] = call.Now.ToText();
    answer["IsDelaying"] = sync["IsAlone"].Flag();
    if (!sync["StartDt"].Exists()) return;
    answer["MatchStartDt"] = sync["StartDt"].Text();
    answer["PollingIntervalSec"] = 0;                      // nobody else has to hear of it first
}

// ---- Its end -------------------------------------------------------------------------------------------------------

// With what campaigns of that kind add. The client names them beside it.
std::int64_t raised(Call& call, const Value& match, std::int64_t exp, int kind) {
    std::int64_t percent = 100;
    for (const auto id : match["Campaigns"].Numbers()) {
        const auto campaign = FindRow("MasterCampaign", "id", std::int64_t(id));
        if (int(campaign.Number("campaign_cat")) != kind) continue;
        percent += std::int64_t(campaign.Number("value1"));
        call.Result["EndMatch.CampaignIds"][id] = Data::Table{{"Index", std::int64_t(id)}, {"Value", std::int64_t(id)}};
    }
    return exp * percent / 100;
}

void teach(Call& call, const Value& match, const Value& result, bool isWon) {
    constexpr int OF_MANAGER = 5, OF_PLAYERS = 10;
    const std::int64_t part = isWon ? 1 : 2, cardExp = raised(call, match, match["CardExp"].Number() / part, OF_PLAYERS);
    GiveUserExp(call, raised(call, match, match["UserExp"].Number() / part, OF_MANAGER));
    const Value team = match["Reply"][match["Reply.IsHome"].Flag() ? "HomeTeam" : "AwayTeam"];
    Data::Table taught;
    for (auto& [place, ignored] : team["Cards"].Table()) {
        const auto id = std::uint64_t(team["Cards"][place]["Card.UserCardId"].Number());
        const bool isOwn = team["Cards"][place]["User.UserId"].Number() == call.User["UserId"].Number();
        if (!isOwn || !call.User["Cards"][id].Exists()) continue;      // somebody else's, or it was sold since
        AddExp(CardOf(call, id), cardExp);
        taught[std::to_string(taught.size())] = Data::Table{{"UserCardId", std::int64_t(id)}};
    }
    result["ExpReward.UserCardIds"] = taught;

    const auto formation = std::uint64_t(team["FormationId"].Number());
    if (match["CardExp"].Number() && Practise(call, formation))
        result["TFormationExpReward.FormationIds"] = Data::Table{{"0", Data::Table{{"Index", 0}, {"Value", std::int64_t(formation)}}}};
}

// What kind a box is that keeps it to itself: one that may hold such a prize.
std::int64_t kindOf(const content::Rows& prize, engine::Random& random) {
    using enum CSDEF::REWARD::BOX;
    std::vector<int> kinds;
    for (int kind = int(COPPER); kind <= int(RAINBOW); ++kind) if (prize.Number("reward_prob_" + std::to_string(kind))) kinds.push_back(kind);
    return kinds.empty() ? int(RAINBOW) : kinds[std::size_t(random.Next(0, int(kinds.size())))];
}

// Each goal that the points reach opens a box. Money is the player's at once, all else waits in the present box; a card is drawn and told of.
void openBoxes(Call& call, const Value& match, const Value& result) {
    const std::int64_t points = call.Params["SelfEp"].Number(), id = match["Reply.EpRewardId"].Number();
    if (!id) return;
    const auto goals = FindRow("MasterEpReward", "id", id);
    engine::Random random(std::uint32_t(match["Reply.Seed"].Number()));
    Data::Table opened;
    for (int i = 1; i <= 10; ++i) {
        const auto at = [&](const std::string& name) { return Whole(goals, name); };
        const std::string no = std::to_string(i);
        if (!at("ep_reward_box_cat_" + no + "_id") || points < at("norma_ep_" + no)) continue;
        const auto prize = DrawPrize(at("reward_prob_group_id"), at("reward_prob_col_" + no), random, match["Campaigns"].Numbers());
        const Reward reward = ReadReward(prize);
        const bool isMail = reward.Cate != CATE::MONEY || !HasRoom(call, reward);
        const int index = int(opened.size()) + 1;
        const std::int64_t box = at("ep_reward_box_cat_" + no + "_id"), isUnknown = box == int(CSDEF::REWARD::BOX::UNKNOWN);
        opened[std::to_string(index)] = Data::Table{{"Index", index}, {"Reward", Merged(WriteReward(reward), {{"IsMail", isMail}})},
                                                    {"RewardProbId", Whole(prize, "id")}, {"RewardBoxType", isUnknown ? kindOf(prize, random) : box}};
        Reward sent = reward;
        if (reward.Cate == CATE::CARD_LOTTERY) {
            Data card = Scouting(call, ChancesOf(reward.Id)).Draw();
            sent = {CATE::CARD, std::uint64_t(Value(card)["CardId"].Number())};
        }
        if (sent.Cate == CATE::CARD) Value{opened[std::to_string(index)]}["Card"] = NewCard(0, std::int64_t(sent.Id), call.Now);
        if (isMail) Post(call, sent, TextFor(call, engine::Format("{0}EPを達成したごほうび | For reaching {0} EP", at("norma_ep_" + no))));
        else Give(call, sent);
    }
    result["EpReward"] = Data::Table{{"Ep", points}, {"EpRewardId", id}, {"EpRewardDetails", opened}};
}

CSDEF::MATCH::RESULT resultOf(Call& call) {
    constexpr std::int64_t SCORE_MARK = 0x5AA5;
    using enum CSDEF::MATCH::RESULT;
    const auto score = [&](const char* name) { return call.Params[name].Number(); };
    for (auto name : {"SelfScore", "RivalScore", "SelfPkScore", "RivalPkScore", "SelfEp", "RivalEp"})
        if (!std::in_range<std::uint32_t>(score(name))) throw Refusal();       // modes calculate with them
    if (call.Params["Retired"].Flag()) return NONE;
    const bool isMadeUp = call.Server.Given().TakesDebug && !score("SelfCipherScore");         // by a developer
    if (!isMadeUp && score("SelfCipherScore") != ((score("SelfScore") + score("SelfPkScore")) ^ SCORE_MARK)) throw Refusal();
    const auto order = std::pair(score("SelfScore"), score("SelfPkScore")) <=> std::pair(score("RivalScore"), score("RivalPkScore"));
    return order > 0 ? WIN : order < 0 ? LOSE : DRAW;
}

void count(Call& call, const Value& match, bool isWon) {
    const std::int64_t goals = call.Params["SelfScore"].Number();
    Count(call, Deed::MATCH);
    SendAutomaticYells(call);
    call.Notes["Records.Types"][std::uint64_t(match["Reply.MatchType"].Number())] += 1;
    if (isWon) Count(call, Deed::WIN);
    if (goals) Count(call, Deed::GOAL, goals);
    for (auto [record, now] : {std::pair{"MostGoals", goals}, {"MostEp", call.Params["SelfEp"].Number()}})
        call.Notes["Records"][record] = std::max(call.Notes["Records"][record].Number(), now);
}

// Who has given up says nothing of it.
void log(Call& call, const Value& match) {
    const std::string setup = call.Params["StartMatchConf"].Text();
    if (setup.empty() || !call.Server.Given().TakesDebug) return;
    Data::Table report = call.Params.Table();
    report.Erase({"StartMatchConf"});
    call.Server.Matches.Keep({.UserId = call.User["UserId"].Number(), .MatchCategoryId = match["Reply.MatchType"].Number(), .StartMatchConf = setup,
                              .BattleResult = engine::ToJson(report)});
}

// The game may end while the player reads what the match has brought: it goes on at its end then, and is told again, whatever he reports.
void endMatch(Call& call) {
    const Value match = call.Notes["Match"];
    if (!match.Exists()) throw Refusal();
    if (IsUntold(call, MATCH_RESULT)) {
        call.Result = TellUntold(call, MATCH_RESULT);
        return;
    }
    const Data::Table before = AccountOf(call);
    const MatchEnd end{match, resultOf(call), call.Result["Mode"][match["Result"].Text()]["EndMatch"]};
    const bool isWon = end.Result == CSDEF::MATCH::RESULT::WIN;
    if (end.Result != CSDEF::MATCH::RESULT::NONE) {
        teach(call, match, end.Answer, isWon);
        openBoxes(call, match, end.Answer);
        count(call, match, isWon);
    }
    EndMatch(call, end);
    call.Notes["LastSeen"] = call.Now.ToText();            // by others, who may wait for him
    log(call, match);
    call.Server.Rooms.LeaveMatch(call);
    if (end.Result == CSDEF::MATCH::RESULT::NONE) return match.Remove();
    match["Before"] = Changes(AccountOf(call), before);
    Keep(call, MATCH_RESULT, call.Result.Table(), {.Note = "Match"});
    std::ignore = TellUntold(call, MATCH_RESULT);
}

}    // namespace

bool Practise(const Owner& player, std::uint64_t formationId) {
    constexpr int PRACTICE = 210;
    const Value formation = player.User["Formations"][formationId]["TFormation"];
    if (!formation.Exists()) return false;
    const std::int64_t before = formation["Exp"].Number();
    bool isLearning = false;
    for (auto rank = Table("MasterTFormationRank"); rank.Next();) {
        const std::int64_t needed = Whole(rank, "req_t_formation_exp");
        if (before >= needed) continue;
        isLearning = true;
        if (needed <= before + PRACTICE) formation["BonusPt"] += 1;
    }
    if (!isLearning) return false;
    formation["Exp"] = before + PRACTICE;
    return true;
}

const Commands MATCH{
    {"match.SyncMatchStartPolling", syncMatchStartPolling},
    {"match.EndMatch", endMatch},
};

}    // namespace standin
