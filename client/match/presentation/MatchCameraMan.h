// Places the camera of a match: behind the ball, as our team attacks, or where whoever shows a replay wants it.
#pragma once

#include "client/Client.h"
#include "engine/asset/Store.h"

namespace engine { class Camera; }

namespace match::camera {

struct MatchCameraConfig : Asset {
    Vec2 PerspectiveOffset{0, 0.2F};               // of the picture's middle, in half screens
    float FieldOfView = 70;
    float MaxPositionDampSpeed = 100, PositionSmoothTime = 0.5F;
    RECORD(PerspectiveOffset, FieldOfView, MaxPositionDampSpeed, PositionSmoothTime)
};

// Follows play along the pitch.
struct MatchCameraVerticalConfig : MatchCameraConfig {
    float Distance = 10, Side = 10, Height = 5;    // behind the ball; how far it goes from the middle of the pitch
    Vec3 LookAtOffset;
    RECORD_ON(MatchCameraConfig, Distance, Side, Height, LookAtOffset)
};

// Stands behind who takes a corner kick.
struct MatchCameraCornerKickConfig : MatchCameraConfig {
    Vec3 PositionOffset, LookAtOffset;             // from the ball in the corner at +x, +z; mirrored in the others
    RECORD_ON(MatchCameraConfig, PositionOffset, LookAtOffset)
};

struct MatchCameraManConfig : Asset {
    std::vector<std::string> Cameras;              // that the player can choose from
    RECORD(Cameras)
};

class MatchCameraMan {
public:
    MatchCameraMan(std::shared_ptr<const MatchCameraManConfig> config, Ref<Camera> camera);

    int Count() const { return int(_slots.size()); }
    void SetController(int slot);
    void ReplaceCamera(int slot, const std::string& id);
    void SetOverrideCamera(const std::string& id); // in place of the chosen one; empty: that one again; unknown: no change
    void SetLookAtTarget(Ref<Object> target) { _target = target; }

    Vec3 Position() const { return _position; }
    void SetPosition(Vec3 position);
    Vec3 LookAt() const { return _lookAt; }
    void SetLookAt(Vec3 point);                    // for the next update
    float Pan = 0;                                 // metres to the right of where it would look
    void ResetPosition() { _reset = true, _smoothing.reset(); }
    void SetPositionSmoothParameter(float seconds, float topSpeed) { _smoothing = {seconds, topSpeed}; }    // for the next update
    float FieldOfView() const { return _fieldOfView.value_or(config().FieldOfView); }
    void SetFieldOfView(float degrees) { _fieldOfView = degrees; }    // in place of that of the camera in use
    void UpdateDelta(double seconds);

private:
    const MatchCameraConfig& config() const { return _override ? *_override : *_slots[std::size_t(_slot)]; }
    std::shared_ptr<const MatchCameraConfig> find(const std::string& id) const;
    void set(std::size_t slot, const std::string& id);
    Vec3 placeFor(Vec3 target) const;
    void follow(Vec3 target, double seconds);

    Ref<Camera> _camera;
    std::vector<std::shared_ptr<const MatchCameraConfig>> _slots;
    std::shared_ptr<const MatchCameraConfig> _override;
    int _slot = 0;
    std::optional<float> _fieldOfView;
    std::optional<std::pair<float, float>> _smoothing; // in place of what the camera's record says
    Ref<Object> _target;
    Vec3 _position, _velocity, _lookAt;
    bool _reset = true, _isFixed = false;
};

}    // namespace match::camera
