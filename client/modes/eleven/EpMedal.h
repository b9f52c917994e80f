// The medal of a card's EP level. Another level comes with a flash behind it; what is asked for meanwhile is dropped.
#pragma once

#include "client/Client.h"

namespace engine { class Image; }

class TBnxEpMedalController : public Component {
    COMPONENT(TBnxEpMedalController, Component)

    Ref<Image> _medalIcon, _medalEffect;
    int _level = -1;
    Counted _busy;

    void OnCreated() override { Clear(); }
    Routine change(int level);
    Routine fade(Ref<Image> image, bool isComing, double seconds, bool grows);

public:
    void Set(std::uint32_t level);
    void Clear();
    int EpLevel() const { return _level; }
    bool IsBusy() const { return !_busy.IsFree(); }
};
