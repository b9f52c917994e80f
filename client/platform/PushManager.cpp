#include "client/platform/PushManager.h"

namespace Qm {

STORED(PushManager)

}    // namespace Qm
