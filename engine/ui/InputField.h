#pragma once

#include "engine/ui/Control.h"
#include "engine/ui/Text.h"
#include "engine/ui/WidgetEvent.h"

namespace engine {

// A line that the player writes, or several.
class InputField : public Control, public PointerClickHandler, public DragHandler {
    COMPONENT(InputField, Control)

    std::string _text;
    Ref<Text> _label;
    Ref<Graphic> _placeholder;                     // shown while it is empty
    int _limit = 0;
    bool _multiLine = false, _password = false;

public:
    WidgetEvent<std::string> Changed;              // by the player or by code, only if it did change
    WidgetEvent<std::string> Ended;                // the player has finished

    const std::string& GetText() const { return _text; }
    void SetText(std::string text);
    Ref<Text> Label() const { return _label; }
    void SetParts(Ref<Text> label, Ref<Graphic> placeholder);
    int CharacterLimit() const { return _limit; }
    void SetCharacterLimit(int count);             // 0: none
    bool IsFocused() const { return Focused().Get() == this; }
    void Focus();
    void EndEdit();

    static Ref<InputField> Focused();              // the one that takes what is typed

    void OnPointerClick(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void TakeInput();                              // what was typed in this frame

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void change(std::string text);
    void show();

    std::size_t _caret = 0;                        // characters before it
    Ref<Object> _caretObject;
};

}    // namespace engine
