// Shows a player who presents a kit, in the RawImage of its object, which is half as wide as it's high. He stands in a place
// of his own, before a camera that only looks while he can be seen, and turns around without haste.
#pragma once

#include "client/Client.h"
#include "client/model3d/player/PlayerModelAgent.h"

namespace engine { class Camera; }

namespace Qm::WorkData::Common { struct UniformWork; }

namespace model3d { class PlayerModelComponent; }

model3d::PlayerLook LookIn(const Qm::WorkData::Common::UniformWork& kit, bool isKeeper = false);     // keepers have colours of their own
std::array<model3d::PlayerLook, 2> KitsOfUser();      // the home kit and the away kit, as the server knows them

class KitPlayer : public Component {
    COMPONENT(KitPlayer, Component)

    float _angle = 0;                                  // degrees: how he stands when he begins to turn
    float _round = 0;                                  // seconds for a turn; without any he stands still
    Ref<Object> _loadingSign;                          // in his place until he is there

    Ref<Object> _stage, _table;
    std::array<Ref<model3d::PlayerModelComponent>, 2> _players;    // one is shown while the other one changes
    std::size_t _shown = 0;
    std::optional<model3d::PlayerLook> _look;
    Running _dressing;
    bool _isDressed = false;
    std::optional<double> _since;                      // he has stood there and turned

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override { _stage->SetActive(false); }
    void OnDestroyed() override;
    void OnUpdate() override;
    Routine dress(model3d::PlayerLook look);
    void rise(float part);                             // when he comes for the first time

public:
    void Show(model3d::PlayerLook look);               // in place of what he wears
    bool IsLoading() const { return bool(_dressing); }
};
