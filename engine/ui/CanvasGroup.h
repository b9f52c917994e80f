#pragma once

#include "engine/object/Object.h"

namespace engine {

class CanvasGroup;

// The innermost running group around an object. To ask again costs next to nothing until objects come or go.
class Enclosing {
public:
    CanvasGroup* Group(const Object* first) const;

private:
    mutable std::uint32_t _changes = 0;
    mutable Ref<CanvasGroup> _group;
};

// Fades and switches all widgets of its object and below. Groups in groups add up: alpha multiplies, and each switch holds
// only while all of them agree. Alpha has no say about touches.
class CanvasGroup : public Component {
    COMPONENT(CanvasGroup, Component)

    float _alpha = 1;
    bool _interactable = true, _blocksTouches = true;
    Enclosing _around;

public:
    float Alpha() const { return _alpha; }
    void SetAlpha(float alpha) { _alpha = alpha; }
    bool Interactable() const { return _interactable; }
    void SetInteractable(bool on) { _interactable = on; }     // off: controls don't react, but cover what lies below them
    bool BlocksTouches() const { return _blocksTouches; }
    void SetBlocksTouches(bool on) { _blocksTouches = on; }   // off: touches pass through

    // Together with the groups around this one.
    float TotalAlpha() const;
    bool AllInteractable() const;
    bool AllBlockTouches() const;

private:
    CanvasGroup* outer() const { return _around.Group(Owner()->Parent().Get()); }
};

}    // namespace engine
