#include "client/sound/AudioSettings.h"

namespace Tonvi {

// Without a master only the game's volume counts.
float AudioCategorySettings::VolumeFactor() const {
    if (!attachMaster) return programVolume.Value();
    return duckingVolume.Value() * programVolume.Value() * volume * attachMaster->VolumeFactor();
}

}    // namespace Tonvi
