#pragma once

#include "engine/data/Enum.h"
#include "engine/object/Component.h"

namespace engine {

ENUM(CanvasMatch, WIDTH_OR_HEIGHT, EXPAND)    // EXPAND keeps all of the reference area visible

// Makes the units of its canvas larger or smaller, so that a layout made for one size fits every screen. Without a scaler
// a unit is a pixel.
class CanvasScaler : public Component {
    COMPONENT(CanvasScaler, Component)

    Vec2 _reference{720, 1280};
    CanvasMatch _match = CanvasMatch::WIDTH_OR_HEIGHT;
    float _weight = 0;

public:
    using MatchMode = CanvasMatch;

    MatchMode GetMatchMode() const { return _match; }
    void SetMatchMode(MatchMode mode);
    float Weight() const { return _weight; }
    void SetWeight(float weight);                  // 0: the width matches the reference, 1: the height
    Vec2 Reference() const { return _reference; }
    void SetReference(Vec2 size);

    float PixelsPerUnit(Vec2 screen) const;

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void refit();
};

}    // namespace engine
