/*
 * Widens a button on screens taller than 720 to 1280: 1080 by 2400 makes it 1.25 times as wide.
 */
#include "client/boot/title/TitleButton.h"

#include "engine/device/Window.h"

STORED(TitleButton)

void TitleButton::SetSize() {
    const Vec2 screen = Window::Size();
    if (screen.x <= 0 || screen.y <= 0) return;
    auto& place = Owner()->Place();
    place.SetWidth(place.Size().x * (720 / screen.x) / (1280 / screen.y));
}
