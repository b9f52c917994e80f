/*
 * Keeps the objects that want to hear of taps as a stack: the last entry is told, and leaves the
 * stack if it has autoRemove. SetActiveScreen() switches the image that catches the touches and
 * leaves the entries alone.
 */
#include "client/common/widgets/buttons/ScreenTouchedObj.h"

#include "engine/ui/EventTrigger.h"
#include "engine/ui/Image.h"

STORED(ScreenTouchedObj)

void ScreenTouchedObj::OnCreated() {
    GetOrAdd<EventTrigger>(Owner())->Add(PointerKind::CLICK, {this, [this](const PointerEvent&) { onClick(); }});
    SetActiveScreen(false);
}

void ScreenTouchedObj::SetActiveScreen(bool active) {
    _isActiveScreen = active;
    const auto image = Owner()->Get<Image>();
    if (!image) return;
    image->SetEnabled(active);
    image->SetCatchesTouches(active);
}

void ScreenTouchedObj::EntryObject(Ref<Object> notifyObj, bool autoRemove) {
    if (notifyObj) _entryInfo.push_back({notifyObj, autoRemove});
}

void ScreenTouchedObj::RemoveObject(Ref<Object> notifyObj) {
    const auto found = std::ranges::find(_entryInfo, notifyObj, &EntryObjInfo::obj);
    // An empty reference could match an entry whose object is gone.
    if (notifyObj && found != _entryInfo.end()) _entryInfo.erase(found);
}

void ScreenTouchedObj::onClick() {
    std::erase_if(_entryInfo, [](auto& entry) { return !entry.obj; });     // gone without a word
    if (_entryInfo.empty()) return;
    // Copied and taken off before the call, so that the receiver can register again from inside
    // it.
    const auto [object, autoRemove] = _entryInfo.back();
    if (autoRemove) _entryInfo.pop_back();
    Send(object, &ITouchedScreenNotify::OnTouchedScreenNotify);
}
