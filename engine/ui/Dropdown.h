#pragma once

#include "engine/ui/Control.h"
#include "engine/ui/Text.h"
#include "engine/ui/WidgetEvent.h"

namespace engine {

// One of many options. The list opens below or above it, in front of everything else.
class Dropdown : public Control, public PointerClickHandler {
    COMPONENT(Dropdown, Control)

    Ref<Text> _caption;
    Ref<Object> _template;                         // of an option: a toggle or button with a text below it; it stays hidden
    std::vector<std::string> _options;
    int _value = 0;

public:
    WidgetEvent<int> Changed;

    int Value() const { return _value; }
    void SetValue(int index);
    const std::vector<std::string>& Options() const { return _options; }
    void AddOptions(const std::vector<std::string>& options);
    void ClearOptions();
    Ref<Text> Caption() const { return _caption; }

    void OnPointerClick(const PointerEvent& event) override;
};

}    // namespace engine
