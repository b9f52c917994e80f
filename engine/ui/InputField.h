#pragma once

#include "engine/ui/Control.h"
#include "engine/ui/Text.h"
#include "engine/ui/WidgetEvent.h"

namespace engine {

enum class Key : std::uint8_t;
struct InputEvent;

// A line that the player writes, or several.
class InputField : public Control, public PointerClickHandler {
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
    bool IsPassword() const { return _password; }
    void SetPassword(bool on);                     // shows dots
    void SetMultiLine(bool on) { _multiLine = on; }    // Enter begins a new line instead of ending the edit
    bool IsFocused() const { return Focused().Get() == this; }
    void Focus();
    void EndEdit();

    static Ref<InputField> Focused();              // the one that takes what is typed
    static void EndOthers(Ref<Object> pressed);    // a press elsewhere ends the edit

    void OnPointerClick(const PointerEvent& event) override;
    void TakeInput(const std::vector<InputEvent>& events);

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateUpdate() override;

private:
    void insert(std::string written);
    void erase(std::size_t first);                 // one character
    void press(Key key);
    void show();
    void showText();
    void showKeyboard();
    std::string shown() const;

    std::size_t _caret = 0;                        // characters before it
    std::size_t _first = 0;                        // that is seen of a text longer than the field, while it is written
    std::string _composed;                         // stands there, underlined, until the input method is done with it
    Box _place;                                    // on the screen, as the input method knows it
    Ref<Object> _caretLine;
    double _caretSince = 0;
};

}    // namespace engine
