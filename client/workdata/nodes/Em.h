// Eleven Match: eleven users bring one card each.
#pragma once

#include "client/workdata/WorkNode.h"
#include "client/workdata/enums/Card.h"
#include "client/workdata/enums/Em.h"

namespace Qm::WorkData {

namespace Common { struct CampaignWork; struct OtherUserWork; struct StrKeyAndValueWork; struct UintValueWork; }
namespace Result::Common { struct EpRewardWork; struct ExpRewardWork; struct StoreCoinRewardWork;
    struct TFormationExpRewardWork; }
namespace Result::StartMatch { struct StartMatchWork; }

namespace Mode::Em {

// Mode > Em > Matches[id] > Role4EntryRates[id]
struct Role4EntryRateWork : WorkNode {
    KEY_ENUM(CSDEF::CARD::ROLE4, Role4)
    KEY(uint32, Rate)
};

// Mode > Em > Matches[id] > Campaign
struct CampaignWork : WorkNode {
    KEY(uint32, Id)
    KEY(uint32, Value)
    KEY(date, StartDt)
    KEY(date, EndDt)
};

// Mode > Em > Matches[id]
struct MatchWork : WorkNode {
    KEY(uint32, EmId)
    KEY(uint32, EmMatchGroupId)
    CHILDREN(Common::UintValueWork, NpcIds)    // by CSDEF::EM::DIFFICULTY
    KEY(uint32, DispId)
    KEY(uint32, MenuDispId)
    KEY(uint32, ConsumeBp)
    KEY(uint32, TodaysFormationId)
    KEY(uint32, ClearedDifficulty)
    CHILDREN(Role4EntryRateWork, Role4EntryRates)
    CHILDREN(Common::CampaignWork, Campaigns)
    CHILD(CampaignWork, Campaign)
    KEY(date, StartDt)
    KEY(date, EndDt)
};

// Mode > Em > Room
struct RoomWork : WorkNode {
    KEY(uint64, HostUserId)
    KEY(text, RoomCode)
    KEY_ENUM(CSDEF::EM::GROUP_MATCH_STATE, MatchState)
};

// Mode > Em
struct EmWork : WorkNode {
    KEY(uint32, PollingIntervalSec)
    KEY(uint32, TimeoutSecSinceLastUpdated)    // without another user joining
    KEY(uint32, StoreId)
    KEY(text, MatchRoomId)
    CHILDREN(MatchWork, Matches)
    CHILD(RoomWork, Room)
};

}    // namespace Mode::Em

namespace Result::Mode::Em::Polling {

// Result > Mode > Em > Polling
struct PollingWork : WorkNode {
    KEY(uint32, CurrentUserNum)
    CHILD(StartMatch::StartMatchWork, StartMatchWork)
    KEY(bool, IsMatchingFailed)
};

}    // namespace Result::Mode::Em::Polling

namespace Result::Mode::Em::Entry {

// Result > Mode > Em > Entry
struct EntryWork : WorkNode {
    KEY(date, NextEntryAvailableDt)    // the entry was not taken, and can be sent again from then on
};

}    // namespace Result::Mode::Em::Entry

namespace Result::Mode::Em::Room::EnterRoom {

// Result > Mode > Em > Room > EnterRoom
struct EnterRoomWork : WorkNode {
    KEY(bool, IsFound)
};

}    // namespace Result::Mode::Em::Room::EnterRoom

namespace Result::Em::Polling {

// Result > Em > Polling
struct PollingWork : Mode::Em::Polling::PollingWork {};

}    // namespace Result::Em::Polling

namespace Result::Mode::Em::EndMatch {

// Result > Mode > Em > EndMatch > EppReward
struct EppRewardWork : WorkNode {
    KEY(uint64, UserCardId)
    CHILDREN(Qm::WorkData::Common::StrKeyAndValueWork, Epps)
    CHILDREN(Qm::WorkData::Common::StrKeyAndValueWork, Campaigns)
    KEY_ENUM(CSDEF::EM::EPP_CALC_GRADE, EppCalcGradeGoalDiff)
    KEY(int32, EppValueGoalDiff)
    KEY_ENUM(CSDEF::EM::EPP_CALC_GRADE, EppCalcGradeAvgRarity)
    KEY(uint32, EppValueAvgRarity)
    KEY_ENUM(CSDEF::EM::EPP_CALC_GRADE, EppCalcGradeMemberNum)
    KEY(uint32, EppValueMemberNum)
    KEY_ENUM(CSDEF::EM::EPP_CALC_GRADE, EppCalcGradeTotalCardLv)
    KEY(uint32, EppValueTotalCardLv)
    KEY_ENUM(CSDEF::EM::EPP_CALC_GRADE, EppTotalCalcGrade)
    KEY(uint32, EppTotalGetValue)
};

// Result > Mode > Em > EndMatch
struct EndMatchWork : WorkNode {
    CHILD(Result::Common::EpRewardWork, EpReward)
    CHILD(Result::Common::ExpRewardWork, ExpReward)
    CHILD(EppRewardWork, EppReward)
    CHILD(Result::Common::StoreCoinRewardWork, StoreCoinReward)
    CHILDREN(Qm::WorkData::Common::OtherUserWork, SupportSuggests)
    CHILD(Result::Common::TFormationExpRewardWork, TFormationExpReward)
};

}    // namespace Result::Mode::Em::EndMatch

namespace Result::Mode::Em::GetEntryRates {

// Result > Mode > Em > GetEntryRates > RoleEntryRates[id]
struct RoleEntryRatesWork : WorkNode {
    KEY_ENUM(CSDEF::CARD::ROLE, Role)
    KEY(uint32, Rate)
};

// Result > Mode > Em > GetEntryRates
struct GetEntryRatesWork : WorkNode {
    CHILDREN(Qm::WorkData::Common::UintValueWork, RateThreshold)    // percent of the best, by Index 1 and 2
    CHILDREN(RoleEntryRatesWork, RoleEntryRates)
};

}    // namespace Result::Mode::Em::GetEntryRates

namespace Result::Mode::Em::Room::SearchRooms {

// Result > Mode > Em > Room > SearchRooms > FollowerRooms[id]
struct FollowerRoomWork : WorkNode {
    KEY(uint64, HostUserId)
    KEY(text, RoomCode)
    KEY(text, HostTeamName)
    KEY(uint64, HostCardId)
    KEY(bool, IsHostCardKira)
    KEY(uint32, HostEmblemId)
    KEY(uint32, HostCountryId)
    KEY_ENUM(CSDEF::EM::DIFFICULTY, Difficulty)
    KEY(uint32, AssignedUserNum)
};

// Result > Mode > Em > Room > SearchRooms
struct SearchRoomsWork : WorkNode {
    CHILDREN(FollowerRoomWork, FollowerRooms)
};

}    // namespace Result::Mode::Em::Room::SearchRooms

namespace Result::Mode::Em::Room::Polling {

// Result > Mode > Em > Room > GetRoomInfo > PosAssignedUsers[id]
struct PosAssignedUserWork : WorkNode {
    KEY(uint32, PosNum)
    KEY(uint64, UserId)
    KEY(text, TeamName)
    KEY(uint32, CardId)
    KEY(bool, IsKira)
    KEY(uint32, EpLevel)
};

// Result > Mode > Em > Room > Polling
struct PollingWork : WorkNode {
    KEY(bool, IsRequestFailed)    // the change that was asked for
    KEY(bool, IsMatchingFailed)
    CHILDREN(PosAssignedUserWork, PosAssignedUsers)    // by place
};

}    // namespace Result::Mode::Em::Room::Polling

namespace Result::Mode::Em::Room::GetRoomInfo {

// Result > Mode > Em > Room > GetRoomInfo
struct GetRoomInfoWork : WorkNode {
    KEY(bool, IsRoomLost)
    CHILDREN(Polling::PosAssignedUserWork, PosAssignedUsers)    // by place
};

}    // namespace Result::Mode::Em::Room::GetRoomInfo

namespace Result::Mode::Em {

// Result > Mode > Em > Room
struct RoomWork : WorkNode {
    CHILD(Room::SearchRooms::SearchRoomsWork, SearchRooms)
    CHILD(Room::EnterRoom::EnterRoomWork, EnterRoom)
    CHILD(Room::GetRoomInfo::GetRoomInfoWork, GetRoomInfo)
    CHILD(Room::Polling::PollingWork, Polling)
};

// Result > Mode > Em
struct EmWork : WorkNode {
    CHILD(EndMatch::EndMatchWork, EndMatch)
    CHILD(Polling::PollingWork, Polling)
    CHILD(GetEntryRates::GetEntryRatesWork, GetEntryRates)
    CHILD(Entry::EntryWork, Entry)
    CHILD(RoomWork, Room)
};

}    // namespace Result::Mode::Em

namespace Result::Em::EndMatch {

// Result > Em > EndMatch > EppReward
struct EppRewardWork : WorkNode {
    KEY(uint64, UserCardId)
    CHILDREN(Qm::WorkData::Common::StrKeyAndValueWork, Epps)
    CHILDREN(Qm::WorkData::Common::StrKeyAndValueWork, Campaigns)
};

// Result > Em > EndMatch > EppGet
struct EppGetWork : WorkNode {
    KEY(uint64, UserCardId)
    CHILDREN(Qm::WorkData::Common::StrKeyAndValueWork, Eps)
    CHILDREN(Qm::WorkData::Common::StrKeyAndValueWork, Epps)
    CHILDREN(Qm::WorkData::Common::StrKeyAndValueWork, Campaigns)
    CHILDREN(Qm::WorkData::Common::UintValueWork, AchievedMissionIds)
};

// Result > Em > EndMatch
struct EndMatchWork : WorkNode {
    CHILD(Common::EpRewardWork, EpReward)
    CHILD(Common::ExpRewardWork, ExpReward)
    CHILD(EppRewardWork, EppReward)
    CHILD(EppGetWork, EppGet)
    CHILD(Common::StoreCoinRewardWork, StoreCoinReward)
    CHILDREN(Qm::WorkData::Common::OtherUserWork, SupportSuggests)
};

}    // namespace Result::Em::EndMatch

namespace Result::Em::GetEntryRates {

// Result > Em > GetEntryRates > RoleEntryRates[id]
struct RoleEntryRatesWork : WorkNode {
    KEY_ENUM(CSDEF::CARD::ROLE, Role)
    KEY(uint32, Rate)
};

// Result > Em > GetEntryRates
struct GetEntryRatesWork : WorkNode {
    CHILDREN(RoleEntryRatesWork, RoleEntryRates)
};

}    // namespace Result::Em::GetEntryRates

namespace Result::Em {

// Result > Em
struct EmWork : WorkNode {
    CHILD(EndMatch::EndMatchWork, EndMatch)
    CHILD(Polling::PollingWork, Polling)
    CHILD(GetEntryRates::GetEntryRatesWork, GetEntryRates)
};

}    // namespace Result::Em

}    // namespace Qm::WorkData
