// Matches end as developers want it: the next ones are reported with such a score, however they were played.
#pragma once

#include "client/workdata/enums/Match.h"

namespace MatchDataManager {

void SetDebugResult(CSDEF::MATCH::RESULT result);
void ResetDebugResult();

}    // namespace MatchDataManager
