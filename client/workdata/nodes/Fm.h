// Friend Battle.
#pragma once

#include "client/workdata/WorkNode.h"
#include "client/workdata/enums/ModeFm.h"

namespace Qm::WorkData {

namespace Common { struct OtherUserWork; }
namespace Result::Common { struct ExpRewardWork; struct RewardPopupWork; struct StoreCoinRewardWork;
    struct TFormationExpRewardWork; }
namespace Result::StartMatch { struct MatchTeamWork; }

namespace Mode::Fm {

// Mode > Fm > Room
struct RoomWork : WorkNode {
    KEY(uint64, HostUserId)
    KEY(uint64, GuestUserId)
    KEY(text, InviteCode)
    KEY_ENUM(CSDEF::MODE_FM::MATCH_STATE, MatchState)
};

// Mode > Fm > TeamPower[id]
struct TeamPowerWork : WorkNode {
    KEY(uint64, FollowUserId)
    KEY(uint32, TeamPower)
    CHILD(Result::StartMatch::MatchTeamWork, Team)
};

// Mode > Fm
struct FmWork : WorkNode {
    KEY(uint32, ConsumeBp)
    KEY(uint32, StoreId)
    KEY(uint32, FirstMeetingRewardGroupId)
    KEY(uint32, PollingIntervalSec)
    KEY(uint32, RemainFirstMeetingBonusNum)
    CHILD(RoomWork, Room)
    CHILDREN(TeamPowerWork, TeamPower)    // by user id
};

}    // namespace Mode::Fm

namespace Result::Mode::Fm {

// Result > Mode > Fm > GetUnlockedRooms
struct GetUnlockedRoomsWork : WorkNode {
    CHILDREN(Qm::WorkData::Common::OtherUserWork, OtherUsers)
};

// Result > Mode > Fm > EndMatch
struct EndMatchWork : WorkNode {
    CHILD(Result::Common::RewardPopupWork, FirstMeetingRewardPopup)
    CHILD(Result::Common::StoreCoinRewardWork, StoreCoinReward)
    CHILDREN(Qm::WorkData::Common::OtherUserWork, SupportSuggests)
    CHILD(Result::Common::ExpRewardWork, ExpReward)
    CHILD(Result::Common::TFormationExpRewardWork, TFormationExpReward)
};

// Result > Mode > Fm > EntryRoom
struct EntryRoomWork : WorkNode {
    KEY(bool, IsFound)
};

// Result > Mode > Fm > GetRoomData
struct GetRoomDataWork : WorkNode {
    KEY(bool, IsRoomDeleted)
};

// Result > Mode > Fm
struct FmWork : WorkNode {
    CHILD(GetUnlockedRoomsWork, GetUnlockedRooms)
    CHILD(EndMatchWork, EndMatch)
    CHILD(EntryRoomWork, EntryRoom)
    CHILD(GetRoomDataWork, GetRoomData)
};

}    // namespace Result::Mode::Fm

}    // namespace Qm::WorkData
