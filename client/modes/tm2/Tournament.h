// What other screens ask of the tournament of several days, the cup. What its own screens ask beside that stands in Cup.h.
#pragma once

#include "client/Client.h"
#include "engine/data/Enum.h"
#include "engine/text/DateTime.h"

#include <map>
#include <optional>
#include <vector>

namespace Qm::WorkData::Mode::Tm2 { struct TaikaiWork; }

namespace tm2 {

ENUM(STATE, NONE, BEFORE, PERIOD, INTERVAL, COLLECT, EVE, END)
ENUM(STAGE, NONE, Q_1ST_RY, Q_2ND_SF, Q_2ND_RY, FINAL_FN, FINAL_FT, FINAL_WT)    // the first until it begins, then the final; no others have days
ENUM(HOME_ICON, NONE, COUNT_DOWN, STATUS, NORMAL)
ENUM(MEMENTO, NONE, TROPHY, SHIELD, MEDAL_GOLDEN, MEDAL_SILVER)                 // what a final rank is remembered by: MementoAgent.h has its pictures
enum class BG { NONE, TOP, REWARD, MATCH };

// Matches are played in a few periods of each day. Days and periods have their numbers from 1 on.
struct SchedulePeriod { DateTime Start, End; };
struct ScheduleDay {
    std::vector<STAGE> Stages;
    std::map<STAGE, std::uint32_t> Borders;        // the last rank that goes on from there; 0: none does
    std::vector<SchedulePeriod> Periods;
};

// What the home screen shows of a tournament.
struct HomeData {
    HOME_ICON Icon{};
    std::string TextId;
    DateTime Date;                                 // counted down to, unless it's the earliest one
    bool IsSpecial = false, IsLongSize = false;
    STATE State = STATE::BEFORE;
};

// And what the match menu says below its name.
struct MenuData {
    std::string BaseId, OpenId, TimeFormatId;
    DateTime DateStart, DateEnd;
    std::uint32_t Day = 0;
    bool IsAddDayForBase = false;                  // the first text has a place for the day
};

namespace DataManager {
inline std::uint32_t Id = 0;                       // the tournament that is played, or looked at
void SetOutFor(std::uint32_t tmId);                // as the player comes into it: its replays are asked for anew, and who was seen in the last one is forgotten
Qm::WorkData::Mode::Tm2::TaikaiWork GetModeWork();
std::vector<ScheduleDay> GetSchedules();
STATE GetState();
STAGE GetStage();
DateTime GetDateDayFirstPeriodStart(std::uint32_t day);    // the earliest date if that day has none
bool CheckOrEnter();                               // leads to a tournament in which the player has no club yet

bool IsEnterEnable();                              // the player has the level for it
MEMENTO GetMemento(STAGE stage, std::uint32_t rank);
}    // namespace DataManager

// What is shown stands in tables, by state and stage. Who asks has loaded them; before that there is nothing to show.
namespace ConfigManager {
Routine Load();
std::optional<HomeData> GetHomeData(std::uint32_t tmId, std::uint32_t tmNo);
std::optional<MenuData> GetMenuData(std::uint32_t tmId, std::uint32_t tmNo);
}    // namespace ConfigManager

namespace Grounds {
Routine Set(BG bg, STAGE stage);                   // nothing changes if there is no such background
}

namespace Dialogs {
Routine ShowLevelLimit();                          // who may not enter yet hears from when on
Routine ShowHistory();                             // of the tournaments that the player was in
}    // namespace Dialogs

}    // namespace tm2
