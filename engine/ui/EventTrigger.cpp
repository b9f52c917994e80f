/*
 * Keeps callbacks by kind of pointer event and calls those that match, in the order they were
 * added.
 */
#include "engine/ui/EventTrigger.h"

#include "engine/object/Stored.h"

namespace engine {

STORED(EventTrigger)

bool EventTrigger::Takes(PointerKind kind) const {
    return std::ranges::any_of(_entries, [=](const Entry& entry) { return entry.kind == kind && entry.callback; });
}

void EventTrigger::Call(PointerKind kind, const PointerEvent& event) {
    // Goes through a copy, since a callback may add entries or remove them all. An exception ends
    // only its own callback.
    for (const Entry& entry : std::vector(_entries))
        try {
            if (entry.kind == kind) entry.callback(event);
        } catch (...) {
            LogError(this, "callback");
        }
}

}    // namespace engine
