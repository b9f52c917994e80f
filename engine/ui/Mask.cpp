/*
 * Lists the masks' stored fields: RectMask has none, Mask its visibility.
 */
#include "engine/ui/Mask.h"

#include "engine/object/Stored.h"

namespace engine {

STORED(RectMask)
STORED(Mask, _visible)

}    // namespace engine
