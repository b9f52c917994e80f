// What other screens need of the rivals who show up beside another mode. Its own screens are not there yet.
#pragma once

#include "client/common/events/EventCommon.h"

namespace RivalMatchDataManager {

EventCommon::State GetEventState();
bool checkExistRival();                            // somebody waits to be played
inline bool IsRivalWaiting() { return GetEventState() == EventCommon::State::Event && checkExistRival(); }    // now, before other matches
inline std::uint32_t EncountRivalId = 0;           // whom a match of another mode has brought

}    // namespace RivalMatchDataManager
