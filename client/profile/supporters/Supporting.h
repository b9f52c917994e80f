// Who supports whom, and how that changes.
#pragma once

#include "client/Client.h"
#include "client/workdata/enums/User.h"

namespace Qm::WorkData::Common { struct OtherUserWork; }

namespace Qm::Supporting {

bool IsSupported(std::uint64_t userId);                // by the player
bool IsSupporter(std::uint64_t userId);                // of the player
constexpr bool IsSupport(CSDEF::USER::SUPPORTER_STATE state) { return int(state) & int(CSDEF::USER::SUPPORTER_STATE::SUPPORT); }

// What the server says of the user itself holds over the lists.
CSDEF::USER::SUPPORTER_STATE StateOf(std::uint64_t userId);

// Begins to support somebody, or ends it: asks if that is wished, sends it, and tells that it's done. False if it isn't.
Answer<bool> Change(WorkData::Common::OtherUserWork user, bool isSupport, bool isShowCheck, bool isTournament = false);

}    // namespace Qm::Supporting
