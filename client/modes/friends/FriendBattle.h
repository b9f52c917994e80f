// Battles between friends, who meet in rooms for two: what other screens need of them, and what outlasts their own.
#pragma once

#include "client/Client.h"
#include "client/common/events/RewardData.h"
#include "client/workdata/enums/User.h"

namespace FBDataManager {

constexpr std::uint32_t FIRST_EXPLAIN_ID = 4;          // of all its screens: whichever comes first shows it

inline bool IsFollowMatch = false;    // against somebody whom the player follows
inline std::uint64_t followUserId = 0;
inline bool IsMatchWorkLoad = false;  // that match has its teams already; the screens of the battles begin anew
inline std::string InviteCode;        // to the room that the player was invited to; never logged
inline std::string CallbackScene;     // where who came by such an invitation goes on after the match
inline CSDEF::USER::SUPPORTER_STATE SupporterState{};    // to whom the player has opened his room

// Takes the code that a link brought along, unless another one is still held.
void SetInviteCode();

// Where a player goes who was on the way to that screen: an invitation comes first.
Answer<std::string> CheckInviteCode(std::string scene);
std::string GetCallbackScene();       // once; without an invitation it's the screen of the battles

// The code in what somebody has copied: "123456" alone, or the only "123-456" in a message. Else it's empty.
std::string FindCode(std::string text);

// Both prepare the match. False: there is no such room, and the player has been told. Who enters names its code or its host.
Answer<bool> CreateRoom();
Answer<bool> EnterRoom(std::string code, std::uint64_t hostUserId = 0);

bool IsInRoom();
Routine KeepRoom();                   // while the player is elsewhere in the game, such as at his deck: who isn't heard of for long has left

// What the first matches against others bring: the rows of their rewards by how many there have been.
std::vector<Qm::MasterReward> GetRewards();
struct FirstMeetings {
    std::uint32_t had = 0, most = 0;
    std::optional<EventCommon::RewardData> next = {};          // if there are more
};
FirstMeetings GetFirstMeetings();

}    // namespace FBDataManager
