/*
 * Plays a footballer's motions one after another and carries his root object over the ground with
 * them. Scheduled tasks drive it: advance lets the front motion run until the task's time or until
 * it ends, and then has the next one started, chosen by a selector or else idle. Between the two
 * the finished motion waits in _ended, and nothing may be played before it is dealt with. His
 * place is the clip's root motion laid on a base that is set anew with each start, then bent by
 * the correctors. Bones are only written when a task asks for the pose.
 */
#include "client/match/playback/actors/Player.h"

#include "client/match/playback/Pitch.h"

namespace match::playback {

namespace {

// Blending takes half the length of the clip that ended, up to the limit: 0.3 s give 0.15, and 1 s
// gives 0.2.
constexpr float BLEND_PER_LENGTH = 0.5F, MAX_BLEND_TIME = 0.2F;
// A selector may ask for patience nine times in one task; the tenth time its answer stands. After
// more than ten rounds in which no time passes, play jumps to the task's time, so that advance
// comes to an end.
constexpr int RETRY_TIMES = 10, MAX_STALLS = 10;

// How far a runner is in his two steps: whatever run comes next, he goes on with the other foot. Mirror images are a step ahead.
float phaseOf(const anim3d::Anim3DPlayer& motion, const AnimInfo& info) {
    const auto clip = motion.CurrentAnim();
    // Standing clips and those that start from a stand have no step to carry on, so the next one
    // begins at its start.
    if (!clip || !info.IsMoving || info.PrevSpeed == 0) return 0;
    return motion.CurrentTime() / clip->Length() + 0.5F * float(motion.CurrentIsMirror());
}

}    // namespace

Player::Player(Ref<Object> root, std::shared_ptr<const PlayerAnimationDBCore> animationDB)
    : _db(std::move(animationDB)), _root(root), _binder(_db->Hrc(), root), _main(_db->Hrc(), _binder), _blend(_db->Hrc(), _binder),
      _basePos(root->Place().Position()), _currentRotY(EulerAngleYDeg(root->Place().Rotation())) {
    _baseRotY = _currentRotY;
    reset();
}

void Player::ChangeSceneObject(Ref<Object> object) {
    _root = object;
    _binder = anim3d::SkeletonBinder(_db->Hrc(), object);
    for (auto* player : {&_main, &_blend}) player->Skeleton.CopyFrom(_binder);
}

// ---- Motions -------------------------------------------------------------------------------------------------------

void Player::pushIdle() {
    const auto& info = IdleAnim ? *IdleAnim : _db->Get(IdleParameters.SelectAnimation());
    _anims.push_back({.Info = std::make_shared<AnimInfo>(info)});
    // Marks it as a motion that a Next request may cut off at once and that isn't corrected.
    _selectedByHandler = false;
}

void Player::reset() {
    pushIdle();
    _anims.front().Info->ApplyTo(_main);
    _main.Speed = 1;
    _main.UpdateDelta(0);
}

void Player::SetPosition(Vec3 pos, float rotY) {
    _basePos = {pos.x, 0, pos.z};
    _baseRotY = _currentRotY = rotY;
    if (_root) {
        _root->Place().SetPosition(_basePos);
        _root->Place().SetRotation(Quaternion::Euler({0, rotY, 0}));
    }
    PositionCorrector = {}, RotationCorrector = {};
    _blend.ClearAnims();
    // The list must be empty before reset, which plays whatever is in front. _ended has to go too,
    // or the next task would start a successor instead of playing.
    _anims.clear();
    _ended.reset();
    setSelector({});
    reset();
}

void Player::Skip(double time) {
    _currentTime = time;
    PositionCorrector = {}, RotationCorrector = {};
    _basePos = CurrentPos();
    _baseRotY = _currentRotY;
    // The base is now where he stands, so the clip's root motion up to this time has to be taken
    // off it again. Motions queued behind the front one are dropped.
    beginAt(*_anims.front().Info, _main.Time);
    _anims.resize(1);
    KnockAnimSelector(time);                       // whatever comes next is chosen anew
}

void Player::setSelector(SelectHandler handler, std::function<void()> onChanged) {
    _select = std::move(handler);
    // The new selector and callback are in place before the old callback is told, so that it may
    // set another. Each callback is called once at most.
    const auto told = std::exchange(_onSelectorChanged, std::move(onChanged));
    if (told) told();
}

// ---- Updates -------------------------------------------------------------------------------------------------------

Player::Task Player::CreateUpdateTask(double time, UpdateMode mode, std::function<void()> after) {
    // The task's state lives in the closure, so tries, stalls and a selector not yet handed over
    // survive when it has to run again.
    return [this, task = Update{.target = time, .mode = mode, .after = std::move(after)}]() mutable { return advance(task); };
}

Player::Task Player::CreateChangeAnimTask(double time, NextAnimMode mode, SelectHandler select, std::function<void()> onChanged) {
    return [this, task = Update{.target = time, .next = mode, .select = std::move(select), .onChanged = std::move(onChanged)}]() mutable {
        return advance(task);
    };
}

TaskScheduler::Next Player::advance(Update& task) {
    if (!std::exchange(task.hasBegun, true)) {
        // His clock never runs backwards: a task for a time that has passed counts as one for now.
        task.target = std::max(task.target, _currentTime);
        // The selector is laid aside until the motion in progress has ended; startNext picks it
        // up.
        if (task.next == NextAnimMode::Next) _nextSelect = std::exchange(task.select, {});
    }
    if (_binder.BindErrorOccurred) _currentTime = task.target;                 // without bones he stands still
    else
        do {
            if (!_ended) play(task);
            // When told to wait, _ended stays filled, so the next attempt skips play and asks the
            // selector again. The loop runs at least once, so a change that is due right now takes
            // effect.
            if (_ended && !startNext(task.tries + 1 < RETRY_TIMES)) {
                task.tries++;
                return TaskScheduler::Next::AGAIN;
            }
        } while (_currentTime < task.target);
    if (task.mode == UpdateMode::PlayAnim && !_binder.BindErrorOccurred) pose();
    else if (task.mode == UpdateMode::UpdateAnim) fadeOut();
    if (task.after) task.after();
    return TaskScheduler::Next::DONE;
}

// Until it must be cut off, something happens in it, or the task's time has come.
void Player::play(Update& task) {
    PlayerAnimation& anim = _anims.front();
    auto mode = task.next;
    if (mode == NextAnimMode::Next) {
        // A motion that was chosen runs to its end first, while an idle one is stopped on the
        // spot. Once this task has finished a motion, the next one isn't cut as well.
        mode = _selectedByHandler || task.hasFinishedOne ? NextAnimMode::Continue : NextAnimMode::Change;
        if (mode == NextAnimMode::Change) anim.StopTime = _currentTime;
    }

    // When the clip is over, in match time: at 0.2 of 1.2 s and double speed that is 0.5 s from
    // now.
    double time = _currentTime + std::max(anim.Info->BlendTime - _main.Time, 0.F) / _main.Speed;
    auto cause = StopCause::AnimLoopTime;
    const auto consider = [&](double other, StopCause why) { if (other <= time) time = other, cause = why; };    // of two at once the later one
    consider(anim.KnockTime, StopCause::AnimKnockTime);
    consider(anim.StopTime, StopCause::AnimStopTime);
    if (anim.EventHandler) consider(anim.EventTime, StopCause::AnimEventTime);

    bool hasEnded = false;
    std::function<void()> onStop;
    std::function<void(PlayerAnimation&)> onEvent;
    if (time <= task.target) {
        hasEnded = cause != StopCause::AnimEventTime;
        // Each mark is used up when it is reached, or the next round would stop at it again.
        if (cause == StopCause::AnimKnockTime) anim.KnockTime = PlayerAnimation::NEVER;
        if (cause == StopCause::AnimStopTime) anim.StopTime = PlayerAnimation::NEVER, onStop = std::exchange(anim.StopHandler, {});
        if (cause == StopCause::AnimEventTime) anim.EventTime = PlayerAnimation::NEVER, onEvent = anim.EventHandler;
    }
    time = std::clamp(time, _currentTime, task.target);
    if (time > _currentTime) task.stalls = 0;
    else if (++task.stalls > MAX_STALLS) time = task.target;

    // Clock, clip and root move by the same step before any handler runs, so handlers find him
    // where he is at that moment.
    const auto seconds = float(time - std::exchange(_currentTime, time));
    _main.SeekDelta(seconds);
    applyRootMotion(seconds);
    // The task's own request takes effect only when its time is reached; until then motions follow
    // each other as usual.
    const bool takesOver = time >= task.target && mode != NextAnimMode::Continue;
    if (takesOver) setSelector(std::exchange(task.select, {}), std::exchange(task.onChanged, {}));
    if (onStop) onStop();
    if (onEvent) onEvent(anim);
    if (!hasEnded && !takesOver) return;

    const bool isLooped = hasEnded && cause == StopCause::AnimLoopTime;
    // The handlers had to run first, as this moves the motion away. Only one cut off by Change may
    // go on later; one that ran out may not.
    _ended = {std::move(anim), cause, isLooped, mode == NextAnimMode::Change && !isLooped};
    _anims.pop_front();
    task.hasFinishedOne = true;
}

// False if whoever chooses asks for patience.
bool Player::startNext(bool mayWait) {
    if (_nextSelect) setSelector(std::exchange(_nextSelect, {}));
    // Queued motions come first; the selector is asked when none is left. It is taken out for the
    // call and then put back or cleared, so it must not set another one meanwhile.
    if (_anims.empty() && _select) {
        auto select = std::exchange(_select, {});
        const auto result = select(_currentTime, *_ended->anim.Info, _ended->cause);
        if (result == HandlerResult::Finished) setSelector({});
        else _select = std::move(select);
        if (result == HandlerResult::Yield && mayWait) return false;
        if (!_anims.empty()) _selectedByHandler = true;
    }
    Ended before = std::move(*_ended);
    _ended.reset();
    if (_anims.empty() && before.mayGoOn) {
        // Put back without start, so its time and base are untouched and it goes on as if nothing
        // had happened.
        PushAnim(std::move(before.anim));
        return true;
    }
    if (_anims.empty()) pushIdle();
    start(_anims.front(), before);
    return true;
}

void Player::start(PlayerAnimation& next, const Ended& before) {
    const float length = before.anim.Info->BlendTime;
    // The new base is where the correctors have led him, not where the clip alone would have.
    _basePos = CurrentPos();
    _baseRotY = _currentRotY;
    if (!next.Info->IsSameAnims(*before.anim.Info)) {
        _blendBaseTime = _currentTime;
        _blendDuration = std::min(BLEND_PER_LENGTH * length, MAX_BLEND_TIME);
        // Has to be read before the swap, while _main still holds the old clip.
        const float phase = phaseOf(_main, *before.anim.Info);
        // Only a motion that has been seen is worth blending from. If this one never was, _blend
        // keeps the earlier one.
        if (std::exchange(_isPosed, false)) std::swap(_main, _blend);
        next.Info->ApplyTo(_main);
        _main.Time = 0;
        // A phase of 1.25 followed by a mirrored clip gives 1.75, so it begins at 0.75 of its
        // length.
        if (next.Info->IsLoop && next.Info->IsMoving) BeginAt(std::fmod(phase + 0.5F * float(next.Info->First().IsMirror), 1.F) * next.Info->First().BlendTime());
    } else if (before.isLooped) _main.Time = 0;
    else beginAt(*next.Info, _main.Time);
    if (next.StartMotionTime > 0) {
        // A motion that begins later than its first frame has its base moved back, so that he
        // doesn't jump by what was left out.
        _main.Time = next.StartMotionTime;
        beginAt(*next.Info, _main.Time, next.MotionGeneration ? 2 : 1);
    }
    _main.Speed = 1;
    PositionCorrector.Enable = RotationCorrector.Enable = false;
    if (!_selectedByHandler || !OnCorrectAnimation) return;
    OnCorrectAnimation(next);
    // The correction may have changed the speed. A faster clip gets a shorter blend: for a length
    // of 0.3 s at double speed 0.075 s.
    _blendDuration = std::min(_blendDuration, BLEND_PER_LENGTH * length / _main.Speed);
}

// ---- On the ground -------------------------------------------------------------------------------------------------

// So that the clip carries on from here although it has led somewhere by that time.
void Player::beginAt(const AnimInfo& info, float clipTime, float turns) {
    const Vec3 way = info.RootMotion(clipTime);
    // In root motions y is an angle. The rotation is taken off first, because the way gone is
    // measured along it. If the clip has led 2 m ahead by then, the base lies 2 m behind him.
    _baseRotY -= turns * way.y;
    const Vec3 gone = GoOn(way, {}, _baseRotY, Scale());
    _basePos = _basePos - Vec3(gone.x, 0, gone.z);
}

Vec3 Player::GetRootMotion(float clipTime) const {
    return GoOn(_anims.front().Info->RootMotion(clipTime), _basePos, _baseRotY, Scale());
}

void Player::applyRootMotion(float seconds) {
    constexpr float FASTEST = 17, FASTEST_TURN = 1000;     // metres and degrees a second: whatever he's told, nobody jumps
    const Vec3 at = GetRootMotion(_main.Time), before = CurrentPos();
    Vec3 corrected = PositionCorrector.Correct(_currentTime, at);
    // In a frame of 0.02 s he gets 0.34 m at most. The rest of a longer step is made up in later
    // frames.
    if (const float step = GroundDistance(before, corrected); step > FASTEST * seconds) corrected = Mix(before, corrected, FASTEST * seconds / step);
    _currentRotY += std::clamp(RotationCorrector.Correct(_currentTime, at.y) - _currentRotY, -FASTEST_TURN * seconds, FASTEST_TURN * seconds);
    if (!_root) return;
    _root->Place().SetPosition({corrected.x, 0, corrected.z});
    _root->Place().SetRotation(Quaternion::Euler({0, _currentRotY, 0}));
}

// Supposes that the current clip goes on at its present speed, and leaves out the limits of
// applyRootMotion. The y of the result is his rotation.
Vec3 Player::GetFuturePos(double time) const {
    const Vec3 at = GetRootMotion(_main.Time + float(time - _currentTime) * _main.Speed), corrected = PositionCorrector.Correct(time, at);
    return {corrected.x, RotationCorrector.Correct(time, at.y), corrected.z};
}

Vec3 Player::GetHitInfoPos(int no) const {
    const auto& info = *_anims.front().Info;
    // The hit's time within the clip is turned into match time. His place then and his rotation,
    // which is in y, carry the hit's offset; its height comes from the clip and is only scaled.
    const Vec3 player = GetFuturePos(_currentTime + (info.HitInfoStartTime(no) - _main.Time) / _main.Speed);
    const Vec3 hit = info.HitInfoCoordinates(no), at = GoOn({hit.x, 0, hit.z}, player, player.y, Scale());
    return {at.x, hit.y * Scale(), at.z};
}

// ---- What is seen --------------------------------------------------------------------------------------------------

void Player::fadeOut() {
    const float faded = float(_currentTime - _blendBaseTime);
    // The weight is that of the new motion: 0.05 s into a blend of 0.2 it is 0.25. Once the time
    // is up the old motion is let go.
    if (!_blend.CurrentAnim() || faded < 0 || faded >= _blendDuration) _blend.ClearAnims(), _blendWeight = 0;
    else _blendWeight = faded / _blendDuration;
}

void Player::pose() {
    _main.UpdateDelta(0);
    fadeOut();
    if (_blend.CurrentAnim()) _main.Skeleton.Blend(_blend.Skeleton, _main.Skeleton, _blendWeight);
    _isPosed = true;
    // The root object already carries his way over the ground, so the skeleton's own root must not
    // add it again.
    _main.Skeleton.ResetRoot();
    _main.Skeleton.CopyTo(_binder);
    // Has to follow CopyTo, which writes the bones. Aside is given in the world, so his rotation
    // and scale are taken out of it.
    if (_root && Aside != Vec3()) GetAnimBone(0)->Place().SetPosition(_root->Place().Rotation().Inverse() * Aside * (1 / Scale()));
}

}    // namespace match::playback
