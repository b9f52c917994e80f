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

#include "client/framework/scene/SceneManager.h"
#include "client/modes/tm2/ClickBlock.h"
#include "client/modes/tm2/Tournament.h"
#include "client/modes/tm2/dialogs/TMDialogObj.h"
#include "client/workdata/nodes/Card.h"

namespace tm2 {

enum class DIALOG { MENU, SCHEDULE, WATCH, RANK_FINAL, SPECIAL, SCORE, RESULT, HISTORY_TM, GACHA, ENTRY, RANK_QUALIFIERS, GIFT };    // buttons name them by these numbers

class DialogBaseObj : public TMDialogBaseObj, public ClickBlock {
    COMPONENT(DialogBaseObj, TMDialogBaseObj)

    void OnCreated() override;
    Routine OpenPostProcess() override;
    void OnBackKey() override { OnClick(); }
    void leave(Qm::SceneManager::Action, Qm::ScenePath, Qm::ScenePath);

protected:
    bool leaveFor(const char* scene);              // the dialog goes with its screen; false: the tap doesn't count
    Routine offerSupport(Qm::WorkData::Common::OtherUserWork user);    // or says why the player can't support them

    virtual Routine Setup() { co_return; }
    virtual Routine Fill() { co_return; }
    virtual void OnClick();                        // its own button, and the back key

public:
    Routine Show();
};

// Buttons that open another one, on screens and in dialogs.
class DialogOpener : public Component {
    COMPONENT(DialogOpener, Component)

    void OnClickDialog(int dialog);
    void OnClickRanking(int stage);
    Routine open(int dialog);
};

namespace Dialogs {
Routine Show(DIALOG dialog);       // nothing happens while one of its kind is open
bool IsAnyOpen();
Routine ShowPage(std::string page);    // of the site; {0} and {1} are the cup's id and number
}    // namespace Dialogs

}    // namespace tm2
