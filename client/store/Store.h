// What other screens need of the stores.
#pragma once

namespace NBDialogHealManager {

// Whether the dialogs that restore stamina are under way.
inline bool IsOpen = false;
inline void Reset() { IsOpen = false; }

}    // namespace NBDialogHealManager
