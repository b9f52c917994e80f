// What the sounds need of folders that are still on their way.
#pragma once

#include <cstdint>

namespace Qm {

struct SavedVolume {
    bool isMuted = false;
    float volume = 0.8f;
};
inline SavedVolume LoadVolume(const char* master) { return {}; }

inline std::int32_t LoadTeamEmblemId() { return 0; }

enum class FesState { None, Qualifiers, Finals };
inline FesState GetFesState() { return FesState::None; }

}    // namespace Qm
