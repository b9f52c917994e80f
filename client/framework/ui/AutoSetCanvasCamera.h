// Binds the canvas of its object to one of the cameras of the scene, unless it has one already.
#pragma once

#include "client/Client.h"

namespace engine { class Camera; }

class AutoSetCanvasCamera : public Component {
    COMPONENT(AutoSetCanvasCamera, Component)

public:
    enum class TargetCamera { Main = 0, Mid = 1, Front = 2 };
    static constexpr char TARGET_MID_CAMERA[] = "MidCamera", TARGET_FRONT_CAMERA[] = "FrontCamera";

    static Ref<Camera> FindTargetCamera(TargetCamera target);
    void SetTargetCamera();

private:
    TargetCamera target = TargetCamera::Main;

    void OnStart() override { SetTargetCamera(); }
};
