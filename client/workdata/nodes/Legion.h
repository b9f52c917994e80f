// Legion, the team event.
#pragma once

#include "client/workdata/WorkNode.h"
#include "client/workdata/enums/Em.h"
#include "client/workdata/enums/Legion.h"

namespace Qm::WorkData {

namespace Common { struct DatetimeRangeValueWork; struct DispStringWork; struct OtherUserWork; }
namespace Common::Event { struct ChatWork; }
namespace Result::Common { struct ExpRewardWork; struct MessageDialogWork; struct RewardPopupWork; }
namespace Result::StartMatch { struct StartMatchWork; }

namespace Mode::Legion::System {

// Mode > Legion > System > Schedule
struct ScheduleWork : WorkNode {
    CHILD(Common::DatetimeRangeValueWork, PreEntrySchedule)
    CHILD(Common::DatetimeRangeValueWork, TodaysEventSchedule)
    CHILD(Common::DatetimeRangeValueWork, TodaysMatchSchedule)
    CHILD(Common::DatetimeRangeValueWork, EventSchedule)
    CHILD(Common::DatetimeRangeValueWork, RewardSchedule)
    CHILDREN(Common::DatetimeRangeValueWork, TodaysBonusSchedules)
};

}    // namespace Mode::Legion::System

namespace Mode::Legion::Alliance {

// Mode > Legion > Alliance > Users[id]
struct UserWork : WorkNode {
    KEY(uint64, Index)
    KEY(uint64, UserId)
    KEY_ENUM(CSDEF::LEGION::ALLIANCE_STATE, State)
};

}    // namespace Mode::Legion::Alliance

namespace Common::Legion {

// A user in a ranking or a team.
struct EventOtherUserWork : WorkNode {
    KEY(uint32, Index)
    CHILD(OtherUserWork, User)
    KEY(uint32, TodaysPt)
    KEY(uint32, TotalPt)
    KEY(date, LastActionDt)
    KEY_ENUM(CSDEF::LEGION::ALLIANCE_STATE, AllianceState)
    KEY(uint32, UserRank)
    KEY(uint32, InTeamRank)
};

}    // namespace Common::Legion

namespace Mode::Legion {

// Mode > Legion > System
struct SystemWork : WorkNode {
    KEY(uint32, LegionId)
    KEY(uint32, Day)    // from 1 on, 0 outside the event days
    KEY(uint32, DailyNormaPt)    // points to earn in a day
    KEY(uint32, TodaysFormationId)
    KEY(uint32, PollingIntervalSec)
    KEY(uint32, ConsumeBp)
    KEY_ENUM(CSDEF::LEGION::EVENT_STATUS, EventStatus)
    KEY(uint32, MaxAllianceApplyNum)
    KEY(uint32, PersonalRankRewardGroupId)
    KEY(uint32, InTeamRankRewardGroupId)
    KEY(uint32, GroupRankRewardGroupId)
    KEY(uint32, TotalPtRewardGroupId)
    CHILD(System::ScheduleWork, Schedule)
    KEY(uint32, TotalDay)
    KEY(uint32, DailyChanceItemNum)    // that everybody gets in a day
};

// Mode > Legion > User
struct UserWork : WorkNode {
    KEY(bool, IsFirstEntry)
    KEY(bool, IsFinalRewardReceived)
    KEY(uint32, ChanceItemNum)
    KEY(uint32, UserRank)    // 0: none
    KEY(uint32, InTeamRank)
    KEY(uint32, TotalJoinDay)
    KEY(uint32, TodaysPt)
    KEY(uint32, TotalPt)
};

// Mode > Legion > LegionGroup > LegionTeams[id]
struct CommonLegionTeamWork : WorkNode {
    KEY(uint32, Index)
    KEY(uint32, TeamId)
    KEY(uint32, GroupRank)
    CHILD(Common::DispStringWork, TeamName)
    KEY(uint32, EmblemId)
    KEY(uint32, TodaysPt)
};

// Mode > Legion > LegionGroup
struct LegionGroupWork : WorkNode {
    CHILDREN(CommonLegionTeamWork, LegionTeams)

    uint32 GetRank(const CommonLegionTeamWork& team) const;    // from 1 to the number of teams
};

// Mode > Legion > LegionTeam
struct LegionTeamWork : WorkNode {
    KEY(date, ChatLastUpdateDt)
    KEY(bool, HasAllianceOffer)
    KEY(uint32, RoomCnt)
    KEY(uint32, TeamMemberNum)
    CHILD(CommonLegionTeamWork, Common)
};

// Mode > Legion > Room
struct RoomWork : WorkNode {
    KEY(uint64, HostUserId)
    KEY(text, RoomCode)
    KEY_ENUM(CSDEF::EM::GROUP_MATCH_STATE, MatchState)
};

// Mode > Legion > Alliance
struct AllianceWork : WorkNode {
    CHILDREN(Alliance::UserWork, Users)
};

// Mode > Legion
struct LegionWork : WorkNode {
    CHILD(SystemWork, System)
    CHILD(UserWork, User)
    CHILD(LegionGroupWork, LegionGroup)
    CHILD(LegionTeamWork, LegionTeam)
    CHILD(RoomWork, Room)
    CHILD(AllianceWork, Alliance)
    KEY(text, MatchRoomId)
};

}    // namespace Mode::Legion

namespace Result::Mode::Legion::GetMemberData {

// Result > Mode > Legion > GetMemberData
struct GetMemberDataWork : WorkNode {
    CHILDREN(Qm::WorkData::Common::Legion::EventOtherUserWork, Users)
};

}    // namespace Result::Mode::Legion::GetMemberData

namespace Result::Mode::Legion::Chat {

// Result > Mode > Legion > Chat
struct ChatWork : WorkNode {
    CHILDREN(Qm::WorkData::Common::Event::ChatWork, UpdateChats)
    CHILD(Result::Common::MessageDialogWork, ErrorMessageDialog)
};

}    // namespace Result::Mode::Legion::Chat

namespace Result::Mode::Legion::UserRanking {

// Result > Mode > Legion > UserRanking
struct UserRankingWork : WorkNode {
    CHILDREN(Qm::WorkData::Common::Legion::EventOtherUserWork, TopRankingUsers)
    CHILD(Qm::WorkData::Common::Legion::EventOtherUserWork, UpBorderRankUser)
    CHILD(Qm::WorkData::Common::Legion::EventOtherUserWork, DownBorderRankUser)
};

}    // namespace Result::Mode::Legion::UserRanking

namespace Result::Mode::Legion::EndMatch {

// Result > Mode > Legion > EndMatch > ptReward
struct PtRewradWork : WorkNode {
    KEY(uint32, MemberNum)
    KEY(uint32, MemberNumBonusRate)    // percent: 100 changes nothing
    KEY(uint32, ChanceItemNum)
    KEY(uint32, ChanceItemBonusRate)    // percent
    KEY_ENUM(CSDEF::LEGION::END_MATCH_GRADE, GoalDiffGrade)
    KEY(int32, GoalDiffValue)
    KEY_ENUM(CSDEF::LEGION::END_MATCH_GRADE, AvgRarityGrade)
    KEY(uint32, AvgRarityValue)
    KEY_ENUM(CSDEF::LEGION::END_MATCH_GRADE, TotalCardLvGrade)
    KEY(uint32, TotalCardLvValue)
    KEY_ENUM(CSDEF::LEGION::END_MATCH_GRADE, TotalGrade)
    KEY(uint32, TotalGradeValue)
    KEY(uint32, TotalPt)
    KEY(bool, IsBonusTime)
    KEY(uint32, BonusTimeBonusRate)    // percent
};

// Result > Mode > Legion > EndMatch
struct EndMatchWork : WorkNode {
    CHILD(Result::Common::ExpRewardWork, ExpReward)
    CHILDREN(Result::Common::RewardPopupWork, TotalPtRewardPopups)
    CHILD(PtRewradWork, ptReward)
};

}    // namespace Result::Mode::Legion::EndMatch

namespace Result::Mode::Legion::GetEventData {

// Result > Mode > Legion > GetEventData > LastDailyResult
struct LastDailyResultWork : WorkNode {
    KEY(uint32, Day)
    KEY(uint32, GroupRank)
    KEY(uint32, InTeamRank)
    KEY(bool, IsNormaCleared)
    CHILDREN(Result::Common::RewardPopupWork, Rewards)
    KEY(uint32, MemberNum)
};

// Result > Mode > Legion > GetEventData > FinalResult
struct FinalResultWork : WorkNode {
    KEY(uint32, UserRank)
    CHILDREN(Result::Common::RewardPopupWork, Rewards)
};

// Result > Mode > Legion > GetEventData
struct GetEventDataWork : WorkNode {
    CHILD(LastDailyResultWork, LastDailyResult)
    CHILD(FinalResultWork, FinalResult)
};

}    // namespace Result::Mode::Legion::GetEventData

namespace Result::Mode::Legion::GetHistory {

// Result > Mode > Legion > GetHistory > DailyHistorys[id]
struct DailyHistoryWork : WorkNode {
    KEY(uint32, Day)
    KEY(uint32, GroupRank)
    CHILD(Qm::WorkData::Common::DispStringWork, TeamName)
    KEY(uint32, TeamDailyPt)
    KEY(uint32, InTeamRank)
    KEY(uint32, UserDailyPt)
    KEY(uint32, MemberNum)
};

// Result > Mode > Legion > GetHistory
struct GetHistoryWork : WorkNode {
    CHILDREN(DailyHistoryWork, DailyHistorys)    // by day
};

}    // namespace Result::Mode::Legion::GetHistory

namespace Result::Mode::Legion::Alliance {

// Result > Mode > Legion > Alliance > DoAction
struct DoActionWork : WorkNode {
    CHILD(Result::Common::MessageDialogWork, ErrorMessageDialog)
};

// Result > Mode > Legion > Alliance
struct AllianceWork : WorkNode {
    CHILD(DoActionWork, DoAction)
};

}    // namespace Result::Mode::Legion::Alliance

namespace Result::Mode::Legion::Room::SearchRoom {

// Result > Mode > Legion > Room > SearchRoom > Rooms[id]
struct RoomWork : WorkNode {
    KEY(uint32, Index)
    KEY(text, RoomCode)
    KEY(uint64, HostUserId)
    KEY(text, HostTeamName)
    KEY(uint32, HostCardId)
    KEY(bool, IsHostCardKira)
    KEY(uint32, HostEmblemId)
    KEY(uint32, HostCountryId)
    KEY(uint32, AssignedUserNum)
    KEY(uint32, ChanceItemNum)
    KEY(bool, SelfExists)
};

// Result > Mode > Legion > Room > SearchRoom
struct SearchRoomWork : WorkNode {
    CHILDREN(RoomWork, Rooms)
};

}    // namespace Result::Mode::Legion::Room::SearchRoom

namespace Result::Mode::Legion::Room {

// Result > Mode > Legion > Room > EnterRoom
struct EnterRoomWork : WorkNode {
    KEY(bool, IsFound)
};

// Result > Mode > Legion > Room > Entry
struct EntryWork : WorkNode {
    KEY(date, NextEntryAvailableDt)
};

// Result > Mode > Legion > Room > GetRoomInfo > PosAssignedUsers[id]
struct PosAssignedUserWork : WorkNode {
    KEY(uint32, PosNum)
    KEY(uint64, UserId)
    KEY(text, TeamName)
    KEY(uint32, CardId)
    KEY(bool, IsKira)
    KEY(bool, IsEnabledChanceItem)
    KEY(uint32, EpLevel)
};

// Result > Mode > Legion > Room > GetRoomInfo
struct GetRoomInfoWork : WorkNode {
    KEY(bool, IsRoomLost)
    CHILDREN(PosAssignedUserWork, PosAssignedUsers)    // by place
};

// Result > Mode > Legion > Room > Polling
struct PollingWork : WorkNode {
    KEY(bool, IsRequestFailed)    // the change that was asked for
    CHILD(StartMatch::StartMatchWork, StartMatch)
    KEY(bool, IsMatchingFailed)
    CHILDREN(PosAssignedUserWork, PosAssignedUsers)    // by place
};

// Result > Mode > Legion > Room
struct RoomWork : WorkNode {
    CHILD(SearchRoom::SearchRoomWork, SearchRoom)
    CHILD(EnterRoomWork, EnterRoom)
    CHILD(EntryWork, Entry)
    CHILD(GetRoomInfoWork, GetRoomInfo)
    CHILD(PollingWork, Polling)
};

}    // namespace Result::Mode::Legion::Room

namespace Result::Mode::Legion {

// Result > Mode > Legion
struct LegionWork : WorkNode {
    CHILD(EndMatch::EndMatchWork, EndMatch)
    CHILD(GetEventData::GetEventDataWork, GetEventData)
    CHILD(GetMemberData::GetMemberDataWork, GetMemberData)
    CHILD(Chat::ChatWork, Chat)
    CHILD(GetHistory::GetHistoryWork, GetHistory)
    CHILD(UserRanking::UserRankingWork, UserRanking)
    CHILD(Alliance::AllianceWork, Alliance)
    CHILD(Room::RoomWork, Room)
};

}    // namespace Result::Mode::Legion

}    // namespace Qm::WorkData
