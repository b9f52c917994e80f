#include "client/common/DrxCommon.h"

#include "client/boot/LocalSaveData.h"
#include "client/net/HxTime.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Home.h"
#include "client/workdata/nodes/Roots.h"

namespace DrxCommon {

bool IsDispFest() {
    constexpr std::uint32_t BEGGINER_EXPLAIN_ID = 1;
    if (!Qm::LocalSaveData::LoadFirstExplainFlag(BEGGINER_EXPLAIN_ID)) return false;
    const DateTime now = Qm::HxTime::GetNowJST();
    for (auto day : Qm::WorkData::Work::Mode().Home().HomeSchedule())
        if (day.ProcCat() == CSDEF::HOME::PROC_CAT::FEST && day.StartDt() <= now && now <= day.EndDt()) return true;
    return false;
}

}    // namespace DrxCommon
