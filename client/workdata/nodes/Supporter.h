// Who supports whom.
#pragma once

#include "client/workdata/WorkNode.h"

namespace Qm::WorkData {

namespace Common { struct OtherUserWork; struct UlongValueWork; }

namespace Mode::Supporter {

// Mode > Supporter
struct SupporterWork : WorkNode {
    KEY(uint32, MaxSupporterNum)
    KEY(uint32, SupporterLoginBonusNorma)
    KEY(uint32, CurrentSupporterLoginBonus)
    CHILDREN(Common::UlongValueWork, SupportUserIds)
    CHILDREN(Common::UlongValueWork, SupporterUserIds)
    CHILDREN(Common::OtherUserWork, Users)    // by user id; what they say of the relation holds over the lists
};

}    // namespace Mode::Supporter

}    // namespace Qm::WorkData
