/*
 * Keeps a row of balls rolling from a start point towards the kick and hands one of them over to
 * be kicked. Load builds a hidden model for each ball id, and emitted balls get copies of these.
 * SetPos has to come before Start, which fills the row at once; Update then moves, removes and
 * adds balls. CalcKickBall marks the target and PullKickBallFromBalls takes it out, after which
 * the emitter no longer moves or destroys it.
 */
#include "client/gacha/staging/BallEmitter.h"

#include "client/framework/util/Draws.h"
#include "client/gacha/show/GachaCommon.h"
#include "client/gacha/show/GachaConfig.h"
#include "client/model3d/stage/BallModel.h"

namespace gacha {

namespace {

constexpr float SPIN = 720, BOUNCE = 0.5f, BOUNCES = 9;    // degrees a second, metres, on the whole way

std::uint32_t shootBall() { return GachaCommon::GetLocalPlayData().shootBallId; }

}    // namespace

BallEmitter::BallEmitter(Ref<Object> root, const GachaBallEmitterConfig& conf) : _root(root), _conf(conf) {}

std::vector<Running> BallEmitter::Load() {
    std::vector<Running> loads;
    std::vector<std::uint32_t> ids{shootBall()};
    for (auto& ball : GachaCommon::GetLocalPlayData().flowBallList) ids.push_back(ball.ballId);
    if (GachaCommon::GetLocalPlayData().shootIsKira) ids.push_back(SHINING);
    for (const std::uint32_t id : ids) {
        // Id 0 means no ball, and the ball to be shot is usually in the flow list too, so repeated
        // ids are passed over.
        if (!id || _ballDic.contains(id)) continue;
        const auto object = _ballDic[id] = NewObject("ballModel", _root);
        object->Layer = _root->Layer;
        object->SetActive(false);
        loads.push_back(object->Add<model3d::BallModel>()->CreateAsync(int(id)));
    }
    return loads;
}

void BallEmitter::SetPos(Vec3 start, Vec3 kick) {
    _startPos = start;
    _kickPos = kick;
    _dir = Unit(kick - start);
}

void BallEmitter::Start() {
    _isActive = true;
    // One step of a whole lifetime fills the row. At 5 m/s and 1 m apart that is 4.75 s with a
    // ball every 0.2 s: the first would already be at its end and is left out, 23 follow.
    Update(_conf.Lifetime());
}

// Each ball is where it would be had it set off at its very moment, however long frames take.
void BallEmitter::Update(double seconds) {
    if (!_isActive) return;
    for (auto ball = _balls.begin(); ball != _balls.end();) {
        if ((ball->remainTime -= seconds) <= 0 || !ball->object) {
            if (ball->object) Destroy(ball->object);
            ball = _balls.erase(ball);
            continue;
        }
        // The way comes from the time left, not from adding up steps, so uneven frames can't shift
        // the balls against each other.
        const auto way = float(_conf.Lifetime() - ball->remainTime) * _conf.Verocity;
        // Nine half waves over 23.75 m make hops of about 2.64 m, each half a metre high.
        const float height = _conf.UseBound ? BOUNCE * std::abs(std::sin(way / GachaBallEmitterConfig::TotalDistance * BOUNCES * 3.14159265f)) : 0;
        ball->object->Place().SetWorldPosition(_startPos + _dir * way + Vec3(0, height, 0));
        const float turn = SPIN * float(seconds);
        auto& place = ball->object->Place();
        place.SetWorldRotation(Quaternion::Euler({_dir.z * turn, 0, -_dir.x * turn}) * place.WorldRotation());
        ++ball;
    }
    // A long frame may owe several balls; each is told how long ago it was due and starts that far
    // along.
    for (; _nextEmitRemainTime <= seconds; _nextEmitRemainTime += _conf.EmitRate()) emit(seconds - _nextEmitRemainTime);
    _nextEmitRemainTime -= seconds;
}

void BallEmitter::emit(double age) {
    const auto& kinds = GachaCommon::GetLocalPlayData().flowBallList;
    if (age >= _conf.Lifetime() || kinds.empty()) return;
    const auto drawn = Qm::Util::Lottery(kinds, [](auto& kind) { return kind.prob; }, 1);
    if (drawn.empty()) return;
    const auto ball = NewObject("ballEmitted", _root);
    ball->Layer = _root->Layer;
    ball->Place().SetWorldPosition(_startPos + _dir * float(age * _conf.Verocity));
    model(drawn[0].ballId, ball);
    if (Emitted) Emitted(ball);
    _balls.push_back({ball, _conf.Lifetime() - age});
}

Ref<Object> BallEmitter::model(std::uint32_t ballId, Ref<Object> parent) const {
    const auto found = _ballDic.find(ballId);
    // A model that hasn't arrived has no children yet. The empty result makes Change keep the old
    // look.
    if (found == _ballDic.end() || found->second->Children().empty()) return {};
    const auto copy = Spawn(*found->second, parent);
    copy->Place().SetPosition({});
    copy->SetActive(true);
    return copy;
}

void BallEmitter::Change(Ref<Object> ball, std::uint32_t ballId) const {
    // Taken before the new model is added, so the new one isn't destroyed with the old.
    const auto before = ball->Children();
    if (model(ballId, ball)) for (const auto child : before) DestroyNow(child);
}

double BallEmitter::CalcKickBall(int remainingFrames) {
    constexpr double RATE = 30;
    // For 30 frames at 5 m/s the ball should be 5 m away. If the first one not too late is at 5.4
    // m, 0.08 s are left to wait. If all are too late, the youngest is taken without a wait.
    const double distance = remainingFrames / RATE * _conf.Verocity;
    const auto farFrom = [&](const Ball& ball) {       // the kick; below 0 once it has passed
        const Vec3 rest = _kickPos - ball.object->Place().WorldPosition();
        return double(rest.x * _dir.x + rest.z * _dir.z);
    };
    const Ball* chosen = nullptr;
    for (auto& ball : _balls) {
        chosen = &ball;
        if (farFrom(ball) >= distance) break;          // the first that isn't too late
    }
    if (!chosen) return 0;
    _targetBall = chosen->object;
    Change(_targetBall, shootBall());
    return std::max(0.0, (farFrom(*chosen) - distance) / _conf.Verocity);
}

Ref<Object> BallEmitter::PullKickBallFromBalls() {
    _balls.remove_if([&](auto& ball) { return ball.object == _targetBall; });
    return std::exchange(_targetBall, {});
}

void BallEmitter::Stop() {
    _isActive = false;
    for (auto& ball : _balls) if (ball.object) Destroy(ball.object);
    _balls.clear();
}

}    // namespace gacha
