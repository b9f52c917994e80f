/*
 * Looks up an easing name by its number.
 */
#include "client/framework/scene/TransitionEase.h"

// The position is the stored number, so the order must stay and new names go last: 0 is
// easeInQuad, 21 linear, 32 punch; -1 and 33 fall back to linear.
std::string_view TransitionEase(int number) {
    constexpr std::string_view NAMES[] = {
        "easeInQuad", "easeOutQuad", "easeInOutQuad", "easeInCubic", "easeOutCubic", "easeInOutCubic", "easeInQuart",
        "easeOutQuart", "easeInOutQuart", "easeInQuint", "easeOutQuint", "easeInOutQuint", "easeInSine", "easeOutSine",
        "easeInOutSine", "easeInExpo", "easeOutExpo", "easeInOutExpo", "easeInCirc", "easeOutCirc", "easeInOutCirc", "linear",
        "spring", "easeInBounce", "easeOutBounce", "easeInOutBounce", "easeInBack", "easeOutBack", "easeInOutBack",
        "easeInElastic", "easeOutElastic", "easeInOutElastic", "punch"};
    return number >= 0 && number < int(std::size(NAMES)) ? NAMES[number] : "linear";
}
