#include "client/framework/scene/SceneInfo.h"

#include "client/framework/scene/SceneNames.h"

namespace Qm {

ScenePath SceneInfo::GetConnectPath() const { return SceneUtil::GetConnectPath(mainPath, subPath); }
bool SceneInfo::IsDefaultScene() const { return GetConnectPath() == SceneNames::kHome; }

namespace SceneUtil {

ScenePath GetConnectPath(const ScenePath& main, const ScenePath& sub) {
    if (!IsSet(sub)) return main ? main : sub;
    return main.value_or("") + "+" + *sub;
}

std::pair<ScenePath, ScenePath> SplitConnectPath(const ScenePath& connectPath) {
    if (!IsSet(connectPath)) return {};
    const auto plus = connectPath->find('+');
    if (plus == std::string::npos) return {connectPath, std::nullopt};
    return {connectPath->substr(0, plus), connectPath->substr(plus + 1)};
}

std::optional<Split> SplitScenePath(const ScenePath& path) {
    if (!IsSet(path)) return {};
    const auto colon = path->find(':');
    if (colon == std::string::npos) return Split{*path, std::nullopt};
    return Split{path->substr(colon + 1), path->substr(0, colon)};
}

}    // namespace SceneUtil

}    // namespace Qm
