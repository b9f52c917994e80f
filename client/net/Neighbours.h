#pragma once

#include "client/net/ErrorDialog.h"

namespace Qm::Net {

// Where failures lead. Tests put in their own.
struct Neighbours {
    // Shows a dialog as soon as no other is open. Gives the number of the pressed button, or another if it went without.
    Answer<int> (*ShowDialog)(ErrorDialog dialog);
    void (*LeaveFor)(const std::string& scene, bool ignoreEndCheck);

    static Neighbours& Instance();
};

}    // namespace Qm::Net
