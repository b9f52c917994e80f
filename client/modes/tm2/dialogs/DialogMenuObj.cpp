// The cup's menu: what stands in it says the layout. A DialogOpener beside it opens the other dialogs.
#include "client/framework/scene/SceneNames.h"
#include "client/modes/tm2/Cup.h"
#include "client/modes/tm2/dialogs/Dialogs.h"

using namespace Qm;

namespace tm2 {

class DialogMenuObj : public DialogBaseObj {
    COMPONENT(DialogMenuObj, DialogBaseObj)

    void OnClickHelp();
    Routine showHelp();
    void OnClickReward();

    Ref<Object> _ObjNotice;                        // a draw is waiting among the rewards

    Routine Setup() override {
        _ObjNotice->SetActive(DataManager::IsGachaEnable());
        co_return;
    }
};

STORED(DialogMenuObj, _ObjNotice)
HANDLERS(DialogMenuObj, OnClickHelp, OnClickReward)

void DialogMenuObj::OnClickHelp() {
    if (Accept()) Start(showHelp());
}

Routine DialogMenuObj::showHelp() {
    const auto busy = Take();
    co_await Dialogs::ShowPage("mode/tm/tm_top_{0}_{1}.php");
}

void DialogMenuObj::OnClickReward() { leaveFor(SceneNames::kTM2Reward); }

}    // namespace tm2
