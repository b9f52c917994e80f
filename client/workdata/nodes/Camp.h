// Camp.
#pragma once

#include "client/workdata/WorkNode.h"
#include "client/workdata/enums/Camp.h"

namespace Qm::WorkData {

namespace Common { struct DispStringWork; }
namespace Result::Common { struct ExpRewardWork; struct StoreCoinRewardWork; struct TFormationExpRewardWork; }

namespace Mode::Camp {

// Mode > Camp > Matchs[id]
struct MatchWork : WorkNode {
    KEY(uint32, MatchId)
    KEY(uint32, ConsumeGp)
    KEY(uint32, NpcId)
    CHILD(Common::DispStringWork, MissionString)
};

// Mode > Camp > User
struct EventUserWork : WorkNode {
    KEY(bool, Entered)
    KEY_ENUM(CSDEF::CAMP::BONUS_CAT, BonusMode)
};

// Mode > Camp
struct CampWork : WorkNode {
    KEY(uint32, CampId)
    KEY(date, EventStartDt)
    KEY(date, EventEndDt)
    KEY(date, EventRewardEndDt)
    CHILDREN(MatchWork, Matchs)    // the easy, the normal and the hard one, whatever their keys
    CHILD(EventUserWork, User)
};

}    // namespace Mode::Camp

namespace Result::Mode::Camp::Camp {

// Result > Mode > Camp > EndMatch
struct EndMatchWork : WorkNode {
    KEY(bool, NextBonusCat)
    CHILD(Result::Common::ExpRewardWork, ExpReward)
    CHILD(Result::Common::StoreCoinRewardWork, StoreCoinReward)
    CHILD(Result::Common::TFormationExpRewardWork, TFormationExpReward)
};

}    // namespace Result::Mode::Camp::Camp

namespace Result::Mode::Camp {

// Result > Mode > Camp
struct CampWork : WorkNode {
    CHILD(Camp::EndMatchWork, EndMatch)
};

}    // namespace Result::Mode::Camp

}    // namespace Qm::WorkData
