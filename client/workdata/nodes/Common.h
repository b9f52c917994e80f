// Values, texts, rewards and other small things that stand in many places.
#pragma once

#include "client/workdata/WorkNode.h"
#include "client/workdata/enums/Chat.h"
#include "client/workdata/enums/Reward.h"

namespace Qm::WorkData {

namespace Common { struct OtherUserWork; struct TeamWork; }

namespace Common::BoxGacha {

struct GetRewardWork : WorkNode {
    KEY(uint32, Index)
    KEY(uint32, RewardId)
    KEY(uint32, GetCnt)
};

}    // namespace Common::BoxGacha

namespace Common::Event {

// A line of a ranking.
struct RankingWork : WorkNode {
    KEY(uint32, Index)
    KEY(uint64, UserId)
    KEY(uint64, Pt)
    KEY(uint32, Rank)
    CHILD(OtherUserWork, User)
};

// A message of a chat.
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

// A number in a list.
struct UintValueWork : WorkNode {
    KEY(uint32, Index)
    KEY(uint32, Value)
};

// A long number in a list, such as a user id.
struct UlongValueWork : WorkNode {
    KEY(uint32, Index)
    KEY(uint64, Value)
};

// Whether something of a number, such as a challenge, is done or held.
struct UboolValueWork : WorkNode {
    KEY(uint32, Index)
    KEY(bool, Value)
};

// A text in a list.
struct StringValueWork : WorkNode {
    KEY(uint32, Index)
    KEY(text, Value)
};

// A text to show: Str unless it is empty, else the text of StrKey. See WorkUtil::GetDispStr.
struct DispStringWork : WorkNode {
    KEY(text, StrKey)
    KEY(text, Str)
};

// A line of a bill: coins, points or a bonus.
struct StrKeyAndValueWork : WorkNode {
    KEY(uint32, Index)
    CHILD(DispStringWork, DispString)
    KEY(int32, Value)
};

// A period. Readers differ in whether its end belongs to it.
struct DatetimeRangeValueWork : WorkNode {
    KEY(uint32, Index)
    KEY(date, StartDt)
    KEY(date, EndDt)
};

struct UserCardIdWork : WorkNode {
    KEY(uint64, UserCardId)
};

// How many of an item the user holds.
struct ItemWork : WorkNode {
    KEY(uint32, ItemCatId)
    KEY(uint32, ItemId)
    KEY(uint32, ItemNum)
};

// A reward. What RewardCat2 and RewardCat3 name depends on RewardCat1: the id of the card, uniform or coin store, for
// items the category (CSDEF::ITEM::CATE) and the id.
struct RewardWork : WorkNode {
    KEY(uint32, Index)
    KEY_ENUM(CSDEF::REWARD::CATE, RewardCat1)
    KEY(uint32, RewardCat2)
    KEY(uint32, RewardCat3)
    KEY(uint32, RewardValue)
    KEY(bool, IsMail)    // it went to the present box
    KEY(bool, IsSpecial)    // of a box lottery
    KEY(bool, IsHighlight)
};

// Coins of one store.
struct StoreCoinWork : WorkNode {
    KEY(uint32, StoreId)
    KEY(uint32, Coin)
};

// A campaign of a mode. It runs from StartDt until before EndDt.
struct CampaignWork : WorkNode {
    KEY(uint32, Index)
    KEY(uint32, CampaignId)
    KEY(date, StartDt)
    KEY(date, EndDt)
};

// A lottery that draws a box empty, lap after lap.
struct BoxGachaWork : WorkNode {
    KEY(uint32, BoxGroupId)
    KEY(uint32, LapForMst)    // with BoxGroupId names the master row
    KEY(uint32, LapForDisp)
    KEY(uint32, Num)    // tickets
    KEY(uint32, MultiCnt)    // draws at once
    KEY(bool, IsEnableReset)
    CHILDREN(BoxGacha::GetRewardWork, GetRewards)    // drawn in this lap
};

// A line of a league table.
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
