// The way that a match leads: what its row in MatchMode.cpp says, and where it depends on how the match went.
#include "client/boot/LocalSaveData.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Stage.h"
#include "client/match/setup/EpReward.h"
#include "client/match/setup/ResultInfo.h"
#include "client/modes/friends/FriendBattle.h"
#include "client/net/HxTime.h"
#include "client/common/events/EventCommon.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Cm.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Rd.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Rs.h"
#include "client/workdata/nodes/Rs2.h"

namespace MatchDataManager {

using namespace Qm::SceneNames;
using Qm::MasterData;
using Qm::WorkData::Work;
using enum CSDEF::MATCH::TYPE;
using enum Qm::SceneManager::Action;
using SpCat = CSDEF::SP_MATCH::CAT;

namespace {

bool isReplay() { return Current.replayId != 0; }
SpCat spMatchCat() { return MasterData::SpMatchGroup[MasterData::SpMatch[Current.matchId].SpMatchGroupId()].SpMatchCat(); }
bool isOnSpMatchScreen(SpCat cat) { return cat == SpCat::GUERRILLA || cat == SpCat::SKILL; }

// A boss may have shown up. Once the event's matches are over its result is told.
bool leadsToStadium(const auto& mode, const auto& end) {
    const auto phase = EventCommon::GetEventState(Qm::HxTime::GetNowJST(), mode.EventStartDt(), mode.EventMatchEndDt(), mode.EventEndDt(), mode.EventRewardEndDt());
    return phase == EventCommon::State::Event && !end.EncountBattles().Exists();
}

}    // namespace

SceneInfo GetNextSceneFromEndMatch() {
    SceneInfo next = ModeOf(Current.type).afterMatch;
    switch (Current.type) {
        case TUTORIAL: Qm::LocalSaveData::SaveTutorialProgress(Qm::LocalSaveData::PROGRESS::MATCH); break;
        case FRIEND:
            if (FBDataManager::IsFollowMatch) next.Name = kFBFollowMatch;
            else if (!startInfo.isHome) next.Name = kFBMatchResult;          // only the host learns something
            break;
        case ZIRIZUZ: if (isReplay()) next.Action = Follow; break;
        case TOURNAMENT2: if (isReplay()) next = {kTM2Top, Follow}; break;
        default: break;
    }
    return next;
}

SceneInfo GetNextSceneFromRetired() {
    SceneInfo next{ModeOf(Current.type).afterRetired, Follow};
    switch (Current.type) {
        case SPECIAL_MATCH: {
            const auto cat = spMatchCat();
            next.Name = isOnSpMatchScreen(cat) ? kSPMatch : cat == SpCat::PRESENT ? kMatchMenu : kHome;
            break;
        }
        case TUTORIAL: Qm::LocalSaveData::SaveTutorialProgress(Qm::LocalSaveData::PROGRESS::MATCH); break;
        case FRIEND: if (FBDataManager::IsFollowMatch) next.Name = kFBFollowMatch; break;
        case ZIRIZUZ: if (isReplay()) next.Name = kRDMatchResult; break;
        default: break;
    }
    return next;
}

SceneInfo GetNextSceneFromMatchGetExp() {
    EPRewardLottery::SwitchData = {Current.type, Current.type == SPECIAL_MATCH ? spMatchCat() : SpCat::NONE};
    const MatchMode& mode = ModeOf(Current.type);
    if (Current.type == ZIRIZUZ) {
        const auto chance = [](const Qm::WorkData::WorkData& work) { return work.Mode().Rd().EventUser().GgChance(); };
        if (chance(reported.after) && chance(reported.after) != chance(reported.before)) return {kRDGoGoChance, Follow};
    }
    if (!mode.hasEpReward || Current.type == PLAY22 || GetResultEPReward().Exists()) return mode.afterGetExp;
    return Current.type == RIVAL_MATCH ? SceneInfo{kRivalMatchTop, Follow} : GetNextSceneFromEPReward();
}

SceneInfo GetNextSceneFromEPReward() {
    const auto type = EPRewardLottery::SwitchData.matchType;
    const auto result = reported.after.Result().Mode();
    SceneInfo next{ModeOf(type).afterEpReward, Follow};
    if (type == CHAMP_ROAD) {
        const auto end = result.Cm().EndMatch();
        if (end.ClearRewardPopup().Exists() || end.CompleteRewardPopup().Exists() || end.FirstClearChallenges().Exists()) next.Name = kCRAfterSeason;
        else if (Current.result == CSDEF::MATCH::RESULT::LOSE) next.Name = kCRGameOver;
    } else if (type == SPECIAL_MATCH && isOnSpMatchScreen(EPRewardLottery::SwitchData.spMatchCat)) {
        next.Name = kSPMatch;
    } else if (type == RISING_STADIUM && leadsToStadium(Work::Mode().Rs(), result.Rs().EndMatch())) {
        next.Name = kRisingStadiumTop;
    } else if (type == RISING_STADIUM2 && leadsToStadium(Work::Mode().Rs2(), result.Rs2().EndMatch())) {
        next.Name = kRisingStadium2Top;
    }
    return next;
}

std::string GetBackSceneFromFormation(CSDEF::MATCH::TYPE type) {
    return type == FRIEND && FBDataManager::IsFollowMatch ? kMatchBefore : ModeOf(type).beforeFormation;
}

std::string GetTimeOutSceneName() { return Current.type == FRIEND ? kFBHome : ""; }

}    // namespace MatchDataManager
