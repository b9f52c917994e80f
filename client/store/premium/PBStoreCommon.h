// When the player was in the ball store last, and whether a campaign has begun since.
#pragma once

#include "client/net/HxTime.h"

namespace PBStoreCommon {

void SetPBStoreDispDateTime(DateTime dispDt = Qm::HxTime::GetNowJST());
bool IsUnderCampaign(DateTime checkDt = Qm::HxTime::GetNowJST());

}    // namespace PBStoreCommon
