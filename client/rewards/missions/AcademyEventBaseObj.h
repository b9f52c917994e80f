#pragma once

#include "client/Client.h"

class AcademyEventBaseObj : public Component {
    COMPONENT(AcademyEventBaseObj, Component)

    Ref<Object> _objLoopTop, _objLoopItem;

    void onClickBackScene();

public:
    void loopItem(int count);                          // so many copies, in place of those before
};
