#include "client/store/premium/PBStoreCommon.h"

#include "client/storage/LocalSaveData.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Store.h"

void PBStoreCommon::SetPBStoreDispDateTime(DateTime dispDt) { Qm::LocalSaveData::SaveDispPBStoreItem(dispDt); }

bool PBStoreCommon::IsUnderCampaign(DateTime checkDt) {
    const DateTime seen = Qm::LocalSaveData::LoadDispPBStoreItem();
    for (auto campaign : Qm::WorkData::Work::Mode().PbStore().CampaignDts())
        if (seen <= campaign.StartDt() && campaign.StartDt() <= checkDt && checkDt < campaign.EndDt()) return true;
    return false;
}
