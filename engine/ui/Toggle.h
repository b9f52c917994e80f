#pragma once

#include "engine/ui/Control.h"
#include "engine/ui/WidgetEvent.h"

namespace engine {

class ToggleGroup;

// On or off, shown by a mark.
class Toggle : public Control, public PointerClickHandler {
    COMPONENT(Toggle, Control)

    bool _on = false;
    Ref<Graphic> _mark;
    Ref<ToggleGroup> _group;

public:
    WidgetEvent<bool> Changed;                     // by the player or by code, only if it did change

    bool IsOn() const { return _on; }
    void SetOn(bool on);
    Ref<Graphic> Mark() const { return _mark; }
    void SetMark(Ref<Graphic> mark);
    Ref<ToggleGroup> Group() const { return _group; }
    void SetGroup(Ref<ToggleGroup> group);

    void OnPointerClick(const PointerEvent& event) override;

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class ToggleGroup;

    void showMark(double seconds);
};

}    // namespace engine
