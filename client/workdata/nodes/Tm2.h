// The tournament of several days.
#pragma once

#include "client/workdata/WorkNode.h"
#include "client/workdata/enums/Tm2.h"

namespace Qm::WorkData {

namespace Common { struct DatetimeRangeValueWork; struct OtherUserWork; struct UintValueWork; }
namespace Result::Common { struct ExpRewardWork; struct GachaDispWork; struct RewardPopupWork;
    struct StoreCoinRewardWork; struct TFormationExpRewardWork; }

namespace Mode::Tm2::LastDailyResult {

// Mode > Tm2 > Taikais[id] > LastDailyResult
struct LastDailyResultWork : WorkNode {
    KEY(uint32, Day)
    KEY_ENUM(CSDEF::TM2::STAGE, Stage)
    CHILDREN(Common::UintValueWork, EpHiScores)
    KEY(uint32, Rank)
    CHILDREN(Result::Common::RewardPopupWork, Rewards)
};

}    // namespace Mode::Tm2::LastDailyResult

namespace Mode::Tm2::FixedDailyResult {

// Mode > Tm2 > Taikais[id] > FixedDailyResults[id]
struct FixedDailyResultWork : WorkNode {
    KEY(uint32, Day)
    CHILDREN(Common::UintValueWork, EpHiScores)
    KEY(uint32, Rank)
};

}    // namespace Mode::Tm2::FixedDailyResult

namespace Mode::Tm2::InterimDailyResult {

// Mode > Tm2 > Taikais[id] > User > EpHiScores[id]
struct InterimDailyResultWork : WorkNode {
    KEY(uint32, Index)
    KEY(uint32, Day)
    KEY(uint32, Value)
};

}    // namespace Mode::Tm2::InterimDailyResult

namespace Mode::Tm2::User {

// Mode > Tm2 > Taikais[id] > User
struct UserWork : WorkNode {
    KEY(uint32, Rank)    // 0: none
    CHILDREN(InterimDailyResult::InterimDailyResultWork, EpHiScores)    // the best days, three at most
    CHILDREN(Common::UintValueWork, BestEpHiScores)
    KEY(bool, Entered)
    KEY(bool, IsFinalist)
    KEY(uint32, QualifiedFinalsDay)
    KEY(uint32, AdvancedFinalDay)    // 0: not in the final
    KEY_ENUM(CSDEF::TM2::STAGE, CurrentStage)
    KEY(uint32, ClubId)    // 0: not chosen yet
    KEY(uint32, ClubDivision)
    KEY(uint32, WinningStreak)
    KEY(uint32, TodayMatchCnt)
    KEY(uint32, ConsumeBp)
    KEY(bool, PushNotifictionOn)
    KEY_ENUM(CSDEF::TM2::GACHA_LEVEL, CurrentGachaLevel)
    KEY(bool, IsGachaExecuted)
    KEY(uint32, ItemNum)
    KEY(uint32, ItemTotalCnt)
};

}    // namespace Mode::Tm2::User

namespace Mode::Tm2::FinalistBorder {

// Mode > Tm2 > Taikais[id] > FinalistBorder
struct FinalistBorderWork : WorkNode {
    KEY(text, UserTeamName)
    KEY(uint32, EmblemId)
    KEY(uint32, EpHiScore)
};

}    // namespace Mode::Tm2::FinalistBorder

namespace Mode::Tm2::GachaInfo {

// Mode > Tm2 > Taikais[id] > GachaInfos[id]
struct GachaInfoWork : WorkNode {
    KEY_ENUM(CSDEF::TM2::GACHA_LEVEL, Level)
    KEY(text, Name)
    KEY(text, Desc)
    KEY(bool, IsFinal)
    KEY(uint32, FinalRankRangeBottom)
    KEY(uint32, FinalRankRangeUpper)
};

}    // namespace Mode::Tm2::GachaInfo

namespace Mode::Tm2::SpecialEffectiveInfo {

// Mode > Tm2 > Taikais[id] > SpecialEffectiveInfos[id]
struct SpecialEffectiveInfoWork : WorkNode {
    KEY(uint32, Day)
    CHILDREN(Common::UintValueWork, CardIds)
};

}    // namespace Mode::Tm2::SpecialEffectiveInfo

namespace Mode::Tm2::MatchGapBonusThreshold {

// Mode > Tm2 > Taikais[id] > MatchGapBonusThresholdList[id]
struct MatchGapBonusThresholdWork : WorkNode {
    KEY_ENUM(CSDEF::TM2::MATCH_POWER_GAP, MatchPowerGap)
    KEY(uint32, Value)    // percent
};

}    // namespace Mode::Tm2::MatchGapBonusThreshold

namespace Mode::Tm2::MatchDisableReason {

// Mode > Tm2 > Taikais[id] > MatchDisableReason
struct MatchDisableReasonWork : WorkNode {
    KEY(text, Title)
    KEY(text, Message)    // empty: matches are allowed
    KEY(text, SceneName)
    KEY(text, SceneParam)
};

}    // namespace Mode::Tm2::MatchDisableReason

namespace Mode::Tm2 {

// Mode > Tm2 > Taikais[id]
struct TaikaiWork : WorkNode {
    KEY(uint32, TmId)
    KEY(uint32, PollingIntervalSec)
    KEY(uint32, PollingIntervalSecForNewInfo)
    KEY(uint32, TmNo)    // the edition
    KEY(uint32, Day)    // from 1 on, 0: none
    KEY(uint32, Period)    // of the day, from 1 on
    KEY(date, PeriodStartDt)
    KEY(date, PeriodEndDt)
    KEY(uint32, PeriodMinutes)
    KEY_ENUM(CSDEF::TM2::STATE, TmState)
    CHILD(Common::DatetimeRangeValueWork, QualifiersSchedule)
    CHILD(Common::DatetimeRangeValueWork, FinalsSchedule)
    CHILD(Common::DatetimeRangeValueWork, AllSchedule)
    KEY(uint32, BestEpHiScoreRewardGroupId)
    CHILDREN(Common::UintValueWork, RankingRewardMedal)
    CHILD(LastDailyResult::LastDailyResultWork, LastDailyResult)
    CHILDREN(FixedDailyResult::FixedDailyResultWork, FixedDailyResults)    // by day
    CHILD(User::UserWork, User)
    CHILD(FinalistBorder::FinalistBorderWork, FinalistBorder)
    CHILDREN(GachaInfo::GachaInfoWork, GachaInfos)    // by level
    CHILDREN(SpecialEffectiveInfo::SpecialEffectiveInfoWork, SpecialEffectiveInfos)
    CHILDREN(MatchGapBonusThreshold::MatchGapBonusThresholdWork, MatchGapBonusThresholdList)    // by MATCH_POWER_GAP
    CHILDREN(Common::UintValueWork, MatchGapBonusCList)    // percent, for forwards, midfielders, defenders and others
    KEY(bool, IsPreOpen)
    KEY(uint32, DispIdMatchMenu)
    CHILD(MatchDisableReason::MatchDisableReasonWork, MatchDisableReason)
};

// Mode > Tm2
struct Tm2Work : WorkNode {
    KEY(bool, isReleased)
    KEY(bool, isDispFixedRankPageButton)
    CHILDREN(TaikaiWork, Taikais)    // by TmId
    KEY(uint32, UpdateBtnReloadSec)
    KEY(uint32, RankAndReplayListCacheSec)
    KEY(uint32, PollingIntervalSec)
    KEY(uint32, PollingIntervalSecForNewInfo)
    KEY(uint32, PollingTimeoutSec)    // 0: no limit
};

}    // namespace Mode::Tm2

namespace Result::Mode::Tm2::Polling {

// Result > Mode > Tm2 > Polling
struct PollingWork : WorkNode {
    KEY(uint32, RivalUserRank)
    KEY(uint64, RivalUserId)
    KEY(text, MatchRoomId)
    KEY(bool, IsMatchingFailed)
};

}    // namespace Result::Mode::Tm2::Polling

namespace Result::Mode::Tm2::GetNewInfo {

// Result > Mode > Tm2 > GetNewInfo
struct GetNewInfoWork : WorkNode {
    CHILDREN(Result::Common::RewardPopupWork, RewardPopups)
};

}    // namespace Result::Mode::Tm2::GetNewInfo

namespace Result::Mode::Tm2::EnterMatch {

// Result > Mode > Tm2 > EnterMatch
struct EnterMatchWork : WorkNode {
    KEY(date, NextEntryAvailableDt)    // the entry was not taken, and can be sent again from then on
};

}    // namespace Result::Mode::Tm2::EnterMatch

namespace Result::Mode::Tm2::DoGacha {

// Result > Mode > Tm2 > DoGacha
struct DoGachaWork : WorkNode {
    CHILD(Result::Common::GachaDispWork, GachaDisp)
};

}    // namespace Result::Mode::Tm2::DoGacha

namespace Result::Mode::Tm2::GetRanking {

// Result > Mode > Tm2 > GetRanking > RankingUsers[id]
struct RankingUserWork : WorkNode {
    KEY(uint32, Index)
    KEY(uint32, TmRank)
    KEY(uint32, TotalEpHiScore)
    CHILD(Qm::WorkData::Common::OtherUserWork, User)
    KEY(uint32, UserClubId)
};

// Result > Mode > Tm2 > GetRanking
struct GetRankingWork : WorkNode {
    CHILDREN(RankingUserWork, RankingUsers)
    KEY(uint32, MaxPageNo)
    KEY(uint32, CurrentPageNo)
    CHILD(RankingUserWork, BorderUser)
};

}    // namespace Result::Mode::Tm2::GetRanking

namespace Result::Mode::Tm2::GetReplaySummaryList {

// Result > Mode > Tm2 > GetReplaySummaryList > BestEpReplaySummaryList[id] > HomeUser
struct ReplayUserWork : WorkNode {
    KEY(uint32, TeamTotalParam)
    KEY(uint32, TmRank)
    KEY(uint32, TotalEp)
    CHILD(Qm::WorkData::Common::OtherUserWork, User)
};

// Result > Mode > Tm2 > GetReplaySummaryList > BestEpReplaySummaryList[id]
struct ReplaySummaryWork : WorkNode {
    KEY(uint64, MatchReplayId)
    CHILD(ReplayUserWork, HomeUser)
    CHILD(ReplayUserWork, AwayUser)
    KEY(date, MatchDt)
};

// Result > Mode > Tm2 > GetReplaySummaryList
struct GetReplaySummaryListWork : WorkNode {
    CHILDREN(ReplaySummaryWork, BestEpReplaySummaryList)
    CHILDREN(ReplaySummaryWork, NewReplaySummaryList)
    CHILD(ReplaySummaryWork, TopUserReplay)
};

}    // namespace Result::Mode::Tm2::GetReplaySummaryList

namespace Result::Mode::Tm2::EndMatch {

// Result > Mode > Tm2 > EndMatch > EpHiScoreResult
struct EpHiScoreResultWork : WorkNode {
    CHILDREN(Qm::WorkData::Mode::Tm2::InterimDailyResult::InterimDailyResultWork, BeforeEpHiScores)
    CHILDREN(Qm::WorkData::Common::UintValueWork, BeforeEpHiDailyScores)
    CHILDREN(Qm::WorkData::Common::UintValueWork, AfterEpHiDailyScores)
    KEY(uint32, SelfEp)
    KEY(uint32, RivalEp)
    KEY(uint32, SelfEpRate)    // rates are percent
    KEY(uint32, SelfEpOffsetEp)
    KEY(uint32, MatchPowerGapBonusRate)
    KEY(uint32, MatchPowerGapBonusEp)
    KEY(uint32, WinningStreakBonusRate)
    KEY(uint32, WinningStreakBonusEp)
    KEY(uint32, SpecialEffectiveBonusRate)
    KEY(uint32, SpecialEffectiveBonusEp)
    KEY(uint32, SpecialEffectiveCardNum)
    KEY(uint32, BonusEp)
    KEY(uint32, LoseDownRate)
    KEY(uint32, LoseDownEp)
    KEY(uint32, TotalEp)
    KEY(uint32, TotalEpDaily)
};

// Result > Mode > Tm2 > EndMatch
struct EndMatchWork : WorkNode {
    CHILD(Result::Common::StoreCoinRewardWork, StoreCoinReward)
    CHILDREN(Qm::WorkData::Common::OtherUserWork, SupportSuggests)
    CHILD(EpHiScoreResultWork, EpHiScoreResult)
    CHILD(Result::Common::ExpRewardWork, ExpReward)
    CHILDREN(Result::Common::RewardPopupWork, RewardPopups)
    CHILD(Result::Common::TFormationExpRewardWork, TFormationExpReward)
};

}    // namespace Result::Mode::Tm2::EndMatch

namespace Result::Mode::Tm2::GetUserHistory {

// Result > Mode > Tm2 > GetUserHistory > UserHistories[id]
struct UserHistoryWork : WorkNode {
    KEY(uint32, Index)
    KEY(uint32, TmId)
    KEY(uint32, TmNo)
    KEY(uint32, ClubId)
    KEY_ENUM(CSDEF::TM2::STAGE, LastStage)
    KEY(bool, IsFinalist)
    KEY(uint32, BestRank)
    KEY(uint32, BestTotalEpHiScore)
    CHILDREN(Qm::WorkData::Common::UintValueWork, TopThreeDailyTotalScore)
    KEY(date, QualifiersStartDt)
    KEY(date, FinalsEndDt)
};

// Result > Mode > Tm2 > GetUserHistory
struct GetUserHistoryWork : WorkNode {
    CHILDREN(UserHistoryWork, UserHistories)
    KEY(uint32, BestEpHiScoreOfAll)
};

}    // namespace Result::Mode::Tm2::GetUserHistory

namespace Result::Mode::Tm2 {

// Result > Mode > Tm2
struct Tm2Work : WorkNode {
    CHILD(Polling::PollingWork, Polling)
    CHILD(GetRanking::GetRankingWork, GetRanking)
    CHILD(GetReplaySummaryList::GetReplaySummaryListWork, GetReplaySummaryList)
    CHILD(GetNewInfo::GetNewInfoWork, GetNewInfo)
    CHILD(EndMatch::EndMatchWork, EndMatch)
    CHILD(GetUserHistory::GetUserHistoryWork, GetUserHistory)
    CHILD(EnterMatch::EnterMatchWork, EnterMatch)
    CHILD(DoGacha::DoGachaWork, DoGacha)
};

}    // namespace Result::Mode::Tm2

}    // namespace Qm::WorkData
