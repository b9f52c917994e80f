// "Tap to start": it answers the tap with the tweens beside it.
#pragma once

#include "client/Client.h"

class TweenManager;

class TitleTapScreenObj : public Component {
    COMPONENT(TitleTapScreenObj, Component)

    void OnStart() override { AnimeReset(); }
    Ref<TweenManager> tween() const;

public:
    void AnimeStart();
    void AnimeReset();
    void SetActive(bool active);
    bool activeSelf() const { return Owner()->IsOn(); }
    bool IsAnimation() const;
};
