/*
 * Holds just the STORED entries of both classes, without any fields.
 */
#include "client/common/widgets/DragBase.h"

STORED(DragBase)
STORED(DropBase)
