// A screen as requests and the back stack name it: one scene, or a main scene with a sub scene shown over it.
#pragma once

#include "client/framework/util/ExtDic.h"

#include <optional>

namespace Qm {

// Texts that are missing and texts that are empty are two things here.
using ScenePath = std::optional<std::string>;

struct SceneOptions : ExtDic {};

struct SceneInfo {
    ScenePath mainPath, subPath;
    SceneOptions options;

    ScenePath GetConnectPath() const;
    bool IsDefaultScene() const;
    bool IsSameScreen(const SceneInfo& other) const { return mainPath == other.mainPath && subPath == other.subPath; }
};

namespace SceneUtil {

// "MainHome+ItemListTop", and back.
ScenePath GetConnectPath(const ScenePath& main, const ScenePath& sub);
std::pair<ScenePath, ScenePath> SplitConnectPath(const ScenePath& connectPath);

// "bundle:Scene": the bundle is missing in the name of a built-in scene.
struct Split { std::string scene; ScenePath bundle; };
std::optional<Split> SplitScenePath(const ScenePath& path);

// "key=value&key=value", as the server writes options. A piece that is no pair has no value.
std::vector<std::pair<std::string, std::optional<std::string>>> SplitOptions(std::string_view text);

inline bool IsSet(const ScenePath& path) { return path && !path->empty(); }

}    // namespace SceneUtil

}    // namespace Qm
