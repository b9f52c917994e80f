/*
 * Switches off a group's other toggles when one is chosen or joins while on, and tells their
 * listeners. The loops that switch toggles off run over a copy of the members, since listeners may
 * make toggles join or leave meanwhile.
 */
#include "engine/ui/ToggleGroup.h"

#include "engine/object/Stored.h"
#include "engine/ui/Toggle.h"

namespace engine {

STORED(ToggleGroup, _noneAllowed)

Ref<Toggle> ToggleGroup::FirstOn() const {
    const auto found = std::ranges::find_if(_members, [](auto& toggle) { return toggle && toggle->IsOn(); });
    return found == _members.end() ? nullptr : *found;
}

void ToggleGroup::SetAllOff() {
    const bool allowed = std::exchange(_noneAllowed, true);
    for (const auto& toggle : std::vector(_members))
        if (toggle) toggle->SetOn(false);
    _noneAllowed = allowed;
}

void ToggleGroup::join(Ref<Toggle> toggle) {
    std::erase_if(_members, [](auto& each) { return !each; });
    _members.push_back(toggle);
    if (toggle->IsOn()) switchOffOthers(toggle);
}

void ToggleGroup::leave(Ref<Toggle> toggle) { std::erase(_members, toggle); }

void ToggleGroup::switchOffOthers(Ref<Toggle> chosen) {
    for (const auto& toggle : std::vector(_members)) {
        // Looked at anew for each toggle, as an earlier listener may have destroyed it or switched
        // it off already.
        if (!toggle || toggle == chosen || !toggle->_on) continue;
        toggle->_on = false;
        toggle->showMark(0);
        toggle->Changed.Call(toggle, false);
    }
}

}    // namespace engine
