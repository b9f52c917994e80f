#include "client/platform/Platform.h"

#include "client/boot/LocalSaveData.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/text/TextResources.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Profile.h"
#include "engine/device/Input.h"
#include "engine/text/Format.h"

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

void Launch(const std::string&, const std::string&) {}
void Create(const std::string&) {}
void TutorialComplete(const std::string&) {}
void GetPlatformAdId(const std::function<void(std::string)>& callback) { callback("00000000-0000-0000-0000-000000000000"); }

}    // namespace AdManager

namespace IntentPlugin {

namespace { std::string launchUrl; }

std::string GetInitializeUrl() { return launchUrl; }
void ClearInitializeUrl() { launchUrl.clear(); }
void Launch(std::string url) { launchUrl = std::move(url); }

}    // namespace IntentPlugin

namespace Qm::GameServicesManager {

namespace { bool isSignedIn = false; }

void SignIn(std::function<void(bool)> callback, bool isAuto) {
    isSignedIn |= !isAuto || LocalSaveData::LoadIsEnableAutoLoginGameServices();
    if (callback) callback(isSignedIn);
}

void SignOut() {
    if (std::exchange(isSignedIn, false)) LocalSaveData::SaveIsEnableAutoLoginGameServices(false);
}

bool IsAuthenticated() { return isSignedIn; }
std::string GetId() { return isSignedIn ? "g-1001" : ""; }
std::string GetName() { return isSignedIn ? "Player 1" : ""; }

void ReportAchievement(const std::string& achievementId, float value) {
    if (isSignedIn) Achieved[achievementId] = value;
}

void ShowAchievements() {
    constexpr float WHOLE = 100;
    const auto done = std::ranges::count_if(Achieved, [](auto& each) { return each.second >= WHOLE; });
    DialogManager::Instance()->ShowDialog({.message = Format(TextResources::GetText("TXT_UD__ACHIEVED"), done, MasterData::Achievement.GetKeys().size()),
                                           .title = GetName()});
}

}    // namespace Qm::GameServicesManager

std::string PushNotification::GetRegistrationId() { return Device::Hash(); }
