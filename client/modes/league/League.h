// What other screens need of the leagues: which of them is to be shown, how it stands, and how far the player has seen it. No league has
// matches to play: the server plays them all, and the player uncovers their results one by one.
#pragma once

#include "client/modes/league/SpLeague2WorkEx.h"
#include "client/workdata/nodes/League.h"

enum class LeagueType { None, League, SpLeague, SpLeague2 };

namespace menu::league {

// Of both special leagues; the simpler one goes through some of them only.
enum class State { NONE, INIT, DIV_GROUPING, READY, IN_PLAY, COLLECT, DAILY, LAST_SEC_FINISHED, LAST_COLLECT, FINISHED };

// A special league as it stands now.
struct LeagueWork {
    ::LeagueType LeagueType{};
    bool Exists = false, IsEntry = false, IsRewardExists = false, IsRewardReceived = false;
    menu::league::State State{};
    std::uint32_t LeagueId = 0, UnlockUserLevel = 0, MaxSecNo = 0, NextSecNo = 0, Rank = 0, PrevRank = 0, WinCount = 0, DrawCount = 0, LoseCount = 0;
    DateTime StartDate;
};
LeagueWork ReadLeague(::LeagueType type);                      // empty unless it's a special one
std::vector<std::uint64_t> UnadaptedCards(::LeagueType type);  // of its deck, by their user card ids: those that may not play

}    // namespace menu::league

namespace LeagueDataManager {

inline ::LeagueType LeagueType{};                  // which one the league screen shows
inline bool IsShowPrevResult = false;              // the season before this one, whatever became of it

inline menu::league::LeagueWork SpLeagueWork() { return menu::league::ReadLeague(LeagueType); }

// The normal league: the last season while its reward waits, else the present one.
struct LeagueDataWork {
    using SecWork = Qm::WorkData::Mode::League::League::SecWork;

    LeagueDataWork();

    bool IsLastResult = false;
    CSDEF::LEAGUE::CAT LeagueCat{};
    CSDEF::LEAGUE::DIV Div{}, NextDiv{};
    CSDEF::LEAGUE::STATE LeagueState{};
    CSDEF::LEAGUE::DIV_CHANGE_STATE DivChangeState{};
    std::uint32_t LeagueNo = 0, MaxSecNo = 0, Rank = 0, PrevRank = 0, WinCnt = 0, DrawCnt = 0, LoseCnt = 0;
    std::uint32_t NextSecNo = 0;                   // also behind the play-offs, which follow on MaxSecNo; 0 in the last season
    std::uint32_t UpAutoChangeRankBottom = 0, UpMatchChangeRankBottom = 0, DownMatchChangeRankUpper = 0, DownAutoChangeRankUpper = 0;
    Qm::WorkData::WorkNodeDic<SecWork> Secs;

    std::uint32_t LastSecNo() const;               // the highest of all sections
    bool HasPlayOffs() const;                      // they are due, or have been played

private:
    void read(const auto& league);
};

bool isSpLeagueShow();                             // a special league stands in the normal one's place
bool checkAllShowMatch(bool bReplaceMatch = true); // the player has seen all results of the normal league, also those of the play-offs
bool isAllMatchShown();                            // the same of the special league

// Which results have been seen is remembered on this device. There is room for 64 sections of a league; later ones count as seen.
bool IsShown(std::uint32_t leagueNo, std::uint32_t secNo);                                 // of the league that is shown, but not the second special one
void setLeagueFlags(std::uint32_t leagueNo, const std::vector<std::uint32_t>& targetSecNo);        // of the normal league
void setLeagueShownFlags(std::uint32_t leagueNo, const std::vector<std::uint32_t>& targetSecNo);   // of the special one; of the second one places of its record

std::string getDivisionName(CSDEF::LEAGUE::DIV targetDiv);
std::string getSpDivisionName(CSDEF::SP_LEAGUE::DIV targetDiv);

}    // namespace LeagueDataManager
