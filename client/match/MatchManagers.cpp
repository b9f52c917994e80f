#include "client/match/MatchManagers.h"

namespace Qm {

STORED(MatchSyncManager)
STORED(MatchStampManager)

}    // namespace Qm
