/*
 * Turns the width of the screen into units of a layout that is 1280 high, with some margin.
 */
#include "client/common/Constants.h"

#include "engine/render/Screen.h"

namespace Constants {

float VirtualScreen::CalcSafeScreenWidth(float factor) {
    const Vec2 screen = Screen::Size();
    // On 1080 x 2340 pixels that is 1280 / 2340 * 1080 * 1.05, about 620. A factor of 0 or less
    // means the default.
    return float(Height) / screen.y * screen.x * (factor > 0 ? factor : DEFAULT_SAFE_WIDTH_FACTOR);
}

}    // namespace Constants
