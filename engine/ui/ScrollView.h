#pragma once

#include "engine/ui/Pointer.h"
#include "engine/ui/Scrollbar.h"
#include "engine/ui/WidgetEvent.h"

namespace engine {

// ELASTIC lets the content be pulled over its end and brings it back, CLAMPED stops it there.
ENUM(ScrollLimit, ELASTIC, CLAMPED, NONE)

// Moves its content under its viewport. Classes derived from it call the hooks that they override.
class ScrollView : public Component,
                   public PrepareDragHandler, public BeginDragHandler, public DragHandler, public EndDragHandler,
                   public ScrollHandler {
    COMPONENT(ScrollView, Component)

    Ref<Object> _content, _viewport;               // without a viewport its own rectangle is it
    bool _horizontal = true, _vertical = true, _inertia = true;
    ScrollLimit _limit = ScrollLimit::ELASTIC;
    float _elasticity = 0.1f, _slowing = 0.135f;   // seconds to come back; what is left of the velocity after a second
    float _wheelStep = 60;
    Ref<Scrollbar> _horizontalBar, _verticalBar;

public:
    WidgetEvent<Vec2> Moved;                       // with the normalised position, on any movement

    Ref<Object> Content() const { return _content; }
    void SetContent(Ref<Object> content) { _content = content; }
    Ref<Object> Viewport() const;
    void SetViewport(Ref<Object> viewport) { _viewport = viewport; }
    bool Horizontal() const { return _horizontal; }
    void SetHorizontal(bool on) { _horizontal = on; }
    bool Vertical() const { return _vertical; }
    void SetVertical(bool on) { _vertical = on; }
    bool Inertia() const { return _inertia; }
    void SetInertia(bool on) { _inertia = on; }
    ScrollLimit Limit() const { return _limit; }
    void SetLimit(ScrollLimit limit) { _limit = limit; }
    Ref<Scrollbar> HorizontalBar() const { return _horizontalBar; }
    Ref<Scrollbar> VerticalBar() const { return _verticalBar; }
    void SetBars(Ref<Scrollbar> horizontal, Ref<Scrollbar> vertical);

    Vec2 NormalizedPosition() const;               // 0 0: at the left and the bottom end, 1 1: right and top
    void SetNormalizedPosition(Vec2 position);
    Vec2 Velocity() const { return _velocity; }    // of the content, in units a second
    void SetVelocity(Vec2 velocity) { _velocity = velocity, _isFlung = false; }
    void StopMovement() { _velocity = {}; }
    bool IsDragged() const { return _dragged; }
    bool IsGliding() const;                        // since a finger let it go, and so that everybody sees it
    Vec2 Hidden() const;                           // how much larger the content is than the viewport; negative: smaller

    void OnPrepareDrag(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    void OnScroll(const PointerEvent& event) override;

protected:
    void OnStart() override;
    void OnLateUpdate() override;
    void OnRectChanged() override;
    void OnDisabled() override;

private:
    struct Boxes { Box view, content; };           // as seen from the viewport's pivot

    Boxes boxes() const;
    Vec2 overshoot(Vec2 moved) const;              // the way back to where it may be, once it has moved so far
    void move(Vec2 way);                           // along the axes that scroll
    void glide(float seconds);
    void followBar(Ref<Scrollbar> bar, float Vec2::*axis);
    void showBar(Ref<Scrollbar> bar, float Vec2::*axis);

    Vec2 _velocity, _taken, _start, _last, _told, _screen;
    Vec2 _barsAt{-1, -1};                          // as this view has set them; -1: not yet
    bool _isAtRight = false, _isAtBottom = false;  // or was, before all of it could be seen
    bool _isReshaped = false;                      // the window, in this frame
    bool _dragged = false, _isFlung = false;
    int _finger = 0;                               // that drags it: of several the last one that has begun to
};

}    // namespace engine
