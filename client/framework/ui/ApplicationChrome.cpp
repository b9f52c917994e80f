/*
 * Turns the wanted states of the two bars into Android's window flags and visibility bits and
 * hands both masks to the device. The bars share these masks, so a change to one of them goes
 * through set(), which stores it and then computes the whole anew from both. Setting the state
 * that a bar already has reaches the device with nothing.
 */
#include "client/framework/ui/ApplicationChrome.h"

#include "client/platform/Platform.h"

namespace {

using States = ApplicationChrome::States;
using Flags = ApplicationChrome::Flags;

enum Window : std::uint32_t {
    LAYOUT_IN_SCREEN = 0x100, FULLSCREEN = 0x400, FORCE_NOT_FULLSCREEN = 0x800, TRANSLUCENT_STATUS = 0x4000000,
    TRANSLUCENT_NAVIGATION = 0x8000000
};
// A set of bits apart from the one above: 0x400 is FULLSCREEN there and LAYOUT_FULLSCREEN here, so
// the two must not be mixed.
enum Visibility : std::uint32_t {
    HIDE_NAVIGATION = 2, HIDE_STATUS = 4, LAYOUT_STABLE = 0x100, LAYOUT_HIDE_NAVIGATION = 0x200, LAYOUT_FULLSCREEN = 0x400,
    IMMERSIVE_STICKY = 0x1000
};

Flags flagsOfStatus(States state, bool wasTranslucent) {
    switch (state) {
        case States::Visible: return {FORCE_NOT_FULLSCREEN, 0};
        case States::VisibleOverContent: return {FORCE_NOT_FULLSCREEN | LAYOUT_IN_SCREEN, LAYOUT_FULLSCREEN};
        case States::TranslucentOverContent:
            return {FORCE_NOT_FULLSCREEN | LAYOUT_IN_SCREEN | TRANSLUCENT_STATUS, LAYOUT_FULLSCREEN};
        case States::Hidden: return {FULLSCREEN | LAYOUT_IN_SCREEN | (wasTranslucent ? TRANSLUCENT_STATUS : 0u), 0};
        default: return {};
    }
}

Flags flagsOfNavigation(States state, bool wasTranslucent) {
    switch (state) {
        case States::Visible: return {0, LAYOUT_STABLE};
        case States::VisibleOverContent: return {0, LAYOUT_STABLE | LAYOUT_HIDE_NAVIGATION};
        case States::TranslucentOverContent: return {TRANSLUCENT_NAVIGATION, LAYOUT_STABLE | LAYOUT_HIDE_NAVIGATION};
        case States::Hidden:
            return {wasTranslucent ? TRANSLUCENT_NAVIGATION : 0u, IMMERSIVE_STICKY | HIDE_STATUS | HIDE_NAVIGATION};
        default: return {};
    }
}

}    // namespace

Flags ApplicationChrome::GetFlags() {
    const Flags status = flagsOfStatus(_statusBar.state, _statusBar.wasTranslucent);
    const Flags navigation = flagsOfNavigation(_navigationBar.state, _navigationBar.wasTranslucent);
    return {status.window | navigation.window, status.visibility | navigation.visibility};
}

void ApplicationChrome::set(Bar& bar, States state) {
    if (bar.state == state) return;
    bar.state = state;
    // Has to precede GetFlags, which reads it. A status bar that goes from TranslucentOverContent
    // to Hidden keeps true here, and its window flags become 0x4000500.
    if (state != States::Unknown && state != States::Hidden) bar.wasTranslucent = state == States::TranslucentOverContent;
    const Flags flags = GetFlags();
    Device::ShowSystemBars(flags.window, flags.visibility);
}
