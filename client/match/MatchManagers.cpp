#include "client/match/MatchManagers.h"

namespace Qm {

STORED(MatchStampManager)

}    // namespace Qm
