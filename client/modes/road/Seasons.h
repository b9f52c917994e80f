// The seasons of the second road: what its screens need to know of the road that is played now.
#pragma once

#include "client/Client.h"
#include "client/common/events/RewardRows.h"

#include <optional>

namespace Qm::WorkData::Mode::RoadToGlory { struct CurrentStageWork; struct StageWork; struct TeamWork; }

namespace RoadSeasons {

using Qm::WorkData::Mode::RoadToGlory::CurrentStageWork, Qm::WorkData::Mode::RoadToGlory::StageWork, Qm::WorkData::Mode::RoadToGlory::TeamWork;

bool IsUnderWay();                                 // one is, and its event isn't over
Answer<bool> IsOnOrLeave();                        // who comes too late for the event's matches is told so, and led away
TeamWork OwnTeam(const CurrentStageWork& season);
std::string TeamName(std::uint32_t npcId);
std::uint32_t GetConsumeGp(std::uint32_t stageId); // the stamina that a match there takes now
std::optional<std::uint32_t> EventId();

std::vector<StageWork> OpenStages();               // the last one first

// An event opens its stages one after the other. True once for each that has opened after another one.
bool IsToBeAnnounced(std::uint32_t stageId);
void KeepAnnounced(const std::vector<StageWork>& open);    // from now on the player knows these

// What the next season on a stage may still bring: some rewards for points, and those for one more championship.
std::vector<EventCommon::RewardRow> RewardsToEarn(std::uint32_t stageId);

// How the stage after this one is opened; empty if there is none.
std::string NextStageHint(std::uint32_t stageId);

}    // namespace RoadSeasons
