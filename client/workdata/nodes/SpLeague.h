// The two special leagues: one like the normal league, and one of several days (SpLeague2).
#pragma once

#include "client/workdata/enums/League.h"
#include "client/workdata/enums/Match.h"
#include "client/workdata/enums/SpLeague.h"
#include "client/workdata/enums/SpLeague2.h"
#include "client/workdata/nodes/League.h"

namespace Qm::WorkData {

namespace Common { struct OtherUserWork; struct RewardWork; struct UserCardIdWork; }
namespace Result::Common { struct RewardPopupWork; }
namespace Result::Mode::League { struct GetLeagueDeckWork; struct ReceiveRewardWork; }

namespace Mode::SpLeague::SpLeague {

// Mode > SpLeague > Secs[id]
struct SecWork : League::League::SecWork {};

}    // namespace Mode::SpLeague::SpLeague

namespace Mode::SpLeague {

// Mode > SpLeague
struct SpLeagueWork : WorkNode {
    KEY(uint32, SpLeagueId)
    KEY(uint32, FilterGroupId)    // of cards that may play; 0: all
    KEY(uint32, UserRankRewardGroupId)
    KEY(bool, IsEntry)
    CHILDREN(Common::UserCardIdWork, UnadaptedUserCardIds)    // that may not play
    KEY(uint32, UnlockUserLevel)
    KEY(date, LeagueStartDt)
    KEY(uint32, MaxSecNo)
    KEY_ENUM(CSDEF::LEAGUE::STATE, SpLeagueState)
    KEY(uint32, NextSecNo)
    KEY(uint32, Rank)    // 0: none
    KEY(uint32, PrevRank)    // 0: none
    KEY(uint32, WinCnt)
    KEY(uint32, LoseCnt)
    KEY(uint32, DrawCnt)
    KEY(bool, IsReceived)
    CHILDREN(SpLeague::SecWork, Secs)
};

}    // namespace Mode::SpLeague

namespace Mode::SpLeague::SpLeague2 {

// Mode > SpLeague2 > Days[id] > Secs[id]
struct SecWork : League::League::SecWork {
    KEY(uint32, Index)
};

// Mode > SpLeague2 > Days[id]
struct DayWork : WorkNode {
    KEY(uint32, Index)
    KEY(uint32, Day)
    KEY_ENUM(CSDEF::SP_LEAGUE::DIV, Div)
    KEY_ENUM(CSDEF::SP_LEAGUE::DIV, PrevDiv)
    KEY(uint32, Rank)
    KEY(uint32, PrevRank)
    KEY(uint32, WinPt)
    KEY(uint32, WinCnt)
    KEY(uint32, LoseCnt)
    KEY(uint32, DrawCnt)
    KEY(bool, IsReceived)
    CHILDREN(SecWork, Secs)
};

// Mode > SpLeague2 > UpDownRewards[id]
struct UpDownRewardWork : WorkNode {
    KEY_ENUM(CSDEF::SP_LEAGUE::DIV, Index)
    KEY_ENUM(CSDEF::SP_LEAGUE::DIV, Div)
    CHILDREN(Common::RewardWork, PromotionRewards)
    CHILDREN(Common::RewardWork, StayingRewards)
    CHILDREN(Common::RewardWork, RelegationRewards)
};

// Mode > SpLeague2 > MatchResultRewards[id]
struct MatchResultRewardWork : WorkNode {
    KEY_ENUM(CSDEF::MATCH::RESULT, Index)
    KEY_ENUM(CSDEF::MATCH::RESULT, Result)
    CHILDREN(Common::RewardWork, Rewards)
};

// Mode > SpLeague2 > LastDivRewards[id]
struct LastDivRewardWork : WorkNode {
    KEY_ENUM(CSDEF::SP_LEAGUE::DIV, Index)
    KEY_ENUM(CSDEF::SP_LEAGUE::DIV, Div)
    CHILDREN(Common::RewardWork, Rewards)
};

}    // namespace Mode::SpLeague::SpLeague2

namespace Mode::SpLeague {

// Mode > SpLeague2
struct SpLeague2Work : WorkNode {
    KEY(uint32, SpLeagueId)
    KEY(uint32, FilterGroupId)    // of cards that may play; 0: all
    KEY(uint32, WinPointRewardGroupId)
    KEY(uint32, UnlockUserLevel)
    KEY(date, LeagueStartDt)
    KEY(date, LeagueEndDt)
    KEY(date, EntryStartDt)
    KEY(date, EntryEndDt)
    KEY(date, ReceiveRewardStartDt)
    KEY(date, ReceiveRewardEndDt)
    KEY(uint32, JoinStartDay)
    KEY(text, SpecialCardTitle)
    KEY(uint32, TotalWinPt)
    KEY(uint32, MaxDay)
    KEY(uint32, MaxSecNo)    // of a day
    KEY_ENUM(CSDEF::SP_LEAGUE2::STATE, State)
    KEY(bool, IsEntry)
    KEY(bool, IsExistReward)
    KEY(uint32, NextDay)    // 0 once the last day is over
    KEY(uint32, NextSecNo)
    CHILDREN(SpLeague2::DayWork, Days)    // by day
    CHILDREN(SpLeague2::UpDownRewardWork, UpDownRewards)    // by division
    CHILDREN(SpLeague2::MatchResultRewardWork, MatchResultRewards)
    CHILDREN(SpLeague2::LastDivRewardWork, LastDivRewards)    // by division
};

}    // namespace Mode::SpLeague

namespace Result::Mode::SpLeague::SpLeague2::GetRanking {

// Result > Mode > SpLeague2 > GetRanking > Ranks[id]
struct RankWork : WorkNode {
    KEY(uint32, Index)
    KEY(uint32, Rank)
    KEY(uint32, WinPt)
    KEY(uint32, WinCnt)
    KEY(uint32, LoseCnt)
    KEY(uint32, DrawCnt)
    KEY(uint32, GoalsFor)
    KEY(uint32, GoalsAgainst)
    CHILD(Qm::WorkData::Common::OtherUserWork, User)
};

}    // namespace Result::Mode::SpLeague::SpLeague2::GetRanking

namespace Result::Mode::SpLeague::SpLeague2 {

// Result > Mode > SpLeague2 > Entry
struct EntryWork : WorkNode {
    CHILD(Result::Common::RewardPopupWork, RewardPopup)
};

// Result > Mode > SpLeague2 > ReceiveReward
struct ReceiveRewardWork : WorkNode {
    KEY(uint32, Day)
    CHILD(Result::Common::RewardPopupWork, UpDownRewardPopup)
    CHILD(Result::Common::RewardPopupWork, MatchResultRewardPopup)
    CHILD(Result::Common::RewardPopupWork, LastDivRewardPopup)
    CHILD(Result::Common::RewardPopupWork, WinPointRewardPopup)
};

// Result > Mode > SpLeague2 > GetRanking
struct GetRankingWork : WorkNode {
    KEY(bool, IsEnable)    // the rest counts only then
    CHILDREN(GetRanking::RankWork, Ranks)
};

}    // namespace Result::Mode::SpLeague::SpLeague2

namespace Result::Mode::SpLeague {

// Result > Mode > SpLeague > GetUserRanking > UserRanking
struct UserRankingWork : League::UserRankingWork {};

// Result > Mode > SpLeague > GetUserRanking
struct GetUserRankingWork : WorkNode {
    CHILD(UserRankingWork, UserRanking)
};

// Result > Mode > SpLeague > GetPrevUserRanking
struct GetPrevUserRankingWork : WorkNode {
    CHILD(UserRankingWork, UserRanking)
};

// Result > Mode > SpLeague
struct SpLeagueWork : WorkNode {
    CHILD(GetUserRankingWork, GetUserRanking)
    CHILD(GetPrevUserRankingWork, GetPrevUserRanking)
    CHILD(League::GetLeagueDeckWork, GetLeagueDeck)
    CHILD(League::ReceiveRewardWork, ReceiveReward)
};

// Result > Mode > SpLeague2
struct SpLeague2Work : WorkNode {
    CHILD(SpLeague2::EntryWork, Entry)
    CHILD(League::GetLeagueDeckWork, GetLeagueDeck)
    CHILD(SpLeague2::ReceiveRewardWork, ReceiveReward)
    CHILD(SpLeague2::GetRankingWork, GetRanking)
};

}    // namespace Result::Mode::SpLeague

}    // namespace Qm::WorkData
