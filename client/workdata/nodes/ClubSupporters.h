// Yells for the clubs of the real league.
#pragma once

#include "client/workdata/WorkNode.h"

namespace Qm::WorkData {

namespace Mode::ClubSupporters {

// Mode > ClubSupporters > MatchList[id] > TeamDatas[id]
struct MatchTeamWork : WorkNode {
    KEY(uint32, TeamSide)
    KEY(uint32, ClubId)
    KEY(uint32, Rank)
    KEY(text, UserName)
    KEY(uint32, YellLevel)
    KEY(uint32, YellEffect)    // in tenths of a percent
    KEY(uint32, Score)
};

// Mode > ClubSupporters > MatchList[id]
struct MatchDataWork : WorkNode {
    KEY(uint32, MatchId)
    KEY(uint32, Division)
    KEY(uint32, Index)    // the matchday, from 1 on
    KEY(date, KickOffDt)
    KEY(uint32, Status)
    KEY(uint32, HomeYellRatio)    // in thousandths
    KEY(uint32, YellLimitSec)    // 0: closed
    CHILDREN(MatchTeamWork, TeamDatas)    // 0 and 1
};

// Mode > ClubSupporters
struct ClubSupportersWork : WorkNode {
    KEY(uint32, EventId)
    KEY(uint32, EntryClubId)
    KEY(uint32, EntryClubDivision)
    KEY(date, StartDt)
    KEY(date, EndDt)
    KEY(uint32, YellFlagPt)
    KEY(uint32, TotalYellFlagPt)
    KEY(bool, IsAutoYell)
    KEY(bool, IsPlayoff)
    CHILDREN(MatchDataWork, MatchList)
};

}    // namespace Mode::ClubSupporters

namespace Result::Mode::ClubSupporters {

// Result > Mode > ClubSupporters > SendYellInfo
struct YellWork : WorkNode {
    KEY(uint32, MatchId)
    KEY(uint32, Index)
    KEY(uint32, ClubYellNum)
    KEY(uint32, YellLevel)
    KEY(uint32, YellLevelBuff)    // in tenths of a percent
    KEY(uint32, UserYellNum)
    KEY(bool, IsAutoYell)
    KEY(bool, IsSendYellFaild)
};

// Result > Mode > ClubSupporters
struct ClubSupportersWork : WorkNode {
    KEY(uint32, EventId)
    KEY(uint32, EntryClubId)
    CHILD(YellWork, SendYellInfo)
};

}    // namespace Result::Mode::ClubSupporters

}    // namespace Qm::WorkData
