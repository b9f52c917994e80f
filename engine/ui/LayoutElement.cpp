/*
 * Stores sizes set by hand and lays them over what an object's widgets ask for, marking the layout
 * when one of them changes.
 */
#include "engine/ui/LayoutElement.h"

#include "engine/object/Stored.h"

namespace engine {

STORED(LayoutElement, _least, _preferred, _share, _ignored)

void LayoutElement::set(float& field, float value) {
    // std::exchange returns the old value, so setting an equal one costs no layout.
    if (std::exchange(field, value) != value) Layout::Mark(Owner());
}

void LayoutElement::SetShare(Vec2 share) {
    set(_share.x, share.x);
    set(_share.y, share.y);
}

void LayoutElement::SetIgnored(bool on) {
    if (std::exchange(_ignored, on) != on) Layout::Mark(Owner());
}

void LayoutElement::OnEnabled() { Layout::Mark(Owner()); }
void LayoutElement::OnDisabled() { Layout::Mark(Owner()); }

Wanted LayoutElement::Over(Wanted others, Axis axis) const {
    const auto over = [&](float& length, Vec2 own) {
        // Zero is a real wish: a least width of 0 replaces 50, while -1 leaves the 50.
        if (const float value = axis == Axis::X ? own.x : own.y; value >= 0) length = value;
    };
    over(others.least, _least);
    over(others.preferred, _preferred);
    over(others.share, _share);
    return others;
}

}    // namespace engine
