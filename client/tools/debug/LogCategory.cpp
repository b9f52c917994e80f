/*
 * Sorts log lines by the words found in them; Tells reads the same static table that All hands out
 * and SetAll switches.
 */
#include "client/tools/debug/LogCategory.h"

#include "engine/text/Characters.h"

std::span<LogCategory> LogCategory::All() {
    static LogCategory all[]{{"AssetBundleManager", "assetbundle"}, {"SceneManager", "scenemanager"}, {"SceneSequence", "transition"},
                             {"PushManager", "push"}, {"WorkData", "workdata"}, {"WebApi", "webapi"}, {"TextureLoader", "texture"},
                             {"CardList", "cardlist"}, {"ElevenMatch", "tbnx"}, {"Legion", "legion"}, {"Mission", "mission"},
                             {"Gacha", "gacha"}, {"Ruvalt", "ruvalt"}};
    return all;
}

void LogCategory::SetAll(bool enabled) {
    for (auto& category : All()) category.isEnabled = enabled;
}

bool LogCategory::Tells(std::string_view line) {
    // The line is lowered because the table's words are in lower case. A line with both "gacha"
    // and "webapi" is told while either is on, and one with no known word is told too.
    const std::string text = engine::ToLower(std::string(line));
    bool isOff = false;
    for (const auto& category : All()) {
        if (text.find(category.word) == text.npos) continue;
        if (category.isEnabled) return true;
        isOff = true;
    }
    return !isOff;
}
