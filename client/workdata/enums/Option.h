// Settings.
#pragma once

#include "engine/data/Enum.h"

namespace CSDEF::OPTION {

ENUM(LANGUAGE, NONE, JPN, ENG, KOR, CHS, CHT)

// Commentators with their language.
ENUM(LANGUAGE_VOICE, NONE, VELMHORST_JPN, DALLO_ENG, TRESKO_CHT, MORRI_CHS, PAND_KOR, WEND_JPN, WEND_ENG)

ENUM(GRAPHIC, NORMAL, LOW)

ENUM(FLAGTYPE, SQUARE, HEX)

// The other countries are rows of the master data.
ENUM(COUNTRY, UNKNOWN)

}    // namespace CSDEF::OPTION
