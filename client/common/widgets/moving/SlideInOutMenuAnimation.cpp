/*
 * Slides an object from where it stands to its in or out position. While a slide runs, begin hands
 * that one back, whatever its direction, and plays no sound for the new request. Otherwise it
 * starts slide, which moves and fades the object frame by frame and sets _nowStatus only at its
 * end.
 */
#include "client/common/widgets/moving/SlideInOutMenuAnimation.h"

#include "client/sound/Sound.h"
#include "engine/ui/CanvasGroup.h"

STORED(SlideInOutMenuAnimation, _inPosition, _outPosition, _slideSec, _animeCurve, _cgFade, _inAlpha, _outAlpha)

void SlideInOutMenuAnimation::OnCreated() { _startPos = Owner()->Place().Position(); }

void SlideInOutMenuAnimation::setAlpha(float alpha) {
    if (_cgFade) _cgFade->SetAlpha(alpha);
}

Running SlideInOutMenuAnimation::begin(SLIDE_STATUS way, const std::string& sound) {
    if (_sliding) return _sliding;
    if (!sound.empty()) Tonvi::AudioManager::Play(sound);
    return _sliding = Start(slide(way));
}

Routine SlideInOutMenuAnimation::slide(SLIDE_STATUS way) {
    const bool isIn = way == SLIDE_STATUS::SLIDE_IN, isFading = isIn ? _inAlpha : _outAlpha;
    const Vec3 from = Owner()->Place().Position(), distance = (isIn ? _inPosition : _outPosition) - from;
    const double start = World::Time();
    for (double gone = 0; gone < _slideSec; gone = World::Time() - start) {
        const float part = _animeCurve.At(float(gone / _slideSec));
        Owner()->Place().SetPosition(from + distance * part);
        setAlpha(!isFading ? 1 : isIn ? part : 1 - part);
        co_await NextFrame;
    }
    Owner()->Place().SetPosition(from + distance);
    // The end alpha doesn't depend on the fade flags: with _outAlpha false the object stays at 1
    // on its way and drops to 0 here.
    setAlpha(isIn ? 1 : 0);
    _nowStatus = way;
}

void SlideInOutMenuAnimation::ResetSlide() {
    Owner()->Place().SetPosition(_startPos);
    setAlpha(_inAlpha ? 0 : 1);
}
