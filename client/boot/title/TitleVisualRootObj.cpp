/*
 * Follows the animations below its object and tells a target once when all have ended. DoSkip
 * doesn't set the end itself: it sends each animation to its end label, and the end is still taken
 * from the listeners.
 */
#include "client/boot/title/TitleVisualRootObj.h"

#include "client/assets/VanimEventListner.h"
#include "engine/vanim/Vanim.h"

STORED(TitleVisualRootObj)

constexpr char END_LABEL[] = "endLabel";

void TitleVisualRootObj::OnCreated() {
    _eventListners = Owner()->GetBelow<VanimEventListner>(Among::ALL);
    // Without listeners the opening counts as ended at once and onAnimationEnd is never sent, so
    // the owner has to ask IsEnd too.
    _isEnd = _eventListners.empty();
    _isSkippable = !_isEnd;
    for (auto listener : _eventListners) listener->Ended.Add({this, &TitleVisualRootObj::eventListnerEndCheck});
}

void TitleVisualRootObj::eventListnerEndCheck() {
    if (_isEnd || !std::ranges::all_of(_eventListners, [](auto& listener) { return listener->IsEnd(); })) return;
    _isEnd = true;
    if (_notifyTarget) Send(_notifyTarget, &INotifyEnd::onAnimationEnd);
}

void TitleVisualRootObj::DoSkip() {
    if (!_isSkippable || _isEnd) return;
    _isSkippable = false;
    for (auto listener : _eventListners)
        if (const auto animation = listener->GetVanimObject()) animation->GoToAndPlay(Vanim::ROOT, END_LABEL);
}
