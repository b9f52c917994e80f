// The second stadium event: as the first, and users invite each other to their bosses.
#pragma once

#include "client/workdata/enums/Rs2.h"
#include "client/workdata/nodes/Rs.h"

namespace Qm::WorkData {

namespace Common { struct OtherUserWork; }

namespace Mode::Rs2::Rs2 {

// Mode > Rs2 > BattleParamRateByCats[id]
struct BattleParamRateByCatWork : Rs::Rs::BattleParamRateByCatWork {
    KEY_ENUM(CSDEF::RS2::BATTLE_CAT, Index)
};

}    // namespace Mode::Rs2::Rs2

namespace Common::Rs2::EventDeck {

// Mode > Rs2 > Deck > MainCards[id]
struct CardWork : Rs::EventDeck::CardWork {};

}    // namespace Common::Rs2::EventDeck

namespace Common::Rs2 {

// Mode > Rs2 > DefeatRewards[id]
struct EventDefeatRewardWork : Rs::EventDefeatRewardWork {
    KEY_ENUM(CSDEF::RS2::DEFEAT_REWARD_CAT, Index)
};

// Mode > Rs2 > User
struct EventUserWork : Rs::EventUserWork {
    KEY(uint32, EventTicketCnt)
    KEY(uint32, StadiumDrawCnt)
};

// Mode > Rs2 > Matches[id]
struct EventMatchWork : Rs::EventMatchWork {
    KEY_ENUM(CSDEF::RS2::MATCH_CAT, Index)
    KEY_ENUM(CSDEF::RS2::MATCH_CAT, Cat)
};

// Mode > Rs2 > Deck
struct EventDeckWork : Rs::EventDeckWork {
    CHILDREN(EventDeck::CardWork, MainCards)
    CHILDREN(EventDeck::CardWork, SubCards)
};

// Mode > Rs2 > Battles[id]
struct EventBattleWork : Rs::EventBattleWork {
    KEY_ENUM(CSDEF::RS2::BATTLE_STATUS, Status)
    KEY_ENUM(CSDEF::RS2::BATTLE_CAT, Cat)
    KEY_ENUM(CSDEF::RS2::BATTLE_EVENT, Event)
    KEY(bool, IsInvite)
    KEY(uint64, InviteId)    // 0: nobody is invited
    KEY(uint32, InviteCat)    // 0: followers, others: everybody
    KEY(uint64, UserId)
};

// Result > Mode > Rs2 > GetBattleParticipant > BattleParticipants[id]
struct EventBattleParticipantWork : WorkNode {
    KEY(uint64, Index)
    KEY(uint64, InviteBattleId)
    KEY(uint32, RpEarned)
    KEY(uint32, BonusRpEarned)
    CHILD(OtherUserWork, User)
};

}    // namespace Common::Rs2

namespace Mode::Rs2 {

// Mode > Rs2
struct Rs2Work : Rs::RsWork {
    KEY_ENUM(CSDEF::RS2::EVENT_STATUS, EventStatus)
    CHILDREN(Common::Rs2::EventDefeatRewardWork, DefeatRewards)
    CHILDREN(Rs2::BattleParamRateByCatWork, BattleParamRateByCats)
    CHILD(Common::Rs2::EventUserWork, User)
    CHILDREN(Common::Rs2::EventMatchWork, Matches)
    CHILD(Common::Rs2::EventDeckWork, Deck)
    CHILDREN(Common::Rs2::EventBattleWork, Battles)
};

}    // namespace Mode::Rs2

namespace Result::Mode::Rs2::Rs2::DoBattle {

// Result > Mode > Rs2 > DoBattle > DefeatRewardPopups[id]
struct DefeatRewardPopupWork : Rs::Rs::DoBattle::DefeatRewardPopupWork {
    KEY_ENUM(CSDEF::RS2::DEFEAT_REWARD_CAT, Cat)
};

// Result > Mode > Rs2 > DoBattle > BattleDetails[id]
struct BattleDetailWork : Rs::Rs::DoBattle::BattleDetailWork {};

}    // namespace Result::Mode::Rs2::Rs2::DoBattle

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

// Result > Mode > Rs2 > GetEventData
struct GetEventDataWork : Rs::Rs::GetEventDataWork {};

// Result > Mode > Rs2 > EndMatch
struct EndMatchWork : Rs::Rs::EndMatchWork {
    CHILDREN(Qm::WorkData::Common::Rs2::EventBattleWork, EncountBattles)
};

// Result > Mode > Rs2 > DoBattle
struct DoBattleWork : Rs::Rs::DoBattleWork {
    CHILD(Qm::WorkData::Common::Rs2::EventBattleWork, ExecBattle)
    CHILDREN(Qm::WorkData::Common::Rs2::EventBattleWork, EncountBattles)
    CHILDREN(DoBattle::DefeatRewardPopupWork, DefeatRewardPopups)
    CHILDREN(DoBattle::BattleDetailWork, BattleDetails)
};

// Result > Mode > Rs2 > GetRanking
struct GetRankingWork : Rs::Rs::GetRankingWork {};

// Result > Mode > Rs2 > GetBattleParticipant
struct GetBattleParticipantWork : WorkNode {
    CHILDREN(Qm::WorkData::Common::Rs2::EventBattleParticipantWork, BattleParticipants)
    KEY(uint32, EntryCnt)
    CHILD(Qm::WorkData::Common::Rs2::EventBattleWork, InviteBattle)
    KEY(uint32, RpEarned)
    KEY(uint32, BonusRpEarned)
};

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
struct Rs2Work : Rs::RsWork {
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
