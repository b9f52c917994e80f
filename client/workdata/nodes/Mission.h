// What collecting mission rewards answers.
#pragma once

#include "client/workdata/WorkNode.h"

namespace Qm::WorkData {

namespace Result::Mode::Mission::ReceiveReward {

// Result > Mode > Mission > ReceiveReward > Tm2
struct Tm2Work : WorkNode {
    KEY(bool, IsSendYell)
    KEY(bool, IsSendYellFaild)
};

}    // namespace Result::Mode::Mission::ReceiveReward

namespace Result::Mode::Mission {

// Result > Mode > Mission > ReceiveReward
struct ReceiveRewardWork : WorkNode {
    KEY(bool, IsExceeded)
    KEY(bool, IsMail)
    CHILD(ReceiveReward::Tm2Work, Tm2)
};

// Result > Mode > Mission > ReceiveRewardList[id]
struct ReceiveMissionWork : WorkNode {
    KEY(uint32, MissionId)
    KEY(uint32, RewardCat1)
    KEY(uint32, RewardCat2)
    KEY(uint32, RewardCat3)
    KEY(uint32, RewardNum)
};

// Result > Mode > Mission
struct MissionWork : WorkNode {
    CHILD(ReceiveRewardWork, ReceiveReward)
    CHILDREN(ReceiveMissionWork, ReceiveRewardList)
};

}    // namespace Result::Mode::Mission

}    // namespace Qm::WorkData
