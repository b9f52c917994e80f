/*
 * Runs one countdown at a time on the label: the old one is stopped before another starts, so two
 * never write to it.
 */
#include "client/common/labels/RestTime.h"

#include "client/framework/text/TextResources.h"
#include "engine/ui/Text.h"

STORED(RestTime, text)

void RestTime::StartTimer() {
    _display.Stop();
    _display = Start(_drxCom.showLimitTime(text->Get<Text>(), _dateEnd, Qm::TextResources::GetText("TXT_MT__00010")));
}

void RestTime::ChangeDateEnd(DateTime dateEnd, bool isRestart) {
    _display.Stop();
    _dateEnd = dateEnd;
    if (isRestart) StartTimer();
}
