#pragma once

#include "client/Client.h"

namespace Qm {

// Only the first finger counts while somebody holds it: what follows one tap may not be crossed by another. Screens that hold it may
// overlap, as the next one stands before the last one goes.
[[nodiscard]] Counted::Hold TakeOneFinger();

}    // namespace Qm
