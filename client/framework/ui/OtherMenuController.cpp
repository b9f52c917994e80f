/*
 * Registers the menu component, with BackScene as its handler.
 */
#include "client/framework/ui/OtherMenuController.h"

STORED(OtherMenuController)
HANDLERS(OtherMenuController, BackScene)
