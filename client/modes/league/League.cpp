/*
 * Turns the league data of WorkData into plain structs and answers from them which league home
 * shows and whether its results have all been uncovered. The structs are filled anew on each call,
 * so they are snapshots and don't follow later changes. The global LeagueType chooses the league
 * for the special queries, while LeagueDataWork and checkAllShowMatch deal with the normal one
 * whatever it says. Seen sections are bits of one 64-bit number per league in LocalSaveData,
 * except in the second special league, which has its own record.
 */
#include "client/modes/league/League.h"

#include "client/deck/DeckRules.h"
#include "client/framework/text/TextResources.h"
#include "client/net/HxTime.h"
#include "client/storage/LocalSaveData.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/SpLeague.h"

using namespace Qm;
using WorkData::Work;
using CSDEF::LEAGUE::STATE;

// ---- The special leagues -------------------------------------------------------------------------------------------

namespace {

// Goes by position, so the table must keep the order of STATE: value 1 gives DIV_GROUPING, which
// is 2 in the common enum because INIT is left out. INIT and DAILY never come from here. The
// caller has to rule out values above FINISHED, which would read past the table.
menu::league::State stateOf(STATE state) {
    using enum menu::league::State;
    constexpr menu::league::State STATES[] = {NONE, DIV_GROUPING, READY, IN_PLAY, COLLECT, LAST_SEC_FINISHED, LAST_COLLECT, FINISHED};
    return STATES[std::size_t(state)];
}

// What both tell by the same names.
menu::league::LeagueWork readAny(LeagueType type, const auto& league) {
    return {.LeagueType = type, .Exists = league.Exists(), .IsEntry = league.IsEntry(), .LeagueId = league.SpLeagueId(), .UnlockUserLevel = league.UnlockUserLevel(),
            .MaxSecNo = league.MaxSecNo(), .NextSecNo = league.NextSecNo(), .StartDate = league.LeagueStartDt()};
}

menu::league::LeagueWork read(const WorkData::Mode::SpLeague::SpLeagueWork& league) {
    auto read = readAny(LeagueType::SpLeague, league);
    read.State = league.SpLeagueState() <= STATE::FINISHED ? stateOf(league.SpLeagueState()) : throw std::invalid_argument("the special league is in no known state");
    read.Rank = league.Rank(), read.PrevRank = league.PrevRank();
    read.WinCount = league.WinCnt(), read.DrawCount = league.DrawCnt(), read.LoseCount = league.LoseCnt();
    read.IsRewardReceived = league.IsReceived(), read.IsRewardExists = league.UserRankRewardGroupId();
    return read;
}

menu::league::LeagueWork read(const WorkData::Mode::SpLeague::SpLeague2Work& league) {
    auto read = readAny(LeagueType::SpLeague2, league);
    // This enum is cast as it is, so its values must stay equal to those of menu::league::State.
    read.State = league.State() <= CSDEF::SP_LEAGUE2::STATE::FINISHED ? menu::league::State(league.State()) : throw std::invalid_argument("the special league is in no known state");
    const auto day = menu::league::SpLeague2WorkEx::LastDay();
    // The rank is that of the last day alone, while the wins, draws and losses below are summed
    // over all days. On day 1 there is no day before, and PrevRank stays 0.
    read.Rank = league.Days()[day].Rank();
    if (day > 1) read.PrevRank = league.Days()[day - 1].Rank();
    for (const auto each : league.Days()) read.WinCount += each.WinCnt(), read.DrawCount += each.DrawCnt(), read.LoseCount += each.LoseCnt();
    read.IsRewardExists = league.WinPointRewardGroupId() || league.UpDownRewards().Exists() || league.MatchResultRewards().Exists() || league.LastDivRewards().Exists();
    return read;
}

}    // namespace

menu::league::LeagueWork menu::league::ReadLeague(::LeagueType type) {
    if (type == ::LeagueType::SpLeague) return read(Work::Mode().SpLeague());
    if (type == ::LeagueType::SpLeague2) return read(Work::Mode().SpLeague2());
    return {};
}

std::vector<std::uint64_t> menu::league::UnadaptedCards(::LeagueType type) {
    if (type == ::LeagueType::SpLeague2) return FormationDataManager::getRegOutPlayers(FormationDataManager::getSpLeagueDeckId());
    std::vector<std::uint64_t> cards;
    if (type == ::LeagueType::SpLeague) for (const auto card : Work::Mode().SpLeague().UnadaptedUserCardIds()) cards.push_back(card.UserCardId());
    return cards;
}

// ---- The normal league ---------------------------------------------------------------------------------------------

LeagueDataManager::LeagueDataWork::LeagueDataWork() {
    const auto league = Work::Mode().League();
    const auto last = league.LastResult();
    using CSDEF::LEAGUE::DIV_CHANGE_STATE;
    // A last season without a rank has no reward to wait for. IsShowPrevResult brings it up even
    // then, or when the reward has been taken.
    IsLastResult = last.Exists() && (IsShowPrevResult || (last.Rank() && !last.IsReceived()));
    if (IsLastResult) {
        read(last);
        LeagueState = STATE::FINISHED;
        // The change state is worked out from the sections, so read(last) must come first: with a
        // MaxSecNo of 30, a section 32 means that play-offs were played, while 30 as the highest
        // gives NONE.
        DivChangeState = LastSecNo() > MaxSecNo ? DIV_CHANGE_STATE::MATCH : DIV_CHANGE_STATE::NONE;
        return;
    }
    read(league);
    LeagueState = league.LeagueState();
    DivChangeState = league.DivChangeState();
    PrevRank = league.PrevRank();
    constexpr std::uint32_t PLAY_OFFS = 2;
    // After COLLECT this is the section behind the last one: with a MaxSecNo of 30 it is 31, or 33
    // with the two play-offs.
    NextSecNo = LeagueState <= STATE::COLLECT ? league.NextSecNo() : MaxSecNo + 1 + (DivChangeState == DIV_CHANGE_STATE::MATCH ? PLAY_OFFS : 0);
}

void LeagueDataManager::LeagueDataWork::read(const auto& league) {
    LeagueNo = league.LeagueNo(), LeagueCat = league.LeagueCat(), Div = league.Div(), NextDiv = league.NextDiv(), MaxSecNo = league.MaxSecNo();
    Rank = league.Rank(), WinCnt = league.WinCnt(), DrawCnt = league.DrawCnt(), LoseCnt = league.LoseCnt(), Secs = league.Secs();
    UpAutoChangeRankBottom = league.UpAutoChangeRankBottom(), UpMatchChangeRankBottom = league.UpMatchChangeRankBottom();
    DownMatchChangeRankUpper = league.DownMatchChangeRankUpper(), DownAutoChangeRankUpper = league.DownAutoChangeRankUpper();
}

// Gives 0 if there are no sections.
std::uint32_t LeagueDataManager::LeagueDataWork::LastSecNo() const {
    std::uint32_t last = 0;
    for (const auto section : Secs) last = std::max(last, section.SecNo());
    return last;
}

bool LeagueDataManager::LeagueDataWork::HasPlayOffs() const {
    // In the last season MATCH was itself derived from played sections, so it is enough; in the
    // present one the regular sections must be over too.
    return DivChangeState == CSDEF::LEAGUE::DIV_CHANGE_STATE::MATCH && (IsLastResult || NextSecNo > MaxSecNo);
}

// ---- What home shows -----------------------------------------------------------------------------------------------

namespace {

// The normal league is over for this player.
bool isLeagueOver() {
    const auto league = Work::Mode().League();
    if (league.LeagueState() != STATE::FINISHED) return false;
    // Someone who didn't enter or has no rank has no result to collect, so nothing holds the
    // special league back.
    return league.LastResult().IsReceived() || !league.IsEntry() || league.Rank() == 0;
}

bool isSpLeagueDue(DateTime now) {
    const auto league = Work::Mode().SpLeague();
    if (!league.Exists() || league.SpLeagueState() == STATE::NONE || now < league.LeagueStartDt()) return false;
    // While it runs, it waits until the player is done with the normal league. Once finished, it
    // stays for an uncollected result, or until the normal league leaves FINISHED.
    if (league.SpLeagueState() != STATE::FINISHED) return isLeagueOver();
    return (league.Rank() && !league.IsReceived()) || Work::Mode().League().LeagueState() == STATE::FINISHED;
}

bool isSpLeague2Due(DateTime now) {
    const auto league = Work::Mode().SpLeague2();
    using State = CSDEF::SP_LEAGUE2::STATE;
    if (!league.Exists() || league.State() == State::NONE) return false;
    // Unlike the first special league, this one also shows beside a normal league that is still
    // running; it gives way just while a finished one has a result to collect. From the end date
    // on, the second condition takes over, for those with a reward.
    if (league.LeagueStartDt() <= now && now < league.LeagueEndDt())
        return Work::Mode().League().LeagueState() != STATE::FINISHED || isLeagueOver();
    return league.LeagueEndDt() <= now && now < league.ReceiveRewardEndDt() && league.State() == State::FINISHED && league.IsEntry() &&
           league.IsExistReward();
}

}    // namespace

bool LeagueDataManager::isSpLeagueShow() {
    const DateTime now = HxTime::GetNowJST();
    return isSpLeagueDue(now) || isSpLeague2Due(now);
}

// ---- What the player has seen --------------------------------------------------------------------------------------

namespace {

using Flags = std::int64_t;

constexpr std::uint32_t KEPT_SECTIONS = 64;

// Section 1 is bit 0 and section 64 is bit 63. Section 0 wraps round to a huge number and gets no
// bit, like 65 and above.
Flags flagOf(std::uint32_t section) { return section - 1 < KEPT_SECTIONS ? Flags(1ull << (section - 1)) : 0; }
// Without a bit this compares 0 with 0 and is true.
bool isSeen(Flags flags, std::uint32_t section) { return (flags & flagOf(section)) == flagOf(section); }

Flags flagsOf(const std::vector<std::uint32_t>& sections) {
    Flags flags = 0;
    for (const auto section : sections) flags |= flagOf(section);
    return flags;
}

// From the section at which the player came in up to, not including, the end.
bool allSeen(Flags flags, std::uint32_t start, std::uint32_t end) {
    // With nothing seen yet the answer is no, even if the range is empty. Otherwise an empty range
    // counts as seen.
    if (!flags) return false;
    for (std::uint32_t section = std::max(start, 1u); section < std::min(end, KEPT_SECTIONS + 1); ++section)
        if (!isSeen(flags, section)) return false;
    return true;
}

}    // namespace

bool LeagueDataManager::checkAllShowMatch(bool bReplaceMatch) {
    const LeagueDataWork shown;
    // With no sections left to uncover, the collected reward decides.
    if (shown.IsLastResult && !shown.Secs.Exists()) return Work::Mode().League().LastResult().IsReceived();
    const std::uint32_t behind = shown.MaxSecNo + 1;
    const bool hasMore = bReplaceMatch && shown.DivChangeState == CSDEF::LEAGUE::DIV_CHANGE_STATE::MATCH;
    std::uint32_t end = shown.NextSecNo ? shown.NextSecNo : shown.LastSecNo() + 1;
    // With a MaxSecNo of 30 and a NextSecNo of 33, the play-offs 31 and 32 are checked too;
    // without them the end falls to 31 and section 30 is the last.
    if (!hasMore) end = std::min(end, behind);
    return allSeen(LocalSaveData::LoadLeagueAllFlags(shown.LeagueNo), LocalSaveData::LoadLeagueStartSecNo(), end);
}

bool LeagueDataManager::isAllMatchShown() {
    if (LeagueType == ::LeagueType::SpLeague2) return menu::league::SpLeague2WorkEx::IsShownAll();
    if (LeagueType != ::LeagueType::SpLeague) return true;
    using menu::league::State;
    const auto league = SpLeagueWork();
    // No entry, or no rank after the last section, means there is nothing to uncover.
    if (!league.IsEntry || (league.State >= State::LAST_SEC_FINISHED && !league.Rank)) return true;
    if (league.State == State::FINISHED && !Work::Mode().SpLeague().Secs().Exists()) return league.IsRewardReceived;
    const std::uint32_t behind = league.MaxSecNo + 1;
    // A NextSecNo of 8 checks up to section 7; 0 stands for no next section and checks them all.
    return allSeen(LocalSaveData::LoadSpLeagueAllFlags(league.LeagueId), LocalSaveData::LoadSpLeagueStartSecNo(), league.NextSecNo ? std::min(league.NextSecNo, behind) : behind);
}

bool LeagueDataManager::IsShown(std::uint32_t leagueNo, std::uint32_t secNo) {
    return isSeen(LeagueType == ::LeagueType::SpLeague ? LocalSaveData::LoadSpLeagueAllFlags(leagueNo) : LocalSaveData::LoadLeagueAllFlags(leagueNo), secNo);
}

void LeagueDataManager::setLeagueFlags(std::uint32_t leagueNo, const std::vector<std::uint32_t>& targetSecNo) {
    LocalSaveData::SaveLeagueFlags(leagueNo, flagsOf(targetSecNo), true);
}

// Does nothing while LeagueType is the normal league or None.
void LeagueDataManager::setLeagueShownFlags(std::uint32_t leagueNo, const std::vector<std::uint32_t>& targetSecNo) {
    if (LeagueType == ::LeagueType::SpLeague) LocalSaveData::SaveSpLeagueFlags(leagueNo, flagsOf(targetSecNo), true);
    if (LeagueType == ::LeagueType::SpLeague2) for (const auto place : targetSecNo) LocalSaveData::SaveSpLeague2Flags(leagueNo, place, true);
}

// The number of the enum value is part of the text key, so renumbering the divisions would change
// their names.
std::string LeagueDataManager::getDivisionName(CSDEF::LEAGUE::DIV targetDiv) { return TextResources::GetText("LEAGUE__DIV_" + std::to_string(int(targetDiv))); }
std::string LeagueDataManager::getSpDivisionName(CSDEF::SP_LEAGUE::DIV targetDiv) { return TextResources::GetText("LEAGUE__SP_DIV_" + std::to_string(int(targetDiv))); }
