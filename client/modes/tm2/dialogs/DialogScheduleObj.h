// All days of the cup with their periods, beginning with the day that is shown.
#pragma once

#include "client/modes/tm2/dialogs/Dialogs.h"

namespace engine { class CanvasGroup; class ScrollView; class Text; }

namespace tm2 {

class DialogScheduleElementPeriodObj : public Component {
    COMPONENT(DialogScheduleElementPeriodObj, Component)

    Ref<Text> _TxtPeriod, _TxtDate, _TxtState;
    Ref<Object> _ObjLight, _ObjMask;               // it's in play, it's over

public:
    void SetUp(std::uint32_t number, const SchedulePeriod& period);
};

class DialogScheduleObj : public DialogBaseObj {
    COMPONENT(DialogScheduleObj, DialogBaseObj)

    Ref<ScrollView> _list;
    Ref<CanvasGroup> _CanvasGroup;                 // of the list: unseen until it's in its place
    Ref<Object> _ObjTitle;                         // of a day; its text is below it
    Ref<DialogScheduleElementPeriodObj> _ObjPeriod;
    Ref<Object> _first;

    Routine Setup() override;
    Routine Fill() override;
};

}    // namespace tm2
