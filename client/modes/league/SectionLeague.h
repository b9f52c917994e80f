// A league that has one list of numbered sections: the normal one, and the first special one. The main screen shows both alike.
#pragma once

#include "client/modes/league/League.h"

namespace menu::league {

struct SectionLeague {
    using SecWork = LeagueDataManager::LeagueDataWork::SecWork;

    static SectionLeague Read();                       // the one that is chosen

    std::uint32_t No = 0, MaxSecNo = 0, NextSecNo = 0;
    std::uint32_t Rank = 0, PrevRank = 0, WinCnt = 0, DrawCnt = 0, LoseCnt = 0;
    bool IsRanked = false;                             // there are results behind the rank
    bool IsAllShown = false;                           // the player has seen them all, and may know it
    bool IsOver = false;
    bool HasDaysOff = false;                           // also past sections without a rival are listed
    std::vector<SecWork> Secs;                         // by their numbers

    bool IsFinished(std::uint32_t secNo) const { return IsOver || secNo < NextSecNo; }
    std::vector<std::uint32_t> FinishedSecNos() const;
    std::uint32_t StartSecNo() const;                  // with which the player came in; 0: none yet
    std::vector<SecWork> ListedSecs() const;
    std::string Agenda() const;                        // what is running, or is over
};

}    // namespace menu::league
