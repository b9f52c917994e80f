// What event screens place on their objects to hear of them.
#pragma once

#include "client/Client.h"
#include "client/common/widgets/moving/TweenManager.h"
#include "engine/ui/Pointer.h"

// Hands a tap on.
class EventClickTrigger : public Component, public PointerClickHandler {
    COMPONENT(EventClickTrigger, Component)

    WidgetEvent<> _onClickedEvent;

    void OnPointerClick(const PointerEvent&) override { _onClickedEvent.Call(this); }
};

// Hands on what a tween manager reports to this object.
class EventTweenCallback : public Component {
    COMPONENT(EventTweenCallback, Component)

    TweenEvent _onTweenCompleteEvent;

    void OnCompleteCallback(Data table) { _onTweenCompleteEvent.Call(this, std::move(table)); }

public:
    TweenEvent& OnTweenCompleteEvent() { return _onTweenCompleteEvent; }
};
