/*
 * Plays the tweens of its own object and puts them back to rest. A missing TweenManager is
 * allowed: the object then shows without motion and IsAnimation is false.
 */
#include "client/boot/title/TitleTapScreenObj.h"

#include "client/common/widgets/moving/TweenManager.h"

STORED(TitleTapScreenObj)

Ref<TweenManager> TitleTapScreenObj::tween() const { return Owner()->Get<TweenManager>(); }

bool TitleTapScreenObj::IsAnimation() const { return tween() && tween()->CheckMoving(); }

void TitleTapScreenObj::AnimeStart() {
    if (tween()) tween()->Run(false, true);
}

void TitleTapScreenObj::AnimeReset() {
    if (!tween()) return;
    tween()->Stop();
    for (auto& data : tween()->tweenDatas)
        if (data.TargetObject) data.TargetObject->Place().SetScale({1, 1, 1});
}

void TitleTapScreenObj::SetActive(bool active) {
    // Read before the switch: only a change from hidden to shown resets, so a repeated
    // SetActive(true) doesn't cut off running tweens.
    const bool appears = active && !Owner()->IsOn();
    Owner()->SetActive(active);
    if (appears) AnimeReset();
}
