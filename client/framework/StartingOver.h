// What must not outlast a start of the client, or the account it was for. Who keeps such things joins beside his own code,
// and nobody has to know of him:
//
//     [[maybe_unused]] const bool JOINED = StartingOver::Join(StartingOver::SHOWN, [] { icons.clear(); });
#pragma once

namespace Qm::StartingOver {

enum Step {
    HELD,        // locks, spinners, questions, what listens to the work data
    SHOWN,       // bars, backgrounds, sounds, what was loaded for them
    CANVASES,    // they are set up anew when nothing stands on them any more
};

bool Join(Step step, void (*reset)());             // may be called before main
void Reset();                                      // the client starts over

bool JoinAccount(void (*forget)());
void AccountChanged();                             // this device plays with another account from now on, or with none

}    // namespace Qm::StartingOver
