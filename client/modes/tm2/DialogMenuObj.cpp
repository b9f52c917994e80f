// The cup's menu: what stands in it says the layout. A DialogOpener beside it opens the other dialogs.
#include "client/framework/scene/SceneNames.h"
#include "client/modes/tm2/Cup.h"
#include "client/modes/tm2/Dialogs.h"
#include "client/platform/WebViewManager.h"
#include "engine/text/Format.h"

using namespace Qm;

namespace tm2 {

class DialogMenuObj : public DialogBaseObj {
    COMPONENT(DialogMenuObj, DialogBaseObj)

    void OnClickHelp();
    Routine showHelp();
    void OnClickReward();
};

STORED(DialogMenuObj)
HANDLERS(DialogMenuObj, OnClickHelp, OnClickReward)

void DialogMenuObj::OnClickHelp() {
    if (Accept()) Start(showHelp());
}

Routine DialogMenuObj::showHelp() {
    const auto busy = Take();
    const auto taikai = DataManager::GetModeWork();
    if (!taikai.Exists()) co_return;
    WebViewManager::OpenWebViewSite(Format("mode/tm/tm_top_{0}_{1}.php", taikai.TmId(), taikai.TmNo()));
    co_await Until([] { return !WebViewManager::IsWebViewOpen(); });
}

void DialogMenuObj::OnClickReward() { leaveFor(SceneNames::kTM2Reward); }

}    // namespace tm2
