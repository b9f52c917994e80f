// How a scene is lit apart from its lights, as it is stored: by day, by night.
#pragma once

#include "client/Client.h"
#include "engine/asset/Asset.h"
#include "engine/model/Lighting.h"

namespace model3d {

struct SceneLightingConfig : Asset {
    Lighting Scene;
    RECORD(Scene)

    void Apply() const { Lighting::SetOfScene(Scene); }
    void Record() { Scene = Lighting::OfScene(); }
};

// Lights the scene as soon as it's there.
class SceneLightingComponent : public Component {
    COMPONENT(SceneLightingComponent, Component)

    void OnStart() override { if (Config) Config->Apply(); }

public:
    std::shared_ptr<SceneLightingConfig> Config;
};

}    // namespace model3d
