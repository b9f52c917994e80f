// Small additions to the engine's widgets, by the names that the game's screens use.
#pragma once

#include "client/framework/ui/ShowSprite.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/Toggle.h"

// Sets a control without calling the handlers that its layout names. Those that code added are called.
namespace ExtControl {

template <class Control, class T>
void SetValueNoEvent(engine::Ref<Control> control, void (Control::*set)(T), T value) {
    auto& event = control->Changed;
    for (int i = 0; i < event.BindingCount(); ++i) event.SwitchBinding(i, false);
    ((*control).*set)(value);
    for (int i = 0; i < event.BindingCount(); ++i) event.SwitchBinding(i, true);
}

}    // namespace ExtControl

namespace ExtToggle {
inline void SetValueNoEvent(engine::Ref<engine::Toggle> toggle, bool value) {
    ExtControl::SetValueNoEvent(toggle, &engine::Toggle::SetOn, value);
}
}

namespace ExtDropdown {
inline void SetValueNoEvent(engine::Ref<engine::Dropdown> dropdown, int value) {
    ExtControl::SetValueNoEvent(dropdown, &engine::Dropdown::SetValue, value);
}
}

namespace ExtImage {
inline void SetSpriteAndEnabled(engine::Ref<engine::Image> image, std::shared_ptr<engine::Sprite> sprite) {
    Qm::ShowSprite(image, std::move(sprite));
}
}

namespace GraphicEx {
inline void SetAlpha(engine::Ref<engine::Graphic> graphic, float alpha) { graphic->SetAlpha(alpha); }
}

namespace SceneObjectEx {
inline bool CheckAndSetActive(engine::Ref<engine::Object> object, bool isActive) {     // whether that changed anything
    if (object->IsOn() == isActive) return false;
    object->SetActive(isActive);
    return true;
}
inline void SetLayerRecurcively(engine::Ref<engine::Object> object, int layer) {
    object->Visit(engine::Among::ALL, [&](engine::Object& each) {
        each.Layer = layer;
        return false;
    });
}
}
