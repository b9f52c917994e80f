#include "client/modes/league/League.h"

#include "client/storage/LocalSaveData.h"
#include "client/net/HxTime.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/SpLeague.h"

using namespace Qm;
using WorkData::Work;

namespace {

using CSDEF::LEAGUE::STATE;

constexpr std::uint32_t FIRST_SECTION = 1;

// From the section at which the player came in up to, not including, the end.
bool allSeen(std::int64_t flags, std::uint32_t start, std::uint32_t end) {
    for (std::uint32_t section = std::max(start, FIRST_SECTION); section < end && section < 64; ++section)
        if (!(flags >> section & 1)) return false;
    return true;
}

// The normal league is over for this player.
bool isLeagueOver() {
    const auto league = Work::Mode().League();
    if (league.LeagueState() != STATE::FINISHED) return false;
    return league.LastResult().IsReceived() || !league.IsEntry() || league.Rank() == 0;
}

bool isSpLeagueDue(DateTime now) {
    const auto league = Work::Mode().SpLeague();
    if (!league.Exists() || league.SpLeagueState() == STATE::NONE || now < league.LeagueStartDt()) return false;
    if (league.SpLeagueState() != STATE::FINISHED) return isLeagueOver();
    return (league.Rank() && !league.IsReceived()) || Work::Mode().League().LeagueState() == STATE::FINISHED;
}

bool isSpLeague2Due(DateTime now) {
    const auto league = Work::Mode().SpLeague2();
    using State = CSDEF::SP_LEAGUE2::STATE;
    if (!league.Exists() || league.State() == State::NONE) return false;
    if (league.LeagueStartDt() <= now && now < league.LeagueEndDt())
        return Work::Mode().League().LeagueState() != STATE::FINISHED || isLeagueOver();
    return league.LeagueEndDt() <= now && now < league.ReceiveRewardEndDt() && league.State() == State::FINISHED && league.IsEntry() &&
           league.IsExistReward();
}

}    // namespace

// ---- The special leagues -------------------------------------------------------------------------------------------

menu::league::LeagueWork menu::league::ReadLeague(LeagueType type) {
    if (type == LeagueType::SpLeague) {
        using enum State;
        constexpr State STATES[] = {NONE, DIV_GROUPING, READY, IN_PLAY, COLLECT, LAST_SEC_FINISHED, LAST_COLLECT, FINISHED};
        const auto league = Work::Mode().SpLeague();
        const auto state = std::size_t(league.SpLeagueState());
        return {type, league.Exists(), league.IsEntry(), state < std::size(STATES) ? STATES[state] : NONE, league.UnlockUserLevel(),
                league.NextSecNo(), league.Rank()};
    }
    if (type == LeagueType::SpLeague2) {
        const auto league = Work::Mode().SpLeague2();
        return {type, league.Exists(), league.IsEntry(), State(league.State()), league.UnlockUserLevel(), league.NextSecNo(),
                league.Days()[SpLeague2WorkEx::LastDay()].Rank()};
    }
    return {};
}

std::uint32_t menu::league::SpLeague2WorkEx::LastDay() {
    const auto league = Work::Mode().SpLeague2();
    return league.NextDay() ? league.NextDay() : league.MaxDay();
}

bool menu::league::SpLeague2WorkEx::IsRankingDetermined(std::uint32_t day) {
    const auto league = Work::Mode().SpLeague2();
    using enum CSDEF::SP_LEAGUE2::STATE;
    if (!league.IsEntry() || day < league.JoinStartDay()) return false;
    return day < LastDay() || league.State() == READY || league.State() == IN_PLAY || league.State() == FINISHED;
}

bool menu::league::SpLeague2WorkEx::IsDivisionDetermined(std::uint32_t day) {
    const auto league = Work::Mode().SpLeague2();
    return league.IsEntry() && (day == league.JoinStartDay() || IsRankingDetermined(day));
}

// ---- Which league, and what of it ----------------------------------------------------------------------------------

LeagueDataManager::LeagueDataWork::LeagueDataWork() {
    const auto league = Work::Mode().League();
    const auto last = league.LastResult();
    IsLastResult = last.Exists() && (IsShowPrevResult || (last.Rank() && !last.IsReceived()));
    LeagueCat = IsLastResult ? last.LeagueCat() : league.LeagueCat();
    Div = IsLastResult ? last.Div() : league.Div();
    Rank = IsLastResult ? last.Rank() : league.Rank();
    if (IsLastResult) return;
    if (league.LeagueState() < STATE::LAST_SEC_FINISHED) NextSecNo = league.NextSecNo();
    else NextSecNo = league.MaxSecNo() + (league.DivChangeState() == CSDEF::LEAGUE::DIV_CHANGE_STATE::MATCH ? 3 : 1);
}

bool LeagueDataManager::isSpLeagueShow() {
    const DateTime now = HxTime::GetNowJST();
    return isSpLeagueDue(now) || isSpLeague2Due(now);
}

bool LeagueDataManager::checkAllShowMatch() {
    const LeagueDataWork shown;
    const auto league = Work::Mode().League();
    if (shown.IsLastResult) return league.LastResult().IsReceived();
    const auto flags = LocalSaveData::LoadLeagueAllFlags(league.LeagueNo());
    return flags && allSeen(flags, LocalSaveData::LoadLeagueStartSecNo(), shown.NextSecNo);
}

bool LeagueDataManager::isAllMatchShown() {
    const auto league = menu::league::ReadLeague(LeagueType);
    if (LeagueType != ::LeagueType::SpLeague) return true;
    using menu::league::State;
    const auto work = Work::Mode().SpLeague();
    if (!league.IsEntry || (league.Now > State::DAILY && !league.Rank)) return true;
    if (league.Now == State::FINISHED && !work.Secs().Exists()) return work.IsReceived();
    const auto flags = LocalSaveData::LoadSpLeagueAllFlags(work.SpLeagueId());
    const std::uint32_t last = work.MaxSecNo() + 1, next = league.NextSecNo;
    return flags && allSeen(flags, LocalSaveData::LoadSpLeagueStartSecNo(), next && next <= last ? next : last);
}
