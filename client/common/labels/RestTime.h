// A label with the time that is left.
#pragma once

#include "client/Client.h"
#include "client/common/DrxCommon.h"

class RestTime : public Component {
    COMPONENT(RestTime, Component)

    Ref<Object> text;
    DateTime _dateEnd;
    DrxCommon _drxCom;
    Running _display;

public:
    DateTime GetDateEnd() const { return _dateEnd; }
    void SetDateEnd(DateTime dateEnd) { _dateEnd = dateEnd; }      // from the next start on
    void StartTimer();
    void ChangeDateEnd(DateTime dateEnd, bool isRestart);          // without a restart the last text stays
};
