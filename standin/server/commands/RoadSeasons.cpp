// The second road: on each of its stages a season against three teams. One road is always there; the other one comes with its event, and
// begins anew each time.
#include "standin/server/Competition.h"
#include "standin/server/Drawn.h"
#include "standin/server/Mails.h"
#include "standin/server/NewPlayer.h"
#include "standin/server/Plans.h"
#include "standin/server/Purse.h"
#include "standin/server/Ranking.h"
#include "standin/server/Rivals.h"
#include "standin/server/Scouting.h"
#include "standin/server/Tables.h"
#include "standin/server/Teams.h"
#include "standin/server/Untold.h"

namespace standin {

namespace {

using CSDEF::MATCH::RESULT, CSDEF::MATCH::TYPE;
using content::Rows, engine::DateTime;

// Runs league seasons against computer teams on two roads, one always open and one tied to an
// event. Stage records keep what lasts, such as dates, championships and best points, while each
// road has a single place for its running season with match days and team table. Entering a stage
// builds that season, starting a match reads the current day from it, and the end of the match
// writes the score, plays the other pairing, ranks the teams and moves on a day. After the last
// day the season brings its rewards, may open further stages and leaves bonuses to be drawn for by
// a separate command.
constexpr char EVENT[] = "RoadToGlory.VictoryRoad";

std::int64_t number(const Rows& row, std::string_view name) { return std::int64_t(row.Number(name)); }
bool isOfEvent(const Rows& stage) { return number(stage, "rg_event_id") != 0; }

Value stageOf(const Owner& player, std::int64_t id) { return player.Mode["RoadToGlory.Stages"][std::uint64_t(id)]; }
// All stages of a road share one place, so only one season can run on each road at a time, but the
// two roads don't get in each other's way.
Value seasonOn(const Owner& player, const Rows& stage) { return player.Mode[isOfEvent(stage) ? "RoadToGlory.CurrentStageEvent" : "RoadToGlory.CurrentStage"]; }

// Those of an event are there as long as its draws.
void openStage(const Owner& player, const Rows& stage) {
    const Value event = player.Mode[EVENT];
    const std::int64_t id = number(stage, "id");
    // This replaces the whole record, so on a stage that is already open it would wipe the
    // championships and the best points. Callers therefore check that the stage is not open yet,
    // or remove it first.
    stageOf(player, id) = Data::Table{{"StageId", id}, {"IsNew", true}, {"ChampionCnt", 0}, {"BestRgWinPt", 0},
                                      {"StartDt", isOfEvent(stage) ? event["EventStartDt"].Text() : stage.Text("stage_start_dt")},
                                      {"EndDt", isOfEvent(stage) ? event["EventGachaEndDt"].Text() : stage.Text("stage_end_dt")}};
}

void openFirstStages(const Owner& player, bool ofEvent) {
    for (auto stage = Table("MasterRgStage"); stage.Next();)
        if (!number(stage, "unlock_rg_stage_id") && isOfEvent(stage) == ofEvent) openStage(player, stage);
}

// ---- A season ------------------------------------------------------------------------------------------------------

Rows playableStage(const Call& call) {
    const Rows stage = FindRow("MasterRgStage", "id", call.Params["StageId"].Number());
    const Value open = stageOf(call, number(stage, "id"));
    // The end itself no longer belongs to the stage: at exactly EndDt it is over.
    const auto isOver = [&](const Value& end) { return DateTime::Parse(end.Text()) <= call.Now; };
    // An event's stage stays open until its draws end, which is a different date from the end of
    // its matches, so the matches need a check of their own.
    if (!open.Exists() || isOver(open["EndDt"]) || (isOfEvent(stage) && isOver(call.Mode[EVENT]["EventMatchEndDt"]))) throw Refusal();
    return stage;
}

// The player is the first of the teams, and has no number.
std::vector<std::int64_t> teamsOf(std::int64_t stage) {
    // The player's 0 must stay at index 0: the pairings are made of indexes into this list, and
    // elsewhere an index of 0 is taken for the player.
    std::vector<std::int64_t> teams{0};
    for (auto npc = Table("MasterRgNpc"); npc.Next();) if (number(npc, "rg_stage_id") == stage) teams.push_back(number(npc, "id"));
    return teams;
}

// Each team meets each other one at home and away.
void beginSeason(const Owner& player, const Rows& stage) {
    const std::int64_t id = number(stage, "id");
    const auto ids = teamsOf(id);
    Data::Table teams, days;
    for (const auto team : ids) {
        const auto rank = std::int64_t(teams.size()) + 1;
        // The ranks at the start simply follow the order of the list, so the player begins as
        // first. The key is the team's id, not its index, and "0" is the player's row.
        teams[std::to_string(team)] = Data::Table{{"Rank", rank}, {"NpcId", team}, {"IsPlayer", !team}, {"MatchCnt", 0}, {"WinCnt", 0}, {"LoseCnt", 0}, {"DrawCnt", 0}, {"GoalDiff", 0}, {"WinPt", 0}};
    }
    // Four teams make 2 * (4 - 1) = 6 days. PairsOf counts days from 0, while the keys and SecNo
    // count from 1.
    for (std::size_t day = 0; day < 2 * (ids.size() - 1); ++day)
        for (const auto& [home, away] : PairsOf(ids.size(), day))
            if (!home || !away) days[std::to_string(day + 1)] = Data::Table{{"SecNo", int(day) + 1}, {"NpcId", ids[std::max(home, away)]}, {"IsHome", !home}, {"IsFinished", false}};
    seasonOn(player, stage) = Data::Table{{"StageId", id}, {"SecNo", 1}, {"EpBonusCnt", 0}, {"Secs", days}, {"Teams", teams}};
    stageOf(player, id)["IsNew"] = false;
}

void enterStage(Call& call) {
    const Rows stage = playableStage(call);
    // StageId is 0 when a season has ended and its table is merely kept, so that one doesn't stand
    // in the way and is overwritten.
    if (seasonOn(call, stage)["StageId"].Number()) throw Refusal();    // one after the other
    beginSeason(call, stage);
}

void resetStage(Call& call) {
    // The stage is looked up without playableStage, so a season can also be dropped after its
    // stage has closed.
    const Value season = seasonOn(call, FindRow("MasterRgStage", "id", call.Params["StageId"].Number()));
    // The first test is needed for an ended season: its StageId is 0, and a request for stage 0
    // would otherwise match it.
    if (!season["StageId"].Number() || season["StageId"].Number() != call.Params["StageId"].Number()) throw Refusal();
    // Only the season goes. The stage's record keeps its championships and best points.
    season.Remove();
}

void startMatch(Call& call) {
    const Rows stage = playableStage(call);
    const Value season = seasonOn(call, stage), day = season["Secs"][std::uint64_t(season["SecNo"].Number())];
    // This refuses a season of another stage as well as one that has ended, whose StageId is 0.
    if (season["StageId"].Number() != number(stage, "id")) throw Refusal();
    const Rows npc = FindRow("MasterRgNpc", "id", day["NpcId"].Number());
    StartMatch(call, {.Type = TYPE::ROAD_TO_GLORY, .Id = number(stage, "id"), .Name = TextFor(call, stage.Text("stage_name")),
                      .Rival = ComputerTeam(call, number(npc, "npc_deck_id")), .IsHome = day["IsHome"].Flag(), .Setting = number(stage, "match_setting_id"),
                      .EpReward = number(stage, "ep_reward_group_id"), .Campaigns = "RoadToGlory.Campaigns",
                      .Gp = DiscountedGp(call, number(stage, "consume_gp"), isOfEvent(stage) ? "RoadToGlory.EventCampaigns" : "RoadToGlory.Campaigns"),
                      .UserExp = number(stage, "base_user_exp"), .CardExp = number(stage, "base_card_exp"), .Result = "Rtg"});
    // endMatch compares this day with the season's current one, so that a result can't be counted
    // for a different day.
    call.Notes["Match.Section"] = season["SecNo"].Number();
}

// ---- Its table -----------------------------------------------------------------------------------------------------

void count(const Value& team, std::int64_t scored, std::int64_t conceded) {
    constexpr int WIN = 3, DRAW = 1;
    team["MatchCnt"] += 1;
    // Each match is counted twice, once from either side. A 3:1 gives the winner a win, +2 goals
    // and 3 points, and the same call with the scores swapped gives the loser a defeat, -2 and 0.
    team[scored > conceded ? "WinCnt" : scored < conceded ? "LoseCnt" : "DrawCnt"] += 1;
    team["GoalDiff"] += scored - conceded;
    team["WinPt"] += scored > conceded ? WIN : scored == conceded ? DRAW : 0;
}

// Six chances in a match. Where attack and defence are worth the same, one of four is a goal.
std::int64_t goals(const Rows& attacker, const Rows& defender, std::uint64_t seed) {
    constexpr std::uint64_t CHANCES = 6;
    const std::int64_t attack = number(attacker, "rg_npc_atk_pt"), all = attack + number(defender, "rg_npc_def_pt");
    std::int64_t scored = 0;
    // With attack 60 and defence 60 the draw is out of 120 and a goal needs a value under 30,
    // which is one in four. With attack 90 and defence 30 it needs one under 45, so the chance
    // grows with the attacker's share but stays below half.
    for (std::uint64_t chance = 0; chance < CHANCES; ++chance) scored += std::int64_t(Drawn(seed, chance, std::uint64_t(all))) < attack / 2;
    return scored;
}

void playOthers(const Value& teams, std::int64_t stage, std::int64_t day, std::uint64_t seed) {
    const auto ids = teamsOf(stage);
    // The day comes in as SecNo, counted from 1, and PairsOf wants it from 0. It must be the same
    // numbering as in beginSeason, or teams would meet the wrong rivals.
    for (const auto& [home, away] : PairsOf(ids.size(), std::size_t(day - 1))) {
        // The player's own match has already been counted by endMatch.
        if (!home || !away) continue;
        const Rows one = FindRow("MasterRgNpc", "id", ids[home]), other = FindRow("MasterRgNpc", "id", ids[away]);
        // The seed is that of the player's match, so the same match gives the same results
        // elsewhere in the table. The second side takes seed + 1, as with the same seed both would
        // share their draws.
        const std::int64_t scored = goals(one, other, seed), conceded = goals(other, one, seed + 1);
        count(teams[std::uint64_t(ids[home])], scored, conceded);
        count(teams[std::uint64_t(ids[away])], conceded, scored);
    }
}

// Nobody shares a rank: where all is the same, the player stands first.
void rank(const Value& teams) {
    std::vector<std::string> order;
    for (auto& [id, ignored] : teams.Table()) order.push_back(id);
    // Points come first, then goal difference, then the smaller id, which is why it is negated
    // under a descending sort. With 10 points and +3 for both, player 0 stands before team 7,
    // because 0 is greater than -7.
    std::ranges::sort(order, std::greater(), [&](auto& id) { return std::tuple(teams[id]["WinPt"].Number(), teams[id]["GoalDiff"].Number(), -std::stoll(id)); });
    for (std::size_t place = 0; place < order.size(); ++place) teams[order[place]]["Rank"] = place + 1;
}

// ---- What it brings ------------------------------------------------------------------------------------------------

void tell(const Owner& player, const Value& popup, const char* title, const Data::Table& rewards) {
    // Without rewards no popup is written at all, so callers can pass on an empty table.
    if (!rewards.empty()) popup = Data::Table{{"Title", TextFor(player, title)}, {"Message", TextFor(player, "報酬を受け取りました。 | These are yours.")}, {"Rewards", rewards}};
}

// Tickets for the event's boxes: a draw costs as many as a match that is won.
void giveTickets(Call& call, const MatchEnd& match) {
    constexpr std::int64_t WON = 10, DRAWN = 7, LOST = 5, CLEAN_SHEET = 5;
    const std::int64_t tickets = match.Result == RESULT::WIN ? WON : match.Result == RESULT::DRAW ? DRAWN : LOST;
    Give(call, {CATE::VICTORY_ROAD_TICKET, 0, 0, tickets});
    // The reply's number leaves out the clean sheet bonus, which has its own popup: a 2:0 brings
    // 10 tickets here and 5 more below.
    match.Answer["AddTicketNum"] = tickets;
    if (match.Result != RESULT::WIN || call.Params["RivalScore"].Number()) return;
    const Reward bonus = Give(call, {CATE::VICTORY_ROAD_TICKET, 0, 0, CLEAN_SHEET});
    tell(call, match.Answer["ScorelessRewardPopup"], "無失点勝利ボーナス | Won to nil", {{"1", WriteReward(bonus)}});
}

// Some rewards come once, others again with each so many championships from a number on.
Data::Table giveForChampionship(const Owner& player, std::int64_t group, std::int64_t championship) {
    using CSDEF::REWARD::RTYPE;
    return GiveGroup(player, group, [=](auto& row) {
        const std::int64_t start = number(row, "reward_range_start"), since = championship - number(row, "reward_range_loop_floor");
        // For a looping reward the start is also the step. With start 5 and floor 10 it comes at
        // championship 15, 20 and 25, but not at 10 or 12. The test of start comes first, as it
        // keeps a 0 from being divided by. Rewards of other kinds come at exactly their number.
        return RTYPE(number(row, "reward_rtype")) == RTYPE::LOOP ? start && since >= start && since % start == 0 : championship == start;
    });
}

// The bonuses of a season are drawn for later.
void endSeason(Call& call, const Rows& stage, const Value& season, const Value& answer) {
    const std::int64_t id = number(stage, "id"), rank = season["Teams.0.Rank"].Number(), bonuses = season["EpBonusCnt"].Number(), needed = number(stage, "ep_bonus_per_gacha");
    answer["LastResult"] = Data::Table{{"StageId", id}, {"Rank", rank}};
    answer["RtgGacha"] = Data::Table{{"EpBonusCnt", bonuses}, {"EpBonusPerGacha", needed}};
    const Value open = call.Notes["RoadDraw"];
    // A season with fewer bonuses than one draw costs adds nothing to the note, and what an
    // earlier season left there stays.
    if (bonuses >= needed) {
        // Bonuses not drawn for yet are carried over: 7 left and 6 new make 13. If a drawn result
        // is still waiting to be shown, its bonuses are spent and count as 0, or they would be
        // drawn for twice. This must be asked before Forget drops that result.
        const std::int64_t left = IsUntold(call, "RoadDraw") ? 0 : open["RtgGacha.EpBonusCnt"].Number();      // those were drawn for, and not seen
        Forget(call, "RoadDraw");
        open = Data::Table{{"LastResult", answer["LastResult"].Table()}, {"RtgGacha", Data::Table{{"EpBonusCnt", left + bonuses}, {"EpBonusPerGacha", needed}}}};
    }
    if (rank == 1) {
        const Value championships = stageOf(call, id)["ChampionCnt"];
        championships += 1;
        // The count has to be raised first, as the rewards are chosen by the number of this
        // championship.
        tell(call, answer["VictoryRewardPopup"], "優勝報酬 | Champion's reward", giveForChampionship(call, number(stage, "champion_cnt_reward_group_id"), championships.Number()));
    }
    for (auto next = Table("MasterRgStage"); next.Next();) {
        // With a required rank of 2, first and second place open the next stage and third doesn't.
        // A stage that is already open is passed over, since openStage would reset its record.
        if (number(next, "unlock_rg_stage_id") != id || rank > number(next, "unlock_rank_prev_stage") || stageOf(call, number(next, "id")).Exists()) continue;
        openStage(call, next);
        answer["StageUnlockPopup"] = Data::Table{{"Title", TextFor(call, "新ステージ | New stage")},
                                                 {"Message", TextFor(call, next.Text("stage_name")) + TextFor(call, "に挑戦できます！ |  is open now.")}};
    }
    // From here on startMatch and resetStage refuse this season, and enterStage can begin a new
    // one.
    season["StageId"] = 0;                                // its table is still looked at
}

// A match that was given up is still to be played.
void endMatch(Call& call, const MatchEnd& match) {
    const std::int64_t id = match.Match["Reply.MatchId"].Number(), no = match.Match["Section"].Number();
    const Rows stage = FindRow("MasterRgStage", "id", id);
    const Value season = seasonOn(call, stage), teams = season["Teams"], day = season["Secs"][std::uint64_t(no)], open = stageOf(call, id);
    // Nothing has been written up to here, so a match given up leaves the day as it was, to be
    // started again. The other tests drop a result whose season was reset, replaced or moved on
    // while the match was being played.
    if (match.Result == RESULT::NONE || season["StageId"].Number() != id || season["SecNo"].Number() != no) return;    // or the season is another one

    const std::int64_t scored = call.Params["SelfScore"].Number(), conceded = call.Params["RivalScore"].Number();
    day["HomeScore"] = day["IsHome"].Flag() ? scored : conceded;
    day["AwayScore"] = day["IsHome"].Flag() ? conceded : scored;
    day["MatchResult"] = int(match.Result);
    day["IsFinished"] = true;
    count(teams["0"], scored, conceded);
    count(teams[std::uint64_t(day["NpcId"].Number())], conceded, scored);
    // All matches of the day have to be in the table before it is ranked, and it has to be ranked
    // before endSeason reads the player's place.
    playOthers(teams, id, no, std::uint64_t(match.Match["Reply.Seed"].Number()));
    rank(teams);

    season["EpBonusCnt"] += std::int64_t(match.Answer["EpReward.EpRewardDetails"].Table().size());    // one for each box
    // The old best is copied as a number before the record is overwritten, because the rewards are
    // those between the old and the new one. Points start again at 0 with each season, so a later
    // season brings rewards here only once it passes the best so far.
    const std::int64_t best = open["BestRgWinPt"].Number(), points = teams["0"]["WinPt"].Number();
    if (points > best) {
        open["BestRgWinPt"] = points;
        tell(call, match.Answer["WinPtRewardPopup"], "勝ち点報酬 | Reward for points", GiveForPoints(call, number(stage, "win_pt_reward_group_id"), best, points));
    }
    if (isOfEvent(stage)) giveTickets(call, match);
    // With six days there is no seventh entry, so after the sixth match the season ends.
    if (season["Secs"][std::uint64_t(no + 1)].Exists()) season["SecNo"] = no + 1;
    else endSeason(call, stage, season, match.Answer);
    match.Answer["RivalMatchEnemyId"] = MeetRival(call);
}

// For the bonuses of the last season; the screens of both roads ask for it.
void drawForBonuses(Call& call) {
    const Value open = call.Notes["RoadDraw"], shown = call.Result["Mode.Rtg.DoRtgGacha.GachaDisp"];
    if (!open.Exists()) throw Refusal();
    // A result that was drawn but not yet told is given out again instead of drawing anew, so
    // repeating the request brings no second set of prizes.
    if (IsUntold(call, "RoadDraw")) {
        shown = TellUntold(call, "RoadDraw");
        return;
    }
    // The prizes are those of the stage finished last, even for bonuses carried over from another
    // one, because endSeason overwrites LastResult and adds up the counts.
    const std::int64_t group = number(FindRow("MasterRgStage", "id", open["LastResult.StageId"].Number()), "rg_gacha_reward_prob_group_id");
    // The division rounds down: 13 bonuses at 5 for a draw make 2 draws.
    const std::int64_t draws = open["RtgGacha.EpBonusCnt"].Number() / open["RtgGacha.EpBonusPerGacha"].Number();
    const Scouting scouting(call, ChancesOf(0));
    engine::Random random(NextSeed(call));
    shown["Balls"] = scouting.Balls();
    shown["ShootBallId"] = 1;
    for (std::int64_t index = 1; index <= draws; ++index) {
        const Reward reward = ReadReward(DrawPrize(group, 1, random));
        const bool isCard = reward.Cate == CATE::CARD_LOTTERY;    // shown as it comes, so it can't wait in the present box
        const Value result = shown["GachaResults"][std::uint64_t(index)];
        result = Data::Table{{"Index", index}, {"Reward", isCard ? WriteReward(Give(call, reward)) : GiveOrPost(call, reward)}};
        if (!isCard) continue;
        // This relies on Give having just run for this card, so it has to be read before the next
        // prize is given.
        result["UserCardId"] = call.Notes["LastCard"].Number();
        result["IsNewFormation"] = BringFormation(call, FindRow("MasterCard", "id", result["Reward.RewardCat2"].Number()));
        const auto cards = call.User["Cards"].Table();
        // The card is already among the player's when they are counted, so a new one is found
        // exactly once; two or more mean he had it before.
        result["IsNew"] = std::ranges::count_if(cards, [&](auto& card) { return call.User["Cards"][card.name]["CardId"].Number() == result["Reward.RewardCat2"].Number(); }) == 1;
    }
    Keep(call, "RoadDraw", shown.Table(), {.Note = "RoadDraw"});
    std::ignore = TellUntold(call, "RoadDraw");
}

// Opens the stage, too.
void setChampionships(Call& call) {
    const Rows stage = FindRow("MasterRgStage", "id", call.Params["stageId"].Number());
    const Value open = stageOf(call, number(stage, "id"));
    // The record must be opened before the count is set, as openStage writes a count of 0.
    if (!open.Exists()) openStage(call, stage);
    open["ChampionCnt"] = std::clamp<std::int64_t>(call.Params["victoryNum"].Number(), 0, 99'999'999);
}

// The rich are in the middle of it.
void begin(const Owner& player, bool isRich) {
    openFirstStages(player, false);
    for (auto stage = Table("MasterRgStage"); isRich && stage.Next();)
        if (!isOfEvent(stage) && stageOf(player, number(stage, "id")).Exists()) beginSeason(player, stage);
}

}    // namespace

// A new event has its own stages, and nothing of the last one's is left.
void TellRoadEvent(const Owner& player, const EventTimes& event) {
    if (event.Number) TellRoadBox(player);
    // This runs again and again during an event, but the rest is done once for each event number.
    // Without the note the player would lose his season and stages each time.
    if (!event.Number || player.Notes["RoadEvent"].Number() == event.Number) return;
    player.Notes["RoadEvent"] = event.Number;
    // The old records have to go before the first stages are opened: otherwise later stages
    // unlocked last time would still be open, with their old dates.
    for (auto stage = Table("MasterRgStage"); stage.Next();) if (isOfEvent(stage)) stageOf(player, number(stage, "id")).Remove();
    player.Mode["RoadToGlory.CurrentStageEvent"].Remove();
    openFirstStages(player, true);
    constexpr int SPECIAL_DAYS = 3;                       // with half the stamina
    // The end is the beginning of a day, so an event that starts during day 100 has its campaign
    // until day 103 begins: the rest of the first day and two whole ones.
    player.Mode["RoadToGlory.EventCampaigns"] = Data::Table{
        {"1", Data::Table{{"Index", 1}, {"CampaignId", 1}, {"StartDt", event.Start.ToText()}, {"EndDt", BeginOfDay(DayOf(event.Start) + SPECIAL_DAYS).ToText()}}}};
}

const Beginning ROAD_SEASONS_BEGINNING(begin);
// The type must be the one startMatch passes, as it ties the end of a match to endMatch.
const Ending ROAD_SEASONS_ENDING(TYPE::ROAD_TO_GLORY, endMatch);

const Commands ROAD_SEASONS{
    {"mode.rtg2.EnterStage", enterStage},
    {"mode.rtg2.ResetStage", resetStage},
    {"mode.rtg2.StartMatch", startMatch},
    {"mode.rtg2.DoRtgGacha", drawForBonuses},
    {"mode.rtg.DoRtgGacha", drawForBonuses},
    {"debug.match.SetSelectVrStageVictoryNum", setChampionships},
};

}    // namespace standin
