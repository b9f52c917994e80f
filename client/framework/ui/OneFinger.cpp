/*
 * Switches multi-touch off for the first holder, and on again when the last copy of the shared
 * hold goes.
 */
#include "client/framework/ui/OneFinger.h"

#include "engine/ui/Pointer.h"

namespace Qm {

Counted::Hold TakeOneFinger() {
    static std::weak_ptr<const void> current;
    if (const auto held = current.lock()) return held;
    Pointers::SetMultiTouch(false);
    // The address only has to be other than null, or the check of held above would fail for a
    // living hold.
    const Counted::Hold hold(&current, [](const void*) { Pointers::SetMultiTouch(true); });
    current = hold;
    return hold;
}

}    // namespace Qm
