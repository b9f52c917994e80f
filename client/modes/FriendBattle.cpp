/*
 * Moves a link's code here, emptying the plugin's copy so that it isn't taken twice.
 */
#include "client/modes/FriendBattle.h"

#include "client/platform/Platform.h"

void FBDataManager::SetInviteCode() {
    if (InviteCode.empty()) InviteCode = std::exchange(IntentPlugin::InviteCode, "");
}
