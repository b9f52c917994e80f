// How log-in bonuses and draws show a reward: its icon, and its name with the number.
#pragma once

#include "client/Client.h"
#include "client/common/events/RewardData.h"

namespace engine { class Image; }

namespace RewardLabel {

// "Boots ×3". Amounts of money are part of the name.
std::string NameWithNumber(const EventCommon::RewardData& reward, std::uint64_t option = 0);

void ShowIcon(Ref<Image> image, const EventCommon::RewardData& reward);    // once it has come

}    // namespace RewardLabel
