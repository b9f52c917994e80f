// On the way into a match.
#include "client/common/DrxCommon.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Stage.h"
#include "client/match/setup/MatchMode.h"
#include "client/modes/sp_match/SpecialMatches.h"
#include "client/net/HxTime.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/SpMatch.h"

namespace MatchDataManager {

using Qm::MasterData;
using Qm::SceneManager;

namespace {

// Special matches have their times. Who comes too late is led back.
bool isOpen() {
    const auto mode = Qm::WorkData::Work::Mode().SpMatch();
    const auto now = Qm::HxTime::GetNowJST();
    const auto groupId = MasterData::SpMatch[Current.matchId].SpMatchGroupId();
    if (mode.SkillAndGuerrillaMatchGroups().ContainsKey(groupId)) {
        const auto schedules = mode.SkillAndGuerrillaMatchGroups()[groupId].Schedules();
        if (std::ranges::none_of(schedules, [&](const auto& each) { return each.StartDt() <= now && now < each.EndDt(); })) {
            SPMatchBaseObj::_viewPageNumber = 0;
            return false;
        }
    }
    if (MasterData::SpMatchGroup[groupId].SpMatchCat() != CSDEF::SP_MATCH::CAT::PRESENT) return true;
    const auto present = mode.PresentMatches()[Current.matchId];
    return present.Exists() && !present.Completed() && DrxCommon::IsWithinSchedule(present.Schedules());
}

}    // namespace

Answer<bool> StartMatch(std::uint32_t deckId, CSDEF::UNIFORM::SIDE uniformSide) {
    const auto start = ModeOf(Current.type).start;
    if (!start) {
        Log("match cannot start");
        co_return false;
    }
    if (Current.type == CSDEF::MATCH::TYPE::SPECIAL_MATCH && !isOpen()) {
        SceneManager::Instance()->RequestScene(SceneManager::Action::Back);
        co_return false;
    }
    const auto reply = co_await start(deckId, uniformSide);
    if (reply.HasError) co_return false;
    SetMatchInGameWork();
    SceneManager::Instance()->RequestScene(SceneManager::Action::Ahead, Qm::SceneNames::kMatchInGame);
    co_return true;
}

}    // namespace MatchDataManager
