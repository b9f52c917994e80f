/*
 * Keeps one time over a row of clips, finds the clip it falls into and samples that one into
 * Skeleton. UpdateDelta does both steps, SeekDelta only the first.
 */
#include "client/model3d/animation/Anim3DPlayer.h"

namespace anim3d {

float Wrap(float time, float length) {
    time = std::fmod(time, length);
    // fmod keeps the sign: -0.5 in a length of 2 becomes 1.5.
    return time < 0 ? time + length : time;
}

Anim3DPlayer::Anim3DPlayer(const Hierarchy& hierarchy, const SkeletonBinder& binder) : Skeleton(hierarchy), _hrc(hierarchy) {
    Skeleton.CopyFrom(binder);
}

void Anim3DPlayer::ClearAnims() {
    _anims.clear();
    _length = 0;
}

void Anim3DPlayer::AddAnim(std::shared_ptr<const Anim3DCore> core, bool isMirror, std::optional<float> length) {
    if (!core) return;
    const float seconds = length.value_or(core->Length());
    // Keeps _length above 0 whenever there is a clip, so that Wrap never divides by 0.
    if (!(seconds > 0)) return;
    _anims.push_back({std::move(core), isMirror, seconds});
    _length += seconds;
    Time = 0;
}

// A time right at the end of a clip still belongs to that clip.
void Anim3DPlayer::SeekDelta(float deltaTime) {
    if (_anims.empty()) return;
    const float time = Time + Speed * deltaTime;
    Time = _time = Loop ? Wrap(time, _length) : std::clamp(time, 0.f, _length);
    // With clips of 2 and 3 seconds, a time of 4 gives the second clip at 2.
    for (_current = 0; _current + 1 < _anims.size() && _time > _anims[_current].Length; ++_current) _time -= _anims[_current].Length;
}

void Anim3DPlayer::UpdateDelta(float deltaTime) {
    SeekDelta(deltaTime);
    const auto anim = CurrentAnim();
    if (!anim) return;
    anim->Play(_time, Skeleton);
    if (CurrentIsMirror()) Skeleton.Mirror(_hrc);
}

}    // namespace anim3d
