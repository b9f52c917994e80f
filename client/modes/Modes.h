// What other screens need of the modes, as far as it is not in the work data.
#pragma once

#include "client/Client.h"

namespace CSDEF::SP_MATCH { enum class CAT : std::int32_t; }

namespace CRDataManager {
inline bool EventFlag = false;                     // the match on the road belongs to an event
}

namespace SPMatchBaseObj {
inline CSDEF::SP_MATCH::CAT _viewPageType{};       // the page on which the special matches open
inline int _viewPageNumber = 0;
}

namespace FBDataManager {
inline bool IsFollowMatch = false;                 // a friend match against somebody the player follows

// Where a player goes who was on the way to that screen: an invitation to a friend's room comes first. None can come yet.
inline Answer<std::string> CheckInviteCode(std::string scene) { co_return scene; }
}

namespace tm2::DataManager {
inline std::uint32_t Id = 0;                       // the tournament that is played
}
