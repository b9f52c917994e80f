/*
 * Rewrites the tournament records stored on the device: one function resets them, the other loads
 * them, changes the flags of each tournament and saves them once at the end.
 */
#include "client/tools/debug/Tournaments.h"

#include "client/modes/tm2/Tournament.h"
#include "client/storage/LocalSaveData.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Tm2.h"

using Qm::LocalSaveData;

void ClearTmCache() {
    LocalSaveData::SaveDispPopupFinalistTmId(0);
    LocalSaveData::SaveDispPopupFinalistTmNo(0);
    LocalSaveData::SaveLastTmId(0);
    LocalSaveData::SaveLastTmNo(0);
    LocalSaveData::SaveTm2Data({});
}

void SetTmResult() {
    auto kept = LocalSaveData::LoadTm2Data();
    for (auto tournament : Qm::WorkData::Work::Mode().Tm2().Taikais()) {
        const std::uint32_t id = tournament.TmId(), no = tournament.TmNo();
        // GetSchedules takes no argument, so the tournament is chosen through Id before it is
        // called. Days count from 1: three schedules mark days 1, 2 and 3.
        tm2::DataManager::Id = id;
        for (std::uint32_t day = 1; day <= tm2::DataManager::GetSchedules().size(); ++day) {
            kept.IsEnterDayMatch[id][no][day] = true;
            kept.IsDispDayResult[id][no][day] = kept.IsDispDailyBonus[id][no][day] = kept.IsDispStage[id][no][day] = false;
        }
        kept.IsDispQ2ndDialog[id][no] = kept.IsDispChamp[id][no] = false;
    }
    LocalSaveData::SaveTm2Data(kept);
}
