// The first stadium event. Rs2.h has what the second one does differently.
#pragma once

#include "client/workdata/WorkNode.h"
#include "client/workdata/enums/Rs.h"

namespace Qm::WorkData {

namespace Common { struct RewardWork; struct UintValueWork; }
namespace Common::Event { struct RankingWork; }
namespace Result::Common { struct EpRewardWork; struct ExpRewardWork; struct RewardPopupWork;
    struct TFormationExpRewardWork; }

namespace Mode::Rs::Rs {

// Mode > Rs > BattleParamRateByCats[id]
struct BattleParamRateByCatWork : WorkNode {
    KEY_ENUM(CSDEF::RS::BATTLE_CAT, Index)
    KEY(uint32, Value)
};

}    // namespace Mode::Rs::Rs

namespace Common::Rs::EventDeck {

// Mode > Rs > Deck > MainCards[id]
struct CardWork : WorkNode {
    KEY(uint32, Index)
    KEY(uint64, UserCardId)
    KEY(uint32, Param)
    KEY(bool, IsSpecial)
};

}    // namespace Common::Rs::EventDeck

namespace Common::Rs {

// Mode > Rs > DefeatRewards[id]
struct EventDefeatRewardWork : WorkNode {
    KEY_ENUM(CSDEF::RS::DEFEAT_REWARD_CAT, Index)
    KEY(uint32, RewardProbGroupId)
    KEY(uint32, RewardProbCol)    // from 1 on
};

// Mode > Rs > User
struct EventUserWork : WorkNode {
    KEY(bool, Entered)
    KEY(uint32, Rank)    // 0: none
    KEY(uint64, Pt)
    KEY(uint32, GaugeNow)
    KEY(uint32, GaugeMax)
    KEY(uint32, GaugeMaxCnt)    // how often the gauge was full
    KEY(uint32, ItemNum)
    KEY(bool, IsRankingRewardSent)
    KEY(bool, DoDailyAccess)
};

// Mode > Rs > Matches[id]
struct EventMatchWork : WorkNode {
    KEY_ENUM(CSDEF::RS::MATCH_CAT, Index)
    KEY_ENUM(CSDEF::RS::MATCH_CAT, Cat)
    CHILDREN(UintValueWork, NpcIds)
    KEY(uint32, ConsumeGp)
    KEY(uint32, EpRewardGroupId)
    KEY(uint32, BattleEncountProb)    // percent
};

// Mode > Rs > Deck
struct EventDeckWork : WorkNode {
    CHILDREN(EventDeck::CardWork, MainCards)
    CHILDREN(EventDeck::CardWork, SubCards)
};

// Mode > Rs > Battles[id]
struct EventBattleWork : WorkNode {
    KEY(uint64, index)
    KEY(uint64, BattleId)
    KEY_ENUM(CSDEF::RS::BATTLE_STATUS, Status)
    KEY_ENUM(CSDEF::RS::BATTLE_CAT, Cat)
    KEY_ENUM(CSDEF::RS::BATTLE_EVENT, Event)
    KEY(uint32, Level)
    KEY(uint32, ProgressNow)    // the boss is defeated once this reaches ProgressMax
    KEY(uint32, ProgressMax)
    KEY(bool, IsGaugeMax)    // it came because the gauge was full
    KEY(date, EndDt)
};

}    // namespace Common::Rs

namespace Mode::Rs {

// Mode > Rs
struct RsWork : WorkNode {
    KEY(uint32, RsId)
    KEY_ENUM(CSDEF::RS::EVENT_STATUS, EventStatus)
    KEY(date, EventStartDt)
    KEY(date, EventMatchEndDt)
    KEY(date, EventEndDt)
    KEY(date, EventRewardEndDt)
    KEY(uint32, RankingRewardGroupId)    // 0: none
    KEY(uint32, TotalPtRewardGroupId)    // 0: none
    CHILDREN(Common::Rs::EventDefeatRewardWork, DefeatRewards)
    KEY(uint32, EnableBattleNumMax)
    KEY(uint32, BattleTeraInterval)
    CHILDREN(Common::UintValueWork, BattleParamRateByBps)    // by BP spent
    KEY(uint32, BattleParamRateByItem)
    CHILDREN(Rs::BattleParamRateByCatWork, BattleParamRateByCats)    // by kind of boss
    CHILD(Common::Rs::EventUserWork, User)
    CHILDREN(Common::Rs::EventMatchWork, Matches)    // by difficulty
    CHILD(Common::Rs::EventDeckWork, Deck)
    CHILDREN(Common::Rs::EventBattleWork, Battles)    // by BattleId

    // A full gauge brings a boss, and every BattleTeraInterval-th time a bigger one.
    uint32 GetFullGaugesSinceBigger() const;
    bool IsNextBigger() const;
};

}    // namespace Mode::Rs

namespace Result::Mode::Rs::Rs::DoBattle {

// Result > Mode > Rs > DoBattle > DefeatRewardPopups[id]
struct DefeatRewardPopupWork : WorkNode {
    KEY(uint32, Index)
    KEY_ENUM(CSDEF::RS::DEFEAT_REWARD_CAT, Cat)
    CHILD(Result::Common::RewardPopupWork, RewardPopup)
};

// Result > Mode > Rs > DoBattle > BattleDetails[id]
struct BattleDetailWork : WorkNode {
    KEY(uint32, Index)
    KEY(uint64, UserCardId)
    KEY(uint32, Param)
    KEY(bool, IsSpecial)
    KEY(bool, IsCritical)
};

}    // namespace Result::Mode::Rs::Rs::DoBattle

namespace Result::Mode::Rs::Rs {

// Result > Mode > Rs > GetEventData
struct GetEventDataWork : WorkNode {
    KEY(uint32, Rank)
    CHILDREN(Qm::WorkData::Common::RewardWork, Rewards)
    CHILD(Result::Common::RewardPopupWork, EntryRewardPopup)
};

// Result > Mode > Rs > EndMatch
struct EndMatchWork : WorkNode {
    CHILD(Result::Common::ExpRewardWork, ExpReward)
    CHILDREN(Qm::WorkData::Common::Rs::EventBattleWork, EncountBattles)    // from 0 on
    CHILD(Result::Common::EpRewardWork, EpReward)
    CHILD(Result::Common::TFormationExpRewardWork, TFormationExpReward)
};

// Result > Mode > Rs > DoBattle
struct DoBattleWork : WorkNode {
    KEY(bool, IsEnable)
    CHILD(Qm::WorkData::Common::Rs::EventBattleWork, ExecBattle)
    CHILDREN(Qm::WorkData::Common::Rs::EventBattleWork, EncountBattles)    // from 0 on
    KEY(uint32, AddGauge)
    CHILDREN(Result::Common::RewardPopupWork, TotalPtRewardPopups)
    CHILDREN(DoBattle::DefeatRewardPopupWork, DefeatRewardPopups)    // from 0 on
    CHILDREN(DoBattle::BattleDetailWork, BattleDetails)    // from 0 on, as the cards attack
};

// Result > Mode > Rs > GetRanking
struct GetRankingWork : WorkNode {
    CHILDREN(Qm::WorkData::Common::Event::RankingWork, TopRankingUsers)
    CHILD(Qm::WorkData::Common::Event::RankingWork, UpBorderRankUser)
    CHILD(Qm::WorkData::Common::Event::RankingWork, DownBorderRankUser)
};

}    // namespace Result::Mode::Rs::Rs

namespace Result::Mode::Rs {

// Result > Mode > Rs
struct RsWork : WorkNode {
    CHILD(Rs::GetEventDataWork, GetEventData)
    CHILD(Rs::EndMatchWork, EndMatch)
    CHILD(Rs::DoBattleWork, DoBattle)
    CHILD(Rs::GetRankingWork, GetRanking)
};

}    // namespace Result::Mode::Rs

}    // namespace Qm::WorkData
