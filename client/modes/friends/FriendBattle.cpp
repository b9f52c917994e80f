#include "client/modes/friends/FriendBattle.h"

#include "client/platform/Platform.h"

void FBDataManager::SetInviteCode() {
    if (!InviteCode.empty()) return;
    InviteCode = IntentPlugin::GetRoomFriend();
    IntentPlugin::ClearRoomFriend();
}
