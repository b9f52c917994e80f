// Shows a treasure box on the image beside it, closed or open.
#pragma once

#include "client/Client.h"
#include "client/workdata/enums/Reward.h"

namespace engine { class Image; }

class StrongBoxImageLoader : public Component {
    COMPONENT(StrongBoxImageLoader, Component)

    CSDEF::REWARD::BOX _box{};
    bool _isOpen = false;                          // as it was last shown
    Counted _busy;

    void OnCreated() override;
    Routine load(CSDEF::REWARD::BOX box, bool isOpen);

public:
    void LoadAsync(CSDEF::REWARD::BOX box, bool isOpen);    // dropped while another one loads
    bool IsBusy() const { return !_busy.IsFree(); }
    Ref<Image> GetImage() const;
};
