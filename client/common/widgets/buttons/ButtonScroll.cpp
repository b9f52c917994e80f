/*
 * Tells a tap from a drag by the distance from the point of the press. Drags go on to the list
 * from their beginning, while a tap counts if the finger stays near that point and on the button
 * until it is lifted. Without a usable Button beside it, neither taps nor new drags get through.
 */
#include "client/common/widgets/buttons/ButtonScroll.h"

#include "client/common/widgets/buttons/ButtonAction.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"

STORED(ButtonScroll, scrollRectObj, onClick)

constexpr float DISTANCE_TO_REACT_CLICK = 10;      // pixels

void ButtonScroll::OnStart() {
    _scrollRect = scrollRectObj ? scrollRectObj->Get<ScrollView>() : Owner()->GetAbove<ScrollView>();
    _button = Owner()->Get<Button>();
    _buttonAction = Owner()->Get<ButtonAction>();
}

bool ButtonScroll::isUsable() const { return _isEnable && _button && _button->IsUsable(); }

void ButtonScroll::OnPointerDown(const PointerEvent& event) {
    if (!isUsable()) return;
    _isPress = true;
    _point = event.position;
}

void ButtonScroll::OnPointerExit(const PointerEvent&) { _isPress = false; }

void ButtonScroll::OnPointerUp(const PointerEvent& event) {
    // The exchange stands first so that the press ends whatever the distance is.
    const bool isClick = std::exchange(_isPress, false) && (event.position - _point).Length() < DISTANCE_TO_REACT_CLICK;
    if (isClick && isUsable()) onClick.Call(this);
}

void ButtonScroll::OnBeginDrag(const PointerEvent& event) {
    if (isUsable() && _scrollRect) _scrollRect->OnBeginDrag(event);
}

void ButtonScroll::OnDrag(const PointerEvent& event) {
    if (!isUsable()) return;
    if (_scrollRect) _scrollRect->OnDrag(event);
    if (!_isPress || (event.position - _point).Length() < DISTANCE_TO_REACT_CLICK) return;
    // Ends the tap for good: coming back to the point of the press makes no click.
    if (_buttonAction) _buttonAction->SetPushScale(false);
    _isPress = false;
}

// Also if the button was switched off during the drag: the list must not stay held.
void ButtonScroll::OnEndDrag(const PointerEvent& event) {
    if (_scrollRect) _scrollRect->OnEndDrag(event);
}
