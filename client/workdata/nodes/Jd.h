// Jewel Duel.
#pragma once

#include "client/workdata/WorkNode.h"
#include "client/workdata/enums/Jd.h"

namespace Qm::WorkData {

namespace Common { struct OtherUserWork; struct RewardWork; struct StrKeyAndValueWork; struct UboolValueWork; }
namespace Result::Common { struct ExpRewardWork; struct RewardPopupWork; struct TFormationExpRewardWork; }

namespace Common::Jd {

// Mode > Jd > User
struct EventUserCommonWork : WorkNode {
    // The same node serves the player (JdWork's User) and each rival (EventRivalUserWork's
    // Common), so a field added here turns up on both sides.
    KEY(bool, Entered)
    KEY(uint32, Pt)
    CHILDREN(UboolValueWork, HasJewels)
    KEY(uint32, Rank)
    KEY(uint32, JewelCompleteCnt)
};

// Mode > Jd > RivalUsers[id]
struct EventRivalUserWork : WorkNode {
    // Used for the event's RivalUsers and again for the ranking answer, so a change here reaches
    // both trees.
    KEY(uint32, Index)
    CHILD(EventUserCommonWork, Common)
    KEY(int32, BasePt)
    KEY_ENUM(CSDEF::JD::JEWEL_CAT, JewelCat)
    KEY(int32, JewelIndex)    // from 0 on
    KEY(int32, Strength)
    CHILD(OtherUserWork, User)
    KEY(bool, IsDivHidden)
    KEY(bool, IsTreasure)
};

}    // namespace Common::Jd

namespace Mode::Jd {

// Mode > Jd
struct JdWork : WorkNode {
    // EventMatchEndDT ends in a capital DT, unlike its neighbours, and must be spelled so. The
    // ProbCol columns start at 1, so column 1 is element 0 of a zero-based array. Test
    // ConsumeMoney for -1 before using it as a price.
    KEY(uint32, JdId)
    KEY(date, EventStartDt)
    KEY(date, EventMatchEndDT)
    KEY(date, EventEndDt)
    KEY(date, EventRewardEndDt)
    KEY(date, EventDailyRewardStartDt)
    KEY(int32, ConsumeGp)
    KEY(int32, ConsumeMoney)    // -1: nothing
    KEY(uint32, RankingRewardGroupId)
    KEY(uint32, TotalPtRewardGroupId)
    KEY(uint32, JewelCompleteRewardGroupId)
    CHILD(Common::Jd::EventUserCommonWork, User)
    CHILDREN(Common::Jd::EventRivalUserWork, RivalUsers)
    KEY(bool, IsRankingRewardSent)
    KEY(int32, JewelCompleteRewardProbCol)    // from 1 on
    CHILDREN(Common::StrKeyAndValueWork, DailyRewards)    // the first one counts
    KEY(int32, DailyProgressCount)
    KEY(int32, DailyClearValue)    // 0 counts as 1
    KEY(int32, HighlightJewelCompleteNum)
    KEY(int32, HighlightJewelCompleteRewardProbCol)    // from 1 on
    KEY(int32, TreasureRewardGroupId)
    KEY(int32, TreasureRewardProbCol)    // from 1 on
};

}    // namespace Mode::Jd

namespace Result::Mode::Jd::Jd {

// Result > Mode > Jd > GetEventData
struct GetEventDataWork : WorkNode {
    // The type is qualified from Qm down because a plain Common, looked up from inside Result,
    // would stop at Result::Common, where RewardWork isn't declared.
    KEY(uint32, Rank)
    CHILDREN(Qm::WorkData::Common::RewardWork, Rewards)
};

// Result > Mode > Jd > GetRanking
struct GetRankingWork : WorkNode {
    CHILDREN(Qm::WorkData::Common::Jd::EventRivalUserWork, TopRankingUsers)
    CHILD(Qm::WorkData::Common::Jd::EventRivalUserWork, UpBorderRankUser)
    CHILD(Qm::WorkData::Common::Jd::EventRivalUserWork, DownBorderRankUser)
};

}    // namespace Result::Mode::Jd::Jd

namespace Result::Mode::Jd::Jd::EndMatch {

// Result > Mode > Jd > EndMatch > JewelReward > JewelCompleteReward
struct JewelCompleteRewardWork : WorkNode {
    // Pt is signed here but unsigned in EventUserCommonWork. Comparing the two directly turns a
    // negative value into a huge one.
    KEY(int32, Pt)
    KEY(uint32, RewardProbId)
    CHILD(Qm::WorkData::Common::RewardWork, Reward)
};

// Result > Mode > Jd > EndMatch > JewelReward > TreasureReward
struct TreasureRewardWork : WorkNode {
    // Holds just the reward: unlike JewelCompleteRewardWork, there is no Pt or RewardProbId to
    // read.
    CHILD(Qm::WorkData::Common::RewardWork, Reward)
};

// Result > Mode > Jd > EndMatch > JewelReward
struct JewelRewardWork : WorkNode {
    // JewelIndex 0 is a real jewel, so it can't stand for "none". BeforeHasJewels has the same
    // element type as the user's HasJewels.
    KEY_ENUM(CSDEF::JD::JEWEL_CAT, JewelCat)
    KEY(int32, JewelIndex)    // from 0 on
    KEY(bool, IsDuplicate)
    CHILDREN(Qm::WorkData::Common::UboolValueWork, BeforeHasJewels)
    CHILD(JewelCompleteRewardWork, JewelCompleteReward)
    CHILD(TreasureRewardWork, TreasureReward)
};

}    // namespace Result::Mode::Jd::Jd::EndMatch

namespace Result::Mode::Jd::Jd {

// Result > Mode > Jd > EndMatch
struct EndMatchWork : WorkNode {
    // The nested EndMatch namespace has to come first, since JewelRewardWork must be declared
    // before it is named here.
    CHILD(Result::Common::ExpRewardWork, ExpReward)
    CHILDREN(Qm::WorkData::Common::StrKeyAndValueWork, PtRewards)
    CHILDREN(Result::Common::RewardPopupWork, TotalPtRewardPopups)
    CHILDREN(Result::Common::RewardPopupWork, DailyRewardPopups)
    CHILD(EndMatch::JewelRewardWork, JewelReward)
    CHILD(Result::Common::TFormationExpRewardWork, TFormationExpReward)
};

}    // namespace Result::Mode::Jd::Jd

namespace Result::Mode::Jd {

// Result > Mode > Jd
struct JdWork : WorkNode {
    // Jd:: means the inner Result::Mode::Jd::Jd here, as the lookup finds it before any outer Jd.
    // This JdWork is a separate type from Mode::Jd::JdWork, which holds the event itself.
    CHILD(Jd::GetEventDataWork, GetEventData)
    CHILD(Jd::GetRankingWork, GetRanking)
    CHILD(Jd::EndMatchWork, EndMatch)
};

}    // namespace Result::Mode::Jd

}    // namespace Qm::WorkData
