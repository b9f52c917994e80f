// The configuration of this device. It works before the manager is there, with its defaults.
#pragma once

#include "client/framework/scene/SingletonBehaviour.h"

namespace Qm {

struct AppSettings {
    std::int32_t SystemVersion = 0;
    std::string WebApiUrl;             // where commands go instead of the game's server
    RECORD(SystemVersion, WebApiUrl)
};

// Switches of developers. In the game that players get they are fixed.
struct DevSettings {
    static constexpr bool IsSceneSelecterStart = false, IsMatchSkip = false, IsBulkMovieNoDispose = false,
                          IsForceDispFirstExplain = false, IsSkipLimitBreakProduction = false, IsShowTextId = false,
                          IsHideDebugDisp = true, AssetBundleCdnEnabled = false;
    static constexpr std::uint32_t AddCardId = 0, AddBoxTicket = 0, SetVrStageVicNum = 0, AddTutorialSeed = 0;
    static constexpr std::int32_t AddCardKiraRate = 0;
};

class ConfigManager : public SingletonBehaviour<ConfigManager> {
    COMPONENT(ConfigManager, Component)

    void OnCreated() override { SetupUniqueComponent(); }

public:
    static DevSettings Dev() { return {}; }
    static const AppSettings& App();
};

}    // namespace Qm
