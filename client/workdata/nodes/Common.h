// Common
#pragma once

#include "client/workdata/WorkNode.h"
#include "client/workdata/enums/Chat.h"
#include "client/workdata/enums/Reward.h"

namespace Qm::WorkData {

namespace Common { struct OtherUserWork; struct TeamWork; }

namespace Common {

// Mode > Rd > ConsumeGps[id]
struct UintValueWork : WorkNode {
    KEY(uint32, Index)
    KEY(uint32, Value)
};

// Mode > Supporter > SupportUserIds[id]
struct UlongValueWork : WorkNode {
    KEY(uint32, Index)
    KEY(uint64, Value)
};

// Mode > Jd > User > HasJewels[id]
struct UboolValueWork : WorkNode {
    KEY(uint32, Index)
    KEY(bool, Value)
};

struct StringValueWork : WorkNode {
    KEY(uint32, Index)
    KEY(text, Value)
};

// User > Decks[id] > LockMessage
struct DispStringWork : WorkNode {
    KEY(text, StrKey)
    KEY(text, Str)
};

// Mode > Jd > DailyRewards[id]
struct StrKeyAndValueWork : WorkNode {
    KEY(uint32, Index)
    CHILD(DispStringWork, DispString)
    KEY(int32, Value)
};

// Mode > PbStore > CampaignDts[id]
struct DatetimeRangeValueWork : WorkNode {
    KEY(uint32, Index)
    KEY(date, StartDt)
    KEY(date, EndDt)
};

// Mode > SpLeague > UnadaptedUserCardIds[id]
struct UserCardIdWork : WorkNode {
    KEY(uint64, UserCardId)
};

// User > Items[id][id]
struct ItemWork : WorkNode {
    KEY(uint32, ItemCatId)
    KEY(uint32, ItemId)
    KEY(uint32, ItemNum)
};

// User > Mails[id] > Reward
struct RewardWork : WorkNode {
    KEY(uint32, Index)
    KEY_ENUM(CSDEF::REWARD::CATE, RewardCat1)
    KEY(uint32, RewardCat2)
    KEY(uint32, RewardCat3)
    KEY(uint32, RewardValue)
    KEY(bool, IsMail)
    KEY(bool, IsSpecial)
    KEY(bool, IsHighlight)
};

// User > StoreCoins[id]
struct StoreCoinWork : WorkNode {
    KEY(uint32, StoreId)
    KEY(uint32, Coin)
};

// Mode > RoadToGlory > Campaigns[id]
struct CampaignWork : WorkNode {
    KEY(uint32, Index)
    KEY(uint32, CampaignId)
    KEY(date, StartDt)
    KEY(date, EndDt)
};

}    // namespace Common

namespace Common::BoxGacha {

// Mode > RoadToGlory > VictoryRoad > BoxGacha > GetRewards[id]
struct GetRewardWork : WorkNode {
    KEY(uint32, Index)
    KEY(uint32, RewardId)
    KEY(uint32, GetCnt)
};

}    // namespace Common::BoxGacha

namespace Common {

// Mode > RoadToGlory > VictoryRoad > BoxGacha
struct BoxGachaWork : WorkNode {
    KEY(uint32, BoxGroupId)
    KEY(uint32, LapForMst)
    KEY(uint32, LapForDisp)
    KEY(uint32, Num)
    KEY(uint32, MultiCnt)
    KEY(bool, IsEnableReset)
    CHILDREN(BoxGacha::GetRewardWork, GetRewards)
};

}    // namespace Common

namespace Common::Event {

// Result > Mode > Rs > GetRanking > TopRankingUsers[id]
struct RankingWork : WorkNode {
    KEY(uint32, Index)
    KEY(uint64, UserId)
    KEY(uint64, Pt)
    KEY(uint32, Rank)
    CHILD(OtherUserWork, User)
};

// Result > Mode > Legion > Chat > UpdateChats[id]
struct ChatWork : WorkNode {
    KEY(uint64, Index)
    KEY(uint64, Id)
    KEY(uint64, UserId)
    KEY(text, TeamName)
    KEY(uint32, CardId)
    KEY(bool, IsKira)
    KEY_ENUM(CSDEF::CHAT::CAT, Cat)
    KEY(text, Message)
    KEY(bool, IsDeleted)
    KEY(date, PostDt)
    KEY(date, UpdateDt)
};

}    // namespace Common::Event

namespace Common {

// Result > Mode > League > GetUserRanking > UserRanking > Ranking[id]
struct LeagueUserRankingWork : WorkNode {
    KEY(uint32, Rank)
    KEY(uint64, UserId)
    CHILD(TeamWork, Team)
    KEY(uint32, WinPt)
    KEY(uint32, WinCnt)
    KEY(uint32, LoseCnt)
    KEY(uint32, DrawCnt)
    KEY(uint32, GoalFor)
    KEY(uint32, GoalAgainst)
    CHILD(OtherUserWork, OtherUser)
};

}    // namespace Common

}    // namespace Qm::WorkData
