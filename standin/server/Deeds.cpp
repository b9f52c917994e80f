/*
 * Carries what the player does into his records and missions. Count() adds and Reach() keeps the
 * highest value; both go through advance(), which begins the missions of a new day first and then
 * changes those that are open and ask for this deed. Missions.EventSchedule decides when event
 * missions run, WeeklyEndDt when weekly ones end, and the noted day whether daily ones are
 * current. Progress is kept with the missions, apart from the records, which no new day resets.
 */
#include "standin/server/Deeds.h"

#include "client/workdata/enums/Mission.h"
#include "standin/server/Plans.h"
#include "standin/server/Purse.h"
#include "standin/server/Tables.h"

namespace standin {

namespace {

using CSDEF::MISSION::CAT, engine::DateTime;

// A text that is no date gives the default time instead of failing.
DateTime dateOf(const std::string& text) { return DateTime::TryParse(text).value_or(DateTime()); }

// ON lasts from the start until the results, RESULT from then until the end. The moment of a
// change belongs to what follows it.
enum class EventTime { NONE, ON, RESULT };
EventTime timeOf(const Owner& player, std::int64_t event) {
    for (auto& [key, schedule] : player.User["Mission.EventSchedule"].Table()) {
        const Value each = player.User["Mission.EventSchedule"][key];
        if (each["EventId"].Number() != event || player.Now < dateOf(each["EventStartDt"].Text())) continue;
        if (player.Now < dateOf(each["EventResultStartDt"].Text())) return EventTime::ON;
        if (player.Now < dateOf(each["EventEndDt"].Text())) return EventTime::RESULT;
    }
    return EventTime::NONE;
}

// Each lasts two weeks, and its rewards a week longer.
void beginEvents(const Owner& player) {
    constexpr int CUP = 1, SUPPORTERS = 2, FIRST_BANNER = 100;
    // Begun on day 100, an event is on through day 113, shows its results from day 114 and is gone
    // on day 121.
    constexpr std::int64_t DAYS = 14, RESULT_DAYS = 7;
    const auto dayAt = [&](std::int64_t days) { return BeginOfDay(DayOf(player.Now) + days).ToText(); };
    Data::Table events;
    for (const int id : {CUP, SUPPORTERS})
        events[std::to_string(id)] = Data::Table{
            {"EventId", id}, {"BannerNo", FIRST_BANNER + id}, {"MissionBannerNo", FIRST_BANNER + id}, {"IsClubSupporters", id == SUPPORTERS},
            {"EventStartDt", dayAt(0)}, {"EventResultStartDt", dayAt(DAYS)}, {"EventEndDt", dayAt(DAYS + RESULT_DAYS)}};
    // Replaces the whole schedule, so the prizes of the first event can be put into it only
    // afterwards.
    player.User["Mission.EventSchedule"] = events;

    Data::Table prizes;
    for (auto step = Table("MasterMissionNorma"); step.Next();) {
        const auto id = std::int64_t(step.Number("mission_id"));
        if (std::int64_t(FindRow("MasterMission", "id", id).Number("mission_event_id")) != CUP) continue;
        Data::Table prize = WriteReward(ReadReward(step), int(prizes.size()) + 1);
        prize["MissionId"] = id;
        prizes[std::to_string(prizes.size() + 1)] = prize;
    }
    player.User["Mission.EventSchedule.1.PickupMissions"] = prizes;
}

// An unknown category becomes NONE, and such a mission is open whenever its own dates allow.
CAT categoryOf(const content::Rows& mission) { return engine::ToEnum<CAT>(mission.Text("mission_cat")).value_or(CAT::NONE); }

// A match may end before the player hears that a new day has begun: it counts for that day.
void advance(const Owner& player, Deed deed, auto change) {
    // Has to come first: begun afterwards, the new day's missions would start at 0 and lose this
    // deed.
    BeginMissions(player);
    // The record changes even if no mission asks for the deed.
    change(player.Notes["Records"][engine::NameOf(deed)]);
    for (auto mission = Table("MasterMission"); mission.Next();) {
        if (engine::ToEnum<Deed>(mission.Text("counts")) != deed || !IsOpen(player, mission)) continue;
        const Value own = player.User["Mission.Missions"][std::uint64_t(mission.Number("id"))];
        // An event mission stays open while results are shown, but no longer moves on. One that
        // the player doesn't have isn't made here either.
        const bool isLate = categoryOf(mission) == CAT::EVENT && timeOf(player, std::int64_t(mission.Number("mission_event_id"))) != EventTime::ON;
        if (own.Exists() && !isLate) change(own["Progress"]);
    }
}

}    // namespace

void Count(const Owner& player, Deed deed, std::int64_t times) {
    advance(player, deed, [times](const Value& count) { count += times; });
    if (deed != Deed::MATCH) return;
    // Comes before the day's matches are read, since the limit below is held against them. With a
    // limit of 5, a sixth match brings no more points.
    RenewCampaign(player);
    const Value campaign = player.Mode["Tc"], matches = campaign["TodayMatchCnt"];
    if (matches.Number() >= campaign["TodayMatchCntMax"].Number()) return;
    matches += 1;
    campaign["Pt"] += campaign["MatchPt"].Number();
}

void Reach(const Owner& player, Deed deed, std::int64_t value) {
    // A lower value changes nothing: 3 after 5 leaves 5.
    advance(player, deed, [value](const Value& most) { most = std::max(most.Number(), value); });
}

bool IsOpen(const Owner& player, const content::Rows& mission) {
    if (player.Now < dateOf(mission.Text("normal_mission_start_dt")) || player.Now >= dateOf(mission.Text("normal_mission_end_dt"))) return false;
    switch (categoryOf(mission)) {
        // Open once BeginMissions() has run today; until then the progress there is still that of
        // an earlier day.
        case CAT::DAILY: return player.Notes["MissionDay"].Number() == DayOf(player.Now);
        case CAT::WEEKLY: return player.Now < dateOf(player.User["Mission.WeeklyEndDt"].Text());
        case CAT::EVENT: return timeOf(player, std::int64_t(mission.Number("mission_event_id"))) != EventTime::NONE;
        default: return true;
    }
}

// Clients tell what decks are worth only if a mission asks for it.
void BeginMission(const Owner& player, std::int64_t id) {
    const Value mission = player.User["Mission.Missions"][std::uint64_t(id)];
    // Overwrites what was there: a mission that comes round again is back at its first step
    // without progress.
    mission = Data::Table{{"MissionId", id}, {"NormaNo", 1}, {"Progress", 0}};
    if (engine::ToEnum<Deed>(FindRow("MasterMission", "id", id).Text("counts")) == Deed::DECK_VALUE)
        mission["NormaCondCat1"] = int(CSDEF::MISSION::NORMA_COND_CAT1::TEAM_TOTAL_VALUE);
}

void BeginMissions(const Owner& player) {
    constexpr std::int64_t WEEK = 7;                       // the earliest date is a Monday
    const Value begun = player.Notes["MissionDay"];
    // Does its work once a day, however often it is called. The day is noted before anything else
    // is begun.
    if (begun.Exists() && begun.Number() == DayOf(player.Now)) return;
    begun = DayOf(player.Now);
    const Value end = player.User["Mission.WeeklyEndDt"];
    // Days that divide by 7 are Mondays, and the week ends on the next one: day 10 gives 14, and
    // day 14, a Monday itself, gives 21.
    const std::string monday = BeginOfDay((DayOf(player.Now) / WEEK + 1) * WEEK).ToText();
    // Compared with the end that was kept, not with today's weekday, so a week is also new if the
    // player comes back on a Thursday.
    const bool isNewWeek = end.Text() != monday;
    end = monday;
    // Event 1 speaks for both, as they begin and end together. This must be asked before
    // beginEvents(), after which it is on again.
    const bool isNewEvent = timeOf(player, 1) == EventTime::NONE;
    if (isNewEvent) beginEvents(player);
    for (auto mission = Table("MasterMission"); mission.Next();) {
        const CAT category = categoryOf(mission);
        // Missions of other categories aren't begun here, so a new day leaves their progress
        // alone.
        if (category == CAT::DAILY || (isNewWeek && category == CAT::WEEKLY) || (isNewEvent && category == CAT::EVENT))
            BeginMission(player, std::int64_t(mission.Number("id")));
    }
}

}    // namespace standin
