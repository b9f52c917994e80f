// The supporters of the league's clubs: yells make the player's club stronger in its next matches. Points for them come with
// matches and with days on which the player is there.
#include "standin/server/Deeds.h"
#include "standin/server/GameServer.h"
#include "standin/server/LeagueSeason.h"
#include "standin/server/Matches.h"
#include "standin/server/Tables.h"
#include "standin/server/Yells.h"

namespace standin {

namespace {

using engine::DateTime;

constexpr double DAY = 86'400;
constexpr int DAYS_BEFORE = LeagueSeason::DAYS - 12;      // that the league has played when the event begins: its last matches are within

const Value eventOf(const Owner& player) { return player.Mode["ClubSupporters"]; }
// Holds what this player himself has given to the match.
const Value yellsFor(const Owner& player, const LeagueMatch& match) { return player.Notes["Yells"][match.Id]; }

// It belongs to the missions. Who comes for the first time joins it with the club that he follows then.
void join(const Owner& player) {
    // Copies an event from the missions' schedule into the player's data. It may run with each
    // command, as an event whose start is already stored is skipped.
    const Value event = eventOf(player);
    for (auto& [id, ignored] : player.User["Mission.EventSchedule"].Table()) {
        const Value schedule = player.User["Mission.EventSchedule"][id];
        if (!schedule["IsClubSupporters"].Flag() || schedule["EventStartDt"].Text() == event["StartDt"].Text()) continue;
        event["EventId"] = schedule["EventId"];
        event["StartDt"] = schedule["EventStartDt"];
        event["EndDt"] = schedule["EventResultStartDt"];
        event["EntryClubId"] = player.User["Decks.1.ClubId"];
        // Points still unspent from before count towards the new total.
        event["TotalYellFlagPt"] = event["YellFlagPt"].Number();
        // Yells of the last event must not count in this one.
        player.Notes["Yells"].Remove();
        player.Notes["AreClubsDrawn"] = true;              // who joined without it goes on with the list that he knows
    }
    // Nothing was ever joined, so there is no event to tell of.
    if (!event["EventId"].Number()) throw Refusal();
}

// The balance and the total rise together here; yell lowers the balance alone, so the total
// remains a record of what came in.
void collectPoints(const Owner& player) {
    const Value event = eventOf(player);
    const std::int64_t added = CollectYells(player, player.Notes["YellPoints"], event["YellFlagPt"].Number());
    event["YellFlagPt"] += added;
    event["TotalYellFlagPt"] += added;
}

// Those of the other players of this server, by match and club.
using Yells = std::map<std::pair<std::uint64_t, std::int64_t>, std::int64_t>;
Yells yellsOfMates(const Call& call) {
    Yells all;
    for (auto& [name, player] : call.Server.Players.All()) {
        // The caller's own yells are added in yellsOfPlayers and would count twice here.
        if (&player == call.Caller) continue;
        Data work = player.Work, notes = player.Notes;
        const auto club = Value(work)["Mode.ClubSupporters.EntryClubId"].Number();
        // Mates who follow the same club add up under one key, since a match and a club together
        // name one side.
        for (auto& [match, yells] : Value(notes)["Yells"].Table()) all[{std::stoull(match), club}] += yells.Whole();
    }
    return all;
}

std::int64_t yellsOfPlayers(const Owner& player, const Yells& mates, const LeagueMatch& match, std::size_t side) {
    // The caller's yells go to the club he entered with, so the other side gets none of them.
    const bool isOwn = match.Clubs[side] == eventOf(player)["EntryClubId"].Number();
    const auto given = mates.find({match.Id, match.Clubs[side]});
    return (given == mates.end() ? 0 : given->second) + (isOwn ? yellsFor(player, match).Number() : 0);
}

std::int64_t yellsOf(const Owner& player, const Yells& mates, const LeagueMatch& match, std::size_t side) {
    // Takes the others' yells as of now, for display; strengthFromPlayers takes them as of
    // kick-off.
    return YellsOfOthers(match.Id, side, match.KickOff, player.Now) + yellsOfPlayers(player, mates, match, side);
}

// What the club is stronger by than without them.
std::int64_t strengthFromPlayers(const Owner& player, const Yells& mates, const LeagueMatch& match, std::size_t side) {
    // The others are counted as of kick-off whatever the time is, so the result doesn't depend on
    // when the match is looked at.
    const std::int64_t others = YellsOfOthers(match.Id, side, match.KickOff, match.KickOff), players = yellsOfPlayers(player, mates, match, side);
    // Only the gain in bonus counts: if the others alone reach a bonus of 3 and the players lift
    // it to 5, the club gains 2. Yells that don't reach a higher level add nothing.
    return YellBonus(YellLevel(others + players)) - YellBonus(YellLevel(others));
}

// Moves points from the balance to the match. Callers make sure that the balance covers them and
// that the match is still open.
void yell(const Owner& player, const LeagueMatch& match, std::int64_t points) {
    eventOf(player)["YellFlagPt"] += -points;
    yellsFor(player, match) += points;
    Count(player, Deed::CHEER);
}

Data::Table write(const Owner& player, const Yells& mates, const LeagueSeason& season, const LeagueMatch& match) {
    const auto state = match.StateAt(player.Now);
    const std::int64_t yells[] = {yellsOf(player, mates, match, 0), yellsOf(player, mates, match, 1)}, all = yells[0] + yells[1];
    Data::Table teams;
    for (std::size_t side = 0; side < 2; ++side)
        teams[std::to_string(side)] = Data::Table{
            {"TeamSide", int(side)}, {"ClubId", match.Clubs[side]}, {"Rank", state == LeagueMatch::OVER ? season.PlaceAfter(match, side) : 0},
            {"UserName", TextFor(player, FindRow("MasterLeagueTeam", "id", match.Clubs[side]).Text("team_name"))},    // shown beside its emblem
            {"YellLevel", YellLevel(yells[side])}, {"YellEffect", YellBonus(YellLevel(yells[side]))}, {"Score", match.GoalsAt(player.Now, side)}};
    // The ratio is in thousandths: 300 yells against 100 give 750, and without any yells both
    // sides stand even at 500. The seconds left are told only before kick-off.
    return {{"MatchId", std::int64_t(match.Id)}, {"Division", int(match.Division)}, {"Index", match.Index}, {"KickOffDt", match.KickOff.ToText()},
            {"Status", int(state)}, {"HomeYellRatio", all ? yells[0] * 1000 / all : 500},
            {"YellLimitSec", state == LeagueMatch::LINED_UP ? std::int64_t(match.KickOff.SecondsSince(player.Now)) : 0}, {"TeamDatas", teams}};
}

// What the player is told of, with each command.
struct Season {
    // The order of the fields matters: League is built with a callback that uses Player and Mates,
    // so both have to be ready before it.
    const Owner& Player;
    const Yells Mates;
    LeagueSeason League;
    std::vector<LeagueMatch> Matches;

    // Joining comes before firstDay, which reads the start that join stores. The callback holds
    // this, so a Season should stay where it was built.
    explicit Season(const Call& player)
        : Player(player), Mates(yellsOfMates(player)),
          League((join(player), firstDay(player)), [this](auto& match, std::size_t side) { return strengthFromPlayers(Player, Mates, match, side); }, player.Notes["AreClubsDrawn"].Flag()) {
        collectPoints(player);
        // Needs the club that join has entered.
        Matches = League.MatchesOf(int(eventOf(player)["EntryClubId"].Number()), player.Now);
    }
    // Moves the start of the season back from the start of the event by the days already played.
    static DateTime firstDay(const Owner& player) { return DateTime::Parse(eventOf(player)["StartDt"].Text()).AddSeconds(-DAYS_BEFORE * DAY); }

    bool IsOpen(const LeagueMatch& match) const { return match.StateAt(Player.Now) == LeagueMatch::LINED_UP; }

    // Puts the whole balance on the first match in the list that is still open. Without points or
    // such a match nothing happens, and the points wait for a later command.
    void SendAutomatically() const {
        const Value event = eventOf(Player);
        const auto next = std::ranges::find_if(Matches, [this](auto& match) { return IsOpen(match); });
        if (const auto points = event["YellFlagPt"].Number(); event["IsAutoYell"].Flag() && points && next != Matches.end()) yell(Player, *next, points);
    }

    void Tell() const {
        const Value event = eventOf(Player);
        // Goes before the list is written, so that the list already shows these yells and the new
        // balance.
        SendAutomatically();
        Data::Table list;
        for (auto& match : Matches) list[std::to_string(match.Id)] = write(Player, Mates, League, match);
        event["MatchList"] = list;
        // Asks for the last match, whereas the division below comes from the first one. Both have
        // to allow for a club without matches.
        event["IsPlayoff"] = !Matches.empty() && Matches.back().Division == CSDEF::PRAVEL::DIV::PLAYOFF;
        event["EntryClubDivision"] = Matches.empty() ? 0 : int(Matches.front().Division);
    }
};

void getEventData(Call& call) { Season(call).Tell(); }

void initAutoYell(Call& call) {
    const Season season(call);
    eventOf(call)["IsAutoYell"] = call.Params["IsAutoYell"].Flag();
    // Switching it on takes effect at once, since Tell sends what there is.
    season.Tell();
}

// A match that has begun meanwhile takes none, which is no error.
void doYellToClub(Call& call) {
    // A yell for the other mode is dealt with entirely there, and this event isn't touched.
    if (YellInPravel(call)) return;
    const Season season(call);
    const std::int64_t points = call.Params["YellNum"].Number();
    const auto match = std::ranges::find(season.Matches, std::uint64_t(call.Params["MatchId"].Number()), &LeagueMatch::Id);
    // An unknown match, or more points than the player has, is refused, unlike a match that has
    // begun.
    if (match == season.Matches.end() || points < 1 || points > eventOf(call)["YellFlagPt"].Number()) throw Refusal();
    // Remembered for the answer: if the match is closed, this command takes no points for it and
    // IsSendYellFaild is set.
    const bool isTaken = season.IsOpen(*match);
    if (isTaken) yell(call, *match, points);
    season.Tell();

    // Counted after Tell, so yells sent automatically just now are included. Side 0 is the home
    // club.
    const std::int64_t club = eventOf(call)["EntryClubId"].Number(), yells = yellsOf(call, season.Mates, *match, match->Clubs[0] == club ? 0 : 1);
    call.Result["Mode.ClubSupporters"] = Data::Table{
        {"EventId", eventOf(call)["EventId"].Number()}, {"EntryClubId", club},
        {"SendYellInfo", Data::Table{{"MatchId", std::int64_t(match->Id)}, {"Index", match->Index}, {"ClubYellNum", yells}, {"YellLevel", YellLevel(yells)},
                                     {"YellLevelBuff", YellBonus(YellLevel(yells))}, {"UserYellNum", yellsFor(call, *match).Number()},
                                     {"IsAutoYell", eventOf(call)["IsAutoYell"].Flag()}, {"IsSendYellFaild", !isTaken}}}};
}

}    // namespace

void SendAutomaticYells(const Call& call) {
    // The flag is asked first, because building a Season joins the event and refuses the whole
    // command where there is none.
    if (eventOf(call)["IsAutoYell"].Flag()) Season(call).SendAutomatically();
}

const Commands CLUB_SUPPORTERS{
    {"mode.clubsupporters.GetEventData", getEventData},
    {"mode.clubsupporters.InitAutoYell", initAutoYell},
    {"mode.clubsupporters.DoYellToClub", doYellToClub},
};

}    // namespace standin
