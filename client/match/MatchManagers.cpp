#include "client/match/MatchManagers.h"

namespace Qm {

STORED(Match3DManager)
STORED(MatchSyncManager)
STORED(MatchConfigManager)
STORED(MatchStampManager)

}    // namespace Qm
