#include "client/match/presentation/MatchCameraMan.h"

#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/Pitch.h"
#include "engine/anim/Smooth.h"
#include "engine/render/Camera.h"

namespace match::camera {

namespace {

constexpr float HEAD_RISES = 0.2F;                     // after a high ball: play on the ground stays in the picture
constexpr float HALF_LENGTH = 52.63F, HALF_WIDTH = 34.05F;    // it never looks past the pitch

const bool KNOWN = AddStoreRecords<MatchCameraConfig, MatchCameraVerticalConfig, MatchCameraCornerKickConfig, MatchCameraManConfig>();

Vec3 inCorner(Vec3 ball, Vec3 offset) { return {ball.x < 0 ? -offset.x : offset.x, offset.y, ball.z < 0 ? -offset.z : offset.z}; }

}    // namespace

MatchCameraMan::MatchCameraMan(std::shared_ptr<const MatchCameraManConfig> config, Ref<Camera> camera) : _camera(camera) {
    const auto ids = config && !config->Cameras.empty() ? config->Cameras : std::vector<std::string>{""};
    _slots.resize(ids.size());
    for (std::size_t i = 0; i < ids.size(); i++) set(i, ids[i]);
}

std::shared_ptr<const MatchCameraConfig> MatchCameraMan::find(const std::string& id) const {
    const auto& db = MatchCommon::Common().CameraDB;
    return db ? db->Find<MatchCameraConfig>(id) : nullptr;
}

void MatchCameraMan::set(std::size_t slot, const std::string& id) {
    auto found = find(id);
    _slots.at(slot) = found ? std::move(found) : std::make_shared<MatchCameraVerticalConfig>();
}

void MatchCameraMan::SetController(int slot) {
    _slot = slot;
    _override = nullptr;
}

void MatchCameraMan::ReplaceCamera(int slot, const std::string& id) {
    set(std::size_t(slot), id);
    SetController(slot);
}

void MatchCameraMan::SetOverrideCamera(const std::string& id) {
    auto found = find(id);
    if (found || id.empty()) _override = std::move(found);
}

void MatchCameraMan::SetPosition(Vec3 position) {
    _position = position;
    _velocity = {};
    _reset = false;
}

void MatchCameraMan::SetLookAt(Vec3 point) {
    _lookAt = point;
    _isFixed = true;
}

Vec3 MatchCameraMan::placeFor(Vec3 target) const {
    const auto* follows = dynamic_cast<const MatchCameraVerticalConfig*>(&config());
    if (!follows) return _position;
    const Vec3 way = SideEx::OffenseDir(TeamTargetEx::GetSide(defines::TeamTarget::Our));
    return {target.x - way.x * follows->Distance, follows->Height, std::clamp(target.z, -follows->Side, follows->Side)};
}

void MatchCameraMan::follow(Vec3 target, double seconds) {
    const Vec3 wanted = placeFor(target);
    const auto [smoothTime, topSpeed] = std::exchange(_smoothing, {}).value_or(std::pair(config().PositionSmoothTime, config().MaxPositionDampSpeed));
    if (std::exchange(_reset, false)) SetPosition(wanted);
    else if (seconds > 0) _position = Smooth(_position, wanted, _velocity, smoothTime, float(seconds), topSpeed);
    _lookAt = _position + (target - wanted);
    const auto* follows = dynamic_cast<const MatchCameraVerticalConfig*>(&config());
    if (!follows) return;
    const Vec3 way = SideEx::OffenseDir(TeamTargetEx::GetSide(defines::TeamTarget::Our));
    _lookAt += {follows->LookAtOffset.x * way.x, follows->LookAtOffset.y, follows->LookAtOffset.z - Pan * way.x};
    _lookAt = {std::clamp(_lookAt.x, -HALF_LENGTH, HALF_LENGTH), _lookAt.y, std::clamp(_lookAt.z, -HALF_WIDTH, HALF_WIDTH)};
}

void MatchCameraMan::UpdateDelta(double seconds) {
    if (!std::exchange(_isFixed, false)) {
        Vec3 target = _target ? _target->Place().WorldPosition() : Vec3();
        target.y *= HEAD_RISES;
        if (const auto* corner = dynamic_cast<const MatchCameraCornerKickConfig*>(&config())) {
            SetPosition(target + inCorner(target, corner->PositionOffset));
            _lookAt = target + inCorner(target, corner->LookAtOffset);
        } else follow(target, seconds);
    }
    if (!_camera) return;
    _camera->FieldOfView = FieldOfView();
    _camera->Owner()->Place().SetWorldPosition(_position);
    _camera->Owner()->Place().LookAt(_lookAt);
}

}    // namespace match::camera
