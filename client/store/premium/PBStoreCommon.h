// When the player was in the ball store last, and whether a campaign has begun since. Who lacks balls is asked whether he goes there.
#pragma once

#include "client/net/HxTime.h"

namespace PBStoreCommon {

void SetPBStoreDispDateTime(DateTime dispDt = Qm::HxTime::GetNowJST());
bool IsUnderCampaign(DateTime checkDt = Qm::HxTime::GetNowJST());
Answer<bool> AskToBuy();

}    // namespace PBStoreCommon
