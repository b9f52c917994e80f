// A page that tells something of the cup, and waits until the player has read it.
#pragma once

#include "client/modes/tm2/BaseObj.h"

namespace tm2 {

class ResultPage : public BaseObj {
    COMPONENT(ResultPage, BaseObj)

    bool _IsClick = false;

protected:
    Ref<Object> _ObjButton;

    Routine waitForOk();
    void OnClick();

public:
    bool HasBars() const override { return false; }
    void OnClickBackButton() override { OnClick(); }
};

}    // namespace tm2
