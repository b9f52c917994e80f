// Legion, the team event: for some days everybody plays for a team, another one each day. Its phases, what this device keeps of it, and what
// its screens hand on to each other.
#pragma once

#include "client/common/events/EventCommon.h"
#include "client/modes/rooms/TeamRooms.h"
#include "engine/text/DateTime.h"

namespace LegionCommon {

constexpr char BUNDLE_PATH[] = "qm/menu/match/legion/qm_menu_match_legion", BUNDLE_SUB_PATH[] = "qm/menu/match/legion/qm_menu_match_legion_sub";
constexpr char HELP_URL[] = "mode/legion/legin_top.php";

// A day of the event has matches first, then its points are counted.
enum class TotalEventState { None, PreEntry, Event, Reward };
enum class DailyEventState { None, Playable, Aggregate, Blank };
struct EventState {
    TotalEventState total{};
    DailyEventState daily{};
    bool operator==(const EventState&) const = default;
};
EventCommon::Days GetEventDays();
EventState GetEventState(DateTime now);
bool IsBonusTime(DateTime time);                           // matches bring more then
Answer<bool> IsPlayableOrLeave();                          // who is too late for today's matches is told so, and led back to the first screen

std::string GetLastPlayTimeString(int lastHour);           // "3 hours ago"
Routine SetBg();                                           // once it has begun, its screens have a ground of their own

// ---- Rooms ---------------------------------------------------------------------------------------------------------

inline TeamRooms::Way Room;
extern const TeamRooms::Mode ROOMS;

// Whether the player uses a chance item in the next match.
struct ChanceItem {
    bool isWanted = false, isUsed = false;                 // as the player wishes; as the server knows it
    bool IsSettled() const { return isWanted == isUsed; }
};
inline ChanceItem Item;

// ---- On this device ------------------------------------------------------------------------------------------------

struct DataPack {
    std::uint32_t LegionId = 0;                            // of the event that the rest is about
    bool ShowHelp = false;                                 // it has been shown
    std::vector<std::uint64_t> MutedUserIds;
    std::uint32_t LastTeamEntryDay = 0;                    // whose team the player has been told of
    RECORD(LegionId, ShowHelp, MutedUserIds, LastTeamEntryDay)
};
const DataPack& LoadData();
void SaveData(DataPack data);
void ResetData(std::uint32_t legionId);

}    // namespace LegionCommon
