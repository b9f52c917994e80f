// Shows two players side by side in the RawImage of its object. They stand in a place of their own, before a camera that only
// looks while they can be seen.
#pragma once

#include "client/Client.h"
#include "client/model3d/player/PlayerModelAgent.h"

namespace engine { class Camera; }

namespace model3d { class PlayerModelComponent; }

class TutorialPlayers : public Component {
    COMPONENT(TutorialPlayers, Component)

    Ref<Object> _stage;
    Ref<Camera> _camera;
    std::array<Ref<model3d::PlayerModelComponent>, 2> _players;
    Running _loading;

    void OnCreated() override;
    void OnEnabled() override { _stage->SetActive(true); }
    void OnDisabled() override { _stage->SetActive(false); }
    void OnDestroyed() override;
    Routine load(std::array<model3d::PlayerLook, 2> looks);

public:
    void Show(std::array<model3d::PlayerLook, 2> looks);           // in place of those before
};
