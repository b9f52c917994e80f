/*
 * Lets the player edit a text through keys and an input method, with one field focused at a time.
 * TakeInput sends events on to insert, erase or the caret; edits reach _text through SetText,
 * which applies the limit and calls Changed. After that show brings the label, placeholder and
 * blinking up to date, and OnLateUpdate places the caret line by the label's lines. _caret and
 * _first count characters, not bytes, so bytesOf has to turn them into offsets before a string is
 * cut.
 */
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

// What is pasted may have line breaks and tabs.
std::string inOneLine(std::string text) {
    // The cast matters where char is signed: bytes from 128 up would be negative there, and
    // letters beyond ASCII would be erased.
    std::erase_if(text, [](char c) { return std::uint8_t(c) < ' '; });
    return text;
}

}    // namespace

Ref<InputField> InputField::Focused() { return focused; }

void InputField::EndOthers(Ref<Object> pressed) {
    // Climbs from the pressed object towards the root. Meeting the field's own object stops the
    // climb and keeps the focus; running out of parents, or a press on nothing, ends the edit.
    const auto field = focused;
    while (field && pressed && pressed != field->Owner()) pressed = pressed->Parent();
    if (field && !pressed) field->EndEdit();
}

// ---- The text ------------------------------------------------------------------------------------------------------

void InputField::SetText(std::string text) {
    if (!_multiLine) text = inOneLine(std::move(text));
    if (_limit > 0) text.resize(bytesOf(text, std::size_t(_limit)));
    // Also stops the recursion when a listener of Changed sets the same text again.
    if (text == _text) return;
    _text = std::move(text);
    // Comes before show, which cuts the text at the caret.
    _caret = std::min(_caret, CountCharacters(_text));
    show();
    Changed.Call(this, _text);
}

void InputField::SetCharacterLimit(int count) {
    _limit = count;
    // Sends the present text through the new limit, so one that is too long is shortened and
    // Changed is called.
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

void InputField::insert(std::string written) {
    if (!_multiLine) written = inOneLine(std::move(written));
    const std::size_t before = CountCharacters(_text);
    // Cuts what is written, since SetText would cut the end of the whole text instead. With a
    // limit of 10 and 8 characters there, 2 of 5 pasted ones go in. Without a limit the byte count
    // will do, being no less than the number of characters.
    const std::size_t fits = _limit > 0 ? std::size_t(std::max(0, _limit - int(before))) : written.size();
    std::string text = _text;
    text.insert(bytesOf(text, _caret), FirstCharacters(written, fits));
    SetText(std::move(text));
    // Moves on by what was really added. A listener of Changed may have shortened the text, and
    // std::max keeps the unsigned difference from wrapping.
    _caret += std::max(CountCharacters(_text), before) - before;
    show();
}

void InputField::erase(std::size_t first) {
    std::string text = _text;
    const std::size_t from = bytesOf(text, first);
    text.erase(from, bytesOf(text, first + 1) - from);
    // Set first, because SetText already shows the text with the caret.
    _caret = first;
    SetText(std::move(text));
}

std::string InputField::shown() const {
    std::string text = _text;
    text.insert(bytesOf(text, _caret), _composed);
    if (!_password) return text;
    std::string dots;
    // One dot for each character, so _caret and _first fit the dots as well.
    for (std::size_t i = CountCharacters(text); i > 0; --i) dots += "●";
    return dots;
}

// Of a text longer than the field that part is seen in which the player writes.
void InputField::showText() {
    const std::string text = shown();
    const std::size_t all = CountCharacters(text), caret = _caret + CountCharacters(_composed);
    // A label that may shrink from 20 to 10 gives 0.5, so text up to twice as wide as the label
    // still fits.
    const float smallest = _label->LeastSize() > 0 ? _label->LeastSize() / _label->FontSize() : 1;
    const auto fits = [&](std::size_t from, std::size_t to) {
        _label->SetText(std::string(FirstCharacters(text.substr(bytesOf(text, from)), to - from)) + (to < all ? "…" : ""));
        return _label->PreferredWidth() * smallest <= _label->Place().Size().x;
    };
    // The most before `from` that is seen beside all up to `to`. Few texts are measured, as a long one may be pasted.
    const auto earliest = [&](std::size_t from, std::size_t to, std::size_t least) {
        // Steps double while they fit, then halve to find the rest. If 7 more characters fit
        // before 10, from goes to 9, 7 and 3, and no smaller step fits after that. from must not
        // be below least, as the difference is unsigned.
        const auto reaches = [&](std::size_t step) { return step <= from - least && fits(from - step, to); };
        std::size_t step = 1;
        for (; reaches(step); step *= 2) from -= step;
        for (; step > 0; step /= 2) if (reaches(step)) from -= step;
        return from;
    };
    // Moves the start back as far as the text up to its end still fits, so that deleting doesn't
    // leave room unused.
    _first = IsFocused() && !_multiLine ? earliest(std::min(_first, caret), all, 0) : 0;
    // Then makes sure of the caret: if 20 characters fit before a caret at 30, a start of 0
    // becomes 10. A start that already shows the caret stays.
    if (IsFocused() && !_multiLine) _first = earliest(caret, caret, _first);
    // Measuring left a trial text in the label, so the real one has to be set last.
    _label->SetText(text.substr(bytesOf(text, _first)));
}

void InputField::show() {
    if (_label) {
        _label->SetRich(false);
        _label->SetWraps(_multiLine);
        showText();
    }
    if (_placeholder) _placeholder->SetEnabled(_text.empty() && _composed.empty());
    // Blinking starts over, so the caret is seen right after a key.
    _caretSince = World::Top() ? World::RealTime() : 0;
}

// ---- Editing -------------------------------------------------------------------------------------------------------

void InputField::Focus() {
    if (IsFocused() || !IsRunning() || !IsUsable()) return;
    // The other field ends first, since its EndEdit sets focused to null and would undo the line
    // below.
    if (focused) focused->EndEdit();
    focused = this;
    _caret = CountCharacters(_text);
    show();
    showKeyboard();
}

void InputField::showKeyboard() {
    const Box area = Place().Area();
    _place = {LocalToScreen(*Owner(), area.min), LocalToScreen(*Owner(), area.max)};
    Window::ShowKeyboard(true, _place);
}

void InputField::EndEdit() {
    if (!IsFocused()) return;
    // _composed is emptied before insert shows the text, or it would appear twice.
    insert(std::exchange(_composed, {}));          // the player has seen it there
    // Cleared before show, so that the label goes back to the beginning of the text.
    focused = nullptr;
    show();
    if (_caretLine) _caretLine->SetActive(false);
    Window::ShowKeyboard(false);
    Ended.Call(this, _text);
}

void InputField::OnPointerClick(const PointerEvent& event) {
    Focus();
    // Focus may have been refused, and a composed text stays tied to the caret where it began.
    if (!IsFocused() || !_label || !_composed.empty()) return;
    const Vec2 touched = ScreenToLocal(*_label->Owner(), event.position);
    // The label's text begins at _first, so that is added to the character touched.
    _caret = std::min(_first + _label->Lines().CharacterAt(touched, _label->Place().Area()), CountCharacters(_text));
    show();
}

void InputField::TakeInput(const std::vector<InputEvent>& events) {
    for (const InputEvent& event : events) {
        // Asked again for each event, as Enter or a listener may have ended the edit in the middle
        // of the list.
        if (!IsFocused()) return;
        if (event.kind == InputEvent::Kind::COMPOSING) _composed = event.text, show();
        if (event.kind == InputEvent::Kind::TEXT) _composed.clear(), insert(event.text);
        // While something is composed, keys such as Backspace belong to the input method.
        if (event.kind == InputEvent::Kind::KEY_DOWN && _composed.empty()) press(event.key);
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
        // Keys that do nothing here don't restart the blinking.
        default: return;
    }
    show();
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
    if (!IsFocused()) return;
    // The field may move on the screen while it is edited, and the input method has to follow.
    if (const Vec2 corner = LocalToScreen(*Owner(), Place().Area().min); corner != _place.min) showKeyboard();
    if (!_label) return;
    if (!_caretLine) {
        _caretLine = NewObject("Caret", _label->Owner());
        _caretLine->Add<Image>()->SetCatchesTouches(false);
        // Anchored to the label's lower left corner, which is why area.min is subtracted from the
        // positions below.
        _caretLine->Place().SetAnchors({}, {});
        _caretLine->Place().SetPivot({0.5f, 0.2f});    // it stands on the line and reaches a little below
    }
    const Box area = _label->Place().Area();
    const float height = _label->FontSize() * 1.2f;
    // std::max keeps the unsigned difference from wrapping if the caret is before _first.
    const Vec2 caret = _label->Lines().CaretAt(std::max(_caret, _first) - _first, area) - area.min;
    const float composed = _label->Lines().CaretAt(_caret + CountCharacters(_composed) - _first, area).x - area.min.x - caret.x;
    _caretLine->Get<Image>()->SetColor(_label->GetColor());
    _caretLine->Place().SetSize(composed > 0 ? Vec2{composed, CARET_WIDTH} : Vec2{CARET_WIDTH, height});
    // The line becomes an underline while composing: a width of 40 puts its middle 20 to the right
    // of the caret.
    _caretLine->Place().SetAnchoredPosition(composed > 0 ? caret + Vec2{composed / 2, -0.15f * height} : caret);
    // Seen for the first half of every second; an underline doesn't blink.
    _caretLine->SetActive(composed > 0 || std::fmod(World::RealTime() - _caretSince, 2 * BLINK) < BLINK);
}

}    // namespace engine
