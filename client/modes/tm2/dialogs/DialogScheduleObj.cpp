/*
 * Builds a list of the cup's days with their periods and scrolls it to one of them. Setup spawns
 * the rows from two templates and leaves the list transparent; Fill waits for the layout, moves
 * the content and only then makes it visible. The title to scroll to is handed from one to the
 * other in _first.
 */
#include "client/modes/tm2/dialogs/DialogScheduleObj.h"

#include "client/common/DrxCommon.h"
#include "client/framework/text/TextResources.h"
#include "client/modes/tm2/Cup.h"
#include "client/net/HxTime.h"
#include "engine/text/Format.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"

using namespace Qm;
using TextResources::GetText;

namespace tm2 {

STORED(DialogScheduleObj, _list, _CanvasGroup, _ObjTitle, _ObjPeriod)
STORED(DialogScheduleElementPeriodObj, _TxtPeriod, _TxtDate, _TxtState, _ObjLight, _ObjMask)

// Its last minute is told, not the first one after it.
void DialogScheduleElementPeriodObj::SetUp(std::uint32_t number, const SchedulePeriod& period) {
    constexpr double MINUTE = 60;
    // A period that is neither running nor begun is still to come: it gets no state text, no light
    // and no mask.
    const bool isNow = DrxCommon::IsWithinPeriod(period.Start, period.End), isOver = !isNow && period.Start < HxTime::GetNowJST();
    _TxtPeriod->SetText(Format(GetText("TXT_TM__00245"), number));
    // An end at 18:00 is shown as 17:59, in local time.
    _TxtDate->SetText(FormatDate(HxTime::TransLocal(period.Start), "MM/dd HH:mm") + " - " + FormatDate(HxTime::TransLocal(period.End).AddSeconds(-MINUTE), "MM/dd HH:mm"));
    _TxtState->SetText(isNow ? GetText("TXT_TM__00244") : isOver ? GetText("TXT_TM__00074") : "");
    _ObjLight->SetActive(isNow);
    _ObjMask->SetActive(isOver);
}

Routine DialogScheduleObj::Setup() {
    const auto days = DataManager::GetSchedules();
    // After the cup it's the last day. If no day has this number, _first stays empty and Fill
    // leaves the list where it is.
    const auto shown = DataManager::GetState() == STATE::END ? std::uint32_t(days.size()) : DataManager::GetDispDay();
    for (std::uint32_t day = 1; day <= days.size(); ++day) {
        const auto title = Spawn(*_ObjTitle, _list->Content());
        title->GetBelow<Text>(Among::ALL).front()->SetText(Format(GetText("TXT_TM__00256"), day));
        title->SetActive(true);
        if (day == shown) _first = title;
        std::uint32_t number = 0;
        for (const auto& period : days[day - 1].Periods) {
            const auto row = Spawn(*_ObjPeriod->Owner(), _list->Content());
            row->Get<DialogScheduleElementPeriodObj>()->SetUp(++number, period);
            row->SetActive(true);
        }
    }
    _CanvasGroup->SetAlpha(0);
    co_return;
}

Routine DialogScheduleObj::Fill() {
    co_await EndOfFrame;                               // the rows have their places now
    const auto content = _list->Content();
    // The distance from the content's upper edge to the title's: an edge at 400, a title at 100
    // and 40 high give 400 - 100 - 20 = 280. If only 200 are hidden, it stops at 200. The inner
    // max keeps the upper bound from falling below 0, which std::clamp doesn't allow.
    if (_first) content->Place().SetAnchoredPosition({0, std::clamp(content->Place().Area().max.y - _first->Place().Position().y - _first->Place().Size().y / 2, 0.f, std::max(0.f, _list->Hidden().y))});
    _CanvasGroup->SetAlpha(1);
}

}    // namespace tm2
