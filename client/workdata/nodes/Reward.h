// What many commands answer: pop-ups, rewards of a match, lottery draws.
#pragma once

#include "client/workdata/WorkNode.h"

namespace Qm::WorkData {

namespace Common { struct CardWork; struct DispStringWork; struct RewardWork; struct StrKeyAndValueWork;
    struct UintValueWork; struct UserCardIdWork; }

namespace Result::Common::GachaDisp {

struct BallWork : WorkNode {
    KEY(uint32, BallId)
    KEY(uint32, Prob)
};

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

// A dialog of the server's own making.
struct MessageDialogWork : WorkNode {
    KEY(uint32, Index)
    CHILD(Qm::WorkData::Common::DispStringWork, Title)
    CHILD(Qm::WorkData::Common::DispStringWork, Message)
    CHILD(Qm::WorkData::Common::DispStringWork, Btn1Label)
    CHILD(Qm::WorkData::Common::DispStringWork, Btn2Label)
    CHILD(Qm::WorkData::Common::DispStringWork, Btn3Label)
};

struct CommonDialogWork : WorkNode {
    KEY(uint32, Index)
    KEY(text, Title)
    KEY(text, Message)
    KEY(text, BtnLabel)
};

struct CommonRewardPopupWork : WorkNode {
    KEY(uint32, Index)
    KEY(text, Title)
    KEY(text, Message)
    CHILDREN(Qm::WorkData::Common::RewardWork, Rewards)
};

// A pop-up that tells of rewards.
struct RewardPopupWork : WorkNode {
    KEY(uint32, Index)
    CHILD(Qm::WorkData::Common::DispStringWork, Title)
    CHILD(Qm::WorkData::Common::DispStringWork, Message)
    CHILDREN(Qm::WorkData::Common::RewardWork, Rewards)
    CHILD(Qm::WorkData::Common::DispStringWork, BtnLabel)
};

// What a box gave.
struct EpRewardDetailWork : WorkNode {
    KEY(uint32, Index)
    CHILD(Qm::WorkData::Common::RewardWork, Reward)
    KEY(uint32, RewardProbId)
    CHILD(Qm::WorkData::Common::CardWork, Card)
    KEY(uint32, RewardBoxType)
};

// Event points of a match, and the boxes they opened.
struct EpRewardWork : WorkNode {
    CHILDREN(Qm::WorkData::Common::RewardWork, Rewards)
    KEY(uint32, Ep)
    KEY(uint32, EpRewardId)
    CHILDREN(EpRewardDetailWork, EpRewardDetails)    // one for each box
};

// Cards that learnt something in a match.
struct ExpRewardWork : WorkNode {
    CHILDREN(Qm::WorkData::Common::UserCardIdWork, UserCardIds)    // from 0 on
};

// Formations that learnt something in a match.
struct TFormationExpRewardWork : WorkNode {
    CHILDREN(Qm::WorkData::Common::UintValueWork, FormationIds)
};

// Store coins for a match, as lines of a bill.
struct StoreCoinRewardWork : WorkNode {
    KEY(uint32, StoreId)
    CHILDREN(Qm::WorkData::Common::StrKeyAndValueWork, StoreCoins)
    CHILDREN(Qm::WorkData::Common::StrKeyAndValueWork, Campaigns)
};

// A lottery draw as it is shown.
struct GachaDispWork : WorkNode {
    KEY(uint32, GachaId)
    KEY(uint32, ShootBallId)
    KEY(uint32, TargetIndex)    // the result to make much of, from 0 on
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

// A draw with the mallet.
struct KozuchiResultWork : WorkNode {
    KEY(uint32, Index)
    KEY(uint32, KozuchiId)
    CHILDREN(Qm::WorkData::Common::RewardWork, Rewards)
    KEY(uint32, TapNum)
};

// A scratch card.
struct ScratchCardResultWork : WorkNode {
    KEY(uint32, Index)
    KEY(uint32, ScratchCardId)
    CHILDREN(Qm::WorkData::Common::RewardWork, Rewards)
    KEY(uint32, Times)
};

}    // namespace Result::Common

}    // namespace Qm::WorkData
