#include "client/storage/ConfigManager.h"

#include "client/platform/Platform.h"
#include "client/storage/LocalFile.h"

namespace Qm {

STORED(ConfigManager)

namespace {

LocalFile<AppSettings>& appFile() { static LocalFile<AppSettings> file("config.bytes"); return file; }
LocalFile<DevSettings>& devFile() { static LocalFile<DevSettings> file("developer.bytes"); return file; }

}    // namespace

const DevSettings& ConfigManager::Dev() {
    static const DevSettings PLAYERS{.IsSceneSelecterStart = false, .IsHideDebugDisp = true, .AddCardId = 0, .AddBoxTicket = 0,
                                     .AddTutorialSeed = 0, .AddCardKiraRate = 0};
    return Device::IsDevelopmentBuild ? devFile().Load() : PLAYERS;
}

const AppSettings& ConfigManager::App() { return appFile().Load(); }

ConfigManager::ConfigData ConfigManager::Load() { return {Dev(), App()}; }

bool ConfigManager::Save(const ConfigData& data) {
    appFile().Load() = data.app;
    const bool isKept = appFile().Save();
    if (!Device::IsDevelopmentBuild) return isKept;
    devFile().Load() = data.dev;
    return devFile().Save() && isKept;
}

}    // namespace Qm
