// Legion: for some days everybody plays for a team, another one each day. Rooms lead to matches, matches bring points, and points count for the
// team among five, for the player in his team, and for all of the event.
#include "client/workdata/enums/Em.h"
#include "client/workdata/enums/Legion.h"
#include "standin/server/CardTeams.h"
#include "standin/server/Drawn.h"
#include "standin/server/GameServer.h"
#include "standin/server/Mails.h"
#include "standin/server/Matches.h"
#include "standin/server/OtherUsers.h"
#include "standin/server/Plans.h"
#include "standin/server/Purse.h"
#include "standin/server/Ranking.h"
#include "standin/server/Supporters.h"
#include "standin/server/Tables.h"
#include "standin/server/Untold.h"

namespace standin {

namespace {

using CSDEF::EM::GROUP_MATCH_STATE, CSDEF::LEGION::EVENT_STATUS, CSDEF::MATCH::RESULT, CSDEF::MATCH::TYPE;
using engine::DateTime;

constexpr char ROOM[] = "legion";
// MATES counts the others in a team, so a full team is MATES + 1 = 12 players, and teamOf divides
// by that.
constexpr std::int64_t BP = 1, SETTING = 15, NORM = 1000, ITEMS = 3, TEAMS = 5, MATES = 11;
constexpr std::int64_t TOTAL_POINTS = 26001, TOTAL_PLACES = 26002, TEAM_PLACES = 26003, GROUP_PLACES = 26004;      // groups of MasterReward
constexpr struct { int from, to; } BONUS_HOURS[]{{9, 11}, {17, 19}};       // since the day began
constexpr double HOUR = 3600;
constexpr char LETTER[] = "レギオンの報酬です。 | A reward from Legion.";

EventTimes timesOf(const Call& call) { return call.Server.Events.Of("legion", call.Now); }

// From 1 on; 0 outside of its days.
std::int64_t eventDay(const EventTimes& times, DateTime now) { return now < times.Start || now >= times.End ? 0 : DayOf(now) - DayOf(times.Start) + 1; }

// The end of a span is already outside: 10.5 hours after the day began is in the first one, 11
// hours sharp isn't.
bool isBonus(DateTime now) {
    const double hours = now.SecondsSince(BeginOfDay(DayOf(now))) / HOUR;
    return std::ranges::any_of(BONUS_HOURS, [=](auto& bonus) { return hours >= bonus.from && hours < bonus.to; });
}

// ---- Teams ---------------------------------------------------------------------------------------------------------

constexpr const char* NAMES[]{"紅蓮騎士団", "青い稲妻", "風見鶏", "月夜の猫", "砂の王国", "銀の翼", "黒潮艦隊", "森の番人", "極光隊", "火の鳥"};

// How much of the day's matches has been played.
double passed(std::int64_t day, DateTime now) { return std::clamp(now.SecondsSince(BeginOfDay(day)) / (LEGION_HOURS * HOUR), 0., 1.); }

// Twelve players of this server are one team, the next twelve another one. What is drawn for a team follows from its day's number.
std::int64_t teamOf(std::uint64_t user) { return (std::int64_t(user) - Accounts::FIRST_ID) / (MATES + 1); }
// Day and team in one number: team 2 on day 20000 gives 2020000. While days stay below a million,
// no two pairs share one. All twelve of a team get the same number, so they see the same rivals,
// names and made-up mates.
std::int64_t numberOf(std::uint64_t user, std::int64_t day) { return teamOf(user) * 1'000'000 + day; }

// One draw below 17 sets the start, and each further i goes 18 users on. If 5 is drawn, i = 2
// gives (5 + 36) % COUNT, counted from FIRST_ID.
std::uint64_t mateOf(std::int64_t number, std::int64_t i) { return OtherUser::FIRST_ID + (Drawn(std::uint64_t(number), 3, 17) + std::uint64_t(i) * 18) % OtherUser::COUNT; }

// Points are those of the one day that was asked for, not the total of the event.
struct Mate { std::uint64_t User; std::int64_t Points; };

// An event as one of its players sees it.
struct Sight {
    // Only a reference, so a Sight must not outlive the server it was made with.
    GameServer& Server;
    std::uint64_t Self;
    // Not always the present event: PostMissedLegionDay puts in the times of an earlier one.
    EventTimes Times;
};
Sight sightOf(const Call& call) { return {call.Server, IdOf(call), timesOf(call)}; }

// Those of the player's team who were there on that day, and made-up users in the other places.
std::vector<Mate> matesOf(const Sight& event, std::int64_t day, DateTime now) {
    const auto& [server, self, times] = event;
    // The notes count days from the event's start, the callers count them absolutely. If the event
    // starts on day 100, day 102 is its third.
    const std::int64_t ofEvent = day - DayOf(times.Start) + 1;
    std::vector<Mate> mates;
    for (auto& [name, player] : server.Players.All()) {
        Data work = player.Work, notes = player.Notes;
        const auto id = std::uint64_t(Value(work)["User.UserId"].Number());
        // The player himself is left out. Callers add his points on their own, and he would count
        // twice otherwise.
        if (id == self || teamOf(id) != teamOf(self)) continue;
        const Value note = Value(notes)["Legion"], then = Value(notes)["LegionDays"][std::uint64_t(day)];
        // endDay notes Event as the number plus one and Day from 1 on, so both are compared in
        // that form.
        const bool isOnIt = note["Event"].Number() == times.Number + 1 && note["Day"].Number() == ofEvent;
        // Points kept for a closed day go first. TodaysPt is right only while the mate's note
        // still stands on the very day, since endDay sets it to 0 for the next one.
        if (then.Exists() || isOnIt) mates.push_back({id, (then.Exists() ? then : Value(work)["Mode.Legion.User.TodaysPt"]).Number()});
    }
    const auto pointsOf = [&](std::uint64_t mate, DateTime time) { return PointsOfOther(mate, "legion", times, time); };
    // Fills up to eleven: with three players found, i runs from 0 to 7. There can't be more than
    // eleven players, as teamOf joins twelve ids and one of them is the player's own.
    for (std::int64_t i = 0; mates.size() < std::size_t(MATES); ++i) {
        const std::uint64_t mate = mateOf(numberOf(self, day), i);
        // Points of a made-up user add up over the event, so the day's share is a difference: 4200
        // now and 3500 when the day began make 700.
        mates.push_back({mate, pointsOf(mate, now) - pointsOf(mate, BeginOfDay(day))});
    }
    return mates;
}

struct Standing {
    Data::Table teams;                             // by key; the player's own has the first
    // Places start at 1, and inTeam goes up by one for each mate who is better.
    std::int64_t groupRank = 1, inTeam = 1, teamPoints = 0;
    std::string name;
    std::int64_t emblem = 0, id = 0;
};

// Serves a running day and a closed one. For today the callers pass the present time, for a closed
// day the beginning of the next one, so that the whole day counts as gone. The points of the
// player come from outside, because matesOf leaves him out.
Standing standingAt(const Sight& event, std::int64_t day, DateTime now, std::int64_t ownPoints) {
    Standing all;
    const double part = passed(day, now);
    all.teamPoints = ownPoints;
    for (const Mate& mate : matesOf(event, day, now)) {
        all.teamPoints += mate.Points;
        // Only more points push him down, so equals share the better place: with 700 against 900,
        // 700 and 300 he is second.
        all.inTeam += mate.Points > ownPoints;
    }
    const std::int64_t number = numberOf(event.Self, day);
    const auto first = Drawn(std::uint64_t(number), 7, std::size(NAMES));
    std::vector<std::pair<std::int64_t, std::int64_t>> order;              // points, number
    // Entry 0 is the player's team with its real sum. The other four get a goal for the day, drawn
    // from 8000 up to 26999, and reach it evenly: 18000 stands at 9000 when half of the time has
    // passed. Since i stays below 10, number * 10 + i is another seed for each team.
    for (std::int64_t i = 0; i < TEAMS; ++i) order.emplace_back(i ? std::int64_t(double(8000 + Drawn(std::uint64_t(number * 10 + i), 9, 19'000)) * part) : all.teamPoints, i);
    // Most points first. Among equals the higher index wins, so the player's team comes last of
    // them: while all five have 0 points, it is fifth.
    std::ranges::sort(order, std::greater());
    for (std::int64_t rank = 1; auto [points, i] : order) {
        // Neighbours in the list, going round at its end: with first = 9, team i = 2 gets name 1.
        // The five names differ as long as the list has at least five entries.
        const std::string name = NAMES[(first + std::uint64_t(i)) % std::size(NAMES)];
        // Emblems are 1 to 20. Steps of 3 keep the five apart: with first = 9 they are 10, 13, 16,
        // 19 and 2.
        const std::int64_t id = number * 10 + i, emblem = 1 + std::int64_t((first + std::uint64_t(i) * 3) % 20);
        // The player's team is met at whatever place the sorting gave it, so its rank is known
        // only here.
        if (!i) all.groupRank = rank, all.name = name, all.emblem = emblem, all.id = id;
        // The key follows i and not the rank. tellStanding relies on finding the player's team
        // under "1".
        all.teams[std::to_string(i + 1)] = Data::Table{{"Index", i + 1}, {"TeamId", id}, {"GroupRank", rank}, {"EmblemId", emblem}, {"TodaysPt", points}, {"TeamName", Data::Table{{"Str", name}}}};
        ++rank;
    }
    return all;
}

// ---- What players are told -----------------------------------------------------------------------------------------

void tellStanding(Call& call) {
    const std::int64_t day = eventDay(timesOf(call), call.Now);
    const Value legion = call.Mode["Legion"], user = legion["User"];
    // Without points he has no place to look up, and UserRank stays as it was.
    if (user["TotalPt"].Number()) user["UserRank"] = Ranking(call, "legion").PlaceOf(IdOf(call));
    // Outside of the event's days, or before he has entered, a standing told earlier has to go
    // from his data.
    if (!day || !user["IsFirstEntry"].Flag()) {
        for (auto name : {"LegionGroup", "LegionTeam"}) legion[name].Remove();
        return;
    }
    // TodaysPt is taken as the points of this day. That is why getEventData and enter run endDay
    // before they come here.
    const Standing now = standingAt(sightOf(call), DayOf(call.Now), call.Now, user["TodaysPt"].Number());
    legion["LegionGroup.LegionTeams"] = now.teams;
    // Reads back what the line above has stored, so the two can't change places.
    legion["LegionTeam"] = Data::Table{{"TeamMemberNum", MATES + 1}, {"Common", *Value(legion)["LegionGroup.LegionTeams.1"].Find()}};
    user["InTeamRank"] = now.inTeam;
}

Data::Table popup(const char* message, const Data::Table& rewards, std::int64_t index) {
    return {{"Index", index}, {"Title", Data::Table{{"StrKey", "TXT_LEGION__TITLE"}}}, {"Message", Data::Table{{"StrKey", message}}}, {"Rewards", rewards}};
}

// Once on the next visit, whenever that is.
void endDay(Call& call) {
    // Closes the day noted last, if it is over, and begins the present one. Notes, points and
    // items change together here. A second call on the same day finds last == today and changes
    // nothing more.
    const Value note = call.Notes["Legion"], user = call.Mode["Legion.User"];
    const EventTimes times = timesOf(call);
    // Another event than the noted one: the old note goes with its Day and History, so last is 0
    // below and no day is closed with the dates of the wrong event.
    if (note["Event"].Number() != times.Number + 1) {
        note = Data::Table{{"Event", times.Number + 1}};
        Forget(call, "LegionDay");
    }
    const std::int64_t today = eventDay(times, call.Now), last = note["Day"].Number();
    // 0 means that no day is open. After the event today is 0 too, which still differs from the
    // last day, so that one is closed as well.
    if (last && last != today) {
        // The reverse of eventDay: with a start on day 100, last = 3 is day 102. TodaysPt still
        // holds that day's points, as it is set to 0 only further down.
        const std::int64_t day = DayOf(times.Start) + last - 1, points = user["TodaysPt"].Number();
        const Standing then = standingAt(sightOf(call), day, BeginOfDay(day + 1), points);
        // This entry also tells PostMissedLegionDay that the day is done, so its rewards aren't
        // given again.
        call.Notes["LegionDays"][std::uint64_t(day)] = points;             // for mates who come back later
        // getHistory builds the row of the running day with the same fields. Change both together.
        note["History"][std::uint64_t(last)] = Data::Table{{"Day", last}, {"GroupRank", then.groupRank}, {"TeamName", Data::Table{{"Str", then.name}}}, {"TeamDailyPt", then.teamPoints},
                                                           {"InTeamRank", then.inTeam}, {"UserDailyPt", points}, {"MemberNum", MATES + 1}};
        Data::Table told{{"Day", last}, {"GroupRank", then.groupRank}, {"InTeamRank", then.inTeam}, {"MemberNum", MATES + 1}, {"IsNormaCleared", points >= NORM}};
        // Without points there is a report but no reward. The gifts are made right here, while the
        // popups only describe them.
        if (points) told["Rewards"] = Data::Table{{"1", popup("TXT_LEGION__FOR_GROUP", GiveForPlace(call, GROUP_PLACES, then.groupRank), 1)},
                                                  {"2", popup("TXT_LEGION__FOR_TEAM", GiveForPlace(call, TEAM_PLACES, then.inTeam), 2)}};
        // Kept and not answered at once, because enter comes through here too, and only
        // getEventData tells it.
        Keep(call, "LegionDay", told);
    }
    // Who hasn't entered begins no day, though a day that was open has been closed above.
    if (last == today || !user["IsFirstEntry"].Flag()) return;
    // After the event this stores 0, so nothing is open any more and the next visit closes
    // nothing.
    note["Day"] = today;
    user["TodaysPt"] = 0;
    // Items left over stay, up to 99: 98 and three new ones make 99. No new ones come once the
    // event is over.
    if (today) user["ChanceItemNum"] = std::min<std::int64_t>(user["ChanceItemNum"].Number() + ITEMS, 99);
}

}    // namespace

// Those of the last day on which he was there. Its event is some time ago.
void PostMissedLegionDay(const Owner& player, GameServer& server) {
    // The counterpart of endDay for a player who stayed away until the event was over and another
    // one is at hand. endDay would throw such a note away without closing its day.
    const Value note = player.Notes["Legion"], user = player.Mode["Legion.User"];
    const std::int64_t last = note["Day"].Number(), points = user["TodaysPt"].Number();
    EventTimes times = server.Events.Of("legion", player.Now);
    // Event is one above the number, so 4 stands for event 3. If the present event is 3, its day
    // is left to endDay. If it is 5, the loop steps back to 4 and then 3, each time by asking for
    // the second before the announcement.
    if (!last || note["Event"].Number() > times.Number) return;
    while (times.Number >= note["Event"].Number()) times = server.Events.Of("legion", times.Announced.AddSeconds(-1));
    const std::int64_t day = DayOf(times.Start) + last - 1;
    const Value told = player.Notes["LegionDays"][std::uint64_t(day)];
    // Closed already, by endDay or by an earlier run of this. Going on would give the rewards
    // twice.
    if (told.Exists()) return;
    told = points;                                         // for mates who come back later, also if he hasn't played
    if (!points) return;
    // The times are those of the past event, as matesOf needs them to find who was there and what
    // made-up users had.
    const Standing then = standingAt({server, IdOf(player), times}, day, BeginOfDay(day + 1), points);
    // The same two groups of rewards as in endDay, but with a letter instead of popups.
    for (auto [group, place] : {std::pair{GROUP_PLACES, then.groupRank}, {TEAM_PLACES, then.inTeam}}) GiveForPlace(player, group, place, 0, LETTER);
}

namespace {

void getEventData(Call& call) {
    const Value user = call.Mode["Legion.User"];
    TellPlans(call);                                       // it may be another day than when he signed in
    // Has to come before the standing, which reads TodaysPt, and before the look at what is
    // untold, since it may put the day's report there.
    endDay(call);
    tellStanding(call);
    const Value answer = call.Result["Mode.Legion.GetEventData"];
    if (IsUntold(call, "LegionDay")) answer["LastDailyResult"] = TellUntold(call, "LegionDay");
    // The final reward comes in the reward phase alone, once, and only for those with points.
    if (timesOf(call).PhaseAt(call.Now) != Phase::REWARD || user["IsFinalRewardReceived"].Flag() || !user["TotalPt"].Number()) return;
    // Fresh from tellStanding, which looks the place up for everybody with points.
    const std::int64_t place = user["UserRank"].Number();
    // While a result is still untold, it isn't made again, so the gift isn't either. The flag
    // handed to Keep is the one that was asked above.
    if (!IsUntold(call, "legion"))
        Keep(call, "legion", {{"UserRank", place}, {"Rewards", Data::Table{{"1", popup("TXT_LEGION__FOR_ALL", GiveForPlace(call, TOTAL_PLACES, place), 1)}}}}, {.Flag = "Legion.User.IsFinalRewardReceived"});
    answer["FinalResult"] = TellUntold(call, "legion");
}

void enter(Call& call) {
    const Phase phase = timesOf(call).PhaseAt(call.Now);
    if (phase != Phase::PREPARATION && phase != Phase::MATCH) throw Refusal();
    // Must be set before endDay, which otherwise returns before it opens the day and hands out the
    // items.
    call.Mode["Legion.User.IsFirstEntry"] = true;
    endDay(call);
    tellStanding(call);
}

Data::Table ranked(const Call& call, std::uint64_t id, std::int64_t total, std::int64_t place) {
    return {{"Index", place}, {"User", TellRanked(call, id)}, {"TotalPt", total}, {"UserRank", place}};
}

void getUserRanking(Call& call) {
    constexpr std::uint64_t TOP = 10;
    const Ranking ranking(call, "legion");
    const Value answer = call.Result["Mode.Legion.UserRanking"];
    // A place that nobody holds gets no entry in the answer.
    const auto tell = [&](const Value& to, std::int64_t place) { if (auto one = ranking.At(place)) to = ranked(call, one->User, one->Points, place); };
    for (std::uint64_t place = 1; place <= TOP; ++place) tell(answer["TopRankingUsers"][place], std::int64_t(place));
    const std::int64_t own = ranking.PlaceOf(IdOf(call));
    // Without a place there are no neighbours to show. Otherwise place 12 shows 11 and 13.
    if (!own) return;
    call.Mode["Legion.User.UserRank"] = own;
    tell(answer["UpBorderRankUser"], own - 1);
    tell(answer["DownBorderRankUser"], own + 1);
}

void getMemberData(Call& call) {
    const Value users = call.Result["Mode.Legion.GetMemberData.Users"], user = call.Mode["Legion.User"];
    if (!eventDay(timesOf(call), call.Now) || !user["IsFirstEntry"].Flag()) return;
    const std::int64_t day = DayOf(call.Now);
    // Begins with the player himself, whom matesOf leaves out. That makes twelve rows.
    std::vector<std::pair<std::int64_t, std::uint64_t>> order{{user["TodaysPt"].Number(), IdOf(call)}};
    for (const Mate& mate : matesOf(sightOf(call), day, call.Now)) order.emplace_back(mate.Points, mate.User);
    std::ranges::sort(order, std::greater());
    std::int64_t rank = 0;                                                 // who has as many points shares a place
    for (std::uint64_t place = 1; auto [points, id] : order) {
        // Points of 900, 700, 700 and 300 give the places 1, 2, 2 and 4, just as standingAt counts
        // them. Since place begins at 1, the row before is order[place - 2], and the first row
        // must not look there.
        if (place == 1 || points != order[place - 2].first) rank = std::int64_t(place);
        // A made-up user was last seen some hundredths of the day so far ago: ten hours into the
        // day, a draw of 25 means 2.5 hours. It never falls before the day began.
        const double since = call.Now.SecondsSince(BeginOfDay(day)) * double(Drawn(id, std::uint64_t(day), 100)) / 100;
        const DateTime last = IsOtherUser(id) ? call.Now.AddSeconds(-since) : FindUser(call, id).LastSeen;
        users[place] = Data::Table{{"Index", std::int64_t(place)}, {"User", SeenUser(call, id)}, {"TodaysPt", points}, {"InTeamRank", rank}, {"LastActionDt", last.ToText()}};
        ++place;
    }
}

void getHistory(Call& call) {
    const Value days = call.Result["Mode.Legion.GetHistory.DailyHistorys"], user = call.Mode["Legion.User"];
    // Closed days come from the notes. The running one is worked out anew and goes into the answer
    // only, as endDay writes the lasting row.
    days = call.Notes["Legion.History"].Table();
    const std::int64_t today = eventDay(timesOf(call), call.Now);
    if (!today || !user["IsFirstEntry"].Flag()) return;
    const Standing now = standingAt(sightOf(call), DayOf(call.Now), call.Now, user["TodaysPt"].Number());
    days[std::uint64_t(today)] = Data::Table{{"Day", today}, {"GroupRank", now.groupRank}, {"TeamName", Data::Table{{"Str", now.name}}}, {"TeamDailyPt", now.teamPoints},
                                             {"InTeamRank", now.inTeam}, {"UserDailyPt", user["TodaysPt"].Number()}, {"MemberNum", MATES + 1}};
}

// ---- Rooms ---------------------------------------------------------------------------------------------------------

void check(const Call& call) {
    // Rooms close for the day once LEGION_HOURS have passed, even though the event's day itself
    // goes on.
    const bool isOpen = eventDay(timesOf(call), call.Now) && passed(DayOf(call.Now), call.Now) < 1;
    if (!isOpen || !call.Mode["Legion.User.IsFirstEntry"].Flag() || BpOf(call) < BP) throw Refusal();
}

// The wish alone isn't enough, he must have an item left. None is taken here, that happens in end.
bool wantsItem(const Call& call) { return call.Params["UseChanceItem"].Flag() && call.Mode["Legion.User.ChanceItemNum"].Number() > 0; }

// One of the other clubs that are trained no better than the team, or of those that are the least.
Data::Table rivalFor(const Call& call, const Room& room, Data own) {
    constexpr std::int64_t CLUBS = 20, LEAST = 3;
    // Average level of a card, rounded down: 500 levels on 11 cards are 45. A team without cards
    // would divide by zero.
    const auto levelOf = [](const Value& team) { return FiguresOf(team).Levels / std::int64_t(team["Cards"].Table().size()); };
    std::vector<std::pair<std::int64_t, std::int64_t>> clubs;              // level, number
    for (std::int64_t id = 1; id <= CLUBS; ++id) {
        Data club = RivalOfCards(call, id);
        // A club with the team's own emblem is no rival.
        if (Value(club)["EmblemId"].Number() != Value(own)["EmblemId"].Number()) clubs.emplace_back(levelOf(Value(club)), id);
    }
    std::ranges::sort(clubs);
    // The clubs are sorted by level, so those that suit are the first ones, and their count is
    // enough to draw from them.
    const auto suited = std::ranges::count_if(clubs, [level = levelOf(Value(own))](auto& club) { return club.first <= level; });
    // With levels 10, 20, 30, 40 and a team of 35, one of the first three is drawn. If none suits,
    // it is still one of the three weakest, so at least LEAST clubs must be left in the list. The
    // room's seed gives each member the same rival.
    return RivalOfCards(call, clubs[Drawn(room.Seed, 2, std::uint64_t(std::max<std::int64_t>(suited, LEAST)))].second);
}

void tellRoom(Call& call, Room& room) {
    const auto state = room.HasBegun ? GROUP_MATCH_STATE::SECOND_POLLING_OK : GROUP_MATCH_STATE::WAITING_FOR_READY_HOST;
    // The first member counts as the host, so a room must not be empty here.
    call.Work["Mode.Legion.Room"] = Data::Table{{"RoomCode", room.Code}, {"HostUserId", std::int64_t(room.Members[0].User)}, {"MatchState", int(state)}};
    if (!room.HasBegun) return;
    call.Work["Mode.Legion.MatchRoomId"] = room.Code;
    const Data::Table own = TeamOfCards(call, room);
    StartTogether(call, room, {.Type = TYPE::LEGION, .Name = TextFor(call, "レギオン | Legion"), .Rival = rivalFor(call, room, own), .Own = own,
                               .Setting = SETTING, .Bp = BP, .UserExp = 30, .CardExp = 600, .Result = "Legion"});
    // end compares this with the event running then, and counts the points only if they match.
    call.Notes["Match.Event"] = timesOf(call).Number;
    call.Notes["Match.Until"] = timesOf(call).End.ToText();    // its points count for nothing after that
    // Items is the count of the whole room and raises the points. HasItem is the player's own
    // choice and decides whether he pays with one.
    call.Notes["Match.Items"] = ItemsIn(room);
    call.Notes["Match.HasItem"] = call.Notes["Legion.UsesItem"].Flag();
}

void useItem(Call& call, Room& room) {
    // Remembered until the room begins, when tellRoom copies it into the match.
    call.Notes["Legion.UsesItem"] = wantsItem(call);
    UseItem(call, room, wantsItem(call));
}

void createRoom(Call& call) {
    // Comes first, so that a refused player leaves no room behind.
    check(call);
    Room& room = OpenForCards(call, ROOM, std::uint64_t(call.Params["UserCardId"].Number()));
    useItem(call, room);
    tellRoom(call, room);
}

// While nobody else has made a room, two of somebody made-up are there.
void searchRooms(Call& call) {
    // Made-up rooms go into the same lobby, so the loop below lists them like those of players.
    Lobby& rooms = call.Server.Rooms;
    if (rooms.All(call, ROOM).empty())
        for (std::int64_t i = 0; i < 2; ++i) {
            // The hosts follow from the day's number, so they stay the same for the day.
            Room& room = OpenForCards(call, ROOM, FindOtherUser(mateOf(DayOf(call.Now), i), call.Now));
            // The first room gets three guests, the second five.
            for (std::int64_t guests = 3 + 2 * i; guests; --guests) LetOthersBringCards(call, room, 0);
        }
    const Value found = call.Result["Mode.Legion.Room.SearchRoom.Rooms"];
    for (std::int64_t index = 1; Room* room : rooms.All(call, ROOM)) {
        found[std::uint64_t(index)] = Merged(RowOf(call, *room), {{"Index", index}, {"ChanceItemNum", ItemsIn(*room)}, {"SelfExists", room->Find(IdOf(call)) != nullptr}});
        ++index;
    }
}

void getRoomInfo(Call& call) { TellRoomInfo(call, ROOM, call.Result["Mode.Legion.Room.GetRoomInfo"]); }

void enterRoom(Call& call) {
    check(call);
    Room* const room = call.Server.Rooms.Find(call, ROOM, call.Params["RoomCode"].Text());
    // A code without a room and a room that doesn't take him look the same to the client: IsFound
    // is false, and nothing is refused.
    const bool isFound = room && EnterWithCard(call, *room, std::uint64_t(call.Params["UserCardId"].Number()));
    call.Result["Mode.Legion.Room.EnterRoom.IsFound"] = isFound;
    if (!isFound) return;
    useItem(call, *room);
    tellRoom(call, *room);
}

void pollRoom(Call& call) {
    Room* const own = call.Server.Rooms.Find(call, ROOM, call.Params["RoomCode"].Text());
    // Only a member may change his mind, and only until the room begins. It has to happen before
    // PollRoom, after which tellRoom may start the match with the choice as it stands.
    if (own && !own->HasBegun && own->Find(IdOf(call)) && call.Params["IsChangeUseChanceItem"].Flag()) useItem(call, *own);
    if (Room* const room = PollRoom(call, ROOM, 1, call.Result["Mode.Legion.Room.Polling"])) tellRoom(call, *room);
}

void leaveRoom(Call& call) {
    call.Server.Rooms.Leave(call);
    // Replaces the whole entry, so code and host of the room are gone as well.
    call.Work["Mode.Legion.Room"] = Data::Table{{"MatchState", int(GROUP_MATCH_STATE::DESTROYED)}};
}

// ---- What a match brings -------------------------------------------------------------------------------------------

void end(Call& call, const MatchEnd& match) {
    constexpr std::int64_t FOR_A_GRADE = 50, FOR_A_MEMBER = 5, FOR_AN_ITEM = 20, BONUS = 150;
    const Value user = call.Mode["Legion.User"];
    // Paid before the result is looked at, so a match without one costs the item too.
    if (match.Match["HasItem"].Flag()) user["ChanceItemNum"] = std::max<std::int64_t>(user["ChanceItemNum"].Number() - 1, 0);
    if (match.Result == RESULT::NONE) return;
    const Value team = match.Match["Reply.HomeTeam"];
    for (const auto mate : MatesIn(call, team)) MetUser(call, mate);
    const CardTeamFigures figures = FiguresOf(team);
    const std::int64_t goals = call.Params["SelfScore"].Number() - call.Params["RivalScore"].Number(), items = match.Match["Items"].Number();
    // The mean is rounded down: grades of 7, 5 and 4 make 5.
    const std::int64_t grades[]{GradeOf(goals, -2, 4), GradeOf(figures.Rarity, 100, 450), GradeOf(figures.Levels, 11, 440)}, total = (grades[0] + grades[1] + grades[2]) / 3;
    // All three are percentages: 11 users give 150, three items 160, and a bonus hour 150.
    const std::int64_t members = 100 + (figures.Users - 1) * FOR_A_MEMBER, chance = 100 + items * FOR_AN_ITEM, hours = isBonus(call.Now) ? BONUS : 100;
    const EventTimes times = timesOf(call);
    const bool counts = match.Match["Event"].Number() == times.Number && times.PhaseAt(call.Now) == Phase::MATCH;     // or all places stand
    // With those rates, grade 5 is 250 * 150 * 160 / 10000 = 600, and 900 in a bonus hour.
    // Multiplying first loses less to rounding. The old total is taken here, before the points are
    // added, as GiveForPoints needs both ends.
    const std::int64_t points = counts ? total * FOR_A_GRADE * members * chance / 10'000 * hours / 100 : 0, before = user["TotalPt"].Number();
    match.Answer["ptReward"] = Data::Table{{"MemberNum", figures.Users}, {"MemberNumBonusRate", members}, {"ChanceItemNum", items}, {"ChanceItemBonusRate", chance}, {"GoalDiffGrade", grades[0]},
        {"GoalDiffValue", goals}, {"AvgRarityGrade", grades[1]}, {"AvgRarityValue", figures.Rarity}, {"TotalCardLvGrade", grades[2]}, {"TotalCardLvValue", figures.Levels},
        {"TotalGrade", total}, {"TotalGradeValue", total * FOR_A_GRADE}, {"TotalPt", points}, {"IsBonusTime", hours > 100}, {"BonusTimeBonusRate", hours}};
    user["TotalPt"] += points;
    user["TodaysPt"] += points;
    GiveForPoints(call, TOTAL_POINTS, before, before + points, LETTER);        // no page after the match tells of them, nor of the coins
    // The coins come for each match with a result, even if its points don't count.
    Post(call, {CATE::STORE_COIN, std::uint64_t(CSDEF::COIN_STORE::STORE_ID::LEGION), 0, 20}, TextFor(call, LETTER));
    // Last, because places and sums are worked out from the points added above.
    tellStanding(call);
}

}    // namespace

void TellLegion(const Owner& player, const EventTimes& times) {
    const Value system = player.Mode["Legion.System"], schedule = system["Schedule"];
    // Works only on data that has a schedule already, and doesn't create one.
    if (!schedule.Exists()) return;
    const DateTime now = player.Now, today = BeginOfDay(DayOf(now));
    const std::int64_t day = eventDay(times, now);
    const auto period = [](DateTime from, DateTime to, int index = 1) { return Data::Table{{"Index", index}, {"StartDt", from.ToText()}, {"EndDt", to.ToText()}}; };
    // The order matters: day is 0 both before and after the event, and only the start tells these
    // two apart.
    const EVENT_STATUS status = day ? EVENT_STATUS::PLAY : now < times.Start ? EVENT_STATUS::PRE_ENTRY : EVENT_STATUS::RESULT;
    for (auto [name, value] : std::initializer_list<std::pair<const char*, std::int64_t>>{
             {"LegionId", times.Number + 1}, {"Day", day}, {"TotalDay", DayOf(times.End) - DayOf(times.Start)}, {"DailyNormaPt", NORM}, {"DailyChanceItemNum", ITEMS},
             {"TodaysFormationId", TodaysFormation(now)}, {"ConsumeBp", BP}, {"PollingIntervalSec", 2}, {"EventStatus", std::int64_t(status)}, {"TotalPtRewardGroupId", TOTAL_POINTS},
             {"PersonalRankRewardGroupId", TOTAL_PLACES}, {"InTeamRankRewardGroupId", TEAM_PLACES}, {"GroupRankRewardGroupId", GROUP_PLACES}})
        system[name] = value;
    schedule["EventSchedule"] = period(times.Announced, times.RewardEnd);      // its screen is open from the preparation on
    // Taken away first, so that nothing of an earlier day stays when there is no day now.
    for (auto name : {"TodaysEventSchedule", "TodaysMatchSchedule", "TodaysBonusSchedules"}) schedule[name].Remove();
    if (!day) return;
    schedule["TodaysEventSchedule"] = period(today, today.AddSeconds(24 * HOUR));
    // The same span that passed uses, so the client's closing time agrees with check.
    schedule["TodaysMatchSchedule"] = period(today, today.AddSeconds(LEGION_HOURS * HOUR));
    for (int index = 1; auto& bonus : BONUS_HOURS) {
        // From the same table as isBonus, so the hours shown are the hours that count.
        schedule["TodaysBonusSchedules"][std::uint64_t(index)] = period(today.AddSeconds(bonus.from * HOUR), today.AddSeconds(bonus.to * HOUR), index);
        ++index;
    }
}

// Ties end to the type with which tellRoom starts its matches.
const Ending LEGION_ENDING(TYPE::LEGION, end);

const Commands LEGION{
    {"mode.legion.GetEventData", getEventData},
    {"mode.legion.Entry", enter},
    {"mode.legion.GetMemberData", getMemberData},
    {"mode.legion.GetUserRanking", getUserRanking},
    {"mode.legion.GetHistory", getHistory},
    {"mode.legion.room.CreateRoom", createRoom},
    {"mode.legion.room.SearchRooms", searchRooms},
    {"mode.legion.room.GetRoomInfo", getRoomInfo},
    {"mode.legion.room.EnterRoom", enterRoom},
    {"mode.legion.room.Polling", pollRoom},
    {"mode.legion.room.LeaveRoom", leaveRoom},
};

}    // namespace standin
