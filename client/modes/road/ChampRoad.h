// What other screens need of both roads: what the player has chosen there. What the roads' own screens share is in Road.h.
#pragma once

#include "client/common/events/EventCommon.h"
#include "engine/data/Geometry.h"

namespace CRDataManager {
inline bool EventFlag = false;                     // the match on the road belongs to an event
inline std::uint32_t SelectStageId = 0, SelectSec = 0, SelectNpcId = 0;
std::string GetStageName(std::uint32_t stageId);   // "ステージ3： 光る海"
std::size_t CountOpponents(std::uint32_t stageId);
std::string NextStageHint(std::uint32_t stageId);  // how the one behind it opens; empty if there is none or it's open
bool HasCampaigns(std::uint32_t stageId);          // the campaigns of the road hold there, if any run
std::uint32_t GetConsumeGp(std::uint32_t stageId); // the stamina that a match there takes now
void Play(std::uint32_t section, std::uint32_t npcId);     // of that stage: leads to the screen before the match
}

namespace CR2DataManager {
inline bool EventFlag = false;                     // the same of the second road

std::string getStageLevelText(std::uint32_t stageId);      // what the pictures of its level are called; empty without one
Color getLevelColor(std::uint32_t stageId);

// Of its event; the box with the prizes is open until the end. Who comes too late for the matches, or also for the box, is told so.
EventCommon::Days GetEventDays();
inline EventCommon::State GetEventState() { return GetEventDays().Now(); }
Answer<EventCommon::State> CheckEventState();
Answer<EventCommon::State> CheckBoxState();
}
