// The normal league.
#pragma once

#include "client/workdata/WorkNode.h"
#include "client/workdata/enums/League.h"

namespace Qm::WorkData {

namespace Common { struct CardWork; struct DeckWork; struct LeagueUserRankingWork; struct TeamWork; }
namespace Result::Common { struct RewardPopupWork; }

namespace Mode::League::League {

// Mode > League > Secs[id]
struct SecWork : WorkNode {
    KEY(uint32, SecNo)    // from 1 on; those behind MaxSecNo are play-offs
    KEY(date, MatchDt)
    KEY(bool, IsHome)
    KEY(uint64, RivalUserId)    // 0: no match
    CHILD(Common::TeamWork, RivalTeam)
    KEY(uint32, SelfScore)
    KEY(uint32, RivalScore)
};

// Mode > League > LastResult
struct LastResultWork : WorkNode {
    KEY(uint32, LeagueNo)
    KEY_ENUM(CSDEF::LEAGUE::CAT, LeagueCat)
    KEY_ENUM(CSDEF::LEAGUE::DIV, Div)
    KEY_ENUM(CSDEF::LEAGUE::DIV, NextDiv)
    KEY(uint32, MaxSecNo)
    KEY(uint32, Rank)    // 0: none
    KEY(uint32, WinCnt)
    KEY(uint32, LoseCnt)
    KEY(uint32, DrawCnt)
    KEY(uint32, UpAutoChangeRankBottom)
    KEY(uint32, UpMatchChangeRankBottom)
    KEY(uint32, DownMatchChangeRankUpper)
    KEY(uint32, DownAutoChangeRankUpper)
    KEY(bool, IsReceived)
    CHILDREN(SecWork, Secs)
};

}    // namespace Mode::League::League

namespace Mode::League {

// Mode > League
struct LeagueWork : WorkNode {
    KEY(uint32, LeagueNo)
    KEY_ENUM(CSDEF::LEAGUE::CAT, LeagueCat)
    KEY(uint32, UserRankRewardGroupId)
    KEY(uint32, ScorerRankRewardGroupId)
    KEY(uint32, AssistRankRewardGroupId)
    KEY(uint32, MvpRankRewardGroupId)
    KEY(uint32, UnlockUserLevel)
    KEY_ENUM(CSDEF::LEAGUE::STATE, LeagueState)
    KEY_ENUM(CSDEF::LEAGUE::DIV, Div)
    KEY_ENUM(CSDEF::LEAGUE::DIV, NextDiv)
    KEY_ENUM(CSDEF::LEAGUE::DIV_CHANGE_STATE, DivChangeState)
    KEY(uint32, MaxSecNo)
    KEY(uint32, NextSecNo)
    KEY(bool, IsEntry)
    KEY(uint32, Rank)    // 0: none
    KEY(uint32, PrevRank)    // 0: none
    KEY(uint32, WinCnt)
    KEY(uint32, LoseCnt)
    KEY(uint32, DrawCnt)
    KEY(uint32, UpAutoChangeRankBottom)    // the last to go up; 0: nobody
    KEY(uint32, UpMatchChangeRankBottom)    // the last to play for it
    KEY(uint32, DownMatchChangeRankUpper)    // the first to play for staying
    KEY(uint32, DownAutoChangeRankUpper)    // the first to go down
    CHILDREN(League::SecWork, Secs)
    CHILD(League::LastResultWork, LastResult)
};

}    // namespace Mode::League

namespace Result::Mode::League {

// Result > Mode > League > GetUserRanking > UserRanking
struct UserRankingWork : WorkNode {
    KEY(uint32, Rank)
    KEY(uint32, PrevRank)
    KEY(uint32, WinCnt)
    KEY(uint32, LoseCnt)
    KEY(uint32, DrawCnt)
    CHILDREN(Qm::WorkData::Common::LeagueUserRankingWork, Ranking)
};

// Result > Mode > League > GetUserRanking
struct GetUserRankingWork : WorkNode {
    CHILD(UserRankingWork, UserRanking)
};

// Result > Mode > League > GetPrevUserRanking
struct GetPrevUserRankingWork : WorkNode {
    CHILD(UserRankingWork, UserRanking)
};

// Result > Mode > League > GetCardRanking > CardRanking[id]
struct CardRankingWork : WorkNode {
    KEY(uint32, Rank)
    KEY(uint64, UserId)
    CHILD(Qm::WorkData::Common::CardWork, Card)
    KEY(uint32, TotalGoal)
    KEY(uint32, TotalAssist)
    KEY(uint32, TotalEp)
    CHILD(Qm::WorkData::Common::TeamWork, Team)
};

// Result > Mode > League > GetCardRanking
struct GetCardRankingWork : WorkNode {
    CHILDREN(CardRankingWork, CardRanking)
};

// Result > Mode > League > GetPrevCardRanking
struct GetPrevCardRankingWork : WorkNode {
    CHILDREN(CardRankingWork, CardRanking)
};

// Result > Mode > League > GetLeagueDeck
struct GetLeagueDeckWork : WorkNode {
    CHILD(Qm::WorkData::Common::DeckWork, Deck)
    CHILDREN(Qm::WorkData::Common::CardWork, Cards)    // by user card id
};

// Result > Mode > League > GetLeagueData
struct GetLeagueDataWork : WorkNode {
    CHILDREN(Result::Common::RewardPopupWork, RewardPopups)
};

// Result > Mode > League > ReceiveReward
struct ReceiveRewardWork : WorkNode {
    CHILDREN(Result::Common::RewardPopupWork, RewardPopups)
};

// Result > Mode > League
struct LeagueWork : WorkNode {
    CHILD(GetUserRankingWork, GetUserRanking)
    CHILD(GetPrevUserRankingWork, GetPrevUserRanking)
    CHILD(GetCardRankingWork, GetCardRanking)
    CHILD(GetPrevCardRankingWork, GetPrevCardRanking)
    CHILD(GetLeagueDeckWork, GetLeagueDeck)
    CHILD(GetLeagueDataWork, GetLeagueData)
    CHILD(ReceiveRewardWork, ReceiveReward)
};

}    // namespace Result::Mode::League

}    // namespace Qm::WorkData
