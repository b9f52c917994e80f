/*
 * Moves the visible part of a texture sideways by what the curve gives for the time gone by, and
 * starts over once that reaches 1.
 */
#include "client/modes/rival/RivalMatchScrollImage.h"

#include "engine/ui/RawImage.h"

STORED(RivalMatchScrollImage, _slideImage, _slideSec, _animeCurve, _slideDirection)

void RivalMatchScrollImage::OnCreated() {
    _startTime = World::Time();
    _startX = _slideImage->Part().min.x;
}

void RivalMatchScrollImage::OnUpdate() {
    float way = _animeCurve.At(float((World::Time() - _startTime) / _slideSec));
    if (way >= 1) _startTime = World::Time(), way = 0;
    const Box part = _slideImage->Part();
    // For LEFT the part moves right, so the picture seems to run left.
    const float x = _startX + (_slideDirection == SlideDirection::LEFT ? way : -way);
    _slideImage->SetPart({{x, part.min.y}, {x + part.Size().x, part.max.y}});
}
