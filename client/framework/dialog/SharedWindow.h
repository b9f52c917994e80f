// How the dialog manager shows the windows that belong to other parts of the game. Only its own files need this.
#pragma once

#include "client/framework/dialog/DialogBase.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/dialog/WindowPopup.h"

namespace Qm {

struct WindowSource {
    DialogManager::DialogType kind;
    const char *bundle, *asset;
};

// What one showing of a window does: fills and opens it, tells the answer while its kind still counts as open, and goes on
// after that.
struct WindowSteps {
    std::function<void(Ref<Object>)> open, answer, then;
    bool isTournament = false;
    bool isLoading = false;                                // the manager tells that it loads until the window has been filled
    bool isQuiet = false;                                  // the window makes its own sounds
};

// The operation for one class of windows.
template <class T>
std::function<void(Ref<Object>)> With(std::function<void(T&)> operation) {
    return [operation = std::move(operation)](Ref<Object> window) { operation(*window->Get<T>()); };
}

// A popup over the manager's mask. It is made at its first use and kept.
Running ShowPopup(Ref<DialogManager> dialogs, WindowSource source, WindowSteps steps);

// A dialog with a mask of its own, made for one use.
Running ShowDialogBase(Ref<DialogManager> dialogs, WindowSource source, WindowSteps steps);

// Out of sight, ready to be opened; none if it could not be made.
Answer<Ref<DialogBase>> MakeDialog(Ref<Object> parent, std::string bundle, std::string asset);

}    // namespace Qm
