/*
 * Works out who stands where in an event, and gives what points and places bring. A ranking isn't
 * kept between calls: each one reckons the points of the made-up users anew from their id, the
 * event and the time, adds the players' own and sorts them. GiveGroup walks a group of rewards,
 * and a function handed to it says how often a row counts, for points as for places. Final rewards
 * go out by GiveLastResult during the reward phase or by PostMissedResults later, and both look at
 * the flag isGiven first.
 */
#include "standin/server/Ranking.h"

#include "engine/text/Format.h"
#include "standin/server/Drawn.h"
#include "standin/server/GameServer.h"
#include "standin/server/Mails.h"
#include "standin/server/Matches.h"
#include "standin/server/OtherUsers.h"
#include "standin/server/Plans.h"
#include "standin/server/Supporters.h"
#include "standin/server/Tables.h"
#include "standin/server/Untold.h"

namespace standin {

namespace {

// Where the client reads them, below Mode, and what the best one of the made-up users has in the end.
struct Event {
    const char *name, *points, *place, *isGiven, *rewards;
    double best;
    const char* title;
    double hours = 24;             // of each day there are matches
};
// pointsOf reckons with the position of a row and the number of rows: a new or moved one changes
// the points of made-up users, in running events too.
constexpr Event EVENTS[] = {
    {"rs", "Rs.User.Pt", "Rs.User.Rank", "Rs.User.IsRankingRewardSent", "Rs.RankingRewardGroupId", 300'000, "ライジングスタジアム | Rising Stadium"},
    {"rs2", "Rs2.User.Pt", "Rs2.User.Rank", "Rs2.User.IsRankingRewardSent", "Rs2.RankingRewardGroupId", 300'000, "ライジングスタジアム第2弾 | Rising Stadium 2"},
    {"jd", "Jd.User.Pt", "Jd.User.Rank", "Jd.IsRankingRewardSent", "Jd.RankingRewardGroupId", 30'000, "ジュエルデュエル | Jewel duel"},
    {"rd", "Rd.EventUser.Common.Pt", "Rd.EventUser.Common.Rank", "Rd.EventUser.IsRankingRewardSent", "Rd.RankingRewardGroupId", 30'000, "ジリズズ | Zirizuz"},
    {"legion", "Legion.User.TotalPt", "Legion.User.UserRank", "Legion.User.IsFinalRewardReceived", "Legion.System.PersonalRankRewardGroupId", 30'000, "レギオン | Legion", LEGION_HOURS}};

const Event& find(const std::string& name) {
    const auto found = std::ranges::find(EVENTS, name, &Event::name);
    return found != std::end(EVENTS) ? *found : throw std::invalid_argument("there is no ranking of " + name);
}

// How much of its matches has been played.
double passedOf(const Event& event, const EventTimes& times, engine::DateTime now) {
    constexpr double DAY = 86'400, HOURS = 24;
    const auto today = BeginOfDay(DayOf(now));
    // Hours without matches are left out by stretching the others: with 21 hours a day, 10.5 hours
    // after its beginning count as 12, and from 21 on the day is over.
    const double ofToday = std::min(now.SecondsSince(today) * HOURS / event.hours, DAY), all = times.MatchEnd.SecondsSince(times.Start);
    return all ? std::clamp((today.SecondsSince(times.Start) + ofToday) / all, 0., 1.) : 0;
}

// Some play twice a day, others ten times, and few of them well. Others lead in each event.
std::int64_t pointsOf(std::uint64_t user, const Event& event, std::int64_t number, double passed) {
    // An event and its number have two draws of their own: number 3 of jd, the third row, makes 3
    // * 5 + 2 = 17 and takes 34 and 35. The event must be the one in EVENTS and not a copy, as its
    // address gives the position.
    const auto subject = std::uint64_t(number) * std::size(EVENTS) + std::uint64_t(&event - EVENTS);
    const double matches = 20 + double(Drawn(user, subject * 2, 80)), skill = double(1 + Drawn(user, subject * 2 + 1, 1000)) / 1000;
    // Points grow match by match: with a best of 30,000, skill 0.5, 40 matches and a quarter
    // passed, 10 are played, which makes 30,000 * 0.25 * 10 / 40 = 1,875.
    return std::int64_t(event.best * skill * skill * std::floor(matches * passed) / matches);
}

// How often these points earn it.
int timesEarned(const content::Rows& row, std::int64_t points) {
    const auto start = std::int64_t(row.Number("reward_range_start")), floor = std::int64_t(row.Number("reward_range_loop_floor"));
    if (CSDEF::REWARD::RTYPE(row.Number("reward_rtype")) != CSDEF::REWARD::RTYPE::LOOP) return points >= start;
    // In a loop, start is the step from one reward to the next. With a floor of 1,000 and a step
    // of 500, 999 points earn none, 1,000 one and 2,000 three.
    return points < floor ? 0 : start ? int((points - floor) / start) + 1 : 1;
}

std::vector<Ranked> rankedIn(GameServer& server, const Event& event, std::int64_t number, double passed) {
    std::vector<Ranked> ranked;
    for (std::uint64_t id = OtherUser::FIRST_ID; id < OtherUser::FIRST_ID + OtherUser::COUNT; ++id)
        if (const auto points = pointsOf(id, event, number, passed)) ranked.push_back({id, points});
    for (auto& [id, player] : server.Players.All()) {
        Data work = player.Work, notes = player.Notes;
        const Value before = Value(notes)["EventsBefore"][event.name][std::uint64_t(number)];      // of who has come back since then
        // A player who has gone on to another number counts with what PostMissedResults noted of
        // this one.
        const bool isThere = Value(notes)["Events"][event.name].Number() == number;
        if (const auto points = isThere ? Value(work)["Mode"][event.points].Number() : before.Number())
            ranked.push_back({std::uint64_t(Value(work)["User.UserId"].Number()), points});
    }
    // Of equal points the higher id goes first, so nobody shares a place. PostMissedResults must
    // compare in the same way.
    std::ranges::sort(ranked, std::greater(), [](const Ranked& one) { return std::pair(one.Points, one.User); });
    return ranked;
}

}    // namespace

Ranking::Ranking(const Call& call, const std::string& name) {
    const Event& event = find(name);
    const EventTimes times = call.Server.Events.Of(name, call.Now);
    _ranked = rankedIn(call.Server, event, times.Number, passedOf(event, times, call.Now));
}

std::int64_t Ranking::PlaceOf(std::uint64_t user) const {
    const auto found = std::ranges::find(_ranked, user, &Ranked::User);
    return found == _ranked.end() ? 0 : found - _ranked.begin() + 1;
}

const Ranked* Ranking::At(std::int64_t place) const { return place < 1 || place > std::ssize(_ranked) ? nullptr : &_ranked[std::size_t(place - 1)]; }

std::int64_t PointsOfOther(std::uint64_t user, const std::string& name, const EventTimes& times, engine::DateTime time) {
    const Event& event = find(name);
    return pointsOf(user, event, times.Number, passedOf(event, times, time));
}

Data::Table TellRanked(const Call& call, std::uint64_t user) {
    Data::Table told = SeenUser(call, user);
    if (user == IdOf(call)) told["TeamName"] = call.User["Team.TeamName"].Text();
    return told;
}

void TellRanking(const Call& call, const std::string& event, const Value& answer) {
    constexpr std::uint64_t TOP = 10;
    const Ranking ranking(call, event);
    const auto tell = [&](const Value& to, std::int64_t place) {
        if (const auto one = ranking.At(place))
            to = Data::Table{{"Index", place}, {"User", TellRanked(call, one->User)}, {"Pt", one->Points}, {"Rank", place},
                             {"Common", Data::Table{{"Entered", true}, {"Pt", one->Points}, {"Rank", place}}}};    // some events look there
    };
    for (std::uint64_t place = 1; place <= TOP; ++place) tell(answer["TopRankingUsers"][place], std::int64_t(place));
    const std::int64_t own = ranking.PlaceOf(IdOf(call));
    if (!own) return;
    call.Mode[find(event).place] = own;
    // For the first player this asks for place 0, and the next line may ask beyond the last: At
    // finds nobody there, and the row isn't written.
    tell(answer["UpBorderRankUser"], own - 1);
    tell(answer["DownBorderRankUser"], own + 1);
}

Data::Table GiveGroup(const Owner& player, std::int64_t group, const Times& timesOf, const std::string& letter) {
    Data::Table rewards;
    for (auto row = Table("MasterReward"); group && row.Next();) {
        const std::int64_t times = Whole(row, "reward_group_id") == group ? timesOf(row) : 0;
        if (times < 1) continue;
        Reward reward = ReadReward(row);
        reward.Number *= times;
        const auto tell = [&](const Data::Table& given) {
            const int index = int(rewards.size()) + 1;
            rewards[std::to_string(index)] = Merged(given, {{"Index", index}, {"IsHighlight", row.Number("is_highlight") != 0}});
        };
        if (row.Number("is_mail") != 0 || !letter.empty()) {
            Post(player, reward, TextFor(player, letter.empty() ? row.Text("mail_text") : letter));
            tell(Merged(WriteReward(reward), {{"IsMail", true}}));
        } else if (reward.Cate == CATE::RANDOM_BOX || reward.Cate == CATE::CARD_LOTTERY) {
            // Give opens one box whatever the number is, so a row with 2 boxes, earned 3 times,
            // makes 6 calls and 6 entries in the reply.
            for (std::int64_t draw = 0; draw < reward.Number; ++draw) tell(GiveOrPost(player, {reward.Cate, reward.Id, reward.SubId}));     // one each time
        } else {
            tell(GiveOrPost(player, reward));
        }
    }
    return rewards;
}

Data::Table GiveForPoints(const Owner& player, std::int64_t group, std::int64_t before, std::int64_t now, const std::string& letter) {
    // Only what lies between both counts: with a loop from 1,000 in steps of 500, going from 1,000
    // to 2,000 points earns 3 - 1 = 2. The points before a win must be those of the last call, or
    // rewards come twice.
    return GiveGroup(player, group, [=](auto& row) { return timesEarned(row, now) - timesEarned(row, before); }, letter);
}

bool IsForPlace(const content::Rows& row, std::int64_t place) { return place >= Whole(row, "reward_range_start") && place <= Whole(row, "reward_range_end"); }

Data::Table GiveForPlace(const Owner& player, std::int64_t group, std::int64_t place, std::int64_t division, const std::string& letter) {
    return GiveGroup(player, group, [=](auto& row) { return Whole(row, "opt_value_1") == division && IsForPlace(row, place); }, letter);
}

void GiveLastResult(Call& call, const std::string& name, std::int64_t group, const Value& answer) {
    const Event& event = find(name);
    const Value place = call.Mode[event.place];
    if (PhaseOf(call, name) != Phase::REWARD) return;
    // A result that is kept but not yet told has its rewards given already, as that happens while
    // Keep's arguments are made. Then it is only told.
    if (!call.Mode[event.isGiven].Flag() && !IsUntold(call, name)) {
        place = Ranking(call, name).PlaceOf(IdOf(call));
        if (!place.Number()) return;
        Keep(call, name, {{"Rank", place.Number()}, {"Rewards", GiveForPlace(call, group, place.Number())}}, {.Flag = event.isGiven});
    }
    for (auto& [what, told] : TellUntold(call, name)) answer[what] = told;
}

void PostMissedResults(const Owner& player, GameServer& server) {
    for (const Event& event : EVENTS) {
        const std::int64_t last = player.Notes["Events"][event.name].Number(), points = player.Mode[event.points].Number();
        const Value isGiven = player.Mode[event.isGiven];
        if (!last || !points || last == server.Events.Of(event.name, player.Now).Number) continue;
        player.Notes["EventsBefore"][event.name][std::uint64_t(last)] = points;    // others may still come for theirs
        // IsUntold has to be asked before Forget. If it says yes, GiveLastResult has given the
        // rewards already, and nothing is posted.
        const bool isUntold = IsUntold(player, event.name);
        Forget(player, event.name);
        if (isGiven.Flag() || isUntold) continue;
        // Set before anything is posted, so that a further call finds it and posts nothing.
        isGiven = true;
        // The share passed is 1, so the made-up users have their final points. He doesn't count
        // himself, as the comparison is strict: with 12 better ones his place is 13.
        const auto better = std::ranges::count_if(rankedIn(server, event, last, 1), [&](const Ranked& one) { return std::pair(one.Points, one.User) > std::pair(points, IdOf(player)); });
        const std::string letter = engine::Format(TextFor(player, "{0} {1}位 | {0}: no. {1}"), TextFor(player, event.title), better + 1);
        GiveForPlace(player, player.Mode[event.rewards].Number(), better + 1, 0, letter);
    }
}

}    // namespace standin
