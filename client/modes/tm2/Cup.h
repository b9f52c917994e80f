// What the cup's own screens and dialogs ask, beside Tournament.h: where it stands, and what the player has won in it. All of it
// is read anew with each call, from the work data, the tables and the clock.
#pragma once

#include "client/modes/tm2/Tournament.h"
#include "client/workdata/enums/Tm2.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/Tm2.h"

#include <array>
#include <map>

namespace tm2 {

ENUM(CATEGORY, NONE, Q_1ST_RY, Q_1ST_SF, Q_2ND_RY, Q_2ND_SF, Q_2ND_FN, Q_2ND_FT, FINAL_FN, FINAL_FT, FINAL_LS, FINAL_WT)

namespace DataManager {

using Qm::WorkData::Mode::Tm2::GachaInfo::GachaInfoWork;

// ---- Where it stands -----------------------------------------------------------------------------------------------

CATEGORY GetCategory();                                // of the matches that are played now
std::uint32_t GetDispDay();                            // the day that is shown: in the evening still the one before; 0 when all is over
std::uint32_t GetDispPeriod();                         // the one in play, or the next; 0 after the last
bool IsPeriod();                                       // the server says so
bool IsMatchEnable();                                  // a match may begin now
DateTime GetDateDayStart(std::uint32_t day);           // when the game's day changes; the earliest date if that day has none
std::vector<std::uint32_t> GetDays(STAGE stage);
bool IsDayOf(STAGE stage, std::uint32_t day);
bool IsParticipateEnbale(STAGE stage);                 // one can still join in
bool IsEntryEnable();                                  // and hasn't

// ---- What the player has won ---------------------------------------------------------------------------------------

std::uint32_t GetRank();                               // 0: none, or it is being counted
std::array<std::uint32_t, 3> GetScores();              // of the best days
std::uint32_t GetScoreTotal();
std::uint32_t GetBestScore();                          // rewards for scores go by it

struct DaysResultData {
    std::uint32_t Day = 0, Rank = 0;
    bool IsClear = false;                              // it is good enough to go on
    std::array<std::uint32_t, 3> Scores{};
    std::uint32_t TotalScore = 0;
};
std::optional<DaysResultData> GetDaysResultData();     // of the last day that is over; in the end only of the final
std::uint32_t GetGiftNum();                            // so many of his supporters get something for his last rank
std::string GetGiftText();                             // what tells him so

// ---- The draw at its end -------------------------------------------------------------------------------------------

CSDEF::TM2::GACHA_LEVEL GetGachaLevel();
GachaInfoWork GetGachaInfo(CSDEF::TM2::GACHA_LEVEL level);     // doesn't exist if there is no such level, here and below
GachaInfoWork GetGachaInfoNext();
bool IsGachaEnable();

std::map<std::uint32_t, std::vector<std::uint32_t>> GetSpecialCardIds();       // by day: they bring more points

}    // namespace DataManager

// What this device has shown of the current cup, each of it once, and the days on which the player has played.
namespace LocalManager {

void SaveEnterDayMatch(std::uint32_t day, bool entered);
void SaveDispDayResult(std::uint32_t day, bool isShown);       // and of those before it
void SaveDispStage(std::uint32_t day, bool isShown);
void SaveDispSpecial(std::uint32_t day, bool isShown);
void SaveDispChamp(bool isShown);
void ResetAll(std::uint32_t enterDay);                         // the player has entered

std::uint32_t GetDayDispDayResult();                           // whose result is due; 0: none. What was played after it is forgotten
bool IsNeccessaryDispDaysResult();
bool IsNeccessaryDispChamp();                                  // the end of all
bool IsNeccessaryDispStage();                                  // the way through the stages, once a day
bool IsNeccessaryDispSpecialDialog();                          // the day's special cards, once while it's played

}    // namespace LocalManager

}    // namespace tm2
