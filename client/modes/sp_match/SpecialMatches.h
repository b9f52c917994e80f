// What other screens need of the special matches. Their own screen is not there yet.
#pragma once

#include "client/Client.h"

namespace CSDEF::SP_MATCH { enum class CAT : std::int32_t; }

namespace SPMatchBaseObj {
inline CSDEF::SP_MATCH::CAT _viewPageType{};       // the page on which it opens
inline int _viewPageNumber = 0;
}
