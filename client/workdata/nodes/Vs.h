// VS Mode: a ladder of ranks with levels.
#pragma once

#include "client/workdata/WorkNode.h"

namespace Qm::WorkData {

namespace Common { struct OtherUserWork; struct StrKeyAndValueWork; }
namespace Result::Common { struct ExpRewardWork; struct RewardPopupWork; struct StoreCoinRewardWork;
    struct TFormationExpRewardWork; }

namespace Mode::Vs {

// Mode > Vs > User
struct UserWork : WorkNode {
    KEY(uint32, BestVsStadiumRank)
    KEY(uint32, BestVsStadiumLevel)
    KEY(uint32, VsStadiumRank)
    KEY(uint32, VsStadiumLv)    // within the rank, from 1 on
    KEY(uint32, Ap)
    KEY(uint32, Scarf)
    KEY(bool, IsLvUp)
    KEY(uint32, VsChallengeNo)
    KEY(date, LastProcDt)
    KEY(int32, VsChallengeId)
    KEY(uint32, VsChallengeAp)
};

// Mode > Vs > LastResult
struct LastResultWork : WorkNode {
    KEY(uint32, VsStadiumRank)
    KEY(uint32, VsStadiumLv)
    KEY(bool, IsEntry)
};

// Mode > Vs
struct VsWork : WorkNode {
    KEY(uint32, PollingIntervalSec)
    KEY(uint32, ScarfApBonusRate)    // percent, of which only whole hundreds count
    KEY(uint32, MaxConsumeScarf)
    KEY(date, MatchEntryEndDt)
    KEY(date, NextTermStartDt)
    CHILD(UserWork, User)
    CHILD(LastResultWork, LastResult)
};

}    // namespace Mode::Vs

namespace Result::Mode::Vs::EndMatch {

// Result > Mode > Vs > EndMatch > ApResult
struct ApResultWork : WorkNode {
    KEY(uint32, BeforeAp)
    KEY(uint32, ConsumeBp)
    CHILDREN(Qm::WorkData::Common::StrKeyAndValueWork, Aps)
};

// Result > Mode > Vs > EndMatch > BonusChallenge
struct BonusChallengeWork : WorkNode {
    KEY(uint32, SelfChallengeId)
    KEY(bool, SelfChallengeFlag)
    KEY(uint32, SelfChallengeAp)
    KEY(uint32, SelfChallengeScarfNum)
    KEY(uint32, RivalChallengeId)
    KEY(bool, RivalChallengeFlag)
    KEY(uint32, RivalChallengeAp)
    KEY(uint32, RivalChallengeScarfNum)
};

}    // namespace Result::Mode::Vs::EndMatch

namespace Result::Mode::Vs::Polling {

// Result > Mode > Vs > Polling
struct PollingWork : WorkNode {
    KEY(uint64, RivalUserId)
    KEY(text, MatchRoomId)
    KEY(bool, IsMatchingFailed)
};

}    // namespace Result::Mode::Vs::Polling

namespace Result::Mode::Vs::EnterMatch {

// Result > Mode > Vs > EnterMatch
struct EnterMatchWork : WorkNode {
    KEY(date, NextEntryAvailableDt)    // the entry was not taken, and can be sent again from then on
};

}    // namespace Result::Mode::Vs::EnterMatch

namespace Result::Mode::Vs {

// Result > Mode > Vs > EndMatch
struct EndMatchWork : WorkNode {
    CHILDREN(Qm::WorkData::Common::OtherUserWork, SupportSuggests)
    CHILD(Result::Common::ExpRewardWork, ExpReward)
    CHILD(Result::Common::StoreCoinRewardWork, StoreCoinReward)
    CHILD(EndMatch::ApResultWork, ApResult)
    CHILD(EndMatch::BonusChallengeWork, BonusChallenge)
    CHILDREN(Result::Common::RewardPopupWork, RewardPopups)
    CHILD(Result::Common::TFormationExpRewardWork, TFormationExpReward)
};

// Result > Mode > Vs
struct VsWork : WorkNode {
    CHILD(EndMatchWork, EndMatch)
    CHILD(Polling::PollingWork, Polling)
    CHILD(EnterMatch::EnterMatchWork, EnterMatch)
};

}    // namespace Result::Mode::Vs

}    // namespace Qm::WorkData
