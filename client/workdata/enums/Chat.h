// Chat messages.
#pragma once

#include "engine/data/Enum.h"

namespace CSDEF::CHAT {

ENUM(CAT, NONE, TEXT, STAMP, MS_STRING)

}    // namespace CSDEF::CHAT
