// Journey the World.
#pragma once

#include "client/workdata/WorkNode.h"

namespace Qm::WorkData {

namespace Common { struct UboolValueWork; }
namespace Result::Common { struct EpRewardWork; struct ExpRewardWork; struct RewardPopupWork;
    struct TFormationExpRewardWork; }

namespace Mode::Jw::Jw {

// Mode > Jw > Worlds[id] > Stages[id]
struct StageWork : WorkNode {
    KEY(uint32, StageId)
    KEY(bool, IsClear)
    KEY(bool, IsChallengeCompClear)
    CHILDREN(Common::UboolValueWork, Challenges)    // by number, from 1 on
};

// Mode > Jw > Worlds[id]
struct WorldWork : WorkNode {
    KEY(uint32, WorldId)
    CHILDREN(StageWork, Stages)    // by stage id
};

}    // namespace Mode::Jw::Jw

namespace Mode::Jw {

// Mode > Jw
struct JwWork : WorkNode {
    KEY(uint32, JwId)
    KEY(date, EventStartDt)
    KEY(date, EventMatchEndDt)
    KEY(date, EventEndDt)
    KEY(date, EventRewardEndDt)
    KEY(bool, Entered)
    KEY(bool, IsDispInfo)
    KEY(uint32, CurrentWorldId)
    KEY(uint32, CurrentStageId)
    KEY(uint32, WorldId)
    KEY(uint32, StageId)
    KEY(uint32, LastWorldId)
    KEY(uint32, LastWorldStageId)
    KEY(uint32, ChallengeCnt)
    KEY(uint32, WinCnt)
    KEY(uint32, ChallengeRewardGroupId)    // 0: none
    KEY(uint32, WinRewardGroupId)    // 0: none
    CHILDREN(Jw::WorldWork, Worlds)    // by world id
};

}    // namespace Mode::Jw

namespace Result::Mode::Jw::Jw {

// Result > Mode > Jw > EndMatch
struct EndMatchWork : WorkNode {
    KEY(uint32, WorldId)
    KEY(uint32, StageId)
    CHILD(Result::Common::EpRewardWork, EpReward)
    CHILD(Result::Common::ExpRewardWork, ExpReward)
    CHILD(Result::Common::RewardPopupWork, FirstClearRewardPopup)
    CHILD(Result::Common::RewardPopupWork, CompleteRewardPopup)
    CHILDREN(Result::Common::RewardPopupWork, TotalChallengeRewardPopups)
    CHILDREN(Result::Common::RewardPopupWork, TotalMatchWinRewardPopups)
    CHILDREN(Qm::WorkData::Common::UboolValueWork, FirstClearChallenges)    // by number, from 1 on
    CHILD(Result::Common::TFormationExpRewardWork, TFormationExpReward)
};

}    // namespace Result::Mode::Jw::Jw

namespace Result::Mode::Jw {

// Result > Mode > Jw
struct JwWork : WorkNode {
    CHILD(Jw::EndMatchWork, EndMatch)
};

}    // namespace Result::Mode::Jw

}    // namespace Qm::WorkData
