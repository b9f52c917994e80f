// The panels of the tournament and of the season that mirrors the real league, on the home screen.
#pragma once

#include "client/common/DrxCommon.h"

class HomeTaikai : public Component {
    COMPONENT(HomeTaikai, Component)

    Ref<Object> _objTaikaiComingSoon, _objTaikaiNormal, _objTaikaiCountDown, _objTaikaiFes;    // marks for what is on
    Ref<Text> _txtTaikaiCountDown, _txtTaikaiStatus;
    Ref<Object> _objTaikaiStatusRoot, _objTaikaiStatusRootSpecial;     // grounds of the status

    Running _countDown;

    void OnCreated() override { hideMarks(); }
    void hideMarks();
    void OnClickTaikaiResult();
    void OnClickTaikaiPrev();

public:
    Routine checkTaikai();
};

class HomePravel : public Component {
    COMPONENT(HomePravel, Component)

    Ref<Object> _objPravel, _objPravelStatusRoot;
    Ref<Text> _txtPravelStatus;

    Running _countDown;

    void OnCreated() override;
    void OnClickPravel();

public:
    Routine CheckPravel();
};
