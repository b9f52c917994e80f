// What players see when a card has grown, and of what it grows.
#pragma once

#include "client/Client.h"

namespace CSDEF::CARD { enum class TRAINING_RESULT : std::int32_t; }
namespace Qm::WorkData::Common { struct CardWork; }

namespace GrowthDialogs {

// The experience that it has gained, with a voice. A touch anywhere shortens it.
Routine ShowTraining(Qm::WorkData::Common::CardWork before, Qm::WorkData::Common::CardWork after, CSDEF::CARD::TRAINING_RESULT result);

Routine ExplainSkillMaterial(std::uint32_t itemId);

}    // namespace GrowthDialogs
