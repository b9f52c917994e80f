// Turns presses on its object into clicks, long touches and repeats, and tells another object's components of them:
//
//     touch->Longtouch().Enable = true;
//     touch->NotifyTarget = Owner();      // whose component is a TouchEx::ILongTouchMessage
#pragma once

#include "client/Client.h"
#include "engine/ui/Pointer.h"

class TouchEx : public Component, public PointerDownHandler, public PointerUpHandler, public PointerExitHandler,
                public PointerClickHandler {
    COMPONENT(TouchEx, Component)

public:
    // `sender` is the touched object.
    class IClickMessage { public: virtual void OnClicked(Ref<Object> sender) = 0; };
    class ILongTouchMessage { public: virtual void OnLongTouched(Ref<Object> sender) = 0; };
    class IRepeatMessage { public: virtual void OnRepeated(Ref<Object> sender, std::uint64_t count) = 0; };

    static constexpr float DEFALUT_LONGTOUCH_SEC = 0.5f, DEFAULT_DELAY_SEC = 0.25f, DEFAULT_REPEAT_SEC = 0.065f;

    class LongtouchInfo {
    public:
        bool Enable = false;
        float LongtouchSec = DEFALUT_LONGTOUCH_SEC;

        void Set(bool enable, float longtouchSec) { Enable = enable, LongtouchSec = longtouchSec; }
        void Reset() { _pressedSec = 0, _notified = false; }
        bool Step(float seconds);          // true when it is one

    private:
        float _pressedSec = 0;
        bool _notified = false;
    };

    class RepeatInfo {
    public:
        bool Enable = false;
        float DelaySec = DEFAULT_DELAY_SEC, RepeatSec = DEFAULT_REPEAT_SEC;    // before the first, and between the others

        void Set(bool enable, float delaySec, float repeatSec) { Enable = enable, DelaySec = delaySec, RepeatSec = repeatSec; }
        void Reset() { _count = 0, _pressedSec = 0, _limitSec = DelaySec; }
        bool Step(float seconds);          // one a frame at most
        std::uint64_t Count() const { return _count; }

    private:
        std::uint64_t _count = 0;
        float _pressedSec = 0, _limitSec = 0;
    };

    Ref<Object> NotifyTarget;
    bool Pressed = false;

    LongtouchInfo& Longtouch() { return _longtouch; }
    RepeatInfo& Repeat() { return _repeat; }

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent&) override { Pressed = false; }
    void OnPointerExit(const PointerEvent&) override { Pressed = false; }
    void OnPointerClick(const PointerEvent& event) override;

private:
    void OnUpdate() override;
    void OnDisabled() override { Pressed = false; }

    LongtouchInfo _longtouch;
    RepeatInfo _repeat;
    bool _notified = false;                // a long touch: no click follows
};
