/*
 * Passes a pointer click on to Clicked while the button is running and usable.
 */
#include "engine/ui/Button.h"

namespace engine {

STORED(Button, Clicked)

void Button::OnPointerClick(const PointerEvent&) {
    if (IsRunning() && IsUsable()) Clicked.Call(this);
}

}    // namespace engine
