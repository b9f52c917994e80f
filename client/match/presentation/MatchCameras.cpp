#include "client/match/presentation/MatchCameras.h"

#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchData.h"
#include "client/match/playback/MatchEventMan.h"
#include "client/match/playback/MatchStats.h"
#include "client/match/playback/MatchUtil.h"
#include "client/match/playback/Pitch.h"
#include "client/match/playback/stage/MatchPlayback.h"
#include "client/match/playback/stage/MatchStageMan.h"
#include "client/match/presentation/MatchCameraMan.h"
#include "engine/anim/Smooth.h"
#include "engine/render/Camera.h"

namespace match::camera {

using defines::Side;

namespace {

struct MatchCameraStaticConfig : MatchCameraConfig {
    Vec3 Position, LookAt;
    RECORD_ON(MatchCameraConfig, Position, LookAt)
};

// Stands behind who takes a corner kick. Both are seen from the ball in the corner at +x, +z, and mirrored in the others.
struct MatchCameraCornerKickConfig : MatchCameraConfig {
    Vec3 PositionOffset, LookAtOffset;
    RECORD_ON(MatchCameraConfig, PositionOffset, LookAtOffset)
};

// Stands so far behind ball and kicker (x) and so high (y), and looks at the goal.
struct MatchCameraFreeKickConfig : MatchCameraConfig {
    Vec3 PositionOffset, LookAtOffset;
    RECORD_ON(MatchCameraConfig, PositionOffset, LookAtOffset)
};

// Stores may hold it, but who follows a player has MatchCameraVerticalConfig: this one stays where it is.
struct MatchCameraThirdPersonConfig : MatchCameraConfig {
    float Side = 0, Height = 0, TraceDistance = 0;
    Vec3 LookAtOffset;
    RECORD_ON(MatchCameraConfig, Side, Height, TraceDistance, LookAtOffset)
};

const bool KNOWN = AddStoreRecords<MatchCameraThirdPersonConfig, MatchCameraConfig, MatchCameraStaticConfig, MatchCameraCornerKickConfig, MatchCameraFreeKickConfig, MatchCameraVerticalConfig>();

Side ours() { return TeamTargetEx::GetSide(defines::TeamTarget::Our); }

PlayerID holder() {
    const auto& stats = MatchCommon::Common().Stats;
    return stats ? stats->BallPlayer : PlayerID();
}

Ref<Object> ownPlayer() {
    const auto& match = MatchCommon::Common();
    const PlayerID own = match.Data ? match.Data->MyAccountData().PlayerID : PlayerID();
    return own.IsValid() && match.Stats ? match.Stats->FindPlayer(own) : Ref<Object>();
}

float signOf(float number) { return number < 0 ? -1.F : 1.F; }

class ErrorCamera : public ICameraController {
public:
    void Update(double, Vec3 target, CameraView& view) override { view.lookAt = target; }
};

class StaticCamera : public ICameraController {
public:
    explicit StaticCamera(const MatchCameraStaticConfig& config) : _config(config) {}
    void Update(double, Vec3, CameraView& view) override { view = {_config.Position, _config.LookAt, _config.PerspectiveOffset}; }
    bool IsDirect() const override { return true; }

private:
    const MatchCameraStaticConfig& _config;
};

class CornerKickCamera : public ICameraController {
public:
    explicit CornerKickCamera(const MatchCameraCornerKickConfig& config) : _config(config) {}
    void Update(double, Vec3 ball, CameraView& view) override {
        const auto inCorner = [&](Vec3 offset) { return ball + Vec3(offset.x * signOf(ball.x), offset.y, offset.z * signOf(ball.z)); };
        view = {inCorner(_config.PositionOffset), inCorner(_config.LookAtOffset), _config.PerspectiveOffset};
    }
    bool IsDirect() const override { return true; }

private:
    const MatchCameraCornerKickConfig& _config;
};

// It stays where it was when the kick was prepared.
class FreeKickCamera : public ICameraController {
public:
    explicit FreeKickCamera(const MatchCameraFreeKickConfig& config) : _config(config) {}
    void Update(double, Vec3 ball, CameraView& view) override {
        if (!_place) _place = place(ball);
        view = *_place;
    }
    void Reset() override { _place.reset(); }
    bool IsDirect() const override { return true; }

private:
    CameraView place(Vec3 ball) const {
        const PlayerID kicker = holder();
        const auto person = kicker.IsValid() ? MatchCommon::Common().Stats->FindPlayer(kicker) : Ref<Object>();
        const Vec3 middle = (ball + (person ? person->Place().WorldPosition() : ball)) * 0.5F;
        const float way = SideEx::OffenseDir(kicker.IsValid() ? kicker.Side : ours()).x;
        const Vec3 goal{(GOAL_LINE + _config.LookAtOffset.x) * way, _config.LookAtOffset.y, _config.LookAtOffset.z * signOf(middle.z)};
        const Vec3 ahead = Unit(goal - middle);
        return {middle + Vec3(_config.PositionOffset.x * ahead.x, _config.PositionOffset.y, _config.PositionOffset.x * ahead.z), goal, _config.PerspectiveOffset};
    }

    const MatchCameraFreeKickConfig& _config;
    std::optional<CameraView> _place;
};

class VerticalCamera : public ICameraController {
public:
    VerticalCamera(const MatchCameraVerticalConfig& config, MatchCameraMan& man) : _config(config), _man(man) {
        if (!MatchEventMan::IsThere()) return;
        const auto hub = MatchEventMan::GetInstance();
        _heard = {hub->OnShootKicked.Listen([this](PlayerID player) {
                      constexpr double LONGEST = 2;
                      if (player.Side == ours()) _standsUntil = MatchTime::time + LONGEST;
                  }),
                  hub->OnShootFailed.Listen([this] { _standsUntil = 0; }), hub->OnInplayStarted.Listen([this](PlayerID, CSDEF::MATCH::SETPLAY) {
                      _people.clear();
                      _isRestart = false;
                      if (_seesBoxUntil == OPEN) _seesBoxUntil = MatchTime::time + FLIES;
                  }),
                  hub->OnOutOfPlayStarted.Listen([this](playback::OutOfPlayCause cause) {
                      using enum playback::OutOfPlayCause;
                      constexpr std::array LEAVES{OurGoallineOut, TheirGoallineOut, TouchlineOut, Timeup1stHalf, Timeup2ndHalf, MatchEnd};
                      if (std::ranges::find(LEAVES, cause) != LEAVES.end()) _isOut = true, _outFor = 0, _nearest = {}, _standsUntil = 0;
                  }),
                  hub->OnSetplayStarted.Listen([this](PlayerID player, CSDEF::MATCH::SETPLAY cause) {
                      constexpr double KEEPS_DISTANCE = 3;
                      _standsUntil = 0;
                      _isOut = false;
                      _isCorner = cause == CSDEF::MATCH::SETPLAY::CK;
                      _isOurs = player.Side == ours();
                      _seesBoxUntil = _isCorner || (cause == CSDEF::MATCH::SETPLAY::FK_DIRECT && !_isOurs) ? OPEN : 0;
                      _isRestart = true;
                      if (cause == CSDEF::MATCH::SETPLAY::THROWIN) _wing = 0, _leftWingAt = MatchTime::time;
                      if (cause == CSDEF::MATCH::SETPLAY::THROWIN || cause == CSDEF::MATCH::SETPLAY::CK) _distanceUntil = MatchTime::time + KEEPS_DISTANCE;
                  })};
    }

    void Update(double seconds, Vec3 target, CameraView& view) override {
        const Side side = ours();
        const Vec3 way = SideEx::OffenseDir(side);
        if (const auto own = _config.ThirdPersonMode ? ownPlayer() : Ref<Object>()) target = own->Place().WorldPosition();
        if (_people.empty()) findPeople();
        const float apart = spread(target, float(seconds));
        if (_isOut) target = turnToPlayers(target, float(seconds));
        const Vec3 wanted = target + Vec3(_config.LookAtOffset.x * way.x, _config.LookAtOffset.y, _config.LookAtOffset.z - _man.Pan * way.x);
        const Vec3 place = placeFor(target + lead(target, float(seconds)), way, side, apart);
        const bool seesBox = MatchTime::time < _seesBoxUntil && seeBox(CloneXZ(target, 0), _isOurs ? way * -1.F : way, view);
        _isReset = false;
        if (!seesBox) _seesBoxUntil = 0;               // nor does it turn there if the kick comes closer
        const bool isTheirs = holder().IsValid() && holder().Side != side;
        view.offset = _isRestart && !seesBox ? _config.RestartPerspectiveOffset : isTheirs || seesBox ? _config.DefensePerspectiveOffset : _config.PerspectiveOffset;
        if (seesBox) return;
        // At a throw-in and from a corner the pitch is seen, not what is around it.
        constexpr float INSIDE = SIDE_LINE - 1.5F, STANDS_Z = BOARDS_Z + 6, TO_THE_BOX = 3;
        const float ahead = GOAL_LINE - TO_THE_BOX * std::min(std::abs(target.z) / SIDE_LINE, 1.F);
        const float beside = _isOut ? STANDS_Z : INSIDE - (_isRestart ? 4 * (apart - 1) : 0);
        if (MatchTime::time >= _standsUntil) view.position = CloneXZ(place, std::min(place.y, _config.MaxHeight));
        view.lookAt = {std::clamp(wanted.x, -ahead, ahead), _config.LookAtOffset.y + rise(target, float(seconds)), std::clamp(wanted.z, -beside, beside)};
    }
    void Reset() override { _isReset = true; }
    bool IsDirect() const override { return _wing != 0; }

private:
    float nearness() const {
        const auto stages = _config.SyncPlaybackSpeed ? stage::MatchStageMan::Instance() : Ref<stage::MatchStageMan>();
        const float slowest = playback::DefaultPlaybackSpeed(), fastest = playback::DefaultPlaybackSpeedMax();
        if (!stages || slowest >= fastest || MatchTime::time < _distanceUntil) return 1;
        return (std::clamp(stages->Speed(), slowest, fastest) - slowest) / (fastest - slowest) / 2 + 0.5F;
    }

    void findPeople() {
        const auto& stats = MatchCommon::Common().Stats;
        for (int i = 0; stats && i < defines::SIDE_NUM * defines::MEMBER_NUM; i++)
            if (const auto person = stats->FindPlayer(PlayerID::OfIndex(i))) _people.push_back(person);
    }

    Ref<Object> nearestTo(Vec3 place, Ref<Object> butFor = {}) const {
        Ref<Object> nearest;
        float least = std::numeric_limits<float>::max();
        for (const auto person : _people) {
            if (!person || !person->IsActive() || person == butFor) continue;
            const float distance = GroundDistance(person->Place().WorldPosition(), place);
            if (distance < least) nearest = person, least = distance;
        }
        return nearest;
    }

    // A ball that flies high or far from everybody is seen from further away: there would be nothing but sky or grass around it.
    float spread(Vec3 ball, float seconds) {
        constexpr float SEEN_AROUND_IT = 5.5F, HIGHER = 1.3F, TAKES = 0.5F;
        if (_config.AloneDistance <= 1) return 1;
        const auto second = nearestTo(ball, nearestTo(ball));
        const float around = std::max(second ? GroundDistance(second->Place().WorldPosition(), ball) : 0, ball.y * HIGHER);
        const float wanted = std::clamp(around / SEEN_AROUND_IT, 1.F, _config.AloneDistance);
        _spread = _isReset ? wanted : Smooth(_spread, wanted, _spreadVelocity, TAKES, seconds);
        return _spread;
    }

    // The camera comes later than what it follows: it sets out for where that will be by then.
    Vec3 lead(Vec3 target, float seconds) {
        constexpr float FASTEST = 35, PART = 0.7F;
        const Vec3 way = CloneXZ(target - std::exchange(_seenAt, target), 0);
        if (seconds <= 0 || _isReset || way.Length() > FASTEST * seconds) return {};
        return way * (_config.PositionSmoothTime * PART / seconds);
    }

    // Nobody fetches a ball that leaves the pitch: it's followed for a moment, and then whoever was nearest is seen.
    Vec3 turnToPlayers(Vec3 target, float seconds) {
        constexpr float FOLLOWS = 0.1F, TURNS = 0.7F;
        const auto object = MatchCommon::Common().Stats->FindNamedObject("ball");
        const Vec3 ball = object ? object->Place().WorldPosition() : target;       // the match AI's rests at the line
        if (std::abs(ball.x) < GOAL_LINE && std::abs(ball.z) < SIDE_LINE) return target;
        if (!_nearest) _nearest = nearestTo(ball);
        _outFor += seconds;
        const float turned = std::clamp((_outFor - FOLLOWS) / TURNS, 0.F, 1.F);
        return _nearest ? Mix(ball, CloneXZ(_nearest->Place().WorldPosition(), 0), turned * turned * (3 - 2 * turned)) : ball;
    }

    // What a kick threatens, where there would be nothing but grass: from behind who takes a corner, and from behind our goal at
    // a free kick of the other team. False if that is far away. The way is that of whoever defends.
    bool seeBox(Vec3 ball, Vec3 way, CameraView& view) const {
        constexpr float FAR = 36, PENALTY_SPOT = 11, AHEAD = 8, BEHIND_GOAL = 12, BEHIND_CORNER = 13, ABOVE_CROWD = 11.5F;
        const Vec3 goal = way * -GOAL_LINE, rest = (_isCorner ? goal + way * PENALTY_SPOT : goal) - ball;
        const float distance = std::max(rest.Length(), 0.01F);
        if (!_isCorner && distance > FAR) return false;
        const Vec3 ahead = rest * (1 / distance);
        if (_seesBoxUntil == OPEN || _isReset) view.position = CloneXZ(_isCorner ? ball - ahead * BEHIND_CORNER : goal + ahead * BEHIND_GOAL, ABOVE_CROWD);
        const float lead = float(std::min((_seesBoxUntil - MatchTime::time) / FLIES, 1.));
        view.lookAt = CloneXZ(ball + ahead * (lead * (_isCorner ? std::min(AHEAD, distance) : distance / 2)), _config.LookAtOffset.y);
        return true;
    }

    // No higher than it must, so that play on the ground stays in the picture.
    float rise(Vec3 ball, float seconds) {
        constexpr float OVERHEAD = 2.11F;
        const auto camera = _man.Eye();
        const Vec3 seen = camera ? camera->WorldToScreen(ball) : Vec3();
        const bool isLeaving = ball.y > OVERHEAD && seen.z > 0 && seen.y > _config.LookAtVerticalTraceThreshold * camera->Pixels().y;
        const float step = _config.HeightTraceSpeed * seconds;
        return _rise = isLeaving ? std::min(_rise + step, ball.y) : std::max(_rise - step, 0.F);
    }

    Vec3 placeFor(Vec3 target, Vec3 way, Side side, float apart) {
        Vec3 place{target.x - way.x * _config.Distance * apart, _config.Height * apart, target.z};
        if (_config.RoundMoving) {
            const float near = nearness() * apart;
            const Vec3 center{way.x * _config.RoundCenterOffset, 0, 0}, from = CloneXZ(target, 0) - center;
            const Vec3 back = from.Length() > 0.01F ? Unit(from) : way * -1.F;    // straight behind a ball right at the centre
            place = CloneXZ(target + back * (_config.Distance * near), _config.Height * near);
        }
        // Only beside a goal it has to go beyond the boards, to have the box in the picture.
        constexpr float BESIDE_GOAL = 44, BY_CORNER = 50;
        const float beyond = std::clamp((target.x * way.x - BESIDE_GOAL) / (BY_CORNER - BESIDE_GOAL), 0.F, 1.F);
        const float widest = std::lerp(std::min(BOARDS_Z, _config.Side), _config.Side, beyond);
        place.z = std::clamp(place.z, -widest, widest);
        if (_config.SideViewAngle != 0) {
            const Vec3 seen = GetOffenseCoordinate(place, side);
            if (!IsCenterArea(seen)) _isLeft = IsLeftSideArea(seen);
            place = WithinBoards(target + Quaternion::Euler({0, _isLeft ? -_config.SideViewAngle : _config.SideViewAngle, 0}) * (place - target));
        }
        return _config.AreaCtrl ? keepWing(place, GetOffenseCoordinate(target, side), side) : place;
    }

    // Stands still while an attack comes over a wing, and goes back without haste.
    Vec3 keepWing(Vec3 place, Vec3 target, Side side) {
        const bool isAttack = holder().IsValid() && holder().Side == side && IsAttackingThird(target) && !IsCenterArea(target);
        const bool isNearGoal = std::hypot(target.x - GOAL_LINE, target.z) < _config.AreaCtrlDisableRadius;
        const int wing = !isAttack || isNearGoal ? 0 : IsLeftSideArea(target) ? 1 : 2;
        if (wing != std::exchange(_wantedWing, wing)) {
            if (!wing && std::exchange(_wing, 0)) _leftWingAt = MatchTime::time;
            if (wing && !_isRefused && !(_isRefused = Util::Rnd(Util::RndType::Camera, 1.F) > _config.AreaCtrlInvokeRate)) _wing = wing;
        }
        if (_wing) return GetOffenseCoordinate(_wing == 1 ? _config.AttackingLeft : _config.AttackingRight, side);
        const float back = float(MatchTime::time - _leftWingAt) / _config.AreaCtrlResetTime;
        if (back >= 1) _isRefused = false;
        else _man.SetPositionSmoothParameter(std::lerp(_config.AreaCtrlResetPositionSmoothTime, _config.PositionSmoothTime, back),
                                              std::lerp(_config.AreaCtrlResetMaxPositionDampSpeed, _config.MaxPositionDampSpeed, back));
        return place;
    }

    const MatchCameraVerticalConfig& _config;
    MatchCameraMan& _man;
    std::vector<std::shared_ptr<const void>> _heard;
    double _standsUntil = 0, _distanceUntil = 0, _leftWingAt = -1e9;       // of the match's clock
    float _rise = 0;                               // metres above what it looks at otherwise
    int _wing = 0, _wantedWing = 0;                // 1 is the left one
    bool _isRefused = false;                       // chance has kept it from the wing: not again for a while
    bool _isLeft = false;
    static constexpr double OPEN = std::numeric_limits<double>::max(), FLIES = 1.2;
    double _seesBoxUntil = 0;                      // at a corner or their free kick; OPEN until it's taken
    bool _isCorner = false, _isOurs = false;       // the kick
    bool _isRestart = false;                       // until the ball is in play
    bool _isOut = false;                           // the ball has left the pitch
    std::vector<Ref<Object>> _people;              // on the pitch since play went on, and who has left it
    Vec3 _seenAt;
    float _spread = 1, _spreadVelocity = 0;
    float _outFor = 0;
    Ref<Object> _nearest;                          // to where it left
    bool _isReset = false;                         // it may stand anywhere
};

}    // namespace

std::unique_ptr<ICameraController> CreateCameraCtrl(std::shared_ptr<const MatchCameraConfig> config, MatchCameraMan& man) {
    if (const auto* found = dynamic_cast<const MatchCameraVerticalConfig*>(config.get())) return std::make_unique<VerticalCamera>(*found, man);
    if (const auto* found = dynamic_cast<const MatchCameraStaticConfig*>(config.get())) return std::make_unique<StaticCamera>(*found);
    if (const auto* found = dynamic_cast<const MatchCameraCornerKickConfig*>(config.get())) return std::make_unique<CornerKickCamera>(*found);
    if (const auto* found = dynamic_cast<const MatchCameraFreeKickConfig*>(config.get())) return std::make_unique<FreeKickCamera>(*found);
    return std::make_unique<ErrorCamera>();
}

}    // namespace match::camera
