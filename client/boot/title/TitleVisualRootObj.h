// The opening of the title: it ends when all of its animations have, and a tap sends them there.
#pragma once

#include "client/Client.h"

namespace engine { class Vanim; }

class TitleVisualRootObj : public Component {
    COMPONENT(TitleVisualRootObj, Component)

public:
    struct INotifyEnd {
        virtual ~INotifyEnd() = default;
        virtual void onAnimationEnd() = 0;
    };

    bool IsEnd() const { return _running == 0; }
    bool IsSkippable() const { return _isSkippable; }
    void SetNotifytarget(Ref<Object> target) { _notifyTarget = target; }
    void DoSkip();

private:
    std::vector<Ref<Vanim>> _animations;
    Ref<Object> _notifyTarget;
    std::size_t _running = 0;
    bool _isSkippable = false;

    void OnCreated() override;
    void onAnimeEnd();
};
