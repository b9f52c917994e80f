// A competition that the server plays by its clock: a league, a season of the clubs, the other matches of a tournament. The match AI plays
// it from the teams and a seed, so that each replay ends with the score in the list. A command that needs it makes it anew from the same
// plan; whatever should have been played since the last time is played then, also after days without the server.
//
//     Competition league(call, {.Match = {.Type = TYPE::LEAGUE, .Id = leagueNo}, .Sections = EachMeetsEach(users, kickOffs)});
//     for (const Standing& user : league.TableAfter(league.SectionsOver())) ...
//     WatchMatch(call, league.Replay(section, user));
//
// It follows from its plan, so little is kept at Notes["Competitions"]: scores, what each card has done, and the player's own team, where
// it isn't that of the match before.
#pragma once

#include "standin/server/MatchResults.h"
#include "standin/server/Matches.h"

#include <array>
#include <functional>
#include <map>
#include <vector>

namespace standin {

struct CompetitionMatch {
    std::uint64_t Home = 0, Away = 0;              // the player, or some of the 200 of OtherUsers.h
    std::array<int, 2> Goals{}, Ep{};              // once it's over
};

struct Section {
    engine::DateTime KickOff;
    std::vector<CompetitionMatch> Matches;         // each user has one at most
};

struct Standing {
    std::uint64_t User = 0;
    int Rank = 1;                                  // nobody shares one
    int Wins = 0, Draws = 0, Losses = 0, GoalsFor = 0, GoalsAgainst = 0, Ep = 0;
    int Points() const { return 3 * Wins + Draws; }
};

struct CardRecord {
    std::uint64_t User = 0, UserCardId = 0;
    int Goals = 0, Assists = 0, Ep = 0;
};

// Who meets whom on a day: places in a list of so many, which is an even number. After all days each has met each other one once, and after
// as many more once again with sides changed.
std::vector<std::array<std::size_t, 2>> PairsOf(std::size_t count, std::size_t day);
std::vector<Section> EachMeetsEach(const std::vector<std::uint64_t>& users, const std::vector<engine::DateTime>& kickOffs);

struct CompetitionPlan {
    MatchPlan Match;                               // what all of them have in common. The id is their seed, too
    std::vector<Section> Sections;                 // in the order of their times
    double Lasts = 3600;                           // each of them, in seconds
    std::int64_t Deck = 0;                         // that the player enters; 0 is the one that he plays with then
    std::string Name = "";                         // under which it's kept, if there are several of one type
    bool IsPlayed = true;                          // as far as it's due, which takes its time. False: only what is known already is told
    std::function<void(MatchPlan& plan, int section, std::size_t no, const CompetitionMatch& match)> Prepare = {};     // what only this one has
    std::function<std::array<int, 2>(const CompetitionMatch& match)> Given = {};     // for play files: how each ends, in place of playing it
};

class Competition {
public:
    // Of each name or type the last two are kept, those with the highest ids. Older ones are refused.
    Competition(Call& call, CompetitionPlan plan);

    void Add(std::vector<Section> sections);       // play-offs, once it's known who meets in them

    // They are numbered from 1 on. One that is past, but whose results aren't there yet, isn't over.
    const std::vector<Section>& Sections() const { return _plan.Sections; }
    int SectionsOver() const { return _over; }
    bool IsInPlay() const;                         // the next one

    const CompetitionMatch* MatchOf(int section, std::uint64_t user) const;    // none: he has a day off
    std::array<int, 2> StrengthsOf(int section, std::size_t match) const;      // of home and away team in one that is over, as its replay shows them
    std::vector<Standing> TableAfter(int section, const std::vector<std::uint64_t>& users = {}, int first = 1) const;     // of all, or of a division; from a section on
    std::vector<CardRecord> Cards() const;         // who have played so far
    Data::Table OwnCard(std::uint64_t userCardId) const;   // of the player, as it was in the first of these matches: he may have it no more
    MatchPlan Replay(int section, std::uint64_t user);     // of a match that isn't over it is refused

private:
    Call& _call;
    CompetitionPlan _plan;
    const Value _notes;
    int _over = 0;
    std::map<std::uint64_t, Data::Table> _others;  // their teams

    bool hasFittingResults() const;
    Data::Table teamOf(std::uint64_t user, engine::DateTime kickOff);
    MatchPlan planOf(std::size_t section, std::size_t match);
    std::uint32_t seedFor(MatchPlan plan, const std::array<int, 2>& goals);
    void play();
    void keep(std::size_t section, std::size_t end, const std::map<std::size_t, MatchResult>& results);
    void count(std::map<std::uint64_t, CardRecord>& cards, std::uint64_t user, engine::DateTime kickOff, const std::vector<MatchResult::Footballer>& footballers);
};

// The day on which the one of that name has begun for this player; none if the server doesn't play it: see vmard-server --help.
std::optional<std::int64_t> FirstDayOf(const Call& call, const std::string& name);

// Before each command: who changes his team after a kick-off has played with the old one.
void NoteTeams(const Owner& player);

}    // namespace standin
