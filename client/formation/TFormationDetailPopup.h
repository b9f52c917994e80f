// What a tactical formation has learnt, and what a change brings.
#pragma once

#include "client/framework/dialog/WindowPopup.h"

namespace Qm::WorkData::Common { struct FormationWork; }

class TFormationDetailPopup : public WindowPopup {
    COMPONENT(TFormationDetailPopup, WindowPopup)

public:
    void ShowTFormation(const Qm::WorkData::Common::FormationWork& base, const Qm::WorkData::Common::FormationWork* last);
};
