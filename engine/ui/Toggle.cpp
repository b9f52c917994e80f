/*
 * Switches on and off by code or click and fades its mark to match. It belongs to its group while
 * enabled, and has the others switched off when it goes on.
 */
#include "engine/ui/Toggle.h"

#include "engine/ui/ToggleGroup.h"

namespace engine {

STORED(Toggle, _on, _mark, _group, Changed)

namespace {

constexpr double MARK_SECONDS = 0.1;

}    // namespace

void Toggle::SetOn(bool on) {
    if (on == _on) return;
    const bool inGroup = _group && IsRunning();
    // Where the group doesn't allow none, its first one that is on stays on, without a call of
    // Changed.
    if (!on && inGroup && !_group->AllowsNone() && _group->FirstOn().Get() == this) return;
    // Set before the group and Changed are called, so that whatever they call finds the new state.
    _on = on;
    showMark(MARK_SECONDS);
    if (on && inGroup) _group->switchOffOthers(this);
    if (_on == on) Changed.Call(this, on);    // the others' events may have changed it back
}

void Toggle::SetMark(Ref<Graphic> mark) {
    _mark = mark;
    showMark(0);
}

void Toggle::SetGroup(Ref<ToggleGroup> group) {
    if (_group) _group->leave(this);
    _group = group;
    if (_group && IsRunning()) _group->join(this);
}

void Toggle::OnPointerClick(const PointerEvent&) {
    if (IsRunning() && IsUsable()) SetOn(!_on);
}

void Toggle::OnEnabled() {
    Control::OnEnabled();
    if (_group) _group->join(this);
    showMark(0);
}

void Toggle::OnDisabled() {
    Control::OnDisabled();
    if (_group) _group->leave(this);
}

void Toggle::showMark(double seconds) {
    if (_mark) _mark->FadeTo(_on ? 1 : 0, IsRunning() ? seconds : 0);
}

}    // namespace engine
