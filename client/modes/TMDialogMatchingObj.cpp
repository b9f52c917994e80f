/*
 * Gives STORED the class alone, as it has no fields to name.
 */
#include "client/modes/TMDialogMatchingObj.h"

STORED(TMDialogMatchingObj)
