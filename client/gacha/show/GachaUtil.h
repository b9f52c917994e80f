// Small helpers around draws.
#pragma once

#include "client/Client.h"

namespace Qm::WorkData::Common { struct CardWork; }

namespace gacha::GachaUtil {

// A chance out of `max`: 0 never comes true, `max` always does.
bool Lottery(float probability, float max);

Qm::WorkData::Common::CardWork GetCaptainCard();       // of the player's current deck
bool IsCaptainGk();

}    // namespace gacha::GachaUtil
