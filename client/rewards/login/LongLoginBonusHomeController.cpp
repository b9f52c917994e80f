/*
 * Shows the body of the stamp card over the basic background and hands leaving to the body's
 * static Leave, as its close button does.
 */
#include "client/framework/ui/BgManager.h"
#include "client/rewards/login/LongLoginBonusHomeBaseObj.h"

using namespace Qm;

struct LongLoginBonusHomeController : PlainScreen {
    COMPONENT(LongLoginBonusHomeController, PlainScreen)

    Answer<bool> begin() override {
        BgManager::Instance()->SetBg(BgManager::Id::Basic);
        return show("qm/loginbonus/login_bonus");
    }
    void leave() override { LongLoginBonusHomeBaseObj::Leave(); }
};

STORED(LongLoginBonusHomeController)
