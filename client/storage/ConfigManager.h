// The configuration of this device. It works before the manager is there, with its defaults.
#pragma once

#include "client/framework/scene/SingletonBehaviour.h"

namespace Qm {

struct AppSettings {
    std::int32_t SystemVersion = 0;
    std::string WebApiUrl;             // where commands go instead of the game's server
    RECORD(SystemVersion, WebApiUrl)
};

// Switches of developers, as their device begins with them.
struct DevSettings {
    bool IsSceneSelecterStart = true;          // a start of the client ends there instead of at the title
    bool IsMatchSkip = false;                  // teams of many users see at once what their match has brought
    bool IsBulkMovieNoDispose = false;         // movies stay on the disk
    bool IsForceDispFirstExplain = false;      // screens explain themselves each time
    bool IsSkipLimitBreakProduction = false;
    bool IsShowTextId = false;
    bool IsHideDebugDisp = false;
    bool AssetBundleCdnEnabled = false;
    std::uint32_t AddCardId = 41, AddBoxTicket = 1, SetVrStageVicNum = 0, AddTutorialSeed = 1;
    std::int32_t AddCardKiraRate = 100;        // of a thousand cards that are granted
    RECORD(IsSceneSelecterStart, IsMatchSkip, IsBulkMovieNoDispose, IsForceDispFirstExplain, IsSkipLimitBreakProduction, IsShowTextId,
           IsHideDebugDisp, AssetBundleCdnEnabled, AddCardId, AddBoxTicket, SetVrStageVicNum, AddTutorialSeed, AddCardKiraRate)
};

class ConfigManager : public SingletonBehaviour<ConfigManager> {
    COMPONENT(ConfigManager, Component)

    void OnCreated() override { SetupUniqueComponent(); }

public:
    struct ConfigData {
        DevSettings dev;
        AppSettings app;
    };

    static const DevSettings& Dev();           // in the game that players get they are fixed
    static const AppSettings& App();

    static ConfigData Load();                  // a copy, for who wants to change it
    static bool Save(const ConfigData& data);  // false if it can't be kept over the end of the game; the log tells why
};

}    // namespace Qm
