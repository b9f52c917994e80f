/*
 * Lists both components with STORED, without fields; their behaviour is inline.
 */
#include "client/common/widgets/lists/DragBase.h"

STORED(DragBase)
STORED(DropBase)
