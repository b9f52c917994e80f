/*
 * Drives one engine camera from a list of configured controllers. On an update the one in use, or
 * the override, proposes a view, which is kept near the pitch unless it is direct, smoothed from
 * the view before and written to the camera. That view is the shared state: setters change it
 * between updates, and the next one goes on from there.
 */
#include "client/match/presentation/MatchCameraMan.h"

#include "client/framework/ui/CanvasSetupManager.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/Pitch.h"
#include "client/match/playback/stage/MatchStageMan.h"
#include "engine/anim/Smooth.h"
#include "engine/render/Camera.h"

namespace match::camera {

STORED(MatchCameraComponent, Cameras)

namespace {

const bool KNOWN = AddStoreRecords<MatchCameraManConfig>();

}    // namespace

// Starts from the camera's own projection, so that repeated calls don't add up. The offset is
// added after the zoom and isn't enlarged by it.
void SetPerspectiveOffset(Camera& camera, Vec2 offset, float zoom) {
    camera.ResetAspect();
    camera.ResetProjection();
    if (offset == Vec2() && zoom == 1) return;
    Matrix projection = camera.Projection();
    projection.m[0] *= zoom, projection.m[5] *= zoom;
    projection.m[8] += offset.x, projection.m[9] += offset.y;
    camera.SetProjection(projection);
}

MatchCameraMan::MatchCameraMan(std::shared_ptr<const MatchCameraManConfig> config, Ref<Camera> camera)
    : _config(config ? std::move(config) : std::make_shared<const MatchCameraManConfig>()), _camera(camera) {
    for (auto& id : _config->Cameras.empty() ? std::vector<std::string>{""} : _config->Cameras) _slots.push_back(make(id));
    for (Slot& slot : _slots) {
        // An id that isn't found gets a vertical camera with default values, since current() is
        // read for its config without a check.
        if (slot.config) continue;
        slot.config = std::make_shared<MatchCameraVerticalConfig>();
        slot.controller = CreateCameraCtrl(slot.config, *this);
    }
    SetController(0);
}

MatchCameraMan::Slot MatchCameraMan::make(const std::string& id) {
    const auto& db = MatchCommon::Common().CameraDB;
    auto found = db ? db->Find<MatchCameraConfig>(id) : nullptr;
    if (!found) return {};
    // A controller may keep a mere reference to its config, so the slot must own both.
    auto controller = CreateCameraCtrl(found, *this);
    return {std::move(found), std::move(controller)};
}

void MatchCameraMan::SetController(int slot) {
    _slot = slot;
    _override = {};
    _view.offset = current().config->PerspectiveOffset;
}

void MatchCameraMan::ReplaceCamera(int slot, const std::string& id) {
    Slot made = make(id);
    if (!made.config) return;
    _slots.at(std::size_t(slot)) = std::move(made);
    SetController(slot);
}

void MatchCameraMan::SetOverrideCamera(const std::string& id) {
    if (id.empty() && !_override.config) return;       // the picture would jump
    _override = make(id);
    _view.offset = current().config->PerspectiveOffset;
}

// With the pending reset and old speed gone, the next update eases away from here instead of
// jumping.
void MatchCameraMan::SetPosition(Vec3 position) {
    _view.position = position;
    _velocity = {};
    _reset = false;
}

void MatchCameraMan::SetLookAt(Vec3 point) {
    _fixed = _view.lookAt = point;
    _lookAtVelocity = {};
}

void MatchCameraMan::follow(double seconds) {
    const auto& [config, controller] = current();
    const Vec3 target = _fixed ? *std::exchange(_fixed, {}) : _target ? _target->Place().WorldPosition() : Vec3();
    CameraView wanted = _view;
    if (_reset) controller->Reset();
    controller->Update(seconds, target, wanted);
    // Asked after Update, which can change the answer: the vertical camera is direct only while it
    // holds a wing.
    if (!controller->IsDirect()) {
        const float x = GOAL_LINE + _config->GoalLineMargin, z = SIDE_LINE + _config->SideLineMargin;
        wanted.position = {std::clamp(wanted.position.x, -x, x), wanted.position.y, std::clamp(wanted.position.z, -z, z)};
    }
    // Taken after Update too, since the vertical camera may set these values in there, for this
    // one update.
    const auto [smoothTime, topSpeed] = std::exchange(_smoothing, {}).value_or(std::pair(config->PositionSmoothTime, config->MaxPositionDampSpeed));
    if (std::exchange(_reset, false)) {
        _view = wanted;
        _velocity = _lookAtVelocity = {};
        Pan = 0;
        return;
    }
    if (smoothTime > 0) wanted.position = Smooth(_view.position, wanted.position, _velocity, smoothTime, float(seconds), topSpeed);
    if (config->LookAtSmoothTime > 0) wanted.lookAt = Smooth(_view.lookAt, wanted.lookAt, _lookAtVelocity, config->LookAtSmoothTime, float(seconds), config->MaxLookAtDampSpeed);
    // Only the vertical offset is limited: at speed 2 and 0.05 seconds it moves by at most 0.1.
    // Speed 0 lets it jump.
    if (const float most = config->MaxPerspectiveOffsetDampSpeed * float(seconds); most > 0) wanted.offset.y = std::clamp(wanted.offset.y, _view.offset.y - most, _view.offset.y + most);
    _view = wanted;
}

void MatchCameraMan::UpdateDelta(double seconds) {
    // With time stopped, only a reset without a fixed point runs the controller; place() still
    // shows what setters changed.
    if (seconds > 0 || (_reset && !_fixed)) follow(seconds);
    _fixed.reset();
    place();
}

void MatchCameraMan::place() const {
    if (!_camera) return;
    _camera->Viewport = Qm::CanvasSetupManager::VisiblePart();
    _camera->FieldOfView = FieldOfView();
    _camera->Owner()->Place().SetWorldPosition(_view.position);
    _camera->Owner()->Place().LookAt(_view.lookAt);
    SetPerspectiveOffset(*_camera, _view.offset, Zoom);
}

void MatchCameraComponent::OnLateUpdate() {
    if (!LookAt) return;
    // Cameras is read just once, at the first update with something to follow, so later changes to
    // it have no effect.
    if (!_man) {
        const auto config = std::make_shared<MatchCameraManConfig>();
        config->Cameras = Cameras;
        _man = std::make_unique<MatchCameraMan>(config, Owner()->Get<Camera>());
    }
    _man->SetLookAtTarget(LookAt);
    _man->UpdateDelta(MatchTime::deltaTime);
}

}    // namespace match::camera
