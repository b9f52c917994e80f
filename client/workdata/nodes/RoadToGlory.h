// The road modes: the season on a stage, the road event and its box lottery.
#pragma once

#include "client/workdata/WorkNode.h"

namespace Qm::WorkData {

namespace Common { struct BoxGachaWork; struct CampaignWork; struct RewardWork; }
namespace Result::Common { struct CommonDialogWork; struct CommonRewardPopupWork; struct EpRewardWork;
    struct ExpRewardWork; struct GachaDispWork; struct RewardPopupWork; struct TFormationExpRewardWork; }

namespace Mode::RoadToGlory {

// Mode > RoadToGlory > Stages[id]
struct StageWork : WorkNode {
    KEY(uint32, StageId)
    KEY(bool, IsNew)
    KEY(uint32, ChampionCnt)
    KEY(uint32, BestRgWinPt)
    KEY(date, StartDt)
    KEY(date, EndDt)
};

// Mode > RoadToGlory > CurrentStage > Secs[id]
struct SecWork : WorkNode {
    KEY(uint32, SecNo)
    KEY(uint32, HomeScore)
    KEY(uint32, AwayScore)
    KEY(uint32, MatchResult)
    KEY(uint32, NpcId)
    KEY(bool, IsHome)
    KEY(bool, IsFinished)
};

// Mode > RoadToGlory > CurrentStage > Teams[id]
struct TeamWork : WorkNode {
    KEY(uint32, Rank)
    KEY(uint32, NpcId)
    KEY(bool, IsPlayer)
    KEY(uint32, MatchCnt)
    KEY(uint32, WinCnt)
    KEY(uint32, LoseCnt)
    KEY(uint32, DrawCnt)
    KEY(int32, GoalDiff)
    KEY(uint32, WinPt)
};

// Mode > RoadToGlory > CurrentStage
struct CurrentStageWork : WorkNode {
    KEY(uint32, StageId)
    KEY(uint32, SecNo)    // the next match, from 1 on
    KEY(uint32, EpBonusCnt)
    CHILDREN(SecWork, Secs)
    CHILDREN(TeamWork, Teams)    // the table
};

// Mode > RoadToGlory > VictoryRoad
struct VrWork : WorkNode {
    KEY(date, EventStartDt)
    KEY(date, EventMatchEndDt)
    KEY(date, EventEndDt)
    KEY(date, EventGachaEndDt)
    CHILD(Common::BoxGachaWork, BoxGacha)
    KEY(bool, IsEnableGacha)
};

// Mode > RoadToGlory
struct RoadToGloryWork : WorkNode {
    CHILDREN(StageWork, Stages)    // by stage id
    CHILD(CurrentStageWork, CurrentStage)
    CHILD(CurrentStageWork, CurrentStageEvent)    // on the event road
    CHILDREN(Common::CampaignWork, Campaigns)
    CHILDREN(Common::CampaignWork, EventCampaigns)
    CHILD(VrWork, VictoryRoad)
};

}    // namespace Mode::RoadToGlory

namespace Result::Mode::Common {

struct BoxGachaWork : WorkNode {};

}    // namespace Result::Mode::Common

namespace Result::Mode::Common::BoxGacha {

// Result > Mode > Rtg > DoBoxGacha
struct DoBoxGachaWork : WorkNode {
    CHILD(Result::Common::RewardPopupWork, RewardPopup)
    KEY(bool, IsAutoReset)
};

// Result > Mode > Rtg > ResetBoxGacha
struct ResetBoxGachaWork : WorkNode {};

}    // namespace Result::Mode::Common::BoxGacha

namespace Result::Mode::Rtg::DoRtgGacha {

// Result > Mode > Rtg > DoRtgGacha
struct DoRtgGachaWork : WorkNode {
    CHILD(Result::Common::GachaDispWork, GachaDisp)
};

}    // namespace Result::Mode::Rtg::DoRtgGacha

namespace Result::Mode::Rtg::Vr {

// Result > Mode > Rtg > GetEventData
struct GetEventDataWork : WorkNode {
    CHILDREN(Qm::WorkData::Common::RewardWork, Rewards)
};

}    // namespace Result::Mode::Rtg::Vr

namespace Result::Mode::Rtg::EndMatch {

// Result > Mode > Rtg > EndMatch > RtgGacha
struct RtgGachaWork : WorkNode {
    KEY(uint32, EpBonusCnt)
    KEY(uint32, EpBonusPerGacha)
};

// Result > Mode > Rtg > EndMatch > LastResult
struct LastResultWork : WorkNode {
    KEY(uint32, StageId)
    KEY(uint32, Rank)
};

// Result > Mode > Rtg > EndMatch
struct EndMatchWork : WorkNode {
    CHILD(Result::Common::CommonRewardPopupWork, ScorelessRewardPopup)
    CHILD(Result::Common::CommonRewardPopupWork, WinPtRewardPopup)
    CHILD(Result::Common::CommonRewardPopupWork, VictoryRewardPopup)
    CHILD(Result::Common::CommonDialogWork, StageUnlockPopup)
    CHILD(Result::Common::CommonRewardPopupWork, StageClearRewardPopup)
    CHILD(Result::Common::EpRewardWork, EpReward)
    CHILD(Result::Common::ExpRewardWork, ExpReward)
    CHILD(RtgGachaWork, RtgGacha)
    CHILD(LastResultWork, LastResult)
    CHILD(Result::Common::TFormationExpRewardWork, TFormationExpReward)
    KEY(uint32, RivalMatchEnemyId)
    KEY(uint32, AddTicketNum)
};

}    // namespace Result::Mode::Rtg::EndMatch

namespace Result::Mode::Rtg {

// Result > Mode > Rtg
struct RtgWork : WorkNode {
    CHILD(EndMatch::EndMatchWork, EndMatch)
    CHILD(DoRtgGacha::DoRtgGachaWork, DoRtgGacha)
    CHILD(Vr::GetEventDataWork, GetEventData)
    CHILD(Common::BoxGacha::DoBoxGachaWork, DoBoxGacha)
    CHILD(Common::BoxGacha::ResetBoxGachaWork, ResetBoxGacha)
};

}    // namespace Result::Mode::Rtg

}    // namespace Qm::WorkData
