// A page of the profile on which one thing is chosen. What the player tries on there is kept once the server has taken it;
// who leaves before is asked.
#pragma once

#include "client/Client.h"

class UserInfoBaseObj;

class UserInfoPage : public Component {
    COMPONENT(UserInfoPage, Component)

protected:
    Ref<UserInfoBaseObj> Profile() const;

    virtual bool HasChanges() const { return false; }
    virtual Answer<bool> Save() { co_return true; }    // false: it stays open

public:
    virtual void Open() {}                             // with what the server knows
    virtual bool StepBack() { return false; }          // within the page

    Routine OnClickSave();
    Routine Leave();
};
