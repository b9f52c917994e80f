// Reward
#pragma once

#include "client/workdata/WorkNode.h"

namespace Qm::WorkData {

namespace Common { struct CardWork; struct DispStringWork; struct RewardWork; struct StrKeyAndValueWork;
    struct UintValueWork; struct UserCardIdWork; }

namespace Result::Common {

// Result > Mode > Legion > Chat > ErrorMessageDialog
struct MessageDialogWork : WorkNode {
    KEY(uint32, Index)
    CHILD(Qm::WorkData::Common::DispStringWork, Title)
    CHILD(Qm::WorkData::Common::DispStringWork, Message)
    CHILD(Qm::WorkData::Common::DispStringWork, Btn1Label)
    CHILD(Qm::WorkData::Common::DispStringWork, Btn2Label)
    CHILD(Qm::WorkData::Common::DispStringWork, Btn3Label)
};

// Result > EndMatch > Rtg > StageUnlockPopup
struct CommonDialogWork : WorkNode {
    KEY(uint32, Index)
    KEY(text, Title)
    KEY(text, Message)
    KEY(text, BtnLabel)
};

// Result > EndMatch > Rtg > WinPtRewardPopup
struct CommonRewardPopupWork : WorkNode {
    KEY(uint32, Index)
    KEY(text, Title)
    KEY(text, Message)
    CHILDREN(Qm::WorkData::Common::RewardWork, Rewards)
};

// Mode > Tm2 > Taikais[id] > LastDailyResult > Rewards[id]
struct RewardPopupWork : WorkNode {
    KEY(uint32, Index)
    CHILD(Qm::WorkData::Common::DispStringWork, Title)
    CHILD(Qm::WorkData::Common::DispStringWork, Message)
    CHILDREN(Qm::WorkData::Common::RewardWork, Rewards)
    CHILD(Qm::WorkData::Common::DispStringWork, BtnLabel)
};

// Result > Em > EndMatch > EpReward > EpRewardDetails[id]
struct EpRewardDetailWork : WorkNode {
    KEY(uint32, Index)
    CHILD(Qm::WorkData::Common::RewardWork, Reward)
    KEY(uint32, RewardProbId)
    CHILD(Qm::WorkData::Common::CardWork, Card)
    KEY(uint32, RewardBoxType)
};

// Result > Em > EndMatch > EpReward
struct EpRewardWork : WorkNode {
    CHILDREN(Qm::WorkData::Common::RewardWork, Rewards)
    KEY(uint32, Ep)
    KEY(uint32, EpRewardId)
    CHILDREN(EpRewardDetailWork, EpRewardDetails)
};

// Result > Em > EndMatch > ExpReward
struct ExpRewardWork : WorkNode {
    CHILDREN(Qm::WorkData::Common::UserCardIdWork, UserCardIds)
};

// Result > Mode > Rtg > EndMatch > TFormationExpReward
struct TFormationExpRewardWork : WorkNode {
    CHILDREN(Qm::WorkData::Common::UintValueWork, FormationIds)
};

// Result > Em > EndMatch > StoreCoinReward
struct StoreCoinRewardWork : WorkNode {
    KEY(uint32, StoreId)
    CHILDREN(Qm::WorkData::Common::StrKeyAndValueWork, StoreCoins)
    CHILDREN(Qm::WorkData::Common::StrKeyAndValueWork, Campaigns)
};

}    // namespace Result::Common

namespace Result::Common::GachaDisp {

// Result > User > OpenMail > GachaDisp > Balls[id]
struct BallWork : WorkNode {
    KEY(uint32, BallId)
    KEY(uint32, Prob)
};

// Result > User > OpenMail > GachaDisp > GachaResults[id]
struct GachaResultWork : WorkNode {
    KEY(uint32, Index)
    CHILD(Qm::WorkData::Common::RewardWork, Reward)
    KEY(uint64, UserCardId)
    CHILD(Qm::WorkData::Common::CardWork, Card)
    KEY(bool, IsNew)
    KEY(text, FrameName)
    KEY(bool, IsNewFormation)
};

}    // namespace Result::Common::GachaDisp

namespace Result::Common {

// Result > User > OpenMail > GachaDisp
struct GachaDispWork : WorkNode {
    KEY(uint32, GachaId)
    KEY(uint32, ShootBallId)
    KEY(uint32, TargetIndex)
    CHILDREN(GachaDisp::BallWork, Balls)
    CHILDREN(GachaDisp::GachaResultWork, GachaResults)
    CHILDREN(Qm::WorkData::Common::RewardWork, Rewards)
    KEY(uint32, RetryCnt)
    KEY(uint32, RetryRestCnt)
    KEY(bool, IsConfirmedRetryDlg)
    KEY(bool, IsExpiredToRetry)
    KEY(text, GachaPlaySceneTakesName)
    KEY(text, BillboardTex)
};

// Result > User > OpenMail > KozuchiResults[id]
struct KozuchiResultWork : WorkNode {
    KEY(uint32, Index)
    KEY(uint32, KozuchiId)
    CHILDREN(Qm::WorkData::Common::RewardWork, Rewards)
    KEY(uint32, TapNum)
};

// Result > User > OpenMail > ScratchCardResults[id]
struct ScratchCardResultWork : WorkNode {
    KEY(uint32, Index)
    KEY(uint32, ScratchCardId)
    CHILDREN(Qm::WorkData::Common::RewardWork, Rewards)
    KEY(uint32, Times)
};

}    // namespace Result::Common

}    // namespace Qm::WorkData
