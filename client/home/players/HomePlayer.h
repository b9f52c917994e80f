// A player from the user's team, standing in 3D on a screen: built from his card, and moved by motions that suit his place.
#pragma once

#include "client/Client.h"
#include "client/model3d/player/PlayerModelAgent.h"
#include "client/workdata/enums/Card.h"

#include <span>

namespace engine { class Camera; class RenderTarget; }
namespace anim3d { class Anim3DTimeLineComponent; }
namespace model3d { class PlayerModelComponent; }

struct ModelMotionFile {
    const char* FileName;                              // in the bundle of the home screen
    bool IsRootMotion;                                 // moves the player himself
    CSDEF::CARD::ROLE4 group, other{};                 // whom it suits
};

class HomePlayer : public Component {
    COMPONENT(HomePlayer, Component)

    Ref<Object> _body;
    Ref<Camera> _camera;
    Ref<model3d::PlayerModelComponent> _model;
    Ref<anim3d::Anim3DTimeLineComponent> _motion;

    void OnCreated() override;

public:
    static std::span<const ModelMotionFile> Motions();
    static const ModelMotionFile& Choose(CSDEF::CARD::ROLE4 group);    // by chance, never the one that was chosen last

    Routine Build(model3d::PlayerLook look);           // until he is whole
    Routine Move(ModelMotionFile motion, bool isMirrored = false);
    void ShowBody(bool on);
    void ShowIn(std::shared_ptr<RenderTarget> picture);    // and no longer on the screen; none hides him
    void Turn(float degrees);                          // 0 looks at the player of the game
};
