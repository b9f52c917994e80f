#include "client/modes/road/ChampRoad.h"

#include "client/storage/LocalSaveData.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Stage.h"
#include "client/match/setup/EpReward.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Cm.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"

using namespace Qm;

std::uint32_t CRDataManager::GetConsumeGp(std::uint32_t stageId) {
    const auto road = WorkData::Work::Mode().Cm();
    const std::uint32_t gp = MasterData::CmStage[stageId].ConsumeGp();
    for (const auto each : road.ActiveCampaignStages())
        if (!each.StageId() || each.StageId() == stageId) return MatchDataManager::DiscountedGp(gp, road.Campaigns());
    return gp;
}

void CRDataManager::Play(std::uint32_t section, std::uint32_t npcId) {
    SelectSec = section;
    SelectNpcId = npcId;
    LocalSaveData::SaveCRSelectSecParam(int(section));
    MatchDataManager::SetMatchType({.type = CSDEF::MATCH::TYPE::CHAMP_ROAD, .matchId = SelectStageId});
    SceneManager::Instance()->RequestScene(SceneManager::Action::Ahead, SceneNames::kMatchBefore);
}
