#pragma once

#include "client/framework/scene/SingletonBehaviour.h"
#include "client/net/ErrorDialog.h"
#include "client/net/Net.h"

namespace Orvane::Hx::WebApi { struct HxReply; }

namespace Qm::Net {

// Sends commands for everybody, and takes over what the replies bring. See Net.h for how to ask it.
class WebApiManager : public SingletonBehaviour<WebApiManager> {
    COMPONENT(WebApiManager, Component)

public:
    // The button that the player pressed in an error dialog, before it does anything.
    Event<CSDEF::ERRORS::ERROR_DIALOG_BTN_MODE> OnErrorDialogSelected;

    bool IsBusy() const { return !_busy.IsFree(); }
    bool IsMasked() const { return _mask && _mask->IsOn(); }    // the player has to wait for the reply

private:
    friend Answer<CommandResult> Request(RequestData, bool, bool);
    friend void Request(RequestData, Callback<CommandResult>, bool, bool);

    using Outcome = std::optional<CommandResult>;

    // How a command ended, and where the player chose to go on.
    struct Ending {
        CommandResult Result = CommandResult::Failure();
        std::string Scene = {};
        bool IgnoreEndCheck = true;
    };

    Counted _busy;
    Ref<Object> _mask;      // keeps the player from touching the screen

    void OnCreated() override;

    Routine run(RequestData request, std::weak_ptr<Outcome> outcome, bool isMask, bool dispErrorDialog);
    Routine report(RequestData request, Callback<CommandResult> callback, bool isMask, bool dispErrorDialog);
    Answer<Ending> settle(RequestData request, bool isMask, bool dispErrorDialog);
    Answer<ErrorDialog::Button> ask(ErrorDialog dialog);
    CommandResult read(const Orvane::Hx::WebApi::HxReply& reply);
};

}    // namespace Qm::Net
