/*
 * Works out how many pixels a canvas unit has, and has the canvas on the same object fit itself
 * again whenever a setting changes.
 */
#include "engine/ui/CanvasScaler.h"

#include "engine/object/Stored.h"
#include "engine/ui/Canvas.h"

namespace engine {

STORED(CanvasScaler, _reference, _match, _weight)

float CanvasScaler::PixelsPerUnit(Vec2 screen) const {
    const float byWidth = screen.x / _reference.x, byHeight = screen.y / _reference.y;
    if (_match == CanvasMatch::EXPAND) return std::min(byWidth, byHeight);
    // A blend by ratio: 1080 x 2400 against 720 x 1280 gives 1.5 by width and 1.875 by height;
    // weight 0.5 gives about 1.68.
    return byWidth * std::pow(byHeight / byWidth, _weight);
}

void CanvasScaler::SetMatchMode(MatchMode mode) {
    _match = mode;
    refit();
}

void CanvasScaler::SetWeight(float weight) {
    _weight = weight;
    refit();
}

void CanvasScaler::SetReference(Vec2 size) {
    _reference = size;
    refit();
}

void CanvasScaler::OnEnabled() { refit(); }
void CanvasScaler::OnDisabled() { refit(); }

void CanvasScaler::refit() {
    if (auto canvas = Owner()->Get<Canvas>(); canvas && Owner()->IsActive()) canvas->Fit();
}

}    // namespace engine
