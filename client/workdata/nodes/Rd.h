// Zirizuz: sets of three matches against one rival.
#pragma once

#include "client/workdata/WorkNode.h"
#include "client/workdata/enums/Match.h"
#include "client/workdata/enums/Rd.h"

namespace Qm::WorkData {

namespace Common { struct CardWork; struct OtherUserWork; struct RewardWork; struct StrKeyAndValueWork;
    struct UintValueWork; }
namespace Result::Common { struct ExpRewardWork; struct RewardPopupWork; struct TFormationExpRewardWork; }
namespace Result::StartMatch { struct MatchTeamWork; }

namespace Common::Rd {

// Mode > Rd > EventUser > Common
struct EventUserCommonWork : WorkNode {
    KEY(uint32, Pt)
    KEY(uint32, Rank)
    KEY(uint32, Sets)
    KEY(bool, Entered)
};

// Mode > Rd > EventUser > RdSet > Rival
struct EventRivalUserWork : WorkNode {
    KEY(uint32, Index)
    CHILD(EventUserCommonWork, Common)
    CHILD(OtherUserWork, User)
    CHILDREN(CardWork, MainCards)    // by CSDEF::RD::ORDER
};

// Mode > Rd > EventUser > RdSet
struct SetWork : WorkNode {
    KEY_ENUM(CSDEF::MATCH::RESULT, MatchResult0)
    KEY_ENUM(CSDEF::MATCH::RESULT, MatchResult1)
    KEY_ENUM(CSDEF::MATCH::RESULT, MatchResult2)
    KEY(bool, IsDetermination)
    KEY(uint32, DeterminationPtRate)
    KEY_ENUM(CSDEF::RD::LEVEL, EntryLevel)    // NONE: no set is being played
    CHILD(EventRivalUserWork, Rival)
    KEY(uint32, DrewMatch)    // which match is shown in 3D, from 0 on

    std::array<CSDEF::MATCH::RESULT, 3> GetMatchResults() const;
};

// Mode > Rd > EventUser
struct EventUserWork : WorkNode {
    CHILD(SetWork, RdSet)
    KEY(bool, IsRankingRewardSent)
    CHILD(EventUserCommonWork, Common)
    KEY(int32, TotalSetsRewardProbCol)
    CHILDREN(UintValueWork, DeckIds)    // by CSDEF::RD::ORDER
    KEY(uint32, RemainingChickenCount)
    KEY(uint32, SetsStreakNum)
    KEY(date, StartSetAvailableDt)
    KEY(uint32, EventItemNum)
    KEY(uint32, ExquisiteCnt)
    KEY(uint32, GgChance)    // 0: bronze, 1: silver, 2: gold
    KEY(uint32, GgRank)
    KEY(uint32, ExquisiteRemainingCnt)
    CHILD(Result::StartMatch::MatchTeamWork, RivalMatchTeam1)
    CHILD(Result::StartMatch::MatchTeamWork, RivalMatchTeam2)
    CHILD(Result::StartMatch::MatchTeamWork, RivalMatchTeam3)
    KEY(uint32, DeterminationPtRate)
};

}    // namespace Common::Rd

namespace Mode::Rd {

// Mode > Rd
struct RdWork : WorkNode {
    KEY(uint32, RdId)
    KEY(date, EventPreparationStartDt)
    KEY(date, EventStartDt)
    KEY(date, EventMatchEndDT)
    KEY(date, EventEndDt)
    KEY(date, EventRewardEndDt)
    CHILDREN(Common::UintValueWork, ConsumeGps)    // by level, from 0 on
    KEY(uint32, RankingRewardGroupId)
    KEY(uint32, TotalPtRewardGroupId)
    KEY(uint32, TotalSetsRewardProbGroupId)
    CHILDREN(Common::UintValueWork, SetsThresholds)    // a box falls at every multiple: copper, silver, gold
    CHILD(Common::Rd::EventUserWork, EventUser)
};

}    // namespace Mode::Rd

namespace Result::Mode::Rd::Rd::EndMatch {

// Result > Mode > Rd > EndMatch > SetsReward
struct SetsRewardWork : WorkNode {
    KEY(int32, RewardProbCol)
    KEY(uint32, RewardProbId)
    CHILD(Qm::WorkData::Common::RewardWork, Reward)
};

}    // namespace Result::Mode::Rd::Rd::EndMatch

namespace Result::Mode::Rd::Rd {

// Result > Mode > Rd > GetEventData
struct GetEventDataWork : WorkNode {
    KEY(uint32, Rank)
    CHILDREN(Qm::WorkData::Common::RewardWork, Rewards)
};

// Result > Mode > Rd > GetRanking
struct GetRankingWork : WorkNode {
    CHILDREN(Qm::WorkData::Common::Rd::EventRivalUserWork, TopRankingUsers)
    CHILD(Qm::WorkData::Common::Rd::EventRivalUserWork, UpBorderRankUser)
    CHILD(Qm::WorkData::Common::Rd::EventRivalUserWork, DownBorderRankUser)
};

// Result > Mode > Rd > EndMatch
struct EndMatchWork : WorkNode {
    KEY(bool, IsDeterminationAchieved)
    CHILD(Result::Common::ExpRewardWork, ExpReward)
    CHILDREN(Qm::WorkData::Common::StrKeyAndValueWork, PtRewards)
    CHILDREN(Qm::WorkData::Common::StrKeyAndValueWork, SetsPtRewards)
    CHILDREN(Result::Common::RewardPopupWork, TotalPtRewardPopups)
    CHILD(Qm::WorkData::Common::Rd::SetWork, RdSet)
    CHILD(EndMatch::SetsRewardWork, SetsReward)
    CHILD(Result::Common::TFormationExpRewardWork, TFormationExpReward)
    KEY(bool, IsNextSkip)
};

}    // namespace Result::Mode::Rd::Rd

namespace Result::Mode::Rd {

// Result > Mode > Rd
struct RdWork : WorkNode {
    CHILD(Rd::GetEventDataWork, GetEventData)
    CHILD(Rd::GetRankingWork, GetRanking)
    CHILD(Rd::EndMatchWork, EndMatch)
};

}    // namespace Result::Mode::Rd

}    // namespace Qm::WorkData
