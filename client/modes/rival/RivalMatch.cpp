#include "client/modes/rival/RivalMatch.h"

#include "client/net/HxTime.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/RivalMatch.h"
#include "client/workdata/nodes/Roots.h"

using Qm::WorkData::Work;

EventCommon::State RivalMatchDataManager::GetEventState() {
    const auto event = Work::Mode().RivalMatch();
    if (!event.Exists()) return EventCommon::State::None;
    return EventCommon::GetEventState(Qm::HxTime::GetNowJST(), event.EventStartDt(), event.EventMatchEndDt(), event.EventEndDt(),
                                      event.EventRewardEndDt());
}

bool RivalMatchDataManager::checkExistRival() { return Work::Mode().RivalMatch().Enemys().Exists(); }
