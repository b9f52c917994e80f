// When the cup is played, and how far it is.
#include "client/common/DrxCommon.h"
#include "client/framework/StartingOver.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Stage.h"
#include "client/modes/tm2/Cup.h"
#include "client/net/HxTime.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Systems.h"

using namespace Qm;

namespace tm2::DataManager {

namespace {

// In seconds, the unit that AddSeconds takes.
constexpr double HOUR = 3600, DAY = 24 * HOUR;

STAGE TransStage(CSDEF::TM2::STAGE stage) { return stage == CSDEF::TM2::STAGE::FINAL ? STAGE::FINAL_FN : STAGE::NONE; }

// Days count from 1, so day 1 is element 0; day 0 and days past the end give null. The pointer
// leads into the caller's vector, which must outlive it.
const ScheduleDay* find(const std::vector<ScheduleDay>& days, std::uint32_t day) { return day && day <= days.size() ? &days[day - 1] : nullptr; }

// When the game's day changes, on the date of a day's first period.
DateTime beginOf(const ScheduleDay& day) {
    // Takes only the time of day from the next change and puts it on the first period's date: a
    // change at 04:00 and a first period at 12:00 on the 5th give 04:00 on the 5th. The day must
    // have a period, which daysOf ensures.
    const DateTime first = day.Periods.front().Start, change = WorkData::Work::Systems().NextDatelineDt();
    return first.Midnight().AddSeconds(change.SecondsSince(change.Midnight()));
}

// Both the input of daysOf and the key of the kept result: if one of these fields differs, the
// days are worked out anew.
struct Cup {
    std::uint32_t id = 0, no = 0, periodMinutes = 0;
    DateTime firstDay;                                     // its midnight
    bool operator==(const Cup&) const = default;
};

// Rows of the same day are gathered under its number, and the map puts the days in order whatever
// the order of the rows.
std::vector<ScheduleDay> daysOf(const Cup& cup) {
    std::map<std::uint32_t, ScheduleDay> byNumber;
    for (const auto row : MasterData::TmDaily) {
        if (row.TmId() != cup.id || row.TmNo() != cup.no) continue;
        auto& day = byNumber[row.Day()];
        if (row.StageGroup() == CSDEF::TM2::STAGEGROUP::FINAL) day.Stages = {STAGE::FINAL_FN}, day.Borders = {{STAGE::FINAL_FN, 0}};
        // Day 1 is the first day itself and day 3 lies two days after it.
        const DateTime midnight = cup.firstDay.AddSeconds((row.Day() - 1.) * DAY);
        // Hours of 0 or less make no period. Hour 20 with 90 minutes runs from 20:00 to 21:30.
        // Others take front as the day's first period and back as its last, so the hours must be
        // listed in ascending order.
        for (const int hour : row.GetPeriodStartHours())
            if (hour > 0) day.Periods.push_back({midnight.AddSeconds(hour * HOUR), midnight.AddSeconds(hour * HOUR + cup.periodMinutes * 60.)});
    }
    std::vector<ScheduleDay> days;
    // Keeps the days only up to the first gap, so that a day's number stays its index plus one. Of
    // days 1, 2 and 4 only 1 and 2 remain, and a day without periods also cuts off those after it.
    for (auto& [number, day] : byNumber)
        if (number == days.size() + 1 && !day.Periods.empty()) days.push_back(std::move(day));
    return days;
}

// Every question about a cup asks for its days.
std::pair<Cup, std::vector<ScheduleDay>> kept;
[[maybe_unused]] const bool JOINED = StartingOver::Join(StartingOver::SHOWN, [] { kept = {}; });

}    // namespace

// Hands out a copy, so callers keep it in a local variable while they use pointers or references
// into it.
std::vector<ScheduleDay> GetSchedules() {
    const auto taikai = GetModeWork();
    if (!taikai.Exists()) return {};
    const Cup cup{taikai.TmId(), taikai.TmNo(), taikai.PeriodMinutes(), taikai.QualifiersSchedule().StartDt().Midnight()};
    if (cup != kept.first) kept = {cup, daysOf(cup)};
    return kept.second;
}

DateTime GetDateDayFirstPeriodStart(std::uint32_t day) {
    const auto days = GetSchedules();
    const auto one = find(days, day);
    return one ? one->Periods.front().Start : DateTime();
}

DateTime GetDateDayStart(std::uint32_t day) {
    const auto days = GetSchedules();
    const auto one = find(days, day);
    return one ? beginOf(*one) : DateTime();
}

bool IsPeriod() {
    const auto taikai = GetModeWork();
    return taikai.Exists() && DrxCommon::IsWithinPeriod(taikai.PeriodStartDt(), taikai.PeriodEndDt());
}

// The order of the tests matters. The server's closing states come before the timetable, and the
// end of the day's last period comes before IsPeriod, so COLLECT wins even if the server's period
// still runs.
STATE GetState() {
    using Server = CSDEF::TM2::STATE;
    const auto taikai = GetModeWork();
    if (!taikai.Exists() || taikai.TmState() == Server::NONE) return STATE::NONE;
    if (taikai.TmState() == Server::FINALS_RESULT_CONFIRMATION) return STATE::END;
    if (taikai.TmState() == Server::FINALS_COLLECTING) return STATE::COLLECT;
    const auto days = GetSchedules();
    const auto day = find(days, taikai.Day());
    const DateTime now = HxTime::GetNowJST();
    if (day && day->Periods.back().End <= now) return STATE::COLLECT;
    if (IsPeriod()) return STATE::PERIOD;
    if (!day || taikai.Period() > day->Periods.size()) return STATE::BEFORE;
    if (taikai.Period() != 1) return STATE::INTERVAL;
    // From the second day on, the evening lasts until the game's day changes.
    const DateTime first = day->Periods.front().Start;
    // Moves the first period back to the hour of the day's change: 12:00 with a change at 4
    // becomes 04:00. Only the hour of the change counts here, not its minutes.
    const auto begins = first.AddSeconds((WorkData::Work::Systems().NextDatelineDt().Hour() - first.Hour()) * HOUR);
    return taikai.Day() >= 2 && now < begins ? STATE::EVE : STATE::BEFORE;
}

STAGE GetStage() {
    const auto taikai = GetModeWork();
    if (!taikai.Exists()) return STAGE::NONE;
    const auto days = GetSchedules();
    const auto state = GetState();
    if (state == STATE::BEFORE && HxTime::GetNowJST() < GetDateDayFirstPeriodStart(1)) return STAGE::Q_1ST_RY;
    if (state == STATE::NONE && HxTime::GetNowJST() < GetDateDayStart(1)) return STAGE::NONE;
    // At the end, or while the server names no day, the last day stands for the cup. Without any
    // days the number is 0, find gives null and the stage is NONE.
    const auto number = state == STATE::END || !taikai.Day() ? std::uint32_t(days.size()) : GetDispDay();
    const auto result = taikai.LastDailyResult();
    // In the evening GetDispDay still gives the day just played, so the last daily result belongs
    // to it and tells which stage the player was in.
    if (state == STATE::EVE && result.Exists() && result.Day() == number) return TransStage(result.Stage());
    const auto day = find(days, number);
    return day && !day->Stages.empty() ? day->Stages.front() : STAGE::NONE;
}

CATEGORY GetCategory() { return GetStage() == STAGE::FINAL_FN ? CATEGORY::FINAL_FN : CATEGORY::NONE; }

// The comparison counts as 1 in the evening: on day 3 it gives 2. EVE exists only from day 2 on,
// so this never falls below 1 then.
std::uint32_t GetDispDay() {
    const auto state = GetState();
    return state == STATE::END ? 0 : GetModeWork().Day() - (state == STATE::EVE);
}

// Finds the first period that hasn't ended, counted within its own day. With periods from 12 to 13
// and 20 to 21, 15:00 already gives 2. When all are over it gives 0.
std::uint32_t GetDispPeriod() {
    const DateTime now = HxTime::GetNowJST();
    for (const auto& day : GetSchedules())
        for (std::uint32_t period = 0; period < day.Periods.size(); ++period)
            if (now <= day.Periods[period].End) return period + 1;
    return 0;
}

// Only the final has a category, so matches are played in no other stage.
bool IsMatchEnable() {
    // The server's period and the timetable must both agree that a match can be played now.
    if (GetState() != STATE::PERIOD || GetCategory() == CATEGORY::NONE) return false;
    for (const auto& day : GetSchedules())
        for (const auto& period : day.Periods)
            if (DrxCommon::IsWithinPeriod(period.Start, period.End)) return true;
    return false;
}

std::vector<std::uint32_t> GetDays(STAGE stage) {
    const auto days = GetSchedules();
    std::vector<std::uint32_t> found;
    for (std::uint32_t day = 1; day <= days.size(); ++day)
        if (std::ranges::count(days[day - 1].Stages, stage)) found.push_back(day);
    return found;
}

bool IsDayOf(STAGE stage, std::uint32_t day) { return std::ranges::count(GetDays(stage), day); }

// From the end of the stage before it, or from the first day's beginning.
bool IsParticipateEnbale(STAGE stage) {
    const auto days = GetSchedules();
    const auto own = GetDays(stage);
    if (own.empty()) return false;
    // Index front - 2 is the day before the stage's first one: for a stage on day 3 it opens when
    // the last period of day 2 ends. The test for more than 1 keeps the index from wrapping on day
    // 1.
    const DateTime opens = own.front() > 1 ? days[own.front() - 2].Periods.back().End : beginOf(days.front());
    return DrxCommon::IsWithinPeriod(opens, days[own.back() - 1].Periods.back().End);
}

}    // namespace tm2::DataManager
