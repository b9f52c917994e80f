// Touches, and who takes them.
#pragma once

#include "engine/object/Object.h"

namespace engine {

struct InputEvent;

// What a finger does. Copy it to keep it; it may be passed on to other handlers.
struct PointerEvent {
    int pointer = 0;                               // 0 is the first finger or the mouse
    Vec2 position, pressPosition;                  // in pixels of the screen
    Vec2 movement;                                 // the last one; none while the finger rests
    Vec2 scroll;                                   // turns of the wheel
    Ref<Object> over;                              // the topmost graphic's object at the position
    Ref<Object> pressed;                           // who took the press; stays until the end
    Ref<Object> dragged;                           // who takes the drag
};

// Components take events by implementing these. Each event goes to the nearest object, from the touched one upwards, that
// has a running component of its kind. Enter and exit go to all of them: who touches a child touches its parents too.
class PointerDownHandler { public: virtual void OnPointerDown(const PointerEvent& event) = 0; };
class PointerUpHandler { public: virtual void OnPointerUp(const PointerEvent& event) = 0; };
class PointerClickHandler { public: virtual void OnPointerClick(const PointerEvent& event) = 0; };    // released where it was pressed
class PointerEnterHandler { public: virtual void OnPointerEnter(const PointerEvent& event) = 0; };
class PointerExitHandler { public: virtual void OnPointerExit(const PointerEvent& event) = 0; };
class PrepareDragHandler { public: virtual void OnPrepareDrag(const PointerEvent& event) = 0; };      // pressed; a drag may follow
class BeginDragHandler { public: virtual void OnBeginDrag(const PointerEvent& event) = 0; };
class DragHandler { public: virtual void OnDrag(const PointerEvent& event) = 0; };
class EndDragHandler { public: virtual void OnEndDrag(const PointerEvent& event) = 0; };
class DropHandler { public: virtual void OnDrop(const PointerEvent& event) = 0; };                    // something dragged was let go here
class ScrollHandler { public: virtual void OnScroll(const PointerEvent& event) = 0; };

class Pointers {
public:
    static constexpr float DRAG_DISTANCE = 10;     // pixels from the press; less is a click

    static bool IsMultiTouch();
    static void SetMultiTouch(bool on);            // off: only the first finger counts
    static int TouchCount();                       // on the screen now
    static std::vector<PointerEvent> Touches();    // in the order in which they went down

    static Ref<Object> ObjectAt(Vec2 position);    // the topmost that catches touches there
    static void Click(Ref<Object> object);         // as a tap on it would

    // Something begins, such as a window that opens or the way to another screen: of several fingers that press at once only the first
    // one acts, and lifting the others clicks nothing any more.
    static void EndClicks();

    static void Take(const std::vector<InputEvent>& events);    // delivers what a frame's input means
};

}    // namespace engine
