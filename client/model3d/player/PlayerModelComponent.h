// Puts a player on any screen. He appears when he is whole.
#pragma once

#include "client/model3d/player/PlayerModel.h"

namespace model3d {

class PlayerModelComponent : public Component {
    COMPONENT(PlayerModelComponent, Component)

    int LOD = 0;

public:
    void SetConfig(PlayerModelConfig config);          // in place of the one before
    bool IsFinished() const { return _isFinished; }
    bool IsBuilding() const { return bool(_building); }    // it may also fail

private:
    void OnCreated() override;
    Routine create(PlayerModelConfig config);

    mount_man::UseFileIO _files;
    Running _building;
    bool _isFinished = false;
};

}    // namespace model3d
