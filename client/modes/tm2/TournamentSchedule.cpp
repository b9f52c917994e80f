// When a tournament is played, and how far it is.
#include "client/master/MasterData.h"
#include "client/master/tables/Stage.h"
#include "client/modes/tm2/Tournament.h"
#include "client/net/HxTime.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Systems.h"
#include "client/workdata/nodes/Tm2.h"

using namespace Qm;

namespace tm2::DataManager {

namespace {

constexpr double HOUR = 3600, DAY = 24 * HOUR;

STAGE TransStage(CSDEF::TM2::STAGE stage) { return stage == CSDEF::TM2::STAGE::FINAL ? STAGE::FINAL_FN : STAGE::NONE; }

const ScheduleDay* find(const std::vector<ScheduleDay>& days, std::uint32_t day) { return day && day <= days.size() ? &days[day - 1] : nullptr; }

}    // namespace

std::vector<ScheduleDay> GetSchedules() {
    const auto taikai = GetModeWork();
    std::map<std::uint32_t, ScheduleDay> byNumber;
    for (const auto row : MasterData::TmDaily) {
        if (!taikai.Exists() || row.TmId() != taikai.TmId() || row.TmNo() != taikai.TmNo()) continue;
        auto& day = byNumber[row.Day()];
        if (row.StageGroup() == CSDEF::TM2::STAGEGROUP::FINAL) day.Stages = {STAGE::FINAL_FN};
        const DateTime midnight = taikai.QualifiersSchedule().StartDt().Midnight().AddSeconds((row.Day() - 1.) * DAY);
        for (const int hour : row.GetPeriodStartHours())
            if (hour > 0) day.Periods.push_back({midnight.AddSeconds(hour * HOUR), midnight.AddSeconds(hour * HOUR + taikai.PeriodMinutes() * 60.)});
    }
    std::vector<ScheduleDay> days;
    for (auto& [number, day] : byNumber)
        if (number == days.size() + 1 && !day.Periods.empty()) days.push_back(std::move(day));
    return days;
}

DateTime GetDateDayFirstPeriodStart(std::uint32_t day) {
    const auto days = GetSchedules();
    const auto one = find(days, day);
    return one ? one->Periods.front().Start : DateTime();
}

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
    if (taikai.PeriodStartDt() <= now && now <= taikai.PeriodEndDt()) return STATE::PERIOD;
    if (!day || taikai.Period() > day->Periods.size()) return STATE::BEFORE;
    if (taikai.Period() != 1) return STATE::INTERVAL;
    // From the second day on, the evening lasts until the game's day changes.
    const DateTime first = day->Periods.front().Start;
    const auto begins = first.AddSeconds((WorkData::Work::Systems().NextDatelineDt().Hour() - first.Hour()) * HOUR);
    return taikai.Day() >= 2 && now < begins ? STATE::EVE : STATE::BEFORE;
}

STAGE GetStage() {
    const auto taikai = GetModeWork();
    if (!taikai.Exists()) return STAGE::NONE;
    const auto days = GetSchedules();
    const auto state = GetState();
    if (state == STATE::BEFORE && HxTime::GetNowJST() < GetDateDayFirstPeriodStart(1)) return STAGE::Q_1ST_RY;
    const bool isLast = state == STATE::END || !taikai.Day();
    const auto number = isLast ? std::uint32_t(days.size()) : taikai.Day() - (state == STATE::EVE);
    const auto result = taikai.LastDailyResult();
    if (state == STATE::EVE && result.Exists() && result.Day() == number) return TransStage(result.Stage());
    const auto day = find(days, number);
    return day && !day->Stages.empty() ? day->Stages.front() : STAGE::NONE;
}

}    // namespace tm2::DataManager
