/*
 * Plays the sections of a competition once their time is over, and keeps the results in the
 * player's notes. Add takes in sections, notes the caller's kick-offs and team, and calls play,
 * which takes given results or computes matches, then copies the scores into the plan, where
 * tables and replays find them. Sections count from 1 in the notes and for callers, but from 0 in
 * the vectors. NoteTeams has to run before a deck changes, as it records the present team for the
 * kick-offs that have passed.
 */
#include "standin/server/Competition.h"

#include "engine/asset/Resources.h"
#include "standin/server/Decks.h"
#include "standin/server/Drawn.h"
#include "standin/server/GameServer.h"
#include "standin/server/Teams.h"

#include <algorithm>
#include <filesystem>
#include <set>

namespace standin {

using engine::DateTime;

namespace {

constexpr char ALL[] = "Competitions";

// Another match AI or other cards make other matches.
std::string gameVersion(const Call& call) {
    auto newest = std::filesystem::file_time_type::min();
    for (auto file : {"packed", "../vmard-results", "../dravo_11500.so"}) {
        std::error_code missing;
        // With an error code a missing file doesn't throw but gives the earliest time, which never
        // wins against the others.
        newest = std::max(newest, std::filesystem::last_write_time(engine::Resources::Folder() / file, missing));
    }
    return std::to_string(newest.time_since_epoch().count()) + " " + std::to_string(call.Server.Given().MatchSetting.value_or(0));
}

// Whose deck has gaps plays with another one, or leaves it to the computer.
Data::Table enteredTeam(const Owner& player, std::int64_t deck) {
    // The entered deck comes first, then the current one, then the rest. An id can be in the list
    // twice, which costs just another try.
    std::vector<std::int64_t> decks{deck, player.User["CurrentDeckId"].Number()};
    for (auto& [id, ignored] : player.User["Decks"].Table()) decks.push_back(std::stoll(id));
    for (const auto id : decks) {
        try {
            return OwnTeam(player, id, CSDEF::UNIFORM::SIDE::HOME);
        } catch (const Refusal&) {}
    }
    return ComputerTeam(player, 1);
}

// They are kept as what has changed since the one before.
Data::Table teamAt(const Value& notes, std::int64_t kickOff) {
    // The first entry counts even for an earlier kick-off, so that there is a team at all. With
    // entries since 100 and 300, a kick-off at 200 gets the first alone and one at 300 gets both.
    // INT64_MAX gives the latest team.
    Data::Table team;
    for (auto& [since, changes] : notes["Teams"].Table())
        if (team.empty() || std::stoll(since) <= kickOff) team = Changed(team, changes.As<Data::Table>());
    return team;
}

void noteTeam(const Owner& player, const Value& notes) {
    std::vector<std::uint64_t> coming = notes["KickOffs"].Numbers();
    // The search needs the kick-offs in ascending order. If none has passed, nothing is noted, and
    // the deck can still change without a trace.
    const auto next = std::ranges::upper_bound(coming, std::uint64_t(player.Now.Ticks));
    if (next == coming.begin()) return;
    const Data::Table changes = Changes(teamAt(notes, INT64_MAX), enteredTeam(player, notes["Deck"].Number()));
    // The change is noted under the earliest kick-off that has passed, and serves for the others
    // up to now. With 100, 200 and 300 coming and the time at 250, it stands under 100, and only
    // 300 remains.
    if (!changes.empty()) notes["Teams"][coming.front()] = changes;
    coming.erase(coming.begin(), next);
    notes["KickOffs"] = coming;
}

// Who asks for one that has been forgotten would see it with the team of today.
Value notesOf(const Owner& player, const CompetitionPlan& plan) {
    constexpr std::size_t KEPT = 2;
    const Value all = player.Notes[ALL][plan.Name.empty() ? std::string(engine::NameOf(plan.Match.Type)) : plan.Name], own = all[std::uint64_t(plan.Match.Id)];
    if (own.Exists()) return own;
    std::set<std::int64_t> ids{plan.Match.Id};
    for (auto& [id, ignored] : all.Table()) ids.insert(std::stoll(id));
    // The lowest ids go first. With 7 and 8 in the notes, asking for 9 drops 7, while asking for 6
    // is refused, since 6 itself would be the one to go.
    for (; ids.size() > KEPT; ids.erase(ids.begin())) {
        if (*ids.begin() == plan.Match.Id) throw Refusal();
        all[std::uint64_t(*ids.begin())].Remove();
    }
    own["Deck"] = plan.Deck;
    return own;
}

}    // namespace

// It goes on from there until the server is asked for another state of it.
std::optional<std::int64_t> FirstDayOf(const Call& call, const std::string& name) {
    const auto& played = call.Server.Given().Competitions;
    const auto found = played.find(name);
    if (found == played.end()) return std::nullopt;
    const Value begun = call.Notes["Begun"][name];
    // The day is fixed when it is first asked for: three days ago on day 100 gives 97, and on day
    // 101 it is still 97. Another number of days starts anew, and clears the notes of all
    // competitions, not just of this one.
    if (!begun.Exists() || begun["DaysAgo"].Number() != found->second) {
        if (begun.Exists()) call.Notes[ALL].Remove();      // of other days
        begun = Data::Table{{"DaysAgo", found->second}, {"Day", DayOf(call.Now) - found->second}};
    }
    return begun["Day"].Number();
}

// Call this while the old deck is still in place. Afterwards, matches that have kicked off but
// aren't noted yet would get the new one.
void NoteTeams(const Owner& player) {
    for (auto& [type, seasons] : player.Notes[ALL].Table())
        for (auto& [id, ignored] : seasons.As<Data::Table>()) noteTeam(player, player.Notes[ALL][type][id]);
}

// One of them stays, the others walk in a circle past it.
std::vector<std::array<std::size_t, 2>> PairsOf(std::size_t count, std::size_t day) {
    // The count has to be even. The last index stays, and the turn moves the others: of four, day
    // 0 pairs 0 with 3 and 2 with 1, day 1 pairs 3 with 1 and 0 with 2, day 2 pairs 2 with 3 and 1
    // with 0. After count - 1 days each has met each.
    const std::size_t last = count - 1, turn = day % last;
    std::vector<std::array<std::size_t, 2>> pairs;
    for (std::size_t pair = 0; pair < count / 2; ++pair) {
        std::size_t home = (turn + pair) % last, away = pair ? (turn + last - pair) % last : last;
        // When all have met, day / last grows by one and the same pairs return with their sides
        // swapped: of four, day 0 has 0 at home to 3, and day 3 has 3 at home to 0.
        if ((pair ? pair : turn) % 2 != day / last % 2) std::swap(home, away);    // so that nobody is away for long
        pairs.push_back({home, away});
    }
    return pairs;
}

std::vector<Section> EachMeetsEach(const std::vector<std::uint64_t>& users, const std::vector<DateTime>& kickOffs) {
    std::vector<Section> sections;
    for (const DateTime kickOff : kickOffs) {
        Section section{kickOff, {}};
        // The number of sections made so far serves as the day, so this has to come before the new
        // one is added.
        for (const auto& [home, away] : PairsOf(users.size(), sections.size())) section.Matches.push_back({users[home], users[away]});
        sections.push_back(std::move(section));
    }
    return sections;
}

// What an earlier version of the game has played stays as players know it. Where it had another schedule all is played anew.
Competition::Competition(Call& call, CompetitionPlan plan) : _call(call), _plan(std::move(plan)), _notes(notesOf(call, _plan)) {
    if (const std::string game = gameVersion(call); _notes["Game"].Text() != game) {
        // The three go together, because the cards' figures are sums over the sections in the
        // scores. If they are removed, Earlier becomes 0 and no replay has to look for another
        // seed.
        if (!hasFittingResults()) for (auto results : {"Scores", "Strengths", "Cards"}) _notes[results].Remove();
        _notes["Earlier"] = _notes["Scores"].Table().size();
        _notes["Game"] = game;
    }
    // Even with nothing to add, this notes the kick-offs of the plan's own sections and plays what
    // is due.
    Add({});
}

// Those without strengths come from servers that had other sides at home.
bool Competition::hasFittingResults() const {
    for (std::size_t at = 0; at < Sections().size(); ++at) {
        const Value scores = _notes["Scores"][at + 1];
        // A match has four numbers, the goals of both sides and then the Ep of both, so ten
        // matches need 40. Another count shows another schedule.
        if (scores.Exists() && (!_notes["Strengths"][at + 1].Exists() || scores.Numbers().size() != 4 * Sections()[at].Matches.size())) return false;
    }
    return true;
}

void Competition::Add(std::vector<Section> sections) {
    std::ranges::move(sections, std::back_inserter(_plan.Sections));
    // The object is made anew from the same notes, so these remember how many sections have had
    // their kick-offs entered. Otherwise they would be entered again each time.
    if (const auto known = std::size_t(_notes["Sections"].Number()); known < Sections().size()) {
        std::vector<std::uint64_t> coming = _notes["KickOffs"].Numbers();
        for (std::size_t at = known; at < Sections().size(); ++at)
            if (MatchOf(int(at) + 1, IdOf(_call))) coming.push_back(std::uint64_t(Sections()[at].KickOff.Ticks));
        _notes["KickOffs"] = coming;
        _notes["Sections"] = Sections().size();
    }
    // This has to come before play, which asks teamAt for the caller's team at kick-offs that may
    // have passed just now.
    noteTeam(_call, _notes);
    play();
}

// ---- Its matches ---------------------------------------------------------------------------------------------------

Data::Table Competition::teamOf(std::uint64_t user, DateTime kickOff) {
    // Only the caller's team depends on the kick-off. Another user's is fetched once and then
    // stays the same for this object's lifetime.
    if (user == IdOf(_call)) return teamAt(_notes, kickOff.Ticks);
    const auto [team, isNew] = _others.try_emplace(user);
    if (isNew) team->second = UserTeam(_call, user);
    return team->second;
}

MatchPlan Competition::planOf(std::size_t section, std::size_t match) {
    constexpr std::uint64_t MOST_MATCHES = 1000, SEEDS = std::uint64_t(1) << 32;
    const auto& [kickOff, matches] = Sections()[section];
    const auto& [home, away, goals, ep] = matches[match];
    MatchPlan plan = _plan.Match;
    // A match between two others is seen from the home side, as if that were the caller's.
    plan.IsHome = away != IdOf(_call);
    plan.Own = teamOf(plan.IsHome ? home : away, kickOff);
    plan.Rival = teamOf(plan.IsHome ? away : home, kickOff);
    // The seed comes from the plan's id and the place of the match, so that a replay gets the same
    // one again. Section index 2 and match 5 give 2005; with more than 1000 matches in a section,
    // two of them would share a number.
    plan.Seed = std::uint32_t(Drawn(std::uint64_t(plan.Id), section * MOST_MATCHES + match, SEEDS));
    if (_plan.Prepare) _plan.Prepare(plan, int(section) + 1, match, matches[match]);
    return plan;
}

// All that is due, at once. What can't be computed now is due again the next time.
void Competition::play() {
    const auto isPast = [&](std::size_t section) { return section < Sections().size() && _call.Now >= Sections()[section].KickOff.AddSeconds(_plan.Lasts); };
    // Scores are kept without gaps, so their count is also the index of the first section that has
    // none.
    std::size_t end = _notes["Scores"].Table().size();
    for (; _plan.Given && isPast(end); ++end) {
        std::vector<int> scores;
        // Given results have goals only. The zeros stand for Ep, so that each match still fills
        // four numbers.
        for (const CompetitionMatch& match : Sections()[end].Matches)
            for (const int number : {_plan.Given(match)[0], _plan.Given(match)[1], 0, 0}) scores.push_back(number);
        _notes["Scores"][end + 1] = scores;
    }
    const std::size_t given = end;
    std::vector<Data::Table> replies;
    // The matches of all due sections go into one list, and keep has to count through them in this
    // same order to find their results again.
    for (; _plan.IsPlayed && isPast(end); ++end)
        for (std::size_t match = 0; match < Sections()[end].Matches.size(); ++match)
            replies.push_back(MatchReply(_call, planOf(end, match)));
    if (end > given) keep(given, end, ComputeMatches(_call, replies));      // some may have no match at all

    // Only sections that have their scores count as over, and the first without them ends the
    // loop. The numbers are read in the order in which they were stored: both goals, then both Ep.
    for (_over = 0; isPast(std::size_t(_over)) && _notes["Scores"][std::uint64_t(_over + 1)].Exists(); ++_over) {
        const auto numbers = _notes["Scores"][std::uint64_t(_over + 1)].Numbers();
        auto number = numbers.begin();
        for (auto& match : _plan.Sections[std::size_t(_over)].Matches)
            for (auto* both : {&match.Goals, &match.Ep})
                for (int& value : *both) value = int(*number++);
    }
}

// Up to the first section that isn't whole.
void Competition::keep(std::size_t section, std::size_t end, const std::map<std::size_t, MatchResult>& results) {
    std::map<std::uint64_t, CardRecord> cards;
    // The records so far are the starting point, and new sections are added to them. A section
    // must therefore be counted only once, when its scores are stored.
    for (auto& card : Cards()) cards[card.UserCardId] = card;
    for (std::size_t no = 0; section < end; ++section) {
        const auto& [kickOff, matches] = Sections()[section];
        // Results are keyed by their index in the list of replies. With ten matches to a section,
        // the second one has the keys 10 to 19. If 13 is missing, neither this section nor a later
        // one is stored, and their cards aren't counted either, until play computes them again.
        const auto begin = results.lower_bound(no), behind = results.lower_bound(no += matches.size());
        if (std::size_t(std::distance(begin, behind)) < matches.size()) break;
        std::vector<int> scores, strengths;
        auto match = matches.begin();
        for (const auto& [ignored, result] : std::ranges::subrange(begin, behind)) {
            for (const auto of : {&MatchResult::Team::Goals, &MatchResult::Team::Ep})
                for (auto& team : result.Teams) scores.push_back(team.*of);
            for (auto& team : result.Teams) strengths.push_back(team.Strength);
            // The first team of a result is the home side, also where the caller plays away.
            for (std::size_t side = 0; side < 2; ++side) count(cards, side ? match->Away : match->Home, kickOff, result.Teams[side].Footballers);
            ++match;
        }
        _notes["Scores"][section + 1] = scores;
        _notes["Strengths"][section + 1] = strengths;
    }
    Data::Table kept;
    // Cards() reads these four numbers by position: user, goals, assists, Ep.
    for (auto& [id, card] : cards) kept.push_back({std::to_string(id), engine::Write(std::vector{std::int64_t(card.User), std::int64_t(card.Goals), std::int64_t(card.Assists), std::int64_t(card.Ep)})});
    _notes["Cards"] = kept;
}

void Competition::count(std::map<std::uint64_t, CardRecord>& cards, std::uint64_t user, DateTime kickOff, const std::vector<MatchResult::Footballer>& footballers) {
    Data team = teamOf(user, kickOff);
    for (std::size_t place = 0; place < footballers.size(); ++place) {
        const auto& [goals, assists, ep] = footballers[place];
        // Places count from 1 in a team, but footballers from 0. A place without a card gives id 0
        // and is passed over, like a footballer who has achieved nothing.
        const auto id = std::uint64_t(Value(team)["Cards"][place + 1]["Card.UserCardId"].Number());
        if (!id || !(goals || assists || ep)) continue;
        CardRecord& card = cards[id];
        card = {user, id, card.Goals + goals, card.Assists + assists, card.Ep + ep};
    }
}

// ---- What is told of them ------------------------------------------------------------------------------------------

bool Competition::IsInPlay() const { return std::size_t(_over) < Sections().size() && _call.Now >= Sections()[std::size_t(_over)].KickOff; }

const CompetitionMatch* Competition::MatchOf(int section, std::uint64_t user) const {
    // A section outside the plan makes at() throw, so callers have to check the range where it
    // comes from a client.
    const auto& matches = Sections().at(std::size_t(section - 1)).Matches;
    const auto match = std::ranges::find_if(matches, [&](auto& each) { return each.Home == user || each.Away == user; });
    return match == matches.end() ? nullptr : &*match;
}

std::array<int, 2> Competition::StrengthsOf(int section, std::size_t match) const {
    const auto strengths = _notes["Strengths"][std::uint64_t(section)].Numbers();
    // Each match has two numbers, so match 3 has those at 6 and 7 and needs eight in all. Where
    // none are kept, both strengths are 0.
    if (strengths.size() < 2 * match + 2) return {};
    return {int(strengths[2 * match]), int(strengths[2 * match + 1])};
}

std::vector<Standing> Competition::TableAfter(int section, const std::vector<std::uint64_t>& users, int first) const {
    std::map<std::uint64_t, Standing> all;
    const auto counts = [&](std::uint64_t user) { return users.empty() || std::ranges::find(users, user) != users.end(); };
    for (std::size_t at = std::size_t(first - 1); at < Sections().size(); ++at) {
        for (const CompetitionMatch& match : Sections()[at].Matches) {
            // Both sides have to be among the users, so that a group's table leaves out matches
            // against others. An empty list lets everybody count.
            if (!counts(match.Home) || !counts(match.Away)) continue;
            for (std::size_t side = 0; side < 2; ++side) {
                Standing& user = all[side ? match.Away : match.Home];
                user.User = side ? match.Away : match.Home;
                // The entry has been made by now, so that users whose matches are still to come
                // are in the table with zeros. If section 3 is asked for and two are over, only
                // the indices 0 and 1 count.
                if (int(at) >= std::min(section, _over)) continue;
                const int scored = match.Goals[side], conceded = match.Goals[1 - side];
                ++(scored > conceded ? user.Wins : scored < conceded ? user.Losses : user.Draws);
                user.GoalsFor += scored, user.GoalsAgainst += conceded, user.Ep += match.Ep[side];
            }
        }
    }
    std::vector<Standing> table;
    for (auto& [ignored, user] : all) table.push_back(user);
    // The greatest comes first: points, then goal difference, then goals scored. The inverted id
    // puts the lower one first where all else is equal, so that the order is definite and no rank
    // is shared.
    std::ranges::sort(table, std::greater(), [](auto& user) { return std::tuple(user.Points(), user.GoalsFor - user.GoalsAgainst, user.GoalsFor, ~user.User); });
    for (std::size_t place = 0; place < table.size(); ++place) table[place].Rank = int(place) + 1;
    return table;
}

std::vector<CardRecord> Competition::Cards() const {
    std::vector<CardRecord> cards;
    for (auto& [id, ignored] : _notes["Cards"].Table()) {
        const auto numbers = _notes["Cards"][id].Numbers();
        cards.push_back({numbers[0], std::stoull(id), int(numbers[1]), int(numbers[2]), int(numbers[3])});
    }
    return cards;
}

Data::Table Competition::OwnCard(std::uint64_t userCardId) const {
    Data team = Data::Table();
    for (auto& [since, changes] : _notes["Teams"].Table()) {
        // An entry holds changes only, so the team has to be built up step by step. The card is
        // returned as it was in the first team that had it.
        team = Changed(team.As<Data::Table>(), changes.As<Data::Table>());
        for (int place = 1; place <= DECK_PLACES; ++place)
            if (const Value card = Value(team)["Cards"][std::uint64_t(place)]["Card"]; card["UserCardId"].Number() == std::int64_t(userCardId)) return card.Table();
    }
    return {};
}

MatchPlan Competition::Replay(int section, std::uint64_t user) {
    // The range is checked before MatchOf, which would throw something other than a Refusal.
    // Sections that aren't over have no result to show.
    const CompetitionMatch* match = section >= 1 && section <= _over ? MatchOf(section, user) : nullptr;
    if (!match) throw Refusal();
    MatchPlan plan = planOf(std::size_t(section - 1), std::size_t(match - Sections()[std::size_t(section - 1)].Matches.data()));
    // If Earlier is 5, the sections 1 to 5 were played by another version and need a seed that
    // leads to the stored goals. Later ones repeat with their own.
    if (section <= _notes["Earlier"].Number()) plan.Seed = seedFor(plan, match->Goals);
    return plan;
}

// The seed with which an earlier version of the game has played a match ends otherwise in this one. Another one ends as it did, or nearly so.
std::uint32_t Competition::seedFor(MatchPlan plan, const std::array<int, 2>& goals) {
    constexpr std::uint32_t TRIED = 100;
    const std::uint32_t first = *plan.Seed;
    std::vector<Data::Table> replies;
    for (std::uint32_t i = 0; i < TRIED; ++i) {
        // Seeds follow one another from the first, so that the index of a reply, which is the key
        // of its result, is also the distance from that seed.
        plan.Seed = first + i;
        replies.push_back(MatchReply(_call, plan));
    }
    const auto results = ComputeMatches(_call, replies);
    // Measured are the goals by which both sides differ: 3-1 instead of 2-1 gives 1, and the same
    // score 0. Among equals the lowest key wins, so the original seed is preferred if it fits as
    // well.
    const auto distance = [&](auto& result) { return std::abs(result.second.Teams[0].Goals - goals[0]) + std::abs(result.second.Teams[1].Goals - goals[1]); };
    const auto nearest = std::ranges::min_element(results, {}, distance);
    // Without any result the first seed has to do.
    return nearest == results.end() ? first : first + std::uint32_t(nearest->first);
}

}    // namespace standin
