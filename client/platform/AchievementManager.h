// Tells the phone's game services how far the player has come.
#pragma once

#include "client/common/Constants.h"

#include <cstdint>

namespace Qm::AchievementManager {

void Report(Constants::Achievement::CATEGORY category);

float GetProgress(std::uint32_t id);               // in percent
float GetProgressValue(std::uint32_t now, std::uint32_t norma, bool isProgress);    // without progress it's all or nothing

}    // namespace Qm::AchievementManager
