// Rival Match.
#pragma once

#include "client/workdata/WorkNode.h"
#include "client/workdata/enums/Reward.h"

namespace Qm::WorkData {

namespace Result::Common { struct EpRewardWork; struct ExpRewardWork; struct RewardPopupWork;
    struct TFormationExpRewardWork; }

namespace Mode::RivalMatch {

// Mode > RivalMatch > RewardBoxs[id]
struct EventDefeatRewardWork : WorkNode {
    KEY_ENUM(CSDEF::REWARD::BOX, Index)
    KEY(uint32, RewardProbGroupId)
    KEY(uint32, RewardProbCol)    // from 1 on
};

// Mode > RivalMatch > Enemys[id] > Challenges[id]
struct ChallengeWork : WorkNode {
    KEY(uint32, Index)
    KEY(uint32, ChallengeId)
    KEY(uint32, Mode)
};

// Mode > RivalMatch > Enemys[id]
struct EnemyWork : WorkNode {
    KEY(uint32, EnemyId)
    KEY(uint32, StageId)
    CHILDREN(ChallengeWork, Challenges)    // from 1 on
};

// Mode > RivalMatch
struct RivalMatchWork : WorkNode {
    KEY(uint32, RmId)
    KEY(bool, IsEntered)
    KEY(date, EventStartDt)
    KEY(date, EventMatchEndDt)
    KEY(date, EventEndDt)
    KEY(date, EventRewardEndDt)
    KEY(uint32, Level)
    KEY(uint32, Point)
    KEY(uint32, ChallengeTodayType)
    KEY(uint32, DeckId)
    KEY(uint32, PointRewardGroupId)
    CHILDREN(EventDefeatRewardWork, RewardBoxs)
    CHILDREN(EnemyWork, Enemys)    // the first one counts
};

}    // namespace Mode::RivalMatch

namespace Result::Mode::RivalMatch {

// Result > Mode > RivalMatch > EndMatch > Challenges[id]
struct ChallengeWork : WorkNode {
    KEY(uint32, Index)
    KEY(uint32, ChallengeId)
    KEY(uint32, Mode)
    KEY(bool, IsClear)
};

// Result > Mode > RivalMatch > EndMatch
struct EndMatchWork : WorkNode {
    CHILD(Result::Common::EpRewardWork, EpReward)
    CHILD(Result::Common::ExpRewardWork, ExpReward)
    CHILDREN(Result::Common::RewardPopupWork, TotalPointRewardPopups)
    CHILD(Result::Common::TFormationExpRewardWork, TFormationExpReward)
    CHILDREN(ChallengeWork, Challenges)
};

// Result > Mode > RivalMatch
struct RivalMatchWork : WorkNode {
    CHILD(EndMatchWork, EndMatch)
};

}    // namespace Result::Mode::RivalMatch

}    // namespace Qm::WorkData
