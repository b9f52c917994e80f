// The cup's dialogs. Each kind has a layout in its bundle, in the frame `CupDialog` of the shared ones, and a class here:
//
//     class DialogScoreObj : public DialogBaseObj {
//         COMPONENT(DialogScoreObj, DialogBaseObj)
//         Routine Setup() override;                  // fills it while nothing is seen yet, with what is known
//         Routine Fill() override;                   // once it stands there: what has to be asked
//     };
//
//     co_await Dialogs::Show(DIALOG::SCORE);         // until it has closed
#pragma once

#include "client/framework/dialog/DialogBase.h"
#include "client/framework/scene/SceneManager.h"
#include "client/modes/tm2/ClickBlock.h"
#include "client/modes/tm2/Tournament.h"

namespace tm2 {

enum class DIALOG { MENU, SCHEDULE, WATCH, RANK_FINAL, RANK_QUALIFIERS, SCORE, GACHA, ENTRY, SPECIAL, HISTORY_TM, RESULT, GIFT };

// For those that show several things.
struct DialogOptions {
    STAGE stage{};                                 // of rankings
    std::uint32_t parts = ~0u;                     // of SPECIAL, a bit for each
};

class DialogBaseObj : public DialogBase, public ClickBlock {
    COMPONENT(DialogBaseObj, DialogBase)

    void OnCreated() override;
    Routine OpenPostProcess() override;
    void OnBackKey() override { OnClick(); }
    void leave(Qm::SceneManager::Action, Qm::ScenePath, Qm::ScenePath) { CloseImmidiate(); }

protected:
    DialogOptions options;

    virtual Routine Setup() { co_return; }
    virtual Routine Fill() { co_return; }
    virtual void OnClick();                        // its own button, and the back key

public:
    Routine Show(DialogOptions how);
};

namespace Dialogs {
Routine Show(DIALOG dialog, DialogOptions options = {});       // nothing happens while one of its kind is open
bool IsAnyOpen();
}    // namespace Dialogs

}    // namespace tm2
