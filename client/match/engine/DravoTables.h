// Skills and senses as the tables describe them, in the words of the match AI.
#pragma once

#include "client/match/engine/DravoRecords.h"

namespace DravoInterface {

SpSkill SkillOf(std::uint32_t id, CSDEF::SPSKILL::LV level);
Knack KnackOf(std::uint32_t id, bool isEnabled, const std::vector<std::int32_t>& values);

}    // namespace DravoInterface
