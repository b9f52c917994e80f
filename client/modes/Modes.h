// What other screens need of the modes, as far as it is not in the work data.
#pragma once

#include "client/Client.h"

namespace CSDEF::SP_MATCH { enum class CAT : std::int32_t; }

namespace CRDataManager {
inline bool EventFlag = false;                     // the match on the road belongs to an event
}

namespace CR2DataManager {
inline bool EventFlag = false;                     // the same of the second road
}

namespace SPMatchBaseObj {
inline CSDEF::SP_MATCH::CAT _viewPageType{};       // the page on which the special matches open
inline int _viewPageNumber = 0;
}
