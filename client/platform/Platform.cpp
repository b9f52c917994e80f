#include "client/platform/Platform.h"

#include "engine/device/Input.h"

std::string Device::EngineVersion() { return "1.0.0"; }
void Device::Quit() { engine::Input::Add({.kind = engine::InputEvent::Kind::QUIT}); }

namespace AdManager {

void Launch(const std::string&, const std::string&) {}
void GetPlatformAdId(const std::function<void(std::string)>& callback) { callback("00000000-0000-0000-0000-000000000000"); }

}    // namespace AdManager

namespace IntentPlugin {

std::string GetInitializeUrl() { return ""; }

}    // namespace IntentPlugin

namespace Qm::GameServicesManager {

void SignIn(std::function<void(bool)> callback, bool) {
    if (callback) callback(false);
}

}    // namespace Qm::GameServicesManager
