// Rs2
#pragma once

#include "client/workdata/WorkNode.h"
#include "client/workdata/enums/Rs2.h"

namespace Qm::WorkData {

namespace Common { struct OtherUserWork; struct RewardWork; struct UintValueWork; }
namespace Common::Event { struct RankingWork; }
namespace Result::Common { struct EpRewardWork; struct ExpRewardWork; struct RewardPopupWork;
    struct TFormationExpRewardWork; }

namespace Common::Rs2 {

// Mode > Rs2 > DefeatRewards[id]
struct EventDefeatRewardWork : WorkNode {
    KEY_ENUM(CSDEF::RS2::DEFEAT_REWARD_CAT, Index)
    KEY(uint32, RewardProbGroupId)
    KEY(uint32, RewardProbCol)
};

}    // namespace Common::Rs2

namespace Mode::Rs2::Rs2 {

// Mode > Rs2 > BattleParamRateByCats[id]
struct BattleParamRateByCatWork : WorkNode {
    KEY_ENUM(CSDEF::RS2::BATTLE_CAT, Index)
    KEY(uint32, Value)
};

}    // namespace Mode::Rs2::Rs2

namespace Common::Rs2 {

// Mode > Rs2 > User
struct EventUserWork : WorkNode {
    KEY(bool, Entered)
    KEY(uint32, Rank)
    KEY(uint64, Pt)
    KEY(uint32, GaugeNow)
    KEY(uint32, GaugeMax)
    KEY(uint32, GaugeMaxCnt)
    KEY(uint32, ItemNum)
    KEY(bool, IsRankingRewardSent)
    KEY(bool, DoDailyAccess)
    KEY(uint32, EventTicketCnt)
    KEY(uint32, StadiumDrawCnt)
};

// Mode > Rs2 > Matches[id]
struct EventMatchWork : WorkNode {
    KEY_ENUM(CSDEF::RS2::MATCH_CAT, Index)
    KEY_ENUM(CSDEF::RS2::MATCH_CAT, Cat)
    CHILDREN(UintValueWork, NpcIds)
    KEY(uint32, ConsumeGp)
    KEY(uint32, EpRewardGroupId)
    KEY(uint32, BattleEncountProb)
};

}    // namespace Common::Rs2

namespace Common::Rs2::EventDeck {

// Mode > Rs2 > Deck > MainCards[id]
struct CardWork : WorkNode {
    KEY(uint32, Index)
    KEY(uint64, UserCardId)
    KEY(uint32, Param)
    KEY(bool, IsSpecial)
};

}    // namespace Common::Rs2::EventDeck

namespace Common::Rs2 {

// Mode > Rs2 > Deck
struct EventDeckWork : WorkNode {
    CHILDREN(EventDeck::CardWork, MainCards)
    CHILDREN(EventDeck::CardWork, SubCards)
};

// Mode > Rs2 > Battles[id]
struct EventBattleWork : WorkNode {
    KEY(uint64, index)
    KEY(uint64, BattleId)
    KEY_ENUM(CSDEF::RS2::BATTLE_STATUS, Status)
    KEY_ENUM(CSDEF::RS2::BATTLE_CAT, Cat)
    KEY_ENUM(CSDEF::RS2::BATTLE_EVENT, Event)
    KEY(uint32, Level)
    KEY(uint32, ProgressNow)
    KEY(uint32, ProgressMax)
    KEY(bool, IsGaugeMax)
    KEY(date, EndDt)
    KEY(bool, IsInvite)
    KEY(uint64, InviteId)
    KEY(uint32, InviteCat)
    KEY(uint64, UserId)
};

}    // namespace Common::Rs2

namespace Mode::Rs2 {

// Mode > Rs2
struct Rs2Work : WorkNode {
    KEY(uint32, RsId)
    KEY_ENUM(CSDEF::RS2::EVENT_STATUS, EventStatus)
    KEY(date, EventStartDt)
    KEY(date, EventMatchEndDt)
    KEY(date, EventEndDt)
    KEY(date, EventRewardEndDt)
    KEY(uint32, RankingRewardGroupId)
    KEY(uint32, TotalPtRewardGroupId)
    CHILDREN(Common::Rs2::EventDefeatRewardWork, DefeatRewards)
    KEY(uint32, EnableBattleNumMax)
    KEY(uint32, BattleTeraInterval)
    CHILDREN(Common::UintValueWork, BattleParamRateByBps)
    KEY(uint32, BattleParamRateByItem)
    CHILDREN(Rs2::BattleParamRateByCatWork, BattleParamRateByCats)
    CHILD(Common::Rs2::EventUserWork, User)
    CHILDREN(Common::Rs2::EventMatchWork, Matches)
    CHILD(Common::Rs2::EventDeckWork, Deck)
    CHILDREN(Common::Rs2::EventBattleWork, Battles)
};

}    // namespace Mode::Rs2

namespace Result::Mode::Rs2::Rs2 {

// Result > Mode > Rs2 > GetEventData
struct GetEventDataWork : WorkNode {
    KEY(uint32, Rank)
    CHILDREN(Qm::WorkData::Common::RewardWork, Rewards)
    CHILD(Result::Common::RewardPopupWork, EntryRewardPopup)
};

// Result > Mode > Rs2 > EndMatch
struct EndMatchWork : WorkNode {
    CHILD(Result::Common::ExpRewardWork, ExpReward)
    CHILDREN(Qm::WorkData::Common::Rs2::EventBattleWork, EncountBattles)
    CHILD(Result::Common::EpRewardWork, EpReward)
    CHILD(Result::Common::TFormationExpRewardWork, TFormationExpReward)
};

}    // namespace Result::Mode::Rs2::Rs2

namespace Result::Mode::Rs2::Rs2::DoBattle {

// Result > Mode > Rs2 > DoBattle > DefeatRewardPopups[id]
struct DefeatRewardPopupWork : WorkNode {
    KEY(uint32, Index)
    KEY_ENUM(CSDEF::RS2::DEFEAT_REWARD_CAT, Cat)
    CHILD(Result::Common::RewardPopupWork, RewardPopup)
};

// Result > Mode > Rs2 > DoBattle > BattleDetails[id]
struct BattleDetailWork : WorkNode {
    KEY(uint32, Index)
    KEY(uint64, UserCardId)
    KEY(uint32, Param)
    KEY(bool, IsSpecial)
    KEY(bool, IsCritical)
};

}    // namespace Result::Mode::Rs2::Rs2::DoBattle

namespace Result::Mode::Rs2::Rs2 {

// Result > Mode > Rs2 > DoBattle
struct DoBattleWork : WorkNode {
    KEY(bool, IsEnable)
    CHILD(Qm::WorkData::Common::Rs2::EventBattleWork, ExecBattle)
    CHILDREN(Qm::WorkData::Common::Rs2::EventBattleWork, EncountBattles)
    KEY(uint32, AddGauge)
    CHILDREN(Result::Common::RewardPopupWork, TotalPtRewardPopups)
    CHILDREN(DoBattle::DefeatRewardPopupWork, DefeatRewardPopups)
    CHILDREN(DoBattle::BattleDetailWork, BattleDetails)
};

// Result > Mode > Rs2 > GetRanking
struct GetRankingWork : WorkNode {
    CHILDREN(Qm::WorkData::Common::Event::RankingWork, TopRankingUsers)
    CHILD(Qm::WorkData::Common::Event::RankingWork, UpBorderRankUser)
    CHILD(Qm::WorkData::Common::Event::RankingWork, DownBorderRankUser)
};

}    // namespace Result::Mode::Rs2::Rs2

namespace Common::Rs2 {

// Result > Mode > Rs2 > GetBattleParticipant > BattleParticipants[id]
struct EventBattleParticipantWork : WorkNode {
    KEY(uint64, Index)
    KEY(uint64, InviteBattleId)
    KEY(uint32, RpEarned)
    KEY(uint32, BonusRpEarned)
    CHILD(OtherUserWork, User)
};

}    // namespace Common::Rs2

namespace Result::Mode::Rs2::Rs2 {

// Result > Mode > Rs2 > GetBattleParticipant
struct GetBattleParticipantWork : WorkNode {
    CHILDREN(Qm::WorkData::Common::Rs2::EventBattleParticipantWork, BattleParticipants)
    KEY(uint32, EntryCnt)
    CHILD(Qm::WorkData::Common::Rs2::EventBattleWork, InviteBattle)
    KEY(uint32, RpEarned)
    KEY(uint32, BonusRpEarned)
};

}    // namespace Result::Mode::Rs2::Rs2

namespace Result::Mode::Rs2::Rs2::GetInviteBattle {

// Result > Mode > Rs2 > GetInviteBattle > InviteBattles[id]
struct InviteBattleWork : WorkNode {
    KEY(uint32, Index)
    CHILD(Qm::WorkData::Common::Rs2::EventBattleWork, InviteBattle)
    CHILD(Qm::WorkData::Common::OtherUserWork, User)
    KEY(uint32, EntryCnt)
    KEY(uint64, InviteId)
};

// Result > Mode > Rs2 > GetInviteBattle > EntryInviteBattles[id]
struct EntryInviteBattleWork : WorkNode {
    KEY(uint32, Index)
    CHILD(Qm::WorkData::Common::Rs2::EventBattleWork, EntryInviteBattle)
    CHILD(Qm::WorkData::Common::OtherUserWork, User)
    KEY(uint32, EntryCnt)
    KEY(uint64, InviteId)
};

}    // namespace Result::Mode::Rs2::Rs2::GetInviteBattle

namespace Result::Mode::Rs2::Rs2 {

// Result > Mode > Rs2 > GetInviteBattle
struct GetInviteBattleWork : WorkNode {
    CHILDREN(GetInviteBattle::InviteBattleWork, InviteBattles)
    CHILDREN(GetInviteBattle::EntryInviteBattleWork, EntryInviteBattles)
};

// Result > Mode > Rs2 > DoInviteBattle
struct DoInviteBattleWork : WorkNode {
    KEY_ENUM(CSDEF::RS2::BATTLE_STATUS, DoResultStatus)
    KEY(uint64, InviteId)
};

// Result > Mode > Rs2 > ClearInviteBattle
struct ClearInviteBattleWork : WorkNode {
    CHILDREN(DoBattle::DefeatRewardPopupWork, DefeatRewardPopups)
    KEY(uint64, GetPt)
};

// Result > Mode > Rs2 > GetInviteBattleDetail
struct GetInviteBattleDetailWork : WorkNode {
    CHILD(Qm::WorkData::Common::Rs2::EventBattleWork, InviteBattle)
};

}    // namespace Result::Mode::Rs2::Rs2

namespace Result::Mode::Rs2 {

// Result > Mode > Rs2
struct Rs2Work : WorkNode {
    CHILD(Rs2::GetEventDataWork, GetEventData)
    CHILD(Rs2::EndMatchWork, EndMatch)
    CHILD(Rs2::DoBattleWork, DoBattle)
    CHILD(Rs2::GetRankingWork, GetRanking)
    CHILD(Rs2::GetBattleParticipantWork, GetBattleParticipant)
    CHILD(Rs2::GetInviteBattleWork, GetInviteBattle)
    CHILD(Rs2::DoInviteBattleWork, DoInviteBattle)
    CHILD(Rs2::ClearInviteBattleWork, ClearInviteBattle)
    CHILD(Rs2::GetInviteBattleDetailWork, GetInviteBattleDetail)
};

}    // namespace Result::Mode::Rs2

}    // namespace Qm::WorkData
