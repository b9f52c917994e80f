#include "client/boot/title/TitleVisualRootObj.h"

#include "engine/vanim/Vanim.h"

STORED(TitleVisualRootObj)

constexpr char END_EVENT[] = "animeEnd", END_LABEL[] = "endLabel";

void TitleVisualRootObj::OnCreated() {
    _animations = Owner()->GetAllBelow<Vanim>();
    _running = _animations.size();
    _isSkippable = _running > 0;
    for (auto animation : _animations)
        animation->OnEvent(END_EVENT).Add(Callback<Ref<Vanim>, std::string>(this, [this](Ref<Vanim>, const std::string&) { onAnimeEnd(); }));
}

void TitleVisualRootObj::onAnimeEnd() {
    if (_running > 0 && --_running == 0 && _notifyTarget) Send(_notifyTarget, &INotifyEnd::onAnimationEnd);
}

void TitleVisualRootObj::DoSkip() {
    if (!_isSkippable || IsEnd()) return;
    _isSkippable = false;
    for (auto animation : _animations) animation->GoToAndPlay(Vanim::ROOT, END_LABEL);
}
