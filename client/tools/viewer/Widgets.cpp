/*
 * Gives the viewers their inputs and their error note. InputContent keeps an index into its ids,
 * and both steps and typed text end in show(), which writes the id at that index into the field.
 */
#include "client/tools/viewer/Widgets.h"

#include "engine/text/Number.h"
#include "engine/ui/InputField.h"

namespace model_viewer {

STORED(CounterButton, Stepped)
STORED(InputContent, _field)
STORED(ErrorNote, _errorTitle, _errorText)
HANDLERS(InputContent, OnStep, OnEdit)

std::size_t Around(std::size_t index, int step, std::size_t count) { return count ? (index + count + std::size_t(step)) % count : 0; }
void Light(Ref<Text> label, bool isOn) { label->SetColor(ToColor(isOn ? "#ff5a5f" : "#f4f7ff")); }

void CounterButton::OnUpdate() {
    if (_frame < 0) return;
    // Fires in the first frame after the press, pauses for 2 to 15, and fires in each frame from
    // 16 on.
    if (++_frame == 1 || _frame > PRESS_FRAME) Stepped.Call(this);
}

void InputContent::Init(std::vector<std::int32_t> list) {
    _list = std::move(list);
    _index = 0;
    show();
}

void InputContent::show() { _field->SetText(std::to_string(Value())); }

void InputContent::OnStep(int step) {
    // With 5 ids, a step of -1 from index 0 gives (0 + 5 - 1) % 5 = 4, the last one. An empty list
    // stays at 0.
    _index = Around(_index, step, _list.size());
    show();
}

void InputContent::OnEdit(std::string text) {
    // Text that is no number is looked up as -1, so it's ignored unless the list holds -1.
    const auto found = std::ranges::find(_list, ReadNumber<std::int32_t>(text).value_or(-1));
    if (found == _list.end()) return;                  // the field keeps what was typed
    _index = std::size_t(found - _list.begin());
    show();
}

void ErrorNote::Clear() {
    _errorTitle->SetText("");
    _errorText->SetText("");
    Owner()->SetActive(false);
}

void ErrorNote::Add(std::string title, const std::string& text) {
    _errorTitle->SetText(std::move(title));
    // The texts pile up until Clear(), while the title is that of the latest call.
    _errorText->SetText(_errorText->GetText() + text);
    Owner()->SetActive(true);
}

}    // namespace model_viewer
