// The event of the rivals who show up after matches of another mode: which phase it is in, who waits, and what its screens share.
#pragma once

#include "client/common/events/EventCommon.h"

namespace RivalMatchDataManager {

constexpr char RIVAL_MATCH_MAIN_BUNDLE[] = "qm/menu/match/rival_match/rival_match_main", HELP_URL[] = "mode/rival_match/rival_match_top.php",
               MISSION_HELP_URL[] = "mode/rival_match/rival_match_mission.php", RIVAL_POINT_UNIT[] = "MP", USE_DECK_NAME[] = "E1";

EventCommon::Days GetEventDays();
inline EventCommon::State GetEventState() { return GetEventDays().Now(); }
bool checkExistRival();                            // somebody waits to be played
inline bool IsRivalWaiting() { return GetEventState() == EventCommon::State::Event && checkExistRival(); }    // now, before other matches
Answer<bool> IsOnOrLeave();                        // before all that needs the matches to be on

inline std::uint32_t EncountRivalId = 0;           // whom a match of another mode has brought, until he has appeared
const char* SceneOfWaitingRival();                 // who hasn't appeared yet does so first

std::string GetTreasureBoxName(CSDEF::REWARD::BOX box);
int getSpCardNum(std::uint32_t deckId);            // special cards of the day in it

}    // namespace RivalMatchDataManager
