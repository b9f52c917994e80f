#include "engine/ui/InputField.h"

#include "engine/device/Input.h"
#include "engine/device/Window.h"
#include "engine/object/World.h"
#include "engine/text/Characters.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"

namespace engine {

STORED(InputField, _text, _label, _placeholder, _limit, _multiLine, _password, Changed, Ended)

namespace {

constexpr double BLINK = 0.5;                      // seconds that the caret is seen, and then not
constexpr float CARET_WIDTH = 2;

Ref<InputField> focused;

std::size_t bytesOf(std::string_view text, std::size_t characters) { return FirstCharacters(text, characters).size(); }

}    // namespace

Ref<InputField> InputField::Focused() { return focused; }

void InputField::EndOthers(Ref<Object> pressed) {
    const auto field = focused;
    while (field && pressed && pressed != field->Owner()) pressed = pressed->Parent();
    if (field && !pressed) field->EndEdit();
}

// ---- The text ------------------------------------------------------------------------------------------------------

void InputField::SetText(std::string text) {
    if (!_multiLine) std::erase(text, '\n');
    if (_limit > 0) text.resize(bytesOf(text, std::size_t(_limit)));
    if (text == _text) return;
    _text = std::move(text);
    _caret = std::min(_caret, CountCharacters(_text));
    show();
    Changed.Call(this, _text);
}

void InputField::SetCharacterLimit(int count) {
    _limit = count;
    SetText(_text);
}

void InputField::SetPassword(bool on) {
    _password = on;
    show();
}

void InputField::SetParts(Ref<Text> label, Ref<Graphic> placeholder) {
    _label = label;
    _placeholder = placeholder;
    show();
}

void InputField::insert(std::string_view written) {
    const std::size_t before = CountCharacters(_text);
    const std::size_t fits = _limit > 0 ? std::size_t(std::max(0, _limit - int(before))) : written.size();
    std::string text = _text;
    text.insert(bytesOf(text, _caret), FirstCharacters(written, fits));
    SetText(std::move(text));
    _caret += std::max(CountCharacters(_text), before) - before;
    show();
}

void InputField::erase(std::size_t first) {
    std::string text = _text;
    const std::size_t from = bytesOf(text, first);
    text.erase(from, bytesOf(text, first + 1) - from);
    _caret = first;
    SetText(std::move(text));
}

std::string InputField::shown() const {
    if (!_password) return _text;
    std::string dots;
    for (std::size_t i = CountCharacters(_text); i > 0; --i) dots += "●";
    return dots;
}

void InputField::show() {
    if (_label) {
        _label->SetRich(false);
        _label->SetWraps(_multiLine);
        _label->SetText(shown());
    }
    if (_placeholder) _placeholder->SetEnabled(_text.empty());
    _caretSince = World::Top() ? World::RealTime() : 0;
}

// ---- Editing -------------------------------------------------------------------------------------------------------

void InputField::Focus() {
    if (IsFocused() || !IsRunning() || !IsUsable()) return;
    if (focused) focused->EndEdit();
    focused = this;
    _caret = CountCharacters(_text);
    _caretSince = World::RealTime();
    Window::ShowKeyboard(true);
}

void InputField::EndEdit() {
    if (!IsFocused()) return;
    focused = nullptr;
    if (_caretLine) _caretLine->SetActive(false);
    Window::ShowKeyboard(false);
    Ended.Call(this, _text);
}

void InputField::OnPointerClick(const PointerEvent& event) {
    Focus();
    if (!IsFocused() || !_label) return;
    const Vec2 touched = ScreenToLocal(*_label->Owner(), event.position);
    _caret = std::min(_label->Lines().CharacterAt(touched, _label->Place().Area()), CountCharacters(_text));
    _caretSince = World::RealTime();
}

void InputField::TakeInput(const std::vector<InputEvent>& events) {
    for (const InputEvent& event : events) {
        if (!IsFocused()) return;
        if (event.kind == InputEvent::Kind::TEXT) insert(event.text);
        if (event.kind == InputEvent::Kind::KEY_DOWN) press(event.key);
    }
}

void InputField::press(Key key) {
    const std::size_t end = CountCharacters(_text);
    switch (key) {
        case Key::BACKSPACE: if (_caret > 0) erase(_caret - 1); break;
        case Key::DELETE: if (_caret < end) erase(_caret); break;
        case Key::LEFT: if (_caret > 0) --_caret; break;
        case Key::RIGHT: if (_caret < end) ++_caret; break;
        case Key::HOME: _caret = 0; break;
        case Key::END: _caret = end; break;
        case Key::ENTER: if (_multiLine) insert("\n"); else EndEdit(); break;
        default: return;
    }
    _caretSince = World::RealTime();
}

void InputField::OnEnabled() {
    Control::OnEnabled();
    show();
}

void InputField::OnDisabled() {
    Control::OnDisabled();
    EndEdit();
}

void InputField::OnLateUpdate() {
    Control::OnLateUpdate();
    if (!IsFocused() || !_label) return;
    if (!_caretLine) {
        _caretLine = NewObject("Caret", _label->Owner());
        _caretLine->Add<Image>()->SetCatchesTouches(false);
        _caretLine->Place().SetAnchors({}, {});
        _caretLine->Place().SetPivot({0.5f, 0.2f});    // it stands on the line and reaches a little below
    }
    const Box area = _label->Place().Area();
    _caretLine->Get<Image>()->SetColor(_label->GetColor());
    _caretLine->Place().SetSize({CARET_WIDTH, _label->FontSize() * 1.2f});
    _caretLine->Place().SetAnchoredPosition(_label->Lines().CaretAt(_caret, area) - area.min);
    _caretLine->SetActive(std::fmod(World::RealTime() - _caretSince, 2 * BLINK) < BLINK);
}

}    // namespace engine
