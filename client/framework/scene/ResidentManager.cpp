/*
 * The component lists no stored fields; its setup stands in the header.
 */
#include "client/framework/scene/ResidentManager.h"

namespace Qm {

STORED(ResidentManager)

}    // namespace Qm
