// For developers. Only development builds send these.
#pragma once

#include "client/net/Command.h"

namespace Qm::Net::DebugDrxs2::User {

COMMAND(MigrateByPlayerId, "debug.user.MigrateByPlayerId", (text) PlayerId)

}    // namespace Qm::Net::DebugDrxs2::User
