// The opening of the title: it ends when all of its animations have, and a tap sends them there.
#pragma once

#include "client/Client.h"

class VanimEventListner;

class TitleVisualRootObj : public Component {
    COMPONENT(TitleVisualRootObj, Component)

public:
    struct INotifyEnd {
        virtual ~INotifyEnd() = default;
        virtual void onAnimationEnd() = 0;
    };

    bool IsEnd() const { return _isEnd; }
    bool IsSkippable() const { return _isSkippable; }
    void SetNotifytarget(Ref<Object> target) { _notifyTarget = target; }
    void DoSkip();

private:
    std::vector<Ref<VanimEventListner>> _eventListners;
    Ref<Object> _notifyTarget;
    bool _isEnd = false, _isSkippable = false;

    void OnCreated() override;
    void eventListnerEndCheck();
};
