/*
 * Prepares a match by its type and id, then leads to the next screen. The first road takes its own
 * way through Play; the other types meet in SetMatchType.
 */
#include "client/modes/ChooseMatch.h"

#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/modes/road/ChampRoad.h"
#include "client/modes/tm2/Tournament.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Cm.h"
#include "client/workdata/nodes/Roots.h"

void MatchDataManager::ChooseMatch(CSDEF::MATCH::TYPE type, std::uint32_t id) {
    using enum CSDEF::MATCH::TYPE;
    using namespace Qm;
    if (type == CHAMP_ROAD) {
        CRDataManager::SelectStageId = id;
        std::pair<std::uint32_t, std::uint32_t> next;
        // Stops at the first unfinished section: if 1 and 2 are finished, 3 is played. If all are,
        // the last one stays in next.
        for (const auto section : WorkData::Work::Mode().Cm().Stages()[id].Secs()) {
            next = {section.SecNo(), section.NpcId()};
            if (!section.IsFinished()) break;
        }
        return CRDataManager::Play(next.first, next.second);
    }
    if (type == TOURNAMENT2) tm2::DataManager::Id = id;
    // A tournament's id has gone to tm2::DataManager::Id instead, so matchId stays 0.
    SetMatchType({.type = type, .matchId = type == TOURNAMENT2 ? 0 : id, .consumeBp = type == VS_MODE ? 1u : 0u});
    SceneManager::Instance()->RequestScene(SceneManager::Action::Ahead, type == TUTORIAL ? SceneNames::kMatchInGame : SceneNames::kMatchBefore);
}
