// A page that tells something of the cup, and waits until the player has read it.
#pragma once

#include "client/modes/common/TapToSkip.h"
#include "client/modes/tm2/BaseObj.h"

namespace tm2 {

class ResultPage : public BaseObj {
    COMPONENT(ResultPage, BaseObj)

    Ref<Object> _ObjButton, _ObjTap;                   // a button; words that ask for a tap
    Ref<TapToSkip> _tap;                               // on all of the screen
    bool _IsClick = false, _IsBackKeyActive = false;

    void OnClick();

protected:
    Answer<bool> Setup() override;

public:
    Routine WaitForOk();
    Routine WaitForTap(bool isBackKeyActive);          // anywhere

    bool HasBars() const override { return false; }
    void OnClickBackButton() override;
};

}    // namespace tm2
