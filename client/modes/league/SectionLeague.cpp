/*
 * Turns the data of the chosen league, normal or special, into one snapshot with the same fields,
 * and answers from it which sections are over or listed and where the player came in. Read has to
 * come first: it picks the source and sorts the sections, and the other methods build on that
 * order. Agenda reads the phase afresh from the work data and takes at most the section list from
 * the snapshot.
 */
#include "client/modes/league/SectionLeague.h"

#include "client/framework/text/TextResources.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/SpLeague.h"
#include "engine/text/Format.h"

#include <algorithm>

using Qm::WorkData::Work;
using namespace LeagueDataManager;

namespace menu::league {

namespace {

// A rank alone doesn't make the player ranked: NextSecNo must have reached 2, so that a section is
// over, or the last result must be in.
SectionLeague readNormal() {
    const LeagueDataWork league;
    SectionLeague read{.No = league.LeagueNo, .MaxSecNo = league.MaxSecNo, .NextSecNo = league.NextSecNo, .Rank = league.Rank, .PrevRank = league.PrevRank,
                       .WinCnt = league.WinCnt, .DrawCnt = league.DrawCnt, .LoseCnt = league.LoseCnt,
                       .IsRanked = league.Rank && (league.IsLastResult || league.NextSecNo >= 2), .IsAllShown = checkAllShowMatch(), .IsOver = league.IsLastResult,
                       .HasDaysOff = league.IsLastResult};
    for (const auto section : league.Secs) read.Secs.push_back(section);
    return read;
}

// States are compared by their order in the enum, so one after DAILY means over. HasDaysOff stays
// false, which keeps past sections without a rival off the list even then.
SectionLeague readSpecial() {
    const auto league = SpLeagueWork();
    SectionLeague read{.No = league.LeagueId, .MaxSecNo = league.MaxSecNo, .NextSecNo = league.NextSecNo, .Rank = league.Rank, .PrevRank = league.PrevRank,
                       .WinCnt = league.WinCount, .DrawCnt = league.DrawCount, .LoseCnt = league.LoseCount, .IsRanked = league.Rank != 0,
                       .IsAllShown = isAllMatchShown(), .IsOver = league.State > State::DAILY};
    for (const auto section : Work::Mode().SpLeague().Secs<SectionLeague::SecWork>()) read.Secs.push_back(section);
    return read;
}

std::string text(const char* id, std::uint32_t number = 0) { return Format(Qm::TextResources::GetText(id), number); }

constexpr char BEFORE[] = "TXT_LB__00071", SECTION_NOW[] = "TXT_LB__00072", SECTION_OVER[] = "TXT_LB__00073", PLAY_OFF_NOW[] = "TXT_LB__00074",
               PLAY_OFF_OVER[] = "TXT_LB__00075", SEASON_OVER[] = "TXT_LB__00076";

std::string agendaOfNormal() {
    const LeagueDataWork league;
    using enum CSDEF::LEAGUE::STATE;
    constexpr std::uint32_t PLAY_OFFS = 2;
    const std::uint32_t next = league.NextSecNo, last = league.MaxSecNo;
    if (league.IsLastResult || league.LeagueState == FINISHED) return text(SEASON_OVER);
    // Play-offs are numbered on after the sections: with 10 sections, a next number of 11 is
    // play-off 1.
    if (league.LeagueState == IN_PLAY) return next > last ? text(PLAY_OFF_NOW, next - last) : text(SECTION_NOW, next);
    if (!league.Rank) return text(BEFORE);
    if (league.LeagueState == LAST_SEC_FINISHED && league.LeagueCat == CSDEF::LEAGUE::CAT::NORMAL) return text(PLAY_OFF_OVER, PLAY_OFFS);
    // With 10 sections, a next number of 12 means that play-off 1 is over, while 11 still names
    // section 10.
    return league.LeagueState <= COLLECT && next >= last + PLAY_OFFS ? text(PLAY_OFF_OVER, next - last - 1) : text(SECTION_OVER, next - 1);
}

std::string agendaOfSpecial(const SectionLeague& league) {
    const auto now = SpLeagueWork();
    if (now.State == State::FINISHED && now.IsRewardReceived) return text(SEASON_OVER);
    if (now.State == State::IN_PLAY) return text(SECTION_NOW, now.NextSecNo);
    if (!now.Rank) return text(BEFORE);
    // Without a next section, the last one is the highest number in the sorted list, or 0 if the
    // list is empty.
    return text(SECTION_OVER, now.NextSecNo ? now.NextSecNo - 1 : league.Secs.empty() ? 0 : league.Secs.back().SecNo());
}

}    // namespace

SectionLeague SectionLeague::Read() {
    SectionLeague league = LeagueDataManager::LeagueType == ::LeagueType::SpLeague ? readSpecial() : readNormal();
    std::ranges::sort(league.Secs, {}, [](auto& section) { return section.SecNo(); });
    return league;
}

std::vector<std::uint32_t> SectionLeague::FinishedSecNos() const {
    std::vector<std::uint32_t> numbers;
    for (const auto& section : Secs) if (IsFinished(section.SecNo())) numbers.push_back(section.SecNo());
    return numbers;
}

std::uint32_t SectionLeague::StartSecNo() const {
    const auto first = std::ranges::find_if(Secs, [](auto& section) { return section.RivalUserId() != 0; });
    return first == Secs.end() ? NextSecNo : first->SecNo();
}

// With NextSecNo 4 and the league still running, section 2 without a rival is left out, while
// section 5 is listed as one to come.
std::vector<SectionLeague::SecWork> SectionLeague::ListedSecs() const {
    std::vector<SecWork> listed;
    for (const auto& section : Secs)
        if (section.RivalUserId() || HasDaysOff || (!IsOver && section.SecNo() >= NextSecNo)) listed.push_back(section);
    return listed;
}

std::string SectionLeague::Agenda() const { return LeagueDataManager::LeagueType == ::LeagueType::SpLeague ? agendaOfSpecial(*this) : agendaOfNormal(); }

}    // namespace menu::league
