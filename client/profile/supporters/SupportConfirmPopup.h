// Asks whether to support a player, or no longer.
#pragma once

#include "client/framework/dialog/WindowPopup.h"

class OtherUserView;
namespace Qm::WorkData::Common { struct OtherUserWork; }

class SupportConfirmPopup : public WindowPopup {
    COMPONENT(SupportConfirmPopup, WindowPopup)

    Ref<OtherUserView> _user;

public:
    void Open(const Qm::WorkData::Common::OtherUserWork& user, bool isSupport, bool isTournament);
};
