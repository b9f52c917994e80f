/*
 * Works out which events are on from a fixed cycle of days, and writes their dates and those of
 * campaigns into a player's data. Calendar turns an event's row and the day into EventTimes, whose
 * Number tells one run of the event from the next. tellEvent compares that number with the one in
 * the player's notes and clears the mode when it has changed. TellPlans for a server therefore
 * posts what was missed first, and only then tells the new plans.
 */
#include "standin/server/Plans.h"

#include "standin/server/GameServer.h"
#include "standin/server/Ranking.h"

#include <algorithm>
#include <stdexcept>

namespace standin {

namespace {

using engine::DateTime;

// ---- Events --------------------------------------------------------------------------------------------------------

constexpr std::int64_t CYCLE = 14;                         // days until each begins again; what is left of them is for its rewards

// Where the client reads of it, below Mode, and by which names.
struct Event {
    const char* name;
    int first;                                            // day of the cycle
    int preparation, matches, counting;                   // days
    // Paths below node at which tellEvent writes the times. A time without a path isn't told.
    const char *node, *announced, *start, *matchEnd, *end, *rewardEnd;
};
// Preparation, matches and counting have to add up to less than CYCLE, as the rewards get the
// rest: rs has 2 + 5 + 1 = 8 days and so 6 for rewards.
constexpr Event EVENTS[] = {
    {"rs", 0, 2, 5, 1, "Rs", "", "EventStartDt", "EventMatchEndDt", "EventEndDt", "EventRewardEndDt"},
    {"rs2", 7, 2, 5, 1, "Rs2", "", "EventStartDt", "EventMatchEndDt", "EventEndDt", "EventRewardEndDt"},
    {"jd", 10, 0, 9, 1, "Jd", "", "EventStartDt", "EventMatchEndDT", "EventEndDt", "EventRewardEndDt"},
    {"rd", 4, 2, 7, 1, "Rd", "EventPreparationStartDt", "EventStartDt", "EventMatchEndDT", "EventEndDt", "EventRewardEndDt"},
    {"camp", 5, 0, 10, 0, "Camp", "", "EventStartDt", "", "EventEndDt", "EventRewardEndDt"},
    {"jw", 12, 0, 11, 1, "Jw", "", "EventStartDt", "EventMatchEndDt", "EventEndDt", "EventRewardEndDt"},
    {"rival_match", 8, 0, 11, 1, "RivalMatch", "", "EventStartDt", "EventMatchEndDt", "EventEndDt", "EventRewardEndDt"},
    {"rtg2", 9, 0, 10, 0, "RoadToGlory.VictoryRoad", "", "EventStartDt", "EventMatchEndDt", "EventEndDt", "EventGachaEndDt"},
    {"legion", 2, 2, 6, 0, "Legion", "System.Schedule.PreEntrySchedule.StartDt", "System.Schedule.PreEntrySchedule.EndDt", "",
     "System.Schedule.RewardSchedule.StartDt", "System.Schedule.RewardSchedule.EndDt"}};

const Event& find(const std::string& name) {
    const auto found = std::ranges::find(EVENTS, name, &Event::name);
    return found != std::end(EVENTS) ? *found : throw std::invalid_argument("there is no event " + name);
}

// Days from an event's begin to that of the phase. It relies on the phases standing in their order
// in the enum. For rd, MATCH gives 2, COUNTING 9 and REWARD 10.
std::int64_t daysBefore(const Event& event, Phase phase) {
    return (phase > Phase::PREPARATION) * event.preparation + (phase > Phase::MATCH) * event.matches + (phase > Phase::COUNTING) * event.counting;
}

// Only the dates: what else is there belongs to the mode. It begins anew with each event.
void tellEvent(const Owner& player, const Event& event, const EventTimes& times) {
    const Value node = player.Mode[event.node], told = player.Notes["Events"][event.name];
    // Progress of an earlier run must not carry over into the next. A player without a note yet
    // keeps what is there.
    if (told.Exists() && told.Number() != times.Number) node.Remove();
    told = times.Number;
    if (!times.Number) return;                            // it isn't on
    for (auto [name, time] : {std::pair{event.announced, times.Announced}, {event.start, times.Start}, {event.matchEnd, times.MatchEnd},
                              {event.end, times.End}, {event.rewardEnd, times.RewardEnd}})
        if (*name) node[name] = time.ToText();
}

// ---- All others ----------------------------------------------------------------------------------------------------

constexpr std::int64_t HOUR = 3600 * DateTime::SECOND;

Data::Table period(DateTime start, double hours, int index = 1) {
    return {{"Index", index}, {"StartDt", start.ToText()}, {"EndDt", start.AddSeconds(hours * 3600).ToText()}};
}

// Lists of campaigns are numbered from 1, even for a single one; tellGrowth reads its offers back
// under that key.
Data::Table campaign(int id, DateTime start, double hours) {
    Data::Table one = period(start, hours);
    one["CampaignId"] = id;
    return {{"1", one}};
}

// One way after another to let cards grow is on offer for two days. Who has one for good keeps it.
void tellGrowth(const Owner& player) {
    constexpr struct { const char* list; int campaign, first; } OFFERS[] = {{"TrainingCampaigns", 2, 4}, {"SkillUpCampaigns", 3, 8}, {"LimitBreakCampaigns", 4, 12}};
    constexpr double HOURS = 48;
    const std::int64_t day = DayOf(player.Now);
    for (auto& [list, id, first] : OFFERS) {
        const Value offers = player.Mode["Card"][list];
        const auto at = [&](const char* time) { return DateTime::Parse(offers["1"][time].Text()); };
        // An offer written here lasts 48 hours, so once begun it can't end more than 48 hours from
        // now. One that does is there for good and is kept; all others are written anew.
        if (offers.Exists() && at("StartDt") <= player.Now && at("EndDt") > player.Now.AddSeconds(HOURS * 3600)) continue;
        // The latest day up to today on which the offer begins. With first 4, day 20 gives 20 - 16
        // % 14 = 18, so the offer has just ended, and its past dates stay until day 32.
        offers = campaign(id, BeginOfDay(day - (day - first) % CYCLE), HOURS);
    }
}

}    // namespace

// Each phase includes its begin but not its end. One without days is passed over, since its begin
// and end are the same moment.
Phase EventTimes::PhaseAt(DateTime now) const {
    return now < Announced || now >= RewardEnd ? Phase::NONE : now < Start ? Phase::PREPARATION : now < MatchEnd ? Phase::MATCH : now < End ? Phase::COUNTING : Phase::REWARD;
}

Calendar::Calendar(std::map<std::string, Phase> given) : _given(std::move(given)) {
    // Refuses unknown names and phases without days at once, rather than when somebody first asks.
    // jd, for one, can't be set to PREPARATION.
    for (auto& [name, phase] : _given) {
        const Event& event = find(name);
        const bool isThere = phase == Phase::PREPARATION ? event.preparation : phase == Phase::COUNTING ? event.counting : true;
        if (!isThere) throw std::invalid_argument(name + " has no days of " + std::string(engine::NameOf(phase)));
    }
}

EventTimes Calendar::Of(const std::string& name, DateTime now) const {
    const Event& event = find(name);
    const std::int64_t day = DayOf(now);
    // The first day asked about is kept, so a given phase begins on that day and the event then
    // goes on from there. Were it taken anew each day, the event would stay in that phase forever.
    if (!_today) _today = day;
    const auto given = _given.find(name);
    if (given != _given.end() && given->second == Phase::NONE) return {};
    // If rd is given as MATCH on day 100, first is (100 - 2) % 14 = 0. The run then begins on day
    // 98 and its matches on day 100.
    const std::int64_t first = given == _given.end() ? event.first : (_today - daysBefore(event, given->second)) % CYCLE;
    // For rd as it stands in the table, day 20 gives number 1 and begin 18. Its matches start on
    // day 20, counting on 27 and rewards on 28, until day 32.
    const std::int64_t number = (day - first) / CYCLE, begin = number * CYCLE + first;
    const auto beginOf = [&](Phase phase) { return BeginOfDay(begin + daysBefore(event, phase)); };
    return {number, BeginOfDay(begin), beginOf(Phase::MATCH), beginOf(Phase::COUNTING), beginOf(Phase::REWARD), BeginOfDay(begin + CYCLE)};
}

Phase PhaseOf(const Call& call, const std::string& event) { return call.Server.Events.Of(event, call.Now).PhaseAt(call.Now); }

void TellPlans(const Call& call) { TellPlans(call, call.Server); }

// The posting has to come first: the last call can remove the node of an event whose number has
// changed, and with it what the player had reached.
void TellPlans(const Owner& player, GameServer& server) {
    PostMissedBosses(player, server);
    PostMissedResults(player, server);                     // before it's forgotten what they were
    PostMissedLegionDay(player, server);
    TellPlans(player, server.Events);
}

void TellPlans(const Owner& player, const Calendar& events) {
    const DateTime now = player.Now, day(DayOf(now) * DateTime::DAY + 3 * HOUR);
    const Value& mode = player.Mode;
    constexpr int HALF_STAMINA = 1;
    constexpr struct { int day, campaign; } ONCE_A_CYCLE[] = {{2, 5}, {5, 6}, {5, 7}};     // cards in boxes; manager and players learn more
    // Sets the whole list anew, so campaigns of earlier days disappear. This one is always number
    // 1.
    mode["Cm.Campaigns"] = campaign(HALF_STAMINA, day, 24);
    // The index rises only when a campaign is added, so the list has no gaps: on day 5 of the
    // cycle, campaigns 6 and 7 get numbers 2 and 3, and on day 2, campaign 5 gets number 2.
    for (int index = 2; auto& [first, id] : ONCE_A_CYCLE) {
        if (DayOf(now) % CYCLE != first) continue;
        mode["Cm.Campaigns"][std::uint64_t(index)] = Merged(period(day, 24, index), {{"CampaignId", id}});
        ++index;
    }

    // Premium balls are on offer for three days a week.
    constexpr std::int64_t WEEK = 7;                       // from Monday, as the earliest date is one
    // Rounds down to the week's first day and starts one day after it. Days 21 to 27 all give day
    // 22 at 3 o'clock, for 72 hours, so on day 21 the offer is still to come.
    mode["PbStore.CampaignDts"] = Data::Table{{"1", period(DateTime((DayOf(now) / WEEK * WEEK + 1) * DateTime::DAY + 3 * HOUR), 24 * 3)}};

    tellGrowth(player);
    TellElevenMatch(player);
    TellSpecialMatches(player);
    // This may remove an event's node, so anything written below one for the new run has to come
    // after it.
    for (auto& event : EVENTS) tellEvent(player, event, events.Of(event.name, now));
    TellRoadEvent(player, events.Of("rtg2", now));
    TellLegion(player, events.Of("legion", now));
    TellSets(player, events.Of("rd", now));
}

}    // namespace standin
