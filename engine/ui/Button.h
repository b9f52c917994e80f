/*
 * A control that adds a click event to what Control does; listeners join through Clicked.
 */
#pragma once

#include "engine/ui/Control.h"
#include "engine/ui/WidgetEvent.h"

namespace engine {

class Button : public Control, public PointerClickHandler {
    COMPONENT(Button, Control)

public:
    WidgetEvent<> Clicked;

    void OnPointerClick(const PointerEvent& event) override;
};

}    // namespace engine
