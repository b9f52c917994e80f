// Hides effects below its object while a list moves, as the list doesn't clip them, and shows them again when it rests.
#pragma once

#include "client/Client.h"

namespace engine {
class ScrollView;
}

class ScrollRendererController : public Component {
    COMPONENT(ScrollRendererController, Component)

    Ref<ScrollView> _scrollRect;
    float _timeChangeInterval = 1;                 // seconds that it has to rest
    bool _isSpriteRenderer = true, _isPaticleSystem = true, _isTrailRenderer = true;

    void OnStart() override;
    void OnUpdate() override;

    std::vector<Ref<Object>> _renderes;            // hidden now
    bool _isEnable = true;
    float _timer = 0;

public:
    void OnValueChanged(Vec2 value);
    void SetActiveRenderer(bool isEnable);
};
