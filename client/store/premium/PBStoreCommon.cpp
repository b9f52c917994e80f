/*
 * Saves the time of the last visit to the ball store on the device and compares campaign starts
 * with it, so a campaign stops counting as new once a later visit is saved. The question whether
 * to go to the store stands apart and uses none of that.
 */
#include "client/store/premium/PBStoreCommon.h"

#include "client/framework/dialog/DialogManager.h"
#include "client/framework/text/TextResources.h"
#include "client/sound/Sound.h"
#include "client/storage/LocalSaveData.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Store.h"

void PBStoreCommon::SetPBStoreDispDateTime(DateTime dispDt) { Qm::LocalSaveData::SaveDispPBStoreItem(dispDt); }

bool PBStoreCommon::IsUnderCampaign(DateTime checkDt) {
    // With a visit saved at 10:00, a campaign from 12:00 to 18:00 counts at 12:00 and at 17:59,
    // but not at 18:00, nor after a visit saved at 13:00.
    const DateTime seen = Qm::LocalSaveData::LoadDispPBStoreItem();
    for (auto campaign : Qm::WorkData::Work::Mode().PbStore().CampaignDts())
        if (seen <= campaign.StartDt() && campaign.StartDt() <= checkDt && checkDt < campaign.EndDt()) return true;
    return false;
}

Answer<bool> PBStoreCommon::AskToBuy() {
    using Qm::DialogManager, Qm::SoundManager, Qm::TextResources::GetText;
    constexpr int TO_STORE = 1;
    // Button 1 is the second label. The back key answers 0, so it counts as declining.
    co_return TO_STORE == co_await DialogManager::Instance()->Ask({.message = GetText("TXT_PD__00018"),
                                                                   .labels = {GetText("TXT_PD__00011"), GetText("TXT_PD__00019")},
                                                                   .title = GetText("TXT_PD__00017"),
                                                                   .backKey = 0,
                                                                   .size = DialogManager::SizeType::Small,
                                                                   .buttonSeLabels = {SoundManager::SE_CANCEL, SoundManager::SE_OK}});
}
