#include "client/boot/title/TitleTapScreenObj.h"

#include "engine/anim/Tween.h"

STORED(TitleTapScreenObj)

// How "tap to start" jumps.
constexpr double JUMP_SEC = 0.12;
constexpr float JUMP_SCALE = 1.25f;

void TitleTapScreenObj::AnimeStart() {
    _isAnimation = true;
    StopTweens(Owner());
    TweenValue(Owner(), {.from = JUMP_SCALE, .to = 1, .seconds = JUMP_SEC, .ease = "easeOutQuad"},
               {this, &TitleTapScreenObj::show}, {this, &TitleTapScreenObj::onComplete});
}

void TitleTapScreenObj::AnimeReset() {
    StopTweens(Owner());
    show(1);
    _isAnimation = false;
}

void TitleTapScreenObj::show(float scale) { Owner()->Place().SetScale({scale, scale, 1}); }

void TitleTapScreenObj::SetActive(bool active) {
    const bool appears = active && !Owner()->IsOn();
    Owner()->SetActive(active);
    if (appears) AnimeReset();
}
