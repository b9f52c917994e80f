// Keeps the menus and every screen from being touched, for as long as somebody holds it.
#pragma once

#include "client/Client.h"

namespace Qm {

[[nodiscard]] std::shared_ptr<void> BlockScreens();

}    // namespace Qm
