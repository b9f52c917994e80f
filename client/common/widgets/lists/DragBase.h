// Tells what a finger does on an object, to one listener for each kind of event.
//
//     card->Get<DragBase>()->SetCallback(DragBase::EVENT_TYPE::DRAG_BEGIN, {this, &Screen::lift});
//     place->Get<DropBase>()->SetCallback(DropBase::EVENT_TYPE::DROP_ON, {this, &Screen::put});
#pragma once

#include "client/Client.h"
#include "engine/ui/Pointer.h"

#include <map>

// Holds one listener for each kind and calls it when a handler passes an event on. Kind is the
// component's own enum, so a DragBase can't be given a drop event by mistake.
template <class Kind>
class PointerRelay {
public:
    using Listener = Callback<const PointerEvent&>;

    // Mutes only what handlers pass. The listeners stay set and are heard again after
    // SetEnable(true).
    void SetEnable(bool on) { _isEnable = on; }
    void SetCallback(Kind kind, Listener callback) { _callbacks[kind] = std::move(callback); }    // in place of the one before
    // Doesn't look at _isEnable, so code can raise an event by hand while the handlers are muted.
    // A kind that has no listener is ignored.
    void ExecCallback(Kind kind, const PointerEvent& event) const {
        if (const auto found = _callbacks.find(kind); found != _callbacks.end()) found->second(event);
    }

protected:
    // The way of every handler below, so that the switch is tested in one place.
    void pass(Kind kind, const PointerEvent& event) const { if (_isEnable) ExecCallback(kind, event); }

private:
    bool _isEnable = true;
    std::map<Kind, Listener> _callbacks;
};

// No handler passes NONE.
enum class DragEvent { NONE, DRAG_BEGIN, DRAG_ON, DRAG_END, POINTER_ENTER, POINTER_EXIT, POINTER_UP, POINTER_DOWN };
enum class DropEvent { NONE, DROP_ON, POINTER_ENTER, POINTER_EXIT };

// Each handler turns its engine call into the matching kind and hands the event on unchanged, by
// reference.
class DragBase : public Component, public PointerRelay<DragEvent>, public BeginDragHandler, public DragHandler, public EndDragHandler,
                 public PointerEnterHandler, public PointerExitHandler, public PointerUpHandler, public PointerDownHandler {
    COMPONENT(DragBase, Component)

public:
    using EVENT_TYPE = DragEvent;

    void OnBeginDrag(const PointerEvent& event) override { pass(EVENT_TYPE::DRAG_BEGIN, event); }
    void OnDrag(const PointerEvent& event) override { pass(EVENT_TYPE::DRAG_ON, event); }
    void OnEndDrag(const PointerEvent& event) override { pass(EVENT_TYPE::DRAG_END, event); }
    void OnPointerEnter(const PointerEvent& event) override { pass(EVENT_TYPE::POINTER_ENTER, event); }
    void OnPointerExit(const PointerEvent& event) override { pass(EVENT_TYPE::POINTER_EXIT, event); }
    void OnPointerUp(const PointerEvent& event) override { pass(EVENT_TYPE::POINTER_UP, event); }
    void OnPointerDown(const PointerEvent& event) override { pass(EVENT_TYPE::POINTER_DOWN, event); }
};

// The receiving side, over the same relay. Its kinds are a separate enum, so an object with both
// components needs a listener set on each to hear the pointer enter.
class DropBase : public Component, public PointerRelay<DropEvent>, public DropHandler, public PointerEnterHandler,
                 public PointerExitHandler {
    COMPONENT(DropBase, Component)

public:
    using EVENT_TYPE = DropEvent;

    void OnDrop(const PointerEvent& event) override { pass(EVENT_TYPE::DROP_ON, event); }
    void OnPointerEnter(const PointerEvent& event) override { pass(EVENT_TYPE::POINTER_ENTER, event); }
    void OnPointerExit(const PointerEvent& event) override { pass(EVENT_TYPE::POINTER_EXIT, event); }
};
