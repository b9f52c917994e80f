/*
 * Finds the nearest running group above an object and combines the settings of nested groups. Each
 * group asks its own Enclosing for the next one out and recurses until there is none.
 */
#include "engine/ui/CanvasGroup.h"

#include "engine/object/World.h"
#include "engine/ui/Part.h"

namespace engine {

STORED(CanvasGroup, _alpha, _interactable, _blocksTouches)

CanvasGroup* Enclosing::Group(const Object* first) const {
    // The starting object isn't part of this check, so one Enclosing must serve one object only.
    if (_changes != World::Changes()) {
        _changes = World::Changes();
        _group = nullptr;
        for (; first && !_group; first = first->Parent().Get()) _group = RunningPart<CanvasGroup>(*first);
    }
    return _group.Get();
}

float CanvasGroup::TotalAlpha() const {
    const auto* around = outer();
    // Alpha 0.5 inside 0.5 gives 0.25.
    return around ? _alpha * around->TotalAlpha() : _alpha;
}

bool CanvasGroup::AllInteractable() const {
    const auto* around = outer();
    return _interactable && (!around || around->AllInteractable());
}

bool CanvasGroup::AllBlockTouches() const {
    const auto* around = outer();
    return _blocksTouches && (!around || around->AllBlockTouches());
}

}    // namespace engine
