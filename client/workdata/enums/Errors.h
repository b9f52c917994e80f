// The server's error dialogs.
#pragma once

#include "engine/data/Enum.h"

namespace CSDEF::ERRORS {

ENUM(ERROR_DIALOG_ID, NONE = 0, MORVIKTEST = 999)

// What a button of the dialog does.
ENUM(ERROR_DIALOG_BTN_MODE, NONE, RETRY, MOVE, OPENURL, MOVE_BY_SCRIPT)
constexpr bool LeadsAway(ERROR_DIALOG_BTN_MODE button) { return button == ERROR_DIALOG_BTN_MODE::MOVE || button == ERROR_DIALOG_BTN_MODE::MOVE_BY_SCRIPT; }

}    // namespace CSDEF::ERRORS
