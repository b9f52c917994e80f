// Durav Azor: road stages with challenges.
#pragma once

#include "client/workdata/WorkNode.h"

namespace Qm::WorkData {

namespace Common { struct CampaignWork; struct UboolValueWork; }
namespace Result::Common { struct EpRewardWork; struct ExpRewardWork; struct RewardPopupWork;
    struct TFormationExpRewardWork; }

namespace Mode::Cm {

// Mode > Cm > Stages[id] > Secs[id]
struct SecWork : WorkNode {
    KEY(uint32, SecNo)
    KEY(uint32, HomeScore)
    KEY(uint32, AwayScore)
    KEY(uint32, MatchResult)
    KEY(uint32, NpcId)
    KEY(bool, IsHome)
    KEY(bool, IsFinished)
    KEY(bool, IsComplete)
    CHILDREN(Common::UboolValueWork, Challenges)
};

// Mode > Cm > Stages[id] > Teams[id]
struct TeamWork : WorkNode {
    KEY(uint32, NpcId)
    KEY(bool, IsPlayer)
};

// Mode > Cm > Stages[id]
struct StageWork : WorkNode {
    KEY(uint32, StageId)
    KEY(bool, IsNew)
    KEY(bool, IsClear)
    KEY(bool, IsComplete)
    CHILDREN(SecWork, Secs)    // by SecNo
    CHILDREN(TeamWork, Teams)
    KEY(date, StartDt)
    KEY(date, EndDt)
};

// Mode > Cm > ActiveCampaignStages[id]
struct ActiveCampaignStageWork : WorkNode {
    KEY(uint32, StageId)    // 0: every stage
};

// Mode > Cm
struct CmWork : WorkNode {
    CHILDREN(StageWork, Stages)    // by stage id
    CHILDREN(Common::CampaignWork, Campaigns)
    CHILDREN(Common::CampaignWork, EventCampaigns)
    CHILDREN(ActiveCampaignStageWork, ActiveCampaignStages)
};

}    // namespace Mode::Cm

namespace Result::Mode::Cm::Cm {

// Result > Mode > Cm > EndMatch
struct EndMatchWork : WorkNode {
    KEY(uint32, StageId)
    KEY(uint32, Sec)
    CHILD(Result::Common::EpRewardWork, EpReward)
    CHILD(Result::Common::ExpRewardWork, ExpReward)
    CHILD(Result::Common::RewardPopupWork, CompleteRewardPopup)
    CHILD(Result::Common::RewardPopupWork, ClearRewardPopup)
    CHILDREN(Qm::WorkData::Common::UboolValueWork, FirstClearChallenges)
    CHILD(Result::Common::TFormationExpRewardWork, TFormationExpReward)
    KEY(bool, IsNextUnlock)
};

}    // namespace Result::Mode::Cm::Cm

namespace Result::Mode::Cm {

// Result > Mode > Cm
struct CmWork : WorkNode {
    CHILD(Cm::EndMatchWork, EndMatch)
};

}    // namespace Result::Mode::Cm

}    // namespace Qm::WorkData
