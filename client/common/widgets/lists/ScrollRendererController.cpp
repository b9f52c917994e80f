/*
 * Switches effect objects off at the first movement of a list and on again after a rest. Moved
 * calls OnValueChanged, which restarts the timer; OnUpdate counts it up while the effects are
 * hidden. _renderes carries the objects from the hiding to the showing.
 */
#include "client/common/widgets/lists/ScrollRendererController.h"

#include "engine/effect/ParticleSystem.h"
#include "engine/effect/SpriteRenderer.h"
#include "engine/effect/TrailRenderer.h"
#include "engine/ui/ScrollView.h"

STORED(ScrollRendererController, _scrollRect, _timeChangeInterval, _isSpriteRenderer, _isPaticleSystem, _isTrailRenderer)

void ScrollRendererController::OnStart() {
    if (_scrollRect) _scrollRect->Moved.Add({this, &ScrollRendererController::OnValueChanged});
}

void ScrollRendererController::OnValueChanged(Vec2) {
    _timer = 0;
    // Only the first movement hides. Later ones just prolong the wait, and the collected objects
    // stay as they are.
    if (std::exchange(_isEnable, false)) SetActiveRenderer(false);
}

void ScrollRendererController::SetActiveRenderer(bool isEnable) {
    if (!isEnable) {
        // Collected afresh at each hiding, so that effects added since the last one are included.
        // Showing uses this same collection.
        _renderes.clear();
        const auto add = [&](const auto& all) { for (const auto each : all) _renderes.push_back(each->Owner()); };
        if (_isPaticleSystem) add(Owner()->GetBelow<ParticleSystem>());
        if (_isSpriteRenderer) add(Owner()->GetBelow<SpriteRenderer>());
        if (_isTrailRenderer) add(Owner()->GetBelow<TrailRenderer>());
    }
    // An object may have gone while it was hidden.
    for (const auto object : _renderes) if (object) object->SetActive(isEnable);
}

void ScrollRendererController::OnUpdate() {
    if (_isEnable) return;
    _timer += float(World::Delta());
    if (_timer <= _timeChangeInterval) return;
    _isEnable = true;
    SetActiveRenderer(true);
}
