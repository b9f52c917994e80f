#include "client/match/presentation/MatchCameraMan.h"

#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/Pitch.h"
#include "engine/anim/Smooth.h"
#include "engine/render/Camera.h"

namespace match::camera {

namespace {

const bool KNOWN = AddStoreRecords<MatchCameraConfig, MatchCameraVerticalConfig, MatchCameraManConfig>();

}    // namespace

MatchCameraMan::MatchCameraMan(std::shared_ptr<const MatchCameraManConfig> config, Ref<Camera> camera) : _camera(camera) {
    if (config) for (auto& id : config->Cameras) _slots.push_back(find(id));
    if (_slots.empty()) _slots.push_back(find(""));
}

std::shared_ptr<const MatchCameraConfig> MatchCameraMan::find(const std::string& id) const {
    const auto db = MatchCommon::Common().CameraDB;
    const auto found = db ? db->Find<MatchCameraConfig>(id) : nullptr;
    return found ? found : std::make_shared<MatchCameraVerticalConfig>();
}

void MatchCameraMan::SetController(int slot) {
    _slot = slot;
    _override = nullptr;
}

void MatchCameraMan::ReplaceCamera(int slot, const std::string& id) {
    _slots.at(std::size_t(slot)) = find(id);
    SetController(slot);
}

void MatchCameraMan::SetOverrideCamera(const std::string& id) { _override = id.empty() ? nullptr : find(id); }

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

void MatchCameraMan::UpdateDelta(double seconds) {
    const auto& config = this->config();
    if (!std::exchange(_isFixed, false)) {
        const Vec3 target = _target ? _target->Place().WorldPosition() : Vec3();
        const Vec3 wanted = placeFor(target);
        if (std::exchange(_reset, false)) SetPosition(wanted);
        else if (seconds > 0) _position = Smooth(_position, wanted, _velocity, config.PositionSmoothTime, float(seconds), config.MaxPositionDampSpeed);
        _lookAt = _position + (target - wanted);
        if (const auto* follows = dynamic_cast<const MatchCameraVerticalConfig*>(&config)) {
            const Vec3 way = SideEx::OffenseDir(TeamTargetEx::GetSide(defines::TeamTarget::Our));
            _lookAt += {follows->LookAtOffset.x * way.x, follows->LookAtOffset.y, follows->LookAtOffset.z - Pan * way.x};
        }
    }
    if (!_camera) return;
    _camera->FieldOfView = FieldOfView();
    _camera->Owner()->Place().SetWorldPosition(_position);
    _camera->Owner()->Place().LookAt(_lookAt);
}

}    // namespace match::camera
