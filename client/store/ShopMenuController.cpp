/*
 * Holds only the macro lines; the screen's behaviour is inline in its header.
 */
#include "client/store/ShopMenuController.h"

STORED(ShopMenuController)
HANDLERS(ShopMenuController, BackScene)
