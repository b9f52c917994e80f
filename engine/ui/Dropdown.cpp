/*
 * Holds a choice among options, shows it in a caption and builds the list to choose from when
 * clicked. Open makes a layer over the whole outermost canvas, with a masked scroll view in it and
 * one row for each option. A click on a row closes the list and then sets the value; a click
 * elsewhere on the layer only closes it. The list lives outside this control's object, so Close
 * has to destroy it, also when the control is disabled.
 */
#include "engine/ui/Dropdown.h"

#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventTrigger.h"
#include "engine/ui/LineGroup.h"
#include "engine/ui/Mask.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/SizeFitter.h"

namespace engine {

STORED(Dropdown, _caption, _options, _value, _mostRows, Changed)

namespace {

constexpr int FOREMOST = 1 << 20;

}    // namespace

void Dropdown::SetValue(int index) {
    // The inner maximum keeps the range valid without options, where the index becomes 0.
    index = std::clamp(index, 0, std::max(int(_options.size()) - 1, 0));
    if (std::exchange(_value, index) == index) return;
    show();
    // Called last, so listeners find the new value and caption in place.
    Changed.Call(this, index);
}

void Dropdown::AddOptions(const std::vector<std::string>& options) {
    _options.insert(_options.end(), options.begin(), options.end());
    // The caption may have been empty for want of options, and now has one to show.
    show();
}

void Dropdown::ClearOptions() {
    _options.clear();
    _value = 0;
    show();
}

void Dropdown::SetCaption(Ref<Text> caption) {
    _caption = caption;
    show();
}

void Dropdown::show() {
    if (_caption) _caption->SetText(_value < int(_options.size()) ? _options[std::size_t(_value)] : "");
}

void Dropdown::OnEnabled() {
    Control::OnEnabled();
    show();
}

void Dropdown::OnDisabled() {
    Control::OnDisabled();
    Close();
}

void Dropdown::OnPointerClick(const PointerEvent&) {
    if (IsRunning() && IsUsable()) Open();
}

// ---- The list ------------------------------------------------------------------------------------------------------

void Dropdown::Open() {
    // An open list stays as it is, so there is never a second one.
    if (_list || _options.empty()) return;
    Ref<Object> canvas = Owner();
    while (const auto above = canvas->Parent() ? canvas->Parent()->GetAbove<Canvas>() : nullptr) canvas = above->Owner();

    // A touch beside the list closes it.
    _list = NewObject("Options", canvas);
    _list->Place().Fill();
    _list->Add<Canvas>()->SetOrder(FOREMOST);
    _list->Add<TouchArea>();
    _list->Add<EventTrigger>()->Add(PointerKind::CLICK, {this, [this](const PointerEvent&) { Close(); }});

    // Below the control, or above it where there is more room.
    const Vec2 size = Place().Size();
    const Matrix toCanvas = canvas->Place().World().Inverse() * Place().World();
    const Box control{toCanvas * Vec3(Place().Area().min), toCanvas * Vec3(Place().Area().max)}, room = canvas->Place().Area();
    const float below = control.min.y - room.min.y, above = room.max.y - control.max.y;
    // Ten options of height 80 with seven rows want 560. With 300 below and 900 above, the list
    // gets all 560 and goes above; with 300 and 400 it shrinks to 400 there.
    const float height = std::min({size.y * float(std::min(int(_options.size()), _mostRows)), std::max(below, above)});
    const float bottom = below >= height || below >= above ? control.min.y - height : control.max.y;

    const auto view = NewObject("View", _list);
    view->Place().SetPivot({0, 0});
    view->Place().SetSize({size.x, height});
    view->Place().SetAnchoredPosition({control.min.x, bottom});
    view->Add<RectMask>();
    const auto content = NewObject("Content", view);
    // Hangs from the top edge of the view and spans its width, so it grows downwards with its
    // rows.
    content->Place().SetPivot({0.5f, 1});
    content->Place().SetAnchors({0, 1}, {1, 1});
    content->Place().SetOffsets({}, {});
    content->Add<VerticalGroup>()->SetChildSize(ChildSize::STRETCHED, ChildSize::OWN);
    content->Add<SizeFitter>()->SetFit(FitSize::NONE, FitSize::PREFERRED);
    const auto scroll = view->Add<ScrollView>();
    scroll->SetContent(content);
    scroll->SetHorizontal(false);
    for (int i = 0; i < int(_options.size()); ++i) addRow(content, i);

    // The rows must be laid out first, as the hidden height asked for next depends on them.
    Layout::Rebuild(content);
    // The offset from the top that puts the chosen row in the middle. For index 5 of ten rows of
    // 80 in a view of 560 it is 440 - 280 = 160; of 240 hidden that gives position 1 - 160 / 240,
    // about 0.33. The clamp holds the first rows at 1 and the last at 0.
    const float hidden = scroll->Hidden().y, chosen = size.y * (float(_value) + 0.5f) - height / 2;
    if (hidden > 0) scroll->SetNormalizedPosition({0, 1 - std::clamp(chosen / hidden, 0.f, 1.f)});
}

void Dropdown::addRow(Ref<Object> content, int index) {
    const auto row = content->Attach(Owner()->Copy());
    row->Place().SetSize(Place().Size());
    const auto copy = row->Get<Dropdown>();
    // Has to come before the copied dropdown is destroyed, as that is what knows the caption.
    if (copy->_caption) copy->_caption->SetText(_options[std::size_t(index)]);
    Destroy(copy);
    row->Add<Button>()->Clicked.Add({this, [this, index] {
        // Closed first, so that a listener of Changed may open the list again.
        Close();
        SetValue(index);
    }});
}

void Dropdown::Close() {
    if (_list) Destroy(_list);
    _list = nullptr;
}

}    // namespace engine
