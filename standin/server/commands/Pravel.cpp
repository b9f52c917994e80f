// The season that mirrors the real league. Each club of its two divisions is led by one user, and the server plays a matchday a day. Every
// player takes part with the club that he follows when the season begins; clubs go down and come up for the next one.
#include "client/workdata/enums/Pravel.h"
#include "engine/text/Number.h"
#include "standin/server/Deeds.h"
#include "standin/server/Drawn.h"
#include "standin/server/LeagueReplies.h"
#include "standin/server/OtherUsers.h"
#include "standin/server/Plans.h"
#include "standin/server/Ranking.h"
#include "standin/server/Supporters.h"
#include "standin/server/Tables.h"
#include "standin/server/Teams.h"
#include "standin/server/Untold.h"
#include "standin/server/Yells.h"

#include <sstream>

namespace standin {

namespace {

using engine::DateTime;
using CSDEF::PRAVEL::DIV, CSDEF::PRAVEL::MAX_SEC;

// A season takes these days from its first one to the first one of the next. Sections are played
// one a day, and the days after section ALL leave time to see the result and collect rewards.
constexpr std::int64_t LENGTH = 49;                        // days; the last ones are for the result
constexpr int REGULAR = int(MAX_SEC::P2), ALL = REGULAR + int(MAX_SEC::PLAYOFF);      // the first division rests on some days
// Seconds from BeginOfDay, not from midnight: 16 hours later being 19:00, the day begins at 03:00.
// startTime counts its 19 hours from midnight, so the two have to change together.
constexpr double KICK_OFF = 16 * 3600;                     // 19:00
// The play-offs are left out, as they have no table and no clubs of their own. Loops over this use
// the value less one as an index into Users.
constexpr DIV DIVISIONS[] = {DIV::P1, DIV::P2};
// Season 2, section 13, match 5 gives 201305. Dividing by OF_SEASON gives the season back, and the
// remainder divided by OF_SECTION the section. This holds while a section has fewer than 100
// matches and a season fewer than 1000 sections.
constexpr std::int64_t OF_SEASON = 100'000, OF_SECTION = 100;                          // in the numbers of matches

int matchdaysOf(DIV division) { return int(division == DIV::P1 ? MAX_SEC::P1 : division == DIV::P2 ? MAX_SEC::P2 : MAX_SEC::PLAYOFF); }

// The section in which a division has its matchday.
int sectionOf(DIV division, int matchday) {
    // Play-offs come after all regular sections, one a day.
    if (division == DIV::PLAYOFF) return REGULAR + matchday;
    const int days = matchdaysOf(division) - 1;
    // Spreads the matchdays evenly, from the first section to the last, and rounds to the nearest.
    // If 34 matchdays had 42 sections, days would be 33: matchday 3 falls on 1 + 98 / 33 = 3 and
    // matchday 4 on 1 + 139 / 33 = 5, so section 4 is a day of rest.
    return 1 + ((matchday - 1) * (REGULAR - 1) + days / 2) / days;
}

// 0: it has none then.
int matchdayOf(DIV division, int section) {
    // Searches through sectionOf instead of turning its formula round, so that the two can't
    // disagree about a rounded day.
    for (int day = 1; day <= matchdaysOf(division); ++day)
        if (sectionOf(division, day) == section) return day;
    return 0;
}

std::int64_t idOf(std::int64_t season, int section, std::size_t match) { return season * OF_SEASON + section * OF_SECTION + std::int64_t(match); }

std::int64_t clubOf(const Owner& player) {
    const std::int64_t club = player.User["Decks.1.ClubId"].Number();
    // A deck without a club, or with a number above CLUBS, counts as club 1.
    return club && club <= OtherUser::CLUBS ? club : 1;
}

// ---- A season ------------------------------------------------------------------------------------------------------

struct Season {
    // No counts from 1, and Begin is a day number like that of DayOf. Both fix all kick-offs of
    // the season.
    std::int64_t No, Begin;                                // its first day
    // The stored notes of this season. Yells, points and the mark for rewards are written through
    // it although the Season is const.
    const Value Notes;
    std::array<std::vector<std::uint64_t>, 2> Users;       // of both divisions
    std::map<std::uint64_t, int> Clubs;                    // that they lead
    Competition League;

    // The number of sections that are over drives the rest: what is told, whose play-offs are
    // known, and whether rewards are due.
    int Over() const { return League.SectionsOver(); }
    bool IsOver() const { return Over() == ALL; }
    // The section after the last one that is over. It stays at ALL once the season has ended.
    int Present() const { return std::min(Over() + 1, ALL); }
    DateTime KickOff(int section) const { return BeginOfDay(Begin + section - 1).AddSeconds(KICK_OFF); }

    // Whoever isn't in the first division counts as one of the second, so ask only for users of
    // this season.
    DIV DivisionOf(std::uint64_t user) const { return std::ranges::find(Users[0], user) == Users[0].end() ? DIV::P2 : DIV::P1; }
    // Play-off sections are cut off at REGULAR, so their matches never change a table.
    std::vector<Standing> TableAfter(int section, DIV division) const { return League.TableAfter(std::min(section, REGULAR), Users[std::size_t(division) - 1]); }
    Standing Own(const Call& call) const {
        // Before the first section is over there is no place yet, which rank 0 tells.
        if (!Over()) return {.User = IdOf(call), .Rank = 0};
        const auto table = TableAfter(Over(), DivisionOf(IdOf(call)));
        return *std::ranges::find(table, IdOf(call), &Standing::User);
    }

    // A draw is enough for who plays at home.
    std::uint64_t Winner(int section, std::size_t match) const {
        // Sections are numbered from 1 but stored from 0. The score has a meaning only once that
        // section is over, so callers check Over first.
        const auto& [home, away, goals, ep] = League.Sections()[std::size_t(section - 1)].Matches[match];
        return goals[1] > goals[0] ? away : home;
    }

    // Second division: the third plays the sixth, the fourth the fifth. Who is left plays the sixteenth of the first one for his place.
    std::vector<CompetitionMatch> PlayOff(int matchday) const {
        // Until the tables are final, the matches stand without users. Their number is right
        // already, two on the first matchday and one on each later one, so their ids can be told
        // ahead.
        if (Over() < REGULAR) return std::vector<CompetitionMatch>(matchday == 1 ? 2 : 1);
        const auto second = TableAfter(REGULAR, DIV::P2);
        // The index is the rank less one: second[2] is the third and second[5] the sixth.
        if (matchday == 1) return {CompetitionMatch{second[2].User, second[5].User}, CompetitionMatch{second[3].User, second[4].User}};
        const bool isKnown = Over() >= REGULAR + matchday - 1;
        // The home side is known as soon as the regular sections are over, the other one only
        // after the second play-off. Until then it's 0. Playing at home, the sixteenth keeps his
        // place with a draw.
        if (matchday == 3) return {CompetitionMatch{TableAfter(REGULAR, DIV::P1)[15].User, isKnown ? Winner(REGULAR + 2, 0) : 0}};
        if (!isKnown) return {CompetitionMatch()};
        std::array<std::uint64_t, 2> winners{Winner(REGULAR + 1, 0), Winner(REGULAR + 1, 1)};
        const auto rankOf = [&](std::uint64_t user) { return std::ranges::find(second, user, &Standing::User)->Rank; };
        // If the sixth beats the third and the fourth beats the fifth, the sixth comes first in
        // the array and has to change places with the fourth. As a draw is enough at home, this
        // decides more than the order.
        if (rankOf(winners[1]) < rankOf(winners[0])) std::swap(winners[0], winners[1]);      // who stands higher plays at home
        return {CompetitionMatch{winners[0], winners[1]}};
    }

    DIV Next(DIV division, const Standing& user) const {
        // Needs the last play-off, so it may be called only when the season is over.
        const std::uint64_t riser = Winner(ALL, 0);
        const bool isPlayOffLost = DivisionOf(riser) == DIV::P2;
        // As many go down as come up: those below rank 16 make room for the first two of the
        // second division, and the sixteenth changes places with the winner of the play-offs only
        // if he lost to him.
        if (division == DIV::P1) return user.Rank > 16 || (user.Rank == 16 && isPlayOffLost) ? DIV::P2 : DIV::P1;
        return user.Rank <= 2 || user.User == riser ? DIV::P1 : DIV::P2;
    }
};

// They go with the day on which the first one has begun for this player.
Value notesOf(const Call& call) { return call.Notes["Begun.pravel.Seasons"]; }

// Nobody cheers for a club that isn't known yet.
std::int64_t yellsOf(const Owner& player, const Value& season, std::int64_t match, const CompetitionMatch& played, std::size_t side, DateTime kickOff) {
    const std::uint64_t user = side ? played.Away : played.Home;
    // The player's own yells are noted by match and count only for the side that he leads. Those
    // of others are worked out from the match, the side and the time.
    const std::int64_t own = user == IdOf(player) ? season["Yells"][std::uint64_t(match)].Number() : 0;
    return user ? own + YellsOfOthers(std::uint64_t(match), side, kickOff, player.Now) : 0;
}

// The level of its cheers makes a team stronger, and who has more than the other side has a bonus.
void addCheers(MatchPlan& plan, const std::array<std::int64_t, 2>& yells) {
    constexpr std::int64_t FOR_ALL = 20;                   // thousandths, if the other side has none
    for (std::size_t side = 0; side < 2; ++side) {
        // Side 0 is the home side. The plan knows its teams as own and rival, so which one is
        // meant depends on whether the player is at home.
        Data::Table& team = (side == 0) == plan.IsHome ? plan.Own : plan.Rival;
        team["YellLevelBuff"] = YellBonus(YellLevel(yells[side]));
        // The lead as a share of all yells: 30 against 10 gives 20 * 20 / 40 = 10 thousandths, and
        // the side behind gets 0. The divisor is at least 1, for matches without any yells.
        team["YellBonusBuff"] = std::max<std::int64_t>(yells[side] - yells[1 - side], 0) * FOR_ALL / std::max<std::int64_t>(yells[0] + yells[1], 1);
    }
}

// Builds a season anew from its notes, which must exist: first the users, then all regular
// sections, then the play-offs as far as they can be known. With isPlayed false the competition is
// asked not to play what is due.
Season open(Call& call, std::int64_t firstDay, std::int64_t no, bool isPlayed = true) {
    const Value notes = notesOf(call)[std::uint64_t(no)];
    std::array<std::vector<std::uint64_t>, 2> users;
    std::map<std::uint64_t, int> clubs;
    for (const DIV division : DIVISIONS) {
        for (const std::uint64_t club : notes["Divisions"][std::uint64_t(division)].Numbers()) {
            const bool isOwn = std::int64_t(club) == notes["Club"].Number();
            // The player takes the place of the leader of his club, so that club has one user and
            // not two.
            const std::uint64_t user = isOwn ? IdOf(call) : LeaderOfClub(int(club));
            users[std::size_t(division) - 1].push_back(user);
            clubs[user] = int(club);
        }
    }
    std::vector<Section> sections;
    // Seasons follow each other without a gap. If the first day is 100, the third season begins on
    // day 100 + 2 * 49 = 198.
    const std::int64_t begin = firstDay + (no - 1) * LENGTH;
    for (int section = 1; section <= REGULAR; ++section) {
        Section& added = sections.emplace_back(Section{BeginOfDay(begin + section - 1).AddSeconds(KICK_OFF), {}});
        for (const DIV division : DIVISIONS) {
            // Matches of both divisions go into one section, the first division's before the
            // second's. The position there becomes the last part of the match id, so this order
            // must not change while a season runs.
            const auto& all = users[std::size_t(division) - 1];
            if (const int day = matchdayOf(division, section))
                for (const auto& [home, away] : PairsOf(all.size(), std::size_t(day - 1))) added.Matches.push_back({all[home], all[away]});
        }
    }
    CompetitionPlan plan{.Match = {.Type = CSDEF::MATCH::TYPE::PRAVEL, .Id = no, .Name = TextFor(call, "ミラーリーグ | Mirror league"), .Setting = CSDEF::PRAVEL::MATCH_SETTING_ID}, .Sections = sections,
                         .IsPlayed = isPlayed};
    // The call is held by reference, so the plan must not outlive it. The rest is copied, since no
    // Season exists yet. Section and position give the same id under which the yells were noted.
    plan.Prepare = [&call, notes, no, begin](MatchPlan& match, int section, std::size_t at, const CompetitionMatch& played) {
        const DateTime kickOff = BeginOfDay(begin + section - 1).AddSeconds(KICK_OFF);
        addCheers(match, {yellsOf(call, notes, idOf(no, section, at), played, 0, kickOff), yellsOf(call, notes, idOf(no, section, at), played, 1, kickOff)});
    };
    // The player's own matches end 2 to 0 for him, at home or away; those between others get drawn
    // goals. Without the flag no result is given.
    if (notes["IsWon"].Flag()) plan.Given = [self = IdOf(call)](const CompetitionMatch& match) {
        return match.Home == self ? std::array{2, 0} : match.Away == self ? std::array{0, 2} : std::array{int(Drawn(match.Home, match.Away, 4)), int(Drawn(match.Away, match.Home, 3))};
    };
    Season season{no, begin, notes, users, clubs, {call, std::move(plan)}};
    // A play-off can be paired only when the one before is over. Adding one that is due may
    // complete it, and then the loop goes on to the next; otherwise it stops.
    for (int matchday = 1; matchday <= int(MAX_SEC::PLAYOFF) && season.Over() == REGULAR + matchday - 1; ++matchday)
        season.League.Add({{season.KickOff(REGULAR + matchday), season.PlayOff(matchday)}});
    return season;
}

// Of the last season that the player knows; the first one is as the tables have it. Whom they meet first changes with each.
Data::Table divisionsOf(Call& call, std::int64_t firstDay, std::int64_t before, std::int64_t no) {
    std::array<std::vector<std::uint64_t>, 2> divisions;
    const auto add = [&](DIV division, std::uint64_t club) { divisions[std::size_t(division) - 1].push_back(club); };
    if (before) {
        const Season last = open(call, firstDay, before);
        // The regular tables name everyone once. Who moves is asked only if the last play-off is
        // over, as Next needs its winner; if it isn't, all stay in their division.
        for (const DIV division : DIVISIONS)
            for (const Standing& user : last.TableAfter(REGULAR, division)) add(last.IsOver() ? last.Next(division, user) : division, std::uint64_t(last.Clubs.at(user.User)));
    } else {
        for (auto row = Table("MasterLeagueDivision"); row.Next();) add(DIV(row.Number("division")), std::uint64_t(row.Number("id")));
    }
    Data::Table told;
    for (const DIV division : DIVISIONS) {
        auto& clubs = divisions[std::size_t(division) - 1];
        // The number of the season goes into the draw, which changes the order and so the pairs.
        // Clubs with equal draws are ordered by their number, so the result doesn't depend on the
        // order before.
        std::ranges::sort(clubs, {}, [&](std::uint64_t club) { return std::pair(Drawn(club, std::uint64_t(no), 1000), club); });
        told[std::to_string(int(division))] = engine::Write(clubs);
    }
    return told;
}

Data::Table rewardsOf(Call& call, const Season& season, const char* kind) {
    const bool isFirst = season.DivisionOf(IdOf(call)) == DIV::P1;
    // The row is that of the season's number, and the column is put together from division and
    // kind, such as p1_entry_reward_group_id. A season without a row brings nothing.
    for (auto row = Table("MasterPravelReward"); row.Next();)
        if (std::int64_t(row.Number("id")) == season.No) return GiveForPlace(call, std::int64_t(row.Number(std::string(isFirst ? "p1" : "p2") + kind)), season.Own(call).Rank);
    return {};
}

// Who doesn't come for them finds them in his present box, once the next season has begun.
Data::Table takeRewards(Call& call, const Season& season) {
    const Value isReceived = season.Notes["IsReceived"];
    if (!season.IsOver() || isReceived.Flag()) return {};
    // Noted before anything is given, so that the next call finds the rewards taken and returns
    // none.
    isReceived = true;
    Data::Table popups;
    // A kind that brings nothing gets no popup. The keys count the popups there are, so they run
    // from 1 without a gap.
    for (auto& [kind, title] : {std::pair{"_reward_group_id", "TXT_PRAVEL__00037"}, {"_entry_reward_group_id", "TXT_PRAVEL__00009"}})
        if (const Data::Table rewards = rewardsOf(call, season, kind); !rewards.empty())
            popups[std::to_string(popups.size() + 1)] = Data::Table{{"Title", Data::Table{{"Str", title}}}, {"Rewards", rewards}};
    return popups;
}

// A play file may have its player win all matches of his first season.
Season present(Call& call, bool isAtHome = false) {
    const auto firstDay = FirstDayOf(call, "pravel");
    if (!firstDay) throw Refusal();
    const Value all = notesOf(call);
    // Days 0 to 48 after the first one belong to season 1, and day 49 gives 49 / 49 + 1 = 2. A day
    // before the first one still counts as season 1.
    std::int64_t no = std::max<std::int64_t>(1, (DayOf(call.Now) - *firstDay) / LENGTH + 1), before = 0;
    for (auto& [known, ignored] : all.Table()) no = std::max<std::int64_t>(no, std::stoll(known));          // who sets his clock back stays there
    // The last season known before this one, which needn't be the one directly before if the
    // player stayed away. 0 means that there is none.
    for (auto& [known, ignored] : all.Table())
        if (std::stoll(known) < no) before = std::max<std::int64_t>(before, std::stoll(known));
    // A season is set up only once, at the first call that finds it missing. The club is noted
    // then, so a later change of club doesn't move the player within the season.
    if (const Value now = all[std::uint64_t(no)]; !now.Exists()) {
        const bool isWon = !before && call.Notes["WinsPravel"].Flag();
        // The order matters: rewards, divisions and points are all read from the notes of the last
        // season, so these may be removed only after that.
        if (before) takeRewards(call, open(call, *firstDay, before));
        now = Data::Table{{"Divisions", divisionsOf(call, *firstDay, before, no)}, {"Club", clubOf(call)}, {"IsWon", isWon}};
        for (auto yells : {"YellPoints", "YellsCollected"}) now[yells] = all[std::uint64_t(before)][yells].Number();
        if (before) all[std::uint64_t(before)].Remove();
        // The state and the untold rewards belong to the season that has ended, and the client
        // must not see them with the new one.
        call.Mode["Pravel.State"].Remove();
        Forget(call, "Pravel");
    }
    // True from the beginning of the day of the last regular section. Before that, a call from the
    // home screen opens the season without playing.
    const bool isDecided = call.Now >= BeginOfDay(*firstDay + (no - 1) * LENGTH + REGULAR - 1);     // who is where then shows at home, too
    return open(call, *firstDay, no, !isAtHome || isDecided);
}

// ---- What clients are told -----------------------------------------------------------------------------------------

// Start times are told as if each season began on this day.
std::string startTime(int section) { return DateTime(2019, 1, 1).AddSeconds((section - 1) * 86'400. + 19 * 3600).ToText(); }

Data::Table tellUser(const Call& call, const Season& season, std::uint64_t user) {
    // Only for users of this season: at() throws for 0 or a stranger, so open places in play-offs
    // have to be left out before.
    return {{"UserId", std::int64_t(user)}, {"UserName", user == IdOf(call) ? call.User["UserName"].Text() : NameOfOtherUser(user)},
            {"Division", int(season.DivisionOf(user))}, {"ClubId", season.Clubs.at(user)}};
}

// A match together with what its position in the section tells, so that later steps needn't work
// it out again.
struct Match { std::int64_t Id; DIV Division; int Section; CompetitionMatch Played; };

// Those of play-offs whose users aren't known yet, too.
std::vector<Match> matchesOf(const Season& season, int section) {
    const auto& known = season.League.Sections();
    // The competition holds a play-off only after the one before is over. Those still to come are
    // asked from PlayOff, which leaves unknown users at 0.
    const auto all = section <= int(known.size()) ? known[std::size_t(section - 1)].Matches : season.PlayOff(section - REGULAR);
    std::vector<Match> matches;
    // The id takes the number of matches already in the list as its position, the same numbering
    // that open uses for yells.
    for (const CompetitionMatch& match : all)
        matches.push_back({idOf(season.No, section, matches.size()), section > REGULAR ? DIV::PLAYOFF : season.DivisionOf(match.Home), section, match});
    return matches;
}

std::int64_t yellsOf(const Owner& player, const Season& season, const Match& match, std::size_t side) {
    return yellsOf(player, season.Notes, match.Id, match.Played, side, season.KickOff(match.Section));
}

Data::Table tellYells(const Owner& player, const Season& season, const Match& match) {
    Data::Table told{{"MatchId", match.Id}};
    for (std::size_t side = 0; side < 2; ++side) {
        const std::string name = side ? "Away" : "Home";
        // The level comes from the sum of own and others' yells, as in addCheers, so what is told
        // fits what the match uses.
        const std::int64_t yells = yellsOf(player, season, match, side), level = YellLevel(yells);
        told[name + "YellNum"] = yells, told[name + "YellLv"] = level, told[name + "YellLvBuff"] = YellBonus(level);
    }
    return told;
}

Data::Table tellTable(const Season& season, int section) {
    Data::Table told;
    for (const DIV division : DIVISIONS) {
        const int matchday = matchdayOf(division, section);
        // A division that rests in this section is left out. Play-off sections give an empty
        // table, as neither division has a matchday there.
        if (!matchday) continue;
        Data::Table rows;
        for (const Standing& user : season.TableAfter(section, division))
            rows[std::to_string(user.Rank)] = Data::Table{
                {"Division", int(division)}, {"Sec", section}, {"DisplaySec", matchday}, {"Rank", user.Rank}, {"UserId", std::int64_t(user.User)}, {"WinCnt", user.Wins},
                {"LoseCnt", user.Losses}, {"DrawCnt", user.Draws}, {"WinPt", user.Points()}, {"GoalCnt", user.GoalsFor}, {"LostCnt", user.GoalsAgainst}};
        told[std::to_string(int(division))] = Data::Table{{std::to_string(matchday), rows}};
    }
    return told;
}

Data::Table tellSection(const Call& call, const Season& season, int section) {
    using enum CSDEF::MATCH::RESULT;
    Data::Table schedules, results;
    for (const Match& match : matchesOf(season, section)) {
        const auto& [home, away, goals, ep] = match.Played;
        const std::string id = std::to_string(match.Id);
        Data::Table told{{"MatchId", match.Id}, {"Sec", section}, {"DisplaySec", matchdayOf(match.Division, section)}, {"Division", int(match.Division)}, {"StartTime", startTime(section)}};
        for (auto& [side, user] : {std::pair{"Home", home}, {"Away", away}}) {
            // A play-off place that isn't decided has no user, so the fields of that side are
            // missing from the schedule.
            if (!user) continue;
            const Data::Table known = tellUser(call, season, user);
            for (auto name : {"UserId", "UserName", "ClubId"}) told[std::string(side) + name] = *known.Find(name);
        }
        schedules[id] = told;
        // Scores are told only once the whole section is over; until then the match is in the
        // schedule alone.
        if (section <= season.Over())
            results[id] = Data::Table{{"MatchId", match.Id}, {"Sec", section}, {"HomeUserId", std::int64_t(home)}, {"AwayUserId", std::int64_t(away)}, {"HomeScore", goals[0]},
                                      {"AwayScore", goals[1]}, {"HomeResult", int(goals[0] > goals[1] ? WIN : goals[0] < goals[1] ? LOSE : DRAW)}};
    }
    return {{"Sec", section}, {"MatchSchedules", schedules}, {"MatchResults", results}, {"RankingRecords", section <= season.Over() ? tellTable(season, section) : Data::Table()}};
}

// Points for cheering that are left stay for the next season.
void tellState(const Call& call, const Season& season) {
    using enum CSDEF::PRAVEL::STATE;
    const Value state = call.Mode["Pravel.State"], points = season.Notes["YellPoints"];
    // Newly collected points are added to the stored ones before their number is told, so this
    // changes the notes and doesn't only report them.
    points += CollectYells(call, season.Notes["YellsCollected"], points.Number());
    // The fields are set one by one, beside the Yells that are kept under the same State.
    for (auto& [name, value] : Data::Table{
             {"No", season.No}, {"Cat", int(CSDEF::PRAVEL::CAT::NORMAL)}, {"Sec", season.Present()}, {"State", int(season.IsOver() ? FINISHED : season.League.IsInPlay() ? IN_PLAY : READY)},
             {"OpenTime", BeginOfDay(season.Begin).ToText()}, {"Rank", season.Own(call).Rank}, {"YellItemNum", points.Number()}, {"HasReward", season.IsOver() && (!season.Notes["IsReceived"].Flag() || IsUntold(call, "Pravel"))}})
        state[name] = value;
}

void tell(const Call& call, const Season& season) {
    Data::Table users, days;
    for (auto& [user, club] : season.Clubs) users[std::to_string(user)] = tellUser(call, season, user);
    // The play-offs are listed here too, unlike in DIVISIONS, so that the client can map their
    // days to sections.
    for (const DIV division : {DIV::P1, DIV::P2, DIV::PLAYOFF}) {
        Data::Table rows;
        for (int day = 1; day <= matchdaysOf(division); ++day) {
            const int section = sectionOf(division, day);
            rows[std::to_string(day)] = Data::Table{{"Division", int(division)}, {"DisplaySec", day}, {"Sec", section}, {"StartTime", startTime(section)}};
        }
        days[std::to_string(int(division))] = rows;
    }
    const Value mode = call.Mode["Pravel"];
    EnterPravel(call, season.Clubs.at(IdOf(call)), int(season.DivisionOf(IdOf(call))));
    mode["Base.MatchUsers"] = users;
    mode["Base.SecMap"] = days;
    // The screen opens at midnight, before the day of the game begins. OpenTime in the state keeps
    // the later hour.
    const DateTime begin = BeginOfDay(season.Begin).Midnight();
    mode["Schedule"] = Data::Table{{"IsOpen", true}, {"PravelId", season.No}, {"GuiOpenTime", begin.ToText()}, {"GuiCloseTime", BeginOfDay(season.Begin + LENGTH).ToText()},
                                   {"BatStartDate", begin.ToText()}, {"BatEndDate", season.KickOff(ALL).AddSeconds(3600).ToText()}};
    tellState(call, season);
}

// The yells of their matches, and those sections.
Data::Table tellSections(const Call& call, const Season& season, const std::vector<int>& sections) {
    Data::Table told, yells;
    for (const int section : sections) {
        told[std::to_string(section)] = tellSection(call, season, section);
        for (const Match& match : matchesOf(season, section)) yells[std::to_string(match.Id)] = tellYells(call, season, match);
    }
    // Replaces the yells told before, so the client has those of the sections asked for now and no
    // others.
    call.Mode["Pravel.State.Yells"] = yells;
    return told;
}

void getBase(Call& call) {
    const Season season = present(call);
    tell(call, season);
    std::vector<int> sections{season.Present()};
    for (const DIV division : DIVISIONS) {                 // whose tables hold until the next matchday
        int last = season.Over();
        while (last && !matchdayOf(division, last)) --last;
        if (last && std::ranges::find(sections, last) == sections.end()) sections.push_back(last);
    }
    call.Result["Mode.Pravel.GetBase.MatchesBySecs"] = tellSections(call, season, sections);
}

void getMatchesBySec(Call& call) {
    const Season season = present(call);
    std::vector<int> sections;
    std::istringstream asked(call.Params["SecsCsv"].Text());
    for (std::string number; std::getline(asked, number, ',');) {
        const auto section = engine::ReadNumber<int>(number);
        // One number that can't be read or is outside 1 to ALL refuses the whole request, before
        // any state is told. The bounds also protect matchesOf, which uses the number as an index.
        if (!section || *section < 1 || *section > ALL) throw Refusal();
        sections.push_back(*section);
    }
    tellState(call, season);
    call.Result["Mode.Pravel.GetMatchesBySec.MatchesBySecs"] = tellSections(call, season, sections);
}

void getReplayData(Call& call) {
    Season season = present(call);
    const std::int64_t id = call.Params["MatchId"].Number(), section = id % OF_SEASON / OF_SECTION;
    // Only matches of the present season whose section is over can be watched, so no result shows
    // early.
    if (id / OF_SEASON != season.No || section < 1 || section > season.Over()) throw Refusal();
    for (const Match& match : matchesOf(season, int(section)))
        if (match.Id == id) return WatchMatch(call, season.League.Replay(int(section), match.Played.Home));
    throw Refusal();
}

void getPravelDeck(Call& call) {
    const auto user = std::uint64_t(call.Params["UserId"].Number());
    // Deck and user depend on the UserId alone, so no season is opened for this.
    call.Result["Mode.Pravel.GetPravelDeck"] = UserDeck(call, user);
    call.Result["Mode.Pravel.OtherUser"] = SeenUser(call, user);
}

void getReplaceRanking(Call& call) {
    const Season season = present(call);
    // Next reads the winner of the last play-off, which doesn't exist before.
    if (!season.IsOver()) throw Refusal();
    Data::Table told;
    // The keys run on through both divisions while Rank starts again: if each had 18 users, the
    // first of the second division would have key 19 and rank 1.
    for (const DIV division : DIVISIONS)
        for (const Standing& user : season.TableAfter(REGULAR, division))
            told[std::to_string(told.size() + 1)] = Merged(tellUser(call, season, user.User), {
                {"NextDivision", int(season.Next(division, user))}, {"Rank", user.Rank}, {"WinCnt", user.Wins}, {"LoseCnt", user.Losses}, {"DrawCnt", user.Draws}, {"WinPt", user.Points()},
                {"GoalCnt", user.GoalsFor}, {"LostCnt", user.GoalsAgainst}});
    call.Result["Mode.Pravel.GetReplaceRanking.ReplaceRankings"] = told;
}

void receiveReward(Call& call) {
    const Season season = present(call);
    // Rewards are kept before they are told, and told from there. So those kept by an earlier call
    // are still found when takeRewards has nothing new; only with neither is the request refused.
    if (const Data::Table popups = takeRewards(call, season); !popups.empty()) Keep(call, "Pravel", popups);
    if (!IsUntold(call, "Pravel")) throw Refusal();
    call.Result["Mode.Pravel.ReceiveReward.RewardPopups"] = TellUntold(call, "Pravel");
    // Comes last, so that HasReward is worked out after the rewards were taken and told.
    tellState(call, season);
}

}    // namespace

// Nobody waits at home for a day's matches: what hasn't been played ahead is played when he comes to look at it.
void TellPravel(Call& call) {
    // Players for whom the league hasn't begun are skipped, since present would refuse them.
    if (FirstDayOf(call, "pravel")) tell(call, present(call, true));
}

void EnterPravel(const Owner& player, std::int64_t club, std::int64_t division) {
    // Base also holds the users and the map of sections that tell adds, so only the entries of
    // this player are set here.
    const Value base = player.Mode["Pravel.Base"];
    for (auto flag : {"IsEntry", "IsMatchUser"}) base[flag] = true;
    base["EntryClubId"] = club;
    base["EntryDivision"] = division;
    base["User"] = Data::Table{{"UserId", player.User["UserId"].Number()}, {"UserName", player.User["UserName"].Text()}, {"Division", division}, {"ClubId", club}};
}

// One that has begun meanwhile takes none, which is no error.
bool YellInPravel(Call& call) {
    const std::int64_t id = call.Params["MatchId"].Number(), points = call.Params["YellNum"].Number();
    // False means that the match isn't one of the season last told, and nothing has been changed.
    // Wrong requests within that season are refused instead.
    if (!FirstDayOf(call, "pravel") || id / OF_SEASON != call.Mode["Pravel.State.No"].Number()) return false;
    const Season season = present(call);
    const std::int64_t section = id % OF_SEASON / OF_SECTION;
    // Has to come before matchesOf, which uses the section as an index.
    if (section < 1 || section > ALL) throw Refusal();
    const auto matches = matchesOf(season, int(section));
    const auto match = std::ranges::find(matches, id, &Match::Id);
    // If present has just begun a new season, the ids in the list carry its number, so a match of
    // the old one isn't found and is refused.
    if (match == matches.end()) throw Refusal();
    // 1 if the player is the away side, else 0. As 0 also results for a stranger to the match, the
    // home user is compared below.
    const std::size_t side = match->Played.Away == IdOf(call);
    const Value has = season.Notes["YellPoints"], given = season.Notes["Yells"][std::uint64_t(id)];
    // At least one point has to be given, and no more than the player has, so the balance can
    // neither grow through this nor fall below zero.
    if ((!side && match->Played.Home != IdOf(call)) || points < 1 || points > has.Number()) throw Refusal();
    const bool isTaken = call.Now < season.KickOff(int(section));
    // Points move from the balance to the match only before kick-off. Later both stay as they are,
    // and the reply says so in IsSendYellFaild.
    if (isTaken) {
        has += -points;
        given += points;
        Count(call, Deed::CHEER);
    }
    tellState(call, season);
    call.Mode["Pravel.State.Yells"][std::uint64_t(id)] = tellYells(call, season, *match);

    // Counted after the points were added, so total, level and bonus include them.
    const std::int64_t yells = yellsOf(call, season, *match, side), level = YellLevel(yells);
    call.Result["Mode.ClubSupporters"] = Data::Table{
        {"EntryClubId", season.Clubs.at(IdOf(call))},
        {"SendYellInfo", Data::Table{{"MatchId", id}, {"Index", matchdayOf(match->Division, int(section))}, {"ClubYellNum", yells}, {"YellLevel", level}, {"YellLevelBuff", YellBonus(level)},
                                     {"UserYellNum", given.Number()}, {"IsSendYellFaild", !isTaken}}}};
    return true;
}

// All of these but getPravelDeck go through present, so whichever comes first after a season's end
// begins the next one and gives out what was left of the last.
const Commands PRAVEL{
    {"mode.pravel.GetBase", getBase},
    {"mode.pravel.GetMatchesBySec", getMatchesBySec},
    {"mode.pravel.GetReplayData", getReplayData},
    {"mode.pravel.GetPravelDeck", getPravelDeck},
    {"mode.pravel.GetReplaceRanking", getReplaceRanking},
    {"mode.pravel.ReceiveReward", receiveReward},
};

}    // namespace standin
