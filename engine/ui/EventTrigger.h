#pragma once

#include "engine/data/Enum.h"
#include "engine/object/Callback.h"
#include "engine/ui/Pointer.h"

namespace engine {

ENUM(PointerKind, DOWN, UP, CLICK, ENTER, EXIT, PREPARE_DRAG, BEGIN_DRAG, DRAG, END_DRAG, DROP, SCROLL)

// Hands pointer events to whoever asks for them. It takes only the kinds that somebody asked for.
class EventTrigger : public Component {
    COMPONENT(EventTrigger, Component)

    struct Entry { PointerKind kind; Callback<const PointerEvent&> callback; };
    std::vector<Entry> _entries;

public:
    void Add(PointerKind kind, Callback<const PointerEvent&> callback) { _entries.push_back({kind, std::move(callback)}); }
    void RemoveAll() { _entries.clear(); }

    bool Takes(PointerKind kind) const;
    void Call(PointerKind kind, const PointerEvent& event);
};

}    // namespace engine
