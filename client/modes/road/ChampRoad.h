// What other screens need of both roads: what the player has chosen there.
#pragma once

#include "client/Client.h"

namespace CRDataManager {
inline bool EventFlag = false;                     // the match on the road belongs to an event
inline std::uint32_t SelectStageId = 0, SelectSec = 0, SelectNpcId = 0;
std::uint32_t GetConsumeGp(std::uint32_t stageId); // the stamina that a match there takes now
void Play(std::uint32_t section, std::uint32_t npcId);     // of that stage: leads to the screen before the match
}

namespace CR2DataManager {
inline bool EventFlag = false;                     // the same of the second road
}
