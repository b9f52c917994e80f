// Moves the camera of a match to where the chosen one of its cameras wants it, or where whoever shows a replay puts it.
#pragma once

#include "client/match/presentation/MatchCameras.h"

namespace engine { class Camera; }

namespace match::camera {

struct MatchCameraManConfig : Asset {
    float GoalLineMargin = 15, SideLineMargin = 15;    // how far beyond the pitch it may stand
    std::vector<std::string> Cameras;              // that the player can choose from
    RECORD(GoalLineMargin, SideLineMargin, Cameras)
};

// The projection that a camera has by itself, with its middle moved by parts of half a screen, and all of it enlarged.
void SetPerspectiveOffset(Camera& camera, Vec2 offset, float zoom = 1);

class MatchCameraMan {
public:
    MatchCameraMan(std::shared_ptr<const MatchCameraManConfig> config, Ref<Camera> camera);

    int Count() const { return int(_slots.size()); }
    Ref<Camera> Eye() const { return _camera; }
    void SetController(int slot);
    void ReplaceCamera(int slot, const std::string& id);
    void SetOverrideCamera(const std::string& id); // in place of the chosen one; without such a camera that one again
    void SetLookAtTarget(Ref<Object> target) { _target = target; }

    Vec3 Position() const { return _view.position; }
    void SetPosition(Vec3 position);
    Vec3 LookAt() const { return _view.lookAt; }
    void SetLookAt(Vec3 point);                    // for the next update
    float Pan = 0;                                 // metres to the right of where it would look
    void ResetPosition() { _reset = true, _smoothing.reset(); }
    void SetPositionSmoothParameter(float seconds, float topSpeed) { _smoothing = {seconds, topSpeed}; }    // for the next update
    float FieldOfView() const { return _fieldOfView.value_or(current().config->FieldOfView); }
    void SetFieldOfView(float degrees) { _fieldOfView = degrees; }    // in place of that of the camera in use
    float Zoom = 1;                                // enlarges the picture of any camera
    void UpdateDelta(double seconds);

private:
    struct Slot {
        std::shared_ptr<const MatchCameraConfig> config;
        std::unique_ptr<ICameraController> controller;
    };

    const Slot& current() const { return _override.config ? _override : _slots[std::size_t(_slot)]; }
    Slot make(const std::string& id);              // an empty one if there is no such camera
    void follow(double seconds);
    void place() const;

    const std::shared_ptr<const MatchCameraManConfig> _config;
    Ref<Camera> _camera;
    std::vector<Slot> _slots;
    Slot _override;
    int _slot = 0;
    std::optional<float> _fieldOfView;
    std::optional<std::pair<float, float>> _smoothing; // in place of what the camera's record says
    Ref<Object> _target;
    CameraView _view;
    Vec3 _velocity, _lookAtVelocity;
    std::optional<Vec3> _fixed;
    bool _reset = true;
};

// Moves its camera like that of a match, in any scene that has something to follow.
class MatchCameraComponent : public Component {
    COMPONENT(MatchCameraComponent, Component)

    std::vector<std::string> Cameras;              // ids; none: the usual one
    std::unique_ptr<MatchCameraMan> _man;

    void OnLateUpdate() override;

public:
    Ref<Object> LookAt;
};

}    // namespace match::camera
