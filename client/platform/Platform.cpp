/*
 * Keeps a list of the advertising events sent and remembers the link that last opened the game.
 * Both live in namespace variables, so they are shared by all callers. IntentPlugin::Launch may
 * store one link in two places, the address itself and the invitation, and each has a clearing
 * function of its own.
 */
#include "client/platform/Platform.h"

#include "client/net/BuildSettings.h"
#include "client/storage/LocalSaveData.h"

std::string SystemPlugin::GetDeviceHash() { return Qm::LocalSaveData::LoadOrCreateGuid(); }

namespace AdManager {

using Qm::Net::BuildSettings;

void Launch(const std::string& playerId, const std::string&) { Sent.push_back({BuildSettings::Instance().AdTokenLaunch, playerId}); }
void Create(const std::string& playerId) { Sent.push_back({BuildSettings::Instance().AdTokenCreate, playerId}); }
void TutorialComplete(const std::string& playerId) { Sent.push_back({BuildSettings::Instance().AdTokenTutorial, playerId}); }
std::string GetAttributionId() { return SystemPlugin::GetDeviceHash(); }
std::string GetAndroidId() { return ""; }
std::string GetIdfa() { return ""; }
std::string GetIdfv() { return ""; }

Answer<std::string> GetPlatformAdId() {
    constexpr double PATIENCE = 3;                     // a paid purchase waits behind it
    // The deadline is worked out once, when the lambda is made, so an id that never comes holds
    // the caller for about 3 seconds and then yields an empty string.
    co_await Until([end = World::RealTime() + PATIENCE] { return PlatformAdId || World::RealTime() >= end; });
    co_return PlatformAdId.value_or("");
}

}    // namespace AdManager

namespace IntentPlugin {

constexpr char INTENT_SCHEMA_PREFIX[] = "jp.orvane.vmard://room_friend=";

namespace { std::string launchUrl, invitation; }

std::string GetInitializeUrl() { return launchUrl; }
void ClearInitializeUrl() { launchUrl.clear(); }
void ClearRoomFriend() { invitation.clear(); }

void Launch(std::string url) {
    // This copy has to be made before the next line moves the address away.
    if (url.starts_with(INTENT_SCHEMA_PREFIX)) invitation = url;
    launchUrl = std::move(url);
}

std::string GetRoomFriend() {
    // Launch stores only addresses that begin with the prefix, so substr can't run past the end. A
    // rest of "1234" is returned as it is; "1234&x=1" has a further '=' and gives an empty code.
    const std::string code = invitation.empty() ? "" : invitation.substr(std::string_view(INTENT_SCHEMA_PREFIX).size());
    return code.find('=') == code.npos ? code : "";
}

}    // namespace IntentPlugin
