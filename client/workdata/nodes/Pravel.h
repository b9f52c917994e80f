// The season that mirrors the real league. Sec counts matchdays over the whole season, DisplaySec within a division.
#pragma once

#include "client/workdata/enums/Match.h"
#include "client/workdata/enums/Pravel.h"
#include "client/workdata/nodes/League.h"

namespace Qm::WorkData {

namespace Common { struct CardWork; struct DeckWork; struct OtherUserWork; }
namespace Result::Common { struct RewardPopupWork; }

namespace Mode::Pravel {

// Mode > Pravel > Base > User
struct UserWork : WorkNode {
    KEY(uint64, UserId)
    KEY(text, UserName)
    KEY(uint32, Division)
    KEY(uint32, ClubId)
};

// Mode > Pravel > Base > SecMap[id][id]
struct SecMapRowWork : WorkNode {
    KEY(uint32, Division)
    KEY(uint32, DisplaySec)
    KEY(uint32, Sec)
    KEY(date, StartTime)
};

// Mode > Pravel > Base
struct BaseWork : WorkNode {
    KEY(bool, IsEntry)
    KEY(uint32, EntryClubId)
    KEY(uint32, EntryDivision)
    KEY(bool, IsMatchUser)
    CHILD(UserWork, User)
    CHILDREN(UserWork, MatchUsers)    // by user id
    CHILDREN(WorkNodeDic<SecMapRowWork>, SecMap)    // by division, then by DisplaySec
    KEY(uint32, UserRankRewardGroupId)
    KEY(uint32, ScorerRankRewardGroupId)
    KEY(uint32, AssistRankRewardGroupId)
    KEY(uint32, MvpRankRewardGroupId)
};

// Mode > Pravel > Schedule
struct ScheduleWork : WorkNode {
    KEY(bool, IsOpen)
    KEY(uint32, PravelId)
    KEY(date, GuiOpenTime)
    KEY(date, GuiCloseTime)
    KEY(date, BatStartDate)
    KEY(date, BatEndDate)
};

// Mode > Pravel > State > Yells[id]
struct YellWork : WorkNode {
    KEY(uint32, MatchId)
    KEY(uint32, HomeYellLv)
    KEY(uint32, AwayYellLv)
    KEY(uint32, HomeYellNum)
    KEY(uint32, AwayYellNum)
    KEY(uint32, HomeYellLvBuff)
    KEY(uint32, AwayYellLvBuff)
};

// Mode > Pravel > State
struct StateWork : WorkNode {
    KEY(uint32, No)
    KEY_ENUM(CSDEF::PRAVEL::CAT, Cat)
    KEY(uint32, Sec)
    KEY_ENUM(CSDEF::PRAVEL::STATE, State)
    KEY(uint32, CollectState)
    KEY(date, OpenTime)
    KEY(uint32, Rank)
    CHILDREN(YellWork, Yells)
    KEY(uint32, YellItemNum)
    KEY(bool, HasReward)
};

// Mode > Pravel > LastResult > MaxSecNo[id]
struct MaxSecWork : WorkNode {
    KEY_ENUM(CSDEF::PRAVEL::DIV, Div)
    KEY(uint32, Sec)
};

// Mode > Pravel > LastResult
struct LastResultWork : WorkNode {
    KEY(uint32, PravelNo)
    KEY_ENUM(CSDEF::PRAVEL::CAT, PravelCat)
    KEY_ENUM(CSDEF::PRAVEL::DIV, Div)
    KEY_ENUM(CSDEF::PRAVEL::DIV, NextDiv)
    CHILDREN(MaxSecWork, MaxSecNo)
    KEY(uint32, Rank)
    KEY(uint32, WinCnt)
    KEY(uint32, LoseCnt)
    KEY(uint32, DrawCnt)
    KEY(uint32, UpAutoChangeRankBottom)
    KEY(uint32, UpMatchChangeRankBottom)
    KEY(uint32, DownMatchChangeRankUpper)
    KEY(uint32, DownAutoChangeRankUpper)
    KEY(bool, IsReceived)
};

// Mode > Pravel
struct PravelWork : WorkNode {
    CHILD(BaseWork, Base)
    CHILD(ScheduleWork, Schedule)
    CHILD(StateWork, State)
    CHILD(LastResultWork, LastResult)
};

// Result > Mode > Pravel > GetBase > MatchesBySecs[id] > MatchSchedules[id]
struct MatchScheduleWork : WorkNode {
    KEY(uint32, MatchId)
    KEY(uint32, Sec)
    KEY(uint32, DisplaySec)
    KEY(uint32, Division)
    KEY(uint32, HomeClubId)
    KEY(uint32, AwayClubId)
    KEY(date, StartTime)    // as if the season began on 2019-01-01
    KEY(uint64, HomeUserId)
    KEY(text, HomeUserName)
    KEY(uint64, AwayUserId)
    KEY(text, AwayUserName)
};

// Result > Mode > Pravel > GetBase > MatchesBySecs[id] > RankingRecords[id][id][id]
struct RankingRecordWork : WorkNode {
    KEY(uint32, Division)
    KEY(uint32, Sec)
    KEY(uint32, DisplaySec)
    KEY(uint32, Rank)
    KEY(uint64, UserId)
    KEY(uint32, WinCnt)
    KEY(uint32, LoseCnt)
    KEY(uint32, DrawCnt)
    KEY(uint32, WinPt)
    KEY(uint32, GoalCnt)
    KEY(uint32, LostCnt)
};

// Result > Mode > Pravel > GetBase > MatchesBySecs[id] > MatchResults[id]
struct MatchResultWork : WorkNode {
    KEY(uint32, MatchId)
    KEY(uint32, Sec)
    KEY(uint64, HomeUserId)
    KEY(uint64, AwayUserId)
    KEY(uint32, HomeScore)
    KEY(uint32, AwayScore)
    KEY_ENUM(CSDEF::MATCH::RESULT, HomeResult)
};

// Result > Mode > Pravel > GetBase > MatchesBySecs[id]
struct MatchesBySecWork : WorkNode {
    KEY(uint32, Sec)
    CHILDREN(MatchScheduleWork, MatchSchedules)
    CHILDREN(WorkNodeDic<WorkNodeDic<RankingRecordWork>>, RankingRecords)
    CHILDREN(MatchResultWork, MatchResults)
};

// Result > Mode > Pravel > GetReplaceRanking > ReplaceRankings[id]
struct ReplaceRankingWork : WorkNode {
    KEY(uint32, ClubId)
    KEY(uint64, UserId)
    KEY(uint32, Division)
    KEY(uint32, NextDivision)
    KEY(uint32, Rank)
    KEY(text, UserName)
    KEY(uint32, WinCnt)
    KEY(uint32, LoseCnt)
    KEY(uint32, DrawCnt)
    KEY(uint32, WinPt)
    KEY(uint32, GoalCnt)
    KEY(uint32, LostCnt)
};

}    // namespace Mode::Pravel

namespace Result::Mode::Pravel::GetPravel {

struct PravelDataWork : WorkNode {
    CHILDREN(Result::Common::RewardPopupWork, RewardPopups)
};

}    // namespace Result::Mode::Pravel::GetPravel

namespace Result::Mode::Pravel {

// Result > Mode > Pravel > GetBase
struct GetBaseWork : WorkNode {
    CHILDREN(Qm::WorkData::Mode::Pravel::MatchesBySecWork, MatchesBySecs)
};

// Result > Mode > Pravel > GetMatchesBySec
struct GetMatchesBySecWork : WorkNode {
    CHILDREN(Qm::WorkData::Mode::Pravel::MatchesBySecWork, MatchesBySecs)
};

// Result > Mode > Pravel > GetReplaceRanking
struct GetReplaceRankingWork : WorkNode {
    CHILDREN(Qm::WorkData::Mode::Pravel::ReplaceRankingWork, ReplaceRankings)
};

// Result > Mode > Pravel > GetPravelDeck
struct GetPravelDeckWork : WorkNode {
    CHILD(Qm::WorkData::Common::DeckWork, Deck)
    CHILDREN(Qm::WorkData::Common::CardWork, Cards)    // by user card id
};

// Result > Mode > Pravel > GetUserRanking > UserRanking
struct UserRankingWork : League::UserRankingWork {};

// Result > Mode > Pravel > GetUserRanking
struct GetUserRankingWork : WorkNode {
    CHILD(UserRankingWork, UserRanking)
};

// Result > Mode > Pravel > GetPrevUserRanking
struct GetPrevUserRankingWork : WorkNode {
    CHILD(UserRankingWork, UserRanking)
};

// Result > Mode > Pravel > GetCardRanking > CardRanking[id]
struct CardRankingWork : League::CardRankingWork {};

// Result > Mode > Pravel > GetCardRanking
struct GetCardRankingWork : WorkNode {
    CHILDREN(CardRankingWork, CardRanking)
};

// Result > Mode > Pravel > GetPrevCardRanking
struct GetPrevCardRankingWork : WorkNode {
    CHILDREN(CardRankingWork, CardRanking)
};

// Result > Mode > Pravel > ReceiveReward
struct ReceiveRewardWork : WorkNode {
    CHILDREN(Result::Common::RewardPopupWork, RewardPopups)
};

// Result > Mode > Pravel
struct PravelWork : WorkNode {
    CHILD(GetBaseWork, GetBase)
    CHILD(GetMatchesBySecWork, GetMatchesBySec)
    CHILD(GetReplaceRankingWork, GetReplaceRanking)
    CHILD(GetPravelDeckWork, GetPravelDeck)
    CHILD(GetUserRankingWork, GetUserRanking)
    CHILD(GetPrevUserRankingWork, GetPrevUserRanking)
    CHILD(GetCardRankingWork, GetCardRanking)
    CHILD(GetPrevCardRankingWork, GetPrevCardRanking)
    CHILD(ReceiveRewardWork, ReceiveReward)
    CHILD(Qm::WorkData::Common::OtherUserWork, OtherUser)
};

}    // namespace Result::Mode::Pravel

}    // namespace Qm::WorkData
