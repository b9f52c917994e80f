#pragma once

#include "client/net/CommandResult.h"

namespace CSDEF::ERRORS { enum class ERROR_DIALOG_BTN_MODE : std::int32_t; }
namespace Qm { struct MasterErrorDialog; }

namespace Qm::Net {

// What the player reads when a command has failed, and what the buttons do: as master data says for that kind of failure,
// and the server's own notice before that.
struct ErrorDialog {
    struct Button {
        CSDEF::ERRORS::ERROR_DIALOG_BTN_MODE Mode{};
        std::string Label, Scene;    // the scene or the address that it leads to
    };

    std::string Title, Message;
    std::vector<Button> Buttons;
    int BackKey = -1;                // the button that the back key presses, if any
    bool IsRetryable = false, IsMaintenance = false;

    explicit ErrorDialog(const CommandResult& result);
    static ErrorDialog PlayerChange();    // the server has the client go on as another player

private:
    explicit ErrorDialog(const MasterErrorDialog& row);
};

}    // namespace Qm::Net
