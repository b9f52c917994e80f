#include "client/platform/Platform.h"

#include "client/boot/LocalSaveData.h"
#include "client/net/BuildSettings.h"
#include "engine/device/Input.h"

#include <unistd.h>

std::string Device::EngineVersion() { return "1.0.0"; }
std::string Device::ModelName() { return "Desktop"; }
std::string Device::OsVersion() { return "Linux"; }
std::string Device::Language() {
    const char* language = std::getenv("LANG");
    return language ? language : "";
}
std::uint32_t Device::MemorySize() { return std::uint32_t(std::uint64_t(sysconf(_SC_PHYS_PAGES)) * std::uint64_t(sysconf(_SC_PAGESIZE)) >> 20); }
std::string Device::Hash() { return Qm::LocalSaveData::LoadOrCreateGuid(); }
void Device::Quit() { engine::Input::Add({.kind = engine::InputEvent::Kind::QUIT}); }

namespace AdManager {

using Qm::Net::BuildSettings;

void Launch(const std::string& playerId, const std::string&) { Sent.push_back({BuildSettings::Instance().AdTokenLaunch, playerId}); }
void Create(const std::string& playerId) { Sent.push_back({BuildSettings::Instance().AdTokenCreate, playerId}); }
void TutorialComplete(const std::string& playerId) { Sent.push_back({BuildSettings::Instance().AdTokenTutorial, playerId}); }
void GetPlatformAdId(const std::function<void(std::string)>& callback) { callback("00000000-0000-0000-0000-000000000000"); }
std::string GetDeviceId() { return Device::Hash(); }
std::string GetAndroidId() { return ""; }
std::string GetIdfa() { return ""; }
std::string GetIdfv() { return ""; }

}    // namespace AdManager

namespace IntentPlugin {

constexpr char INTENT_SCHEMA_PREFIX[] = "jp.orvane.vmard://room_friend=";

namespace { std::string launchUrl, invitation; }

std::string GetInitializeUrl() { return launchUrl; }
void ClearInitializeUrl() { launchUrl.clear(); }
void ClearRoomFriend() { invitation.clear(); }

void Launch(std::string url) {
    if (url.starts_with(INTENT_SCHEMA_PREFIX)) invitation = url;
    launchUrl = std::move(url);
}

std::string GetRoomFriend() {
    const std::string code = invitation.empty() ? "" : invitation.substr(std::string_view(INTENT_SCHEMA_PREFIX).size());
    return code.find('=') == code.npos ? code : "";
}

}    // namespace IntentPlugin
