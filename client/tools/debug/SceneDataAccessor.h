// What the active screen was opened with, as texts: a path such as "teams[2].name" in its options.
#pragma once

#include "client/Client.h"

// Shows one value in the text on its object, or the nearest one above.
class SceneDataAccessor : public Component {
    COMPONENT(SceneDataAccessor, Component)

    Ref<SceneDataAccessor> parent;                     // whose path its own one continues

    void OnStart() override;

public:
    std::string Path;
};

// Repeats a template for each element of a list.
class SceneDataListAccessor : public Component {
    COMPONENT(SceneDataListAccessor, Component)

    Ref<Object> originalSceneObj;
    std::string path;

    void OnStart() override;
};
