/*
 * Works each cup out from the calendar instead of storing it: its number follows from the days
 * since the first one, its periods from the tables, and the other users' scores from draws by
 * user, cup and period. What is kept is the player's own: notes on the cup in hand and a history
 * of earlier ones. Now() settles the old cup and empties the notes when the number has changed, so
 * it has to run before scores are added or read. Ranking() then measures all by one rule: the best
 * three matches of a day, the best three days of a cup.
 */
#include "standin/server/Cup.h"

#include "client/workdata/enums/Deck.h"
#include "client/workdata/enums/Tm2.h"
#include "standin/server/Competition.h"
#include "standin/server/Drawn.h"
#include "standin/server/LeagueReplies.h"
#include "standin/server/OtherUsers.h"
#include "standin/server/Tables.h"
#include "standin/server/Untold.h"

#include <numeric>

namespace standin {

namespace {

using engine::DateTime;

constexpr std::int64_t WEEK = 7, EDITIONS = 2;
constexpr std::size_t COUNTED = 3;                         // matches of a day, days of a cup

// Takes a copy, as it sorts. Fewer than three are simply added up, and none give 0: 5, 9, 7 and 2
// make 21.
std::int64_t sumOfBest(std::vector<std::int64_t> scores) {
    std::ranges::sort(scores, std::greater());
    return std::accumulate(scores.begin(), scores.begin() + std::ptrdiff_t(std::min(COUNTED, scores.size())), std::int64_t());
}

// Some play in each period, others now and then, and few of them well.
std::int64_t scoreOf(std::uint64_t user, const Cup& cup, int day, DateTime time) {
    constexpr double BEST_MATCH = 14'000;
    // Asked with the cup's number alone, so a user is equally good in all periods of a cup, and
    // may be better or worse in the next.
    const double skill = 0.25 + 0.75 * double(Drawn(user, std::uint64_t(cup.Number) * 100, 1000)) / 1000;
    std::vector<std::int64_t> scores;
    for (const CupPeriod& period : cup.Periods) {
        const std::uint64_t question = std::uint64_t(cup.Number) * 100 + std::uint64_t(period.Day * 10 + period.No);
        // His match ends somewhere within the period: a draw of 49 means half of it, 90 minutes
        // after the start. Until then it doesn't count, so the ranking moves while a period is on.
        const DateTime end = period.Start.AddSeconds(period.End.SecondsSince(period.Start) * double(1 + Drawn(user, question, 100)) / 100);
        if (period.Day == day && end <= time && Drawn(user, question + 7, 3)) scores.push_back(std::int64_t(BEST_MATCH * skill * (0.7 + 0.3 * double(Drawn(user, question + 13, 100)) / 100)));
    }
    return sumOfBest(scores);
}

// Cup 1 begins on firstDay itself, cup 3 two weeks later. Editions take turns: cup 3 has (3 - 1) %
// 2 + 1 = 1 again.
Cup make(std::int64_t firstDay, std::int64_t number) {
    Cup cup;
    cup.Number = number;
    cup.Edition = (number - 1) % EDITIONS + 1;
    cup.Begin = BeginOfDay(firstDay + (number - 1) * WEEK).Midnight(), cup.End = BeginOfDay(firstDay + number * WEEK);
    for (auto row = Table("MasterTmDaily"); row.Next();) {
        if (int(row.Number("tm_id")) != CSDEF::TM2::ID || std::int64_t(row.Number("tm_no")) != cup.Edition) continue;
        const int day = int(row.Number("day"));
        // An hour of 0 means that the column is empty. Periods are numbered by those that are
        // filled, so a gap between columns leaves none in their numbers.
        for (int column = 1, no = 0; column <= 8; ++column)
            if (const double hour = row.Number("period_no_" + std::to_string(column) + "_start_hour"); hour > 0) {
                // Days count from 1: hour 20 of day 2 is 44 hours after the beginning.
                const DateTime start = cup.Begin.AddSeconds((24 * (day - 1) + hour) * 3600);
                // They stay in the order of the rows. Days() takes the day of the last one, so the
                // table must have its days in ascending order.
                cup.Periods.push_back({day, ++no, start, start.AddSeconds(Cup::PERIOD_MINUTES * 60)});
            }
    }
    return cup;
}

// What the player remembers of one that is over, after all others. It has no number: editions come again, and clients don't list the one that is on.
void add(const Call& call, const Cup& cup, Data::Table& history) {
    // The scores come from the player's notes, which hold one cup at a time: this has to happen
    // before they are emptied. Without any points the cup leaves no entry.
    const auto days = cup.BestDays(call, cup.Days());
    if (days.empty()) return;
    Data::Table top;
    std::int64_t total = 0;
    for (auto& [day, score] : days) {
        total += score;
        top[std::to_string(top.size() + 1)] = Data::Table{{"Index", std::int64_t(top.size() + 1)}, {"Value", score}};
    }
    const auto index = std::int64_t(history.size()) + 1;
    history[std::to_string(index)] = Data::Table{{"Index", index}, {"TmId", CSDEF::TM2::ID}, {"ClubId", cup.NotesOf(call)["ClubId"].Number()}, {"LastStage", int(CSDEF::TM2::STAGE::FINAL)},
                                                 {"IsFinalist", true}, {"BestRank", cup.PlaceOf(call, cup.End)}, {"BestTotalEpHiScore", total}, {"TopThreeDailyTotalScore", top},
                                                 {"QualifiersStartDt", cup.Begin.ToText()}, {"FinalsEndDt", cup.Periods.back().End.ToText()}};
}

}    // namespace

bool Cup::IsOn(const Call& call) { return FirstDayOf(call, "tm2").has_value(); }

Cup Cup::Now(Call& call) {
    const auto firstDay = FirstDayOf(call, "tm2");
    if (!firstDay) throw Refusal();
    // Days 0 to 6 are cup 1, day 7 begins cup 2. Before the first day it is cup 1 as well.
    const std::int64_t number = std::max<std::int64_t>(1, (DayOf(call.Now) - *firstDay) / WEEK + 1);
    const Cup cup = make(*firstDay, number);
    const Value notes = cup.NotesOf(call), last = notes["Number"];
    if (last.Number() == number) return cup;
    if (last.Exists()) {
        // The cup that his notes are about, which may be several weeks back. Those that he missed
        // in between are passed over.
        const Cup before = make(*firstDay, last.Number());
        Data::Table history = call.Notes["CupHistory"].Table();
        add(call, before, history);
        call.Notes["CupHistory"] = history;
        RewardsOf(call, before, before.PlaceOf(call, before.End));
        // Its deck can't be changed before an entry: who has left one out gets its players back.
        const bool hasLeftOut = !notes["Entered"].Flag() || last.Number() + 1 < number;
        // With notes of cup 3, being in cup 5 means that cup 4 was left out (3 + 1 < 5); in cup 4
        // it depends on whether he had entered cup 3. A deck without a first card needs no mark.
        if (const Value deck = call.User["Decks"][std::uint64_t(CSDEF::DECK::ID::EVENT_PRAVEL)]; hasLeftOut && deck["Pos1UserCardId"].Number())
            deck["IsEventDeckExpired"] = true;
    }
    // Comes last, since history, place and entry above are read from these notes. The new table
    // drops days, club and entry of the old cup along with its number.
    notes = Data::Table{{"Number", number}};
    Forget(call, "CupDraw");
    return cup;
}

Data::Table Cup::History(Call& call) {
    // Now() may itself add a cup to the history, so the notes are read after it. It would refuse
    // if no cup is on, yet earlier ones can still be told then.
    const std::optional<Cup> now = IsOn(call) ? std::optional(Now(call)) : std::nullopt;
    Data::Table history = call.Notes["CupHistory"].Table();
    // Goes into the copy that is returned, not into the notes: Now() puts it there when the next
    // cup begins, and it would be in them twice otherwise.
    if (now && now->IsOver(call.Now)) add(call, *now, history);
    return history;
}

// Times before the beginning belong to day 1, and those after the last day to that one, so that
// rankings stay complete while the result stands.
int Cup::Day(DateTime time) const { return std::clamp(int((time.Ticks - Begin.Ticks) / DateTime::DAY) + 1, 1, Days()); }
DateTime Cup::ResultDt() const { return Begin.AddSeconds(Days() * 86'400.); }

// A period still counts at the very moment of its end. The reference points into Periods, so the
// cup must outlive it; and each day up to the last needs a period, or there is nothing to return.
const CupPeriod& Cup::Next(DateTime time) const {
    const int day = Day(time);
    const CupPeriod* last = nullptr;
    for (const CupPeriod& period : Periods) {
        if (period.Day != day) continue;
        last = &period;
        if (time <= period.End) break;
    }
    return *last;
}

void Cup::AddScore(const Owner& player, std::int64_t score) const {
    const Value day = NotesOf(player)["Days"][std::uint64_t(Day(player.Now))];
    std::vector<std::uint64_t> scores = day.Numbers();
    scores.push_back(std::uint64_t(score));
    std::ranges::sort(scores, std::greater());
    // With 10, 8 and 5 kept, a 7 leaves 10, 8 and 7. ScoreOf() relies on this and adds up whatever
    // is there.
    if (scores.size() > COUNTED) scores.resize(COUNTED);
    day = engine::Write(scores);
}

std::int64_t Cup::ScoreOf(const Owner& player, int day) const {
    const auto scores = NotesOf(player)["Days"][std::uint64_t(day)].Numbers();
    return std::accumulate(scores.begin(), scores.end(), std::int64_t());
}

std::vector<std::pair<int, std::int64_t>> Cup::BestDays(const Owner& player, int until) const {
    std::vector<std::pair<int, std::int64_t>> days;
    for (int day = 1; day <= until; ++day)
        if (const auto score = ScoreOf(player, day)) days.push_back({day, score});
    // Of equal days the earlier one goes first, hence the minus: 500, 900, 500, 900 on days 1 to 4
    // leave days 2, 4 and 1.
    std::ranges::sort(days, std::greater(), [](auto& day) { return std::pair(day.second, -day.first); });
    if (days.size() > COUNTED) days.resize(COUNTED);
    return days;
}

std::vector<CupRow> Cup::Ranking(const Call& call, DateTime time, int club) const {
    const int today = Day(time), own = int(NotesOf(call)["ClubId"].Number());
    std::vector<CupRow> rows;
    // Who has no points gets no row, the player included. Club 0 lets all clubs in.
    const auto add = [&](CupRow row) { if (row.Score && (!club || row.Club == club)) rows.push_back(row); };
    for (std::uint64_t id = OtherUser::FIRST_ID; id < OtherUser::FIRST_ID + OtherUser::COUNT; ++id) {
        std::vector<std::int64_t> days;
        for (int day = 1; day <= today; ++day) days.push_back(scoreOf(id, *this, day, time));
        add({id, FindOtherUser(id, call.Now).Club, sumOfBest(days)});
    }
    std::int64_t score = 0;
    for (auto& [day, points] : BestDays(call, today)) score += points;
    add({IdOf(call), own, score});
    // Equal scores are put in order by the higher user id, so places are never shared and don't
    // change from one call to the next.
    std::ranges::sort(rows, std::greater(), [](auto& row) { return std::pair(row.Score, row.User); });
    return rows;
}

std::int64_t Cup::PlaceOf(const Call& call, DateTime time) const {
    const auto rows = Ranking(call, time);
    const auto found = std::ranges::find(rows, IdOf(call), &CupRow::User);
    return found == rows.end() ? 0 : found - rows.begin() + 1;
}

}    // namespace standin
