// On an entry of a list: tells shortly after a press whether the finger scrolls the list or drags the entry out of it.
#pragma once

#include "client/Client.h"
#include "engine/ui/Pointer.h"

namespace engine { class ScrollView; }

class DragScroll : public Component, public PointerDownHandler, public PointerUpHandler {
    COMPONENT(DragScroll, Component)

    Ref<ScrollView> scrollRect;
    float _degScroll = DEFAULT_DEG_SCROLL, _chkTime = DEFAULT_CHECK_TIME;
    float _time = 0;
    Vec2 _pressPosInit;
    bool _isPress = false;

    void OnUpdate() override;

public:
    class IScrollMessage { public: virtual void OnScroll(Ref<Object> sender) = 0; };
    class IDragMessage { public: virtual void OnDrag(Ref<Object> sender) = 0; };

    static constexpr float DEFAULT_DEG_SCROLL = 30, DEFAULT_CHECK_TIME = 0.1f;

    Ref<Object> notifyTarget;                      // who hears of it

    void Set(float degScroll, float checkTime) { _degScroll = degScroll, _chkTime = checkTime; }
    bool IsScroll(float degrees) const;            // 0 and 180 are along the list

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent&) override { _isPress = false; }
};
