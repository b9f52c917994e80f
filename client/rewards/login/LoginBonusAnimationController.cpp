/*
 * Runs three tweens on one object: a fade and a punch that share delay and length, and a hover
 * that starts at once, while the picture is still unseen.
 */
#include "client/rewards/login/LoginBonusAnimationController.h"

#include "engine/anim/Motion.h"
#include "engine/ui/Image.h"

STORED(LoginBonusAnimationController, delay1, delay3, delay4, bounds, punchScaleX)

void LoginBonusAnimationController::OnStart() {
    // Keeps the picture hidden until delay1 is over.
    onUpdateAlpha(0);
    TweenValue(Owner(), {.seconds = delay3, .delay = delay1}, {this, &LoginBonusAnimationController::onUpdateAlpha});
    Scale(Owner(), Way::PUNCH, {.x = punchScaleX}, {.seconds = delay3, .delay = delay1});
    Move(Owner(), Way::TO, {.y = bounds}, {.seconds = delay4, .loop = Loop::PING_PONG});
}

void LoginBonusAnimationController::onUpdateAlpha(float alpha) { Owner()->Get<Image>()->SetAlpha(alpha); }
