// The log by category, which developers switch on in builds of their own. In the game that players get there is none of it.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Qm {

struct Log {
    struct Category {
        static constexpr const char *AssetBundleManager = "AssetBundleManager", *SceneManager = "SceneManager",
                                    *SceneSequence = "SceneSequence", *PushManager = "PushManager", *WorkData = "WorkData",
                                    *WebApi = "WebApi", *TextureLoader = "TextureLoader", *CardList = "CardList",
                                    *ElevenMatch = "ElevenMatch", *Legion = "Legion", *Mission = "Mission",
                                    *Gacha = "Gacha", *RUVALT = "Ruvalt";
    };

    static void Info(auto&&...) {}
    static void Warning(auto&&...) {}
    static void Error(auto&&...) {}

    static bool IsCategoryEnable(std::string_view) { return false; }
    static void SetCategoryEnable(std::string_view, bool) {}
    static std::vector<std::string> GetCategorys() { return {}; }
};

}    // namespace Qm
