/*
 * One timer flips BlinkEnable, and the images below it copy that flag on each update, which keeps
 * them in step.
 */
#include "client/common/widgets/moving/BlinkTimer.h"

#include "engine/ui/Image.h"

STORED(BlinkTimer, _intervalSec, BlinkEnable)
STORED(BlinkImage)

void BlinkTimer::SetIntervalSec(float seconds) {
    _intervalSec = seconds;
    resetTimer();
}

void BlinkTimer::OnUpdate() {
    if (_intervalSec <= 0) return;
    _timer += float(World::Delta());
    if (_timer < _intervalSec) return;
    // Keeps the remainder, so late frames don't add up to a slower rhythm.
    _timer -= _intervalSec;
    BlinkEnable = !BlinkEnable;
}

void BlinkImage::OnUpdate() {
    const auto image = Owner()->Get<Image>();
    // Looked up each time, so an image may move below another timer.
    const auto timer = Owner()->GetAbove<BlinkTimer>();
    if (image && timer) image->SetEnabled(timer->BlinkEnable);
}
