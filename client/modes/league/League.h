// What other screens need of the leagues: which of them is to be shown, and how far the player has seen it. The leagues'
// own screens are not there yet.
#pragma once

#include "client/Client.h"
#include "client/workdata/enums/League.h"
#include "engine/text/DateTime.h"

enum class LeagueType { None, League, SpLeague, SpLeague2 };

namespace menu::league {

// Of both special leagues; the simpler one goes through some of them only.
enum class State { NONE, INIT, DIV_GROUPING, READY, IN_PLAY, COLLECT, DAILY, LAST_SEC_FINISHED, LAST_COLLECT, FINISHED };

// A special league as the entry and its panel see it.
struct LeagueWork {
    LeagueType Type = LeagueType::None;
    bool Exists = false, IsEntry = false;
    State Now = State::NONE;
    std::uint32_t UnlockUserLevel = 0, NextSecNo = 0, Rank = 0;
};
LeagueWork ReadLeague(LeagueType type);            // empty unless it's a special one

namespace SpLeague2WorkEx {
std::uint32_t LastDay();                           // to show
bool IsRankingDetermined(std::uint32_t day);
bool IsDivisionDetermined(std::uint32_t day);
}    // namespace SpLeague2WorkEx

}    // namespace menu::league

namespace LeagueDataManager {

inline bool IsShowPrevResult = false;              // the season before this one, whatever became of it
inline ::LeagueType LeagueType{};                  // which one the league screen shows

// The normal league: the last season while its reward waits, else the present one.
struct LeagueDataWork {
    LeagueDataWork();
    CSDEF::LEAGUE::CAT LeagueCat{};
    CSDEF::LEAGUE::DIV Div{};
    std::uint32_t Rank = 0, NextSecNo = 0;
    bool IsLastResult = false;
};

bool isSpLeagueShow();                             // a special league stands in the normal one's place
bool checkAllShowMatch();                          // the player has seen all results of the normal league
bool isAllMatchShown();                            // the same of the special league

}    // namespace LeagueDataManager
