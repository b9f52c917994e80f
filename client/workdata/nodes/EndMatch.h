// What is common to the end of all matches. The rest is in the EndMatch node of the mode.
#pragma once

#include "client/workdata/nodes/Reward.h"

namespace Qm::WorkData {

namespace Common { struct RewardWork; struct UintValueWork; }
namespace Result::Common { struct CommonDialogWork; struct CommonRewardPopupWork; }

namespace Result::EndMatch::Rtg {

// Result > EndMatch > Rtg
struct RtgWork : WorkNode {
    CHILD(Result::Common::CommonRewardPopupWork, WinPtRewardPopup)
    CHILD(Result::Common::CommonRewardPopupWork, VictoryRewardPopup)
    CHILD(Result::Common::CommonDialogWork, StageUnlockPopup)
};

}    // namespace Result::EndMatch::Rtg

namespace Result::EndMatch::Common {

// Result > EndMatch > Common > EpReward
struct EpRewardWork : WorkNode {
    CHILDREN(Qm::WorkData::Common::RewardWork, Rewards)
    KEY(uint32, Ep)
    KEY(uint32, EpRewardId)
};

// Result > EndMatch > Common > ExpReward > UserCardIds[id]
struct UserCardIdWork : WorkNode {
    KEY(uint32, Id)
};

// Result > EndMatch > Common > ExpReward
struct ExpRewardWork : WorkNode {
    CHILDREN(UserCardIdWork, UserCardIds)
};

// Result > EndMatch > Common
struct CommonWork : WorkNode {
    CHILD(EpRewardWork, EpReward)
    CHILD(ExpRewardWork, ExpReward)
};

struct StoreCoinRewardWork : Result::Common::StoreCoinRewardWork {};

}    // namespace Result::EndMatch::Common

namespace Result::EndMatch {

// Result > EndMatch
struct EndMatchWork : WorkNode {
    CHILDREN(Qm::WorkData::Common::UintValueWork, CampaignIds)    // that applied to the rewards
    KEY(bool, IsEmptyResultError)
    CHILD(Common::CommonWork, Common)
    CHILD(Rtg::RtgWork, Rtg)
};

}    // namespace Result::EndMatch

}    // namespace Qm::WorkData
