// Special matches. Each has its times, and presents can be played once. A key opens some groups at any time.
#include "client/workdata/enums/Item.h"
#include "standin/server/Matches.h"
#include "standin/server/NewPlayer.h"
#include "standin/server/Plans.h"
#include "standin/server/Purse.h"
#include "standin/server/Tables.h"
#include "standin/server/Teams.h"

namespace standin {

namespace {

using CSDEF::MATCH::RESULT, CSDEF::MATCH::TYPE;
using engine::DateTime;

constexpr CSDEF::ITEM::CATE KEY = CSDEF::ITEM::CATE::SP_MATCH_UNLOCK;
// Where the groups stand in the player's Mode, by their id. start() also builds the path of a
// group's campaigns from it, so both must change together.
constexpr char GROUPS[] = "SpMatch.SkillAndGuerrillaMatchGroups";

// When a group is open, by hours of the day. Those that aren't here need a key.
struct Times {
    std::uint64_t Group;
    // First counts from midnight, and both First and Hours are in hours. First 21 with Hours 6 is
    // open from 21 to 3 on the next day. Every is the distance between two openings, so 24 means
    // once a day.
    int First, Hours, Every = 24;
    // 0 stands for no campaign: TellSpecialMatches then leaves the group without one.
    int Campaign = 0;
    bool ShowsItems = false;                       // what the player has of those to be won
};
constexpr Times TIMES[] = {
    {.Group = 1, .First = 3, .Hours = 1, .Every = 3, .ShowsItems = true},
    {.Group = 2, .First = 3, .Hours = 24, .Campaign = 1},
    {.Group = 4, .First = 21, .Hours = 6},
    {.Group = 5, .First = 11, .Hours = 3},
    {.Group = 6, .First = 5, .Hours = 4},
    {.Group = 8, .First = 18, .Hours = 4},
    {.Group = 10006, .First = 20, .Hours = 1}};            // the match menu announces it with a line of its own

// One period that holds the present time is enough, and both of its ends belong to it. Without
// periods the loop doesn't run and the answer is no. Index isn't looked at, so periods may overlap
// or stand in any order.
bool isOpen(const Owner& player, const Value& schedules) {
    for (auto& [key, each] : schedules.Table()) {
        const auto dateOf = [&](const char* name) { return DateTime::Parse(schedules[key][name].Text()); };
        if (dateOf("StartDt") <= player.Now && player.Now <= dateOf("EndDt")) return true;
    }
    return false;
}

// Schedules and campaigns share this form. The dates are kept as text, which isOpen() parses
// again.
Data::Table period(int index, DateTime start, double seconds) {
    return {{"Index", index}, {"StartDt", start.ToText()}, {"EndDt", start.AddSeconds(seconds).ToText()}};
}

// One more time, as the last one.
Value open(const Owner& player, std::uint64_t groupId, DateTime start, double seconds) {
    // The new key is the number of periods plus one: after two of them comes 3. That holds as long
    // as none is taken out singly; with a gap, the count could hit a key in use and overwrite it.
    const Value group = player.Mode[GROUPS][groupId], times = group["Schedules"];
    const int index = int(times.Table().size()) + 1;
    group["SpMatchGroupId"] = groupId;
    times[std::uint64_t(index)] = period(index, start, seconds);
    return times[std::uint64_t(index)];
}

// The end follows from the start alone, so TellSpecialMatches can write the same period again from
// the noted start.
void openWithKey(const Owner& player, std::uint64_t groupId, DateTime start) {
    open(player, groupId, start, CSDEF::ITEM::SP_MATCH_UNLOCK_MINUTES * 60)["UnlockItemUsed"] = true;
}

// Whatever speaks against it is checked before Pay, so no key is spent on a group that can't be
// unlocked or is open anyway.
void unlock(Call& call) {
    const auto group = FindRow("MasterSpMatchGroup", "id", call.Params["SpMatchGroupId"].Number());
    const auto id = std::uint64_t(Whole(group, "id"));
    if (!Whole(group, "is_unlockable") || isOpen(call, call.Mode[GROUPS][id]["Schedules"])) throw Refusal();
    Pay(call, {CATE::ITEM, std::uint64_t(KEY), CSDEF::ITEM::SP_MATCH_UNLOCK_ITEM_ID});
    openWithKey(call, id, call.Now);
    // TellSpecialMatches empties the groups and fills them anew, so the start has to be noted
    // outside of them. A later key for the same group replaces the note; by then the former period
    // is over, or isOpen() would have refused.
    call.Notes["OpenedWithKey"][id] = call.Now.ToText();
    call.Mode["SpMatch.LastUnlockSpMatchGroupId"] = id;
    call.Mode["SpMatch.LastUnlockEffectEndDt"] = call.Now.AddSeconds(CSDEF::ITEM::SP_MATCH_UNLOCK_MINUTES * 60).ToText();
}

// A match that is among the presents goes by the present's own periods, any other by those of its
// group. A present that is completed is refused even within its hours.
void start(Call& call) {
    const auto match = FindRow("MasterSpMatch", "id", call.Params["SpMatchId"].Number());
    const Value present = call.Mode["SpMatch.PresentMatches"][std::uint64_t(Whole(match, "id"))];
    const Value group = call.Mode[GROUPS][std::uint64_t(Whole(match, "sp_match_group_id"))];
    if (!isOpen(call, (present.Exists() ? present : group)["Schedules"]) || present["Completed"].Flag()) throw Refusal();
    // StartMatch and DiscountedGp both get the place of the campaigns as a path. For group 2 it is
    // "SpMatch.SkillAndGuerrillaMatchGroups.2.Campaigns".
    const std::string campaigns = std::string(GROUPS) + "." + match.Text("sp_match_group_id") + ".Campaigns";
    StartMatch(call, {.Type = TYPE::SPECIAL_MATCH, .Id = Whole(match, "id"), .Name = TextFor(call, match.Text("sp_match_name")),
                      .Rival = ComputerTeam(call, Whole(match, "npc_deck_id")), .Setting = QUICK_SETTING, .EpReward = Whole(match, "ep_reward_group_id"), .Campaigns = campaigns,
                      .Gp = DiscountedGp(call, Whole(match, "consume_gp"), campaigns), .UserExp = Whole(match, "user_exp"),
                      .CardExp = Whole(match, "card_exp"), .Result = "SpMatch"});
    // end() reads this as the day to which the present belongs, whatever day it is by then.
    call.Notes["Match.Day"] = DayOf(call.Now);
}

// A match without a result doesn't use up the present, and matches that aren't presents change
// nothing here.
void end(Call& call, const MatchEnd& match) {
    const auto id = std::uint64_t(match.Match["Reply.MatchId"].Number());
    const Value present = call.Mode["SpMatch.PresentMatches"][id], played = call.Notes["Presents"][id];
    if (match.Result == RESULT::NONE || !present.Exists()) return;
    played = match.Match["Day"].Number();                  // each day has its own, also if yesterday's ends today
    // If the match began on day 100 and ends on day 101, 100 is noted and the present of day 101
    // stays open.
    present["Completed"] = played.Number() == DayOf(call.Now);
}

void begin(const Owner& player, bool isRich) { Give(player, {CATE::ITEM, std::uint64_t(KEY), CSDEF::ITEM::SP_MATCH_UNLOCK_ITEM_ID, isRich ? 5 : 1}); }

}    // namespace

// Those of today and tomorrow, and what the player has opened.
void TellSpecialMatches(const Owner& player) {
    // HOUR is in seconds but DAY in hours, so DAY * HOUR is a day in seconds.
    constexpr int HOUR = 3600, DAY = 24;
    const std::int64_t today = DayOf(player.Now);
    // Emptied first, since open() only adds: otherwise old periods would stay and new ones would
    // pile up behind them with every call.
    player.Mode[GROUPS] = Data::Table();
    for (auto& times : TIMES) {
        const DateTime midnight = BeginOfDay(today).Midnight();
        // Two days of openings. With First 3 and Every 3 the hours are 3, 6 and so on up to 48,
        // which makes sixteen periods; with Every 24 there are two. Hours above 24 simply run on
        // into the next day.
        for (int hour = times.First; hour < times.First + 2 * DAY; hour += times.Every) open(player, times.Group, midnight.AddSeconds(hour * HOUR), times.Hours * HOUR);
        const Value group = player.Mode[GROUPS][times.Group];
        group["ShowItemList"] = times.ShowsItems;
        if (!times.Campaign) continue;
        // Unlike the openings, a campaign is counted from the beginning of the day itself and not
        // from midnight.
        group["Campaigns.1"] = period(1, BeginOfDay(today), DAY * HOUR);
        group["Campaigns.1.CampaignId"] = times.Campaign;
    }
    const Value opened = player.Notes["OpenedWithKey"];
    for (auto& [id, since] : opened.Table()) {
        const DateTime start = DateTime::Parse(since.As<std::string>());
        // This comes after the regular times, so what a key opened is one more period of its
        // group. For a group that isn't in TIMES it is the first.
        if (player.Now < start.AddSeconds(CSDEF::ITEM::SP_MATCH_UNLOCK_MINUTES * 60)) openWithKey(player, std::stoull(id), start);
        else opened[id].Remove();
    }

    // Presents: one at noon and in the evening, another one at weekends.
    constexpr std::int64_t WEEK = 7, SATURDAY = 5;         // the earliest date is a Monday
    const Value presents = player.Mode["SpMatch.PresentMatches"], played = player.Notes["Presents"];
    const auto offer = [&](std::uint64_t id, std::initializer_list<std::pair<int, int>> hours) {
        const Value present = presents[id];
        // Written anew with every call, so Completed comes from the noted day: a present played
        // yesterday is open again today.
        present = Data::Table{{"SpMatchId", std::int64_t(id)}, {"Completed", played[id].Exists() && played[id].Number() == today}};
        for (int index = 1; const auto [from, to] : hours) {
            present["Schedules"][std::uint64_t(index)] = period(index, BeginOfDay(today).Midnight().AddSeconds(from * HOUR), (to - from) * HOUR);
            ++index;
        }
    };
    // Must come before the offers. It also takes away the weekend's present once the weekend is
    // over.
    presents = Data::Table();
    offer(31, {{12, 14}, {19, 21}});
    // Day 0 is a Monday, so day 12 leaves 5, a Saturday, and day 13 leaves 6, a Sunday. The period
    // lasts from 3 to 3 on the next day.
    if (today % WEEK >= SATURDAY) offer(32, {{3, 3 + DAY}});
}

const Beginning SPECIAL_MATCH_KEYS(begin);
// The type is the one that start() gives to StartMatch; the two have to agree.
const Ending SPECIAL_MATCH_ENDING(TYPE::SPECIAL_MATCH, end);

const Commands SPECIAL_MATCHES{
    {"mode.spmatch.StartMatch", start},
    {"mode.spmatch.UseSpMatchUnlockItem", unlock},
};

}    // namespace standin
