// The bars that a phone draws around the game: its status at the top, its navigation at the bottom.
#pragma once

#include <cstdint>

class ApplicationChrome {
public:
    enum class States { Unknown = 0, Visible = 1, VisibleOverContent = 2, TranslucentOverContent = 3, Hidden = 4 };

    static States statusBarState() { return _statusBar.state; }
    static States navigationBarState() { return _navigationBar.state; }
    static void SetStatusBarState(States state) { set(_statusBar, state); }
    static void SetNavigationBarState(States state) { set(_navigationBar, state); }

    // As the phone's windows take them.
    struct Flags { std::uint32_t window = 0, visibility = 0; };
    static Flags GetFlags();

private:
    struct Bar {
        States state;
        bool wasTranslucent;                       // when it was last seen
    };
    static inline Bar _statusBar{}, _navigationBar{};

    static void set(Bar& bar, States state);
};
