/*
 * Answers what has been played, seen and earned by combining the league's work data with the seen
 * flags stored on this device. LastDay and LastSecNo tell how far play has come, the IsShown group
 * sets that against the flags, and what may be told or received is decided on top of both. No
 * answer is kept here, so it can change as soon as the work data or the flags do.
 */
#include "client/modes/league/SpLeague2WorkEx.h"

#include "client/framework/text/TextResources.h"
#include "client/storage/LocalSaveData.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/SpLeague.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

namespace menu::league::SpLeague2WorkEx {

using Qm::LocalSaveData;
using enum CSDEF::SP_LEAGUE2::STATE;

namespace {

auto league() { return Qm::WorkData::Work::Mode().SpLeague2(); }
auto sections(Day day) { return league().Days()[day].Secs(); }

}    // namespace

// ---- What has been played ------------------------------------------------------------------------------------------

Day LastDay() { return league().NextDay() ? league().NextDay() : league().MaxDay(); }

// Without a next day, the whole league has been played. Otherwise, with 5 sections a day, NextDay
// 3 and NextSecNo 4, day 2 gives 5, day 3 gives 3 and day 4 gives 0; in DAILY, day 3 gives 5 too.
// The max keeps a NextSecNo of 0 from wrapping round.
std::uint32_t LastSecNo(Day day) {
    if (!league().NextDay() || day < LastDay() || (day == LastDay() && league().State() == DAILY)) return league().MaxSecNo();
    return day > LastDay() ? 0 : std::max(league().NextSecNo(), 1u) - 1;
}

bool IsFinished(Day day, std::uint32_t secNo) {
    if (!league().NextDay() || day < LastDay()) return true;
    return day == LastDay() && (secNo < league().NextSecNo() || league().State() >= DAILY);
}

bool IsEntry(Day day) { return league().IsEntry() && day >= league().JoinStartDay(); }

// ---- What has been seen --------------------------------------------------------------------------------------------

std::uint32_t ShowFlagIndex(Day day, std::uint32_t secNo) { return secNo + league().MaxSecNo() * (day - 1) - 1; }

// With 5 sections a day and 3 of them played on day 2, the places are 5, 6 and 7.
std::vector<std::uint32_t> ShowFlagIndicesAllElapsed(Day day) {
    std::vector<std::uint32_t> places;
    for (std::uint32_t section = 1; section <= LastSecNo(day); ++section) places.push_back(ShowFlagIndex(day, section));
    return places;
}

bool IsShown(Day day, std::uint32_t secNo) {
    // Section 0 has no place: on day 1 its index would wrap round, and later it would hit the last
    // section of the day before.
    if (!secNo) return false;
    const std::uint32_t place = ShowFlagIndex(day, secNo);
    return LocalSaveData::LoadSpLeague2AllFlags(league().SpLeagueId(), int(place))[place];
}

bool IsShownAll(Day day) {
    return std::ranges::all_of(sections(day).GetKeys(), [&](auto key) { return IsShown(day, sections(day)[key].SecNo()); });
}

bool IsShownAll() {
    return std::ranges::all_of(league().Days().GetKeys(), [](auto day) { return IsShownAll(Day(day)); });
}

bool IsShownAny(Day day) {
    return std::ranges::any_of(sections(day).GetKeys(), [&](auto key) { return IsShown(day, sections(day)[key].SecNo()); });
}

// Sections not yet played don't count against the day, so a day that hasn't begun passes.
// IsPointDetermined therefore also asks for a played section.
bool IsShownAllElapsed(Day day) {
    return std::ranges::all_of(sections(day).GetKeys(), [&](auto key) {
        const std::uint32_t section = sections(day)[key].SecNo();
        return section > LastSecNo(day) || IsShown(day, section);
    });
}

Day LastShownAnyDay() {
    Day day = league().MaxDay();
    while (day && !IsShownAny(day)) --day;
    return day;
}

std::uint32_t TotalShownPoint() {
    std::uint32_t points = 0;
    for (const auto day : league().Days())
        for (const auto section : day.Secs()) if (IsShown(day.Day(), section.SecNo())) points += Point(section);
    return points;
}

// ---- What may be told ----------------------------------------------------------------------------------------------

bool IsPointDetermined(Day day) { return LastSecNo(day) && IsShownAllElapsed(day); }
bool IsUpToDate(Day day) { return !IsEntry(day) || IsShownAllElapsed(day); }

bool IsRankingDetermined(Day day) {
    if (!IsEntry(day) || day > LastDay() || !IsPointDetermined(day)) return false;
    // An earlier day needs no more than its seen results. The last day's ranking is held back in
    // the remaining states, such as COLLECT and DAILY.
    return day < LastDay() || league().State() == READY || league().State() == IN_PLAY || league().State() == FINISHED;
}

bool IsDivisionDetermined(Day day) {
    // The division of the joining day needs no result. A later one can follow from the day before,
    // and day > 1 keeps day 0 from being looked up.
    return IsEntry(day) && (day == league().JoinStartDay() || IsRankingDetermined(day) || (day > 1 && day <= LastDay() && IsShownAll(day - 1)));
}

// ---- What it brings ------------------------------------------------------------------------------------------------

bool CanReceiveReward(Day day) {
    if (!IsEntry(day) || day == league().NextDay() || !IsShownAll(day) || (day == league().MaxDay() && league().State() != FINISHED)) return false;
    return !league().Days()[day].IsReceived();
}

bool CanReceiveReward() {
    return std::ranges::any_of(league().Days().GetKeys(), [](auto day) { return CanReceiveReward(Day(day)); });
}

Day FirstUpdateDay() {
    // MaxDay needs no test here: if results wait on it, LastDay is MaxDay and the fallback returns
    // it.
    for (Day day = league().JoinStartDay(); day < league().MaxDay(); ++day)
        if (!IsShownAllElapsed(day)) return day;
    return std::max(LastDay(), league().JoinStartDay());
}

// Goes by the scores alone, so equal scores bring 1 point whether or not the section was played.
// TotalShownPoint asks IsShown first for that reason.
std::uint32_t Point(const Qm::WorkData::Mode::League::League::SecWork& section) {
    return section.SelfScore() > section.RivalScore() ? WinPoint : section.SelfScore() == section.RivalScore() ? DrawPoint : 0;
}

std::uint32_t Point(const Qm::WorkData::Mode::SpLeague::SpLeague2::DayWork& day) { return day.WinCnt() * WinPoint + day.DrawCnt() * DrawPoint; }

void SetAgenda(AgendaLine before, AgendaLine now, AgendaLine after) {
    // Each row refers to one of the three parameters, so the state picks which of them is switched
    // on. A state without a row leaves them all hidden.
    const struct { CSDEF::SP_LEAGUE2::STATE state; AgendaLine& shown; const char* text; } LINES[] = {
        {INIT, before, LastDay() < 2 ? "TXT_LB__00053" : "TXT_LL__00098"}, {DIV_GROUPING, before, "TXT_LL__00099"}, {READY, before, "TXT_LL__00066"},
        {IN_PLAY, now, "TXT_LL__00067"}, {COLLECT, after, "TXT_LL__00101"}, {DAILY, after, "TXT_LL__00068"}, {LAST_SEC_FINISHED, after, "TXT_LL__00102"},
        {LAST_COLLECT, after, "TXT_LB__00051"}, {FINISHED, after, "TXT_LL__00037"}};
    for (const auto& each : {before, now, after}) each.line->SetActive(false);
    for (const auto& [state, shown, text] : LINES) {
        if (state != league().State()) continue;
        shown.line->SetActive(true);
        shown.text->SetText(Format(Qm::TextResources::GetText(text), league().NextDay(), league().NextSecNo()));
    }
}

}    // namespace menu::league::SpLeague2WorkEx
