/*
 * Plays cuts of clips as one motion, fading from one to the next. SeekDelta turns the time over
 * all cuts into a cut and a time within its clip, and changeTo runs whenever another cut begins;
 * UpdateDelta then samples and fades. With a root, the object itself is moved to where each cut
 * begins, and the clip moves the bones from there.
 */
#include "client/model3d/animation/Anim3DTimeLine.h"

#include "engine/asset/AssetKind.h"

namespace anim3d {

namespace {

const bool KNOWN = AddRecordKind<Anim3DTimeLine>();

}    // namespace

Anim3DTimeLinePlayer::Anim3DTimeLinePlayer(const Hierarchy& hierarchy, const SkeletonBinder& binder)
    : Skeleton(hierarchy), _hrc(hierarchy), _before(hierarchy) {
    Skeleton.CopyFrom(binder);
    _before.CopyFrom(binder);
}

void Anim3DTimeLinePlayer::SetAnim(std::shared_ptr<Anim3DTimeLine> anim) {
    _anim = std::move(anim);
    _rootMotions.clear();
    _current = 0;
    // Makes the next seek go through changeTo even for cut 0, so that the root is placed.
    _change = true;
    // isPlaying takes a length above 0 as proof that _anim is there, so it must be 0 without one.
    _length = 0;
    if (_anim) for (auto& cut : _anim->Cuts) _length += cut.Length();
}

void Anim3DTimeLinePlayer::SetIsMirror(bool isMirror) {
    // The places were found with the other mirroring and no longer hold.
    if (isMirror != _isMirror) _rootMotions.clear();
    _isMirror = isMirror;
}

void Anim3DTimeLinePlayer::SetRoot(Ref<Object> root) {
    _root = root;
    if (root) _base = {root->Place().Position(), root->Place().Rotation()};
}

void Anim3DTimeLinePlayer::SeekDelta(float deltaTime) {
    if (!isPlaying()) return;
    float time = Time + Speed * deltaTime;
    if (Loop) {
        _change |= time > _length;    // also a single cut begins anew
        time = Wrap(time, _length);
    } else time = std::clamp(time, 0.f, _length);
    Time = time;

    const auto& cuts = _anim->Cuts;
    std::size_t chosen = 0;
    for (; chosen + 1 < cuts.size() && time > cuts[chosen].Length(); ++chosen) time -= cuts[chosen].Length();
    if (_change || chosen != _current) changeTo(chosen);
    // The clip has its own clock: 0.5 seconds into a cut that starts at frame 30 is 1.5 in the
    // clip.
    _time = time + float(cuts[chosen].StartFrame) * Frame2Second;
}

void Anim3DTimeLinePlayer::changeTo(std::size_t cut) {
    if (_root) {
        if (_rootMotions.empty()) findRootMotions();
        const auto& [at, turn] = _rootMotions[cut];
        Placement& place = _root->Place();
        // Worked out from _base each time and not from where the object is now, so errors don't
        // add up over the cuts.
        place.SetPosition(_base.Pos + (_base.Rot * at) * place.Scale());
        place.SetRotation(_base.Rot * turn);
    }
    _current = cut;
    _change = false;
    _blendTime = 0;
    // What Skeleton held becomes the pose to fade from, without a copy. It loses its root, so that
    // where the earlier cut had led is no part of the fade.
    std::swap(Skeleton, _before);
    _before.ResetRoot();
}

void Anim3DTimeLinePlayer::sample(const Anim3DTimeLineCut& cut, float seconds) {
    if (!cut.Anim) return;
    cut.Anim->Core->Play(seconds, Skeleton);
    if (cut.Mirror != _isMirror) Skeleton.Mirror(_hrc);
}

// Each cut is placed so that its first frame is where the one before ended, unless it begins with its clip, which is there
// already. Later generations turn back instead.
void Anim3DTimeLinePlayer::findRootMotions() {
    RootMotion end;
    for (auto& cut : _anim->Cuts) {
        RootMotion begin = end;
        if (cut.StartFrame != 0) {
            sample(cut, float(cut.StartFrame) * Frame2Second);
            // For generation 0, begin.Rot times the turn of the first frame is just end.Rot. The
            // line below does the same for the place, whatever the generation.
            begin.Rot = _anim->Generation == 0 ? end.Rot * Skeleton.Rot[0].Inverse() : end.Rot.Inverse();
            begin.Pos = end.Pos + begin.Rot * -Skeleton.Pos[0];
        }
        sample(cut, float(cut.EndFrame) * Frame2Second);
        end = {begin.Pos + begin.Rot * Skeleton.Pos[0], begin.Rot * Skeleton.Rot[0]};
        _rootMotions.push_back(begin);
    }
}

void Anim3DTimeLinePlayer::UpdateDelta(float deltaTime) {
    if (!isPlaying()) return;
    SeekDelta(deltaTime);
    const auto& cut = _anim->Cuts[_current];
    if (!cut.Anim) return;
    sample(cut, _time);
    _blendTime += deltaTime;
    const float fade = cut.BlendFrame * Frame2Second;
    // A cut without a fade never gets here, so nothing is divided by 0. With 6 frames the fade
    // takes 0.2 seconds, and after 0.05 the new pose counts a quarter.
    if (_blendTime < fade) Skeleton.Blend(_before, Skeleton, _blendTime / fade);
}

}    // namespace anim3d
