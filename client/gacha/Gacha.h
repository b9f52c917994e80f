// What other screens need of the lotteries.
#pragma once

#include "client/workdata/nodes/Reward.h"

namespace GachaCommon {

// The draw that the result screen shows.
inline Qm::WorkData::Result::Common::GachaDispWork LocalPlayData;

}    // namespace GachaCommon
