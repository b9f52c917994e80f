#include "client/match/playback/stage/ReplayCameras.h"

#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchEventMan.h"
#include "client/match/playback/MatchStats.h"
#include "client/match/playback/Pitch.h"
#include "client/match/playback/stage/MatchPlayback.h"
#include "client/match/presentation/MatchCameraMan.h"
#include "engine/anim/Smooth.h"
#include "engine/render/Camera.h"

#include <numbers>

namespace match::stage {

namespace {

// Goes along with the ball, at the same distance.
struct MatchStageGoalReplayCameraConfig : MatchStageReplayCameraConfig {
    Vec3 Offset;                                       // as the scorers attack towards +x
    RECORD_ON(MatchStageReplayCameraConfig, Offset)
};

// Follows the pass, then turns to the offside line and comes closer while the picture stands still.
struct MatchStageOffsideReplayCameraConfig : MatchStageReplayCameraConfig {
    Vec3 Offset;                                       // from the line, beside the pitch
    float LookAtKickerTime = 0.3F, PanToOffsideLineTime = 0.8F, MaxPanVelocity = 60, ZoomFOV = 25, MaxFOVVelocity = 60;
    RECORD_ON(MatchStageReplayCameraConfig, Offset, LookAtKickerTime, PanToOffsideLineTime, MaxPanVelocity, ZoomFOV, MaxFOVVelocity)
};

ENUM(PositionType, Absolute, GoalAndBall)

// Stands still, looks at the ball, and is nearer to it by its lens the further away that is.
struct MatchStageStaticCameraConfig : MatchStageReplayCameraConfig {
    Vec3 Position;                                     // or, seen from where the ball comes from to the goal
    PositionType Type{};
    RECORD_ON(MatchStageReplayCameraConfig, Position, Type)
};

const bool KNOWN = AddStoreRecords<MatchStageGoalReplayCameraConfig, MatchStageOffsideReplayCameraConfig, MatchStageStaticCameraConfig>();

stats::MatchStats& board() { return *MatchCommon::Common().Stats; }

// Of a lens, in degrees, by which half a picture has that part of its distance.
float angleOf(float half) { return 2 * std::atan(half) * 180 / std::numbers::pi_v<float>; }

// Of a lens that sees so many metres around a point far away, and no wider than the camera's own.
float nearer(float angle, Vec3 from, Vec3 to, float height) { return std::min(angle, angleOf(height / 2 / (to - from).Length())); }

// Which way the last scorers attack; none before the first goal.
std::optional<float> scorersWay() {
    const auto& goals = board().ScoreInfos;
    return goals.empty() ? std::nullopt : std::optional(SideEx::OffenseDir(goals.back().ScoreSide).x);
}

class ReplayCamera : public replay::IReplayCamera {
public:
    explicit ReplayCamera(const MatchStageReplayCameraConfig& config)
        : _man(MatchCommon::Common().PlaybackManager->CameraConfig(), MatchCommon::Common().Camera), _ball(board().FindNamedObject("ball")) {
        _man.SetOverrideCamera(config.Camera);
    }

protected:
    Vec3 ball() const { return _ball ? _ball->Place().WorldPosition() : Vec3(); }
    // The ground below the ball, or no further up than it takes to keep a high one in the picture: with it those who wait for it.
    Vec3 aim(Vec3 from) const {
        constexpr float ABOVE = 0.9F;              // of half the picture
        const Vec3 ground = CloneXZ(ball(), 0);
        const float seen = (ground - from).Length() * std::tan(_man.FieldOfView() * std::numbers::pi_v<float> / 360) * ABOVE;
        return CloneXZ(ground, std::max(ball().y - seen, 0.F));
    }
    void show(Vec3 position, Vec3 lookAt) {
        _man.SetPosition(position);
        _man.SetLookAt(lookAt);
        _man.UpdateDelta(0);
    }

    camera::MatchCameraMan _man;

private:
    Ref<Object> _ball;
};

class GoalReplayCamera : public ReplayCamera {
public:
    explicit GoalReplayCamera(const MatchStageGoalReplayCameraConfig& config) : ReplayCamera(config), _offset(config.Offset) {
        const float way = scorersWay().value_or(1);
        _offset = {_offset.x * way, _offset.y, _offset.z * way};
    }
    void UpdateDelta(double, const replay::ReplayData::Found&) override {
        const Vec3 position = WithinBoards(CloneXZ(ball(), 0) + _offset);
        show(position, aim(position));
    }

private:
    Vec3 _offset;
};

class OffsideReplayCamera : public ReplayCamera {
public:
    explicit OffsideReplayCamera(const MatchStageOffsideReplayCameraConfig& config) : ReplayCamera(config), _config(config) {
        const float way = SideEx::OffenseDir(board().OffsidePlayer.Side).x;
        _position = {board().OffsideLineX + config.Offset.x * way, config.Offset.y, SIDE_LINE + config.Offset.z};
        _fov = _angle = _man.FieldOfView();
        _heard = MatchEventMan::GetInstance()->OnReplayOffsideKick.Listen([this] {
            _from = CloneXZ(ball(), 0);
            _sinceKick = 0;
        });
    }
    void UpdateDelta(double seconds, const replay::ReplayData::Found&) override {
        if (!_sinceKick) {
            constexpr float HEIGHT = 24;
            _man.SetFieldOfView(_fov = nearer(_angle, _position, CloneXZ(ball(), 0), HEIGHT));
            _lookAt = aim(_position);
            return show(_position, _lookAt);
        }
        const auto [middle, angle] = wholeScene();
        *_sinceKick += seconds;
        const double turning = *_sinceKick - _config.LookAtKickerTime;
        if (turning < 0) {
            _lookAt = _from;
        } else if (turning < _config.PanToOffsideLineTime) {       // faster and faster
            _lookAt = Smooth(_lookAt, middle, _turnVelocity, _config.PanToOffsideLineTime, float(turning), _config.MaxPanVelocity);
            _fov = Smooth(_fov, angle, _fovVelocity, _config.PanToOffsideLineTime, float(turning), _config.MaxFOVVelocity);
            _man.SetFieldOfView(_fov);
        } else {
            _lookAt = middle;
        }
        show(_position, _lookAt);
    }

private:
    // The line and whoever was beyond it, and how wide a lens both need.
    std::pair<Vec3, float> wholeScene() const {
        constexpr float BESIDE = 1.5F;
        const Vec3 line{board().OffsideLineX, 0, board().OffsidePosZ};
        const auto person = board().FindPlayer(board().OffsidePlayer);
        const auto root = person ? person->FindBelow("root_main") : nullptr;
        const float beyond = root ? root->Place().WorldPosition().x - line.x : 0;
        const Vec3 middle = line + Vec3(beyond / 2, 0, 0);
        const Vec2 picture = _man.Eye() ? _man.Eye()->Pixels() : Vec2(1, 1);
        const float half = (std::abs(beyond) / 2 + BESIDE) / (middle - _position).Length() * picture.y / picture.x;
        return {middle, std::max(_config.ZoomFOV, angleOf(half))};
    }

    const MatchStageOffsideReplayCameraConfig _config;
    Vec3 _position, _lookAt, _from, _turnVelocity;
    float _angle, _fov, _fovVelocity = 0;
    std::optional<double> _sinceKick;
    HubEvent<>::Hold _heard;
};

class StaticCamera : public ReplayCamera {
public:
    explicit StaticCamera(const MatchStageStaticCameraConfig& config) : ReplayCamera(config), _config(config), _angle(_man.FieldOfView()) {}
    void UpdateDelta(double, const replay::ReplayData::Found&) override {
        constexpr float HEIGHT = 18;               // metres around the ball that are seen at least
        if (!_position) _position = place();
        _man.SetFieldOfView(nearer(_angle, *_position, CloneXZ(ball(), 0), HEIGHT));
        show(*_position, aim(*_position));
    }

private:
    Vec3 place() const {
        const Vec3 wanted = _config.Position;
        const auto way = scorersWay();
        if (_config.Type == PositionType::Absolute) return {way && wanted.x * *way < 0 ? -wanted.x : wanted.x, wanted.y, wanted.z};
        // Seen from the far post, or the middle of the goal, towards the ball.
        const Vec3 from = ball(), seen{from.x * way.value_or(1), from.y, from.z * way.value_or(1)};
        const float post = IsLeftSideArea(seen) ? -1.835F : IsRightSideArea(seen) ? 1.835F : 0;
        const Vec3 goal{GOAL_LINE * way.value_or(1), 0, post * way.value_or(1)};
        const Vec3 out = Unit({from.x - goal.x, 0, from.z - goal.z});
        const Vec3 at = from + Vec3(out.x * wanted.x - out.z * wanted.z, wanted.y, out.z * wanted.x + out.x * wanted.z);
        return WithinBoards(at);
    }

    const MatchStageStaticCameraConfig _config;
    const float _angle;
    std::optional<Vec3> _position;
};

template <class Config, class Camera> std::unique_ptr<replay::IReplayCamera> make(const MatchStageReplayCameraConfig& config) {
    const auto* own = dynamic_cast<const Config*>(&config);
    return own ? std::make_unique<Camera>(*own) : nullptr;
}

}    // namespace

std::unique_ptr<replay::IReplayCamera> CreateReplayCamera(std::shared_ptr<const MatchStageReplayCameraConfig> config) {
    if (!config) return nullptr;
    if (auto camera = make<MatchStageGoalReplayCameraConfig, GoalReplayCamera>(*config)) return camera;
    if (auto camera = make<MatchStageOffsideReplayCameraConfig, OffsideReplayCamera>(*config)) return camera;
    return make<MatchStageStaticCameraConfig, StaticCamera>(*config);
}

}    // namespace match::stage
