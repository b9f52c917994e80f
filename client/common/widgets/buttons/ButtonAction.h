// The press feedback of the game's buttons and toggles: they shrink while they are held, are dark while they can't be used,
// and may have a light that sweeps over them now and then.
#pragma once

#include "client/Client.h"
#include "engine/ui/Control.h"

class ButtonAction : public Component, public PointerDownHandler, public PointerUpHandler, public PointerEnterHandler,
                     public PointerExitHandler {
    COMPONENT(ButtonAction, Component)

public:
    static constexpr int DEFALUT_MINUS_SIZE = 20;

    bool ShowAnimation = false;            // the light
    float Delay = 0;                       // seconds until it is there
    int MinusSize = DEFALUT_MINUS_SIZE;    // how many units narrower it is while it's held
    Ref<Object> TargetRect;                // what shrinks, unless it is the control itself

    void SetEnable(bool state);
    void SetEnableCanvasGroup(bool nowFlag);
    void SetEnableRepeat(bool on);         // of the button beside it
    void SetColor(Color color);            // of its picture, as it is while it can be used
    bool IgnoreColorChange() const { return _ignoreColorChange; }
    void SetIgnoreColorChange(bool value); // neither dark nor bright again
    void SetAlwaysPressFlg(bool value);    // looks pressed whatever the finger does
    void SetPushScale(bool isPush);

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;

private:
    void OnStart() override;
    void OnLateUpdate() override;
    void OnDisabled() override;
    void OnPause(bool paused) override;

    void findControl();
    void press(bool pressed);
    void showUsable();
    Routine playTween();

    Ref<Control> _control;
    Ref<Object> _actionRect, _light;
    std::optional<Vec3> _releasedScale;    // while it looks pressed
    bool _enableFlag = true, _oldCanvasFlag = true;        // as last seen: its own switch, and with the groups around it
    bool _alwaysPressFlg = false, _pushState = false, _isDark = false, _ignoreColorChange = false;
};
