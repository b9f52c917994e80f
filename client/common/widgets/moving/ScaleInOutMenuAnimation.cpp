/*
 * Runs one scaling at a time, and turns the time gone into a part of the way that scale and alpha
 * share.
 */
#include "client/common/widgets/moving/ScaleInOutMenuAnimation.h"

#include "engine/ui/CanvasGroup.h"

STORED(ScaleInOutMenuAnimation, _startScale, _endScale, _scaleSec, _animeCurve, _cgFade, _startAlpha, _endAlpha)

void ScaleInOutMenuAnimation::show(float part) {
    Owner()->Place().SetScale(_startScale + (_endScale - _startScale) * part);
    if (_cgFade) _cgFade->SetAlpha(_startAlpha + (_endAlpha - _startAlpha) * part);
}

Running ScaleInOutMenuAnimation::doScale() {
    if (!_scaling) _scaling = Start(scale());
    return _scaling;
}

Routine ScaleInOutMenuAnimation::scale() {
    const double start = World::Time();
    for (double gone = 0; gone < _scaleSec; gone = World::Time() - start) {
        show(_animeCurve.At(float(gone / _scaleSec)));
        co_await NextFrame;
    }
    // The loop stops short of the full time, and with _scaleSec 0 it never runs.
    show(1);
}
