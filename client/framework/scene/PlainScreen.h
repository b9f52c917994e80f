// What most screens are: a body with the bars around it, and a back key that it answers. XController shows XBaseObj, and is no more than
// this beside it, in the same .cpp file:
//
//     struct CoinStoreTopController : Qm::PlainScreen {
//         COMPONENT(CoinStoreTopController, PlainScreen)
//         Answer<bool> begin() override { return show("qm/menu/store/qm_menu_store"); }
//     };
//     STORED(CoinStoreTopController)
#pragma once

#include "client/framework/dialog/PopupBase.h"
#include "client/framework/scene/BodyScreen.h"

namespace Qm {

struct PlainBody {
    virtual ~PlainBody() = default;
    virtual Answer<bool> Setup() = 0;              // the screen appears when this has ended; false: there is nothing to show
    virtual bool HasBars() const { return true; }
    virtual bool HasFooter() const { return HasBars(); }           // results have only the bar at the top
    virtual void OnAppearSceneEnd() {}             // it stands there: films and explanations begin
    virtual bool IsBusy() const { return !_busy.IsFree(); }
    virtual void OnClickBackButton() = 0;          // also by the back key, unless the body is busy

protected:
    Counted _busy;
    Counted::Hold _leaving;                        // another screen was asked for: nothing else begins here

    void go(SceneManager::Action action, ScenePath scene = {});
};

class PlainScreen : public BodyScreen, public IBackKeyMessage {
    COMPONENT(PlainScreen, BodyScreen)

    Ref<PlainBody> _base;

protected:
    Answer<bool> show(std::string bundle, std::string body = {});    // the body is XBaseObj unless it has another name

public:
    void OnAppearSceneStart();
    void OnAppearSceneEnd();
    void OnUncovered();
    void OnBackKeyRecieved() override;
};

}    // namespace Qm
