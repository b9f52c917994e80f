// "Tap to start": it answers the tap with a short animation.
#pragma once

#include "client/Client.h"

class TitleTapScreenObj : public Component {
    COMPONENT(TitleTapScreenObj, Component)

    bool _isAnimation = false;

    void OnStart() override { AnimeReset(); }
    void show(float scale);
    void onComplete() { _isAnimation = false; }

public:
    void AnimeStart();
    void AnimeReset();
    void SetActive(bool active);
    bool activeSelf() const { return Owner()->IsOn(); }
    bool IsAnimation() const { return _isAnimation; }
};
